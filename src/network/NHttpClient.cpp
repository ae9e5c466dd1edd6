/*
 * Posts JSON and hands the code and text over unjudged, so the caller must tell success from
 * failure.
 */
#include "network/NHttpClient.h"

#include "engine/scene/Component.h"
#include "engine/web/WebRequest.h"

void NHttpClient::HttpPost(Component& owner, std::string url, std::string jsonData,
                           std::function<void(int, const std::string&)> callback) {
    // Without a callback nothing is sent.
    if (!callback) return;
    WebRequest::Post(std::move(url), std::move(jsonData), "application/json")
        ->Send(Bind(&owner, [callback](WebRequest& answer) { callback(answer.Code(), answer.Text()); }));
}
