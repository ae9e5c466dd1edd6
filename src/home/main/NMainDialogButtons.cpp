// Where the buttons of the main screen lead, and its menu.
#include "analytics/PlayerRecords.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/device/Settings.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointers.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/rewards/mail/MailEvents.h"
#include "events/rewards/signin/SignInEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainGetCoinDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/ShownHome.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/NSocialManager.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/MainTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"

void NMainDialog::ListenForButtons() {
    // Puts the menu into its closed pose with the idle clip, without the closing animation that
    // UpdateMenu would play.
    const auto closeAtOnce = [this] { BehaviourExt::PlayObjectAnimation(this, uiMenu, "UI_main_bottom_left_idle"); };
    closeAtOnce();  // its entries have woken, and know whether they lead anywhere
    Listen<CheckMainDialogMenu>([this](const auto&) { CloseMenu(); });
    // The flag is cleared along with the pose; otherwise the next tap on the menu would try to
    // close one that is already closed. closeAtOnce is copied into the listener because the
    // listener outlives this call.
    Listen<StoryEnd>([=, this](const auto&) {
        _menuOpened = false;
        closeAtOnce();
    });
    Listen<MainAnimHintPlay>([this](const auto&) {
        if (playHintAnim) playHintAnim->Play(playHintAnim->defaultClip);
    });
}

void NMainDialog::EnterMainDialog() {
    if (NChallengeHelper::IsChallengeOpen()) CheckShowOldUserEventRoomTips();
    const int level = NGameRuntime::UserData()->GetLevel();
    // Levels 3, 4 and 5 get the hint, both ends included, but not while the beginner point is on,
    // and only if the screen has the animation.
    if (playHintAnim && level >= 3 && level <= 5 && !NGameHomeLogic::IsBeginnerPointEnable())
        playHintAnim->Play("UI_main_play_tips");
}

// --- The menu -------------------------------------------------------------------------------------------------------

// A menu with a single entry isn't worth a tap.
void NMainDialog::OnMenu() {
    std::vector<Ref<SceneObject>> entries;
    // Only entries that are switched on themselves count, since others can't be seen in the open
    // menu.
    for (int i = 0; i < menuRayCaster->ChildCount(); ++i)
        if (menuRayCaster->Child(i).IsActiveSelf()) entries.push_back(&menuRayCaster->Child(i));
    if (!_menuOpened) NMenuButtonManager::Instance().ClearMenuState();
    // Applies to a closed menu only. The tap goes straight to the handlers of that entry and
    // _menuOpened stays false; an open menu is always closed by a tap, however many entries it has
    // left.
    if (!_menuOpened && entries.size() == 1) return entries.front()->GetComponent<Button>()->CallHandlers();
    _menuOpened = !_menuOpened;
    UpdateMenu();
    // The special buttons go the opposite way to the menu: they leave when it opens and return
    // when it closes.
    PlayUiAnimVisually({uiSpecialButtons}, !_menuOpened);
}

// Plays the clip that fits _menuOpened, so callers change the flag first. Without the ranking
// another set of clips is needed: opening then plays UI_main_bottom_left_open_5_noranking.
void NMainDialog::UpdateMenu() {
    const bool hasRank = NGameRuntime::Feature()->IsRank != 0;
    const std::string clip = _menuOpened ? "UI_main_bottom_left_open_5" : "UI_main_bottom_left_close_5";
    BehaviourExt::PlayObjectAnimation(this, uiMenu, hasRank ? clip : clip + "_noranking");
}

void NMainDialog::CheckOnlyMenu() {
    // The delayed call from OnUpdate may come after a tap has already closed the menu. Without
    // this check the closing clip would play a second time.
    if (!_menuOpened) return;
    _menuOpened = false;
    UpdateMenu();
    // While _menuOutSideScreen is set the special buttons aren't brought back in, though the menu
    // itself still closes.
    if (!_menuOutSideScreen) PlayUiAnimVisually({uiSpecialButtons}, true);
}

// A touch beside the menu closes it, once the touch has done what it was meant for.
void NMainDialog::OnUpdate() {
    // Only the first frame of a single touch counts, so holding or dragging a finger doesn't start
    // a new delay every frame, and a gesture with two fingers leaves the menu open.
    if (!_menuOpened || Input::touches.size() != 1 || Input::touches[0].phase != TouchPhase::Began) return;
    // Touches come in screen positions while the bounds below are in world space, so the point is
    // converted first.
    const Vector2 at = PointerEvent{.position = Input::touches[0].position}.World();
    for (const auto& part : {menuRayCaster, uiMenu})
        if (part->FindRect()->WorldBounds().Contains(at)) return;
    // The wait lets the button under the touch handle it before the menu moves. CheckOnlyMenu
    // looks at the state again afterwards.
    BehaviourExt::Delay(*this, 0.2f, [this] { CheckOnlyMenu(); });
}

// --- Where they lead ------------------------------------------------------------------------------------------------

void NMainDialog::OnHome() {
    ClearFurnitureDialogs();
    const auto current = ShownHome::Room();
    // The chapter dialog opens at the room that is shown, or gets INVALID_ROOM_ID if there is
    // none. The hint below can only replace this value.
    int roomId = current ? current->id() : NRoomData::INVALID_ROOM_ID;
    // Asked only in the player's own rooms. The callback holds roomId and current by reference, so
    // it has to run within this Send; if it were ever called later, it would write to variables
    // that are gone.
    if (ShownHome::OwnRoom())
        Send(NGH_CheckNewRoomHint::Create([&](const NewRoomHint& hint) {
            if (!hint.shouldShowHintInMainDialog() && !hint.shouldShowHintInRoomListDialog()) return;
            const auto hinted = NTableManager::GetRoomByID(hint.getNewRoomIdInRoomListDialog());
            // Moves on to the newest event room only if the hint is for an event room and the
            // shown room is of another type. A player who is already in an event room, or whose
            // hint is for an ordinary room, stays with the shown one.
            if (hinted && current->entry() && hinted->Type != current->entry()->Type &&
                hinted->Type == NGameTableTools::ROOM_TYPE_EVENT)
                roomId = NGameTableTools::GetNewestEventRoom();
        }));
    Send(NGH_EnterMainRoomChapterDialog::Create(roomId));
}

// Pushed only if it isn't open yet, so a quick second tap doesn't stack the same dialog twice.
void NMainDialog::OnCoin() { NUIManager::Instance()->PushDialogIfNotExist("Main_Get_Coin_Dialog"); }
void NMainDialog::OnPetCoin() { NUIManager::Instance()->PushDialogIfNotExist("Main_Pet_Coin_Get_Dialog"); }
void NMainDialog::OnGem() { NUIManager::Instance()->PushDialogIfNotExist("Main_Shop_Dialog"); }

// Without an open challenge the tap does nothing. If it is open but not running, or its resources
// aren't there yet, the player is told how to get tickets; otherwise the dialog for coins opens,
// set up through Init, which OnCoin doesn't call.
void NMainDialog::OnTicket() {
    if (!NChallengeHelper::IsChallengeOpen()) return;
    if (!NChallengeHelper::IsRunning() || !NChallengeHelper::IsResourceReady())
        return GameUtils::Prompt("TID_UI_TICKET_HOW_TO_GET");
    if (const auto dialog = NUIManager::Instance()->PushDialog<NMainGetCoinDialog>("Main_Get_Coin_Dialog"))
        dialog->Init(false);
}

void NMainDialog::OnSetting() { Send<ShowSettingDialog>(); }
void NMainDialog::On7Days() { Send<SevenShowDialog>(); }
void NMainDialog::OnMail() { Send<MailShowDialog>(); }
void NMainDialog::OnGoHome() { Send<GoBackToOwnHome>(); }

void NMainDialog::OnRank() {
    const auto feature = NTableManager::GetNewFeatureByID("rank");
    // The lock is checked first, so a player below the level reads which level is needed rather
    // than a message about the network. If the table has no row for the feature there is no level
    // to name, and only the login decides.
    if (feature && !NNewFeatureUtils::IsFeatureUnlocked("rank"))
        GameUtils::Prompt(GameUtils::Localization(
            "TID_UI_FEATURE_NOT_OPEN", GameUtils::Localization(feature->FeatureTitle), feature->UnlockLevel));
    else if (NGameRuntime::Instance()->HasLoggedIn())
        NUIManager::Instance()->PushDialog("Main_Rank_Dialog");
    else
        GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
}

void NMainDialog::OnFacebook() {
    Send(SocialManualLogin::Create(NSocialPlatformType::Facebook, SocialManualLogin::FromWhere::main));
}

void NMainDialog::OnFriends() {
    // Sent for every tap, before it is decided which dialog follows.
    Send(NGB_OpenFriendsDialog::Create("friends_btn"));
    // The list of friends needs a Facebook login; everyone else is led to the guide dialog
    // instead.
    if (NSocialManager::Instance().GetSoicalLoggedIn() == NSocialPlatformType::Facebook)
        return Send<ShowFriendsDialog>();
    NUIManager::Instance()->PushDialogIfNotExist("Main_FB_Guide_Dialog");
}

void NMainDialog::OnSocial() {
    // The tap is remembered only from the level at which the reminder can appear. A player who
    // taps earlier will still see the red mark once that level is reached.
    if (NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->FbLoginOpenLevel) {
        Settings::Set(kFbOpenClicked, 1);
        Settings::Flush();
    }
    NUIManager::Instance()->PushDialog("Main_Account_Dialog");
    // Run after the setting has been stored, since it reads it: the mark disappears right away and
    // not only at the next refresh.
    RefreshFacebookRedpoint();
}

void NMainDialog::OnPanelElement() {
    if (!_isFriendMode) Send(::PlaySound::Create("ui_camera_close"));
}
