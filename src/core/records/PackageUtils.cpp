/*
 * Compresses and decompresses bytes with zlib, and looks up files that come packaged with the
 * game. The compression functions each prepare a z_stream and let Run drive it to its end. The
 * lookups share one list of names: GetStreamingAssetNames replaces it, and
 * IsFileExistInStreamingAssetsPath searches it and also asks the installed packs. A folder must
 * therefore be listed before its loose files can be found.
 */
#include "core/records/PackageUtils.h"

#include <algorithm>
#include <filesystem>
#include <istream>
#include <ostream>
#include <stdexcept>
#include <vector>
#include <zlib.h>

#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"

namespace GameUtils {

// Runs a stream of zlib to its end over all the bytes. `step` is deflate or inflate.
static std::string Run(z_stream& stream, std::string_view data, int (*step)(z_stream*, int), int flush) {
    std::string result;
    char buffer[16384];
    // zlib declares its input pointer without const but only reads through it.
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));
    stream.avail_in = static_cast<uInt>(data.size());
    int state;
    do {
        stream.next_out = reinterpret_cast<Bytef*>(buffer);
        stream.avail_out = sizeof buffer;
        state = step(&stream, flush);
        // Only the filled part of the buffer is taken. An output of 40000 bytes arrives as 16384,
        // 16384 and 7232, and the last round reports Z_STREAM_END.
        result.append(buffer, sizeof buffer - stream.avail_out);
    } while (state == Z_OK);
    // Empty or cut-off input ends here too: once inflate can make no more progress it answers
    // Z_BUF_ERROR, which also ends the loop.
    if (state != Z_STREAM_END) throw std::runtime_error("this is no compressed data");
    return result;
}

constexpr int rawStream = -15;  // the largest window; negative: without a header

constexpr int gzipStream = 15 + 16;  // with the header and the checksum of a file

static std::string Deflate(std::string_view data, int format) {
    // The zeroed fields make zlib use its own default allocators.
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, format, 8, Z_DEFAULT_STRATEGY);
    // Frees zlib's state even when Run throws; declared after the stream, it is destroyed before
    // it.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
    return Run(stream, data, deflate, Z_FINISH);
}

std::string CompressToArray(std::string_view data) { return Deflate(data, rawStream) + '\0'; }
std::string Gzip(std::string_view data) { return Deflate(data, gzipStream); }

std::string DecompressToArray(std::string_view data) {
    z_stream stream{};
    // A raw stream carries no checksum, so damage that still decodes goes unnoticed. What Gzip
    // makes does not fit here because of its header.
    inflateInit2(&stream, rawStream);
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    return Run(stream, data, inflate, Z_NO_FLUSH);
}

void CopyToDst(std::istream& source, std::ostream& destination, int bufferLength) {
    std::vector<char> buffer(bufferLength);
    // The last, short read sets the stream's fail state, so the count decides instead: 10 bytes
    // with a buffer of 4 are written as 4, 4 and 2.
    while (source.read(buffer.data(), bufferLength), source.gcount() > 0)
        destination.write(buffer.data(), source.gcount());
}

// Bare names from the folder listed last, without their path.
static std::vector<std::string> assetNameList;

// What follows the packaged folder; the whole path when it lies elsewhere.
static std::string InPackage(const std::string& path) {
    const std::string root = files::PackagedFolder() + "/";
    const size_t at = path.find(root);
    return at == std::string::npos ? path : path.substr(at + root.size());
}

void GetStreamingAssetNames(const std::string& path) {
    const std::string folder = InPackage(path);
    LogInfo("NResourceManager GetStreamingAssetNames searchPath:{0}", folder);
    assetNameList.clear();
    std::error_code error;
    // Lists the folder's direct entries, subfolders included. With the error code a folder that
    // cannot be opened gives an empty list instead of an exception.
    for (std::filesystem::directory_iterator at(files::PackagedFolder() + "/" + folder, error), end;
         !error && at != end; at.increment(error))
        assetNameList.push_back(at->path().filename().string());
    // The order of a directory walk is unspecified.
    std::sort(assetNameList.begin(), assetNameList.end());
    for (const auto& name : assetNameList) LogInfo("NResourceManager GetStreamingAssetNames assteName:{0}", name);
    LogInfo("NResourceManager GetStreamingAssetNames count:{0}", assetNameList.size());
}

bool IsFileExistInStreamingAssetsPath(const std::string& filePath) {
    const size_t slash = filePath.rfind('/');
    const std::string fileName = filePath.substr(slash + 1);  // the whole path when there is no slash
    LogInfo("NResourceManager searchPath:{0} fileName:{1}",
            slash == std::string::npos ? "" : InPackage(filePath.substr(0, slash)), fileName);
    // Only the bare name counts; the folder in the path serves the log, so a file of that name in
    // another folder matches as well.
    const bool isFound = Contains(assetNameList, fileName);
    if (isFound) LogInfo("NResourceManager searchPath fileName found :{0}", fileName);
    // Until the hook is set, only the noted names count.
    const auto pack = findInstalledPack ? findInstalledPack(fileName) : std::nullopt;
    if (pack) {
        LogInfo("NResourceManager searchPath  inPack found packName:{0} fileName:{1}", *pack, fileName);
        return true;
    }
    if (!isFound) LogInfo("NResourceManager searchPath fileName not found :{0}", fileName);
    return isFound;
}

std::optional<std::string> ReadFileFromStreamingAssetsPath(const std::string& filePath) {
    return files::Read(filePath);
}

Routine ReadFileFromStreamingAssetsPathCo(std::string filePath, std::shared_ptr<FileBytesWrapper> fbw) {
    fbw->ret = ReadFileFromStreamingAssetsPath(filePath);
    co_return;
}

}  // namespace GameUtils
