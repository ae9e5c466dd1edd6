// The rank lists of the world: what the servers hear of the player, what he hears of others, and his own row.
#include "core/records/JsonObject.h"
#include "engine/ui/RecyclingList.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "events/tournaments/ranks/NRankLogic.h"
#include "events/tournaments/ranks/RankListView.h"
#include "network/ServerTest.h"
#include "network/UserBrief.h"
#include "ui/GameDialogs.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/widgets/TabControl.h"
#include "userdata/mini/NUserChallengeData.h"

namespace {

// Tests the world's rank lists in two settings: WorldRanks talks to a test server, and RankDialog
// opens the dialog with the game's tables. The first counts the updates sent for the player and
// turns the answers to a list request into text. The second scrolls the list and looks at the
// copies of the player's own row at its edges. Between them stand checks of plain helpers for
// scores, countdowns, groups and saved profiles, which need no list from the server.
struct WorldRanks : ServerTest {
    WorldRanks() {
        for (const char* table : {"new_feature", "feature", "rankings", "player_avatar", "avatar_frame"})
            LoadGameRows(table);
        StartLogic();
        StartLogic<NRankLogic>();
        user->SetLevel(31);
    }
    void GoOnline() {
        LogIn();
        // The id has to be the one given at log-in, so that the player is known by the same name
        // in the lists. It is set before LoginFinished starts the first updates.
        user->SetUserId(Network().uid);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Send(LoginFinished());
        Answers();
    }
    int Updates() {
        // Reading the log also empties it, so a count covers what was sent since the last call.
        const std::string asked = Asked();
        int count = 0;
        for (size_t at = 0; (at = asked.find("rank/update", at)) != asked.npos; ++at) ++count;
        return count;
    }
    // Each answer as the names of the list, with a score for who comes first.
    std::string Show(RankType type) {
        // The callback can run more than once for a request, and the texts are joined. An answer
        // with data ends in a semicolon, which lets a test count them. An answer without data
        // stops behind the colon.
        Send(ShowRank::Create(type, [this](bool ok, RankType, const std::shared_ptr<UIRankData>& data) {
            seen += Format("{0}:", ok);
            if (!data) return;
            int unknown = 0;
            // Six dots stand for a player whose name isn't known yet. The text ends with the
            // number of such rows and the length of the list.
            for (const auto& row : data->rankList) unknown += row->userName == "......";
            const UIRankItemData& first = *data->rankList.front();
            seen += Format("self{0} {1}={2} {3}/{4};", data->selfRank, first.userName, first.score, unknown,
                           data->rankList.size());
        }));
        Answers();
        return Seen();
    }
};

struct RankDialog : GameDialogs {
    RankDialog() {
        for (const char* table : {"feature", "rankings", "player_avatar", "avatar_frame"}) LoadGameRows(table);
        user->SetUserId("me");
    }
};

}  // namespace

// Nothing is sent before the log-in. After it two updates go out, then one for a new level. At
// level 5 he is too low to be placed, and a change sends nothing.
TEST_F(WorldRanks, OnlyWhoPlaysOnlineAndHasComeFarEnoughIsPlaced) {
    user->SetLevel(32);
    Frames(2);
    EXPECT_EQ(Updates(), 0);
    GoOnline();
    EXPECT_EQ(Updates(), 2) << "his level and his home";
    user->SetLevel(33);
    Frames(2), Answers();
    EXPECT_EQ(Updates(), 1);
    user->SetLevel(5);
    Frames(2), Answers();
    EXPECT_EQ(Updates(), 0);
}

TEST_F(WorldRanks, AListComesAtOnceAndTheNamesOfTheFirstBeforeTheOthers) {
    GoOnline();
    EXPECT_EQ(Show(RankType::Challenge), "True:") << "nobody has played it";
    // The scores run from 900 to 923, so Rival 23 must stand first.
    for (int i = 0; i < 24; ++i) server.Tell(Format("score level {0} Rival {1}", 900 + i, i));
    const std::string answers = Show(RankType::Level);
    EXPECT_NE(answers.find("Rival 23=923"), answers.npos) << answers;
    // There are two answers: the list at once, and again when more names have come. In at least
    // one of them no name is missing.
    EXPECT_EQ(std::ranges::count(answers, ';'), 2) << answers;
    EXPECT_NE(answers.find(" 0/"), answers.npos) << answers;
}

// Ranks count from 0 here, so ben's 100 is already behind the hundred shown places. The player's
// own row is added with his level, 31, as the score, and its rank reads "100+".
TEST_F(WorldRanks, WhoHasNoPlaceStandsBehindTheList) {
    std::vector<UIRankRow> rows = {std::make_shared<UIRankItemData>("ada", 7, 0),
                                   std::make_shared<UIRankItemData>("ben", 3, 100)};
    EXPECT_EQ(NRankHelper::AppendSelf(RankType::Level, rows), UIRankData::outRank);
    EXPECT_EQ(rows.back()->score, 31);
    EXPECT_EQ(NRankHelper::RankText(rows.back()->rank), "100+");
    user->challengeData().CloseChallenge();
    // With the challenge closed he has no score to show and gets no row. The call also cuts the
    // rows it is given: his old row and ben's go, and ada stays.
    EXPECT_EQ(NRankHelper::AppendSelf(RankType::Challenge, rows), -1);
    EXPECT_EQ(rows.size(), 1u) << "only the shown places are left";
}

TEST_F(WorldRanks, MoreStagesCountMoreThanFewerMoves) {
    using Stages = std::pair<int, int>;
    const auto score = NRankHelper::GetChallengeRankScore;
    EXPECT_EQ(NRankHelper::ParseChallengeRankScore(score(3, 120)), Stages(3, 120));
    // Values over the limits are cut to 15 stages and 50000 moves. Without the cut, many moves
    // could spill over into the stages.
    EXPECT_EQ(NRankHelper::ParseChallengeRankScore(score(99, 60'000)), Stages(15, 50'000));
    EXPECT_GT(score(3, 119), score(3, 120));
    EXPECT_GT(score(4, 49'000), score(3, 0));
}

TEST_F(WorldRanks, PrizesComeOnMondayMornings) {
    // The turn is on Monday at five. From 04:00 it is one hour. From 06:00 it is 6 * 24 + 23 = 167
    // hours, to the next week. From Sunday at 05:00 it is 24.
    for (const auto& [time, hours] :
         {std::pair("2027-01-04 04:00:00", 1), {"2027-01-04 06:00:00", 6 * 24 + 23}, {"2027-01-10 05:00:00", 24}}) {
        SetClock(time);
        EXPECT_EQ(NRankHelper::GetRewardCountdown(), hours * 3600) << time;
    }
}

// Player d is left out though he is first. Ranks 2, 7 and 40 of b, a and c become 1, 2 and 3, so
// the list is also sorted anew.
TEST_F(WorldRanks, AGroupOfAListHasRanksOfItsOwn) {
    UIRankData data;
    for (const auto& [uid, rank] : {std::pair("a", 7), {"b", 2}, {"c", 40}, {"d", 1}})
        data.rankList.push_back(std::make_shared<UIRankItemData>(uid, 0, rank));
    user->SetUserId("c");
    data.FixToSubRank({"a", "b", "c"});
    EXPECT_EQ(data.selfRank, 3);
    EXPECT_EQ(data.rankList.front()->uid + data.rankList.back()->uid, "bc");
}

TEST_F(WorldRanks, SavesOfOthersMayHaveNumbersAsTexts) {
    UIRankItemData row("ada", 0, 0);
    // Numbers are accepted as texts, so "12" gives 12, and a text that is no number gives -1. For
    // the truth value, spaces and upper case don't matter.
    NRankHelper::ReadBrief(row, {"ada", JsonNode::Parse(R"({"_userName":"Ada","_profileData._iconId":"12",
        "_profileData._frameId":"new","_battlePassData._isBoughtCredit":" TRUE"})")});
    EXPECT_EQ(Format("{0} {1} {2} {3}", row.userName, row.iconId, row.frameId, row.boughtBattlePass), "Ada 12 -1 True");
}

TEST_F(RankDialog, ThePlayersOwnRowIsAlwaysInView) {
    const auto dialog = DialogSample::Open("Main_Rank_Dialog");
    ASSERT_TRUE(dialog);
    Wait(0.6);
    const auto list = dialog->sceneObject().GetComponentInChildren<RankListView>();
    // Gives the state of the upper and the lower copy after a short wait, as the list needs a
    // moment to follow a scroll.
    const auto copies = [&] {
        Wait(0.1);
        return Format("{0} {1}", list->UpItemScript()->sceneObject().IsActiveSelf(),
                      list->DownItemScript()->sceneObject().IsActiveSelf());
    };
    EXPECT_EQ(copies(), "False True");
    const int own = list->DownItemScript()->Index();
    // Two rows before his own brings the real row into view, and both copies must go. One row
    // behind it, his row lies above the view and the upper copy appears.
    list->ScrollTo(own - 2);
    EXPECT_EQ(copies(), "False False");
    EXPECT_TRUE(list->ShownItem(own)->IsOwn());
    list->ScrollTo(own + 1);
    EXPECT_EQ(copies(), "True False");
    // With -1 the list has no own row, so neither copy may stay from the list before.
    list->Init({std::make_shared<UIRankItemData>("ada", 0, 0)}, -1);
    EXPECT_EQ(copies(), "False False");
}

TEST_F(RankDialog, WhoReadsAListStaysWhereHeIsWhenItGrows) {
    const auto dialog = DialogSample::Open("Main_Rank_Dialog");
    ASSERT_TRUE(dialog);
    Wait(0.6);
    const auto list = dialog->sceneObject().GetComponentInChildren<RankListView>();
    // Fills the list with ids made of a prefix and a number and gives the distance to row 0, which
    // tells how far it is scrolled.
    const auto answer = [&](const std::string& first, int count) {
        std::vector<UIRankRow> rows;
        for (int i = 0; i < count; ++i)
            rows.push_back(std::make_shared<UIRankItemData>(first + std::to_string(i), 0, i));
        list->Init(std::move(rows), -1);
        return list->LoopListView()->DistanceTo(0);
    };
    const float start = answer("a", 40);
    list->ScrollTo(12);
    const float place = list->LoopListView()->DistanceTo(0);
    EXPECT_LT(place, start);
    // The first 40 ids are the same, so five more rows leave the reader's place as it is. Ids with
    // another prefix count as a new list and begin at the top.
    EXPECT_EQ(answer("a", 45), place);
    EXPECT_EQ(answer("b", 50), start) << "others play now";
}

TEST_F(RankDialog, TheChallengeLeadsToItsOwnList) {
    // The event that opens the dialog needs this logic, which the fixture doesn't start by itself.
    StartLogic<NRankLogic>();
    Send(ShowRankDialog::Create(RankType::Challenge));
    Wait(0.1);
    EXPECT_EQ(ui->GetTop()->sceneObject().GetComponentInChildren<TabControl>()->CurrentIndex(), 2);
}
