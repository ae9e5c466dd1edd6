/*
 * Sends real requests to a small HTTP server that each test starts on a free local port, in a
 * thread of its own. Answers are handed over while frames run, so the helpers alternate between
 * waiting and turning the loop until a request or fetch is done. The handlers share two atomic
 * switches with the test: one cuts a bundle short, the other holds an answer back. The bundle
 * itself is not changed once the server runs.
 */
#include <csignal>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/resource.h>
#include <thread>

#include "engine/TestFolder.h"
#include "engine/assets/Md5.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/web/BundleCache.h"
#include "engine/web/Network.h"
#include "engine/web/WebRequest.h"

// The system's own, but for a name that is looked up for as long as where a network doesn't answer.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
    // Takes longer than the test that uses this name allows in all, so waiting for the lookup
    // would be noticed.
    if (name && std::string_view(name) == "lost.example") {
        std::this_thread::sleep_for(std::chrono::seconds(20));
        return EAI_AGAIN;
    }
    // Finds the next definition after this one; calling it by name would only lead back here.
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return system(name, service, wanted, found);
}

namespace {

struct Web : testing::Test {
    Web() {
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            // Packs two headers of the request into one of the answer, so the test can read what
            // arrived.
            response.set_header("X-Kind",
                                request.get_header_value("Content-Type") + "|" + request.get_header_value("X-Token"));
            response.set_content(request.body, "text/plain");
        });
        server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
            const auto file = request.get_file_value("file");
            response.set_content(file.filename + " " + file.content_type + " " + file.content, "text/plain");
        });
        server.Get("/file", [](const httplib::Request&, httplib::Response& response) {
            response.set_content("0123456789", "application/octet-stream");
        });
        server.Get("/refused", [](const httplib::Request&, httplib::Response& response) {
            response.status = 503;
            response.set_content("later", "text/plain");
        });
        // Keeps a server thread busy until the flag falls, so it must be cleared before the server
        // is stopped.
        server.Get("/slow", [this](const httplib::Request&, httplib::Response&) {
            while (isSlow) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        });
        server.Get("/elsewhere", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("file:///etc/hostname");
        });
        // As much as is allowed of a bundle, also of a part of it.
        server.Get("/bundle", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content_provider(bundle.size(), "application/octet-stream",
                                          [this](size_t from, size_t count, httplib::DataSink& sink) {
                                              // Returning false cuts the connection. The offset
                                              // counts from the start of the bundle, also when a
                                              // later part is asked for, so with 6000 allowed, a
                                              // request from 6000 on gets nothing.
                                              if (from >= sent) return false;
                                              // Never goes past the allowed end, so the cut falls
                                              // exactly on it, and small pieces make the library
                                              // ask repeatedly.
                                              count = std::min({count, sent - from, size_t(1000)});
                                              return sink.write(bundle.data() + from, count);
                                          });
        });
        server.Get("/whole", [this](const httplib::Request& request, httplib::Response& response) {
            // Without its ranges the request is answered in full, as by a server that doesn't know
            // them.
            const_cast<httplib::Request&>(request).ranges.clear();
            response.set_content(bundle, "application/octet-stream");
        });
        server.Get("/otherpart", [](const httplib::Request& request, httplib::Response& response) {
            const_cast<httplib::Request&>(request).ranges.clear();
            response.status = 206;
            // Claims the first five bytes whatever was asked for.
            response.set_header("Content-Range", "bytes 0-4/10");
            response.set_content("01234", "application/octet-stream");
        });
        server.set_keep_alive_max_count(1);  // else it stops only when the last connection has timed out
        // The port is bound before the thread starts, so the address is known and complete for
        // every test.
        base = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~Web() override {
        // The order matters: a handler still waiting would hold up the stop, and the thread has to
        // be joined before its object goes.
        isSlow = false;
        Loop::Reset();
        server.stop();
        thread.join();
    }

    // Frames until the answer is there.
    static WebRequest& Answered(const std::shared_ptr<WebRequest>& request) {
        request->Send();
        while (!request->IsDone()) {
            WebRequest::WaitForAnswer(5);
            Loop::Frame(0.01);
        }
        return *request;
    }

    // Gives the fetch's error once it is done; an empty one means success.
    static std::string Ended(const std::shared_ptr<BundleFetch>& fetch) {
        while (!fetch->IsDone()) {
            WebRequest::WaitForAnswer(0.01);
            Loop::Frame(0.01);
        }
        return fetch->Error();
    }

    // Two different halves, so that parts put in the wrong place show.
    std::string bundle = std::string(5000, 'a') + std::string(5000, 'b');
    std::atomic<size_t> sent = 10000;  // of the bundle, before the connection is cut
    httplib::Server server;
    std::string base;
    std::atomic<bool> isSlow = true;
    std::thread thread;
};

}  // namespace

TEST_F(Web, RequestsCarryBodiesHeadersFilesAndRanges) {
    auto post = WebRequest::Post(base + "/echo", "{\"name\":\"\xC3\xA4\"}", "application/json; charset=UTF-8");
    post->SetHeader("x-token", "secret");
    EXPECT_EQ(Answered(post).Text(), "{\"name\":\"\xC3\xA4\"}");
    // Names of headers match in any case, on the way there and back.
    EXPECT_EQ(post->Header("x-kind"), "application/json; charset=UTF-8|secret");
    EXPECT_EQ(post->Code(), 200);
    EXPECT_EQ(post->Progress(), 1);
    // An empty body is sent without a content type, which leaves only the separator.
    EXPECT_EQ(Answered(WebRequest::Post(base + "/echo", "", "text/plain")).Header("X-Kind"), "|");

    const TestFolder folder;
    const std::string path = folder.path + "/save.gz";
    // The length is given because the zero byte would otherwise end the text after the a.
    files::Write(path, std::string("a\0b", 3));
    EXPECT_EQ(Answered(WebRequest::PostFile(base + "/echo", path, "application/gzip")).Text(), std::string("a\0b", 3));
    EXPECT_EQ(Answered(WebRequest::PostForm(base + "/form", "file", "me.png", "PNG", "image/png")).Text(),
              "me.png image/png PNG");
}

TEST_F(Web, RefusalsArriveInALaterFrameToo) {
    auto missing = WebRequest::Get(base + "/refused");
    EXPECT_TRUE(Answered(missing).HasHttpError());
    // An answer with a bad status is still an answer: its text can be read, and the network is not
    // blamed.
    EXPECT_FALSE(missing->HasNetworkError());
    EXPECT_EQ(missing->Text(), "later");
    EXPECT_EQ(missing->Error(), "HTTP 503");

    const auto slow = WebRequest::Get(base + "/slow");
    slow->timeout = 0.05f;
    const auto longer = WebRequest::Get(base + "/file");
    // One byte less than the ten the server sends.
    longer->longestAnswer = 9;
    const auto twoLines = WebRequest::Get(base + "/file");
    // The line break would turn one header into two, so the request fails instead.
    twoLines->SetHeader("x", "1\r\nauthorization: other");
    // Time run out, too long an answer, a bad header, a closed port, an address or redirect that
    // isn't HTTP and a missing file all end as network errors.
    for (const auto& request :
         {slow, longer, twoLines, WebRequest::Get("http://127.0.0.1:1/"), WebRequest::Get("file:///etc/hostname"),
          WebRequest::Get(base + "/elsewhere"), WebRequest::PostFile(base + "/echo", "/missing", "text/plain")}) {
        EXPECT_TRUE(Answered(request).HasNetworkError()) << request->address;
        EXPECT_FALSE(request->IsGood());
        EXPECT_NE(request->Error(), "");
    }

    Network::SetReachability(NetworkReachability::None);
    int calls = 0;
    WebRequest::Get(base + "/file")->Send([&](WebRequest& answer) { calls += answer.HasNetworkError(); });
    // Even a failure known at once is not reported from within Send, so callers never get their
    // answer before Send returns.
    EXPECT_EQ(calls, 0);
    Loop::Frame(0.01);
    EXPECT_EQ(calls, 1);
}

TEST_F(Web, DisposedRequestsNeverAnswer) {
    int calls = 0;
    const auto request = WebRequest::Get(base + "/slow");
    request->Send([&](WebRequest&) { ++calls; });
    Loop::Frame(0.01);
    request->Dispose();
    // Lets the held answer go; the request after it and the extra frames give it time to arrive
    // wrongly.
    isSlow = false;
    Answered(WebRequest::Get(base + "/file"));
    Loop::Frames(3);
    EXPECT_EQ(calls, 0);
    // A disposed request doesn't count as done, so a loop waiting for that would not end.
    EXPECT_FALSE(request->IsDone());
    EXPECT_FALSE(WebRequest::WaitForAnswer(1));
}

TEST_F(Web, WhoIsGivenUpHoldsUpNobody) {
    const auto start = std::chrono::steady_clock::now();
    const auto lost = WebRequest::Get("http://lost.example/");
    lost->timeout = 0.1f;
    EXPECT_TRUE(Answered(lost).HasNetworkError());
    EXPECT_EQ(Answered(WebRequest::Get(base + "/file")).Text(), "0123456789");
    // The lookup alone blocks for 20 seconds, so both requests must get by without waiting for it.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

TEST_F(Web, AFileGoesOnWhereItWasCut) {
    const TestFolder folder;
    const std::string path = folder.path + "/file";
    // The start is the number of bytes the file already has; the answer is written from there on.
    const auto fetch = [&](const char* from, long long start) {
        const auto request = WebRequest::Get(base + from);
        request->SaveTo(path, start);
        Answered(request);
        return request;
    };
    sent = 6000;
    EXPECT_TRUE(fetch("/bundle", 0)->HasNetworkError());
    EXPECT_EQ(files::Read(path), bundle.substr(0, 6000));
    sent = 10000;
    const auto rest = fetch("/bundle", 6000);
    EXPECT_TRUE(rest->IsGood());
    EXPECT_EQ(rest->ReceivedBytes(), 4000);
    // What goes into a file is not kept as text too.
    EXPECT_EQ(rest->Text(), "");
    EXPECT_EQ(files::Read(path), bundle);

    EXPECT_TRUE(fetch("/refused", 0)->HasHttpError());
    // Asked for bytes from 5 on, the server sends those from 0, which must not be written at 5.
    EXPECT_TRUE(fetch("/otherpart", 5)->HasNetworkError());
    EXPECT_EQ(files::Read(path), bundle) << "refusals leave it alone";
    // Three bytes only, so writing from 6000 would leave a gap between them.
    files::Write(path, "old");
    EXPECT_TRUE(fetch("/bundle", 6000)->HasFileError()) << "it would have a hole";
    // The whole comes instead of the part from 3 on, so the file is begun anew and not continued.
    EXPECT_TRUE(fetch("/whole", 3)->IsGood());
    EXPECT_EQ(files::Read(path), bundle);
}

TEST_F(Web, TheBundleCacheTakesOnlyWhatItsHashSays) {
    const DeviceFolder folder;
    const std::string hash = Md5(bundle), other = Md5("other");
    const auto fetch = [&](const std::string& version) {
        return Ended(BundleFetch::Begin(base + "/bundle", "room3", version, 10000));
    };
    sent = 6000;
    // The part that came is no entry yet, but it is kept: the next fetch receives only the 4000
    // bytes missing from 10000.
    EXPECT_NE(fetch(hash), "");
    EXPECT_FALSE(BundleCache::Has("room3", hash));
    sent = 10000;
    const auto rest = BundleFetch::Begin(base + "/bundle", "room3", hash, 10000);
    EXPECT_EQ(Ended(rest), "");
    EXPECT_EQ(rest->ReceivedBytes(), 4000);
    EXPECT_EQ(files::Read(BundleCache::File("room3", hash)), bundle);
    // The server would now send nothing, so success can only come from the cache.
    sent = 0;
    EXPECT_EQ(fetch(hash), "") << "what is here is not asked for";
    sent = 10000;

    EXPECT_EQ(fetch(other), "its content is not what its hash says");
    // The rejected download has left neither a file nor a part behind.
    EXPECT_EQ(files::List(folder.path, true), std::vector<std::string>{"Bundles/room3/" + hash});
    files::Write(BundleCache::File("room3", other), "old");
    // Keeps just the versions listed, here one of the two.
    EXPECT_TRUE(BundleCache::DeleteOthers("room3", {hash}));
    EXPECT_TRUE(BundleCache::Has("room3", hash) && !BundleCache::Has("room3", other));
    // Names that are empty or would lead to another folder are turned down, although this hash is
    // already cached.
    for (const char* name : {"", ".", "..", "../room3", "a/b"})
        EXPECT_NE(Ended(BundleFetch::Begin(base + "/bundle", name, hash, 10000)), "") << name;
    EXPECT_TRUE(BundleCache::DeleteAll());
    EXPECT_FALSE(BundleCache::Has("room3", hash));
}

TEST_F(Web, AFullDiskGetsItsBytesBack) {
    const DeviceFolder folder;
    rlimit old{};
    getrlimit(RLIMIT_FSIZE, &old);
    // Writing past the limit raises this signal, which would end the process; ignored, the write
    // just fails.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    // Less than the 10000 bytes of the bundle. The hard limit stays as it is, so the old one can
    // be set again.
    const rlimit small{7000, old.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    const std::string error = Ended(BundleFetch::Begin(base + "/bundle", "room3", Md5(bundle), 10000));
    // Limit and signal hold for the whole process, so they are put back before anything else is
    // checked.
    setrlimit(RLIMIT_FSIZE, &old);
    std::signal(SIGXFSZ, handler);
    EXPECT_NE(error.find("cannot be written"), error.npos) << error;
    // Unlike after a cut connection, the part is deleted, since it takes up the space that is
    // lacking.
    EXPECT_TRUE(files::List(folder.path, true).empty());
}
