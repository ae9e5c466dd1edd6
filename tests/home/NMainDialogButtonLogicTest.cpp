// The buttons of features and events around the main screen.
#include "engine/TestFolder.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "events/framework/IEventButtonTimer.h"
#include "home/main/NMainDialogButtonContainer.h"
#include "home/main/NMainDialogButtonHelper.h"
#include "home/main/NMainDialogButtonLogic.h"
#include "home/main/PopEvents.h"
#include "ui/GameDialogs.h"

namespace {

// An event that ends after so many seconds.
struct TestTimer : Component, IEventButtonTimer {
    DESCRIBED(TestTimer, Component)
    int seconds = 0;
    int TimerCountdown() const override { return seconds; }
    std::string TimerActivityTag() const override { return "juice"; }
};
DESCRIBE(TestTimer) { FIELD(seconds); }

struct MainButtons : GameDialogs {
    MainButtons() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(60);
        for (const ClassInfo* type : ClassInfo::All())  // real buttons ask for their modules
            if (type->make && type->Is(NLogicBase::StaticClass())) NGameRuntime::Instance()->AddLogicInactive(*type);
    }
    void Build(const std::string& name, int seconds = 0) const {
        files::MakeFolder(folder.path + "/Nodes");
        files::Write(folder.path + "/Nodes/" + name + ".xml",
                     Format(R"(<Object size="80,80"> <with.TestTimer seconds="{0}"/>
                       <Image name="mark" active="no"> <with.NMainDialogNotifyMark/> </Image> </Object>)",
                            seconds));
        Assets::UseGame({folder.path});  // lists its files anew
    }
    void Open() {
        NGameRuntime::Instance()
            ->AddLogicInactive(NMainDialogButtonLogic::StaticClass())
            ->sceneObject()
            .SetActive(true);
        ui->PushDialog("Main_Dialog");
        Wait(0.2);
        NMainDialogButtonHelper::FindButtonByName("Button-VIP")->SetActive(false);           // he is no member
        for (const auto& button : Part("events")->GetComponentsInChildren<Transform>(true))  // no real event runs
            if (button->sceneObject().name.starts_with("Button-") && !button->GetComponent<TestTimer>())
                button->sceneObject().SetActive(false);
        Wait(0.2);
    }
    Ref<SceneObject> Part(std::string_view name) const { return FindBelow(ui->GetTop()->sceneObject(), name); }
    // The buttons there, in their order.
    std::string In(std::string_view name) const { return In(Part(name)); }
    static std::string In(const Ref<SceneObject>& row) {
        std::string names;
        for (int i = 0; row && i < row->ChildCount(); ++i)
            if (row->Child(i).IsActiveSelf() && row->Child(i).name.starts_with("Button-"))
                names += row->Child(i).name.substr(7, row->Child(i).name.find('(') - 7) + " ";
        return names;
    }

    TestFolder folder;
};

}  // namespace

TEST_F(MainButtons, ThoseThatEndFirstStandFirstAndTheRestIsFoldedAway) {
    const std::pair<const char*, int> events[] = {
        {"juice", 500}, {"snack-bar", 100}, {"bakeCake", 300}, {"monopoly", 200}, {"tournament-race", 350}};
    for (const auto& [name, seconds] : events) Build(std::string("Button-") + name, seconds);
    Open();
    const auto race = NMainDialogButtonHelper::FindButtonByName("Button-tournament-race");
    race->SetActive(false);
    Wait(0.1);
    EXPECT_EQ(In("events"), "snack-bar monopoly bakeCake juice ");
    EXPECT_FALSE(Part("events")->Find("more")->IsActiveSelf());

    Build("Button-player-back", 400);
    user->SetLevel(61);
    Wait(0.1);
    EXPECT_EQ(In("events"), "snack-bar monopoly bakeCake ");
    const auto more = Part("events")->Find("more"), folded = more->Find("panel/buttons");
    EXPECT_TRUE(more->IsActiveSelf());
    EXPECT_EQ(In(folded), "player-back juice ");
    EXPECT_TRUE(NMainDialogButtonHelper::IsButtonDisplayed("Button-bakeCake"));
    EXPECT_FALSE(NMainDialogButtonHelper::IsButtonDisplayed("Button-juice"));

    race->SetActive(true);
    Wait(0.1);
    EXPECT_EQ(folded->Child(0).name, "Button-tournament-race(Clone)");
    race->SetActive(false);

    // Its marks are counted, and it makes room when an event ends.
    NMainDialogButtonHelper::FindButtonByName("Button-juice")
        ->GetComponentInChildren<NMainDialogNotifyMark>(true)
        ->SetVisible(true);
    EXPECT_TRUE(more->Find("badge")->IsActiveSelf());
    NMainDialogButtonHelper::FindButtonByName("Button-snack-bar")->SetActive(false);
    Wait(0.1);
    EXPECT_EQ(In("events"), "monopoly bakeCake player-back juice ");
    EXPECT_FALSE(more->IsActiveSelf());
}

TEST_F(MainButtons, ComeWithTheLevelOfTheirFeature) {
    Build("Button-DailyPack");
    user->SetLevel(25);
    Open();
    EXPECT_EQ(In("offers"), "");
    user->SetLevel(26);
    Wait(0.1);
    EXPECT_EQ(In("offers"), "DailyPack ");
    ui->ClearDialogs();
    ui->PushDialog("Main_Dialog");
    Wait(0.1);
    EXPECT_EQ(In("offers"), "DailyPack ") << "the next screen has them as well";
}

TEST_F(MainButtons, StandSideBySide) {
    Build("Button-8daystask");
    user->SetLevel(12);
    Open();
    const auto tasks = NMainDialogButtonHelper::FindButtonByName("Button-manage"),
               last = NMainDialogButtonHelper::FindButtonByName("Button-8daystask");
    EXPECT_GE(last->FindRect()->WorldBounds().x, tasks->FindRect()->WorldBounds().Right());
}

TEST_F(MainButtons, NewOnesComeInOnceNothingPopsUp) {
    Open();
    Note<NotifyButtonShowUp>([](const auto&) { return "now"; });
    Wait(1);
    EXPECT_EQ(Seen(), "");
    Send(PopEnterOrExitCondition::Create(PopCondition::m3_pass, true));
    Wait(1);
    Send(PopEnterOrExitCondition::Create(PopCondition::m3_pass, false));
    const auto dialog = ui->PushDialog("Main_Get_Coin_Dialog");
    Wait(1);
    EXPECT_EQ(Seen(), "") << "a dialog is open";
    ui->PopDialog(dialog);
    Wait(1.5);
    EXPECT_EQ(Seen(), "now ");
}
