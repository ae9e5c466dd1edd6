// Whole runs of what teams play for: the game on one side, members moved by orders on the other.
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/framework/NEventHelper.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/teams/contest/NBrandTourLogic.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "events/teams/treasure/NBrandTreasureLogic.h"
#include "home/main/PopEvents.h"
#include "network/ServerTest.h"
#include "runtime/GameEvents.h"
#include "runtime/login/NLoginLogic.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/teams/NBrandData.h"

namespace {

using Tour = NBrandTourHelper;
using Chest = NBrandTreasureHelper;

// Game and server keep a clock each, so Begin and GoOn move both, or the runs in the game and the
// scores on the server would fall on different days. Win scores for the player, Tell for the
// others, and the results are then read from the game's data or asked of the server.
struct TeamContests : ServerTest {
    TeamContests() {
        for (const char* table :
             {"game_config", "feature", "event", "brand_tournament", "brand_treasure_chest", "cumulative_reward",
              "chest", "item", "brand_logo_avatar", "player_name", "tournament"})
            LoadGameRows(table);
        town = std::make_unique<GameServer>(GameServer::Setup{.neighbours = 400});
        NGameConfig::UseServer(town->address);
        user->SetLevel(40);
        user->beginnerEventData().DebugFinish();  // else it would have their place
    }
    // Starts the game on that day, or lets it go on there.
    void Begin(const char* date) {
        SetClock(date);
        town->Tell(Format("clock {0}", date));
        StartLogic<NActivityLogic>();
        StartLogic<NCalenderLogic>();
        StartLogic<NBrandTourLogic>();
        StartLogic<NBrandTreasureLogic>();
        StartLogic<NLoginLogic>();
        Network().RequestDyncTables(0, 0);
        LogIn();
        Pass(3);
    }
    // The server gets whole seconds, so a fraction here would let the two clocks drift apart.
    void GoOn(double seconds) {
        town->Tell(Format("clock +{0}", static_cast<int>(seconds)));
        Clock::Advance(seconds);
        Pass(2);
        Send(GameToHome());  // then the game asks for new runs
        Pass(2);
    }
    void Pass(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            // Five frames of 0.2 make one second, and the answers are taken in before the next
            // second begins.
            Frames(5, 0.2);
            Answers();
        }
    }
    void Found() {
        // Goes straight to the network, as NBrandLogic isn't started here. The answer is therefore
        // stored by hand, and before the event goes out, so that its listeners find the team in
        // place.
        Network().CreateBrand({3, "Us", "", 0, 2, {Network().uid, "Zoe", "1", "leader", 40}},
                              [this](bool, const NBrandCreatResult& result) {
                                  user->BrandData().SaveBrandInfo(result.guild_info->guild_id, "leader");
                                  NBrandHelper::SetDetailData(*result.guild_info);
                                  Send(OnCreateBrandResult::Create(&result));
                              });
        Pass(2);
    }
    // Each level sends one point to the tour and one to the chest, whichever of them is on, and a
    // second passes before the next level.
    void Win(int levels) {
        for (; levels > 0; --levels) {
            Send(AddBrandTourScore::Create(1, "play"));
            Send(AddBrandTreasureScore::Create(1));
            Pass(1);
        }
    }
    static NBrandTourLogic& Contest() { return *NGameRuntime::GetLogic<NBrandTourLogic>(); }
    static NBrandTreasureLogic& GreatChest() { return *NGameRuntime::GetLogic<NBrandTreasureLogic>(); }
    std::string Scores() {  // of the teams, or of the members
        Contest().RequestBrandTourInfo([this](bool, const NBrandTourLogic::Teams& list) {
            // A failed answer has no list and adds nothing. Otherwise the first two entries are
            // noted in the list's order, such as "Us:23 other:5 ".
            for (size_t i = 0; list && i < std::min<size_t>(list->rank_data.size(), 2); ++i)
                seen += Format("{0}:{1} ", list->rank_data[i].name == "Us" ? "Us" : "other", list->rank_data[i].score);
        });
        Answers();
        return Seen();
    }

    std::unique_ptr<GameServer> town;
};

}  // namespace

TEST_F(TeamContests, AMatchIsWonAndTheNextContestBegins) {
    Begin("2027-01-16 06:00");
    EXPECT_TRUE(Contest().IsEventRunning());
    Found();
    EXPECT_EQ(Tour::GetTournamentType(), BrandTournamentType::brand_pk);
    town->Tell("leave Ada");
    EXPECT_EQ(town->Tell("enter Ada Us"), "");
    Win(16);
    // His own 16 and these 7 make the 23 below.
    town->Tell("win Ada 7");
    Pass(25);  // a list may be 20 seconds old
    EXPECT_NE(Scores().find("Us:23 "), std::string::npos) << "whoever leads";
    EXPECT_EQ(Contest().ClaimPkReward(Tour::GetProcRewardList()[0]->ChestId).size(), 1u);
    EXPECT_EQ(Contest().ClaimPkReward(Tour::GetProcRewardList()[0]->ChestId).size(), 0u) << "once";

    town->Tell("win Ada 500");
    GoOn(3 * 86'400);
    EXPECT_TRUE(Contest().IsEventSettling());
    // The 16th, three days and four more: this is the 23rd, when the next contest is due, but the
    // open result holds it back.
    GoOn(4 * 86'400);
    EXPECT_TRUE(Contest().IsEventSettling()) << "the tour waits until the result was seen";
    const int gems = user->GetGems();
    Contest().RequestSettlementData(
        [](bool ok, const NBrandTourLogic::Teams& teams, const NBrandTourLogic::Members& members) {
            ASSERT_TRUE(ok);
            EXPECT_TRUE(NBrandTourLogic::HasWon(*teams));
            EXPECT_EQ(Contest().SettlePk(*teams, *members).size(), 3u) << "the second chest, and that of the winners";
            EXPECT_EQ(Contest().SettlePk(*teams, *members).size(), 0u) << "once";
        });
    Answers();
    EXPECT_GT(user->GetGems(), gems);
    // Takes note of the settled result. GoOn then comes home, where the game asks for the run that
    // is due.
    Contest().RefreshEventState();
    GoOn(60);
    EXPECT_TRUE(Contest().IsEventRunning());
    EXPECT_EQ(Tour::GetTournamentType(), BrandTournamentType::brand_tournament);
}

TEST_F(TeamContests, ATourPaysByPlaceAndOwnPoints) {
    Begin("2027-01-23 06:00");
    Found();
    EXPECT_EQ(Tour::GetTournamentType(), BrandTournamentType::brand_tournament);
    Win(2);
    town->Tell("leave Ada");
    town->Tell("enter Ada Us");
    town->Tell("win Ada 5000");
    // Only his own points: Ada's 5000 count for the team and its place.
    EXPECT_EQ(user->BrandTourData().Score(), 2);

    // Points for a team stay with it.
    Send(QuitBrandResult{.res = ServerErrCode::OK, .userId = Network().uid});
    EXPECT_EQ(user->BrandTourData().SelfBrandRank(), -1);
    // The change of team is played by its events alone, and the result needs no more than its code
    // for that.
    const NBrandJoinResult joined = [] {
        NBrandJoinResult result;
        result.err_code = "OK";
        return result;
    }();
    Send(OnJoinBrandResult::Create(&joined));
    // What he has won for the team begins anew, while the sum of the run keeps the 2.
    EXPECT_EQ(user->BrandTourData().Score(), 0);
    EXPECT_EQ(user->BrandTourData().TotalScore(), 2);
    Pass(2);
    Win(10);

    GoOn(3 * 86'400);
    ASSERT_TRUE(Contest().IsEventSettling());
    const auto& data = user->BrandTourData();
    // Stays -1 if no answer comes, so the check below fails then.
    int rank = -1;
    Contest().RequestHistoryBrandRank(data.RankId(), data.RankPeriod(), [&](bool, const auto& list) {
        ASSERT_TRUE(list);
        rank = data.SelfBrandRank();
    });
    Answers();
    // Places are counted from 0, and Ada's 5000 put the team first.
    EXPECT_EQ(rank, 0);
    const auto prize = Contest().SettleTour(rank);
    ASSERT_EQ(prize.size(), 1u);
    EXPECT_EQ(user->GetGems(), prize[0].Count);
    EXPECT_EQ(Contest().SettleTour(rank).size(), 0u) << "once";
    EXPECT_FALSE(Contest().IsEventSettling());
}

TEST_F(TeamContests, PointsWonWithoutAConnectionCountFromTheNextLogIn) {
    // One point is won online and two offline, and the log-in has to bring those two along. The 25
    // seconds are there because a list may be 20 seconds old.
    const auto winThree = [this] {
        Win(1);
        NGameRuntime::Instance()->SetHasLoggedIn(false);
        Win(2);
        LogIn();
        Pass(25);
    };
    // Picks the player's own entry out of the members. It takes auto because the tour and the
    // chest answer with different calls.
    const auto note = [this](const auto& members) {
        for (const auto& member : members)
            if (member.user_id == Network().uid) seen += NumberText(member.score);
    };
    Begin("2027-01-23 06:00");
    Found();
    winThree();
    Contest().RequestBrandUserRank([&](bool, const auto& list) { note(list->rank_data); });
    Answers();
    EXPECT_EQ(Seen(), "3") << "in the tour";
    // Empties the server's record, so that the loop below sees only what was asked after this
    // point.
    town->TakeQuestions();
    // Only the game's clock runs ahead; it is set back below, before both go on together.
    Clock::Advance(7 * 86'400);
    Send(LoginFinished());
    Answers();
    for (const auto& question : town->TakeQuestions())
        EXPECT_EQ(question.path.find("update_user_rank"), std::string::npos)
            << "too late: they would count in the next one";
    Clock::Advance(-7 * 86'400);
    // The 23rd and a week make the 30th, the day on which the chest begins. The 3 below also shows
    // that no point of the tour was carried over.
    GoOn(7 * 86'400);
    winThree();
    const auto& data = *GreatChest().EventData();
    Network().GetGuildActivityGetRankInfo(
        {.activity_id = data.EventId(), .guild_id = Chest::JoinGuildId(), .period = data.Period()},
        [&](bool, const NBrandActivityRankInfo& reply) { note(reply.rank_data); });
    Answers();
    EXPECT_EQ(Seen(), "3") << "for the chest";
}

TEST_F(TeamContests, AResultThatNobodyFetchesIsForgottenAfterTwoWeeks) {
    Begin("2027-01-23 06:00");
    Found();
    Win(1);
    // The two checks enclose the limit: after 17 days the result is still kept, after 19 it is
    // gone.
    GoOn(17 * 86'400);
    EXPECT_TRUE(Contest().IsEventSettling());
    GoOn(2 * 86'400);
    EXPECT_FALSE(Contest().IsEventSettling());
}

TEST_F(TeamContests, WhoHasHelpedToFillTheChestGetsHisShareAtOnce) {
    Begin("2027-01-30 06:00");
    EXPECT_TRUE(Chest::IsNotJoinEvent()) << "he needs a team";
    Found();
    EXPECT_TRUE(GreatChest().IsEventRunning());
    town->Tell("leave Ada");
    town->Tell("enter Ada Us");
    Win(3);
    EXPECT_EQ(GreatChest().EventData()->GuildScore(), 3);
    EXPECT_FALSE(GreatChest().IsEventSettling());
    // 3 and 296 make 299, and the next win brings 300, at which the chest is full.
    town->Tell("win Ada 296");
    Win(1);
    EXPECT_TRUE(Chest::IsHaveReward());
    EXPECT_EQ(GreatChest().EventData()->RewardRank(), 1);
    // His score stays at 3 + 1 = 4, as a full chest takes no more points.
    Win(1);
    EXPECT_EQ(GreatChest().EventData()->Score(), 4) << "it is full";
    EXPECT_GT(GreatChest().ClaimChests().size(), 1u);
    EXPECT_EQ(GreatChest().ClaimChests().size(), 0u) << "once";
    GreatChest().RefreshEventState();
    EXPECT_TRUE(Chest::IsEventCompleted());
    GoOn(28 * 86'400);
    EXPECT_TRUE(GreatChest().IsEventRunning());
    EXPECT_EQ(GreatChest().EventData()->Score(), 0);
}

TEST_F(TeamContests, AChestThatStaysClosedLetsTheNextOneBegin) {
    Begin("2027-01-30 06:00");
    Found();
    Win(1);
    GoOn(3 * 86'400);
    EXPECT_TRUE(Chest::IsSettlementNotCompleted());
    EXPECT_FALSE(Chest::IsHaveReward());
    bool isAnswered = false;
    GreatChest().RequestUserInfo([&](bool ok) { isAnswered = ok; });
    Answers();
    EXPECT_TRUE(isAnswered);
    // There is nothing to claim, and still the settling has to end, or the next chest would wait
    // for it.
    EXPECT_EQ(GreatChest().ClaimChests().size(), 0u);
    EXPECT_FALSE(Chest::IsCheckSettlementState());
}

TEST_F(TeamContests, WhoHasNoTeamHearsNothingOfAChestThatStaysClosed) {
    Begin("2027-01-30 06:00");
    GoOn(3 * 86'400);
    EXPECT_TRUE(Chest::IsSettlementNotCompleted());
    // Whoever asks for a dialog has to get an answer even if there is none to show, or seen would
    // stay empty here.
    const auto onAnswer = [this](const auto& dialog) { seen += dialog ? "a dialog" : "nothing"; };
    Send(TryPopDialog{.eventType = PopEvent::brand_treasure_chest_end, .trigger = onAnswer});
    Answers();
    EXPECT_EQ(Seen(), "nothing");
    // Asking was enough to end the settling, with no dialog to close.
    EXPECT_FALSE(Chest::IsCheckSettlementState());
}
