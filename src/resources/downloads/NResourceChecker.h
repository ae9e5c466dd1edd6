#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Routine.h"
#include "resources/records/NResourceRecord.h"

class NResourceManagerEx;
struct NDownloadTask;

// Where the wanted version of a bundle is, or what this device has instead of it until it is downloaded.
ENUM(NCheckStatus, Unknown, NeedUpdateAdd, NeedUpdateReadOnlyChange, NeedUpdateReadWriteChange, StorageInReadOnly,
     StorageInReadWrite, Disuse)

// Compares what this device has with a list of bundles: notes in the manager's record from where each bundle is
// loaded, and gives the updater those that must be downloaded.
class NResourceChecker {
public:
    explicit NResourceChecker(NResourceManagerEx& manager);

    // With the lists that are here already. It takes a few frames.
    Routine InitCheckResourcesCo();
    // With the list of the content server, which is fetched until it comes whole.
    void CheckResources(unsigned remoteVersion);
    void Update(float realElapseSeconds);

    // Of the last comparison.
    int removedCount = 0;  // bundles in the cache that no list names any more
    int updateCount = 0;
    long long updateTotalLength = 0;  // bytes to download

private:
    using Record = std::optional<NResourceRecord>;
    void CompareLocal(Record stored, Record packaged, Record downloaded, Record last);
    void Compare(NResourceRecord target, const Record& packaged);
    NCheckStatus StatusOf(const NAssetBundleInfo& wanted, const Record& packaged) const;

    void DownloadList();
    void OnListRead(Record list, const Record& packaged);
    void RetryList();

    NResourceManagerEx& manager;
    int listDownload = -1;     // its serial id
    int retryListCount = 0;    // tries that have failed
    float retryListDelta = 0;  // seconds until the next one, while it is above 0
};
