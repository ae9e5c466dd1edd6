/*
 * Moves the player along the chain of level chests, draws the free card and grants what cards
 * show. Events bring requests in: a gem payment is answered with DoPickAll, and a claim with
 * ChestStatusUpdated or ChallengeChestOpened. The current chest id lives in the user data; -1
 * there means that the chain hasn't begun.
 */
#include "events/rewards/chests/NChestLogic.h"

#include "engine/base/Random.h"
#include "events/rewards/chests/NMainChestOpenDialog.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "ui/ResourceEvents.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Items.h"

DESCRIBE(NChestLogic) {}

void NChestLogic::registerEvents() {
    Listen<UserDataProps::Level>([](const auto&) { RefreshCurrentLevelChest(); });
    Listen(&NChestLogic::OnPickAllByGem);
    Listen<OpenChest>([](const auto& event) { NMainChestOpenDialog::Open(event.chestType, event.chestId); });
    Listen<ClaimChest>(
        [this](const auto& event) { ClaimRewards(event.chestType, event.chestId, event.pickedRewards); });
}

// Level chests ------------------------------------------------------------------------------------------------

bool NChestLogic::IsLevelChestUnlocked() {
    return NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->LevelChestUnlockLv;
}

int NChestLogic::CurrentLevelChestId() { return NGameRuntime::UserData()->currentLevelChestId(); }

void NChestLogic::RefreshCurrentLevelChest() {
    // Only -1 is replaced, so later level changes don't throw the player back to the first chest.
    if (CurrentLevelChestId() == -1 && IsLevelChestUnlocked()) NGameRuntime::UserData()->SetCurrentLevelChestId(1);
}

int NChestLogic::LevelToOpenCurrentLevelChest() {
    const int id = CurrentLevelChestId();
    if (id == -1) return -1;
    const auto chest = NTableManager::GetLevelChestByID(id);
    // Behind the last chest the id has no row. A level five above the number of level rows stands
    // for it, for example 105 with 100 rows, so that it never looks ready.
    if (!chest) return static_cast<int>(NTableManager::GetM3Level().entries().size()) + 5;  // out of reach
    return NGameRuntime::UserData()->GetLevel() >= chest->NeedLevel ? -1 : chest->NeedLevel;
}

// Rewards -----------------------------------------------------------------------------------------------------

int NChestLogic::PickOneRewardFromChest(const NChestConfig& chest) {
    const auto weight = [&](int idx) { return static_cast<float>(chest.GetWeightByIndex(idx)); };
    // The weights are shares of their sum, which must be above zero. With 50, 30 and 20 the
    // borders are 0.5 and 0.8, so a draw of 0.6 gives card 1.
    const float drawn = Random::Value(), sum = weight(0) + weight(1) + weight(2);
    return drawn < weight(0) / sum ? 0 : drawn < 1 - weight(2) / sum ? 1 : 2;
}

static std::string SlotOf(NChestType type) { return type == NChestType::CHALLENGE ? "challenge_chest" : "level_chest"; }

void NChestLogic::OnPickAllByGem(const PickAllChestByGem& event) {
    const int price = NChestConfig::CreateChestConfig(event.chestType, event.chestId).GetAllNeedGem;
    // The cards turn only after the payment went through; a refused one leaves the open dialog as
    // it was.
    if (!Wallet::Pay(ItemType::GEM, price, SlotOf(event.chestType))) return;
    Send(DoPickAll::Create("gem"));
    const int gem = NGameTableTools::GetItemIdOfType(ItemType::GEM);
    Send(FlyUserResourceAnim{.itemId = gem, .fromPos = event.fromPos, .count = price, .isReverse = true});
}

bool NChestLogic::OpenLevelChest(int id) {
    const int current = CurrentLevelChestId();
    if (current == -1) return false;
    // With chest 4 current and 5 behind it, the first claim for 4 moves on to 5. A second claim
    // for 4 then ends here and still grants its cards, without skipping chest 5.
    if (id != current) return true;  // it is open: these are further cards
    const auto chest = NTableManager::GetLevelChestByID(current);
    if (chest) NGameRuntime::UserData()->SetCurrentLevelChestId(chest->NextChestId);
    return !!chest;
}

std::vector<Payout> NChestLogic::ClaimRewards(NChestType type, int chestId, const OrderedMap<int, int>& pickedRewards) {
    std::vector<Payout> rewards;
    if (type == NChestType::LEVEL && !OpenLevelChest(chestId)) return rewards;
    for (const auto& [item, count] : pickedRewards) {
        LogInfo("Do picked here, item {0}, count {1}", item, count);
        // The dialog shows how many gems there are to pay for more cards: new ones count once they have flown.
        const bool isDelayed = item == NGameTableTools::GetItemIdOfType(ItemType::GEM);
        rewards.push_back(
            Payout::Grant(UserAddItem{.item = item, .count = count, .slot = SlotOf(type), .delayed = isDelayed}));
    }
    // Sent after the chain has moved, so that listeners who ask for the current chest find the
    // next one.
    if (type == NChestType::LEVEL)
        Send<ChestStatusUpdated>();
    else
        Send(ChallengeChestOpened::Create(chestId));
    return rewards;
}
