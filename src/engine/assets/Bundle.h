#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/assets/FileBytes.h"
#include "engine/base/Json.h"

// One file that holds many others: what belongs to a room, a language or an event. Nothing of it is read before it is
// needed, and all stays readable while anybody holds the bundle, also when its file has been deleted.
//
// The file: "DWB1", the length of the index in four bytes, the index, the files. The index is JSON and gives for each
// path the place behind the index, the bytes there, and the bytes of the whole file; fewer there means deflated.
class Bundle {
public:
    static constexpr std::string_view format = "DWB1";  // another one only when older bundles cannot be read any more

    // From any thread. None, with a line in the log, for what is no whole bundle.
    static std::shared_ptr<const Bundle> Open(const std::string& path, size_t offset = 0);
    static std::shared_ptr<const Bundle> Open(std::string name, FileBytes bytes);

    // The same content always gives the same bytes.
    struct Source {
        std::string path, content;
    };
    static std::string Pack(std::vector<Source> files);

    const std::string name;  // tells it in the log

    struct File {
        std::string path;  // "Rooms/room3/sofa.png"
        size_t from, stored, size;
    };
    const std::vector<File>& Files() const { return files; }     // by path
    std::optional<FileBytes> Read(std::string_view path) const;  // none, quietly, when there is no such file

    // All that can be loaded from it, each with its extension: files, and in the place of an atlas its pictures.
    const std::vector<std::string>& AssetNames() const { return assetNames; }

    const JsonNode* AtlasIndex(std::string_view path) const;  // read already, beside the main thread; null: none

private:
    explicit Bundle(std::string name) : name(std::move(name)) {}
    std::string ReadIndex(const FileBytes& all);
    std::optional<FileBytes> Read(const File& file) const;

    FileBytes content;  // behind the index
    std::vector<File> files;
    std::vector<std::string> assetNames;
    std::map<std::string, JsonNode, std::less<>> atlases;  // their indexes, by path
};
