#pragma once

#include <memory>
#include <string>
#include <vector>

// A player in a rank list. Name and looks come after the list: whoever holds the row sees them then.
struct UIRankItemData {
    UIRankItemData(std::string uid, long long score, long long rank);

    std::string uid;
    long long score, rank;  // from 0 on; from 1 after `FixToSubRank`
    std::string userName = "......", fbName, avatarUrl;
    int stepLeft = -1;  // of the weekend challenge; -1: unknown, like the frame
    int iconId, frameId = -1;
    long long joinOrder = 0;  // in which players have entered the list
    bool boughtBattlePass = false;
    bool leadsTeam = false;  // among members of a team
};
using UIRankRow = std::shared_ptr<UIRankItemData>;

// A rank list of the servers as all screens show it: of the world, of a contest or a race.
struct UIRankData {
    static constexpr long long outRank = 1'000'001;  // the rank of an own row behind the list

    std::string rankId, rankSubId;                  // the list, and the group in which the player is
    long long selfRank = -1;                        // below 0: he has none
    long long rankOpenTime = 0, rankCloseTime = 0;  // seconds since 1970; 0: always
    std::vector<UIRankRow> rankList;

    long long GetRankScore(const std::string& uid) const;     // 0 for somebody else
    void FixToSubRank(const std::vector<std::string>& uids);  // only these are left, with ranks from 1 on
};
