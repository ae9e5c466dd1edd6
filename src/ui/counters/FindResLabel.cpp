/*
 * Leads from a kind of item to the component on the screen that counts it. GetTargetByFlyType
 * takes the class names listed for the kind and asks GetTarget for each in turn; that one walks
 * the tree of the interface and keeps the last match. The first class with a usable target
 * decides, and without one the result is empty.
 */
#include "ui/counters/FindResLabel.h"

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "ui/dialogs/NUIManager.h"

// The classes that count each kind, in the order in which they are looked for. By name, since many belong to features
// of their own.
struct Counters {
    // Kinds in one list share their counters: ENERGY and UNLIMITED_ENERGY both lead to
    // NUserEnergyComp.
    std::vector<ItemType> types;
    std::vector<const char*> classes;
};
static const std::vector<Counters> counters{
    {{ItemType::COIN}, {"NUserCoinLabel"}},
    {{ItemType::GEM}, {"NUserGemLabel"}},
    {{ItemType::ENERGY, ItemType::UNLIMITED_ENERGY}, {"NUserEnergyComp"}},
    {{ItemType::BEAUTY}, {"NBeautyValueComp"}},
    {{ItemType::BOOSTER, ItemType::UNLIMITED_BOOSTER}, {"NBoosterTarget"}},
    {{ItemType::FURNITURE, ItemType::FURNITURE_GROUP}, {"NFurnitureTarget"}},
    {{ItemType::TICKET}, {"NUserTicketLabel"}},
    {{ItemType::CHALLENGE_STEP}, {"NChallengeStepLabel", "NChallengeStepCountDownLabel"}},
    {{ItemType::FESTIVAL_CURRENCY},
     {"NUserFestivalCurrencyLabel", "NUserFestivalRoomCurrencyLabel", "NFestivalCurrencyTarget"}},
    {{ItemType::AVATAR, ItemType::AVATAR_FRAME}, {"NPlayerIconTarget"}},
    {{ItemType::PET_COIN}, {"NUserPetCoinLabel", "NPetEnterRoomTarget"}},
    {{ItemType::EXTRA_LEVEL_ENERGY}, {"NUserExtraLevelEnergyTarget"}},
    {{ItemType::MAP_EXPLORE_ENERGY}, {"NMapExploreEnergyLabel"}},
};

Ref<NUserResourceTarget> FindResLabel::GetTarget(const ClassInfo& type) {
    const auto ui = NUIManager::Instance();
    Ref<NUserResourceTarget> top;  // found in the order in which they are drawn
    for (const auto& target : ui->sceneObject().GetComponentsInChildren<NUserResourceTarget>()) {
        const auto dialog = target->sceneObject().GetComponentInParent<NGameDialogBase>();
        // A target outside any dialog is never leaving. One inside a dialog is skipped once the
        // manager no longer shows that dialog, even if it is still in the tree.
        const bool isLeaving = dialog && !ui->IsDialogShow(dialog);
        // There is no early exit, since a later match is drawn above an earlier one: of matches A,
        // B and C in this order, C is returned.
        if (target->IsEnabled() && target->IsTarget() && target->Class().Is(type) && !isLeaving) top = target;
    }
    return top;
}

Ref<NUserResourceTarget> FindResLabel::GetTargetByFlyType(ItemType type) {
    for (const auto& [types, classes] : counters) {
        if (!Contains(types, type)) continue;
        // The order of the names goes before the order of drawing: for CHALLENGE_STEP a usable
        // NChallengeStepLabel wins even if an NChallengeStepCountDownLabel lies above it. Names
        // that no known class bears are passed over.
        for (const char* name : classes)
            if (const auto* known = ClassInfo::Find(name))
                if (const auto target = GetTarget(*known)) return target;
    }
    LogInfo("nothing on the screen counts {0}", ToText(type));
    return {};
}
