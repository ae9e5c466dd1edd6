/*
 * Turns game events into achievement progress and pays for what was reached. registerEvents puts
 * the handlers on the bus: an AchievementAction goes to NAchievementHelper::Count, and progress
 * found here, such as a finished house or a completed share, is sent as such an action too instead
 * of being written directly. Claim and ClaimChest check the saved achievement data and book the
 * claim there before they pay. Progress from before there were achievements is taken over under a
 * version number in the user data, so that it isn't counted a second time.
 */
#include "events/rewards/achievements/NAchievementLogic.h"

#include <algorithm>

#include "events/rewards/RewardBanner.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/rewards/achievements/NMainAchievementDialog.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NHouseData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/ShareEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NAchievementData.h"
#include "userdata/rewards/NPetData.h"

DESCRIBE(NAchievementLogic) {}

static NAchievementData& Data() { return NGameRuntime::UserData()->achievementData(); }

void NAchievementLogic::registerEvents() {
    Listen<AchievementAction>([](const auto& event) { NAchievementHelper::Count(event); });
    Listen<ShareCompleted>([this](const auto&) {
        Send(AchievementAction{.type = EAchievementType::Share_Game, .count = 1, .notify = true});
    });
    Listen<TryPopDialog>([](const auto& event) {
        // The trigger gets an empty Ref when there is nothing to tell, so it has to be called in
        // that case too.
        if (event.eventType == PopEvent::achievement) event.trigger(CheckAchievementCompletion());
    });
    Listen<UserDataVersionChange>([this](const auto&) {
        // Runs when the config has achievements switched to a version above 0 and the user data
        // still stands below 1. The version is written after the conversion, and from then on this
        // line returns early.
        if (NGameRuntime::GameConfig()->AchievementVersion <= 0 || Data().AchivementVersion() >= 1) return;
        ApplyOldUserData();
        Data().SetAchivementVersion(1);
    });
    Listen<PopNewFeature>([this](const auto& event) {
        if (event.newFeatureId == "achievement") Send<AchievementUnlock>();
    });
    Listen<LoginFinished>([this](const auto&) { SyncHouseFinishProgress(); });
    // Houses are looked through at once and again after each login. A house whose key has progress
    // is passed over, so the repetition doesn't count it twice.
    SyncHouseFinishProgress();
}

// Rewards --------------------------------------------------------------------------------------------------------

Payout NAchievementLogic::Claim(int achievementId) {
    const auto row = NTableManager::GetAchievementByID(achievementId);
    // The order matters: ClaimAchievement changes the data and so stands last, reached when the
    // row exists, is accomplished and isn't claimed yet. The reward below is granted after the
    // claim was booked, so a second call for the same id ends here with an empty Payout.
    if (!row || Data().IsAchievementClaimed(achievementId) || !Data().IsAchievementAcommplished(achievementId) ||
        !Data().ClaimAchievement(achievementId))
        return {};
    const auto reward = Payout::Grant(row->RewardItemId, row->RewardNum, "achievement");
    Send(ClaimAchievementBI::Create(row));
    return reward;
}

// Takes the id of the row in the reward table, not that of the chest: the row's ChestId tells
// which chest is opened in the end. As in Claim, the booking is the last condition and the rewards
// follow it.
NChestUtils::Rewards NAchievementLogic::ClaimChest(int chestId) {
    const auto chest = NGameTableTools::GetRewardItem(chestId);
    if (!chest || Data().IsChestOpened(chestId) || !Data().IsChestOpenable(chestId) || !Data().ClaimChest(chestId))
        return {};
    return NMainRewardCommonDialog::SilentOpenChest(chest->ChestId, "achievement", "achievement");
}

Ref<NGameDialogBase> NAchievementLogic::CheckAchievementCompletion() {
    if (!NAchievementHelper::IsEnable() || !MayShowBanner()) return {};
    // Taken as a copy before MarkAllAcommplishedUnNoticed, since the banner needs the list. When
    // no dialog comes up, nothing is marked, and the same achievements can be told of at the next
    // try.
    const auto reached = Data().GetAllAcommplishedUnNoticed();
    if (reached.empty()) return {};
    const auto dialog = NUIManager::Instance()
                            ->PushDialogIfNotExist("Main_Achievement_Notification_Dialog")
                            .As<NMainAchievementNotificationDialog>();
    if (!dialog) return {};
    dialog->Init(reached);
    Data().MarkAllAcommplishedUnNoticed();
    return dialog;
}

// What the player had before there were achievements ------------------------------------------------------------

static bool IsFinished(TableRow<NTableHouse> house) {
    // A house counts when it is a main house and each of its main rooms is unlocked and decorated.
    // Rooms of other types pass whatever their state: with two decorated main rooms and a locked
    // side room the result is true. A main house without main rooms is finished as well, since
    // all_of holds for an empty list.
    const auto& houses = NGameRuntime::UserData()->ownedHouses();
    const auto rooms = NGameTableTools::RoomsOf(house);
    return house->HouseType == NGameTableTools::HOUSE_TYPE_MAIN && std::ranges::all_of(rooms, [&](const auto& room) {
               const auto owned = houses.getUnlockedRoom(room);
               return room->Type != NGameTableTools::ROOM_TYPE_MAIN || (owned && owned->decorated());
           });
}

void NAchievementLogic::SyncHouseFinishProgress() {
    for (const auto& house : NTableManager::GetHouse().entries()) {
        const std::string id = NumberText(house.Id);
        // For house 3 the key is "finish_house_3_". Progress above 0 means that the house was
        // counted before, and then IsFinished isn't even asked.
        const auto key = NAchievementHelper::ConvertAchievementType("finish_house", id, "");
        if (Data().GetProgress(key) <= 0 && IsFinished(house))
            Send(AchievementAction{.type = EAchievementType::Finish_House, .prama1 = id, .count = 1, .notify = true});
    }
}

// Rebuilds the progress from what the player owns. Reset has to come first:
// SyncHouseFinishProgress passes over houses that already have progress, and the counts sent here
// stand for the whole past, not for an addition to it.
void NAchievementLogic::ApplyOldUserData() {
    Data().Reset();
    const auto count = [this](EAchievementType type, int number, const std::string& parameter = {}) {
        // Zero and false send nothing, so the callers below can hand over their values unchecked.
        if (number > 0) Send(AchievementAction{.type = type, .prama1 = parameter, .count = number, .notify = true});
    };
    for (const auto& row : NTableManager::GetRoom().entries()) {
        const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(row);
        if (!room) continue;
        count(EAchievementType::Collect_Room_Count, room->decorated());
        count(EAchievementType::Collect_Furniture_Count, room->FurnitureOwnedCount());
        if (room->reserved() == NRoomData::ERoomReserved::Reserved)
            count(EAchievementType::Save_Festival_Room, 1, NumberText(row.Id));
    }
    SyncHouseFinishProgress();
    count(EAchievementType::Collect_Pet, NGameRuntime::UserData()->PetData().HasClaimed());
}
