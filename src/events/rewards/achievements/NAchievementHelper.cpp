#include "events/rewards/achievements/NAchievementHelper.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/RewardTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NAchievementData.h"

const OrderedMap<std::string, NAchievementHelper::Rows>& NAchievementHelper::ConvertIdToEntryDic() {
    static TableCache<OrderedMap<std::string, Rows>> rowsByKey;
    if (rowsByKey->IsEmpty())
        for (const auto& row : NTableManager::GetAchievement().entries())
            for (const std::string_view param : Split(row.GetTypeParamByIndex(0), ';'))
                (*rowsByKey)[ConvertAchievementType(row.Type, param, row.GetTypeParamByIndex(1))].push_back(row);
    return *rowsByKey;
}

std::string NAchievementHelper::ConvertAchievementType(std::string_view type, std::string_view param1,
                                                       std::string_view param2) {
    return Format("{0}_{1}_{2}", type, param1, param2);
}

EAchievementType NAchievementHelper::GetTypeByStr(std::string_view text) {
    // The words of the table, in the order of EAchievementType.
    static const EnumTexts words(
        "achievement types",
        "achievement_chain = 1, praise, challenge_level, level_success, level_success_zero, normal_constant_win, "
        "create_booster, create_booster_in_one_level, trigger_booster, combine_booster, collect_pet, login_days, "
        "collect_daily_quest, daily_activity_days, get_item, cost_item, watch_ads_video_success, send_energy, "
        "share_game, collect_furniture_group_count, collect_furniture_count, collect_room_count, save_festival_room, "
        "finish_house, beat_level, constant_win, monopoly_circles, tournament_rank_number, level_success_no_failed");
    if (const auto* word = words.Find(Replaced(std::string(text), " ", "")))
        return static_cast<EAchievementType>(word->value);
    LogError("unknown achievement type: {0}", text);
    return EAchievementType::None;
}

// Every achievement that the list names is done.
static bool AreAcommplished(std::string_view ids) {
    const auto achievements = GameUtils::ParseStrList(ids, ';');
    return std::all_of(achievements.begin(), achievements.end(), [](int id) {
        const auto row = NTableManager::GetAchievementByID(id);
        return row && NAchievementHelper::GetProgress(id) >= row->Count;
    });
}

int NAchievementHelper::GetProgress(int achievementId) {
    using enum EAchievementType;
    const auto row = NTableManager::GetAchievementByID(achievementId);
    if (!row) return 0;
    const auto& record = NGameRuntime::UserData()->achievementData();
    const std::string& param = row->GetTypeParamByIndex(0);
    const EAchievementType type = GetTypeByStr(row->Type);
    if (type == Achievement_Chain) return AreAcommplished(param) ? 1 : 0;
    if (type < Beat_Level || type > Tournament_Rank_Number)
        return record.GetProgress(ConvertAchievementType(row->Type, param, row->GetTypeParamByIndex(1)));

    // All that was counted for one of the events, whatever the second parameter.
    const auto events = Split(param, ';');
    int sum = 0;
    for (const auto& [key, rows] : ConvertIdToEntryDic()) {
        if (rows.front()->Type != row->Type) continue;
        const auto parts = Split(key, '_');
        if (Contains(events, parts[parts.size() - 2])) sum += record.GetProgress(key);
    }
    return sum;
}

bool NAchievementHelper::IsEnable() {
    return NGameRuntime::Feature()->IsAchievementOpen == 1 && NGameRuntime::UserData()->IsFeaturePoped("achievement");
}
