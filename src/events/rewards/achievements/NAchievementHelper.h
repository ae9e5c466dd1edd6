#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/records/OrderedMap.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "tables/NTableManager.h"

class Image;

// What achievements count, and how far the player is. Progress is saved by key: the type's text and two parameters, as
// in "finish_house_3_". A row that lists several ids in its first parameter has a key for each.
class NAchievementHelper {
public:
    using Rows = std::vector<TableRow<NTableAchievement>>;

    static const OrderedMap<std::string, Rows>& ConvertIdToEntryDic();  // the rows that a key counts for
    static std::string ConvertAchievementType(std::string_view type, std::string_view param1, std::string_view param2);
    static EAchievementType GetTypeByStr(std::string_view text);  // None, and a line in the log, for an unknown one
    static int GetProgress(int achievementId);
    static bool IsEnable();  // switched on, and introduced to the player
    // What the player still needs for them: a room, which `textId` names with its house, or a level.
    static std::string LockTip(const std::string& textId);

    // Something has happened: it counts for all keys that it suits, as far as they are open to the player.
    static void Count(const AchievementAction& action);
    static bool IsOpen(TableRow<NTableAchievement> row);
    static std::string GetDesc(TableRow<NTableAchievement> row);
    static void ShowIcon(Image& image, TableRow<NTableAchievement> row);  // once its bundle is open

    // What the page shows.
    static std::vector<TableRow<NTableAchievementGroup>> GetAchievementGroupEntrys();
    static Rows GetAchievementEntrys(int groupId);
    static bool HasRewardOfGroup(int groupId);
    static TableRow<NTableCumulativeReward> GetCurrentChest();   // at which the score aims
    static TableRow<NTableCumulativeReward> GetPreviousChest();  // from which it comes; none at first, and in the end
};
