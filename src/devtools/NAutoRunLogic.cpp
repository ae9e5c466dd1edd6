/*
 * Plays the game by itself through a state machine that OnUpdate, delayed steps and game events
 * move along. At home a purchase is answered by an event, which leads either to the choice of a
 * style or to a level for coins; the return from the level starts the search for furniture again.
 * Steps run after a delay of a second, with the state parked in between so that later frames don't
 * start them twice. Where no answer comes, a clock on the topmost dialog gets things moving again.
 */
#include "devtools/NAutoRunLogic.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "devtools/AutoPlayEvents.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/NDecorationBuyPanel.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/story/IntroEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/LevelSuccessDialog.h"
#include "match3/levels/dialogs/NGameGoldLevelAddTimeDialog.h"
#include "match3/levels/dialogs/NM3GameTargetDisplayDialog.h"
#include "match3/levels/dialogs/StageCompleteDialog.h"
#include "runtime/NGameRuntime.h"
#include "sdk/RateDialogs.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"

DESCRIBE(NAutoRunLogic) {}

// The dialogs that may stay open.
static constexpr std::string_view diag_whitelist[] = {"Main_Dialog",
                                                      "Game_Dialog",
                                                      "Game_Start_Dialog",
                                                      "Main_Get_Coin_Dialog",
                                                      "Game_Target_Display_Dialog",
                                                      "Game_Continue_Dialog",
                                                      "Game_Success_Dialog",
                                                      "Game_Level_Complete_Dialog",
                                                      "Main_New_Room_Chapter_Dialog"};

// The listeners stay in place while the player is switched off, so those that act on the game must
// ask for _autoRun themselves or go through After, which does.
void NAutoRunLogic::registerEvents() {
    Listen<ToggleAutoRun>([this](const auto&) { OnToggle(); });
    Listen<IsAutoRunning>([this](const auto& event) { event.callback(_autoRun); });
    // A failed purchase is taken to mean that coins are short, so a level comes next.
    Listen<TryBuyFurnitureResult>([this](const auto& event) {
        if (!_autoRun) return;
        if (event.result)
            _state = NAutoRunState::StartSelectFurniture;
        else
            PlayForCoins();
    });
    // Ordinary levels and those of events are started alike, a second after they are prepared.
    const auto play = [this](const auto&) { After(1, [this] { Send<BeginPlayM3>(); }); };
    Listen<ErasePrepare>(play);
    Listen<ErasePrepareLevel>(play);
    // The state is parked once the level is left; BackToRoom then takes it up again.
    Listen<EraseGameFinish>([this](const auto&) {
        After(1, [this] {
            Send<FinishM3>();
            _state = NAutoRunState::WaitingForSignal;
        });
    });
    // Without the check, coming home would move the state out of NotActive while the player is
    // off.
    Listen<BackToRoom>([this](const auto&) {
        if (_autoRun) _state = NAutoRunState::InRoomIdle;
    });
    // The dialog is copied out of the event, which doesn't last until the delay is over. By then
    // the dialog may be gone, hence the test.
    Listen<DialogPush>([this](const auto& event) {
        After(1, [dialog = event.dialog] {
            if (dialog) Answer(*dialog);
        });
    });
}

// The module must be there and active before the event goes out, since OnToggle is reached through
// the module's own listener.
void NAutoRunLogic::Toggle() {
    if (!NGameRuntime::GetLogic<NAutoRunLogic>())
        NGameRuntime::Instance()->AddLogicInactive(StaticClass())->sceneObject().SetActive(true);
    NEventManager::Instance()->Send<ToggleAutoRun>();
}

void NAutoRunLogic::OnToggle() {
    LogInfo("auto run");
    _autoRun = !_autoRun;
    // Drops steps that still wait for their second. One left over from before the switch would
    // otherwise set the state later and undo NotActive.
    StopAllRoutines();
    // Each of these changes between on and off.
    Send<BlockIntro>();
    Send<BlockStory>();
    if (!_autoRun) {
        _state = NAutoRunState::NotActive;
        return;
    }
    // What is being told or shown ends, or it would hold the player up afterwards.
    Send<StoryEndCurrentStory>();
    Send(IntroPause::Create(true));
    // It can be switched on in the middle of a level as well as at home, and takes up the matching
    // state.
    _state = NEraseManager::Instance().IsInM3() ? NAutoRunState::InM3Idle : NAutoRunState::InRoomIdle;
    // Gems pay for the continuations that Answer buys when a level is about to be lost. They are
    // given again each time the player is switched on.
    Send(UserAddItemWithAnim{.item = ItemType::GEM, .count = 10000, .slot = "tool"});
}

// The switch is asked here, when the delay begins, and not again when it ends. OnToggle stops the
// running delays instead.
void NAutoRunLogic::After(float seconds, std::function<void()> action) {
    if (_autoRun) BehaviourExt::Delay(*this, seconds, std::move(action));
}

// Closing dialogs and making moves don't depend on the state, so a level is played on even while
// the state is parked. The switch below takes at most one step a frame.
void NAutoRunLogic::OnUpdate() {
    if (!_autoRun) return;
    CloseStranger();
    AIMove();
    using enum NAutoRunState;
    switch (_state) {
        case InRoomIdle:
            return StepAtHome();
        case StartSelectFurniture:
            // The three styles are shown in turn, a second apart. The number in a state is that of
            // the style last tried, so SelectFurniture1 leads to style 2, and after the third
            // comes the confirmation.
            return Step([this] { return TryStyle(1, SelectFurniture1); });
        case SelectFurniture1:
            return Step([this] { return TryStyle(2, SelectFurniture2); });
        case SelectFurniture2:
            return Step([this] { return TryStyle(3, SelectFurniture3); });
        case SelectFurniture3:
            return Step([this] { return ConfirmStyle(); });
        case InRoomSelection:
            return Step([this] { return ChooseRoom(); });
        case InM3Idle:
            _state = InM3Playing;
            return;
        // WaitingForSignal and InM3Playing end up here: an event or a running step is expected to
        // change the state, and until then the time is watched.
        default:
            return RecoverFromStandstill();
    }
}

// --- Dialogs --------------------------------------------------------------------------------------------------------

// Levels of events end with dialogs of their own, which lead home once they have run their course.
void NAutoRunLogic::CloseStranger() const {
    // Looks at the topmost dialog alone, so a stack of strangers is taken down over several
    // frames. LevelSuccessDialog is spared by its type, the others by their names.
    const auto top = NUIManager::Instance()->GetTop();
    if (!top || top.As<LevelSuccessDialog>() ||
        std::ranges::find(diag_whitelist, top->dialogName()) != std::end(diag_whitelist))
        return;
    // This one is left by the back key, where the rest are closed outright.
    if (top.As<StageCompleteDialog>()) return top->OnBackKey();
    top->OnClose();
}

void NAutoRunLogic::Answer(NGameDialogBase& dialog) {
    const Ref<NGameDialogBase> asked = &dialog;
    // The dialog may have been closed between its opening and this answer; pressing its buttons
    // then would act on something no longer shown.
    if (!NUIManager::Instance()->IsDialogShow(asked)) return;
    if (asked.As<NGameGoldLevelAddTimeDialog>() || asked.As<NMainRateADialog>()) return dialog.OnClose();
    // Buying is tried first. If the dialog is still up afterwards, the purchase didn't go through,
    // and closing it gives the level up.
    if (const auto more = asked.As<NM3ContinueBaseDialog>()) {
        more->OnPurchase();
        if (NUIManager::Instance()->IsDialogShow(asked)) dialog.OnClose();  // the gems don't suffice
        return;
    }
    if (const auto goal = asked.As<NM3GameTargetDisplayDialog>()) goal->OnClickX1();
}

// Nothing has come of the last step: a level has not begun for want of hearts, or a dialog came between.
void NAutoRunLogic::RecoverFromStandstill() {
    static constexpr float patience = 20;
    const auto top = NUIManager::Instance()->GetTop();
    // Time adds up while one and the same dialog stays on top. A change of dialog starts the count
    // again, and so does Game_Dialog, because a level may take longer than the patience allows.
    if (!top || top != waitingIn || top->dialogName() == "Game_Dialog") {
        waitingIn = top;
        idleTime = 0;
        return;
    }
    idleTime += Time::delta;
    if (idleTime < patience) return;
    idleTime = 0;
    // With the home screen on top the search for furniture simply starts over. This also rescues a
    // step whose panel never opened.
    if (top->dialogName() == "Main_Dialog") {
        _state = NAutoRunState::InRoomIdle;
        return;
    }
    LogInfo("auto run: held up in {0}", top->dialogName());
    Answer(*top);
    // The two signals that the listeners send in the normal course: one begins a prepared level,
    // the other leaves a finished one. If neither helps, the same is tried after another 20
    // seconds.
    Send<BeginPlayM3>();
    Send<FinishM3>();
}

// --- In a level -----------------------------------------------------------------------------------------------------

void NAutoRunLogic::AIMove() {
    const auto level = NEraseMapController::Current();
    // Falling pieces and animations take many frames, in which the level awaits no move and
    // nothing is done.
    if (!level || !level->IsMoveAwaited()) return;
    // The bot is set up anew from the present board before each move. When it finds none, nothing
    // is played and the next frame asks again.
    _ai.Init(level->eraseFlow());
    if (const auto move = _ai.GetMove()) move->Play(*level);
}

// Who has won all levels plays those of the league while it runs.
void NAutoRunLogic::PlayForCoins() {
    // The league counts from the level reached, so at Level() 4 the fifth is prepared. Either
    // event comes back to the listeners above, which begin the level after a second.
    if (NEliteTournamentHelper::IsEventRunning())
        Send(ErasePrepareLevel::Create(NEliteTournamentHelper::EventData().Level() + 1, NGameMode::ELITE));
    else
        Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel()));
    _state = NAutoRunState::InM3Playing;
}

// --- At home --------------------------------------------------------------------------------------------------------

static Ref<NMainDialog> MainScreen() {
    return NUIManager::Instance()->FindDialogByName("Main_Dialog").As<NMainDialog>();
}

// Looks for the panel below the home screen and gives an empty reference when the screen or the
// panel isn't there, so callers must test it.
template <class Panel>
static Ref<Panel> OpenPanel() {
    const auto main = MainScreen();
    return main ? main->sceneObject().GetComponentInChildren<Panel>() : Ref<Panel>();
}

// What a step of the player's takes a second for. Until then nothing else begins.
void NAutoRunLogic::Step(std::function<NAutoRunState()> action) {
    // Parks the state at once; left as it was, OnUpdate would queue the same action again in the
    // next frame.
    _state = NAutoRunState::WaitingForSignal;
    // The answer of the action replaces the state after it has run. An action that sets _state
    // itself must therefore return that value, or its change is lost.
    After(1, [this, action = std::move(action)] { _state = action(); });
}

// Deals with the first group in the list that needs something and returns, so furnishing goes on
// one group at a time.
void NAutoRunLogic::StepAtHome() {
    const auto main = MainScreen();
    const auto room = main ? main->GetRoomView() : Ref<NRoomView>();
    // While the room is still missing the state stays InRoomIdle, and the next frame looks again.
    if (!room) return;
    for (const auto& view : room->GetFurnitureList()) {
        const auto group = view->GetData();
        if (!group) continue;
        if (group->unlocked() && NGameTableTools::IsSpecialPriceType(group->entry())) {
            // Puts one item under the group's own id into the wallet before the button is pressed.
            // This case has to come before the plain one for unlocked groups, which would catch it
            // and wait for a buy panel.
            Wallet::Add(group->id(), 1, "");
            return Step([view] {
                if (view) view->OnClickButton();
                return NAutoRunState::StartSelectFurniture;
            });
        }
        if (group->unlocked()) {
            view->OnClickButton();
            return Step([] {  // the home answers with TryBuyFurnitureResult
                if (const auto panel = OpenPanel<NDecorationBuyPanel>()) {
                    panel->forceClose();
                    panel->onBuy();
                }
                return NAutoRunState::WaitingForSignal;
            });
        }
        // Furniture that is bought but has no valid style yet, as when the choice was broken off,
        // goes straight to the styles.
        if (group->decorated() && group->selectShowIdInvalid()) {
            view->OnClickButton();
            _state = NAutoRunState::StartSelectFurniture;
            return;
        }
    }
    // Reached when no group needs anything. The list of rooms gets a second to open, and
    // ChooseRoom runs a second after that.
    main->OnHome();
    Step([] { return NAutoRunState::InRoomSelection; });
}

// Goes on to the next state even without a panel, so a closed panel can't stop the sequence.
NAutoRunState NAutoRunLogic::TryStyle(int selectShowId, NAutoRunState next) const {
    if (const auto panel = OpenPanel<NDecorationSelectPanel>()) panel->selectFurniture(selectShowId);
    return next;
}

// The last one that costs no more than there is, and no video.
NAutoRunState NAutoRunLogic::ConfirmStyle() const {
    const auto panel = OpenPanel<NDecorationSelectPanel>();
    // Tries the styles from 3 down until a confirmation makes the panel close. If 3 has another
    // kind of offer and 2 is Free, 2 is confirmed; once the panel is closing, 1 is not tried.
    for (int style = 3; panel && style > 0 && !panel->IsClosing(); --style) {
        const StyleOffer offer = panel->OfferOf(style);
        if (offer != StyleOffer::Owned && offer != StyleOffer::Free && offer != StyleOffer::Priced) continue;
        panel->selectFurniture(style);
        panel->onConfirm();
    }
    return NAutoRunState::InRoomIdle;
}

// The list of rooms is open, since all of this one is furnished.
NAutoRunState NAutoRunLogic::ChooseRoom() {
    auto& houses = NGameRuntime::UserData()->ownedHouses();
    const auto newest = houses.MainNewRoomData();
    // Moving makes sense if the newest room is another one and still has groups to furnish.
    // Otherwise the list is closed and a level is played.
    if (newest && newest->id() != houses.GetCurrentRoomId() && !newest->iconShowingFurnitureGroups().empty()) {
        Send(GoToRoomForId{.roomId = newest->id()});
        return NAutoRunState::WaitingForSignal;
    }
    NUIManager::Instance()->PopDialog("Main_New_Room_Chapter_Dialog");
    PlayForCoins();
    // PlayForCoins has already set the state. Step writes this answer over it, so the same value
    // is handed back.
    return _state;
}
