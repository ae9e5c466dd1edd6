#pragma once

#include <functional>
#include <string>
#include <vector>

// Addresses of one server. The one that answered last is kept in the settings, and a failure moves on to the next.
class URLList {
public:
    URLList(std::string key, std::vector<std::string> urls, std::function<void(const std::string&)> onChanged = {});

    const std::string& Url() const { return url; }
    int RetryCount() const;  // how often a request is worth trying
    void Load();
    void Save() const;
    bool Next();  // false when there is no other

private:
    std::string key, url;
    std::vector<std::string> urls;
    std::function<void(const std::string&)> onChanged;
};
