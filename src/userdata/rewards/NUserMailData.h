#pragma once

#include "userdata/UserRecord.h"

// What the player has done with the mails of the server, the oldest first.
class NUserMailData : public UserRecord {
    DESCRIBED(NUserMailData, UserRecord)

public:
    using UserRecord::UserRecord;

    // Mails whose content was taken. Who removes one has deleted it on the server.
    const std::vector<std::string>& ConsumedIds() const { return _consumedIds; }
    void AddConsumeIds(const std::vector<std::string>& ids) { AddAll(_consumedIds, ids); }
    bool IsConsumedId(std::string_view id) const { return Contains(_consumedIds, id); }
    void RemoveConsumedId(std::string_view id);

    void AddReadIds(const std::vector<std::string>& ids) { AddAll(_readIds, ids); }
    bool IsReadId(std::string_view id) const { return Contains(_readIds, id); }

    // Energy received since the game day began
    int TodayReceivedEnergy() const { return _todayReceivedEnergy; }
    void SetTodayReceivedEnergy(int energy) { Store(_todayReceivedEnergy, energy); }
    int TodayReceivedBrandEnergy() const { return _todayReceivedBrandEnergy; }
    void SetTodayReceivedBrandEnergy(int energy) { Store(_todayReceivedBrandEnergy, energy); }
    void UpdateDate();  // a new game day

private:
    void AddAll(std::vector<std::string>& list, const std::vector<std::string>& ids) {
        for (const std::string& id : ids) AddOnce(list, id);
    }

    std::vector<std::string> _consumedIds;
    std::vector<std::string> _readIds;
    int _todayReceivedEnergy = 0;       // from friends
    int _todayReceivedBrandEnergy = 0;  // from the team
};
