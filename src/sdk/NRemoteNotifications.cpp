/*
 * Registers this device with the push client and passes the resulting token to the game server.
 * Init starts a check of the client, whose answer decides whether a later login may register. The
 * first such login registers and asks for permission; later ones send the known token again.
 * Incoming messages are written to the log.
 */
#include "sdk/NRemoteNotifications.h"

#include "engine/device/PushClient.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"

DESCRIBE(NRemoteNotifications) {}

void NRemoteNotifications::Init() {
    // Returning before Listen means that OnLogin never runs without a client, which is why it uses
    // the pointer untested.
    if (!PushClient::current) return LogInfo("RemoteNotifications this device has no client");
    PushClient::current->Check(Bind(this, [this](const std::string& problem) {
        m_initialized = problem.empty();
        if (!m_initialized) LogError("RemoteNotifications the client is not available: {0}", problem);
    }));
    Listen<LoginFinished>([this](const auto&) { OnLogin(); });
}

// An empty problem means success. The lambda keeps just the pointer, so `operation` must outlive
// the answer, as string literals do.
static PushClient::Done LogTaskCompletion(const char* operation) {
    return [operation](const std::string& problem) {
        if (problem.empty())
            LogInfo("{0} completed", operation);
        else
            LogError("{0} encounted an error. {1}", operation, problem);
    };
}

void NRemoteNotifications::OnLogin() {
    // The check may still be running at this point. Such a login registers nothing, and
    // isRegistered stays false, so the next one can try again.
    if (!m_initialized) return LogError("RemoteNotifications cannot start without the client");
    if (std::exchange(isRegistered, true)) {  // perhaps another player
        // If the token hasn't come yet there is nothing to send; the callback given to Register
        // sends it on arrival.
        if (!_token.empty()) OnTokenReceived(_token);
        return;
    }
    PushClient::current->Register(Bind(this, [this](const std::string& token) { OnTokenReceived(token); }),
                                  OnMessageReceived);
    LogInfo("RemoteNotifications initialized");
    // The answer is only logged: neither the registration nor the sending of the token waits for
    // it.
    PushClient::current->RequestPermission(LogTaskCompletion("RequestPermissionAsync"));
}

void NRemoteNotifications::Subscribe(const std::string& topic, bool isOn) {
    if (PushClient::current)
        PushClient::current->Subscribe(topic, isOn, LogTaskCompletion(isOn ? "SubscribeAsync" : "UnsubscribeAsync"));
}

// The token is nobody else's business: it is not logged.
void NRemoteNotifications::OnTokenReceived(const std::string& token) {
    LogInfo("RemoteNotifications Received Registration Token");
    // Kept before it is sent, so that after a failed sending the next login can repeat it.
    _token = token;
    NGameNetwork::Instance()->SendFCMToken(token, [](bool ok, const std::string& reply) {
        if (!ok) LogError("RemoteNotifications the server did not take the token: {0}", reply);
    });
}

void NRemoteNotifications::OnMessageReceived(const PushMessage& message) {
    LogInfo("RemoteNotifications Received a new message");
    for (const auto& [what, text] : {std::pair("title", message.title), std::pair("body", message.body),
                                     std::pair("from", message.from), std::pair("link", message.link)})
        if (!text.empty()) LogInfo("{0}: {1}", what, text);
    if (!message.data.empty()) LogInfo("data:");
    for (const auto& [key, value] : message.data) LogInfo("  {0}: {1}", key, value);
}
