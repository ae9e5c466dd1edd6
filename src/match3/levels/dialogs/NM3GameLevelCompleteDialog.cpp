/*
 * Presents a won level: what it paid, the events it counted for and the way out. Init stores the
 * amounts that ShowRewards and FlyRewards use, loads the event components and starts a delay after
 * which EndOpening unlocks the tap. OnContinue lets one tap through and leads to Close, directly
 * or by way of a rating request. Close sends the rewards flying, collects what the components
 * still want to present and pops the dialog; then come the presents, perhaps an ad, and finally
 * the callback from Init. The counters expect winnings that are already in the balance.
 */
#include "match3/levels/dialogs/NM3GameLevelCompleteDialog.h"

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "devtools/AutoPlayEvents.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "events/mini/juicestation/NJuiceStationLogic.h"
#include "events/mini/snackbar/NSnackBarLogic.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/LevelRewards.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "sdk/ShareEvents.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/TournamentTables.h"
#include "ui/counters/NUserResLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/Switches.h"
#include "userdata/tournaments/NEliteTourData.h"

DESCRIBE(NM3GameLevelCompleteDialog) {
    FIELD(message);
    FIELD(coinRoot);
    FIELD(gemRoot);
    FIELD(festivalRoot);
    FIELD(moreRoot);
    FIELD(eventNodes);
    FIELD(masterRoot);
    FIELD(coinCounter);
    FIELD(gemCounter);
    FIELD(festivalCounter);
    FIELD(festivalDecor);
    FIELD(festivalCurrencyResIcon);
    FIELD(eliteTournamentRoot);
    FIELD(imgEliteTournamentPointIcon);
    FIELD(txtEliteTournamentPointIcon);
    FIELD(coinImg);
    FIELD(gemImg);
    FIELD(festivalImg);
    FIELD(coinLabel);
    FIELD(GemLabel);
    FIELD(festivalLabel);
    FIELD(tap);
    FIELD(winShareRoot);
    FIELD(winCountLabel);
    HANDLER(OnContinue);
    HANDLER(OnShareWin);
}

SAMPLE(Game_Level_Complete_Dialog) {
    auto& user = *NGameRuntime::UserData();
    // Credited beforehand because the counters subtract the winnings: they start at the old
    // balance and have 340 to gain.
    user.SetCoins(user.GetCoins() + 340);
    while (user.m3UserData().GetWinCount() < 5) user.m3UserData().IncreaseWinCount();
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameLevelCompleteDialog>(name);
    dialog->Init(SamplePlay(29), 340, 0, 0, {});
    // The share button stays hidden until this event, so the sample sends it itself, after Init
    // has installed the listener.
    NEventManager::Instance()->Send(ShareShowM3WinConstantButton());
}
SAMPLE(Game_Level_Complete_Dialog, master) {
    NUIManager::Instance()->PushDialog<NM3GameLevelCompleteDialog>(name)->Init(SamplePlay(29, NGameMode::MASTER), 0, 0,
                                                                               0, {});
}
SAMPLE(Game_Level_Complete_Dialog, events) {
    NGameRuntime::UserData()->SetCoins(340);
    NBeatLevelLogic::BeginSample(31, 8);
    NGameRuntime::GetLogic<NSnackBarLogic>()->BeginSample();
    NGameRuntime::GetLogic<NJuiceStationLogic>()->BeginSample();
    const auto play = SamplePlay(34);
    play->extraMapData->beatLevelUniqueId = NBeatLevelHelper::GetBeatLevelUniqueId();
    play->extraMapData->SnackBarTarget = {.Id = 2, .Count = 3};
    constexpr int snowflakes = 31;
    play->extraMapData->currencyId = snowflakes;
    play->extraMapData->currencyIcon = NTableManager::GetItemByID(snowflakes)->Icon;
    play->festivalCurrencyCount = 12;
    // Credited like the coins, so that the festival counter can start 12 below the balance.
    Wallet::Add(snowflakes, play->festivalCurrencyCount, "");
    play->EraseStatisticsData.JuiceElementNum = {
        {NElementName::NORMAL_D, 18}, {NElementName::NORMAL_E, 26}, {NElementName::NORMAL_A, 104}};
    NUIManager::Instance()->PushDialog<NM3GameLevelCompleteDialog>(name)->Init(play, 340, 2, 0, {});
    NEventManager::Instance()->Send(ShareShowM3WinConstantButton());
}

// The opening -------------------------------------------------------------------------------------------------------

void NM3GameLevelCompleteDialog::Init(LevelPlay runtime, int coin, int totalGem, int failedCount,
                                      std::function<void()> callback) {
    _runtime = std::move(runtime);
    _callback = std::move(callback);
    const auto& play = *_runtime;
    // Set to 0 in a mode that pays no coins, which hides the coin row and counter and keeps coins
    // from flying later.
    coins = PaysCoins(play) ? coin : 0;
    gems = totalGem;
    festivalCurrency = FestivalCurrencyOf(play);

    // Needs _runtime and the three amounts above, so it can't move further up.
    ShowRewards();
    SetFestivalDecor();
    if (play.gameMode == NGameMode::MASTER)
        NLocalizeLabel::SetText(message, "TID_CODE_MASTER_LEVEL_WON");
    else
        NLocalizeLabel::SetText(message, "TID_CODE_LEVEL_WON", play.levelId);
    NLocalizeLabel::SetText(winCountLabel, "TID_CODE_SHARE_CONSTANT",
                            NGameRuntime::UserData()->m3UserData().GetWinCount());
    winShareRoot->SetActive(false);
    tap->SetActive(false);
    Listen<ShareShowM3WinConstantButton>([this](const auto&) { winShareRoot->SetActive(true); });
    // Sets the flag that EndOpening would set, so the dialog can be left without waiting for the
    // opening. The other conditions in OnContinue still apply.
    Listen<FinishM3>([this](const auto&) {
        _shareChecked = true;
        OnContinue();
    });
    Listen<ClickShareDialogButton>([this](const auto&) { _runtime->extraMapData->LevelWinClicShare = true; });

    // A coin level with a multiplier above 1 outranks a festival: when both hold, the coin sound
    // plays and the opening takes 1 second. A festival alone takes 2.3 seconds.
    const bool isBig = play.goal.IsCoinGoal() && play.glodMultiply > 1, isFestive = play.hasFestivalActivity();
    PlaySound(isBig ? "m_coin_pass_3" : isFestive ? "ui_festival_car_complete" : "m_pass_reward");
    BehaviourExt::Delay(*this, isFestive && !isBig ? 2.3f : 1, [this, failedCount] { EndOpening(failedCount); });

    ShowEvents();
}

void NM3GameLevelCompleteDialog::ShowEvents() {
    const auto mode = _runtime->gameMode;
    const int level = _runtime->levelId, difficulty = NGameTableTools::GetLevelDifficulty(mode, level);
    // Position 0 fills eventNodes and position 1 fills moreRoot. A place is only ever switched on
    // here, so this has to run after ShowRewards, which may have hidden moreRoot for lack of
    // rewards.
    for (const int position : {0, 1}) {
        const auto& place = position == 0 ? eventNodes : moreRoot;
        const NEraseStepData step{mode, level, difficulty, place, _runtime};
        const auto components =
            NEraseStepHelper::TryLoadEraseStepComps(mode, NEraseStep::GameComplete, position, step, *this);
        if (!components.empty()) place->SetActive(true);
        for (const auto& component : components) component->PlayAppearAnimation();
        // Kept for Close, which plays their exit and asks each one for a present.
        _stepComponents.insert(_stepComponents.end(), components.begin(), components.end());
    }
}

// Its garland, and what falls from the sky.
void NM3GameLevelCompleteDialog::SetFestivalDecor() {
    std::string festival = NFestivalHelper::CurrentRunningFestival();
    // With no festival running now, the latest one still decorates the dialog as long as
    // IsDuringFestivalOTGenerally holds.
    if (festival.empty() && NFestivalHelper::IsDuringFestivalOTGenerally())
        festival = NFestivalHelper::LatestFestival();
    if (festival.empty() || !NFestivalHelper::IsResourceLoaded(festival)) return;
    // Each template that exists is instantiated, so a festival can bring both, one or neither.
    for (const char* name : {"Game_Level_Complete2", "Game_Level_Complete"})
        if (const std::string path = "Festival/" + festival + "/Template/" + name; Template::Exists(path))
            Template::Instantiate(path, &*festivalDecor);
}

void NM3GameLevelCompleteDialog::ShowRewards() {
    const bool isElite = _runtime->gameMode == NGameMode::ELITE && NEliteTournamentHelper::IsEventRunning();
    // The tournament data is read only while the event runs and the level is an elite one;
    // otherwise the score is 0 and its row stays hidden.
    const int score = isElite ? NEliteTournamentHelper::EventData().CurrentLevelData().GetLevelScore() : 0;
    const auto show = [](const Ref<SceneObject>& root, const Ref<Text>& label, int count) {
        root->SetActive(count > 0);
        label->SetText("+" + GameUtils::ToLocalizedString(count, "F0"));
    };
    show(coinRoot, coinLabel, coins);
    show(gemRoot, GemLabel, gems);
    show(festivalRoot, festivalLabel, festivalCurrency);
    show(eliteTournamentRoot, txtEliteTournamentPointIcon, score);
    // One row is enough to keep the shared parent visible. Coins don't count here, as they have a
    // row of their own outside this test.
    moreRoot->SetActive(gems > 0 || festivalCurrency > 0 || score > 0);
    masterRoot->SetActive(!PaysCoins(*_runtime));
    festivalImg->SetOverrideSprite(_runtime->extraMapData->currencyIcon);
    if (const auto tournament = NEliteTournamentHelper::EliteTourEntry())
        imgEliteTournamentPointIcon->SetOverrideSprite(tournament->ScoreIcon);

    const auto& user = *NGameRuntime::UserData();
    // Starts a counter at the balance before the win: 1340 owned with 340 won gives 1000. If the
    // winnings were not yet credited, it would start too low.
    const auto count = [](const Ref<SceneObject>& counter, long long balance, int won) {
        counter->SetActive(won > 0);
        counter->GetComponentInChildren<NUserResLabel>(true)->SetInitValue(balance - won);
    };
    count(coinCounter, user.GetCoins(), coins);
    count(gemCounter, user.GetGems(), gems);
    // Without a known currency the festival counter is left untouched.
    if (const auto currency = NTableManager::GetItemByID(_runtime->extraMapData->currencyId)) {
        festivalCurrencyResIcon->SetOverrideSprite(currency->Icon);
        festivalCounter->GetComponentInChildren<NUserFestivalCurrencyLabel>(true)->SetCurrencyType(
            std::string(currency->TypeParam));
        count(festivalCounter, user.GetFestivalCurrencys(currency->Id), festivalCurrency);
    }
}

void NM3GameLevelCompleteDialog::EndOpening(int failedCount) {
    _shareChecked = true;
    tap->SetActive(true);
    // True only if the last level was finished in this very play. Someone who replays a level
    // after finishing them all gets the ordinary share request.
    const bool wasLast = NEraseManager::Instance().IsM3Finished() && !_runtime->extraMapData->isM3FinishedWhenEnter;
    if (wasLast)
        Send(ShareM3AllClear());
    else
        Send(ShareTryM3Win::Create(_runtime, failedCount));
}

void NM3GameLevelCompleteDialog::OnShareWin() { Send(ShareM3WinConstant()); }

// The player goes on ------------------------------------------------------------------------------------------------

void NM3GameLevelCompleteDialog::OnContinue() {
    // A tap counts only after the opening, only once, and only while no other dialog, such as one
    // for sharing, lies on top.
    if (!_shareChecked || _continueTaped || NUIManager::Instance()->GetTop() != this) return;
    // Never reset, so neither a second tap nor FinishM3 can start another closing.
    _continueTaped = true;
    tap->SetActive(false);
    // After a question for a rating comes no ad.
    const auto goOn = [this](bool withAd) { return Bind(this, [this, withAd] { Close(withAd); }); };
    // The request carries both ways on. If Ask returns true, closing is left to them, and the
    // dialog stays open with its tap area off until one is called. If it returns false, nobody
    // took the request and the dialog closes at once.
    if (!Ask(TryRateIt::Create(goOn(false), goOn(true)))) Close(true);
}

void NM3GameLevelCompleteDialog::FlyRewards() const {
    const auto fly = [](const ItemRef& item, int count, const Ref<Image>& from, const char* how = "") {
        // A count of 0 sends nothing, which matters because the icon it would start from belongs
        // to a hidden row.
        if (count > 0)
            Payout::OfGranted(item, count)
                .FlyFrom(from->transform().Position(), {.countAfter = Payout::firstLands, .flyPara = how});
    };
    fly(ItemType::COIN, coins, coinImg, NGameTableTools::TurnGemMode() ? "fly_one_coin" : "");
    fly(ItemType::GEM, gems, gemImg);
    fly(_runtime->extraMapData->currencyId, festivalCurrency, festivalImg);
}

static void ShowInterstitialAd(const LevelPlay& play, const std::function<void()>& onFinish) {
    NEventManager::Instance()->Send(NGA_PrepareInterForInterType::Create("level_complete"));
    const bool mayShow = NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->ShowAdLevel;
    // Below ShowAdLevel the ad is not even requested: at level 9 with a limit of 10, onFinish runs
    // at once. If Ask returns true, onFinish is left to the ad; otherwise it is called here, so
    // the player gets on without an ad too.
    if (!mayShow || !Ask(NGA_ShowInterstitial::Create("level_complete", onFinish, play))) onFinish();
}

void NM3GameLevelCompleteDialog::Close(bool withAd) {
    FlyRewards();
    std::vector<IEraseStepComponent::Present> presents;
    for (const auto& component : _stepComponents) {
        // A component may be gone by now, so each is checked before use. Those whose GoOn returns
        // nothing play their exit but add no present.
        if (!component) continue;
        component->PlayDisappearAnimation();
        if (const auto present = component->GoOn()) presents.push_back(present);
    }
    const bool hasCake = NBakeCakeHelper::HasWonCake(*_runtime);
    if (hasCake) {  // it comes first, and there is no ad after it
        withAd = false;
        // Put at the front although it is added last. The cake's id is copied into the function,
        // which runs only after the dialog has been popped.
        presents.insert(presents.begin(), [cake = _runtime->extraMapData->BakeCakeId](std::function<void()> then) {
            NBakeCakeHelper::ShowBakeCakeReward(cake, std::move(then));
        });
    }
    // Gives the flights time to be seen: 2 seconds for coins with a cake, 1.8 for coins, festival
    // currency or any present, and 0.2 otherwise. A cake without coins counts as a present and so
    // takes 1.8.
    const bool paysCoins = PaysCoins(*_runtime), isLong = paysCoins || festivalCurrency > 0 || !presents.empty();
    BehaviourExt::Delay(*this,
                        paysCoins && hasCake ? 2
                        : isLong             ? 1.8f
                                             : 0.2f,
                        [this, paysCoins, presents, withAd] {
                            if (paysCoins) PlaySound("m_coin_pass_4");
                            // The callback takes copies of the play, the presents and the way out
                            // instead of using this, since the dialog may be gone when it runs.
                            NUIManager::Instance()->PopDialog(
                                this, [presents, play = _runtime, leave = _callback, withAd] {
                                    NEraseStepHelper::ShowPresents(presents, [play, leave, withAd] {
                                        // With no callback given, as in the samples, the chain
                                        // ends here and no ad is requested either.
                                        if (!leave) return;
                                        withAd ? ShowInterstitialAd(play, leave) : leave();
                                    });
                                });
                        });
}
