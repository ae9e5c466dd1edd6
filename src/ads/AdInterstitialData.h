#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "core/records/Serializer.h"

class NEraseRuntimeData;

// How often ads between levels come: so many levels and so much time lie between two, fewer when somebody has just
// come, has played a while, or is good at the game. Kept on this device.
class AdInterstitialData : public IJsonUserData {
    DESCRIBED(AdInterstitialData, IJsonUserData)

public:
    void Load();
    void OnLoginHome(bool isBackground);  // he has come, or has come back
    void OnEnterRoom();
    void OnStartLevel();
    void OnShowAd(const std::string& slot);
    void OnLeaveNewer();  // he has the level from which he counts no longer as new

    // Why none comes now, for developers; "" when one may. `play`: the level that is over; none for other places.
    using LevelPlay = std::shared_ptr<NEraseRuntimeData>;
    std::string WhyNot(const std::string& slot, const LevelPlay& play);

private:
    std::vector<int> _enterRoomIdList;
    int _loginTimestamp = 0;         // the last sign of life; local stable time, as all here
    int _levelAdPlayGameCount = 0;   // levels since the last ad after one
    int _loginPlayGameCount = 0;     // and since he came
    int _loginShowAdTotalCount = 0;  // ads since then
    OrderedMap<std::string, int> _showAdTimeMap;

    struct Pace {
        int seconds = 0, levels = 0;
    };
    Pace GetLevelConfigShowTimeCdAndPlayCount() const;
    int GetShowAdCountDown(const std::string& slot) const;
    std::string WhyNotAfterLevel(const std::string& slot, const LevelPlay& play) const;
    std::string WhyNotBetweenRooms();
    void RefreshLoginData(bool check);
    void ResetLevelRecord();
    void Save() const;
};
