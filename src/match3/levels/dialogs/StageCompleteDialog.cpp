/*
 * Shows a reward that the wallet already holds, and after a tap lets it fly to the counter, closes
 * the dialog and leaves. Show has to run before OnContinue, since it stores the play, the reward
 * and the callback that the tap uses.
 */
#include "match3/levels/dialogs/StageCompleteDialog.h"

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/counters/NUserResLabel.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/Payout.h"
#include "userdata/Wallet.h"

DESCRIBE(StageCompleteDialog) {
    FIELD(message);
    FIELD(reward);
    FIELD(counter);
    FIELD(icon);
    FIELD(countLabel);
    FIELD(tap);
    HANDLER(OnContinue);
}

void StageCompleteDialog::Show(LevelPlay won, ItemType rewardType, int rewardCount, std::function<void()> leave) {
    _runtime = std::move(won);
    type = rewardType;
    count = rewardCount;
    _callback = std::move(leave);
    reward->SetActive(count > 0);
    counter->SetActive(count > 0);
    countLabel->SetText("+" + std::to_string(count));
    // The balance already includes the reward, so the counter starts below it: with 150 in the
    // wallet and 20 won it starts at 130.
    counter->GetComponentInChildren<NUserResLabel>(true)->SetInitValue(Wallet::Balance(type) - count);
    constexpr float opening = 1;  // seconds
    BehaviourExt::Delay(*this, opening, [this] { tap->SetActive(true); });
}

void StageCompleteDialog::OnContinue() {
    const auto dialogs = NUIManager::Instance();
    // Only the first tap counts, and only while no other dialog lies on top.
    if (_continueTaped || dialogs->GetTop() != this) return;
    _continueTaped = true;
    tap->SetActive(false);
    if (count > 0)
        Payout::OfGranted(type, count).FlyFrom(icon->transform().Position(), {.countAfter = Payout::firstLands});
    // With a reward the dialog stays 1.8 seconds to let it fly, otherwise half a second.
    BehaviourExt::Delay(*this, count > 0 ? 1.8f : 0.5f, [this, dialogs] {
        // Play and callback are copied, because this runs when the dialog has closed and its
        // fields may be gone.
        dialogs->PopDialog(this, [play = _runtime, leave = _callback] {
            if (!leave) return;
            NEventManager::Instance()->Send(NGA_PrepareInterForInterType::Create("level_complete"));
            // If the request is accepted, `leave` is left to the ad; calling it here only on
            // refusal keeps it from running twice.
            if (!Ask(NGA_ShowInterstitial::Create("level_complete", leave, play))) leave();
        });
    });
}
