#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "Hash.h"

// What all parts of the baker share: the folders, the cache, the threads, and the list of what went wrong.
class Workshop {
public:
    Workshop(std::string assets, std::string output, std::string cache, int jobs);

    const std::string assets, output, cache;

    // Calls `work` for each index, on as many threads as are allowed. When it takes long, it says how far `what` is.
    void ForEach(size_t count, const std::function<void(size_t)>& work, const char* what = nullptr) const;

    // The bytes that anybody on this machine has made under this key, or else what `make` returns now. An empty result
    // is not kept.
    std::string Cached(const Hash& key, const std::function<std::string()>& make);
    void Keep(const Hash& key) const;             // its bytes are still good, though nobody asks for them in this run
    Hash NewKey() const { return code; }          // differs whenever the baker's own code does
    Hash KeyOf(const std::string& folder) const;  // whenever that in one of its folders does

    // Writes an output file, unless that very content is there already.
    void Put(const std::string& path, const std::string& content);
    // Whether an output file is still the one for which SetCurrent was called with this key.
    bool IsCurrent(const std::string& path, const Hash& key);
    void SetCurrent(const std::string& path, const Hash& key);

    // Whether nothing at all has changed since SetDone: this program, what it reads, and whether its outputs are there.
    bool IsDone() const;
    void SetDone() const;

    void Report(const std::string& problem);
    const std::set<std::string>& Problems() const { return problems; }

    // Removes outputs that no recipe led to in this run, and what was not used for longest from a large cache.
    void CleanUp(const std::vector<std::string>& folders);

private:
    std::string StampPath(const std::string& path) const;
    std::string State() const;
    void ShrinkCache() const;

    const int jobs;
    bool marksUse = true;  // of cached bytes: once an hour is enough
    Hash code;
    std::atomic<bool> hasGrown = false;
    std::mutex mutex;
    std::set<std::string> problems, outputs;
};

// Where all build folders and checkouts of a machine keep what they have baked.
std::string SharedCache();

struct ArtSources;
ArtSources Sources(Workshop& workshop);
// `isFirst`: of what players download, only the names.
void BakePictures(Workshop& workshop, const std::string& sheets, const std::string& needed, bool isFirst = false);
// Draws a model into a PNG file: large and as players see it. Throws a std::runtime_error that says what is wrong.
void Look(Workshop& workshop, const std::vector<std::string>& model, const std::string& file);
void BakeSounds(Workshop& workshop);
// Prints how loud and how bright the sounds are whose names begin so, and each of their voices; or all "instruments".
void Listen(const std::string& assets, const std::string& name);
void BakeFonts(Workshop& workshop);
std::vector<struct FontFile> FontFiles(const Workshop& workshop);  // those of the game, Signika first
