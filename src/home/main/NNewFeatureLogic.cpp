/*
 * Answers the pop-up queue when it asks for `new_feature`: one open feature is picked, recorded as
 * announced, and then shown in a dialog, handed to other listeners or passed over. Achievements
 * don't wait for the queue; their own event brings the dialog. Both ways go through MarkShown,
 * whose records NNewFeatureUtils reads when it picks the next feature.
 */
#include "home/main/NNewFeatureLogic.h"

#include "home/main/NMainNewFeatureDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/MainTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/rewards/NLoginCycleRewardData.h"
#include "userdata/rewards/NSevenDaysRewardData.h"

DESCRIBE(NNewFeatureLogic) {}

static NUserData& User() { return *NGameRuntime::UserData(); }

void NNewFeatureLogic::registerEvents() {
    Listen<UserDataProps::Level>([](const auto&) {
        // A level that falls takes the shown level down with it: after 20 back to 5, a row for
        // exactly level 20 can be announced again on the way up.
        if (User().GetLevel() < User().shownFeatureLevel()) User().SetShownFeatureLevel(User().GetLevel());
    });
    Listen<TriggerAchievementNewFeature>([this](const auto&) { AnnounceAchievements(); });
    Listen(&NNewFeatureLogic::OnTryPopDialog);
    Listen(&NNewFeatureLogic::OnNewFeatureShown);
}

void NNewFeatureLogic::MarkShown(const std::string& id) {
    // The level silences rows with EqualLevel 1, the id silences the others.
    User().SetShownFeatureLevel(User().GetLevel());
    User().AddPopedFeature(id);
}

void NNewFeatureLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::new_feature) return;
    auto feature = NNewFeatureUtils::GetEntryOpenByLevel(User().GetLevel());
    if (!feature) feature = NNewFeatureUtils::GetSpecialCheckFeature();
    if (!feature) return;
    const std::string& id = feature->Id;
    // This comes before the checks below, so a feature that they turn away counts as announced,
    // too. Returning without a trigger lets the queue go on to its next row.
    MarkShown(id);

    const bool isOffline = NGameRuntime::Instance()->IsOffline();
    if (id == "seven_days_login") {
        if (isOffline || !User().sevenDaysData().HasNewReward()) return;
        const bool isOpen = static_cast<bool>(NUIManager::Instance()->FindDialogByName("Main_7days_Dialog"));
        // With the dialog open already, null answers the queue without a pop-up, and the next row
        // has its turn.
        return event.trigger(isOpen ? nullptr : NUIManager::Instance()->PushDialog("Main_7days_Dialog"));
    }
    const bool isCycle = id == "eight_days_login";
    if (isCycle && (isOffline || !User().loginCycleRewardData().HasNewReward())) return;
    if (id == "eight_days_task" && isOffline) return;
    if (id == "rank" && NGameRuntime::Feature()->IsRank == 0) return;
    if (!isCycle && feature->IsShowedUi == 0)
        return Send(PopNewFeatureWithoutDefaultDialog::Create(id, Found<const TryPopDialog>(&event)));
    if (const auto dialog = NMainNewFeatureDialog::Show(feature)) {
        Send(PopNewFeature::Create(id));
        event.trigger(dialog);
    }
}

// The pet has moved in, and tells of it at once.
void NNewFeatureLogic::AnnounceAchievements() {
    static constexpr const char* id = "achievement";
    const auto feature = NTableManager::GetNewFeatureByID(id);
    // Without a row the feature isn't unlocked, so `feature` is there below. A second event stops
    // at the id that the first one recorded.
    if (!NNewFeatureUtils::IsFeatureUnlocked(id) || NNewFeatureUtils::IsFeaturePoped(id)) return;
    MarkShown(id);
    if (NMainNewFeatureDialog::Show(feature)) Send(PopNewFeature::Create(id));
}

void NNewFeatureLogic::OnNewFeatureShown(const NewFeatureShown& event) {
    static constexpr std::pair<std::string_view, MenuButtonId> buttons[] = {
        {"monthly_sign_in", MenuButtonId::MONTHLY},
        {"seven_days_login", MenuButtonId::SEVEN_DAYS},
        {"daily_quest", MenuButtonId::DAILYTASK},
        {"weekly_challenge", MenuButtonId::WEEKLY_CHALLENGE},
        {"rank", MenuButtonId::RANK},
        {"constant_win", MenuButtonId::CONSTANT_WIN},
        {"constant_win_newer", MenuButtonId::CONSTANT_WIN},
        {"eight_days_login", MenuButtonId::EIGHT_DAYS_SIGN_IN}};
    // Ids that have no button here change nothing in the menu.
    for (const auto& [id, button] : buttons)
        if (event.entry->Id == id) NMenuButtonManager::Instance().SetNewFeature(button, true);
}
