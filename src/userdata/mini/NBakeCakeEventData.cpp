/*
 * Keeps the player's cakes in the event and exchanges complete sets of them for chests. Every cake
 * has a present count and an older one, and the difference tells what changed since the player
 * last looked. ReceiveCake and CostCake make that difference, and CheckNewCake levels it again.
 * GetExchangeCount tells how many sets are complete, and ExchangeCakeForChest relies on it before
 * it takes anything.
 */
#include "userdata/mini/NBakeCakeEventData.h"

#include <limits>

#include "core/text/StringUtils.h"
#include "engine/base/Log.h"
#include "tables/MiniEventTables.h"

CakeData::States CakeData::State() const {
    // Equal counts mean that nothing is left to show. A cake just received for the first time has
    // an OldCount of -1, so with a Count of 2 it is Increase.
    if (Count == OldCount) return Count < 1 ? States::Empty : States::Normal;
    return Count < OldCount ? States::Decrease : States::Increase;
}

JsonNode CakeData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("Id", Id);
    json.Add("Count", Count);
    json.Add("OldCount", OldCount);
    return json;
}

bool CakeData::FromJson(const JsonNode& json) {
    Id = json["Id"].Integer();
    Count = json["Count"].Integer();
    OldCount = json["OldCount"].Integer();
    return json.IsObject();
}

DESCRIBE(NBakeCakeEventData) {
    SAVED(_cakes);
    SAVED(_lastCakeId);
    SAVED(_haveBrandNew);
    SAVED(_lastEndId);
    SAVED(_chestCount);
    SAVED(_cakePool);
    SAVED(_levelPassNum);
    SAVED(_isShowStartDialog);
}

void NBakeCakeEventData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    _levelPassNum = _chestCount = _lastEndId = 0;
    // -1 stands for no cake, as it does after CheckNewCake.
    _lastCakeId = -1;
    _isShowStartDialog = false;
    _cakes.clear();
    NotifyDataChange();
}

void NBakeCakeEventData::PassLevel() {
    LogInfo("<BakeCake> Pass One Level!");
    // Only counts; unlike ReceiveCake, this does not mark the save.
    ++_levelPassNum;
}

void NBakeCakeEventData::ClearPassNum() {
    LogInfo("<BakeCake> LevelPassNum Cleared!");
    _levelPassNum = 0;
}

Found<CakeData> NBakeCakeEventData::FindCake(int cakeId) {
    const auto cake = std::find_if(_cakes.begin(), _cakes.end(), [&](const auto& cake) { return cake.Id == cakeId; });
    // Points into _cakes, so it is good only until a new cake is added or the list is cleared.
    return cake == _cakes.end() ? nullptr : &*cake;
}

Found<const CakeData> NBakeCakeEventData::GetCakeData(int cakeId) const {
    return const_cast<NBakeCakeEventData*>(this)->FindCake(cakeId);
}

int NBakeCakeEventData::GetCakeCount(int cakeId) const {
    const auto cake = GetCakeData(cakeId);
    // -1 means the player never received this cake, 0 that all of them are spent.
    return cake ? cake->Count : -1;
}

int NBakeCakeEventData::TotalCakeNum() const {
    int total = 0;
    for (const CakeData& cake : _cakes) total += cake.Count;
    return total;
}

void NBakeCakeEventData::ReceiveCake(int cakeId, int count) {
    _lastCakeId = cakeId;
    if (const auto cake = FindCake(cakeId)) {
        // OldCount is the count before the latest receipt, not before all unseen ones: from 2, two
        // receipts of one cake leave OldCount 3 and Count 4.
        cake->OldCount = cake->Count;
        cake->Count += count;
    } else {
        _haveBrandNew = true;
        // The OldCount of -1 differs from any real count, so the cake is new to IsHaveNew even
        // with a count of 0.
        _cakes.push_back({.Id = cakeId, .Count = count, .OldCount = -1});
    }
    NotifyDataChange();
}

int NBakeCakeEventData::CostCake(int cakeId, int count) {
    const auto cake = FindCake(cakeId);
    if (!cake) {
        LogError("[BakeCakeEventData] CostCake: cant find cake with Id:{0} - count:{1}", cakeId, count);
        return -1;
    }
    if (cake->Count < count) {
        LogError("[BakeCakeEventData] CostCake: not have enough cake:{0} - count:{1}", cakeId, cake->Count);
        return -1;
    }
    // OldCount stays, so a cake that was level before shows as Decrease. The save is not marked
    // here; ExchangeCakeForChest does that through Store.
    return cake->Count -= count;
}

int NBakeCakeEventData::GetExchangeCount(TableRow<NTableBakeCake> chest) const {
    int count = std::numeric_limits<int>::max();
    // The scarcest cake decides: counts of 4, 2 and 5 make 2 sets. A cake never received brings
    // the result to -1.
    for (const int cakeId : GameUtils::ParseStrList(chest->CakeGroup, ';'))
        count = std::min(count, GetCakeCount(cakeId));
    return count == std::numeric_limits<int>::max() ? -1 : count;  // a set without cakes is never complete
}

bool NBakeCakeEventData::ExchangeCakeForChest(TableRow<NTableBakeCake> chest, int count,
                                              const std::function<void(int cakeId, int left)>& callback) {
    // Checked for the whole set before anything is spent, so a set that lacks one cake costs
    // nothing. A count below 1 is refused first, since a negative one would add cakes.
    if (count < 1 || count > GetExchangeCount(chest)) return false;
    for (const int cakeId : GameUtils::ParseStrList(chest->CakeGroup, ';')) {
        const int left = CostCake(cakeId, count);
        // Called after each cake is spent but before _chestCount rises, so the callback still sees
        // the old number of chests.
        if (callback) callback(cakeId, left);
    }
    Store(_chestCount, _chestCount + count);
    return true;
}

bool NBakeCakeEventData::IsHaveNew(int cakeId) const {
    const auto cake = GetCakeData(cakeId);
    // Any difference counts, including a decrease through CostCake.
    return cake && cake->Count != cake->OldCount;
}

void NBakeCakeEventData::CheckNewCake() {
    for (CakeData& cake : _cakes) cake.OldCount = cake.Count;
    _lastCakeId = -1;
    _haveBrandNew = false;
    NotifyDataChange();
}

std::string NBakeCakeEventData::DumpCakeInfo() const {
    std::string text;
    for (const CakeData& cake : _cakes)
        text += Format("cake id:{0} ,count:{1} ,old count:{2}\n", cake.Id, cake.Count, cake.OldCount);
    return text;
}
