/*
 * Runs the open map as routines that take one step after another. Enter and OnClick keep theirs in
 * `work`, which IsBusy looks at. Come may resume a place that was left under way; Interact leads a
 * place through payment, its configured jobs, the player's walk and what other modules add, sent
 * as events and waited for. Finished steps are noted in NMapExploreData along the way, so a
 * resumed place doesn't pay or open its chests twice.
 */
#include "events/explore/map/MapImplement.h"

#include <algorithm>
#include <ranges>

#include "analytics/EventRecords.h"
#include "core/bus/Ask.h"
#include "core/scene/LayoutUtils.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Promise.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/explore/map/MapNode.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/explore/map/NMainMapExploreDialog.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "home/main/PopEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/queries/MapNodes.h"

DESCRIBE(MapImplement) {
    FIELD(Map);
    FIELD(Player);
    FIELD(PlayerLocator);
    FIELD(SafePositionRange);
    FIELD(HigherTipsLayer);
}

using Helper = NMapExploreHelper;
using Status = NodeImplement::ENodeAvailable;

static NMapExploreData& Way() { return NGameRuntime::UserData()->MapExploreData(); }

// While it lives nobody else touches the map. However the work ends, the screen is given back.
class MapImplement::Busy {
public:
    explicit Busy(MapImplement& owner) : map(&owner) { Set(true); }
    ~Busy() { Set(false); }

private:
    Ref<MapImplement> map;
    void Set(bool isBusy) {
        // The map may be gone by the time the destructor runs, so the Ref is asked first.
        if (!map) return;
        map->Map->followsFingers = !isBusy;
        map->sceneObject().GetComponentInParent<NMainMapExploreDialog>()->SetInteractable(!isBusy);
    }
};

void MapImplement::OnWake() {
    _mapNodes = Map->sceneObject().GetComponentsInChildren<MapNode>(true);
    for (const auto& node : _mapNodes) node->Top().SetParent(HigherTipsLayer.Get());
    PlayerLocator->SetTarget(&Player->sceneObject());
    // TellStory waits until storyId is empty; the end of some other story must not release it.
    Listen<StoryEnd>([this](const auto& event) {
        if (event.storyId == storyId) storyId.clear();
    });
}

void MapImplement::OnDestroyed() {
    // A routine cut off by leaving the map never reaches the same call in Interact, so it is made
    // here too. The user data may already be gone.
    if (const auto user = NGameRuntime::UserData()) user->MapExploreData().SetUseRunning(false);
}

Ref<MapNode> MapImplement::GetMapNode(int mapNodeId) const {
    const auto found =
        std::ranges::find_if(_mapNodes, [=](const auto& node) { return node->MapNodeId() == mapNodeId; });
    // Null for a place that the map lacks; ids come from the tables and the save, so callers have
    // to check.
    return found == _mapNodes.end() ? nullptr : *found;
}

void MapImplement::Refresh() {
    // First of all, or a routine halfway through a place would go on changing what is set up
    // below.
    StopAllRoutines();
    Way().SetUseRunning(false);
    for (const auto& node : _mapNodes) {
        node->Refresh();
        const bool isPassed = NodeImplement::IsPassed(node->MapNodeId());
        // Mist shows until its place is passed, a scene object from then on. Passed with
        // unlock_scene_obj compares true with true and shows it; passed with unlock_area compares
        // true with false and hides it; not passed with unlock_area compares false with false and
        // shows it.
        for (const auto& [interact, content] : Helper::JobsOf(*NGameTableTools::GetMapNode(node->MapNodeId())))
            if (interact == ENodeInteract::unlock_area || interact == ENodeInteract::unlock_scene_obj)
                Map->content->sceneObject().Find(content)->SetActive(isPassed ==
                                                                     (interact == ENodeInteract::unlock_scene_obj));
    }
    // The player stands on the line of the first place. If there is no first place or nothing is
    // saved for that line, he isn't moved.
    const auto first = Helper::FirstNode();
    const auto stays = first ? Way().QueryWhereThePlayerStays(first->LineTag()) : nullptr;
    if (const auto node = stays ? GetMapNode(stays->MapNodeId()) : nullptr) Player->Stand(*node);
    // Zero seconds, so the map jumps. It is started before ShowWayOn, whose answer depends on what
    // is in view.
    StartRoutine(Map->MoveTo(Player->transform().Position(), 0));
    StartRoutine(ShowWayOn(0));
}

// The player comes ---------------------------------------------------------------------------------------------------

void MapImplement::Enter(EMapExploreContext context) { work = StartRoutine(Come(context)); }

Routine MapImplement::Come(EMapExploreContext context) {
    {
        // Lives only in this block, so touches are back before lessons and dialogs begin below.
        const Busy busy(*this);
        co_await Seconds(0.15f);
        if (const auto map = NMapExploreEventHelper::Config()) co_await TellStory(map->InitialStory);
        co_await LetOthers(EventMapExploreMissionIcon());
        // A place left halfway takes the same path as a tapped one; the steps it has finished are
        // skipped there.
        if (const auto running = Way().TryGetRunning()) co_await Interact(running->MapNodeId());
        co_await Seconds(0.05f);
    }
    if (NIntroManager::Instance()->IsIntroRunning) co_return;
    const auto main = Way().QueryNodeLineByTag(Helper::FirstNode()->LineTag(), true);
    TriggerIntro(context, main->MapNodeId());
    // Asked a second time because the event just sent may have started a lesson. After a lost
    // level no dialogs follow either.
    if (NIntroManager::Instance()->IsIntroRunning || context == EMapExploreContext::GameFailed) co_return;
    // The cast needs both enums to use the same numbers, so a value changed in one has to be
    // changed in the other.
    Send(PopDialogEvents::PopCondition::Create(static_cast<PopCondition>(context), nullptr));
}

void MapImplement::TriggerIntro(EMapExploreContext context, int mapNodeId) {
    Send(EventMapExploreOnStartTriggerIntro::Create(context, mapNodeId));
}

// A place ------------------------------------------------------------------------------------------------------------

void MapImplement::OnClick(MapNode& node) {
    // Without the first check a second tap would start another routine and overwrite `work` while
    // the first still runs.
    if (IsBusy() || NodeImplement::IsPassed(node.MapNodeId())) return;
    // Once the event is over a tap leads home instead of starting a place.
    if (!NMapExploreEventHelper::IsEventRunning())
        return sceneObject().GetComponentInParent<NMainMapExploreDialog>()->OnBackToHome();
    if (NodeImplement::IsNextWillActive(node.MapNodeId()))
        work = StartRoutine(Interact(node.MapNodeId()));
    else
        Send(PromptShowTip::Create("TID_UI_MAP_UNLOCK_NODE_TIPS"));
}

Routine MapImplement::Interact(int mapNodeId) {
    const auto node = GetMapNode(mapNodeId);
    // A saved run may name a place that isn't on this map. Cancelling it keeps it from being taken
    // up again at the next opening.
    if (!node) {
        Helper::LogError(Format("the map has no place {0}", mapNodeId));
        Way().CancelRunning();
        co_return;
    }
    {
        const Busy busy(*this);
        co_await PushInteractNodeJobs(node);
    }
    // Reached also when the payment failed; listeners then get the unchanged share.
    Way().SetUseRunning(false);
    float percent = 0;
    const bool isAllPassed = Helper::PassedPercent(percent);
    Send(EventMapExploreProgressChanged::Create(isAllPassed, percent));
}

Routine MapImplement::PushInteractNodeJobs(Ref<MapNode> node) {
    const int id = node->MapNodeId();
    co_await ScrollIfOutside(&node->sceneObject());
    co_await Seconds(0.1f);
    // A run on record keeps its finished steps; otherwise a new one begins for this place.
    if (Way().TryGetRunning())
        Way().RestoreActivating();
    else
        Way().BeginRunning(id);

    const auto row = NTableManager::GetMapNodeByID(id);
    // The payment is noted right after the energy is taken, with no wait in between, so a resumed
    // place doesn't pay again. A place that costs 0 never reaches Pay, yet is noted in the same
    // way.
    if (!Helper::CredIsFinished(ENodeInteract::use_energy)) {
        if (row->EnergyCost > 0 &&
            !Wallet::Pay(ItemType::MAP_EXPLORE_ENERGY, row->EnergyCost, "map_explore_energy", true)) {
            // Nothing was taken, so the run is dropped, and Unknown makes the place look up its
            // status afresh.
            Way().CancelRunning();
            node->SetNodeStatus(Status::Unknown, false);
            if (!NMapExploreEventHelper::IsEventRunning()) Send(TryShowMapExploreEndDialog());
            co_return;
        }
        Helper::CredSetFinish(ENodeInteract::use_energy);
    }
    node->Top().GetComponent<FadingGroup>()->Show(false);
    const auto jobs = Helper::JobsOf(*NGameTableTools::GetMapNode(id));
    // Only the first job decides the sound: a reward followed by a story sounds like a chest, a
    // story followed by a reward doesn't.
    co_await node->PlayCover(!jobs.empty() && jobs[0].interact == ENodeInteract::reward);
    co_await ConfiguredJobs(node);
    // Given outright, since the place counts as passed in the save only when MovePlayer gets to
    // Activate.
    node->SetNodeStatus(Status::Passed, true);
    co_await MovePlayer(node);
    // One at a time, so that points, quest, progress and a new round don't play over each other.
    co_await LetOthers(EventMapExploreScore{.MapNodeId = id});
    co_await LetOthers(EventMapExploreMission{.MapNodeId = id});
    co_await sceneObject().GetComponentInParent<NMainMapExploreDialog>()->RefreshProgress();
    co_await LetOthers(EventMapExploreScoreStart());

    // Until here the run stays on record, and leaving earlier brings it back. The analytics record
    // comes after it and so carries the final count and balance.
    Way().AllDone(id);
    const auto& event = NMapExploreEventHelper::EventData();
    Send(NGB_MapExploreNodeUnlock{.eventId = event.EventId(),
                                  .activityId = event.UniqueId(),
                                  .nodeId = id,
                                  .afterNum = Helper::PassedNodeCount(),
                                  .cost = row->EnergyCost,
                                  .candyAfter = Way().CurrentEnergy()});
    TriggerIntro(EMapExploreContext::NodeEvent, id);
}

// Waits until somebody has done his part, or nobody is left who could.
template <class Event>
Routine MapImplement::LetOthers(Event event) {
    // Shared with the handle, so that a late call still has somewhere to write after this routine
    // has been stopped.
    const auto isDone = std::make_shared<bool>(false);
    event.jobHandle = Promise<>([isDone] { *isDone = true; });
    Send(event);
    // Our own copy has to go: while it lives the promise can't notice that nobody else holds it,
    // and with no listener the wait would never end.
    event.jobHandle = {};
    co_await Until([isDone] { return *isDone; });
}

// What the table names for it ----------------------------------------------------------------------------------------

Routine MapImplement::ConfiguredJobs(Ref<MapNode> node) {
    // In the order of the table, each job finished before the next. A resumed place starts again
    // from the first one, so chests, mist and scene objects check for themselves whether they are
    // done.
    for (const auto& [interact, content] : Helper::JobsOf(*NGameTableTools::GetMapNode(node->MapNodeId()))) {
        int chest = 0;
        if (interact == ENodeInteract::unlock_area) co_await UnlockArea(content);
        if (interact == ENodeInteract::unlock_scene_obj) co_await UnlockSceneObject(content);
        if (interact == ENodeInteract::story) co_await TellStory(content);
        if (interact == ENodeInteract::reward && ParseNumber(content, chest)) co_await OpenChest(chest, node);
    }
}

Routine MapImplement::OpenChest(int chestId, Ref<MapNode> node) {
    const std::string chest = NumberText(chestId);
    // Noted for each chest id, so a place with two different chests opens both, but neither of
    // them twice.
    if (Helper::CredIsFinished(ENodeInteract::reward, chest)) co_return;
    const auto rewards = NMainRewardCommonDialog::SilentOpenChest(chestId, "map_explore_node", "map_explore_node");
    // Before the first wait, so leaving during the flight costs no more than the animation.
    Helper::CredSetFinish(ENodeInteract::reward, chest);
    for (const auto& reward : rewards)
        if (reward.ItemEntry->Type == ItemType::MAP_EXPLORE_ENERGY)
            NMapExploreEventHelper::TellEnergyGain("chest", "null", reward.Count);
    for (size_t i = 0; i < rewards.size(); ++i) {
        // Centres the row on the place, 96 apart: three rewards start at -96, 0 and 96, two at -48
        // and 48.
        const float aside = 96 * (static_cast<float>(i) - static_cast<float>(rewards.size() - 1) / 2);
        rewards[i].payout.FlyFrom(node->transform().LocalToWorld({aside, 75, 0}),
                                  {.sound = "map_explore_chest_reward"});
        co_await Seconds(0.1f);
    }
    co_await Payout::AllLanded();
}

Routine MapImplement::UnlockArea(std::string cloud) {
    const auto mist = Map->content->sceneObject().Find(cloud);
    // Mist that is missing or already lifted is passed over without moving the map.
    if (!mist || !mist->IsActiveSelf()) co_return;
    co_await Map->MoveTo(GameUtils::MiddleOf(*mist), MoveFixedDuration);
    co_await Seconds(0.15f);
    const auto picture = mist->GetComponent<Image>();
    const auto fade = [picture](float part) { picture->color.a = 1 - part; };
    co_await Tween().Run(0.65f, Bind(picture.Get(), fade)).Over();
    mist->SetActive(false);
    // Opaque again while hidden, because Refresh only switches the object on and would otherwise
    // show mist that can't be seen.
    picture->color.a = 1;
    co_await Seconds(0.15f);
    co_await Map->MoveTo(Player->transform().Position(), MoveFixedDuration);
}

Routine MapImplement::UnlockSceneObject(std::string name) {
    const auto thing = Map->content->sceneObject().Find(name);
    if (!thing || thing->IsActiveSelf()) co_return;
    co_await ScrollIfOutside(thing);
    thing->SetActive(true);
    // Shrunk before the first wait, so it doesn't flash up at full size.
    thing->transform().SetLocalScale(0);
    co_await Tween(*thing).ScaleTo(1, 0.5f).Ease(Easing::OutBack).Over();
}

Routine MapImplement::TellStory(std::string id) {
    if (id.empty()) co_return;
    // Set before asking, as the story might end during the call, and its end would then be missed.
    // If nobody tells the story the id is cleared, and the wait is over at once.
    storyId = id;
    if (!IsTrue<TriggerStoryByStoryID>(id)) storyId.clear();
    co_await Until([this] { return storyId.empty(); });
}

// On his way ---------------------------------------------------------------------------------------------------------

Routine MapImplement::MovePlayer(Ref<MapNode> node) {
    // He arrives before the places behind light up. The view returns to him at the end, and moves
    // on only if no available place can be seen from there.
    co_await Player->MoveTo(*node, PlayerMoveAnimInterval);
    co_await Activate(node->MapNodeId());
    co_await WalkThroughEmpty(node->MapNodeId());
    co_await ScrollIfOutside(&Player->sceneObject());
    co_await ShowWayOn(MoveFixedDuration);
}

// It counts as passed, and the places behind it light up.
Routine MapImplement::Activate(int mapNodeId) {
    NMapExploreData::Lines actives;
    Way().ActivateNode(mapNodeId, actives);
    // Each has its own scroll and pause, so the player sees them light up one by one, the last of
    // the list first.
    for (const auto& active : std::views::reverse(actives)) {
        const auto node = GetMapNode(active.MapNodeId());
        if (!node) continue;
        co_await ScrollIfOutside(&node->sceneObject());
        node->SetNodeStatus(Status::NextActive, true);
        co_await Seconds(0.15f);
    }
}

Routine MapImplement::WalkThroughEmpty(int mapNodeId) {
    const auto place = NGameTableTools::GetMapNode(mapNodeId);
    // Empty places need no tap: if 6 and 7 are empty, passing 5 activates 6 and, through the
    // recursion, 7. This ends only because the links don't lead from empty places back to
    // themselves.
    for (const auto& next : place->Next()) {
        const auto node = next && next->IsEmpty() ? GetMapNode(next->MapNodeId()) : nullptr;
        if (!node) continue;
        // He walks only along his own line; an empty place on another line is activated while he
        // stays where he is.
        if (next->LineTag() == place->LineTag()) co_await Player->MoveTo(*node, PlayerMoveAnimInterval);
        co_await Activate(next->MapNodeId());
        co_await WalkThroughEmpty(next->MapNodeId());
    }
}

// Looking around -----------------------------------------------------------------------------------------------------

bool MapImplement::IsInView(const Vector3& position) const {
    // Compared in the range's own coordinates, so its position and scale on the screen are
    // accounted for; depth is ignored.
    const Vector3 place = SafePositionRange->WorldToLocal(position);
    return SafePositionRange->LocalRect().Contains({place.x, place.y});
}

Routine MapImplement::ScrollIfOutside(Ref<SceneObject> target) {
    const Vector3 position = target->transform().Position();
    if (!IsInView(position)) co_await Map->MoveTo(position, MoveFixedDuration);
}

// Where a side path ends the way goes on elsewhere.
Routine MapImplement::ShowWayOn(float seconds) {
    std::vector<Vector3> places;
    for (const int id : Helper::WillNextActiveMapNodeId())
        if (const auto node = GetMapNode(id)) places.push_back(node->transform().Position());
    // One available place in view is enough. The check for none also guards the minimum below,
    // which must not be given an empty list.
    if (places.empty() || std::ranges::any_of(places, [this](const auto& place) { return IsInView(place); })) co_return;
    const Vector3 player = Player->transform().Position();
    // Measured from the player, not from the middle of the view: of places 300 and 500 away from
    // him the first is chosen.
    const auto nearest = std::ranges::min(places, {}, [&](const auto& place) { return (place - player).Length(); });
    co_await Map->MoveTo(nearest, seconds);
}

void MapImplement::ScrollToPlayer() { ScrollToWithFixedTime(Player->transform().Position()); }

void MapImplement::ScrollToWithFixedTime(const Vector3& place, std::function<void()> callback) {
    StartRoutine(Map->MoveTo(place, MoveFixedDuration));
    // The callback goes by the clock and not by the end of the move, so both have to use the same
    // duration.
    if (callback) Tween().Wait(MoveFixedDuration).Then(std::move(callback));
}

void MapImplement::LookAtTheAvailableNode() {
    const auto next = Helper::WillNextActiveMapNodeId();
    if (next.empty()) return Helper::LogError("can not found target");
    // Takes the first in the helper's order, not the nearest as ShowWayOn does.
    if (const auto node = GetMapNode(next.front())) ScrollToWithFixedTime(node->transform().Position());
}

void MapImplement::OnMapExploreEnergy() {
    // Only places that can be opened next have the colour of their price tied to the balance, so
    // the others are left alone.
    for (const int id : Helper::WillNextActiveMapNodeId())
        if (const auto node = GetMapNode(id)) node->RefreshWithEnergy();
}
