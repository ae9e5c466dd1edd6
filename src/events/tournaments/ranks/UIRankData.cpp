/*
 * Builds rank rows and cuts a list down to a group of players. The rows are shared, so the ranks
 * that FixToSubRank writes are seen by whoever holds the same row.
 */
#include "events/tournaments/ranks/UIRankData.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"

UIRankItemData::UIRankItemData(std::string uid, long long score, long long rank)
    : uid(std::move(uid)), score(score), rank(rank), iconId(NGameRuntime::UserData()->profileData().defalutIconId()) {}

long long UIRankData::GetRankScore(const std::string& uid) const {
    const auto row = std::ranges::find(rankList, uid, [](const UIRankRow& each) { return each->uid; });
    return row == rankList.end() ? 0 : (*row)->score;
}

void UIRankData::FixToSubRank(const std::vector<std::string>& uids) {
    selfRank = 0;
    std::erase_if(rankList, [&](const UIRankRow& row) { return !Contains(uids, row->uid); });
    // Equal ranks keep their order, and the loop below closes gaps: 4, 9, 9 become 1, 2, 3.
    std::ranges::stable_sort(rankList, {}, [](const UIRankRow& row) { return row->rank; });
    long long rank = 0;
    for (const UIRankRow& row : rankList) {
        row->rank = ++rank;
        if (row->uid == NGameRuntime::UserData()->GetUserId()) selfRank = rank;
    }
}
