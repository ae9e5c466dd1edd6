/*
 * Runs the first screen of a win from opening to close. Init hands the play to Show, which stores
 * it with a callback; Open runs that callback after a delay, and from then on Fly sends icons over
 * the board. Finish puts the closing callback into the same slot, so it has to come after the
 * opening one was taken, and CloseAndCallback uses it up. Once _skipTapped is set, by a tap or by
 * CloseWithSkip, Fly and CloseAndCallback do nothing.
 */
#include "match3/levels/dialogs/LevelSuccessDialog.h"

#include "analytics/LevelRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/RoutineManager.h"
#include "engine/animation/Tween.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

DESCRIBE(LevelSuccessDialog) {
    OPTIONAL_FIELD(tapContinueLabel);
    HANDLER(OnTapContinue);
}

// The opening -------------------------------------------------------------------------------------------------------

void LevelSuccessDialog::Init(NEraseMapController& controller, std::function<void()> onOpened) {
    _mapController = &controller;
    const bool mayPlayerSkip =
        NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->M3AnimationSkipOpenLevel;
    Show(controller.eraseRuntime(), !controller.isEditor && mayPlayerSkip, std::move(onOpened));
    constexpr float cheering = 1.9f;  // seconds of its clip before the reward shows
    // The controller is checked again when the time is up, as it may be gone by then.
    BehaviourExt::Delay(*this, cheering, [this] {
        if (_mapController) _mapController->HideGoals();
    });
}

void LevelSuccessDialog::Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) {
    play = std::move(won);
    _callback = std::move(onOpened);
    // The label is an optional field. Without it there is no skipping, which is why Open and
    // OnTapContinue use it unchecked once _canSkip holds.
    _canSkip = canSkip && tapContinueLabel;
    if (tapContinueLabel) tapContinueLabel->SetActive(false);
}

void LevelSuccessDialog::Open(float seconds) {
    _initAnimFinished = true;
    if (_canSkip) tapContinueLabel->SetActive(true);
    BehaviourExt::Delay(*this, seconds, [this] {
        // The slot is emptied before the call, so a Finish inside begin() can fill it without
        // being overwritten.
        if (const auto begin = std::exchange(_callback, {})) begin();
    });
}

// Icons on their way ------------------------------------------------------------------------------------------------

Vector3 LevelSuccessDialog::PlaceOf(NCoordinate co) const {
    return _mapController->eraseMapBoard().Coordinate2WordPos(co);
}

void LevelSuccessDialog::Fly(SceneObject& icon, const Vector3& from, const Transform& target,
                             std::function<void()> onLanding) {
    if (_skipTapped) return;
    auto& flying = Template::Copy(icon, icon.Parent().Get());
    flying.SetActive(true);
    flying.transform().SetPosition(from);
    const Vector3 to = target.Position();
    const float high = rectTransfrom()->WorldBounds().Top() * 0.5f;  // three quarters of the screen
    // The curve bends through a point above the middle. From y 100 to y 300 with high at 400 it is
    // max(400, 220) = 400.
    Vector3 control = (from + to) / 2;
    control.y = std::max(high, control.y + 20);
    flyingIcons.push_back(&flying);
    Tween(flying)
        .Curve(control, to, 1, true)
        .Ease(Easing::InOutSine)
        .Then(Bind(this, [this, shown = Ref<SceneObject>(&flying), onLanding = std::move(onLanding)] {
            std::erase(flyingIcons, shown);
            if (shown) shown->Destroy();
            onLanding();
        }));
}

// The end -----------------------------------------------------------------------------------------------------------

void LevelSuccessDialog::Finish(std::function<void()> onClosed) { _callback = std::move(onClosed); }

void LevelSuccessDialog::CloseAndCallback() {
    // A second call ends here, so the dialog is popped once. After a skip, CloseWithSkip does the
    // closing instead.
    if (_skipTapped || std::exchange(closeCallBackOver, true)) return;
    NUIManager::Instance()->PopDialog(this);
    RoutineExtensions::DoDelay(std::exchange(_callback, {}), timeScale);
}

void LevelSuccessDialog::OnTapContinue() {
    if (!_canSkip || !_initAnimFinished || _skipTapped || closeCallBackOver) return;
    // Set before the bonus is skipped, so that rewards given from here on send no more icons.
    _skipTapped = true;
    NEventManager::Instance()->Send(NGB_SendSkipBi::Create(play->UUID));
    for (const auto& icon : std::exchange(flyingIcons, {})) {
        if (!icon) continue;
        Tweens::Kill(*icon);  // it never lands
        icon->Destroy();
    }
    tapContinueLabel->SetActive(false);
    if (_mapController) RoutineExtensions::Execute(_mapController->SkipBonusMode());
}

// Takes its own callback and leaves the stored one alone.
void LevelSuccessDialog::CloseWithSkip(std::function<void()> onClosed) {
    _skipTapped = true;  // or the game was left
    NUIManager::Instance()->PopDialog(this);
    RoutineExtensions::DoDelay(std::move(onClosed), 1.5f * timeScale);
}
