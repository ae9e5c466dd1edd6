#pragma once

#include <functional>
#include <string>

#include "network/NNetworkHttpRequest.h"

// Sends questions to servers. They go out at once, beside each other, and are never repeated here.
class NHttpManager {
public:
    // Without a session, or with one: `OnSendRequest` then adds its headers.
    static void MakeHTTPRequest(std::string url, std::string param, NNetworkHttpRequest::OnResult onRequestResult,
                                int timeout);
    static void MakeHTTPRequest(std::string url, std::string param,
                                const std::function<void(NNetworkHttpRequest&)>& OnSendRequest,
                                NNetworkHttpRequest::OnResult onRequestResult, int timeout);

    // Plain questions without a time limit. `text` is what the server wrote, also when it refused.
    using Callback = std::function<void(bool ok, const std::string& text)>;
    static void Post(std::string url, std::string data, std::string_view token, Callback callback);
    static void Get(std::string url, std::string_view token, Callback callback);
    static void Upload(std::string url, std::string filename, std::string data, Callback callback);  // a PNG picture

private:
    static void StartRequest(const std::shared_ptr<WebRequest>& request, Callback callback);
};
