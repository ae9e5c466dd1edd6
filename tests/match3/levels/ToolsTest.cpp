/*
 * Checks the tools that a player buys and uses during a level. The fixture unlocks two of them and
 * provides gems; a tool is armed by a tap on its button and used by a tap on a cell. Cell looks
 * for a suitable target on the board, and TapCell turns it into a touch on the screen.
 */
#include "match3/levels/LevelTest.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "ui/PromptEvents.h"
#include "userdata/Wallet.h"

struct ToolsTest : LevelTest {
    ToolsTest() {
        // Though declared last, owned is set before this body runs, so it can be used here.
        for (const char* tool : {"in_one_erase", "in_bomb_set"}) owned.UnlockBooster(tool);
        Wallet::Add(ItemType::GEM, 100, "");
    }
    void TapCell(NCoordinate co) {
        const Vector2 at = WorldToPixels(Camera::MainView(), Level().eraseMapBoard().Coordinate2WordPos(co));
        // Down and up each get a frame of their own, so that the game sees a press and then a
        // release.
        Input::Down(0, at), Frames(1, 0.02);
        Input::Up(0, at), Frames(1, 0.02);
    }
    // Where a coloured piece lies, or what is none.
    static NCoordinate Cell(bool isColoured) {
        const auto& map = Level().eraseMap();
        for (int x = 0; x < map.width(); ++x)
            for (int y = 0; y < map.height(); ++y) {
                const auto* piece = map.GetElement({x, y}, NElementLayer::OBJECT);
                // Relies on NORMAL_A to NORMAL_F following one another in the enum. Cells without
                // a piece are passed over for both kinds of target.
                if (piece &&
                    (piece->name() >= NElementName::NORMAL_A && piece->name() <= NElementName::NORMAL_F) == isColoured)
                    return {x, y};
            }
        return NCoordinate::invalid;
    }
    NM3UserData& owned = user->m3UserData();
};

TEST_F(ToolsTest, AToolIsBoughtOnceAndThenArmed) {
    const auto& play = *Play(20).eraseRuntime();
    const long long gems = Wallet::Balance(ItemType::GEM);
    Tap("in_one_erase");
    Wait(1);
    const auto one = FindBelow(ui->GetTop()->sceneObject(), "one")->GetComponent<Button>();
    one->Click();
    // The second click comes before any time has passed and must not buy another: one tool, 30
    // gems.
    one->Click();
    Wait(1);
    EXPECT_EQ(owned.GetBoosterCount("in_one_erase"), 1);
    EXPECT_EQ(Wallet::Balance(ItemType::GEM), gems - 30);
    // The level keeps its own count of the gems spent in it, beside the wallet.
    EXPECT_EQ(play.gemCost, 30);
    EXPECT_TRUE(Level().boosterButtonPressed());

    // Going back puts the tool down and frees the board for moves again.
    PressBack();
    EXPECT_FALSE(Level().boosterButtonPressed());
    EXPECT_TRUE(Level().canOperate());
}

TEST_F(ToolsTest, AToolIsUsedOnlyWhereItWorks) {
    // One of each is enough only if the tap on a wrong cell doesn't use up the bomb, as it is
    // needed again for the next case.
    for (const char* tool : {"in_one_erase", "in_bomb_set"}) owned.AddBoosterCount(tool, 1);
    Note<UseBoosterItemDone>([](const auto& event) { return event.boosterId; });
    Note<PromptShowTip>([](const auto& event) { return event.text; });
    Play(20);
    Wait(2);  // new tools have had their entrance
    const struct {
        const char* tool;
        bool isColoured;
    } cases[]{{"in_bomb_set", false}, {"in_bomb_set", true}, {"in_one_erase", true}};
    for (const auto& [tool, isColoured] : cases) {
        Tap(tool);
        ASSERT_TRUE(Level().boosterButtonPressed()) << tool;
        TapCell(Cell(isColoured));
        // The tool is put down after either tap, also when the cell was wrong and a tip is all
        // that came of it.
        EXPECT_FALSE(Level().boosterButtonPressed()) << tool;
        Wait(4);
    }
    EXPECT_EQ(Seen(), "TID_CODE_BOMB_INCORRECT_USE in_bomb_set in_one_erase ");
}
