/*
 * Keeps one current address out of a list: Load takes up the stored one, Next steps round the ring
 * and reports the change, and Save stores it.
 */
#include "runtime/URLList.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/device/Settings.h"

URLList::URLList(std::string key, std::vector<std::string> urls, std::function<void(const std::string&)> onChanged)
    : key(std::move(key)),
      url(urls.empty() ? "" : urls.front()),
      urls(std::move(urls)),
      onChanged(std::move(onChanged)) {}

int URLList::RetryCount() const { return std::max<int>(urls.size(), 1); }

void URLList::Load() {
    const std::string stored = Settings::GetText(key);
    if (stored.empty()) return;
    // An empty list accepts whatever was stored; otherwise an address no longer listed gives way
    // to the first.
    const bool isKnown = urls.empty() || Contains(urls, stored);
    url = isKnown ? stored : urls.front();
}

void URLList::Save() const {
    if (!url.empty()) Settings::Set(key, url);
}

bool URLList::Next() {
    const auto at = std::find(urls.begin(), urls.end(), url);
    if (urls.size() < 2 || at == urls.end()) return false;
    // After the last comes the first: of three, the third leads back to the first.
    url = at + 1 == urls.end() ? urls.front() : at[1];
    if (onChanged) onChanged(url);
    return true;
}
