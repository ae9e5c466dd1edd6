#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButton.h"
#include "events/mini/snackbar/NSnackBarLogic.h"

class Image;
class NMainDialogNotifyMark;

// The way to the snack bar: Nodes/Button-snack-bar.xml. After a level its ingredients arrive here.
class NSnackBarButton : public EventPart<NSnackBarLogic, NEventButton> {
    DESCRIBED(NSnackBarButton, NEventButton)

private:
    Ref<Image> icon, newIcon;
    Ref<NMainDialogNotifyMark> HaveNewIcon;  // something can be cooked
    Ref<ClipPlayer> hop;                     // there is enough for the whole day
    Ref<Text> newCount;

    bool ShouldAddScore() const override;
    std::string AddScoreAnimation() const override { return "event_button_score"; }
    void RefreshAddScoreUI() override;
    void UpdateOtherUI() override;
    void OnStart() override;
    void OnClick();
};
