/*
 * Works out where the festivals stand, compares that with what was announced last, and sends
 * events for the difference. Update is the centre: a repeating timer, the log-in, a change of
 * level and ForceInitFesInfo all lead to it, and _standing keeps its last result. A change that
 * concerns the player also goes on to Load, which opens the festival's files through Preload and
 * answers whoever waits for them. The listeners for pop-ups and rooms are registered here too and
 * use the same Load.
 */
#include "events/festival/NFestivalLogic.h"

#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/festival/NFestivalHelper.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"

using Helper = NFestivalHelper;

DESCRIBE(NFestivalLogic) {}

void NFestivalLogic::registerEvents() {
    Listen<LoginFinished>([this](const auto&) {
        Update();
        RefreshExpiredFestivalInfos();
    });
    Listen<ForceInitFesInfo>([this](const auto&) { Update(); });
    Listen<UserDataProps::Level>([this](const auto&) { Update(); });
    Listen<IsFestivalPrenoticing>([this](const auto& event) { event.callback(_standing.IsAnnounced()); });
    ListenForFiles();
    ListenForPopUps();
    ListenForRooms();
    NTimerManager::Repeat(*this, 1, [this] { Update(); });
    Update();
}

// --- Its state ------------------------------------------------------------------------------------------------------

// Bought days go on when their offer is over.
NFestivalLogic::Standing NFestivalLogic::Current() {
    // The first case that fits wins: a running festival, then an announced one, then bought days.
    // With days left from one festival while the next is announced, the state is PreNotice and
    // isLonger depends on the overtime check alone.
    Standing standing;
    const bool isOnline = NGameRuntime::Instance()->HasLoggedIn();
    standing.isLonger = Helper::IsDuringFestivalOvertime();
    if (standing.festivalId = Helper::CurrentRunningFestival(); !standing.festivalId.empty()) {
        standing.state = standing.isLonger ? NFestivalState::Overtime
                         : isOnline        ? NFestivalState::Running
                                           : NFestivalState::LocalRunning;
    } else if (standing.festivalId = Helper::AnnouncedFestival(); !standing.festivalId.empty()) {
        standing.state = isOnline ? NFestivalState::PreNotice : NFestivalState::LocalPreNotice;
    } else if (Helper::FestivalOverTimePackCountdown() > 0) {
        standing.festivalId = Helper::LatestFestival();
        standing.state = NFestivalState::Overtime;
    }
    const auto festival = NTableManager::GetFestivalByID(standing.festivalId);
    // Without a row for the festival this stays false, and Update then doesn't open any files.
    standing.isForPlayer = festival && NGameRuntime::UserData()->GetLevel() >= festival->Level;
    return standing;
}

// Tells only changes: at each, the main screen arranges its buttons anew.
void NFestivalLogic::Update() {
    Standing now = Current();
    // This comes before the comparison, so it is repeated at each Update while the state is
    // Running. BelongToRecord can bear that, as it writes only where the stored id differs.
    if (now.state == NFestivalState::Running) BelongToRecord(now.festivalId);
    // All four fields are compared. Reaching the festival's level changes only isForPlayer, yet it
    // goes on from here: the same state is told again and the files are opened.
    if (now == _standing) return;
    // The new standing is stored before anything is sent, so a listener that asks
    // IsFestivalPrenoticing meanwhile gets the new answer.
    const Standing last = std::exchange(_standing, std::move(now));
    if (NGameRuntime::Instance()->HasLoggedIn()) {
        RefreshExpiredFestivalInfos();
        Helper::RememberForNextStart();
    }
    LogInfo("festival {0}: {1}", _standing.festivalId, ToText(_standing.state));
    const bool isSame = last.festivalId == _standing.festivalId;
    // From LocalRunning to Running of the same festival nothing ends. From Running to Overtime it
    // does, and again when Overtime is left, so FestivalEnd can come twice for one festival.
    const bool hasEnded = (last.IsRunning() && !(isSame && _standing.IsRunning())) ||
                          (last.state == NFestivalState::Overtime && _standing.state != NFestivalState::Overtime);
    // When no festival stands any more its id is empty, so the last id is sent with the new state
    // and listeners know whom it concerns.
    const Standing told = _standing.festivalId.empty() ? Standing{last.festivalId, _standing.state} : _standing;
    Send(FestivalStateUpdated::Create(told.festivalId, told.state));
    if (hasEnded) Send(FestivalEnd::Create(last.festivalId));
    if (_standing.isForPlayer) Load({}, false);
    // Only a festival that was announced before counts as starting. A game opened in the middle of
    // one goes from an empty standing to Running and sends no FestivalStart.
    if (last.IsAnnounced() && isSame && _standing.IsRunning()) Send(FestivalStart::Create(_standing.festivalId));
}

// Its levels and currency are counted anew. Not before the log-in: the save may be older than that of another device.
void NFestivalLogic::BelongToRecord(const std::string& festivalId) {
    NUserData& user = *NGameRuntime::UserData();
    // The festival data and the user's stats each keep an id of their own and are tested apart, so
    // one can be renewed while the other stays.
    if (user.festivalData().festivalId() != festivalId) {
        user.festivalData().ClearCurrency();
        user.festivalData().SetFestivalId(festivalId);
    }
    if (user.lastFestivalID() != festivalId) user.InitFestivalUserStats(festivalId);
}

void NFestivalLogic::RefreshExpiredFestivalInfos() {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (Helper::GetFestivalEndTime(festival.Id) <= now)
            Settings::Set(Helper::GetFestivalExpiredKey(festival.Id), 1);
}

// --- Its files ------------------------------------------------------------------------------------------------------

void NFestivalLogic::ListenForFiles() {
    Listen<LoadFesivalResAndDo>([this](const auto& event) { Load(event.callback, event.showWaiting); });
    Listen<ResourceManagerExInitForceDiffed>([this](const auto&) {
        if (!Helper::GetRecentFestivalIdThatNeedResource().empty()) Preload({});
    });
    // A new version takes the place of the one that is open.
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& info, const std::string&) {
            const std::string bundle = info.name.FullName();
            // The bundle of a festival bears the festival's id as its full name. Updates of other
            // bundles, and those not yet done, are passed over.
            if (info.Status != NTaskStatus::Done || bundle != Helper::GetRecentFestivalIdThatNeedResource()) return;
            // The open bundle has to go first, with the new one loaded after it; success is
            // announced only when that has come.
            NResourceManagerEx::Instance().UnloadAsset(bundle, true);
            NLoadAssetCallbacks callbacks;
            callbacks.success = Bind(this, [this](const auto&, float) { Send<FestivalResLoadSuccess>(); });
            callbacks.failure = [](const auto&, auto, const auto&) { LogError("Festival Res load Failed"); };
            NResourceManagerEx::Instance().LoadBundle(info.name, callbacks);
        }));
}

// Answers at once with true if no festival needs files or they are open already, and with false if
// they aren't downloaded. Otherwise it answers true after Preload, so a caller must be ready for
// its callback both before and after Load returns. The waiting dialog appears only in that last
// case.
void NFestivalLogic::Load(const std::function<void(bool isLoaded)>& callback, bool showWaiting) {
    // The callback is copied, since the caller's reference may be gone when the preload comes
    // back.
    const auto answer = [callback](bool isLoaded) {
        if (callback) callback(isLoaded);
    };
    if (Helper::GetRecentFestivalIdThatNeedResource().empty()) return answer(true);
    if (!Helper::IsResourceDownloaded()) return answer(false);
    if (Helper::IsResourceLoaded()) return answer(true);
    if (showWaiting) NMainWaitingDialog::ShowWaiting();
    Preload([answer, showWaiting] {
        if (showWaiting) NMainWaitingDialog::HideWaiting();
        answer(true);
    });
}

void NFestivalLogic::Preload(std::function<void()> callback) {
    const std::string festival = Helper::GetRecentFestivalIdThatNeedResource();
    // The festival's own files are opened together with those of characters and avatars, and with
    // its house if the tables have one for it.
    std::vector<std::string> bundles{festival, NGameConfig::CHARACTER_BUNDLE_NAME, NGameConfig::AVATAR_BUNDLE_NAME};
    if (const auto house = NGameTableTools::GetFestivalHouse(festival))
        bundles.push_back(NResourceManager::HouseBundle(house->Id));
    // The caller's callback runs before the event, so Load has taken away its waiting dialog when
    // listeners hear of the success.
    const auto done = [this, callback = std::move(callback)] {
        if (callback) callback();
        if (Helper::IsResourceLoaded()) Send<FestivalResLoadSuccess>();
    };
    NResourceManagerEx::Instance().PreloadResourcesForAssetNames(bundles, Bind(this, done));
}
