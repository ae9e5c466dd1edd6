#pragma once

#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "tables/NTableManager.h"

class NOwnedHousesData;
class NRoomData;

// One place of a room that can be furnished: whether it is, and in which of its up to four styles. Styles count from 1,
// their columns in the table and what is called an index from 0.
class NFurnitureGroupData {
public:
    static constexpr int INVALID_FURNITURE_GROUP_ID = -1, INVALID_SELECT_SHOW_ID = -1;
    NESTED_ENUM(State, locked, unlocked, decorated)  // it can't be bought yet, it can be, it was

    explicit NFurnitureGroupData(NRoomData& room, int groupId = INVALID_FURNITURE_GROUP_ID)
        : m_roomData(room), m_furnitureGroupId(groupId) {}
    NFurnitureGroupData(const NFurnitureGroupData&) = delete;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);

    NRoomData& roomData() const { return m_roomData; }
    int id() const { return m_furnitureGroupId; }
    TableRow<NTableFurnitureGroup> entry() const { return NTableManager::GetFurnitureGroupByID(m_furnitureGroupId); }

    // --- The place ----------------------------------------------------------------------------------------------
    bool owned() const;  // got as a whole, not bought in its room; it then counts as decorated
    bool locked() const { return m_state == State::locked && !owned(); }
    bool unlocked() const { return m_state == State::unlocked && !owned(); }
    bool decorated() const { return m_state == State::decorated || owned(); }
    bool visible() const;          // some are only shown once the player has them
    bool PreFurDecorated() const;  // so are all groups that must be furnished before
    bool iconShowing() const;      // it waits to be bought, or for its first style
    bool iconVisible() const;

    void unlock(bool needNotifyDataChange);
    void decorate(const std::string& slot);  // its price is paid

    // --- Its styles ---------------------------------------------------------------------------------------------
    std::vector<int> availableSelectShowIds() const;  // on offer now
    int selectShowId() const { return m_selectShowId; }
    bool selectShowIdInvalid() const { return m_selectShowId == INVALID_SELECT_SHOW_ID; }  // none was chosen yet
    bool hasOwnedSelectShowId(int selectShowId) const;
    int GetSelectShowIdByFurId(int furnitureId) const;  // -1: it is no style of this group
    bool ownedAFurniture() const;                       // one was given to the player

    // Their furniture; none for a style that is not on offer.
    TableRow<NTableFurniture> getDecoratedFurnitureEntry(int selectShowId) const;
    TableRow<NTableFurniture> decoratedFurnitureEntry() const;  // what stands there
    TableRow<NTableFurniture> previousFurnitureEntry() const;   // what stood there before the last choice

    void decorateWith(int selectShowId, bool isWatchingVideo, const std::string& slot);
    void addOwnedSelectShowId(int selectShowId, bool isWatchingVideo, const std::string& slot);
    void addFreeSelectShowIds(bool needNotifyDataChange);

    int beautyValue() const;       // of the best style that the player owns
    int beautyValueDelta() const;  // by the last choice
    int GetWealthValue() const;    // the beauty of all that he owns
    int GetOwnedFurCount() const;
    int GetTotalFurCount() const;

    // --- A style that was got without buying it, and not looked at yet ---------------------------------------------
    bool HasNewFurniture() const { return m_newFurIndex != -1; }
    int NewFurnitureIndex() const { return m_newFurIndex; }
    void addNewFurnitureIndex(int index);
    void clearNewFurnitureIndex() { addNewFurnitureIndex(-1); }

    // --- Styles that take a while: when each will be there, in stable local seconds ----------------------------------
    bool HasCountDownGetFurniture() const;
    const OrderedMap<int, int>& CountDownGetIdsDic() const { return m_countDownGetIds; }
    int GetCountDownTimeForId(int selectShowId) const;  // -1: it does not come by itself
    void addCountDownGetIds(int selectShowId, int time);
    void UpdateCountDownGetIds(int selectShowId, int time);
    bool HasCountDownFinishFurniture() const { return !m_CountDownFinishIndexIds.empty(); }
    void RemoveCountDownFinishIndexId(int indexId);
    void clearCountDownFinishIndexIds();

private:
    NRoomData& m_roomData;
    int m_furnitureGroupId;
    State m_state = State::locked;
    int m_selectShowId = INVALID_SELECT_SHOW_ID, m_previousSelectShowId = INVALID_SELECT_SHOW_ID;
    OrderedSet<int> m_ownedSelectShowIds;
    int m_newFurIndex = -1;
    OrderedMap<int, int> m_countDownGetIds;      // by style
    std::vector<int> m_CountDownFinishIndexIds;  // they are there, and the player is still to be told

    NOwnedHousesData& Houses() const;
    void NotifyDataChange() const;
    int FurnitureIdOf(int selectShowId) const;  // below 1: there is no such style
    bool IsOnOffer(int selectShowId) const;
    std::vector<int> OwnedFurnitureIds() const;
};
