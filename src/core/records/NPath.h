#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// Joins paths with forward slashes, and copies and clears folders. "" stands for no path.
class NPath {
public:
    static std::string GetRegularPath(std::string_view path);

    // A later part that is absolute replaces what stands before it.
    template <class... Parts>
    static std::string GetCombinePath(const Parts&... path) {
        return Combine({std::string_view(path)...});
    }
    // The same as an address: "file:///data/list". What is an address already stays as it is.
    template <class... Parts>
    static std::string GetRemotePath(const Parts&... path) {
        return ToAddress(Combine({std::string_view(path)...}));
    }

    // Removes the folders that hold no files, from the innermost outwards; true when the folder itself went.
    static bool RemoveEmptyDirectory(const std::string& directoryName);

    static bool CopyFolder(const std::string& srcPath, const std::string& tarPath);
    static bool CopyFile(const std::string& srcPath, const std::string& tarPath);  // of a folder: the files right in it

private:
    static std::string Combine(std::initializer_list<std::string_view> parts);
    static std::string ToAddress(std::string path);
};
