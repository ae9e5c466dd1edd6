#pragma once

#include <functional>
#include <string>

class Component;

class NHttpClient {
public:
    // Sends JSON, and calls back with the code of HTTP and the answer, whatever they are, while the owner lives.
    static void HttpPost(Component& owner, std::string url, std::string jsonData,
                         std::function<void(int code, const std::string& text)> callback);
};
