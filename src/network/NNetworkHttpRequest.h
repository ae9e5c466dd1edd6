#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/web/WebRequest.h"

// One JSON question to a server, from its headers to the answer. Many may be under way at once.
class NNetworkHttpRequest {
public:
    // `text`: the answer, or what went wrong.
    using OnResult = std::function<void(bool ok, const std::string& text, WebRequest& answer)>;

    NNetworkHttpRequest(std::string url, std::string param, bool needToken, OnResult onRequestResult, int timeout);

    const std::string url, param;
    const bool needToken;
    void SetHeader(std::string_view name, std::string_view value) { request->SetHeader(name, value); }
    void DoRequest();  // once

private:
    static std::vector<std::string> _sendingUrls;  // without an answer yet, the oldest first
    static void AddSendingUrl(const std::string& url);
    static void RemoveSendingUrl(const std::string& url);
    static void OutputSendingUrl();

    OnResult OnRequestResult;
    std::shared_ptr<WebRequest> request;
};
