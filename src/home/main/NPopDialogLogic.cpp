#include "home/main/NPopDialogLogic.h"

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Promise.h"
#include "engine/scene/Time.h"
#include "engine/web/Network.h"
#include "home/main/NMainDialog.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/list/NMainRoomListDialog.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/model/NEraseManager.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/start/StartEvents.h"
#include "tables/MainTables.h"
#include "ui/PromptEvents.h"
#include "ui/common/NCommonEmptyDialog.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/Payout.h"

DESCRIBE(NPopDialogLogic) {}

static constexpr float aMoment = 0.1f;

bool NPopDialogLogic::ShowingPopDialog() {
    const auto logic = NGameRuntime::GetLogic<NPopDialogLogic>();
    return logic && logic->_showingPopDialog;
}

bool NPopDialogLogic::HasSeenEnough() {
    constexpr int enough = 3;
    const auto logic = NGameRuntime::GetLogic<NPopDialogLogic>();
    return logic && logic->windows >= enough;
}

// Banners, and what only moves on the main screen, leave its buttons in view and take nobody's turn.
static bool TakesTurn(const NGameDialogBase& dialog) {
    return dialog.isFullScreen() || dialog.DialogType == NGameDialogBase::DialogTypes::Popup;
}

void NPopDialogLogic::registerEvents() {
    for (const auto& row : NTableManager::GetPopDialog().entries()) _popEvents[row.Condition].rows.push_back(row);
    for (auto& [condition, queue] : _popEvents)
        std::stable_sort(queue.rows.begin(), queue.rows.end(),
                         [](const auto& a, const auto& b) { return a->Order < b->Order; });

    Listen<DialogPush>([this](const auto& event) {
        if (event.dialogName == "Main_Dialog" || event.dialogName == "Main_Map_Explore_Dialog")
            windows = 0;
        else if (event.dialog && TakesTurn(*event.dialog))
            ++windows;  // also what follows one that has popped up
    });
    Listen<LoginUIClosed>([this](const auto&) {
        if (std::exchange(_shouldNotifyLoginFinishedWhenLoadingClosed, false))
            BehaviourExt::Delay(*this, aMoment, [this] { NotifyLoginFinish(); });
    });
    Listen<LoginFinished>([this](const auto&) {
        if (NUIManager::Instance()->FindLoadingUI())
            _shouldNotifyLoginFinishedWhenLoadingClosed = true;
        else
            BehaviourExt::Delay(*this, aMoment, [this] { NotifyLoginFinish(); });
    });
    Listen<NewRoomUnlocked>([this](const auto&) { Start(PopCondition::unlock_home); });
    Listen<PopDialogEvents::PopCondition>(
        [this](const auto& event) { Start(event.condition, event.onPopCompeletedHandle); });
    Listen<::CheckPopTipsCondition>([this](const auto&) { DelayCheckPopTipsCondition(); });
    Listen<NAdInterClosedEvent>([this](const auto&) { DelayCheckPopTipsCondition(); });
    Listen<FurDecoPanelClosed>([this](const auto&) { OnDecorationPanelClosed(); });
    Listen<FteEnd>([this](const auto&) { DelayCheckPopTipsCondition(); });
    Listen<StoryEnd>([this](const auto&) {
        DelayCheckPopTipsCondition();
        if (keptBack != PopCondition::NULL_) StartRoutine(PopBehindStory());
    });
    Listen(&NPopDialogLogic::OnProcessAfterLevelAnimation);
    Listen<ScreenFadeState>([this](const auto& event) { _hasScreenFade = event.hasScreenFade; });
}

// A run ------------------------------------------------------------------------------------------------------------

// A level that begins has cleared all dialogs before it is there. The last one may have led the player to it, or he
// visits a friend.
static bool IsInterrupted() {
    const auto ui = NUIManager::Instance();
    return NIntroManager::Instance()->IsIntroRunning || NEraseManager::Instance().IsInM3() || !ui->GetTop() ||
           ui->FindDialogByName("Game_Start_Dialog") || ui->FindDialogByName("Main_Blueprint_Dialog") ||
           IsStoryRunning() || !ShownHome::Get().isOwn;
}

// On the main screen the player has chosen a place of his room, redecorates it, sees it done, or plays with his pet.
static bool IsBusyInRoom() {
    const auto home = NUIManager::Instance()->GetTop().As<NMainDialog>();
    return IsTrue<HasDecorationUIShown>() || IsTrue<IsPlayingAllFinishAnim>() ||
           (home && (home->IsDecorationMode() || home->IsPetToyMode()));
}

static bool IsHomecoming(PopCondition condition) {
    using enum PopCondition;
    return condition == logged_in || condition == m3_pass || condition == m3_fail;
}

void NPopDialogLogic::NoteStory(PopCondition condition) {
    if (IsHomecoming(condition) && IsStoryRunning()) keptBack = condition;
}

// What a story has kept back doesn't wait for the next homecoming, which may have a story, too.
Routine NPopDialogLogic::PopBehindStory() {
    constexpr float quiet = 2;  // first comes what the story leads to, and what follows from that
    const auto isFree = [] {
        return NUIManager::Instance()->IsTop("Main_Dialog") && !IsBusyInRoom() && !IsInterrupted();
    };
    for (double since = Time::now; keptBack != PopCondition::NULL_ && Time::now - since < quiet;) {
        co_await NextFrame();
        if (!isFree()) since = Time::now;
    }
    if (keptBack != PopCondition::NULL_) Start(keptBack);
}

void NPopDialogLogic::Start(PopCondition condition, std::function<void()> onEnd) {
    Send(PopEnterOrExitCondition::Create(condition, true));
    _showingPopDialog = false;
    if (IsHomecoming(condition)) keptBack = PopCondition::NULL_;
    const auto tellEnd = [this, condition, onEnd = std::move(onEnd)] {
        if (onEnd) Guarded("the end of pop-ups", onEnd);
        Send(PopEnterOrExitCondition::Create(condition, false));
    };
    if (IsInterrupted()) {
        NoteStory(condition);
        return tellEnd();
    }
    LogInfo("pop dialog init Count {0}", ToText(condition));
    Queue& queue = _popEvents[condition];
    queue.shown = 0;
    ++queue.runs;
    const auto run = std::make_shared<Run>(Run{condition, tellEnd});
    const bool isLoginAwaited = isLoginToCome && Network::Reachability() != NetworkReachability::None;
    if (condition == PopCondition::enter_home && isLoginAwaited) {
        StartRoutine(PopAfterLogin(run));
        return;
    }
    const std::function<void()> pop = Bind(this, [this, run] { PopDialogs(run); });
    // The list of rooms opens like a door, above the room that the player enters.
    const auto door = NUIManager::Instance()->ContentLayer()->GetComponentInChildren<NMainRoomListDialog>();
    if (!door) return pop();
    door->ClosedEvent.Add(pop);
}

// Two moments may come together: then the second one's dialogs follow those of the first. Masks end by themselves, or
// with the next run.
bool NPopDialogLogic::WaitsForAnother(const RunPtr& run) {
    if (!shown || shown.As<NCommonEmptyDialog>()) return false;
    run->below = below;
    run->hasPopped |= TakesTurn(*shown);
    shown->ClosedEvent.Add(Bind(this, [this, run] { StartRoutine(PopNext(run)); }));
    return true;
}

void NPopDialogLogic::PopDialogs(const RunPtr& run) {
    if (WaitsForAnother(run)) return;
    const auto& rows = _popEvents[run->condition].rows;
    while (run->next < rows.size() && !IsInterrupted()) {
        const auto& row = rows[run->next++];
        const auto eat = static_cast<EatType>(+row->Eat);
        const bool isPatient = eat == EatType::BeEaten || eat == EatType::GivesWay;
        const bool waits = (isPatient && HasSeenEnough()) || (eat == EatType::BeEaten && run->hasPopped);
        if (!waits && TryPop(run, row)) return;
    }
    if (run->next < rows.size()) NoteStory(run->condition);
    run->onEnd();
    PopQueueEnd(run->condition);
}

bool NPopDialogLogic::TryPop(const RunPtr& run, const TableRow<NTablePopDialog>& row) {
    bool isPrevented = false;
    Send(PopQueryPrevent::Create([&] { isPrevented = true; }));
    if (isPrevented) {
        LogInfo("pop dialog prevented");
        return false;
    }

    struct Answer {
        bool isHeld = false, isGiven = false, isShown = false;
        bool isAsking = true;  // the question is still being sent
    };
    const auto answer = std::make_shared<Answer>();
    const auto trigger = Promise<Ref<NGameDialogBase>>(Bind(this, [this, run, answer, row](auto dialog) {
        const bool isAwaited = answer->isAsking || answer->isHeld;  // else the next one has had its turn
        if (!dialog && !isAwaited) return;
        answer->isGiven = true;
        _showingPopDialog = true;
        if (dialog) {
            answer->isShown = true;
            Show(run, row, *dialog);
        } else if (!answer->isAsking) {
            PopDialogs(run);
        }
    }));
    run->below = NUIManager::Instance()->GetTop();
    const int index = static_cast<int>(run->next) - 1;
    Send(TryPopDialog{.condition = run->condition,
                      .eventType = row->Event,
                      .index = index,
                      .trigger = trigger,
                      .holdQuene = [answer] { answer->isHeld = true; }});
    answer->isAsking = false;
    LogInfo("pop dialog {0} {1}, {2}{3}", ToText(run->condition), ToText(row->Event), index,
            answer->isShown   ? "-- pop."
            : answer->isGiven ? "-- not pop."
                              : "");
    return answer->isShown || (answer->isHeld && !answer->isGiven);
}

void NPopDialogLogic::Show(const RunPtr& run, const TableRow<NTablePopDialog>& row, NGameDialogBase& dialog) {
    shown = &dialog;
    below = run->below;
    Queue& queue = _popEvents[run->condition];
    LogInfo("pop dialog add Count {0} {1}, {2} {3}", dialog.sceneObject().name, ToText(run->condition),
            ToText(row->Event), ++queue.shown);
    const bool isFull = queue.shown >= Try_Pop_Dialog_Max_Count;
    LogInfo("pop dialog is Max Count :{0}", isFull ? "True" : "False");
    const bool isLast = isFull || row->Eat == static_cast<int>(EatType::Eat);
    if (isLast) run->onEnd();
    dialog.ClosedEvent.Add(Bind(this, [this, run, isLast, takesTurn = TakesTurn(dialog), closed = shown] {
        if (shown == closed) shown = {};
        run->hasPopped |= takesTurn;
        if (isLast)
            PopQueueEnd(run->condition);
        else
            StartRoutine(PopNext(run));
    }));
}

// The next dialog would hide the counters to which the rewards of the last one fly. What the player opens meanwhile, or
// what the last one leads to, is left in peace.
Routine NPopDialogLogic::PopNext(RunPtr run) {
    const auto ui = NUIManager::Instance();
    co_await NextFrame();  // first come the others who have waited for its end
    co_await Payout::AllLanded();
    co_await Until([ui, run] {
        if (NMainWaitingDialog::IsShown()) return false;  // a page is being loaded
        return !run->below || (ui->GetTop() == run->below && !IsBusyInRoom()) || IsInterrupted();
    });
    PopDialogs(run);
}

// What he is owed comes with the log-in, and first.
Routine NPopDialogLogic::PopAfterLogin(RunPtr run) {
    const double latest = Time::now + 5;
    run->below = NUIManager::Instance()->GetTop();
    co_await Until([this, latest] { return !isLoginToCome || Time::now > latest; });
    isLoginToCome = false;
    co_await Until([this] { return _popEvents[PopCondition::logged_in].runs == 0; });
    run->hasPopped = windows > 0;
    co_await PopNext(run);
}

void NPopDialogLogic::PopQueueEnd(PopCondition condition) {
    Queue& queue = _popEvents[condition];
    if (--queue.runs > 0) return;
    _showingPopDialog = false;
    if (!queue.rows.empty()) Send(PopDialogsFinish::Create(condition));
}

// The moments that nobody else tells -------------------------------------------------------------------------------

void NPopDialogLogic::NotifyLoginFinish() {
    isLoginToCome = false;
    if (_hasScreenFade) return LogInfo("[NPopDialogLogic] NotifyLoginFinish hasScreenFade:{0}", "True");
    if (!NUIManager::Instance()->FindDialogByName("Main_Dialog"))
        return LogInfo("[NPopDialogLogic] NotifyLoginFinish is in not in main scene");
    if (!NEraseManager::Instance().IsInM3()) Start(PopCondition::logged_in);
}

void NPopDialogLogic::OnPause(bool isPaused) {
    if (isPaused) DelayCheckPopTipsCondition();
}

void NPopDialogLogic::DelayCheckPopTipsCondition() {
    BehaviourExt::Delay(*this, aMoment, [this] { CheckPopTipsCondition(); });
}

void NPopDialogLogic::CheckPopTipsCondition() {
    if (!_showingPopDialog) Send(PopDialogEvents::PopCondition::Create(PopCondition::pop_tips));
}

// The dialog that shows the progress of the room comes with the next frame.
void NPopDialogLogic::OnDecorationPanelClosed() {
    BehaviourExt::Delay(*this, 0, [this] {
        const auto top = NUIManager::Instance()->GetTop();
        if (top && top->dialogName() == "Main_Furnitrue_Rate_Reward_Dialog")
            top->ClosedEvent.Add(Bind(this, [this] { CheckPopTipsCondition(); }));
        else
            DelayCheckPopTipsCondition();
    });
}

// After a level ------------------------------------------------------------------------------------------------------

struct NPopDialogLogic::Mask {
    Ref<NGameDialogBase> dialog;
    int holders = 0;

    ~Mask() {  // nobody is left who could release it
        if (dialog && !Loop::isQuitting)
            Loop::Post([dialog = dialog] {
                if (dialog) dialog->OnClose();
            });
    }
    void Retain() {
        if (++holders == 1 || !dialog)
            dialog = NUIManager::Instance()->PushDialog<NCommonEmptyDialog>("Common_Empty_Dialog");
    }
    void Release() {
        if (--holders > 0) return;
        holders = 0;
        Close();
    }
    void Close() {
        if (const auto closing = std::exchange(dialog, {})) closing->OnClose();
    }
};

// Each time has a mask of its own: who holds an old one doesn't hold the next.
void NPopDialogLogic::OnProcessAfterLevelAnimation(const TryPopDialog& event) {
    if (event.eventType != PopEvent::after_level_animation) return;
    if (const auto last = _afterLevelAnimationMask.lock()) last->Close();
    const auto mask = std::make_shared<Mask>();
    _afterLevelAnimationMask = mask;
    Send(AfterLevelAnimation::Create([mask] { mask->Retain(); }, [mask] { mask->Release(); }));
    event.trigger(mask->dialog);
}
