/*
 * Carries the juice station from the fruit a level brings to the rewards for filled orders.
 * AddElement puts fruit into the save and keeps a copy for the button to show. MakeJuice spends
 * the stock on the shown orders, collects those that are full and opens the chests their points
 * have reached, all before anything of it is shown. Stories that are due hold back the next run,
 * and a full stock brings up a tip once.
 */
#include "events/mini/juicestation/NJuiceStationLogic.h"

#include <algorithm>

#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "events/mini/juicestation/JuiceStationDialogs.h"
#include "events/mini/juicestation/NJuiceStationCollectNode.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "events/mini/juicestation/NMainJuiceStationDialog.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NJuiceStationLogic) {}

using Helper = NJuiceStationHelper;

std::string NJuiceStationLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_JUICE; }
Found<NJuiceStationData> NJuiceStationLogic::EventData() const { return InSave(&NUserData::JuiceStationData); }
// The helper reads the save directly, so the test for data has to come first.
bool NJuiceStationLogic::IsEventRunning() const { return EventData() && Helper::IsEventPlayable(); }

void NJuiceStationLogic::Init() {
    NEraseStepHelper::Register(this);
    Listen(&NJuiceStationLogic::AddElement);
    Listen(&NJuiceStationLogic::TryPopPointTipDialog);
    // Who has left for a level hears the story when he is home again.
    Listen<NJuiceStationEvent::CloseJuiceStationDialog>([this](const auto&) {
        if (NUIManager::Instance()->IsTop("Main_Dialog")) Send(CheckTriggerEventStory::Create(ActivityTag()));
    });
}

// Its run ------------------------------------------------------------------------------------------------------------

void NJuiceStationLogic::OpenNewEvent(int uniqueId, int eventId) {
    NBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    // The same clock as the one by which orders begin, so the end can be compared with their
    // times.
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    EventData()->RecordEndTime(
        static_cast<int>(NTimeUtils::TotalSeconds(NActivityHelper::GetCurrentEndDate(eventId, now))));
}

std::optional<StoryTimingData> NJuiceStationLogic::GetTriggerStoryTiming(bool /*isEnterHome*/) const {
    const auto data = EventData();
    if (!data) return {};
    // The two cannot both be due: one asks for a completed event, the other for one that is not.
    const StoryTiming timing = Helper::IsShowFinishStory()  ? StoryTiming::Finish
                               : Helper::IsShowCloseStory() ? StoryTiming::End
                                                            : StoryTiming::Invalid;
    if (timing == StoryTiming::Invalid) return {};
    return StoryTimingData{.Timing = timing, .EventId = data->EventId(), .CheckResState = true};
}

// The next run would take the orders of which a story still has to tell.
bool NJuiceStationLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    return NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || GetTriggerStoryTiming(false);
}

std::vector<std::string> NJuiceStationLogic::GetEventManuallyBundleNames() const {
    // The close story comes when the run is already over, so the files are asked for by the due
    // story and not by the state of the run.
    if (!GetTriggerStoryTiming(false)) return {};
    return {std::string(EventRow()->ResName)};
}

// What levels bring --------------------------------------------------------------------------------------------------

// The stock may grow over its limit here: that only decides what later levels bring.
void NJuiceStationLogic::AddElement(const AddJuiceElement& event) {
    // Cleared even if this level brings nothing, or the button would show the fruit of the one
    // before.
    lastCollected.Clear();
    for (const auto& [element, count] : event.NumMap) {
        const std::string name = Helper::NameOf(element);
        if (name.empty()) LogWarning("<JuiceStation> Element `{0}' Not Available!", ToText(element));
        // Zero counts are left out, so HasLastCollected is true only if there is something to
        // show.
        if (name.empty() || count == 0) continue;
        // The stock grows before the record is sent, because afterAdd reads it back.
        EventData()->AddElement(name, count);
        lastCollected.Add(element, count);
        Send(NGB_JuiceTargetGain{.flag = event.LevelUid,
                                 .afterAdd = EventData()->ElementNumMap().Get(name),
                                 .addNum = count,
                                 .gainType = name});
    }
}

Ref<IEraseStepComponent> NJuiceStationLogic::TryLoadComponent(NEraseStep step, int position,
                                                              const NEraseStepData& stepData, NGameDialogBase&) {
    // An empty result means there is nothing to show: in another step, at another position, or
    // after a level without fruit.
    if (step != NEraseStep::GameComplete || position != 0) return {};
    if (stepData.play->EraseStatisticsData.JuiceElementNum.IsEmpty()) return {};
    const auto path = BundlePath() + "/Templates/Juice_Collect_Node";
    const auto made = Template::Instantiate(path, stepData.place.Get());
    return made ? made->GetComponent<NJuiceStationCollectNode>() : nullptr;
}

// Making juice -------------------------------------------------------------------------------------------------------

NJuiceStationLogic::Won NJuiceStationLogic::MakeJuice() {
    Won won;
    // The list is taken once. Collecting an order makes room for another in OngoingOrderList, and
    // an order that moves up must not get juice in this make.
    const auto orders = Helper::OngoingOrderList();
    // Fruit is given out in the shown order, so when it is scarce, orders with a running clock are
    // served first.
    for (const auto& order : orders) Fill(*order);
    // To be read before the first Collect, as each collected order can raise the score.
    const int scoreBefore = Helper::GetCurrentScore();
    // Orders that bring points return an empty payout and are not listed in won.orders; their
    // points show in the score and the chests.
    for (const auto& order : orders)
        if (std::ranges::all_of(order->_leftMap, [](const auto& left) { return left.second < 1; }))
            if (const Payout payout = Collect(order->_id)) won.orders.push_back(payout);
    won.chests = OpenChests(scoreBefore);
    // After collecting, because only then are the orders that move up among the shown ones and get
    // their clocks started.
    Helper::StartClocks();
    // The make may have used enough fruit to leave room, so the tip may come again when the stock
    // is next full.
    if (Helper::CanCollectElement()) Settings::Set(Helper::PointTipPopKey, 0);
    NGameRuntime::UserData()->NotifyDataChange();
    return won;
}

void NJuiceStationLogic::Fill(NJuiceStationOrderData& order) {
    NJuiceStationData& data = *EventData();
    for (const char* name : Helper::elementNames) {
        const int forOne = Helper::GetJuiceElementRequirement(name);
        // Whole juices only, and the test keeps a requirement of 0 from being a divisor. With 23
        // fruit, 5 for each juice and 3 juices lacking, most is 4 and juices is 3: 15 fruit are
        // spent and 8 stay for the next order.
        const int most = forOne > 0 ? data.ElementNumMap().Get(name) / forOne : 0;
        const int juices = std::min(most, order._leftMap.Get(name));
        if (juices < 1) continue;
        order.Make(name, juices);
        data.AddMakeJuiceNum(juices);
        // Before the record, whose afterNum is what remains.
        data.CostElement(name, forOne * juices);
        Send(NGB_JuiceTargetCost{.eventId = data.EventId(),
                                 .activityId = data.UniqueId(),
                                 .costNum = forOne * juices,
                                 .afterNum = data.ElementNumMap().Get(name),
                                 .costType = name,
                                 .times = data.MakeJuiceNum()});
    }
}

Payout NJuiceStationLogic::Collect(int orderId) {
    using Type = Helper::RewardType;
    NJuiceStationData& data = *EventData();
    // First of all, so that the score in the record below already includes this order.
    data.CollectOrder(orderId);
    const auto row = NTableManager::GetJuiceByID(orderId);
    // An order without a row counts as None and is collected without pay. The row is read further
    // down only for the other types, where it surely exists.
    const Type type = row ? static_cast<Type>(+row->RewardType) : Type::None;
    if (type == Type::Score)
        Send(NGB_JuiceTargetPoint{.eventId = data.EventId(),
                                  .activityId = data.UniqueId(),
                                  .afterAdd = Helper::GetCurrentScore(),
                                  .addNum = row->RewardScore});
    if (type != Type::Coin && type != Type::Gem) return {};
    return Payout::Grant(type == Type::Coin ? ItemType::COIN : ItemType::GEM, row->RewardScore, "juice");
}

NChestUtils::Rewards NJuiceStationLogic::OpenChests(int scoreBefore) {
    const int score = Helper::GetCurrentScore();
    std::vector<int> chests;
    int step = 0;
    for (const auto& chest : Helper::GetJuiceRewardEntries()) {
        // Counts the chests that are skipped too, so step is the chest's place in the whole row,
        // from 1.
        ++step;
        // Above the old score and up to the new one: from 40 to 70, the chest at 70 opens and the
        // one at 40 does not, as it opened when 40 was reached. So no chest opens twice.
        if (chest->ActivityNum <= scoreBefore || chest->ActivityNum > score) continue;
        chests.push_back(chest->ChestId);
        Send(NGB_JuiceReceive{.eventId = EventData()->EventId(), .activityId = EventData()->UniqueId(), .step = step});
    }
    return NChestUtils::GrantChest(chests, "juice");
}

// Its dialogs --------------------------------------------------------------------------------------------------------

void NJuiceStationLogic::OpenMainDialog() const {
    if (const auto dialog = PushDialog<NMainJuiceStationDialog>("Main_Juice_Station_Dialog")) dialog->Init();
}

Ref<NGameDialogBase> NJuiceStationLogic::PushPointTipDialog(bool isEnough) const {
    const auto dialog = PushDialog<NMainJuiceStationPointTipDialog>("Main_Juice_Station_Point_Tip_Dialog");
    if (dialog) dialog->Init(isEnough);
    return dialog;
}

// Once, until there is room again.
void NJuiceStationLogic::TryPopPointTipDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::juice_station_point_tip) return;
    Ref<NGameDialogBase> dialog;
    if (IsEventRunning()) {
        const bool hasRoom = Helper::CanCollectElement();
        if (!hasRoom && Settings::GetInt(Helper::PointTipPopKey) == 0) dialog = PushPointTipDialog(true);
        // Set after the test above, which needs the old value. Room sets it back to 0, which arms
        // the tip again.
        Settings::Set(Helper::PointTipPopKey, hasRoom ? 0 : 1);
    }
    // Called without a dialog as well, so the sender gets an answer even when there is nothing to
    // pop up.
    event.trigger(dialog);
}
