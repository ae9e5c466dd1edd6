#pragma once

#include <cstdint>
#include <span>

#include "match3/model/NCoordinate.h"

// An erase message, which the rules deliver to the elements of its cells.
struct NEraseMsg {
    uint32_t group_id = 0;                      // an element answers one group once
    uint32_t ignore_begin = 0, ignore_end = 0;  // groups that the elements it creates count as answered
    PatternName name = PatternName::NONE;       // the match that caused it
    MsgName msg = MsgName::DEFAULT;
    std::span<const NCoordinate> elements;  // the cells it reaches; in the memory of the play, shared by copies
    NCoordinate center;
    NCellShape shape = NCellShape::CENTER;
    uint32_t segDelay = 0;  // ticks before it is delivered
    uint32_t segCount = 0;  // ticks handed on to the effect of who answers
    bool hasJam = false;
    int color = 0;  // an NEraseColor, for messages bound to a colour
    NElementLayer startLayer = NElementLayer::NULL_;
    uint32_t origin_group_id = 0;  // the group of the message that started the chain

    // Everything but the origin.
    NEraseMsg Copy() const {
        NEraseMsg copy = *this;
        copy.origin_group_id = 0;
        return copy;
    }
    static uint32_t GetGroupCombineCode(const NEraseMsg& e) { return e.origin_group_id + e.group_id * 100000u; }

    // The same hit, whatever its cells.
    static bool IsSameHit(const NEraseMsg& a, const NEraseMsg& b) {
        return a.msg == b.msg && a.group_id == b.group_id && a.origin_group_id == b.origin_group_id;
    }
};
