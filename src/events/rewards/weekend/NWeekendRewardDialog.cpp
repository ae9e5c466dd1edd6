/*
 * Shows the presents of the weekend, one item for each day, and the main screen button that leads
 * to them. Each item works out its state from the saved collected flags and from
 * NWeekendRewardLogic::Today, and everything it shows follows from that state. Item and button
 * both poll with timers, because a day can turn while they are on screen. Taking a present saves
 * its flag, grants the rewards and closes the dialog.
 */
#include "events/rewards/weekend/NWeekendRewardDialog.h"

#include "core/scene/SceneUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "events/rewards/weekend/NWeekendRewardLogic.h"
#include "home/main/NMenuButtonManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"

DESCRIBE(NWeekendRewardItem) {
    FIELD(rewards);
    FIELD(ready);
    FIELD(buttonCollect);
    FIELD(buttonCollected);
    FIELD(imageExpired);
    FIELD(timeRoot);
    FIELD(timeTillGetReward);
    HANDLER(OnButton);
}
DESCRIBE(NWeekendRewardDialog) { FIELD(rewardItems); }
DESCRIBE(NWeekendRewardButton) {
    FIELD(TxtTime);
    HANDLER(OnWeekendReward);
}

static NWeekendRewardData& Data() { return NGameRuntime::UserData()->weekenrRewardData(); }

SAMPLE(Main_Weekend_Reward_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NWeekendRewardDialog::OnStart() {
    // The place in the list is the day, so the order of rewardItems has to follow the order of the
    // days.
    for (size_t i = 0; i < rewardItems.size(); ++i) rewardItems[i]->Init(static_cast<int>(i));
}

// Only the first two slots of the chest count.
void NWeekendRewardItem::Init(int day) {
    // Set first, because State reads the flag and the day through it.
    index = day;
    rewards->Show(NChestUtils::GetSlots(NGameRuntime::GameConfig()->GetWeekendRewardByIndex(day), 2));
    UpdateRewardState();
    NTimerManager::Repeat(*this, 0.5f, [this] { UpdateRewardState(); });
}

// Collected is tested first, so a present that was taken doesn't turn into an expired one when its
// day is over. With today at 1, untaken presents give outTime for day 0, canCollect for day 1 and
// waiting for day 2. A negative today expires all that were not taken.
NWeekendRewardItem::itemState NWeekendRewardItem::State() const {
    const int today = NWeekendRewardLogic::Today();
    if (Data().ifCollectedArr().at(index)) return itemState::collected;
    if (today < 0 || index < today) return itemState::outTime;
    return index == today ? itemState::canCollect : itemState::waiting;
}

void NWeekendRewardItem::UpdateRewardState() {
    const itemState state = State();
    ready->SetActive(state == itemState::canCollect);
    buttonCollect->SetActive(state == itemState::canCollect);
    buttonCollected->SetActive(state == itemState::collected);
    imageExpired->SetActive(state == itemState::outTime);
    timeRoot->SetActive(state == itemState::waiting);
    const bool isOver = state == itemState::collected || state == itemState::outTime;
    GameUtils::GetOrAddComponent<CanvasGroup>(rewards->sceneObject()).alpha = isOver ? 0.45f : 1;
    // Day `index` begins 3 - index days before the end of the run. With 60 hours left, day 1
    // begins at 48 hours and shows 12 hours, and day 2 shows 36. Days that have begun would go
    // negative and are held at 0.
    const int until = std::max(NWeekendRewardLogic::SecondsLeft() - (3 - index) * GameUtils::ONE_DAY, 0);
    NLocalizeLabel::SetText(timeTillGetReward, GameUtils::DurationToHMS(until));
}

void NWeekendRewardItem::OnButton() {
    // Asked anew at the press, since the buttons shown can be half a second behind the clock.
    if (State() != itemState::canCollect) return;
    auto collected = Data().ifCollectedArr();
    collected[index] = true;
    // The changed copy is written back as a whole before the grant, so a further press finds the
    // day collected and stops at the check above.
    Data().SetIfCollectedArr(std::move(collected));
    rewards->Grant("weekend_reward");
    sceneObject().GetComponentInParent<NGameDialogBase>()->CloseDialog();
}

int NWeekendRewardButton::TimerCountdown() const { return NWeekendRewardLogic::SecondsLeft(); }
std::string NWeekendRewardButton::TimerActivityTag() const { return NWeekendRewardData::ActivityTag; }

void NWeekendRewardButton::OnStart() {
    Listen<WeekendRewardProps::State>([this](const auto&) { Refresh(); });
    NTimerManager::Repeat(*this, 1, [this] { Refresh(); });
    // Fills the button at once instead of leaving it unset until the first tick a second later.
    Refresh();
}

void NWeekendRewardButton::Refresh() {
    // The saved state and the running activity must both say open; the saved one may lag until the
    // logic has checked it.
    sceneObject().SetActive(Data().state() == NWeekendRewardData::State::OPEN &&
                            NWeekendRewardLogic::IsWeekendRewardOpen());
    if (!sceneObject().IsActiveSelf()) return;
    NLocalizeLabel::SetText(TxtTime, GameUtils::DurationToHMSOrDayUnified(NWeekendRewardLogic::SecondsLeft()));
    const int today = NWeekendRewardLogic::Today();
    // Today is negative when no time is left or the first day hasn't come, so the range is tested
    // before the flag is read.
    const bool waits = today >= 0 && today < 3 && !Data().ifCollectedArr()[today];
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::WEEKEND_REWARD,
                                             waits ? NotifyType::Animation : NotifyType::None);
}

void NWeekendRewardButton::OnWeekendReward() { Send<OpenWeekendRewardDialog>(); }
