/*
 * Keeps what belongs to the player's festivals: packs bought, the currency multiplier, completed
 * rewards, the overtime end and the chosen sale bands. ToJson and FromJson are written by hand, so
 * a new field has to be added to both. The other methods work on these values, and those that
 * change a map directly call NotifyDataChange themselves.
 */
#include "userdata/festival/NFestivalData.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "tables/EventTables.h"
#include "userdata/queries/Festivals.h"

JsonNode NFestivalData::ToJson() const {
    JsonNode festivals = JsonNode::Array();
    // Maps are saved as lists of objects: festival A with pack 3 bought twice becomes an entry
    // with the id A, whose packages hold the id 3 with the count 2.
    for (const auto& [festival, packs] : _iapBuyCountInFestivals) {
        JsonNode packages = JsonNode::Array();
        for (const auto& [pack, count] : packs) {
            JsonNode package = JsonNode::Object();
            package.Add("id", pack);
            package.Add("count", count);
            packages.Add(std::move(package));
        }
        JsonNode entry = JsonNode::Object();
        entry.Add("id", festival);
        entry.Add("packages", std::move(packages));
        festivals.Add(std::move(entry));
    }
    JsonNode bands = JsonNode::Array();
    for (const auto& [festival, index] : _saleRankPackIndexMap) {
        JsonNode band = JsonNode::Object();
        band.Add("fesId", festival);
        band.Add("index", index);
        bands.Add(std::move(band));
    }

    JsonNode json = JsonNode::Object();
    // FromJson reads the key in this same spelling; changing it would lose the counts in existing
    // saves.
    json.Add("boutghCountInFestivals", std::move(festivals));
    json.Add("festivalId", _festivalId);
    json.Add("festivalCurrencyMultiple", saved::SimpleText(_festivalCurrencyMultiple));
    json.Add("isInitExcludeCompleteReward", _isInitExcludeCompleteReward);
    json.Add("currencyEnoughIds", saved::Write<FieldMark::Saved>(_currencyEnoughIds));
    json.Add("receiveCompleteRewardIds", saved::Write<FieldMark::Saved>(_receiveCompleteRewardIds));
    json.Add("overtimePackExpireTime", _overtimePackExpireTime);
    json.Add("saleRankPackIndexMap", std::move(bands));
    return json;
}

bool NFestivalData::FromJson(const JsonNode& json) {
    // Without any data the load succeeds, and the current values stay.
    if (!json) return true;
    _iapBuyCountInFestivals.Clear();
    const JsonNode& festivals = json["boutghCountInFestivals"];
    // A missing list is accepted if the save is an object, while a value of another kind makes the
    // load fail. Either way nothing after this is read.
    if (!festivals.IsArray()) return json.IsObject() && !festivals;  // old saves may have none
    for (const JsonNode& festival : festivals) {
        auto& packs = _iapBuyCountInFestivals[festival["id"].Text()];
        for (const JsonNode& package : festival["packages"])
            packs.Set(static_cast<int>(package["id"].Integer()), static_cast<int>(package["count"].Integer()));
    }
    if (json.Has("festivalId")) _festivalId = json["festivalId"].Text();
    // A save without a multiplier means the plain amount, whatever was set before.
    _festivalCurrencyMultiple = 1;
    bool isComplete = true;
    const JsonNode& multiple = json["festivalCurrencyMultiple"];
    if (multiple && !saved::ParseSimple(multiple.Text(), _festivalCurrencyMultiple)) {
        LogError("festivalCurrencyMultiple is no number: {0}", multiple.RawText());
        // The failure is only remembered, so the remaining fields are still loaded.
        isComplete = false;
    }
    _currencyEnoughIds.Clear();
    // Unlike &&, this runs the read even when an earlier one has failed.
    isComplete &= saved::Read<FieldMark::Saved>(_currencyEnoughIds, json["currencyEnoughIds"]);
    _receiveCompleteRewardIds.Clear();
    isComplete &= saved::Read<FieldMark::Saved>(_receiveCompleteRewardIds, json["receiveCompleteRewardIds"]);
    _isInitExcludeCompleteReward = json["isInitExcludeCompleteReward"].Bool();
    // The current time serves as the default, so a missing key leaves it unchanged.
    _overtimePackExpireTime = static_cast<int>(json["overtimePackExpireTime"].Integer(_overtimePackExpireTime));
    _saleRankPackIndexMap.Clear();
    // Entries without a festival or an index are left out and do not make the load fail.
    for (const JsonNode& band : json["saleRankPackIndexMap"])
        if (band.Has("fesId") && band.Has("index"))
            _saleRankPackIndexMap.Add(band["fesId"].Text(), static_cast<int>(band["index"].Integer()));
    return isComplete;
}

float NFestivalData::festivalCurrencyMultiple() const {
    const bool isCurrent = !_festivalId.empty() && _festivalId == NFestivalHelper::CurrentRunningFestival();
    // The saved multiplier counts only while its own festival runs or the house return event is
    // on; otherwise it is 1.
    const float own = isCurrent || NHouseReturnHelper::IsEventPlay() ? _festivalCurrencyMultiple : 1;
    const auto longer = NFestivalHelper::IsDuringFestivalOvertime()
                            ? NTableManager::GetFestivalByID(NFestivalHelper::LatestFestival())
                            : nullptr;
    // The larger one wins and they are not multiplied: 2 from the festival and 3 from overtime
    // give 3, not 6.
    return std::max(own, longer ? static_cast<float>(longer->OvertimeCurrencyMultiple) : 1);
}

DateTime NFestivalData::OvertimePackExpireTimeDt() const {
    return NTimeUtils::TimeStampToUtcDateTime(_overtimePackExpireTime);
}

void NFestivalData::ActivateOvertime(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    if (!festival) return;
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    // Overtime can still begin for some hours after the end: with OvertimeIapHours at 48, a call
    // 49 hours after it does nothing.
    if (now > NFestivalHelper::GetFestivalEndTime(festivalId).AddHours(festival->OvertimeIapHours)) return;
    // The days count from now and not from the end of the festival, and a later call replaces the
    // earlier time.
    Store(_overtimePackExpireTime, NTimeUtils::UtcDateTimeToTimeStamp(now.AddDays(festival->OvertimeDays)));
}

void NFestivalData::GiveIapFestivalGift(std::string_view festivalId, int packId) {
    // The first purchase creates the missing entries, with the count starting from zero.
    ++_iapBuyCountInFestivals[festivalId][packId];
    NotifyDataChange();
}

int NFestivalData::GetFestivalGiftGiveCount(std::string_view festivalId, int packId) const {
    // Find is used so that a mere question does not add an entry for the festival.
    const auto packs = _iapBuyCountInFestivals.Find(festivalId);
    return packs ? packs->Get(packId) : 0;
}

void NFestivalData::TryExcludeCompleteRewardFestivals() {
    // The check of all festivals is made once per save. It marks those that are already complete
    // as having received their reward.
    if (_isInitExcludeCompleteReward) return;
    SetIsInitExcludeCompleteReward(true);
    for (const auto& festival : NGameTableTools::GetFestivals())
        if (NFestivalHelper::CheckAllRoomFurGroupAndFurBuyComplete(festival->Id)) ReceiveCompleteReward(festival->Id);
    std::string ids;
    for (const std::string& id : _receiveCompleteRewardIds) ids += id + ",";
    LogInfo("TryExcludeCompleteRewardFestivals ReceiveCompleteRewardIds:{0}", ids);
}

void NFestivalData::RecordSaleRankPackFesIdAndIndex(std::string_view festivalId) {
    // The first band stays for the festival, even if the player pays more later.
    if (_saleRankPackIndexMap.Has(festivalId)) return;
    const float paid = NSalePackageHelper::GetSelectSinglePurchaseMaxMoney();
    const int band = NSalePackageHelper::TryGetFestivalRankPackIndexByMaxMoney(festivalId, paid);
    LogInfo("FestivalCurrency RecordSaleRankPackFesIdAndIndex payMaxMoney:{0} rankPackIndex:{1}", paid, band);
    // Without a band nothing is stored, so the next call tries again.
    if (band == -1) return;
    _saleRankPackIndexMap.Set(festivalId, band);
    NotifyDataChange();
}
