// The records and where bundles lie.

#include "resources/NOTAConfig.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"

NResourceManagerEx::NResourceManagerEx() = default;
NResourceManagerEx::~NResourceManagerEx() = default;

bool NResourceManagerEx::SaveResourceRecord() { return resourceRecord.Save(NGameConfig::RESOURCE_FILE); }

// Zero means that no version has been set, so the one from NOTAConfig answers until
// SetCurrentUpdatingVersion gives another.
int NResourceManagerEx::CurrentUpdatingVersion() const {
    return _currentUpdatingVer == 0 ? NOTAConfig::OTAVersion : _currentUpdatingVer;
}

Found<const NAssetBundleInfo> NResourceManagerEx::GetResourceInfoForAssetName(std::string_view assetName) const {
    // The order matters: an asset that both records list is answered from what this device has,
    // and the newer list is asked only for what the first one does not name.
    for (const NResourceRecord* record : {&resourceRecord, &updateResourceRecord})
        if (const auto bundle = record->GetAssetInfo(assetName)) return record->GetABInfo(*bundle);
    return {};
}

Found<const NAssetBundleInfo> NResourceManagerEx::GetABInfoForBundleName(const NAssetBundleName& bundleName) const {
    const auto info = resourceRecord.GetABInfo(bundleName);
    return info ? info : updateResourceRecord.GetABInfo(bundleName);
}
