/*
 * Fills the pool with one item more than it keeps and checks that it gives back the last one kept,
 * reset by Reuse.
 */
#include <gtest/gtest.h>

#include "match3/model/NErasePool.h"

struct Segment : IEraseReusableItem {
    int count = 1;
    void Reuse() override { count = 1; }
};

TEST(NErasePool, HandsOutTheLastOneResetAndKeepsNoMoreThanItsLimit) {
    NErasePool::Clear();
    std::vector<std::unique_ptr<Segment>> segments;
    // The <= makes MAX_CATCH + 1 segments, so the last one put back finds the pool full and index
    // MAX_CATCH - 1 is the last kept.
    for (size_t i = 0; i <= NErasePool::MAX_CATCH; ++i) segments.push_back(NErasePool::Get<Segment>());
    const Segment* lastKept = segments[NErasePool::MAX_CATCH - 1].get();
    for (auto& segment : segments) {
        segment->count = 7;
        NErasePool::Put(std::move(segment));
    }
    const auto again = NErasePool::Get<Segment>();
    EXPECT_EQ(again.get(), lastKept);
    EXPECT_EQ(again->count, 1);
    NErasePool::Clear();
}
