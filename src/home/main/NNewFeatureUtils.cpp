/*
 * Decides which rows of the feature table are open to the player and which one is to be announced
 * next. A row brings its level and room; the rules below add, for some ids, a switch and a moment.
 * Being unlocked takes switch, level and room, while the search for an announcement also looks at
 * what was shown before. Nothing is recorded here: the caller has to mark what it announces, or
 * the next search finds it again.
 */
#include "home/main/NNewFeatureUtils.h"

#include "core/bus/Ask.h"
#include "core/bus/NEventManager.h"
#include "events/framework/NActivityHelper.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/tournaments/NTournamentHelper.h"
#include "home/main/NewFeatureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/MainTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Switches.h"
#include "userdata/rewards/NPetData.h"

static const NUserData& User() { return *NGameRuntime::UserData(); }

// What a feature asks for besides its level.
struct FeatureRule {
    std::string_view id;
    bool (*isSwitchedOn)();  // null: always
    bool (*isDue)();         // null: as soon as its level has come
};
// An id without a line here has no further conditions. Where the last member is left out it is
// null, so the feature is due with its level.
static const FeatureRule rules[] = {
    {"seven_days_login", NGameTableTools::HasSevenDaysReward},
    {"eight_days_login", NGameTableTools::HasEightDaysReward},
    {"eight_days_task", NGameTableTools::HasEightDaysTask},
    {"monthly_sign_in", NGameTableTools::HasMonthlySignIn},
    {"weekly_challenge", nullptr, IsTrue<CheckChallengeActive>},
    {"constant_win", nullptr,
     [] {  // the first week tells of it by itself
         // The event is sent last, and only if both checks before it have passed.
         return !NGameTableTools::IsSupportBeginnerEvent() && !User().IsFeaturePoped("constant_win_newer") &&
                IsTrue<CheckConstantWinActive>();
     }},
    {"constant_win_newer", nullptr,
     [] {
         return NGameRuntime::Feature()->ConstantWinNewer == 1 &&
                NGameRuntime::UserData()->constantWinData().IsNewUser();
     }},
    {"squre_tournament", nullptr,
     [] {  // its own dialog tells of one that the player is in already
         return NActivityHelper::GetRunningActivitiesWithTag(NGameTableTools::EVENT_TYPE_TOURNAMENT) > 0 &&
                NTournamentHelper::TournamentState == NTournamentState::CLOSE;
     }},
    {"pet_room", nullptr, [] { return NPetHelper::GetCurPetState() == EPetUnlockState::UnlockPetLockRoom; }},
    {"achievement", nullptr, [] { return User().PetData().HasClaimed(); }},
};

static const FeatureRule* RuleOf(std::string_view id) {
    const auto rule = std::find_if(std::begin(rules), std::end(rules), [&](const auto& each) { return each.id == id; });
    return rule == std::end(rules) ? nullptr : rule;
}

static bool IsRoomOpen(const NTableNewFeature::Entry& feature) {
    // A row whose RequestRoomId finds no room asks for none.
    const auto room = NTableManager::GetRoomByID(feature.RequestRoomId);
    return !room || User().ownedHouses().isRoomUnlocked(room);
}

bool NNewFeatureUtils::IsFeatureAvaiable(std::string_view id) {
    const FeatureRule* rule = RuleOf(id);
    return !rule || !rule->isSwitchedOn || rule->isSwitchedOn();
}

bool NNewFeatureUtils::IsFeatureUnlocked(std::string_view name) {
    const auto feature = NTableManager::GetNewFeatureByID(name);
    // `isDue` is not asked: a feature can be unlocked while its announcement still waits.
    return feature && IsFeatureAvaiable(name) && User().GetLevel() >= feature->UnlockLevel && IsRoomOpen(*feature);
}

bool NNewFeatureUtils::IsFeaturePoped(std::string_view id) { return User().IsFeaturePoped(id); }

TableRow<NTableNewFeature> NNewFeatureUtils::GetEntryOpenByLevel(int level) {
    for (const auto& feature : NTableManager::GetNewFeature().entries()) {
        if (!IsFeatureAvaiable(feature.Id) || !IsRoomOpen(feature)) continue;
        const FeatureRule* rule = RuleOf(feature.Id);
        // With EqualLevel 1 and UnlockLevel 12, a row is due at level 12 if the shown level is
        // another one, and no longer at 13; neither its id nor its rule's `isDue` is looked at.
        // Any other row with UnlockLevel 12 is still due at 15, until its id is recorded.
        const bool isDue = feature.EqualLevel == 1 ? level == feature.UnlockLevel && level != User().shownFeatureLevel()
                                                   : level >= feature.UnlockLevel && !IsFeaturePoped(feature.Id) &&
                                                         (!rule || !rule->isDue || rule->isDue());
        // The first match in table order wins; others wait until the caller asks again.
        if (isDue) return feature;
    }
    return {};
}

TableRow<NTableNewFeature> NNewFeatureUtils::GetSpecialCheckFeature() {
    static constexpr std::string_view id = "weekly_challenge";
    static constexpr int firstVersionWithIt = 13;
    // Saves created with version 12 or lower pass, 13 doesn't. The state is read from the user
    // data here, where the rule above sends an event.
    const bool isMissed = User().dataCreateVersion() < firstVersionWithIt && IsFeatureUnlocked(id) &&
                          !IsFeaturePoped(id) && User().challengeData().state() == NUserChallengeData::State::OPEN;
    return isMissed ? NTableManager::GetNewFeatureByID(id) : TableRow<NTableNewFeature>();
}

std::string NNewFeatureUtils::GetNewFeatureDesc(std::string_view name) {
    const auto feature = NTableManager::GetNewFeatureByID(name);
    return feature ? GameUtils::Localization(feature->FeatureTitle) : "";
}
