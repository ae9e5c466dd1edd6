// What the game hands over: shared pictures, records of levels, analytics.
#include "network/NGameNetwork.h"
#include "network/NHttpManager.h"
#include "runtime/NGameConfig.h"

// Reports false only when the server answers successfully with a text other than "1": a reply of
// "0" gives false, while a failed request or an empty reply counts as an existing picture. The
// name is escaped because it travels in the query.
void NGameNetwork::IsPictureExist(const std::string& picName, std::function<void(bool)> onResult) {
    const std::string url =
        NGameConfig::ShareServer + "/exists/" + NGameConfig::GameName + "?name=" + UrlEscaped(picName);
    NHttpManager::Get(url, "",
                      [onResult](bool ok, const std::string& text) { onResult(!ok || text.empty() || text == "1"); });
}

// The callback runs on success alone and may be empty. A failure is logged by NHttpManager and
// otherwise not reported, so a caller must not wait for the callback to learn that the upload has
// ended.
void NGameNetwork::UploadPicture(std::string picData, const std::string& picName, std::function<void()> callback) {
    NHttpManager::Upload(NGameConfig::ShareServer + "/upload/" + NGameConfig::GameName, picName, std::move(picData),
                         [callback](bool ok, const std::string&) {
                             if (ok && callback) callback();
                         });
}

void NGameNetwork::UploadM3Record(const std::string& filePath, Callback callback) {
    PostFile(NGameConfig::M3RecordTrackServer, filePath, std::move(callback));
}

void NGameNetwork::PostFile(const std::string& url, const std::string& filePath, Callback callback) {
    const auto request = WebRequest::PostFile(url, filePath, "application/gzip");
    // NHttpManager's Upload sets no limit; this path has its own.
    request->timeout = 30;
    request->Send([callback = std::move(callback)](WebRequest& answer) {
        const bool isGood = answer.IsGood();
        if (!isGood) LogError("PostBytes {0} err: {1} {2}", answer.address, answer.Error(), answer.Code());
        // Called without a test for empty, so callers must pass a callback. On failure the second
        // argument is the error, not the server's text.
        callback(isGood, isGood ? answer.Text() : answer.Error());
    });
}

// `maxSeqId` is not sent by itself. It is held with the request and comes back unchanged, so that
// the caller can match a reply to its batch, in whatever order replies arrive.
void NGameNetwork::SendInHouseBi(const JsonNode& biInfo, long long maxSeqId,
                                 std::function<void(bool, long long, const std::string&)> onResult) {
    MakeHTTPRequest(
        NGameConfig::BIServer, biInfo.Print(), true,
        [maxSeqId, onResult](bool ok, const std::string& reply) { onResult(ok, maxSeqId, reply); }, 10);
}
