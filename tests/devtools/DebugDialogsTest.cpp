// What developers' panels show. tests/play/debug.play presses their buttons.
#include <thread>

#include "core/bus/DebugSetValue.h"
#include "devtools/panels/NCommonDebugDialog.h"
#include "devtools/scene/RoomHitAreaCheckTools.h"
#include "engine/ui/Text.h"
#include "ui/GameDialogs.h"

namespace {

struct DebugDialogs : GameDialogs {
    // A label that FindBelow does not return gives "nothing", so a test can expect its absence
    // without a null check of its own.
    static std::string Shown(const NCommonDebugDialog& dialog, const char* label) {
        const auto text = FindBelow(dialog.sceneObject(), label);
        return text ? text->GetComponent<Text>()->GetText() : "nothing";
    }
};

// Takes full sizes and passes on halves: a box at x 0 with width 100 reaches from -50 to 50.
BoundDebuger::BoundInfo Box(const char* path, float x, float width, float height = 50) {
    return {path, {x, 0, 0}, {width / 2, height / 2, 0}};
}

}  // namespace

TEST_F(DebugDialogs, ShowAnErrorOfAnyThreadWithoutTheBus) {
    const auto dialog = NCommonDebugDialog::Load();
    // The join ends the write before the first check, so "nothing" there means that the text waits
    // for a later frame, not that the thread was slow.
    std::thread([] { Log::Write(LogKind::Exception, "It broke\nin NEventManager::Send\nin NThing::Do"); }).join();
    EXPECT_EQ(Shown(*dialog, "systemLogLabel"), "nothing");
    Wait(0.1);
    EXPECT_EQ(Shown(*dialog, "systemLogLabel"), "error:It broke\nin NThing::Do\n") << "also while the rest is hidden";
}

TEST_F(DebugDialogs, KeepTheValuesThatCameBeforeTheyOpened) {
    const auto dialog = NCommonDebugDialog::Load();
    // Both values have the same key and arrive before OnShow, and only the later one is shown, on
    // one line.
    for (const char* value : {"connecting", "success"}) Send(DebugSetValue::Create("login", value));
    dialog->OnShow();
    Wait(0.1);
    EXPECT_EQ(Shown(*dialog, "logLabel"), "login: success\n");
}

TEST(RoomHitAreas, AreWhatIsSmallAndTouchesAButton) {
    const BoundDebuger::Bounds buttons{Box("/shop", 0, 100)};
    // "/shop" ends at 50. "/edge" starts at 50 and counts as touching, "/beside" starts at 50.5
    // and does not. A side of 200 is still small, 201 is not.
    const BoundDebuger::Bounds room{Box("/beside", 100.5f, 100), Box("/edge", 100, 100), Box("/large", 0, 201),
                                    Box("/high", 0, 10, 201), Box("/largest", 0, 200)};
    OrderedSet<std::string> seen;
    const auto found = RoomHitAreaCheckTools::CheckArea(room, buttons, seen);
    ASSERT_EQ(found.size(), 4u);
    EXPECT_EQ(found[0].Path, "/edge");
    EXPECT_EQ(found[2].Path, "/largest");
    EXPECT_TRUE(seen.Has("/edge ------- /shop"));
    EXPECT_TRUE(RoomHitAreaCheckTools::CheckArea(room, buttons, seen).empty()) << "each is told once";
}

TEST(RoomHitAreas, LieRoundTheMiddleOfWhatStandsOnItsPivot) {
    RectTransform& sofa = SceneObject::Create("sofa").MakeRect();
    // The pivot is in the middle of the lower edge, so x starts at 20 - 50 = -30, while y starts
    // at the position itself, 10.
    sofa.SetPivot({0.5f, 0});
    sofa.SetSize({100, 60});
    sofa.SetLocalPosition({20, 10});
    const Rect area = BoundDebuger::CalculateBounds(sofa, 1).Area();
    EXPECT_EQ(area.x, -30);
    EXPECT_EQ(area.y, 10);
    EXPECT_EQ(area.height, 60);
    Loop::Reset();
}
