/*
 * Plays the difference between two states of the race: the levels and lanes saved in the settings,
 * and the ranks and levels in the race data. OnStart first puts the chests in the saved lanes,
 * then starts ShowNews, which sets the cars to their saved levels, drives them on, moves the
 * chests and sends finishers over the line. Each step saves what it is about to show, so the order
 * matters: whatever needs the old state has to read it first. Ranks and tracks count from 1, the
 * vectors from 0. Leaving the dialog goes through the button that is shown, so a finished race is
 * still settled.
 */
#include "events/tournaments/race/NMainRaceDetailDialog.h"

#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/NBeatLevelRaceLogic.h"
#include "events/tournaments/race/NMainRaceRankChestItem.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "events/tournaments/race/RaceItem.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/ShownFor.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainRaceDetailDialog) {
    FIELD(levelStart);
    FIELD(levelEnd);
    FIELD(desc);
    FIELD(countDownLabel);
    FIELD(btnPlay);
    FIELD(btnContinue);
    FIELD(btnClaim);
    FIELD(_maskLayer);
    FIELD(boxBubble);
    FIELD(rankChest);
    FIELD(raceObjs);
    HANDLER(OnBtnPlay);
    HANDLER(OnBtnContinue);
    HANDLER(OnBtnClaim);
    HANDLER(OnHelp);
}

using Race = NBeatLevelRaceHelper;
static constexpr const char* helpSetting = "beat_level_race_help_dialog";

// An hour later: two are ahead, two behind, and one of the chests has another owner.
SAMPLE(Main_Race_Detail_Dialog) {
    // With the setting at 1, Init takes the help as seen and doesn't open it over the track.
    Settings::Set(helpSetting, 1);
    OpenRaceSample(name, [](NBeatLevelRaceData& race) {
        // The player has gained 4 levels, so the order is 11, 5, 4, 3, 2 and rank 3 is left for
        // him. The arrays serve four robots at most.
        const int gained[] = {5, 11, 3, 2}, ranks[] = {2, 1, 4, 5};
        for (size_t i = 0; i < race.Robots().size(); ++i)
            race.RefreshRobotData(race.Robots()[i], ranks[i], race.LevelStart() + gained[i]);
        NGameRuntime::UserData()->SetLevel(race.LevelStart() + 4);
        race.RefreshPlayerRank(3);
    });
}
SAMPLE(Main_Race_Detail_Dialog, won) {
    Settings::Set(helpSetting, 1);
    OpenRaceSample(name, [](NBeatLevelRaceData& race) {
        NGameRuntime::UserData()->SetLevel(race.LevelEnd());
        race.RefreshRobotData(race.Robots()[0], 2, race.LevelStart() + 8);
        race.RefreshPlayerRank(1);
    });
}

// --- Who races there ------------------------------------------------------------------------------------------------

namespace {
// One view of the player and the robots, so that the code below needn't tell them apart.
struct Racer {
    int level = 0, rank = 0;
    bool hasFinished = false;  // his rush over the line was shown
};
}  // namespace

// Takes a snapshot of whoever drives in that lane. Levels stop at the goal: with the goal at 50, a
// player on level 55 counts as 50. A lane without a robot gives rank 0, and since places are
// searched from 1, it never gets a chest.
static Racer RacerOf(int track) {
    const auto& race = Race::EventData();
    if (track == Race::PlayerRaceTrack)
        return {std::min(race.CurLevel(), race.LevelEnd()), race.Rank(), race.IsClaimReward()};
    const auto robot = Race::GetRobotDataByTrack(track);
    return robot ? Racer{std::min(robot->_curLevel, race.LevelEnd()), robot->_rank, robot->_isClaimedReward} : Racer();
}

// With isInit it gives the lane saved at the last look, or before the first one the lane with the
// place's own number: chest 2 in lane 2. Otherwise it searches the current ranks, and of two
// racers with the same rank the lower track wins.
int NMainRaceDetailDialog::GetRaceTrackByRank(int rank, bool isInit) const {
    if (isInit) return Settings::GetInt(Race::LastTrackSetting(rank), rank);
    for (int track = 1; track <= RacePlayerNum; ++track)
        if (RacerOf(track).rank == rank) return track;
    return -1;
}

// Turns a level into the x of a car. The lanes have goals of their own because the line is drawn
// at a slant. In a race over 20 levels, 5 gained in lane 1 are a quarter of the way from -23.8 to
// 497.5, which is about 106.5.
float NMainRaceDetailDialog::PlaceOf(int track, int level) const {
    static constexpr float goals[RacePlayerNum] = {497.5f, 515.5f, 535.5f, 555.5f, 580.5f};
    const auto& race = Race::EventData();
    // At least 1, so that a race whose start and end are the same doesn't divide by zero.
    const int length = std::max(race.LevelEnd() - race.LevelStart(), 1);
    const float part = static_cast<float>(level - race.LevelStart()) / static_cast<float>(length);
    return Lerp(_racePosMin, goals[track - 1], std::clamp(part, 0.0f, 1.0f));
}

// --- Opening --------------------------------------------------------------------------------------------------------

void NMainRaceDetailDialog::Init() {
    if (Settings::GetInt(helpSetting) != 0) return;
    // Saved before the help opens, so it comes by itself just once. OnHelp doesn't look at the
    // setting and can be used again at any time.
    Settings::Set(helpSetting, 1);
    OnHelp();
}

void NMainRaceDetailDialog::OnStart() {
    const auto& race = Race::EventData();
    NLocalizeLabel::SetText(levelStart, "TID_CODE_FESTIVAL_LEVEL", race.LevelStart());
    NLocalizeLabel::SetText(levelEnd, "TID_CODE_FESTIVAL_LEVEL", race.LevelEnd());
    NLocalizeLabel::SetText(desc, "TID_CODE_BEAT_LEVEL_RACE_MAIN_DESC", race.LevelEnd());
    for (int track = 1; track <= RacePlayerNum; ++track) raceObjs[track - 1]->Init(track);
    // Has to come before ShowNews, which overwrites the saved lanes that the chests start from.
    InitRankChest();
    SetBtnVisible();
    StartRoutine(ShowNews());
    countDownLabel->Init(Race::GetEndCountdown, {});
}

void NMainRaceDetailDialog::OnDestroyed() { Send<BeatLevelRaceEvents::MainDetailDialogEnd>(); }

// The clamp keeps the index inside the table: -1, for a place nobody has, gives lane 1.
static Vector3 GetChestPosByTrack(int track) {
    static constexpr Vector3 behindTheLine[] = {
        {20.6f, 44.1f, 0}, {32.9f, -40.3f, 0}, {46.1f, -129.3f, 0}, {59.8f, -223.7f, 0}, {74.4f, -323.5f, 0}};
    return behindTheLine[std::clamp(track, 1, 5) - 1];
}

void NMainRaceDetailDialog::InitRankChest() {
    SetChestOrder(true);
    for (int rank = 1; rank <= places; ++rank) {
        const auto& chest = rankChest[rank - 1];
        // The position is read at the tap and not here, so the bubble also finds a chest that has
        // changed lanes since.
        chest->SetItem(Race::GetChestIdByRank(rank),
                       Bind(this, [this, chest](int id) { boxBubble->ShowChest(id, chest->transform().Position()); }));
        const int track = GetRaceTrackByRank(rank, true);
        chest->transform().SetLocalPosition(GetChestPosByTrack(track));
        const Racer racer = RacerOf(track);
        // A chest whose owner was already shown rushing over the line is gone, and stays hidden
        // when the dialog opens again.
        chest->sceneObject().SetActive(!racer.hasFinished || racer.level < Race::EventData().LevelEnd());
    }
}

// Those in lower lanes stand before the others.
void NMainRaceDetailDialog::SetChestOrder(bool isInit) {
    std::vector<std::pair<int, int>> order;  // track, place
    for (int rank = 1; rank <= places; ++rank) order.emplace_back(GetRaceTrackByRank(rank, isInit), rank);
    std::ranges::sort(order);
    // Each chest in turn goes to the last of the three positions and pushes the earlier ones
    // forward, which leaves them sorted by lane. With chests 1, 2, 3 in lanes 4, 2, 5 the order
    // becomes 1 3 2, then 3 2 1, and at last 2 1 3.
    for (const auto& [track, rank] : order) rankChest[rank - 1]->sceneObject().SetSiblingIndex(places - 1);
}

void NMainRaceDetailDialog::SetBtnVisible() {
    const bool isOver = Race::CanSettlement();
    btnPlay->SetActive(!isOver);
    btnClaim->SetActive(isOver && Race::CanClaimReward);
    btnContinue->SetActive(isOver && !Race::CanClaimReward);
}

// --- What has happened ----------------------------------------------------------------------------------------------

// One after the other: the cars drive, the chests change lanes, and who has reached the goal rushes over the line.
// Until then nothing takes touches.
Routine NMainRaceDetailDialog::ShowNews() {
    // A local of the routine lives on through its waits, so the mask stays until the last step is
    // over.
    const ShownFor masked(_maskLayer);
    const bool hasMoved = MoveRacers();
    if (hasMoved) {
        // Saves the new lanes before the wait: a dialog closed during the drive won't play the
        // same change again.
        const auto changed = ChangedPlaces();
        co_await Seconds(RaceItem::driveTime);
        co_await RefreshChestPos(changed);
    }
    // Asked even when no car has moved. If the dialog was closed during an earlier drive, the
    // level is saved but the finish is not yet marked, and the rush is made up for here.
    if (TryRushLine()) co_await Seconds(RaceItem::driveTime);
}

// Puts each car where it was last seen and starts it towards its present level. Returns whether
// any car drives, which decides if ShowNews has to wait and look at the chests.
bool NMainRaceDetailDialog::MoveRacers() {
    const auto& race = Race::EventData();
    bool hasMoved = false;
    for (int track = 1; track <= RacePlayerNum; ++track) {
        const auto& item = raceObjs[track - 1];
        const Racer racer = RacerOf(track);
        const int last = Settings::GetInt(Race::LastLevelSetting(track), race.LevelStart());
        // The finish was marked at an earlier look, since TryRushLine runs after this. Such a car
        // belongs beyond the line, where its rush ended.
        const bool isBehindTheLine = last >= race.LevelEnd() && racer.hasFinished;
        item->SetPlace(PlaceOf(track, last) + (isBehindTheLine ? _finalOffsetX : 0));
        // Nothing new for this car. The check also keeps a saved level from being replaced by a
        // lower one.
        if (last >= racer.level) continue;
        Settings::Set(Race::LastLevelSetting(track), racer.level);
        hasMoved = true;
        // Started and not awaited, so the cars drive side by side and a single driveTime covers
        // them.
        item->StartRoutine(item->DriveTo(PlaceOf(track, racer.level)));
    }
    return hasMoved;
}

// Finds the places whose owner drives in another lane than at the last look, and saves the new
// lane. With 1, 2, 3 saved and 3, 2, 1 now, it returns places 1 and 3. A second call would return
// nothing.
std::vector<int> NMainRaceDetailDialog::ChangedPlaces() {
    std::vector<int> changed;
    for (int rank = 1; rank <= places; ++rank) {
        const int track = GetRaceTrackByRank(rank, false);
        // A place nobody has keeps its saved lane, so -1 never gets into the settings.
        if (track == -1 || track == GetRaceTrackByRank(rank, true)) continue;
        Settings::Set(Race::LastTrackSetting(rank), track);
        changed.push_back(rank);
    }
    return changed;
}

void NMainRaceDetailDialog::PlayChest(int rank, const char* clip, const char* sound) {
    const auto player = rankChest[rank - 1]->GetComponent<ClipPlayer>();
    if (player) player->Play(clip);
    PlaySound(sound);
}

// The list is taken by value: the routine's own copy outlasts the waits.
Routine NMainRaceDetailDialog::RefreshChestPos(std::vector<int> changed) {
    if (changed.empty()) co_return;
    for (const int rank : changed) PlayChest(rank, "Group_reward_disappear", "ui_beat_level_race_rank_2");
    // The disappearing clip gets a second before the chests jump to their new lanes, and another
    // second after the jump goes to the appearing one.
    co_await Seconds(1);
    SetChestOrder(false);
    for (const int rank : changed) {
        rankChest[rank - 1]->transform().SetLocalPosition(GetChestPosByTrack(GetRaceTrackByRank(rank, false)));
        PlayChest(rank, "Group_reward_appear", "ui_beat_level_race_rank_1");
    }
    co_await Seconds(1);
}

// Starts the rush for racers at the goal whose finish hasn't been shown. It goes by places, so
// whoever comes fourth or fifth stops at the line: there is no chest for him.
bool NMainRaceDetailDialog::TryRushLine() {
    auto& race = Race::EventData();
    bool isAnyRushing = false;
    for (int rank = 1; rank <= places; ++rank) {
        const int track = GetRaceTrackByRank(rank, false);
        if (track == -1) continue;
        const Racer racer = RacerOf(track);
        if (racer.level < race.LevelEnd() || racer.hasFinished) continue;
        // Marked before the animation starts, so closing the dialog midway doesn't repeat it. A
        // robot's data is there for certain, as a lane without a robot has rank 0 and can't have
        // been found by place.
        if (track == Race::PlayerRaceTrack)
            race.SetIsClaimReward(true);
        else
            Race::GetRobotDataByTrack(track)->SetClaimedReward(true);
        isAnyRushing = true;
        StartRoutine(PlayRushLineAnim(track, rank));
    }
    return isAnyRushing;
}

Routine NMainRaceDetailDialog::PlayRushLineAnim(int track, int rank) {
    const auto& item = raceObjs[track - 1];
    // In lane 3 this leads to 535.5 + 180 = 715.5, the same spot where MoveRacers puts the car at
    // the next opening.
    item->StartRoutine(item->DriveTo(PlaceOf(track, Race::EventData().LevelEnd()) + _finalOffsetX));
    co_await Seconds(0.1f);
    PlayChest(rank, "Group_reward_disappear_win", "ui_beat_level_race_goal");
    co_await Seconds(0.5f);
    // This comes 0.6 seconds after the start, well within the driveTime that ShowNews waits.
    rankChest[rank - 1]->sceneObject().SetActive(false);
}

// --- Its buttons ----------------------------------------------------------------------------------------------------

static void OpenWhenClosed(NGameDialogBase& dialog, const std::string& next) {
    // The callback keeps its own copy of the name and sends through the event manager, so it needs
    // nothing of the dialog that has just closed.
    NUIManager::Instance()->PopDialog(
        &dialog, [next] { NEventManager::Instance()->Send(BeatLevelRaceEvents::TryPopRaceDialog::Create(next)); });
}

void NMainRaceDetailDialog::OnBtnPlay() { PlayFromRace(*this); }

void NMainRaceDetailDialog::OnBtnContinue() {
    // Asked before the settlement is sent, so the answer rests on the race as it stood, whatever
    // the listeners change.
    const std::string next = AfterTheRace();
    Send<BeatLevelRaceEvents::FinishRaceSettlement>();
    OpenWhenClosed(*this, next);
}

void NMainRaceDetailDialog::OnBtnClaim() { OpenWhenClosed(*this, "Main_Race_Reward_Dialog"); }

// Closing counts as a tap on the claim or continue button if one is shown, so neither step can be
// skipped this way.
void NMainRaceDetailDialog::OnClose() {
    if (btnClaim->IsActiveSelf()) return OnBtnClaim();
    if (btnContinue->IsActiveSelf()) return OnBtnContinue();
    CloseDialog();
}

void NMainRaceDetailDialog::OnHelp() { Send(BeatLevelRaceEvents::TryPopRaceDialog::Create("Main_Race_Help_Dialog")); }
