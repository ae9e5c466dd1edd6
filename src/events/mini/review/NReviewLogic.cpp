/*
 * Gets the player's figures for the review event from the server and keeps the event from opening
 * until they are in the save. Login and activity updates both lead to TryRequestReviewData; the
 * reply goes to OnFigures, which stores the figures and refreshes the event state. From then on
 * NShowReviewDialog or a pop-up request can open the dialog, and both paths check first that the
 * event runs and the figures are there.
 */
#include "events/mini/review/NReviewLogic.h"

#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "home/main/PopEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameConfig.h"
#include "userdata/NUserData.h"

DESCRIBE(NReviewLogic) {}

Found<NReviewData> NReviewLogic::EventData() const { return InSave(&NUserData::ReviewData); }

void NReviewLogic::Init() {
    Listen<LoginFinished>([this](const auto&) { TryRequestReviewData(); });
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == ActivityTag()) TryRequestReviewData();
    });
    Listen<ReviewEvents::NShowReviewDialog>([this](const auto&) {
        if (IsEventRunning() && EventData()->RemoteDataReady()) OnTryShowReviewDialog();
    });
    Listen(&NReviewLogic::OnTryPopDialog);
}

bool NReviewLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    return !EventData()->RemoteDataReady() || NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

void NReviewLogic::BeginSample() {
    NBaseEventLogic::BeginSample();
    UserAchievement figures;
    figures.first_date = "2026-02-14 09:30:00";
    figures.coin_gain = 48'250;
    figures.booster_fuse = 317;
    EventData()->InitRemoteData(figures);
}

// The player's figures -----------------------------------------------------------------------------------------------

bool NReviewLogic::IsWanted() const { return NActivityHelper::IsActivityRunning(ActivityTag()); }

// Those of a run that has never opened would stand in the next year's book.
void NReviewLogic::TryRequestReviewData() {
    // Before the activities and the calendar are loaded, "not running" proves nothing, so the save
    // is left alone then, and also while the event is still open.
    if (!IsWanted() && NEventHelper::IsActivityAndCalenderInit() && !IsEventRunning()) EventData()->ClearData();
    if (!IsWanted() || _requestSending || EventData()->RemoteDataReady()) return;
    // Set before the call: a reply that came at once would otherwise leave the flag stuck at true.
    _requestSending = true;
    NGameNetwork::Instance()->RequestReviewData(
        {.project = NGameConfig::GameNameForIAP, .user_id = NGameRuntime::UserData()->GetUserId()},
        Bind(this, [this](bool isAnswered, const auto& reply) { OnFigures(isAnswered, reply); }));
}

void NReviewLogic::OnFigures(bool isAnswered, const GetUserStatisticsReply& reply) {
    // Cleared ahead of the returns below, or the retry would stop at this flag.
    _requestSending = false;
    if (!IsWanted()) return;
    const auto& figures = reply.user_achievement;
    const bool isUnknown = !figures && reply.err_code == "MongoError";  // then the device tells what it knows
    if (isAnswered && (figures || isUnknown)) {
        // A player the server does not know gets a default record, with coin_gain 0 and
        // booster_fuse 0, before the local figures are asked for.
        EventData()->InitRemoteData(figures.value_or(UserAchievement()));
        EventData()->GetLocalIfNeeded();
        return RefreshEventState();
    }
    // An answer with neither figures nor an error code is not retried here; the next login or
    // activity update asks again.
    if (isAnswered && reply.err_code.empty()) return;
    LogError("[NReviewLogic] TryRequestReviewData failed error:{0}", reply.err_code);
    BehaviourExt::Delay(*this, 5, [this] { TryRequestReviewData(); });
}

// The book -----------------------------------------------------------------------------------------------------------

// By itself once in each run.
void NReviewLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::user_review_start) return;
    const std::string key = Format("Review_Pop_Key_{0}", EventData()->UniqueId());
    const bool isDue = IsEventRunning() && EventData()->RemoteDataReady() && Settings::GetInt(key) == 0;
    // Noted before the dialog is pushed, under a key with the run's id, so the next run can pop up
    // again.
    if (isDue) Settings::Set(key, 1);
    event.trigger(isDue ? OnTryShowReviewDialog() : nullptr);
}

Ref<NGameDialogBase> NReviewLogic::OnTryShowReviewDialog() const { return PushDialog("Main_Review_Dialog"); }
