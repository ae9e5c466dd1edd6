/*
 * Downloads files, keeps those that pass the caller's check, and tells everyone who waits for
 * them. Fetch queues a request or joins the one with the same key, Begin starts the one nearest
 * the end of the list, and End removes it and starts the next before it reports. A key therefore
 * stands in the list at most once, which the lookup in End relies on.
 */
#include "resources/web/WebFiles.h"

#include <algorithm>

#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/web/WebRequest.h"

std::string WebFiles::KeyOf(std::string_view url) { return Md5(Trimmed(url)); }
std::string WebFiles::PathOf(const std::string& key) const {
    return files::PersistentFolder() + "/" + folder + "/" + key;
}

void WebFiles::Fetch(std::string_view url, const Check& isGood, Done done) {
    const std::string key = KeyOf(url);
    auto known = std::ranges::find(requests, key, &Request::key);
    if (known == requests.end()) {
        // The check of the first caller stays with the request; those who join it later add only
        // their callback.
        requests.push_back({std::string(Trimmed(url)), key, isGood, {}});
        known = requests.end() - 1;
    }
    known->waiting.push_back(std::move(done));
    // Moves the request to the end, where Begin looks first: with A, B, C in the list, asking for
    // B again gives A, C, B. The callback has to be added before, since `known` points at another
    // request afterwards.
    std::rotate(known, known + 1, requests.end());
    Begin();
}

void WebFiles::Begin() {
    if (std::ranges::count(requests, true, &Request::isUnderway) >= MaxConcurrentRequests) return;
    const auto next = std::find_if(requests.rbegin(), requests.rend(), [](const auto& one) { return !one.isUnderway; });
    if (next == requests.rend()) return;
    next->isUnderway = true;
    // Key and check are copied because the list may move or grow while the answer is on its way.
    WebRequest::Get(next->url)->Send(Bind(this, [this, key = next->key, isGood = next->isGood](WebRequest& answer) {
        const bool isUsable = answer.IsGood() && isGood(answer.Text());
        if (isUsable) {
            // The file is written before End runs, so that callbacks can already read it by its
            // key.
            files::MakeFolder(files::PersistentFolder() + "/" + folder);
            files::Write(PathOf(key), answer.Text());
        }
        End(key, isUsable ? std::optional(answer.Text()) : std::nullopt);
    }));
}

void WebFiles::End(const std::string& key, const std::optional<std::string>& bytes) {
    const auto request = std::ranges::find(requests, key, &Request::key);
    // The callbacks are taken out and the request is erased before any of them runs. One that
    // calls Fetch may then change the list freely, and asking for the same key starts a new
    // request.
    const std::vector<Done> waiting = std::move(request->waiting);
    requests.erase(request);
    Begin();
    for (const Done& done : waiting) Guarded("WebFiles", [&] { done(bytes); });
}
