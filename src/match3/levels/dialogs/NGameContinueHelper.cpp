/*
 * Finds the event that would lose most visibly when a play is given up, as ordered by a table.
 * GetPromptActivity goes through the rows by rank and returns the first that
 * IsEventPromptAvailable accepts: its event has to be running and GetEventCollectedCount has to
 * find something at stake in the play. GetTemplatePath then picks the panel for that row.
 * Everything is static and reads its state from the play, the user data and the helpers of the
 * events.
 */
#include "match3/levels/dialogs/NGameContinueHelper.h"

#include <algorithm>

#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beginner/NNewBeginnerEventHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Events.h"
#include "userdata/teams/NBrandTreasureData.h"

using Row = TableRow<NTableGameContinueConfirm>;

static NUserData& User() { return *NGameRuntime::UserData(); }

// TypeParam is text and has to hold the number of an event. When it can't be parsed the result is
// null, so callers check it before use.
TableRow<NTableEvent> NGameContinueHelper::EventOf(Row row) {
    int id = 0;
    return ParseNumber(row->TypeParam, id) ? NTableManager::GetEventByID(id) : nullptr;
}

// What a play can lose -----------------------------------------------------------------------------------------------

// Points of the team contest: pieces that were counted, or the win itself where two teams meet.
static int PointsForTeam(const NEraseRuntimeData& play) {
    const auto& extra = *play.extraMapData;
    // Both must hold: the contest was open for this play, and it can still be played now.
    if (!extra.isBrandTournamentOpend || !NBrandTourHelper::IsEventPlayable()) return 0;
    if (extra.BrandTourTarget != "level") return play.EraseStatisticsData.tournamentScore;
    // The comparison becomes a number: 1 point for a win in brand_pk, 0 in other types, which then
    // give no prompt.
    return NBrandTourHelper::GetTournamentType() == BrandTournamentType::brand_pk;
}

static int PointsForTeamChest(const NEraseRuntimeData& play) {
    const auto& extra = *play.extraMapData;
    const auto& chest = User().BrandTreasureData();
    // Nothing is at stake once a settlement is pending, the event is completed or the player
    // hasn't joined it.
    if (!extra.isBrandTreasureOpend || chest.SettlementId() > 0 || NBrandTreasureHelper::IsEventCompleted() ||
        chest.IsNotJoinGuildEvent())
        return 0;
    return extra.BrandTreasureTarget == "level" ? 1 : play.EraseStatisticsData.tournamentScore;
}

bool NGameContinueHelper::BattlePassIsStatus1(const NEraseRuntimeData& play) {
    const int score = NBattlePassHelper::EventData().score();
    // Compares the score before and after a win. With 90 points and 20 to gain, the helper is
    // asked about 90 and 110.
    return NBattlePassHelper::CheckIsLevelUp(
        score, score + NBattlePassHelper::GetCurrentLevelCount(play.levelId, play.gameMode));
}

// From the third try on a level always brings the same.
static int PointsOfPass(const NEraseRuntimeData& play) {
    // A level played fewer than two times before counts as it is. From a play count of 2 on it
    // counts only if the win would reach a new level of the pass.
    const bool isOfValue = NBattlePassHelper::VerifyRuntimeData(play, false, true, IsMainLevel) &&
                           (NGameContinueHelper::BattlePassIsStatus1(play) ||
                            NBattlePassHelper::EventData().GetPlayCountByLevel(play.levelId) < 2);
    return isOfValue ? NBattlePassHelper::GetCurrentLevelCount(play.levelId, play.gameMode) : 0;
}

// The unit depends on the type: pieces, points, a streak, or just 1 for yes. Compare the result
// with 0, as IsEventPromptAvailable does, but not between types.
int NGameContinueHelper::GetEventCollectedCount(const std::string& type, const NEraseRuntimeData& play) {
    using namespace NGameTableTools;
    const auto& extra = *play.extraMapData;
    const auto& counts = play.EraseStatisticsData;
    const bool isMainLevel = IsMainLevel(play.gameMode);
    if (type == EVENT_TYPE_CONSTANT_WIN)
        return extra.constantWinEntry ? User().constantWinData().constantWinCount() : 0;
    if (type == EVENT_TYPE_BATTLE_PASS) return PointsOfPass(play);
    if (type == EVENT_TYPE_TOURNAMENT) return isMainLevel && extra.isTournamentOpend ? counts.tournamentScore : 0;
    if (type == EVENT_TYPE_BRAND_TOURNAMENT) return isMainLevel ? PointsForTeam(play) : 0;
    if (type == EVENT_TYPE_BRAND_TREASURE_CHEST) return PointsForTeamChest(play);
    if (type == EVENT_TYPE_JUICE) {
        // Adds up all kinds, so 3 of one and 4 of another give 7. When the event can't be played
        // the loop is passed over and the sum stays 0.
        int sum = 0;
        if (NJuiceStationHelper::IsEventPlayable())
            for (const auto& [name, count] : counts.JuiceElementNum) sum += count;
        return sum;
    }
    if (type == EVENT_TYPE_BAKE_CAKE) return extra.isBakeCakeOpen ? play.bakeCakeForkCount : 0;
    // The target is tested first, as a play without one has no Count to read.
    if (type == EVENT_TYPE_SNACK_BAR)
        return extra.SnackBarTarget && NSnackBarHelper::IsShopOpen() ? extra.SnackBarTarget->Count : 0;
    if (type == EVENT_TYPE_HOUSE_RETURN) return extra.festivalType == type ? play.festivalCurrencyCount : 0;
    if (type == EVENT_TYPE_BEAT_LEVEL_RACE)
        return play.gameMode == NGameMode::NORMAL && NBeatLevelRaceHelper::IsInRace();
    if (type == EVENT_TYPE_MAPEXPLORE) return NMapExploreEventHelper::GainOf(play);
    // A type added to the table needs a branch above, or it ends here and its row is never
    // prompted.
    LogError("<ContinueConfirm> Invalid event type = {0}", type);
    return 0;
}

// The choice ---------------------------------------------------------------------------------------------------------

static bool IsRunning(TableRow<NTableEvent> event, int levelId) {
    constexpr int forBeginners = 5;
    using Beginner = NNewBeginnerEventHelper;
    const auto& streak = User().constantWinData();
    // Has to stand before the next check, which takes all remaining events of this EventType and
    // compares them with the running one in the user data.
    if (event->EventType == forBeginners && Beginner::IsNewBeginner(event->Id) && Beginner::IsFeatureEnabled())
        return Beginner::ReachOpenLevel(event->Id, levelId) && Beginner::IsRunning();
    if (event->EventType == forBeginners) return User().beginnerEventData().GetRunningEventId() == event->Id;
    // The streak and the house return have their own state, so they are asked before the general
    // test.
    if (event->Type == NGameTableTools::EVENT_TYPE_CONSTANT_WIN)
        return streak.state() == NUserConstantWinData::State::OPEN && streak.eventId() == event->Id;
    if (event->Type == NGameTableTools::EVENT_TYPE_HOUSE_RETURN) return NHouseReturnHelper::IsEventPlay();
    // Running isn't enough: the resources must be ready too, as the panel may come from the
    // event's own folder.
    return NEventHelper::Instance().IsEventRunning(event->Id) && NEventHelper::IsEventResReady(event->Id);
}

bool NGameContinueHelper::IsEventPromptAvailable(Row row, const NEraseRuntimeData& play) {
    // A festival has no event row, so it is decided from the play alone: it must be of the type
    // "festival" and some of its currency must be collected.
    if (row->Type == "festival")
        return play.hasFestivalActivity() && play.extraMapData->festivalType == "festival" &&
               play.festivalCurrencyCount > 0;
    const auto event = row->Type == "event" ? EventOf(row) : nullptr;
    // Reached by rows of an unknown type as well as by event rows whose event isn't found. They
    // are logged and passed over.
    if (!event) {
        LogError("<ContinueConfirm> Invalid type = {0} for game continue confirm entry = {1}!", row->Type, row->Id);
        return false;
    }
    return IsRunning(event, play.levelId) && GetEventCollectedCount(event->Type, play) > 0;
}

Row NGameContinueHelper::GetPromptActivity(const NEraseRuntimeData& play) {
    std::vector<Row> rows;
    for (const auto& row : NTableManager::GetGameContinueConfirm().entries()) rows.push_back(row);
    // Sorts by Order, then by Id: Order 2 with Id 9 comes before Order 3 with Id 1, and equal
    // Orders go by the lower Id. The vector is a copy, so the table keeps its own sequence.
    std::ranges::sort(rows, std::ranges::less(), [](const Row& row) { return std::pair(+row->Order, +row->Id); });
    for (const auto& row : rows) {
        // The search ends with the first row that passes, so later rows aren't tested even if more
        // would be lost there.
        if (!IsEventPromptAvailable(row, play)) continue;
        LogInfo("<ContinueConfirm> Prompt Activity Found: {0} - {1} - {2}!", row->Id, row->Name, row->Order);
        NEventManager::Instance()->Send(DebugSetValue::Create(
            "Continue Confirm Entry:", Format("Id = {0}, Name = {1}, Order = {2}", row->Id, row->Name, row->Order)));
        return row;
    }
    return {};
}

std::string NGameContinueHelper::GetTemplatePath(Row row) {
    const auto event = row->Type == "event" ? EventOf(row) : nullptr;
    const std::string name(row->TemplateName);
    // Festivals use a folder "Template", events one called "Templates". An event without a ResName
    // has no path of its own.
    const std::string own =
        row->Type == "festival" ? "Festival/" + NFestivalHelper::CurrentRunningFestival() + "/Template/" + name
        : event && !event->ResName.empty() ? "Event/" + std::string(event->ResName) + "/Templates/" + name
                                           : "";
    // For a ResName "Cake" and a template "panel" this tries "Event/Cake/Templates/panel" and
    // falls back to "Templates/game_continue_confirm/panel".
    return !own.empty() && Template::Exists(own) ? own : "Templates/game_continue_confirm/" + name;
}
