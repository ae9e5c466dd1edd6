/*
 * Plays one of the dialog's clips and, when it ends, takes the dialog down before handing on to
 * the caller. For a completed room the hand-over goes through the photo event, which carries the
 * callback along.
 */
#include "home/rooms/finish/NMainAllUnlockingDialog.h"

#include "engine/template/TemplateType.h"
#include "home/main/MainEvents.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NMainAllUnlockingDialog) { HANDLER(OnClickMask); }

SAMPLE(Main_Room_Completed_Dialog) {
    NUIManager::Instance()->PushDialog<NMainAllUnlockingDialog>(name)->PlayAllUnlockEffect({});
}
SAMPLE(Main_Room_Completed_Dialog, again) {
    NUIManager::Instance()->PushDialog<NMainAllUnlockingDialog>(name)->PlayAnimDone({});
}

void NMainAllUnlockingDialog::Play(const char* clip, std::function<void()> callback) {
    PlayAnimation(clip, Bind(this, [this, callback = std::move(callback)] {
                      // Popped first, so the callback already finds this dialog gone. The callback
                      // may be empty.
                      dialogManager()->PopDialog(this);
                      if (callback) callback();
                  }));
}

void NMainAllUnlockingDialog::PlayAnimDone(std::function<void()> callback) {
    Play("Main_all_unlocking_2", [callback = std::move(callback)] {
        NEventManager::Instance()->Send(NGTP_ShowMainRoomPhotoDialog::Create(true, callback));
    });
}
