/*
 * Steers the event of the explored map: it opens and closes its runs, gives back energy over time,
 * leads to the map and decides when its dialogs appear. Init ties these parts to the event bus. On
 * EnterMap the way goes through the covered screen to ShowMap, which loads the bundle before it
 * pushes the dialog, and ends with EventMapExploreScreenFadeOut. A run that has ended keeps its
 * settlement id until its end is shown, and that id holds back the opening of the next run.
 */
#include "events/explore/map/NMapExploreEventLogic.h"

#include "analytics/EconomyRecords.h"
#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "events/explore/map/NMainMapExploreDialog.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/NIntroManager.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/explore/NMapExploreScoreData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMapExploreEventLogic) {}

using Helper = NMapExploreEventHelper;

static NMapExploreData& Way() { return NGameRuntime::UserData()->MapExploreData(); }

std::string NMapExploreEventLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_MAPEXPLORE; }
Found<NMapExploreEventData> NMapExploreEventLogic::EventData() const { return InSave(&NUserData::MapExploreEventData); }
// The data is checked first, since the helper reads the save without a check of its own.
bool NMapExploreEventLogic::IsEventRunning() const { return EventData() && Helper::IsEventRunning(); }

// Its end was not shown yet.
bool NMapExploreEventLogic::IsEventSettling() const {
    const auto data = EventData();
    return data && data->SettlementId() > 0 && (data->State() == EventState::Close || data->ExploreFinished());
}

void NMapExploreEventLogic::Init() {
    NEraseStepHelper::Register(this);
    // Opening needs the bundle of the event as well as that of the map, and either may arrive
    // last, so both lead to a refresh.
    Listen<ResourceBundleDownloadDone>([this](const auto& event) {
        const auto row = EventRow();
        const auto map = Helper::Config();
        if ((row && event.bundleName == row->ResName) || (map && event.bundleName == map->ExBundle))
            RefreshEventState();
    });
    Listen<LoginFinished>([this](const auto&) { ProcessRunningState(); });
    Listen<EventBase::UpdateState>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) ProcessRunningState();
    });
    Listen<TryPopDialog>([this](const auto& event) {
        const bool isEnd = event.eventType == PopEvent::map_explore_end;
        // Other kinds of pop event are left alone without calling their trigger. For these two the
        // trigger gets the dialog, or an empty reference when none was shown.
        if (!isEnd && event.eventType != PopEvent::explore_energy_complete) return;
        // The state is brought up to date first, so that a run whose time has just passed is
        // judged by its new state.
        RefreshEventState();
        event.trigger(isEnd ? TryShowEndDialog(false) : TryShowEnergyCompleteDialog());
    });
    // The callback hears false both when the opening was already presented and when the dialog
    // could not be pushed.
    Listen<TryShowMapExploreOpenDialog>([this](const auto& event) {
        const bool isShown = !WasPresented() && PushDialog("Main_Map_Explore_Open_Dialog");
        if (event.ResultCallback) event.ResultCallback(isShown);
    });
    Listen<ShowMapBuyEnergyDialog>([this](const auto&) {
        if (IsEventRunning() && !Helper::IsMapEnergyEnoughForPass(false)) PushDialog("Main_Map_Buy_Energy_Dialog");
    });
    Listen<TryShowMapExploreEndDialog>([this](const auto&) {
        RefreshEventState();
        TryShowEndDialog(false);
    });
    Listen<TryShowMapExploreEnergyCompleteDialog>([this](const auto&) { TryShowEnergyCompleteDialog(); });
    Listen(&NMapExploreEventLogic::OnEnterMap);
    Listen(&NMapExploreEventLogic::OnProgress);
    Listen<ClearMap>([](const auto&) {
        if (const auto map = Helper::Config()) NResourceManagerEx::Instance().UnloadAsset(map->ExBundle, true);
        NResourceManagerEx::UnloadUnusedAssets();
    });
    // Covers an event that is already running at this point. Calling it again on login or a change
    // of state does no harm, as a timer that exists is kept.
    ProcessRunningState();
}

// Its runs -----------------------------------------------------------------------------------------------------------

bool NMapExploreEventLogic::IsBundleReadyForEventOpen(const NTableEvent::Entry& /*event*/) const {
    return Helper::IsBundleReady();
}

// First the player takes leave of the last map.
bool NMapExploreEventLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    return (EventRow() && EventData()->SettlementId() > 0) ||
           NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

bool NMapExploreEventLogic::Close() {
    // Quests and score are closed only when the run itself has closed; otherwise they stay with
    // it.
    if (!NBaseEventLogic::Close()) return false;
    NGameRuntime::UserData()->MapExploreQuestData().Close();
    NGameRuntime::UserData()->MapExploreScoreData().Close(true);
    return true;
}

std::vector<std::string> NMapExploreEventLogic::GetEventManuallyBundleNames() const {
    const auto row = EventRow();
    // The event's bundle is named only while an end is still to be shown, because that is when the
    // art of a finished run is still needed.
    if (!row || !IsEventSettling()) return {};
    return {row->ResName};
}

// Lanterns that come back --------------------------------------------------------------------------------------------

void NMapExploreEventLogic::ProcessRunningState() {
    // One timer is enough: its tick asks anew whether the event runs, so it can stay through the
    // end of a run and serve the next.
    if (recovery || !IsEventRunning()) return;
    recovery = &NTimerManager::Repeat(*this, 1, [this] { HandleEnergyRecovery(); });
}

void NMapExploreEventLogic::HandleEnergyRecovery() {
    const auto map = IsEventRunning() ? Helper::Config() : nullptr;
    if (!map || map->EnergyRecoverCd < 1 || Way().IsEnergyFull()) return;
    // Points are reckoned from the time gone by, not from the number of ticks. With a cooldown of
    // 600 and 1900 gone by since CdStart, 3 points are due at once, so time away from the game
    // counts too.
    const auto count = (NTimeUtils::GetLocalStableTime() - Way().CdStart()) / map->EnergyRecoverCd;
    if (count < 1) return;
    const int before = Way().CurrentEnergy();
    // The count is limited to the maximum before the cast, so a very long absence can't overflow
    // the int.
    Way().IncreaseEnergy(static_cast<int>(std::min<long long>(count, Way().MaxEnergy())), true);
    // Measured from the balance before and after, so the reports name what was really added, even
    // if that is less than what was due.
    const int gain = Way().CurrentEnergy() - before;
    Send(NGB_SendAddItemBi{.itemId = NGameTableTools::GetItemIdOfType(ItemType::MAP_EXPLORE_ENERGY),
                           .itemCount = gain,
                           .reason = "recovery"});
    Helper::TellEnergyGain("auto_recover", "null", gain);
    if (NUIManager::Instance()->FindDialogByName("Main_Map_Explore_Dialog")) TryShowEnergyCompleteDialog();
}

// To the map ---------------------------------------------------------------------------------------------------------

void NMapExploreEventLogic::OnEnterMap(const EnterMap& event) {
    // A second request is dropped while the first is under way. The flag falls in inView, so each
    // way through the loading has to end there.
    if (isMapLoading) return;
    isMapLoading = true;
    const auto inView = Bind(this, [this, reason = event.Reason] {
        isMapLoading = false;
        Send(EventMapExploreScreenFadeOut::Create(reason));
    });
    // Runs once the screen is covered, or at once without a fade. If the event brings a
    // FadeInFinishAction, that action receives show and decides when the map opens; until it calls
    // show, nothing goes on.
    const auto onCovered = [this, before = event.FadeInFinishAction,
                            closeAction = event.CloseAction](std::function<void()> uncover) {
        const auto show = [this, closeAction, uncover] {
            // The old dialogs go before the map is pushed, so that the clearing doesn't take the
            // map's dialog with them.
            NUIManager::Instance()->ClearDialogs();
            ShowMap(uncover, closeAction);
        };
        if (before)
            before(show);
        else
            show();
    };
    // With a fade, inView follows when the fade out has finished. Without one it is itself passed
    // as the step that uncovers, and so runs as soon as ShowMap is done.
    if (event.ShowFade)
        Send(ScreenFade{.fadeType = ScreenFadeType::EXPLORE, .onFadeInFinish = onCovered, .onFadeOutFinish = inView});
    else
        onCovered(inView);
}

// The dialog lies in the map's bundle, so open waits for the preload.
void NMapExploreEventLogic::ShowMap(std::function<void()> onShown, std::function<void()> closeAction) {
    const auto open = [this, onShown = std::move(onShown), closeAction = std::move(closeAction)] {
        const auto map = Helper::Config();
        const auto screen = NMapExploreHelper::PushDialog("Main_Map_Explore_Dialog").As<NMainMapExploreDialog>();
        if (screen) {
            screen->Init(closeAction);
            Send(PlayBGM::Create(map->Bgm));
        } else {  // nothing is open any more
            // Without the dialog nobody would hold closeAction, so it is called after the way back
            // to the room instead of when the map is left.
            Send(BackToCurRoom{.showWaiting = true, .finishCallBack = [closeAction](bool) {
                                   if (closeAction) closeAction();
                               }});
        }
        // Called in both cases: without it the screen would stay covered, and isMapLoading would
        // block the next entry.
        onShown();
    };
    Send(ResourcePreloadBundle{.assetNames = {Helper::Config()->ExBundle}, .doneCallback = Bind(this, open)});
}

// What it tells ------------------------------------------------------------------------------------------------------

void NMapExploreEventLogic::OnProgress(const EventMapExploreProgressChanged& event) {
    // Stored before a dialog is tried, as both methods below judge by the stored progress.
    EventData()->UpdateExploreProgress(event.allPassed, event.percent);
    if (event.allPassed)
        TryShowEndDialog(true);
    else
        TryShowEnergyCompleteDialog();
}

static constexpr const char* enoughWasTold = "Main_Map_Energy_Complete_Dialog_Pop";  // the run

Ref<NGameDialogBase> NMapExploreEventLogic::TryShowEnergyCompleteDialog() {
    // The last condition keeps the message to one per run: the setting holds the id of the run
    // that was told last. The others wait for the intro, the bundles and enough energy.
    if (NIntroManager::Instance()->IsIntroRunning || !IsEventRunning() || IsEventSettling() ||
        !Helper::IsBundleReady() || !Helper::IsMapEnergyEnoughForPass(false) ||
        Settings::GetInt(enoughWasTold) == CurrentRun())
        return {};
    const auto top = NUIManager::Instance()->GetTop();
    // It may come up over the home screen, the map or no dialog at all, but doesn't interrupt
    // another dialog.
    if (top && top->dialogName() != "Main_Dialog" && top->dialogName() != "Main_Map_Explore_Dialog") return {};
    Settings::Set(enoughWasTold, CurrentRun());
    return PushDialog("Main_Map_Energy_Complete_Dialog");
}

Ref<NGameDialogBase> NMapExploreEventLogic::TryShowEndDialog(bool isForced) {
    NMapExploreEventData& data = *EventData();
    const bool isOver = data.State() == EventState::Close || data.ExploreFinished();
    // Force replaces only the question whether the run is over. Without an open settlement or the
    // bundles, no end is shown even then.
    if (data.SettlementId() < 1 || !(isForced || isOver) || !IsBundleReady()) return {};
    data.CompletedSettlement();
    Send(NGB_MapExploreEnd{.eventId = QuotedId(data.EventId()),
                           .activityId = QuotedId(data.UniqueId()),
                           .slot = data.ExploreFinished() ? "explore_chest" : "explore_end",
                           .count = NMapExploreHelper::PassedNodeCount()});
    const auto dialog = PushDialog("Main_Map_Explore_End_Dialog");
    if (dialog) dialog->ClosedEvent.Add(Bind(this, [this] { RefreshEventState(); }));  // the next map has waited
    return dialog;
}

// In the dialog of a won level: the gain beside the coins, and the counter to which it flies in a line of its own.
bool NMapExploreEventLogic::IsEnable(NGameMode gameMode) {
    return NMapExploreEventHelper::IsCompatibleGameMode(gameMode);
}

Ref<IEraseStepComponent> NMapExploreEventLogic::TryLoadComponent(NEraseStep step, int position,
                                                                 const NEraseStepData& stepData, NGameDialogBase&) {
    // Only a completed level that really brings energy gets a component, so a player who had
    // enough at its start sees none.
    if (step != NEraseStep::GameComplete || NMapExploreEventHelper::GainOf(*stepData.play) < 1) return {};
    // Position 0 takes the bar, any other position the node. Both come from the bundle of the
    // current event.
    const char* name = position == 0 ? "/Templates/Map_Energy_Bar" : "/Templates/Map_Energy_Node";
    const auto made = Template::Instantiate(NEventHelper::GetBundlePath(CurrentEventId()) + name, stepData.place.Get());
    return made ? made->GetComponent<IEraseStepComponent>() : nullptr;
}
