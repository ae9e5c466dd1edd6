#pragma once

#include "ui/dialogs/NGameDialogBase.h"

// Shows nothing and takes all touches while something plays on the main screen, which nothing interrupts meanwhile. It
// may fly an object of its own, and closes after that, or when CloseDialogEmpty tells it to.
class NCommonEmptyDialog : public NGameDialogBase {
    DESCRIBED(NCommonEmptyDialog, NGameDialogBase)

public:
    void Init(const std::string& path, Ref<SceneObject> target, const Vector3& start, std::function<void()> callback);

private:
    bool _closeEvtProcessed = false;

    void OnWake() override;
    void OnDestroyed() override;
    void OnCloseEmpty();
};
