#include "userdata/LocalSave.h"

#include "core/records/EncryptorDecryptor.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "runtime/NGameConfig.h"
#include "userdata/NUserData.h"

static constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

std::string LocalSave::Encode(const JsonNode& document) {
    return EncryptorDecryptor::EncryptDecrypt(document.Print()).insert(0, byteOrderMark);
}

JsonNode LocalSave::Decode(std::string_view content) {
    if (content.starts_with(byteOrderMark)) content.remove_prefix(byteOrderMark.size());
    JsonNode document = JsonNode::Parse(EncryptorDecryptor::EncryptDecrypt(std::string(content)));
    if (NUserData::IsCompleteJson(document)) return document;
    LogError("Maybe got an older data?");  // those were plain text
    document = JsonNode::Parse(content);
    if (!NUserData::IsCompleteJson(document)) return {};
    LogError("Older data decrypted.");
    return document;
}

// No name but that of the save itself may begin with "userData": the search for saves of other devices goes by it.
LocalSave::LocalSave(std::string_view clientId)
    : file(NGameConfig::GetLocalDataFile(clientId)),
      lastGood(Format("{0}/lastGoodSave{1}", files::PersistentFolder(), clientId)) {}

bool LocalSave::Write(const JsonNode& document, bool isFlushed) const {
    if (files::PersistentFolder().empty()) return true;  // as in most tests: nothing outlives the run
    const std::string content = Encode(document);
    if (!files::Write(file, content, isFlushed)) return false;
    return !isFlushed || files::Write(lastGood, content, true);  // never newer than the file, which comes first
}

// What cannot be used at all is moved, which works with a full disk too.
static void KeepAside(const std::string& path, const char* reason,
                      bool (&put)(const std::string&, const std::string&)) {
    const std::string aside = Format("{0}/damaged_{1}_{2}", files::PersistentFolder(), path.substr(path.rfind('/') + 1),
                                     NTimeUtils::GetUTCTimeStamp());
    LogError("Load local userdata error: user data {0}; {1} is kept as {2}", reason, path, aside);
    put(path, aside);
}

static bool IsForeign(const JsonNode& document) {
    const std::string& environment = document["_dataEnv"].Text();
    return NGameConfig::BuildEnv != NGameConfig::BUILD_ENV_UNSET && !environment.empty() &&
           environment != NGameConfig::BuildEnv;
}

// This client shows it as far as it can, and never writes it.
static bool IsOfNewerClient(const JsonNode& document) {
    int version = 0;
    return ParseLooseNumber(document["_minSupportVersion"].Text(), version) && version > NGameConfig::NativeVersion;
}

LocalSave::Found LocalSave::Read() const {
    if (files::PersistentFolder().empty()) return {};
    JsonNode partial;
    for (const std::string& path : {file, lastGood}) {
        const auto content = files::Read(path);
        if (!content && !files::Exists(path)) continue;
        JsonNode document = content ? Decode(*content) : JsonNode();
        if (!document) {
            KeepAside(path, "is uncompleted", files::Move);
        } else if (IsForeign(document)) {
            KeepAside(path, "belongs to another environment", files::Move);
        } else if (!IsOfNewerClient(document) && !NUserData::CanReadAll(document)) {
            KeepAside(path, "can only be read in part", files::Copy);  // a kill before the next save must not lose it
            if (!partial) partial = std::move(document);
        } else {
            const bool isNewest = path == file;
            const std::string& other = isNewest ? lastGood : file;  // whose name may be needed to find the device's id
            if (files::Read(other) != content) files::Write(other, *content, true);
            return {std::move(document), isNewest};
        }
    }
    if (partial) partial.Set("_versionMap", JsonNode::Object());  // a whole copy of the server is better
    return {std::move(partial), false};
}
