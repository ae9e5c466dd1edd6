/*
 * Keeps the baker's books: finished bytes in a cache under their keys, outputs with stamps beside
 * them, and the problems found. Cached finds or makes bytes, Put or IsCurrent notes an output,
 * CleanUp removes the files that were not noted, and SetDone records a state that IsDone compares
 * in a later run. The mutex guards the lists while threads add to them; CleanUp and SetDone read
 * them without it, so they must wait until the threads have ended.
 */
#include "Workshop.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sstream>
#include <thread>
#include <unistd.h>

#include "engine/assets/Files.h"

namespace fs = std::filesystem;

namespace {

// Keeps everybody else on this machine from making the same thing. All locks are bytes of one file, so that none are
// left behind, not even by a program that was killed.
class Lock {
public:
    // Each Lock opens the file anew, and F_OFD locks belong to the opening, not to the process: so
    // threads of one program keep each other out as well. If the file can't be opened, work goes
    // on without a lock.
    Lock(const std::string& path, const std::string& key)
        : file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666)) {
        struct flock range {};
        range.l_type = F_WRLCK, range.l_whence = SEEK_SET, range.l_len = 1;
        // Fifteen hex digits are 60 bits, which stay positive in a signed 64-bit offset. Keys that
        // agree in them share a byte and merely wait for each other.
        range.l_start = static_cast<off_t>(std::stoull(key.substr(0, 15), nullptr, 16));
        // A signal may end the wait early; then it is begun again.
        while (file >= 0 && fcntl(file, F_OFD_SETLKW, &range) != 0 && errno == EINTR) {
        }
    }
    ~Lock() {
        if (file >= 0) close(file);
    }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

private:
    const int file;
};

constexpr const char* lockName = ".lock";
constexpr uintmax_t largestCache = 8ull << 30;

}  // namespace

std::string SharedCache() {
    const auto folder = [](const char* variable) {
        const char* value = std::getenv(variable);
        return std::string(value ? value : "");
    };
    const std::string home = folder("HOME"), caches = folder("XDG_CACHE_HOME");
    if (!caches.empty()) return caches + "/dwellwick";
    return (home.empty() ? fs::temp_directory_path().string() : home + "/.cache") + "/dwellwick";
}

Workshop::Workshop(std::string assetsFolder, std::string outputFolder, std::string cacheFolder, int jobs)
    : assets(std::move(assetsFolder)), output(std::move(outputFolder)), cache(std::move(cacheFolder)), jobs(jobs) {
    files::MakeFolder(output + "/.baked");
    files::MakeFolder(cache);
    code = KeyOf("");
    const std::string marked = output + "/.baked/marked";
    std::error_code error;  // before the first time
    // A mark 59 minutes old gives false, one of 61 minutes true. Without a mark its time means
    // nothing, so error, set by the call to its left, decides.
    marksUse =
        !(fs::file_time_type::clock::now() - fs::last_write_time(marked, error) < std::chrono::hours(1)) || error;
    if (marksUse) files::Write(marked, "");
}

Hash Workshop::KeyOf(const std::string& folder) const {
    Hash key;
    const std::string sources = assets + "/../tools/baker/" + folder;
    for (const std::string& file : files::List(sources)) key.Add(files::Read(sources + "/" + file).value_or(""));
    return key;
}

// Threads draw the next index from one counter, so a slow piece holds up no other. The caller
// works too: with one job no thread is started. Leaving the function joins the threads. An
// exception that escapes from work on one of them ends the program.
void Workshop::ForEach(size_t count, const std::function<void(size_t)>& work, const char* what) const {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::seconds patience(10);
    std::atomic<size_t> next = 0, done = 0;
    std::atomic<Clock::time_point> nextReport = Clock::now() + patience;
    const auto run = [&] {
        for (size_t i; (i = next++) < count;) {
            work(i), ++done;
            Clock::time_point due = nextReport;
            const Clock::time_point now = Clock::now();
            // Of the threads that find a report due, the one that moves the time on prints it; for
            // the others the exchange fails.
            if (!what || now < due || !nextReport.compare_exchange_strong(due, now + patience)) continue;
            std::fprintf(stderr, "%s: %zu of %zu\n", what, done.load(), count);
        }
    };
    std::vector<std::jthread> threads;
    for (size_t i = 1; i < std::min(static_cast<size_t>(jobs), count); i++) threads.emplace_back(run);
    run();
}

std::string Workshop::Cached(const Hash& key, const std::function<std::string()>& make) {
    const std::string path = cache + "/" + key.Text();
    const auto found = [&] {
        auto bytes = files::Read(path);
        if (bytes) Keep(key);
        return bytes;
    };
    if (auto bytes = found()) return std::move(*bytes);
    // The wait may have been for a maker of these very bytes, hence the second look. The lock is
    // held while make runs, so make must not ask for the same key: it would wait for itself.
    const Lock lock(cache + "/" + lockName, key.Text());
    if (auto bytes = found()) return std::move(*bytes);  // somebody else has just made it
    std::string bytes = make();
    if (!bytes.empty()) files::Write(path, bytes), hasGrown = true;
    return bytes;
}

void Workshop::Keep(const Hash& key) const {
    if (!marksUse) return;
    std::error_code error;  // when there is nothing to keep
    fs::last_write_time(cache + "/" + key.Text(), fs::file_time_type::clock::now(), error);
}

void Workshop::Put(const std::string& path, const std::string& content) {
    const std::string target = output + "/" + path;
    {
        const std::lock_guard lock(mutex);
        // Noted even when the file is left as it is, or CleanUp would remove it.
        outputs.insert(path);
    }
    if (files::Read(target) == content) return;
    files::MakeFolder(std::filesystem::path(target).parent_path().string());
    if (files::Write(target, content)) return;
    files::Remove(target);  // an old one would count as this one
    Report(target + " cannot be written");
}

std::string Workshop::StampPath(const std::string& path) const { return output + "/.baked/" + Hash().Add(path).Text(); }

bool Workshop::IsCurrent(const std::string& path, const Hash& key) {
    if (!files::Exists(output + "/" + path) || files::Read(StampPath(path)) != key.Text()) return false;
    const std::lock_guard lock(mutex);
    // A caller that skips Put now would otherwise lose the file to CleanUp.
    outputs.insert(path);
    return true;
}

// To be called once the output is written: an earlier stamp would vouch for an old file if the run
// broke off in between.
void Workshop::SetCurrent(const std::string& path, const Hash& key) { files::Write(StampPath(path), key.Text()); }

// Times and sizes stand for contents, which keeps this quick. A missing file adds fixed values, so
// that its coming or going changes the state too.
std::string Workshop::State() const {
    Hash state;
    const auto add = [&](const fs::path& file) {
        std::error_code error;
        const auto changed = fs::last_write_time(file, error).time_since_epoch().count();
        state.Add(file.string()).Add(std::to_string(changed)).Add(std::to_string(fs::file_size(file, error)));
    };
    std::error_code error;
    add(fs::read_symlink("/proc/self/exe", error));
    add(assets + "/packages/package-lock.json");
    add(assets + "/bundles.list");
    for (fs::recursive_directory_iterator at(assets, error), end; !error && at != end; at.increment(error)) {
        if (at->path().filename() == "packages") at.disable_recursion_pending();
        const std::string kind = at->path().extension();
        if (kind == ".pictures" || kind == ".sounds") add(at->path());
    }
    return state.Text();
}
bool Workshop::IsDone() const {
    const std::string done = files::Read(output + "/.baked/done").value_or("");
    std::istringstream lines(done);
    std::string line;
    // Once an hour the answer is no, because a full run is what renews the marks in the cache.
    if (marksUse || !std::getline(lines, line) || line != State()) return false;
    while (std::getline(lines, line)) {
        if (!files::Exists(output + "/" + line)) return false;
    }
    return true;
}
void Workshop::SetDone() const {
    std::string done = State() + "\n";
    for (const std::string& path : outputs) done += path + "\n";
    files::Write(output + "/.baked/done", done);
}

void Workshop::Report(const std::string& problem) {
    const std::lock_guard lock(mutex);
    problems.insert(problem);
}

void Workshop::CleanUp(const std::vector<std::string>& folders) {
    for (const std::string& folder : folders) {
        if (!files::Exists(output + "/" + folder)) continue;
        for (const std::string& file : files::List(output + "/" + folder, true)) {
            if (!outputs.contains(folder + "/" + file)) files::Remove(output + "/" + folder + "/" + file);
        }
    }
    if (hasGrown) ShrinkCache();
}

void Workshop::ShrinkCache() const {
    struct Entry {
        fs::file_time_type used;
        uintmax_t size;
        fs::path path;
    };
    std::vector<Entry> entries;
    uintmax_t all = 0;
    std::error_code error;  // others may take files away meanwhile
    for (fs::directory_iterator at(cache, error), end; !error && at != end; at.increment(error)) {
        // An error of its own: a file that has just vanished is passed over, while the outer one
        // would end the loop.
        std::error_code gone;
        const Entry entry{at->last_write_time(gone), at->file_size(gone), at->path()};
        // The lock file stays: others may hold a byte of it, and a new file of that name would not
        // keep them out.
        if (gone || entry.path.filename() == lockName) continue;
        entries.push_back(entry), all += entry.size;
    }
    if (all <= largestCache) return;
    std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) { return a.used < b.used; });
    for (const Entry& entry : entries) {
        // Goes down to four fifths, 6.4 of 8 GiB, so that the next few pieces don't call for it
        // again.
        if (all <= largestCache / 5 * 4) return;
        fs::remove(entry.path, error), all -= entry.size;
    }
}
