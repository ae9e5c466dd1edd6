/*
 * Turns finger reports that come at any time into touches with one phase per frame. Down, Move and
 * Up only queue; BeginFrame applies the queue to touches and keeps back what doesn't fit yet, and
 * EndFrame removes the touches that are over. Readers of touches therefore belong between these
 * two.
 */
#include "engine/input/Input.h"

#include <algorithm>

// Reports that came since the last frame. One finger gets at most one phase a frame: a quick tap's end
// waits for the next one, so that nobody misses the beginning.
static std::vector<Touch> reports;

void Input::Down(int finger, Vector2 position) { reports.push_back({finger, TouchPhase::Began, position}); }
void Input::Move(int finger, Vector2 position) { reports.push_back({finger, TouchPhase::Moved, position}); }
void Input::Up(int finger, Vector2 position) { reports.push_back({finger, TouchPhase::Ended, position}); }

void Input::CancelAll() {
    // Older reports go first, or one of them could make the cancelling wait for a later frame.
    reports.clear();
    for (const Touch& touch : touches) reports.push_back({touch.finger, TouchPhase::Canceled, touch.position});
}

void Input::BeginFrame() {
    for (auto& touch : touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {};
    }
    std::vector<Touch> later;
    // Once one report of a finger waits, its later ones must wait too, or they would overtake it.
    const auto waits = [&](int finger) {
        return std::any_of(later.begin(), later.end(), [&](const Touch& touch) { return touch.finger == finger; });
    };
    for (const auto& report : reports) {
        const auto known = std::find_if(touches.begin(), touches.end(),
                                        [&](const Touch& touch) { return touch.finger == report.finger; });
        if (known == touches.end()) {
            // Moves and ends of an unknown finger are dropped, and so is a second finger while
            // multiTouch is off.
            if (report.phase != TouchPhase::Began || (!multiTouch && !touches.empty())) continue;
            touches.push_back(report);
        } else if (report.phase == TouchPhase::Began && known->phase == TouchPhase::Stationary) {
            known->phase = TouchPhase::Canceled;  // its end was never reported
            later.push_back(report);
        } else if (waits(report.finger) || report.phase == TouchPhase::Began ||
                   (known->phase != TouchPhase::Stationary && report.phase != known->phase)) {
            // Down, Move and Up within one frame thus take three: Began, then Moved, then Ended.
            later.push_back(report);
        } else {
            // Several moves add up: from 10 to 14 to 20 gives a delta of 10.
            known->delta += report.position - known->position;
            known->position = report.position;
            known->phase = report.phase;
        }
    }
    reports = std::move(later);
    for (const Touch& touch : touches)
        if (touch.finger == 0) mouse = touch.position;
}

void Input::EndFrame() {
    std::erase_if(touches, [](const Touch& touch) {
        return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
    });
    backPressed = false;
    typed.clear();
    keys.clear();
    releasedKeys.clear();
    wheel = 0;
}

void Input::Reset() {
    touches.clear();
    reports.clear();
    isControlHeld = isShiftHeld = false;
    mouse = {-1, -1};
    EndFrame();
}
