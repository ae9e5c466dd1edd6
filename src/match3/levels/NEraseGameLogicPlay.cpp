// What the game answers while a level is played. Most of it serves the levels of all modes.
#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "analytics/LevelRecords.h"
#include "engine/base/Contains.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/rooms/FurnitureEvents.h"
#include "match3/levels/LevelMode.h"
#include "match3/levels/NEraseGameLogic.h"
#include "match3/levels/NEraseLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/NM3ContinueBaseDialog.h"
#include "match3/levels/dialogs/NMainAllLevelClearDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "tables/ShopTables.h"
#include "ui/common/NCommonMessageImageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/RoomProgress.h"

static NUserData& User() { return *NGameRuntime::UserData(); }
static NM3UserData& Match3() { return User().m3UserData(); }

// Going on after the last move ---------------------------------------------------------------------------------------

void NEraseGameLogic::OnTryContinueGame(const EraseTryContinueGame& event) {
    // The play is held by a local copy because the dialog calls back later, when the event may be
    // gone; the lambda takes its own copy with it.
    const LevelPlay play = event.runtime;
    if (!IsMainLevel(play->gameMode)) return;
    const bool isTimed = play->mode() == NMapMode::TIME;
    if (isTimed && play->goal.IsCoinGoal()) NoteWin(*play);  // the player reads that these coins are his already
    const std::string name = isTimed ? "Game_Gold_Level_Add_Time_Dialog" : "Game_Continue_Dialog";
    // Whether the player goes on is decided when the dialog calls back, not here: the answer is
    // true if the play has not ended by then. The dialog itself passes no result.
    NUIManager::Instance()->PushDialog<NM3ContinueBaseDialog>(name)->Init(
        play, [play, answer = event.callback] { answer(!play->IsLevelEnded()); });
    if (play->canWatchRv()) Send(NGA_PrepareRvForRvType::Create(isTimed ? RvType::addTime : RvType::addSteps));
}

void NEraseGameLogic::OnPurchaseContinue(const PurchaseContinue& event) {
    const auto config = NGameRuntime::GameConfig();
    // A timed level gets M3BuyTimeNum and a level with counted moves M3BuyStepNum. A mode that is
    // neither gets 0 and leaves at the next check, before anything is sent.
    const int amount = event.mode == NMapMode::TIME   ? config->M3BuyTimeNum
                       : event.mode == NMapMode::MOVE ? config->M3BuyStepNum
                                                      : 0;
    if (amount < 1) return;
    std::vector<ReplaceBooster> boosters;
    // Each entry is unrolled into single boosters: an id with the number 3 gives three equal
    // items. Empty ids are skipped. A negative number is raised to 0 first, since the cast to
    // size_t would turn it into a huge count.
    for (int i = 0; i < event.entry->ExtraBoosterCount; ++i)
        if (const std::string id(event.entry->GetExtraBoosterByIndex(i)); !id.empty())
            boosters.insert(boosters.end(), static_cast<size_t>(std::max(event.entry->GetExtraBoosterNumByIndex(i), 0)),
                            ReplaceBooster(ReplaceBoosterGetType::Buy, id));
    // The comparison is strict: with ItemRandomNum at 2, three boosters may be placed beside each
    // other and two may not. std::ssize keeps both sides signed.
    const bool isBeside = event.entry->IsAdjacent == 1 && config->ItemRandomNum < std::ssize(boosters);
    // NEraseLogic::OnIncreaseMove takes this up, adds the amount as time or as moves by the play's
    // own mode, and lets the level go on with the boosters.
    Send(EraseIncreaseMove{.move = amount, .booster = boosters, .boosterBeside = isBeside});
}

void NEraseGameLogic::OnContinueWithVideo(const EraseContinueWithVideo& event) {
    const bool isTimed = event.runtime->mode() == NMapMode::TIME;
    const auto kind = isTimed ? RvType::addTime : RvType::addSteps;
    // The video ends long after this handler has returned, so everything the lambda needs is
    // captured by value, the play and the answer included; the event itself must not be used in
    // there.
    GameUtils::WatchVideo(kind, [=, this, play = event.runtime, answer = event.callback](bool isRewarded) {
        if (!isRewarded) return answer(false);
        Send<AddMoveOrTime>();
        // The extra moves or time go in before the answer is given, so whoever waits for true
        // finds the play already able to go on. isWatchVideo keeps a move level from being marked
        // as one with paid moves.
        Send(EraseIncreaseMove{.move = NAdLogic::GetRvType(kind).GetRewardParam(isTimed), .isWatchVideo = true});
        play->increaseWatchedRvTimes();
        answer(true);
    });
}

// Boosters -----------------------------------------------------------------------------------------------------------

static std::string LevelType(const NEraseRuntimeData& play) {
    // This goes before the mode: a replace level is reported as "break" whatever mode it is played
    // in.
    if (play.extraMapData->isReplaceLevel) return "break";
    return play.gameMode == NGameMode::NORMAL ? "level" : LevelMode::PlayType(play);
}

// One was used: it is taken from the player, unless it was free, and counts for his tasks.
void NEraseGameLogic::OnBoosterUsed(const UseBoosterItemDone& event) {
    if (!event.success) return;
    const std::string id = event.boosterId;
    const bool isPre = id.starts_with("pre_"), isIn = id.starts_with("in_");
    // Unlimited use comes either from the player's general state or from the current level alone;
    // one of them is enough.
    const bool isUnlimited = Match3().ifBoosterUnlimted(id) || Match3().IfBoosterUnlimitedInCurrentLevel(id);
    // Only the unlimited state is tested here, so a booster that a lesson gives away still counts
    // for the daily tasks. One use moves two tasks on, that of its kind and the joint one.
    if ((isPre || isIn) && !isUnlimited) {
        Send(DailyTaskProgressAdded::Create(
            isPre ? NDailyTaskType::UsePreBoosterNTimes : NDailyTaskType::UseInGameBoosterNTimes, 1));
        Send(DailyTaskProgressAdded::Create(NDailyTaskType::UseBoosterOrDiamonds, 1));
    }
    // The event gets a pointer to this local, which is valid just until the method returns; a
    // listener that needs the numbers later has to copy them.
    NEraseStatistics use;
    use.useDoubleBomb = id == "pre_double_bomb";
    use.useColorErase = id == "pre_color_erase";
    use.useOneErase = id == "in_one_erase";
    use.useLineErase = id == "in_line_erase";
    Send(UpdateM3Task::Create(&use));

    // A number from 0 up is taken as it is: NEraseLogic::UseBooster has already settled on 0 or 1.
    // A negative one, such as the -1 sent for boosters placed at the opening, means that it is
    // worked out here: 1, or 0 if the booster is unlimited or given by the lesson.
    const int count = event.boosterNum >= 0 ? event.boosterNum : !isUnlimited && !NEraseLogic::IsGivenByLesson(id);
    if (count > 0) Match3().CostBooster(id, count);
    // The cost is already taken at this point; without an open level just the report is left out.
    const auto level = NEraseMapController::Current();
    if (!level) return;
    const auto& play = *level->eraseRuntime();
    const int left = Match3().GetBoosterCount(id);
    // In a challenge levelId holds the player's own level, as NEraseLogic::OnStartChallenge sets
    // it, so the stage is reported instead.
    Send(NGB_SendBoosterUseBi{.levelType = LevelType(play),
                              .levelId = play.gameMode == NGameMode::CHALLENGE ? play.stageId : play.levelId,
                              .flag = play.UUID,
                              .itemType = id,
                              .beforeNum = left + 1,
                              .afterNum = left,
                              .isHint = event.isHint,
                              .slot = event.isInBoosterIntro ? "newer" : ""});
}

// What the play has counted for analytics, under names such as "activate.bonus.bomb" and "combine.cross".
void NEraseGameLogic::OnTracking(const EraseTracking& event) {
    const auto& play = *event.runtimeData;
    static const std::vector<std::string_view> pairs{
        "bomb_bomb",        "bomb_line",  "bomb_missile",    "bomb_color",    "cross",      "horizontal_missile",
        "vertical_missile", "line_color", "missile_missile", "missile_color", "color_color"};
    const auto rest = [](const std::string& key, std::string_view group) { return key.substr(group.size()); };
    for (const auto& [key, count] : play.eraseTracking) {
        if (count < 1) continue;
        if (key.starts_with("combine.")) {
            Send(NGB_BoosterFuse::Create(play.UUID, rest(key, "combine."), count));
        } else if (key.starts_with("activate.")) {
            // The longer prefix has to be tested, as "activate.bonus.bomb" begins with "activate."
            // too. That key gives the slot "bomb" and the reason "level_end", "activate.bomb"
            // gives "normal", and "activate.cross" gives "mix", because a pair is recognised
            // before the bonus is looked at.
            const bool isBonus = key.starts_with("activate.bonus.");
            const std::string slot = rest(key, isBonus ? "activate.bonus." : "activate.");
            Send(NGB_BoosterActivate{.flag = play.UUID,
                                     .slot = slot,
                                     .count = count,
                                     .reason = Contains(pairs, slot) ? "mix"
                                               : isBonus             ? "level_end"
                                                                     : "normal"});
        }
    }
    for (const auto& [praise, count] : play.EraseStatisticsData.praiseStat)
        Send(NGB_Praise::Create(play.UUID, count, praise));
}

// At home, when there is nothing more to play -------------------------------------------------------------------------

void NEraseGameLogic::OnTryPopDialog(const TryPopDialog& event) {
    // This case calls the trigger even when there is no dialog to show, with an empty reference.
    // The case below calls it only once a dialog has been pushed.
    if (event.eventType == PopEvent::coin_complete) return event.trigger(TellAllFurnitureIsPaid());
    if (event.eventType != PopEvent::m3_clear || !NEraseManager::Instance().IsM3Finished()) return;
    // The last level may have opened the tournament in which the player goes on, from one run to the next.
    Send(EventBase::RefreshEventState{.activityTag = NGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT});
    if (NEliteTournamentHelper::IsEventRunning() || NEliteTournamentHelper::IsEventSettling()) return;
    constexpr const char* shownAt = "KEY_OPEN_ALL_LEVEL_CLEAR_DIALOG";  // the player's level
    // The level is stored rather than a plain flag, so the dialog comes once for each level at
    // which the player runs out, and again after his level has changed.
    if (Settings::GetInt(shownAt) == User().GetLevel()) return;
    Settings::Set(shownAt, User().GetLevel());
    const auto dialog = NUIManager::Instance()->PushDialog("Main_All_Level_Clear_Dialog");
    Send(ShowALLClearDialog());
    event.trigger(dialog);
}

// The coins are enough for all that is left to buy: told once for as many rooms as there are.
Ref<NGameDialogBase> NEraseGameLogic::TellAllFurnitureIsPaid() {
    const char* const shownFor = NMainAllLevelClearDialog::KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE;
    const int rooms = NGameTableTools::GetAllRoomCount("main");
    // The setting holds the number of rooms at the last telling, so added rooms make it due again.
    // When nothing is left that costs coins there is nothing to tell.
    if (!NEraseManager::Instance().IsM3Finished() || Settings::GetInt(shownFor) == rooms ||
        NGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum() < 1)
        return {};
    bool isEnough = false;
    long long surplus = 0;
    // The lambda writes to locals by reference, so the answer must come while Send runs. If nobody
    // answers, isEnough stays false and nothing is shown.
    Send(CheckCoinEnoughUnlockAllMainFur::Create([&](bool enough, long long left) {
        isEnough = enough;
        surplus = left;
    }));
    if (!isEnough) return {};
    // This is stored only after the coins have proved enough; a player who is still short is
    // checked again next time.
    Settings::Set(shownFor, rooms);
    Send(NGB_SendMasterCoin::Create(surplus));
    const auto dialog = NCommonMessageImageDialog::Show();
    dialog->SetTitle("TID_UI_MAIN_COIN_COMPLETE_TITLE")
        .SetDesc("TID_UI_MAIN_COIN_COMPLETE_DESC")
        .SetButtonText("TID_UI_CONFIRM")
        .SetImage("Icon/item/coins_3", true, 2);
    return dialog;
}
