// The baking event: whole sets of cakes become chests.
#include "events/mini/bakecake/NBakeCakeLogic.h"
#include "runtime/NGameRuntime.h"
#include "ui/GameDialogs.h"
#include "userdata/NUserData.h"

namespace {

struct BakeCake : GameDialogs {
    BakeCake() {
        NTableManager::ReloadTables("Tables", 0);
        // The rows are set after the game's tables are loaded, so that these three sets are the
        // ones in use.
        SetRows("bake_cake", {Set("1", "1;2;5"), Set("2", "3;4"), Set("3", "1;2")});
        StartLogic<NBakeCakeLogic>();
        Logic().BeginSample();
        // A dialog lies below the stall, so that each case can check that closing leads back to
        // it.
        ui->PushDialog("Main_Dialog");
    }
    static Row Set(std::string_view id, std::string_view cakes) {
        return {{"ID", id}, {"TYPE", "cakes"}, {"CHEST", "2"}, {"CAKE_GROUP", cakes}};  // a hundred coins
    }
    static NBakeCakeLogic& Logic() { return *NGameRuntime::GetLogic<NBakeCakeLogic>(); }
    std::string Cakes() const {
        std::string text;
        // One digit for each cake from 1 to 5, with counts below zero shown as 0.
        for (int cake = 1; cake <= 5; ++cake) text += NumberText(std::max(data.GetCakeCount(cake), 0));
        return text;
    }
    NBakeCakeEventData& data = user->BakeCakeData();
};

TEST_F(BakeCake, TheStallBakesAllWholeSetsAtOnceAndTheFirstOneGetsItsCakesFirst) {
    const struct {
        std::string has, left;
        // In "32011" set 1 takes cakes 1, 2 and 5 and leaves 21010; set 3 takes 1 and 2 and leaves
        // 10010, which makes two chests of 100 coins. In "22001" set 3 could use both pairs, but
        // set 1 comes first and so cake 5 is used up as well.
        int coins;
    } cases[]{{"22001", "00000", 200}, {"10110", "10000", 100}, {"32011", "10010", 200}, {"10101", "10101", 0}};
    for (const auto& [has, left, coins] : cases) {
        // The cases share one save, so the cakes are cleared and the coins compared with those
        // from just before.
        data.ClearCakeList();
        for (int cake = 1; cake <= 5; ++cake)
            if (const int count = has[static_cast<size_t>(cake) - 1] - '0') data.ReceiveCake(cake, count);
        const int before = user->GetCoins();
        Logic().OpenDialog();
        Wait(4);
        EXPECT_EQ(user->GetCoins() - before, coins) << has;
        EXPECT_EQ(Cakes(), left) << has;
        // There is something to collect only if at least one set was whole.
        if (coins > 0) Tap("collect");
        Wait(2);
        Tap("close");
        Wait(2);
        EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Dialog") << has;
    }
}

}  // namespace
