/*
 * Checks both halves of a response: collecting what a hit is to do, and PlayRsp, which carries it
 * out on the map, the goals and the covered areas. Entries take effect when the response is
 * played, not when they are added. By then a piece may be gone or a cell may refuse, so playing
 * has to look again. A response comes from flow.NewResponse, and its memory is used again after it
 * is released.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "match3/model/NEraseDefine.h"
#include "match3/rules/TestPlay.h"

using enum NElementName;
using testing::ElementsAre;

TEST(NEraseMsgResponse, RecordsTheSameOnce) {
    TestPlay play({"AB", "BA"});
    play.Start();
    auto response = play.flow.NewResponse();
    auto &a = *play.At(0, 1), &b = *play.At(1, 1);
    response->Erase(a).Erase(b).Erase(a);
    EXPECT_THAT(response->erases, ElementsAre(&a, &b));
    // Cell and kind together make an entry. The second JAM for (0, 0) is dropped along with its
    // delay of 2, while SAND_L1 for the same cell counts as new.
    response->Gen({0, 0}, JAM, {.delay = 1}).Gen({0, 0}, JAM, {.delay = 2}).Gen({1, 0}, JAM).Gen({0, 0}, SAND_L1);
    EXPECT_EQ(response->gens.size(), 3u);
    EXPECT_EQ(response->gens[0].animDelay, 1);
    response->Modify(a, BOMB, {.delay = 1}).Modify(a, BOMB).Modify(a, LINE_H);
    EXPECT_EQ(response->modifes.size(), 2u);
    // Cells of new elements come first, then those of modified ones, each once. The cell of `b`,
    // which is only erased, is not among them.
    EXPECT_THAT(response->GetUnstableCoodinats(), ElementsAre(NCoordinate{0, 0}, NCoordinate{1, 0}, NCoordinate{0, 1}));

    // One missing side is recorded as NULL_; a swap with both sides missing is dropped.
    response->SwapElement(&a, nullptr).SwapElement(nullptr, nullptr);
    ASSERT_EQ(response->swaps.size(), 1u);
    EXPECT_EQ(response->swaps[0].to, NULL_);
    // Unlike the entries above, scores and activations add up when repeated. An unknown score row
    // adds nothing.
    response->AddScore("normal").AddScore("normal").AddScore("no such row");
    EXPECT_EQ(response->score, 2 * NTableManager::GetM3ScoreByID("normal")->Score);
    response->TrackingActivate("bomb").TrackingActivate("bomb").ColorEraseGenSpecial(BOMB, 3);
    EXPECT_THAT(response->trackingActivate, ElementsAre(std::pair<std::string_view, int>("bomb", 2)));

    const auto* memory = response.get();
    // Released before the next request: a plain assignment would ask for the new response while
    // the old one is still in use. The address is only compared, never followed.
    response.reset();
    response = play.flow.NewResponse();
    EXPECT_EQ(response.get(), memory);
    EXPECT_TRUE(response->erases.empty() && response->gens.empty() && response->score == 0);
}

namespace {

struct PlayRsp : testing::Test {
    static NEraseMapData Page() {
        auto data = DrawPage({"AAB", "BCA", "CAB"});
        data.targets = {{NLvTarget::NORMAL_A, 9}, {NLvTarget::JAM, 9}};
        // Covers four cells from (1, 1) to (2, 2), which drawings show as blanks, until one A and
        // one C are collected.
        auto& area = data.decorationAreaList.emplace_back();
        area.leftBottom = {1, 1};
        area.targets = {{NDecorationAreaTarget::NORMAL_A, 1}, {NDecorationAreaTarget::NORMAL_C, 1}};
        return data;
    }
    PlayRsp() : play(Page()) {
        play.Start();
        play.flow.timeline.StartTimeline();  // without the heartbeat
        response = play.flow.NewResponse();
    }
    TestPlay play;
    ResponsePtr response;
};

TEST_F(PlayRsp, ErasesWhatIsStillThereAndOpensFinishedAreas) {
    auto& gone = *play.At(0, 0);
    response->Erase(*play.At(0, 2)).Erase(gone);
    // The C disappears between recording and playing. It must not count, so the area still lacks
    // its C and stays closed.
    play.map.RemoveElement({0, 0}, NElementLayer::OBJECT);
    play.flow.PlayRsp(*response);
    EXPECT_EQ(play.Objects(), ".  \nB  \n.AB\n");
    EXPECT_EQ(play.runtime.goal.targets()[0].current, 1);

    response = play.flow.NewResponse();
    response->Target(NORMAL_C);
    play.flow.PlayRsp(*response);
    play.flow.PlayRsp(*play.flow.NewResponse());  // no second opening
    EXPECT_EQ(play.flow.timeline.AllSegmentCount(), 2);
    // The opening takes 75 ticks: after 74 the cell still shows nothing, and one more uncovers it.
    play.Tick(74);
    EXPECT_EQ(play.At(1, 1), nullptr);
    play.Tick();
    EXPECT_EQ(play.Objects(), ".AB\nBCA\n.AB\n");
}

TEST_F(PlayRsp, CountsWhatPiecesCarryForAllEvents) {
    play.runtime.extraMapData->BakeCakeId = 1;
    play.At(0, 0)->param = NEraseDefine::bakeCakeForkElePara;
    play.At(1, 0)->param = NEraseDefine::festivalCurrencyPara;
    // The third piece carries nothing, so each count must stop at 1.
    response->Erase(*play.At(0, 0)).Erase(*play.At(1, 0)).Erase(*play.At(2, 0));
    play.flow.PlayRsp(*response);
    EXPECT_EQ(play.runtime.bakeCakeForkCount, 1);
    EXPECT_EQ(play.runtime.festivalCurrencyCount, 1);
}

TEST_F(PlayRsp, MakesNewElementsFirstAndThenTurnsOldOnes) {
    auto& old = *play.At(1, 0);
    // The old piece answers message 77 here, so that the element taking its place can be asked
    // below whether it remembers.
    old.HandleMsg(77);
    bool isFree = false;
    response->Modify(old, BOMB, {.callback = [&play = play](NEraseElement& now) { EXPECT_EQ(play.At(1, 0), &now); }})
        .Modify(*play.At(2, 0), NORMAL_B)  // is one
        .Gen({0, 0}, JAM)
        .Gen({0, 1}, JAM, {.canGenerate = [&isFree](const NEraseMap&, NCoordinate) { return isFree; }})
        .Gen({0, 2}, NORMAL_A)  // lies there
        .Gen({9, 9}, JAM);      // no such cell
    const auto& made = play.flow.PlayRsp(*response);
    // Of six entries two are carried out. The JAM comes first although the BOMB was recorded
    // before it.
    ASSERT_EQ(made.size(), 2u);
    EXPECT_EQ(made[0], play.At(0, 0, NElementLayer::SAND));
    EXPECT_EQ(made[1], play.At(1, 0));
    EXPECT_EQ(made[1]->GetCommonValue(NEraseElement::MATCHING_STATE), 2);
    EXPECT_FALSE(made[1]->HandleMsg(77));  // it has answered what the old one has answered
    // The new JAM lowers its goal from 9 to 8, and the A that became a BOMB counts as one
    // collected.
    EXPECT_EQ(play.runtime.goal.GetTargetRemainCount(NLvTarget::JAM), 8);
    EXPECT_EQ(play.runtime.goal.targets()[0].current, 1);
}

}  // namespace
