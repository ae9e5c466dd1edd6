#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/records/OrderedMap.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "tables/NTableManager.h"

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
};
