/*
 * Reads a file from its bundle or else from the disk, and names its neighbours.
 */
#include "engine/assets/Asset.h"

#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/assets/ReadAhead.h"

std::string Asset::Name() const { return bundle ? bundle->name + ", " + file : file; }

std::optional<FileBytes> Asset::Read() const {
    if (bundle) return bundle->Read(file);
    auto known = ReadAhead::Find(file);
    return known ? known : files::Map(file);
}

Asset Asset::Beside(std::string_view name) const {
    // Without a slash, npos + 1 wraps to 0: no folder.
    return Asset(file.substr(0, file.rfind('/') + 1) + std::string(name), bundle);
}
