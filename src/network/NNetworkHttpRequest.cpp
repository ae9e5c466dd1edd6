/*
 * Sends one JSON request and keeps a list, shared by all requests, of the urls still waiting for
 * an answer. DoRequest enters the url and sends; the handler takes it out again before it tells
 * the caller. Each change of the list is written to the log in full.
 */
#include "network/NNetworkHttpRequest.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/web/Network.h"

std::vector<std::string> NNetworkHttpRequest::_sendingUrls;

// The request is built from `this->url` and `this->param`, because the parameters of the same
// names have been moved from by then. This relies on both members being declared before `request`.
NNetworkHttpRequest::NNetworkHttpRequest(std::string url, std::string param, bool needToken, OnResult onRequestResult,
                                         int timeout)
    : url(std::move(url)),
      param(std::move(param)),
      needToken(needToken),
      OnRequestResult(std::move(onRequestResult)),
      request(WebRequest::Post(this->url, this->param, "application/json; charset=UTF-8")) {
    request->timeout = static_cast<float>(timeout);
}

void NNetworkHttpRequest::DoRequest() {
    LogInfo("WWW req: {0}", url);
    AddSendingUrl(url);
    // Moving the callback out frees the handler from this object, which may be destroyed before
    // the answer comes. A second DoRequest would therefore have no callback left.
    request->Send([callback = std::move(OnRequestResult)](WebRequest& answer) {
        RemoveSendingUrl(answer.address);
        const bool isGood = answer.IsGood();
        const bool isOffline = Network::Reachability() == NetworkReachability::None;  // as many players are
        if (!isGood)
            Log::Write(isOffline ? LogKind::Info : LogKind::Error,
                       Format("WWW {0} err: {1} {2}", answer.address, answer.Error(), answer.Code()));
        if (callback) callback(isGood, isGood ? answer.Text() : answer.Error(), answer);
    });
}

void NNetworkHttpRequest::AddSendingUrl(const std::string& url) {
    static bool endsWithReset = false;
    // The exchange returns the old value, so the cleanup is registered with the first url and
    // skipped for later ones. The reset puts the flag back, and the next url registers it anew.
    if (!std::exchange(endsWithReset, true))
        ProcessState::OnReset([] {
            _sendingUrls.clear();
            endsWithReset = false;
        });
    _sendingUrls.push_back(url);
    OutputSendingUrl();
}

void NNetworkHttpRequest::RemoveSendingUrl(const std::string& url) {
    const auto at = std::find(_sendingUrls.begin(), _sendingUrls.end(), url);
    // Erases one entry, not every equal one: with the same url under way twice, the first answer
    // leaves one entry for the second. A url that is not found changes nothing.
    if (at != _sendingUrls.end()) _sendingUrls.erase(at);
    OutputSendingUrl();
}

void NNetworkHttpRequest::OutputSendingUrl() {
    std::string text = Format("sending url:{0}\n", _sendingUrls.size());
    for (size_t i = 0; i < _sendingUrls.size(); ++i) text += Format("sending url {0}. {1}\n", i + 1, _sendingUrls[i]);
    LogInfo("{0}", text);
}
