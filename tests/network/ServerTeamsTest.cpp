// The game on one side, neighbours moved by orders on the other.
#include "events/rewards/mail/MailRecords.h"
#include "network/ServerTest.h"
#include "userdata/teams/NBrandData.h"

namespace {

struct ServerTeamsTest : ServerTest {
    ServerTeamsTest() {
        SetRows("game_config", {{{"ID", "1"}, {"BRAND_MEMBER_MAX", "6"}, {"BRAND_ENERGY_LIMIT", "10"}}});
        SetRows("event", {{{"ID", "16"}, {"TYPE", "brand_tournament"}, {"EVENT_PARAM", "2"}},
                          {{"ID", "17"}, {"TYPE", "brand_treasure_chest"}, {"EVENT_PARAM", "1"}}});
        SetRows("brand_tournament", {{{"ID", "2"}, {"TYPE", "brand_pk"}, {"RANK_ID", "match"}}});
        SetRows("brand_treasure_chest", {{{"ID", "1"}, {"BRAND_TREASURE_CHEST_TARGET_SCORE", "10"}}});
        // Each neighbour is called by its number, except the 19th and 20th, whose names the orders
        // can use: "Ada" is the neighbour with the id neighbour19.
        std::vector<std::string> numbers;
        for (int i = 1; i <= 20; ++i) numbers.push_back(std::to_string(i));
        std::vector<Row> names;
        for (const auto& number : numbers) names.push_back({{"ID", number}, {"EN_NAME", number}});
        names[18].back().second = "Ada";  // only the first eighteen have teams
        names[19].back().second = "Ben Jr";
        SetRows("player_name", names);
        // The base class has already pointed the game at its own server. The address must change
        // before the log-in, so that the player is known to the server with the neighbours, which
        // also takes the orders.
        town = std::make_unique<GameServer>(GameServer::Setup{.neighbours = 20});
        NGameConfig::UseServer(town->address);
        LogIn();
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        // The user data gets the uid of this log-in, the same one that the requests below send.
        user->SetUserId(Network().uid);
    }

    // How an operation ends, with an extract of what it has brought.
    template <class Result>
    auto Note(std::string (*extract)(const Result&)) {
        // The extract is a plain function pointer, so a lambda passed here can't capture anything,
        // and the type of the result has to be named at the call. The success flag is dropped;
        // refusals show by their err_code.
        return [this, extract](bool, const Result& result) { seen = extract(result); };
    }
    std::string Answer() {
        Answers();
        return Seen();
    }
    void Found() {
        Network().CreateBrand({3, "Us", "", 0, 2, {Network().uid, "Zoe", "1", "leader", 30}},
                              [this](bool, const NBrandCreatResult& result) {
                                  // A failed check leaves just this callback, before the missing
                                  // info is read; team then stays empty and the test goes on.
                                  ASSERT_TRUE(result.guild_info);
                                  team = result.guild_info->guild_id;
                              });
        Answers();
        // The callback keeps the id in the fixture alone, so the user's own data is told here.
        user->BrandData().SaveBrandInfo(team, "leader");
    }
    // Asks for messages after the given number, not including it: with three messages, Chat(2)
    // brings the third.
    std::string Chat(long long since = 0) {
        Network().BrandGetChatList({team, since, 205}, Note<NBrandGetChatListResult>([](const auto& result) {
                                       std::string text = result.err_code;
                                       // The error code comes first, so a refused question gives
                                       // the code alone. Of each message the content, name and
                                       // progress are joined without a gap; kinds of messages
                                       // differ in which of them they fill, as in 2:Ada for an
                                       // entry and 4:1 for a request helped once.
                                       for (const auto& message : result.new_chat_infos)
                                           text += Format(" {0}:{1}{2}{3}", message.global_seq_id, message.content,
                                                          message.extra["nick_name"].Text(),
                                                          message.extra["cur_progress"].RawText());
                                       return text;
                                   }));
        return Answer();
    }

    std::unique_ptr<GameServer> town;
    std::string team;
};

}  // namespace

TEST_F(ServerTeamsTest, MembersWriteAskAndHelp) {
    Found();
    // An order that succeeds answers with an empty text, one that is refused with a line of
    // explanation.
    EXPECT_EQ(town->Tell("enter Ada Us"), "");
    EXPECT_EQ(town->Tell("write Ada tea & cake"), "");
    // Founding and entering write messages 1 and 2 themselves. The written text comes encoded for
    // the web, with + for a space and %26 for &.
    EXPECT_EQ(Chat(), "OK 1:Zoe 2:Ada 3:tea+%26+cake");
    EXPECT_EQ(Chat(2), "OK 3:tea+%26+cake");

    Network().CreateSupport({team}, Note<NBrandCreateSupportResult>([](const auto& result) {
                                return result.support_status ? Format("{0}", result.support_status->max_progress)
                                                             : result.err_code;
                            }));
    EXPECT_EQ(Answer(), "5");
    EXPECT_EQ(town->Tell("help Ada"), "");
    EXPECT_EQ(town->Tell("help Ada"), "that cannot be\n") << "twice";
    // The request for help is itself message 4. Its progress is 1 and not 2, so the refused second
    // help has changed nothing.
    EXPECT_EQ(Chat(3), "OK 4:1");
    Network().LoadMail([this](bool, const std::vector<NJson::Mail>& mails) {
        for (const auto& mail : mails) seen += mail.content.type + " from " + mail.content.from->name;
    });
    EXPECT_EQ(Answer(), "guild_help from Ada");

    town->Tell("ask Ada");
    // Ada's own request has become message 5, and that number tells which request is helped.
    Network().HelpSupportInfo({team, 5}, Note<NBrandHelpSupportInfoResult>([](const auto& result) {
                                  return result.err_code + (result.support_status->is_supported ? " supported" : "");
                              }));
    EXPECT_EQ(Answer(), "OK supported");

    // The founder removes someone else here: true goes with a neighbour's uid, while a player who
    // leaves alone sends false with the own one.
    Network().LeaveBrand({team, true, "neighbour19"}, [this](bool, const std::string& text) { seen = text; });
    EXPECT_EQ(Answer(), R"({"err_code":"OK"})");
    EXPECT_EQ(Chat(5), "OK 6:Ada");
}

TEST_F(ServerTeamsTest, WhatCannotBeIsRefused) {
    // Looks for a team by a part of its name and tries to enter the first one found. The id stays
    // in team after the call, and the requests further down use it. When nothing is found, "none"
    // is sent, an id that no team has.
    const auto join = [&](const char* name, int level) {
        Network().SearBrand(name, [this](bool, const NBrandSearchResult& result) {
            team = result.guild_info.empty() ? "none" : result.guild_info[0].guild_id;
        });
        Answers();
        Network().JoinBrand({team, {Network().uid, "Zoe", "1", "member", level}},
                            Note<NBrandJoinResult>([](const auto& result) { return result.err_code; }));
        return Answer();
    };
    EXPECT_EQ(join("nobody's", 30), "NoSuchGuild");
    // BRAND_MEMBER_MAX is 6, so a team of exactly six is as full as one of seven.
    EXPECT_EQ(join("muddy", 5), "GuildMemberMax");   // seven members
    EXPECT_EQ(join("tea at", 5), "GuildMemberMax");  // six
    EXPECT_EQ(join("early", 30), "OK");
    EXPECT_EQ(join("early", 30), "HasJoinGuild");
    // The player joined as a plain member, and changing the team takes a higher position.
    Network().UpdateBrand({team, 1, "Mine now", "", 0, 1}, [this](bool, const std::string& text) { seen = text; });
    EXPECT_EQ(Answer(), R"({"err_code":"PermissionsInsufficient"})");
    Network().LeaveBrand({team, false, Network().uid}, [this](bool, const std::string& text) { seen = text; });
    EXPECT_EQ(Answer(), R"({"err_code":"OK"})");
    // The id in team is still that of an existing team; the refusal comes from the player no
    // longer being in it.
    EXPECT_EQ(Chat(), "NotHaveGuildYet");
    // Having left, the player would be free to found a team, so the name alone is the reason for
    // the refusal.
    Network().CreateBrand({1, "the early birds"},
                          Note<NBrandCreatResult>([](const auto& result) { return result.err_code; }));
    EXPECT_EQ(Answer(), "GuildNameExist");
}

TEST_F(ServerTeamsTest, AMatchHasAnOpponentAndAFinalList) {
    town->Tell("clock 2027-01-16 05:00");
    Found();
    town->Tell("enter Ada Us");
    town->Tell("win Ada 200");
    // The team's score is the sum of its members: Ada's 200 and these 7 make the 207 expected
    // below.
    Network().BrandUpdateUserRankScore("match", 7, [](bool) {});
    Answers();
    // Lives outside the callback because its period is needed again after the match has ended.
    NBrandRankStatus status;
    Network().RequestBrandRankStatus("match", [&](bool, const NBrandRankStatus& now) { status = now; });
    Answers();
    EXPECT_TRUE(status.open);
    // The server gives this time in milliseconds, while Seconds counts whole seconds.
    EXPECT_EQ(status.stop_time, Seconds("2027-01-19 05:00:00") * 1000LL);
    const auto extract = Note<NBrandRankListData>([](const auto& list) {
        std::string text;
        for (const auto& row : list.rank_data) text += Format("{0}.{1} ", row.rank, row.name);
        return text + NumberText(list.rank_data[0].score);
    });
    Network().RequestBrandRankList("match", extract);
    EXPECT_EQ(Answer(), "0.Us 1.The Early Birds 207");

    town->Tell("clock 2027-01-19 05:00");
    const std::string last = Chat();
    // At the very second of the stop time a score is no longer taken.
    Network().BrandUpdateUserRankScore("match", 9000, [this](bool ok) { seen = ok ? "taken" : "closed"; });
    EXPECT_EQ(Answer(), "closed");
    // A finished match is asked for by its period. Had the 9000 counted, the score would be 9207,
    // so a leading 2 shows that it did not.
    Network().RequestHistoryBrandRankList("match", status.period, extract);
    EXPECT_TRUE(Answer().starts_with("0.Us 1.The Early Birds 2"));
}

TEST_F(ServerTeamsTest, WhoHasHelpedToFillTheChestIsRewarded) {
    town->Tell("clock 2027-01-30 05:00");
    Found();
    std::string period;
    // 17 is the ID of the chest's row in the event table. The later questions need the period that
    // comes with this answer.
    Network().GetGuildActivityInfo({17}, [&](bool, const NBrandActivityListInfo& list) {
        ASSERT_TRUE(list.info.size() == 1 && list.info[0].open);
        period = list.info[0].period;
    });
    Answers();
    // The quotes make an empty reward_guild visible.
    const auto prize = [&] {
        Network().GuildActivityGetUserInfo({17, {}, period}, Note<NBrandActivityGetUserInfo>([](const auto& info) {
                                               return Format("'{0}' {1} {2}", info.reward_guild, info.reward_rank,
                                                             info.guild_score);
                                           }));
        return Answer();
    };
    // 4 points are below the target of 10, so there is no team to reward and the rank is -1. With
    // Ada's 8 the sum is 12, the chest is full, and the player, who gave 4 of them, has a rank.
    Network().GuildActivityUpdateRankScore({17, team, period, 4}, {});
    Answers();
    EXPECT_EQ(prize(), "'' -1 4");
    town->Tell("enter Ada Us");
    town->Tell("win Ada 8");
    EXPECT_EQ(prize(), Format("'{0}' 1 12", team));
}
