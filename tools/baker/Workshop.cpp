#include "Workshop.h"

#include <atomic>
#include <filesystem>
#include <thread>

#include "engine/assets/Files.h"

Workshop::Workshop(std::string assetsFolder, std::string outputFolder, std::string cacheFolder, int jobs)
    : assets(std::move(assetsFolder)), output(std::move(outputFolder)), cache(std::move(cacheFolder)), jobs(jobs) {
    files::MakeFolder(output + "/.baked");
    files::MakeFolder(cache);
    const std::string sources = assets + "/../tools/baker";
    for (const std::string& file : files::List(sources)) code.Add(files::Read(sources + "/" + file).value_or(""));
}

void Workshop::ForEach(size_t count, const std::function<void(size_t)>& work) const {
    std::atomic<size_t> next = 0;
    const auto run = [&] {
        for (size_t i; (i = next++) < count;) work(i);
    };
    std::vector<std::jthread> threads;
    for (size_t i = 1; i < std::min(static_cast<size_t>(jobs), count); i++) threads.emplace_back(run);
    run();
}

std::string Workshop::Cached(const Hash& key, const std::function<std::string()>& make) {
    Keep(key);
    const std::string path = cache + "/" + key.Text();
    if (auto bytes = files::Read(path)) return std::move(*bytes);
    std::string bytes = make();
    if (!bytes.empty()) files::Write(path, bytes);
    return bytes;
}

void Workshop::Keep(const Hash& key) {
    const std::lock_guard lock(mutex);
    used.insert(key.Text());
}

void Workshop::Put(const std::string& path, const std::string& content) {
    const std::string target = output + "/" + path;
    {
        const std::lock_guard lock(mutex);
        outputs.insert(path);
    }
    if (files::Read(target) == content) return;
    files::MakeFolder(std::filesystem::path(target).parent_path().string());
    if (!files::Write(target, content)) Report(target + " cannot be written");
}

std::string Workshop::StampPath(const std::string& path) const { return output + "/.baked/" + Hash().Add(path).Text(); }

bool Workshop::IsCurrent(const std::string& path, const Hash& key) {
    if (!files::Exists(output + "/" + path) || files::Read(StampPath(path)) != key.Text()) return false;
    const std::lock_guard lock(mutex);
    outputs.insert(path);
    return true;
}

void Workshop::SetCurrent(const std::string& path, const Hash& key) { files::Write(StampPath(path), key.Text()); }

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
    for (const std::string& file : files::List(cache)) {
        if (!used.contains(file)) files::Remove(cache + "/" + file);
    }
}
