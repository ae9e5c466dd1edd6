/*
 * Works out what stage the chest is in for this player, from the save, his team and the table row
 * of the run. The stage itself is not stored here, so an answer can change as soon as the save
 * does; the logic, the button and the dialogs share these tests.
 */
#include "events/teams/treasure/NBrandTreasureHelper.h"

#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"
#include "userdata/teams/NBrandTreasureData.h"

using Chest = NBrandTreasureHelper;

NBrandTreasureData& Chest::EventData() { return NGameRuntime::UserData()->BrandTreasureData(); }

TableRow<NTableBrandTreasureChest> Chest::BrandTreasureChestEntry() {
    return NTableManager::GetBrandTreasureChestByID(EventData().EventParamId());
}
std::string Chest::GetTargetName() {
    const auto chest = BrandTreasureChestEntry();
    return chest ? chest->Target : "";
}
int Chest::TargetScore() {
    const auto chest = BrandTreasureChestEntry();
    // A missing row gives 0, which a score of 0 already reaches, so check the row before
    // comparing.
    return chest ? chest->BrandTreasureChestTargetScore : 0;
}
std::string Chest::JoinGuildId() { return NBrandHelper::BrandData().GuildId(); }

bool Chest::IsEventRunning() {
    return EventData().State() == EventState::Open && NBrandHelper::IsInBrand() && !EventData().Period().empty();
}
bool Chest::IsNotJoinEvent() { return EventData().State() == EventState::Wait && !NBrandHelper::IsInBrand(); }
bool Chest::IsEventCompleted() { return EventData().ReceiveUniqueId() == EventData().UniqueId(); }
bool Chest::IsSettlementNotCompleted() { return EventData().SettlementId() >= 1 && !IsEventCompleted(); }
bool Chest::IsHaveReward() { return IsSettlementNotCompleted() && !EventData().RewardGuild().empty(); }
bool Chest::IsNotJoinCurrentGuildEvent() {
    return IsEventRunning() && EventData().SettlementId() < 0 && EventData().IsNotJoinGuildEvent();
}
bool Chest::IsCheckSettlementState() { return IsNotJoinCurrentGuildEvent() || IsSettlementNotCompleted(); }
bool Chest::IsJoinGuildFinish() {
    // A reward from a team he has left does not count here: it must belong to the present one.
    const bool isRewarded = !EventData().RewardGuild().empty() && EventData().RewardGuild() == JoinGuildId() &&
                            (IsEventCompleted() || IsHaveReward());
    return isRewarded || IsNotJoinCurrentGuildEvent();
}

bool Chest::GetRankHasReward(int rank) {
    const auto chest = BrandTreasureChestEntry();
    // With a ChestCount of 3 the ranks 0 to 2 qualify, if their chest id is above 0.
    return chest && rank >= 0 && rank < chest->ChestCount && chest->GetChestByIndex(rank) > 0;
}
