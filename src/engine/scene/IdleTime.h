#pragma once

// The time of what sways, blinks or glitters for ever. While nothing else moves it passes in steps, some twenty a
// second and the same for all, so that the frames between them look alike and needn't be drawn. Once something else
// does move it passes as smoothly as any other.
struct IdleTime {
    static inline float delta = 0;  // scaled seconds of this frame: none, or those of several frames

    static void Advance();          // by the frame loop
    static void Drawn(bool isNew);  // by Drawing: whether this frame looks other than the last one
    static void Reset();

private:
    static inline double smoothUntil = 0;            // in real time
    static inline float waiting = 0, sinceStep = 0;  // seconds, scaled and real
    static inline int moved = 0;                     // of the frames between steps, one after the other
};
