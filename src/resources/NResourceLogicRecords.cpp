// What analytics hear of downloads.
#include "analytics/DownloadRecords.h"
#include "engine/device/Clock.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NDownloadManager.h"
#include "resources/downloads/NResourceUpdater.h"

static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }

// Bundle downloads report through ResourceUpdateChange and the remote list through
// DownloadRemoteListCallBack. Both end as an NGB_DownloadAssets record, and both pass their
// failures through IsNewsOfFailure.
void NResourceLogic::ListenForDownloads() {
    Listen<BiResourceDownloadChange>([this](const auto&) {
        if (Manager().diffInited) Send(NGB_Download_Res::Create("download_change"));
    });
    Manager().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& info, const std::string& error) { OnResourceUpdateChange(info, error); }));
    Manager().DownloadRemoteListCallBack.Add(
        Bind(this, [this](const NDownloadTask& task, int retryCount, const std::string& error) {
            OnDownloadRemoteList(task, retryCount, error);
        }));
}

// Thins out repeated failures. After each report the wait grows by a minute, so an error that
// never stops is reported at 0, 1, 3 and 6 minutes. A suppressed call changes nothing and so does
// not push the next report back. A success does not reset the count.
bool NResourceLogic::IsNewsOfFailure(const std::string& downloadName, const std::string& errMsg) {
    // The message is part of the key, so a bundle that fails for another reason is reported at
    // once.
    auto& [count, last] = _biDownloadAssetMap[downloadName + "\n" + errMsg];
    const long long now = Clock::UpTimeMs();
    if (count > 0 && now < last + count * 60'000) return false;
    ++count;
    last = now;
    return true;
}

void NResourceLogic::OnResourceUpdateChange(const NUpdateInfo& info, const std::string& errmsg) {
    const std::string bundle = info.name.FullName();
    const bool isDone = info.Status == NTaskStatus::Done;
    // IsNewsOfFailure counts what it is asked, so it may be asked only about a real error. Other
    // states are dropped before it.
    if (!isDone && (info.Status != NTaskStatus::Error || !IsNewsOfFailure(bundle, errmsg))) return;
    const NGB_DownloadAssets record{.result = isDone,
                                    .elapsedSeconds = info.ElapseSeconds(),
                                    .errorMessage = isDone ? "" : errmsg,
                                    .assetsName = bundle,
                                    .retryTimes = info.RetryCount,
                                    .reason = info.DownloadUri};
    if (isDone) {
        LogInfo("Bundle {0} Downloaded", bundle);
        Send(ResourceBundleDownloadDone::Create(bundle));
    }
    Send(record);
}

void NResourceLogic::OnDownloadRemoteList(const NDownloadTask& task, int retryCount, const std::string& errorMsg) {
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole address becomes the name.
    const std::string name = task.DownloadUri.substr(task.DownloadUri.rfind('/') + 1);
    // An empty message means success, which is reported each time.
    if (!errorMsg.empty() && !IsNewsOfFailure(name, errorMsg)) return;
    Send(NGB_DownloadAssets{.result = errorMsg.empty(),
                            .elapsedSeconds = task.ElapseSeconds(),
                            .errorMessage = errorMsg,
                            .assetsName = name,
                            .retryTimes = retryCount,
                            .reason = task.DownloadUri});
}
