/*
 * Starts POST and GET requests in two ways. The JSON requests with a time limit go through a
 * short-lived NNetworkHttpRequest, which writes its own log and also hands the answer object to
 * its callback. The plain ones build a WebRequest, add a token where there is one, and meet in
 * StartRequest, which reports failures to the log and passes on the server's text.
 */
#include "network/NHttpManager.h"

#include "engine/base/Log.h"

void NHttpManager::MakeHTTPRequest(std::string url, std::string param, NNetworkHttpRequest::OnResult onRequestResult,
                                   int timeout) {
    // The temporary object is gone after this statement. The answer still arrives, since DoRequest
    // moves the callback into the request's own handler.
    NNetworkHttpRequest(std::move(url), std::move(param), false, std::move(onRequestResult), timeout).DoRequest();
}

void NHttpManager::MakeHTTPRequest(std::string url, std::string param,
                                   const std::function<void(NNetworkHttpRequest&)>& OnSendRequest,
                                   NNetworkHttpRequest::OnResult onRequestResult, int timeout) {
    NNetworkHttpRequest request(std::move(url), std::move(param), true, std::move(onRequestResult), timeout);
    // Runs before sending, as headers must be in place by then. It gets a reference to a local
    // object, which it must not keep for later.
    if (OnSendRequest) OnSendRequest(request);
    request.DoRequest();
}

static void AddToken(WebRequest& request, std::string_view token) {
    // An empty token leaves the header out altogether, instead of sending "bearer " with nothing
    // behind it.
    if (!token.empty()) request.SetHeader("authorization", "bearer " + std::string(token));
}

void NHttpManager::Post(std::string url, std::string data, std::string_view token, Callback callback) {
    const auto request = WebRequest::Post(std::move(url), std::move(data), "application/json; charset=UTF-8");
    AddToken(*request, token);
    StartRequest(request, std::move(callback));
}

void NHttpManager::Get(std::string url, std::string_view token, Callback callback) {
    const auto request = WebRequest::Get(std::move(url));
    AddToken(*request, token);
    StartRequest(request, std::move(callback));
}

void NHttpManager::Upload(std::string url, std::string filename, std::string data, Callback callback) {
    StartRequest(WebRequest::PostForm(std::move(url), "file", std::move(filename), std::move(data), "image/png"),
                 std::move(callback));
}

void NHttpManager::StartRequest(const std::shared_ptr<WebRequest>& request, Callback callback) {
    request->Send([callback = std::move(callback)](WebRequest& answer) {
        if (!answer.IsGood())
            LogError("http err:url={0}, code={1},text={2}", answer.address, answer.Code(), answer.Text());
        // The callback is optional: without one, a failure shows in the log alone.
        if (callback) callback(answer.IsGood(), answer.Text());
    });
}
