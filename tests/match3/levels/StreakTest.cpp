/*
 * Checks that a winning streak puts its boosters on the board at the start of a level, for several
 * kinds of streak. For each kind the streak is set to two wins and a level is started; the dialog
 * must come first, with the board still plain and locked, and the boosters after it.
 */
#include "match3/levels/LevelTest.h"
#include "match3/levels/streak/NGameConstantWinBaseDialog.h"
#include "userdata/mini/NUserConstantWinData.h"

static int Specials(const NEraseMap& map) {
    using enum NElementName;
    int count = 0;
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y)
            if (const auto* piece = map.GetElement({x, y}, NElementLayer::OBJECT))
                for (const auto special : {LINE_H, LINE_V, BOMB, COLOR_ERASE, SQUARE_ERASE})
                    count += piece->name() == special;
    return count;
}

// Whatever its dialog looks like, and also when it has no picture for one of them.
TEST_F(LevelTest, AWinningStreakBringsItsBoosters) {
    // Six levels are left unfinished here, more than the five hearts would pay for.
    user->energyData().IncreaseUnlimitedTimeStamp(600);
    auto& streak = user->constantWinData();
    for (const auto type : {WinType::COMMON, WinType::NEWBIE, WinType::REDUCE, WinType::COMMONRESKIN,
                            WinType::REDUCESPECIAL, WinType::PRECLEAR}) {
        streak.OpenConstantWin(7, type, true, 32);
        // Set after opening the streak, and the source of the number of boosters: two wins bring
        // two.
        streak.SetConstantWinCount(2);
        Send(EraseDirectlyStart::Create(12));
        Wait(3);
        EXPECT_TRUE(NGameConstantWinBaseDialog::Instance) << ToText(type);
        // Nothing may lie there early, and until the dialog is gone the level counts as animated.
        EXPECT_EQ(Specials(Level().eraseMap()), 0);
        EXPECT_TRUE(Level().animPlaying());
        Wait(4);
        EXPECT_FALSE(NGameConstantWinBaseDialog::Instance);
        EXPECT_FALSE(Level().animPlaying());
        if (type != WinType::PRECLEAR) EXPECT_EQ(Specials(Level().eraseMap()), 2) << ToText(type);
        EXPECT_TRUE(Move());
        Leave();
    }
}
