#pragma once

#include <functional>
#include <vector>

#include "home/main/FaceElementTypes.h"
#include "home/main/MainButtonEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class LoopedCallback;
class NEraseEnterButton;
class NMainRoomModelDialog;
class NRoomView;
class RawImage;
class Text;
struct AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility;
struct PlayFaceElementAnimationWhenUIClose;
struct PlayFaceElementAnimationWhenUIOpen;
struct PlayPetToyAnimation;

// The main screen: the player's room, and over it what he has and where he can go. The home logic makes a new one with
// each room. Each group of methods has a source file of its own, named behind it, with the listeners that belong to it.
class NMainDialog : public NGameDialogBase {
    DESCRIBED(NMainDialog, NGameDialogBase)

public:
    // --- The room and the elements around it (NMainDialog) --------------------------------------------------------
    void SetRoom(NRoomView& roomView);
    Ref<NRoomView> GetRoomView() const { return _roomView; }
    Ref<SceneObject> DecorationParent() const { return uiDecorationParent; }
    // Panels with styles open above the buttons, which leave. Others lie below, so that these stay within reach.
    void PutPanelsAboveButtons(bool isAbove) const;
    bool HasDecorationShowing() const;        // a place of the room has its panel open
    bool HasDecorationSelectShowing() const;  // one with its styles, which doesn't close yet
    void ClearFurnitureDialogs();             // the player wants nothing of them
    void ShowFurnitureGuidePointer();
    bool AreElementsShown() const;  // else a story hides them

    // Where the buttons of features stand. Those for which there is no room go into a container, which folds out.
    struct ButtonPlace {
        Ref<SceneObject> root, container, containerRoot;
    };
    ButtonPlace PlaceOf(ButtonPos position) const;
    Ref<SceneObject> ShowUpRoot() const { return TopRightAnimationButtonRoot; }  // above the others, while they come in

    // --- Its modes (NMainDialogModes) -------------------------------------------------------------------------------
    bool IsPhotoMode = false;
    bool IsDecorationMode() const { return _isDecorationMode; }
    bool IsPetToyMode() const { return _isPetToyMode; }
    void OnExitDecortaionModel();

    // --- Its buttons (NMainDialogButtons) ---------------------------------------------------------------------------
    void EnterMainDialog();  // the player has come into the room
    void UpdateDecorationModelRedPoint();
    void SetMemberBtn(Ref<ClipPlayer> button);
    void OnHome();  // to the list of rooms
    Ref<NEraseEnterButton> PlayButton() const { return eraseEnterButton; }

    // --- What it tells about rooms of festivals and events (NMainDialogTips) ----------------------------------------
    Ref<NGameDialogBase> CheckShowFestivalTips();  // that the room can be kept: the dialog, if it is time for it

private:
    // What slides in and out as one, in the template. Those without an NMainDialogUiElement stay where they are.
    using Elements = std::vector<Ref<SceneObject>>;
    Ref<SceneObject> commonRoot, uiLeftMenu;  // chests; the player and what hangs below him
    Ref<SceneObject> uiCoin, uiGem, uiPetCoin, uiTicket, uiHeart, uiFestivalCurrency, uiBeauty;
    Ref<SceneObject> uiHome, uiPetPrenotice, uiPetClaim, uiMatch3;
    Ref<SceneObject> uiGoHome;  // in a friend's home
    Ref<Text> visitLabel;
    Ref<SceneObject> uiMenu, uiSpecialButtons;  // the second makes room for the open menu
    Ref<SceneObject> uiEventButtons, uiRightBottomButtons, uiRoomShortcut, uiLeftDownBtns, uiFestivalLeft,
        uiFestivalRight;

    Elements uiElementsRoots;                             // hold all of these: a story hides them
    Ref<SceneObject> roomParentNode, uiDecorationParent;  // hold the room, and the panels of its places
    Ref<SceneObject> uiBackgroundPanelAll;                // takes all touches
    Ref<SceneObject> coverAfterStory;                     // the same
    Ref<SceneObject> uiBackgroundPanelElements;           // takes those that would reach the room
    Ref<SceneObject> importantElementsMask, furnitureGuidePointer, giftTip;
    Ref<SceneObject> LeftContainer, LeftContainerRoot;
    Ref<SceneObject> TopRightContainer, TopRightContainerButtonRoot, TopRightAnimationButtonRoot;
    Ref<NEraseEnterButton> eraseEnterButton;

    // --- NMainDialog ------------------------------------------------------------------------------------------------
    Ref<NRoomView> _roomView;
    Elements ALL_UI_ELEMENTS;
    bool _isPopupShow = false;  // a popup has sent the elements away
    long long returnedIn = -1;  // the frame in which a story has last let them come back
    bool _isEventButtonShowUpAnimationPlaying = false;
    Ref<LoopedCallback> _faceElementCallback;  // after a popup its counters come back with a delay
    Elements returning;                        // these
    FaceElementTypes lent{};                   // its counters above the first popup, which may end before the others

    void OnWake() override;
    void OnStart() override;
    void OnBecomeTop(bool fromPush) override;
    void OnDestroyed() override;
    void OnBackKey() override;

    void EnterUi();
    Elements GetAllUiElementsBut(const Elements& exceptions) const;
    Elements MainSet() const { return GetAllUiElementsBut({uiGoHome, uiBeauty}); }  // what is there in his own home
    void PlayUiAnimImmediately(const Elements& elements, bool visible) { Slide(elements, visible, false); }
    void PlayUiAnimVisually(const Elements& elements, bool visible);
    void Slide(const Elements& elements, bool visible, bool isSeen);
    void HideForStory(bool isHidden);
    Routine IgnoreTapsOfStory();

    void ListenForPopups();
    Elements CountersOf(FaceElementTypes types) const;
    void ShowCounters(const Elements& counters);
    void EndReturning();
    void FixUiCurrencyByRoom();
    bool LeavesPopupsAlone(bool needMainDialogAction) const;
    void OnPopupOpened(const PlayFaceElementAnimationWhenUIOpen& event);
    void OnPopupClosed(const PlayFaceElementAnimationWhenUIClose& event);
    void CheckTopDialog();

    // --- NMainDialogModes ------------------------------------------------------------------------------------------
    Ref<Image> PetMask;
    Ref<RawImage> PetToyAnimation;
    bool _isFriendMode = false, _isDecorationMode = false, _isPetToyMode = false;
    bool _isPetToyAnimationPlaying = false;
    Ref<SceneObject> _toy;                       // that is seen in PetToyAnimation
    Ref<NMainRoomModelDialog> _roomModelDialog;  // the panel of the decoration mode, made when it is first needed

    void ListenForModes();
    void OnEnterDecortaionModel();
    void CoverForMoment(std::function<void()> then);
    void OnStyles(const AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility& event);
    void OnViewMode(bool isOn);
    void EnterPhotoMode();
    void EnterFriendMode();
    void EnterPetToyMode();
    void OnExitPetToyMode();
    void OnExitPetToyModeAndReturnFunitures();
    void OnPlayPetToy(const PlayPetToyAnimation& event);
    void EndPetToy();
    void RemoveToy();

    // --- NMainDialogButtons ----------------------------------------------------------------------------------------
    Ref<SceneObject> menuRayCaster;  // the buttons of the menu
    Ref<ClipPlayer> playHintAnim;    // at the play button
    bool _menuOpened = false, _menuOutSideScreen = false;

    void ListenForButtons();
    void OnUpdate() override;
    void OnVisible(bool isVisible) override {
        if (isVisible && _menuOpened) UpdateMenu();
    }
    void UpdateMenu();
    void CheckOnlyMenu();
    void CloseMenu() {
        if (_menuOpened) OnMenu();
    }

    // Of the template
    void OnMenu();
    void OnCoin();
    void OnPetCoin();
    void OnGem();
    void OnTicket();
    void OnFestivalCurrency() { PopBuyCurrencyTip(false); }
    void OnSetting();
    void On7Days();
    void OnRank();
    void OnFacebook();
    void OnFriends();
    void OnSocial();
    void OnMail();
    void OnGoHome();
    void OnPanelElement();

    // --- Its marks, pictures and labels (NMainDialogMarks) ---------------------------------------------------------
    static constexpr const char* kFbOpenClicked = "FB_OPEN_CLICKED";  // the player has looked at his account

    Ref<SceneObject> uiLeftMenuRoot;  // below the chests, or in their place while there are none
    Ref<SceneObject> uiFurniture;     // opens the decoration mode
    Ref<Image> uiHouseImage;
    Ref<SceneObject> goTicketAdd, goSocialReward, goRankButton;
    Ref<Text> txtSocialCoinReward;
    Ref<SceneObject> newFeatureMarkMainMenu;
    Ref<SceneObject> _redMarkOnHomeButton;
    bool isRaised = false;  // the left menu

    void ListenForMarks();
    void InitUI();
    void RefreshTicketPlus();
    void RefreshLeftMenu();
    void RefreshSocialStatus();
    void RefreshFacebookRedpoint();
    void RefreshRankEntrance();
    void RefreshProfileSet(bool isProfileSet);

    // The button of members comes in with a show of its own, once.
    Ref<ClipPlayer> memberBtnAppearAnim;
    bool isFirstTimeBecomeMember = false, isMemberBtnAppearAnimPalying = false;
    Vector3 initMemberBtnLocalPosition;

    void ListenForMembership();
    void ShowNewMember();
    void FinishMemberButton();

    // --- NMainDialogTips -------------------------------------------------------------------------------------------
    void ListenForTips();
    void PopBuyCurrencyTip(bool lackOfCurrency);
    void CheckShowOldUserEventRoomTips();
};
