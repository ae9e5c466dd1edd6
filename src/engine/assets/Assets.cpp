/*
 * Keeps one table from lower-case paths to the files that share them, ordered so that the first
 * match hides the rest. The table is filled from the folders and then the bundles when a lookup
 * first needs it; isListed tells whether it still holds. Changing the folders marks it as out of
 * date, while adding or removing a bundle edits it in place. Each such change raises the counter
 * by which AssetCache notices that a path may lead elsewhere.
 */
#include "engine/assets/Assets.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

struct File {
    std::string path;       // relative to its folder, without extension, as written
    std::string extension;  // with its point, in lower case
    Asset asset;
};

struct Folder {
    std::string path;
    std::string prefix;  // goes before the paths of its files
};

std::vector<Folder> folders;
std::vector<std::shared_ptr<const Bundle>> bundles;                 // the newest last
std::map<std::string, std::vector<File>, std::less<>> filesByPath;  // keys in lower case; what hides others first
bool isListed = false;

File Named(std::string_view name, const std::string& prefix, Asset asset) {
    const size_t point = std::min(name.rfind('.'), name.size());
    return {prefix + std::string(name.substr(0, point)), ToLower(name.substr(point)), std::move(asset)};
}

void ListBundle(const std::shared_ptr<const Bundle>& bundle) {
    for (const auto& [path, from, stored, size] : bundle->Files()) {
        File file = Named(path, "", Asset(path, bundle));
        auto& files = filesByPath[ToLower(file.path)];
        // Going to the front hides what the folders and earlier bundles gave for the same path and
        // type.
        files.insert(files.begin(), std::move(file));
    }
}

void ListFiles() {
    if (std::exchange(isListed, true)) return;
    filesByPath.clear();
    std::map<std::string, std::vector<std::string>> listed;  // a feature's folder comes twice
    for (const auto& folder : folders) {
        // UseGame names each feature's folder twice, so its file names are read from the disk once
        // and used for both prefixes.
        auto& names = listed[folder.path];
        if (names.empty()) names = files::List(folder.path, true);
        for (const auto& name : names) {
            File file = Named(name, folder.prefix, Asset(folder.path + "/" + name));
            filesByPath[ToLower(file.path)].push_back(std::move(file));
        }
    }
    for (const auto& bundle : bundles) ListBundle(bundle);
}

}  // namespace

void Assets::SetFolders(std::vector<std::string> paths) {
    folders.clear();
    for (auto& path : paths) folders.push_back({std::move(path), ""});
    isListed = false;
    ++changes;
}

void Assets::UseGame(std::vector<std::string> first) {
    std::error_code error;
    const fs::path program = fs::read_symlink("/proc/self/exe", error);  // build/bin/...
    const fs::path build = program.parent_path().parent_path(), assets = build.parent_path() / "assets";
    std::vector<std::string> features;
    for (const auto& entry : fs::directory_iterator(assets, error))
        if (entry.is_directory(error) && entry.path().filename() != "packages")  // raw material of the baker
            features.push_back(entry.path().filename().string());
    // The order on the disk is not fixed, and it would decide which feature hides another.
    std::sort(features.begin(), features.end());
    // SetFolders empties the list, so it has to run before the others are added.
    SetFolders(std::move(first));
    folders.push_back({(build / "assets").string(), ""});
    for (const auto& feature : features) folders.push_back({(assets / feature).string(), ""});
    for (const auto& feature : features) folders.push_back({(assets / feature).string(), feature + "/"});
}

void Assets::AddBundle(std::shared_ptr<const Bundle> bundle) {
    if (Contains(bundles, bundle)) return;
    if (bundles.empty())
        ProcessState::OnReset([] {
            bundles.clear();
            isListed = false;
            ++changes;
        });
    // The table must be whole before the bundle joins the list; the other way round, ListFiles
    // could list it and ListBundle would then add its files again.
    ListFiles();
    ListBundle(bundle);
    bundles.push_back(std::move(bundle));
    ++changes;
}

void Assets::RemoveBundle(const Bundle& bundle) {
    const auto at = std::ranges::find(bundles, &bundle, &std::shared_ptr<const Bundle>::get);
    if (at == bundles.end()) return;
    // The list may have held the last reference, and the bundle is still read below.
    const auto kept = *at;
    bundles.erase(at);
    ++changes;
    if (!isListed) return;
    for (const auto& [path, from, stored, size] : bundle.Files()) {
        const auto known = filesByPath.find(ToLower(path.substr(0, path.rfind('.'))));
        if (known == filesByPath.end()) continue;
        // Only this bundle's entries go; what they hid stands behind them and is found again.
        std::erase_if(known->second, [&](const File& file) { return file.asset.InBundle() == &bundle; });
        if (known->second.empty()) filesByPath.erase(known);
    }
}

Asset Assets::Find(std::string_view path, std::initializer_list<std::string_view> extensions) {
    ListFiles();
    // The order of the files decides, not that of the extensions: for {".png", ".webp"} a bundle's
    // .webp wins over a folder's .png.
    if (const auto known = filesByPath.find(ToLower(path)); known != filesByPath.end())
        for (const File& file : known->second)
            if (Contains(extensions, file.extension)) return file.asset;
    return {};
}

std::optional<std::string> Assets::Text(std::string_view path) {
    const auto bytes = Find(path, {".txt", ".json", ".xml", ".tsv"}).Read();
    if (!bytes) return {};
    std::string_view text = bytes->View();
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return std::string(text);
}

std::vector<std::string> Assets::List(std::string_view folder, std::string_view extension) {
    ListFiles();
    const std::string start = folder.empty() ? "" : ToLower(folder) + "/";
    std::vector<std::string> paths;
    // Keys are sorted, so all that begin with "icon/" stand together, and the walk ends at the
    // first that does not.
    for (auto at = filesByPath.lower_bound(start); at != filesByPath.end() && at->first.starts_with(start); ++at) {
        const auto file = std::ranges::find(at->second, extension, &File::extension);
        if (file != at->second.end()) paths.push_back(file->path);
    }
    return paths;
}
