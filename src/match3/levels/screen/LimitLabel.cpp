/*
 * Shows the moves or seconds left, setting a change of one at once and counting through larger
 * ones. MoveChanged compares Left with the shown currentMove and then calls SetMoveText or starts
 * CountTo, whose steps also pass through SetMoveText. That method thus keeps currentMove and the
 * text together and, for moves, the warning as well.
 */
#include "match3/levels/screen/LimitLabel.h"

#include <cmath>

#include "engine/animation/ClipPlayer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"

static constexpr const char* warning = "5_anima_3";

DESCRIBE(LimitLabel) {
    FIELD(title);
    FIELD(number);
    FIELD(unLimitFlag);
    FIELD(limitLabelBgArr);
    FIELD(fxMove);
}

void LimitLabel::Init(const NEraseRuntimeData& runtime) {
    play = &runtime;
    const bool isUnlimited = play->extraMapData && play->extraMapData->isUnlimitedStep;
    NLocalizeLabel::SetText(title, play->mode() == NMapMode::TIME ? "TID_CODE_TIME" : "TID_CODE_MOVES");
    number->sceneObject().SetActive(!isUnlimited);
    unLimitFlag->SetActive(isUnlimited);
    StopCounting();
    currentMove = Left();
    // Comes before SetMoveText, which may start the warning again at once if the new page begins
    // with few moves.
    EndWarning();
    SetMoveText(currentMove);
}

int LimitLabel::Left() const {
    return play->mode() == NMapMode::TIME ? static_cast<int>(std::nearbyint(play->timeLeft())) : play->moveLeft();
}

void LimitLabel::MoveChanged() {
    if (!play || unLimitFlag->IsActiveSelf()) return;
    const int left = Left();
    // The running count reads countTo at each step, so a small shift needs no new tween: on its
    // way to 15, it ends at 14 once the clock says so.
    if (runMoveTween && runMoveTween->IsPlaying() &&
        std::abs(countTo - left) < 2) {  // the clock runs on while it counts
        countTo = left;
        return;
    }
    StopCounting();
    std::abs(currentMove - left) < 2 ? SetMoveText(left) : CountTo(left);
}

void LimitLabel::CountTo(int left) {
    countTo = left;
    if (currentMove < left) {
        fxMove->SetActive(true);
        Send(PlaySound::Create("m_add_steps"));
    }
    const auto count = [this, from = currentMove](float part) {
        // The cast cuts off the fraction: from 10 to 15, half way shows 12, and the full part
        // gives exactly 15.
        SetMoveText(from + static_cast<int>(part * static_cast<float>(countTo - from)));
    };
    runMoveTween = Tween().Run(0.4f * timeScale, Bind(this, count)).Ease(Easing::InSine).Then(Bind(this, [this] {
        StopCounting();
    }));
}

void LimitLabel::StopCounting() {
    if (auto tween = std::exchange(runMoveTween, {})) tween->Kill();
    fxMove->SetActive(false);
}

void LimitLabel::SetMoveText(int value) {
    currentMove = value;
    if (play->mode() == NMapMode::TIME) {
        // 125 seconds become "2 : 05". The floor of 0 keeps a negative rest out of the text.
        number->SetText(Format("{0} : {1:D2}", value / 60, std::max(value % 60, 0)));
    } else {
        number->SetText(std::to_string(value));
        // Judged by the play's real moves, not by the value shown, so a count upwards ends the
        // warning at its first step.
        Warn(!play->goal.IsTargetFinished() && play->moveLeft() <= NGameRuntime::GameConfig()->M3StepRemind);
    }
}

void LimitLabel::Warn(bool isLow) {
    if (isLow == playedLimitAni) return;
    playedLimitAni = isLow;
    for (const auto& ground : limitLabelBgArr) ground->SetActive(isLow);
    const auto clips = GetComponent<ClipPlayer>();
    isLow ? static_cast<void>(clips->Play(warning)) : clips->Stop();
}

void LimitLabel::EndWarning() {
    // Pretends that the warning runs, since Warn returns early when nothing changes.
    playedLimitAni = true;
    Warn(false);
}

void LimitLabel::SetTimeScale(float timeScale) { GetComponent<ClipPlayer>()->SetSpeed(warning, 1 / timeScale); }
Vector3 LimitLabel::NumberPosition() const { return number->transform().Position(); }
