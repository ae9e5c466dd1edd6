/*
 * Shows the share of passed places as a bar and a percentage, counts down the event's time and
 * hands out the chest at the end of the map. The bar is set at once on start and grows whenever
 * _Refresh runs. The chest noted in NMapExploreData decides whether it can still be opened or
 * previewed.
 */
#include "events/explore/map/MapExploreProgress.h"

#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"

DESCRIBE(MapExploreProgress) {
    FIELD(_slrProgress);
    FIELD(_txtProgress);
    FIELD(timeLeft);
    FIELD(_chestBubble);
    HANDLER(BtnChestOnClick);
    HANDLER(BtnGoTo);
}

static NMapExploreData& Way() { return NGameRuntime::UserData()->MapExploreData(); }

void MapExploreProgress::OnStart() {
    float percent;
    NMapExploreHelper::PassedPercent(percent);
    Show(percent);
    timeLeft->Init([] { return NGameRuntime::GetLogic<NMapExploreEventLogic>()->CountDown(); }, {});
}

// The share is a fraction: 0.375 goes to the slider as it is and reads 37.50%.
void MapExploreProgress::Show(float percent) {
    _slrProgress->SetValue(percent);
    _txtProgress->SetText(Format("{0:F2}%", percent * 100));
}

Routine MapExploreProgress::_Refresh() {
    float percent;
    const bool isAllPassed = NMapExploreHelper::PassedPercent(percent);
    // The slider itself holds the share shown last, so the growth starts from there.
    const float before = _slrProgress->GetValue();
    if (percent != before)
        co_await Tween().Run(0.4f, Bind(this, [=, this](float part) { Show(Lerp(before, percent, part)); })).Over();
    // Asked even if the bar stood still, so a finished map whose chest was never noted still gets
    // it on a later run.
    if (isAllPassed && !Way().ProgressChestIdDone()) co_await TakeFinalReward();
}

Routine MapExploreProgress::TakeFinalReward() {
    const int chest = NMapExploreEventHelper::Config()->ExploreChest;
    auto rewards = NMainRewardCommonDialog::SilentOpenChest(chest, "map_explore", "map_explore");
    // Noted before the first wait, so leaving while the dialog is open doesn't open the chest
    // again.
    Way().SetProgressChestId(chest);
    const auto dialog = NMainRewardCommonDialog::Show(std::move(rewards), transform().Position());
    co_await Until([dialog] { return !dialog; });
    co_await Seconds(CompleteExploreWaitTime);
}

void MapExploreProgress::BtnChestOnClick() {
    float percent;
    // The share itself isn't used here; the bubble only previews a chest that is still to be
    // earned.
    if (Way().ProgressChestIdDone() || NMapExploreHelper::PassedPercent(percent)) return;
    _chestBubble->InitReward(NMapExploreEventHelper::Config()->ExploreChest);
    _chestBubble->Show();
}

void MapExploreProgress::BtnGoTo() {
    _chestBubble->Hide();
    Send<EventMapExploreLookAtTheAvailableNode>();
}
