/*
 * Lays out the levels of a season as rows of a recycling list and keeps a separate item on the
 * next great reward beyond the view. Show sets the reached level, fills the list and sizes the
 * bar; scrolling and claims lead back to ShowSpecialReward. Without a bar a marker row follows the
 * reached level, so levels and row indices differ by one from there on, and IndexOf translates.
 * Seen::Take gives the state shown last, from which Advance can play on to the present one.
 */
#include "events/battlepass/BattlePassTrack.h"

#include <algorithm>
#include <cmath>

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassItem.h"
#include "home/story/NIntroManager.h"
#include "tables/BattlePassTables.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NBattlePassSpeicalRewardItem) {
    FIELD(reward);
    FIELD(chest);
    FIELD(desc);
    HANDLER(OnReward);
}
DESCRIBE(BattlePassTrack) {
    FIELD(list);
    OPTIONAL_FIELD(bar);
    FIELD(saoguang);
    OPTIONAL_FIELD(specialReward);
    FIELD(bubble);
}

using Helper = NBattlePassHelper;

static const NBattlePassData& Data() { return Helper::EventData(); }

// The next great reward -----------------------------------------------------------------------------------------------

void NBattlePassSpeicalRewardItem::Init(int level) {
    rewardLevel = level;
    const auto step = Helper::GetBattlePassLevelEntry(Data().battlePassId(), level);
    const bool isClaimed = Data().IsRewardClaimed(level, false);
    const auto rewards = NChestUtils::GenerateChestItems(step ? step->ChestPaidId : 0, isClaimed);
    // One reward is shown as itself, several as a chest; with none both stay hidden.
    reward->sceneObject().SetActive(rewards.size() == 1);
    chest->sceneObject().SetActive(rewards.size() > 1);
    if (rewards.size() == 1) reward->Init(rewards[0].ItemEntry->Id, rewards[0].Count);
    if (rewards.size() > 1) NGameTableTools::ShowChest(step->ChestPaidId, *chest, isClaimed);

    // Used in Quest mode only: with 120 points needed from the beginning and 90 held, the text
    // says 30. At 0 or less the reward is reached but not claimed, which has a text of its own.
    const int left = Helper::GetScoreByLevel(level) - Data().score();
    if (Helper::GetBattlePassMode() != BattlePassMode::Quest)
        NLocalizeLabel::SetText(
            desc, isClaimed ? "TID_CODE_BATTLE_PASS_PAID_CHEST_GET" : "TID_CODE_BATTLE_PASS_PAID_CHEST_SHOW", level);
    else if (isClaimed)
        NLocalizeLabel::SetText(desc, "TID_CODE_BATTLE_PASS_PAID_CHEST_GET_1", level);
    else if (left > 0)
        NLocalizeLabel::SetText(desc, "TID_CODE_BATTLE_PASS_PAID_CHEST_SHOW_1", left);
    else
        NLocalizeLabel::SetText(desc, "TID_CODE_BATTLE_PASS_PAID_CHEST_SHOW_2");
    PlayAnimation("main_battle_pass_dialog_Image_lihe");
}

void NBattlePassSpeicalRewardItem::OnReward() { Send(ClickSpecialReward::Create(rewardLevel)); }

// The track -----------------------------------------------------------------------------------------------------------

BattlePassTrack::Seen BattlePassTrack::Seen::Take() {
    static constexpr const char *season = "battle_pass_last_open_season", *level = "battle_pass_last_open_level",
                                *score = "battle_pass_last_open_level_score";
    // The old values must be read before the lines below overwrite them. Those of another season
    // count as level 0 and score 0.
    const bool isKnown = Settings::GetInt(season) == Data().id();
    const Seen seen{isKnown ? Settings::GetInt(level) : 0, isKnown ? Settings::GetInt(score) : 0};
    Settings::Set(season, Data().id());
    Settings::Set(level, Helper::GetLevelByScore(Data().score()));
    Settings::Set(score, Data().score());
    return seen;
}

void BattlePassTrack::OnStart() {
    Listen<ShowBattlePassBubble>([this](const auto& event) { bubble->Show(event); });
    Listen<ClickSpecialReward>([this](const auto& event) { GlideTo(event.rewardLevel, 0.5f); });
    Listen<RefreshBattlePassUI>([this](const auto&) { Refresh(); });
    Listen<BattlePassBuy>([this](const auto&) { BehaviourExt::Delay(*this, 0.5f, [this] { Refresh(); }); });
    // The event only asks for the claim, so the item is looked at a little later. Its level may be
    // the same as before; -1 matches none and makes ShowSpecialReward call Init again.
    Listen<ClaimBattlePassReward>(
        [this](const auto&) { BehaviourExt::Delay(*this, 0.1f, [this] { specialLevel = -1, ShowSpecialReward(); }); });
    list->onMoved.Add(Bind(this, [this](Vector2) { ShowSpecialReward(); }));
}

// A lesson wants its target to stay where it is.
void BattlePassTrack::OnUpdate() { list->followsFingers = !NIntroManager::Instance()->IsIntroRunning; }

float BattlePassTrack::Pitch() const { return list->Template("RewardItem1")->FindRect()->Size().x; }

void BattlePassTrack::FillList() {
    const int last = Helper::GetBattlePassMaxLevel();
    // Levels count from 0, and the marker takes a row while there are levels ahead. With last
    // level 30 and 12 reached that makes 32 rows: row 13 is the marker and row 14 shows level 13.
    const int count = last + 1 + (!bar && reached < last);
    if (list->IsStarted()) return list->SetCount(count, false);
    list->Start(
        count,
        [this](RecyclingList& rows, int index) {
            const bool isMarker = !bar && index == reached + 1 && reached < Helper::GetBattlePassMaxLevel();
            const auto row = rows.NewRow(isMarker ? "Line" : "RewardItem1");
            if (!isMarker) row->GetComponent<NBattlePassItem>()->Init(reached, index - (!bar && index > reached));
            return row;
        },
        Pitch());
}

// The end of the bar lies at the mark of the level, or between two.
float BattlePassTrack::BarFor(int level, int score) const {
    // What the next level costs; 0 after the last one, where the bar stays at the mark. In Quest
    // mode, with rows 100 wide, no padding, level 3 and 10 of 40 points towards level 4, the bar
    // ends at 100 * (3 + 0.5 + 0.25) = 375; in other modes at 350.
    const int size = Helper::GetScoreOnThisLevel(level + 1);
    const bool isBetween = Helper::GetBattlePassMode() == BattlePassMode::Quest && size > 0;
    const float part =
        isBetween ? static_cast<float>(score - Helper::GetScoreByLevel(level)) / static_cast<float>(size) : 0;
    return list->paddingStart + Pitch() * (static_cast<float>(level) + 0.5f + std::clamp(part, 0.f, 1.f));
}

void BattlePassTrack::Show(int level, int score) {
    // On the first call no level counts as newly opened. `reached` must be set before FillList,
    // since the row count, the marker and the items depend on it. Going from 3 to 5 then asks
    // levels 4 and 5 for their claim buttons, if they are on the screen.
    const int before = list->IsStarted() ? reached : level;
    reached = level;
    FillList();
    for (int opened = before + 1; opened <= level; ++opened)
        if (const auto item = ItemOf(opened)) item->ShowClaimBtn();
    if (bar) bar->SetSize({BarFor(level, score), bar->Size().y});
    ShowSpecialReward();
}

void BattlePassTrack::MoveTo(int level) {
    // Aims two rows before the level, so that some of what precedes it stays in view; the first
    // levels stop at row 0.
    list->MoveTo(std::max(IndexOf(level) - 2, 0));
    ShowSpecialReward();  // this may come before OnStart
}

void BattlePassTrack::GlideTo(int level, float seconds) { list->GlideTo(std::max(IndexOf(level) - 2, 0), seconds); }

Ref<NBattlePassItem> BattlePassTrack::ItemOf(int level) const {
    const auto row = list->ShownRow(IndexOf(level));
    return row ? row->GetComponent<NBattlePassItem>() : nullptr;
}

Ref<SceneObject> BattlePassTrack::Marker() const {
    const auto row = bar ? nullptr : list->ShownRow(reached + 1);
    return row ? &row->sceneObject() : nullptr;
}

void BattlePassTrack::FoldMarker(bool isFolded) {
    const auto marker = Marker();
    if (!marker) return;
    RectTransform& rect = *marker->FindRect();
    const auto width = Bind(&rect, [&rect] { return rect.Size().x; });
    const auto setWidth = Bind(&rect, [&rect](float to) { rect.SetSize({to, rect.Size().y}); });
    Tween(rect).Change(width, setWidth, isFolded ? 0 : Pitch(), 0.3f);
}

void BattlePassTrack::Sweep(int level) {
    const auto item = ItemOf(level);
    if (!item) return;
    saoguang->transform().SetPosition(item->transform().Position());
    saoguang->SetActive(true);
    if (const auto clips = saoguang->GetComponent<ClipPlayer>()) clips->Play("sweep");
}

// Needs a bar, and the new score already in the data. A rise within one level ends once the bar
// has grown. Otherwise the row unlocks first, and `reached` changes only 1.15 s later through
// Show, which also brings the claim button.
Routine BattlePassTrack::Advance(int from, int to) {
    const auto setWidth = [this](float width) { bar->SetSize({width, bar->Size().y}); };
    Tween(*bar).Change([this] { return bar->Size().x; }, Bind(this, setWidth), BarFor(to, Data().score()), 0.5f);
    if (to - from > 1) GlideTo(to, 0.5f);
    co_await Seconds(0.5f);
    if (to == from) co_return;
    if (const auto item = ItemOf(to)) item->Unlock();
    Send(PlaySound::Create("ui_battle_pass_reward_unlock_4"));
    co_await Seconds(1.15f);
    Show(to, Data().score());
    Sweep(to);
    Send(PlaySound::Create("ui_battle_pass_reward_unlock_5"));
}

// The steps go on below it, where nobody sees them.
void BattlePassTrack::ShowSpecialReward() {
    if (!specialReward || !list->IsStarted()) return;
    // The item's own width doesn't count as view. With a list of 1000, an item of 200, rows of
    // 100, no padding and the content at -300, `end` is 1100, and row 10 is the last one wholly in
    // view. If a marker lies before it, one less gives the level.
    const float seen = list->rect().Size().x - specialReward->sceneObject().FindRect()->Size().x;
    const float end = seen - list->content->AnchoredPosition().x - list->paddingStart;
    const int last = static_cast<int>(std::floor(end / Pitch())) - 1;
    const int next = Helper::GetNextLevelWithSpecialReward(last - (!bar && last > reached));
    // Init starts the animation again, and this runs whenever the list moves, so it is called only
    // for another level.
    if (next != std::exchange(specialLevel, next)) specialReward->Init(next);
}
