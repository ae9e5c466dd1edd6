#pragma once

#include <functional>

#include "ui/dialogs/NGameDialogBase.h"

// A question about the game. Somebody waits for its end.
class RateDialog : public NGameDialogBase {
    DESCRIBED(RateDialog, NGameDialogBase)

public:
    void Init(std::function<void()> onClose);

protected:
    void Answer(const char* record, std::function<void()> then);
    std::function<void()> _onCloseCallback;
};

// Does he like it? Only who does is asked for a rating.
class NMainRateADialog : public RateDialog {
    DESCRIBED(NMainRateADialog, RateDialog)

private:
    void OnLoveIt();
    void OnNotReally() { OnClose(); }
    void OnClose() override;
};

// Will he rate it?
class NMainRateBDialog : public RateDialog {
    DESCRIBED(NMainRateBDialog, RateDialog)

private:
    void OnRate();
    void OnNoThanks() { OnClose(); }
    void OnClose() override;
};
