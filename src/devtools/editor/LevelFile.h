#pragma once

#include "match3/model/NEraseMapData.h"

namespace NMatch3Editor {

// The text of a level's file. The editor shows less than a file may say, and says some of it in another way. So the
// file stays what it is, and only what changes in the editor changes in it, at its place.
class LevelFile {
public:
    LevelFile() = default;  // of a new level
    // Empty when no level can be read from it; the log says why.
    static std::optional<LevelFile> Read(std::string text, std::string_view name);

    const NEraseMapData& data() const { return read; }
    // What the editor makes of it before any edit.
    void SetShown(NEraseMapData asShown) { shown = std::move(asShown); }
    // What the file would say now.
    NEraseMapData Merge(const NEraseMapData& now) const;
    std::string Write(const NEraseMapData& merged) const;
    const std::string& text() const { return source; }

private:
    std::string source;
    NEraseMapData read, shown;
    bool isNew = true;
};

}  // namespace NMatch3Editor
