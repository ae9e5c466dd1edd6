/*
 * Moves the pet's story on: it passes on the end of stories, opens his room and takes him in.
 * ClaimPet marks him as claimed first and tells the others afterwards, so whoever asks for his
 * state in answer to an event already finds him claimed.
 */
#include "events/rewards/pet/NPetLogic.h"

#include "core/time/BehaviourExt.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/rewards/NPetData.h"

DESCRIBE(NPetLogic) {}

void NPetLogic::registerEvents() {
    Listen<StoryEnd>([this](const auto&) { BehaviourExt::Delay(*this, 0, [this] { Send<PetStateChange>(); }); });
    // A repeat does no harm, as TryUnlockPetRoom returns when the room is already open.
    Listen<AchievementUnlock>([](const auto&) { NPetHelper::TryUnlockPetRoom(); });
}

// The newest room of the house where he lies.
static int FindRoomWithPet() {
    // The room must be a main one, display the pet and be ready. The first match in the list's
    // order is taken; 0 means none, and then nothing is announced.
    for (const auto& room : NGameRuntime::UserData()->ownedHouses().GetAllUnlockRoomDatas())
        if (room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN) && room->entry()->PetDisplay != 0 &&
            ShownHome::IsRoomReady(room->id()))
            return room->id();
    return 0;
}

void NPetLogic::ClaimPet() {
    NPetData& pet = NGameRuntime::UserData()->PetData();
    if (pet.HasClaimed()) return;
    pet.SetHasClaimed(true);
    Send<NotifyChangePetName>();
    Send(AchievementAction{.type = EAchievementType::Collect_Pet, .count = 1, .notify = true});
    Send(QueryRoomRootNode::Create([](Ref<SceneObject> root) {
        if (const auto view = root ? root->GetComponentInChildren<NRoomView>(true) : nullptr) view->AddPet();
    }));
    Send<PetStateChange>();
    const auto here = ShownHome::OwnRoom();
    // If the player's present room does not display the pet, AnnouncePet names one that does. No
    // room at all counts as seen.
    const bool isSeen = !here || here->entry()->PetDisplay != 0;  // not in rooms of festivals
    if (const int room = isSeen ? 0 : FindRoomWithPet()) Send(AnnouncePet::Create(room));
    Send<TriggerAchievementNewFeature>();
}
