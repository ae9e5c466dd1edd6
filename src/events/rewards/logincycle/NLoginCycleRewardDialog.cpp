/*
 * Draws the days of a round and, where the layout has them, the chests for the total of log-in
 * days, from the tables and the player's data. When a counted day hasn't been shown yet, Init
 * leaves the bar a day short and Grow later sends a spark to fill it. The button claims through
 * NLoginCycleRewardLogic or closes the dialog. A claim changes the data that the days are drawn
 * from, so today's index is read before it.
 */
#include "events/rewards/logincycle/NLoginCycleRewardDialog.h"

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/rewards/logincycle/LoginCycleEvents.h"
#include "events/rewards/logincycle/NLoginCycleRewardHelper.h"
#include "events/rewards/logincycle/NLoginCycleRewardLogic.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/rewards/RewardRow.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NLoginCycleRewardData.h"

DESCRIBE(NLoginCycleRewardItem) {
    FIELD(shuttersOpen);
    FIELD(shuttersClosed);
    FIELD(specialObj);
    FIELD(completeObj);
    FIELD(iconImg);
    FIELD(reward);
    FIELD(titleLabel);
}
DESCRIBE(NLoginCycleRewardDialog) {
    FIELD(items);
    OPTIONAL_FIELD(chestItems);
    OPTIONAL_FIELD(progress);
    OPTIONAL_FIELD(fx);
    OPTIONAL_FIELD(nextRoot);
    OPTIONAL_FIELD(nextText);
    OPTIONAL_FIELD(nextRewards);
    FIELD(buttonText);
    HANDLER(OnComfirm);
}
DESCRIBE(N8DayLoginCycleReward) { HANDLER(OnLoginCycleReward); }

static NLoginCycleRewardData& Data() { return NGameRuntime::UserData()->loginCycleRewardData(); }

static void OpenSample(const char* name, int days) {
    Data().DebugClearData();
    for (int i = 0; i < days; ++i) Data().AddLoginDayCount();
    NUIManager::Instance()->PushDialog<NLoginCycleRewardDialog>(name)->Init();
}
SAMPLE(Main_8days_Dialog) { OpenSample(name, 1); }
SAMPLE(Main_8days_new_Dialog) { OpenSample(name, 1); }
SAMPLE(Main_8days_new_Dialog, chest) { OpenSample(name, 8); }

// A day -----------------------------------------------------------------------------------------------------------

void NLoginCycleRewardItem::Init(int id) {
    _id = id;
    // Kept before UpdateRewardState, which may paint the title white.
    plainColor = titleLabel->color;
    const auto present = NLoginCycleRewardHelper::PresentOf(id);
    reward->Init(present.item, present.count);
    iconImg->SetSprite(present.picture);
    NLocalizeLabel::SetText(titleLabel, "TID_CODE_7DAYS_DAY", id);
    UpdateRewardState();
}

void NLoginCycleRewardItem::Show(bool isOpen, bool isToday, bool isTaken) {
    shuttersOpen->SetActive(isOpen);
    shuttersClosed->SetActive(!isOpen);
    specialObj->GetComponent<FadingGroup>()->Show(isToday);
    completeObj->SetActive(isTaken);
    titleLabel->color = isToday ? Color{1, 1, 1, 1} : plainColor;
    GameUtils::GetOrAddComponent<CanvasGroup>(reward->sceneObject()).alpha = isTaken ? 0.4f : 1;
}

// A round that was completed today is still to be seen.
void NLoginCycleRewardItem::UpdateRewardState() {
    // Index 0 with nothing new counts as a finished round, and each day shows as taken. Otherwise
    // rewardId divides them: with 3 and a new reward, days 1 and 2 are taken, 3 is today's and 4
    // is closed; with nothing new, 3 is closed too.
    const bool hasNew = Data().HasNewReward(), isDone = Data().rewardIndex() == 0 && !hasNew;
    const bool isToday = hasNew && _id == Data().rewardId(), isTaken = isDone || _id < Data().rewardId();
    Show(isToday || isTaken, isToday, isTaken);
}

// Sets the look directly instead of asking the data, which Claim has already changed by now.
void NLoginCycleRewardItem::SetForGotState() {
    Show(true, false, true);
    PlayAnimation("complete");
}

Vector3 NLoginCycleRewardItem::GetRewardPos() const { return iconImg->transform().Position(); }

// The dialog ------------------------------------------------------------------------------------------------------

void NLoginCycleRewardDialog::Init() {
    for (size_t i = 0; i < items.size(); ++i) items[i]->Init(static_cast<int>(i) + 1);
    NLocalizeLabel::SetText(buttonText, Data().HasNewReward() ? "TID_CODE_RECEIVE" : "TID_CODE_CONFIRM");
    Listen<NormalDayRefresh>([this](const auto&) { CloseDialog(); });
    // A layout without chests stops here, so it may lack the bar, the spark and the part for the
    // next chest.
    if (chestItems.empty()) return;
    // A flag of 0 means that the last day's growth is still to be seen. With 5 days counted the
    // bar starts at 4, and Grow brings it to 5.
    const bool hasGrown = NLoginCycleRewardData::FinishedCumulativeRewardProgressAdd() == 0;
    InitCumulativeReward(std::max(Data().CumulativeLoginDayCount() - hasGrown, 0));
    if (hasGrown) BehaviourExt::Delay(*this, 0.7f, [this] { Grow(); });
}

// The chests stand at equal distances, however many days lie between them.
static float PartOfBar(int days) {
    // Days within a stretch are shared out evenly. With chests at 10 and 30 days, 20 days give 0.5
    // + 0.5 * 10 / 20 = 0.75. The rows must come in rising order of days; past the last one, or
    // without rows, the bar is full.
    const auto chests = NGameTableTools::Get8DayCycleActivityRewardItems();
    const float each = 1 / static_cast<float>(std::max<size_t>(chests.size(), 1));
    float part = 0;
    for (int before = 0; const auto& chest : chests) {
        if (days < chest->ActivityNum)
            return part + each * static_cast<float>(days - before) / static_cast<float>(chest->ActivityNum - before);
        part += each;
        before = chest->ActivityNum;
    }
    return 1;
}

// `days` may be one less than the real count while the spark is yet to fly; Grow calls this again
// with the real one.
void NLoginCycleRewardDialog::InitCumulativeReward(int days) {
    const auto rows = NGameTableTools::Get8DayCycleActivityRewardItems();
    progress->SetValue(PartOfBar(days));
    for (size_t i = 0; i < std::min(rows.size(), chestItems.size()); ++i) {
        const auto& row = rows[i];
        ActivityChest& chest = *chestItems[i];
        chest.StandAt(PartOfBar(row->ActivityNum));
        chest.SetLabel(GameUtils::Localization("TID_EIGHT_DAYS_CUMULATIVE_REWARD_DESC", row->ActivityNum));
        chest.title = GameUtils::Localization("TID_EIGHT_DAYS_CUMULATIVE_REWARD_TIPS_DESC3", row->ActivityNum);
        chest.takenTip = "TID_EIGHT_DAYS_CUMULATIVE_REWARD_TIPS_DESC1";
        // Worked out when the hint is asked for, from the real count. The row is captured by value
        // because `rows` is gone by then.
        chest.hint = [row] {
            return GameUtils::Localization("TID_EIGHT_DAYS_CUMULATIVE_REWARD_TIPS_DESC2",
                                           row->ActivityNum - Data().CumulativeLoginDayCount());
        };
        chest.onOpen = [row] { return NLoginCycleRewardLogic::ClaimChest(row->Id); };
        chest.Show(row->ChestId, Data().IsCumulativeRewardOpenable(days, row->Id),
                   Data().IsCumulativeRewardOpened(row->Id));
    }
    ShowNextChest(days);
}

// Announces the first row that `days` doesn't open: a chest at 30 days tells of 10 more after 20.
// If there is none, the part stays hidden.
void NLoginCycleRewardDialog::ShowNextChest(int days) {
    nextRoot->SetActive(false);
    for (const auto& row : NGameTableTools::Get8DayCycleActivityRewardItems()) {
        if (Data().IsCumulativeRewardOpenable(days, row->Id)) continue;
        nextRoot->SetActive(true);
        NLocalizeLabel::SetText(nextText, "TID_EIGHT_DAYS_CUMULATIVE_REWARD_TIPS_DESC2", row->ActivityNum - days);
        return nextRewards->Show(NChestUtils::GenerateChestItems(row->ChestId));
    }
}

// A spark from the day that has come makes the bar grow. A chest that it reaches opens by itself.
void NLoginCycleRewardDialog::Grow() {
    // Set before the flight, so that closing the dialog halfway doesn't make the same day fly
    // again.
    NLoginCycleRewardData::SetFinishedCumulativeRewardProgressAdd(1);
    const auto today = static_cast<size_t>(Data().rewardIndex());
    if (today >= items.size()) return;
    SceneObject& spark = Template::Copy(*fx, fx->Parent().Get());
    Send(FlyEffectAnim{
        .flyObj = &spark,
        .fromPos = items[today]->GetRewardPos(),
        .target = &progress->sceneObject(),
        .onFinish = Bind(this, [this] {
            const int days = Data().CumulativeLoginDayCount();
            // InitCumulativeReward puts the bar at its goal at once, so its value is read before
            // and after, and the tween runs between the two.
            const float before = progress->GetValue();
            InitCumulativeReward(days);
            const float now = progress->GetValue();
            Tween(*this).Run(0.5f, Bind(this, [=, this](float part) { progress->SetValue(Lerp(before, now, part)); }));
            // Only the first ready chest opens by itself; a further one waits for the player.
            for (const auto& chest : chestItems)
                if (chest->IsReady() && NGameRuntime::Instance()->HasLoggedIn()) return chest->OnClick();
        })});
}

void NLoginCycleRewardDialog::OnComfirm() {
    if (isAnimating || ActivityChest::IsAnyOpening()) return;
    if (Data().HasNewReward() && NGameRuntime::Instance()->HasLoggedIn()) return Claim();
    CloseDialog();
    // A new reward can still be there at this point only if the player isn't logged in.
    if (Data().HasNewReward()) Send(CheckUserOffline::Create([](bool) {}));  // which tells why
}

void NLoginCycleRewardDialog::Claim() {
    const auto today = static_cast<size_t>(Data().rewardIndex());
    const auto logic = NGameRuntime::GetLogic<NLoginCycleRewardLogic>();
    const Payout reward = logic ? logic->ClaimReward() : Payout();
    if (today >= items.size() || !reward) return CloseDialog();
    isAnimating = true;
    items[today]->SetForGotState();
    NLocalizeLabel::SetText(buttonText, "TID_CODE_CONFIRM");
    // The position is read now, since the dialog begins to close at 0.6 seconds, before the flight
    // starts at 0.7.
    reward.FlyFrom(items[today]->GetRewardPos(), {.after = 0.7f});
    BehaviourExt::Delay(*this, 0.6f, [this] { CloseDialog(); });
}

// The button ------------------------------------------------------------------------------------------------------

void N8DayLoginCycleReward::OnLoginCycleReward() { Send<CycleRewardShowDialog>(); }
