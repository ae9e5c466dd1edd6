/*
 * Decides at the start of a level what running events can collect in it, and hands their shares
 * out once it is won. CollectForEvents and ChooseForKitchens write their choices into the extra
 * data of the play, and GrantForEvents later reads them from there. An event that ends or begins
 * during the play is therefore judged by what was noted at the start, and in several places also
 * by whether it still runs. The festival's part is separate, as ShowFestival can be called for
 * modes that show its pieces without its currency.
 */
#include "match3/levels/LevelCollectibles.h"

#include <cmath>

#include "engine/base/Log.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/explore/dice/MonopolyEvents.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/bakecake/BakeCakeEvents.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/bakecake/NBakeCakePoolHelper.h"
#include "events/mini/beatlevel/BeatLevelEvents.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/mini/juicestation/JuiceStationEvents.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Switches.h"

// A level starts ----------------------------------------------------------------------------------------------------

// Several events may count pieces; all count those of the last one that runs here.
static void CountPieces(NEraseMapExtraData& extra) {
    // Both team events and the tournament write tourmentElement, so their order here decides which
    // piece is counted. With a tour target "a" and an open tournament whose target is "b", pieces
    // of "b" are counted, while BrandTourTarget stays "a".
    if (NBrandTourHelper::IsEventPlayable()) {
        extra.BrandTourTarget = extra.tourmentElement = NBrandTourHelper::GetTargetName();
        extra.isBrandTournamentOpend = true;
        LogInfo("<BrandTour> Can Collect Tournament Elements in Erase.");
    }
    if (NBrandTreasureHelper::IsEventRunning()) {
        extra.BrandTreasureTarget = extra.tourmentElement = NBrandTreasureHelper::GetTargetName();
        extra.isBrandTreasureOpend = true;
        LogInfo("<BrandTreasure> Can Collect Tournament Elements in Erase.");
    }
    // Reset whether or not a tournament is open, so no change of an earlier level is carried into
    // this one.
    NTournamentHelper::ChangeScore = 0;
    extra.isTournamentOpend = NTournamentHelper::TournamentState == NTournamentState::OPEN;
    // The row alone is not enough: while the tournament isn't open, the piece chosen by a team
    // event must stay.
    if (const auto tournament = NTournamentHelper::GetTournamentTableEntry(); tournament && extra.isTournamentOpend)
        extra.tourmentElement = tournament->Target;
}

// Returns an empty row if pieces should carry no currency, so callers must test it before use.
TableRow<NTableFestival> FestivalInLevels() {
    const auto& user = *NGameRuntime::UserData();
    const auto running = NFestivalHelper::FestivalM3RelatedId();
    if (!running.empty()) {
        const auto festival = NTableManager::GetFestivalByID(running);
        // A running festival that is unknown or above the player's level ends the search. The one
        // brought back is not tried in its place.
        if (!festival || user.GetLevel() < festival->Level) return {};
        // Once the player has enough of the running festival's currency, control falls through to
        // the one brought back.
        if (!NFestivalHelper::IsCurrencyEnough(running)) return festival;
    }
    const auto returned = NHouseReturnHelper::GetCurFestivalEntry();
    if (!returned || !NHouseReturnHelper::IsEventPlay() || user.HouseReturnData().IsCurrencyEnough(returned->Id))
        return {};
    return returned;
}

// Works in two independent steps: the look of the pieces comes from the festival whose art is
// active, the currency from FestivalInLevels. They may be different festivals, and the look is set
// even if hasCurrency is false.
void ShowFestival(NEraseMapExtraData& extra, bool hasCurrency, bool isChallenge) {
    // The loop counts up from NORMAL_A, so the six normal pieces must stay neighbours in
    // NElementName and in the order that GetM3ElementByIndex uses.
    if (const auto look = NTableManager::GetFestivalByID(NFestivalHelper::FestivalArtResId()))
        for (int i = 0; i < 6; ++i)
            extra.SetM3ElementResource(static_cast<NElementName>(static_cast<int>(NElementName::NORMAL_A) + i),
                                       look->GetM3ElementByIndex(i));
    // Without a festival the currency fields stay as they were, and so does currencyId, which
    // GrantForEvents pays into.
    const auto festival = hasCurrency ? FestivalInLevels() : nullptr;
    if (!festival) return;
    extra.festivalId = festival->Id;
    // The row doesn't say where it came from, so its id is compared with the running festival's.
    extra.festivalType = festival->Id == NFestivalHelper::FestivalM3RelatedId() ? "festival" : "house_return";
    extra.currencyId = festival->CurrencyId;
    const auto item = NTableManager::GetItemByID(festival->CurrencyId);
    extra.currencyIcon = item ? item->Icon : "";
    extra.currencyPercent = NFestivalHelper::CurrentFestivalCurrencyCreatePercent(isChallenge, festival->Id);
}

static void NoteBattlePass(NEraseMapExtraData& extra) {
    extra.isBattlePassOpen = NBattlePassHelper::IsActivityOpen();
    // The pass data is asked for the credit only if the pass is open.
    extra.isBattlePassBoughtCredit = extra.isBattlePassOpen && NBattlePassHelper::EventData().isBoughtCredit();
}

// Must run before the board opens, since the play reads its targets from the extra data. It also
// changes user data: an open streak is told that a level begins.
void CollectForEvents(const NEraseMapData& page, NEraseMapExtraData& extra) {
    const auto& user = *NGameRuntime::UserData();
    extra.eventRuns = NEventHelper::Instance().OpenRuns();
    if (NJuiceStationHelper::IsEventPlayable()) {
        extra.JuiceElementList = NJuiceStationHelper::GetCollectibleElements();
        LogInfo("<JuiceStation> Record Juice Elements to be Collected.");
    }
    CountPieces(extra);
    NoteBattlePass(extra);
    // Coin levels get the festival's look but none of its currency.
    ShowFestival(extra, !page.IsCoinLevel());
    // The factor is fixed here. FestivalCurrencyOf uses this value at the end, even if the user's
    // factor has changed by then.
    extra.festivalMul = user.festivalData().festivalCurrencyMultiple();
    extra.isMonopolyOpend = NMonopolyHelper::IsActivityOpen();
    NMapExploreEventHelper::IsMapEnergyEnoughForPass(true);
    // The plane needs a level with at most two targets.
    extra.isEnergyPlaneSupport = NGameTableTools::IsEnergyPlaneSupport() && page.targets.size() < 3;

    // A negative id becomes 0, which GrantForEvents takes as no event.
    extra.beatLevelUniqueId = std::max(NBeatLevelHelper::GetBeatLevelUniqueId(), 0);

    // EndLevel is the counterpart. It is called when the level is won or lost.
    if (user.constantWinData().state() == NUserConstantWinData::State::OPEN) user.constantWinData().BeginLevel();
    extra.constantWinEntry = NConstantWinHelper::GetConstantWinEntry();
}

// Picks the prizes before the play, so that they can be shown in it and are the same ones that
// GrantForKitchens hands out.
void ChooseForKitchens(NGameMode mode, int levelId, const NEraseMapData& page, NEraseMapExtraData& extra) {
    extra.isBakeCakeOpen = NBakeCakeHelper::IsEventRunning();
    // Coin levels never take a cake. Gem levels take one only in master mode.
    const bool hasNoRoom = page.IsCoinLevel() || (page.IsGemLevel() && mode != NGameMode::MASTER);
    if (extra.isBakeCakeOpen && !hasNoRoom) {
        extra.BakeCakeId = NBakeCakePoolHelper::PickCake();
        LogInfo("<BakeCake> Picked Cake `{0}'.", extra.BakeCakeId);
    }
    extra.SnackBarTarget = NSnackBarHelper::MaterialOfLevel(mode, levelId);
}

// A level is won ----------------------------------------------------------------------------------------------------

int FestivalCurrencyOf(const NEraseRuntimeData& play) {
    // Rounded up, so a factor never swallows a piece: 3 pieces at 1.5 make 4.5 and pay 5. No
    // pieces still pay 0.
    return static_cast<int>(std::ceil(play.extraMapData->festivalMul * static_cast<float>(play.festivalCurrencyCount)));
}

// Teams score with won levels, or with what the tournament counts.
static void ScoreForEvents(NEraseRuntimeData& play) {
    // counts refers to the statistics inside the play and is no copy, so it shows what the
    // increases below write there.
    const auto bus = NEventManager::Instance();
    const auto& extra = *play.extraMapData;
    const auto& counts = play.EraseStatisticsData;
    // Sent without asking whether a tournament is open.
    bus->Send(AddTournamentScore::Create(counts.tournamentScore));
    // For the target "level" the won level itself is the score. It has to be added before the
    // score is read for the event below.
    if (extra.BrandTourTarget == "level") play.IncreaseBrandTour();
    // With a target other than "level" the score is the number of pieces counted for
    // tourmentElement during the play.
    if (!extra.BrandTourTarget.empty())
        bus->Send(AddBrandTourScore::Create(
            extra.BrandTourTarget == "level" ? counts.BrandTourScore : counts.tournamentScore, play.UUID));
    if (extra.BrandTreasureTarget == "level") play.IncreaseBrandTreasure();
    if (!extra.BrandTreasureTarget.empty())
        bus->Send(AddBrandTreasureScore::Create(extra.BrandTreasureTarget == "level" ? counts.BrandTreasureScore
                                                                                     : counts.tournamentScore));
}

// The streak of this play goes on. Who has won all its steps gets praise for every further one.
static void ContinueStreak(const NEraseRuntimeData& play) {
    auto& streak = NGameRuntime::UserData()->constantWinData();
    streak.EndLevel();  // also while it is closed: the same run may go on
    if (streak.state() != NUserConstantWinData::State::OPEN) return;
    const int last = NConstantWinHelper::GetMaxConstantWincount();
    const int event = NActivityHelper::GetRunningActivitiesWithTag(NGameTableTools::EVENT_TYPE_CONSTANT_WIN);
    // The count is still the one before this win. With 10 steps, the win that lifts it from 9 to
    // 10 sends nothing, and the next one, which finds 10, does.
    if (last > 0 && streak.constantWinCount() >= last && event > 0)
        NEventManager::Instance()->Send(AchievementAction{
            .type = EAchievementType::Constant_Win, .prama1 = std::to_string(event), .count = 1, .notify = true});
    // If another run has begun since the level started, its count must not grow from a win that
    // belongs to the old one.
    if (streak.id() != play.constantWinId) return;
    streak.SetConstantWinCount(streak.constantWinCount() + 1);
    streak.SetClearWin(false);
}

static void GrantForKitchens(const NEraseRuntimeData& play) {
    const auto bus = NEventManager::Instance();
    const auto& extra = *play.extraMapData;
    const auto& juice = play.EraseStatisticsData.JuiceElementNum;
    // The juice was collected under the event that ran at the start, so it is asked again whether
    // it can still take it.
    if (!juice.IsEmpty() && NJuiceStationHelper::IsEventPlayable()) {
        LogInfo("<JuiceStation> EraseGame Success! Add Elements.");
        bus->Send(AddJuiceElement::Create(NJuiceStationHelper::SortCollectedElements(juice), play.UUID));
    }
    if (NBakeCakeHelper::HasWonCake(play)) bus->Send(CollectCake::Create(extra.BakeCakeId, play.UUID));
    // The material was chosen when the level started, and the shop may have closed since.
    if (extra.SnackBarTarget && NSnackBarHelper::IsShopOpen())
        NSnackBarHelper::CollectRecipeMaterial(extra.SnackBarTarget->Id, extra.SnackBarTarget->Count, play.UUID);
}

// The quests that only count what is done in won levels.
static void CountForBattlePass(const NEraseStatistics& counts) {
    using Pass = NBattlePassHelper;
    // Marks the counts as those of a won level. GameAnswers sends the same kinds of reports with 0
    // while the level is played.
    constexpr int onlyWon = 1;
    for (const auto& [a, b] : counts.boosterComList) Pass::TriggerBoosterCombo(a, b, onlyWon);
    Pass::TriggerBoosterUse(Pass::BP_QUEST_PARA_BOOSTER_BOMB, counts.useBombInM3(), onlyWon);
    Pass::TriggerBoosterUse(Pass::BP_QUEST_PARA_BOOSTER_LINE, counts.useLineInM3(), onlyWon);
    Pass::TriggerBoosterUse(Pass::BP_QUEST_PARA_BOOSTER_SQUARE, counts.useSquareInM3(), onlyWon);
    Pass::TriggerBoosterUse(Pass::BP_QUEST_PARA_BOOSTER_COLOR, counts.useColorInM3(), onlyWon);
    for (const auto& [color, count] : counts.eraseNomralDic) Pass::TriggerEraseM3Ele(color, count, onlyWon);
}

// Expects the finished play with its extra data, and must run once for each win, because the steps
// add to scores, streak and wallet. The play isn't const, since the team scores are raised in it
// before they are sent.
void GrantForEvents(NEraseRuntimeData& play) {
    NEventHelper::Instance().WinLevel(play);
    ScoreForEvents(play);
    CountForBattlePass(play.EraseStatisticsData);
    ContinueStreak(play);
    GrantForKitchens(play);
    NMapExploreEventHelper::AddMapEnergyWhenGameSuccess(play);
    // Goes by the flag from the start of the level, not by whether the event is still open.
    if (play.extraMapData->isMonopolyOpend) NEventManager::Instance()->Send(AddAutoDiceTimes());
    // A count above 0 needs pieces that carried currency, so an unset currencyId normally doesn't
    // reach the wallet.
    if (const int count = FestivalCurrencyOf(play); count > 0)
        Wallet::Add(play.extraMapData->currencyId, count, "level");
    // The id names the run that was open at the start, and the second test makes sure that one is
    // open now.
    if (play.extraMapData->beatLevelUniqueId > 0 && NBeatLevelHelper::IsActivityOpen())
        NEventManager::Instance()->Send(BeatLevel::Create(play.extraMapData->beatLevelUniqueId));
}
