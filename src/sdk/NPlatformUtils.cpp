#include "sdk/NPlatformUtils.h"

#include "engine/window/Screen.h"

// `low` and `high`: what is covered at both ends of the screen's longer side.
static void Balance(float& low, float& high) {
    if (low == 0) low = high;
    if (high == 0) high = low;
}

Rect NPlatformUtils::GetSafeArea() {
    Rect covered = Screen::unsafe;  // its size holds what the right and the top lose
    const auto screen = Screen::Size();
    if (screen.x > screen.y) {
        Balance(covered.x, covered.width);
        return {covered.x, 0, screen.x - covered.x - covered.width, screen.y};
    }
    Balance(covered.y, covered.height);
    return {0, covered.y, screen.x, screen.y - covered.y - covered.height};
}
