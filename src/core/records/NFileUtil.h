#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"

// Searches below a folder, and whole files by folder and name. What can fail answers false or nothing and logs
// the reason. Files are replaced in one step: a kill leaves the old one or the new one. Paths come back
// absolute, with forward slashes; patterns know * and ?.
class NFileUtil {
public:
    NESTED_ENUM(ENCODE_TYPE, UTF8, DEFAULT, UTF8BOM)

    using Paths = std::vector<std::string>;

    // The folder's own files come first, then its subfolders one by one.
    static Paths SearchFiles(const std::string& path, std::string_view searchPattern);
    // Nothing when the folder's own full path contains one of `exceptPaths`; subfolders that do are left out.
    // Files whose path ends with one of `exceptFiles` are left out.
    static std::optional<Paths> SearchFiles(const std::string& path, const Paths& exceptPaths,
                                            std::string_view searchPattern, const Paths& exceptFiles = {});
    static Paths SearchFiles(const std::string& path, const Paths& exceptFiles);
    static Paths SearchSimilarityFiles(const std::string& path, std::string_view similarityName);  // not below it

    static bool CheckFileExits(const std::string& path);
    static bool MakeDirs(const std::string& path, bool pathIsFile);
    static bool SaveFile(const std::string& path, const std::string& fileName, std::string_view datas);
    static bool SaveFile(const std::string& filePath, std::string_view datas);
    static bool DelFile(const std::string& filePath);
    static bool DelFile(const std::string& path, const std::string& fileName);
    static std::optional<std::string> LoadFile(const std::string& path, const std::string& fileName);
    static bool CopyFile(const std::string& srcPath, const std::string& destPath, const std::string& fileName);
    static bool DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName,
                              const Paths& exceptFiles, bool overWrite);

    static std::optional<std::string> ReadString(const std::string& filePath, ENCODE_TYPE encodeType);
    static bool WriteString(const std::string& filePath, std::string_view content, ENCODE_TYPE encodeType);
};

// What a routine hands to the one that started it: read it when the routine has ended.
struct FileBytesWrapper {
    std::optional<std::string> ret;
};
struct BooleanWrapper {
    bool ret = false;
};
