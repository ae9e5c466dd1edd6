// Room for what is to come, and what can go.

#include "core/bus/NEventManager.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/ui/Text.h"
#include "engine/web/BundleCache.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/model/NEraseManager.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/NGameConfig.h"
#include "runtime/TextUtils.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"

// Storage --------------------------------------------------------------------------------------------------------

long long NResourceManagerEx::GetTotalUpdateSize() const { return 3 * updater->GetTotalUpdateSize(); }

// With 40,000,000 reported by the updater, GetTotalUpdateSize() gives 120,000,000, so 120,000 free
// kilobytes are enough and 119,999 are not.
bool NResourceManagerEx::CheckStorageEnoughSilently() {
    const bool isEnough = Device::FreeKilobytes() >= GetTotalUpdateSize() / 1000;
    // The exchange stores the new answer and gives back the old one, so listeners hear of a change
    // and not of each check.
    if (std::exchange(updater->isMemoryEnough, isEnough) != isEnough)
        NEventManager::Instance()->Send<BiResourceDownloadChange>();
    return isEnough;
}

static bool IsPlayerBusy() {
    bool isBusy = NIntroManager::Instance()->IsIntroRunning || NEraseManager::Instance().IsInM3() || IsStoryRunning();
    // Listeners answer through this callback. It refers to a local variable, so they must call it
    // during Send and not keep it. With |= a later "no" cannot undo an earlier "yes".
    const auto note = [&isBusy](bool isSo) { isBusy |= isSo; };
    NEventManager::Instance()->Send(IsPlayingAllFinishAnim::Create(note));
    const auto dialogs = NUIManager::Instance();
    return isBusy || dialogs->FindLoadingUI() || dialogs->FindDialogByName("Main_Monthly_Login_Dialog") ||
           dialogs->FindDialogByName("Main_Room_Photo_Dialog");
}

// A "yes" also takes the turn, for both kinds of hint, as they share one time. Ask it last, when
// the hint will surely follow. With 20 and a hint at second 100, second 120 is still refused and
// 121 passes.
bool NResourceManagerEx::MayHint(int secondsBetween) {
    const long long now = Clock::UpTimeMs() / 1000;
    if (_isShowingMemoryLack || now - _lastTimeHintMemoryLack <= secondsBetween) return false;
    _lastTimeHintMemoryLack = now;
    return true;
}

void NResourceManagerEx::CheckStorageEnoughWeakly() {
    // MayHint comes last, so that a busy player doesn't use up the turn.
    if (!CheckStorageEnoughSilently() && !IsPlayerBusy() && MayHint(20))
        GameUtils::Prompt("TID_CODE_NOT_ENOUGH_SPACE_TIPS_DESC");
}

void NResourceManagerEx::CheckStorageEnoughStrongly() {
    if (CheckStorageEnoughSilently() || !MayHint(2)) return;
    // Until the dialog's callback clears this, MayHint refuses weak and strong hints alike.
    _isShowingMemoryLack = true;
    const auto dialog = NCommonMessageDialog::Show(
        false, true, [](int) { Instance()._isShowingMemoryLack = false; }, true);
    NLocalizeLabel::SetText(dialog->titleLabel, "TID_UI_NOT_ENOUGH_SPACE_TITLE");
    NLocalizeLabel::SetText(dialog->messageLabel, "TID_CODE_NOT_ENOUGH_SPACE_DESC", GetTotalUpdateSize() / 1'000'000);
    NLocalizeLabel::SetText(dialog->buttonOneLabel, "TID_UI_RATING_B_BUTTON_2");
}

// The cache ------------------------------------------------------------------------------------------------------

Routine NResourceManagerEx::ClearOtherCachedVersionsBundle(int segmentLength, Progress progressCallBack) {
    std::vector<NAssetBundleName> names;  // downloads change the record meanwhile
    for (const auto& [name, info] : resourceRecord.Bundles()) names.push_back(name);
    for (size_t count = 1; count <= names.size(); ++count) {
        const NAssetBundleName& name = names[count - 1];
        // Looked up afresh for each name, as both records may have changed during the waits for a
        // frame.
        const auto used = std::as_const(resourceRecord).GetABInfo(name),
                   next = std::as_const(updateResourceRecord).GetABInfo(name);
        std::vector<std::string> kept;  // what is used, unless the package has it too, and what is to take its place
        if (used && !used->isStorageInReadOnly) kept.push_back(used->hash);
        // With A in use from the cache and B to come, both stay. With A in both records it is kept
        // once, or not at all if the package holds it.
        if (next && !(used && used->hash == next->hash)) kept.push_back(next->hash);
        const bool isDone = BundleCache::DeleteOthers(name.FullName(), kept);
        if (!isDone) LogWarning("NResourceManager ClearBundle name:{0} isSuccess:{1}", name.FullName(), isDone);
        // A length of 10 waits after the 10th, 20th and so on; 0 or less runs through without a
        // pause and keeps the division from having a zero.
        if (segmentLength > 0 && count % static_cast<size_t>(segmentLength) == 0) co_await NextFrame();
        if (progressCallBack) progressCallBack(static_cast<float>(count) / static_cast<float>(names.size()));
    }
}

void NResourceManagerEx::CheckClearAllBundleCache() {
    constexpr const char* key = "BUNDLE_FORMAT";
    const std::string last = Settings::GetText(key);
    if (last == Bundle::format) return;
    BundleCache::DeleteAll();
    Settings::Set(key, Bundle::format);
    Settings::Flush();
    // The saved records and lists tell of bundles that were just deleted, so they go too.
    // InitCheckResourcesCo calls this before it reads them.
    for (const char* file :
         {NGameConfig::RESOURCE_FILE, NGameConfig::RESOURCE_LIST_FILE, NGameConfig::RESOURCE_LIST_LAST_FILE}) {
        const std::string path = files::PersistentFolder() + "/" + file;
        if (!files::Exists(path)) continue;
        LogWarning("DelayDiff: delete resource {0}", path);
        files::Remove(path);
    }
}
