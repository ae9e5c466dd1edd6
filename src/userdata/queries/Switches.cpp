/*
 * Answers whether features are on, mostly by comparing switches in the feature row with fixed
 * values, and looks up single facts about help pages, ads, chests, recharge offers and friend
 * rooms. The conditions of a tag are cached; the other answers are worked out on each call, so
 * they follow the current configuration.
 */
#include "userdata/queries/Switches.h"

#include <algorithm>
#include <unordered_map>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "engine/ui/Image.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/M3Tables.h"
#include "tables/MainTables.h"
#include "tables/PlayerTables.h"
#include "tables/ShopTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NMonthlySignInData.h"

bool NGameTableTools::HasMonthlySignIn() {
    return NGameRuntime::Feature()->IsMonthly == 1 && !NGameRuntime::UserData()->monthlySignInData().isClose();
}

// One field decides between this and the next two, so at most one of the three is true, and none
// for other values.
bool NGameTableTools::HasSevenDaysReward() { return NGameRuntime::Feature()->NewPlayerActivityMode == 1; }
bool NGameTableTools::HasEightDaysTask() { return NGameRuntime::Feature()->NewPlayerActivityMode == 2; }
bool NGameTableTools::HasEightDaysReward() { return NGameRuntime::Feature()->NewPlayerActivityMode == 3; }

bool NGameTableTools::ShouldForbiddenGemPreviewFTE() {
    // Group 10 gets true even while IsBeautyOn is set.
    return NGameRuntime::CurrentABTestGroup() == 10 || NGameRuntime::Feature()->IsBeautyOn == 0;
}

bool NGameTableTools::UseDescendingIAP() { return NGameRuntime::Feature()->UseDescending == 1; }
bool NGameTableTools::IsEnergyPlaneSupport() { return NGameRuntime::Feature()->IsExtraPlaneOpen == 1; }
bool NGameTableTools::TurnGemMode() { return NGameRuntime::Feature()->IsLevelAccountMode == 1; }

TableRow<NTableM3Help> NGameTableTools::GetHelpEntry(std::string_view groupName) {
    // A group may have several rows; the first one in the table stands for it.
    for (const auto& page : NTableManager::GetM3Help().entries())
        if (page.Group == groupName) return page;
    return {};
}

int NGameTableTools::MinAdLevel() {
    // The configured level, at most 999, is only the start: with 30 and videos that unlock at 25
    // and 40, the result is 25. Without videos the start remains.
    int level = std::min(NGameRuntime::GameConfig()->ShowAdLevel, 999);
    for (const auto& video : NTableManager::GetAdsVideo().entries()) level = std::min(level, video.UnlockLevel);
    return level;
}

const std::vector<TableRow<NTableTagCondition>>& NGameTableTools::FindCondsForTag(std::string_view tag) {
    static TableCache<std::unordered_map<std::string, std::vector<TableRow<NTableTagCondition>>>> conditions;
    // Scans the table once per tag. A tag without rows is remembered as an empty list, and the
    // returned reference survives further insertions, because an unordered_map does not move its
    // values.
    const auto [found, isNew] = conditions->try_emplace(std::string(tag));
    if (isNew)
        for (const auto& row : NTableManager::GetTagCondition().entries())
            if (row.TagId == tag) found->second.push_back(row);
    return found->second;
}

static void Show(const std::string& picture, Image& image, bool setNative) {
    // Both sprites are set so that no override of an earlier picture remains. The size comes last,
    // when the new picture is in place.
    image.SetSprite(picture);
    image.SetOverrideSprite(picture);
    if (setNative) image.SetNativeSize();
}

// An unknown chest leaves the image as it was.
void NGameTableTools::ShowCloseChest(int chestId, Image& image, bool setNative) {
    if (const auto chest = NTableManager::GetChestByID(chestId)) Show(chest->IconClose, image, setNative);
}

void NGameTableTools::ShowOpenChest(int chestId, Image& image, bool setNative) {
    if (const auto chest = NTableManager::GetChestByID(chestId)) Show(chest->IconOpen, image, setNative);
}

void NGameTableTools::ShowChest(int chestId, Image& image, bool isOpen) {
    isOpen ? ShowOpenChest(chestId, image, false) : ShowCloseChest(chestId, image, false);
}

std::string NGameTableTools::GetChestAnimation(int chestId) {
    const auto chest = NTableManager::GetChestByID(chestId);
    return chest ? chest->IconAnimation : "";
}

int NGameTableTools::GetMinShowLevelForTotalRecharge() {
    const auto offers = NTableManager::GetTotalRecharge().entries();
    const auto lowest = std::min_element(offers.begin(), offers.end(),
                                         [](const auto& a, const auto& b) { return a.ShowLevel < b.ShowLevel; });
    // An empty table gives end(), which must not be read.
    return lowest == offers.end() ? -1 : lowest->ShowLevel;
}

// "1,3;5,5" are the groups 1, 2, 3 and 5.
std::vector<int> NGameTableTools::GetShowFriendRoomGroupList() {
    std::vector<int> groups;
    const std::string& ranges = NGameRuntime::GameConfig()->FriendRoomGroup;
    if (GameUtils::IsConfigStringNull(ranges)) return groups;
    for (const std::string_view range : Split(ranges, ';')) {
        const auto ends = Split(range, ',');
        int from, to;
        // A range that is not exactly two numbers is skipped and the others still count:
        // "1,3;x;5,5" gives 1, 2, 3 and 5.
        if (ends.size() != 2 || !ParseLooseNumber(ends[0], from) || !ParseLooseNumber(ends[1], to)) continue;
        // Overlaps are added once, so "1,3;2,4" gives 1, 2, 3 and 4. A reversed range such as
        // "5,3" adds nothing.
        for (int group = from; group <= to; ++group)
            if (!Contains(groups, group)) groups.push_back(group);
    }
    return groups;
}

bool NGameTableTools::IsShowFriendRoomByGroupId(int groupId) {
    // Parses the setting on each call; keep the list from GetShowFriendRoomGroupList when asking
    // for many groups.
    const auto groups = GetShowFriendRoomGroupList();
    return Contains(groups, groupId);
}
