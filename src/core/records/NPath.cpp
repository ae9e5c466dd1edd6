/*
 * Joins and rewrites paths as plain text, and on disk removes folder trees that hold no files or
 * copies folders and files. Whole trees are copied by NFileUtil::DirectoryCopy, single files by
 * the files functions.
 */
#include "core/records/NPath.h"

#include <filesystem>
#include <stdexcept>

#include "core/records/NFileUtil.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

namespace fs = std::filesystem;

std::string NPath::GetRegularPath(std::string_view path) { return Replaced(std::string(path), "\\", "/"); }

std::string NPath::Combine(std::initializer_list<std::string_view> parts) {
    std::string path;
    for (const auto part : parts) {
        const std::string next = GetRegularPath(part);
        // A part with a leading slash starts over: "a", "/b", "c" give "/b/c".
        if (next.starts_with('/')) path.clear();
        if (!path.empty() && !next.empty() && !path.ends_with('/')) path += '/';
        path += next;
    }
    return path;
}

std::string NPath::ToAddress(std::string path) {
    if (path.empty() || path.find("://") != std::string::npos) return path;
    // A path such as "/data/x" brings a fourth slash, which is folded back into three; "C:/x"
    // already has the right number.
    return Replaced("file:///" + path, "file:////", "file:///");
}

bool NPath::RemoveEmptyDirectory(const std::string& directoryName) {
    if (directoryName.empty()) throw std::invalid_argument("Directory name is invalid.");
    std::error_code error;
    bool isEmpty = fs::is_directory(directoryName, error);
    // Later entries are still visited after a file was found, so empty subfolders disappear even
    // when the folder itself must stay. A link also keeps its folder.
    for (fs::directory_iterator at(directoryName, error), end; !error && at != end; at.increment(error))
        isEmpty &= !at->is_symlink() && at->is_directory(error) && RemoveEmptyDirectory(at->path().string());
    return isEmpty && !error && fs::remove(directoryName, error);
}

bool NPath::CopyFolder(const std::string& srcPath, const std::string& tarPath) {
    // A missing source is created first, so copying it yields an empty target rather than a
    // failure.
    return files::MakeFolder(srcPath) && NFileUtil::DirectoryCopy(srcPath, tarPath, {}, true);
}

bool NPath::CopyFile(const std::string& srcPath, const std::string& tarPath) {
    std::error_code error;
    if (!fs::is_directory(srcPath, error)) return files::Exists(srcPath) && files::Copy(srcPath, tarPath);
    bool isCopied = true;
    for (const auto& name : files::List(srcPath)) isCopied &= files::Copy(srcPath + "/" + name, tarPath + "/" + name);
    return isCopied;
}
