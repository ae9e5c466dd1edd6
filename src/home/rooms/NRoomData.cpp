/*
 * Keeps the state of one room: which furniture groups it has, which are open or decorated, and
 * what that earns. Groups are built from the table's rows for a new room, or read from a save and
 * then matched against those rows. A chosen style enters through OnStyleChosen, which may mark the
 * room decorated, open the next room, owe a chest and open further groups, in that order. Most of
 * the tests on the way depend on IsBeautyOn, which switches between summed beauty and counted
 * groups. Changes are reported through the owned houses, which the room reaches by its house.
 */
#include "home/rooms/NRoomData.h"

#include <algorithm>
#include <utility>

#include "core/bus/NEventManager.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/chests/NChestUtils.h"
#include "home/rooms/HomeJson.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"
#include "userdata/shop/NUserIAPData.h"

using namespace NGameTableTools;

NRoomData::NRoomData(NHouseData& house, int roomId) : m_houseData(&house), m_roomId(roomId) { initialize(); }

// m_reserved and m_operatedGroupId are left out. After a load the first starts at None until
// TryModifyReserved works it out again, and the second names no group.
JsonNode NRoomData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(7);
    json.Add("roomId", m_roomId);
    json.Add("decorated", m_decorated);
    json.Add("blueprintDisplayed", blueprintDisplayed);
    json.Add("furnitureGroups", HomeJson::Write(m_furnitureGroups));
    json.Add("RoomDecorationProgress", m_RoomDecorationProgress);
    json.Add("isRoomReturn", _isRoomReturn);
    json.Add("isBuyRoomReturnIap", _isBuyRoomReturnIap);
    return json;
}

// The id has to be read first, because the table rows are looked up by it, and the groups before
// addNewConfiguredFurnitureGroups, which matches them against those rows. A missing key keeps the
// present value, except for the two return flags, which are given no fallback. The result tells
// only how reading the groups went.
bool NRoomData::FromJson(const JsonNode& json) {
    m_roomId = static_cast<int>(json["roomId"].Integer(m_roomId));
    m_decorated = json["decorated"].Bool(m_decorated);
    blueprintDisplayed = json["blueprintDisplayed"].Bool(blueprintDisplayed);
    const bool isComplete = HomeJson::Read(m_furnitureGroups, *this, json["furnitureGroups"]);
    m_RoomDecorationProgress = static_cast<int>(json["RoomDecorationProgress"].Integer(m_RoomDecorationProgress));
    _isRoomReturn = json["isRoomReturn"].Bool();
    _isBuyRoomReturnIap = json["isBuyRoomReturnIap"].Bool();
    addNewConfiguredFurnitureGroups();
    return isComplete;
}

bool NRoomData::IsOfType(std::string_view roomType) const {
    const auto room = entry();
    return room && room->Type == roomType;
}

// --- Its places -----------------------------------------------------------------------------------------------------

static std::vector<TableRow<NTableFurnitureGroup>> SortedGroupRows(int roomId) {
    auto rows = GetFurGroupsByRoomId(roomId);
    // Stable, so rows with an equal Order stay in the sequence in which they were fetched.
    std::stable_sort(rows.begin(), rows.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return rows;
}

void NRoomData::initialize() {
    const auto room = entry();
    if (!room) return;
    int open = room->InDesignFurGroup;
    for (const auto& row : SortedGroupRows(m_roomId)) {
        m_furnitureGroups.push_back(std::make_unique<NFurnitureGroupData>(*this, row->Id));
        // A group that waits for others is skipped without using up a place: with InDesignFurGroup
        // 2 and rows A, B, C, of which B has predecessors, A and C are opened.
        if (open <= 0 || HasPreFurGroups(row)) continue;
        m_furnitureGroups.back()->unlock(false);
        --open;
    }
    RefreshFurnitureGroup();
}

// A save may be older than the table. Without its rows a room keeps what it has.
void NRoomData::addNewConfiguredFurnitureGroups() {
    const auto rows = SortedGroupRows(m_roomId);
    if (!entry() || rows.empty()) return;
    // The list is rebuilt in row order. Known groups move over with their state, new rows get
    // fresh groups, and groups whose row is gone are destroyed with old.
    Groups old = std::exchange(m_furnitureGroups, {});
    for (const auto& row : rows) {
        // A group that has been moved over leaves a null pointer in old, so the pointer is tested
        // before its id is read.
        const auto known =
            std::find_if(old.begin(), old.end(), [&](const auto& group) { return group && group->id() == row->Id; });
        m_furnitureGroups.push_back(known == old.end() ? std::make_unique<NFurnitureGroupData>(*this, row->Id)
                                                       : std::move(*known));
    }
    tryUnlockFurnitureGroup(false);
    // Passing false sets the mark without notices or an achievement. It comes after the rebuild
    // because it counts the groups.
    tryMarkDecorated(false);
}

void NRoomData::RefreshFurnitureGroup() {
    static constexpr int specialPriceType = 2;
    for (const auto& group : m_furnitureGroups) {
        const auto row = group->entry();
        // The row is tested in the loop condition, so a group without one is passed over. Only
        // styles of the special price type that the player owns are added.
        for (int i = 0; row && i < row->SelectShowCount; ++i)
            if (row->GetShowPriceTypeByIndex(i) == specialPriceType &&
                m_houseData->ownedHousesData().ownedFurniture(row->GetSelectShowByIndex(i)))
                group->addNewFurnitureIndex(i);
    }
}

Found<NFurnitureGroupData> NRoomData::getFurnitureGroup(int groupId) const {
    for (const auto& group : m_furnitureGroups)
        if (group->id() == groupId) return group.get();
    return {};
}

Found<NFurnitureGroupData> NRoomData::GetFurGroupDataById(int groupId) const {
    const auto group = getFurnitureGroup(groupId);
    return group && group->entry() ? group : nullptr;
}

// The condition is a plain function pointer, so the lambdas passed in cannot capture anything. The
// results point to groups that the room owns and must not be kept beyond a reload, which may
// destroy some of them.
std::vector<Found<NFurnitureGroupData>> NRoomData::GroupsWhere(bool (*condition)(const NFurnitureGroupData&)) const {
    std::vector<Found<NFurnitureGroupData>> groups;
    for (const auto& group : m_furnitureGroups)
        if (condition(*group)) groups.push_back(group.get());
    return groups;
}
std::vector<Found<NFurnitureGroupData>> NRoomData::lockedFurnitureGroups() const {
    return GroupsWhere([](const auto& group) { return group.locked(); });
}
std::vector<Found<NFurnitureGroupData>> NRoomData::unlockedFurnitureGroups() const {
    return GroupsWhere([](const auto& group) { return group.unlocked(); });
}
std::vector<Found<NFurnitureGroupData>> NRoomData::decoratedFurnitureGroups() const {
    return GroupsWhere([](const auto& group) { return group.decorated(); });
}
std::vector<Found<NFurnitureGroupData>> NRoomData::decoratedAndSelectedFurnitureGroups() const {
    return GroupsWhere([](const auto& group) { return !group.selectShowIdInvalid(); });
}
// tryUnlockFurnitureGroup takes the size of this list as the number of places in use, so a change
// to the condition also changes how many groups open.
std::vector<Found<NFurnitureGroupData>> NRoomData::iconShowingFurnitureGroups() const {
    return GroupsWhere([](const auto& group) {
        const auto row = group.entry();
        return group.iconShowing() && row && row->ShowType == 0;
    });
}
void NRoomData::iterateFurnitureGroups(const std::function<void(NFurnitureGroupData&)>& visitor) const {
    for (const auto& group : m_furnitureGroups)
        if (visitor) visitor(*group);
}

bool NRoomData::canFurnitureGroupBeUnlocked(const NFurnitureGroupData& group) const {
    return group.locked() && group.PreFurDecorated();
}

void NRoomData::tryUnlockFurnitureGroup(bool needNotifyDataChange) {
    const auto room = entry();
    // With InDesignFurGroup 3 and two groups showing, one more may open. A room without a row gets
    // 0, and a negative result ends the loop at once.
    int free = room ? room->InDesignFurGroup - static_cast<int>(iconShowingFurnitureGroups().size()) : 0;
    for (const auto& group : m_furnitureGroups) {
        if (free <= 0) return;
        if (!canFurnitureGroupBeUnlocked(*group)) continue;
        group->unlock(needNotifyDataChange);
        --free;
    }
}

void NRoomData::OnStyleChosen(NFurnitureGroupData& group, bool isFirst) {
    tryMarkDecorated(true);
    tryUnlockNextRoom();
    tryFirstDecorationNotify();
    // Set before the beauty notice goes out, so that whoever handles it can ask
    // operatedFurnitureGroupData which group changed.
    m_operatedGroupId = group.id();
    m_houseData->ownedHousesData().notifyDataChange();
    m_houseData->ownedHousesData().notifyCurRoomBeautyChanged();
    // A mere change of style ends here: it earns no chest and opens no further group.
    if (!isFirst) return;
    OweChest(group);
    tryUnlockFurnitureGroup(true);
}

// Also asked while a save is written, when a missing row must not get in the way.
static bool IsBeautyOn() {
    const auto feature = NGameRuntime::Feature();
    return feature && feature->IsBeautyOn == 1;
}
static NRoomData::GroupFilter ConditionGroups() {
    // An empty filter means that all groups count; the counting methods test for it before calling
    // it.
    if (IsBeautyOn()) return {};
    return [](const auto& group) { return group && group->IsUnlockCondition == 1; };
}

// From the moment in which the place is furnished: who leaves the game before the chest is shown loses nothing.
void NRoomData::OweChest(const NFurnitureGroupData& group) {
    if (const auto counts = ConditionGroups(); counts && !counts(group.entry())) return;  // nothing was just reached
    // A negative step means that there is no chest to hand out, which is how rooms of the pet type
    // are kept out. The step is stored only if its chest holds something.
    const int step = IsOfType(ROOM_TYPE_PET) ? -1 : GetRoomProgressIndex(this);
    if (step < 0 || m_RoomDecorationProgress == ProgressAllComplete) return;
    if (!NChestUtils::GenerateChestItems(entry()->GetProgressChestByIndex(step)).empty())
        OpenRoomDecorationProgress(step);
}

// --- How far it is --------------------------------------------------------------------------------------------------

int NRoomData::GetOwnedFurGroupCount(bool isSelectFurniture, const GroupFilter& filter) const {
    return static_cast<int>(std::count_if(m_furnitureGroups.begin(), m_furnitureGroups.end(), [&](const auto& group) {
        // An undecorated group never counts. Without isSelectFurniture a decorated one counts at
        // once and the filter is not asked: of four decorated groups, three with a style and two
        // of those passing the filter, the result is 4 without the flag and 2 with it.
        if (!group->decorated() || !isSelectFurniture) return group->decorated();
        return !group->selectShowIdInvalid() && (!filter || filter(group->entry()));
    }));
}

int NRoomData::GetTotalFurGroupCount(const GroupFilter& filter) const {
    // Both ways count by room id and not from m_furnitureGroups, so the total does not depend on
    // which groups this room holds.
    return filter ? GetTotalFurGroups(m_roomId, filter) : GetFurGroupCount(m_roomId);
}

int NRoomData::FurnitureOwnedCount() const {
    const auto room = entry();
    return GetOwnedFurGroupCount(true,
                                 [&](const auto& group) { return group && CheckConditionRoomFurGroup(group, room); });
}
int NRoomData::FurnitureNextRoom() const { return GetFurnitureNextRoom(m_roomId); }

int NRoomData::ConditionalFurnitureOwnedCount() const { return GetOwnedFurGroupCount(true, ConditionGroups()); }
int NRoomData::ConditionalFurnitureNextRoom() const { return GetTotalFurGroupCount(ConditionGroups()); }
// If no group counts, 0 >= 0 holds and the room passes. The same goes for IsBeautyMax, which
// compares numbers of groups even while beauty is switched on.
bool NRoomData::IsFurnitureOwnedCountEnough() const {
    return ConditionalFurnitureOwnedCount() >= ConditionalFurnitureNextRoom();
}
bool NRoomData::IsBeautyMax() const { return ConditionalFurnitureOwnedCount() == ConditionalFurnitureNextRoom(); }

bool NRoomData::IsNewRoom() const { return GetOwnedFurGroupCount(false) == 0; }
bool NRoomData::allDecorated() const {
    return GetOwnedFurGroupCount(false) == static_cast<int>(m_furnitureGroups.size());
}
bool NRoomData::AllDecoratedAndSelectId() const {
    // With beauty on, each group needs a style. With it off, only the marked ones do: in a room of
    // ten groups with six marked, those six are enough.
    return IsBeautyOn() ? GetOwnedFurGroupCount(true) == static_cast<int>(m_furnitureGroups.size()) : IsBeautyMax();
}

int NRoomData::GetFurGroupAllUnlockStillPriceNum() const {
    int price = 0;
    for (const auto& group : m_furnitureGroups)
        if (const auto row = group->entry(); row && !group->decorated()) price += row->PriceNum;
    return price;
}

int NRoomData::beautyValue() const {
    int beauty = 0;
    for (const auto& group : m_furnitureGroups)
        if (group->decorated() && !group->selectShowIdInvalid()) beauty += group->beautyValue();
    return beauty;
}
int NRoomData::GetWealthValue() const {
    int wealth = 0;
    for (const auto& group : m_furnitureGroups) wealth += group->GetWealthValue();
    return wealth;
}

void NRoomData::tryMarkDecorated(bool isNotifyDataChange) {
    // The mark is never taken back here, and the notices below go out only in the call that sets
    // it. Once it was set with false, a later call with true sends nothing.
    if (m_decorated) return;
    m_decorated = AllDecoratedAndSelectId();
    if (!m_decorated || !isNotifyDataChange) return;
    const NOwnedHousesData& houses = m_houseData->ownedHousesData();
    houses.notifyDataChange();
    houses.notifyRoomDecoratedMark(*this);
    houses.CountForAchievement(EAchievementType::Collect_Room_Count);
    // Comes after the mark is set, because ShouldBeReserved reads m_decorated for a returned room.
    TryModifyReserved();
}

void NRoomData::tryFirstDecorationNotify() {
    if (decoratedAndSelectedFurnitureGroups().size() == 1)
        NEventManager::Instance()->Send(RoomFirstDecoration::Create(this));
}

// --- The next room --------------------------------------------------------------------------------------------------

bool NRoomData::IsBeautyEnough() const {
    const auto room = entry();
    return IsBeautyOn() ? room && beautyValue() >= room->BeautyNextRoom : IsFurnitureOwnedCountEnough();
}

bool NRoomData::IsLevelEnough() const {
    const auto user = m_houseData->ownedHousesData().UserData();
    const auto room = entry();
    return user && room && user->GetLevel() >= room->LevelNextRoom;
}

bool NRoomData::IsPreRoomConditionEnough() const {
    return m_houseData->ownedHousesData().isPreRoomUnlockState(entry());
}

bool NRoomData::CheckNextRoomIsForeShow() const {
    const auto room = entry();
    const auto next = room ? NTableManager::GetRoomByID(room->NextRoom) : nullptr;
    return next && next->IsForeshow == 1;
}

void NRoomData::tryUnlockNextRoom() {
    const auto room = entry();
    const auto next = room ? NTableManager::GetRoomByID(room->NextRoom) : nullptr;
    // next is tested first, since the terms after it read its row. The room must not be merely
    // announced or already open, and beauty or count, level and the earlier room must all suffice.
    const bool isDue = next && next->IsForeshow != 1 && !m_houseData->ownedHousesData().isRoomUnlocked(next) &&
                       IsBeautyEnough() && IsLevelEnough() && IsPreRoomConditionEnough();
    // Asked only when the next room is due and this one is of the festival type. The festival is
    // that of this room, and any one of the three conditions will do.
    const auto isFestivalOn = [&] {
        const std::string festival = GetFestivalIdForRoomId(m_roomId);
        return !NFestivalHelper::IsFestivalExpired(festival) ||
               NFestivalHelper::IsDuringFestivalOTGenerally(festival) ||
               (NHouseReturnHelper::IsEventPlay() && NHouseReturnHelper::GetCurFestivalId() == festival);
    };
    if (isDue && (!IsOfType(ROOM_TYPE_FESTIVAL) || isFestivalOn())) m_houseData->addRoom(true, next->Id, true);
    // Runs even when the next room was not due, as the rooms that wait for this one have
    // conditions of their own.
    tryUnlockDependentSelfRoom();
}

// Some rooms wait for this one, too.
void NRoomData::tryUnlockDependentSelfRoom() {
    NOwnedHousesData& houses = m_houseData->ownedHousesData();
    const auto waiting = GetUnlockPreRoomEntry(m_roomId);
    // The room found must already be open; what is tried is the room after it, not that room
    // itself.
    if (houses.isRoomUnlocked(waiting)) houses.tryUnlockRoom(waiting->NextRoom, true, true);
}

// --- Festivals ------------------------------------------------------------------------------------------------------

// The rooms of the first festivals are kept on easier terms.
bool NRoomData::IsComplete() const {
    // The first list that contains the room decides. The second asks only for decorated groups,
    // with a style or without, while other rooms need AllDecoratedAndSelectId.
    if (NFestivalHelper::CheckContainOldRoomId(m_roomId)) return IsBeautyEnough();
    if (NFestivalHelper::CheckContainNewOldRoomId(m_roomId)) return allDecorated();
    return AllDecoratedAndSelectId();
}

bool NRoomData::ShouldBeReserved() const {
    // A returned room stays if it was once marked decorated or its pack was bought, even when
    // IsComplete no longer holds, for instance after new groups were added.
    if (IsComplete() || (_isRoomReturn && (m_decorated || _isBuyRoomReturnIap))) return true;
    const auto user = m_houseData->ownedHousesData().UserData();
    return user && user->iapData().HasBoughtFestivalRoomReservePack(m_roomId);
}

// Asked every second by some views, so only a change is reported.
void NRoomData::TryModifyReserved() {
    // Rooms of other types keep None, so IsFestivalRoomReserve answers false for them.
    if (!IsOfType(ROOM_TYPE_FESTIVAL)) return;
    const auto value = ShouldBeReserved() ? ERoomReserved::Reserved : ERoomReserved::Expired;
    // The new value is stored and compared in one step. As the state starts at None, the first
    // call after a load counts as a change too.
    if (std::exchange(m_reserved, value) == value) return;
    if (value == ERoomReserved::Reserved)
        m_houseData->ownedHousesData().CountForAchievement(EAchievementType::Save_Festival_Room, NumberText(m_roomId));
}

bool NRoomData::IsFestivalRoomReserve() {
    TryModifyReserved();
    return m_reserved == ERoomReserved::Reserved;
}

void NRoomData::ChangeRoomReturn(bool isRoomReturn) {
    // m_reserved is not updated here; the next call of TryModifyReserved or IsFestivalRoomReserve
    // takes the flag into account.
    _isRoomReturn = isRoomReturn;
    m_houseData->ownedHousesData().notifyDataChange();
}
void NRoomData::SetIsBuyRoomReturnIap(bool isBought) {
    _isBuyRoomReturnIap = isBought;
    m_houseData->ownedHousesData().notifyDataChange();
}

// --- What was shown and handed out ----------------------------------------------------------------------------------

Found<NFurnitureGroupData> NRoomData::operatedFurnitureGroupData() const {
    return getFurnitureGroup(m_operatedGroupId);
}

bool NRoomData::NeedDisplayBlueprint() const {
    if (blueprintDisplayed) return false;
    // Even if it was never displayed, the blueprint is no longer needed once the room has some
    // beauty or, with beauty off, a counted group with a style.
    return (IsBeautyOn() ? beautyValue() : ConditionalFurnitureOwnedCount()) == 0;
}
void NRoomData::MarkBlueprintDisplayed() {
    blueprintDisplayed = true;
    m_houseData->ownedHousesData().notifyDataChange();
}

void NRoomData::OpenRoomDecorationProgress(int status) {
    m_RoomDecorationProgress = status;
    m_houseData->ownedHousesData().notifyDataChange();
}
void NRoomData::CloseRoomDecorationProgress() {
    // ProgressAllComplete makes OweChest return early from then on, while ProgressPartComplete
    // lets the next step open its chest.
    m_RoomDecorationProgress = IsBeautyMax() ? ProgressAllComplete : ProgressPartComplete;
}
