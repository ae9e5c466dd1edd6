/*
 * Pins down the random numbers that play depends on: the sequence for a seed, the number of draws
 * each operation takes, and how weights steer a choice. Every operation uses the shared generator,
 * so one draw more or less would shift all that follow.
 */
#include <algorithm>
#include <array>
#include <gtest/gtest.h>

#include "core/numbers/NConsistentRandom.h"
#include "match3/model/NEraseRandom.h"

TEST(NConsistentRandom, DrawsTheSameSequenceEverywhere) {
    NConsistentRandom random(0);
    EXPECT_DOUBLE_EQ(random.Random(), 0);
    EXPECT_DOUBLE_EQ(random.Random(), 0.7098480789645691);
    EXPECT_DOUBLE_EQ(random.Random(), 0.9742682568175951);
    random.SetSeed(-1);
    // Seed -1 begins with the second number of seed 0, and so does seed 1: 0.7098 over the ten
    // values 0 to 9 gives 7.
    EXPECT_DOUBLE_EQ(random.Random(), 0.7098480789645691);
    random.SetSeed(1);
    EXPECT_EQ(random.Range(0, 9), 7);
}

// How many draws an operation takes is part of the rules: replays break when it changes.
static int DrawsTaken(auto operation) {
    NEraseRandom::SetSeed(1);
    operation();
    const int next = NEraseRandom::Range(0, 1'000'000'000);
    // Each draw moves the seed on by one, so after n draws the next number is the first of seed 1
    // + n. The result is -1 if no count below 20 fits.
    for (int draws = 0; draws < 20; ++draws)
        if (NConsistentRandom(1 + draws).Range(0, 1'000'000'000) == next) return draws;
    return -1;
}

TEST(NEraseRandom, TakesItsDrawsInAFixedOrder) {
    std::array<bool, 5> put;
    // Nine wanted for five places: all are filled without a draw. With two wanted, each place
    // costs one draw.
    EXPECT_EQ(DrawsTaken([&] { NEraseRandom::RandomPut(put, 9); }), 0);
    EXPECT_EQ(std::count(put.begin(), put.end(), true), 5);
    EXPECT_EQ(DrawsTaken([&] { NEraseRandom::RandomPut(put, 2); }), 5);
    EXPECT_EQ(std::count(put.begin(), put.end(), true), 2);

    std::array list{1, 2, 3, 4};
    EXPECT_EQ(DrawsTaken([&] { NEraseRandom::ArrayShuffle(list); }), 4);
    EXPECT_EQ(list, (std::array{2, 1, 4, 3}));
    EXPECT_EQ(DrawsTaken([&] { NEraseRandom::RandomElementByWeight(list, std::array{1, 1, 1, 1}); }), 1);
}

TEST(NEraseRandom, ChoosesByWeight) {
    const std::array kinds{'a', 'b', 'c'};
    for (int seed = 0; seed < 50; ++seed) {
        NEraseRandom::SetSeed(seed);
        EXPECT_EQ(NEraseRandom::RandomElementByWeight(kinds, std::array{0, 0, 3}), 'c');
        // With no weight at all the choice falls on the last entry.
        EXPECT_EQ(NEraseRandom::RandomElementByWeight(kinds, std::array{0, 0, 0}), 'c');
        EXPECT_EQ(NEraseRandom::RandomElementByWeight(kinds, std::array{0, 5, 0}), 'b');
    }
}
