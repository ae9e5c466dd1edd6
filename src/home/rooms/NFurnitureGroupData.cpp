/*
 * Keeps what the player has done with one place: whether it is locked, unlocked or decorated,
 * which style stands there, and which styles are owned, new or counting down. unlock, decorate and
 * decorateWith build on each other, and the state or style stays as it is when the step before is
 * missing. Style ids count from 1 and table indices from 0; FurnitureIdOf leads from the first to
 * the furniture. IsOnOffer decides whether a style can be used at all, and the methods that
 * choose, add or time one ask it first.
 */
#include "home/rooms/NFurnitureGroupData.h"

#include <algorithm>
#include <utility>

#include "engine/base/Contains.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/rooms/HomeJson.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Furniture.h"
#include "userdata/queries/Home.h"

JsonNode NFurnitureGroupData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(5);
    json.Add("furnitureGroupId", m_furnitureGroupId);
    json.Add("state", ToText(m_state));
    json.Add("selectShowId", m_selectShowId);
    json.Add("ownedSelectShowIds", HomeJson::WriteNumbers(m_ownedSelectShowIds));
    json.Add("newFurnitureIndex", m_newFurIndex);
    return json;
}

bool NFurnitureGroupData::FromJson(const JsonNode& json) {
    // A missing key keeps the present value, here and for the other numbers.
    m_furnitureGroupId = static_cast<int>(json["furnitureGroupId"].Integer(m_furnitureGroupId));
    const JsonNode& state = json["state"];
    // Accepts the name that ToJson writes, or a number if it belongs to a known state. Anything
    // else is logged and leaves the state alone.
    if (int number; state && !ParseExact(state.Text(), m_state)) {
        if (ParseNumber(state.Text(), number) && TextsOf<State>().Find(number))
            m_state = static_cast<State>(number);
        else
            LogError("Furniture group {0} has the unknown state {1}", m_furnitureGroupId, state.RawText());
    }
    m_selectShowId = static_cast<int>(json["selectShowId"].Integer(m_selectShowId));
    // The result of FromJson depends on this list alone; an unknown state doesn't make it false.
    const bool isComplete = HomeJson::ReadNumbers(m_ownedSelectShowIds, json["ownedSelectShowIds"]);
    // Needs the id, the state and the owned styles, so it comes after them. Reading earlier would
    // let the list be filled before the saved one arrives. No change is announced while loading.
    if (decorated()) addFreeSelectShowIds(false);  // the table may offer more of them than before
    m_newFurIndex = static_cast<int>(json["newFurnitureIndex"].Integer(m_newFurIndex));
    // Optional, and not among the keys that ToJson writes.
    if (json.Has("countDownFinishIndexIds"))
        HomeJson::ReadNumbers(m_CountDownFinishIndexIds, json["countDownFinishIndexIds"]);
    return isComplete;
}

NOwnedHousesData& NFurnitureGroupData::Houses() const { return m_roomData.houseData().ownedHousesData(); }
void NFurnitureGroupData::NotifyDataChange() const { Houses().notifyDataChange(); }

// --- The place ------------------------------------------------------------------------------------------------------

bool NFurnitureGroupData::owned() const { return Houses().ownedFurnitureGroup(m_furnitureGroupId); }

bool NFurnitureGroupData::visible() const {
    const auto group = entry();
    // Type 0 is shown to everybody, type 1 once the place or one of its furniture is owned. Other
    // types, and places without a row, stay hidden.
    return group && (group->ShowType == 0 || (group->ShowType == 1 && (owned() || ownedAFurniture())));
}

bool NFurnitureGroupData::PreFurDecorated() const {
    const auto group = entry();
    for (int i = 0; group && i < group->PreFurnGroupCount; ++i) {
        const int id = group->GetPreFurnGroupByIndex(i);
        // An id of 0 is an unused column.
        if (id == 0) continue;
        const auto before = m_roomData.getFurnitureGroup(id);
        // Being decorated isn't enough: the earlier place must also have a style. One that the
        // room doesn't know counts as not done.
        if (!before || !before->decorated() || before->selectShowIdInvalid()) return false;
    }
    return true;
}

bool NFurnitureGroupData::iconShowing() const { return unlocked() || (decorated() && selectShowIdInvalid()); }

bool NFurnitureGroupData::iconVisible() const {
    // Two reasons for an icon: something is to be bought or chosen and the earlier places are
    // done, or a new style came for a place that already has one. The second doesn't ask for the
    // earlier places.
    return (iconShowing() && PreFurDecorated()) || (HasNewFurniture() && !selectShowIdInvalid());
}

void NFurnitureGroupData::unlock(bool needNotifyDataChange) {
    // A second call changes nothing and announces nothing.
    if (m_state != State::locked) return;
    m_state = State::unlocked;
    if (!needNotifyDataChange) return;
    NotifyDataChange();
    Houses().notifyUnlockAFurnitureGroup(*this);
}

void NFurnitureGroupData::decorate(const std::string& slot) {
    if (unlocked()) {
        m_state = State::decorated;
        // Adds the free styles as owned but chooses none; that is left to decorateWith.
        addFreeSelectShowIds(true);
        NotifyDataChange();
    }
    Houses().notifyObtainFurnitureGroup(m_furnitureGroupId, false, slot);
}

// --- Its styles -----------------------------------------------------------------------------------------------------

int NFurnitureGroupData::FurnitureIdOf(int selectShowId) const {
    const auto group = entry();
    // Empty columns give an id below 1, which callers test for.
    return group ? group->GetSelectShowByIndex(selectShowId - 1) : -1;
}

bool NFurnitureGroupData::hasOwnedSelectShowId(int selectShowId) const {
    // Either record is enough: the place's own list, or the furniture that the houses hold.
    return m_ownedSelectShowIds.Has(selectShowId) || Houses().ownedFurniture(FurnitureIdOf(selectShowId));
}

// The fourth style of some rooms is in the packs that are sold while their festival is on, or is back.
static bool IsFestivalOn(const NRoomData& room) {
    const auto festival = room.IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL)
                              ? NGameTableTools::GetFestivalForRoom(room.entry())
                              : nullptr;
    if (!festival) return false;
    // During a house return only its festival is compared, not the one that is running.
    const std::string current = NHouseReturnHelper::IsInHouseReturnFestival()
                                    ? NHouseReturnHelper::GetCurFestivalId()
                                    : NFestivalHelper::CurrentRunningFestival();
    return current == festival->Id;
}

bool NFurnitureGroupData::IsOnOffer(int selectShowId) const {
    static constexpr int packStyle = 4, packPriceType = 5;
    const int furniture = FurnitureIdOf(selectShowId);
    if (furniture < 1) return false;
    // Ownership comes before the limits in time, so a style that the player has stays usable after
    // its sale ends.
    if (hasOwnedSelectShowId(selectShowId)) return true;
    // entry() exists here, as the furniture id came from it. For style 4 with price type 5 the
    // festival alone decides, and the expiry below isn't looked at.
    if (selectShowId == packStyle && entry()->GetShowPriceTypeByIndex(packStyle - 1) == packPriceType)
        return IsFestivalOn(m_roomData);
    return !NGameTableTools::IsFurnitureExpire(furniture);
}

std::vector<int> NFurnitureGroupData::availableSelectShowIds() const {
    std::vector<int> styles;
    const auto group = entry();
    for (int style = 1; group && style <= group->SelectShowCount; ++style)
        if (IsOnOffer(style)) styles.push_back(style);
    return styles;
}

int NFurnitureGroupData::GetSelectShowIdByFurId(int furnitureId) const {
    const auto group = entry();
    // The column found plus one is the style id: furniture at index 2 is style 3.
    for (int i = 0; group && i < group->SelectShowCount; ++i)
        if (group->GetSelectShowByIndex(i) == furnitureId) return i + 1;
    return INVALID_SELECT_SHOW_ID;
}

bool NFurnitureGroupData::ownedAFurniture() const {
    const auto group = entry();
    for (int style = 1; group && style <= group->SelectShowCount; ++style)
        if (Houses().ownedFurniture(FurnitureIdOf(style))) return true;
    return false;
}

TableRow<NTableFurniture> NFurnitureGroupData::getDecoratedFurnitureEntry(int selectShowId) const {
    return IsOnOffer(selectShowId) ? NTableManager::GetFurnitureByID(FurnitureIdOf(selectShowId)) : nullptr;
}
TableRow<NTableFurniture> NFurnitureGroupData::decoratedFurnitureEntry() const {
    return decorated() ? getDecoratedFurnitureEntry(m_selectShowId) : nullptr;
}
TableRow<NTableFurniture> NFurnitureGroupData::previousFurnitureEntry() const {
    return getDecoratedFurnitureEntry(m_previousSelectShowId);
}

void NFurnitureGroupData::decorateWith(int selectShowId, bool isWatchingVideo, const std::string& slot) {
    if (!decorated() || selectShowId == m_selectShowId || !IsOnOffer(selectShowId)) return;
    // The old style is kept for beautyValueDelta. Going from 1 to 3 leaves 1 as the previous one;
    // going from none tells the room that this is the first.
    m_previousSelectShowId = std::exchange(m_selectShowId, selectShowId);
    addOwnedSelectShowId(selectShowId, isWatchingVideo, slot);
    m_roomData.OnStyleChosen(*this, m_previousSelectShowId == INVALID_SELECT_SHOW_ID);
}

void NFurnitureGroupData::addOwnedSelectShowId(int selectShowId, bool isWatchingVideo, const std::string& slot) {
    // Add fails for a style already in the list, so each is counted and reported once.
    if (!IsOnOffer(selectShowId) || !m_ownedSelectShowIds.Add(selectShowId)) return;
    Houses().CountForAchievement(EAchievementType::Collect_Furniture_Count);
    const auto furniture = NTableManager::GetFurnitureByID(FurnitureIdOf(selectShowId));
    // Only styles with a price number of at least 1 are reported as obtained; free ones just join
    // the list.
    if (furniture && entry()->GetShowPriceNumByIndex(selectShowId - 1) >= 1)
        Houses().notifyObtainFurniture(furniture->Id, false, isWatchingVideo, slot);
}

void NFurnitureGroupData::addFreeSelectShowIds(bool needNotifyDataChange) {
    const auto group = entry();
    bool isAnyFree = false;
    for (int i = 0; group && i < group->SelectShowCount; ++i) {
        const int priceType = group->GetShowPriceTypeByIndex(i);
        // The same rule as for Free in the panel: type 0 or 1 with price 0. A style of type 2 with
        // price 0 isn't given away.
        if (group->GetShowPriceNumByIndex(i) != 0 || priceType < 0 || priceType > 1 || !IsOnOffer(i + 1)) continue;
        isAnyFree = true;
        addOwnedSelectShowId(i + 1, false, "");
    }
    // Announced if there is a free style at all, even if it was owned before.
    if (isAnyFree && needNotifyDataChange) NotifyDataChange();
}

// --- What they are worth --------------------------------------------------------------------------------------------

static int BeautyOf(TableRow<NTableFurniture> furniture) { return furniture ? furniture->Beauty : 0; }

std::vector<int> NFurnitureGroupData::OwnedFurnitureIds() const {
    std::vector<int> ids;
    const auto group = entry();
    // Two styles may share one piece of furniture; it is listed once, so its beauty isn't added
    // twice to the wealth.
    for (int style = 1; group && style <= group->SelectShowCount; ++style)
        if (const int id = FurnitureIdOf(style); id >= 1 && hasOwnedSelectShowId(style) && !Contains(ids, id))
            ids.push_back(id);
    return ids;
}

int NFurnitureGroupData::beautyValue() const {
    int beauty = 0;
    // The best owned style counts, not the one that stands there: owning 20 and 35 gives 35 either
    // way.
    for (const int id : OwnedFurnitureIds()) beauty = std::max(beauty, BeautyOf(NTableManager::GetFurnitureByID(id)));
    return beauty;
}

int NFurnitureGroupData::beautyValueDelta() const {
    // Can be negative: from 35 to 20 gives -15. A missing style on either side counts as 0.
    return BeautyOf(decoratedFurnitureEntry()) - BeautyOf(previousFurnitureEntry());
}

int NFurnitureGroupData::GetWealthValue() const {
    int wealth = 0;
    // The sum and not the best: 20 and 35 give 55.
    for (const int id : OwnedFurnitureIds()) wealth += BeautyOf(NTableManager::GetFurnitureByID(id));
    return wealth;
}

int NFurnitureGroupData::GetOwnedFurCount() const { return static_cast<int>(OwnedFurnitureIds().size()); }

int NFurnitureGroupData::GetTotalFurCount() const {
    int count = 0;
    const auto group = entry();
    // Counts filled columns whether or not the style is on offer now.
    for (int style = 1; group && style <= group->SelectShowCount; ++style) count += FurnitureIdOf(style) >= 1;
    return count;
}

// --- New styles, and such that take a while -------------------------------------------------------------------------

void NFurnitureGroupData::addNewFurnitureIndex(int index) {
    // exchange gives the old index, so setting the same one again announces nothing.
    if (std::exchange(m_newFurIndex, index) != index) NotifyDataChange();
}

bool NFurnitureGroupData::HasCountDownGetFurniture() const {
    // An entry may stay with a time of 0, so its presence alone doesn't mean that a countdown is
    // stored.
    return std::any_of(m_countDownGetIds.begin(), m_countDownGetIds.end(),
                       [](const auto& style) { return style.second >= 1; });
}

int NFurnitureGroupData::GetCountDownTimeForId(int selectShowId) const {
    // The time at which the wait ends, from which the tile subtracts the clock; -1 if there is
    // none or the style isn't on offer.
    return IsOnOffer(selectShowId) ? m_countDownGetIds.Get(selectShowId, -1) : -1;
}

void NFurnitureGroupData::addCountDownGetIds(int selectShowId, int time) {
    // Doesn't touch a time that is already there and announces nothing; UpdateCountDownGetIds does
    // both.
    if (IsOnOffer(selectShowId) && !m_countDownGetIds.Has(selectShowId)) m_countDownGetIds.Set(selectShowId, time);
}

void NFurnitureGroupData::UpdateCountDownGetIds(int selectShowId, int time) {
    if (!IsOnOffer(selectShowId)) return;
    m_countDownGetIds.Set(selectShowId, time);
    NotifyDataChange();
}

void NFurnitureGroupData::RemoveCountDownFinishIndexId(int indexId) {
    // Nothing erased means that there was no such mark, and the user data needn't be told.
    if (std::erase(m_CountDownFinishIndexIds, indexId) == 0) return;
    if (const auto user = Houses().UserData()) user->RemoveCountDownFinishFurniture(FurnitureIdOf(indexId + 1));
    NotifyDataChange();
}

// Removes them one by one so that the user data hears of each. Every call erases the front entry,
// so the loop ends.
void NFurnitureGroupData::clearCountDownFinishIndexIds() {
    while (!m_CountDownFinishIndexIds.empty()) RemoveCountDownFinishIndexId(m_CountDownFinishIndexIds.front());
}
