/*
 * Decides whether a timed event's button is hidden, held back for its entrance or shown, and keeps
 * the countdown current. UpdateUI makes that choice and lets the one-second timer run just while
 * the button is shown. The entrance begins with a NotifyButtonShowUp message, and after a level
 * the button may hold back the sender of that event until its own clip is over. In both cases
 * others wait for this button, so OnDisabled ends whatever is still going on.
 */
#include "events/framework/NEventButton.h"

#include "core/scene/SceneUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NDialogPopupEventData.h"

// A template may leave these out: the code tests the references before it uses them, and
// NeedShowUpDialog then keeps its default of true.
DESCRIBE(NEventButton) {
    OPTIONAL_FIELD(TxtTime);
    OPTIONAL_FIELD(DisconnectRoot);
    OPTIONAL_FIELD(AfterLevelAnimationObject);
    OPTIONAL_FIELD(ShowUpAnimation);
    OPTIONAL_FIELD(NeedShowUpDialog);
}

// These go on while the button is hidden.
static void Later(float seconds, std::function<void()> action) {
    BehaviourExt::Delay(*NTimerManager::Instance(), seconds, std::move(action));
}

void NEventButton::OnStart() {
    Listen<StoryEnd>([this](const auto&) { Later(0.1f, Bind(this, [this] { UpdateUI(); })); });
    Listen<EventBase::UpdateState>([this](const auto& event) {
        // The message reaches the buttons of all events, so each one picks out its own tag.
        if (event.activityTag == ActivityTag()) UpdateUI();
    });
    Listen(&NEventButton::OnAfterLevelAnimation);
    Listen<NotifyButtonShowUp>([this](const auto&) { PlayShowUpAnimation(); });
    UpdateUI();
}

// Both calls return at once when nothing is pending. Otherwise a clip cut short would leave the
// main dialog protected, or the retained event without its release.
void NEventButton::OnDisabled() {
    CompleteShowUp();
    OnAnimationFinished();
}

// --- The button and its countdown -----------------------------------------------------------------------------------

static Ref<IEventHandle> EventOf(const NEventButton& button) {
    return NEventHelper::Instance().Find(button.ActivityTag());
}
bool NEventButton::ShouldShowButton() const {
    const auto event = EventOf(*this);
    return event && (event->IsEventRunning() || event->IsEventSettling());
}
bool NEventButton::IsEventSettling() const {
    const auto event = EventOf(*this);
    return event && event->IsEventSettling();
}
int NEventButton::GetCountDown() const {
    const auto event = EventOf(*this);
    // An event without a registered module still gets a countdown, taken from the end of its
    // activity.
    return event ? event->CountDown() : NActivityHelper::GetActivityEndCountdown(ActivityTag());
}

bool NEventButton::ShouldAwaitShowUp() const {
    const std::string tag = ActivityTag();
    const auto& seen = NGameRuntime::UserData()->DialogPopupEventData();
    // The question names the run as well as the tag, so a dialog seen in an earlier run doesn't
    // count for the next one.
    return ShowUpAnimation.clip && !IsEventSettling() &&
           !seen.IsEventDialogPopup(tag, NEventHelper::Instance().RunOf(tag));
}

void NEventButton::UpdateUI() {
    const bool isShown = ShouldShow(), isAwaiting = isShown && ShouldAwaitShowUp();
    if (isAwaiting) LogInfo("<ButtonAnim> {0} Should ShowUp! Awaiting!", sceneObject().name);
    sceneObject().SetActive(isShown && !isAwaiting);
    // A button held back for its entrance is treated like a hidden one: no timer, and its contents
    // are filled when UpdateUI is called again.
    if (!isShown || isAwaiting) return StopSchedule();
    UpdateEachSecond();
    UpdateOtherUI();
    StartSchedule();
}

bool NEventButton::UpdateEachSecond() {
    UpdateCountDownUI();
    if (DisconnectRoot) DisconnectRoot->SetActive(NGameRuntime::Instance()->IsOffline());
    UpdateMarks();
    return false;
}

// At zero or below the last time stays on the label. The text for a settling event is written
// second, so it wins even when seconds are left.
void NEventButton::UpdateCountDownUI() {
    const int seconds = GetCountDown();
    if (TxtTime && seconds > 0) NLocalizeLabel::SetText(TxtTime, GameUtils::DurationToHMSOrDayUnified(seconds));
    if (TxtTime && IsEventSettling()) NLocalizeLabel::SetText(TxtTime, "TID_CODE_EVENT_FINISHED");
}

void NEventButton::StartSchedule() {
    // UpdateUI comes here again on each refresh. A second timer would overwrite the reference to
    // the first, which StopSchedule could then no longer stop.
    if (_loopedCallback) return;
    _loopedCallback =
        &NTimerManager::Instance()->ScheduleTimedCallback(1, Bind(this, [this] { return UpdateEachSecond(); }));
}
void NEventButton::StopSchedule() {
    if (_loopedCallback) _loopedCallback->Stop();
    _loopedCallback = {};
}

// --- It comes in ----------------------------------------------------------------------------------------------------

void NEventButton::PlayShowUpAnimation() {
    // Just a button that is inactive now but ought to be shown can come in. With NeedShowUpDialog
    // set, the dialog of this run must have been seen as well.
    if (sceneObject().IsActiveSelf() || !ShouldShow() || (NeedShowUpDialog && ShouldAwaitShowUp())) return;
    // Sent before UpdateUI, which asks ShouldAwaitShowUp again and would keep the button hidden as
    // long as this run counts as unseen.
    if (!NeedShowUpDialog) Send(RecordStartDialogPopup{.ActivityTag = ActivityTag()});
    LogInfo("<ButtonAnim> {0} Awaiting ShowUp! Running!", sceneObject().name);
    UpdateUI();
    // UpdateUI has switched the button on by now. Without a clip that is the whole entrance, and
    // under an inactive parent no clip could play.
    if (!ShowUpAnimation.clip || !sceneObject().IsActiveInHierarchy()) return;
    Send(EventButtonShowUpStarted{.ActivityTag = ActivityTag()});
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    Send(TakeRootToAnimation{.Button = &sceneObject()});  // may hide it for a moment
    // Set after the move and not before it: if the move disables the button for a moment,
    // OnDisabled still finds false here and doesn't complete an entrance that has yet to begin.
    isShowingUp = true;
    // If the button is still inactive after the move, the clip can't play to its end, so the
    // entrance is completed here and the protection of the main dialog is lifted.
    if (!sceneObject().IsActiveInHierarchy()) return CompleteShowUp();
    LogInfo("<ButtonAnim> {0} Playing Animation {1}!", sceneObject().name, ShowUpAnimation.name);
    GameUtils::GetOrAddComponent<ClipPlayer>(sceneObject()).AddClip(ShowUpAnimation.name, ShowUpAnimation.clip);
    PlayAnimation(ShowUpAnimation.name, [this] { CompleteShowUp(); });
    // This needs no Bind because it touches nothing of the button.
    Later(0.9f, [] { NEventManager::Instance()->Send<PlayRightContainerButtonAnimation>(); });
}

// At the end of its clip, or when it is hidden before.
void NEventButton::CompleteShowUp() {
    // The flag is cleared before the messages go out. Moving the button back can disable it and
    // lead here again through OnDisabled, and the second call must find nothing to do.
    if (!std::exchange(isShowingUp, false)) return;
    Send(EventButtonShowUpCompleted{.ActivityTag = ActivityTag()});
    Send(TakeRootToContainer{.Button = &sceneObject()});
    Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
}

// --- After a level --------------------------------------------------------------------------------------------------

// By a letter, for instance. Another button that shows something covers the screen with an empty dialog.
static bool IsCovered() {
    const auto top = NUIManager::Instance()->GetTop();
    return top && top->dialogName() != "Main_Dialog" && top->dialogName() != "Common_Empty_Dialog";
}

void NEventButton::OnAfterLevelAnimation(const AfterLevelAnimation& event) {
    if (!AfterLevelAnimationObject || !sceneObject().IsActiveInHierarchy() || !ShouldAddScore() || IsCovered()) return;
    // A release that is still held goes back first. The assignment below would overwrite it, and
    // its owner would go on waiting.
    OnAnimationFinished();
    event.retain();
    _releaseCallback = event.release;
    RefreshAddScoreUI();
    // The clip's length sets the delay: a clip of 1.5 seconds gives the release back after 1.5
    // seconds, unless the button is disabled earlier.
    Later(OnPlayAnimation(), Bind(this, [this] { OnAnimationFinished(); }));
}

float NEventButton::OnPlayAnimation() {
    // Activated first, since a clip can't play on an inactive object. Without a player or a clip
    // of that name the result is 0, so the wait has no length.
    AfterLevelAnimationObject->SetActive(true);
    if (const std::string sound = AddScoreSound(); !sound.empty()) Send(PlaySound::Create(sound));
    const auto player = AfterLevelAnimationObject->GetComponent<ClipPlayer>();
    return player && player->Play(AddScoreAnimation()) ? player->Length(AddScoreAnimation()) : 0;
}

void NEventButton::OnAnimationFinished() {
    // The timer and OnDisabled both lead here. Whichever comes first takes the callback, and the
    // other finds it empty, so release is called once.
    const auto release = std::exchange(_releaseCallback, {});
    if (!release) return;
    LogInfo("[EventButton] ---OnAnimationFinished:{0}", ActivityTag());
    // When the clip sits on the button itself, switching its object off would hide the whole
    // button.
    if (AfterLevelAnimationObject != &sceneObject()) AfterLevelAnimationObject->SetActive(false);
    release();
}
