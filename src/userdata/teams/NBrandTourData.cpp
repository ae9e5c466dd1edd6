/*
 * Keeps the player's scores in a team event and the details of its ranking. NewOpen starts both
 * afresh, AddScore changes the scores, and UpdateLastRankData notes a ranking that stays fixed
 * until ClearLastRankData.
 */
#include "userdata/teams/NBrandTourData.h"

#include "engine/base/Log.h"

DESCRIBE(NBrandTourData) {
    SAVED(_score);
    SAVED(_totalScore);
    SAVED(_lastCheckedScore);
    SAVED(_selfBrandRank);
    SAVED(_isFirstGame);
    SAVED(_procRewards);
    SAVED(_settlementId);
    SAVED(_rankCloseTime);
    SAVED(_rankPeriod);
    SAVED(_rankId);
    SAVED(_rankSubId);
    SAVED(_isSendBeginBi);
    SAVED(_isSendEndBi);
}

void NBrandTourData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    // ResetData does not report its changes itself; ClearLastRankData does so after it.
    ResetData();
    ClearLastRankData();
    LogInfo("<BrandTour> New Event Open! Id = `{0}', UniqueId = `{1}'!", args.EventId, args.UniqueId);
}

void NBrandTourData::ResetData() {
    _isFirstGame = true;
    _score = _totalScore = _lastCheckedScore = 0;
    _selfBrandRank = -1;
    _isSendBeginBi = _isSendEndBi = false;
    _procRewards.clear();
}

void NBrandTourData::AddScore(int score) {
    LogInfo("<BrandTour> Add Score {0}", score);
    // Neither score falls below 0, and each is limited on its own: with 30 and 50, adding -40
    // leaves 0 and 10.
    _score = std::max(_score + score, 0);
    _totalScore = std::max(_totalScore + score, 0);
    NotifyDataChange();
}

void NBrandTourData::ClearScore() {
    LogInfo("<BrandTour> Clear Scores.");
    // The total score is kept; only the current one starts again. A rank of -1 means none.
    _score = 0;
    _selfBrandRank = _lastSelfBrandRank = -1;
    NotifyDataChange();
}

bool NBrandTourData::UpdateLastRankData(std::string_view rankId, std::string_view period, long long stopTime,
                                        std::string_view rankSubId) {
    bool isNew = false;
    // Fills only what is still unknown, so a later call with other values cannot replace a noted
    // ranking. The result is true if at least one field was filled.
    const auto fill = [&](auto& field, const auto& value, bool isKnown) {
        if (isKnown) return;
        Store(field, value);
        isNew = true;
    };
    fill(_rankCloseTime, stopTime, _rankCloseTime >= 1);
    fill(_rankPeriod, period, !RankPeriod().empty());
    fill(_rankId, rankId, !RankId().empty());
    fill(_rankSubId, rankSubId, !RankSubId().empty());
    return isNew;
}

void NBrandTourData::ClearLastRankData() {
    // These are the values that UpdateLastRankData takes as unknown: a time below 1 and empty
    // texts. Without this step the next ranking would be ignored.
    _rankCloseTime = -1;
    _rankPeriod = _rankId = _rankSubId = "";
    _selfBrandRank = -1;
    NotifyDataChange();
}

void NBrandTourData::CompleteSettlement() {
    ClearLastRankData();
    _settlementId = -1;
}
