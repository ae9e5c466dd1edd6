// What each operation asks, and what it makes of the answers.
#include "engine/TestFolder.h"
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "events/mini/review/UserStatistics.h"
#include "events/rewards/mail/MailRecords.h"
#include "events/teams/BrandEvents.h"
#include "events/tournaments/RankRecords.h"
#include "network/ServerTest.h"
#include "userdata/teams/NBrandData.h"

namespace {

// Starts each test as a logged-in player "me" who belongs to a team, with the record of questions
// emptied. Operations report through Note() into a shared text that Seen() collects.
struct OperationsTest : ServerTest {
    OperationsTest() {
        LogIn();
        // LoadMail depends on this flag: without it the operation reports failure at once, as the
        // mail test shows at its end.
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        user->SetUserId("me");
        // The team's rank operations take no team as an argument. The "team" in their expected
        // questions comes from here.
        user->BrandData().SaveBrandInfo("team", "member");
        // Throws away the questions of the login, so that the first Asked() in a test holds only
        // what the test itself caused.
        Asked();
    }
    // Notes how an operation ends: "True" with an extract of the answer.
    auto Note() {
        // The generic second parameter lets one note serve operations with different kinds of
        // answers. It appends, so several endings show up in the order they came.
        return [this](bool ok, const auto&) { seen += ok ? "ok " : "failed "; };
    }
    // Waits for the answers first and then empties the text, so each call reports only what ended
    // since the last one. An empty result means that no callback wrote anything.
    std::string Seen() {
        Answers();
        return std::exchange(seen, {});
    }
};

}  // namespace

TEST_F(OperationsTest, AskWithTheBodiesThatTheServersKnow) {
    auto& network = Network();
    // The four numbers are level, total level, weekly help and join time, in that order, as the
    // JSON below shows. A field put in between would shift them.
    const NBrandMemberInfo member{"me", "Zoe", "1", "member", 5, 5, 0, 0, "2", NExtraMemberInfo{true}};
    // Questions are compared as text, so the order of the keys and the zeros written out matter as
    // much as the values.
    const std::string memberJson =
        R"({"user_id":"me","nick_name":"Zoe","avatar":"1","role":"member","level":5,"total_level":5,)"
        R"("weekly_help_count":0,"join_time":0,"avatar_frame":"2","info":{"is_bought_credit":true}})";
    // Each case pairs a call with the path and body it must produce. The calls are stored as
    // functions and run later, one by one, so that each question can be told apart.
    const struct {
        std::function<void()> ask;
        std::string question;
    } cases[] = {
        {[&] { network.CheckBrand(Note()); }, "check "},
        {[&] { network.CheckBrandNameRepeat("a\"b", Note()); }, R"(check_guild_name_repeat {"name":"a\"b"})"},
        {[&] {
             network.CreateBrand({3, "Foxes", "", 10, 1, member}, Note());
         },
         R"(create {"badge_id":3,"name":"Foxes","desp":"","min_join_level":10,"allow_join":1,"user_info":)" +
             memberJson + "}"},
        {[&] {
             // Unlike creating, updating names the team first and sends no member; the rest of the
             // fields keep their order.
             network.UpdateBrand({"t", 3, "Foxes", "", 10, 2}, Note());
         },
         R"(update {"guild_id":"t","badge_id":3,"name":"Foxes","desp":"","min_join_level":10,"allow_join":2})"},
        {[&] { network.GetBrandInfo("t", true, Note()); }, R"(get_guild_info {"guild_id":"t","is_self":true})"},
        {[&] {
             // The empty braces leave the extra part at its defaults, and it is still sent, with
             // is_bought_credit as false.
             network.UpdateMemberInfo({"Zoe", "1", "2", {}}, Note());
         },
         R"(update_member_info {"nick_name":"Zoe","avatar":"1","avatar_frame":"2","info":{"is_bought_credit":false}})"},
        {[&] { network.UpdateMemberRecord(57, Note()); }, R"(update_member_record {"level":57,"total_level":57})"},
        {[&] { network.GetRecommendBrandList({20}, Note()); }, R"(list {"max_guild_count":20})"},
        {[&] { network.SearBrand("fox", Note()); }, R"(search {"query":"fox"})"},
        {[&] {
             // Here the team goes under join_guild_id and the member under info, where creating a
             // team uses user_info for the same record.
             network.JoinBrand({"t", member}, Note());
         },
         R"(join {"join_guild_id":"t","info":)" + memberJson + "}"},
        {[&] { network.QuickJoin({member}, Note()); }, R"(random_join {"info":)" + memberJson + "}"},
        {[&] {
             network.LeaveBrand({"t", true, "ben"}, Note());
         },
         R"(leave {"guild_id":"t","forced":true,"member_id":"ben"})"},
        {[&] {
             network.BrandChatNewMsg({"t", 7}, Note());
         },
         R"(chat_new_message {"guild_id":"t","global_seq_id":7})"},
        {[&] {
             // The two empty values at the end of the message leave no key behind, while zeros
             // such as create_time are written. The plus sign has to arrive unchanged.
             network.BrandSendChatMsg({"t", {{0, "me", 1, "hi+all", 0, {}, {}}}, 7}, Note());
         },
         R"(send_chat_message {"guild_id":"t","chat_info":[{"global_seq_id":0,"user_id":"me","msg_type":1,)"
         R"("content":"hi+all","create_time":0}],"cur_seq_id":7})"},
        {[&] {
             network.BrandGetChatList({"t", 0, 205}, Note());
         },
         R"(get_chat_list {"guild_id":"t","global_seq_id":0,"native_version":205})"},
        {[&] {
             network.GuildActivityBrandChatBattlePassGift({"t", 7}, Note());
         },
         R"(receive_chat_gift {"guild_id":"t","chat_seq_id":7})"},
        {[&] { network.CreateSupport({"t"}, Note()); }, R"(create_support {"guild_id":"t"})"},
        {[&] { network.GetSupportInfo({"t"}, Note()); }, R"(get_support_info {"guild_id":"t"})"},
        {[&] {
             network.HelpSupportInfo({"t", 7}, Note());
         },
         R"(help_support_info {"guild_id":"t","support_id":7})"},
        {[&] { network.RequestBrandRankStatus("r", Note()); },
         R"(get_guild_rank_status {"guild_id":"team","rank_id":"r"})"},
        {[&] { network.RequestBrandUserRankList("r", "2", Note()); },
         R"(get_user_rank_list {"guild_id":"team","rank_id":"r","period":"2"})"},
        {[&] { network.RequestBrandRankList("r", Note()); },
         R"(get_guild_rank_list {"guild_id":"team","rank_id":"r"})"},
        {[&] { network.RequestHistoryBrandRankList("r", "2", Note()); },
         R"(get_guild_history_rank_list {"guild_id":"team","rank_id":"r","period":"2"})"},
        {[&] { network.BrandUpdateUserRankScore("r", 1LL << 40, {[](bool) {}}); },
         R"(update_user_rank_score {"guild_id":"team","rank_id":"r","score":1099511627776})"},
        {[&] {
             network.GetGuildActivityInfo({3, 4}, Note());
         },
         R"(activity/get_infos {"activity_ids":[3,4]})"},
        {[&] {
             // No score is given here, yet self_score is sent as 0.
             network.GetGuildActivityGetRankInfo({3, "t", "2"}, Note());
         },
         R"(activity/get_rank_info {"activity_id":3,"guild_id":"t","period":"2","self_score":0})"},
        {[&] {
             network.GuildActivityUpdateRankScore({3, "t", "2", 9}, Note());
         },
         R"(activity/update_rank_score {"activity_id":3,"guild_id":"t","period":"2","self_score":9})"},
        {[&] {
             // An empty team drops guild_id from the question altogether, but the score that
             // wasn't given is again sent as 0.
             network.GuildActivityGetUserInfo({3, {}, "2"}, Note());
         },
         R"(activity/get_user_info {"activity_id":3,"period":"2","self_score":0})"},
        {[&] { network.GetRankInfo("r", Note()); }, R"(rank/get_rank_info {"rank_id":"r"})"},
        {[&] { network.RequestRank("r", 0, -1, 20, Note()); },
         R"(rank/list {"rank_id":"r","rank_start":0,"rank_end":-1,"self_near":20})"},
        {[&] { network.RequestRank("r", 0, 9, 0, Note(), "s"); },
         R"(rank/list {"rank_id":"r","rank_start":0,"rank_end":9,"self_near":0,"rank_sub_id":"s"})"},
        {[&] { network.UpdateRank("r", "me", 5, 0); }, R"(rank/update {"rank_id":"r","uid":"me","score":5,"mode":0})"},
        {[&] {
             // With parameters given, params is added at the end. The case before has none and
             // must not carry the key.
             network.UpdateRank("r", "me", 5, 1, {3, 5});
         },
         R"(rank/update {"rank_id":"r","uid":"me","score":5,"mode":1,"params":[3,5]})"},
        {[&] { network.LoadMail(Note()); },
         R"(mail/get_new_mail {"api_version":"1","official":true,"channel":"","country":"US","language":"EN",)"
         R"("version":205})"},
        {[&] {
             network.ReadMail({"m", "n"}, {[](bool) {}});
         },
         R"(mail/read_mail {"mail_ids":["m","n"]})"},
        {[&] { network.SendFCMToken("t", Note()); }, R"(push/update_fcmtoken {"token":"t"})"},
        {[&] { network.GetUserTag("paid_forecast", Note()); },
         R"(/data/v1/get_user_tags {"project":"dwell_wick","user_id":"me","adjust_id":""})"},
        {[&] {
             // A question that begins with a slash is already a full path, so the loop below adds
             // no prefix to it.
             network.RequestReviewData({"dwell_wick", "me"}, Note());
         },
         R"(/data/get_user_statistics {"project":"dwell_wick","user_id":"me"})"},
    };
    // The question for mails reports the country. Setting it here is early enough, because the
    // cases above have only been stored and not yet run.
    Device::Facts().country = "US";
    for (const auto& [ask, question] : cases) {
        ask();
        // Lets the question finish before it is compared, so nothing of it can spill over into the
        // next case.
        Answers();
        // Short paths get their prefix here: "rank/list" becomes "/game/v2/rank/list", while
        // "join" and "activity/get_infos" go below "/game/v2/guild/".
        std::string path = question;
        if (!path.starts_with("/"))
            path = (path.starts_with("rank/") || path.starts_with("mail/") || path.starts_with("push/")
                        ? "/game/v2/"
                        : "/game/v2/guild/") +
                   path;
        // The comparison covers everything asked since the last case, so a second question would
        // fail it too. A question without a body, such as "check ", ends in the blank after its
        // path.
        EXPECT_EQ(Asked(), path + "\n");
    }
}

TEST_F(OperationsTest, ATeamsAnswerIsReadIntoItsRecord) {
    // Two numbers are sent as text on purpose, the rank "1" and the join time "77"; both must be
    // read as numbers. The member comes without info, which has to stay empty instead of being
    // filled with defaults.
    server.Tell(R"(add guild/get_guild_info {"err_code":"OK","guild_info":{"guild_id":"t","badge_id":3,
                    "extra":{"last_period_tour_rank":"1"},"member_info":[{"user_id":"ben","level":9,"join_time":"77"}]}})");
    Network().GetBrandInfo("t", true, [&](bool ok, const NGetBrandResult& result) {
        // A failed ASSERT leaves only this callback, not the test. The word "read" is therefore
        // set last, and the check after it also catches a callback that never ran.
        ASSERT_TRUE(ok && result.Success() && result.guild_info);
        const NBrandInfo& team = *result.guild_info;
        EXPECT_EQ(team.badge_id, 3);
        EXPECT_EQ(team.extra->last_period_tour_rank, 1);
        ASSERT_EQ(team.member_info.size(), 1u);
        EXPECT_EQ(team.member_info[0].join_time, 77);
        EXPECT_FALSE(team.member_info[0].info);
        seen = "read";
    });
    EXPECT_EQ(Seen(), "read");

    // This answer isn't JSON. The result must then count as unsuccessful and carry no error code,
    // whatever the first parameter says, which is why it is left unnamed.
    server.Tell("say get_chat_list nonsense");
    Network().BrandGetChatList({}, [&](bool, const NBrandGetChatListResult& result) {
        EXPECT_FALSE(result.Success());
        EXPECT_EQ(result.ErrorCode(), ServerErrCode::None);
        seen = "read";
    });
    EXPECT_EQ(Seen(), "read");
}

TEST_F(OperationsTest, WhoIsInNoTeamHearsItFromItsRanks) {
    NEventManager::Instance()->Listen<BrandKickedOut>([this](const auto&) { seen += "kicked out "; });
    // Case doesn't matter in the code for success, so "oK" passes. The server's ordinary answer
    // and the code 1611 both fail and also raise the event, after the callback. Another code, an
    // empty answer or a status of 500 only fails: a disturbed server must not cost anybody the
    // team.
    const struct {
        const char *order, *seen;
    } cases[] = {
        {R"(add guild {"err_code":"oK"})", "ok "},
        {"good", "failed kicked out "},
        {R"(add guild {"err_code":"1611"})", "failed kicked out "},
        {R"(add guild {"err_code":"NoSuchGuild"})", "failed "},
        {"say guild {}", "failed "},
        {"fail guild 500", "failed "},
    };
    for (const auto& [order, expected] : cases) {
        // Takes back the order of the case before; otherwise its changed answer would still apply
        // to this one.
        server.Tell("good");
        server.Tell(order);
        Network().RequestBrandRankList("r", Note());
        EXPECT_EQ(Seen(), expected) << order;
    }
    server.Tell("good");
    // The period arrives as text and the time as a number, and both land in the status.
    server.Tell(R"(add guild {"err_code":"OK","rank_status":{"period":"3","stop_time":99}})");
    Network().RequestBrandRankStatus("r", [this](bool, const NBrandRankStatus& status) {
        seen = Format("{0} {1}", status.period, status.stop_time);
    });
    EXPECT_EQ(Seen(), "3 99");
}

TEST_F(OperationsTest, RanksKeepTheOrderOfTheScores) {
    // Ben's 2 in mode 1 doesn't lower his 5, while ada's 8 in mode 2 replaces her 9. Waiting after
    // each update keeps them in this order on the server.
    for (const auto& [uid, score, mode] : {std::tuple("ben", 5, 0), std::tuple("player1", 3, 0),
                                           std::tuple("ada", 9, 0), std::tuple("ben", 2, 1), std::tuple("ada", 8, 2)})
        Network().UpdateRank("r", uid, score, mode), Answers();
    const auto list = [this](const char* id) {
        // From 0 to -1 asks for the whole list, and 0 asks for no neighbours of the player.
        Network().RequestRank(id, 0, -1, 0, [this](bool ok, const NJson::RankData& data) {
            seen += Format("{0} self{1}", ok, data.selfRank);
            for (const auto& row : data.rankList) seen += Format(" {0}:{1}:{2}", row.rank, row.uid, row.score);
        });
        return Seen();
    };
    // Ranks count from 0: player1, who is logged in, stands third with 3 points and so has rank 2.
    EXPECT_EQ(list("r"), "True self2 0:ada:8 1:ben:5 2:player1:3");
    // A list without scores is a good answer with no rows and -1 for the player, unlike the empty
    // object below, which leaves the rank at 0.
    EXPECT_EQ(list("other"), "True self-1");
    server.Tell("say rank {}");
    EXPECT_EQ(list("r"), "True self0");

    server.Tell("good");
    // The time comes as text in milliseconds and is cut to seconds: 1700000000999 becomes
    // 1700000000, not rounded up to 1700000001. Text that is no number gives 0.
    server.Tell(R"(add rank {"rank_info":{"open":true,"open_time":"1700000000999","stop_time":"x"}})");
    Network().GetRankInfo("r", [this](bool ok, const NJson::RankInfo& info) {
        seen = Format("{0} {1} {2} {3}", ok, info.open, info.openTime, info.stopTime);
    });
    EXPECT_EQ(Seen(), "True True 1700000000 0");
}

TEST_F(OperationsTest, MailsReachTheirReceiverWithAllThatIsInThem) {
    NJson::MailContent content;
    // Quotation mark and line break are there to be escaped again on the way out. The second
    // reward is empty and the sender has no picture, to show which defaults get written.
    content.ReadJson(JsonNode::Parse(R"({"type":"friend_energy","from":{"id":"me","name":"Zo\"e"},"message":"a\nb",
        "message_params":{"p":["1"]},"data":{"rewards":[{"id":3,"count":1},{}],"extra":{"slot":"level"}}})"));
    Network().SendMail(content, "player1", 0);
    // A receiver nobody knows still counts as sent. The first mail has no callback, so a single
    // "sent " is all there is to see.
    Network().SendMails(content, {"nobody"}, 60, [this](bool ok) { seen += ok ? "sent " : "lost "; });
    EXPECT_EQ(Seen(), "sent ");
    std::string id;
    Network().LoadMail([&](bool, const std::vector<NJson::Mail>& mails) {
        ASSERT_EQ(mails.size(), 1u);
        // The id isn't known beforehand; it is kept so that the mail can be marked as read below.
        id = mails[0].id;
        seen = mails[0].content.WriteJson().Print();
        EXPECT_EQ(mails[0].expiredTime, 0);
    });
    // Missing parts come back as defaults: an iconId of -1, empty texts, and a reward with id 0
    // and count 0.
    EXPECT_EQ(Seen(), R"({"type":"friend_energy","from":{"id":"me","name":"Zo\"e","img":"","iconId":-1},)"
                      R"("message":"a\nb","message_id":"","message_params":{"p":["1"]},"title":"","title_id":"",)"
                      R"("data":{"rewards":[{"id":3,"count":1},{"id":0,"count":0}],"extra":{"slot":"level"}}})");
    Network().ReadMail({id}, [this](bool ok) { seen += ok ? "read " : "failed "; });
    // With no mails to mark, the callback doesn't wait for a server. That is why "nothing" comes
    // before "read", although it was called second.
    Network().ReadMail({}, [this](bool ok) { seen += ok ? "nothing " : "failed "; });
    EXPECT_EQ(Seen(), "nothing read ");
    // A mail that has been read isn't delivered again: the question succeeds with 0 mails.
    Network().LoadMail([this](bool ok, const auto& mails) { seen = Format("{0}{1}", ok, mails.size()); });
    EXPECT_EQ(Seen(), "True0");

    server.Tell("fail send_new 500");
    Network().SendMails(content, {"player1"}, 0, [this](bool ok) { seen += ok ? "sent " : "lost "; });
    EXPECT_EQ(Seen(), "lost ");
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    Network().LoadMail([this](bool ok, const auto&) { seen += ok ? "ok" : "offline"; });
    // Reads the text without waiting for answers, which proves that the refusal comes during the
    // call itself.
    EXPECT_EQ(std::exchange(seen, {}), "offline");
}

TEST_F(OperationsTest, TheDataServiceKnowsThePlayer) {
    Network().GetUserTag("paid_forecast",
                         [this](bool ok, const std::string& tag) { seen = Format("{0} {1}", ok, tag); });
    EXPECT_EQ(Seen(), "True paid_forecast_normal");
    // This code turns the answer into a failure with an empty tag, although the team's ranks
    // accept "oK" as success.
    server.Tell(R"(add get_user_tags {"err_code":"ok"})");
    Network().GetUserTag("paid_forecast",
                         [this](bool ok, const std::string& tag) { seen = Format("{0} {1}", ok, tag); });
    EXPECT_EQ(Seen(), "False ");
    // The date stays the text that was sent; only the coins are read as a number.
    server.Tell(
        R"(add get_user_statistics {"user_achievement":{"coin_gain":12345,"first_date":"2024-02-29 05:07:09"}})");
    Network().RequestReviewData({"dwell_wick", "me"}, [this](bool ok, const GetUserStatisticsReply& reply) {
        seen = Format("{0} {1} {2}", ok, reply.user_achievement->coin_gain, reply.user_achievement->first_date);
    });
    EXPECT_EQ(Seen(), "True 12345 2024-02-29 05:07:09");
}

TEST_F(OperationsTest, PicturesRecordsAndAnalyticsAreHandedOver) {
    // Asks and waits in one step. The name with a blank has to mean the same picture when asking
    // and when uploading.
    const auto exists = [this](const char* name) {
        Network().IsPictureExist(name, [this](bool is) { seen = is ? "there" : "missing"; });
        return Seen();
    };
    EXPECT_EQ(exists("my room"), "missing");
    Network().UploadPicture("PNG", "my room", [this] { seen = "uploaded"; });
    EXPECT_EQ(Seen(), "uploaded");
    EXPECT_EQ(exists("my room"), "there");
    server.Tell("fail share 500");
    // A question that fails is answered with "there", so only a clear no from the server counts as
    // missing.
    EXPECT_EQ(exists("another"), "there");
    Network().UploadPicture("PNG", "another", [this] { seen = "uploaded"; });
    // The callback of an upload has no parameter for failure. It is simply not called, and the
    // text stays empty.
    EXPECT_EQ(Seen(), "");

    const TestFolder folder;
    const std::string path = folder.path + "/record.gz";
    files::Write(path, "packed");
    // Drops the questions about pictures, so that the next look holds the record alone.
    Asked();
    Network().UploadM3Record(path, Note());
    EXPECT_EQ(Seen(), "ok ");
    // The content of the file is the body as it stands, without JSON around it.
    EXPECT_EQ(Asked(), "/data/save_m3_records packed\n");
    // A file that can't be read fails before anything is sent: the last check of this test finds
    // no question from it.
    Network().UploadM3Record(folder.path + "/missing", Note());
    EXPECT_EQ(Seen(), "failed ");

    // The id is 1099511627776, too large for 32 bits. It isn't part of the body but is handed back
    // to the callback, so the caller knows which records arrived.
    Network().SendInHouseBi(JsonNode::Parse(R"({"records":[]})"), 1LL << 40,
                            [this](bool ok, long long id, const std::string&) { seen = Format("{0} {1}", ok, id); });
    EXPECT_EQ(Seen(), "True 1099511627776");
    EXPECT_EQ(Asked(), "/bi {\"records\":[]}\n");
}
