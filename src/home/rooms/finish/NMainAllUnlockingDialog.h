#pragma once

#include <functional>

#include "ui/dialogs/NGameDialogBase.h"

// The big words over a room that is complete. Each opening plays one of its clips and closes.
class NMainAllUnlockingDialog : public NGameDialogBase {
    DESCRIBED(NMainAllUnlockingDialog, NGameDialogBase)

public:
    void PlayAllUnlockEffect(std::function<void()> callback) { Play("Main_all_unlocking_1", std::move(callback)); }
    void PlayFestivalReserveEffect(std::function<void()> callback) {
        Play("Main_all_unlocking_festival", std::move(callback));
    }
    void PlayAnimDone(std::function<void()> callback);  // and takes a photo, whose end calls back

private:
    void OnWake() override { SetIgnoreMask(true); }
    void OnClickMask() {}
    void Play(const char* clip, std::function<void()> callback);
};
