/*
 * Decides when to ask for permission to track, leads the player through the question and tells the
 * outcome to whatever waited for it. A request starts in TryRvShow or OnTryPopDialog; Ask opens
 * the dialog and keeps the request in processIdfaData, OnAnswer leads on to the phone's question
 * or its settings, and ProcessAuthorizationState ends it through adCallBack or goOn. Most
 * decisions read a stored copy of the permission, so RefreshIdfaState has to run before anything
 * that follows from an answer.
 */
#include "ads/NAdIdfaLogic.h"

#include "ads/IdfaDialogs.h"
#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "analytics/StartRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "home/main/PopEvents.h"
#include "match3/model/NEraseManager.h"
#include "runtime/CheckUtils.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/ads/NAdIdfaData.h"

DESCRIBE(NAdIdfaLogic) {}

static constexpr const char *permission = "idfa_permission_state", *lastAsked = "interstitial_last_show_time",
                            *owesReward = "interstitial_request_access", *jumpedToSettings = "jump_setting_access";

// Reads the stored copy, which is as fresh as the last RefreshIdfaState; IsDecided and
// IsAuthorized ask the phone itself.
static bool HasAccess() { return Settings::GetInt(permission) == 1; }
static NAdIdfaData& Data() { return NGameRuntime::UserData()->ADIdfaData(); }
static bool IsDecided() {
    return MivoTrackingWrapper::GetTrackingAuthorizationStatus() != MivoTrackingWrapper::Status::NotDetermined;
}
static void Record(const char* step, bool result) {
    NEventManager::Instance()->Send(NGB_Ads_Privacy::Create(step, result));
}
static void OweReward() {
    // The debt is kept in Settings, so a later login can still settle it if the game ends before
    // the answer is dealt with.
    if (!Data().IsReceivedInterstitialReward()) Settings::Set(owesReward, 1);
}

bool NAdIdfaLogic::IsAuthorized() {
    return MivoTrackingWrapper::GetTrackingAuthorizationStatus() == Status::Authorized;
}

void NAdIdfaLogic::registerEvents() {
    Listen(&NAdIdfaLogic::OnTryPopDialog);
    Listen<LoginFinished>([this](const auto&) { CheckReceivedInterstitialReward(); });
    // The refresh comes first because the next call reports HasAccess. A jump still noted at this
    // point is left from a run that ended while the player was in the settings.
    RefreshIdfaState();
    CheckBiJumpSetting();
}

// The phone's question comes over the loading screen, which explains it and goes on.
void NAdIdfaLogic::AskAtStart() {
    if (!GameUtils::CheckIOSVersionForIDFA() || IsDecided()) return;
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainIdfaRequestDialog>("Main_Idfa_Request_Dialog", {}, true);
    // Without the dialog the phone isn't asked. This goes past RequestAuth, so the answer is
    // neither recorded nor stored here.
    if (dialog)
        MivoTrackingWrapper::RequestTrackingAuthorizationWithCompletionHandler(
            Bind(dialog.Get(), [dialog](Status) { dialog->OnClose(); }));
}

// --- When he is asked -----------------------------------------------------------------------------------------------

static bool CheckCommonState() {
    return GameUtils::CheckIOSVersionForIDFA() && NGameRuntime::Feature()->IsIdfaRequestOpen == 1 && !HasAccess();
}

static bool CheckRvRequest(RvType rvType) {
    const RvTypeBase& kind = NAdLogic::GetRvType(rvType);
    const auto row = kind.entry();
    // A limit of -1 turns the question off for this kind of video. With a limit of 2 it can come
    // once GetCurrentCount has reached 2.
    if (!CheckCommonState() || !row || row->IdfaRequestLimitRv == -1) return false;
    // Once his phone has asked, he is sent to its settings: not from within a level.
    const bool isInLevel = rvType == RvType::levelBooster || NEraseManager::Instance().IsInM3();
    return !(isInLevel && IsDecided()) && kind.GetCurrentCount() >= row->IdfaRequestLimitRv &&
           GameUtils::CheckRvAvailable(rvType, true);
}

void NAdIdfaLogic::TryRvShow(RvType rvType, std::function<void(bool)> callBack) {
    // Once Ask has opened its dialog, callBack waits for ProcessAuthorizationState. Where no
    // question is asked it gets true, so a missing dialog or logic doesn't hold up the video.
    const auto logic = NGameRuntime::GetLogic<NAdIdfaLogic>();
    // Under audit the phone's question comes without the game's own dialog before it, and the
    // video goes on whatever the answer.
    if (logic && NGameRuntime::Instance()->Audit())
        logic->RequestAuth([callBack](Status) { callBack(true); });
    else if (!logic || !CheckRvRequest(rvType) ||
             !logic->Ask({.type = RequestIdfaType::RewardVideo,
                          .row = NAdLogic::GetRvType(rvType).entry(),
                          .adCallBack = callBack}))
        callBack(true);
}

void NAdIdfaLogic::OnInterstitialClosed() {
    Data().UpdateInterstitialPlayNum();
    LastShowInterstitialTime = NTimeUtils::GetLocalStableTime();
}

// Right after an ad, when he has seen enough of them.
void NAdIdfaLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::idfa_request) return;
    const int now = NTimeUtils::GetLocalStableTime();
    if (!NGameRuntime::Instance()->Audit()) {
        CheckReceivedInterstitialReward();
        // After an ad that closed at 1000 he can be asked until 1010. A stored time below 1 means
        // that he hasn't been asked yet, so no gap is required.
        const bool isDue = CheckCommonState() && now - LastShowInterstitialTime <= POP_DIALOG_INTERVAL &&
                           Data().IsInterstitialPlayNumEnough() &&
                           (Settings::GetInt(lastAsked) < 1 ||
                            now - Settings::GetInt(lastAsked) >= NGameRuntime::GameConfig()->IdfaRequestIvCd);
        // trigger is copied because goOn runs only after the player's answer, when this event is
        // long over. Until then the queue is held.
        if (isDue && Ask({.type = RequestIdfaType::Interstitial, .goOn = [go = event.trigger] { go({}); }})) {
            Settings::Set(lastAsked, now);
            return event.holdQuene();
        }
    }
    event.trigger({});
}

// --- The question ---------------------------------------------------------------------------------------------------

bool NAdIdfaLogic::Ask(ProcessIdfaData request) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainIdfaDialog>("Main_Idfa_Dialog");
    if (!dialog) return false;
    // Reads type and row before the request is moved away below.
    dialog->Init(request.type, request.row, Bind(this, [this](bool isHandle) { OnAnswer(isHandle); }));
    processIdfaData = std::move(request);
    Record("pop_game", false);
    return true;
}

// Either his phone asks him now, or it has done so before: then only its settings can change the answer.
void NAdIdfaLogic::OnAnswer(bool isHandle) {
    if (!processIdfaData) return;
    // A refusal ends the request too: the video or the queue behind it must go on.
    if (!isHandle) return ProcessAuthorizationState();
    const auto ui = NUIManager::Instance();
    if (IsDecided()) {
        Record("pop_funnel", false);
        const auto guide = ui->PushDialog<NMainIdfaGuideDialog>("Main_Idfa_Guide_Dialog");
        // If the guide can't open, the request is settled with the permission as it stands instead
        // of waiting for ever.
        if (!guide) return ProcessAuthorizationState();
        return guide->Init(Bind(this, [this](bool goesThere) {
            if (goesThere) return OpenSettings();
            Record("funnel_cancel", false);
            ProcessAuthorizationState();
        }));
    }
    // Owed before the phone asks, because ProcessAuthorizationState looks for the debt once the
    // answer is in.
    if (processIdfaData->type == RequestIdfaType::Interstitial) OweReward();
    Record("pop_system", false);
    const auto explains = ui->PushDialog<NMainIdfaRequestDialog>("Main_Idfa_Request_Dialog", {}, true);
    RequestAuth(Bind(this, [this, explains](Status) {
        if (explains) explains->OnClose();
        ProcessAuthorizationState();
    }));
}

void NAdIdfaLogic::OpenSettings() {
    // The request stays in processIdfaData until he comes back; by this flag OnPause knows that it
    // has to finish it.
    processIdfaData->IsJumpSetting = true;
    if (processIdfaData->type == RequestIdfaType::Interstitial) OweReward();
    Settings::Set(jumpedToSettings, 1);
    // With this reason set, NAdLogic::OnPause doesn't treat his way back from the settings as an
    // ordinary return.
    NAdLogic::ms_PauseReason = NAdLogic::LEAVING_APPLICATION_REASON::SETTING_NOTIFICATION;
    if (const auto& open = MivoTrackingWrapper::question.openSettings) open();
}

void NAdIdfaLogic::RequestAuth(const std::function<void(Status)>& callBack) {
    MivoTrackingWrapper::RequestTrackingAuthorizationWithCompletionHandler(Bind(this, [this, callBack](Status status) {
        // Has to come before callBack, which may read the new permission through HasAccess.
        RefreshIdfaState();
        const bool isAuthorized = status == Status::Authorized;
        Record(isAuthorized ? "system_agree" : "system_cancel", isAuthorized);
        callBack(status);
    }));
}

// --- What follows from it -------------------------------------------------------------------------------------------

void NAdIdfaLogic::ProcessAuthorizationState() {
    // Taken out first, so that the callbacks below may start another request and a second call
    // finds nothing to do.
    const auto request = std::exchange(processIdfaData, {});
    if (!request) return;
    // In mode 0 the video comes even after a refusal. In other modes, or without a row, it needs
    // the permission.
    if (request->type == RequestIdfaType::RewardVideo)
        return request->adCallBack(HasAccess() || (request->row && request->row->IdfaRequestRvMode == 0));
    CheckReceivedInterstitialReward();
    request->goOn();
}

void NAdIdfaLogic::OnPause(bool isPaused) {
    if (isPaused) return;
    RefreshIdfaState();
    // A request that waits for the phone's own question is left alone here; the callback given to
    // RequestAuth ends it.
    if (!processIdfaData || !processIdfaData->IsJumpSetting) return;
    ProcessAuthorizationState();
    CheckBiJumpSetting();
}

void NAdIdfaLogic::RefreshIdfaState() {
    // The old copy is saved before it is overwritten. A stored 0 followed by consent gives false
    // here and true from HasAccess, the pair for which the reward is paid; a further refresh would
    // turn it into true and true.
    isLastAccess = HasAccess();
    Settings::Set(permission, IsAuthorized() ? 1 : 0);
}

void NAdIdfaLogic::CheckBiJumpSetting() {
    if (Settings::GetInt(jumpedToSettings) == 1) Record("funnel_again", HasAccess());
    // Removed after the report, so that each jump is reported once.
    Settings::Delete(jumpedToSettings);
}

// Once for each player, when he has just agreed.
void NAdIdfaLogic::CheckReceivedInterstitialReward() const {
    if (Settings::GetInt(owesReward) != 1) return;
    if (!Data().IsReceivedInterstitialReward()) {
        // The debt stays in Settings on this way out, so consent given later can still earn the
        // reward.
        if (isLastAccess || !HasAccess() || NGameRuntime::Instance()->Audit()) return;
        const auto config = NGameRuntime::GameConfig();
        // Marked as received before it is paid, and the debt is deleted below, so the next check
        // pays nothing.
        Data().SetIsReceivedInterstitialReward(true);
        Wallet::Add(config->IdfaRequestIvRewardId, config->IdfaRequestIvRewardNum, "idfa_no_ads");
    }
    Settings::Delete(owesReward);
}
