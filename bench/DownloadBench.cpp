// Bundles of 100 MB from a server on this machine into the cache, checked: how fast, in how much memory, and what
// three at once cost the frames of the game.
#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <httplib.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "engine/scene/Loop.h"
#include "engine/web/BundleCache.h"
#include "engine/web/WebRequest.h"

// Reads the peak resident memory that Linux keeps for this process. The six characters of "VmHWM:"
// are cut off, stoll skips the blanks after them and stops before the unit. Without such a line
// the result is 0.
static long long MostMemory() {  // in KiB
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("VmHWM:")) return std::stoll(line.substr(6));
    return 0;
}

int main() {
    constexpr size_t size = 100 << 20;
    httplib::Server server;
    // Bound before the fork, so that the parent knows the port on which the child will serve.
    const int port = server.bind_to_any_port("127.0.0.1");
    const pid_t child = fork();  // the server's memory is not ours
    if (child == 0) {
        const std::string content(size, 'x');
        server.Get("/bundle", [&](const httplib::Request&, httplib::Response& response) {
            response.set_content_provider(
                size, "application/octet-stream", [&](size_t from, size_t count, httplib::DataSink& sink) {
                    // Hands out at most 1 MiB per call; httplib asks again with a higher offset
                    // until all of size has been sent.
                    return sink.write(content.data() + from, std::min<size_t>(count, 1 << 20));
                });
        });
        server.listen_after_bind();
        return 0;
    }
    const std::string folder = std::filesystem::temp_directory_path() / ("dwellwick_" + std::to_string(getpid()));
    files::SetPersistentFolder(folder);
    const std::string address = "http://127.0.0.1:" + std::to_string(port) + "/";
    using Clock = std::chrono::steady_clock;
    const auto since = [](Clock::time_point start) {
        return std::chrono::duration<double>(Clock::now() - start).count();
    };
    double frameSeconds = 0;
    int frames = 0;
    // Runs frames until the fetch is done and returns its error. The sleep between frames lies
    // outside frameSeconds, which grows over all calls until it is reset.
    const auto wait = [&](const std::shared_ptr<BundleFetch>& fetch) {
        for (; !fetch->IsDone(); ++frames) {
            usleep(1000);
            const auto start = Clock::now();
            Loop::Frame(0.001);
            frameSeconds += since(start);
        }
        return fetch->Error();
    };
    // Hashed from the same bytes that the child serves, so the check of the download can succeed.
    const std::string hash = Md5(std::string(size, 'x'));
    const auto begin = [&](const char* from, const char* name) {
        return BundleFetch::Begin(address + from, name, hash, size);
    };
    // No handler is set for this path, so the server answers with an error, which is dropped here.
    wait(begin("none", "first"));                   // starts the threads
    std::ofstream("/proc/self/clear_refs") << "5";  // forgets the most so far
    // The stream above was a temporary, closed at the end of its statement, so the peak is already
    // reset when it is read here.
    const long long before = MostMemory();
    const auto start = Clock::now();
    const std::string error = wait(begin("bundle", "bundle"));
    std::printf("%s%.0f MB/s, %.1f MB of memory\n", error.c_str(), size / 1e6 / since(start),
                static_cast<double>(MostMemory() - before) / 1024);
    // The frames of the first two fetches are thrown away, so that the average covers the three
    // alone.
    frameSeconds = frames = 0;
    std::vector<std::shared_ptr<BundleFetch>> three;
    for (const char* name : {"a", "b", "c"}) three.push_back(begin("bundle", name));
    // All three have begun before the first wait, so they run side by side whichever is waited
    // for.
    for (const auto& fetch : three) wait(fetch);
    std::printf("three at once: a frame takes %.3f ms\n", frameSeconds * 1000 / frames);
    // The child stays in its listening loop and would not end by itself; waitpid then clears away
    // its process entry.
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    std::filesystem::remove_all(folder);
    return error.empty() ? 0 : 1;
}
