/*
 * Turns events of the game into steps of a funnel and into records about launch days and won
 * levels. registerEvents ties each event to a handler; the handlers reduce it to a step name and
 * pass that to LogFunnel, which lets a name through once per installation and gives it the next
 * running number. Variants of one step must therefore be brought to one name before LogFunnel sees
 * them, which the tables of tutorial steps do. Launch days and wins go past the funnel, straight
 * to NTrackingManager, with the same base fields but without step and number.
 */
#include "analytics/NFunnelLogic.h"

#include <algorithm>
#include <map>

#include "analytics/FunnelEvents.h"
#include "analytics/NTrackingManager.h"
#include "analytics/SaveRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/start/StartEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "userdata/NUserData.h"
#include "userdata/analytics/NUserAnalysisData.h"
#include "userdata/queries/LevelIntros.h"

DESCRIBE(NFunnelLogic) {}

using Names = std::initializer_list<std::string_view>;
static bool IsOneOf(std::string_view name, Names names) { return std::ranges::find(names, name) != names.end(); }
// Finds a part anywhere in the text, not only at its start, so a short part such as "intro_pet"
// covers every id that contains it.
static bool HasOneOf(std::string_view text, Names parts) {
    return std::ranges::any_of(parts, [text](std::string_view part) { return text.find(part) != text.npos; });
}

// --- Records --------------------------------------------------------------------------------------------------------

static JsonNode GetBaseFunnelData(std::string_view step = {}, int sequence = 0) {
    const auto user = NGameRuntime::UserData();
    // While the user id still equals the device id, or there is no user yet, user_id is sent as an
    // empty text and device_id alone identifies the player.
    const bool isKnown = user && user->GetUserId() != Device::Id();  // to the servers
    JsonNode data = JsonNode::Object();
    data.Add("user_id", isKnown ? user->GetUserId() : "");
    // Without a step, as for launch days and wins, the fields stepName, sequenceId and
    // game_version are left out.
    if (!step.empty()) data.Add("stepName", step);
    data.Add("device_id", Device::Id());
    data.Add("client_time", NTimeUtils::GetLocalNowTime());
    data.Add("buildEnv", NGameConfig::BuildEnv);
    if (!step.empty()) data.Add("sequenceId", sequence);
    data.Add("group_id", NumberText(NGameRuntime::CurrentABTestGroup()));
    data.Add("version", NumberText(NGameConfig::NativeVersion));
    if (!step.empty()) data.Add("game_version", NGameConfig::AppVersion());
    return data;
}

// Facebook gets the step under its own name together with the extra fields. InHouse and Firebase
// get an event "funnel" that carries the step as stepName, without the extra fields. An empty
// step, or one that was told before, returns early and uses up no number.
void NFunnelLogic::LogFunnel(std::string_view step, const JsonNode& more) {
    auto& tracking = NTrackingManager::Instance();
    if (step.empty() || !tracking.LogFreshEvent(std::string(step), more, {"Facebook"})) return;
    constexpr const char* nextNumber = "funel.step.sequence";
    // The first step reads the default 1 and stores 2 for the next. Numbers follow the order in
    // which this player reaches the steps, so one step can have different numbers on two
    // installations. The flush comes before the sending and covers the mark of LogFreshEvent too:
    // after a crash neither the step nor its number is used again.
    const int sequence = Settings::GetInt(nextNumber, 1);
    Settings::Set(nextNumber, sequence + 1);
    Settings::Flush();  // once per installation, though the game crashes
    tracking.LogEventToProviders("funnel", GetBaseFunnelData(step, sequence), {"InHouse", "Firebase"});
}

// --- Steps ----------------------------------------------------------------------------------------------------------

// The first furniture is a sofa or a wallpaper: both are one step.
static std::string_view StoryName(std::string_view storyId) {
    // "new_sofa_finish" and "new_wall_finish" both give "start_new_furniture_finish" at their
    // start, so the later of the two is refused as already told. The real id still travels in
    // "storyid".
    return IsOneOf(storyId, {"new_sofa_finish", "new_wall_finish"}) ? "new_furniture_finish" : storyId;
}

void NFunnelLogic::registerEvents() {
    constexpr int lastLevel = 30;
    constexpr std::string_view naming = "Main_Name_Change_Dialog";
    Listen<DialogPush>([naming](const auto& event) {
        const auto user = NGameRuntime::UserData();
        if (event.dialogName == naming) LogFunnel("start_get_name");
        // The start dialog counts for levels 2 to 30 only, by the level the player has when it
        // opens: at level 5 the step is "pop_5".
        if (event.dialogName == "Game_Start_Dialog" && user && user->GetLevel() >= 2 && user->GetLevel() <= lastLevel)
            LogFunnel(Format("pop_{0}", user->GetLevel()));
    });
    Listen<DialogPopFinish>([naming](const auto& event) {
        if (event.dialogName == naming) LogFunnel("end_get_name");
    });
    Listen<StoryStart>([](const auto& event) {
        // Decoration mode is told to end before the step is logged, so this listener does more
        // than tracking; the event goes out for every story, also for one whose step was told long
        // ago.
        NEventManager::Instance()->Send(ForceExitDecorationMode::Create());
        JsonNode more = JsonNode::Object();
        more.Add("storyid", event.storyId);
        LogFunnel(Format("start_{0}", StoryName(event.storyId)), more);
    });
    Listen<StoryEnd>([](const auto& event) {
        JsonNode more = JsonNode::Object();
        more.Add("storyid", event.storyId);
        LogFunnel(Format("end_{0}", StoryName(event.storyId)), more);
    });
    Listen<FteStart>(OnFteStart);
    Listen<FteEnd>(OnFteEnd);
    Listen<EraseStartGame>([](const auto& event) {
        // Level 30 is the last with a start and an end step; replays send nothing, since "start_7"
        // passes only once.
        if (event.levelId <= lastLevel) LogFunnel(Format("start_{0}", event.levelId));
    });
    Listen<NGF_EndLevel>([](const auto& event) {
        if (event.level <= lastLevel) LogFunnel(Format("end_{0}", event.level));
    });
    Listen<StoryContentFinishBi>(OnStoryContentFinish);
    Listen<FteStepFinishBi>(OnFteStepFinish);
    Listen<EraseGameFinish>(OnGameFinish);
    // The day is counted at the start and at each return home, and by OnPause as well, so a game
    // that stays open past midnight still gets its new day. Repeated calls on one day are sorted
    // out in CountLaunchDay.
    Listen<GameStart>([](const auto&) { CountLaunchDay(); });
    Listen<GameToHome>([](const auto&) { CountLaunchDay(); });
    Listen<LogFunnelManually>([](const auto& event) { LogFunnel(event.log); });
}

void NFunnelLogic::OnStoryContentFinish(const StoryContentFinishBi& event) {
    const int id = event.storyContentId;
    // A range is its first id and a count: isFrom(10101001, 9) accepts 10101001 to 10101009.
    const auto isFrom = [id](int first, int count) { return id >= first && id < first + count; };
    if (id < 35 || isFrom(10101001, 9) || isFrom(10100001, 19) || isFrom(30101041, 9))
        LogFunnel(Format("story_content_{0}", id));
    // These two ids also lie in the first range, so each gives two steps: 10101004 is told as
    // "story_content_10101004" and then as "choose_sofa_or_wall_open", each with its own number.
    if (id == 10101004) LogFunnel("choose_sofa_or_wall_open");
    if (id == 10101005) LogFunnel("choose_sofa_or_wall_close");
}

// --- The tutorial ---------------------------------------------------------------------------------------------------

// The level of a lesson in levels; 0: it is none, or not one that is counted.
static int NewGuideLevel(std::string_view fteId, std::string_view objectName) {
    constexpr std::string_view prefix = "intro_level_";
    constexpr size_t suffix = 7;  // of the object, behind the name of its row
    constexpr int counted[] = {1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 13,  14,  16,  17,  18,  19, 20,
                               21, 23, 25, 27, 29, 35, 45, 55, 66, 78, 91, 106, 121, 137, 154, 171, 188};
    int level = 0;
    // "intro_level_13" leaves "13" and needs no table. An id that leaves no number is looked up
    // through the scene object instead: its name without the last 7 characters is the key of the
    // row, and the level then depends on the player's test group.
    if (!ParseNumber(Replaced(std::string(fteId), prefix, ""), level)) {
        // A name of 7 characters or fewer would leave no key, and a shorter one would make the
        // subtraction wrap around, as sizes are unsigned.
        if (objectName.size() <= suffix) return 0;
        const auto row = NTableManager::GetLevelIntroByID(objectName.substr(0, objectName.size() - suffix));
        if (row) level = NGameTableTools::GetLevelForLevelIntro(row, NGameRuntime::CurrentABTestGroup());
    }
    // Levels outside the list give 0, which callers take as "do not log": 11 and 13 are counted,
    // 12 is not.
    return std::ranges::find(counted, level) != std::end(counted) ? level : 0;
}

using Steps = std::map<std::string_view, const char*>;

// Shared by the start and the end of a tutorial, with "start" or "end" as what. An id in the table
// wins and ends the call, so it is never told a second time as a lesson. Otherwise a lesson
// becomes for example "start_new_guide_13", and a help page of the map keeps its id in front, as
// in "intro_mapexplore_basic_help_1_end".
template <class Event>
static void LogTutorial(const Event& event, const Steps& steps, std::string_view what) {
    if (const auto step = steps.find(event.fteId); step != steps.end()) return NFunnelLogic::LogFunnel(step->second);
    // The shift drops the lowest bit, so the groups 7000 and 7001 both count as lessons.
    const bool isLesson = static_cast<int>(event.introGroup) >> 1 == 3500 || event.fteId.starts_with("intro_level_");
    const int level = isLesson ? NewGuideLevel(event.fteId, event.introSceneObjName) : 0;
    if (level) NFunnelLogic::LogFunnel(Format("{0}_new_guide_{1}", what, level));
    if (!isLesson && HasOneOf(event.fteId, {"intro_mapexplore_basic_help_"}))
        NFunnelLogic::LogFunnel(Format("{0}_{1}", event.fteId, what));
}

void NFunnelLogic::OnFteStart(const FteStart& event) {
    // The sofa and the wallpaper, and the three beauty variants, share a name, so whichever comes
    // first is the one that is told.
    static const Steps steps{
        {"intro_first_sofa_buy", "start_decoration"},       {"intro_first_wall_buy", "start_decoration"},
        {"intro_fifth_furniture_beauty_1", "start_beauty"}, {"intro_fifth_furniture_beauty_2", "start_beauty"},
        {"intro_fifth_furniture_beauty_3", "start_beauty"}, {"intro_sixth_change_room", "start_unlock_room"}};
    LogTutorial(event, steps, "start");
}

void NFunnelLogic::OnFteEnd(const FteEnd& event) {
    // Most ends hang on another id than their start: decoration starts with a "_buy" tutorial and
    // ends with a "_set" one. "intro_sixth_change_room" stands in both tables and gives a start
    // and an end step.
    static const Steps steps{
        {"intro_first_sofa_set", "end_decoration"},           {"intro_first_wall_set", "end_decoration"},
        {"intro_fifth_furniture_beauty_set_1", "end_beauty"}, {"intro_fifth_furniture_beauty_set_2", "end_beauty"},
        {"intro_fifth_furniture_beauty_set_3", "end_beauty"}, {"intro_sixth_change_room", "end_unlock_room"},
        {"intro_fourth_rematch", "intro_fourth_rematch"}};
    LogTutorial(event, steps, "end");
}

// Whether the sofa or the wallpaper came first, it is one step.
static const Steps& SharedSteps(int abTestGroup) {
    static const Steps older{
        {"intro_first_sofa_buy_1", "intro_first_buy_1"}, {"intro_first_wall_buy_1", "intro_first_buy_1"},
        {"intro_first_sofa_buy_2", "intro_first_buy_2"}, {"intro_first_wall_buy_2", "intro_first_buy_2"},
        {"intro_first_sofa_set_1", "intro_first_set_1"}, {"intro_first_wall_set_1", "intro_first_set_1"},
        {"intro_first_sofa_set_2", "intro_first_set_2"}, {"intro_first_wall_set_2", "intro_first_set_2"},
        {"intro_first_sofa_set_3", "intro_first_set_3"}, {"intro_first_wall_set_3", "intro_first_set_3"}};
    static const Steps newer{
        {"intro_first_sofa_buy_master_1", "intro_first_buy_master_1"},
        {"intro_first_wall_buy_master_1", "intro_first_buy_master_1"},
        {"intro_first_sofa_buy_group77_1", "intro_first_buy_master_1"},
        {"intro_first_wall_buy_group77_1", "intro_first_buy_master_1"},
        {"intro_first_sofa_buy_master_2", "intro_first_buy_master_2"},
        {"intro_first_wall_buy_master_2", "intro_first_buy_master_2"},
        {"intro_first_sofa_buy_group77_2", "intro_first_buy_master_2"},
        {"intro_first_wall_buy_group77_2", "intro_first_buy_master_2"},
        {"intro_first_wall_set_master_1", "intro_first_set_master_1"},
        {"intro_first_sofa_set_master_1", "intro_first_set_master_1"},
        {"intro_first_sofa_set_group77_1", "intro_first_set_master_1"},
        {"intro_first_wall_set_group77_1", "intro_first_set_master_1"},
        {"intro_first_sofa_set_master_5", "intro_first_set_master_2"},
        {"intro_first_wall_set_master_5", "intro_first_set_master_2"},
        {"intro_first_sofa_set_group77_2", "intro_first_set_master_2"},
        {"intro_first_wall_set_group77_2", "intro_first_set_master_2"},
        {"intro_fourth_rematch_second_sofa_early_1", "intro_fourth_rematch_second_early"},
        {"intro_fourth_rematch_second_wall_early_1", "intro_fourth_rematch_second_early"},
        {"intro_first_sofa_buy_master_early_2", "intro_first_buy_master_early"},
        {"intro_first_wall_buy_master_early_2", "intro_first_buy_master_early"},
        {"intro_first_sofa_set_master_early_2", "intro_first_set_master_early"},
        {"intro_first_wall_set_master_early_2", "intro_first_set_master_early"},
        {"intro_after_buysofa_furnitrue_group77_1", "intro_second_buy_master_1"},
        {"intro_after_buywall_furnitrue_group77_1", "intro_second_buy_master_1"},
        {"intro_after_buysofa_furnitrue_group77_2", "intro_second_buy_master_2"},
        {"intro_after_buywall_furnitrue_group77_2", "intro_second_buy_master_2"},
        {"intro_after_buysofa_furnitrue_group77_3", "intro_second_buy_master_3"},
        {"intro_after_buywall_furnitrue_group77_3", "intro_second_buy_master_3"},
    };
    // Group 21 still gets the older table, 22 and above the newer one. The tables are built once
    // and live as long as the program, so the returned reference stays valid.
    constexpr int newFunnelGroup = 22;
    return abTestGroup >= newFunnelGroup ? newer : older;
}

// Takes the ids that contain one of the listed parts, drops a few of them again, and replaces the
// rest by their shared name if the table of the group has one. In group 5 "intro_first_sofa_set_3"
// is told as "intro_first_set_3"; an id without an entry goes out as it is.
void NFunnelLogic::OnFteStepFinish(const FteStepFinishBi& event) {
    const std::string& id = event.fteStepId;
    const bool isCounted =
        HasOneOf(id, {"intro_first", "intro_second", "intro_fourth", "intro_goto_match", "intro_open_achievement",
                      "intro_open_pet_room", "intro_pet", "intro_open_story_photo_album_early",
                      "intro_mapexplore_basic_help_", "intro_after"});
    // The exclusion has to follow the wide match, because "intro_first" alone would let the two
    // "_set_4" steps through.
    if (!isCounted || HasOneOf(id, {"_buy_after", "intro_first_sofa_set_4", "intro_first_wall_set_4"})) return;
    const Steps& shared = SharedSteps(NGameRuntime::CurrentABTestGroup());
    const auto step = shared.find(id);
    LogFunnel(step == shared.end() ? id : step->second);
}

// --- Days and levels ------------------------------------------------------------------------------------------------

static int DaysSince(int utcTime) {
    // Counts changes of the UTC date, not spans of 24 hours: from 23:50 to 00:10 is 1, from 00:10
    // to 23:50 is 0. A clock that was set back can make it negative.
    return (NTimeUtils::GetUTCTDate().Date() - NTimeUtils::TimeStampToUtcDateTime(utcTime).Date()).Days();
}

void NFunnelLogic::CountLaunchDay() {
    const auto user = NGameRuntime::UserData();
    if (!user) return;
    auto& days = user->analysisData();
    const bool isFirst = days.lastLaunchTime() < 1;
    // A first launch is treated like a launch on the day after, so it enters the streak as its
    // first day. 0 means the day is already counted and a negative value means the clock went
    // back; both return. 1 carries the streak on, 2 or more breaks it.
    const int since = isFirst ? 1 : DaysSince(days.lastLaunchTime());
    if (since < 1) return;
    if (since == 1)
        days.ConstLaunch();
    else
        days.ResetConstLaunch();
    // Comes after the streak was updated, since it reads the new day counts.
    ReportStreak(days);
    // Also holds on later days: a player who is away on day 4 and returns on day 9 is reported
    // then, and LogFreshEvent keeps it to one time.
    if (!isFirst && days.firstLaunchTime() > 0 && DaysSince(days.firstLaunchTime()) >= 4)
        NTrackingManager::Instance().LogFreshEvent("Login_on_4th_day_after_install", GetBaseFunnelData(),
                                                   {"Facebook", "Firebase"});
}

void NFunnelLogic::ReportStreak(const NUserAnalysisData& days) {
    auto& tracking = NTrackingManager::Instance();
    const int first = days.firstConstLaunchDay();
    // The first streak is reported at exactly 3 and 7 days while it has not ended, once each.
    if (!days.firstConstLaunchEnded() && (first == 3 || first == 7))
        tracking.LogFreshEvent(Format("Keep_login_after_install_{0}_days", first), GetBaseFunnelData(), {"Firebase"});
    // The current streak is compared with "at least", so a streak of 8 days sends both events, and
    // again on each further day that is counted.
    for (const int streak : {3, 7})
        if (days.constLaunchDay() >= streak)
            tracking.LogEventToProviders(Format("Keep_login_{0}_days", streak), GetBaseFunnelData(), {"Facebook"});
}

void NFunnelLogic::OnGameFinish(const EraseGameFinish& event) {
    const auto user = NGameRuntime::UserData();
    if (!event.success || !user) return;
    auto& tracking = NTrackingManager::Instance();
    const int level = event.runtime->levelId;
    const JsonNode data = GetBaseFunnelData();
    // Below 1 means the same UTC date as the first launch, so level 20 must be won before that
    // date changes.
    if (level == 20 && DaysSince(user->analysisData().firstLaunchTime()) < 1)
        tracking.LogFreshEvent("20_Levels_Played_In_Day_1", data, {"Facebook", "Firebase"});
    // Winning level 2 is what counts as the end of the tutorial; losses have already returned
    // above.
    if (level == 2) tracking.LogTutorialCompleted(true, data);
    tracking.LogLevelCompleted(level, true, data);
    if (level == 20 || level == 100 || level == 300)
        tracking.LogEventToProviders(Format("Level_Archived_{0}", level), data, {"Facebook", "Firebase"});
}
