#pragma once

#include <array>
#include <functional>
#include <memory>

#include "core/bus/NLogicBase.h"
#include "core/time/RoutineOperations.h"
#include "home/main/NewRoomHint.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NOwnedHousesData.h"

class NDecorationBuyPanel;
class NDecorationPanelBase;
class NDecorationSelectPanel;
class NFurnitureGroupView;
class NMainDialog;
class NRoomView;
struct BackToCurRoom;
struct FinishDecorationSelect;
struct FurDecoPanelClosed;
struct GameToHome;
struct GoToRoomForId;
struct ObtainFurniture;
struct PopEnterOrExitCondition;
struct ProcessFurnitureGroupSpecialWay;
struct RoomFirstDecoration;
struct UserDataLoaded;

// What keeps the player from being pointed at his next step; only the first two don't.
ENUM(MainBecameTopTriggerState, None = 0, MainBecameTop = 1, FurPanelTrigger = 2, FteStep = 4, Story = 8,
     StoryDelayDialog = 16, EventBtnShowAnim = 32, DecorationSelectOpen = 64, FlyUserResourceAnim = 128,
     PlayAllFinishAnim = 256, StoryTriggerLater = 512, RoomDecorationMode = 1024)
ENUM_FLAGS(MainBecameTopTriggerState)

// Owns the home on the screen: whose it is, which room of it is shown, the main dialog over it, and what happens there.
// Each group of methods has a source file of its own, named behind it, with the listeners that belong to it.
class NGameHomeLogic : public NLogicBase {
    DESCRIBED(NGameHomeLogic, NLogicBase)

public:
    static constexpr const char* kMainDialog = "Main_Dialog";

    // --- The home on the screen (NGameHomeLogicEnter) -----------------------------------------------------------
    Found<NOwnedHousesData> GetOwnedHousesData() const;  // of him whose home it is
    Found<NRoomData> GetRoomData() const;                // none without a current room
    Ref<NRoomView> RoomView() const { return _roomView; }
    Ref<NMainDialog> GetMainDialog() const { return _mainDialog; }
    static bool CheckRoomBundleIsReady(TableRow<NTableRoom> room);

    using OnRoom = std::function<void(Ref<NRoomView>)>;
    // Loads the current room anew, with a new main dialog: at once, unless its pictures are still to be read.
    void EnterHome(OnRoom onLoaded = {}, bool showWaiting = false, std::function<void()> onFinished = {});

    bool IsInRoom(int roomId) const;  // of his own home
    // The player had furnished all there was, and a newer version has brought a room. True once for each version.
    bool NeedNewRoomIntro() const;

    // --- Furniture (NGameHomeLogicStyles) ---------------------------------------------------------------------------
    // Opens the panel that fits the place. `furniture`: the style that is tried on at once, if any. `isBuy`: the place
    // was bought just now.
    void SelectFurnitureGroup(NFurnitureGroupView& view, TableRow<NTableFurniture> furniture, bool isBuy);
    void OpenSelectFrunitureId(int itemId);           // the panel of that piece, in the room on the screen
    void EnterHomeAndOpenFurniturePanel(int itemId);  // in its own room

    static bool IsBeginnerPointEnable();  // the player is shown what he can do next (NGameHomeLogicGuide)

private:
    Ref<NMainDialog> _mainDialog;
    Ref<NRoomView> _roomView;
    bool _isInCasavela = true;  // the player's own home
    std::unique_ptr<NOwnedHousesData> _friendsOwnedHouseData;

    bool m_inPhotoMode = false;

    void registerEvents() override;

    // --- NGameHomeLogicEnter ------------------------------------------------------------------------------------
    bool _hasHomeEverLoaded = false, _isNewInstallUser = false;
    bool _isEnteringHomeFirstTime = false, _isWaitingForEnterHome = false;
    bool m_IsGameStart = false, m_HasEnterMain = false, m_HasFistEnterMainSent = false;
    int newestEntry = 0;  // an entry that waited for pictures is over when another has begun

    void ListenForEntering();
    void OnUserDataLoaded(const UserDataLoaded&);
    void RepairOldSave();
    void FallBackToFirstRoom();  // when the current one can't be entered
    void GoToFirstRoom();
    bool IsOtherRoomTemplate() const;
    void EndLevel();
    void BeginEntry();
    void Preload(std::function<void()> callback, bool showWaiting);
    void LoadEnterRoom();
    Routine EnterHomeForFirstTimeCo();
    Routine LoadEnterRoomCo();
    void TellEntered();
    bool TryToShowBlueprint();
    void CheckFirstEnterMain();  // which is told once, when the loading screen is gone, too

    // --- Other rooms, other homes (NGameHomeLogicRooms) ---------------------------------------------------------
    void ListenForRooms();
    void OnGameToHome(const GameToHome& event);
    void OnGoToRoom(const GoToRoomForId& event);
    void OnBackToMainRoom();
    void OnBackToCurRoom(const BackToCurRoom& event);
    void EnterFriendHome(const std::string& friendId, const std::string& name);
    void OnFriendsHouses(const JsonNode& json, const std::string& name);
    void ShowHomeOf(std::unique_ptr<NOwnedHousesData> friendsHouses);

    // --- Rooms that the player hasn't seen (NGameHomeLogicNewRoom) ------------------------------------------------
    NewRoomHint _newRoomHint;

    void ListenForNewRooms();
    void KeepRoomPhoto() const;  // for its card in the room list

    // --- What is told and paid about rooms (NGameHomeLogicNews) ---------------------------------------------------
    bool _isEventRoomPopCondition = false;  // a level was left unfinished: rooms are announced with what pops up
    int unlockedEventRoom = 0;              // to be announced then; 0: none
    bool _shouldCheckShowRoomName = false;  // an ad was in the way

    void ListenForNews();
    void DelayCheckShowRoomName();
    void CheckShowRoomName();
    void OnNewRoomUnlock(int roomId);
    void CheckClearFestivalNewRoomHint();
    void CheckRoomCompleteReward();

    // --- The panels of places, and their styles (NGameHomeLogicStyles) ----------------------------------------------
    // Made when they are first needed; of those with styles there is one for each number of them.
    Ref<NDecorationBuyPanel> _decorationBuyPanel, _decorationBuyPanel2, _decorationBuyPanelSpecial;
    std::array<Ref<NDecorationSelectPanel>, 4> _decorationSelectPanels;
    double _lastTimeSelectFurniture = -1;
    bool _decorateRateRewardAppear = false;  // the progress of the room covers the main screen
    bool isHoldingNews = false;              // rooms that have opened are announced once the furniture stands

    void ListenForStyles();
    void KeepPanels();
    template <class Panel>
    bool Open(Ref<Panel>& panel, const std::string& path);
    void Present(NDecorationPanelBase& panel, int groupId);
    void SelectUnlockedFurnitureGroup(NFurnitureGroupView& view);
    void SelectDecoratedFurnitureGroup(NFurnitureGroupView& view, TableRow<NTableFurniture> furniture, bool isBuy);
    void FinishDecorationSelect(const ::FinishDecorationSelect& event);
    void ClosePanel(const ::FinishDecorationSelect& event, bool isFirst);
    void TellPanelClosed(const ::FinishDecorationSelect& event, bool isFirst);
    void ShowPaid(NFurnitureGroupView& view, int style, bool isFirst, const FurniturePrice& price);
    void ShowChosen(Ref<NFurnitureGroupView> view, bool isFirst);
    void ReleaseMainDialog();
    bool BuyItemDatas(const FurniturePrice& price, const std::string& slot);
    void Fly(const FurniturePrice& price, const NFurnitureGroupView& view, std::function<void()> callback);
    void Protect(bool isProtected);  // from what pops up by itself
    void HoldNews(bool isHolding);

    // --- Styles for a video, or after a while (NGameHomeLogicVideo) -------------------------------------------------
    RoutineHandle countDownWatch;
    int _guideAfterSharing = 0;  // furniture to which the player is led then

    void ListenForVideoStyles();
    void ShowVideoStyle(Ref<NFurnitureGroupView> view, int style, int currencyId);
    void RegisterCountDownFurniture();
    void ShowNextCountDownFinishFurniture();

    // --- Buying places (NGameHomeLogicBuy) --------------------------------------------------------------------------
    int _furGroupThatJustSelected = 0;  // a story comes before the progress of its room

    void ListenForPurchases();
    bool BuyFurnitureGroup(NFurnitureGroupView& view);
    void ShowBought(Ref<NFurnitureGroupView> view);
    void OnFurDecoPanelClosed(const FurDecoPanelClosed& event);
    void ShowFurDecorationBar(int groupId);
    void OnObtainFurniture(const ObtainFurniture& event);
    void OnRoomFirstDecoration(const RoomFirstDecoration& event);
    void OnProcessFurnitureGroupSpecialWay(const ProcessFurnitureGroupSpecialWay& event);

    // --- What the player could do next (NGameHomeLogicGuide) --------------------------------------------------------
    MainBecameTopTriggerState _mainBecameTopTriggerState{};
    RoutineHandle _mainBecameTopWorkflow;
    int _autoSelectFurGroupId = -1;  // a place to which a story has led
    bool _hasScreenFade = false;
    std::vector<int> _furnitureGroupTipRecord;  // new places that were not tapped yet

    void ListenForGuidance();
    template <class Begin, class End>
    void WaitWhile(MainBecameTopTriggerState flag);
    void OnPopEnterOrExit(const PopEnterOrExitCondition& event);
    void AddTriggerStateFlag(MainBecameTopTriggerState flag);
    void RemoveTriggerStateFlagAndTry(MainBecameTopTriggerState flag);
    void ResetMainBecameTopState();
    void CheckCommonTriggerState();
    bool IsStoryBusy() const;  // one is told, or will be in a moment
    void InitFurPanelTrigger();
    void TryMainBecameTopTrigger();
    void ShowNextStep();
    bool IsShowDecorationSelectPanel() const;
    bool IsShowDecorationBuyPanel() const;
    bool OpenNextPlace(int wantedGroup);
    void PointAtNextStep();
    void ResetNotifyFurFxTips();
    void CheckFurnitureGuide();
    void ListenForTips();
    void SaveTips() const;
};
