/*
 * Shows the stock of each fruit beside what the shown orders still need, and plays the juicers
 * once a make has used some of it. Refresh draws the stock and keeps it in oldTotalNum.
 * StartJuicerAnimation compares the save with that number, so the make has to come between the
 * two, with no Refresh after it. Whichever way the comparison goes, control passes on to
 * RootDialog->StartFillOrder, from the juicers that gave fruit or else from the panel.
 */
#include "events/mini/juicestation/NJuiceStationFactoryPanel.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "ui/NCountdownLabel.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/mini/NJuiceStationData.h"

DESCRIBE(NJuiceStationFactoryJuicer) {
    FIELD(JuicerName);
    FIELD(StockPill);
    FIELD(RequireNum);
    FIELD(TotalNum);
    FIELD(Done);
}
DESCRIBE(NJuiceStationFactoryPanel) {
    FIELD(CountdownText);
    FIELD(JuicePromptTip);
    FIELD(StoryRole);
    FIELD(JuicerList);
}

using Helper = NJuiceStationHelper;

static int Stock(std::string_view name) { return std::as_const(Helper::EventData()).ElementNumMap().Get(name); }

// A juicer -----------------------------------------------------------------------------------------------------------

std::string NJuiceStationFactoryJuicer::Filled(const char* empty, const char* few, const char* many) const {
    // Less than one juice's worth counts as empty, even if some fruit is left. From two thirds of
    // the limit on it is "many": with a limit of 30 that begins at a stock of 20.
    const int stock = Stock(JuicerName);
    if (stock < Helper::GetJuiceElementRequirement(JuicerName)) return empty;
    return static_cast<float>(stock) >= static_cast<float>(Helper::GetElementCollectLimit(JuicerName)) / 3 * 2 ? many
                                                                                                               : few;
}

void NJuiceStationFactoryJuicer::Refresh(bool needAnimation) {
    oldTotalNum = Stock(JuicerName);
    const int needed = Helper::OngoingOrderRequirement(JuicerName);
    // Green needs an order that wants this fruit: without the first test, a need of 0 would be met
    // by any stock.
    StockPill->SetSprite(
        &Sprite::Load(needed > 0 && oldTotalNum >= needed ? "Interface/time_green" : "Interface/time"));
    TotalNum->SetText(NumberText(oldTotalNum));
    RequireNum->SetText(Format("/ {0}", needed));
    RequireNum->sceneObject().SetActive(needed > 0);
    Done->SetActive(needed == 0);
    if (needAnimation)
        PlayAnimation(Filled("juice_empty_idle_anima", "juice_diaoluo_anima_shao2", "juice_diaoluo_anima2"));
}

bool NJuiceStationFactoryJuicer::StartJuicerAnimation() {
    const int stock = Stock(JuicerName);
    if (stock == oldTotalNum) return false;
    TotalNum->SetText(NumberText(stock));
    PlayAnimation("juice_anima", [this] {
        PlayAnimation("juice_empty_anima", [this] {
            PlayAnimation(Filled("juice_empty_idle_anima", "juice_element_appear_shao", "juice_element_appear_duo"));
        });
        Send(PlaySound::Create("juice_station_make_juice_2"));
        // This wait starts together with the second clip, so the orders begin to fill while the
        // juicer is still emptying. Each juicer that gave fruit makes this call, so one make can
        // bring several.
        BehaviourExt::Delay(*this, 0.5f, [this] { RootDialog->StartFillOrder(); });
    });
    return true;
}

// All of them --------------------------------------------------------------------------------------------------------

void NJuiceStationFactoryPanel::Init(Ref<NMainJuiceStationDialog> root) {
    NJuiceStationComponent::Init(root);
    for (const auto& juicer : JuicerList) juicer->Init(root);
    StoryRole->Play("idle", true);
    CountdownText->Init(Bind(this, [] { return NGameRuntime::GetLogic<NJuiceStationLogic>()->CountDown(); }), {}, 0.5f);
    Refresh(true);
}

void NJuiceStationFactoryPanel::Refresh(bool needAnimation) {
    NLocalizeLabel::SetText(JuicePromptTip,
                            Helper::CanMakeJuice() ? "TID_CODE_JUICE_STATION_TIP_1" : "TID_CODE_JUICE_STATION_TIP_2");
    for (const auto& juicer : JuicerList) juicer->Refresh(needAnimation);
}

void NJuiceStationFactoryPanel::StartJuicerAnimation() {
    bool isAnyWorking = false;
    // The |= runs the call for every juicer. A short-circuiting || would leave the rest still
    // after the first that works.
    for (const auto& juicer : JuicerList) isAnyWorking |= juicer->StartJuicerAnimation();
    if (!isAnyWorking) RootDialog->StartFillOrder();  // fruit came while the stand was open
    StoryRole->Play("in", false, Bind(this, [this] { StoryRole->Play("idle", true); }));
    Send(PlaySound::Create("juice_station_make_juice_1"));
}
