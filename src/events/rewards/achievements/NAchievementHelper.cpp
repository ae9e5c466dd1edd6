/*
 * Turns the achievement table into counters, and the counters into what the page shows. A row's
 * type and parameters form a text key, under which the user data keeps the progress. Count adds an
 * action to the keys that it suits, and GetProgress reads them back, except for chains, which it
 * works out from other achievements. IsOpen decides both what is counted and what is listed. The
 * group list and the reward check build on the list of rows, so they follow the same visibility.
 */
#include "events/rewards/achievements/NAchievementHelper.h"

#include <algorithm>
#include <map>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/ui/Image.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "tables/ShopTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NAchievementData.h"

// A row whose first parameter is a list gets one key for each value: get_item with "3;5" and "2"
// stands under get_item_3_2 and get_item_5_2. Rows with equal type and parameters share a key, and
// so one counter, and may differ in their Count.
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
    // An empty parameter still leaves its underscore: login_days without parameters becomes
    // "login_days__". The saved progress is found by this text, and KeysOf and GetProgress take it
    // apart again, so a change of the format affects all three.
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
    // The position of a word is cast to the enum, with the words starting at 1 because None is 0:
    // get_item is the 15th word and Get_Item has the value 15. A new type needs the same place in
    // both lists.
    if (const auto* word = words.Find(Replaced(std::string(text), " ", "")))
        return static_cast<EAchievementType>(word->value);
    LogError("unknown achievement type: {0}", text);
    return EAchievementType::None;
}

// Every achievement that the list names is done.
static bool AreAcommplished(std::string_view ids) {
    // An id without a row makes the whole list undone. GetProgress comes back here when a listed
    // achievement is itself a chain, so chains must not name each other in a circle, or the calls
    // would never end.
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
    // A chain yields 1 at most, so a Count above 1 could never be reached.
    if (type == Achievement_Chain) return AreAcommplished(param) ? 1 : 0;
    // The comparison relies on the order of the enum: Beat_Level, Constant_Win, Monopoly_Circles
    // and Tournament_Rank_Number must stay next to each other. The types outside this range read a
    // single counter.
    if (type < Beat_Level || type > Tournament_Rank_Number)
        return record.GetProgress(ConvertAchievementType(row->Type, param, row->GetTypeParamByIndex(1)));

    // All that was counted for one of the events, whatever the second parameter.
    const auto events = Split(param, ';');
    int sum = 0;
    for (const auto& [key, rows] : ConvertIdToEntryDic()) {
        if (rows.front()->Type != row->Type) continue;
        // The event is the last part but one: beat_level_7_3 splits into beat, level, 7 and 3,
        // which gives 7. This needs parameters without underscores. With "7;8" as the list, the
        // counters of beat_level_7_3 and beat_level_8_1 are both added.
        const auto parts = Split(key, '_');
        if (Contains(events, parts[parts.size() - 2])) sum += record.GetProgress(key);
    }
    return sum;
}

bool NAchievementHelper::IsEnable() {
    // Count looks at the first condition alone, so progress already gathers before the feature has
    // been presented to the player.
    return NGameRuntime::Feature()->IsAchievementOpen == 1 && NGameRuntime::UserData()->IsFeaturePoped("achievement");
}

std::string NAchievementHelper::LockTip(const std::string& textId) {
    const auto room = NTableManager::GetRoomByID(NGameTableTools::AchievementNeedUnlockRoomId());
    // With no room to wait for, or with that room unlocked, the tip names the opening level and
    // textId is not used. Otherwise textId receives the titles of the house and the room.
    if (!room || NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(room))
        return GameUtils::Localization("TID_CODE_LEVEL_CHEST_TARGET", NGameTableTools::AchievementOpenLevel());
    const auto house = NGameTableTools::FindHouseForRoom(room->Id);
    return GameUtils::Localization(textId, GameUtils::Localization(house ? house->Title : ""),
                                   GameUtils::Localization(room->Title));
}

// --- Counting -------------------------------------------------------------------------------------------------------

namespace {
// One of the keys, taken apart.
struct Key {
    std::string name, first, second;
    int bound = 0;  // the second as a number
    TableRow<NTableAchievement> row;
};
}  // namespace

static const std::vector<Key>& KeysOf(EAchievementType type) {
    static TableCache<std::map<EAchievementType, std::vector<Key>>> keys;
    if (keys->empty())
        for (const auto& [name, rows] : NAchievementHelper::ConvertIdToEntryDic()) {
            const auto& row = rows.front();
            // The key is cut by the known lengths of its parts and not at underscores, which a
            // parameter may contain. From get_item_5_2 the type and its underscore go first and
            // leave 5_2; the resize then removes the second parameter with its underscore and
            // leaves 5.
            Key key{name, name.substr(row->Type.size() + 1), row->GetTypeParamByIndex(1), 0, row};
            key.first.resize(key.first.size() - key.second.size() - 1);
            ParseNumber(key.second, key.bound);
            (*keys)[NAchievementHelper::GetTypeByStr(row->Type)].push_back(std::move(key));
        }
    // A type without rows gets an empty list here, so Count has nothing to do for it.
    return (*keys)[type];
}

static int AsNumber(const std::string& text) {
    int number = 0;
    ParseNumber(text, number);
    return number;
}

static bool Suits(const Key& key, const AchievementAction& action) {
    using enum EAchievementType;
    switch (action.type) {
        case Create_Booster_In_One_Level:  // so many or more
            return key.first == action.prama1 && AsNumber(action.prama2) >= key.bound;
        case Daily_Activity_Days:  // the points have passed it just now
            // The action brings the points after the change and then those before it. With a key
            // of 100, a step from 80 to 120 counts, and the next one from 120 to 140 does not.
            return AsNumber(action.prama1) >= AsNumber(key.first) && AsNumber(action.prama2) < AsNumber(key.first);
        case Tournament_Rank_Number:  // this place or a better one
            // A smaller number is a better place: with a bound of 3, place 2 suits and place 4
            // does not.
            return key.first == action.prama1 && AsNumber(action.prama2) <= key.bound;
        default:
            // An empty parameter in the key accepts whatever the action brings. One action can
            // thus add to several keys, a general one and a more specific one.
            return (key.first.empty() || key.first == action.prama1) &&
                   (key.second.empty() || key.second == action.prama2);
    }
}

void NAchievementHelper::Count(const AchievementAction& action) {
    if (NGameRuntime::Feature()->IsAchievementOpen != 1) return;
    // For a tournament rank the action's own count is ignored and each suitable result adds 1.
    const bool isOnce = action.type == EAchievementType::Tournament_Rank_Number;
    for (const Key& key : KeysOf(action.type))
        if (Suits(key, action) && IsOpen(key.row))
            NGameRuntime::UserData()->achievementData().AddProgress(key.name, isOnce ? 1 : action.count, action.notify);
}

// A video, festival or event that the tables don't have keeps the row shut, while an unknown
// config field or unlock type leaves it open.
static bool IsOpenAtLevel(TableRow<NTableAchievement> row, int level) {
    const std::string& param = row->UnlockTypeParam;
    if (row->UnlockType == "level") return level >= AsNumber(param);
    if (row->UnlockType == "new_feature") return NNewFeatureUtils::IsFeatureUnlocked(param);
    if (row->UnlockType == "ads_video") {
        const auto video = NTableManager::GetAdsVideoByID(param);
        const auto& user = *NGameRuntime::UserData();
        return video && level >= video->UnlockLevel && user.LoginDayCount() >= video->UnlockDay &&
               user.UserLocalLifeTime() >= video->UnlockTime;
    }
    if (row->UnlockType == "game_config") {
        // The parameter is the name of a config field, whose value in the current config row is
        // the level needed.
        const int column = NTableManager::GetGameConfig().ColumnOfField(param);
        return column < 0 || level >= AsNumber(NGameRuntime::GameConfig()->strCol[column]);
    }
    if (row->UnlockType == "festival") {
        const auto festival = NTableManager::GetFestivalByID(param);
        // The level alone is not enough: the festival must also be the one whose resources are
        // needed now, so this condition can lapse again.
        return festival && NFestivalHelper::GetRecentFestivalIdThatNeedResource() == param && level >= festival->Level;
    }
    if (row->UnlockType != "event") return true;
    const auto events = GameUtils::ParseStrList(param, ';');
    // One event of the list whose level is reached is enough.
    return std::ranges::any_of(events, [level](int id) {
        const auto event = NTableManager::GetEventByID(id);
        return event && level >= event->Level;
    });
}

bool NAchievementHelper::IsOpen(TableRow<NTableAchievement> row) {
    // A row whose target is reached stays open even when its unlock condition no longer holds, for
    // example after a festival. Otherwise it would drop out of the list, and its reward with it.
    return IsOpenAtLevel(row, NGameRuntime::UserData()->GetLevel()) || GetProgress(row->Id) >= row->Count;
}

// --- What the page shows --------------------------------------------------------------------------------------------

std::string NAchievementHelper::GetDesc(TableRow<NTableAchievement> row) {
    using enum EAchievementType;
    const std::string& first = row->GetTypeParamByIndex(0);
    // The texts differ in the number they name. Most take the target Count, but a winning streak
    // takes its first parameter, and boosters in one level take the second.
    switch (GetTypeByStr(row->Type)) {
        case Normal_Constant_Win:
            return GameUtils::Localization(row->Desc, first);
        case Create_Booster_In_One_Level:
            return GameUtils::Localization(row->Desc, row->GetTypeParamByIndex(1));
        case Daily_Activity_Days:
            return GameUtils::Localization(row->Desc, row->Count, first);
        case Save_Festival_Room: {
            const auto room = NTableManager::GetRoomByID(AsNumber(first));
            // Without a row for the room, the bare id stands in for its title.
            return GameUtils::Localization(row->Desc, room ? GameUtils::Localization(room->Title) : first);
        }
        case Finish_House: {
            const auto house = NTableManager::GetHouseByID(AsNumber(first));
            return GameUtils::Localization(row->Desc, house ? GameUtils::Localization(house->Title) : first);
        }
        default:
            return GameUtils::Localization(row->Desc, row->Count);
    }
}

void NAchievementHelper::ShowIcon(Image& image, TableRow<NTableAchievement> row) {
    const std::string path = Format("{0}/{1}", NGameConfig::ACHIEVEMENT_RES_PATH, row->Icon);
    // Tries to load the icon and tells whether that worked, even if the image is gone by then, so
    // no further loading starts for it. The callbacks below may run after this method has
    // returned, hence the copies of target and path and the check of target.
    const auto show = [target = Ref<Image>(&image), path] {
        const auto icon = NResourceManagerEx::LoadImageOrRaw(path);
        if (icon && target) target->SetSprite(icon);
        return icon;
    };
    if (show()) return;
    // Who has never logged in takes them from the package.
    const std::vector<std::string> bundle{NGameConfig::ACHIEVEMENT_BUNDLE_NAME};
    // The second try follows an ordinary preload of the bundle, and only if that fails too is the
    // load from the package forced, with a last try after it.
    NResourceManagerEx::Instance().PreloadResourcesForAssetNames(bundle, [show, bundle] {
        if (!show()) NResourceManagerEx::Instance().ForcePreloadPackageResources(bundle, [show] { show(); });
    });
}

NAchievementHelper::Rows NAchievementHelper::GetAchievementEntrys(int groupId) {
    const auto& record = NGameRuntime::UserData()->achievementData();
    Rows rows;
    for (const auto& row : NTableManager::GetAchievement().entries()) {
        if (row.Group != groupId || !IsOpen(row)) continue;
        // A hidden achievement appears once it is accomplished.
        const bool isHidden = row.IsHide == 1 && !record.IsAchievementAcommplished(row.Id);
        // A series unfolds step by step: a row with a predecessor waits until that one's reward is
        // claimed, not merely reached. Claimed rows are not removed here.
        const bool isNext = row.PreAchievementId <= 0 || record.IsAchievementClaimed(row.PreAchievementId);
        if (!isHidden && isNext) rows.push_back(row);
    }
    // The sort is stable, so rows of equal Order keep the order of the table.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->Order; });
    return rows;
}

std::vector<TableRow<NTableAchievementGroup>> NAchievementHelper::GetAchievementGroupEntrys() {
    std::vector<TableRow<NTableAchievementGroup>> groups;
    for (const auto& group : NTableManager::GetAchievementGroup().entries())
        if (!GetAchievementEntrys(group.Id).empty()) groups.push_back(group);
    std::ranges::stable_sort(groups, {}, [](const auto& group) { return group->Order; });
    return groups;
}

bool NAchievementHelper::HasRewardOfGroup(int groupId) {
    const auto& record = NGameRuntime::UserData()->achievementData();
    // Only listed rows are asked. One that is reached but waits for its predecessor to be claimed
    // does not count yet.
    return std::ranges::any_of(GetAchievementEntrys(groupId), [&](const auto& row) {
        return record.IsAchievementAcommplished(row->Id) && !record.IsAchievementClaimed(row->Id);
    });
}

// The first chest not yet opened, in the order of the table helper. When all are opened it is the
// last one, so the bar still has a chest to show, and null comes back only when there are no
// chests.
TableRow<NTableCumulativeReward> NAchievementHelper::GetCurrentChest() {
    const auto chests = NGameTableTools::GetAchievementChestItems();
    for (const auto& chest : chests)
        if (!NGameRuntime::UserData()->achievementData().IsChestOpened(chest->Id)) return chest;
    return chests.empty() ? nullptr : chests.back();
}

TableRow<NTableCumulativeReward> NAchievementHelper::GetPreviousChest() {
    const auto& record = NGameRuntime::UserData()->achievementData();
    const auto chests = NGameTableTools::GetAchievementChestItems();
    TableRow<NTableCumulativeReward> previous;
    for (const auto& chest : chests)
        if (record.IsChestOpened(chest->Id)) previous = chest;
    // Null when no chest is opened, and also when the last one is. Of three chests with the first
    // opened, this gives the first and GetCurrentChest the second; with all opened,
    // GetCurrentChest stays at the third, and null here avoids naming the same chest twice.
    return !chests.empty() && previous == chests.back() ? nullptr : previous;
}
