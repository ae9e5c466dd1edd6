/*
 * Connects the layer to its events and runs the tips. A tip pauses the intro, fits its box to the
 * text and starts a routine that opens and closes it. One tip shows at a time: EndTip stops the
 * running routine, hides the box and lets the intro go on before the next begins.
 */
#include "ui/prompts/NCommonPromptLayer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "ui/SoundEvents.h"
#include "ui/counters/NFlyResIcon.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NCommonPromptLayer) {
    FIELD(tip);
    FIELD(promptTipLabel);
    FIELD(coinFlyTemplate);
    FIELD(gemFlyTemplate);
    FIELD(itemFlyTemplate);
    FIELD(beatyFlyTemplate);
    FIELD(ticketFlyTemplate);
    FIELD(halloweenCurrencyFlyTemplate);
    FIELD(iconFlyTemplate);
    FIELD(oneCoinFlyTemplate);
    FIELD(screenFadeCfgs);
}
DESCRIBE(NCommonPromptLayer::ScreenFadeConfig) {
    FIELD(type);
    FIELD(dialog);
    FIELD(fadeInAnim);
    FIELD(fadeOutAnim);
    FIELD(sound);
}

void NCommonPromptLayer::OnWake() {
    tip->SetActive(false);
    Listen(&NCommonPromptLayer::ShowTip);
    Listen(&NCommonPromptLayer::IntroShowTip);
    Listen<CloseTip>([this](const auto&) { EndTip(); });
    Listen(&NCommonPromptLayer::FlyResource);
    Listen(&NCommonPromptLayer::PlayResourceDecrease);
    Listen(&NCommonPromptLayer::FlyEffect);
    Listen(&NCommonPromptLayer::CoverScreen);
    // True while at least one cover is at work; CountScreenFades reports when this turns.
    DefineProperty<ScreenFadeState>([this] { return ScreenFadeState::Create(screenFades > 0); });
}

// Tips ----------------------------------------------------------------------------------------------------------

void NCommonPromptLayer::ShowTip(const PromptShowTip& event) {
    EndTip();
    LogInfo("ShowTip({0})", event.text);
    // During the intro an ordinary tip is dropped, though it has already ended the one before it.
    if (!NIntroManager::Instance()->IsIntroRunning) StartTip(event.text);
}

void NCommonPromptLayer::IntroShowTip(const PromptIntroShowTip& event) {
    EndTip();
    LogInfo("IntroShowTip({0})", event.text);
    StartTip(event.text);
}

void NCommonPromptLayer::StartTip(const std::string& text) {
    Send(PlaySound::Create("ui_tips"));
    isIntroPaused = true;
    Send(IntroPause::Create(false));
    NLocalizeLabel::SetText(promptTipLabel, text);
    constexpr float widest = 760, margins = 72;
    // Measured after the text is set. A text 500 wide gives a box of 572; one of 700 gives 760
    // instead of 772.
    tip->FindRect()->SetSize({std::min(promptTipLabel->PreferredWidth() + margins, widest), 0});
    tip->SetActive(true);
    tipRun = StartRoutine(RunTip());
}

// A routine, since the end of a level stops all tweens.
Routine NCommonPromptLayer::RunTip() {
    PlayAnimation("form_tips_open");
    co_await Seconds(1.5f);
    PlayAnimation("form_tips_close");
    // The intro goes on as the tip starts to close. If EndTip comes in the second that follows,
    // the flag is already cleared and no second resume is sent.
    ResumeIntro();
    co_await Seconds(1);
    tip->SetActive(false);
}

void NCommonPromptLayer::EndTip() {
    tipRun.Stop();
    tip->SetActive(false);
    ResumeIntro();
}

void NCommonPromptLayer::ResumeIntro() {
    if (std::exchange(isIntroPaused, false)) Send<IntroResume>();
}
