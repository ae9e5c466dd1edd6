#pragma once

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

    // Calls `work` for each index, on as many threads as are allowed.
    void ForEach(size_t count, const std::function<void(size_t)>& work) const;

    // The bytes that were made under this key before, or else what `make` returns now. An empty result is not kept.
    std::string Cached(const Hash& key, const std::function<std::string()>& make);
    void Keep(const Hash& key);           // its bytes are still good, though nobody asks for them in this run
    Hash NewKey() const { return code; }  // differs whenever the baker's own code does

    // Writes an output file, unless that very content is there already.
    void Put(const std::string& path, const std::string& content);
    // Whether an output file is still the one for which SetCurrent was called with this key.
    bool IsCurrent(const std::string& path, const Hash& key);
    void SetCurrent(const std::string& path, const Hash& key);

    void Report(const std::string& problem);
    const std::set<std::string>& Problems() const { return problems; }

    // Removes outputs and cache entries that no recipe led to in this run.
    void CleanUp(const std::vector<std::string>& folders);

private:
    std::string StampPath(const std::string& path) const;

    const int jobs;
    Hash code;
    std::mutex mutex;
    std::set<std::string> problems, outputs, used;
};

void BakePictures(Workshop& workshop, const std::string& sheets, const std::string& needed);
void DrawBasePictures(const Workshop& workshop, const std::string& sheets);  // with the code points that recipes name
void BakeSounds(Workshop& workshop);
void BakeFonts(Workshop& workshop);
