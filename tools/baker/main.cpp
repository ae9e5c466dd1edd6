// bake: makes the game's pictures, sounds and fonts from the recipes in assets/.
#include <cstdio>
#include <malloc.h>
#include <thread>

#include "Workshop.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

static constexpr const char* usage =
    "bake [options] ASSETS OUTPUT\n"
    "Bakes the recipes below the folder ASSETS into the folder OUTPUT; what has not changed is kept.\n"
    "  --first        leave out the pictures that players download, for a first start\n"
    "  --cache DIR    where finished pieces are kept (one for the whole machine)\n"
    "  --jobs N       use at most N threads for pictures, and for sounds beside them (all cores)\n"
    "  --needed FILE  report the pictures listed in FILE, one path a line, that no recipe gives\n"
    "  --sheets DIR   also draw one sheet for each folder that shows all of its pictures\n"
    "  --look FILE    only draw the model that is named instead of the folders, large and as players see it:\n"
    "                 bake --look sofa.png living_room sofa_red\n"
    "  --listen NAME  only measure the sounds whose names begin so, or all \"instruments\", for who can't hear them\n";

// Returns 0 when all went well, 1 when a recipe or model has a problem, and 2 for arguments that
// can't be used.
int main(int count, char** arguments) {
    // Pictures come and go by the thousand, and fresh memory for each takes longer than to paint it: so it is kept.
    mallopt(M_ARENA_MAX, 1), mallopt(M_MMAP_MAX, 0), mallopt(M_TRIM_THRESHOLD, 1 << 30);
    std::string cache, needed, sheets, look, listen;
    std::vector<std::string> folders;
    // The library gives 0 where it can't tell the number of cores, but one job is the least.
    int jobs = static_cast<int>(std::max(std::thread::hardware_concurrency(), 1u));
    bool isFirst = false;
    for (int i = 1; i < count; i++) {
        const std::string argument = arguments[i];
        if (argument == "--first") {
            isFirst = true;
            continue;
        }
        // An option takes the next argument with it. If it is the last one, its value stays empty
        // and isGood starts as false.
        const std::string value = argument.starts_with("--") && i + 1 < count ? arguments[++i] : "";
        bool isGood = !value.empty();
        if (argument == "--cache") {
            cache = value;
        } else if (argument == "--needed") {
            needed = value;
            isGood = files::Exists(value);
        } else if (argument == "--sheets") {
            sheets = value;
        } else if (argument == "--look") {
            look = value;
        } else if (argument == "--listen") {
            listen = value;
        } else if (argument == "--jobs") {
            isGood = ParseNumber(value, jobs) && jobs > 0;
        } else {
            // A plain argument has no value, so isGood is set anew; an option that no branch above
            // knows fails here.
            isGood = !argument.starts_with("--");
            folders.push_back(argument);
        }
        if (!isGood) {
            std::fprintf(stderr, "%s %s is not understood\n%s", argument.c_str(), value.c_str(), usage);
            return 2;
        }
    }
    if (!listen.empty()) {
        Listen("assets", listen);
        return 0;
    }
    if (!look.empty() && !folders.empty()) {
        try {
            // The Workshop needs an output folder, so Look gets a passing one next to the picture.
            const std::string beside = look + ".baking";
            Workshop workshop("assets", beside, cache.empty() ? SharedCache() : cache, jobs);
            Look(workshop, folders, look);
            files::Remove(beside);
            return 0;
        } catch (const std::runtime_error& error) {
            std::fprintf(stderr, "%s\n", error.what());
            return 1;
        }
    }
    if (folders.size() != 2) {
        std::fputs(usage, stderr);
        return 2;
    }
    if (!sheets.empty()) files::MakeFolder(sheets);
    files::MakeFolder(folders[1]);
    // Held before IsDone is asked, so that a run that had to wait sees what the other has
    // finished.
    if (!files::HoldFolder(folders[1])) {  // ./play bakes beside the game
        std::fprintf(stderr, "Baking is under way already: its pictures are awaited\n");
        files::HoldFolder(folders[1], true);
    }
    Workshop workshop(folders[0], folders[1], cache.empty() ? SharedCache() : cache, jobs);
    // The done record says nothing of sheets or needed pictures, so asking for either means a full
    // run.
    const bool isPlain = sheets.empty() && needed.empty();
    if (isPlain && workshop.IsDone()) return 0;
    {
        // Joined at the closing brace, also when the pictures throw. So the outputs of both are
        // noted before CleanUp removes what was not.
        const std::jthread sounds([&] { BakeSounds(workshop); });
        BakePictures(workshop, sheets, needed, isFirst);
    }
    BakeFonts(workshop);
    workshop.CleanUp({"Atlas", "Sound", "Music", "Pet", "Font", "Licence"});
    for (const std::string& problem : workshop.Problems()) std::fprintf(stderr, "%s\n", problem.c_str());
    // Ends before SetDone, so that the next run looks at the recipes again instead of stopping at
    // IsDone.
    if (!workshop.Problems().empty()) return 1;
    // After --first some pictures are left out; a done record would let the next full run stop
    // without them.
    if (isPlain && !isFirst) workshop.SetDone();
    return 0;
}
