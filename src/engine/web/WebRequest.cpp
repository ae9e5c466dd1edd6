/*
 * Sends HTTP requests with libcurl on one shared thread and brings their answers back through the
 * main loop. Send checks a request, keeps it in sent and gives its Exchange to WebThread, where
 * curl's callbacks fill it; End then posts Answer, which sets isDone and calls the callback. Until
 * isDone the getters for the answer give empty values, because the thread may still be writing;
 * ReceivedBytes and Progress read atomics instead. Headers, target and limits have to be set
 * before Send.
 */
#include "engine/web/WebRequest.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <chrono>
#include <condition_variable>
#include <cstring>
#include <curl/curl.h>
#include <fcntl.h>
#include <map>
#include <mutex>
#include <thread>
#include <unistd.h>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/scene/Loop.h"
#include "engine/web/Network.h"

// What the web's thread works on, from Send until it posts the answer. Only what is atomic is read meanwhile.
struct WebRequest::Exchange {
    enum class Kind { Get, Post, PostForm } kind = Kind::Get;
    std::string address, body, contentType, field, fileName;
    std::vector<std::string> headers;  // "name: value"
    float timeout = 0;
    long long longestAnswer = 0;

    std::string target;                                            // the file that gets the answer; "": the memory does
    // start is at first the offset asked for, and goes back to 0 when the server sends something
    // other than a partial answer.
    std::atomic<long long> received = 0, expected = 0, start = 0;  // bytes of the answer's body, and before it
    std::atomic<bool> isDisposed = false;

    std::string error, text;
    bool isBroken = false;  // by the network, or refused before it got there
    bool hasFileError = false;
    int code = 0;
    std::vector<std::pair<std::string, std::string>> answerHeaders;  // names in lower case
};

// Runs all exchanges on one thread of its own.
class WebThread {
public:
    using Exchange = WebRequest::Exchange;

    // The thread starts with the first call and is joined when the program's statics are
    // destroyed.
    static WebThread& Instance() {
        static WebThread instance;
        return instance;
    }

    void Add(std::shared_ptr<Exchange> exchange) {
        {
            const std::lock_guard lock(mutex);
            added.push_back(std::move(exchange));
            ++underWay;
        }
        Wake();
    }
    void Wake() { curl_multi_wakeup(multi); }

    void WaitForAnswer(double seconds) {
        std::unique_lock lock(mutex);
        // The number of answers is compared, not underWay: when one exchange ends and another is
        // added, underWay may go from 2 to 1 and back to 2, but answers still grows.
        const long long known = answers;
        if (underWay > 0)
            arrival.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return answers != known; });
    }

private:
    // An exchange on the wire.
    struct Transfer {
        explicit Transfer(std::shared_ptr<Exchange> exchange) : exchange(std::move(exchange)) {}
        ~Transfer() {
            // The handle goes first, as it still refers to the headers and the form.
            curl_easy_cleanup(handle);
            curl_slist_free_all(headers);
            curl_mime_free(form);
            if (file >= 0) close(file);
        }

        const std::shared_ptr<Exchange> exchange;
        CURL* const handle = curl_easy_init();
        curl_slist* headers = nullptr;
        curl_mime* form = nullptr;
        // curl keeps pointers to this buffer and to the Transfer, which therefore stays in one
        // place behind a unique_ptr.
        char problem[CURL_ERROR_SIZE] = "";
        int file = -1;  // the open target
    };

    WebThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, 8L);
        // Started last, when multi is ready for it.
        thread = std::thread([this] { Run(); });
    }
    ~WebThread() {
        // The flag must be up before the wake-up, or the thread could go back to sleep. The multi
        // handle is freed only after the join, when nobody uses it any more.
        isEnding = true;
        Wake();
        thread.join();
        curl_multi_cleanup(multi);
    }

    void Run() {
        while (!isEnding) {
            BeginAdded();
            int running = 0, left = 0;
            curl_multi_perform(multi, &running);
            while (const CURLMsg* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
            for (auto at = transfers.begin(); at != transfers.end();) {
                // The iterator moves on before End erases the entry, which would make it invalid.
                const auto& [handle, transfer] = *at++;
                // End also posts an answer for a disposed exchange, but Answer finds no request
                // for it in sent and does nothing.
                if (transfer->exchange->isDisposed) End(handle, CURLE_ABORTED_BY_CALLBACK);
            }
            // Sleeps for at most a second. An Add or Dispose after the steps above is not missed,
            // as a wake-up before the poll makes it return at once.
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
        // Each handle must leave the multi handle before its Transfer cleans it up.
        for (const auto& [handle, transfer] : transfers) curl_multi_remove_handle(multi, handle);
        transfers.clear();
    }

    void BeginAdded() {
        std::vector<std::shared_ptr<Exchange>> begun;
        {
            const std::lock_guard lock(mutex);
            // The lock is held just for the swap, so Add never waits while transfers are being
            // prepared.
            begun.swap(added);
        }
        for (auto& exchange : begun) {
            auto transfer = std::make_unique<Transfer>(std::move(exchange));
            Prepare(*transfer, *transfer->exchange);
            curl_multi_add_handle(multi, transfer->handle);
            transfers[transfer->handle] = std::move(transfer);
        }
    }

    static void Prepare(Transfer& transfer, Exchange& exchange) {
        // curl does not copy the bytes given as CURLOPT_POSTFIELDS. They stay valid because the
        // Transfer shares the Exchange until it ends.
        const auto set = [&transfer](CURLoption option, auto value) {
            curl_easy_setopt(transfer.handle, option, value);
        };
        set(CURLOPT_URL, exchange.address.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);  // whoever gives up doesn't wait until the look-up of a name does
        set(CURLOPT_USERAGENT, "Dwellwick");
        set(CURLOPT_TIMEOUT_MS, static_cast<long>(exchange.timeout * 1000));
        set(CURLOPT_ERRORBUFFER, transfer.problem);
        set(CURLOPT_WRITEFUNCTION, &Receive);
        set(CURLOPT_WRITEDATA, &transfer);
        set(CURLOPT_HEADERFUNCTION, &ReceiveHeader);
        set(CURLOPT_HEADERDATA, &exchange);
        const auto addHeader = [&transfer](const std::string& line) {
            transfer.headers = curl_slist_append(transfer.headers, line.c_str());
        };
        // A form has a single part, the file, with the body as its content. The size is passed
        // along, so the content may hold zero bytes.
        if (exchange.kind == Exchange::Kind::PostForm) {
            transfer.form = curl_mime_init(transfer.handle);
            curl_mimepart* part = curl_mime_addpart(transfer.form);
            curl_mime_name(part, exchange.field.c_str());
            curl_mime_filename(part, exchange.fileName.c_str());
            curl_mime_type(part, exchange.contentType.c_str());
            curl_mime_data(part, exchange.body.data(), exchange.body.size());
            set(CURLOPT_MIMEPOST, transfer.form);
        } else if (exchange.kind != Exchange::Kind::Get) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(exchange.body.size()));
            set(CURLOPT_POSTFIELDS, exchange.body.c_str());
            // Without a value the line takes the library's own content type away.
            addHeader("Content-Type:" + (exchange.body.empty() ? "" : " " + exchange.contentType));
        }
        addHeader("Expect:");  // long bodies go out at once
        // 262,144 bytes at a time, so that a big file takes fewer calls and writes.
        if (!exchange.target.empty()) set(CURLOPT_BUFFERSIZE, 1L << 18);
        // With a start of 500 this is "bytes=500-", everything from byte 500 on.
        if (exchange.start > 0) addHeader("Range: bytes=" + NumberText(exchange.start.load()) + "-");
        for (const auto& header : exchange.headers) addHeader(header);
        set(CURLOPT_HTTPHEADER, transfer.headers);
    }

    // curl takes any result other than count as a failure and ends the transfer, which is how the
    // refusals below stop it.
    static size_t Receive(const char* bytes, size_t, size_t count, void* user) {
        auto& transfer = *static_cast<Transfer*>(user);
        Exchange& exchange = *transfer.exchange;
        // Only what this request brings is counted, not what the file had before. With 90 bytes
        // received and a limit of 100, a further 20 are refused before they are stored.
        if (exchange.received + static_cast<long long>(count) > exchange.longestAnswer) {
            exchange.error = "the answer is longer than " + NumberText(exchange.longestAnswer) + " bytes";
            return 0;
        }
        // The body of an HTTP error goes to the text even when there is a target, so an error page
        // never gets into the file.
        if (exchange.target.empty() || exchange.code >= 400)
            exchange.text.append(bytes, count);
        else if (!OpenTarget(transfer) || !Write(transfer, {bytes, count}))
            return 0;
        exchange.received += static_cast<long long>(count);
        return count;
    }

    // Once the answer's headers are there. False when it is not the part of the file that was asked for.
    static bool OpenTarget(Transfer& transfer) {
        // The first bytes open the file; later calls find it open and leave the position alone.
        if (transfer.file >= 0) return true;
        Exchange& exchange = *transfer.exchange;
        // For a start of 500, "bytes 500-999/1000" fits and "bytes 0-999/1000" does not, as its
        // bytes would land in the wrong place. Any other code brings the content from its
        // beginning, so the file starts over.
        if (exchange.code == 206) {
            for (const auto& [name, value] : exchange.answerHeaders)
                if (name == "content-range" && !value.starts_with("bytes " + NumberText(exchange.start.load()) + "-")) {
                    exchange.error = "the server sends another part than the one asked for: " + value;
                    return false;
                }
        } else {
            exchange.start = 0;
        }
        transfer.file = open(exchange.target.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0644);
        // A file shorter than start is refused, because ftruncate would fill the gap with zeros. A
        // longer one is cut: of 620 bytes with a start of 500, the last 120 go before writing
        // begins.
        const bool isOpen = transfer.file >= 0 && lseek(transfer.file, 0, SEEK_END) >= exchange.start &&
                            ftruncate(transfer.file, exchange.start) == 0 &&
                            lseek(transfer.file, exchange.start, SEEK_SET) == exchange.start;
        if (!isOpen) FailToWrite(exchange);
        return isOpen;
    }

    static bool Write(Transfer& transfer, std::string_view bytes) {
        // write may take fewer bytes than it was given, so the rest is offered again until nothing
        // is left.
        while (!bytes.empty()) {
            const ssize_t written = write(transfer.file, bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            if (written <= 0) return FailToWrite(*transfer.exchange), false;
            bytes.remove_prefix(static_cast<size_t>(written));
        }
        return true;
    }

    static void FailToWrite(Exchange& exchange) {
        exchange.error = exchange.target + " cannot be written: " + std::strerror(errno);
        // Sets trouble with the file apart from trouble on the network; BundleFetch removes its
        // part because of it.
        exchange.hasFileError = true;
    }

    static size_t ReceiveHeader(const char* bytes, size_t, size_t count, void* user) {
        auto& exchange = *static_cast<Exchange*>(user);
        const std::string_view line(bytes, count);
        const size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) {  // the answer of the next server, after a redirection
            // Otherwise the headers and the length of a redirection would mix with those of the
            // final answer.
            exchange.answerHeaders.clear();
            exchange.expected = 0;
            // In "HTTP/1.1 404 Not Found" the blank is at 8, and the four characters from there,
            // trimmed, are 404. The minimum keeps substr within the line when there is no blank.
            const size_t blank = std::min(line.find(' '), line.size());
            ParseNumber(Trimmed(line.substr(blank, 4)), exchange.code);
        } else if (colon != std::string_view::npos) {
            const std::string name = ToLower(line.substr(0, colon));
            const std::string_view value = Trimmed(line.substr(colon + 1));
            long long length = 0;
            // For a partial answer this is the length of the part only, which is why Progress adds
            // start.
            if (name == "content-length" && ParseNumber(value, length)) exchange.expected = length;
            exchange.answerHeaders.emplace_back(name, value);
        }
        return count;
    }

    void End(CURL* handle, CURLcode result) {
        // Taken out of the map but kept until the end of this method, as the handle and the
        // problem text are still needed.
        const auto transfer = std::move(transfers.at(handle));
        transfers.erase(handle);
        Exchange& exchange = *transfer->exchange;
        long code = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
        curl_multi_remove_handle(multi, handle);
        // Set before OpenTarget may be called below, which looks for 206 in it.
        exchange.code = static_cast<int>(code);
        // An empty answer makes an empty file.
        const bool isSaved = result != CURLE_OK || code >= 400 || exchange.target.empty() || OpenTarget(*transfer);
        exchange.isBroken = result != CURLE_OK || !isSaved;
        // A reason noted by Receive or while writing is more exact than curl's general one, and
        // stays.
        if (exchange.isBroken && exchange.error.empty())
            exchange.error = transfer->problem[0] ? transfer->problem : curl_easy_strerror(result);
        // An HTTP error is not broken: the server did answer, and its text can be read.
        if (!exchange.isBroken && code >= 400) exchange.error = "HTTP " + NumberText(code);
        // Posted before answers is raised, so that whoever wakes from WaitForAnswer finds the
        // answer already waiting in the loop.
        WebRequest::Answer(transfer->exchange);
        const std::lock_guard lock(mutex);
        --underWay;
        ++answers;
        arrival.notify_all();
    }

    // Once the thread runs, others only call curl_multi_wakeup on it, which curl allows from any
    // thread.
    CURLM* multi;
    std::map<CURL*, std::unique_ptr<Transfer>> transfers;  // of the thread alone
    std::atomic<bool> isEnding = false;

    std::mutex mutex;  // guards these
    std::condition_variable arrival;
    std::vector<std::shared_ptr<Exchange>> added;
    long long underWay = 0, answers = 0;

    std::thread thread;
};

// Requests without an answer yet. They live here, so that nothing of the game is freed on the web's thread.
static std::vector<std::shared_ptr<WebRequest>> sent;

WebRequest::WebRequest(std::string address) : address(std::move(address)), exchange(std::make_shared<Exchange>()) {}

std::shared_ptr<WebRequest> WebRequest::Get(std::string address) {
    return std::shared_ptr<WebRequest>(new WebRequest(std::move(address)));
}

std::shared_ptr<WebRequest> WebRequest::Post(std::string address, std::string body, std::string contentType) {
    const auto request = Get(std::move(address));
    request->exchange->kind = Exchange::Kind::Post;
    request->exchange->body = std::move(body);
    request->exchange->contentType = std::move(contentType);
    return request;
}

std::shared_ptr<WebRequest> WebRequest::PostFile(std::string address, const std::string& path,
                                                 std::string contentType) {
    auto content = files::Read(path);
    const auto request = Post(std::move(address), std::move(content).value_or(""), std::move(contentType));
    // Moving the text out leaves the optional engaged, so it still tells whether the file was
    // read. The error waits in the Exchange until Send turns it into a failed answer.
    if (!content) request->exchange->error = path + " cannot be read";
    return request;
}

std::shared_ptr<WebRequest> WebRequest::PostForm(std::string address, std::string field, std::string fileName,
                                                 std::string content, std::string contentType) {
    // The content travels as the body and becomes the file's part in Prepare.
    const auto request = Post(std::move(address), std::move(content), std::move(contentType));
    request->exchange->kind = Exchange::Kind::PostForm;
    request->exchange->field = std::move(field);
    request->exchange->fileName = std::move(fileName);
    return request;
}

void WebRequest::SetHeader(std::string_view name, std::string_view value) {
    // An empty value has a form of its own; without it the line would take the header away.
    std::string line = std::string(name) + (value.empty() ? ";" : ": " + std::string(value));
    // A line break would begin another header, and a zero byte would cut the line short when it is
    // passed on as a C string. The length 3 is needed for the zero to be searched for too. The bad
    // line is still added, but Send refuses the request because of the error.
    if (line.find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos)
        exchange->error = "a header must be one line: " + std::string(name);
    exchange->headers.push_back(std::move(line));
}

// The file must already hold at least from bytes; what lies behind them is cut off when the answer
// continues there.
void WebRequest::SaveTo(std::string path, long long from) {
    exchange->target = std::move(path);
    exchange->start = from;
}

void WebRequest::Send(Callback callback) {
    if (isSent) return LogError("{0} was sent before", address);
    isSent = true;
    onDone = std::move(callback);
    // This hold keeps the request alive until its answer, even if the caller lets go of it.
    sent.push_back(shared_from_this());
    static bool endsWithReset = false;
    // Registers one handler until the next reset. Each Dispose takes its request out of sent, so
    // the loop there comes to an end.
    if (!std::exchange(endsWithReset, true))
        ProcessState::OnReset([] {
            while (!sent.empty()) sent.back()->Dispose();
            endsWithReset = false;
        });
    const std::string scheme = ToLower(address.substr(0, address.find("://")));
    if (scheme != "http" && scheme != "https") exchange->error = "only http and https addresses are asked: " + address;
    if (Network::IsSwitchedOff()) exchange->error = "the device has no network";
    // The error may also come from PostFile or SetHeader. A refused request is answered through
    // the loop like any other, so the callback never runs inside Send.
    exchange->isBroken = !exchange->error.empty();
    if (exchange->isBroken) return Answer(exchange);
    exchange->address = address;
    exchange->timeout = timeout;
    exchange->longestAnswer = longestAnswer;
    WebThread::Instance().Add(exchange);
}

void WebRequest::Answer(std::shared_ptr<Exchange> exchange) {
    Loop::Post([exchange] {
        const auto at =
            std::find_if(sent.begin(), sent.end(), [&](const auto& one) { return one->exchange == exchange; });
        if (at == sent.end()) return;  // disposed of
        // Keeps the request alive through its callback, as the next line may drop the last other
        // hold on it.
        const auto request = *at;
        sent.erase(at);
        request->isDone = true;
        // The callback is taken out before it is called, so what it holds, perhaps the request
        // itself, is freed afterwards.
        if (const auto call = std::exchange(request->onDone, {})) call(*request);
    });
}

void WebRequest::Dispose() {
    // Erasing from sent may drop the last hold, and the lines after it still use the members.
    const auto self = shared_from_this();
    // Nothing is left to do for a request that was never sent, has its answer or was disposed of
    // before.
    if (std::erase(sent, self) == 0) return;
    onDone = {};
    exchange->isDisposed = true;
    // Without this the thread might notice the flag only when its poll runs out.
    WebThread::Instance().Wake();
}

RoutineWait WebRequest::Done() {
    // The wait holds the request, so the caller need not. After Dispose isDone is no longer set.
    return Until([self = shared_from_this()] { return self->isDone; });
}

// Also true for a request that Send refused and for a target that could not be written, as both
// make the exchange broken.
bool WebRequest::HasNetworkError() const { return isDone && exchange->isBroken; }
bool WebRequest::HasFileError() const { return isDone && exchange->hasFileError; }
bool WebRequest::HasHttpError() const { return isDone && !exchange->isBroken && exchange->code >= 400; }
int WebRequest::Code() const { return isDone ? exchange->code : 0; }

// Gives the getters below something to refer to while there is no answer.
static const std::string none;
const std::string& WebRequest::Error() const { return isDone ? exchange->error : none; }
const std::string& WebRequest::Text() const { return isDone ? exchange->text : none; }

std::string WebRequest::Header(std::string_view name) const {
    if (isDone)
        for (const auto& [known, value] : exchange->answerHeaders)
            if (SameIgnoringCase(known, name)) return value;
    return {};
}

long long WebRequest::ReceivedBytes() const { return exchange->received; }

float WebRequest::Progress() const {
    // Without a content length the fraction below stays 0, so a good end is answered here.
    if (isDone && !exchange->isBroken) return 1;
    const long long expected = exchange->expected, start = exchange->start;
    if (expected <= 0) return 0;
    // Going on at 500 with 500 more expected and 250 of them received gives 750 / 1000 = 0.75.
    return std::min(static_cast<float>(start + exchange->received) / static_cast<float>(start + expected), 1.0f);
}

bool WebRequest::WaitForAnswer(double seconds) {
    if (sent.empty()) return false;
    WebThread::Instance().WaitForAnswer(seconds);
    // True also when the time ran out. The callback runs only when the loop gets to the posted
    // answer.
    return true;
}
