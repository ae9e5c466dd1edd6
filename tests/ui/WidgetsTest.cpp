// The small widgets of dialogs.
#include "core/bus/NEventManager.h"
#include "core/scene/SceneUtils.h"
#include "engine/TestFolder.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/BezierCurve.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"
#include "tables/SetRows.h"
#include "ui/ViewEvents.h"
#include "ui/widgets/CollectionControl.h"
#include "ui/widgets/ControlGroup.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/NCUIBezierCurveModifier.h"
#include "ui/widgets/NItemIcon.h"
#include "ui/widgets/NJoyStick.h"
#include "ui/widgets/NLayoutOffsetByChildCount.h"
#include "ui/widgets/NScrollRectLoop.h"
#include "ui/widgets/NSelectableUnit.h"
#include "ui/widgets/NumberControls.h"
#include "ui/widgets/TabControl.h"
#include "ui/widgets/WriteTextEffect.h"

namespace {

// Makes widgets from markup below the root of the canvas and collects in one string what their
// callbacks tell, so that a test can check the order as well as the values.
struct Widgets : Interface {
    const AssetFolder assets;
    std::string seen;
    void See(const std::string& what) { seen += what + " "; }
    // Hands over what was noted and empties it, so that the next check starts anew.
    std::string Seen() { return std::exchange(seen, {}); }

    // Writes the markup as the template "Widget" and makes an object from it. The name is the same
    // each time, so templates read before must be forgotten first, or the old one would come
    // again. With a type given, the result is that component, searched from the new object down,
    // otherwise the object itself.
    template <class T = SceneObject>
    T& Open(const std::string& markup) {
        Template::ForgetAll();
        assets.Write("Widget.xml", markup);
        SceneObject& object = *Template::Instantiate("Widget", &root);
        if constexpr (std::is_same_v<T, SceneObject>)
            return object;
        else
            return *object.GetComponentInChildren<T>(true);
    }
    // Markup without a name takes the name of its field, which is why the buttons can be found by
    // "BtnPrev" or "AddButton".
    static Button& ButtonOf(const Component& widget, const char* name) {
        return *widget.sceneObject().Find(name)->GetComponent<Button>();
    }
};

// Receives the calls that markup and clips make by name. OnShow can be reached because it is
// listed as a handler below, and the numbers are kept in the order of the calls.
struct ClipTarget : Component {
    DESCRIBED(ClipTarget, Component)
public:
    std::string called;
    void OnShow(int number) { called += std::to_string(number) + " "; }
};
DESCRIBE(ClipTarget) { HANDLER(OnShow); }

}  // namespace

TEST_F(Widgets, ACollectionStaysWithinItsValues) {
    auto& control = Open<CollectionControl>(R"(<CollectionControl>
        <Text field="TxtStatus"/> <Button field="BtnPrev"/> <Button field="BtnNext"/> </CollectionControl>)");
    control.OnValueChanged = [this](int index) { See(std::to_string(index)); };
    // Index 5 is cut to 2, the last one, and that is what is told. There is nothing after "c", so
    // the button for the next one is off.
    control.Init({"a", "b", "c"}, 5);
    EXPECT_EQ(control.Value(), "c");
    EXPECT_FALSE(ButtonOf(control, "BtnNext").isInteractable);
    control.Init({"a", "b", "c"}, 1);  // the buttons answer once all the same
    ButtonOf(control, "BtnPrev").Click();
    // Cut to 0, where the control already stands, and told all the same. That explains the second
    // 0 below.
    control.SetIndex(-3);
    EXPECT_EQ(Seen(), "2 1 0 0 ");
    const LogCapture log;
    control.Init({}, 0);
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(Widgets, NumbersCanBeSteppedAndTyped) {
    auto& text = Open<NumberControlWithText>(R"(<NumberControlWithText ShowMaxValue="yes">
        <Text field="InputValue"/> <Button field="AddButton"/> <Button field="MinusButton"/> </NumberControlWithText>)");
    // In steps of 2 one click leads from 1 to 3. ShowMaxValue adds the upper bound, which gives
    // "3/5".
    text.Init(1, 5, 2);
    ButtonOf(text, "AddButton").Click();
    EXPECT_EQ(text.Value(), 3);
    EXPECT_EQ(text.sceneObject().Find("InputValue")->GetComponent<Text>()->GetText(), "3/5");

    auto& typed = Open<NumberControlWithInputField>(R"(<NumberControlWithInputField>
        <InputField field="InputValue" label="#text"> <Text id="text"/> </InputField>
        <Button field="AddButton"/> <Button field="MinusButton"/> </NumberControlWithInputField>)");
    auto& field = *typed.sceneObject().GetComponentInChildren<InputField>();
    typed.OnValueChanged = [this](int value) { See(std::to_string(value)); };
    typed.Init(2, 10, 1);
    typed.SetValue(2);  // nothing changes: the next change is the player's all the same
    field.SetText("999");
    // This is no number, so the field goes back to 2, and that is told like any other change.
    field.SetText("x");
    EXPECT_EQ(Seen(), "999 2 ");
    EXPECT_EQ(field.GetText(), "2");
}

TEST_F(Widgets, TabsTellWhichIsChosen) {
    auto& tabs = Open<TabControl>(R"(<TabControl DefaultIndex="1"> <with.ToggleGroup/>
        <Toggle isOn="yes"/> <Toggle/> <Object> <Toggle/> </Object> <Toggle active="no"/> </TabControl>)");
    tabs.SelectChanged = [this](int index) { See(std::to_string(index)); };
    // DefaultIndex wins over the first toggle, which is switched on in the markup.
    EXPECT_EQ(tabs.CurrentIndex(), 1);
    tabs.SetSelect(2);
    tabs.SetSelect(2);  // told again
    // There is no tab 7, so tab 0 is chosen. HideTab then hides that one and moves on to 1, which
    // completes "2 2 0 1 ".
    tabs.SetSelect(7);
    tabs.HideTab(0, 1);
    EXPECT_EQ(Seen(), "2 2 0 1 ");
    EXPECT_EQ(tabs.CurrentIndex(), 1);
    tabs.RefreshGroup();  // without the hidden one
    EXPECT_EQ(tabs.CurrentIndex(), 1);
    tabs.SetSelect(0);
    EXPECT_EQ(Seen(), "0 ") << "each change is told once";
}

TEST_F(Widgets, APageComesInFromItsFirstFrameOn) {
    auto& page =
        Open(R"(<Object active="no" size="90,90"> <with.Entrance/> <Image name="words" size="50,50"/> </Object>)");
    Loop::Frames(2);
    page.SetActive(true);  // a routine may do so, and then it is drawn before it starts
    // Checked without a frame in between: if the words were still opaque here, they would flash up
    // once before they fade in.
    EXPECT_EQ(page.Find("words")->GetComponent<CanvasGroup>()->alpha, 0);
    Loop::Frames(40);
    EXPECT_EQ(page.Find("words")->GetComponent<CanvasGroup>()->alpha, 1);

    auto& tab = Open<Toggle>(R"(<Object> <Toggle> <with.ToggleObject Target="#page"/> </Toggle>
        <Object id="page" name="page" size="90,90"/> </Object>)");
    Loop::Frames(5);
    // The same by way of a toggle: its target must be transparent as soon as the toggle is on.
    tab.SetOn(true);
    const auto shown = tab.sceneObject().Parent()->Find("page")->GetComponent<CanvasGroup>();
    EXPECT_EQ(shown->alpha, 0);
    Loop::Frames(15);
    EXPECT_EQ(shown->alpha, 1);
}

// An answer may come while the player looks at another page.
TEST_F(Widgets, WhatComesInOnAHiddenPageIsThereWhenThePageIs) {
    auto& page = Open(R"(<Object size="90,90"> <Image name="row" size="50,50"/> </Object>)");
    // In the first round Entrance is added while the page is hidden and has never run. In the
    // second it is there already and has played once.
    for (const char* when : {"before it starts", "later"}) {
        page.SetActive(false);
        // Begins twice while hidden, as when two answers come. The second must not take the
        // transparent state of the first for the real one, or the row would stay invisible or deaf
        // to touches.
        for (int answers = 0; answers < 2; ++answers) GameUtils::GetOrAddComponent<Entrance>(page).Begin();
        page.SetActive(true);
        const auto row = page.Find("row")->GetComponent<CanvasGroup>();
        EXPECT_EQ(row->alpha, 0) << when;
        Loop::Frames(40);
        EXPECT_TRUE(row->alpha == 1 && row->isInteractable) << when;
    }
}

TEST_F(Widgets, AGroupKnowsItsParts) {
    // The key "gift" is there twice, and the first entry wins: a Button is found under it, an
    // Image is not. Keys are compared with their case, so "Gift" finds nothing.
    auto& group = Open<ControlGroupExtendNodes>(R"(<ControlGroupExtendNodes>
        <nodes> <item Key="gift" Value="#gift"/> <item Key="gift" Value="#other"/> </nodes>
        <Text field="txtContent"/> <Button id="gift"/> <Image id="other"/> </ControlGroupExtendNodes>)");
    EXPECT_EQ(group.Root()->name, "txtContent");
    EXPECT_TRUE(group.FindNode<Button>("gift"));
    EXPECT_FALSE(group.FindNode<Image>("gift"));
    EXPECT_FALSE(group.FindNode("Gift"));
}

TEST_F(Widgets, ALayoutMovesWithTheNumberOfItsChildren) {
    SceneObject& row = Open(R"(<HorizontalLayout at="5,0"> <with.NLayoutOffsetByChildCount>
        <offset> <item value="10,0"/> <item value="20,0"/> </offset> <spaces> <item value="7,0"/> <item value="0,0"/> </spaces>
        </with.NLayoutOffsetByChildCount> <Image size="10,10"/> </HorizontalLayout>)");
    const auto layout = row.GetComponent<NLayoutOffsetByChildCount>();
    layout->Refresh();
    // One child takes the first entry: 5 + 10 = 15. With two children the layout is back at 5, so
    // the shift is counted from the place in the markup and does not add up from one Refresh to
    // the next.
    EXPECT_EQ(row.FindRect()->AnchoredPosition().x, 15);
    Make<Image>("second", {0, 0, 10, 10}, row);
    layout->Refresh();
    EXPECT_EQ(row.FindRect()->AnchoredPosition().x, 5) << "the last entry only ends the list";
}

TEST_F(Widgets, TouchesGoThroughHoles) {
    Make<Image>("below", {0, 0, 400, 400});
    Open(R"(<Image size="400,400"> <with.NMaskArea maskArea="#hole"/> <Object id="hole" size="100,100"/> </Image>)");
    // The hole is 100 wide around the middle: 0 lies in it and reaches the image below, while 120
    // is beyond its edge at 50 and hits the cover.
    EXPECT_EQ(HitName({0, 0}), "below");
    EXPECT_EQ(HitName({120, 0}), "Widget(Clone)");
    Open(R"(<Image size="400,400"> <with.NEventPass/> </Image>)");
    EXPECT_EQ(HitName({120, 0}), "Widget(Clone)");
}

TEST_F(Widgets, FingersAreToldToTheBus) {
    Open(R"(<Image size="100,100"> <with.NViewEventHandler/> </Image>)");
    const auto listener = NEventManager::Instance()->Listen<ViewInputEvent>(
        [this](const ViewInputEvent& event) { See(ToText(event.eventType)); });
    Tap({0, 0});
    EXPECT_EQ(Seen(), "PointerDown PointerUp PointerClick ");
    // The first move gives both BeginDrag and Drag. A press that became a drag ends without
    // PointerClick.
    Press({0, 0}), Drag({40, 0}), Drag({45, 0}), Release({45, 0});
    EXPECT_EQ(Seen(), "PointerDown BeginDrag Drag Drag PointerUp ");
}

TEST_F(Widgets, AJoystickStaysWithinItsRadius) {
    auto& stick = Open<NJoyStick>(R"(<Image size="60,60" at="10,0"> <with.NJoyStick JoyStickRadius="50"/> </Image>)");
    Loop::Frame(0.02);
    Vector2 way, end;
    stick.OnJoyStickTouchMove.Add([&](Vector2 axis) { way = axis; });
    stick.OnJoyStickTouchEnd.Add([&](Vector2 axis) { end = axis; });
    // The finger goes 80 to the right, but the stick stops at its radius: 10 + 50 = 60. The axis
    // told has length 1 at most, and on release the stick returns to where the markup put it.
    Press({10, 0}), Drag({90, 0}), Drag({90, 0.5f});
    EXPECT_NEAR(way.x, 1, 0.001);
    EXPECT_NEAR(stick.rectTransfrom()->AnchoredPosition().x, 60, 0.01);
    Release({90, 0});
    EXPECT_NEAR(end.x, 1, 0.001);
    EXPECT_EQ(stick.rectTransfrom()->AnchoredPosition(), (Vector2{10, 0}));
}

TEST_F(Widgets, ButtonsStandInTheOrderOfTheirTable) {
    SetRows("pop_button", {{{"ID", "shop"}, {"ORDER", "2"}}, {{"ID", "mail"}, {"ORDER", "1"}}});
    // Sorted by ORDER, mail comes before shop, and both move in front of "other", which has no
    // NOrderedButton, and "odd", which has no row in the table.
    SceneObject& bar =
        Open(R"(<Object> <Button name="other"/> <Button name="shop"> <with.NOrderedButton buttonid="shop"/> </Button>
        <Button name="odd"> <with.NOrderedButton buttonid="odd"/> </Button>
        <Button name="mail"> <with.NOrderedButton buttonid="mail"/> </Button> </Object>)");
    Loop::Frame(0.02);
    EXPECT_EQ(bar.Child(0).name + " " + bar.Child(1).name, "mail shop");
}

TEST_F(Widgets, AButtonRestsAfterAClick) {
    SceneObject& object = Open(R"(<Button size="90,90"> <with.Image/> <with.NButtonCoolDown cdTime="0.5"/> </Button>)");
    object.GetComponent<Button>()->onClick.Add([this] { See("click"); });
    Loop::Frame(0.02);
    Tap({0, 0});
    Tap({0, 0});
    EXPECT_EQ(Seen(), "click ");
    // Six frames of 0.1 are 0.6 seconds, more than the cdTime of 0.5, so the next tap counts
    // again. The second of the two quick taps above fell into the rest.
    Loop::Frames(6, 0.1);
    Tap({0, 0});
    EXPECT_EQ(Seen(), "click ");
    object.SetActive(false);
    object.SetActive(true);
    Tap({0, 0});
    EXPECT_EQ(Seen(), "click ") << "hiding it ends the rest";
}

TEST_F(Widgets, APressedButtonComesBackToItsSize) {
    assets.Write("Clips/button_press.xml", R"(<clip length="1"> <curve of="scale" keys="0:0.8 1:0.9"/> </clip>)");
    SceneObject& object = Open(R"(<NNonDrawingPressedButton size="90,90"> <with.Image/>
        <with.ClipPlayer clips="button_press"/> </NNonDrawingPressedButton>)");
    Press({0, 0});
    Loop::Frame(0.02);
    EXPECT_LT(object.transform().LocalScale().x, 0.9f);
    // Hidden while the finger is still down. The clip would leave the scale between 0.8 and 0.9,
    // so hiding has to restore it, or the button would come back too small.
    object.SetActive(false);
    EXPECT_EQ(object.transform().LocalScale().x, 1);
}

TEST_F(Widgets, AScrollViewOpensAtItsEnd) {
    auto& view =
        Open<ScrollView>(R"(<ScrollView size="100,100" isHorizontal="no"> <with.NScrollViewDefault defaultPos="BOTTOM"/>
        <Object field="content" anchors="0,1,1,1" pivot="0.5,1" size="0,300"/> </ScrollView>)");
    Loop::Frame(0.02);
    // The content grows after the view has already been set to its end. It must follow to the new
    // end, where the normalized position is 0, and not stay at the end of the first 300.
    view.content->SetSize({100, 900});  // more rows have come
    Loop::Frame(0.02);
    EXPECT_NEAR(view.NormalizedPosition().y, 0, 0.001);
    // After a while the default position is no longer applied. Otherwise the view would pull the
    // player back each time.
    Loop::Frames(10, 0.02);
    view.SetVerticalPosition(1);
    Loop::Frame(0.02);
    EXPECT_NEAR(view.NormalizedPosition().y, 1, 0.001) << "then the player may move it";
}

TEST_F(Widgets, ThingsMoveAndTurn) {
    // Each path holds six samples, one after every 5 frames of 0.05 seconds. With Loop the jump
    // back takes a frame of its own, which is 10 units of this move, so the second round reads 40
    // and 90 and the third 30 and 80. PinpPong turns round without losing a frame, and a duration
    // of 0 is at the target at once.
    const struct {
        const char *widget, *path;  // where it is after each quarter of a second
    } cases[] = {
        {R"(TweenPostion PostionTo="100,0,0" DelayTime="0.25")", "0 25 50 75 100 100 "},
        {R"(TweenPostion PostionTo="100,0,0" DurationTime="0.5" AnimType="Loop")", "50 100 40 90 30 80 "},
        {R"(TweenPostion PostionTo="100,0,0" DurationTime="0.5" AnimType="PinpPong")", "50 100 50 0 50 100 "},
        {R"(TweenPostion PostionTo="100,0,0" DurationTime="0")", "100 100 100 100 100 100 "},
        {R"(TweenRotation RotationTo="0,0,90" DurationTime="0.5")", "45 90 90 90 90 90 "},
        {R"(TweenRotation RotationFrom="0,0,270" RotationTo="0,0,180" DurationTime="0.25")", "0 90 180 180 180 180 "},
    };
    for (const auto& [widget, path] : cases) {
        SceneObject& object = Open("<Object> <with." + std::string(widget) + "/> </Object>");
        for (int i = 0; i < 6; ++i) {
            Loop::Frames(5, 0.05);
            const float angle = object.transform().Angle();
            // Angles may come back negative, so -90 is read as 270. The margin of half a degree
            // keeps a tiny rounding error below 0 from becoming 360.
            const float value = std::string_view(widget).starts_with("TweenP") ? object.FindRect()->AnchoredPosition().x
                                : angle < -0.5f                                ? angle + 360
                                                                               : angle;
            See(std::to_string(std::lround(value)));
        }
        EXPECT_EQ(Seen(), path) << widget;
    }
}

TEST_F(Widgets, ATextIsTyped) {
    auto& effect = Open<WriteTextEffect>(R"(<Text text="abcdef"> <with.WriteTextEffect charsPerSecond="3"/> </Text>)");
    const auto label = effect.GetComponent<Text>();
    effect.StartWrite([this] { See("end"); });
    // At 3 letters a second, 1.1 seconds give 3 letters and 2.2 seconds all 6. The extra frame
    // keeps rounding from costing a letter.
    Loop::Frames(11, 0.1);
    EXPECT_EQ(label->typed, 3);
    Loop::Frames(11, 0.1);
    EXPECT_EQ(Seen() + std::to_string(label->typed), "6");
    // The end is told a little after the last letter, not together with it. Then typed goes back
    // to -1.
    Loop::Frames(4, 0.1);
    EXPECT_EQ(Seen() + std::to_string(label->typed), "end -1");
}

TEST_F(Widgets, ClipsCallAndBend) {
    assets.Write("Clips/all.xml", R"(<clip length="0.2"> <curve of="bezierPoint2Y" keys="0:7 0.2:7"/>
        <event at="0.1" call="CallByIndex" number="1"/> <event at="0.1" call="CallByIndex" number="5"/>
        <event at="0.1" call="OnTrigger" number="3"/> </clip>)");
    // CallByIndex counts the entries of _events from 0: number 1 calls OnShow(4), and number 5 is
    // past the end and calls nothing. The blank after OnShow(4) is needed in this source, as a
    // bracket followed by a quote would end the raw string.
    SceneObject& object = Open(R"(<ClipTarget> <BezierCurve> <with.NCUIBezierCurveModifier/> <with.NAniEventTrigger/>
        <with.NAnimCallDeliver _events="OnShow(2),OnShow(4) "/> <with.ClipPlayer clips="all" defaultClip="all"/>
        </BezierCurve> </ClipTarget>)");
    const auto listener = NEventManager::Instance()->Listen<AniEvent>(
        [this](const AniEvent& event) { See(std::to_string(event.valueInt)); });
    Loop::Frames(3, 0.1);
    EXPECT_EQ(object.GetComponent<ClipTarget>()->called, "4 ");
    EXPECT_EQ(Seen(), "3 ");
    // The clip moves the y of the point alone. Its x must stay as it was.
    EXPECT_EQ(object.GetComponentInChildren<BezierCurve>()->point2, (Vector2{-20, 7}));
}

TEST_F(Widgets, ALongListHasRowsOnlyForWhatIsSeen) {
    auto& rows = Open<NScrollRectLoop>(R"(<RecyclingList size="100,200"> <with.NScrollRectLoop/>
        <Object field="viewport" fill="0,0,0,0"> <Object field="content" size="100,0"> <Object id="row" name="row" size="100,20"/> </Object> </Object>
        </RecyclingList>)");
    const LogCapture log;
    // Without a template for the rows nothing can be made, and the log has to say so.
    rows.Init(1, {}, {}, {});
    EXPECT_TRUE(log.Has("template"));
    int made = 0;
    const auto row = rows.sceneObject().Find("viewport/content/row");
    // Even rows are 50 high and odd ones 30, so a view of 200 shows about five of the hundred. The
    // limit of 12 leaves room for spare rows but catches a list that makes them all.
    rows.Init(
        100, row, [&](ListRow&, int) { ++made; }, {}, [](int index) { return index % 2 ? 30.0f : 50.0f; });
    EXPECT_LT(made, 12);
    EXPECT_FALSE(rows.GetItemViewsHolder(50));
    // Row 50 had no object until now. It gets the height of an even row and stands in the middle
    // of the view, which is at 0.
    rows.ScrollTo(50, true);
    const auto shown = rows.GetItemViewsHolder(50);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->rect().Size().y, 50);
    EXPECT_NEAR(shown->rect().WorldBounds().Center().y, 0, 0.01) << "in the middle of the view";
    // The list shrinks while it is scrolled far beyond its new end. It must come back to the rows
    // that are left, 0 to 2.
    rows.Refresh(3);
    EXPECT_TRUE(rows.GetItemViewsHolder(2));
    EXPECT_FALSE(rows.GetItemViewsHolder(3));
}

TEST_F(Widgets, AnAreaCanBeClicked) {
    // The delimiter x is needed because the markup contains a bracket followed by a quote, which
    // would end a plain raw string.
    SceneObject& object = Open(R"x(<ClipTarget size="90,90"> <Image fill="0,0,0,0">
        <with.NSelectableUnit onClick="OnShow(1)"/> </Image> </ClipTarget>)x");
    // Reads what OnShow has noted so far. "1 " before "then" proves that the call from the markup
    // comes before the callback.
    object.GetComponentInChildren<NSelectableUnit>()->clickCallback = [&] {
        See(object.GetComponent<ClipTarget>()->called + "then");
    };
    Tap({0, 0});
    EXPECT_EQ(Seen(), "1 then ");
}

TEST_F(Widgets, AnItemShowsHowMuchThereIsOfIt) {
    SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}, {"ICON", "coin"}},
                     {{"ID", "2"}, {"TYPE", "unlimited_booster"}, {"ICON", "hammer"}}});
    auto& item = Open<NItemIcon>(
        R"(<NItemIcon> <Image field="icon"/> <Text field="num"/> <Object field="unlimitedBoosterIcon"/> </NItemIcon>)");
    const auto text = item.sceneObject().GetComponentInChildren<Text>();
    item.Init(1, 3);
    EXPECT_EQ(text->GetText(), "x3");
    EXPECT_FALSE(item.sceneObject().Find("unlimitedBoosterIcon")->IsActiveSelf());
    // For an unlimited booster the number is not written as a plain count, and the extra icon
    // appears.
    item.Init(2, 5400);
    EXPECT_NE(text->GetText(), "x5400");
    EXPECT_TRUE(item.sceneObject().Find("unlimitedBoosterIcon")->IsActiveSelf());
    const LogCapture log;
    // There is no item 9. That must leave one line in the log and not fail.
    item.Init(9, 1);
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(Widgets, PagesCoverEveryScreen) {
    auto& page = Open(R"(<Object size="1792,864"> <with.CoversScreen/> </Object>)");
    auto& map = Open(R"(<Object fill="0,0,0,0"> <with.CoversScreen tallest="1024"/> </Object>)");
    struct Case {
        Vector2 screen;
        float page, map;
    };
    // The page grows by the larger ratio of screen to its own size, but never below 1: 1136 / 864
    // = 1.31 for the tall screen, 1920 / 1792 = 1.07 for the wide one. The map grows only when the
    // screen is higher than 1024, and its size makes up for the scale, so that its bounds match
    // the screen each time.
    for (const Case& a : {Case{{1364, 768}, 1, 1}, Case{{1364, 1136}, 1136 / 864.0f, 1136 / 1024.0f},
                          Case{{1920, 768}, 1920 / 1792.0f, 1}}) {
        Screen::width = static_cast<int>(a.screen.x);
        Screen::height = static_cast<int>(a.screen.y);
        Loop::Frame(0.02);
        EXPECT_FLOAT_EQ(page.transform().LocalScale().x, a.page);
        EXPECT_FLOAT_EQ(map.transform().LocalScale().x, a.map);
        EXPECT_NEAR(map.FindRect()->WorldBounds().width, a.screen.x, 0.01f);
        EXPECT_NEAR(map.FindRect()->WorldBounds().height, a.screen.y, 0.01f);
    }
}

TEST_F(Widgets, AColourGoesToAndFro) {
    SceneObject& object =
        Open(R"(<Image> <with.NColorFlash color1="#FF0000" color2="#0000FF" interval="1"/> </Image>)");
    float least = 1, most = 0;
    // 20 frames of 0.05 seconds make one interval. Red is 1 in the first colour and 0 in the
    // second, so within this time it must come close to both ends.
    for (int i = 0; i < 20; ++i) {
        Loop::Frame(0.05);
        const float red = object.GetComponent<Image>()->material.Get()->GetColor("_Color").r;
        least = std::min(least, red), most = std::max(most, red);
    }
    EXPECT_LT(least, 0.05f);
    EXPECT_GT(most, 0.95f);
}
