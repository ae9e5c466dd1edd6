#include "engine/assets/Assets.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

struct File {
    std::string path;       // relative to its folder, without extension, as written
    std::string extension;  // with its point, in lower case
    std::string fullPath;
};

struct Folder {
    std::string path;
    std::string prefix;  // goes before the paths of its files
};

std::vector<Folder> folders;
std::multimap<std::string, File> filesByPath;  // keys in lower case; earlier folders first
bool isListed = false;

void ListFiles() {
    isListed = true;
    filesByPath.clear();
    for (const auto& folder : folders) {
        for (const auto& name : files::List(folder.path, true)) {
            const size_t point = std::min(name.rfind('.'), name.size());
            const std::string path = folder.prefix + name.substr(0, point);
            filesByPath.emplace(ToLower(path), File{path, ToLower(name.substr(point)), folder.path + "/" + name});
        }
    }
}

}  // namespace

void Assets::SetFolders(std::vector<std::string> paths) {
    folders.clear();
    for (auto& path : paths) folders.push_back({std::move(path), ""});
    isListed = false;
}

void Assets::UseGame(std::vector<std::string> first) {
    std::error_code error;
    const fs::path program = fs::read_symlink("/proc/self/exe", error);  // build/bin/...
    const fs::path build = program.parent_path().parent_path(), assets = build.parent_path() / "assets";
    std::vector<std::string> features;
    for (const auto& entry : fs::directory_iterator(assets, error))
        if (entry.is_directory(error) && entry.path().filename() != "packages")  // raw material of the baker
            features.push_back(entry.path().filename().string());
    std::sort(features.begin(), features.end());
    SetFolders(std::move(first));
    folders.push_back({(build / "assets").string(), ""});
    for (const auto& feature : features) folders.push_back({(assets / feature).string(), ""});
    for (const auto& feature : features) folders.push_back({(assets / feature).string(), feature + "/"});
}

std::string Assets::Find(std::string_view path, std::initializer_list<std::string_view> extensions) {
    if (!isListed) ListFiles();
    const auto [from, to] = filesByPath.equal_range(ToLower(path));
    for (auto at = from; at != to; ++at)
        if (Contains(extensions, at->second.extension)) return at->second.fullPath;
    return {};
}

std::optional<std::string> Assets::Text(std::string_view path) {
    const std::string file = Find(path, {".txt", ".json", ".xml", ".tsv"});
    if (file.empty()) return {};
    auto text = files::Read(file);
    if (text && text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
    return text;
}

std::vector<std::string> Assets::List(std::string_view folder, std::string_view extension) {
    if (!isListed) ListFiles();
    const std::string start = folder.empty() ? "" : ToLower(folder) + "/";
    std::vector<std::string> paths;
    for (auto at = filesByPath.lower_bound(start); at != filesByPath.end() && at->first.starts_with(start); ++at)
        if (at->second.extension == extension && (paths.empty() || ToLower(paths.back()) != at->first))
            paths.push_back(at->second.path);
    return paths;
}
