#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "userdata/festival/NFestivalGiftData.h"

class NFurnitureGroupData;
class NRoomData;
struct BuyFurnitureGroupSuccess;
struct BuyFurnitureSuccess;

// While a festival runs, two pieces of furniture hide a present each day. Who buys one finds it.
class NFestivalGiftLogic : public NLogicBase {
    DESCRIBED(NFestivalGiftLogic, NLogicBase)

public:
    using GiftInfo = NFestivalGiftData::GiftInfo;
    using Rooms = std::vector<Found<NRoomData>>;

    // `isMain`: the second present, which isn't where the first one is.
    static int GetRoomWeight(const NRoomData& room);
    static int GetFurnitureGroupWeight(const NFurnitureGroupData& group, bool isMain);
    static int GetFurnitureWeight(int priceType, int price);

private:
    void registerEvents() override;

    // --- Today's presents
    bool UpdatePerSec();
    static bool IsFestivalHouseUnlocked(std::string_view festivalId);
    static bool RefreshFestivalGift();

    // --- Finding them
    void OnGroupBought(const BuyFurnitureGroupSuccess& event);
    void OnStyleBought(const BuyFurnitureSuccess& event);
    void TellFound(GiftInfo& gift, int style);
    void FestivalGiftReward(std::function<void()> callback, const std::string& slot);
    void OnRoomChangedByDeveloper();
    void Notify();
};
