#pragma once

#include <functional>
#include <iosfwd>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/records/NFileUtil.h"
#include "engine/scene/Routine.h"

// Compressed bytes, and the files that come packaged with the game.
namespace GameUtils {

// A raw DEFLATE stream and one byte 0. Decompressing ignores what follows the stream, and throws when there is
// none.
std::string CompressToArray(std::string_view data);
std::string DecompressToArray(std::string_view data);
std::string Gzip(std::string_view data);  // the content of a .gz file
void CopyToDst(std::istream& source, std::ostream& destination, int bufferLength);

// Notes the names in a packaged folder; files are then looked for among those of the last one noted, and in the
// asset packs that were installed with the game.
void GetStreamingAssetNames(const std::string& path);
bool IsFileExistInStreamingAssetsPath(const std::string& filePath);
std::optional<std::string> ReadFileFromStreamingAssetsPath(const std::string& filePath);
Routine ReadFileFromStreamingAssetsPathCo(std::string filePath, std::shared_ptr<FileBytesWrapper> fbw);

// Names the pack, installed with the game, that holds the file. The resource system sets it.
inline std::function<std::optional<std::string>(const std::string& fileName)> findInstalledPack;

}  // namespace GameUtils
