/*
 * Starts a sample run of the chest with ready-made ranks and pushes the named dialog over it.
 */
#include "events/teams/treasure/BrandChestSample.h"

#include "engine/device/Settings.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "events/teams/treasure/NBrandTreasureLogic.h"
#include "userdata/NUserData.h"

void OpenBrandChestSample(const char* dialog, int points) {
    auto& logic = *NGameRuntime::GetLogic<NBrandTreasureLogic>();
    const BrandContestSample sample;
    logic.BeginSample(
        {.guild_info = *NBrandHelper::DetailData(), .rank_data = sample.members.rank_data, .guild_score = points});
    auto& data = *logic.EventData();
    data.SyncScore(points, 12);
    Settings::Set(NBrandTreasureHelper::KEY_FIRST_OPEN_DETAiL_DIALOG, data.UniqueId());
    // Reaching the target saves a reward for the player's team with rank 1, counted from 0, so the
    // reward dialog shows 2.
    const bool isFull = points >= NBrandTreasureHelper::TargetScore();
    if (isFull) data.SaveSettlementData(NBrandTreasureHelper::JoinGuildId(), 1);
    logic.PushDialog(dialog);
}
