// The marks, pictures and labels of the main screen.
#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/rewards/chests/ChestEvents.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/PetEvents.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/shop/membership/MemberShipEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewRoomHint.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NSocialManager.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/MainTables.h"
#include "ui/PromptEvents.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/queries/TableReload.h"
#include "userdata/rewards/NPetData.h"
#include "userdata/rewards/NProfileData.h"

static NUserData& User() { return *NGameRuntime::UserData(); }
static NMenuButtonManager& Marks() { return NMenuButtonManager::Instance(); }
// Passes over elements that this screen doesn't have, so the callers needn't check each one.
static void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

void NMainDialog::ListenForMarks() {
    // The menu is set up at once and again when user data has loaded; RefreshLeftMenu makes sure
    // that it is moved only once.
    Listen<UserDataLoaded>([this](const auto&) { RefreshLeftMenu(); });
    RefreshLeftMenu();
    // Level, tables and chests can each affect several elements, so the whole screen is refreshed
    // rather than single parts.
    Listen<UserDataProps::Level>([this](const auto&) { InitUI(); });
    Listen<GroupTableReloaded>([this](const auto&) { InitUI(); });
    Listen<ChestStatusUpdated>([this](const auto&) { InitUI(); });
    Listen<SocialProps::IsLoggedIn<NSocialFB>>([this](const auto&) { RefreshSocialStatus(); });
    Listen<SocialProps::HasSocialConnectRewarded>([this](const auto&) { RefreshSocialStatus(); });
    Listen<LoginFinished>([this](const auto&) { RefreshRankEntrance(); });
    Listen<SetProfileSetted>([this](const auto& event) { RefreshProfileSet(event.ifSetted); });
    // These events don't say whether the profile is set, so it is read from the user data when
    // they arrive; SetProfileSetted above brings the answer itself.
    const auto refreshProfile = [this](const auto&) { RefreshProfileSet(User().profileData().ifProfileDataSetted()); };
    Listen<FacebookFollowStateChanged>(refreshProfile);
    Listen<NotifyChangePetName>(refreshProfile);
    Listen<ChallengeProps::Avaiable>([this](const auto& event) {
        RefreshTicketPlus();
        Marks().SetVisible(MenuButtonId::WEEKLY_CHALLENGE, event.avaible);
    });
    Listen<ConstantWinProp::Avaiable>(
        [](const auto& event) { Marks().SetVisible(MenuButtonId::CONSTANT_WIN, event.avaible); });
    Listen<NGH_NewRoomHintChanged>([this](const auto& event) {
        // The event may come without a hint, which hides the mark.
        Show(_redMarkOnHomeButton, event.newRoomHint && event.newRoomHint->shouldShowHintInMainDialog());
    });
    // Asks for the present state once, because the listener above hears only of later changes.
    Send(NGH_CheckNewRoomHint::Create(
        [this](const NewRoomHint& hint) { Show(_redMarkOnHomeButton, hint.shouldShowHintInMainDialog()); }));
    Listen<FestivalGiftInfo>([this](const auto& event) {
        const auto gift = event.festivalGiftData;
        // Shown only in the player's own home, while the gift is opened and something in it is
        // still to be taken.
        Show(giftTip, gift && gift->opend() && !gift->IsGiftAllGot() && ShownHome::Get().isOwn);
    });
    Listen<ShowOrHideImportantElementsMask>([this](const auto& event) {
        Show(importantElementsMask, event.isShow);
        // This part of the gem display is the reverse of the mask: hidden while the mask is shown
        // and back when it goes. Without isPlusFollow it is left as it is.
        if (event.isPlusFollow && uiGem) Show(uiGem->Find("di1 (1)"), !event.isShow);
    });
}

// Brings every element up to date from the current data and can be run as often as needed. The
// picture of the house stays as it is if there is no current house or no row for it.
void NMainDialog::InitUI() {
    const auto house = User().ownedHouses().currentHouse();
    const auto row = house ? NTableManager::GetHouseByID(house->id()) : nullptr;
    if (uiHouseImage && row) uiHouseImage->SetOverrideSprite(row->Avatar);
    Show(uiBeauty, NGameRuntime::Feature()->IsBeautyOn == 1);
    RefreshTicketPlus();
    RefreshSocialStatus();
    RefreshRankEntrance();
    // The mark of the festival is refreshed by whoever listens for this, not here.
    Send<RefreshFestivalPlayMark>();
    UpdateDecorationModelRedPoint();
    RefreshProfileSet(User().profileData().ifProfileDataSetted());
}

void NMainDialog::RefreshTicketPlus() {
    // An open challenge isn't enough: the plus is hidden until it runs, when OnTicket can lead on
    // to the dialog.
    Show(goTicketAdd, NChallengeHelper::IsChallengeOpen() && NChallengeHelper::IsRunning());
}

void NMainDialog::UpdateDecorationModelRedPoint() {
    const auto mark = uiFurniture ? uiFurniture->Find("redpoint") : nullptr;
    // A player for whom nothing has been stored gets no mark, as the default is false.
    if (mark) mark->SetActive(User().ValueKeyData().GetValue(NValueKeyData::KeyDecorationModel, false));
}

// Without chests the buttons below them take their place.
void NMainDialog::RefreshLeftMenu() {
    constexpr int never = 10000;
    constexpr float chestHeight = 135;
    // An unlock level of 10000 or more means that there are no chests: 12 leaves the menu where it
    // is, 99999 moves it up by 135.
    const bool hasChests = NGameRuntime::GameConfig()->LevelChestUnlockLv < never;
    // isRaised is needed because the height is added to the present position, so each further call
    // would lift the menu by another 135.
    if (!uiLeftMenuRoot || isRaised || hasChests) return;
    isRaised = true;
    RectTransform& place = *uiLeftMenuRoot->FindRect();
    place.SetAnchoredPosition(place.AnchoredPosition() + Vector2{0, chestHeight});
}

void NMainDialog::RefreshSocialStatus() {
    const bool hasReward = !User().IsSocialRewardCollected();
    Show(goSocialReward, hasReward);
    // The amount is set only while the reward is on offer; a gem reward of 20 reads x20. Once
    // collected, the whole element is hidden and its text no longer matters.
    if (txtSocialCoinReward && hasReward)
        txtSocialCoinReward->SetText("x" + NumberText(NGameRuntime::GameConfig()->FbGemReward));
    RefreshFacebookRedpoint();
}

void NMainDialog::RefreshFacebookRedpoint() {
    NSocialManager& social = NSocialManager::Instance();
    // One supported platform is enough for the entry to be there. Without any, both the entry and
    // its mark are off.
    const bool canConnect =
        social.IsPlatformSupport(NSocialPlatformType::Facebook) || social.IsPlatformSupport(NSocialPlatformType::Apple);
    Marks().SetVisible(MenuButtonId::FACEBOOK, canConnect);
    // The mark reminds the player only while the reminder is switched on, the account dialog
    // hasn't been opened from the required level on, no account is bound and the level is reached.
    // OnSocial stores the 1 that turns it off.
    Marks().SetNotify(MenuButtonId::FACEBOOK, canConnect && NGameRuntime::Feature()->IsFbLoginRemind != 0 &&
                                                  Settings::GetInt(kFbOpenClicked) != 1 && !User().HasBoundFb() &&
                                                  User().GetLevel() >= NGameRuntime::GameConfig()->FbLoginOpenLevel);
}

void NMainDialog::RefreshRankEntrance() {
    const auto image = goRankButton ? goRankButton->GetComponent<Image>() : Ref<Image>();
    // Grey while the feature is locked, in colour afterwards. The button still takes taps when
    // grey, and OnRank then names the level.
    if (image) image->material.Own().SetFloat("_grayScale", NNewFeatureUtils::IsFeatureUnlocked("rank") ? 0.0f : 1.0f);
}

void NMainDialog::RefreshProfileSet(bool isProfileSet) {
    // Several reasons can hold at once and are combined as flags. It starts empty, and passing it
    // on empty is what takes the mark away when no reason is left.
    RedPointReason reason{};
    // The follow gift counts only after its recommendation has popped up at least once.
    if (Settings::GetInt("NMainFacebookRecommendDialog_PopKey") >= 1 && !User().IsTakenFacebookFollowGift())
        reason |= RedPointReason::FacebookFollow;
    if (User().PetData().HasClaimed() && Settings::GetInt(NPetHelper::OPEN_CHANGE_PET_NAME_ID) == 0)
        reason |= RedPointReason::PetIcon;
    // Players below PlayNameTipsLv aren't reminded to fill in their profile.
    if (!isProfileSet && User().GetLevel() >= NGameRuntime::GameConfig()->PlayNameTipsLv)
        reason |= RedPointReason::ProfileSet;
    Marks().SetNotify(MenuButtonId::PROFILE_SET, reason);
}

// --- The button of members comes in with a show of its own, once ----------------------------------------------------

// The setting outlives the screen on which the player has become one.
static constexpr const char* isShowDue = "hasShowMemberBtnIdleFx";

void NMainDialog::ListenForMembership() {
    Listen<MemberShipProps::State>([this](const auto& event) {
        // While the player has only just become a member the entry stays hidden, so that
        // ShowNewMember can bring it in with its animation.
        Marks().SetVisible(MenuButtonId::VIP, event.isMember && !isFirstTimeBecomeMember);
    });
    Listen<FirstTimeBecomeMember>([this](const auto&) {
        // The flag lives as long as this screen, the setting longer. Only the presence of the
        // setting is tested later, so its value 0 has no meaning.
        isFirstTimeBecomeMember = true;
        Settings::Set(isShowDue, 0);
    });
    Listen<MainDialogBecameTop>([this](const auto&) { ShowNewMember(); });
    Listen<MainDialogButtonLoaded>([this](const auto&) {
        // If buttons are loaded in the middle of the show, it is cut short: the button returns to
        // the place noted in SetMemberBtn, because the animation may have left it somewhere on the
        // way.
        if (!isMemberBtnAppearAnimPalying || !memberBtnAppearAnim) return;
        memberBtnAppearAnim->transform().SetLocalPosition(initMemberBtnLocalPosition);
        FinishMemberButton();
    });
}

void NMainDialog::SetMemberBtn(Ref<ClipPlayer> button) {
    memberBtnAppearAnim = button;
    // Noted before any show starts, as this is the only record of where the button belongs.
    if (button) initMemberBtnLocalPosition = button->transform().LocalPosition();
}

void NMainDialog::ShowNewMember() {
    if (!Settings::Has(isShowDue)) return;
    // Deleted before anything is played, so the show happens once even though the main dialog
    // becomes top again and again.
    Settings::Delete(isShowDue);
    Marks().SetVisible(MenuButtonId::VIP, true);
    // The flag is missing if the screen was built anew since the player became a member. Then, or
    // without a button to animate, the final state is set directly.
    if (!std::exchange(isFirstTimeBecomeMember, false) || !memberBtnAppearAnim) return FinishMemberButton();
    memberBtnAppearAnim->Play("UI_main_button_VIP");
    isMemberBtnAppearAnimPalying = true;
    BehaviourExt::Delay(*this, 3.5f, [this] {
        // The show may have been ended by MainDialogButtonLoaded within the 3.5 seconds, and then
        // there is nothing left to finish.
        if (isMemberBtnAppearAnimPalying) FinishMemberButton();
    });
}

void NMainDialog::FinishMemberButton() {
    isMemberBtnAppearAnimPalying = false;
    // Set before the button is checked, so the entry is marked as new even if there is no button.
    Marks().SetNewFeature(MenuButtonId::VIP, true);
    if (!memberBtnAppearAnim) return;
    memberBtnAppearAnim->Stop();
    SceneObject& button = memberBtnAppearAnim->sceneObject();
    // Hides the children at index 1 and 2 and leaves the one at 0 alone. The second condition
    // covers buttons with fewer children: with two of them, only index 1 is touched.
    for (int effect = 1; effect <= 2 && effect < button.ChildCount(); ++effect) button.Child(effect).SetActive(false);
}
