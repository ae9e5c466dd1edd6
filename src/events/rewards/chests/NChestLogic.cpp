#include "events/rewards/chests/NChestLogic.h"

#include "engine/base/Random.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "ui/ResourceEvents.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"

DESCRIBE(NChestLogic) {}

void NChestLogic::registerEvents() {
    Listen<UserDataProps::Level>([](const UserDataProps::Level&) { CurrentLevelChestId(); });
    Listen(&NChestLogic::OnPickAllByGem);
    Listen(&NChestLogic::OnClaim);
}

// Level chests ------------------------------------------------------------------------------------------------

bool NChestLogic::IsLevelChestUnlocked() {
    return NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->LevelChestUnlockLv;
}

int NChestLogic::CurrentLevelChestId() {
    const auto user = NGameRuntime::UserData();
    if (user->currentLevelChestId() == -1 && IsLevelChestUnlocked()) user->SetCurrentLevelChestId(1);
    return user->currentLevelChestId();
}

int NChestLogic::LevelToOpenCurrentLevelChest() {
    const int id = CurrentLevelChestId();
    if (id == -1) return -1;
    const auto chest = NTableManager::GetLevelChestByID(id);
    if (!chest) return static_cast<int>(NTableManager::GetM3Level().entries().size()) + 5;  // out of reach
    return NGameRuntime::UserData()->GetLevel() >= chest->NeedLevel ? -1 : chest->NeedLevel;
}

// Rewards -----------------------------------------------------------------------------------------------------

int NChestLogic::PickOneRewardFromChest(const NChestConfig& chest) {
    const auto weight = [&](int idx) { return static_cast<float>(chest.GetWeightByIndex(idx)); };
    const float drawn = Random::Value(), sum = weight(0) + weight(1) + weight(2);
    return drawn < weight(0) / sum ? 0 : drawn < 1 - weight(2) / sum ? 1 : 2;
}

static std::string SlotOf(NChestType type) { return type == NChestType::CHALLENGE ? "challenge_chest" : "level_chest"; }

void NChestLogic::OnPickAllByGem(const PickAllChestByGem& event) {
    const int price = NChestConfig::CreateChestConfig(event.chestType, event.chestId).GetAllNeedGem;
    const auto onAnswer = [this, price, from = event.fromPos](bool isPaid) {
        if (!isPaid) return;
        Send(DoPickAll::Create("gem"));
        constexpr int gem = 2;  // its row in the item table
        Send(FlyUserResourceAnim::Create(gem, from, price, nullptr, true));
    };
    Send(UserCheckAndCostItem::Create(ItemType::GEM, price, Bind(this, onAnswer), SlotOf(event.chestType)));
}

void NChestLogic::OnClaim(const ClaimChest& event) {
    if (event.chestType == NChestType::LEVEL) {
        const int current = CurrentLevelChestId();
        if (current == -1) return;
        if (event.chestId == current) {  // else it is a further card of the one just opened
            const auto chest = NTableManager::GetLevelChestByID(current);
            if (!chest) return;
            NGameRuntime::UserData()->SetCurrentLevelChestId(chest->NextChestId);
        }
    }
    ClaimChestReward(event.pickedRewards, SlotOf(event.chestType));
    if (event.chestType == NChestType::LEVEL)
        Send<ChestStatusUpdated>();
    else
        Send(ChallengeChestOpened::Create(event.chestId));
}

void NChestLogic::ClaimChestReward(const OrderedMap<int, int>& pickedRewards, const std::string& slot) {
    for (const auto& [id, count] : pickedRewards) {
        LogWarning("Do picked here, item {0}, count {1}", id, count);
        const ItemType type = NUserDataUtils::GetSubType(NTableManager::GetItemByID(id));
        const bool isGem = type == ItemType::GEM;  // gems wait until they have flown to their counter
        if (!isGem) Send(UserResSyncPause::Create(type));
        Send(UserAddItem::Create(id, count, slot, isGem));
    }
}
