/*
 * Runs the hub dialog with its three pages and the main-screen button that leads to it. Callers go
 * through ManageHub, which looks the dialog up by name, so they need no reference to it. The table
 * types ties the parts together: a page index picks its type there, and the same index picks that
 * page's root, red dot and lock. Waits and IsOpen read the user's data for a type, and between
 * them decide the first page, the marks and the locks. Rewards handed to Keep are stored until
 * OnClose sends them off.
 */
#include "events/rewards/manage/NMainManageDialog.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "events/rewards/ManageEvents.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/rewards/album/AlbumEvents.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/rewards/manage/ManageHub.h"
#include "events/rewards/tasks/NDailyTaskLogic.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "home/main/NewFeatureEvents.h"
#include "home/story/NIntroManager.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/NotificationEvents.h"
#include "tables/ConfigTables.h"
#include "tables/MainTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NAchievementData.h"
#include "userdata/rewards/NAlbumData.h"
#include "userdata/rewards/NDailyTaskData.h"

DESCRIBE(NMainManageDialog) {
    FIELD(tabs);
    FIELD(pageRoots);
    FIELD(redDots);
    FIELD(locks);
}
DESCRIBE(NMainManageButton) {
    FIELD(RedDot);
    HANDLER(OnClickManage);
}

using Type = NMainManageDialog::FunctionType;
// Open pushes the dialog under this name and TheHub finds it by the same one, so Close and Keep
// depend on both using it.
static constexpr const char* hub = "Main_Manage_Dialog";

SAMPLE(Main_Manage_Dialog) { ManageHub::Open("Quest"); }
SAMPLE(Main_Manage_Dialog, album) { ManageHub::Open("Album"); }
SAMPLE(Main_Manage_Dialog, achievements) { ManageHub::Open("Achievement"); }

// What waits ---------------------------------------------------------------------------------------------------------

static NUserData& User() { return *NGameRuntime::UserData(); }

// The unlock is checked first, as in the other marks, so a locked page gets no red dot even if its
// data holds something to claim.
bool NRedDotManager::ShouldNotifyQuest() {
    return NDailyTaskLogic::IsUnlocked() && User().dailyTaskData().HasChestUnclaimed();
}
bool NRedDotManager::ShouldNotifyAchievement() {
    const auto& record = User().achievementData();
    return NAchievementHelper::IsEnable() && (record.HasLeftAchievementsUnclaimed() || record.HasChestUnclaimed());
}
bool NRedDotManager::ShouldNotifyAlbumNew() {
    return User().albumData().IsAlbumEnabled() && User().albumData().NewestAlbum();
}
bool NRedDotManager::ShouldNotifyAlbumGift() {
    return User().albumData().IsAlbumEnabled() && User().albumData().ClaimableAlbum();
}

static bool IsOpen(Type type) {
    return type == Type::Quest   ? NDailyTaskLogic::IsUnlocked()
           : type == Type::Album ? User().albumData().IsAlbumEnabled()
                                 : NAchievementHelper::IsEnable();
}

// Whatever waits is also open, since each mark includes the check that IsOpen makes. Anything but
// Quest and Album, Invalid included, is answered as Achievement, both here and in IsOpen.
static bool Waits(Type type) {
    return type == Type::Quest   ? NRedDotManager::ShouldNotifyQuest()
           : type == Type::Album ? NRedDotManager::ShouldNotifyAlbumNew() || NRedDotManager::ShouldNotifyAlbumGift()
                                 : NRedDotManager::ShouldNotifyAchievement();
}

static std::string LockTip(Type type) {
    if (type == Type::Quest)
        return GameUtils::Localization("TID_CODE_QUEST_LOCK_TIPS", NGameTableTools::DailyTaskOpenLevel());
    if (type == Type::Album)
        return GameUtils::Localization("TID_CODE_ALBUM_LOCK_TIPS", NGameRuntime::GameConfig()->AlbumIconShowLevel);
    return NAchievementHelper::LockTip("TID_CODE_ACHIEVEMENT_LOCK_TIPS");
}

// The hub ------------------------------------------------------------------------------------------------------------

static constexpr Type types[] = {Type::Quest, Type::Album, Type::Achievement};

static Ref<NMainManageDialog> TheHub() { return NUIManager::Instance()->FindDialogByName(hub).As<NMainManageDialog>(); }

// A page that is asked for by name is shown without asking IsOpen; the search below runs only
// while the type is still Invalid.
void ManageHub::Open(std::string_view page) {
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist(hub).As<NMainManageDialog>();
    if (!dialog) return;
    auto type = Type::Invalid;
    ParseEnum(page, type);
    // Two passes in page order: first for something that waits, then for anything open. If nothing
    // waits, the tasks are locked and the album is open, the first pass finds nothing and the
    // second passes over Quest and takes Album. If both fail, Quest is shown.
    for (const auto& test : {Waits, IsOpen})
        for (const Type each : types)
            if (type == Type::Invalid && test(each)) type = each;
    dialog->Init(type == Type::Invalid ? Type::Quest : type);
}

// Without a hub the callback runs at once, so it must hold a function. With one it is added before
// OnClose, because the dialog may close within that call.
void ManageHub::Close(std::function<void()> then) {
    const auto dialog = TheHub();
    if (!dialog) return then();
    dialog->ClosedEvent.Add(std::move(then));
    dialog->OnClose();
}

void ManageHub::Keep(const Payout& reward) {
    if (const auto dialog = TheHub(); dialog && reward) dialog->Keep(reward);
}

// Invalid takes the first enum value, so a page index is the type less one: Album is 2 and becomes
// page 1, its place in types.
void NMainManageDialog::Init(Type type) {
    tabs->SetSelect(static_cast<int>(type) - 1);
    ShowPage(static_cast<int>(type) - 1);
}

void NMainManageDialog::OnStart() {
    tabs->SelectChanged = [this](int page) {
        // Setting the tab back to the shown page can bring the control here again; this ends it.
        if (page == shown) return;
        const bool isFree = !ActivityChest::IsAnyOpening();
        if (isFree && IsOpen(types[page])) return ShowPage(page);
        // A locked page explains itself, while a tab touched during the opening of a chest just
        // springs back without a word.
        if (isFree) GameUtils::Prompt(LockTip(types[page]));
        tabs->SetSelect(shown);
    };
    // Locks are set once, when the dialog starts; only the red dots follow later events.
    for (int page = 0; page < pageCount; ++page) locks[page]->SetActive(!IsOpen(types[page]));
    UpdateMarks();
    if (NBrandHelper::IsBrandUnlock()) Send<CheckBrand>();
    Listen<DailyTaskActivityRefreshed>([this](const auto&) { UpdateMarks(); });
    Listen<CollectPhoto>([this](const auto&) { UpdateMarks(); });
    Listen<ClaimedAlbum>([this](const auto&) { UpdateMarks(); });
    Listen<ShowPhotoDetail>([this](const auto&) { UpdateMarks(); });
    Listen<AchievementScoreRefresh>([this](const auto&) { UpdateMarks(); });
}

void NMainManageDialog::UpdateMarks() {
    for (int page = 0; page < pageCount; ++page) redDots[page]->SetActive(Waits(types[page]));
}

void NMainManageDialog::ShowPage(int page) {
    if (page == shown) return;
    shown = page;
    const std::string name(ToText(types[page]));
    Send(ChangeManageTab::Create(name));
    for (int i = 0; i < pageCount; ++i) pageRoots[i]->SetActive(i == page);
    // A page that was made before is only refreshed. If making one failed, its entry stays null
    // and the next visit tries again.
    if (pages[page]) return pages[page]->Refresh();
    const auto made = Template::Instantiate(Format("Templates/manage/{0}_Page", name), &*pageRoots[page]);
    pages[page] = made ? made->GetComponent<NPageBase>() : nullptr;
}

void NMainManageDialog::OnClose() {
    if (ActivityChest::IsAnyOpening()) return;
    // The exchange empties the list before anything flies, so a second call cannot pay out the
    // same rewards again. The flights start one after the other: 0.3, 0.45 and 0.6 seconds for the
    // first three.
    for (int i = 0; const Payout& reward : std::exchange(rewards, {})) {
        reward.FlyFrom(NUserDataUtils::GetAddItemPosOffset(i), {.after = 0.3f + 0.15f * static_cast<float>(i)});
        ++i;
    }
    Send(CheckShowNotificationDialog::Create(RequestNotificationType::DailyTask));
    Send<MainManageDialogClose>();
    CloseDialog();
}

// The button ---------------------------------------------------------------------------------------------------------

void NMainManageButton::OnStart() {
    const auto update = [this](const auto&) { UpdateRedDot(); };
    Listen<LoginFinished>(update);
    Listen<DailyTaskActivityRefreshed>(update);
    Listen<NewFeatureShown>(update);
    Listen<CollectPhoto>(update);
    Listen<ClaimedAlbum>(update);
    Listen<ShowPhotoDetail>(update);
    Listen<AchievementScoreRefresh>(update);
    UpdateRedDot();
}

// One dot stands for all three pages: it is lit as soon as one of them waits.
void NMainManageButton::UpdateRedDot() { RedDot->SetActive(std::ranges::any_of(types, Waits)); }

// A lesson leads to its own page.
void NMainManageButton::OnClickManage() {
    const auto lesson = NIntroManager::Instance()->CurrentRunningGroupValue;
    ManageHub::Open(lesson == IntroGroup::IntroOpenStoryPhotoAlbum ? "Album"
                    : lesson == IntroGroup::IntroOpenAchievement   ? "Achievement"
                                                                   : "");
}
