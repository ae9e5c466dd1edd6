/*
 * Maps small loose .xml and .json files beside the main thread and serves their bytes by path.
 * Start lists the paths at once and leaves the mapping to a background task. Until the finished
 * map is published, and again after a reset, Find answers nothing and the caller has to get the
 * file another way.
 */
#include "engine/assets/ReadAhead.h"

#include <memory>
#include <unordered_map>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/ProcessState.h"
#include "engine/scene/Background.h"

using Known = std::unordered_map<std::string, FileBytes>;
// Never deleted, so a thread that still runs at exit can load it.
static auto& known = *new std::shared_ptr<const Known>;  // read and replaced as a whole

void ReadAhead::Start() {
    std::vector<std::string> paths;
    for (const char* extension : {".xml", ".json"})
        for (const auto& path : Assets::List("", extension))
            if (const Asset file = Assets::Find(path, {extension}); file && !file.InBundle())
                paths.push_back(file.Path());
    const auto read = [paths = std::move(paths)] {
        constexpr size_t small = 65536;
        auto files = std::make_shared<Known>();
        for (const auto& path : paths)
            if (auto bytes = files::Map(path); bytes && bytes->View().size() <= small)
                files->emplace(path, std::move(*bytes));
        return files;
    };
    Background::Run(read, [](std::shared_ptr<Known> files) {
        std::atomic_store(&known, std::shared_ptr<const Known>(std::move(files)));
        ProcessState::OnReset([] { std::atomic_store(&known, {}); });
    });
}

std::optional<FileBytes> ReadAhead::Find(const std::string& file) {
    // This pointer keeps the map alive even if a reset empties `known` meanwhile.
    const auto files = std::atomic_load(&known);
    if (!files) return {};
    const auto found = files->find(file);
    return found == files->end() ? std::nullopt : std::optional(found->second);
}
