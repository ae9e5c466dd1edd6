/*
 * Fills a panel with what a level gives on top: coins and gems for hardness, festival currency,
 * tournament score and map energy. Init is the entry; it calls the Show functions, which set their
 * own texts and report whether they have something to show, then decides what still fits and hides
 * the whole panel when nothing is left. The festival multiple travels through the user's festival
 * data: NoteRate writes it and ShowCurrency reads it back.
 */
#include "match3/levels/dialogs/ExtraRewards.h"

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/festival/NFestivalHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/LevelRewards.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/TournamentTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"

DESCRIBE(ExtraRewards) {
    FIELD(extraRewardTxt);
    FIELD(coinGo);
    FIELD(GemGo);
    FIELD(festivalGo);
    FIELD(EliteGo);
    FIELD(MapExploreGo);
    FIELD(coinTxt);
    FIELD(gemTxt);
    FIELD(festivalTxt);
    FIELD(EliteTxt);
    FIELD(MapExploreTxt);
    FIELD(festivalImg);
    FIELD(EliteIcon);
    FIELD(extraCurrencyHelp);
}

// The rate at which levels give more of the currency: now, and from some level on, if that is near enough to be told.
struct CurrencyRates {
    TableRow<NTableExtraCurrency> now, next;
};

// Relies on the rates being sorted by level, as the loop ends at the first one after the current.
// Take rates for levels 50 to 99 and 100 to 149, the second with ShowLevel 90: level 95 gets both,
// level 80 only the first as now. Below 50 there is no now, and the first becomes next once its
// ShowLevel is reached.
static CurrencyRates RatesAt(int level) {
    CurrencyRates rates;
    if (NGameRuntime::Feature()->IsExtraCurrency != 1) return rates;
    for (const auto& rate : NTableManager::GetExtraCurrency().entries()) {
        if (rate.EndLevel < level) continue;
        if (rate.StartLevel <= level && !rates.now) {
            rates.now = rate;
            continue;
        }
        if (rate.ShowLevel <= level) rates.next = rate;
        break;
    }
    return rates;
}

// A CurrencyAddRate of 50 gives 1.5; without a rate the factor is 1.
static float Factor(TableRow<NTableExtraCurrency> rate) {
    return rate ? 1 + static_cast<float>(rate->CurrencyAddRate) / 100 : 1;
}

// The last festival gives more in the days that the player has bought for it.
static float FactorOfOvertime() {
    const auto festival = NTableManager::GetFestivalByID(NFestivalHelper::LatestFestival());
    return festival ? static_cast<float>(festival->OvertimeCurrencyMultiple) : 1;
}

// What levels give from now on, of the festival that runs.
static void NoteRate(TableRow<NTableExtraCurrency> rate) {
    auto& record = NGameRuntime::UserData()->festivalData();
    // With no festival running the stored id is kept rather than emptied; the multiple is written
    // either way.
    if (const auto running = NFestivalHelper::CurrentRunningFestival(); !running.empty()) record.SetFestivalId(running);
    record.SetFestivalCurrencyMultiple(Factor(rate));
}

void ExtraRewards::Init(NGameMode mode, int difficulty, bool isCoinLevel) {
    const bool isPossible = IsMainLevel(mode) && !isCoinLevel;
    const auto rates = isPossible ? RatesAt(NGameRuntime::UserData()->GetLevel()) : CurrencyRates();
    // Must come before ShowCurrency, which displays the multiple stored here. Without a current
    // rate the stored one stays as it was.
    if (rates.now) NoteRate(rates.now);

    const bool isHard = ShowForHardness(mode, isPossible ? difficulty : 0);
    const bool hasCurrency = isPossible && ShowCurrency();
    festivalGo->SetActive(hasCurrency);
    Announce(hasCurrency ? rates.next : nullptr);
    extraRewardTxt->sceneObject().SetActive(isHard);
    NLocalizeLabel::SetText(extraRewardTxt, "TID_UI_HARD_LEVEL_DESC");

    int shown = 0;
    for (const auto& entry : {coinGo, GemGo, festivalGo}) shown += entry->IsActiveSelf();
    const auto tournament = NEliteTournamentHelper::EliteTourEntry();
    // Score and map energy only fill places left among the first two. With coins and currency
    // shown, both stay away; with coins alone, the score takes the second place and map energy
    // finds none.
    const bool hasScore = mode == NGameMode::ELITE && isPossible && difficulty > 0 && tournament && shown < 2;
    EliteGo->SetActive(hasScore);
    if (hasScore) {
        EliteIcon->SetOverrideSprite(tournament->ScoreIcon);
        EliteTxt->SetText("X" + std::to_string(NGameRuntime::GameConfig()->GetLevelScoreHardLevelByIndex(difficulty)));
    }
    shown += hasScore;
    const bool hasMapEnergy = shown < 2 && ShowMapEnergy(mode, difficulty);
    MapExploreGo->SetActive(hasMapEnergy);
    sceneObject().SetActive(shown > 0 || hasMapEnergy);
}

bool ExtraRewards::ShowMapEnergy(NGameMode mode, int difficulty) {
    using Map = NMapExploreEventHelper;
    if (!Map::IsCompatibleGameMode(mode) || Map::IsMapEnergyEnoughForPass(false)) return false;
    const int gain = Map::GetEnergyGainByLevelDifficulty(difficulty, mode);
    MapExploreTxt->SetText("+" + std::to_string(gain));
    return gain > 0;
}

bool ExtraRewards::ShowForHardness(NGameMode mode, int difficulty) {
    // NORMAL looks its bonus up by difficulty, where Init passes 0 for coin levels; other modes
    // take one that does not depend on the difficulty given.
    const auto [coins, gems] = mode == NGameMode::NORMAL ? BonusOfHardness(difficulty) : HardnessBonus();
    coinGo->SetActive(coins != 0);
    coinTxt->SetText("X" + GameUtils::ToLocalizedString(1 + static_cast<float>(coins) / 100, "F0"));
    GemGo->SetActive(gems != 0);
    gemTxt->SetText("+" + std::to_string(gems));
    return coins != 0 || gems != 0;
}

bool ExtraRewards::ShowCurrency() {
    const auto festival = FestivalInLevels();
    const auto item = festival ? NTableManager::GetItemByID(festival->CurrencyId) : nullptr;
    if (!item) return false;
    festivalImg->SetOverrideSprite(item->Icon);
    const float factor = NGameRuntime::UserData()->festivalData().festivalCurrencyMultiple();
    // At a factor of 1 the icon stays and only the multiplier is hidden.
    festivalTxt->sceneObject().SetActive(factor > 1);
    festivalTxt->SetText("X" + GameUtils::ToLocalizedString(factor, "F1"));
    return true;
}

void ExtraRewards::Announce(TableRow<NTableExtraCurrency> next) {
    // During overtime a lower rate to come is not announced: with an OvertimeCurrencyMultiple of
    // 2, a next rate of 50 means only 1.5, so the line stays hidden.
    const bool isLess = next && NFestivalHelper::IsDuringFestivalOTGenerally(NFestivalHelper::LatestFestival()) &&
                        Factor(next) < FactorOfOvertime();
    extraCurrencyHelp->sceneObject().SetActive(next && !isLess);
    if (!next) return;
    // Init passes a next rate only after ShowCurrency has found the festival and its item, which
    // is why neither is checked again here.
    const auto item = NTableManager::GetItemByID(FestivalInLevels()->CurrencyId);
    NLocalizeLabel::SetText(extraCurrencyHelp, "TID_CODE_EXTRA_CURRENCY_HELP", GameUtils::Localization(item->Title),
                            next->StartLevel, next->CurrencyAddRate);
}
