/*
 * Runs the life of one dialog: its clips, sounds, banner and closing. OnPush prepares the clips
 * and goes on to Appear, OnPop goes on to Disappear, and both build an end callback that finishes
 * the job. With a clip, Play hands that callback to the manager's Move, which keeps it until the
 * time is up or EndMotion is called; without one it runs at once. Callbacks and hooks may destroy
 * the dialog, so they hold a Ref to it and check it again before each further use.
 */
#include "ui/dialogs/NGameDialogBase.h"

#include "ads/AdEvents.h"
#include "core/scene/LayoutUtils.h"
#include "core/scene/SceneUtils.h"
#include "engine/base/Log.h"
#include "engine/scene/Rest.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "home/main/PopEvents.h"
#include "home/story/NIntroManager.h"
#include "sdk/NPlatformUtils.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/FadingGroup.h"
#include "ui/widgets/NBackButton.h"

DESCRIBE(NGameDialogBase) {
    FIELD(openAnim);
    FIELD(closeAnim);
    FIELD(openSound);
    FIELD(closeSound);
    FIELD(_isIgnoreMask);
    FIELD(_isFullScreen);
    FIELD(_isTopUI);
    FIELD(_sendPushEvent);
    FIELD(_isPassBackButtonEvent);
    FIELD(tapBlankAreaClose);
    FIELD(applyTimescale);
    FIELD(hideFlyFx);
    FIELD(DialogType);
    FIELD(FaceElements);
    HANDLER(OnClose);
}

static void Call(const std::function<void()>& callback) {
    if (callback) Guarded("a dialog's callback", callback);
}
// What a derived class adds to opening and closing must not keep them from coming to their end.
static void Tell(const Ref<NGameDialogBase>& dialog, void (NGameDialogBase::*hook)()) {
    if (dialog) Guarded(dialog->ClassName(), [&] { (*dialog.*hook)(); });
}

Ref<NUIManager> NGameDialogBase::dialogManager() { return NUIManager::Instance(); }

// Clips ---------------------------------------------------------------------------------------------------------

std::string NGameDialogBase::InitAnimClip(const NamedClip& clip) {
    // An empty name stands for "no clip"; Appear and Disappear test for it and then end at once.
    if (!clip.clip) return "";
    auto& player = GameUtils::GetOrAddComponent<ClipPlayer>(sceneObject());
    // The player may have the clip from an earlier call, so it is added only once.
    if (!player.Has(clip.name)) player.AddClip(clip.name, clip.clip);
    return clip.name;
}

void NGameDialogBase::InitAnimation() {
    openAnimName = InitAnimClip(openAnim);
    closeAnimName = InitAnimClip(closeAnim);
}

static float LengthOf(const NGameDialogBase& dialog, const std::string& clip) {
    const auto player = dialog.GetComponent<ClipPlayer>();
    return player ? player->Length(clip) : 0;
}
float NGameDialogBase::PushTime() const { return LengthOf(*this, openAnimName); }
float NGameDialogBase::PopTime() const { return LengthOf(*this, closeAnimName); }

// For one that is still opening: all that both clips move goes from where it is to where the closing ends.
static std::shared_ptr<const Clip> ClosingFrom(const Clip& opening, float at, const Clip& closing) {
    const auto clip = std::make_shared<Clip>(closing);
    // With a scale of 0.5 when the opening is cut short and a closing that ends at 0, the track
    // runs from 0.5 to 0 over the whole closing clip. Tracks that the opening doesn't share, and
    // "active", keep their own curve.
    for (Clip::Track& track : clip->tracks)
        for (const Clip::Track& same : opening.tracks)
            if (same.path == track.path && same.property == track.property && track.property != "active")
                track.curve = Curve({{0, same.curve.At(at)}, {clip->length, track.curve.At(clip->length)}});
    return clip;
}

float NGameDialogBase::Play(const std::string& clip, bool closes, std::function<void()> onEnd) {
    const auto player = GetComponent<ClipPlayer>();
    // The result is used unchecked, so the name must be among the player's clips; isEarly makes
    // sure of that for both names.
    const auto find = [&](const std::string& name) {
        return std::ranges::find(player->Clips(), name, &NamedClip::name)->clip;
    };
    const bool isEarly = closes && openSeconds > 0 && player->IsPlaying(openAnimName) && player->Has(clip);
    // The part of the opening that has been played: 0.1 of 0.4 seconds gives 0.25, and the opening
    // clip is then read at a quarter of PushTime(). 1 means that there is nothing to join on to.
    const float opened = isEarly ? static_cast<float>(Time::now - openStart) / openSeconds : 1;
    if (isEarly) player->AddClip("early", ClosingFrom(*find(openAnimName), PushTime() * opened, *find(clip)));
    float seconds = PlayAnimation(isEarly ? "early" : clip, {}, !applyTimescale);
    if (closes) {
        // Closed at the very moment it opened: it jumps to the end of its closing, and its motion
        // is over at the manager's next update.
        if (opened == 0) player->SetTime(PopTime()), seconds = 0;  // nobody has seen it
    } else {
        openStart = Time::now;
        openSeconds = seconds;
    }
    dialogManager()->Move(*this, seconds, closes, std::move(onEnd));
    dialogManager()->ResetOrder();  // the mask comes or goes with it
    return seconds;
}

// Opening -------------------------------------------------------------------------------------------------------

float NGameDialogBase::OnPush(std::function<void()> callback) {
    // Must come before Appear, which reads openAnimName.
    InitAnimation();
    _isPushed = true;
    openStart = Time::now;
    _isClosing = false;
    if (openSound != ButtonSound::None) Send(PlaySound::Create(openSound));
    return Appear([callback = std::move(callback), self = Ref<NGameDialogBase>(this)] {
        Call(callback);
        if (self) self->TryShowBanner();
    });
}

float NGameDialogBase::Appear(std::function<void()> callback) {
    // One that is closing for good is not brought back, and the callback is not called.
    if (isClosing()) return 0;
    // Must come before SetVisible: a Disappear still under way ends with SetVisible(false), and
    // would otherwise hide the dialog after its return.
    dialogManager()->EndMotion(*this);
    SetVisible(true);
    Tell(this, &NGameDialogBase::OnAppearStart);
    const auto end = [callback = std::move(callback), self = Ref<NGameDialogBase>(this)] {
        if (self && !self->IsActiveAndEnabled())  // hidden in the middle, it comes back as it should have been
            if (const auto player = self->GetComponent<ClipPlayer>())
                player->Show(self->openAnimName, self->PushTime());
        Call(callback);
        Tell(self, &NGameDialogBase::OnAppearFinished);
    };
    if (!openAnimName.empty()) return Play(openAnimName, false, end);
    end();
    return 0;
}

void NGameDialogBase::OpenWith(const std::string& clip) {
    openAnimName = clip;
    openStart = Time::now;
    // The motion begun by the push goes on with its old callback; only its end moves to fit the
    // new clip. Without a running motion SetMotionTime changes nothing.
    openSeconds = PlayAnimation(clip, {}, !applyTimescale);
    dialogManager()->SetMotionTime(*this, openSeconds);
}

void NGameDialogBase::OnBecomeTop(bool) { TryShowBanner(); }

void NGameDialogBase::SetVisible(bool visible) {
    _isHidden = !visible;
    SetResting(sceneObject(), !visible);
    Guarded(ClassName(), [&] { OnVisible(visible); });
}

void NGameDialogBase::SetIgnoreMask(bool ignores) {
    if (std::exchange(_isIgnoreMask, ignores) != ignores) dialogManager()->ResetOrder();
}

// Closing -------------------------------------------------------------------------------------------------------

void NGameDialogBase::OnBackKey() {
    if (NIntroManager::Instance()->IsIntroRunning) return;
    // The first valid marker decides. If it has no Button, nothing is pressed and no other marker
    // is tried.
    for (const auto& marker : sceneObject().GetComponentsInChildren<NBackButton>(true)) {
        if (!marker->IsValid()) continue;
        if (const auto button = marker->GetComponent<Button>()) button->CallHandlers();
        return;
    }
}

void NGameDialogBase::CloseDialog() {
    // PopDialog may destroy this dialog, so the flag below is set through a Ref that can tell.
    // Only with that flag does isClosing() hold, which keeps Appear from reviving it while its
    // clip runs.
    const Ref<NGameDialogBase> self = this;
    ClosedBeginEvent();
    dialogManager()->PopDialog(self);
    if (self) _realClose = true;
}

// The player must not sit before a button that does nothing, nor before a dialog that it has opened and could not fill.
// The lowest dialog is the screen itself, and stays.
void NGameDialogBase::OnDisappearFinished() {
    DisappearEvent();
    if (LetsTipsPop()) Send<CheckPopTipsCondition>();
}

void NGameDialogBase::OnHandlerFailed() {
    // A top dialog whose openStart is this very moment counts as opened by the failed handler, and
    // it closes in place of this one. Otherwise this one closes, unless its index is 0, or -1 for
    // one that is no longer on the stack.
    const auto top = dialogManager()->GetTop();
    if (top && top != this && top->openStart == Time::now) return top->CloseDialog();
    if (dialogManager()->FindDialogIndex(this) > 0) CloseDialog();
}

float NGameDialogBase::OnPop(std::function<void()> callback) {
    _isPushed = false;
    ForceDestroyFlyFx();
    // One that is hidden already goes without a sound.
    if (closeSound != ButtonSound::None && !_isHidden) Send(PlaySound::Create(closeSound));
    TryHideBanner();
    return Disappear(std::move(callback), true);
}

float NGameDialogBase::Disappear(std::function<void()> callback, bool needDestroy) {
    dialogManager()->EndMotion(*this);
    // Settled before anything changes: an inactive dialog or one being destroyed plays no clip,
    // and then OnDisappearFinished isn't called either.
    const bool plays = !closeAnimName.empty() && IsActiveAndEnabled() && !sceneObject().IsDestroying();
    const auto end = [=, self = Ref<NGameDialogBase>(this)] {
        // The order matters: the dialog is destroyed or hidden, _isClosing is cleared, and only
        // then do the hook and the callback run. ClosedEvent comes last, and only for a dialog
        // that is over.
        if (self) {
            if (needDestroy)
                self->sceneObject().Destroy();
            else
                self->SetVisible(false);
            self->_isClosing = false;
            if (plays) Tell(self, &NGameDialogBase::OnDisappearFinished);
        }
        Call(callback);
        if (self && needDestroy) self->ClosedEvent();
    };
    if (plays) {
        _isClosing = true;
        // Set when the clip starts, not when it ends, so that ResetOrder and
        // OptimizeFullScreenDialog already count it as hidden.
        _isHidden = !needDestroy;
        if (needDestroy)
            for (const auto& group : sceneObject().GetComponentsInChildren<FadingGroup>())
                if (!group->sceneObject().Parent()->GetComponentInParent<CanvasGroup>())
                    group->Veil();  // else it goes with that
        return Play(closeAnimName, true, end);
    }
    end();
    return 0;
}

void NGameDialogBase::ForceDestroyFlyFx() {
    if (_flyFx) _flyFx->Destroy();
    _flyFx = nullptr;
}

// Sounds, banners and phones --------------------------------------------------------------------------------------

void NGameDialogBase::PlaySound(const std::string& audioName) { Send(::PlaySound::Create(audioName)); }

void NGameDialogBase::TryShowBanner() {
    LogInfo("[NGameDialogBase.TryShowBanner] is called");
    // The flag is set only when the receiver calls back, so TryHideBanner sends nothing for a
    // banner that never came.
    Send(NGA_TryShowBanner::Create(_dialogName, Bind(this, [this] { m_bannerShowing = true; })));
}

void NGameDialogBase::TryHideBanner() {
    LogInfo("[NGameDialogBase.TryHideBanner] is called. m_bannerShowing is {0}.", m_bannerShowing ? "true" : "false");
    if (std::exchange(m_bannerShowing, false)) Send<NGA_HideBanner>();
}

void NGameDialogBase::AdjustBottomIfIsIPhoneX(int pixels) {
    if (NPlatformUtils::IsIPhoneX()) GameUtils::SetBottom(*rectTransfrom(), static_cast<float>(pixels));
}
