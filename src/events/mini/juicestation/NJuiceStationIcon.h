#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButton.h"
#include "events/mini/juicestation/NJuiceStationLogic.h"

class NMainDialogNotifyMark;

// The way to the juice stand: Nodes/Button-juice.xml. After a level the fruit that it brought arrives here.
class NJuiceStationIcon : public EventPart<NJuiceStationLogic, NEventButton> {
    DESCRIBED(NJuiceStationIcon, NEventButton)

private:
    Ref<NMainDialogNotifyMark> NotifyIcon;           // juice can be made
    std::vector<Ref<SceneObject>> ElementAnimators;  // named after the fruit

    bool ShouldAddScore() const override { return Logic().HasLastCollected(); }
    std::string AddScoreAnimation() const override { return "main_dialog_activity_tournament_juice"; }
    float OnPlayAnimation() override;
    void UpdateOtherUI() override;
    void OnStart() override;
    void OnClick();
};
