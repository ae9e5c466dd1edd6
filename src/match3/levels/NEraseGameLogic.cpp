#include "match3/levels/NEraseGameLogic.h"

#include <cmath>

#include "analytics/LevelRecords.h"
#include "core/time/BehaviourExt.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/main/MainEvents.h"
#include "home/story/IntroEvents.h"
#include "match3/levels/Ask.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/NM3StartBaseDialog.h"
#include "match3/model/NM3UserData.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NEraseGameLogic) {}

bool NEraseGameLogic::buyEnergyUnlimitEnergy = false;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NM3UserData& Match3() { return User().m3UserData(); }

void NEraseGameLogic::registerEvents() {
    Listen<LoginFinished>([this](const auto&) { isM3ClearedWhenEnter = NEraseManager::Instance().IsM3Finished(); });
    Listen<ErasePlayMaster>([this](const auto&) { isM3ClearedWhenEnter = true; });
    Listen(&NEraseGameLogic::OnPlayLevel);
    Listen(&NEraseGameLogic::OnGameFinish);
    Listen(&NEraseGameLogic::OnEndLevel);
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
    Listen(&NEraseGameLogic::OnPurchaseContinue);
    Listen(&NEraseGameLogic::OnContinueWithVideo);
    Listen(&NEraseGameLogic::OnBoosterUsed);
    Listen(&NEraseGameLogic::OnTracking);
    Listen(&NEraseGameLogic::OnTryPopDialog);
    Listen<WatchRvEnergySuccess>([this](const auto&) { ShowEraseGame(); });
    Listen<DialogPop>([this](const auto& event) {
        if (event.dialogName == "Main_Purchase_Success_2_Dialog" && std::exchange(buyEnergyUnlimitEnergy, false))
            ShowEraseGame();
    });
    Listen<EraseEndGame>([](const auto&) { User().energyData().ClearTempEnergy(); });  // however the play ended
    DefineProperty<EraseGameEnergyStatus>([this] { return EraseGameEnergyStatus::Create(isUnlimitEnergy); });
}

// The wish to play --------------------------------------------------------------------------------------------------

static bool HasEnergyToEnter() {
    const auto& energy = User().energyData();
    return energy.hasUnlimitedEnergy() || energy.curValue() >= NGameRuntime::GameConfig()->EnterLife;
}

static void SetMatch3Background(int levelId) {
    const auto levels = NTableManager::GetM3Level().entries();
    if (levels.empty()) return;
    const auto pages = NGameTableTools::LoadLevelMapDatas(std::min(levelId, levels.back().Id));
    if (!pages.empty()) NEraseManager::Instance().SetMatchBackground(*pages.front(), -1);
}

void NEraseGameLogic::OnPrepare(const ErasePrepare& event) {
    const int levelId = event.levelId;
    if (NEliteTournamentHelper::IsEventRunning() && Ask(ShowEliteRankDialog())) return;
    CheckBoosterUnlock();
    SetMatch3Background(levelId);
    if (NEraseManager::Instance().IsM3Finished() || NEliteTournamentHelper::IsEventPause()) return PrepareMaster();
    if (levelId <= NGameRuntime::GameConfig()->CloseGameStartDialogLevel)
        return Send(EraseDirectlyStart::Create(levelId));
    constexpr const char* name = "Game_Start_Dialog";
    if (!NUIManager::Instance()->HasDialog(name)) return Send(EraseDirectlyStart::Create(levelId));
    AskForEnergy([levelId] {
        NUIManager::Instance()->PushDialog<NM3StartBaseDialog>(name)->Init(NGameMode::NORMAL, levelId, 0);
    });
}

// The player has just got energy in order to play.
void NEraseGameLogic::ShowEraseGame() {
    if (NUIManager::Instance()->FindDialogByName("Game_Dialog")) return;
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    BehaviourExt::Delay(*this, 1.6f, [this] {
        Send(ErasePrepare::Create(User().GetLevel()));
        Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    });
}

// One of the boosters that can be won so.
void NEraseGameLogic::OnTryPlayWithVideo(const EraseTryPlayWithVideo& event) {
    GameUtils::WatchVideo(RvType::levelBooster, [callback = event.callback](bool isRewarded) {
        std::vector<std::string> boosters;
        const auto config = NGameRuntime::GameConfig();
        for (int i = 0; i < config->PreBoosterRvIdCount; ++i)
            if (const auto id = config->GetPreBoosterRvIdByIndex(i); !id.empty()) boosters.push_back(id);
        if (!isRewarded || boosters.empty()) return callback({});
        const auto chosen = static_cast<size_t>(Random::Range(0, static_cast<int>(boosters.size())));
        callback(ReplaceBooster(ReplaceBoosterGetType::RV, boosters[chosen]));
    });
}

void NEraseGameLogic::AskForEnergy(std::function<void()> play) {
    if (HasEnergyToEnter())
        play();
    else
        Send(ShowEnergyDialog::Create(std::move(play)));
}

void NEraseGameLogic::OnDirectlyStart(const EraseDirectlyStart& event) {
    const int levelId = event.levelId;
    const bool isUnlimited = User().energyData().hasUnlimitedEnergy();
    AskForEnergy(Bind(this, [this, levelId, isUnlimited] {
        auto pages = NGameTableTools::LoadLevelMapDatas(levelId);
        if (pages.empty()) return;  // the log tells why
        Send(ErasePlayLevel{.levelId = levelId, .eraseMapDatas = std::move(pages), .isUnLimitEnergy = isUnlimited});
    }));
}

// One of those that were not played lately, or the one that was lost last.
void NEraseGameLogic::PrepareMaster() {
    const auto all = GetMasterLevels(NGameRuntime::GameConfig()->MasterLvGroup);
    int chosen = Match3().masterFailedLevel();
    if (chosen < 1 || !NTableManager::GetM3LevelByID(chosen)) {
        std::vector<int> candidates = all;
        const auto remove = [&](int level) { std::erase(candidates, level); };
        const auto played = Match3().masterLevels();
        if (played.size() < all.size()) {
            for (const int level : played) remove(level);
        } else if (!played.empty()) {
            Match3().ClearMasterLevels();
            remove(played.back());
        }
        if (candidates.empty()) candidates = all;
        chosen = candidates.empty()
                     ? NGameTableTools::GetMaxLevel()
                     : candidates[static_cast<size_t>(Random::Range(0, static_cast<int>(candidates.size())))];
    }
    if (!Ask(MaterPrepare::Create(chosen))) return Send(EraseDirectlyStart::Create(chosen));  // as any other level
    Match3().SetMasterFailedLevel(chosen);
}

std::vector<int> NEraseGameLogic::GetMasterLevels(const std::string& masterGroup) {
    std::vector<int> levels;
    for (const auto item : Split(masterGroup, ';')) {
        const auto ends = Split(item, '_');
        int first, last;
        if (ends.size() > 2 || !ParseLooseNumber(ends.front(), first) || !ParseLooseNumber(ends.back(), last)) {
            LogWarning("\"{0}\" names no master levels", item);
            continue;
        }
        for (int level = first; level <= last; ++level)
            if (const auto row = NTableManager::GetM3LevelByID(level); row && row->RewardBasicCoin > 0)
                levels.push_back(level);
    }
    return levels;
}

void NEraseGameLogic::CheckBoosterUnlock() {
    for (const auto& booster : NTableManager::GetBooster().entries()) {
        if (Match3().IsBoosterUnlocked(booster.Id) || User().GetLevel() < booster.UnlockLevel) continue;
        Match3().UnlockBooster(booster.Id);
        Match3().AddBoosterCount(booster.Id, booster.UnlockNum);
    }
}

// The level opens ---------------------------------------------------------------------------------------------------

void NEraseGameLogic::OnPlayLevel(const ErasePlayLevel& event) {
    if (event.gameMode != NGameMode::NORMAL || event.eraseMapDatas.empty()) return;
    Send(ResetLevelFte::Create(false));
    NBaseEraseLevelLogic::CoverScreen(Bind(this, [this, level = event](const std::function<void()>& uncover) {
        if (level.endLastGame) Send(EraseEndGame::Create(NEraseEndReason::CANCEL));
        NEraseElementPool::Instance()->Preload(*level.eraseMapDatas.back(), Bind(this, [this, level, uncover] {
            if (!PlayGame(level.levelId, level.usedItems, level.eraseMapDatas, level.isUnLimitEnergy))
                Send(GameToHome());  // the energy is gone, and so are the dialogs that have led here
            uncover();
        }));
    }));
}

// What the difficulty takes of the moves, by the player's ability rounded half up.
static void SetDifficulty(int levelId, const NEraseMapData& page, NEraseMapExtraData& extra) {
    if (page.IsCoinLevel() || levelId <= NGameRuntime::GameConfig()->M3DifficultyOpenLevel) return;
    const auto row = NTableManager::GetM3LevelByID(levelId);
    if (!row) return;
    extra.difficulty = std::clamp(static_cast<int>(Match3().GetAbility() + 0.5f), 0, 3);
    if (extra.difficulty > 0) extra.AdjustMove(-row->GetDifficultyMoveReduceByIndex(extra.difficulty - 1));
}

bool NEraseGameLogic::PlayGame(int levelId, const std::vector<ReplaceBooster>& usedItems,
                               const LevelPages& eraseMapDatas, bool isUnLimitEnergy) {
    const auto config = NGameRuntime::GameConfig();
    auto& energy = User().energyData();
    if (!isUnLimitEnergy && energy.curValue() < config->EnterLife) return false;
    _origin.SaveLastScene();
    isUnlimitEnergy = isUnLimitEnergy;
    isM3ClearedWhenEnter = NEraseManager::Instance().IsM3Finished();
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::ChallengeNLevels, 1));
    Match3().StartLevel(levelId);
    if (!isUnlimitEnergy && !(levelId == 1 && NUserData::IsNewFTEProcedureTest())) {
        energy.TempDecreaseEnergy(config->EnterM3Energy);
        Send(NGB_SendCostItemBi::Create(NGameTableTools::GetItemIdOfType(ItemType::ENERGY), config->EnterM3Energy,
                                        "play_level"));
    }

    const auto& page = *eraseMapDatas.back();
    const auto extra = std::make_shared<NEraseMapExtraData>(eraseMapDatas.back());
    extra->isReplaceLevel = !Match3().replaceLevel().empty();
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*extra);
    extra->OpenProtect(levelId, Match3().GetPlayCount(levelId) - Match3().GetNoProtectFaillCount(levelId));
    CollectForEvents(page, *extra);
    extra->isM3FinishedWhenEnter = isM3ClearedWhenEnter;
    SetDifficulty(levelId, page, *extra);

    // Every attempt counts as lost until it is won; a free one only once enough of it was played.
    Match3().IncreaseLevelFail(levelId);
    noProtectWaiting = isUnlimitEnergy;
    if (noProtectWaiting) Match3().IncreaseNoProtectFail(levelId);
    extra->SetPlayCount(Match3().GetPlayCount(levelId));

    const auto row = NTableManager::GetM3LevelByID(levelId);
    if (row && NGameTableTools::NeedIntroBoosterShuffle(levelId))
        extra->firstShuffleMap = NGameTableTools::LoadOneMap(row->LevelFile + "_shuffle");
    extra->isUnlimitedStep = row && !page.IsCoinLevel() && row->IsUnlimitedStep == 1;

    const auto& streak = User().constantWinData();
    Send(EraseStartGame{.levelId = levelId,
                        .mapDatas = eraseMapDatas,
                        .extraData = extra,
                        .usedItems = usedItems,
                        .constantWinId = streak.id()});

    Send(NGA_PrepareInterForInterType::Create("level_failed"));
    const auto level = NEraseMapController::Current();
    const bool isOnStreak = streak.state() == NUserConstantWinData::State::OPEN;
    Send(NGB_SendEnterLevelBi{
        .flag = level ? level->eraseRuntime()->UUID : "",
        .constantSlot = isOnStreak ? NConstantWinHelper::GetConstantWinTypeString(streak.winType()) : "none",
        .constantWin = isOnStreak ? streak.constantWinCount() : 0,
        .playType = extra->isReplaceLevel ? "break" : "main",
        .levelName = NGameTableTools::GetLevelFile(NGameMode::NORMAL, levelId)});
    NGameRuntime::Instance()->SetCurrentBILevel(User().GetLevel());
    return true;
}

// A free attempt counts after all once enough of its moves are used.
void NEraseGameLogic::OnMoveChange(const EraseMoveChange& event) {
    if (!noProtectWaiting || event.mode != NMapMode::MOVE || event.stepTotal < 1) return;
    const float left = static_cast<float>(event.stepLeft) * 100 / static_cast<float>(event.stepTotal);
    if (100 - static_cast<int>(std::nearbyint(left)) < NGameRuntime::GameConfig()->FailConditionStepRate) return;
    noProtectWaiting = false;
    if (const auto level = NEraseMapController::Current())
        Match3().DecreaseNoProtectFail(level->eraseRuntime()->levelId);
}
