#include "match3/levels/dialogs/NM3GameSuccessDialog.h"

#include <cmath>

#include "analytics/LevelRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/RoutineManager.h"
#include "engine/animation/Tween.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(LevelSuccessDialog) {}

DESCRIBE(NM3GameSuccessDialog) {
    FIELD(rewardIcon);
    FIELD(coinLabel);
    FIELD(reward);
    FIELD(flyIcon);
    FIELD(gemFlyIcon);
    FIELD(collectCoinEffect);
    FIELD(multiplier);
    FIELD(tapContinueLabel);
    FIELD(festivalNode);
    FIELD(festivalCurrencyImg);
    FIELD(festivalCurrencyLabel);
    HANDLER(OnTapContinue);
}

SAMPLE(Game_Success_Dialog) {
    NUIManager::Instance()->PushDialog<NM3GameSuccessDialog>(name)->Show(SamplePlay(29), true, {});
}

static bool IsGemMode() { return NGameRuntime::Feature()->IsLevelAccountMode == 1; }

void NM3GameSuccessDialog::OnStart() {
    Listen<EraseIncreaseTargetDisplay>([this](const auto& event) {
        if (event.target == NLvTarget::COIN || event.target == NLvTarget::GEM) SyncTotal();
    });
    Listen<EraseMagicExplore>([this](const auto& event) {
        if (NEraseDefine::MagicToCoin(event.element->name()) > 0) FlyReward(event.element->coordinate);
    });
    Listen<EnergyItemExplore>([this](const auto& event) {
        if (event.isBonusMode) FlyReward(event.coordinate);
    });
    Listen<EraseCoinExplore>([this](const auto& event) { FlyReward(event.element->coordinate); });
    Listen<EraseGemExplore>([this](const auto& event) { FlyReward(event.element->coordinate); });
    Listen<EraseSyncFestivalCurrency>([this](const auto& event) {
        FlyFestivalCurrency(_mapController->eraseMapBoard().Coordinate2WordPos(event.element->coordinate), 1);
    });
}

// The opening -------------------------------------------------------------------------------------------------------

void NM3GameSuccessDialog::Init(NEraseMapController& controller, std::function<void()> onOpened) {
    _mapController = &controller;
    const bool mayPlayerSkip =
        NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->M3AnimationSkipOpenLevel;
    Show(controller.eraseRuntime(), !controller.isEditor && mayPlayerSkip, std::move(onOpened));
    constexpr float cheering = 1.9f;  // seconds of its clip before the reward shows
    BehaviourExt::Delay(*this, cheering, [this] { _mapController->HideGoals(); });
}

void NM3GameSuccessDialog::Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) {
    play = std::move(won);
    const bool paysCoins = PaysCoins(*play), isBig = play->goal.IsCoinGoal() && play->glodMultiply > 1;
    if (IsGemMode()) rewardIcon->SetOverrideSprite("Icon/item/gem");
    reward->SetActive(paysCoins || IsGemMode());
    SyncTotal();

    _canSkip = canSkip;
    tapContinueLabel->SetActive(_canSkip);
    const bool isFestive = play->hasFestivalActivity();
    festivalNode->SetActive(isFestive);
    PlaySound(isBig         ? "m_coin_pass_1"
              : isFestive   ? "ui_festival_car_success"
              : !paysCoins  ? "m_pass_no_coin"
              : IsGemMode() ? "m_pass_gem"
                            : "m_pass");
    auto open = Bind(this, [this, onOpened = std::move(onOpened)] {
        _initAnimFinished = true;
        if (onOpened) onOpened();
    });
    if (isFestive) return InitializeFestival(open);
    _initAnimFinished = true;
    BehaviourExt::Delay(*this, 3 * timeScale, open);
}

// What the play has collected comes over from the counter beside the board.
void NM3GameSuccessDialog::InitializeFestival(std::function<void()> onOpened) {
    festivalCurrencyImg->SetOverrideSprite(play->extraMapData->currencyIcon);
    festivalCurrencyLabel->SetText("0");
    BehaviourExt::Delay(*this, 1.5f * timeScale, [this, onOpened = std::move(onOpened)] {
        FlyFestivalCurrency(_mapController->FestivalCurrencyPosition(), play->festivalCurrencyCount);
        Send(EraseHideFestivalCurrency());
        BehaviourExt::Delay(*this, 1.9f * timeScale, onOpened);
    });
}

int NM3GameSuccessDialog::Total() const {
    const auto rewards = LevelRewards::Of(*play, 1);
    return IsGemMode() ? rewards.Gems() : rewards.coins;
}

void NM3GameSuccessDialog::SyncTotal() { coinLabel->SetText(std::to_string(Total())); }

// Icons on their way ------------------------------------------------------------------------------------------------

void NM3GameSuccessDialog::Fly(SceneObject& icon, const Vector3& from, const Transform& target,
                               std::function<void()> onLanding) {
    if (_skipTapped) return;
    auto& flying = Template::Copy(icon, icon.Parent().Get());
    flying.SetActive(true);
    flying.transform().SetPosition(from);
    const Vector3 to = target.Position();
    const float high = rectTransfrom()->WorldBounds().Top() * 0.5f;  // three quarters of the screen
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

void NM3GameSuccessDialog::FlyReward(NCoordinate co) {
    if (!reward->IsActiveSelf()) return;
    const int total = Total();
    Fly(IsGemMode() ? *gemFlyIcon : *flyIcon, _mapController->eraseMapBoard().Coordinate2WordPos(co),
        rewardIcon->transform(), [this, total] {
            coinLabel->SetText(std::to_string(total));
            collectCoinEffect->SetActive(false);
            collectCoinEffect->SetActive(true);
            PlaySound(IsGemMode() ? "ui_gem" : "ui_coin");
        });
}

void NM3GameSuccessDialog::FlyFestivalCurrency(const Vector3& from, int count) {
    if (!festivalNode->IsActiveSelf() || count < 1) return;
    Fly(festivalCurrencyImg->sceneObject(), from, festivalCurrencyImg->transform(), [this, count] {
        shownFestivalCurrency += count;
        festivalCurrencyLabel->SetText(std::to_string(shownFestivalCurrency));
        PlaySound("m_collect_candy");
    });
}

// The end -----------------------------------------------------------------------------------------------------------

void NM3GameSuccessDialog::Finish(std::function<void()> onClosed) {
    _callback = std::move(onClosed);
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
    BehaviourExt::Delay(*this, 1, [this, &label, from, to, seconds] {
        Tween()
            .Run(seconds,
                 Bind(&label,
                      [&label, from, to](float part) {
                          label.SetText(std::to_string(from + static_cast<int>(part * static_cast<float>(to - from))));
                      }))
            .Ease(Easing::InSine);
        BehaviourExt::Delay(*this, seconds + 0.5f, [this] { CloseAndCallback(); });
    });
}

void NM3GameSuccessDialog::CloseAndCallback() {
    if (_skipTapped || std::exchange(closeCallBackOver, true)) return;
    NUIManager::Instance()->PopDialog(this);
    RoutineExtensions::DoDelay(std::exchange(_callback, {}), timeScale);
}

void NM3GameSuccessDialog::OnTapContinue() {
    if (!_canSkip || !_initAnimFinished || _skipTapped || closeCallBackOver) return;
    _skipTapped = true;
    Send(NGB_SendSkipBi::Create(play->UUID));
    for (const auto& icon : std::exchange(flyingIcons, {}))
        if (icon) icon->Destroy();
    tapContinueLabel->SetActive(false);
    if (_mapController) RoutineExtensions::Execute(_mapController->SkipBonusMode());
}

void NM3GameSuccessDialog::CloseWithSkip(std::function<void()> onClosed) {
    NUIManager::Instance()->PopDialog(this);
    RoutineExtensions::DoDelay(std::move(onClosed), 1.5f * timeScale);
}
