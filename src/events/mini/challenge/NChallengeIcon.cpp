/*
 * Puts the weekly challenge on the main screen: the base class gets its tag, bundle and readiness
 * from the helper, and a click asks for the map.
 */
#include "events/mini/challenge/NChallengeIcon.h"

#include "engine/template/TemplateType.h"
#include "runtime/TextUtils.h"

DESCRIBE(NChallengeIcon) { HANDLER(OnChallenge); }

std::string NChallengeIcon::ActivityTag() const { return NChallengeHelper::activityTag; }
std::string NChallengeIcon::BundleName() const { return NChallengeHelper::BUNDLE_NAME; }
bool NChallengeIcon::IsBundleReady() const { return NChallengeHelper::IsResourceReady(); }

void NChallengeIcon::OnStart() {
    NEventButtonOTA::OnStart();
    // State carries the time that is left, so the button is redrawn with each change.
    Listen<ChallengeProps::State>([this](const auto&) { UpdateUI(); });
}

void NChallengeIcon::OnChallenge() {
    if (!NChallengeHelper::IsChallengeOpen()) return;
    // The answer may come later, after the map has loaded; just a failure needs a word.
    Send(EnterChallenge{.showWaiting = true, .onEnter = [](bool hasEntered) {
                            if (!hasEntered) GameUtils::Prompt("TID_CODE_WEEKLY_NOT_DOWNLOAD");
                        }});
}
