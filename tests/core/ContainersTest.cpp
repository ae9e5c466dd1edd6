/*
 * Pins down how the containers, pools and comparers behave where a caller could depend on it: the
 * order among equal items, what an empty container answers, and when values count as equal. Items
 * carry a name besides their rank, so that the order of equals can be read as a string. The heap
 * and both queues let equals out as A, C, B, not in the order they went in, and a change to their
 * sifting would show here first.
 */
#include <gtest/gtest.h>

#include "core/numbers/Comparers.h"
#include "core/numbers/NMinHeap.h"
#include "core/numbers/PriorityQueue.h"
#include "core/records/Pools.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

namespace {
// Compares by left alone, so segments with different names can be equal.
struct Segment {
    int left;
    char name;
    int Compare(const Segment& other) const { return left - other.left; }
};
// An item without a name counts as missing. Equality looks at the name too, while ByRank does not,
// so two items can tie in order and still be different.
struct Named {
    int rank = 0;
    char name = 0;
    explicit operator bool() const { return name; }
    bool operator==(const Named&) const = default;
};
int ByRank(const Named& x, const Named& y) { return x.rank - y.rank; }

struct Blank : IResetable {
    int resets = 0;
    void Reset() override { ++resets; }
};
}  // namespace

TEST(NMinHeap, LetsOutTheSmallestAndOfEqualsTheFirstThirdSecond) {
    NMinHeap<Segment> heap;
    EXPECT_EQ(heap.Pop(), nullptr);
    Segment a{5, 'A'}, b{5, 'B'}, c{5, 'C'}, first{1, '1'};
    for (Segment* segment : {&a, &b, &c}) heap.Push(segment);
    std::string order;
    while (heap.Count()) order += heap.Pop()->name;
    // A binary heap that moves its last item to the top gives this order: once A is out, C takes
    // its place, and B is not smaller, so C stays there.
    EXPECT_EQ(order, "ACB");
    for (Segment* segment : {&a, &b, &first}) heap.Push(segment);
    // Taking the same amount from every key keeps their order, so the heap stays valid without
    // sorting anew.
    heap.Traverse([](Segment& segment) { --segment.left; });
    EXPECT_EQ(heap.GetMin()->left, 0);
}

TEST(NPriorityQueue, KeepsItsOwnOrderAmongEquals) {
    NPriorityQueue<Named> queue(ByRank);
    for (const char name : {'A', 'B', 'C'}) queue.push({3, name});
    queue.push({});  // missing
    // The same rank is not enough for a removal; the item itself has to be equal.
    queue.remove({3, 'X'});
    std::string order;
    while (!queue.empty()) order += queue.pop().name;
    EXPECT_EQ(order, "ACB");
    // An empty queue answers with an empty item and does not throw.
    EXPECT_FALSE(queue.pop());
}

TEST(NPriorityQueue, WalksInOrderAndKeepsItsItems) {
    NPriorityQueue<int> queue(IntComparer::Instance());
    for (const int number : {5, 3, 4, 1, 0, 3}) queue.push(number);
    EXPECT_EQ(queue.toArray(), (std::vector<int>{0, 1, 3, 3, 4, 5}));
    // A callback that throws in the middle of the walk must not cost the queue any of its items.
    EXPECT_THROW(queue.forEach([](int number) {
        if (number == 3) throw std::runtime_error("stop");
    }),
                 std::runtime_error);
    EXPECT_EQ(queue.size(), 6);
    // Two threes are in the queue, and each call removes one of them.
    queue.remove(3);
    EXPECT_TRUE(queue.isExist(3));
    queue.remove(3);
    EXPECT_FALSE(queue.isExist(3));
    EXPECT_EQ(queue.pop(), 0);
}

TEST(PriorityQueue, LetsOutTheLargest) {
    // Starts with no room at all, so it has to grow as items come.
    PriorityQueue<int> queue(0);
    // 7 and 40 share no factor, so this gives each number from 0 to 39 once, in mixed order: 0, 7,
    // 14, 21, 28, 35, 2 and so on.
    for (int i = 0; i < 40; ++i) queue.Push(i * 7 % 40);
    for (int i = 39; i >= 0; --i) EXPECT_EQ(queue.Pop(), i);
    // Unlike NPriorityQueue, this one throws when it is empty.
    EXPECT_THROW(queue.Pop(), std::logic_error);
    PriorityQueue<Named> equals(ByRank);
    for (const char name : {'A', 'B', 'C'}) equals.Push({3, name});
    EXPECT_EQ(equals.Pop().name, 'A');
    EXPECT_EQ(equals.Pop().name, 'C');
    EXPECT_EQ((KVPair<std::string, int>{"a", 1}.ToString()), "a: 1");
}

TEST(Pools, HandOutInTheirOwnOrders) {
    std::string log;
    // Room for two: every pushed item goes through the first callback, and the third, which does
    // not fit, through the second as well. Items come out oldest first, and the empty pool makes a
    // 9.
    EasyPool<int> easy(
        2, [] { return 9; }, [&](int& i) { log += "c" + std::to_string(i); },
        [&](int& i) { log += "d" + std::to_string(i); });
    easy.Push(std::vector<int>{1, 2, 3});
    EXPECT_EQ(log, "c1c2c3d3");
    EXPECT_EQ(easy.Pop(), 1);
    EXPECT_EQ(easy.Pop(), 2);
    EXPECT_EQ(easy.Pop(), 9);

    ObjPoolUniform<int> uniform(
        0, [](int& i) { i += 10; }, [](int& i) { i = 1; });
    const auto a = uniform.New(), b = uniform.New();
    uniform.ResetAll();
    EXPECT_EQ(uniform.New(), a);
    // 1 from the second function and then 10 from the first.
    EXPECT_EQ(*a, 11);
    uniform.Clear();
    const auto c = uniform.New();
    uniform.ResetAll();
    EXPECT_EQ(uniform.New(), c);

    NObjPool<Blank> stack;
    stack.Init(2);
    const auto last = stack.New(), before = stack.New();
    stack.Store(before);
    stack.Store(last);
    EXPECT_EQ(last->resets, 2);
    // The one stored last comes out first. Once both are out, the pool has to make a new one,
    // which has never been reset.
    EXPECT_EQ(stack.New(), last);
    EXPECT_EQ(stack.New(), before);
    EXPECT_EQ(stack.New()->resets, 0);
}

TEST(Pools, SceneObjectsComeBackToTheirPool) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& prefab = SceneObject::Create("piece", &parent);
    // Both pools share parent and prefab, so neither of these can tell whose copy it is.
    NSimpleObjectPool pool(parent, prefab), other(parent, prefab);
    const Ref<SceneObject> copy = &pool.GetObject();
    EXPECT_FALSE(copy->Parent());
    pool.ReturnObject(copy);
    pool.ReturnObject({});
    EXPECT_FALSE(copy->IsActiveSelf());
    EXPECT_EQ(copy->Parent(), &parent);
    EXPECT_EQ(copy, &pool.GetObject());
    EXPECT_TRUE(copy->IsActiveInHierarchy());
    LogCapture log;
    other.ReturnObject(copy);
    EXPECT_TRUE(log.Has("piece(Clone) was returned to a pool it wasn't spawned from! Destroying."));
    // The copy goes with the next frame, and the Ref turns empty then.
    Loop::Frame(0.01);
    EXPECT_FALSE(copy);
    Loop::Reset();
}

TEST(Comparers, OrderValuesAndTellTypesApart) {
    const auto& ints = IntComparer::Instance();
    // An empty value comes before every number, and two empty ones are equal.
    EXPECT_LT(ints.Compare({}, 5), 0);
    EXPECT_GT(ints.Compare(5, std::any()), 0);
    EXPECT_TRUE(ints.Equals(std::any(), std::any()));
    EXPECT_THROW((void)ints.Compare(5, std::string("5")), std::invalid_argument);
    const auto& floats = SingleComparer::Instance();
    const float nan = std::numeric_limits<float>::quiet_NaN();
    // Compare puts NaN level with itself and below the numbers, but Equals follows the float rule
    // that NaN equals nothing.
    EXPECT_EQ(floats.Compare(nan, nan), 0);
    EXPECT_FALSE(floats.Equals(nan, nan));
    EXPECT_LT(floats.Compare(nan, -1000.0f), 0);
    EXPECT_EQ(floats.GetHashCode(-0.0f), floats.GetHashCode(0.0f));
    const DateTime utc(5, DateTime::Kind::Utc), plain(5);
    EXPECT_TRUE(DateTimeComparer::Instance().Equals(utc, plain));
    const auto& decimals = DecimalComparer::Instance();
    // The second number is the count of decimals: 1.0 equals 1.00 and must have the same hash, and
    // -1.5 lies below -1.49.
    EXPECT_TRUE(decimals.Equals({10, 1}, {100, 2}));
    EXPECT_EQ(decimals.GetHashCode({10, 1}), decimals.GetHashCode({100, 2}));
    EXPECT_LT(decimals.Compare({-15, 1}, {-149, 2}), 0);
    const IPEndPoint low{true, {9, 0, 0, 1}, 80}, high{true, {1, 0, 0, 2}, 80}, six{false};
    EXPECT_LT(IPEndPointComparer::Instance().Compare(low, high), 0);
    EXPECT_THROW(IPEndPointComparer::Instance().Compare(low, six), std::invalid_argument);
    // The first part is compared without a sign; read as signed, 0xFFFFFFFF would be -1 and come
    // first.
    EXPECT_LT(GuidComparer::Instance().Compare(Guid{1}, Guid{0xFFFFFFFF}), 0);
    // Both halves of -1 have all bits set, and combined by exclusive or they give 0.
    EXPECT_EQ(LongComparer::Instance().GetHashCode(-1), 0);
    WeakHashSet<int> set;
    EXPECT_TRUE(set.Add(1));
    EXPECT_FALSE(set.Add(1));
    set.Clear();
    EXPECT_TRUE(set.Add(1));
}
