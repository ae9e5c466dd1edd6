/*
 * Counts a cup for each main level won and, when the run is over, pays a chest for each. Until
 * that is done, the popup and the button both lead to the end dialog, which calls CloseTheStand. A
 * popup request is answered with null when there is nothing to settle, so the asker can go on.
 */
#include "events/example/NLemonadeLogic.h"

#include "engine/template/Template.h"
#include "events/example/NLemonadeCard.h"
#include "home/main/PopEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "ui/dialogs/NGameDialogBase.h"

DESCRIBE(NLemonadeLogic) {}

void NLemonadeLogic::Init() {
    NEraseStepHelper::Register(this);
    Listen<TryPopDialog>([this](const auto& event) {
        if (event.eventType == endPopup) event.trigger(IsEventSettling() ? PushDialog("Lemonade_End_Dialog") : nullptr);
    });
}

void NLemonadeLogic::OpenDialog() const {
    PushDialog(IsEventSettling() ? "Lemonade_End_Dialog" : "Lemonade_Start_Dialog");
}

void NLemonadeLogic::WinLevel(const NEraseRuntimeData& play) {
    if (IsMainLevel(play.gameMode)) EventData()->AddCup();
}

NChestUtils::Rewards NLemonadeLogic::CloseTheStand() {
    if (!IsEventSettling()) return {};
    // One chest id for each cup: 3 cups and EVENT_PARAM 7 give 7, 7, 7. This comes before Settle,
    // which may open the next run and clear the cups.
    auto rewards = NChestUtils::GrantChest(std::vector(EventData()->Cups(), EventData()->EventParamId()), TAG);
    Settle();
    return rewards;
}

Ref<IEraseStepComponent> NLemonadeLogic::TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                                          NGameDialogBase&) {
    if (step != NEraseStep::GameStart || position != 0) return {};
    const auto made = Template::Instantiate("Templates/Lemonade_Card", stepData.place.Get());
    return made ? made->GetComponent<NLemonadeCard>() : nullptr;
}
