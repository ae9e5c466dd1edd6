// What a season pops up at home: its offer, its news, and at its end all that the player has not fetched.
#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "home/main/NPopDialogLogic.h"
#include "home/main/PopEvents.h"
#include "match3/levels/NEraseMapController.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"

using Helper = NBattlePassHelper;

static NBattlePassData& Data() { return Helper::EventData(); }

void NBattlePassLogic::ListenForPopUps() {
    Listen<LoginFinished>([this](const auto&) {
        // Done once for a record. Until then SettleLastSeason announces no end of a season, unless
        // rewards are owed.
        if (Data().isFirstCheckFinished()) return;
        RefreshState();
        Data().SetIsFirstCheckFinished(true);
        if (!Helper::IsActivityOpen()) Data().SetIsFinished(true);  // nobody waits for the end of that one
    });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        const bool isAfterStars = event.condition == PopCondition::logged_in ||
                                  event.condition == PopCondition::m3_pass || event.condition == PopCondition::m3_fail;
        if (!isAfterStars) return;
        if (event.isEnter) {
            // Set on entering and cleared by ShowNews if that opens the pass in between. What is
            // left of it on exit therefore tells that the new level has not been shown.
            _willPop = Helper::IsActivityOpen() && Data().isReachNewLevel();
        } else if (_willPop) {  // the pass didn't open by itself: its button tells
            // NotifyHaveReward compares with this level, so it must be raised first. With level 5
            // reached, 3 seen and 4 the first unclaimed one, the mark would stay off; with 5
            // stored it lights.
            Data().SetUnlockRewardLevel(Helper::GetLevelByScore(Data().score()));
            NotifyHaveReward();
        }
    });
    Listen<TryPopDialog>([this](const auto& event) {
        if (event.eventType == PopEvent::battlepass_detail) OnDetailPopUp(event);
    });
}

// Each path has to answer the trigger or leave that to SettleLastSeason, which returns true when
// it takes it over. The old season comes before the offer, because opening the next one changes
// the record from which the old rewards are read.
void NBattlePassLogic::OnDetailPopUp(const TryPopDialog& event) {
    if (NEraseMapController::Current()) return event.trigger({});
    RefreshState();
    if (!Helper::IsActivityOpen() && SettleLastSeason(event)) return;
    if (NPopDialogLogic::HasSeenEnough()) return event.trigger({});
    const auto offer = Helper::IsActivityOpen() ? nullptr : OfferSeason();
    event.trigger(offer ? offer : ShowNews());
}

// The end of a season -----------------------------------------------------------------------------------------------

bool NBattlePassLogic::SettleLastSeason(const TryPopDialog& event) {
    const int running = NActivityHelper::GetRunningActivitiesWithTag(Helper::ActivityTag);
    // Over means that the record names a season and the calendar runs another or none. With 7 in
    // the record, a running 7 is not over, while a running 8 or the -1 for none is.
    const bool isOver =
        Data().id() > 0 && !(running != -1 && NActivityHelper::GetLoopActivityUniqueId(running) == Data().id());
    // Before login and before the calendar is ready, finding nothing running proves nothing, so
    // the season is not settled yet.
    if (!isOver || !NGameRuntime::Instance()->HasLoggedIn() || !NEventHelper::IsActivityAndCalenderInit()) return false;
    const bool isOwed = Helper::HasRewardNotClaimed();
    // Owed rewards are paid whatever the flags say. Without any, the farewell is shown only if it
    // has not been marked as done.
    if (!isOwed && (Data().isFinished() || !Data().isFirstCheckFinished())) return false;
    Data().SetIsFinished(true);
    // The answer comes later, after dialogs have closed or a bundle has loaded, so the queue must
    // be held before either path starts.
    event.holdQuene();
    isOwed ? ClaimAllReward(event.trigger) : ShowFinishedDialog(event.trigger);
    return true;
}

void NBattlePassLogic::ClaimAllReward(const Answer& answer) {
    const int pass = Data().battlePassId(), reached = Helper::GetLevelByScore(Data().score());
    std::vector<int> chests;
    // Level 0 and the reached level both count. With level 2 reached, six rewards are looked at:
    // free and paid for 0, 1 and 2.
    for (int level = 0; level <= reached; ++level)
        for (const bool isFree : {true, false}) {
            const auto step = Helper::GetBattlePassLevelEntry(pass, level);
            if (!step || !Helper::CanClaim(level, isFree)) continue;
            if (const int chest = Helper::GetChestId(step, isFree); chest > 0) chests.push_back(chest);
            // Marked even if the step has no chest, so that it is not found unclaimed again.
            Data().ClaimReward(level, isFree);
        }
    // One grant for all chests gives a single list, and so a single dialog however many levels
    // were missed.
    auto rewards = NChestUtils::GrantChest(chests, "battle_pass");
    NotifyHaveReward();

    // Until the last dialog has closed nothing of home comes between.
    const auto ui = NUIManager::Instance();
    const auto guard = ui->PushDialog("Common_Empty_Dialog");
    const auto goOn = [this, guard, answer] {
        // The guard may already be gone by now, so it is popped only while it is still showing.
        if (guard && NUIManager::Instance()->IsDialogShow(guard)) NUIManager::Instance()->PopDialog(guard);
        ShowFinishedDialog(answer);
    };
    const auto event = Helper::GetBattlePassEvtEntry();
    const std::string title = GameUtils::Localization("TID_CODE_BATTLE_PASS_MISS_REWARD_TITLE",
                                                      event ? GameUtils::Localization(event->Title) : "");
    const auto dialog = NMainRewardCommonDialog::Show(std::move(rewards), title, "", "chest_purple");
    // Without a dialog no closing event would come, and the guard and the held queue would stay.
    // So it goes on directly.
    if (!dialog) return goOn();
    dialog->ClosedEvent.Add(Bind(this, [this, goOn] { BehaviourExt::Delay(*this, 1.2f, goOn); }));
}

// Only this needs the art of the season that is over. Then the next one is offered, if it has begun; at once to a
// player who has seen enough by now.
void NBattlePassLogic::ShowFinishedDialog(const Answer& answer) {
    // Read before OfferSeason is tried, since that can put the next season into the record.
    const auto event = Helper::GetBattlePassEvtEntry();
    // If the player has seen enough but nothing can be offered, the farewell is shown after all,
    // and the offer is tried again when it closes.
    const auto next = NPopDialogLogic::HasSeenEnough() || !event ? OfferSeason() : nullptr;
    if (next || !event) return answer(next);
    const std::function<void()> goOn = Bind(this, [this, answer] { answer(OfferSeason()); });
    const std::string bundle = event->ResName;
    const auto show = [bundle, goOn] {
        const auto dialog = NUIManager::Instance()->PushDialog("Main_Battle_Pass_Finish_Dialog", {}, false, bundle);
        if (!dialog) return goOn();
        dialog->ClosedEvent.Add(goOn);
    };
    // Art that is already there is shown at once, otherwise the bundle is loaded first. If loading
    // fails, the empty answer lets the queue go on without farewell or offer.
    if (HasArrived(NResourceManagerEx::CheckAssetLatestStatus(bundle))) return show();
    NLoadAssetCallbacks callbacks;
    callbacks.success = Bind(this, [show](const auto&, float) { show(); });
    callbacks.failure = Bind(this, [answer](const auto&, auto, const auto&) { answer({}); });
    NResourceManagerEx::Instance().LoadBundle(bundle, callbacks);
}

// The next one -----------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NBattlePassLogic::OfferSeason() {
    const auto event = NTableManager::GetEventByID(NActivityHelper::GetRunningActivitiesWithTag(Helper::ActivityTag));
    if (!event || Helper::IsNeedDownloadResource(event->ResName)) return {};
    // CheckState needs this permission to open the season. It is taken back below if none opened,
    // so that a later check doesn't open one without its offer.
    Data().SetCanOpenBattlePass(true);
    CheckState();
    if (!Helper::IsActivityOpen()) {
        Data().SetCanOpenBattlePass(false);
        return {};
    }
    Data().SetAlreadyShowStartDialog(true);
    return NUIManager::Instance()->PushDialogIfNotExist("Main_Battle_Pass_Start_Dialog", event->ResName);
}

Ref<NGameDialogBase> NBattlePassLogic::ShowNews() {
    if (!Helper::IsActivityOpen() || !(Data().isReachNewLevel() || Data().HasTaskCompletedOrNewTask())) return {};
    const auto event = Helper::GetBattlePassEvtEntry();
    if (!event || Helper::IsNeedDownloadResource(event->ResName)) return {};
    // Tells the exit handler that the news was shown, so it doesn't raise the unlocked level
    // itself. The unlock animation does that when it is done.
    _willPop = false;
    // Cleared so that the same level is not news a second time.
    Data().SetIsReachNewLevel(false);
    return Helper::ShowBattleBassMainDialog(event->ResName);
}
