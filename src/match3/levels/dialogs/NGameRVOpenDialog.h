#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;

// Shows the booster that a video has brought, and closes itself.
class NGameRVOpenDialog : public NGameDialogBase {
    DESCRIBED(NGameRVOpenDialog, NGameDialogBase)

public:
    void DisplayBooster(const std::string& boosterId, std::function<void()> callback);

private:
    Ref<Image> finalIcon;
    std::function<void()> onEnd;

    void OnAppearFinished() override;
};
