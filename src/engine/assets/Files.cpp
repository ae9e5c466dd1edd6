/*
 * Wraps POSIX calls and std::filesystem for reading, writing and listing files, and tells failure
 * by the result and in some cases a log line. Map copies small files through Read and maps larger
 * ones; both come back as FileBytes, whose last holder frees the memory. Write goes through a
 * second file that is renamed over the target, and Copy builds on Read and Write.
 */
#include "engine/assets/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"

namespace fs = std::filesystem;

void FileBytes::Unload() const {
    constexpr size_t page = 4096;
    // Only whole pages inside the view may go, since its first and last page can hold a
    // neighbour's bytes. With the view at 5000 to 13000, just 8192 to 12288 is dropped. Bytes on
    // the heap would be lost, hence isMapped.
    const auto from = (reinterpret_cast<uintptr_t>(view.data()) + page - 1) / page * page;
    const auto to = reinterpret_cast<uintptr_t>(view.data() + view.size()) / page * page;
    if (isMapped && from < to) madvise(reinterpret_cast<void*>(from), to - from, MADV_DONTNEED);
}

namespace files {

static std::string persistentFolder, packagedFolder;

const std::string& PersistentFolder() { return persistentFolder; }
void SetPersistentFolder(std::string path) {
    persistentFolder = std::move(path);
    if (!persistentFolder.empty()) MakeFolder(persistentFolder);
}
const std::string& PackagedFolder() { return packagedFolder; }
void SetPackagedFolder(std::string path) { packagedFolder = std::move(path); }

bool HoldFolder(const std::string& path, bool waits) {
    // The descriptor stays open, because flock's lock ends with it. A folder that cannot be opened
    // gives true.
    const int folder = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    return folder < 0 || flock(folder, waits ? LOCK_EX : LOCK_EX | LOCK_NB) == 0;
}

std::optional<std::string> Read(const std::string& path) {
    std::error_code error;
    // What is missing or no regular file gives none without a log line.
    if (!fs::is_regular_file(path, error)) return {};
    std::ifstream in(path, std::ios::binary);
    std::string content(fs::file_size(path, error), '\0');
    if (!in || error || !in.read(content.data(), static_cast<std::streamsize>(content.size()))) {
        LogError("{0} cannot be read: {1}", path, std::strerror(errno));
        return {};
    }
    return content;
}

std::optional<FileBytes> Map(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    struct stat state {};
    const bool isFile = fstat(file, &state) == 0 && S_ISREG(state.st_mode);
    const auto size = static_cast<size_t>(state.st_size);
    constexpr size_t small = 65536;  // it is quicker to copy than to map and unmap
    // Empty files must take this way as well: mmap refuses a length of 0.
    if (isFile && size <= small) {
        close(file);
        auto content = Read(path);
        return content ? std::optional(FileBytes(std::move(*content))) : std::nullopt;
    }
    void* memory = isFile ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    close(file);
    if (!isFile) return {};
    if (memory == MAP_FAILED) {
        LogError("{0} cannot be read: {1}", path, std::strerror(errno));
        return {};
    }
    return FileBytes({static_cast<const char*>(memory), size},
                     std::shared_ptr<const void>(memory, [size](void* from) { munmap(from, size); }), true);
}

static bool WriteAll(int file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        content.remove_prefix(written);
    }
    return true;
}

// A new name in a folder survives a power cut only once the folder itself is on the disk.
static void FlushFolder(const fs::path& folder) {
    const int handle = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return;
    fsync(handle);
    close(handle);
}

bool Write(const std::string& path, std::string_view content, bool isFlushed) {
    const fs::path target(path), folder = target.parent_path();
    // "saves/a.json" is written as "saves/.a.json.new". It lies in the same folder because rename
    // replaces a file in one step only within a file system.
    const std::string beside = (folder / ("." + target.filename().string() + ".new")).string();
    const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    // When flushed, the content has to be on the disk before the rename; after a power cut the
    // name could otherwise lead to an unfinished file.
    bool isWritten = file >= 0 && WriteAll(file, content) && (!isFlushed || fsync(file) == 0);
    if (file >= 0 && close(file) != 0) isWritten = false;
    if (isWritten && rename(beside.c_str(), path.c_str()) == 0) {
        if (isFlushed) FlushFolder(folder);
        return true;
    }
    // Logged first, as unlink may change errno.
    LogError("{0} cannot be written: {1}", path, std::strerror(errno));
    unlink(beside.c_str());
    return false;
}

bool Flush(const std::string& path) {
    // fsync writes out the file's data whoever wrote it, so a handle for reading is enough.
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isDone = file >= 0 && fsync(file) == 0;
    if (!isDone) LogError("{0} cannot be written: {1}", path, std::strerror(errno));
    if (file >= 0) close(file);
    return isDone;
}

bool Exists(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}

long long Size(const std::string& path) {
    std::error_code error;
    const auto size = fs::file_size(path, error);
    // A missing file and an empty one both give 0; Exists tells them apart.
    return error ? 0 : static_cast<long long>(size);
}

static bool Done(const std::string& path, const char* what, const std::error_code& error) {
    if (error) LogError("{0} cannot be {1}: {2}", path, what, error.message());
    return !error;
}

bool Remove(const std::string& path) {
    std::error_code error;
    // A path that is not there is no error, and a folder goes with all that is in it.
    fs::remove_all(path, error);
    return Done(path, "removed", error);
}

bool Copy(const std::string& from, const std::string& to) {
    const auto content = Read(from);
    if (!content) LogError("{0} is not there to be copied", from);
    return content && Write(to, *content);
}

bool Move(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::rename(from, to, error);
    return Done(from, "moved", error);
}

bool MakeFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    return Done(path, "made", error);
}

template <class Iterator>
static void Collect(const std::string& folder, std::vector<std::string>& names) {
    std::error_code error;
    // Joining with "" adds a slash only where none is: for "assets" and "assets/" alike 7
    // characters are cut off, leaving "icon/coin.png".
    const size_t begin = (fs::path(folder) / "").native().size();
    for (Iterator at(folder, fs::directory_options::skip_permission_denied, error), end; !error && at != end;
         at.increment(error))
        if (at->is_regular_file(error)) names.push_back(at->path().native().substr(begin));
}

std::vector<std::string> List(const std::string& folder, bool isRecursive) {
    std::vector<std::string> names;
    if (isRecursive)
        Collect<fs::recursive_directory_iterator>(folder, names);
    else
        Collect<fs::directory_iterator>(folder, names);
    std::sort(names.begin(), names.end());
    return names;
}

double ChangedSecondsAgo(const std::string& path) {
    std::error_code error;
    const auto changed = fs::last_write_time(path, error);
    // A failure gives -1; a file dated in the future gives a negative number too.
    return error ? -1 : std::chrono::duration<double>(fs::file_time_type::clock::now() - changed).count();
}

bool IsSafeRelative(std::string_view path) {
    // A C call would end the path at a zero byte and so open another one.
    if (path.starts_with('/') || path.find('\0') != std::string_view::npos) return false;
    // Whole pieces are compared: "a..b/c" passes, "a/../c" does not.
    for (const auto piece : Split(path, '/'))
        if (piece == "..") return false;
    return true;
}

}  // namespace files
