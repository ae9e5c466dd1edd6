#pragma once

#include "engine/base/Json.h"
#include "match3/model/NEraseMapData.h"

namespace NMatch3Editor {

// The text of a level's file. The editor shows less than a file may say, and says some of it in other words. So the
// file stays as it is, and only what changes in the editor changes in it, at its place.
class LevelFile {
public:
    LevelFile();  // of a new level
    // None when no level can be read from it; the log says why.
    static std::optional<LevelFile> Read(std::string text, std::string_view name);

    const std::string& text() const { return source; }
    const NEraseMapData& data() const { return read; }

    // What the editor makes of the file before any edit.
    void SetShown(const NEraseMapData& asShown);
    // The file with what is shown now.
    std::string Write(const NEraseMapData& asShown) const;

private:
    std::string source;
    NEraseMapData read;
    JsonNode shown;
};

}  // namespace NMatch3Editor
