/*
 * Builds a bundle as one string, and opens one by checking its index before a file in it is handed
 * out. Pack stores each file deflated or as it is, and equal sizes in the index tell Read that
 * nothing has to be inflated. Opening goes through ReadIndex, which sorts the files for the binary
 * search in Read and parses the atlas indexes. Files stored as they are share the bundle's own
 * bytes when read.
 */
#include "engine/assets/Bundle.h"

#include <algorithm>
#include <cstring>
#include <zlib.h>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

constexpr size_t start = Bundle::format.size() + sizeof(uint32_t);

// Writing -------------------------------------------------------------------------------------------------------

// Pictures and sounds are small already.
static bool IsPacked(std::string_view path) {
    return path.ends_with(".texture") || path.ends_with(".webp") || path.ends_with(".png") || path.ends_with(".ogg");
}

static std::string Deflated(const std::string& content) {
    // compressBound gives the most that can come out, so the buffer is large enough; compress2
    // then sets size to what it used.
    uLongf size = compressBound(content.size());
    std::string made(size, '\0');
    compress2(reinterpret_cast<Bytef*>(made.data()), &size, reinterpret_cast<const Bytef*>(content.data()),
              content.size(), Z_BEST_COMPRESSION);
    made.resize(size);
    return made;
}

std::string Bundle::Pack(std::vector<Source> sources) {
    std::ranges::sort(sources, {}, &Source::path);
    JsonNode index = JsonNode::Object();
    std::string content;
    for (Source& source : sources) {
        const size_t size = source.content.size();
        std::string stored = IsPacked(source.path) ? source.content : Deflated(source.content);
        // Deflating must save about a tenth. For 1005 bytes the limit is 100 * 9 = 900: 900 stay
        // deflated, 901 are stored as they were. What stays deflated is thus shorter than the
        // whole, as Read relies on.
        if (stored.size() > size / 10 * 9) stored = std::move(source.content);
        JsonNode place = JsonNode::Array();
        for (const size_t number : {content.size(), stored.size(), size}) place.Add(number);
        index.Add(source.path, std::move(place));
        content += stored;
    }
    const std::string list = index.Print();
    const auto length = static_cast<uint32_t>(list.size());
    std::string packed(format);
    // Lowest byte first on every machine: a length of 300 is written as 44, 1, 0, 0.
    for (int shift = 0; shift < 32; shift += 8) packed += static_cast<char>(length >> shift & 255);
    return packed + list + content;
}

// Reading -------------------------------------------------------------------------------------------------------

std::shared_ptr<const Bundle> Bundle::Open(const std::string& path, size_t offset) {
    const auto bytes = files::Map(path);
    if (!bytes) LogError("the bundle {0} cannot be opened", path);
    // Part would throw for an offset behind the end; cut to the size it gives no bytes, which
    // ReadIndex refuses.
    return bytes ? Open(path, bytes->Part(std::min(offset, bytes->Size()), bytes->Size())) : nullptr;
}

std::shared_ptr<const Bundle> Bundle::Open(std::string name, FileBytes bytes) {
    const std::shared_ptr<Bundle> made(new Bundle(std::move(name)));
    const std::string problem = made->ReadIndex(bytes);
    if (problem.empty()) return made;
    LogError("{0} is no whole bundle: {1}", made->name, problem);
    return nullptr;
}

// Empty when it worked.
std::string Bundle::ReadIndex(const FileBytes& all) {
    const std::string_view bytes = all.View();
    if (bytes.size() < start || !bytes.starts_with(format)) return "its header is another one";
    size_t length = 0;
    // Without unsigned char, a byte above 127 could turn negative and set all higher bits.
    for (size_t i = 0; i < sizeof(uint32_t); ++i)
        length |= static_cast<size_t>(static_cast<unsigned char>(bytes[format.size() + i])) << 8 * i;
    if (length > bytes.size() - start) return "its index is cut";
    std::string error = "its index is no list";
    const JsonNode index = JsonNode::Parse(bytes.substr(start, length), &error);
    if (!index.IsObject()) return error;
    content = all.Part(start + length, all.Size());

    files.reserve(index.Count());
    for (int i = 0; i < index.Count(); ++i) {
        const JsonNode& place = index[i];
        // A -1 turns into the largest size_t, which the check below refuses in any of the three
        // places.
        const auto number = [&](int part) { return static_cast<size_t>(place[part].Integer(-1)); };
        const File file{index.Keys()[i], number(0), number(1), number(2)};
        constexpr size_t mostDeflated = 1032;  // bytes that one can stand for
        // The place is checked first, so that the subtraction cannot wrap. The last test bounds
        // what Read allocates: 10 stored bytes may stand for at most 11351, as 11352 / 1032 is 11.
        if (file.from > content.Size() || file.stored > content.Size() - file.from || file.stored > file.size ||
            file.size / mostDeflated > file.stored)
            return "it lacks a part of " + file.path;
        files.push_back(file);
    }
    std::ranges::sort(files, {}, &File::path);

    for (const File& file : files) {
        // Of an atlas only its pictures get names; files below "Atlas/" that are not .json get
        // none.
        if (!file.path.starts_with("Atlas/")) {
            assetNames.push_back(file.path);
        } else if (file.path.ends_with(".json")) {
            const auto text = Read(file);
            const auto& atlas = atlases[file.path] = JsonNode::Parse(text ? text->View() : "");
            for (const std::string& picture : atlas["pictures"].Keys()) assetNames.push_back(picture + ".png");
        }
    }
    return "";
}

const JsonNode* Bundle::AtlasIndex(std::string_view path) const {
    const auto at = atlases.find(path);
    return at == atlases.end() ? nullptr : &at->second;
}

std::optional<FileBytes> Bundle::Read(std::string_view path) const {
    const auto at = std::ranges::lower_bound(files, path, {}, &File::path);
    return at != files.end() && at->path == path ? Read(*at) : std::nullopt;
}

std::optional<FileBytes> Bundle::Read(const File& file) const {
    const FileBytes stored = content.Part(file.from, file.stored);
    if (file.stored == file.size) return stored;
    std::string whole(file.size, '\0');
    uLongf size = whole.size();
    const int result = uncompress(reinterpret_cast<Bytef*>(whole.data()), &size,
                                  reinterpret_cast<const Bytef*>(stored.View().data()), stored.Size());
    // Fewer bytes than the index promises count as damage too, though zlib reports success.
    if (result == Z_OK && size == file.size) return FileBytes(std::move(whole));
    LogError("{0} is damaged: {1} cannot be read", name, file.path);
    return {};
}
