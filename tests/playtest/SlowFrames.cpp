/*
 * Runs game frames and measures each in processor time, so that a report can name those that took
 * too long and what began in them. Run fills two lists: one of single frames, one of looks, which
 * last from the first change in view to the first whole picture. Act marks the moment from which
 * later frames are counted, and Frames and Looks list what is over a limit and empty their list.
 * Until Start has been called nothing here counts as switched on, and Forget drops what came
 * before the part that matters.
 */
#include "playtest/SlowFrames.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <malloc.h>
#include <optional>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/StandInMemory.h"
#include "engine/scene/Background.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "ui/dialogs/NUIManager.h"

namespace {

struct Felt {
    double milliseconds = 0;
    std::string began;
};
struct Look : Felt {
    double slowest = 0, sinceAction = 0;
};

std::vector<Felt> frames;
std::vector<Look> looks;
std::optional<Look> look;  // what the screen still lacks
std::string action;
// Not the real time: each frame adds its own length or the time it took, whichever is more.
double now = 0, actedAt = 0;  // in milliseconds
std::vector<unsigned long long> shown;
std::string scene;
size_t mostTextures = 0;

// Only the calling thread counts, so work on other threads and time spent asleep are left out.
double ProcessorTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

#if __has_feature(address_sanitizer)
constexpr bool isSanitized = true;  // slow, and with a heap of its own
#else
constexpr bool isSanitized = false;
#endif
// Limits are multiplied by this: 8 ms become 80 ms with the sanitizer.
constexpr double slowness = isSanitized ? 10 : 1;

// Where the heap grows to from now on, memory is there already. On virtual machines each new page of it costs ten times
// what a phone takes, and most of a long frame would be that.
constexpr size_t heapAhead = 32 << 20;
size_t leastAhead = 0;  // of it that was left

// A high trim threshold keeps freed memory in the process, and the pad makes the heap grow in
// large steps. The blocks are freed only after the pages have been filled in. At most 500 of them
// are taken, so the loop ends even if the heap never gets far enough ahead.
void PrepareHeap() {
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, heapAhead);
    std::vector<void*> blocks;  // until it has grown
    while (mallinfo2().keepcost < heapAhead && blocks.size() < 500) blocks.push_back(std::malloc(500'000));
    constexpr size_t page = 4096;
    auto* end = static_cast<char*>(sbrk(0));
    madvise(end - heapAhead / page * page, heapAhead, MADV_POPULATE_WRITE);
    for (void* block : blocks) std::free(block);
    leastAhead = heapAhead;
}

// The scene and the dialogs that have come with this frame.
std::string News() {
    // A dialog is named in the first frame that has it. One that was gone for a frame counts as
    // new again.
    std::string news;
    if (Loop::scene != scene) news = " " + (scene = Loop::scene);
    std::vector<unsigned long long> open;
    const auto dialogs = NUIManager::Instance();
    for (int i = 0; i < dialogs->GetDialogDepth(); ++i) {
        const auto dialog = i == 0 ? dialogs->GetTop() : dialogs->GetUnder(i);
        open.push_back(dialog.Identity());
        if (!Contains(shown, dialog.Identity())) news += " " + dialog->dialogName();
    }
    shown = std::move(open);
    return news;
}

// Empties the list, also of entries below the limit, so the next call starts afresh.
template <class List>
std::string Answer(List& list, double limit, const char* name, auto line) {
    std::string lines;
    int count = 0;
    for (const auto& one : list)
        if (one.milliseconds > limit * slowness && ++count) lines += "  " + line(one) + "\n";
    list.clear();
    return lines + Format("{0}: {1}", name, count);
}

}  // namespace

void SlowFrames::Start() {
    isOn = true;
    Gpu::UseStandIn(true);
    Drawing::hasWindow = true;
}

void SlowFrames::Act() {
    action = command;
    actedAt = now;
}

void SlowFrames::Run(double seconds) {
    Drawing::isSkipped = false;
    const double begin = ProcessorTime();
    Loop::Frame(seconds);
    const double taken = ProcessorTime() - begin, step = seconds * 1000;
    const std::string news = News();
    const bool isWhole = Drawing::CanBeShown();
    const double sinceAction = now - actedAt;
    // The frame that opens a look is counted in it, and closes it at once if its picture is whole.
    if (!look && (!news.empty() || !isWhole)) look = {{0, action + ":"}, 0, sinceAction};
    if (look) {
        look->began += news;
        look->slowest = std::max(look->slowest, taken);
        // An unfinished picture costs at least the frame's length, the whole one only its work.
        // Frames of 16.7 ms that take 5, 40 and 6 ms, the last one whole, make 62.7 ms.
        look->milliseconds += isWhole ? taken : std::max(taken, step);
    }
    if (look && isWhole) looks.push_back(*std::exchange(look, {}));
    frames.push_back({taken, Format("{0}:{1} {2:F0} ms later", action, news, sinceAction)});
    mostTextures = std::max(mostTextures, Gpu::TextureBytes());
    now += std::max(taken, step);
    if (Time::frame % 30 == 0) leastAhead = std::min(leastAhead, mallinfo2().keepcost);
    if (taken < step) Background::Wait((step - taken) / 1000);
}

std::string SlowFrames::Frames(double limit) {
    return Answer(frames, limit, "frames",
                  [](const Felt& frame) { return Format("{0:F1} ms {1}", frame.milliseconds, frame.began); });
}

std::string SlowFrames::Looks(double limit) {
    return Answer(looks, limit, "looks", [](const Look& look) {
        return Format("{0:F1} ms {1}, {2:F0} ms later; slowest frame {3:F1} ms", look.milliseconds, look.began,
                      look.sinceAction, look.slowest);
    });
}

std::string SlowFrames::Memory() {
    rusage use{};
    getrusage(RUSAGE_SELF, &use);
    return Format("textures: {0} MB, at most {1}; all else: at most {2} MB", Gpu::TextureBytes() >> 20,
                  mostTextures >> 20,
                  (use.ru_maxrss >> 10) - static_cast<long>((StandInMemory::size + leastAhead) >> 20));
}

std::string SlowFrames::Drawn() {
    static unsigned frames = 0, drawn = 0;
    return Format("drawn: {0} of {1} frames", Drawing::drawnFrames - std::exchange(drawn, Drawing::drawnFrames),
                  Time::frame - std::exchange(frames, Time::frame));
}

// An open look, the texture peak and the counts of Drawn stay.
void SlowFrames::Forget() {
    if (isOn && !isSanitized && leastAhead == 0) PrepareHeap();
    frames.clear();
    looks.clear();
}

// The child works on a copy of the game, so only what it writes to files remains. A crash, an exit
// code other than 0 and a failed fork all give false.
bool SlowFrames::Beside(const std::function<bool()>& work) {
    const pid_t child = fork();
    if (child == 0) {
        Drawing::hasWindow = false;
        Gpu::UseStandIn(false);
        _exit(work() ? 0 : 1);
    }
    int status = 1;
    return child > 0 && waitpid(child, &status, 0) == child && status == 0;
}
