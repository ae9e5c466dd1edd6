/*
 * Keeps the player's round of points in step with the calendar, credits the points of places and
 * opens the chests that they reach. The state is worked out when the events are registered, after
 * a login and again before a round is announced. Places bring points only after that announcement,
 * because OnPlace asks for the flag that TellRoundStart sets.
 */
#include "events/explore/map/NMapExploreScoreLogic.h"

#include "events/explore/map/MapPointDialogs.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreScoreHelper.h"
#include "events/explore/map/NodeImplement.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/explore/NMapExploreScoreData.h"

DESCRIBE(NMapExploreScoreLogic) {}

using Helper = NMapExploreScoreHelper;
using State = NMapExploreScoreData::EventState;

static NMapExploreScoreData& Data() { return Helper::MapExploreScoreData(); }

void NMapExploreScoreLogic::registerEvents() {
    Listen<LoginFinished>([](const auto&) { InitEventState(); });
    Listen(&NMapExploreScoreLogic::OnPlace);
    Listen<EventMapExploreScoreStart>([](const auto& event) { TellRoundStart(event.jobHandle); });
    Listen<TryPopDialog>([](const auto& event) {
        if (event.eventType == PopEvent::map_point_task_start) event.trigger(TellRoundStart({}));
    });
    InitEventState();
}

void NMapExploreScoreLogic::InitEventState() {
    // Without user data there is no map to ask for, and the call at registration does nothing; the
    // one after the login makes up for it.
    const auto map = NGameRuntime::UserData() ? NMapExploreEventHelper::Config() : nullptr;
    if (!map || !NMapExploreEventHelper::IsEventRunning()) return;
    // Comes before the check of the place, so that the stamps are there offline even if the player
    // reaches that place later.
    if (NGameRuntime::Instance()->HasLoggedIn()) Helper::UpdateOpenStartTime();
    if (!NodeImplement::IsPassed(map->PointTaskCondition)) return;
    const auto rounds = Helper::Rounds();
    // The first round with time left is opened and ends the search. On the way to it, the round
    // that the player was in is closed if its time is up.
    for (size_t i = 0; i < rounds.size(); ++i) {
        const int id = rounds[i].uniqueId;
        const bool isKnown = Data().StartUniqueId() == id;
        if (Helper::SecondsLeft(i) > 0) {
            // A round that is already running is left as it is. The last argument is true if this
            // round is later than the stored one: the ids are dates, so 20240301 < 20240308 holds.
            // Opening the same round again passes false.
            if (!isKnown || Data().GetEventState() != State::RUNNING)
                Data().Open(id, map->Id, rounds[i].number, Data().StartUniqueId() < id);
            return;
        }
        if (isKnown && !Data().IsClosed()) Data().Close(false);
    }
}

// A place brings its points once, and what they reach is the player's at once.
void NMapExploreScoreLogic::OnPlace(const EventMapExploreScore& event) {
    auto& data = Data();
    const auto place = NTableManager::GetMapNodeByID(event.MapNodeId);
    if (!place || data.IsTriggerNode(event.MapNodeId)) return;
    // Noted before the round is looked at, so a place that is passed while no round is open, or
    // before its start was shown, counts as used as well.
    data.AddTriggerNode(event.MapNodeId);
    if (data.IsOpen() && data.Poped() && place->PointTaskPoints > 0)
        AddScore(place->PointTaskPoints, event.MapNodeId, event.jobHandle);
}

void NMapExploreScoreLogic::AddScore(int score, int mapNodeId, std::function<void()> jobHandle) {
    auto& data = Data();
    // Stage and score are read before SyncScore gets the new points, as the animation needs the
    // values from which it starts.
    ScoreRefreshAnim gain{.jobHandle = std::move(jobHandle),
                          .mapNodeId = mapNodeId,
                          .oldClaimStage = data.ClaimStage(),
                          .oldScore = data.Score()};
    // Points that reach two targets at once open two chests: `rewards` then holds two lists, one
    // for each chest, and still only one event is sent.
    for (const int chest : data.SyncScore(score, mapNodeId)) {
        gain.rewards.push_back(NMainRewardCommonDialog::SilentOpenChest(chest, "map_explore", "map_explore_point"));
        for (const auto& reward : gain.rewards.back())
            if (reward.ItemEntry->Type == ItemType::MAP_EXPLORE_ENERGY)
                NMapExploreEventHelper::TellEnergyGain("chest", "null", reward.Count);
    }
    NEventManager::Instance()->Send(gain);
}

Ref<NGameDialogBase> NMapExploreScoreLogic::TellRoundStart(std::function<void()> jobHandle) {
    // A round may have begun or ended since the last look, so the state is brought up to date
    // before it is read.
    InitEventState();
    if (Data().GetEventState() != State::RUNNING || Data().Poped()) return {};
    const auto dialog = NGameRuntime::GetLogic<NMapExploreEventLogic>()->PushDialog<NMainMapExplorePointTaskDialog>(
        "Main_Map_Point_Task_Dialog");
    if (!dialog) return {};
    // Set only once the dialog exists: if it couldn't be opened, the round stays unannounced and
    // the next call tries again.
    Data().SetPoped(true);
    dialog->Init(true, std::move(jobHandle));
    return dialog;
}
