#pragma once

#include <functional>

#include "devtools/bot/HeadlessPlay.h"
#include "devtools/bot/NUnitTest.h"

// Plays one rule test. The clock of levels with a time limit stands still.
class NUnitRunner : public HeadlessPlay {
public:
    NUnitRunner(std::shared_ptr<const NEraseMapData> level, NUnitTestData test);

    // Why the test fails, or "" when it passes.
    std::string Run();

    // Called whenever the board rests, with the number of actions played, and after every tick with -1.
    std::function<void(int actions)> watch;

private:
    const NUnitTest unitTask;
};
