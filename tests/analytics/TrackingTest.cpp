/*
 * Follows what happens in the game on its way to analytics: events are turned into named records,
 * the tracking manager hands them to its providers, and a cache on disk keeps records until they
 * are confirmed. Small providers at the end of that path write down what reaches them, and the
 * tests compare it as text. The funnel tests read their text in portions, each check seeing what
 * has come since the one before. Steps and ids are remembered between events, so the order of the
 * events within a test matters.
 */
#include "analytics/EconomyRecords.h"
#include "analytics/EventRecords.h"
#include "analytics/FunnelEvents.h"
#include "analytics/LevelRecords.h"
#include "analytics/NBiExLogic.h"
#include "analytics/NFunnelLogic.h"
#include "analytics/NTrackingManager.h"
#include "analytics/NTrackingProviderInHouse.h"
#include "analytics/NTrackingProviderMivoSdk.h"
#include "analytics/PlayerRecords.h"
#include "analytics/SaveRecords.h"
#include "engine/assets/Files.h"
#include "engine/device/DesktopSdk.h"
#include "home/story/IntroEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/start/StartEvents.h"
#include "sdk/ShareEvents.h"
#include "sdk/SocialEvents.h"
#include "userdata/PlayerTest.h"
#include "userdata/analytics/NUserAnalysisData.h"

namespace {

// Notes what it gets.
struct Provider : NTrackingProvider {
    // The text belongs to the fixture and is only referred to here, so it has to outlive the
    // provider's last event.
    explicit Provider(std::string& seen) : seen(seen) {}
    std::string_view Name() const override { return "InHouse"; }
    void LogEvent(const std::string& name, const JsonNode& fields) override {
        // A funnel step is noted with its number, as in "1:app_launch ", everything else by name
        // alone.
        seen += name == "funnel" ? Format("{0}:{1} ", fields["sequenceId"].Integer(), fields["stepName"].Text())
                                 : name + " ";
    }
    void LogTutorialCompleted(bool, const JsonNode&) override { seen += "tutorial "; }
    void LogLevelCompleted(int level, bool, const JsonNode&) override { seen += Format("level{0} ", level); }
    std::string& seen;
};

// The provider is registered before the logic starts, so it hears all that the logic logs from its
// start on.
struct Funnel : PlayerTest {
    Funnel() {
        NTrackingManager::Instance().RegisterProvider(std::make_unique<Provider>(seen));
        StartLogic<NFunnelLogic>();
    }
};

JsonNode Record(std::string_view json) { return JsonNode::Parse(json); }
// Lists the numbers of the next batch without confirming it, so asking twice gives the same batch.
std::string Sent(const NTrackingBiCache& cache) {
    long long last = 0;
    std::string ids;
    for (const JsonNode& record : cache.MakeRecordDataToSend(last)) ids += record["seqId"].RawText() + " ";
    return ids;
}

}  // namespace

TEST(TrackingProvider, TheSdkHearsNothingThatItKnows) {
    DesktopSdk& sdk = DesktopSdk::Get();
    sdk.isRecording = true;
    sdk.calls.clear();
    // Returns the SDK calls that one event has caused. The exchange empties the record for the
    // next event, and each call loses the class name up to its first dot.
    const auto told = [&](const char* name, std::string_view fields) {
        NTrackingProviderMivoSdk().LogEvent(name, Record(fields));
        std::string all;
        for (const auto& call : std::exchange(sdk.calls, {})) all += call.substr(call.find('.') + 1) + "; ";
        return all;
    };
    // The event gets the SDK's own name and loses its device field. Texts that hold a number, a
    // truth value or an object are turned into these, while "null" and "1.2.3" stay texts.
    EXPECT_EQ(told("booster_use", R"({"device":"x","a":"12","b":"False","c":"null","d":"1.2.3","e":"{\"f\":1}"})"),
              R"(trackEvent(use_item, {"a":12,"b":false,"c":"null","d":"1.2.3","e":{"f":1}}); )");
    // A finished level 12 is told as level 13 achieved, in the standard call and in the event's
    // name. Without a level the number is 0 and the event keeps its name.
    EXPECT_EQ(told("end_level", R"({"level":12})"),
              "trackStandardLevelAchieved(13, {}); trackEvent(level13_achieved, {}); ");
    EXPECT_EQ(told("end_level", "{}"), "trackStandardLevelAchieved(0, {}); trackEvent(end_level, {}); ");
    Loop::Reset();
}

TEST(TrackingBiCache, RecordsWaitOverARestart) {
    const TestFolder folder;
    // The clock stands still from here on and moves when the test advances it.
    Clock::Stop(1'700'000'000'000);
    const std::string path = folder.path + "/cache";
    {
        // The inner block destroys this cache before another one opens the same path, as a restart
        // would.
        NTrackingBiCache cache(path);
        cache.Load();
        for (int i = 0; i < 13; ++i) cache.CacheRecord(Record(R"({"logId":"x","type":"t"})"));
        // A batch holds at most ten of the 13 records.
        EXPECT_EQ(Sent(cache), "1 2 3 4 5 6 7 8 9 10 ");
        cache.ConfirmSend(10);
        EXPECT_EQ(Sent(cache), "11 12 13 ");
        // A confirmation that comes late, for a number already passed, changes nothing.
        cache.ConfirmSend(9);
        EXPECT_EQ(Sent(cache), "11 12 13 ");
        // Ten seconds later the flush is due, and it has to write the three records that are left.
        Clock::Advance(10);
        cache.CheckAndFlush();
    }
    NTrackingBiCache cache(path);
    cache.Load();
    for (int i = 0; i < 600; ++i) cache.CacheRecord(Record(R"({"type":"t"})"));
    long long last = 0;
    // Records 11 to 13 came back from the disk, so index 3 is the first new one. Its number 14
    // shows that counting goes on over a restart.
    const JsonNode first = cache.MakeRecordDataToSend(last)[3];
    EXPECT_EQ(first["seqId"].Integer(), 14);
    // A record that comes without a logId is given one.
    EXPECT_TRUE(first["logId"].Text().ends_with("_1"));
    cache.ConfirmSend(500);
    EXPECT_EQ(Sent(cache), "501 502 503 504 505 506 507 508 509 510 ") << "and no more than these were kept";
    // A batch ends after ten records anyway, so the one above does not show where the cache ends.
    // This does: of the 603 records none has a number above 511.
    cache.ConfirmSend(511);
    EXPECT_FALSE(cache.hasRecords());

    // A file that cannot be read as a cache gives an empty one and no failure.
    files::Write(path, "nonsense");
    NTrackingBiCache damaged(path);
    damaged.Load();
    EXPECT_FALSE(damaged.hasRecords());
}

TEST_F(Funnel, EachStepIsToldOnceWithItsNumber) {
    NFunnelLogic::appLaunch();
    NFunnelLogic::startLoad();
    // A repeated step is not told again and takes no number: the next one is 3.
    NFunnelLogic::appLaunch();
    Send(StoryStart::Create("new_wall_finish"));
    // Wall and sofa lead to the same step, so the second of them counts as a repetition.
    Send(StoryStart::Create("new_sofa_finish"));
    EXPECT_EQ(Seen(), "1:app_launch 2:start_loading 3:start_new_furniture_finish ");

    NGameRuntime::Instance()->SetCurrentABTestGroup(22);
    // The first two names again become one step, without the wall or the sofa in it. The set_4
    // step and intro_level_x are not told, and so intro_pet_x gets number 5.
    for (const char* step : {"intro_first_wall_buy_master_1", "intro_first_sofa_buy_master_1", "intro_first_sofa_set_4",
                             "intro_pet_x", "intro_level_x"})
        Send(FteStepFinishBi::Create(step));
    EXPECT_EQ(Seen(), "4:intro_first_buy_master_1 5:intro_pet_x ");

    Send(FteStart::Create("intro_level_12", IntroGroup::None, "abc"));
    Send(FteStart::Create("intro_level_13", IntroGroup::None, "abc"));
    Send(FteStart::Create("intro_level_x", IntroGroup::None, "abc"));
    Send(FteEnd::Create("intro_first_wall_set", IntroGroup::None, ""));
    // Content 35 is no step at all, while the last one brings two, numbers 9 and 10.
    for (const int content : {34, 35, 10101004}) Send(StoryContentFinishBi::Create(content));
    EXPECT_EQ(Seen(),
              "6:start_new_guide_13 7:end_decoration 8:story_content_34 9:story_content_10101004 "
              "10:choose_sofa_or_wall_open ");
}

TEST_F(Funnel, DaysInARowAreCounted) {
    SetClock("2024-03-04 12:00:00");
    auto& days = user->analysisData();
    Send(GameStart::Create());
    // A second start on the same day does not count.
    Send(GameStart::Create());
    EXPECT_EQ(days.constLaunchDay(), 1);
    // Only 13 hours later, but another date, and the date is what counts. Coming back from a pause
    // counts like a start.
    SetClock("2024-03-05 01:00:00");
    Loop::Pause(false);
    EXPECT_EQ(days.constLaunchDay(), 2);
    // Two days were left out, so the row begins again at 1.
    SetClock("2024-03-08 01:00:00");
    Send(GameStart::Create());
    EXPECT_EQ(days.constLaunchDay(), 1);
    // This mark does not depend on the row, which has just been broken.
    EXPECT_TRUE(Settings::Has("tracking.fresh.Login_on_4th_day_after_install"));
}

TEST_F(Funnel, EventsBecomeRecordsWithWhatIsKnownOfThePlayer) {
    // Keeps the last record alone, with the event's name as its type, so each event has to be
    // checked before the next one is sent.
    struct Writer : NTrackingProvider {
        explicit Writer(JsonNode& last) : last(last) {}
        std::string_view Name() const override { return "writer"; }
        void LogEvent(const std::string& name, const JsonNode& fields) override {
            last = Parsed(fields);
            last.Set("type", name);
        }
        JsonNode& last;
    };
    JsonNode last;
    NTrackingManager::Instance().RegisterProvider(std::make_unique<Writer>(last));
    StartLogic<NBiExLogic>();
    user->SetUserId("17");

    Send(NGB_SendChestOpenBi{.chestType = "level", .gemAfter = 5, .rewards = {{3, 10}}});
    EXPECT_EQ(last["type"].Text(), "chest_open");
    // The id was set as a text and arrives as a number.
    EXPECT_EQ(last["user_id"].Integer(), 17);
    EXPECT_EQ(last["gemAfter"].Integer(), 5);
    // Rewards become an object from id to amount, with the amount as a text. The openType that was
    // not set is left out altogether.
    EXPECT_EQ(last["rewards"].Print(), R"({"3":"10"})");
    EXPECT_TRUE(last.Has("clientCustoms") && !last.Has("openType"));

    Send(NGB_SendBoosterUseBi{.levelId = 9, .itemType = "hammer", .isHint = true});
    EXPECT_EQ(last["slot"].Text(), "active");
    EXPECT_NE(last["levelId"].Integer(), 9) << "that is the player's";

    Send(NGF_EndLevel::Create(50));
    // Level 51 brings no record, so the one of level 50 is still there. It holds the level and the
    // type, with nothing added about the player.
    Send(NGF_EndLevel::Create(51));
    EXPECT_EQ(last.Print(), R"({"level":50,"type":"end_level"})");

    Send(NGB_SendLevelChestOpenBi{.chestId = 7, .usedGem = true, .freeRewards = {{3, 5}}});
    // Here the rewards are one text of id and amount, and the empty list is left out.
    EXPECT_EQ(last["freeRewards"].Text(), "3_5;");
    EXPECT_TRUE(last["usedGem"].Bool() && !last.Has("totalRewards"));
    // Only the day of the date is sent, without its hour.
    Send(NGB_SendMonthlyBi::Create(DateTime(2024, 2, 29, 5), "3_10", 12));
    EXPECT_EQ(last["date"].Text(), "2024-02-29");
    Send(NGB_CakeCost{.eventId = 12});
    EXPECT_EQ(last["eventId"].Text(), "12") << "an id stays a text";
    Send(NGB_Elite_Debug::Create(OrderedMap<std::string, std::string>{{"seed", "9"}}));
    // The fields of the event join those that clientCustoms has anyway.
    EXPECT_TRUE(last["clientCustoms"].Has("memory") && last["clientCustoms"].Has("seed"));

    // Empties the last record first, so an empty result means that nothing was logged.
    const auto afterMail = [&](std::string_view extra, std::string_view ranks) {
        last = {};
        Send(NGB_RankReward::Create(Record(extra), Record(ranks)));
        return last["rankType"].Text() + last["rank"].RawText();
    };
    // Exactly one rank together with a known slot makes a record; two ranks or the slot "friend"
    // make none.
    EXPECT_EQ(afterMail(R"({"slot":"luxury"})", R"({"p":["7"]})"), "luxury_rankings7");
    EXPECT_EQ(afterMail(R"({"slot":"luxury"})", R"({"p":[7,8]})"), "");
    EXPECT_EQ(afterMail(R"({"slot":"friend"})", R"({"p":[7]})"), "");
    Send(ShareCompleted::Create("room_photo_share", true));
    EXPECT_EQ(last["type"].Text() + ":" + last["share_type"].Text(), "share_back:photo");

    // The price in the iap record comes from this row, as its event carries none.
    SetRows("iap_store", {{{"ID", "5"}, {"PRODUCT_IDENTIFIER_ANDROID", "gems.small"}, {"PURCHASE_DOLLAR", "1.99"}}});
    Send(NGB_LogPurchase{.dollar = 1.99f, .productId = "gems.small", .transactionId = "T1"});
    EXPECT_EQ(last["type"].Text() + last["logPurchase"].RawText() + last["currency"].Text(), "purchases1.99USD");
    Send(NGB_SendIapBi{.productId = "gems.small", .transactionId = "T1"});
    EXPECT_EQ(last["type"].Text() + last["price"].RawText(), "iap1.99");
    Send(NGB_SendIapItemBi::Create("hammer", "panel", "success1"));
    // The event has no transaction of its own; the id is remembered from the purchase before it.
    EXPECT_EQ(last["transactionId"].Text(), "T1");
    last = {};
    Send(NGB_SendIapBi{.productId = "unknown"});
    // A product that is not in the store table is not logged.
    EXPECT_FALSE(last);

    const auto logIn = [&](const char* id) {
        last = {};
        Send(SocialLoggedIn{.platform = NSocialPlatformType::Facebook, .fbId = id});
        return last["type"].Text();
    };
    EXPECT_EQ(logIn("a"), "fb_first_login");
    EXPECT_EQ(logIn("b"), "fb_first_login");
    // Every account that was seen is remembered, not just the last one, so going back to "a" is no
    // first login.
    EXPECT_EQ(logIn("a"), "");
}
