#include <gtest/gtest.h>

#include "match3/model/NEraseRandom.h"
#include "match3/rules/TestPlay.h"

using enum NElementName;

static NEraseMapData PlainLevel() {
    auto data = DrawPage({"?????????", "?????????", "?????????", "?????????", "?????????", "?????????", "?????????",
                          "?????????", "?????????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E});
    data.targets = {{NLvTarget::NORMAL_A, 45}, {NLvTarget::NORMAL_B, 45}};
    data.limit = 25;
    return data;
}

TEST(NEraseFlow, APlainLevelPlaysToItsEnd) {
    int won = 0;
    for (int seed = 1; seed <= 20; ++seed) {
        NEraseRandom::SetSeed(seed);
        TestPlay play(PlainLevel());
        play.Start();
        ASSERT_GE(play.Settle(), 0);
        while (play.ended < 0) {
            const auto swaps = LegalSwaps(play.map);
            ASSERT_FALSE(swaps.empty());
            const auto [from, to] = swaps[NEraseRandom::Range(0, static_cast<int>(swaps.size()) - 1)];
            ASSERT_TRUE(play.Swap(from, to)) << play.Objects();
        }
        won += play.ended;
    }
    EXPECT_GT(won, 0);
    EXPECT_LT(won, 20);
}
