/*
 * Tests NChestLogic, which moves the player along the level chests, pays claimed cards, charges
 * gems for taking all cards and draws one card by weight. The fixture fills the tables before it
 * starts the logic. Tests then send events such as ClaimChest and read the result from the user
 * data or from the log that Note fills and Seen returns and empties.
 */
#include "engine/base/Random.h"
#include "events/rewards/chests/NChestLogic.h"
#include "ui/ResourceEvents.h"
#include "userdata/PlayerTest.h"

namespace {

struct ChestLogic : PlayerTest {
    ChestLogic() {
        SetRows("game_config", {{{"ID", "1"}, {"LEVEL_CHEST_UNLOCK_LV", "3"}}});
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}}, {{"ID", "2"}, {"TYPE", "gem"}}});
        SetRows("level_chest",
                {{{"ID", "1"}, {"NEXT_CHEST_ID", "2"}, {"NEED_LEVEL", "5"}, {"GET_ALL_NEED_GEM", "30"}}});
        SetRows("weekly_challenge_chest", {{{"ID", "7"}, {"REWARD_ITEM_ID_2", "1"}, {"CLAIM_ALL_GEM", "9"}}});
        StartLogic();
        StartLogic<NChestLogic>();
    }
};

}  // namespace

TEST_F(ChestLogic, LevelChestsFollowOneAnother) {
    // Here -1 stands for a chest line that is still locked, as the player is below level 3; at
    // level 5 it means that no level is missing any more.
    EXPECT_EQ(NChestLogic::LevelToOpenCurrentLevelChest(), -1);
    EXPECT_EQ(user->currentLevelChestId(), -1);
    user->SetLevel(3);
    EXPECT_EQ(user->currentLevelChestId(), 1);
    EXPECT_EQ(NChestLogic::LevelToOpenCurrentLevelChest(), 5);
    user->SetLevel(5);
    EXPECT_EQ(NChestLogic::LevelToOpenCurrentLevelChest(), -1);

    Note<ChestStatusUpdated>([](const auto&) { return "updated"; });
    Send(ClaimChest::Create(NChestType::LEVEL, 1, OrderedMap<int, int>{{2, 20}, {1, 100}}));
    EXPECT_EQ(user->currentLevelChestId(), 2);
    EXPECT_EQ(user->GetCoins(), 100);
    EXPECT_EQ(user->GetGemsDelay(), 20);
    Frames(1);
    EXPECT_EQ(user->GetGems(), 20);                                                // no dialog keeps them back
    Send(ClaimChest::Create(NChestType::LEVEL, 1, OrderedMap<int, int>{{1, 5}}));  // another card of the same chest
    EXPECT_EQ(user->currentLevelChestId(), 2);
    EXPECT_EQ(user->GetCoins(), 105);
    EXPECT_EQ(Seen(), "updated updated ");
}

TEST_F(ChestLogic, AllCardsCostGems) {
    Note<DoPickAll>([](const auto& event) { return event.type; });
    Note<FlyUserResourceAnim>(
        [](const auto& event) { return std::to_string(event.count) + (event.isReverse ? "away" : ""); });
    Send(PickAllChestByGem::Create(NChestType::LEVEL, 1));
    EXPECT_EQ(Seen(), "");
    // 39 gems are just the 30 for level chest 1 and the 9 for challenge chest 7, so both are paid
    // and nothing remains.
    Send(UserAddItem{.item = 2, .count = 39});
    Send(PickAllChestByGem::Create(NChestType::LEVEL, 1));
    Send(PickAllChestByGem::Create(NChestType::CHALLENGE, 7));
    EXPECT_EQ(Seen(), "gem 30away gem 9away ");
    EXPECT_EQ(user->GetGems(), 0);
}

TEST_F(ChestLogic, OneCardIsDrawnByWeight) {
    const auto shares = [](const char* first, const char* second, const char* third) {
        SetRows("level_chest",
                {{{"ID", "1"}, {"ITEM_WEIGHT_1", first}, {"ITEM_WEIGHT_2", second}, {"ITEM_WEIGHT_3", third}}});
        const auto chest = NChestConfig::CreateChestConfig(NChestType::LEVEL, 1);
        std::array<int, 3> drawn{};
        Random::Seed(1);
        for (int i = 0; i < 1000; ++i) ++drawn[NChestLogic::PickOneRewardFromChest(chest)];
        return drawn;
    };
    const auto drawn = shares("60", "30", "10");
    // Weight 60 of 100 means about 600 of 1000 draws, with a standard deviation near 15, so 50
    // leaves ample room.
    EXPECT_NEAR(drawn[0], 600, 50);
    EXPECT_NEAR(drawn[2], 100, 30);
    // Without any weight the draw falls through to the last index, 2.
    EXPECT_EQ(shares("0", "0", "0")[2], 1000);
}
