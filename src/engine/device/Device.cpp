/*
 * Answers questions about the machine, and does on a desktop what a phone would do for the game:
 * opens links and files, pauses the game as if something covered it, keeps a clipboard. Facts are
 * read once and then shared, so whoever changes them through the reference changes what later
 * callers see. The id lives in Settings. Mails and store pages are turned into links and go
 * through OpenLink, which checks the scheme and covers the game.
 */
#include "engine/device/Device.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <netdb.h>
#include <random>
#include <unistd.h>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/base/Text.h"
#include "engine/device/Settings.h"
#include "engine/scene/Loop.h"

// The buffer starts as zeros and gethostname gets one byte less, so even a name that is cut off
// ends in a zero.
static DeviceFacts Read() {
    DeviceFacts facts;
    char host[256] = "";
    gethostname(host, sizeof host - 1);
    facts.name = host;
    facts.productName = Trimmed(files::Read("/sys/devices/virtual/dmi/id/product_name").value_or(""));
    if (facts.productName.empty()) facts.productName = "Desktop";
    facts.memoryMegabytes = SDL_GetSystemRAM();
    // "de_DE.UTF-8"; plain "C" speaks English.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        // The first variable with a usable locale wins. "de_DE.UTF-8" is cut at "_" to "de", and
        // the two letters from position 3 give "DE"; "de" alone leaves the country to the default
        // "US". Unset, empty and "C" are all shorter than two characters and are passed over.
        const char* set = std::getenv(variable);
        const std::string_view locale = set ? set : "";
        if (locale.size() < 2 || locale.starts_with("C.") || locale.starts_with("POSIX")) continue;
        facts.language = ToLower(locale.substr(0, locale.find_first_of("_.@")));
        if (locale.find('_') == 2) facts.country = locale.substr(3, 2);
        break;
    }
    if (facts.language.empty()) facts.language = "en";
    if (facts.country.empty()) facts.country = "US";
    return facts;
}

DeviceFacts& Device::Facts() {
    static std::optional<DeviceFacts> facts;
    if (!facts) {
        facts = Read();
        // After a reset the next call reads anew, so a reference must not be kept across one.
        ProcessState::OnReset([] { facts.reset(); });
    }
    return *facts;
}

// A stored id wins over the candidate, which counts only on the first call; without either, ten
// random letters become the id.
std::string Device::Id(std::string_view candidate) {
    constexpr const char* key = "device.id";
    std::string id = Settings::GetText(key);
    if (!id.empty()) return id;
    id = candidate;
    std::random_device random;  // not the game's source, whose seed may be the same everywhere
    if (id.empty())
        for (int i = 0; i < 10; ++i) id += static_cast<char>('a' + random() % 26);
    Settings::Set(key, id);
    Settings::Flush();  // the save is named after it
    return id;
}

// SDL allocates the path, so SDL_free has to release it, after the copy is made. Slashes at the
// end are dropped.
std::string Device::StorageFolder() {
    char* path = SDL_GetPrefPath(nullptr, "dwellwick");
    if (!path) LogError("there is no folder in which the game could keep its files: {0}", SDL_GetError());
    std::string folder = path ? path : "";
    SDL_free(path);
    while (folder.ends_with('/')) folder.pop_back();
    return folder;
}

long long Device::FreeKilobytes() {
    // A number written into the facts replaces the real one, so a full storage can be played
    // through.
    if (Facts().freeKilobytes) return *Facts().freeKilobytes;
    const std::string& folder = files::PersistentFolder();
    std::error_code error;
    const auto space = std::filesystem::space(folder.empty() ? "/" : folder, error);
    return error ? 0 : static_cast<long long>(space.available / 1024);
}

// Asking for AF_INET alone is what makes the cast to sockaddr_in valid. Each address found
// overwrites the text before it.
std::string Device::IpAddress() {
    char host[256] = "", text[INET_ADDRSTRLEN] = "";
    gethostname(host, sizeof host - 1);
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_family = AF_INET;
    if (const int problem = getaddrinfo(host, nullptr, &wanted, &found)) {
        LogWarning("Device: {0} has no address: {1}", std::string(host), std::string(gai_strerror(problem)));
        return "";
    }
    const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> all(found, freeaddrinfo);
    for (const addrinfo* at = found; at; at = at->ai_next)
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(at->ai_addr)->sin_addr, text, sizeof text);
    return text;
}

// Without a colon the whole address counts as the scheme and is refused. While reachesOut is off,
// an accepted link still covers the game and returns true, so the game goes the same way as with a
// real browser.
bool Device::OpenLink(const std::string& address) {
    const std::string scheme = ToLower(address.substr(0, address.find(':')));
    if (scheme != "http" && scheme != "https" && scheme != "mailto") {
        LogWarning("Device: does not open {0}", address);
        return false;
    }
    LogInfo("Device: opens {0}", address.substr(0, address.find('?')));  // what follows may be private
    if (reachesOut && SDL_OpenURL(address.c_str()) != 0) {
        LogWarning("Device: nothing can open it: {0}", SDL_GetError());
        return false;
    }
    Cover();
    return true;
}

bool Device::OpenFile(const std::string& path) {
    std::error_code error;
    const auto full = std::filesystem::canonical(path, error);
    if (error) {
        LogWarning("Device: there is no {0} to open", path);
        return false;
    }
    LogInfo("Device: opens {0}", full.string());
    if (!reachesOut || SDL_OpenURL(("file://" + Replaced(UrlEscaped(full.string()), "%2F", "/")).c_str()) == 0)
        return true;
    LogWarning("Device: nothing can open it: {0}", SDL_GetError());
    return false;
}

void Device::SendMail(std::string_view to, std::string_view subject, std::string_view body) {
    OpenLink("mailto:" + Replaced(UrlEscaped(to), "%40", "@") + "?subject=" + UrlEscaped(subject) +
             "&body=" + UrlEscaped(body));
}

void Device::OpenStorePage(std::string_view appId) {
    OpenLink("https://play.google.com/store/apps/details?id=" + UrlEscaped(appId));
}

// The resume is posted from inside the first callback; posted next to it, both would run in the
// same frame and the game would never be seen paused.
void Device::Cover() {
    Loop::Post([] {
        Loop::Pause(true);
        Loop::Post([] { Loop::Pause(false); });
    });
}

static std::string clipboard;  // while there is no window

// SDL's clipboard needs its video part, so the string above serves until that is started. The text
// has to be copied before SDL_free.
std::string Device::Clipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return clipboard;
    char* text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Device::SetClipboard(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
    else
        clipboard = text;
}
