/*
 * Leads the player from the wish to play a main level to its opening. OnPrepare chooses between
 * the elite ranks, a master level, a direct start and the start dialog; OnDirectlyStart asks for
 * energy, loads the pages and sends ErasePlayLevel. FillExtraData then fits the level to the
 * player by his losses and ability, and marks an attempt under unlimited energy as free until
 * OnMoveChange sees enough moves used. The counts, the ability and the master levels live in
 * NM3UserData, so they carry over from one play to the next.
 */
#include "match3/levels/NEraseGameLogic.h"

#include <cmath>

#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "events/shop/ShopEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/main/MainEvents.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/model/NM3UserData.h"
#include "runtime/CheckUtils.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Levels.h"

DESCRIBE(NEraseGameLogic) {}

bool NEraseGameLogic::buyEnergyUnlimitEnergy = false;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NM3UserData& Match3() { return User().m3UserData(); }

void NEraseGameLogic::registerEvents() {
    NBaseEraseLevelLogic::registerEvents();
    Listen(&NEraseGameLogic::OnPrepare);
    Listen(&NEraseGameLogic::OnDirectlyStart);
    Listen<EraseCheckBoosterUnlock>([](const auto&) { CheckBoosterUnlock(); });
    Listen<GameToHome>([this](const auto&) {
        CheckBoosterUnlock();
        Send(PauseMusic::Create(false, WhereSwitchMusic::game));
    });
    Listen(&NEraseGameLogic::OnMoveChange);
    Listen(&NEraseGameLogic::OnTryPlayWithVideo);
    Listen(&NEraseGameLogic::OnTryContinueGame);
    const auto noteCoins = [] {  // what he has collected in the time that he has bought is safe, too
        const auto level = NEraseMapController::Current();
        if (level && level->HasWonCoins()) NoteWin(*level->eraseRuntime());
    };
    Listen<GameMayEnd>([noteCoins](const auto&) { noteCoins(); });
    // GameMayEnd may not come before the game is closed, so a timer notes the coins as well.
    NTimerManager::Repeat(*this, 3, noteCoins);
    Listen(&NEraseGameLogic::OnPurchaseContinue);
    Listen(&NEraseGameLogic::OnContinueWithVideo);
    Listen(&NEraseGameLogic::OnBoosterUsed);
    Listen(&NEraseGameLogic::OnTracking);
    Listen(&NEraseGameLogic::OnTryPopDialog);
    Listen<WatchRvEnergySuccess>([this](const auto&) { ShowEraseGame(); });
    Listen<OnPurchaseSuccessDialogClose>([this](const auto&) {
        // The flag is cleared as it is read: one purchase starts one game, and closing a later
        // purchase dialog does nothing unless the flag was set again.
        if (std::exchange(buyEnergyUnlimitEnergy, false)) ShowEraseGame();
    });
    Listen<EraseEndGame>([](const auto&) { User().energyData().ClearTempEnergy(); });  // however the play ended
    DefineProperty<EraseGameEnergyStatus>([] { return EraseGameEnergyStatus::Create(isUnlimitEnergy); });
}

// The wish to play --------------------------------------------------------------------------------------------------

static void SetMatch3Background(int levelId) {
    const auto levels = NTableManager::GetM3Level().entries();
    if (levels.empty()) return;
    // Levels beyond the table take the last row's background: with rows up to 500, level 620 loads
    // that of 500. This relies on the rows being in order of Id.
    const auto pages = NGameTableTools::LoadLevelMapDatas(std::min(levelId, levels.back().Id));
    if (!pages.empty()) NEraseManager::Instance().SetMatchBackground(*pages.front(), -1);
}

void PlayNextLevel() { NEventManager::Instance()->Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel())); }

void NEraseGameLogic::OnPrepare(const ErasePrepare& event) {
    const int levelId = event.levelId;
    // The order decides. While the elite event runs, its rank dialog goes first, and the rest is
    // skipped if it takes the request. Boosters are unlocked before a start dialog can open, so
    // that it finds them. Master levels come ahead of the check for low levels.
    if (NEliteTournamentHelper::IsEventRunning() && Ask(ShowEliteRankDialog())) return;
    CheckBoosterUnlock();
    SetMatch3Background(levelId);
    if (NEraseManager::Instance().IsM3Finished() || NEliteTournamentHelper::IsEventPause()) return PrepareMaster();
    // The limit itself is included: with 5, level 5 starts at once and level 6 opens the dialog.
    if (levelId <= NGameRuntime::GameConfig()->CloseGameStartDialogLevel)
        return Send(EraseDirectlyStart::Create(levelId));
    OpenStartDialog(levelId);
}

// The player has just got energy in order to play.
void NEraseGameLogic::ShowEraseGame() {
    // The start dialog is open already, so there is nothing to bring back. This return must stay
    // ahead of the protection below, which is lifted again only in the delayed step.
    if (NUIManager::Instance()->FindDialogByName("Game_Dialog")) return;
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    BehaviourExt::Delay(*this, 1.6f, [this] {
        NUIManager::Instance()->PopDialog("Main_Energy_Details_Dailog");  // of who couldn't wait for the video
        PlayNextLevel();
        Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    });
}

// One of the boosters that can be won so.
void NEraseGameLogic::OnTryPlayWithVideo(const EraseTryPlayWithVideo& event) {
    // The callback is answered in each case: with nothing if the video gave no reward or the
    // config names no booster, otherwise with one drawn at random. Empty ids are left out before
    // the draw.
    GameUtils::WatchVideo(RvType::levelBooster, [callback = event.callback](bool isRewarded) {
        std::vector<std::string> boosters;
        const auto config = NGameRuntime::GameConfig();
        for (int i = 0; i < config->PreBoosterRvIdCount; ++i)
            if (const auto id = config->GetPreBoosterRvIdByIndex(i); !id.empty()) boosters.push_back(id);
        if (!isRewarded || boosters.empty()) return callback({});
        // Counts on Range leaving out its upper bound: three boosters have the indices 0 to 2.
        const auto chosen = static_cast<size_t>(Random::Range(0, static_cast<int>(boosters.size())));
        callback(ReplaceBooster(ReplaceBoosterGetType::RV, boosters[chosen]));
    });
}

void NEraseGameLogic::OnDirectlyStart(const EraseDirectlyStart& event) {
    const int levelId = event.levelId;
    // Read before the energy is asked for and sent along with the level, so the play keeps the
    // status it began with even if the unlimited time runs out in between.
    const bool isUnlimited = User().energyData().hasUnlimitedEnergy();
    AskForEnergy(Bind(this, [this, levelId, isUnlimited] {
        auto pages = NGameTableTools::LoadLevelMapDatas(levelId);
        if (pages.empty()) return GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
        Send(ErasePlayLevel{.levelId = levelId, .eraseMapDatas = std::move(pages), .isUnLimitEnergy = isUnlimited});
    }));
}

// One of those that were not played lately, or the one that was lost last.
void NEraseGameLogic::PrepareMaster() {
    const auto all = GetMasterLevels(NGameRuntime::GameConfig()->MasterLvGroup);
    std::string names;
    for (const int level : all) names += NumberText(level) + " ";
    DEBUG_INFO("大师关卡库", names);
    int chosen = Match3().masterFailedLevel();
    // A level noted as lost comes again, provided that the table still has it. A number below 1
    // means that none is noted.
    if (chosen < 1 || !NTableManager::GetM3LevelByID(chosen)) {
        std::vector<int> candidates = all;
        const auto remove = [&](int level) { std::erase(candidates, level); };
        const auto played = Match3().masterLevels();
        // As long as some levels are unplayed, the played ones are struck out: of 12, 30 and 31
        // with 12 and 30 played, 31 is left. Once as many are played as the list has, the record
        // starts anew and just the last one is struck out, so that it doesn't come twice in a row.
        if (played.size() < all.size()) {
            for (const int level : played) remove(level);
        } else if (!played.empty()) {
            Match3().ClearMasterLevels();
            remove(played.back());
        }
        // A list of one level can strike out its only candidate, so the whole list is taken again.
        // If that is empty too, the highest level serves.
        if (candidates.empty()) candidates = all;
        chosen = candidates.empty()
                     ? NGameTableTools::GetMaxLevel()
                     : candidates[static_cast<size_t>(Random::Range(0, static_cast<int>(candidates.size())))];
    }
    DEBUG_INFO("大师关", NumberText(chosen));
    Send(MaterPrepare::Create(chosen));
    // Noted as lost before it is played, so the next call picks the same level as long as the note
    // stands.
    Match3().SetMasterFailedLevel(chosen);
}

std::vector<int> NEraseGameLogic::GetMasterLevels(const std::string& masterGroup) {
    std::vector<int> levels;
    for (const auto item : Split(masterGroup, ';')) {
        const auto ends = Split(item, '_');
        int first, last;
        // A single "12" has one part, which is both front and back, so it runs from 12 to 12;
        // "30_45" runs from 30 to 45. "1_2_3" has too many parts and is skipped with a warning.
        if (ends.size() > 2 || !ParseLooseNumber(ends.front(), first) || !ParseLooseNumber(ends.back(), last)) {
            LogWarning("\"{0}\" names no master levels", item);
            continue;
        }
        // Numbers without a row, or whose level pays no basic coins, are passed over without a
        // warning.
        for (int level = first; level <= last; ++level)
            if (const auto row = NTableManager::GetM3LevelByID(level); row && row->RewardBasicCoin > 0)
                levels.push_back(level);
    }
    return levels;
}

void NEraseGameLogic::CheckBoosterUnlock() {
    for (const auto& booster : NTableManager::GetBooster().entries()) {
        // The unlock mark is what makes repeated calls harmless: a booster that has it is skipped,
        // so its first supply is given once, however often this runs.
        if (Match3().IsBoosterUnlocked(booster.Id) || User().GetLevel() < booster.UnlockLevel) continue;
        Match3().UnlockBooster(booster.Id);
        Match3().AddBoosterCount(booster.Id, booster.UnlockNum);
    }
}

// The level opens ---------------------------------------------------------------------------------------------------

// What the difficulty takes of the moves, by the player's ability rounded half up. Answers what developers see of it.
static std::string SetDifficulty(int levelId, const NEraseMapData& page, NEraseMapExtraData& extra) {
    const int openLevel = NGameRuntime::GameConfig()->M3DifficultyOpenLevel;
    if (page.IsCoinLevel()) return "this is coin level!";
    const auto row = NTableManager::GetM3LevelByID(levelId);
    // The opening level itself still plays without difficulty: with 50, it begins at 51.
    if (levelId <= openLevel || !row) return Format("Open At: {0}", openLevel);
    const float ability = Match3().GetAbility();
    // Adding 0.5 and cutting off the fraction rounds: 1.4 gives 1, 1.5 gives 2. The table's cuts
    // begin at index 0, so difficulty 1 reads index 0, and difficulty 0 takes no moves away.
    extra.difficulty = std::clamp(static_cast<int>(ability + 0.5f), 0, 3);
    if (extra.difficulty > 0) extra.AdjustMove(-row->GetDifficultyMoveReduceByIndex(extra.difficulty - 1));
    return Format("ability: {0} level: {1} move: {2} -> {3}", ability, extra.difficulty, page.limit,
                  page.limit + extra.moveDelta);
}

// For developers: how often the level was lost, and which pieces come more often or less therefore.
static std::string DescribeProtection(int fails, const NEraseMapData& page, const NEraseMapExtraData& extra) {
    std::string text = Format("fail count {0} ", fails);
    if (!extra.IsOpenProtect() || page.creators.empty()) return text + ", no protect!";
    text += Format(", protect lv.{0}: ", extra.protectLevel);
    for (const auto& piece : page.creators[0].elements)
        if (const auto eased = extra.defaultDropWeightModify.find(piece.k);
            eased != extra.defaultDropWeightModify.end())
            text += Format("{0}: {1}->{2} ", ToText(piece.k), piece.v, eased->second);
    return text;
}

void NEraseGameLogic::FillExtraData(int levelId, const NEraseMapData& page, NEraseMapExtraData& extra) {
    // Attempts booked as free are taken off, so they don't raise the protection: 7 plays with 2
    // free ones count as 5.
    const int plays = Match3().GetPlayCount(levelId), fails = plays - Match3().GetNoProtectFaillCount(levelId);
    extra.OpenProtect(levelId, fails);
    DEBUG_INFO("m3protect", DescribeProtection(fails, page, extra));
    DEBUG_INFO("m3(win,fail)", Format("{0},{1}", Match3().GetWinCount(), plays));
    DEBUG_INFO("m3difficulity", SetDifficulty(levelId, page, extra));
    // Under unlimited energy the attempt is booked as free at the start. OnMoveChange takes that
    // back if the player really plays it.
    noProtectWaiting = isUnlimitEnergy;
    if (noProtectWaiting) Match3().IncreaseNoProtectFail(levelId);

    const auto row = NTableManager::GetM3LevelByID(levelId);
    if (row && NGameTableTools::NeedIntroBoosterShuffle(levelId))
        extra.firstShuffleMap = NGameTableTools::LoadOneMap(row->LevelFile + "_shuffle");
    extra.isUnlimitedStep = row && !page.IsCoinLevel() && row->IsUnlimitedStep == 1;
}

// A free attempt counts after all once enough of its moves are used.
void NEraseGameLogic::OnMoveChange(const EraseMoveChange& event) {
    const auto level = NEraseMapController::Current();
    // A total below 1 is turned away here because it is the divisor below. Plays of other modes
    // must not touch the count of a main level.
    if (!noProtectWaiting || event.mode != NMapMode::MOVE || event.stepTotal < 1 || !level ||
        level->eraseRuntime()->gameMode != GameMode())
        return;
    const float left = static_cast<float>(event.stepLeft) * 100 / static_cast<float>(event.stepTotal);
    // Compares the share of moves used, in percent. With a limit of 30 and 30 moves in all, 22
    // left is 27 percent used and stays free; 21 left is 30 percent and counts.
    if (100 - static_cast<int>(std::nearbyint(left)) < NGameRuntime::GameConfig()->FailConditionStepRate) return;
    // Cleared before the count is changed, so further moves in the same play don't lower it again.
    noProtectWaiting = false;
    Match3().DecreaseNoProtectFail(level->eraseRuntime()->levelId);
}
