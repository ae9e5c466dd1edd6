#pragma once

#include <functional>
#include <set>
#include <string>

#include "core/bus/NLogicBase.h"
#include "core/time/DateTime.h"

struct TryRateIt;

// Asks players who have just won whether they would rate the game: first at a certain level, then after updates, and
// again some time after a refusal. What they have answered stays on this device.
class NRatingLogic : public NLogicBase {
    DESCRIBED(NRatingLogic, NLogicBase)

public:
    static constexpr int INVALID_RATING_VERSION = -1, INVALID_RATED_VERSION = -1;

private:
    bool _isNewUser = true;                                // was never asked
    int _ratingVersion = INVALID_RATING_VERSION;           // the build in which he was asked last
    int _ratedVersion = INVALID_RATED_VERSION;             // the one that he has rated
    std::set<int> _ownedBuildNumbers;                      // that have run on this device
    DateTime _dontRateItTimestamp, _rateSuccessTimestamp;  // empty: never

    void registerEvents() override;
    void Load();
    void OwnBuild(int build);
    void OnTryRateIt(const TryRateIt& event);
    bool IsTimeToAsk() const;
    void Ask(const std::string& dialog, std::function<void()> onClose, std::function<void()> onFail = {});
    void Dump(const std::string& cmd);
};
