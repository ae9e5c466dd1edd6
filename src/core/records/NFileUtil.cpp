/*
 * Finds, reads, writes and copies files by joining folder and name and handing the work to the
 * files functions. The searches share one recursive walk, which turns the start folder into a full
 * path, drops excluded folders and collects matching files. Saving and copying first make the
 * target folder and go no further if that fails. Text reading and writing add the handling of the
 * byte order mark on top of the plain file calls.
 */
#include "core/records/NFileUtil.h"

#include <algorithm>
#include <filesystem>

#include "core/records/NPath.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;
using Paths = NFileUtil::Paths;

// A star first tries to stand for nothing, then swallows one byte and tries again: "*.txt" takes
// the "a" of "a.txt" and matches the rest. A question mark needs exactly one byte, and letter case
// counts.
static bool Matches(std::string_view name, std::string_view pattern) {
    if (pattern.empty()) return name.empty();
    if (pattern[0] == '*')
        return Matches(name, pattern.substr(1)) || (!name.empty() && Matches(name.substr(1), pattern));
    return !name.empty() && (pattern[0] == '?' || pattern[0] == name[0]) && Matches(name.substr(1), pattern.substr(1));
}

static bool EndsWithAny(std::string_view path, const Paths& ends) {
    return std::any_of(ends.begin(), ends.end(), [path](const std::string& end) { return path.ends_with(end); });
}

static std::string FullPath(const std::string& path) {
    std::error_code error;
    return NPath::GetRegularPath(fs::absolute(path, error).lexically_normal().string());
}

// Sorted because the file system promises no order. Links to folders are left out, so a link that
// points back up cannot send the recursive callers round in circles.
static std::vector<std::string> Subfolders(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
        if (at->is_directory(error) && !at->is_symlink(error)) names.push_back(at->path().filename().string());
    std::sort(names.begin(), names.end());
    return names;
}

// False when the folder itself is left out.
static bool Search(const std::string& folder, const Paths& exceptPaths, std::string_view pattern,
                   const Paths& exceptFiles, Paths& found) {
    // Matches any part of the full path, not whole folder names: "/Temp" also leaves out
    // "/Templates".
    for (const auto& part : exceptPaths)
        if (folder.find(part) != std::string::npos) return false;
    for (const auto& name : files::List(folder)) {
        const std::string path = NPath::GetCombinePath(folder, name);
        if (Matches(name, pattern) && !EndsWithAny(path, exceptFiles)) found.push_back(path);
    }
    // The result is ignored on purpose: an excluded subfolder adds nothing, and the search goes on
    // with its siblings.
    for (const auto& name : Subfolders(folder))
        Search(NPath::GetCombinePath(folder, name), exceptPaths, pattern, exceptFiles, found);
    return true;
}

Paths NFileUtil::SearchFiles(const std::string& path, std::string_view searchPattern) {
    // Without excluded paths the search cannot answer nothing, so the optional always holds a
    // list.
    return *SearchFiles(path, {}, searchPattern);
}
std::optional<Paths> NFileUtil::SearchFiles(const std::string& path, const Paths& exceptPaths,
                                            std::string_view searchPattern, const Paths& exceptFiles) {
    Paths found;
    if (searchPattern == "*.*") searchPattern = "*";  // by custom: also names without a point
    if (!Search(FullPath(path), exceptPaths, searchPattern, exceptFiles, found)) return {};
    return found;
}
Paths NFileUtil::SearchFiles(const std::string& path, const Paths& exceptFiles) {
    return *SearchFiles(path, {}, "*", exceptFiles);
}
Paths NFileUtil::SearchSimilarityFiles(const std::string& path, std::string_view similarityName) {
    // These stay names relative to the folder, unlike the full paths from SearchFiles. An empty
    // similarityName keeps them all.
    Paths names = files::List(path);
    std::erase_if(names, [&](const std::string& name) { return name.find(similarityName) == std::string::npos; });
    return names;
}

bool NFileUtil::CheckFileExits(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}
bool NFileUtil::MakeDirs(const std::string& path, bool pathIsFile) {
    // For a file, "a/b.txt" makes "a", while a bare "b.txt" has no parent and succeeds with
    // nothing to make.
    const std::string folder = pathIsFile ? fs::path(path).parent_path().string() : path;
    return folder.empty() || files::MakeFolder(folder);
}

bool NFileUtil::SaveFile(const std::string& path, const std::string& fileName, std::string_view datas) {
    return MakeDirs(path, false) && files::Write(NPath::GetCombinePath(path, fileName), datas);
}
bool NFileUtil::SaveFile(const std::string& filePath, std::string_view datas) {
    return MakeDirs(filePath, true) && files::Write(filePath, datas);
}
// A file that is not there counts as deleted, so callers need not check first.
bool NFileUtil::DelFile(const std::string& filePath) { return !CheckFileExits(filePath) || files::Remove(filePath); }
bool NFileUtil::DelFile(const std::string& path, const std::string& fileName) {
    return DelFile(NPath::GetCombinePath(path, fileName));
}
std::optional<std::string> NFileUtil::LoadFile(const std::string& path, const std::string& fileName) {
    return files::Read(NPath::GetCombinePath(path, fileName));
}

bool NFileUtil::CopyFile(const std::string& srcPath, const std::string& destPath, const std::string& fileName) {
    const std::string from = NPath::GetCombinePath(srcPath, fileName), to = NPath::GetCombinePath(destPath, fileName);
    LogInfo("outPutFilePath==={0}", to);
    LogInfo("inPutFilePath==={0}", from);
    return MakeDirs(destPath, false) && files::Copy(from, to);
}

bool NFileUtil::DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName,
                              const Paths& exceptFiles, bool overWrite) {
    std::error_code error;
    if (!fs::is_directory(sourceDirName, error)) {
        LogError("{0} is no folder that could be copied", sourceDirName);
        return false;
    }
    // Listed before anything is made, since the target may lie inside the source.
    const Paths names = files::List(sourceDirName), subfolders = Subfolders(sourceDirName);
    // One failure does not stop the copy: the remaining files and subfolders are still tried, and
    // the result is true only if all went well.
    bool isCopied = files::MakeFolder(destDirName);
    for (const auto& name : names) {
        const std::string target = NPath::GetCombinePath(destDirName, name);
        // The endings are compared with the target path, not the source path. A file skipped here
        // does not count as a failure.
        if (EndsWithAny(target, exceptFiles)) continue;
        if (!overWrite && files::Exists(target)) {
            LogError("{0} is there already and was not replaced", target);
            isCopied = false;
        } else {
            isCopied &= files::Copy(NPath::GetCombinePath(sourceDirName, name), target);
        }
    }
    for (const auto& name : subfolders)
        isCopied &= DirectoryCopy(NPath::GetCombinePath(sourceDirName, name), NPath::GetCombinePath(destDirName, name),
                                  exceptFiles, overWrite);
    return isCopied;
}

// The encoding argument has no effect: a leading byte order mark is removed whenever there is one,
// so files written either way read back alike.
std::optional<std::string> NFileUtil::ReadString(const std::string& filePath, ENCODE_TYPE) {
    auto text = files::Read(filePath);
    if (!text) return {};
    if (text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
    return ValidUtf8(std::move(*text));
}
bool NFileUtil::WriteString(const std::string& filePath, std::string_view content, ENCODE_TYPE encodeType) {
    // Only UTF8BOM puts the three mark bytes in front; UTF8 and DEFAULT write the same bytes.
    return SaveFile(filePath, (encodeType == ENCODE_TYPE::UTF8BOM ? "\xEF\xBB\xBF" : "") + std::string(content));
}
