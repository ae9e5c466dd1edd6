/*
 * Builds the scene object of a room from its template and joins the furniture groups of the save
 * to the place views that carry their names. OnWake gathers those views in _groups; binding,
 * updating and searching go through that list, so it has to be filled first. The view itself keeps
 * just the houses and a room id, and asks RoomData for the record whenever it needs one. After
 * OnStart it is driven largely by events, which it passes on to its places. The flags for
 * decoration mode, toy mode and the finish decide what an event or a tap may still change.
 */
#include "home/rooms/NRoomView.h"

#include <algorithm>

#include "ads/NGemVideoIcon.h"
#include "ads/NRvComp.h"
#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/NPetTrigger.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NParallax.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/NPetData.h"

// The two optional fields may be empty in a template, so the code tests them before each use.
DESCRIBE(NRoomView) {
    FIELD(iconShowAnim);
    OPTIONAL_FIELD(iconRedPoint);
    OPTIONAL_FIELD(petRoot);
}

// --- A room comes onto the screen -----------------------------------------------------------------------------------

static std::string TemplateOf(const NRoomData& room) {
    // Without a table row the path is empty. Otherwise folder and name are joined: "Rooms/room1"
    // and "RoomDialog" give "Rooms/room1/RoomDialog".
    const auto row = room.entry();
    return row ? row->BgRes + "/" + NGameTableTools::GetRoomTemplateName(row) : "";
}

static NRoomView& ViewOn(SceneObject& room) { return GameUtils::GetOrAddComponent<NRoomView>(room); }

// Does all the work within this call: when it returns a view, SetData has already bound the
// places. LoadRoomViewCo spreads the same work over frames.
Ref<NRoomView> NRoomView::LoadRoomView(NRoomData& roomData) {
    const auto room = NResourceManager::CreateSync<SceneObject>(TemplateOf(roomData));
    if (!room) return {};
    NRoomView& view = ViewOn(*room);
    view.SetData(roomData);
    return &view;
}

// Takes path, houses and id out of the record now, because the record may be replaced while the
// routine waits. LoadCo therefore never sees roomData itself.
Routine NRoomView::LoadRoomViewCo(NRoomData& roomData, std::shared_ptr<RoutineRetWrapper<Ref<NRoomView>>> rvw) {
    return LoadCo(TemplateOf(roomData), &roomData.houseData().ownedHousesData(), roomData.id(), std::move(rvw));
}

// The parameters are values, not references, since they must outlive the caller's frame across
// each co_await. The result stays empty until the very end, so a caller finds none both when the
// template fails and when the view goes halfway.
Routine NRoomView::LoadCo(std::string path, Ref<NOwnedHousesData> houses, int roomId,
                          std::shared_ptr<RoutineRetWrapper<Ref<NRoomView>>> rvw) {
    rvw->ret = {};
    // Shared with the callback, which may run after this routine is gone. The bool is needed
    // beside the object: a failed load also answers with an empty Ref, and waiting for the object
    // alone would never end.
    const auto loaded = std::make_shared<std::pair<bool, Ref<SceneObject>>>();
    NResourceManager::CreateAsync<SceneObject>(path, [loaded](Ref<SceneObject> room) { *loaded = {true, room}; });
    co_await Until([loaded] { return loaded->first; });
    if (!loaded->second) co_return;
    const Ref<NRoomView> view = &ViewOn(*loaded->second);
    // Set directly instead of through SetData, which would bind all groups in one frame.
    view->houses = houses;
    view->roomId = roomId;
    view->InitVideo();
    // Only ids are kept across the frames. BindGroup looks the group up anew, so a save that is
    // read again in between leaves no stale references here.
    std::vector<int> groups;
    if (const auto room = view->RoomData())
        room->iterateFurnitureGroups([&](NFurnitureGroupData& group) { groups.push_back(group.id()); });
    for (const int id : groups) {
        // The room may have been destroyed during the last frame; the Ref is then empty and the
        // routine stops without a result.
        if (!view) co_return;
        view->BindGroup(id);
        co_await NextFrame();
    }
    if (!view) co_return;
    view->AddPet();
    view->PreloadToySound();
    rvw->ret = view;
}

void NRoomView::OnWake() {
    // The argument takes in inactive places as well: BindGroup switches a place on only once it
    // has a group for it.
    _groups = sceneObject().GetComponentsInChildren<NFurnitureGroupView>(true);
    for (const auto& group : _groups) group->Init(*this);
    if (iconRedPoint) iconRedPoint->SetActive(false);
    _iconHideAnim = {"Ani_jiaju_icon_disappear", Clip::Load("Animations/Ani_jiaju_icon_disappear")};

    // An anchor has no size of its own; it is just a point to which marks are attached.
    const auto makeAnchor = [](const std::string& name, SceneObject& parent) -> SceneObject& {
        SceneObject& anchor = SceneObject::Create(name, &parent);
        anchor.MakeRect().SetSizeDelta({});
        return anchor;
    };
    // The order of these steps sets the order of the layers. The layer for marks is created last
    // and so comes after the furniture, then each place gets its anchor in it, and at last the pet
    // is moved to the final index, after the marks.
    iconButtonParent = &makeAnchor("iconButtonParent", sceneObject());
    for (const auto& group : _groups) group->UpdateIconParent(&makeAnchor(group->groupName(), *iconButtonParent));
    if (petRoot) petRoot->SetSiblingIndex(sceneObject().ChildCount() - 1);

    static constexpr float width = 1792;  // of its picture
    if (const auto parallax = GetComponent<NParallax>()) parallax->LimitTo(width);
}

void NRoomView::OnStart() {
    // The events that hide the marks may have been sent before this view was listening, so a
    // running story is checked once here.
    if (IsStoryRunning()) HideAllUIs();
    Listen<EnterRoomDecorationMode>([this](const auto&) { OnEnterDecorationMode(); });
    Listen<ExitRoomDecorationMode>([this](const auto&) { OnExitDecorationMode(); });
    ListenForFinish();
    Listen<HideAllRoomUis>([this](const auto& event) {
        if (event.needAction) HideAllUIs();
    });
    // While a story hides the home, the request is dropped. The gifts are refreshed along with the
    // marks, because OnFestivalGift ignores what arrives during a story.
    Listen<UpdateAllRoomUis>([this](const auto& event) {
        if (!event.needAction || IsHomeHiddenByStory()) return;
        UpdateAllUIs(false, false);
        OnFestivalGift({.festivalGiftData = &NGameRuntime::UserData()->festivalGiftData()});  // hidden during a story
    });
    // The three toy events build on each other: the question finds the places, borrowing moves
    // them away, and returning puts them back and forgets them.
    Listen<HaveToyFurnitures>([this](const auto& event) { OnHaveToys(event.ResultCallback); });
    Listen(&NRoomView::OnBorrowToys);
    Listen(&NRoomView::OnReturnToys);
    Listen<ResourceBundleDownloadDone>([this](const auto& event) {
        for (const auto& group : _groups) group->OnResourceDownloadDone(event.bundleName);
    });
    Listen(&NRoomView::OnFestivalGift);
    Listen<MainDialogBecameTop>([this](const auto&) { becameTop = Time::steady; });
}

// houses and roomId come first, since RoomData and AddPet depend on them. The toy sounds come
// after the binding, because they are searched through the data of the places.
void NRoomView::SetData(NRoomData& data) {
    houses = &data.houseData().ownedHousesData();
    roomId = data.id();
    InitVideo();
    InitializeFurnitureGroups();
    AddPet();
    PreloadToySound();
}

// Empty when no houses are set or the room is not unlocked there. Callers must test it and should
// not keep it beyond the current step.
Found<NRoomData> NRoomView::RoomData() const {
    return houses ? houses->getUnlockedRoom(NTableManager::GetRoomByID(roomId)) : nullptr;
}

// A room whose root has a NRvComp gets the common button for gem videos, in place of what its template has there.
void NRoomView::InitVideo() {
    const auto video = GetComponent<NRvComp>();
    const auto old = video ? video->rvGo : nullptr;
    // Also makes a second call harmless: after the first one rvGo is the new button, which has a
    // NGemVideoIcon, so nothing is replaced again.
    if (!old || old->GetComponent<NGemVideoIcon>()) return;
    const auto look = Template::Instantiate("Dialogs/Video_Btn", old->Parent().Get());
    const auto icon = look ? look->GetComponent<NGemVideoIcon>() : nullptr;
    if (!icon) return;
    // Position and active state are copied before the old button is switched off; read afterwards,
    // the state would always be inactive.
    look->transform().SetLocalPosition(old->transform().LocalPosition());
    look->SetActive(old->IsActiveSelf());
    old->SetActive(false);
    video->rvGo = look;
    icon->rvComp = video;
}

void NRoomView::InitializeFurnitureGroups() {
    // IsInitializing tells the places that they are being filled for the first time, not changed
    // by the player. The flag covers only this synchronous loop.
    initializing = true;
    if (const auto room = RoomData())
        room->iterateFurnitureGroups([this](NFurnitureGroupData& group) { BindGroup(group.id()); });
    initializing = false;
    // In somebody else's home neither marks nor pet are shown. This hides petRoot itself, so the
    // pet that AddPet puts into it afterwards stays hidden, too.
    if (!ShownHome::Get().isOwn) HideAllUIs();
}

// Binds only where both sides exist: a group without a place in the template, or a place whose
// group the room's data lacks, is passed over. The place is switched on before it gets its data.
void NRoomView::BindGroup(int groupId) {
    const auto view = GetFurnitureGroupView(groupId);
    const auto room = RoomData();
    const auto group = room ? room->getFurnitureGroup(groupId) : nullptr;
    if (!view || !group) return;
    view->sceneObject().SetActive(true);
    view->SetData(*group);
}

// Goes from the id to the table row and from its PositionParam to the place of that name. An
// unknown id is logged and gives none.
Ref<NFurnitureGroupView> NRoomView::GetFurnitureGroupView(int furnitureGroupId) const {
    if (const auto group = NTableManager::GetFurnitureGroupByID(furnitureGroupId))
        return GetGroupView(group->PositionParam);
    LogError("can NOT find the furniture group entry (id: {0}).", furnitureGroupId);
    return {};
}

Ref<NFurnitureGroupView> NRoomView::GetGroupView(std::string_view name) const {
    for (const auto& group : _groups)
        if (group && group->groupName() == name) return group;
    LogError("can NOT find the furniture group ({0}).", name);
    return {};
}

// Cuts the suffix that instantiating adds to a name: "RoomDialog(Clone)" has 17 characters, 7 of
// them the suffix, which leaves "RoomDialog". A name without it is returned as it is.
std::string NRoomView::GetUseRoomTemplateName() const {
    static constexpr std::string_view copied = "(Clone)";
    const std::string& name = sceneObject().name;
    return name.ends_with(copied) ? name.substr(0, name.size() - copied.size()) : name;
}

// --- Places ---------------------------------------------------------------------------------------------------------

bool NRoomView::TakesTaps() const {
    // In seconds. If a window closed at 100.0, a tap at 100.15 is refused and one at 100.25 is
    // taken. becameTop is negative until the first window has closed, and then nothing is refused.
    static constexpr double pause = 0.2;
    const bool isAsked = NIntroManager::Instance()->IsIntroRunning;  // a lesson goes on with the same tap
    return becameTop < 0 || Time::steady - becameTop > pause || isAsked;
}

// Ignored during the celebration, which changes the furniture by itself. Each place is told
// whether it is the one, so the previous selection is cleared by the same loop, before listeners
// hear of the new one.
void NRoomView::SelectFurniture(NFurnitureGroupView& groupView) {
    if (isPlayingRoomFinish) return;
    for (const auto& group : _groups) group->SetSelected(group.Get() == &groupView);
    Send(HomeSelectFurnitureGroup::Create(&groupView));
}

// Compares group ids, not views. With no view to exclude, or one that has no data yet, all groups
// are updated.
void NRoomView::UpdateFurnitureGroups(Ref<NFurnitureGroupView> excluding) {
    const auto excluded = excluding ? excluding->GetData() : nullptr;
    const auto room = RoomData();
    if (!room) return;
    room->iterateFurnitureGroups([&](const NFurnitureGroupData& group) {
        if (!excluded || excluded->id() != group.id()) UpdateFurnitureGroup(group.id());
    });
}

void NRoomView::UpdateFurnitureGroup(int furnitureGroupId) {
    if (const auto group = GetFurnitureGroupView(furnitureGroupId)) group->UpdateUI(true, false);
}

void NRoomView::PauseUpdateUI(bool pause) {
    for (const auto& group : _groups) group->pauseUpdateUI = pause;
}

void NRoomView::SetPetShown(bool isShown) {
    if (petRoot) petRoot->SetActive(isShown);
}

void NRoomView::HideAllUIs() {
    for (const auto& group : _groups) group->HideAllUIs();
    SetPetShown(false);
}

// The photo has to be taken within the call: the marks return as soon as photograph comes back, so
// a callback that only schedules the photo would have them in the picture.
void NRoomView::WithoutMarks(const std::function<void()>& photograph) const {
    for (const auto& group : _groups) group->SetMarksResting(true);
    photograph();
    for (const auto& group : _groups) group->SetMarksResting(false);
}

// Lifts a pause first, so whoever has paused the places must do so again afterwards if it is still
// wanted. The pet stays away as long as decoration mode lasts.
void NRoomView::UpdateAllUIs(bool refreshFurniture, bool hideIcon) {
    PauseUpdateUI(false);
    for (const auto& group : _groups) group->UpdateUI(refreshFurniture, hideIcon);
    SetPetShown(!_isDecorationMode);
}

void NRoomView::PreloadFurniturePreview(const std::vector<int>& furnitureList,
                                        const std::function<void()>& successCallback,
                                        const std::function<void()>& failCallback) const {
    // One piece whose art is still to come is enough to fail, and failCallback then runs before
    // this method returns. Ids without a table row are passed over here and below.
    const bool isThere = std::all_of(furnitureList.begin(), furnitureList.end(), [](int id) {
        const auto furniture = NTableManager::GetFurnitureByID(id);
        return !furniture || !IsStillToCome(NResourceManagerEx::CheckAssetState(furniture->ArtRes));
    });
    if (!isThere) return failCallback ? failCallback() : void();
    std::vector<std::string> art;
    for (const int id : furnitureList)
        if (const auto furniture = NTableManager::GetFurnitureByID(id)) art.push_back(furniture->ArtRes);
    // The callback is copied into the lambda, as the caller's reference may be gone by the time
    // the art is loaded.
    NResourceManagerEx::Instance().PreloadResourcesForAssetNames(art, [successCallback] {
        if (successCallback) successCallback();
    });
}

// Each piece is put on the place of its own group; of two ids for one group the later one wins.
// HideFurniturePreview ends this by updating all places, furniture included.
void NRoomView::ShowFurniturePreview(const std::vector<int>& furnitureList) {
    HideAllUIs();
    for (const int id : furnitureList) {
        const auto group = NGameTableTools::FindGroupForFurniture(id);
        const auto view = group ? GetFurnitureGroupView(group->Id) : nullptr;
        if (!view) continue;
        view->UpdateDecoratedFurniture(NTableManager::GetFurnitureByID(id), NFurnitureGroupView::EffectType::NONE);
        view->PlayImageBreathingAnim();
    }
}

// --- Decoration mode: all places at a glance ------------------------------------------------------------------------

void NRoomView::OnEnterDecorationMode() {
    _isDecorationMode = true;
    // Each place gets its index in _groups, which differs from its group id.
    for (int i = 0; i < static_cast<int>(_groups.size()); ++i) _groups[i]->EnterDecorationMode(i);
    SetPetShown(false);
}

void NRoomView::OnExitDecorationMode() {
    // The flag falls at once, the pet follows 0.2 seconds later. If the player leaves and enters
    // again after 0.1 seconds, the timer finds the flag set and keeps the pet hidden.
    static constexpr float untilPet = 0.2f;
    _isDecorationMode = false;
    for (const auto& group : _groups) group->ExitDecorationMode();
    NTimerManager::Instance()->ScheduleTimedCallback(untilPet, Bind(this, [this] {
                                                         SetPetShown(!_isDecorationMode);  // he may be back in it
                                                         return true;
                                                     }));
}

// --- The pet and its toys -------------------------------------------------------------------------------------------

void NRoomView::AddPet() {
    // Can be called repeatedly: the old pet is removed first. It must be destroyed at once,
    // because the loop counts the children that remain and would not end with a deferred
    // destruction.
    if (!petRoot) return;
    while (petRoot->ChildCount() > 0) petRoot->Child(0).DestroyNow();
    const auto room = NTableManager::GetRoomByID(roomId);
    const auto row = room ? NTableManager::GetPetByID(room->PetDisplay) : nullptr;
    // Until the pet is claimed the root stays empty; this method has to be called again when the
    // player gets it.
    if (!row || !NPetHelper::IsPetEnabled() || !NGameRuntime::UserData()->PetData().HasClaimed()) return;
    const auto pet = Template::Instantiate("Pet/base/pet/" + row->PetRes, petRoot.Get());
    if (!pet) return;
    if (const auto skeleton = pet->GetComponentInChildren<SkeletonPlayer>(true)) {
        // Animation and looping are set before Restart, so that it begins with them.
        skeleton->startingAnimation = row->IdleSpine;
        skeleton->isLooping = true;
        skeleton->Restart();
    }
    if (const auto trigger = pet->GetComponentInChildren<NPetTrigger>(true))
        trigger->Init(row->IdleSpine, row->TapSpine, row->TapAudio);
}

// The toys that the room could hold, in any style.
static std::vector<TableRow<NTableToy>> FindToysInCurrentRoom(const NRoomView::GroupViews& views) {
    std::vector<TableRow<NTableToy>> toys;
    for (const auto& toy : NTableManager::GetToy().entries())
        if (std::any_of(views.begin(), views.end(), [&](const auto& view) {
                // A place counts when its group knows a show id for the toy's furniture, whether
                // or not that piece stands there now; -1 means it has none. A place without data
                // never counts.
                const auto group = view->GetData();
                return group && group->GetSelectShowIdByFurId(toy.FurnitureId) != -1;
            }))
            toys.push_back(toy);
    return toys;
}
// Narrower than the search above: only places where the toy's furniture is the piece standing
// there at present. They come in the order of the toy table, not of the scene.
static NRoomView::GroupViews FindToyFurnitureGroupViews(const NRoomView::GroupViews& views) {
    NRoomView::GroupViews found;
    for (const auto& toy : NTableManager::GetToy().entries())
        for (const auto& view : views) {
            const auto group = view->GetData();
            const auto furniture = group ? group->decoratedFurnitureEntry() : nullptr;
            if (furniture && furniture->Id == toy.FurnitureId) found.push_back(view);
        }
    return found;
}

void NRoomView::PreloadToySound() {
    const auto toys = FindToysInCurrentRoom(_groups);
    if (!toys.empty()) Send(PreloadPetToyAudio::Create(toys));
}

// Keeps what it finds for OnBorrowToys, which does nothing unless this question was asked before
// and found something.
void NRoomView::OnHaveToys(const std::function<void(bool)>& answer) {
    furnitureViews = FindToyFurnitureGroupViews(_groups);
    answer(!furnitureViews.empty());
}

void NRoomView::OnBorrowToys(const BorrowToyFurnitures& event) {
    // A second borrowing is refused, since it would record the indices under the temporary root
    // and lose those in the room.
    if (furnitureViews.empty() || _isToyMode) return;
    _isToyMode = true;
    toyFurPosList.clear();
    // All indices are read before the first place moves, because taking one away shifts those
    // behind it.
    for (const auto& view : furnitureViews)
        toyFurPosList.push_back({&view->sceneObject(), view->sceneObject().SiblingIndex()});
    std::stable_sort(toyFurPosList.begin(), toyFurPosList.end(),
                     [](const auto& a, const auto& b) { return a.indexInParent < b.indexInParent; });
    for (const auto& toy : toyFurPosList) toy.Obj->SetParent(&event.TempRoot->sceneObject());
    SetPetShown(false);
}

void NRoomView::OnReturnToys(const ReturnToyFurnitures& event) {
    if (!_isToyMode) return;
    for (const auto& toy : toyFurPosList) toy.Obj->SetParent(&sceneObject());
    // All places are back under the room before any index is set, and the indices rise. With toys
    // from 2 and 5, placing 2 first makes 5 correct; the other way round, inserting at 2 would
    // push the other toy on to 6.
    for (const auto& toy : toyFurPosList) toy.Obj->SetSiblingIndex(toy.indexInParent);
    _isToyMode = false;
    toyFurPosList.clear();
    // The next borrowing needs a new question, as the furniture may have changed by then.
    furnitureViews.clear();
    BehaviourExt::Delay(*this, event.delay, [this] { SetPetShown(true); });
}

// --- Festivals ------------------------------------------------------------------------------------------------------

// It names the place whose present was found, or none: then there are new presents, or no more.
void NRoomView::OnFestivalGift(const FestivalGiftInfo& event) {
    // A room id of 0 or less addresses all places of whichever room is shown; otherwise only the
    // named group in the named room is updated.
    const bool isAboutAll = event.roomId <= 0;
    if ((!isAboutAll && event.roomId != roomId) || !event.festivalGiftData) return;
    if (!ShownHome::Get().isOwn || IsHomeHiddenByStory()) return;
    for (const auto& group : _groups) {
        const auto data = group->GetData();
        if (data && (isAboutAll || data->id() == event.furnitureGroupId)) group->UpdateGift(*event.festivalGiftData);
    }
}

// --- To which place the player is pointed ---------------------------------------------------------------------------

NRoomView::GroupViews NRoomView::GetFurGroupViewListByConditionFun(
    const std::function<bool(NFurnitureGroupView&)>& filterCallBack) const {
    // Places without a table row are dropped before the filter sees them, so filters and the
    // sorting may use groupEntry unchecked. Equal Order keeps the order of the scene; an empty
    // filter gives an empty list.
    GroupViews views;
    for (const auto& group : _groups)
        if (filterCallBack && group && group->groupEntry() && filterCallBack(*group)) views.push_back(group);
    std::stable_sort(views.begin(), views.end(),
                     [](const auto& a, const auto& b) { return a->groupEntry()->Order < b->groupEntry()->Order; });
    return views;
}

// The match with the lowest Order, or none.
Ref<NFurnitureGroupView> NRoomView::First(const std::function<bool(NFurnitureGroupView&)>& condition) const {
    const auto views = GetFurGroupViewListByConditionFun(condition);
    return views.empty() ? nullptr : views.front();
}

Ref<NFurnitureGroupView> NRoomView::GetDecoratedSelectShowIdInvalidFurGroupView(int selectFurGroupId) const {
    return First([&](NFurnitureGroupView& view) {
        const auto group = view.GetData();
        return (selectFurGroupId == -1 || group->id() == selectFurGroupId) && group->decorated() &&
               group->selectShowIdInvalid();
    });
}

Ref<NFurnitureGroupView> NRoomView::GetMoneyEnoughBuyFurGroupView() const {
    // The money is checked only for groups that are unlocked.
    return First(
        [](NFurnitureGroupView& view) { return view.GetData()->unlocked() && view.CheckMoneyEnoughFurnitureGroup(); });
}

Ref<NFurnitureGroupView> NRoomView::GetMoneyEnoughBuyFurGroupViewByItemType(ItemType itemType) const {
    // priceType has no value yet: each case that goes on must set it, a new one included. The
    // numbers are those that PriceType holds in the table rows.
    int priceType, item = NGameTableTools::GetItemIdOfType(itemType);
    switch (itemType) {
        case ItemType::COIN:
            priceType = 0;
            break;
        case ItemType::GEM:
            priceType = 1;
            break;
        case ItemType::TICKET:
            priceType = 3;
            break;
        case ItemType::FESTIVAL_CURRENCY: {
            // Here the item depends on the festival of this room, so the one found by type is
            // replaced. Without such a festival nothing can be bought with it.
            const auto currency = NFestivalHelper::GetItemFestivalForRoomId(roomId);
            if (!currency) return {};
            item = currency->Id;
            priceType = 4;
            break;
        }
        case ItemType::PET_COIN:
            priceType = 5;
            break;
        default:
            return {};
    }
    const auto balance = Wallet::Balance(item);
    // The balance is read once for all places. A price equal to it is still affordable: 300 with
    // 300 in the wallet matches, 301 does not.
    return First([&](NFurnitureGroupView& view) {
        const auto row = view.groupEntry();
        return view.GetData()->unlocked() && row->PriceType == priceType && row->PriceNum <= balance;
    });
}

NRoomView::GroupViews NRoomView::GetShowIconHitGuideFxFurGroupViews() const {
    return GetFurGroupViewListByConditionFun([](NFurnitureGroupView& view) { return view.IsShowIconHitGuideFx(); });
}
void NRoomView::HideFurGroupIconHitGuideFx() const {
    // The loop runs over a finished list, so hiding an effect does not disturb the search that
    // found it.
    for (const auto& view : GetShowIconHitGuideFxFurGroupViews()) view->HideIconHitGuideFx();
}
