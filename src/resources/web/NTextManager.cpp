/*
 * Hands out texts by web address, from the nearest place that has them: memory, the game's own
 * assets, the stored file, then the web. All but the last answer before GetText returns, so a
 * caller must be ready for its callback to run at once.
 */
#include "resources/web/NTextManager.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"

DESCRIBE(NTextManager) {}

void NTextManager::GetText(std::string_view url, const Callback& callback) {
    if (Trimmed(url).empty()) return callback({});
    const std::string key = WebFiles::KeyOf(url);
    if (const auto known = texts.find(key); known != texts.end()) return callback(known->second);
    std::string_view name = Trimmed(url);
    // For "a/b/news.txt" this leaves "news.txt", and the asset asked for is "news". Without a
    // slash, rfind gives npos, and npos + 1 is 0, so nothing is cut off.
    name.remove_prefix(name.rfind('/') + 1);
    auto text = Assets::Text(name.substr(0, name.rfind('.')));
    if (!text) text = ::files::Read(files.PathOf(key));
    if (text) return callback(texts[key] = *text);
    // Any text will do, so the check accepts everything. The answer does not enter the map here;
    // the next call reads it from the disk and remembers it then.
    files.Fetch(
        url, [](const std::string&) { return true; }, callback);
}
