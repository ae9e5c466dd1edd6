/*
 * Lists the figures of the year and saves them through the serializer, with the base's share added
 * by ToBaseJson and read by FromBaseJson.
 */
#include "userdata/NReviewData.h"

DESCRIBE(NReviewData) {
    SAVED(_remoteDataReady);
    SAVED(_localDataReady);
    SAVED(_totalCoin);
    SAVED(_totalCombineBooster);
    SAVED(_firstDate);
    SAVED(_decoratedRoomCount);
    SAVED(_unlockMainRoomCount);
    SAVED(_festivalReserveCount);
    SAVED(_finishedLevel);
    SAVED(_isHouse2Unlock);
    SAVED(_isInBrand);
    SAVED(_logoId);
    SAVED(_furnitureCount);
    SAVED(_isPetRoomUnlock);
    SAVED(_keyword);
}

// The ids of the run are not kept: the event opens it anew.
JsonNode NReviewData::ToJson() const {
    JsonNode json = NUserDataSerializer<NReviewData>().ToJson(*this);
    ToBaseJson(json);
    return json;
}

bool NReviewData::FromJson(const JsonNode& json) {
    FromBaseJson(json);
    // The result speaks for the review's own members; the base call above has no part in it.
    return NUserDataSerializer<NReviewData>().FromJson(*this, json);
}
