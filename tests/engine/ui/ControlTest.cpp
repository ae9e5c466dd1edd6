/*
 * Drives the input controls as a player would, with taps, drags and typed text, and compares what
 * they report and show. The controls are built in code on the canvas of Interface, and their
 * callbacks append short words to one string, so that a single comparison covers the number, the
 * order and the content of the reports. Input is handed over before a frame and takes effect in
 * it, which is why the helpers that send it also run a frame.
 */
#include "engine/base/Text.h"
#include "engine/ui/BezierCurve.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Interface.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace {

struct Controls : Interface {
    // Builds a field of 300 units around a label of 280, with its middle at (0, 0). A change is
    // recorded as "[text] " and the end of editing as "end ".
    InputField& MakeField() {
        auto& field = Make<InputField>("field", {0, 0, 300, 40});
        field.sceneObject().AddComponent<Image>();
        field.label = &Make<Text>("label", {0, 0, 280, 40}, field.sceneObject());
        field.label->alignment = Alignment::MiddleLeft;
        field.placeholder = &Make<Text>("hint", {0, 0, 280, 40}, field.sceneObject()).sceneObject();
        field.onChanged.Add([this](const std::string& text) { events += "[" + text + "] "; });
        field.onEndEdit.Add([this](const std::string&) { events += "end "; });
        return field;
    }
    // Replaces both the text and the keys of the last call, so nothing is typed twice, and runs
    // the frame in which the field reads them.
    static void Type(std::string text, std::vector<int> keys = {}) {
        Input::typed = std::move(text);
        Input::keys = std::move(keys);
        Loop::Frame(0.02);
    }
    static constexpr int backspace = 8, enter = 13, left = 0x40000050;
    // Empties the record as it returns it, so that an expectation sees just what came since the
    // one before.
    std::string Taken() { return std::exchange(events, {}); }
    std::string events;
};

}  // namespace

TEST_F(Controls, AFieldTakesWhatIsTyped) {
    InputField& field = MakeField();
    // The field has no focus yet, so this must leave no trace in the events.
    Type("unheard");
    Tap({0, 0});
    Type("añ中");
    // The caret goes between the two last characters and deletes the "ñ" before it as a whole,
    // though it is two bytes long in UTF-8. The next text goes in at the same place.
    Type("", {left, backspace});
    Type("😀");
    EXPECT_EQ(Taken(), "[añ中] [a中] [a😀中] ");
    EXPECT_EQ(field.label->GetText(), "a😀中");
    EXPECT_FALSE(field.placeholder->IsActiveSelf());
    Type("", {enter});
    // Enter has ended the editing, so this text is not taken and "end " stays alone.
    Type("more");
    EXPECT_EQ(Taken(), "end ");
    Tap({0, 0});
    // The field reaches from -150 to 150, so 400 is outside it.
    Tap({400, 0});
    Loop::Frame(0.02);
    EXPECT_EQ(Taken(), "end ") << "a tap elsewhere takes the focus away";
    Tap({0, 0});
    Input::backPressed = true;
    Loop::Frame(0.02);
    EXPECT_EQ(Taken(), "end ");
}

TEST_F(Controls, TheCaretStandsInItsLine) {
    InputField& field = MakeField();
    field.isMultiline = true;
    field.label->alignment = Alignment::UpperLeft;
    field.label->rect().SetSize({280, 200});
    field.rect().SetSize({300, 200});
    // Four lines, of which the second and the last are empty: a caret there has no letter beside
    // it to take its height from.
    field.SetText("one\n\nthree\n");
    field.Focus();
    // The distance from the middle of the first line down to the caret, in line heights. y grows
    // upwards, hence the first line minus the caret.
    const auto caretLine = [&] {  // counted from above
        const Rect& first = field.label->LinePlaces()[0].area;
        const auto caret = field.label->sceneObject().Find("caret");
        return std::lround((first.Center().y - caret->transform().LocalPosition().y) / first.height);
    };
    Loop::Frame(0.02);
    std::string lines;
    for (int i = 0; i < 12; ++i, Type("", {left})) lines += std::to_string(caretLine());
    EXPECT_EQ(lines, "322222210000");
    // The field's top is at 100, so 90 is in the first line, far to the right of "one". The caret
    // has to stand before the line break, not behind it.
    Tap({100, 90});
    Type("!");
    EXPECT_EQ(field.GetText(), "one!\n\nthree\n") << "a tap behind the end of a line";
}

TEST_F(Controls, HebrewIsTypedToTheLeft) {
    InputField& field = MakeField();
    Tap({0, 0});
    Type("אבג");
    // The right edge is where Hebrew begins, so the letter goes in front of the others; a tap at
    // the left edge puts the caret behind the last one. The string keeps the order of reading.
    Tap({140, 0});
    Type("ד");
    Tap({-140, 0});
    Type("!");
    EXPECT_EQ(field.GetText(), "דאבג!");
}

TEST_F(Controls, ALongTextStaysWithinItsField) {
    InputField& field = MakeField();
    Tap({0, 0});
    Type("a text that is longer than the field is wide, by far");
    DrawList list;
    list.Begin({});
    canvas.Draw(list);
    // Checks the corners of the batch that was drawn last, through its indices, as the list holds
    // one array of vertices for its batches. Half of the field's width is 150; the rest allows for
    // rounding.
    for (int i = 0; i < list.batches.back().indexCount; ++i) {
        const auto& corner = list.vertices[list.indices[list.batches.back().firstIndex + i]];
        EXPECT_LE(std::abs(corner.x), 150.01f);
    }
    // The text has moved to the left, so that its end, where the caret is, can be seen.
    EXPECT_LT(field.label->scroll.x, -100);
}

TEST_F(Controls, AFieldMayBeRewrittenWhileItReports) {
    InputField& field = MakeField();
    // SetText runs inside the report of another SetText. The inner call reports "a *** word" and
    // comes here once more, but then the text stays the same, which reports nothing and ends the
    // recursion.
    field.onChanged.Add([&](const std::string& text) { field.SetText(Replaced(text, "bad", "***")); });
    field.SetText("a bad word");
    EXPECT_EQ(field.GetText(), "a *** word");
    EXPECT_EQ(Taken(), "[a bad word] [a *** word] ");
    field.SetText("a *** word");
    EXPECT_EQ(Taken(), "");
}

TEST_F(Controls, AFieldKeepsToItsLimitAndKind) {
    // A limit of 0 means none. The emoji counts as two: it fits into 4 after "ab" but not into 3,
    // and then the "c" behind it is dropped too. A minus is taken just at the start, a second
    // point or "@" is left out, and a field of one line drops the line break.
    const struct {
        ContentType type;
        int limit;
        const char *typed, *text;
    } cases[] = {{ContentType::Standard, 4, "ab😀c", "ab😀"},
                 {ContentType::Standard, 3, "ab😀c", "ab"},
                 {ContentType::Standard, 0, "two\nlines", "twolines"},
                 {ContentType::IntegerNumber, 0, "-1-2.3x", "-123"},
                 {ContentType::DecimalNumber, 0, "1.2.3", "1.23"},
                 {ContentType::EmailAddress, 0, "a b@c@d.e", "ab@cd.e"}};
    InputField& field = MakeField();
    for (const auto& [type, limit, typed, text] : cases) {
        // Clears what the case before has left, which would otherwise take up part of the limit.
        field.SetText("");
        field.contentType = type;
        field.characterLimit = limit;
        field.Focus();
        Type(typed);
        EXPECT_EQ(field.GetText(), text) << typed;
    }
    field.contentType = ContentType::Password;
    // One dot for a character, not for a byte: "ö" has two bytes in UTF-8.
    field.SetText("öx");
    EXPECT_EQ(field.label->GetText(), "••");
}

TEST_F(Controls, OneToggleOfAGroupIsOn) {
    auto& group = root.AddComponent<ToggleGroup>();
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) {
        toggles[i] = &Make<Toggle>("toggle", {i * 100.0f, 0, 50, 50});
        toggles[i]->sceneObject().AddComponent<Image>();
        toggles[i]->group = &group;
        toggles[i]->mark = &Make<Image>("mark", {0, 0, 9, 9}, toggles[i]->sceneObject()).sceneObject();
        toggles[i]->onChanged.Add([this, i](bool isOn) { events += std::to_string(i) + (isOn ? "+ " : "- "); });
    }
    toggles[1]->SetOn(true);
    // The toggle that was on reports first that it is off, then the new one that it is on. The
    // second tap changes nothing, since the group must keep one toggle on.
    Tap({200, 0});
    Tap({200, 0});
    EXPECT_EQ(Taken(), "1+ 1- 2+ ");
    EXPECT_EQ(group.On(), toggles[2]);
    EXPECT_TRUE(toggles[2]->mark->IsActiveSelf());
    group.allowsNone = true;
    Tap({200, 0});
    EXPECT_EQ(Taken(), "2- ");
}

TEST_F(Controls, ASliderGoesWhereItIsTouched) {
    auto& slider = Make<Slider>("slider", {0, 0, 200, 20});
    slider.sceneObject().AddComponent<Image>();
    slider.bar = &Make<Image>("fill", {0, 0, 0, 0}, slider.sceneObject()).rect();
    slider.maxValue = 10;
    slider.isWhole = true;
    slider.onChanged.Add([this](float value) { events += NumberText(value) + " "; });
    // The slider reaches from -100 to 100, so a whole step is 20 units long. -42 is 58 / 200 * 10
    // = 2.9, rounded to 3; 52 gives 7.6, so 8; 500 is beyond the end and stays at 10. The release
    // in the same place reports nothing.
    Press({-42, 0});
    Drag({52, 0});
    Drag({500, 0});
    Release({500, 0});
    EXPECT_EQ(Taken(), "3 8 10 ");
    EXPECT_EQ(slider.bar->Size().x, 200);
    slider.isInteractable = false;
    Tap({0, 0});
    slider.SetValue(5);
    EXPECT_EQ(Taken(), "5 ");
}

TEST_F(Controls, ABarThatWasSetWhileItWasHiddenFillsFromTheLeft) {
    auto& slider = Make<Slider>("slider", {0, 0, 0, 20});  // a layout gives it its length later
    slider.bar = &Make<Image>("fill", {0, 0, 0, 0}, slider.sceneObject()).rect();
    slider.sceneObject().SetActive(false);
    // With a length of 0 and switched off there is nothing to fill yet. The bar must be worked out
    // again when the slider has its size: half of 200 wide, and as high as the slider.
    slider.SetValue(0.5f);
    slider.rect().SetSize({200, 20});
    slider.sceneObject().SetActive(true);
    EXPECT_EQ(slider.bar->Size(), Vector2(100, 20));
}

TEST_F(Controls, ADropdownOffersItsOptions) {
    auto& dropdown = Make<Dropdown>("dropdown", {0, 0, 200, 40});
    dropdown.sceneObject().AddComponent<Image>();
    dropdown.caption = &Make<Text>("caption", {0, 0, 200, 40}, dropdown.sceneObject());
    auto& list = Make<Image>("list", {0, -100, 200, 100}, dropdown.sceneObject());
    auto& option = Make<Button>("option", {0, 0, 200, 30}, list.sceneObject());
    option.sceneObject().AddComponent<Image>();
    Make<Text>("text", {0, 0, 200, 30}, option.sceneObject());
    dropdown.list = &list.sceneObject();
    dropdown.option = &option.sceneObject();
    dropdown.onChanged.Add([this](int index) { events += std::to_string(index) + " "; });
    dropdown.Close();
    // The first option is chosen by itself and shown in the caption, but not reported: the record
    // later holds just the "1 " of the tap.
    dropdown.Add({"one", "two"});
    EXPECT_EQ(dropdown.caption->GetText(), "one");
    Tap({0, 0});
    EXPECT_TRUE(dropdown.IsOpen());
    Tap({0, -100});  // the copies lie upon each other, the last one on top
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(Taken(), "1 ");
    EXPECT_EQ(dropdown.caption->GetText(), "two");
    Tap({0, 0});
    Tap({400, 300});
    Loop::Frame(0.02);
    EXPECT_FALSE(dropdown.IsOpen());
    dropdown.Clear();
    EXPECT_EQ(dropdown.GetValue(), -1);
}

TEST_F(Controls, ACurveLeavesEachEndTowardsItsOwnPoint) {
    auto& curve = Make<BezierCurve>("curve", {0, 0, 10, 10});
    // The inner points lie straight above the ends, so the curve leaves both ends upwards.
    curve.point1 = {-100, 0}, curve.point2 = {-100, 80}, curve.point3 = {100, 80}, curve.point4 = {100, 0};
    curve.width = 10;
    DrawList list;
    list.Begin({});
    curve.Draw(list, {}, {});
    Extent extent;
    for (size_t i = 0; i < list.vertices.Count(); ++i) extent.Add({list.vertices[i].x, list.vertices[i].y});
    const Rect area = extent.Area();
    // Half of the width, 5, spreads sideways at the ends, which gives 105. The curve is highest in
    // its middle, at 0.75 * 80 = 60, and 5 more make 65.
    EXPECT_NEAR(area.x, -105, 1);
    EXPECT_NEAR(area.Right(), 105, 1);
    EXPECT_NEAR(area.y, 0, 1);
    EXPECT_NEAR(area.Top(), 65, 1);
}

TEST_F(Controls, TheSafeAreaFollowsTheScreen) {
    auto& area = Make<SafeArea>("safe", {0, 0, 10, 10});
    Screen::unsafe = {64, 20, 0, 0};
    Loop::Frame(0.02);
    EXPECT_EQ(area.rect().Size(), (Vector2{1300, 748}));
    // The value is static and outlives the test, and the fixture's constructor does not set it.
    Screen::unsafe = {};
}
