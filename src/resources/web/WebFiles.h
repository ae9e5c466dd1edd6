#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Object.h"

// Files from the web that are fetched once and then kept on the device. What was asked for last comes first.
class WebFiles : public Object {
public:
    explicit WebFiles(const char* folder) : folder(folder) {}
    int MaxConcurrentRequests = 1;

    static std::string KeyOf(std::string_view url);    // names its file: the same with blanks around the address
    std::string PathOf(const std::string& key) const;  // where it is, or will be
    // `isGood` tells whether what came may be kept. `done` gets it, or none. Whoever asks for the same meanwhile waits
    // for the same answer.
    using Check = std::function<bool(const std::string& bytes)>;
    using Done = std::function<void(const std::optional<std::string>& bytes)>;
    void Fetch(std::string_view url, const Check& isGood, Done done);

private:
    struct Request {
        std::string url, key;
        Check isGood;
        std::vector<Done> waiting;
        bool isUnderway = false;
    };
    void Begin();
    void End(const std::string& key, const std::optional<std::string>& bytes);

    const char* folder;
    std::vector<Request> requests;  // the next one last
};
