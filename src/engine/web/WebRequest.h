#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"

// One question to a web server. The answer, a refusal included, always arrives in a later frame, on the main
// thread:
//
//     const auto request = WebRequest::Post(address, json, "application/json; charset=UTF-8");
//     request->SetHeader("authorization", "bearer " + token);
//     request->Send(Bind(this, [this](WebRequest& answer) { Show(answer.Text()); }));
//
// A routine may wait for it instead: request->Send(); co_await request->Done();
// What was sent goes on when nobody holds it any more, until Dispose.
class WebRequest : public std::enable_shared_from_this<WebRequest> {
public:
    static std::shared_ptr<WebRequest> Get(std::string address);
    // An empty body sends neither a body nor a content type.
    static std::shared_ptr<WebRequest> Post(std::string address, std::string body, std::string contentType);
    static std::shared_ptr<WebRequest> PostFile(std::string address, const std::string& path, std::string contentType);
    // A form with one file in it.
    static std::shared_ptr<WebRequest> PostForm(std::string address, std::string field, std::string fileName,
                                                std::string content, std::string contentType);

    const std::string address;
    float timeout = 0;                  // seconds for the whole exchange; 0: no limit
    long long longestAnswer = 1 << 28;  // bytes; a longer one is refused
    void SetHeader(std::string_view name, std::string_view value);
    // Writes the answer to a file as it arrives, and keeps nothing in memory. With `from`, only what lies behind that
    // many bytes is asked for, and the file must have those. A server that sends everything all the same fills it anew.
    // A cut answer leaves what has arrived; a refusal leaves the file alone.
    void SaveTo(std::string path, long long from = 0);

    using Callback = std::function<void(WebRequest&)>;
    void Send(Callback onDone = {});
    void Dispose();  // no answer comes any more

    // The answer, empty until it is there.
    bool IsDone() const { return isDone; }
    RoutineWait Done();
    bool IsGood() const { return isDone && !HasNetworkError() && !HasHttpError(); }
    bool HasNetworkError() const;                     // no answer came, or only a part of it
    bool HasHttpError() const;                        // the server refused: its code is 400 or more
    bool HasFileError() const;                        // the file cannot be written; counts as a network error too
    const std::string& Error() const;                 // in words, "" when all is good
    int Code() const;                                 // of HTTP; 0 without an answer
    const std::string& Text() const;                  // the body, bytes as they came
    std::string Header(std::string_view name) const;  // in any letter case; "" when it is missing
    long long ReceivedBytes() const;                  // of the body, also on the way
    float Progress() const;  // 0 to 1, also on the way; 0 while the length is unknown. Of a file, with its first part

    // Lets real time pass until an answer arrives, at the most so long. False when none is on its way. For runs
    // that step the clock faster than servers can answer.
    static bool WaitForAnswer(double seconds);

private:
    friend class WebThread;
    struct Exchange;
    explicit WebRequest(std::string address);
    static void Answer(std::shared_ptr<Exchange> exchange);  // the answer is there; from any thread

    std::shared_ptr<Exchange> exchange;  // shared with the web's thread
    Callback onDone;
    bool isSent = false, isDone = false;
};
