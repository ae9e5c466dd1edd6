/*
 * Checks the random and hashing helpers in two ways: seeded ones against exact numbers, and
 * unseeded ones by rules that must hold in every round. The exact numbers pin the algorithms
 * themselves, so a change that is just as random still fails here.
 */
#include <gtest/gtest.h>
#include <set>

#include "core/numbers/NConsistentRandom.h"
#include "core/numbers/NRandom.h"
#include "core/numbers/NSubtractiveRandom.h"
#include "core/numbers/RandomUtils.h"

TEST(NConsistentRandom, RepeatsExactly) {
    NConsistentRandom random(1);
    EXPECT_EQ(random.Random(), 0.7098480789645691);
    EXPECT_EQ(random.Random(), 0.9742682568175951);
    random.SetSeed(-1);
    EXPECT_EQ(random.Random(), 0.7098480789645691);
    // Seeds 1 and -1 share their first number but part at the second.
    EXPECT_EQ(random.Random(), 0.0);
    random.SetSeed(1);
    // The upper end is included: 0.7098 times ten values gives 7, where nine values would give 6.
    EXPECT_EQ(random.Range(0, 9), 7);
}

TEST(RandomUtils, HashesPutTextsIntoGroups) {
    EXPECT_EQ(GameUtils::HashString(""), 5381u);
    EXPECT_EQ(GameUtils::HashString("abc"), 193415941u);
    // The hash runs from the last UTF-16 unit to the first: times 33, then the unit is mixed in by
    // exclusive or.
    EXPECT_EQ(GameUtils::HashString("😀"), (0xD83Du ^ (0xDE00u ^ 5381u * 33) * 33));  // two units
    EXPECT_EQ(GameUtils::HashByMD5("abc"), 1805275966u);
    EXPECT_EQ(GameUtils::GroupByString("abc", 4), 1);
    // The group is not the plain remainder, which would be 41.
    EXPECT_EQ(GameUtils::GroupByString("abc", 100), 37);
    EXPECT_EQ(GameUtils::GroupByStringMD5("abc", 100), 38);
    const struct {
        std::vector<int> weights;
        int group;
    } cases[] = {{{50, 50}, 0}, {{10, 90}, 1}, {{90, 10}, 0}, {{0, 100}, 1}, {{100, 0}, 0}, {{0, 0}, 0}, {{}, 0}};
    for (const auto& [weights, group] : cases) EXPECT_EQ(GameUtils::GroupByStringWithWeights("abc", weights), group);
}

TEST(RandomUtils, ArrayShuffleMovesEveryElement) {
    for (int round = 0; round < 50; ++round) {
        std::vector<int> list{0, 1, 2, 3, 4, 5};
        GameUtils::ArrayShuffle(list);
        // No element may keep its place, which a single one cannot fulfil.
        for (int i = 0; i < 6; ++i) EXPECT_NE(list[i], i);
        EXPECT_EQ(std::set<int>(list.begin(), list.end()).size(), 6u);
    }
    std::vector<int> one{7};
    GameUtils::ArrayShuffle(one);
    EXPECT_EQ(one[0], 7);
}

TEST(RandomUtils, WeightsAndSeedsAreRespected) {
    EXPECT_EQ(GameUtils::RandomIndexByWeight({}), -1);
    for (int i = 0; i < 50; ++i) EXPECT_EQ(GameUtils::RandomIndexByWeight(std::array{0, 0, 5}), 2);
    Random::Seed(3);
    const int next = Random::Range(0, 1000000);
    Random::Seed(3);
    const float drawn = GameUtils::RandomBySeed(0, 10, 7);
    // RandomBySeed must leave the shared generator as it was, so the next draw equals the one
    // without it.
    EXPECT_EQ(Random::Range(0, 1000000), next);
    EXPECT_EQ(GameUtils::RandomBySeed(0, 10, 7), drawn);
}

TEST(RandomUtils, RuleListsNeverRunLongerThanAllowed) {
    for (int seed = -1; seed < 30; ++seed) {
        const auto two = GameUtils::RandomRuleList(2, 5, 1, seed);
        // Two values with a longest run of one have to alternate.
        for (int i = 1; i < 5; ++i) EXPECT_NE(two[i], two[i - 1]);
        const auto list = GameUtils::RandomRuleList(4, 20, 2, seed);
        EXPECT_NE(list.front(), list.back());
        for (int i = 2; i < 20; ++i) EXPECT_FALSE(list[i] == list[i - 1] && list[i] == list[i - 2]);
    }
    // With a single value the rule cannot be kept, so repetition is accepted.
    EXPECT_EQ(GameUtils::RandomRuleList(1, 3, 1, 5), (std::vector<int>{0, 0, 0}));
    EXPECT_EQ(GameUtils::HashFormatString("Ab😀", 5).size(), 4u);
}

TEST(SeededRandom, StaysInItsRange) {
    SeededRandom random(9), same(9);
    std::set<int> values;
    for (int i = 0; i < 200; ++i) values.insert(random.Next(-2, 3));
    // The upper end 3 is excluded, and 200 draws are plenty to meet all five values.
    EXPECT_EQ(values, (std::set<int>{-2, -1, 0, 1, 2}));
    EXPECT_NE(random.Next(), same.Next());
    EXPECT_EQ(random.Next(0), 0);
    std::vector<int> list{1, 2, 3};
    NGameUtils::Shuffle(list);
    EXPECT_EQ(std::set<int>(list.begin(), list.end()).size(), 3u);
}

TEST(NSubtractiveRandom, GivesTheSameNumbersEverywhere) {
    NSubtractiveRandom random(0);
    std::vector<int> numbers;
    for (int i = 0; i < 5; ++i) numbers.push_back(random.Next(0, 100));
    EXPECT_EQ(numbers, (std::vector{72, 81, 76, 55, 20}));
}
