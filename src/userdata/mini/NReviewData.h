#pragma once

#include "core/time/DateTime.h"
#include "events/framework/NBaseEventData.h"
#include "tables/NTableManager.h"

struct UserAchievement;

// The player's year in figures: some come from the server, the others from his save, and a keyword sums him up.
class NReviewData : public NBaseEventData {
    DESCRIBED(NReviewData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;
    bool Close() override;
    void ClearData();

    void InitRemoteData(const UserAchievement& figures);
    void GetLocalIfNeeded();  // stands in for what the server did not know
    void InitLocalData();
    std::optional<std::string> GetKeyWord() const;  // the same one throughout a run; none when none suits
    bool IsMatchKeyword(std::string_view conditionType, std::string_view conditionParam) const;
    std::string DumpKeywords() const;  // how it was chosen

    bool RemoteDataReady() const { return _remoteDataReady; }
    bool LocalDataReady() const { return _localDataReady; }
    int TotalCoin() const { return _totalCoin; }
    int TotalCombineBooster() const { return _totalCombineBooster; }
    DateTime FirstDate() const;
    int DecoratedRoomCount() const { return _decoratedRoomCount; }
    int UnlockMainRoomCount() const { return _unlockMainRoomCount; }
    int FestivalReserveCount() const { return _festivalReserveCount; }
    int FinishedLevel() const { return _finishedLevel; }
    bool IsHouse2Unlock() const { return _isHouse2Unlock; }
    bool IsInBrand() const { return _isInBrand; }
    int LogoId() const { return _logoId; }
    int FurnitureCount() const { return _furnitureCount; }
    bool IsPetRoomUnlock() const { return _isPetRoomUnlock; }
    std::string Keyword() const { return _keyword.value_or(""); }
    std::string CachePetName() const;
    std::string CacheUserName() const;

private:
    using Keywords = std::vector<TableRow<NTableKeyword>>;
    Keywords FirstMatches() const;  // of those that suit, the ones with the lowest ORDER
    TableRow<NTableKeyword> Choose(const Keywords& candidates) const;

    bool _remoteDataReady = false;
    bool _localDataReady = false;
    int _totalCoin = 0;
    int _totalCombineBooster = 0;
    std::optional<std::string> _firstDate;  // of play
    int _decoratedRoomCount = 0;
    int _unlockMainRoomCount = 0;
    int _festivalReserveCount = 0;  // rooms that stayed after their festival
    int _finishedLevel = 0;
    bool _isHouse2Unlock = false;
    bool _isInBrand = false;
    int _logoId = -1;  // of the team
    int _furnitureCount = 0;
    bool _isPetRoomUnlock = false;
    std::optional<std::string> _keyword;  // a text id
};
