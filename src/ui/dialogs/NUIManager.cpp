/*
 * Keeps the stack of open dialogs, the lowest first, and the motions of those whose clips run.
 * Opening puts a loaded dialog on the stack before its OnPush; closing takes it off before its
 * OnPop, so it can play its last clip while nobody finds it any more. Clips end in OnLateUpdate,
 * which runs the callback stored by Move. ResetOrder then settles sibling order and mask, and
 * OptimizeFullScreenDialog decides who rests. Hooks and listeners may change the stack at almost
 * any step, so it is checked again after them.
 */
#include "ui/dialogs/NUIManager.h"

#include <algorithm>

#include "devtools/DebugEvents.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Rest.h"
#include "engine/scene/Time.h"
#include "engine/ui/Image.h"
#include "ui/dialogs/DialogEvents.h"

// The stack. Its layers and templates are in NUIManagerLayers.cpp.

using Dialog = NUIManager::Dialog;

static void Call(const NUIManager::Callback& callback) {
    if (callback) Guarded("a dialog's callback", callback);
}
static NUIManager::Callback Once(NUIManager::Callback callback) {
    // Copies of the function share one flag, set before the call. Open and Close can therefore
    // call it after an error even if the dialog has called it already.
    return [callback = std::move(callback), isOver = std::make_shared<bool>(false)] {
        if (!std::exchange(*isOver, true)) Call(callback);
    };
}
template <class Function>
static void Tell(const Dialog& dialog, Function function) {
    if (dialog) Guarded(dialog->ClassName(), [&] { function(*dialog); });
}

// Opening -------------------------------------------------------------------------------------------------------

Dialog NUIManager::PushDialog(const std::string& name, Callback callback, bool isTop, const std::string& eventName) {
    lastTimePushDialogName = name;
    LogInfo("Push: {0}", name);
    return Open(LoadDialog(name, isTop, eventName), name, std::move(callback));
}

Dialog NUIManager::PushDialogIfNotExist(const std::string& name, const std::string& eventName) {
    if (!FindDialogByName(name)) return PushDialog(name, {}, false, eventName);
    LogWarning("The dialog: {0} has existed!", name);
    // The answer is empty, not the dialog that is there, so a caller must check it before use.
    return {};
}

Dialog NUIManager::PushDialogWithFullName(const std::string& path, Callback callback, bool isTop) {
    lastTimePushDialogName = path;
    LogInfo("Push: {0}", path);
    const Dialog dialog = LoadDialogWithFullName(path, isTop);
    return Open(dialog, dialog ? dialog->dialogName() : path, std::move(callback));
}

Routine NUIManager::PushDialogAsync(std::string name, std::shared_ptr<RoutineRetWrapper<Dialog>> result,
                                    Callback callback, bool isTop) {
    lastTimePushDialogName = name;
    LogInfo("Push: {0}", name);
    // The stack stays as it is until loading is over. If loading fails, Open logs it and
    // result->ret is empty.
    const auto loaded = std::make_shared<RoutineRetWrapper<Dialog>>();
    co_await LoadDialogAsync(name, loaded, isTop);
    result->ret = Open(loaded->ret, name, std::move(callback));
}

Dialog NUIManager::Open(Dialog dialog, const std::string& name, Callback callback) {
    if (!dialog) {
        LogError("can't find the ui prefab:{0}", name);
        return {};
    }
    const bool tells = dialog->sendPushEvent();
    if (tells) Send(DialogPushBefore::Create(name, dialog));
    const Dialog below = GetTop();
    Tell(below, [](auto& top) { top.OnLoseTop(); });
    _dialogs.push_back(dialog);
    Tell(dialog, [](auto& top) { top.OnBecomeTop(true); });
    // Sent when the dialog is already on the stack, so that listeners can find it by name or close
    // it again.
    if (tells) Send(DialogPush::Create(name, dialog));
    // OnPush is skipped then, and no DialogPushFinish is sent, but the callback still runs.
    if (!IsDialogShow(dialog)) return Call(callback), dialog;  // somebody who heard of it has closed it
    const Callback end = Once([=, this] {
        if (tells) Send(DialogPushFinish::Create(name));
        Call(callback);
        OptimizeFullScreenDialog();
    });
    try {
        dialog->OnPush(end);
    } catch (const std::exception& error) {
        // A dialog whose opening fails stays on the stack, and whoever waits for it is still
        // called.
        Log::Exception(error, name);
        end();
    }
    ResetOrder();
    // Checked again, as OnPush and its callbacks may have closed either of them.
    if (below && dialog && dialog->hideFlyFx) below->ForceDestroyFlyFx();
    Send(DebugUIInfo::Create(UIINFO_MODE::pushDlg, name));
    return dialog;
}

Dialog NUIManager::InsertDialogBelow(Dialog below, const std::string& name) {
    LogInfo("Insert: {0}", name);
    const Dialog dialog = LoadDialog(name);
    // The new dialog is loaded before this check, so it has to be destroyed if there is nothing to
    // put it below.
    if (!dialog || !IsDialogShow(below)) {
        LogError("can't find the ui prefab:{0}", name);
        if (dialog) dialog->sceneObject().Destroy();
        return {};
    }
    // Both end up on top: inserting C below B turns A, B, D into A, D, C, B. With B taken out
    // first, D is the one told that it loses the top.
    std::erase(_dialogs, below);
    if (dialog->sendPushEvent()) Send(DialogPushBefore::Create(name, dialog));
    Tell(GetTop(), [](auto& top) { top.OnLoseTop(); });
    _dialogs.insert(_dialogs.end(), {dialog, below});
    TellTop();
    Send(DialogPush::Create(name));
    Tell(dialog, [&](auto& inserted) {
        inserted.OnPush([=, this] {
            Send(DialogPushFinish::Create(name));
            OptimizeFullScreenDialog();
        });
    });
    ResetOrder();
    return dialog;
}

// Closing -------------------------------------------------------------------------------------------------------

bool NUIManager::PopDialog(Dialog dialog, Callback callback) {
    if (IsDialogShow(dialog)) EndMotion(*dialog);  // whoever waits for its opening hears of that first
    // Ending the motion may have closed it. The callback runs even if there was nothing to close;
    // only the answer tells the difference.
    if (!IsDialogShow(dialog)) {
        Call(callback);
        return false;
    }
    // Copied, because the dialog may be gone when DialogPopFinish is sent.
    const std::string name = dialog->dialogName();
    if (dialog == GetTop()) Tell(dialog, [](auto& top) { top.OnLoseTop(); });
    // Off the stack before anyone hears of it: listeners of DialogPop, such as the conflict logic,
    // ask IsDialogShow and must find it closed.
    std::erase(_dialogs, dialog);
    // What it covered must wake before its closing clip starts, not after.
    if (dialog->isFullScreen()) OptimizeFullScreenDialog();
    Send(DialogPop::Create(name, dialog));
    Send(DebugUIInfo::Create(UIINFO_MODE::popDlg, name));
    // Runs after the closing clip, or at once without one. The new top hears OnBecomeTop only
    // then, and hears it even if the closed dialog was not the top.
    Close(dialog, [=, this] {
        TellTop();
        ResetOrder();
        Call(callback);
        Send(DialogPopFinish::Create(name));
    });
    ResetOrder();
    return true;
}

bool NUIManager::PopDialog(const std::string& name, Callback callback) {
    const Dialog dialog = FindDialogByName(name);
    // Unlike the other PopDialog, this one doesn't call back if no dialog has that name.
    if (dialog) PopDialog(dialog, std::move(callback));
    return static_cast<bool>(dialog);
}

// One whose own closing fails goes without it.
void NUIManager::Close(const Dialog& dialog, Callback callback) {
    const Callback end = Once(std::move(callback));
    try {
        // TakeOff comes here without ending the motions first, so an opening still under way is
        // finished now.
        EndMotion(*dialog);
        dialog->OnPop(end);
    } catch (const std::exception& error) {
        Log::Exception(error, dialog ? dialog->ClassName() : "a dialog");
        if (dialog) dialog->sceneObject().Destroy();
        end();
    }
}

void NUIManager::TellTop() {
    Tell(GetTop(), [](auto& top) { top.OnBecomeTop(false); });
}

// All at once, from the top down. What they open while they close stays.
void NUIManager::TakeOff(const std::function<bool(const NGameDialogBase&)>& goes, int bottom) {
    // First all are taken off and only then closed, so hooks that run during the closing see the
    // stack as it will be. Going down keeps the lower indexes valid while erasing. With A, B, C
    // and bottom 1, C closes, then B, and A stays.
    std::vector<Dialog> leaving;
    for (int i = GetDialogDepth() - 1; i >= bottom; --i)
        if (!_dialogs[i] || goes(*_dialogs[i])) {
            leaving.push_back(_dialogs[i]);
            _dialogs.erase(_dialogs.begin() + i);
        }
    for (const Dialog& dialog : leaving)
        if (dialog) Close(dialog, {});
    TellTop();
    OptimizeFullScreenDialog();
}

void NUIManager::ClearDialogsTillLevel(int level) {
    // A level below 0 counts as 0 and clears the whole stack.
    TakeOff([](const NGameDialogBase&) { return true; }, std::max(level, 0));
    Send(ClearDialog::Create(level));
}

void NUIManager::ClearDialogsExcept(const std::vector<std::string>& names) {
    // Sends no ClearDialog, and TakeOff sends no DialogPop; those who must know can listen to the
    // dialog's own ClosedEvent.
    TakeOff([&](const NGameDialogBase& dialog) { return !Contains(names, dialog.dialogName()); }, 0);
}

// Looking ---------------------------------------------------------------------------------------------------------

Dialog NUIManager::GetUnder(int offset) const {
    // With A, B, C an offset of 0 gives C and 1 gives B. The offset must be less than the depth; a
    // stack of fewer than two gives none.
    return GetDialogDepth() < 2 ? Dialog() : _dialogs.at(GetDialogDepth() - 1 - offset);
}

int NUIManager::FindDialogIndex(const Dialog& dialog) const {
    // An empty dialog gives -1, even if the stack holds an empty entry.
    const auto found = dialog ? std::find(_dialogs.begin(), _dialogs.end(), dialog) : _dialogs.end();
    return found == _dialogs.end() ? -1 : static_cast<int>(found - _dialogs.begin());
}

Dialog NUIManager::FindDialogByName(std::string_view name) const {
    // If several share the name, the lowest one is found.
    for (const Dialog& dialog : _dialogs)
        if (dialog && dialog->dialogName() == name) return dialog;
    return {};
}

Dialog NUIManager::FindLoadingUI() const {
    const Dialog usual = FindDialogByName("Main_Login_Dialog");
    return usual ? usual : FindDialogByName("Main_Festival_Login_Dialog");
}

std::string NUIManager::DumpUIStack() const {
    std::string names;
    for (auto dialog = _dialogs.rbegin(); dialog != _dialogs.rend(); ++dialog)
        if (*dialog) names += (*dialog)->dialogName() + "\n";
    return names;
}

void NUIManager::Dump() const {
    for (const Dialog& dialog : _dialogs)
        if (dialog)
            LogInfo("dialog name : {0}, siblingIndex : {1}", dialog->dialogName(),
                    dialog->sceneObject().SiblingIndex());
}

// What the player does ----------------------------------------------------------------------------------------------

void NUIManager::OnBackKey() {
    // The handler may close dialogs, so the index is held against the current depth at each step.
    for (int i = GetDialogDepth() - 1; i >= 0 && i < GetDialogDepth(); --i) {
        const Dialog dialog = _dialogs[i];
        // Read before the handler runs, since the dialog may be gone after it.
        const bool passes = dialog && dialog->isPassBackButtonEvent();
        Tell(dialog, [](auto& top) { top.OnBackKey(); });
        if (!passes) return;
    }
}

void NUIManager::OnTouchBlankMask() {
    const Dialog top = GetTop();
    if (top && top->tapBlankAreaClose) Tell(top, [](auto& dialog) { dialog.OnClose(); });
}

// The order on the screen ---------------------------------------------------------------------------------------------

void NUIManager::ForceDialogTop(const std::string& name) {
    const Dialog dialog = FindDialogByName(name);
    if (!dialog) return;
    // Only its place changes: neither OnLoseTop nor OnBecomeTop is called. ResetOrder, reached
    // through the last call, raises its object on the screen.
    std::erase(_dialogs, dialog);
    _dialogs.push_back(dialog);
    OptimizeFullScreenDialog();
}

// Each lies above the one before it, as far as they share a layer. The mask lies right below the topmost one that wants
// it and can be seen, if that is not the lowest of all.
void NUIManager::ResetOrder() {
    Ref<SceneObject> before, dimming;
    for (int i = 0; i < GetDialogDepth(); ++i) {
        if (!_dialogs[i]) continue;
        SceneObject& object = _dialogs[i]->sceneObject();
        // With the one before at index 5, an object at 2 is moved to 5, while one at 7 stays where
        // it is.
        if (before && before->Parent() == object.Parent() && object.SiblingIndex() < before->SiblingIndex())
            object.SetSiblingIndex(before->SiblingIndex());
        before = &object;
        const bool isShown = object.IsActiveSelf() && !_dialogs[i]->IsHidden();
        // Later ones overwrite earlier ones, so the topmost wins.
        if (i > 0 && isShown && !_dialogs[i]->isIgnoreMask()) dimming = &object;
    }
    // The dark changes along with the clips that still run. If the last ends in 0.35 seconds, it
    // takes 0.2 to settle below a dialog, but the full 0.35 to go away altogether; with no clip
    // running it takes none.
    double end = Time::now;
    for (const Motion& motion : motions) end = std::max(end, motion.end);
    const float seconds = static_cast<float>(end - Time::now);
    mask.LieBelow(dimming, dimming ? std::min(seconds, 0.2f) : seconds);
}

void NUIManager::OptimizeFullScreenDialog() {
    const auto dialogs = _dialogs;  // hooks may change it
    // A full-screen dialog covers nothing until it has opened, so those below stay in view during
    // its clip. Open's end callback comes here again afterwards, when the motion is already off
    // the list.
    const auto isOpening = [this](const Dialog& dialog) {
        return std::ranges::any_of(motions, [&](const Motion& at) { return at.dialog == dialog && !at.closes; });
    };
    bool isCovered = false;
    // From the top down: with A, B, C and B full-screen, C and B stay awake and A rests. A hidden
    // dialog rests too, but covers nothing.
    for (auto at = dialogs.rbegin(); at != dialogs.rend(); ++at) {
        const Dialog& dialog = *at;
        if (!dialog) continue;
        SetResting(dialog->sceneObject(), isCovered || dialog->IsHidden());
        isCovered = isCovered || (dialog && dialog->isFullScreen() && !dialog->IsHidden() && !isOpening(dialog));
    }
    ResetOrder();
}

// Clips of opening and closing dialogs --------------------------------------------------------------------------

void NUIManager::Move(NGameDialogBase& dialog, float seconds, bool closes, Callback onEnd) {
    // Even a motion of 0 seconds doesn't call back from here; it waits for OnLateUpdate or
    // EndMotion.
    motions.push_back({&dialog, Time::now + seconds, closes, std::move(onEnd)});
    BlockTouches();
}

void NUIManager::SetMotionTime(const NGameDialogBase& dialog, float seconds) {
    for (Motion& motion : motions)
        if (motion.dialog == &dialog) motion.end = Time::now + seconds;
}

void NUIManager::EndMotion(const NGameDialogBase& dialog) {
    for (size_t i = 0; i < motions.size(); ++i)
        if (motions[i].dialog == &dialog) return EndMotion(i);
}

void NUIManager::EndMotion(size_t index) {
    // The callback is taken out and the entry erased before the call, because it may start or end
    // other motions. Asking to end the same one again then finds nothing, so it can't run twice.
    const Callback onEnd = std::move(motions[index].onEnd);
    motions.erase(motions.begin() + static_cast<std::ptrdiff_t>(index));
    BlockTouches();
    Call(onEnd);
}

// No dialog takes touches while it closes, so that a second tap can't answer it twice, or press what lies below.
void NUIManager::BlockTouches() {
    const bool closes = std::any_of(motions.begin(), motions.end(), [](const Motion& motion) { return motion.closes; });
    if (transMaskLayer->IsActiveSelf() == closes) return;
    transMaskLayer->SetActive(closes);
    // Asks for the place behind all its siblings, so that it lies above them.
    transMaskLayer->SetSiblingIndex(transMaskLayer->Parent()->ChildCount());
}

void NUIManager::OnLateUpdate() {
    // A motion is also over when its dialog is gone, switched off or being destroyed, so that its
    // callback is not left waiting for a clip that no longer runs.
    const auto isOver = [](const Motion& motion) {
        const Dialog& dialog = motion.dialog;
        return !dialog || !dialog->IsActiveAndEnabled() || dialog->sceneObject().IsDestroying() ||
               Time::now >= motion.end;
    };
    for (size_t i = 0; i < motions.size();) {
        if (isOver(motions[i]))
            EndMotion(i), i = 0;  // it may have begun or ended others
        else
            ++i;
    }
    // Those that were destroyed without being closed.
    const auto isGone = [](const Dialog& dialog) { return !dialog || dialog->sceneObject().IsDestroying(); };
    // Searched from the start each time, since closing one runs hooks that may change the stack.
    // One that still exists goes through PopDialog with all its events; an empty entry can only be
    // erased, and the new top told.
    for (auto gone = _dialogs.end();
         (gone = std::find_if(_dialogs.begin(), _dialogs.end(), isGone)) != _dialogs.end();) {
        if (const Dialog dialog = *gone) {
            PopDialog(dialog);
        } else {
            _dialogs.erase(gone);
            TellTop();
            OptimizeFullScreenDialog();
        }
    }
    // Last, so that it follows what the motions and removals above have changed in this update.
    mask.Fade();
}
