/*
 * Answers questions about the battle pass by joining the player's record with the tables. The ids
 * in EventData lead to the rows of his season, and his level is worked out from his score each
 * time, so it can't drift from the points. Claims, packs and times build on those two steps.
 * Results aren't kept between calls, and a missing row gives a neutral answer such as 0, false, an
 * empty text or Level mode.
 */
#include "events/battlepass/NBattlePassHelper.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "events/framework/NActivityHelper.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/framework/NCalenderData.h"

using Helper = NBattlePassHelper;

// The season -----------------------------------------------------------------------------------------------------

NBattlePassData& Helper::EventData() { return NGameRuntime::UserData()->battlePassData(); }
bool Helper::IsActivityOpen() { return EventData().state() == NBattlePassData::State::OPEN; }

static bool HasPrivilege() { return NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass); }
// The privilege counts even while the feature is switched off for others.
bool Helper::IsBattlePassSupport() { return HasPrivilege() || NGameRuntime::Feature()->IsBattlePassOpen == 1; }

TableRow<NTableBattlePass> Helper::GetBattlePassEntry() {
    return NTableManager::GetBattlePassByID(EventData().battlePassId());
}
TableRow<NTableEvent> Helper::GetBattlePassEvtEntry() { return NTableManager::GetEventByID(EventData().eventId()); }

// The player's own goes first, then one that runs: the next one may be announced already.
TableRow<NTableEvent> Helper::GetCurBattlePassEvtEntry() {
    if (IsActivityOpen()) return GetBattlePassEvtEntry();
    // -1 means that none runs; only then is an announced one asked for.
    const int running = NActivityHelper::GetRunningActivitiesWithTag(ActivityTag);
    return NTableManager::GetEventByID(running != -1 ? running
                                                     : NActivityHelper::GetPreNoticingActivityWithTag(ActivityTag));
}

std::string Helper::GetCurBattlePassBundleName() {
    const auto event = GetCurBattlePassEvtEntry();
    // The tables may hold a text that stands for no value, so a test for an empty name alone
    // wouldn't do.
    return event && !GameUtils::IsConfigStringNull(event->ResName) ? event->ResName : "";
}

Ref<NGameDialogBase> Helper::PushDialog(const std::string& name) {
    return NUIManager::Instance()->PushDialog(name, {}, false, GetCurBattlePassBundleName());
}

TableRow<NTableIapStore> Helper::GetBattlePassIapEntry() {
    const auto pass = GetBattlePassEntry();
    return pass ? NTableManager::GetIapStoreByID(pass->IapId) : nullptr;
}

BattlePassMode Helper::GetBattlePassMode() {
    const auto pass = GetBattlePassEntry();
    BattlePassMode mode;
    // `mode` has no value until ParseEnum succeeds, so it may be read only after that. No pass, or
    // a text that isn't a mode, gives Level.
    return pass && ParseEnum(pass->Mode, mode) ? mode : BattlePassMode::Level;
}

BattlePassType Helper::GetBattlePassType(int battlePassId) {
    static constexpr std::pair<std::string_view, BattlePassType> types[] = {
        {"battle_pass", BattlePassType::kecheng},
        {"battle_pass_plane", BattlePassType::Plane},
        {"battle_pass_christmas", BattlePassType::Christmas},
        {"battle_pass_valentine_2021", BattlePassType::Valentine2021},
        {"battle_pass_vr_2021", BattlePassType::VR},
        {"battle_pass_music_2021", BattlePassType::Music2021},
        {"battle_pass_magic_2021", BattlePassType::Magic2021},
        {"battle_pass_shallow_2021", BattlePassType::Shallow2021},
        {"battle_pass_forest_2021", BattlePassType::Forest2021},
        {"battle_pass_movie_2021", BattlePassType::Movie_2021},
        {"battle_pass_westward_2021", BattlePassType::Westward_2021},
        {"battle_pass_ski_2021", BattlePassType::Ski_2021},
        {"battle_pass_valentine_2022", BattlePassType::Valentine_2022},
        {"battle_pass_technology_2022", BattlePassType::Technology_2022},
        {"battle_pass_music_2022", BattlePassType::Music_2022},
        {"battle_pass_magic_2022", BattlePassType::Magic_2022},
    };
    // Event rows hold the id of their pass as text, so pass 7 is looked for as "7". The first row
    // that fits decides by its bundle: "battle_pass_vr_2021" gives VR, and a bundle that isn't
    // listed gives None.
    const std::string parameter = NumberText(battlePassId);
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (event.Type != ActivityTag || event.EventParam != parameter) continue;
        for (const auto& [bundle, type] : types)
            if (bundle == event.ResName) return type;
        break;
    }
    return BattlePassType::None;
}

bool Helper::GoldenNameOpen() {
    const auto pass = GetBattlePassEntry();
    return pass && pass->GoldName == 1 && IsActivityOpen() && IsBattlePassSupport();
}

bool Helper::IsHaveExtraEnergyPlane(TableRow<NTableBattlePass> entry) {
    return entry && entry->EnergyMissileAddNum > 0;
}

int Helper::GetBattlePassEnergyAddSum() {
    const auto pass = GetBattlePassEntry();
    return pass ? pass->EnergyAddNum : 0;
}

// Its levels -----------------------------------------------------------------------------------------------------

std::vector<Helper::Level> Helper::GetBattleLevelEntries(int battlePassId) {
    // Keeps the order of the table; whoever needs them by level must sort them or rely on that
    // order.
    std::vector<Level> levels;
    for (const auto& level : NTableManager::GetBattlePassLevel().entries())
        if (level.BattlePassId == battlePassId) levels.emplace_back(level);
    return levels;
}

Helper::Level Helper::GetBattlePassLevelEntry(int battlePassId, int rewardLevel) {
    for (const auto& level : NTableManager::GetBattlePassLevel().entries())
        if (level.BattlePassId == battlePassId && level.Level == rewardLevel) return level;
    return {};
}

static std::vector<Helper::Level> Levels() { return Helper::GetBattleLevelEntries(Helper::EventData().battlePassId()); }

int Helper::GetLevelByScore(int score) {
    // Without a pass there are no levels to count through, and the last line would give the
    // highest level of pass 1.
    if (score < 1 || !GetBattlePassEntry()) return 0;
    auto levels = Levels();
    std::ranges::sort(levels, {}, [](const Level& level) { return level->Level; });
    // Each level takes its cost from the score, and the first one that can't be paid isn't
    // reached. With costs 10, 20 and 30, a score of 25 leaves 15, then -5: level 1. A score of 30
    // leaves 20, 0, then -30: level 2. Levels must be numbered without gaps, as the one before is
    // taken to be one less.
    for (const Level& level : levels) {
        score -= level->Credit;
        if (score < 0) return level->Level - 1;
    }
    return GetBattlePassMaxLevel();
}

int Helper::GetBattlePassMaxLevel() {
    auto pass = GetBattlePassEntry();
    // Before his first season the player gets the length of pass 1, so IsReachedMaxLevel doesn't
    // compare his level 0 with 0.
    if (!pass) pass = NTableManager::GetBattlePassByID(1);
    int max = 0;
    if (pass)
        for (const Level& level : GetBattleLevelEntries(pass->Id)) max = std::max(max, level->Level);
    return max;
}

// The counterpart of GetLevelByScore: with costs 10, 20 and 30, level 2 begins at 30. It stops at
// the first higher level and so relies on rows in rising order.
int Helper::GetScoreByLevel(int level) {
    int score = 0;
    for (const Level& entry : Levels()) {
        if (entry->Level > level) break;
        score += entry->Credit;
    }
    return score;
}

int Helper::GetScoreOnThisLevel(int level) {
    const Level entry = GetBattlePassLevelEntry(EventData().battlePassId(), level);
    return entry ? entry->Credit : 0;
}

bool Helper::IsReachedMaxLevel() { return GetLevelByScore(EventData().score()) >= GetBattlePassMaxLevel(); }
bool Helper::CheckIsLevelUp(int oldScore, int newScore) {
    // Compares levels, not points: with costs 10 and 20, going from 12 to 25 stays at level 1,
    // while 25 to 30 reaches level 2.
    return GetLevelByScore(oldScore) != GetLevelByScore(newScore);
}

bool Helper::IsBigRewardLevel(int level) {
    const Level entry = GetBattlePassLevelEntry(EventData().battlePassId(), level);
    return entry && entry->IsPaidChestBig == 1;
}

// Looks strictly after `thisLevel` and relies on rows in rising order to find the nearest. When no
// great reward is left it gives the highest level, so the track still has one to show; 0 if there
// are no levels.
int Helper::GetNextLevelWithSpecialReward(int thisLevel) {
    int last = 0;
    for (const Level& level : Levels()) {
        if (level->Level > thisLevel && level->IsPaidChestShow == 1) return level->Level;
        last = std::max(last, level->Level);
    }
    return last;
}

int Helper::GetChestId(const Level& level, bool isFree) {
    return !level ? 0 : isFree ? level->ChestFreeId : level->ChestPaidId;
}

// At level 0 there is nothing for holders of the pass.
bool Helper::CanClaim(int level, bool isFree) {
    // Doesn't ask whether the level is reached. GetRewardsNotClaimed sees to that with the range
    // of its loop; other callers must do it themselves.
    const NBattlePassData& data = EventData();
    return (isFree || (level > 0 && data.isBoughtCredit())) && !data.IsRewardClaimed(level, isFree);
}

bool Helper::HasRewardNotClaimed() { return !GetRewardsNotClaimed().empty(); }

std::vector<int> Helper::GetRewardsNotClaimed() {
    std::vector<int> levels;
    if (!GetBattlePassEntry()) return levels;
    const int reached = GetLevelByScore(EventData().score());
    // Starts at 0, which has a free reward. A level is listed once even if both of its rewards
    // wait: at level 2 without the pass, with only level 0 claimed, the result is 1 and 2.
    for (int level = 0; level <= reached; ++level)
        if (CanClaim(level, true) || CanClaim(level, false)) levels.push_back(level);
    return levels;
}

bool Helper::IsFirstCanClaimReward(int level) {
    const NBattlePassData& data = EventData();
    // Level 0 has nothing before it, so its own reward is asked about. For level 3 the free
    // rewards of 0, 1 and 2 must be claimed; level 3 itself isn't looked at.
    if (level == 0) return !data.IsRewardClaimed(0, true);
    for (int before = 0; before < level; ++before)
        if (!data.IsRewardClaimed(before, true)) return false;
    return true;
}

// Times ----------------------------------------------------------------------------------------------------------

int Helper::ActivityCountDown() {
    // The player's own season is asked for by its id; otherwise the tag is all there is to go by.
    return IsActivityOpen() ? NActivityHelper::GetActivityEndCountdown(EventData().eventId())
                            : NActivityHelper::GetActivityEndCountdown(ActivityTag);
}

int Helper::GetEndTime() {
    const auto event = NGameRuntime::UserData()->calenderData().GetRunningEvent(EventData().eventId());
    return IsActivityOpen() && event ? event->endTime : -1;
}

bool Helper::IsAnyBattlePassPrenoticing() { return NActivityHelper::IsActivityPreNoticing(ActivityTag); }

int Helper::BattlePassPrenoticeCountdown() {
    return IsAnyBattlePassPrenoticing() ? NActivityHelper::GetActivityStartCountdown(ActivityTag) : 0;
}

// Its art and its dialog -----------------------------------------------------------------------------------------

// Its rewards show avatars.
template <class Condition>
static bool OfBothBundles(std::string_view bundleName, Condition condition) {
    // Both bundles must meet the condition. IsNeedDownloadResource negates that, so it is true as
    // soon as one of them isn't downloaded.
    return condition(NResourceManagerEx::CheckAssetLatestStatus(bundleName)) &&
           condition(NResourceManagerEx::CheckAssetLatestStatus("avatar"));
}

bool Helper::IsResourceReady(std::string_view bundleName) {
    // No name means no art to wait for, and then the avatars aren't asked about either.
    return bundleName.empty() || OfBothBundles(bundleName, HasArrived);
}

bool Helper::IsNeedDownloadResource(std::string_view bundleName) { return !OfBothBundles(bundleName, IsDownloaded); }

Ref<NGameDialogBase> Helper::ShowBattleBassMainDialog(std::string bundleName) {
    if (bundleName.empty()) bundleName = GetCurBattlePassBundleName();
    const bool hasQuests = GetBattlePassMode() == BattlePassMode::Quest;
    return NUIManager::Instance()->PushDialogIfNotExist(
        hasQuests ? "Main_Battle_Pass_Quest_Dialog" : "Main_Battle_Pass_Dialog", bundleName);
}

// Its packs ------------------------------------------------------------------------------------------------------

int Helper::GetPackIapId(BattlePassPackType type) {
    const auto pass = GetBattlePassEntry();
    // Only Point is told apart: other types, None included, give the id of the pack with the pass.
    return !pass ? 0 : type == BattlePassPackType::Point ? pass->IapPointPck : pass->IapBattlepassPck;
}

BattlePassPackType Helper::GetPackTypeByIapId(int iapId) {
    const auto pass = GetBattlePassEntry();
    if (pass && iapId == pass->IapPointPck) return BattlePassPackType::Point;
    return pass && iapId == pass->IapBattlepassPck ? BattlePassPackType::BattlePass : BattlePassPackType::None;
}

bool Helper::IsPackBought(BattlePassPackType type) {
    return Contains(EventData().boughtPack(), static_cast<int>(type));
}

bool Helper::CanUsePoints() { return !IsPackBought(BattlePassPackType::Point) && !IsReachedMaxLevel(); }

int Helper::GetBattlePassPackRemainTime() {
    const auto pass = GetBattlePassEntry();
    if (!pass) return 0;
    // The sale lasts a number of days from its start, but no longer than the season: with two days
    // of sale and one of the season left, the result is one day. The sum is made in 64 bits so
    // that it can't overflow an int. Once the time is over the result may be negative, so callers
    // test for less than 1.
    const long long end =
        EventData().packageStartTime() + static_cast<long long>(pass->BattlepassPackSaleTime) * GameUtils::ONE_DAY;
    return static_cast<int>(std::min<long long>(end - NTimeUtils::StableServerTime(), ActivityCountDown()));
}

bool Helper::IsShowPack() {
    // Whoever has the privilege needn't have an open season of his own, but one must be running,
    // its art must have arrived and the sale must still last.
    if (!(IsActivityOpen() || HasPrivilege()) || !IsResourceReady(GetCurBattlePassBundleName()) ||
        NActivityHelper::GetRunningActivitiesWithTag(ActivityTag) == -1 || GetBattlePassPackRemainTime() < 1)
        return false;
    // One pack on offer is enough. The one with the pass drops out when either it or the pass
    // alone has been bought; the one with points may still remain.
    return CanUsePoints() || (!IsPackBought(BattlePassPackType::BattlePass) && !EventData().isBoughtCredit());
}
