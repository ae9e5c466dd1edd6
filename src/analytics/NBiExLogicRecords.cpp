/*
 * Registers the records for events that exist for analytics, one method for each subject, all
 * called from registerBiEvents. Where a record is just the fields of its event, TRACKED writes the
 * listener and checks at compile time that no field is left out. Where a value must be computed,
 * looked up or left empty, Record or Listen is used with a function of its own, often with PARAMS
 * for the plain fields. When an event arrives, its values go into an NTrackingArgs, which is then
 * logged; only OnPurchase goes straight to NTrackingManager. Field names are taken from the C++
 * members, so renaming a member also renames the field that is sent.
 */
#include "analytics/DownloadRecords.h"
#include "analytics/EconomyRecords.h"
#include "analytics/EventRecords.h"
#include "analytics/LevelRecords.h"
#include "analytics/NBiDef.h"
#include "analytics/NBiExLogic.h"
#include "analytics/NTrackingManager.h"
#include "analytics/PlayerRecords.h"
#include "analytics/SaveRecords.h"
#include "analytics/StartRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "events/shop/IapTableEntryExtension.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NM3UserData.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "sdk/MivoTrackingWrapper.h"
#include "sdk/ShareEvents.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

// Records and their fields have the names that the services know, with all their oddities.

// PARAMS(a, b) is .Add("a", event.a).Add("b", event.b), for up to 26 of them.
#define PARAMS(...) __VA_OPT__(AGAIN(PARAM(__VA_ARGS__)))
// Handles the first name and leaves the rest for later. A macro cannot expand inside its own
// expansion, so PARAM does not call itself: it leaves NEXT_PARAM and PARENTHESES in front of the
// remaining names, and the next scan turns these into a new PARAM call. With no names left,
// __VA_OPT__ yields nothing and the chain ends.
#define PARAM(name, ...) .Add(#name, event.name) __VA_OPT__(NEXT_PARAM PARENTHESES(__VA_ARGS__))
#define NEXT_PARAM() PARAM
// Kept as a macro so that NEXT_PARAM is not yet followed by a parenthesis when it is first
// scanned. Written out directly, it would become PARAM too early, while that name is still
// blocked, and the list would stop there.
#define PARENTHESES ()
// Each nested call makes the preprocessor scan the text once more, and a scan can unfold one more
// field. Three levels of three calls give 3 * 3 * 3 = 27 innermost scans. If a list were too long
// for them, a bare NEXT_PARAM would remain in the code and the build would fail.
#define AGAIN(...) AGAIN_2(AGAIN_2(AGAIN_2(__VA_ARGS__)))
#define AGAIN_2(...) AGAIN_1(AGAIN_1(AGAIN_1(__VA_ARGS__)))
#define AGAIN_1(...) AGAIN_0(AGAIN_0(AGAIN_0(__VA_ARGS__)))
#define AGAIN_0(...) __VA_ARGS__

// Each event of that kind becomes a record with all its fields.
#define TRACKED(name, Event, ...) TRACKED_AS(Basic, name, Event __VA_OPT__(, ) __VA_ARGS__)
// The static_assert compares the number of fields in the event with the number of names listed, so
// a field added to an event breaks the build until it is listed here too. A misspelt name fails by
// itself, as event.name does not exist. The lambda captures nothing, which lets it become the
// plain function pointer that Record takes. The (void) casts keep events without fields free of
// warnings about unused values.
#define TRACKED_AS(Type, name, Event, ...)                                                                        \
    static_assert(FieldCount<Event>() == NameCount(#__VA_ARGS__), "a field of the event is missing here");        \
    Record<Event>(                                                                                                \
        name, [](NTrackingArgs& record, const Event& event) { (void)event, (void)(record PARAMS(__VA_ARGS__)); }, \
        NTrackingArgTypes::Type)

// Counts the fields of an aggregate at compile time by trying to initialize it with one more
// AnyField each round. For an event with three fields, one, two and three values fit and a fourth
// does not, so the result is 3. The macros above may name this function because they are expanded
// only further down.
template <class Event, class... Fields>
consteval int FieldCount() {
    // The leading {} fills the base part of the event, which is not a field and must not be
    // counted. NGB_SendBeginnerBi::Create returns its event in the same shape.
    if constexpr (requires { Event{{}, Fields()..., AnyField()}; })
        return FieldCount<Event, Fields..., AnyField>();
    else
        return sizeof...(Fields);
}

// Takes the list as the text made by #__VA_ARGS__ and counts commas: "itemId, itemCount, reason"
// has two, so three names. The empty text needs its own case, or an event without fields would
// count as one.
consteval int NameCount(std::string_view names) {
    return names.empty() ? 0 : 1 + static_cast<int>(std::ranges::count(names, ','));
}

// "3_5;4_1;": five of item 3, and one of item 4. None for no items.
static JsonNode PairList(const OrderedMap<int, int>& items) {
    std::string list;
    for (const auto& [id, count] : items) list += Format("{0}_{1};", id, count);
    return list.empty() ? JsonNode() : JsonNode(list);
}

// --- What players gain and spend -------------------------------------------------------------------------------------

NGB_SendBeginnerBi NGB_SendBeginnerBi::Create(std::string slot, std::string openType) {
    // The number of times the offer popped up, kept in the settings and so across runs. Only the
    // slot "pop" raises it, and does so before it is read, so a pop counts itself: after two pops
    // the third reports 3, and opening the offer another way after that also reports 3.
    static constexpr const char* offered = "ngb.ls.beginner.times";
    if (slot == "pop") Settings::Set(offered, Settings::GetInt(offered) + 1);
    return {{}, std::move(slot), std::move(openType), Settings::GetInt(offered)};
}

// The records do not agree on which balance they carry. Those for coins and pet coins have the one
// after the change, those for gems, tickets and currencies the one before. So "gemBefore" 20 with
// "gemAward" 5 means 25 now, while "coinAfter" 25 already includes its award.
void NBiExLogic::RecordItems() {
    TRACKED("add_item", NGB_SendAddItemBi, itemId, itemCount, chestId, itemParam, reason, para);
    TRACKED("cost_item", NGB_SendCostItemBi, itemId, itemCount, reason);
    TRACKED("coin_gain", NGB_SendClaimCoinBi, coinAfter, coinAward, reason, flag);
    TRACKED("gem_gain", NGB_SendClaimGemBi, gemBefore, gemAward, gainType, flag);
    TRACKED("ticket_gain", NGB_SendClaimTicketBi, ticketBefore, ticketAward, gainType);
    TRACKED("currency_gain", NGB_SendClaimCurrencyBi, currencyBefore, currencyAward, gainType, currencyType);
    TRACKED("pet_coin_gain", NGB_PetCoin_Gain, coinAfter, coinAward, gainType);
    TRACKED("booster_gain", NGB_SendBoosterGainBi, gainType, itemType, beforeNum, afterNum, chestId);
    TRACKED("energy_gain", NGB_EnergyGain, addNum, slot, gainType);
    TRACKED("unlimit_energy", NGB_UnlimitEnergy, slot, addTime, endTime);
    TRACKED("coin_cost", NGB_SendConsumeCoinBi, coinAfter, cost, costType);
    TRACKED("gem_cost", NGB_SendConsumeGemBi, gemBefore, cost, costType);
    TRACKED("ticket_cost", NGB_SendConsumeTicketBi, ticketBefore, cost, costType);
    TRACKED("currency_cost", NGB_SendConsumeCurrencyBi, currencyBefore, cost, costType, currencyType);
    TRACKED("pet_coin_cost", NGB_PetCoin_Cost, coinAfter, cost, costType);
}

// --- Furniture, packs and chests -------------------------------------------------------------------------------------

// What the player paid goes to the services in their own way.
static void OnPurchase(const NGB_LogPurchase& event) {
    // Must be set for every purchase, as the "iap_item" records that follow take their transaction
    // id from here.
    NBiDef::lastTransactionId = event.transactionId;
    JsonNode fields = JsonNode::Object();
    fields.Add("productId", event.productId);
    fields.Add("transactionId", event.transactionId);
    fields.Add("slot", event.slot);
    fields.Add("group_id", NGameRuntime::CurrentABTestGroup());
    fields.Add("is_sandbox", event.is_sandbox);
    // Does not pass through NTrackingArgs. The amount goes as its own argument, in dollars, which
    // is why the currency is fixed; the other details travel in the JSON object.
    NTrackingManager::Instance().LogPurchase(event.dollar, "USD", fields);
}

static void OnIap(const NGB_SendIapBi& event) {
    const auto pack = IapTableEntryExtension::GetIapEntryByIdentifier(event.productId);
    // Price and gems come from the shop table, so a product that the table does not know leaves no
    // "iap" record. The NGB_LogPurchase event is handled apart from this and does not depend on
    // the table.
    if (!pack) return;
    NTrackingArgs("iap")
        .Add("price", pack->PurchaseDollar)
        .Add("gem", pack->GemNum) PARAMS(slot, productId, gemBefore, is_sandbox, transactionId)
        .Log();
}

void NBiExLogic::RecordPurchases() {
    // "furniture_group" and "buy_furniture" are also written in NBiExLogic.cpp for furniture that
    // was obtained without paying. Those records have a "costNum" of 0 and no "costGem".
    TRACKED("furniture_group", NGB_BuyFurnitureGroup, costType, costNum, costGem, furnitureGroupId, times);
    TRACKED("buy_furniture", NGB_BuyFurniture, costType, costNum, costGem, furnitureId);
    Listen<NGB_LogPurchase>(OnPurchase);
    Listen<NGB_SendIapBi>(OnIap);
    TRACKED("iap_step", NGB_SendIapStepBi, step, productId, transactionId);
    // Uses Record, since the transaction id comes from the last NGB_LogPurchase. If none came in
    // this run, the id is empty. The count check of TRACKED does not apply to Record, so a field
    // added to such an event must be added by hand.
    Record<NGB_SendIapItemBi>("iap_item", [](auto& record, auto& event) {
        record.Add("transactionId", NBiDef::lastTransactionId) PARAMS(reason, slot, step);
    });
    // An event without fields: PARAMS expands to nothing, and the record only tells that it
    // happened.
    TRACKED("open_shop_ui", NGB_OpenShopUI);
    TRACKED("beginner", NGB_SendBeginnerBi, slot, openType, times);
    TRACKED("lost_pop", NGB_LostPop, reason, step, productId, transactionId);
    TRACKED("pack_time_remain", NGB_SendPackageTimeRemainBi, productId, packType, time, slot);
    TRACKED("pack_pop", NGB_SendPackPop, packType);
    TRACKED("packline_pop", NGB_PackageLinePop, productId, target, packType, slot);
    TRACKED("sale_package_buy", NGB_SalePackageBuy, packId, iapPackStatus);
    TRACKED("daily_iap", NGB_DailyPackIap, stage, reason, slot);
    TRACKED("member_card", NGB_MemberCardStep, step, reason);
    TRACKED("bank", NGB_PiggyBank, bankId, eventId, reason, bankGem, addNum, afterAdd);
    TRACKED("total_recharge", NGB_SendTotalRechargeRewardBi, flag, price, reason, chest_id);
    TRACKED("no_inter", NGB_NoInter, reason, slot, time);
    TRACKED("inter_guide", NGB_InterGuide, step, slot);
    TRACKED("reward_video", NGB_SendRewardVideoBi, openType);
    // An empty openType is sent as an empty JSON node, not as an empty text. "chest_open" is also
    // the name for NGB_MonopolyLapReward in RecordTimedEvents, with other fields.
    Record<NGB_SendChestOpenBi>("chest_open", [](auto& record, auto& event) {
        record.Add("openType", event.openType.empty() ? JsonNode() : JsonNode(event.openType))
            PARAMS(chestType, chestId, gemCost, gemAfter, rewards);
    });
    // Both rewards are maps, which PairList turns into one text each, so they cannot be left to
    // PARAMS.
    Record<NGB_SendLevelChestOpenBi>("level_chest", [](auto& record, auto& event) {
        record.Add("freeRewards", PairList(event.freeRewards))
            .Add("totalRewards", PairList(event.totalRewards))
                PARAMS(chestType, chestId, pickedFree, usedGem, watchedRV, gemCost, gemAfter);
    });
}

// --- Played levels ---------------------------------------------------------------------------------------------------

static JsonNode LevelResult(int success) { return success > 0 ? "success" : success < 0 ? "exit" : "fail"; }

// Whether the booster was paid for.
static std::string HowBoosterWasHad(const NGB_SendBoosterUseBi& event) {
    // The order decides when several cases hold. A slot given by the event wins, then "newer" for
    // a booster that is unlimited in this level, then "unlimited". So a booster that is unlimited
    // in both ways is told as "newer". Without user data both checks are skipped and only the hint
    // flag is left to decide.
    const auto user = NGameRuntime::UserData();
    if (!event.slot.empty()) return event.slot;
    if (user && user->m3UserData().IfBoosterUnlimitedInCurrentLevel(event.itemType)) return "newer";
    if (user && user->m3UserData().ifBoosterUnlimted(event.itemType)) return "unlimited";
    return event.isHint ? "active" : "none";
}

void NBiExLogic::RecordLevels() {
    TRACKED("enter_level", NGB_SendEnterLevelBi, flag, constantWin, constantSlot, playType, levelName);
    // The event has a number where the services expect a word: above 0 becomes "success", 0 "fail"
    // and below 0 "exit". "weekly_challenge" and "extra_level" below send the level_result of
    // their events unchanged.
    Record<NGB_SendSettleLevelBi>("play_level", [](auto& record, auto& event) {
        record.Add("level_result", LevelResult(event.success))
            PARAMS(playTime, coinAward, gemAward, moveLeft, moveLeftAward, energyAfter, coinAfter, candyAward,
                   candyAfter, levelStartTime, flag, easyMode, remainGoal, isMaster, playType, guildId, levelName);
    });
    TRACKED("weekly_challenge", NGB_SendWeeklyChallenge, level_result, playTime, levelStartTime, flag, stage, useSteps,
            afterSteps, buyTimes, ticketAward, ticketAfter, candyAward, candyAfter);
    TRACKED("weekly_challenge_trigger_get_steps", NGB_SendWeeklyChallengeStepRecoveryBegin);
    TRACKED("extra_level", NGB_ExtraLevel, eventId, flag, gemAward, gemBefore, energyAfter, level_result,
            levelStartTime, playTime, afterSteps);
    TRACKED("m3_difficulty", NGB_SendM3DifficultyBi, difficulty, challengeTimes, changeAbility, afterAbility);
    TRACKED("play_pop", NGB_PlayPop, flag, slot, step);
    TRACKED("skip", NGB_SendSkipBi, flag);
    TRACKED("master_coin", NGB_SendMasterCoin, addNum);
    // The slot is worked out by HowBoosterWasHad from the event and the user data at the time of
    // use, so the event must be sent while the level it belongs to is still the current one.
    Record<NGB_SendBoosterUseBi>("booster_use", [](auto& record, auto& event) {
        record.Add("slot", HowBoosterWasHad(event)) PARAMS(levelType, flag, itemType, beforeNum, afterNum);
    });
    TRACKED("booster_activate", NGB_BoosterActivate, flag, slot, count, reason);
    TRACKED("booster_fuse", NGB_BoosterFuse, flag, slot, count);
    TRACKED("praise", NGB_Praise, flag, addNum, sequenceId);
}

// --- The start, downloads and the save -------------------------------------------------------------------------------

static const char* NetworkName() {
    // The default covers no connection as well as any value besides the two above, so the function
    // has an answer in every case.
    switch (Network::Reachability()) {
        case NetworkReachability::Carrier:
            return "mobile_network";
        case NetworkReachability::LocalNetwork:
            return "wifi";
        default:
            return "not_connected";
    }
}

// Has the signature that Record expects, so it is passed there by name. Apart from the slot,
// everything is read from the resource manager, the settings and the device when the event
// arrives.
static void AddDownload(NTrackingArgs& record, const NGB_Download_Res& event) {
    auto& resources = NResourceManagerEx::Instance();
    JsonNode device = JsonNode::Object();
    device.Add("net_conectivity", NetworkName());
    // The update size is divided by 1000 to compare it with free kilobytes. A size of 2500000
    // needs 2500 free; exactly that much is still "True". The answer is a text with a capital
    // letter, not a JSON boolean.
    device.Add("storage", Device::FreeKilobytes() >= resources.GetTotalUpdateSize() / 1000 ? "True" : "False");
    // The -1 tells that no version has been saved on this device yet.
    device.Add("local_save_ota_ver", NumberText(Settings::GetInt(NResourceLogic::CURRENT_OTA_VER_KEY, -1)));
    if (const auto logic = NGameRuntime::GetLogic<NResourceLogic>())
        device.Add("min_native_version", NumberText(logic->MinNativeVersion()));
    // The device details travel as a JSON object in "errorMessage", even when there was no error.
    // Whoever reads that field in "download_res" must expect an object, while "download_assets"
    // below fills it from its event.
    record.Add("slot", event.slot)
        .Add("assetsVersion", resources.CurrentUpdatingVersion())
        .Add("url", NOTAConfig::OTAServer())
        .Add("count", resources.UpdateWaitingCount())
        .Add("errorMessage", device);
}

void NBiExLogic::RecordSystem() {
    // Calls TRACKED_AS directly to choose the type Simple, as TRACKED fixes it to Basic. The check
    // of the field count is the same.
    TRACKED_AS(Simple, "loading_progress", NGB_SendLoginProgress, progress, stage);
    Record<NGB_Ads_Privacy>("ads_privacy", [](auto& record, auto& event) {
        record.Add("flag", ToText(MivoTrackingWrapper::GetTrackingAuthorizationStatus())) PARAMS(step, result);
    });
    // The result becomes a boolean, true for anything but 0. User data may not exist yet during a
    // log-in, and the guild id is then empty.
    Record<NGB_SendLoginNetwork>("login", [](auto& record, auto& event) {
        const auto user = NGameRuntime::UserData();
        record.Add("result", event.result != 0)
            .Add("guildId", user ? user->BrandData().GuildId() : "") PARAMS(url, elpased_secs, retryTimes);
    });
    Record<NGB_Download_Res>("download_res", AddDownload);
    Record<NGB_DownloadAssets>("download_assets", [](auto& record, auto& event) {
        const auto& resources = NResourceManagerEx::Instance();
        // A recorded version of 0 or below counts as unknown and is sent as -1, so 12 stays 12 and
        // 0 becomes -1.
        const int known = static_cast<int>(resources.resourceRecord.version);
        record.Add("assetsVersion", resources.CurrentUpdatingVersion())
            .Add("recordVersion", known > 0 ? known : -1)
                PARAMS(result, elapsedSeconds, errorMessage, assetsName, retryTimes, reason);
    });
    TRACKED("diff_finished", NGB_DiffFinished);
    TRACKED("choose_record", NGB_ChooseData, flag, gemAfter, coinAfter, times, target, gemBefore, coin, time, result,
            slot);
}

// --- The player, his friends and his presents ------------------------------------------------------------------------

static void AddShare(NTrackingArgs& record, const std::string& entryId) {
    // "room_photo_share" is sent as "photo", while an id without a row goes out unchanged, so a
    // new share entry needs a row only if it should be called differently. "share_send" and
    // "share_back" both come through here, which keeps their types the same and lets them be
    // matched.
    const auto type = NBiDef::FROM_SHARE_ENTRY_ID_TO_SHARE_TYPE.Find(entryId);
    record.Add("share_type", type ? *type : entryId);
}

// Records a rank only if the slot is one of three and the ranks are an array with exactly one
// number in it. The slot "level" with [7] gives the type "level_rankings" and the rank 7. An empty
// array, two ranks or something that is no number leaves no record.
static void OnRankReward(const NGB_RankReward& event) {
    const std::string& slot = event.extra["slot"].Text();
    const JsonNode& ranks = event.selfRank["p"];
    int rank = 0;
    if (slot != "ch_stage" && slot != "luxury" && slot != "level") return;
    if (!ranks.IsArray() || ranks.Count() != 1 || !ParseNumber(ranks[0].RawText(), rank)) return;
    NTrackingArgs("rank_reward").Add("rankType", slot + "_rankings").Add("rank", rank).Log();
}

void NBiExLogic::RecordPlayer() {
    TRACKED("user_type", NGB_UserType, target);
    TRACKED("user_rename", NGB_UserRename, gemCost, gemAfter, stage, iconId);
    TRACKED("sys_tap", NGB_SendSystemTapBi, sys_type);
    TRACKED("notification_state", NGB_NotificationState, notificationSystem, notificationGame);
    TRACKED("notification_push", NGB_NotificationPush, step, slot);
    Record<NGB_SendShareSendBi>("share_send", [](auto& record, auto& event) {
        AddShare(record, event.shareEntryId);
        record.Add("step", event.step);
    });
    // Only a share that succeeded is recorded. It has the type alone, without the step that
    // "share_send" carries.
    Listen<ShareCompleted>([](const auto& event) {
        if (!event.success) return;
        NTrackingArgs record("share_back");
        AddShare(record, event.id);
        record.Log();
    });
    TRACKED("social_friends_step", NGB_SendSocialFriendStep, step, message);
    TRACKED("friends_dialog_open", NGB_OpenFriendsDialog, openType);
    TRACKED("send_energy", NGB_SendEnergy, times);
    TRACKED("pets", NGB_SendPetsStage, slot, step);
    TRACKED("pet_interact", NGB_PetInteract, furnitureId);
    // The wealth is not in the event but read from the owned houses, so user data must be loaded
    // when a story is reported.
    Record<NGB_SendStoryBi>("story", [](auto& record, auto& event) {
        record.Add("luxury", NGameRuntime::UserData()->ownedHouses().GetWealthValue())
            PARAMS(storyId, beauty, storyReward, step);
    });

    TRACKED("daily_quest", NGB_SendDailyQuestBi, questId, questType, reason, beforeActivity, afterActivity, rewardGem,
            dailyActivity, weeklyActivity);
    TRACKED("quest_8days", NGB_Quest8Days, slot, questId, rate, rewards);
    // Here the rewards are a map and become text through PairList. In "quest_8days" above and the
    // log-in records below they are sent as the event has them.
    Record<NGB_8DayTaskChestReward>("chest_8days", [](auto& record, auto& event) {
        record.Add("rewards", PairList(event.rewards)) PARAMS(chestId, questNum);
    });
    TRACKED("login_8days", NGB_Login8Days, rewardId, rewardTime, rewards);
    TRACKED("login_7days", NGB_Login7Days, reason, rewardId, rewards);
    TRACKED("monthly", NGB_SendMonthlyBi, date, reward, monthlyActivity);
    TRACKED("monthly_reward", NGB_SendMonthlyRewardBi, reward);
    TRACKED("monthly_refresh", NGB_MonthlySignInRefresh, monthlyRefreshDebugInfo);
    Listen<NGB_RankReward>(OnRankReward);
}

// Compares with the whole id, so "new_paint_choose2" is a match and "new_paint_choose4" is not. A
// new story counts only once its id is in the list.
bool NGB_SendStoryBi::IsMatchStory(std::string_view storyId) {
    static constexpr std::string_view first[] = {
        "new_player_1",      "new_sofa_finish",   "new_wall_finish", "new_firstnight",
        "new_secondday",     "new_mail",          "new_paint",       "new_paint_choose1",
        "new_paint_choose2", "new_paint_choose3", "new_secondnight", "new_unlock_room2",
        "new_friend",        "new_friendgift",    "new_food",        "new_thirdnight"};
    return Contains(first, storyId);
}

// --- Timed events ----------------------------------------------------------------------------------------------------

void NBiExLogic::RecordTimedEvents() {
    Record<NGB_ActivityStatus>("activity_status", [](auto& record, auto& event) {
        // The event's times are moved by the refresh hour in seconds; an hour of 8, for example,
        // would add 8 * 3600 = 28800. Start and end get the same shift, so the length of the event
        // stays as it was. The start is then sent as a date number in UTC, the end as seconds.
        const int dayStart = NTimeUtils::REFRESH_HOUR_UTC * 3600;
        const DateTime start = NTimeUtils::TimeStampToUtcDateTime(event.start + dayStart);
        record.Add("slot", event.eventId)
            .Add("flag", NTimeUtils::TimeToDateInt(start))
            .Add("endTime", event.end + dayStart);
    });
    TRACKED("newer_over", NGB_NewerOver, flag);

    // Writes to the same record name as NGB_ActivityStatus above, but takes flag and end time as
    // the event has them. The shift by the refresh hour is not applied here, so the sender must
    // have the final values ready.
    TRACKED("activity_status", NGB_BattlePassState, flag, endTime, slot);
    TRACKED("battlepass_reward", NGB_BattlePassReward, process, gainType, chestId, reason);
    TRACKED("battlepass_basic_help", NGB_BattlePassIntro, stepName);
    TRACKED("battlepass_point", NGB_Battlepass_Point, process, flag, point, reason, slot);

    TRACKED("tournament_begin", NGB_SendTournamentRankBegin, flag, point, time, act_type, stage);
    TRACKED("tournament_end", NGB_SendTournamentRankEnd, flag, ranking, point, act_type, stage);
    TRACKED("tournament_race", NGB_SendTournamentRaceBi, act_type, action, flag, ranking, point, target, pointGain);
    TRACKED("master_tournament_begin", NGB_Elite_Tournament_Begin, eventId, activityId, flag, point, time);
    TRACKED("master_tournament_end", NGB_Elite_Tournament_End, eventId, activityId, flag, point, ranking);
    TRACKED("master_tournament_point", NGB_Elite_Tournament_Point, eventId, activityId, flag, addNum, afterNum);
    // The field names come from the event's map, so they are not fixed at compile time and TRACKED
    // could not list them. An empty map still gives a record, only without fields of its own.
    Record<NGB_Elite_Debug>("master_tournament_debug", [](auto& record, auto& event) {
        for (const auto& [key, value] : event.dic) record.AddCustom(key, value);
    });
    TRACKED("beat_level_race_begin", NGB_Beat_Level_Race_Begin, eventId, activityId, stage, point);
    TRACKED("beat_level_race_end", NGB_Beat_Level_Race_End, eventId, activityId, stage, rank);

    TRACKED("beat_level", NGB_SendBeatLevelBi, slot, process, act_type);
    TRACKED("flower_level", NGB_SendBeatLevelFlowerBi, action, act_type, process, chestId);
    TRACKED("festival_gift", NGB_FestivalGift, reason, reward);
    TRACKED("house_return", NGB_HouseReturn, slot);
    // This record has no event id, unlike the three after it, which name both the event and the
    // activity.
    TRACKED("target_gain", NGB_JuiceTargetGain, flag, afterAdd, addNum, gainType);
    TRACKED("receive", NGB_JuiceReceive, eventId, activityId, step);
    TRACKED("target_point", NGB_JuiceTargetPoint, eventId, activityId, afterAdd, addNum);
    TRACKED("target_cost", NGB_JuiceTargetCost, eventId, activityId, costNum, afterNum, costType, times);
    TRACKED("cake_gain", NGB_CakeGain, addNum, afterAdd, flag, slot, eventId);
    TRACKED("cake_cost", NGB_CakeCost, cost, afterNum, slot, costType, eventId);
    TRACKED("snack_bar", NGB_SnackBar, eventId, activityId, reason, slot, addNum);
    TRACKED("cooking_gain", NGB_SnackBar_CookingGain, eventId, activityId, flag, gainType, addNum, afterNum);
    TRACKED("cooking_cost", NGB_SnackBar_CookingCost, eventId, activityId, costType, costNum, afterNum);
    TRACKED("snack_recipe", NGB_SnackBar_Recipe, eventId, activityId, recipeId, rewards, addNum);
    TRACKED("snack_bar_reward", NGB_SnackBar_Reward, eventId, activityId, slot);

    // The monopoly records, with "chest_open" among them, carry act_type to tell which event they
    // belong to, and no eventId or activityId.
    TRACKED("monopoly_enter", NGB_MonopolyEnter, stage, useSteps, process, result, flag, act_type);
    TRACKED("monopoly_step", NGB_MonopolyStep, slot, chestId, chestType, itemId, addNum, flag, act_type, reason);
    // Shares the name "chest_open" with NGB_SendChestOpenBi. The two can be told apart by their
    // fields: this one has slot and act_type, the other has openType, gem values and rewards.
    TRACKED("chest_open", NGB_MonopolyLapReward, slot, chestType, chestId, act_type);
    TRACKED("monopoly_video", NGB_MonopolyPlayEnd, result, flag, act_type);
    TRACKED("map_energy_gain", NGB_MapExploreEnergyGain, eventId, activityId, slot, flag, addNum, afterAdd, point);
    TRACKED("map_node", NGB_MapExploreNodeUnlock, eventId, activityId, nodeId, afterNum, cost, candyAfter);
    TRACKED("map_explore_end", NGB_MapExploreEnd, eventId, activityId, slot, count);
    // The four "map_point" records of a task share its taskId, so start, gains, costs and end can
    // be put together again. Only the cost and the end also name a quest.
    TRACKED("map_point_start", NGB_MapPointStart, eventId, activityId, taskId);
    TRACKED("map_point_gain", NGB_MapPointGain, eventId, activityId, taskId, pointGain, afterAdd, nodeId);
    TRACKED("map_point_cost", NGB_MapPointCost, eventId, activityId, taskId, costNum, afterNum, questId);
    TRACKED("map_point_end", NGB_MapPointEnd, eventId, activityId, taskId, questId, slot);

    TRACKED("guild", NGB_GuildAction, guildId, action);
    TRACKED("request_energy", NGB_Guild_Request_Energy, flag, times, addNum, action);
    TRACKED("guild_tournament_begin", NGB_Guild_Tournament_Begin, eventId, activityId, flag, count, rank);
    // "ranking" and "rank" are two separate fields of the event, and both must be listed, or the
    // count check stops the build.
    TRACKED("guild_tournament_end", NGB_Guild_Tournament_End, eventId, activityId, flag, point, pointGain, ranking,
            rank, count);
    TRACKED("guild_combat_begin", NGB_GuildCombatBegin, eventId, activityId, flag, count);
    TRACKED("guild_point", NGB_GuildPoint, eventId, activityId, flag, addNum, afterNum);
    TRACKED("guild_combat_reward", NGB_GuildCombatReward, eventId, activityId, flag, point, slot);
    TRACKED("guild_combat_end", NGB_GuildCombatEnd, eventId, activityId, flag, point, pointGain, ranking, count,
            result);
    // The brand chest records all carry the guild id beside event and activity. The guild
    // tournament and combat records above do not.
    TRACKED("brand_chest_begin", NGB_Brand_Chest_Begin, eventId, activityId, pointGain, count, action, guildId);
    TRACKED("brand_chest_end", NGB_Brand_Chest_End, eventId, activityId, point, pointGain, ranking, count, action,
            result, guildId);
    TRACKED("brand_chest_reward", NGB_Brand_Chest_Reward, eventId, activityId, point, ranking, chestId, guildId);
    TRACKED("brand_chest_point", NGB_Brand_Chest_Point, eventId, activityId, flag, addNum, afterNum, pointGain,
            guildId);
}
