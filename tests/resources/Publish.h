#pragma once

#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "resources/records/NResourceRecord.h"

// Makes a folder with these bundles and their list, as the package and the content server have it.
inline void Publish(const std::string& folder, unsigned version,
                    const std::vector<std::pair<std::string, std::vector<Bundle::Source>>>& bundles) {
    NResourceRecord list;
    list.version = version;
    list.readWritePath = folder;
    files::MakeFolder(folder);
    for (const auto& [name, sources] : bundles) {
        const std::string bytes = Bundle::Pack(sources);
        files::Write(folder + "/" + name, bytes);
        list.SetBundle({name, NLoadType::LoadFromCache, static_cast<int64_t>(bytes.size()), Md5(bytes), false,
                        static_cast<int>(version)},
                       Bundle::Open(name, FileBytes(bytes))->AssetNames());
    }
    list.Save("list");
}
