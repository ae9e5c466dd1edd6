/*
 * Asks a server for messages on a thread of its own. Register tells the game its token and starts
 * the thread; Listen then polls until the destructor sets isOver. Each message goes to the desktop
 * or to the game's callback, which is posted to the loop, not called on this thread.
 */
#include "desktop/PushService.h"

#include <curl/curl.h>

#include "desktop/Phone.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/scene/Loop.h"
#include "engine/window/Window.h"

PushService::~PushService() {
    // Set first, or join would wait forever. A request under way can hold it up for its timeout of
    // 5 seconds.
    isOver = true;
    if (thread.joinable()) thread.join();
}

void PushService::Register(std::function<void(const std::string&)> onToken,
                           std::function<void(const PushMessage&)> onMessage) {
    const std::string token = "phone-" + Device::Id();
    onToken(token);
    thread = std::thread([=, this] { Listen(token, onMessage); });
}

// What the server answers to an order; "" when it doesn't.
static std::string Ask(const std::string& server, const std::string& order) {
    std::string answer;
    CURL* handle = curl_easy_init();
    curl_easy_setopt(handle, CURLOPT_URL, (server + "/tell").c_str());
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, order.c_str());
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, 5L);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &answer);
    curl_easy_setopt(
        handle, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t size, size_t count, std::string* text) {
            text->append(bytes, size * count);
            return size * count;
        });
    // Part of an answer may have come before a failure; it is dropped too.
    if (curl_easy_perform(handle) != CURLE_OK) answer.clear();
    curl_easy_cleanup(handle);
    return answer;
}

void PushService::Listen(const std::string& token, const std::function<void(const PushMessage&)>& onMessage) {
    for (int tenths = 0; !isOver; ++tenths) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        // Goes on at 0, 30, 60 and so on: soon after the start, then about every three seconds,
        // while isOver is looked at between the short sleeps.
        if (tenths % 30) continue;
        for (const JsonNode& sent : JsonNode::Parse(Ask(server, "messages " + token))) {
            const PushMessage message{.title = sent["title"].Text(), .body = sent["body"].Text()};
            if (Window::IsMinimised())
                Phone::ShowOnDesktop(message.title, message.body);
            else
                Loop::Post([=] { onMessage(message); });
        }
    }
}
