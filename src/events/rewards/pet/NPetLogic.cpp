#include "events/rewards/pet/NPetLogic.h"

#include "core/time/BehaviourExt.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NewFeatureEvents.h"
#include "home/rooms/NRoomView.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NPetData.h"

DESCRIBE(NPetLogic) {}

void NPetLogic::registerEvents() {
    Listen<StoryEnd>([this](const auto&) { BehaviourExt::Delay(*this, 0, [this] { Send<PetStateChange>(); }); });
    Listen<AchievementUnlock>([](const auto&) { NPetHelper::TryUnlockPetRoom(); });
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
    Send<TriggerAchievementNewFeature>();
}
