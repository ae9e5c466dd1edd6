/*
 * Checks that an ordered map keeps insertion order and stable addresses through growth, removal,
 * copying and moving.
 */
#include <gtest/gtest.h>
#include <memory>

#include "core/records/OrderedMap.h"

TEST(OrderedMap, KeepsOrderAndAddressesWhileItGrowsAndShrinks) {
    OrderedMap<int, std::string> map;
    // This reference must survive the 500 insertions below.
    std::string& first = map[1000];
    first = "first";
    for (int i = 0; i < 500; ++i) EXPECT_TRUE(map.Add(i * 1024, std::to_string(i)));
    EXPECT_FALSE(map.Add(1024, "again"));
    EXPECT_EQ(&first, &*map.Find(1000));
    map.RemoveIf([](const auto& entry) { return entry.first % 2048 == 0; });
    EXPECT_TRUE(map.Remove(1024));
    EXPECT_FALSE(map.Remove(1024));
    map.Set(3072, "kept its place");
    map.Set(5, "last");

    const auto copy = map;
    map.Clear();
    map[7] = "a new start";
    // Of 501 entries, 250 go by the rule and one by key, and the 5 is new, which leaves 251.
    EXPECT_EQ(copy.Count(), 251);
    auto at = copy.begin();
    EXPECT_EQ(at++->first, 1000);
    EXPECT_EQ(at++->second, "kept its place");
    EXPECT_EQ(at->first, 5120);
    EXPECT_EQ(copy.Get(5), "last");
    EXPECT_EQ(copy.Get(6, "none"), "none");
    // A missing key gives an empty reference that throws on use.
    EXPECT_THROW((void)copy.Find(6)->size(), MissingReference);
}

TEST(OrderedMap, HoldsWhatCannotBeCopiedAndFindsTextsByTheirParts) {
    OrderedMap<std::string, std::unique_ptr<int>> map;
    map["a long key that needs memory of its own"] = std::make_unique<int>(3);
    auto moved = std::move(map);
    EXPECT_EQ(**moved.Find(std::string_view("a long key that needs memory of its own")), 3);
    OrderedSet<std::string> set{"b", "a", "b"};
    EXPECT_EQ(set.Count(), 2);
    // A repeated value keeps its first place.
    EXPECT_EQ(*set.begin(), "b");
}
