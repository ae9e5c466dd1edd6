// rules_test DIR... [--trace] [--tick N]: plays the rule tests (*.unit) of the folders. tests/rules/README.md tells how
// to write one. `--trace` shows the board after every action, `--tick N` also after that tick.
#include <cstdio>
#include <cstring>

#include "devtools/bot/NUnitRunner.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"

// A `tick` of -1 asks for no tick; RunTest treats every value from 0 on as a wish.
struct Options {
    std::vector<std::string> folders;
    bool isTracing = false;
    int tick = -1;
};

// Returns "" for a test that passed, otherwise the text that main prints behind its name. A test
// file that can't be read goes to the parser as empty text, while a missing level is reported
// here.
static std::string RunTest(const std::string& folder, const std::string& name, const Options& options) {
    std::string fault;
    auto test = NUnitTestData::Parse(files::Read(folder + "/" + name).value_or(""), fault);
    if (!test) return fault;
    const auto level = files::Read(folder + "/" + test->levelName);
    if (!level) return "there is no level " + test->levelName;
    std::shared_ptr<const NEraseMapData> data = NEraseMapData::Parse(*level, test->levelName);
    if (!data) return test->levelName + " can't be read";

    // The seed is set before the runner is made and is the same for each test, so that random
    // draws don't hang on the tests played before.
    HeadlessPlay::Seed(1);
    NUnitRunner runner(data, *test);
    const auto show = [&runner](const char* when, int number) {
        std::printf("%s %d\n%s\n", when, number, runner.eraseMap().Print(&runner.runtimeData().goal).c_str());
    };
    if (options.isTracing || options.tick >= 0)
        runner.watch = [&, tick = 0](int actions) mutable {
            // A count of 0 or more comes after an action, a negative one after a tick. The lambda
            // counts the ticks itself, from 1 and anew for each test: with `--tick 3` the third
            // negative call shows the board.
            if (actions >= 0 && options.isTracing) show("after action", actions);
            if (actions < 0 && ++tick == options.tick) show("after tick", tick);
        };
    return runner.Run();
}

int main(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; ++i)
        if (!std::strcmp(argv[i], "--trace"))
            options.isTracing = true;
        else if (!std::strcmp(argv[i], "--tick") && i + 1 < argc)
            options.tick = std::atoi(argv[++i]);
        else
            options.folders.push_back(argv[i]);
    if (options.folders.empty()) return std::puts("rules_test DIR... [--trace] [--tick N]"), 2;

    Log::isWriting = false;  // plays report their starts and ends
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    int passed = 0, failed = 0;
    for (const auto& folder : options.folders)
        for (const auto& name : files::List(folder)) {
            if (!name.ends_with(".unit")) continue;
            const auto fault = RunTest(folder, name, options);
            ++(fault.empty() ? passed : failed);
            std::printf("%s %s%s%s\n", fault.empty() ? "passed" : "FAILED", name.c_str(), fault.empty() ? "" : ": ",
                        fault.c_str());
        }
    std::printf("%d passed, %d failed\n", passed, failed);
    // A run without any test fails too, so a mistyped folder can't pass for success.
    return failed || !passed;
}
