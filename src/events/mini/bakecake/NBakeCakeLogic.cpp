/*
 * Runs the baking event from opening to settlement. Opening a run fills the cake pool, and each
 * CollectCake message then adds a cake to the save and takes it out of the pool. Bake turns whole
 * sets into chests, and TakeEnergyForTheRest pays for the remaining cakes once the event is
 * settling. The state is kept in NBakeCakeEventData, which the pool helper changes too, so the
 * order of calls between the two matters.
 */
#include "events/mini/bakecake/NBakeCakeLogic.h"

#include <algorithm>

#include "analytics/EventRecords.h"
#include "engine/base/Log.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/bakecake/NBakeCakePoolHelper.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/MiniEventTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBakeCakeLogic) {}

std::string NBakeCakeLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_BAKE_CAKE; }
Found<NBakeCakeEventData> NBakeCakeLogic::EventData() const { return InSave(&NUserData::BakeCakeData); }

void NBakeCakeLogic::Init() {
    Listen(&NBakeCakeLogic::OnCollectCake);
    Listen(&NBakeCakeLogic::TryPopUp);
}

// Its run ------------------------------------------------------------------------------------------------------------

// Levels have no room for forks beside what a festival collects.
bool NBakeCakeLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    // One of three reasons is enough: the base rule, a running festival, or the latest one still
    // being in the period that the last call tests.
    return NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) ||
           !NFestivalHelper::CurrentRunningFestival().empty() ||
           NFestivalHelper::IsDuringFestivalOTGenerally(NFestivalHelper::LatestFestival());
}

void NBakeCakeLogic::OpenNewEvent(int uniqueId, int eventId) {
    // InitPool reads the event id and the number of passed levels from the event data, so the base
    // class has to open the run first.
    NBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    NBakeCakePoolHelper::InitPool();
}

// Its last story comes when there is nothing more to bake.
std::optional<StoryTimingData> NBakeCakeLogic::GetTriggerStoryTiming(bool /*isEnterHome*/) const {
    const auto data = EventData();
    // The event must be in state Close. Then either IsRealClose holds, or the event is settling
    // with no whole set left to bake.
    if (!data || data->State() != EventState::Close || !(data->IsRealClose() || IsOver())) return {};
    if (!NEventHelper::IsStoryDue(data->EventId(), StoryTiming::End)) return {};
    return StoryTimingData{.Timing = StoryTiming::End, .EventId = data->EventId(), .CheckResState = true};
}

bool NBakeCakeLogic::CheckStoryTriggerEventPushDialog(const std::string& storyId) const {
    const auto story = NTableManager::GetStoryByID(storyId);
    // The table keeps the timing as text, so the enum is compared as its decimal number. A story
    // that is not in the table counts as not the last.
    const bool isLast = story && story->Trigger2para == std::to_string(static_cast<int>(StoryTiming::End));
    // The last story may push its dialog only during settling, the others as long as the event is
    // not closed.
    return isLast ? IsEventSettling() : EventData()->State() != EventState::Close;
}

std::vector<std::string> NBakeCakeLogic::GetEventManuallyBundleNames() const {
    // The bundle is named here only while the event is settling or its last story is due.
    if (!IsEventSettling() && !GetTriggerStoryTiming(true)) return {};
    return {std::string(EventRow()->ResName)};
}

void NBakeCakeLogic::TryPopUp(const TryPopDialog& event) {
    if (event.eventType == PopEvent::bake_cake_normal) {
        const bool hasNews = IsEventRunning() && (HasWholeSet() || EventData()->HaveBrandNew());
        // The trigger is called in both cases, with nullptr when there is nothing to show, so
        // whoever asked gets an answer.
        event.trigger(hasNews ? PushDialog("Main_Bake_Cake_Dialog") : nullptr);
    } else if (event.eventType == PopEvent::bake_cake_finish) {
        // The last story opens the other dialog first. Who has missed that sees it here.
        const bool isDue = IsEventSettling() && IsBundleReady() && !GetTriggerStoryTiming(false);
        // Whole sets go to the stall first, which bakes them. The finish dialog is for the cakes
        // that remain after that.
        event.trigger(isDue ? PushDialog(HasWholeSet() ? "Main_Bake_Cake_Dialog" : "Main_Bake_Cake_Finish_Dialog")
                            : nullptr);
    }
}

void NBakeCakeLogic::LeaveDialog() {
    // The state is refreshed before stories are checked, as they depend on it. The check is sent
    // only with Main_Dialog on top, so another dialog above it holds it back.
    RefreshEventState();
    if (NUIManager::Instance()->IsTop("Main_Dialog")) Send(CheckTriggerEventStory::Create(ActivityTag()));
}

// Cakes --------------------------------------------------------------------------------------------------------------

void NBakeCakeLogic::OnCollectCake(const CollectCake& event) {
    auto& data = *EventData();
    // Counted before the pool is updated, because UpdateCakePool compares this number with the
    // limit of each locked kind. Otherwise a kind would come one win late.
    data.PassLevel();
    NBakeCakePoolHelper::UpdateCakePool(false);
    LogInfo("<BakeCake> Collect Cake: `{0}'.", event.CakeId);
    data.ReceiveCake(event.CakeId, 1);
    // Sent after ReceiveCake, so afterAdd already includes this cake.
    Send(NGB_CakeGain{.addNum = 1,
                      .afterAdd = data.GetCakeCount(event.CakeId),
                      .flag = event.UUID,
                      .slot = NumberText(event.CakeId),
                      .eventId = QuotedId(data.EventId())});
    NBakeCakePoolHelper::TakeCake(event.CakeId);
    // TakeCake has already let in the locked kinds if this was the last open cake. The pool is
    // still empty here only when that brought nothing.
    if (!NBakeCakePoolHelper::IsPoolEmpty()) return;
    LogInfo("<BakeCake> CakePool Empty! Refresh...");
    // Must come before InitPool, which locks kinds by the number of passed levels. With the old
    // number the late kinds would be open from the start.
    data.ClearPassNum();
    NBakeCakePoolHelper::InitPool();
}

// A set belongs to the event when its Type equals the event's parameter. The table's order is
// kept, and without an event row the list is empty.
std::vector<TableRow<NTableBakeCake>> NBakeCakeLogic::Sets() const {
    std::vector<TableRow<NTableBakeCake>> sets;
    const auto event = EventRow();
    for (const auto& set : NTableManager::GetBakeCake().entries())
        if (event && set.Type == event->EventParam) sets.push_back(set);
    return sets;
}

bool NBakeCakeLogic::HasWholeSet() const {
    return std::ranges::any_of(Sets(), [&](const auto& set) { return EventData()->GetExchangeCount(set) > 0; });
}

// Sets are baked in the order of Sets(), each one counted after the earlier ones have used their
// cakes, so of two sets that share a kind the earlier has the first claim.
NBakeCakeLogic::Baked NBakeCakeLogic::Bake() {
    auto& data = *EventData();
    Baked baked;
    std::vector<int> chests;
    for (const auto& set : Sets()) {
        // Kept at 0 or above, since it is cast to size_t below, where -1 would become a huge
        // number.
        const int count = std::max(data.GetExchangeCount(set), 0);
        data.ExchangeCakeForChest(set, count, [&](int cakeId, int left) {
            Send(NGB_CakeCost{.cost = count,
                              .afterNum = left,
                              .slot = NumberText(cakeId),
                              .costType = NumberText(set->Id),
                              .eventId = QuotedId(data.EventId())});
        });
        // Added even when it is 0, because the stall matches these counts with its shelves by
        // index.
        baked.sets.push_back(count);
        // The chest is listed once for each baked set: a count of 2 with chest 7 adds 7 and 7.
        chests.insert(chests.end(), static_cast<size_t>(count), set->Chest);
    }
    if (chests.empty()) return baked;
    LogInfo("<BakeCake> Chests: {0}", chests.size());
    // One call for all chests, so their rewards come back together and can be shown in one dialog.
    baked.rewards = NChestUtils::GrantChest(chests, ActivityTag());
    return baked;
}

int NBakeCakeLogic::EnergyForTheRest() const {
    // With 4 cakes left and a factor of 60 this is 240 seconds.
    return EventData()->TotalCakeNum() * NGameRuntime::GameConfig()->BakeCakeFinishRewardTimes;
}

Payout NBakeCakeLogic::TakeEnergyForTheRest() {
    // Outside settling nothing is granted and the cakes stay, so an early or repeated close pays
    // nothing.
    if (!IsEventSettling()) return {};
    // The amount is computed from the cake list, so the grant has to come before the list is
    // cleared. Settling comes last, when no cake is owed for any more.
    const auto energy = Payout::Grant(ItemType::UNLIMITED_ENERGY, EnergyForTheRest(), ActivityTag());
    EventData()->ClearCakeList();
    Settle();
    return energy;
}
