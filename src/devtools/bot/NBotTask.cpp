/*
 * Plays one level without a display and reports how it went. `Run` calls `Play`, which starts the
 * flow and then ticks until the play has ended; whenever the flow waits for input, `DoMove` asks
 * the bot and plays its answer. The result is read from the runtime only afterwards.
 */
#include "devtools/bot/NBotTask.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NSegmentConfig.h"
#include "tables/ConfigTables.h"

std::shared_ptr<NEraseMapExtraData> NBotTask::GameSwitches(std::shared_ptr<const NEraseMapData> page, int level) {
    auto switches = std::make_shared<NEraseMapExtraData>(page);
    const auto feature = NTableManager::GetFeatureByID(1);
    // Without that feature entry the switches keep their initial values.
    if (!feature) return switches;
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*switches);
    // Level 0 stands for no particular level and is not held back by the opening level.
    const bool hasPlane = level == 0 || level >= NTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel;
    switches->isEnergyPlaneSupport = hasPlane && feature->IsExtraPlaneOpen == 1 && page->targets.size() < 3;
    return switches;
}

// `mapData` is used twice and therefore not moved. `GameSwitches` can run before the base exists
// because it is static.
NBotTask::NBotTask(std::shared_ptr<const NEraseMapData> mapData, int aiLevel, bool aiSuccessMode,
                   std::shared_ptr<NEraseMapExtraData> extraData, std::vector<ReplaceBooster> boosters, int level)
    : HeadlessPlay(mapData, extraData ? std::move(extraData) : GameSwitches(mapData, level), std::move(boosters),
                   level),
      ai(aiSuccessMode) {
    flow.isEditor = true;
    ai.SetAiLevel(aiLevel);
}

NBotTask::Result NBotTask::Run() {
    // Has to come first, as everything below reads the state that the play leaves behind.
    const bool hasScore = Play();
    const bool isTimed = runtime.mode() == NMapMode::TIME;
    return {isSuccess, hasScore ? runtime.levelScore() : 0,
            isTimed ? runtime.timeLeft() : static_cast<float>(runtime.moveLeft()), runtime.autoShuffCount,
            runtime.goal.targets()};
}

bool NBotTask::Play() {
    flow.Start(board, true);
    flow.IsAiRun = true;
    flow.ReplaceBoosterItems(true, runtime.usedItems, {}, false);
    ai.Init(flow);
    for (int tick = 0; !isEnded; ++tick) {
        // Stops a play that would otherwise run forever; it then counts as one without a score.
        if (tick == maxTicks) {
            LogError("A bot's play never ends");
            return false;
        }
        flow.timeline.Tick();
        if (isWaitingForInput && !DoMove()) return false;
        flow.DecreaseTime(NSegmentConfig::SecPerSeg());
    }
    return true;
}

bool NBotTask::DoMove() {
    const auto move = ai.GetMove();
    if (!move) return false;
    // Cleared before the move is played, so that a new request raised meanwhile is not lost.
    isWaitingForInput = false;
    const bool isAccepted = move->Play(flow);
    if (!isAccepted) LogError("The bot's move was refused: {0} to {1}", move->coFrom.ToString(), move->coTo.ToString());
    return isAccepted;  // after a refusal the flow never asks again
}
