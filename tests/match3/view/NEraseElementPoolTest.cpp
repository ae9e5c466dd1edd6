/*
 * Checks that views and effects are used again instead of being made anew, and that a level's
 * stock is made ahead in small portions. Get and GetFx hand out objects under a parent, Put and
 * PutFx take them back, and Made tells how many were created. The fixture writes its small prefabs
 * into an asset folder before a test asks for the first one.
 */
#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/view/BoardTest.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/elements/NEraseElementView.h"

struct NEraseElementPoolTest : testing::Test {
    NEraseElementPoolTest() {
        folder.Write("Match3/Prefabs/Element/Piece.xml", "<NEraseElementView/>");
        folder.Write("Match3/Effects/FX/fx_a.xml", "<Object/>");
    }

    AssetFolder folder;
    NEraseElementPool& pool = *NEraseElementPool::Instance();
    SceneObject& board = SceneObject::Create("board");
};

TEST_F(NEraseElementPoolTest, HandsOutWhatHasWaitedLongest) {
    auto &a = pool.Get("Piece", board), &b = pool.Get("Piece", board);
    EXPECT_NE(&a, &b);
    a.transform().SetLocalScale(3);
    pool.Put(b);
    pool.Put(a);
    EXPECT_FALSE(a.sceneObject().IsActiveInHierarchy());
    // b was put back before a, so it comes out first: the pool is a queue and not a stack.
    EXPECT_EQ(&pool.Get("Piece", board), &b);
    EXPECT_EQ(&pool.Get("Piece", board), &a);
    EXPECT_TRUE(a.sceneObject().IsActiveInHierarchy());
    // The scale of 3 set above must not reach the next user, so a view comes back with its scale
    // at 1.
    EXPECT_EQ(a.transform().LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(pool.Made().size(), 2u);

    pool.Put(a);
    const Ref<NEraseElementView> waiting = &a, inUse = &b;
    pool.Clear();
    // Clear destroys only what waits in the pool. The frame lets the destruction take effect
    // before the references are looked at.
    Loop::Frames(1);
    EXPECT_FALSE(waiting);
    EXPECT_TRUE(inUse);
}

TEST_F(NEraseElementPoolTest, AnswersAlsoForWhatIsMissingAndLogsItOnce) {
    const LogCapture log;
    pool.Get("Nothing", board);
    pool.Get("Nothing", board);
    pool.PutFx("fx_nothing", &pool.GetFx("fx_nothing", board));
    pool.PutFx("fx_nothing", {});
    // Four calls with two missing names make two lines, one for each name. Giving back an empty
    // effect adds none.
    EXPECT_EQ(log.lines.size(), 2u);
}

TEST_F(BoardTest, ALevelIsPreloadedWithinTwentyFrames) {
    auto& pool = *NEraseElementPool::Instance();
    const auto page = DrawPage({"ABC"});
    const auto& config = NEraseConfig::preloadConfig();
    const auto views = config.GetPreloadElements(page),
               effects = config.GetPreloadLists(page, NEraseConfig::elementConfig());
    int frames = 1;
    bool isReady = false;
    // The call to Preload counts as the first frame, hence the start at 1. The limit of 100 ends
    // the loop if the callback never comes.
    for (pool.Preload(page, [&] { isReady = true; }); !isReady && frames < 100; ++frames) Loop::Frames(1);
    EXPECT_LE(frames, 20);
    EXPECT_EQ(pool.Made().size(), views.size() + effects.size());

    pool.Get(views[0], SceneObject::Create("board"));
    pool.GetFx(effects[0], SceneObject::Create("board"));
    // An unchanged count shows that both requests were met from the stock.
    EXPECT_EQ(pool.Made().size(), views.size() + effects.size());
}
