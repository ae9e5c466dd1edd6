#pragma once

#include <optional>

#include "engine/assets/FileBytes.h"

class Bundle;

// One of the game's files, on the disk or in a bundle. Light to copy; false when there is none.
class Asset {
public:
    Asset() = default;
    explicit Asset(std::string file) : file(std::move(file)) {}
    Asset(std::string path, std::shared_ptr<const Bundle> bundle) : file(std::move(path)), bundle(std::move(bundle)) {}

    explicit operator bool() const { return !file.empty(); }
    std::string Name() const;                                // for the log
    const std::string& Path() const { return file; }         // on the disk, or within its bundle
    const Bundle* InBundle() const { return bundle.get(); }  // null: on the disk
    std::optional<FileBytes> Read() const;
    Asset Beside(std::string_view name) const;  // the file of that name in the same folder
    bool operator==(const Asset&) const = default;

private:
    std::string file;
    std::shared_ptr<const Bundle> bundle;
};
