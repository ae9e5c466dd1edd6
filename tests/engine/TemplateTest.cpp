/*
 * Checks how markup becomes a tree of objects and components. Knob, Reward and Panel describe
 * fields for the markup to fill; the fixture writes a style sheet and a piece, and Make() writes a
 * dialog and builds it. The tests look at references, handlers and the moment of waking, then at
 * copies, logged mistakes and a change of scene. Building comes first and OnWake() after it, which
 * Panel records for the tests.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"

// Powers of two, so that members can be combined: Red and Blue make 5.
ENUM(Lights, None = 0, Red = 1, Green = 2, Blue = 4)
ENUM_FLAGS(Lights)

namespace {

struct Knob : Component {
    DESCRIBED(Knob, Component)
public:
    std::string text;
    Color color;
    Handler click;
};
DESCRIBE(Knob) {
    FIELD(text);
    FIELD(color);
    FIELD(click);
}

// Not a component but a plain record, which the markup fills from an <item> in a list.
struct Reward {
    RECORD(Reward)
    int count = 1;
    Ref<Knob> knob;
};
DESCRIBE(Reward) {
    FIELD(count);
    FIELD(knob);
}

struct Panel : Component {
    DESCRIBED(Panel, Component)
public:
    std::vector<Reward> rewards;
    std::vector<float> steps;
    Lights shown{};
    Ref<Knob> title;
    std::vector<Ref<SceneObject>> lights;
    int closed = 0;
    bool wasCompleteAtWake = false;
    void OnClose() {
        // Counts before it throws, so a test that sets closed to 2 gets the exception with the
        // next call.
        if (++closed > 2) throw std::runtime_error("on purpose");
    }
    // Remembers whether title and its text were there on waking; both come from an element below
    // the panel, so they show that the whole tree was built by then.
    void OnWake() override { wasCompleteAtWake = title && title->text == "Hello"; }
};
DESCRIBE(Panel) {
    FIELD(rewards);
    FIELD(steps);
    FIELD(shown);
    FIELD(title);
    OPTIONAL_FIELD(lights);
    HANDLER(OnClose);
}

struct Templates : testing::Test {
    AssetFolder folder;
    Templates() {
        // "big" builds on "plain": it takes over the red but replaces the size 10,10 by 50,20.
        folder.Write("Styles/base.xml", R"(<styles>
            <style name="plain" size="10,10" color="#FF0000"/>
            <style name="big" style="plain" size="50,20"/>
        </styles>)");
        // The attributes of <piece> are parameters with their defaults, put in where {aim} and
        // {label} stand. What is written inside a <CloseKnob> lands at the <slot/>.
        folder.Write("Pieces/CloseKnob.xml", R"(<piece label="x" aim="">
            <Knob field="{aim}" text="{label}" click="OnClose" anchor="top right"> <slot/> </Knob>
        </piece>)");
    }
    Ref<SceneObject> Make(const std::string& markup) {
        folder.Write("Dialogs/Test.xml", markup);
        // The same file is written over and over, so what was read from it before must be dropped,
        // or the old markup would be built again.
        Template::ForgetAll();
        // The folder was written as "Dialogs": names are found whatever their case.
        return Template::Instantiate("dialogs/Test");
    }
};

constexpr const char* markup = R"(
<Panel steps="1, 2.5">
  <Knob field="title" style="big" text="Hello" color="#00FF0080"/>
  <Object id="row" fill="10,0,10,0">
    <CloseKnob label="shut" id="close"> <Object field="lights"/> <Object field="lights" active="no"/> </CloseKnob>
  </Object>
  <rewards> <item count="3" knob="#close"/> <item knob="#row"/> </rewards>
</Panel>)";

}  // namespace

TEST_F(Templates, BuildTheWholeTreeBeforeItWakes) {
    const auto object = Make(markup);
    ASSERT_TRUE(object);
    EXPECT_EQ(object->name, "Test(Clone)");
    const auto panel = object->GetComponent<Panel>();
    EXPECT_TRUE(panel->wasCompleteAtWake);
    EXPECT_EQ(panel->steps, (std::vector<float>{1, 2.5f}));
    // The knob's own #00FF0080 wins over the red from its style, while the size still comes from
    // the style.
    EXPECT_EQ(panel->title->color.g, 1);
    EXPECT_EQ(dynamic_cast<RectTransform&>(panel->title->transform()).Size(), (Vector2{50, 20}));
    EXPECT_EQ(panel->rewards[0].count, 3);
    EXPECT_EQ(panel->rewards[0].knob->text, "shut");
    EXPECT_EQ(panel->rewards[1].knob, panel->rewards[0].knob) << "below the element that is named";
    // The object with active="no" counts too.
    EXPECT_EQ(panel->lights.size(), 2u);
    // The piece names OnClose without saying whose it is; the handler is found on the panel, two
    // levels above the knob.
    panel->rewards[0].knob->click.Call();
    EXPECT_EQ(panel->closed, 1);
    LogCapture log;
    panel->closed = 2;
    // The third count makes OnClose throw. The call catches that and logs it with the name of
    // component and method.
    panel->rewards[0].knob->click.Call();
    EXPECT_TRUE(log.Has("Panel.OnClose: on purpose"));
    EXPECT_TRUE(Template::Check("Dialogs/Test").empty());
}

TEST_F(Templates, TheParentMayDependOnWhatWasBuilt) {
    Make("<Panel shown=\"Red blue\"> <Knob field=\"title\" text=\"Hello\"/> </Panel>");
    SceneObject& layer = SceneObject::Create("layer");
    // The function gets the finished tree before it wakes and returns its parent. The first
    // object, built by Make(), plays no part in this.
    const auto object = Template::Instantiate("Dialogs/Test", [&](SceneObject& built) {
        const auto panel = built.GetComponent<Panel>();
        // Flags are divided by blanks and read whatever their case. The test of mistakes below
        // shows that a comma is refused.
        EXPECT_EQ(panel->shown, Lights::Red | Lights::Blue);
        EXPECT_FALSE(panel->wasCompleteAtWake);
        return &layer;
    });
    EXPECT_EQ(object->Parent(), &layer);
    EXPECT_TRUE(object->GetComponent<Panel>()->wasCompleteAtWake);
}

TEST_F(Templates, ACopyRefersToItsOwnParts) {
    const auto object = Make(markup);
    const auto panel = object->GetComponent<Panel>();
    panel->title->text = "Hello";
    // Added after building, so the third step in the copy proves that the living object is copied
    // and not its markup.
    panel->steps.push_back(9);
    const auto copy = Template::Copy(*object, nullptr).GetComponent<Panel>();
    EXPECT_NE(copy->title.Get(), panel->title.Get());
    EXPECT_TRUE(copy->wasCompleteAtWake);
    EXPECT_EQ(copy->steps.size(), 3u);
    EXPECT_TRUE(copy->rewards[0].knob->sceneObject().IsBelow(copy->sceneObject()));
    // The copied handler must call the copy's panel; bound to the original, it would raise the
    // wrong counter.
    copy->rewards[0].knob->click.Call();
    EXPECT_EQ(copy->closed, 1);
    EXPECT_EQ(panel->closed, 0);
    // The copy is put below the first child of what is being copied, and still has just the knob
    // and the row as children.
    EXPECT_EQ(Template::Copy(*object, &object->Child(0)).ChildCount(), 2) << "a copy within its original";
}

TEST_F(Templates, SayWhereTheyAreWrongAndGoOn) {
    LogCapture log;
    const auto object = Make(R"(<Panel steps="1,x" shown="Red,Blue">
  <Knob style="none" colour="red" color="reddish" size="1"/>
  <Missing/>
  <Knob click="OnNothing" field="subtitle" anchor="topleft"/>
  <Object colour="red"> <knob/> <CloseKnob color="reddish"/> </Object>
  <rewards> <item count="2"/> </rewards>
</Panel>
<Knob/>)");
    // Both knobs and the Object are built in spite of their mistakes. <Missing/> is left out,
    // <rewards> is a field and no child, and the second root is dropped.
    EXPECT_EQ(object->ChildCount(), 3);
    // Each mistake is logged with file and line. For one that shows up inside a piece, the place
    // that uses the piece comes first, then the line within it: color is no parameter of CloseKnob
    // and is handed on to its Knob.
    for (const char* expected :
         {"Test.xml:1: steps=\"1,x\"", "Test.xml:1: shown=\"Red,Blue\" should be members of Lights",
          "Test.xml:2: there is no style \"none\"", "Test.xml:2: Knob has no field colour",
          "Test.xml:2: color=\"reddish\" should be #RRGGBB", "Test.xml:2: size=\"1\"",
          "Test.xml:3: no component and no piece is called Missing", "Test.xml:4: click=\"OnNothing\"",
          "Test.xml:4: anchor=\"topleft\"", "Test.xml:4: no component above has a field subtitle",
          "Test.xml:5: an Object has no field colour", "Test.xml:5: an Object has no field knob",
          "Test.xml:8: Knob gets lost", "ialogs/Test.xml:5, Pieces/CloseKnob.xml:2: color=\"reddish\""})
        EXPECT_TRUE(log.Has(expected)) << expected;
    const auto problems = Template::Check("Dialogs/Test");
    // The second knob aims at "subtitle" and the item names no knob, so both fields stay empty.
    // Check() must report each of them exactly once.
    for (const std::string field : {"title of Panel", "knob of Reward"})
        EXPECT_EQ(std::count_if(problems.begin(), problems.end(),
                                [&](auto& p) { return p.find("nothing fills the field " + field) != p.npos; }),
                  1)
            << field;
    // Markup that cannot be parsed gives no object at all, unlike the mistakes above.
    EXPECT_FALSE(Make("<Panel><Knob></Panel>"));
    EXPECT_TRUE(log.Has("Test.xml:1: Start-end tags mismatch"));
    EXPECT_FALSE(Template::Instantiate("Dialogs/None"));
}

TEST_F(Templates, ASceneReplacesAllButWhatSurvives) {
    Make("<Panel><Knob field=\"title\"/></Panel>");
    SceneObject::Create("service").survivesScenes = true;
    Loop::ChangeScene("Dialogs/Test");
    Loop::Frame(0.02);
    // The service and the new dialog. Had the one from Make() stayed, there would be three.
    EXPECT_EQ(SceneObject::Root().ChildCount(), 2);
    EXPECT_TRUE(SceneObject::FindRoot("service") && SceneObject::FindRoot("Test(Clone)"));
}
