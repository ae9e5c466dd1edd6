/*
 * Keeps downloaded bundles as files named by their hash in a folder per bundle, and fetches
 * missing ones. A fetch goes from Begin through Ask and OnAnswer to Check, which compares the
 * content with the hash in the background and moves the part file to its final name; End then
 * records the result. Beside the final file there may be a part, from which a later fetch goes on,
 * and a note that the address had another bundle on a certain day.
 */
#include "engine/web/BundleCache.h"

#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Clock.h"
#include "engine/scene/Background.h"
#include "engine/web/WebRequest.h"

constexpr const char *partEnding = ".part", *otherEnding = ".other",
                     *wrongContent = "its content is not what its hash says";

static std::string Folder() { return files::PersistentFolder() + "/Bundles"; }

bool BundleCache::IsName(const std::string& name) {
    return !name.empty() && name != "." && files::IsSafeRelative(name) && name.find('/') == name.npos;
}

std::string BundleCache::File(const std::string& name, const std::string& hash) {
    // Exactly 32 digits in lower case; a hash in capitals is refused, and every caller then gets
    // "".
    const bool isHash = hash.size() == 32 && hash.find_first_not_of("0123456789abcdef") == hash.npos;
    return IsName(name) && isHash ? Folder() + "/" + name + "/" + hash : "";
}

bool BundleCache::Has(const std::string& name, const std::string& hash) {
    const std::string file = File(name, hash);
    return !file.empty() && files::Exists(file);
}

bool BundleCache::Delete(const std::string& name, const std::string& hash) {
    const std::string file = File(name, hash);
    return !file.empty() && files::Remove(file);
}

bool BundleCache::DeleteOthers(const std::string& name, const std::vector<std::string>& keptHashes) {
    if (!IsName(name)) return false;
    const std::string folder = Folder() + "/" + name + "/";
    bool isDone = true;
    // The name is cut at its first dot, so the part and the note of a kept hash stay as well. A
    // failed removal does not stop the others, but makes the result false.
    for (const std::string& file : files::List(folder))
        if (!Contains(keptHashes, file.substr(0, file.find('.')))) isDone &= files::Remove(folder + file);
    return isDone;
}

bool BundleCache::DeleteAll() { return files::Remove(Folder()); }

// Fetching -------------------------------------------------------------------------------------------------------

std::shared_ptr<BundleFetch> BundleFetch::Begin(const std::string& address, const std::string& name,
                                                const std::string& hash, long long length) {
    const std::shared_ptr<BundleFetch> fetch(new BundleFetch);
    fetch->address = address;
    fetch->hash = hash;
    fetch->length = length;
    fetch->file = BundleCache::File(name, hash);
    fetch->part = fetch->file + partEnding;
    fetch->other = fetch->file + otherEnding;
    // Both early ends are posted instead of called, so that IsDone is still false when Begin
    // returns. The empty name is tested first, since the paths made from it mean nothing.
    if (fetch->file.empty())
        Loop::Post([fetch, name] { fetch->End("\"" + name + "\" is no bundle with a hash"); });
    else if (fetch->IsHopeless())
        Loop::Post([fetch] { fetch->End("its address has another bundle"); });
    else
        fetch->Ask();
    return fetch;
}

void BundleFetch::Ask() {
    // The path up to its last slash is the folder of this bundle.
    files::MakeFolder(file.substr(0, file.rfind('/')));
    // An earlier fetch that was stopped may still check what it got, and move it into the cache at this moment.
    const long long start = files::Size(part);
    // Looked for after the part was measured: if the part was moved before its size was taken, the
    // finished file is found here.
    if (files::Exists(file)) return Loop::Post([self = shared_from_this()] { self->End(""); });
    request = WebRequest::Get(address);
    request->timeout = 1800;
    request->longestAnswer = 1ll << 32;
    request->SaveTo(part, start);
    request->Send([self = shared_from_this()](WebRequest& answer) { self->OnAnswer(answer); });
}

void BundleFetch::OnAnswer(WebRequest& answer) {
    constexpr int nothingBehind = 416;  // all of it had arrived before
    // After a 416 the part is checked too, but not as a whole answer, so a mismatch then leaves no
    // note against the address. Other failures keep the part, unless the file itself was the
    // trouble.
    if (answer.IsGood() || answer.Code() == nothingBehind) return Check(answer.IsGood());
    if (answer.HasFileError()) files::Remove(part);  // others need the room
    End(answer.Error());
}

// A server may put it right under the same address: tomorrow it is asked again.
std::string BundleFetch::AddressToday() const {
    // The division gives whole days: 172,800,005 ms is day 2. A note that ends in 2 no longer
    // matches on day 3, and the address is asked again.
    static constexpr long long day = 24 * 3600 * 1000;
    return address + " " + std::to_string(Clock::UtcMs() / day);
}

void BundleFetch::Check(bool isWhole) {
    // The background work gets copies of the fields; only the second function touches the fetch,
    // which it keeps alive.
    Background::Run(
        [file = file, part = part, hash = hash, length = length, other = other, today = AddressToday(),
         isWhole]() -> std::string {
            if (files::Exists(file)) return "";  // somebody else was quicker
            if (Md5OfFile(part) == hash)
                return files::Flush(part) && files::Move(part, file) ? "" : "it cannot be kept";
            // What was damaged on its way is as long as before, and what a network says instead of the server is no
            // bundle.
            const auto came = files::Map(part);
            const bool isBundle = came && came->View().starts_with(Bundle::format);
            // With a wanted length of 1000, a whole bundle of 1200 bytes leaves a note, while 1000
            // bytes with a wrong hash count as damage and leave none.
            if (isWhole && isBundle && static_cast<long long>(came->Size()) != length) files::Write(other, today);
            // Otherwise the next fetch would go on behind the wrong bytes.
            files::Remove(part);
            return wrongContent;
        },
        [self = shared_from_this()](const std::string& problem) {
            self->hasWrongContent = problem == wrongContent;
            self->End(problem);
        });
}

void BundleFetch::End(std::string problem) {
    // After Stop a check under way may still fill the cache, but its result is not recorded.
    if (isStopped) return;
    error = std::move(problem);
    isDone = true;
}

bool BundleFetch::IsHopeless() const { return files::Read(other) == AddressToday(); }

void BundleFetch::Stop() {
    isStopped = true;
    if (request) request->Dispose();
}

// A fetch that found its file in the cache has no request, and still gives 1.
float BundleFetch::Progress() const { return isDone && error.empty() ? 1 : request ? request->Progress() : 0; }
bool BundleFetch::HasArrived() const { return request && request->IsDone(); }
long long BundleFetch::ReceivedBytes() const { return request ? request->ReceivedBytes() : 0; }
