#include <map>

#include "analytics/DownloadRecords.h"
#include "analytics/EconomyRecords.h"
#include "analytics/EventRecords.h"
#include "analytics/LevelRecords.h"
#include "analytics/NBiExLogic.h"
#include "analytics/PlayerRecords.h"
#include "analytics/SaveRecords.h"
#include "analytics/StartRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/device/Settings.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NM3UserData.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

// Records and their fields have the names that the services know, with all their oddities.

// PARAMS(a, b) is .Add("a", event.a).Add("b", event.b), for up to 26 of them.
#define PARAMS(...) AGAIN(PARAM(__VA_ARGS__))
#define PARAM(name, ...) .Add(#name, event.name) __VA_OPT__(NEXT_PARAM PARENTHESES(__VA_ARGS__))
#define NEXT_PARAM() PARAM
#define PARENTHESES ()
#define AGAIN(...) AGAIN_2(AGAIN_2(AGAIN_2(__VA_ARGS__)))
#define AGAIN_2(...) AGAIN_1(AGAIN_1(AGAIN_1(__VA_ARGS__)))
#define AGAIN_1(...) AGAIN_0(AGAIN_0(AGAIN_0(__VA_ARGS__)))
#define AGAIN_0(...) __VA_ARGS__

// Each event of that kind becomes a record with these fields.
#define TRACKED(name, Event, ...) \
    Record<Event>(name, [](NTrackingArgs& record, const Event& event) { record PARAMS(__VA_ARGS__); })

// --- What players gain and spend -------------------------------------------------------------------------------------

NGB_SendBeginnerBi NGB_SendBeginnerBi::Create(std::string slot, std::string openType) {
    static constexpr const char* offered = "ngb.ls.beginner.times";
    if (slot == "pop") Settings::Set(offered, Settings::GetInt(offered) + 1);
    return {{}, std::move(slot), std::move(openType), Settings::GetInt(offered)};
}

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

static JsonNode Counts(const OrderedMap<int, int>& items) {
    JsonNode counts = items.IsEmpty() ? JsonNode() : JsonNode::Object();
    for (const auto& [id, count] : items) counts.Add(NumberText(id), NumberText(count));
    return counts;
}

void NBiExLogic::RecordPurchases() {
    TRACKED("furniture_group", NGB_BuyFurnitureGroup, costType, costNum, costGem, furnitureGroupId, times);
    TRACKED("buy_furniture", NGB_BuyFurniture, costType, costNum, costGem, furnitureId);
    TRACKED("iap_item", NGB_SendIapItemBi, reason, slot, step);
    Record<NGB_OpenShopUI>("open_shop_ui", [](auto&, auto&) {});
    TRACKED("beginner", NGB_SendBeginnerBi, slot, openType, times);
    TRACKED("lost_pop", NGB_LostPop, reason, step, productId, transactionId);
    TRACKED("iap_step", NGB_SendIapStepBi, step, productId, transactionId);
    TRACKED("no_inter", NGB_NoInter, reason, slot, time);
    TRACKED("reward_video", NGB_SendRewardVideoBi, openType);
    Record<NGB_SendChestOpenBi>("chest_open", [](auto& record, auto& event) {
        record.Add("openType", event.openType.empty() ? JsonNode() : JsonNode(event.openType))
            .Add("rewards", Counts(event.rewards)) PARAMS(chestType, chestId, gemCost, gemAfter);
    });
}

// --- Played levels ---------------------------------------------------------------------------------------------------

static JsonNode LevelResult(int success) { return success > 0 ? "success" : success < 0 ? "exit" : "fail"; }

// Whether the booster was paid for.
static std::string HowBoosterWasHad(const NGB_SendBoosterUseBi& event) {
    const auto user = NGameRuntime::UserData();
    if (!event.slot.empty()) return event.slot;
    if (user && user->m3UserData().IfBoosterUnlimitedInCurrentLevel(event.itemType)) return "newer";
    if (user && user->m3UserData().ifBoosterUnlimted(event.itemType)) return "unlimited";
    return event.isHint ? "active" : "none";
}

void NBiExLogic::RecordLevels() {
    TRACKED("enter_level", NGB_SendEnterLevelBi, flag, constantWin, constantSlot, playType, levelName);
    Record<NGB_SendSettleLevelBi>("play_level", [](auto& record, auto& event) {
        record.Add("level_result", LevelResult(event.success))
            PARAMS(playTime, coinAward, gemAward, moveLeft, moveLeftAward, energyAfter, coinAfter, candyAward,
                   candyAfter, levelStartTime, flag, easyMode, remainGoal, isMaster, playType, guildId, levelName);
    });
    Record<NGB_SendWeeklyChallenge>("weekly_challenge", [](auto& record, auto& event) {
        record.Add("level_result", event.levelResult)
            .Add("stage", event.level) PARAMS(playTime, levelStartTime, flag, useSteps, afterSteps, buyTimes,
                                              ticketAward, ticketAfter, candyAward, candyAfter);
    });
    TRACKED("extra_level", NGB_ExtraLevel, eventId, flag, gemAward, gemBefore, energyAfter, level_result,
            levelStartTime, playTime, afterSteps);
    TRACKED("m3_difficulty", NGB_SendM3DifficultyBi, difficulty, challengeTimes, changeAbility, afterAbility);
    TRACKED("play_pop", NGB_PlayPop, flag, slot, step);
    TRACKED("skip", NGB_SendSkipBi, flag);
    Record<NGB_PiggyBank>("bank", [](auto& record, auto& event) {
        record.Add("bankGem", event.bankgem) PARAMS(bankId, eventId, reason, addNum, afterAdd);
    });
    TRACKED("master_coin", NGB_SendMasterCoin, addNum);
    Record<NGB_SendBoosterUseBi>("booster_use", [](auto& record, auto& event) {
        record.Add("slot", HowBoosterWasHad(event)) PARAMS(levelType, flag, itemType, beforeNum, afterNum);
    });
    TRACKED("booster_activate", NGB_BoosterActivate, flag, slot, count, reason);
    TRACKED("booster_fuse", NGB_BoosterFuse, flag, slot, count);
    Record<NGB_Praise>("praise", [](auto& record, auto& event) {
        record.Add("addNum", event.count).Add("sequenceId", event.sequence) PARAMS(flag);
    });
}

// --- The start, the save and the player ------------------------------------------------------------------------------

void NBiExLogic::RecordSystem() {
    Record<NGB_SendLoginProgress>(
        "loading_progress", [](auto& record, auto& event) { record PARAMS(progress, stage); },
        NTrackingArgTypes::Simple);
    Record<NGB_Ads_Privacy>(
        "ads_privacy", [](auto& record, auto& event) { record.Add("flag", "NotDetermined") PARAMS(step, result); });
    Record<NGB_SendLoginNetwork>("login", [](auto& record, auto& event) {
        record.Add("result", event.result != 0) PARAMS(url, elpased_secs, retryTimes);
    });
    Record<NGB_Download_Res>("download_res", [](auto& record, auto& event) {
        record.Add("assetsVersion", NResourceManagerEx::Instance().CurrentUpdatingVersion()) PARAMS(slot);
    });
    Record<NGB_DownloadAssets>("download_assets", [](auto& record, auto& event) {
        record.Add("result", event.isSucess)
            .Add("reason", event.url) PARAMS(elapsedSeconds, errorMessage, assetsName, assetsVersion, retryTimes);
    });
    Record<NGB_DiffFinished>("diff_finished", [](auto&, auto&) {});
    TRACKED("choose_record", NGB_ChooseData, flag, gemAfter, coinAfter, times, target, gemBefore, coin, time, result,
            slot);
    TRACKED("user_type", NGB_UserType, target);
    TRACKED("user_rename", NGB_UserRename, gemCost, gemAfter, stage, iconId);
    Record<NGB_SendSystemTapBi>("sys_tap", [](auto& record, auto& event) { record.Add("sys_type", event.systemType); });
    TRACKED("friends_dialog_open", NGB_OpenFriendsDialog, openType);
    Record<NGB_SendShareSendBi>("share_send", [](NTrackingArgs& record, const NGB_SendShareSendBi& event) {
        static const std::map<std::string, const char*> types = {{"room_photo_share", "photo"},
                                                                 {"get_furniture_1", "get_furniture"},
                                                                 {"get_group_furniture_1", "get_furniture_group"}};
        const auto type = types.find(event.shareEntryId);
        record.Add("share_type", type == types.end() ? event.shareEntryId : type->second).Add("step", event.step);
    });
    TRACKED("pet_interact", NGB_PetInteract, furnitureId);
    Record<NGB_SendStoryBi>("story", [](auto& record, auto& event) {
        record.Add("luxury", NGameRuntime::UserData()->ownedHouses().GetWealthValue()) PARAMS(storyId, beauty)
            .Add("storyReward", Counts(event.storyReward).Print()) PARAMS(step);
    });
}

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
    TRACKED("map_point_start", NGB_MapPointStart, eventId, activityId, taskId);
    TRACKED("map_point_gain", NGB_MapPointGain, eventId, activityId, taskId, pointGain, afterAdd, nodeId);
    TRACKED("map_point_cost", NGB_MapPointCost, eventId, activityId, taskId, costNum, afterNum, questId);
    TRACKED("map_point_end", NGB_MapPointEnd, eventId, activityId, taskId, questId, slot);
    TRACKED("map_energy_gain", NGB_MapExploreEnergyGain, eventId, activityId, slot, flag, addNum, afterAdd, point);
    TRACKED("beat_level", NGB_SendBeatLevelBi, slot, process, act_type);
    TRACKED("flower_level", NGB_SendBeatLevelFlowerBi, action, act_type, process, chestId);
    TRACKED("snack_bar", NGB_SnackBar, eventId, activityId, reason, slot, addNum);
    TRACKED("cooking_cost", NGB_SnackBar_CookingCost, eventId, activityId, costType, costNum, afterNum);
    TRACKED("cooking_gain", NGB_SnackBar_CookingGain, eventId, activityId, flag, gainType, addNum, afterNum);
    TRACKED("cake_gain", NGB_CakeGain, addNum, afterAdd, flag, slot, eventId);
    TRACKED("target_gain", NGB_JuiceTargetGain, flag, afterAdd, addNum, gainType);
    TRACKED("battlepass_point", NGB_Battlepass_Point, process, flag, point, reason, slot);
    TRACKED("master_tournament_point", NGB_Elite_Tournament_Point, eventId, activityId, flag, addNum, afterNum);
    TRACKED("newer_over", NGB_NewerOver, flag);
    Record<NGB_ActivityStatus>("activity_status", [](auto& record, auto& event) {
        const int dayStart = NTimeUtils::REFRESH_HOUR_UTC * 3600;
        const DateTime start = NTimeUtils::TimeStampToUtcDateTime(event.start + dayStart);
        record.Add("slot", event.eventId)
            .Add("flag", NTimeUtils::TimeToDateInt(start))
            .Add("endTime", event.end + dayStart);
    });
}
