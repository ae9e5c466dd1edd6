// A contest of the calendar from its first day until its list is forgotten, and the weekly prizes.
#include "events/rewards/mail/MailRecords.h"
#include "events/tournaments/RankRecords.h"
#include "events/tournaments/TournamentEvents.h"
#include "network/ServerTest.h"

namespace {

struct ServerRanksTest : ServerTest {
    ServerRanksTest() {
        SetRows("event", {{{"ID", "34"}, {"TYPE", "tournament"}, {"EVENT_PARAM", "1"}}});
        // 30 places less the 28 of the first robot row leave a room two for players, and the room
        // test below counts on that.
        SetRows("tournament", {{{"ID", "1"},
                                {"TYPE", "common"},
                                {"RANK_ID", "cup"},
                                {"PALYER_NUM", "30"},
                                {"ROBOT_ID_1", "1"},
                                {"ROBOT_NUM_1", "28"},
                                {"ROBOT_ID_2", "-1"},
                                {"ROBOT_NUM_2", "5"},
                                {"ROBOT_ID_3", "-1"}}});
        LogIn();
        NGameRuntime::Instance()->SetHasLoggedIn(true);
    }
    std::string Info() {
        Network().GetRankInfo("cup", [this](bool, const NJson::RankInfo& info) {
            seen = Format("{0} {1}-{2}", info.open, info.openTime, info.stopTime);
        });
        Answers();
        return Seen();
    }
    // Waits for the answer before it returns, so scores sent one after another reach the server in
    // that order, and the join orders in the lists can be foretold.
    void Score(const char* uid, int score, const char* list = "cup") {
        Network().UpdateRank(list, uid, score, 0);
        Answers();
    }
    // Besides the text it returns, a call leaves the room's id and closing time in lastRoom and
    // closes, so a test must copy the id before it asks for another list.
    std::string List(const std::string& room = "") {
        Network().RequestRank(
            "cup", 0, -1, 0,
            [this](bool, const NJson::RankData& data) {
                // Ranks count from 0, so self1 is the second place and self-1 means the player is
                // not in the list.
                seen = Format("self{0}", data.selfRank);
                for (const auto& row : data.rankList)
                    seen += Format(" {0}:{1}#{2}", row.uid, row.score, row.join_order);
                lastRoom = data.rankSubId;
                closes = data.rankCloseTime;
            },
            room);
        Answers();
        return Seen();
    }

    std::string lastRoom;
    long long closes = 0;
};

}  // namespace

TEST_F(ServerRanksTest, AContestOpensInRoomsClosesAndStaysForTwoWeeks) {
    server.Tell("clock 2027-01-04 04:00");
    EXPECT_EQ(Info(), "False 0-0");
    // An hour before the opening this score is not taken: the player later joins with 10 points as
    // number 1, without a trace of the 5.
    Score("player1", 5);
    EXPECT_EQ(List(), "self-1");

    server.Tell("clock 2027-01-04 05:00");
    EXPECT_EQ(Info(), Format("True {0}-{1}", Seconds("2027-01-04 05:00:00"), Seconds("2027-01-08 05:00:00")));
    // Ada and ben fill the first room, so player1 and cleo open the next one as numbers 1 and 2.
    for (const char* uid : {"ada", "ben", "player1", "cleo"}) Score(uid, 10);  // a room has two places
    server.Tell("score cup 30 Ada Lovelace");
    // The order puts Ada Lovelace into the player's room as player5, the third to join. Equal
    // scores stand in order of joining, so player1 comes before cleo.
    EXPECT_EQ(List(), "self1 player5:30#3 player1:10#1 cleo:10#2");
    const std::string room = lastRoom;
    EXPECT_EQ(closes, Seconds("2027-01-08 05:00:00"));

    // The stop time itself is already outside the contest. The 99 sent now is refused, which the
    // old room shows later by still having 10.
    server.Tell("clock 2027-01-08 05:00");
    EXPECT_EQ(Info(), "False 0-0");
    Score("player1", 99);
    // Two weeks after the first opening the list starts anew, while the old room can still be read
    // by its id.
    server.Tell("clock 2027-01-18 05:00");  // the next cup
    Score("player1", 1);
    EXPECT_EQ(List(), "self0 player1:1#1");
    EXPECT_EQ(List(room), "self1 player5:30#3 player1:10#1 cleo:10#2");
    // Exactly fourteen days after the close on the 8th, the old room is gone.
    server.Tell("clock 2027-01-22 05:00");
    EXPECT_EQ(List(room), "self-1");
}

TEST_F(ServerRanksTest, OrdersOpenAndCloseAList) {
    server.Tell("clock 2027-01-04 05:00");
    // By the calendar the cup would be open until the 8th, so the order overrules it.
    server.Tell("close cup");
    EXPECT_EQ(Info(), "False 0-0");
    server.Tell("clock 2027-01-12 05:00");
    // The 12th lies between two cups. The 1 opens the list for one day, counted from the moment of
    // the order.
    server.Tell("open cup 1");
    EXPECT_EQ(Info(), Format("True {0}-{1}", Seconds("2027-01-12 05:00:00"), Seconds("2027-01-13 05:00:00")));
    server.Tell("clock 2027-01-18 05:00");
    EXPECT_TRUE(Info().starts_with("True"));  // by the calendar again
}

TEST_F(ServerRanksTest, OnMondaysPrizesComeByMail) {
    // Place 1 falls under the first row and places 2 to 10 under the second. With 40 against 50
    // the player is second in "level" and gets three of item 8. Alone in "ch_stage" the player is
    // first, but the first row names no item for that list, so no mail comes from it.
    SetRows("rankings", {{{"ID", "1"}, {"LEFT_RANK_REGION", "1"}, {"RIGHT_RANK_REGION", "1"}, {"LEVEL_ITEM_1", "7"}},
                         {{"ID", "2"},
                          {"LEFT_RANK_REGION", "2"},
                          {"RIGHT_RANK_REGION", "10"},
                          {"LEVEL_ITEM_1", "8"},
                          {"LEVEL_NUM_1", "3"},
                          {"CH_STAGE_ITEM_2", "9"},
                          {"CH_STAGE_NUM_2", "4"}}});
    server.Tell("clock 2027-01-10 12:00");
    Score("ada", 50, "level");
    Score("player1", 40, "level");
    Score("player1", 1, "ch_stage");
    // From Sunday the 10th the clock jumps over the Mondays 11, 18 and 25. The scores were sent
    // once and still count for each of the three.
    server.Tell("clock 2027-01-25 12:00");
    Network().LoadMail([this](bool, const std::vector<NJson::Mail>& mails) {
        for (const auto& mail : mails) {
            const JsonNode content = mail.content.WriteJson();
            seen += content["message_params"].Print() + content["data"].Print() + "\n";
        }
    });
    Answers();
    const std::string prize = R"({"p":[2]}{"rewards":[{"id":8,"count":3}],"extra":{"slot":"level"}})";
    EXPECT_EQ(Seen(), prize + "\n" + prize + "\n" + prize + "\n");  // one for each Monday
}

TEST_F(ServerRanksTest, TheLogInTellsTheHighestLevel) {
    SetRows("m3_level", {{{"ID", "1"}}, {{"ID", "2"}}});
    NEventManager::Instance()->Listen<LevelInfosGot>(
        [this](const auto& event) { seen = event.gameConfig["levelinfos"].Text().substr(0, 45); });
    // The fixture logged in before these rows were set and before anyone listened, so a second
    // log-in is needed to see the event.
    LogIn();
    EXPECT_EQ(Seen(), "{_i_=[_{_g_=0+_m_=2}_+_{_g_=1+_m_=2}_+_{_g_=2");
}
