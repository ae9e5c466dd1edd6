/*
 * Works out how far the pet has come on its way to the player, and looks after its room. The stage
 * is not stored here: GetCurPetState derives it on each call from the feature switch, the passed
 * stories, the player's days and what he has claimed or unlocked. The arrival days come from the
 * parameters of the announcing story. Only TryUnlockPetRoom changes user data, and it sends
 * PetStateChange so that listeners ask for the stage again.
 */
#include "events/rewards/pet/NPetHelper.h"

#include <algorithm>
#include <functional>

#include "core/text/StringUtils.h"
#include "core/text/TimeTextUtils.h"
#include "engine/base/Log.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/NPetData.h"

bool NPetHelper::IsPetEnabled() {
    const auto feature = NGameRuntime::Feature();
    return feature && feature->IsPetOpen == 1;
}

// Takes the first room of the pet's type. Without one it logs an error and returns an empty row,
// which has to be tested before use.
TableRow<NTableRoom> NPetHelper::GetPetRoomEntry() {
    for (const auto& room : NTableManager::GetRoom().entries())
        if (room.Type == NGameTableTools::ROOM_TYPE_PET) return room;
    LogError("no room is of type {0}", NGameTableTools::ROOM_TYPE_PET);
    return {};
}

// The pet's own bundle is in the list even if there is no room, so the list is never empty;
// NPetIcon divides by the number of these bundles.
std::vector<std::string> NPetHelper::GetPetRoomRelatedBundleNames() {
    std::vector<std::string> names{NGameConfig::PET_BUNDLE_NAME};
    if (const auto room = GetPetRoomEntry()) {
        names.push_back(NResourceManager::RoomBundle(room->Id));
        names.push_back(NResourceManager::GetRoomHouseABName(room->Id));
    }
    return names;
}

bool NPetHelper::IsDownloaded(const std::string& bundle) {
    // The :: is needed: inside the class the plain name would find this member, not the free
    // function that judges a state.
    return ::IsDownloaded(NResourceManagerEx::CheckAssetState(bundle));
}
bool NPetHelper::IsRoomDownloaded() { return std::ranges::all_of(GetPetRoomRelatedBundleNames(), IsDownloaded); }

// Its way to the player ------------------------------------------------------------------------------------------

static constexpr const char *PRE_NOTICE_STORY_ID = "pet_corgi_show", *GET2_PET_STORY_ID = "pet_corgi_get2";

static NUserData& User() { return *NGameRuntime::UserData(); }

// The days from which it is seen, and from which it waits on the doorstep.
static std::pair<float, float> DaysOfArrival() {
    const auto story = NTableManager::GetStoryByID(PRE_NOTICE_STORY_ID);
    // With no story both days lie so far off that the pet is neither announced nor arrives.
    if (!story) return {1e6f, 1e6f};
    const int start = GameUtils::TryToConvertStringToInt(story->TriggerPara);
    const int end = GameUtils::TryToConvertStringToInt(story->Trigger2para);
    return {static_cast<float>(start), end < 0 ? 99999 : static_cast<float>(end)};
}

int NPetHelper::ActivityPrenoticingCountdown() {
    const auto [start, end] = DaysOfArrival();
    const auto days = static_cast<float>(User().UserLocalLifeTimeDays());
    // The end day itself no longer counts. With days 3 to 5, day 4.5 leaves half of ONE_DAY and
    // day 5 gives -1.
    if (days < start || days >= end || !User().IsStoryPassed(PRE_NOTICE_STORY_ID)) return -1;
    return static_cast<int>((end - days) * GameUtils::ONE_DAY);
}

EPetUnlockState NPetHelper::GetCurPetState() {
    using enum EPetUnlockState;
    if (!IsPetEnabled()) return Lock;
    if (!User().IsStoryPassed(PRE_NOTICE_STORY_ID) && !User().IsStoryPassed(GET2_PET_STORY_ID)) return Lock;
    if (ActivityPrenoticingCountdown() >= 0) return PreViewPet;
    // The order matters: a pet on the doorstep that is still unclaimed comes before its room, even
    // if that room is unlocked already.
    const bool isThere = static_cast<float>(User().UserLocalLifeTimeDays()) >= DaysOfArrival().second;
    if (isThere && !User().PetData().HasClaimed()) return PetUnlockAndUnreceive;
    if (User().ownedHouses().isRoomUnlocked(GetPetRoomEntry())) return UnlockPetRoom;
    return User().PetData().HasClaimed() ? UnlockPetLockRoom : None;
}

// Its room -------------------------------------------------------------------------------------------------------

int NPetHelper::GetPetCanUnlockFurCount() {
    if (GetCurPetState() != EPetUnlockState::UnlockPetRoom) return 0;
    // The room can be used without a test, as the state UnlockPetRoom is returned only after
    // isRoomUnlocked has agreed.
    const auto room = User().ownedHouses().getUnlockedRoom(GetPetRoomEntry());
    return CountAffordable(*room, NGameTableTools::GetItemIdOfType(ItemType::PET_COIN));
}

void NPetHelper::TryUnlockPetRoom() {
    const auto room = GetPetRoomEntry();
    if (!room || User().ownedHouses().isRoomUnlocked(room)) return;
    User().ownedHouses().forceUnlockRoom(room->Id, true, true);
    NEventManager::Instance()->Send<PetStateChange>();
}

void NPetHelper::GotoPetRoom() {
    if (const auto room = GetPetRoomEntry()) ShownHome::GoToRoom(room->Id);
}
