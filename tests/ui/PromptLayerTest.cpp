/*
 * Tests the prompt layer through the events and payouts it answers: rewards that fly to their
 * counters, tips, covers of the screen and words of praise. The fixture loads the layer and notes
 * in one log when the tutorial is paused and resumed and when flights start and end. A test sends
 * something, lets time pass and then compares the log, the counters and the objects of the layer.
 * Much of it is about ends: a callback or a resume must come even if the target, the tween or the
 * template is gone.
 */
#include "GameDialogs.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/ui/Text.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "tables/NTableManager.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/counters/NFlyResIcon.h"
#include "ui/counters/NUserResLabel.h"
#include "userdata/Payout.h"

namespace {

struct Prompts : GameDialogs {
    Prompts() {
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}, {"ICON", "Icon/item/coin"}},
                         {{"ID", "2"}, {"TYPE", "no_ads"}, {"ICON", "Icon/item/gem"}},
                         {{"ID", "5"}, {"TYPE", "unlimited_energy"}, {"ICON", "Icon/item/energy_more"}}});
        layer = ui->LoadTemplateToFront("Dialogs/Common_Prompt_Layer");
        Note<IntroPause>("pause ");
        Note<IntroResume>("resume ");
        Note<FlyUserResourceAnimStart>("start ");
        Note<FlyUserResourceAnimEnd>("end ");
    }
    // Adds the text to the log whenever a T is sent. Only the pointer is captured, so the text
    // must live as long as the fixture, as a literal does.
    template <class T>
    void Note(const char* text) {
        listeners.push_back(bus->Listen<T>([this, text](const T&) { told += text; }));
    }
    // Hands over the log and empties it, so that each check sees just what came since the last
    // one.
    std::string Told() { return std::exchange(told, ""); }
    Ref<Text> ShowCounter() const {
        SceneObject& object = SceneObject::Create("coins", &*ui->ContentLayer());
        auto& text = object.AddComponent<Text>();
        object.AddComponent<NUserCoinLabel>();
        Wait(0.04);
        return &text;
    }
    bool HasChild(std::string_view name) const { return static_cast<bool>(layer->Find(name)); }

    // Set before the body of the constructor runs, where Note already needs it.
    Ref<NEventManager> bus = NEventManager::Instance();
    Ref<SceneObject> layer;
    std::vector<std::shared_ptr<NEventListener>> listeners;
    std::string told;
};

}  // namespace

// --- Rewards that fly ----------------------------------------------------------------------------------------------

TEST_F(Prompts, TheCounterWaitsForCoinsThatFlyToIt) {
    user->SetCoins(100);
    const auto counter = ShowCounter();
    EXPECT_EQ(counter->GetText(), "100");
    // The payout is a temporary and gone after this line, so the flight itself has to keep the 50
    // coins back from the counter until they land.
    Payout::Grant(1, 50, "test").FlyFrom({-300, -200, 0});
    Wait(1.2);
    EXPECT_EQ(user->GetCoins(), 150);
    EXPECT_EQ(counter->GetText(), "100");
    // Tweens of this name are spared, and the flight still lands. The counter starts to count only
    // then.
    Tweens::KillAllBut("prompt_fly_res");  // as at the end of a level
    Wait(0.6);
    EXPECT_NE(counter->GetText(), "100") << "it counts";
    EXPECT_NE(counter->GetText(), "150");
    Wait(0.8);
    EXPECT_EQ(counter->GetText(), "150");
    EXPECT_EQ(Told(), "start end ");
}

TEST_F(Prompts, ACounterOfAScreenThatOpensMeanwhileWaitsToo) {
    user->SetCoins(100);
    // The player has 150 from here on. The counter made below reads 100 all the same, as the
    // payout that is still held keeps its 50 back.
    const auto reward = Payout::Grant(1, 50, "test");
    const auto counter = ShowCounter();
    EXPECT_EQ(counter->GetText(), "100");
    reward.FlyFrom({-300, -200, 0});
    Wait(3);
    EXPECT_EQ(counter->GetText(), "150");
    EXPECT_EQ(ShowCounter()->GetText(), "150");
}

TEST_F(Prompts, AFlightEndsWithoutItsCounter) {
    const auto counter = ShowCounter();
    int ends = 0;
    const FlyUserResourceAnim coins{.itemId = 1, .count = 5, .onFinish = [&] { ++ends; }};
    bus->Send(coins);
    Wait(0.7);
    // The counter goes in the middle of the flight. The callback and the end event must still
    // come, and once only.
    counter->sceneObject().Destroy();
    Wait(1.5);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Told(), "start end ");

    const LogCapture log;
    // None of these can fly: the counter is gone, and item 99 is not in the table. Each calls
    // onFinish within Send, which takes ends from 1 to 4, and no start or end is announced.
    bus->Send(coins);  // there is no counter any more
    bus->Send(FlyUserResourceAnim{.itemId = 2, .onFinish = [&] { ++ends; }});
    bus->Send(FlyUserResourceAnim{.itemId = 99, .onFinish = [&] { ++ends; }});
    EXPECT_EQ(ends, 4);
    EXPECT_EQ(Told(), "");
}

TEST_F(Prompts, ADayOfHeartsFliesAsADay) {
    const auto icon = layer->Find("flying/itemFlyTemplate")->GetComponent<NFlyResIcon>();
    // 86400 seconds are exactly 24 hours with nothing left over, so the text for hours stands
    // alone.
    icon->Init(NTableManager::GetItemByID(5), 86400);
    EXPECT_EQ(icon->sceneObject().GetComponentInChildren<Text>(true)->GetText(), "TID_CODE_HOUR") << "no minutes";
}

TEST_F(Prompts, AnObjectFliesToItsTarget) {
    SceneObject& target = SceneObject::Create("target", &*ui->ContentLayer());
    target.transform().SetPosition({300, 100, 0});
    const Ref<SceneObject> own = &SceneObject::Create("own", &*layer);
    int ends = 0;
    // With destroyFlyObj off the object outlives its flight, and its place can be compared with
    // that of the target.
    FlyEffectAnim flight{.flyObj = own, .target = &target, .onFinish = [&] { ++ends; }, .destroyFlyObj = false};
    bus->Send(flight);
    Wait(1.4);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(own->transform().Position(), target.transform().Position());
    // With nothing to move, onFinish is called within Send, so there is no wait before the check.
    flight.flyObj = nullptr;
    bus->Send(flight);
    EXPECT_EQ(ends, 2);
}

// --- Tips ------------------------------------------------------------------------------------------------------------

TEST_F(Prompts, TheTutorialGoesOnAfterEveryTip) {
    bus->Send(PromptShowTip::Create("one"));
    bus->Send(PromptShowTip::Create("two"));
    // The second tip takes the place of the first, whose resume comes before the new pause. So
    // pauses and resumes stay in pairs, and one pause is open until CloseTip.
    EXPECT_EQ(Told(), "pause resume pause ");
    EXPECT_TRUE(layer->Find("tip")->IsActiveSelf());
    bus->Send<CloseTip>();
    EXPECT_EQ(Told(), "resume ");
    EXPECT_FALSE(layer->Find("tip")->IsActiveSelf());

    NIntroManager::Instance()->IsIntroRunning = true;
    // While the tutorial runs, an ordinary tip is dropped without a pause. Only the event for tips
    // of the tutorial gets through.
    bus->Send(PromptShowTip::Create("not now"));
    EXPECT_EQ(Told(), "");
    bus->Send(PromptIntroShowTip::Create("a tip of the tutorial"));
    Wait(1);
    // The tip is not spared here. It must still close and send its resume, or the tutorial would
    // stay paused.
    Tweens::KillAllBut("prompt_fly_res");
    Wait(0.6);
    EXPECT_EQ(Told(), "pause resume ");
    Wait(1);
    EXPECT_FALSE(layer->Find("tip")->IsActiveSelf());
}

// --- Covers of the screen --------------------------------------------------------------------------------------------

TEST_F(Prompts, TheScreenIsCoveredUntilTheNewOneIsReady) {
    std::vector<bool> states;
    listeners.push_back(
        bus->Listen<ScreenFadeState>([&](const ScreenFadeState& state) { states.push_back(state.hasScreenFade); }));
    std::function<void()> uncover;
    int ends = 0;
    const ScreenFade fade{.fadeType = ScreenFadeType::M3_BACK_TO_ROOM_WAITING,
                          .onFadeInFinish = [&](const auto& answer) { uncover = answer; },
                          .onFadeOutFinish = [&] { ++ends; }};
    // Once the screen is covered, the receiver gets a function that uncovers it. The cover waits
    // for that call: after 3 seconds it is still there and nothing has ended.
    bus->Send(fade);
    EXPECT_TRUE(HasChild("M3_BACK_TO_ROOM_WAITING"));
    Wait(3);
    ASSERT_TRUE(uncover);
    EXPECT_EQ(ends, 0);

    // A second one, whose receiver loses the answer or fails, ends too, and leaves the first as it is.
    bus->Send(ScreenFade{.fadeType = ScreenFadeType::COUNT,
                         .onFadeInFinish = [](const auto&) { throw std::runtime_error("no such scene"); },
                         .onFadeOutFinish = [&] { ++ends; },
                         .assignTemplatePath = "Dialogs/None"});
    const LogCapture log;
    Wait(2);
    EXPECT_EQ(ends, 1);
    // The last state is still true: the second cover has ended, but the first lies over the screen
    // until its answer is called.
    EXPECT_EQ(states, (std::vector{false, true}));

    uncover();
    // Drops the copy kept here as well, so that the test holds the answer no longer.
    uncover = {};
    Wait(1.5);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(states, (std::vector{false, true, false}));
    EXPECT_FALSE(HasChild("M3_BACK_TO_ROOM_WAITING"));
}

// --- Praise ----------------------------------------------------------------------------------------------------------

TEST_F(Prompts, WordsOfPraiseComeOneAfterTheOther) {
    const auto praise = ui->LoadTemplateToFront("Dialogs/Image_Prompt_Layer");
    // Without its clip this word has no animation that could end, and the queue must get past it
    // all the same.
    praise->Find("great")->GetComponent<ClipPlayer>()->Destroy();
    // The words wait in a queue. After 0.9 seconds "nice" is still shown and nobody has been
    // called. By 1.1 seconds it is over, "unknown" has been called back without taking time of its
    // own, and "great" stands there.
    for (const char* word : {"nice", "unknown", "great", "nice"})
        bus->Send(PromptShowImage{.text = word, .callback = [this](const std::string& name) { told += name + " "; }});
    Wait(0.9);
    EXPECT_TRUE(praise->Find("nice")->IsActiveSelf());
    EXPECT_EQ(told, "");
    Wait(0.2);
    EXPECT_FALSE(praise->Find("nice")->IsActiveSelf());
    EXPECT_TRUE(praise->Find("great")->IsActiveSelf());
    EXPECT_EQ(Told(), "nice unknown ");
    Wait(2.2);
    EXPECT_EQ(Told(), "great nice ");
}
