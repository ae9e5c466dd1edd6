/*
 * Drives the event bus with small events and components and checks order, failures, properties and
 * lifetimes. Plain listeners append to a shared text, which shows who was called and in what
 * order. A property differs from a plain event in that a producer supplies its current value to
 * listeners, both when it is registered and when they join later. Exceptions end up in the log
 * instead of reaching the sender.
 */
#include <gtest/gtest.h>

#include "core/bus/NLogicBase.h"
#include "engine/scene/Loop.h"

namespace {

struct Coin : NGameEventBase<Coin> {
    int count = 0;
    std::string reason = "none";
};
struct AskCount : NGameEventBase<AskCount> {
    std::function<void(int)> answer;
};

// Wrong values don't compile, and four fields have to be named.
struct Gift : NGameEventBase<Gift> {
    int item = 0, count = 0;
    std::string slot;
    std::function<void()> taken;
};
template <class Event, class... Values>
concept CanCreate = requires(Values... values) {
    Event::Create(values...);
};
static_assert(CanCreate<Coin, int, const char*> && !CanCreate<Gift, int>);
// Plain C++ would turn a text pointer into a bool, and swap bool and int, without a word, so a
// value could land in the wrong field unnoticed.
static_assert(Fills<int, float> && Fills<double, float> && Fills<const char*, std::string>);
static_assert(!Fills<double, int> && !Fills<bool, int> && !Fills<int, bool> && !Fills<const char*, bool>);

struct Purse : NLogicBase {
    DESCRIBED(Purse, NLogicBase)
public:
    int coins = 5;

protected:
    void registerEvents() override {
        // The producer reads the field when it is called, so after a change somebody has to call
        // NotifyProperty before listeners learn of it.
        DefineProperty<Coin>([this] { return Coin::Create(coins); });
        Listen(&Purse::OnAsk);
    }
    void OnAsk(const AskCount& question) { question.answer(coins); }
};
DESCRIBE(Purse) {}

struct Label : NComponentBase {
    DESCRIBED(Label, NComponentBase)
public:
    // No event here carries -1, so it means that nothing was heard yet.
    int shown = -1;
    std::string reason;
    // Registering is a separate step so that a test can do it before or after the property exists.
    void Watch() { Listen(&Label::OnCoin); }

private:
    void OnCoin(const Coin& coin) { shown = coin.count, reason = coin.reason; }
};
DESCRIBE(Label) {}

struct EventBus : testing::Test {
    Ref<NEventManager> bus = NEventManager::Instance();
    std::string calls;
    std::shared_ptr<NEventListener> Add(const std::string& name) {
        // The bus keeps the listener alive itself: callers may drop the returned pointer and need
        // it just for removing.
        return bus->Listen<AskCount>([this, name](const AskCount&) { calls += name; });
    }
    std::string Sent() {
        bus->Send<AskCount>();
        // Emptying the text here makes the next result hold the calls of its own send alone.
        return std::exchange(calls, {});
    }
    // The listeners capture this fixture, so none may remain on the bus once it is gone.
    ~EventBus() override { Loop::Reset(); }
};

}  // namespace

TEST_F(EventBus, CallsTheNewestFirstAndThoseThereAtTheStart) {
    Add("A");
    const auto b = Add("B");
    bool isFirst = true;
    const auto changer = bus->Listen<AskCount>([&](const AskCount&) {
        calls += "*";
        // The nested send reaches this listener again; without the early return it would recurse
        // without end.
        if (!std::exchange(isFirst, false)) return;
        Add("new");
        bus->RemoveListener(b);
        bus->Send<AskCount>();  // nested: the new one is there, the removed one is not
    });
    Add("C");
    // The outer send calls C and *, the nested one new, C, * and A, and then the outer one goes on
    // with A. It skips B, removed meanwhile, and new, which was not there when it began.
    EXPECT_EQ(Sent(), "C*newC*AA");
    EXPECT_EQ(Sent(), "newC*A");
    bus->RemoveListener(changer);
    // Removing a listener that is already gone changes nothing.
    bus->RemoveListener(changer);
    EXPECT_EQ(Sent(), "newCA");
}

TEST_F(EventBus, AFailingListenerStopsOnlyItself) {
    Add("A");
    bus->Listen<AskCount>([](const AskCount& event) { event.answer(1); });  // an empty event has no callback
    LogCapture log;
    // The failing listener is the newer one and runs first, so the A proves that the sending went
    // on after it.
    EXPECT_EQ(Sent(), "A");
    EXPECT_TRUE(log.Has("Exception in listener: "));
    EXPECT_TRUE(log.Has("AskCount"));
}

TEST_F(EventBus, APropertyAnswersNewListenersAtOnce) {
    auto& object = SceneObject::Create("label");
    auto& label = object.AddComponent<Label>();
    label.Watch();
    EXPECT_EQ(label.shown, -1);
    // Created inactive, so that adding the component does not register its events yet.
    auto& modules = SceneObject::Create("modules", nullptr, false);
    auto& purse = modules.AddComponent<Purse>();
    modules.SetActive(true);  // only now does it register, and tells everybody
    EXPECT_EQ(label.shown, 5);
    auto& late = SceneObject::Create("late").AddComponent<Label>();
    late.Watch();
    EXPECT_EQ(late.shown, 5);
    purse.coins = 7;
    bus->NotifyProperty<Coin>();
    EXPECT_EQ(label.shown + late.shown, 14);
    // A sent event reaches the listeners without touching the producer's field, which is why the
    // purse still answers 7 at the end.
    bus->Send(Coin::Create(1, "gift"));
    EXPECT_EQ(late.reason, "gift");
    bus->Send(Coin::Create(2));
    // A field left out of Create has its default again, not the text of the event before.
    EXPECT_EQ(late.reason, "none");

    int answer = 0;
    bus->Send(AskCount::Create([&](int count) { answer = count; }));
    EXPECT_EQ(answer, 7);
}

TEST_F(EventBus, AFailingProducerCountsAsOneWithoutAValue) {
    LogCapture log;
    bus->ObserveListen<AskCount>([]() -> std::optional<AskCount> { throw std::runtime_error("not yet"); });
    bus->Listen<AskCount>([&](const AskCount& event) { calls += event.IsEmpty() ? "empty " : "? "; });
    // Listening calls the listener at once, here with an empty event because the producer threw.
    EXPECT_EQ(std::exchange(calls, {}), "empty ");
    EXPECT_TRUE(log.Has("Exception in listener: NGameListenEvent<") && log.Has("not yet"));
}

TEST_F(EventBus, ListenersEndWithTheirComponentOrItsObject) {
    auto& object = SceneObject::Create("label");
    auto& label = object.AddComponent<Label>();
    label.Watch();
    label.Destroy();
    Loop::Frame(0.01);
    bus->Send(Coin::Create(1));  // skipped, though the object and its listener list live on
    object.DestroyNow();
    LogCapture log;
    bus->Send(Coin::Create(2));
    EXPECT_TRUE(log.lines.empty());

    // An inactive object still hears events when the listener is added directly; destroying it is
    // what ends that.
    auto& asleep = SceneObject::Create("asleep", nullptr, false);
    asleep.AddComponent<Label>().GetEventComp().Listen<AskCount>([this](const AskCount&) { calls += "heard "; });
    EXPECT_EQ(Sent(), "heard ");
    asleep.DestroyNow();
    Loop::Frame(0.01);
    EXPECT_EQ(Sent(), "");
}
