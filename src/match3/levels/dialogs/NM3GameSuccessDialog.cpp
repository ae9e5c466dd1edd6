/*
 * Runs the reward counter of a won level from the opening to the final sum. Show sets up the
 * labels and opens; the listeners from OnStart then send an icon for each special that pays, and
 * the number changes when the icon lands. Finish counts up by a factor if one applies, then
 * closes. The coin or gem sum is computed from the play each time, while the festival number is
 * added up here from the flights.
 */
#include "match3/levels/dialogs/NM3GameSuccessDialog.h"

#include <cmath>

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/RuleEvents.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NM3GameSuccessDialog) {
    FIELD(rewardIcon);
    FIELD(coinLabel);
    FIELD(reward);
    FIELD(flyIcon);
    FIELD(gemFlyIcon);
    FIELD(collectCoinEffect);
    FIELD(multiplier);
    FIELD(festivalNode);
    FIELD(festivalCurrencyImg);
    FIELD(festivalCurrencyLabel);
}

SAMPLE(Game_Success_Dialog) {
    NUIManager::Instance()->PushDialog<NM3GameSuccessDialog>(name)->Show(SamplePlay(29), true, {});
}

void NM3GameSuccessDialog::OnStart() {
    // A change in the coin or gem goal is shown at once, without an icon.
    Listen<EraseIncreaseTargetDisplay>([this](const auto& event) {
        if (event.target == NLvTarget::COIN || event.target == NLvTarget::GEM) SyncTotal();
    });
    Listen<EraseMagicExplore>([this](const auto& event) {
        // Specials that are worth no coins send no icon.
        if (NEraseDefine::MagicToCoin(event.element->name()) > 0) FlyReward(event.element->coordinate);
    });
    Listen<EnergyItemExplore>([this](const auto& event) {
        if (event.isBonusMode) FlyReward(event.coordinate);
    });
    Listen<EraseCoinExplore>([this](const auto& event) { FlyReward(event.element->coordinate); });
    Listen<EraseGemExplore>([this](const auto& event) { FlyReward(event.element->coordinate); });
    Listen<EraseSyncFestivalCurrency>(
        [this](const auto& event) { FlyFestivalCurrency(PlaceOf(event.element->coordinate), 1); });
}

// The opening -------------------------------------------------------------------------------------------------------

void NM3GameSuccessDialog::Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) {
    LevelSuccessDialog::Show(std::move(won), canSkip, std::move(onOpened));
    // The play is read through the base's `play` from here on, since `won` has been moved from.
    const bool paysCoins = PaysCoins(*play), isBig = play->goal.IsCoinGoal() && play->glodMultiply > 1;
    if (NGameTableTools::TurnGemMode()) rewardIcon->SetOverrideSprite("Icon/item/gem");
    reward->SetActive(paysCoins || NGameTableTools::TurnGemMode());
    SyncTotal();

    const bool isFestive = play->hasFestivalActivity();
    festivalNode->SetActive(isFestive);
    // The first match wins: a multiplied coin level sounds like one even during a festival, and
    // the gem sound is reached only where coins are paid.
    PlaySound(isBig                            ? "m_coin_pass_1"
              : isFestive                      ? "ui_festival_car_success"
              : !paysCoins                     ? "m_pass_no_coin"
              : NGameTableTools::TurnGemMode() ? "m_pass_gem"
                                               : "m_pass");
    // The festival path has already waited 2.4 + 1 = 3.4 time scales when it calls Open, so it
    // passes 0 where the plain path passes 3.
    isFestive ? InitializeFestival() : Open(3 * timeScale);
}

// What the play has collected comes over from the counter beside the board.
void NM3GameSuccessDialog::InitializeFestival() {
    festivalCurrencyImg->SetOverrideSprite(play->extraMapData->currencyIcon);
    festivalCurrencyLabel->SetText("0");
    BehaviourExt::Delay(*this, 2.4f * timeScale, [this] {
        // The label starts at 0 and this flight adds the whole count: with 12 collected it reads
        // 12 on landing, and 13 after one more from a special. With none collected nothing flies
        // and the 0 stays.
        FlyFestivalCurrency(_mapController->FestivalCurrencyPosition(), play->festivalCurrencyCount);
        Send(EraseHideFestivalCurrency());
        BehaviourExt::Delay(*this, timeScale, [this] { Open(0); });
    });
}

int NM3GameSuccessDialog::Total() const {
    // The 1 stands in for the player's factor, which Finish applies later with its own count.
    const auto rewards = LevelRewards::Of(*play, 1);
    return NGameTableTools::TurnGemMode() ? rewards.Gems() : rewards.coins;
}

void NM3GameSuccessDialog::SyncTotal() { coinLabel->SetText(std::to_string(Total())); }

// Icons on their way ------------------------------------------------------------------------------------------------

void NM3GameSuccessDialog::FlyReward(NCoordinate co) {
    if (!reward->IsActiveSelf()) return;
    // Taken at launch, so each icon brings the sum as it stood when it left: if the sum is 200 for
    // one icon and 250 for the next, the label reads 200, then 250.
    const int total = Total();
    Fly(NGameTableTools::TurnGemMode() ? *gemFlyIcon : *flyIcon, PlaceOf(co), rewardIcon->transform(), [this, total] {
        coinLabel->SetText(std::to_string(total));
        // Switching it off first makes the effect start over when an icon lands while the last
        // burst still plays.
        collectCoinEffect->SetActive(false);
        collectCoinEffect->SetActive(true);
        PlaySound(NGameTableTools::TurnGemMode() ? "ui_gem" : "ui_coin");
    });
}

void NM3GameSuccessDialog::FlyFestivalCurrency(const Vector3& from, int count) {
    if (!festivalNode->IsActiveSelf() || count < 1) return;
    Fly(festivalCurrencyImg->sceneObject(), from, festivalCurrencyImg->transform(), [this, count] {
        // Added on landing, so several flights under way at once each contribute their own share.
        shownFestivalCurrency += count;
        festivalCurrencyLabel->SetText(std::to_string(shownFestivalCurrency));
        PlaySound("m_collect_candy");
    });
}

// The end -----------------------------------------------------------------------------------------------------------

void NM3GameSuccessDialog::Finish(std::function<void()> onClosed) {
    // Each path below ends in CloseAndCallback, at once or after a delay. A coin level counts only
    // its own factor; a festival factor is considered just in the other levels. With no factor,
    // icons still in the air get 0.8 time scales to land.
    LevelSuccessDialog::Finish(std::move(onClosed));
    const bool isCoinLevel = play->goal.IsCoinGoal();
    const float festivalMul = play->extraMapData->festivalMul;
    if (isCoinLevel && play->glodMultiply > 1) {
        BehaviourExt::Delay(*this, 0.8f * timeScale, [this] {
            PlaySound("m_coin_pass_2");
            Count(*coinLabel, Total(), LevelRewards::Of(*play).coins, "x" + std::to_string(play->glodMultiply));
        });
    } else if (!isCoinLevel && festivalMul > 1 && play->festivalCurrencyCount > 0) {
        BehaviourExt::Delay(*this, 0.2f, [this, festivalMul] {
            Count(*festivalCurrencyLabel, play->festivalCurrencyCount, FestivalCurrencyOf(*play),
                  Format("x{0:F1}", festivalMul));
        });
    } else if (flyingIcons.empty()) {
        CloseAndCallback();
    } else {
        BehaviourExt::Delay(*this, 0.8f * timeScale, [this] { CloseAndCallback(); });
    }
}

// The factor shows, then the number runs up. Nobody waits for the tween.
void NM3GameSuccessDialog::Count(Text& label, int from, int to, const std::string& factor) {
    multiplier->SetText(factor);
    multiplier->sceneObject().SetActive(true);
    const float seconds = timeScale;
    // The factor stands alone for a second, the number runs for one time scale, and the close
    // follows half a second later: 1 + 1 + 0.5 = 2.5 seconds at a time scale of 1.
    BehaviourExt::Delay(*this, 1, [this, &label, from, to, seconds] {
        Tween()
            .Run(seconds,
                 Bind(&label,
                      [&label, from, to](float part) {
                          // The cast drops fractions, so whole numbers show on the way. From 200
                          // to 600, a part of 0.5 gives 200 + 200 = 400, and a part of 1 gives
                          // 600.
                          label.SetText(std::to_string(from + static_cast<int>(part * static_cast<float>(to - from))));
                      }))
            .Ease(Easing::InSine);
        BehaviourExt::Delay(*this, seconds + 0.5f, [this] { CloseAndCallback(); });
    });
}
