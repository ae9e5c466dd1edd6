#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"
#include "home/main/FurnitureGroupGetWay.h"
#include "tables/NTableManager.h"

class NFurnitureGroupData;
class NFurnitureGroupView;
class SceneObject;

// How furniture is chosen and bought. Panels only tell what the player wants; NGameHomeLogic charges and applies it.
// Styles are numbered from 1 as `selectShowId`, but from 0 as `selectShow`.

// --- The player has new furniture -----------------------------------------------------------------------------------

struct ObtainFurnitureGroup : NGameEventBase<ObtainFurnitureGroup> {
    int furnitureGroupId = 0;
    bool isSpecial = false;  // given to him as a whole
    std::string slot;        // how he got it
};
struct ObtainFurniture : NGameEventBase<ObtainFurniture> {  // one style of a group
    int furnitureId = 0;
    bool isSpecial = false;
    bool isWatchingVideo = false;
    std::string slot;
};
struct ShowFurnitureGuide : NGameEventBase<ShowFurnitureGuide> {  // a dialog tells him, and leads to its place
    int itemId = 0;
    bool afterSharing = false;  // what friends can be shown comes after that
};
// The room shows a group anew: it was given to the player, or a style of it was.
struct RefreshFurnitureGroupUI : NGameEventBase<RefreshFurnitureGroupUI> {
    int furnitureGroupId = 0;
};
struct FrunitureGroupViewUpdate : NGameEventBase<FrunitureGroupViewUpdate> {
    int furnitureGroupId = 0;
};

// --- Places in the room ---------------------------------------------------------------------------------------------

struct HomeSelectFurnitureGroup : NGameEventBase<HomeSelectFurnitureGroup> {  // it was tapped
    Ref<NFurnitureGroupView> view;
};
struct ShouldShowFurnitureGroupIconTip : NGameEventBaseNoDefaultCreate<ShouldShowFurnitureGroupIconTip> {
    int FurnitureGroupId = 0;
    std::function<void(bool)> CheckCallback;
};
struct CheckFurnitureGroupPointGuide : NGameEventBase<CheckFurnitureGroupPointGuide> {};  // an icon has appeared

// --- Buying a group -------------------------------------------------------------------------------------------------

struct MainDecorationBuyWillOpen : NGameEventBase<MainDecorationBuyWillOpen> {
    int furGroupId = 0;
};
struct MainDecorationBuyOpened : NGameEventBase<MainDecorationBuyOpened> {
    int furGroupId = 0;
};
struct MainDecorationBuyWillClose : NGameEventBase<MainDecorationBuyWillClose> {
    bool isBuy = false;
};
struct TryBuyFurnitureGroup : NGameEventBase<TryBuyFurnitureGroup> {
    bool confirmed = false;
    Ref<NFurnitureGroupView> furnitureGroupView;
};
struct BuyFurnitureGroupSuccess : NGameEventBase<BuyFurnitureGroupSuccess> {
    int roomId = 0, furnitureGroupId = 0;
    std::function<void(bool isGift)> callback;
};

// What no price buys: where it is to be had, and with `showDialog` also opens that. Answers whether it can be had now.
struct ProcessFurnitureGroupSpecialWay : NGameEventBase<ProcessFurnitureGroupSpecialWay> {
    std::string specialType;
    int specialParam = 0;
    std::function<void(bool)> callback;
    bool showDialog = false;
};
struct OpenDialogIfPackageIsOnSale : NGameEventBase<OpenDialogIfPackageIsOnSale> {
    FurnitureGroupGetWay type{};
    int packId = 0;
    std::function<void(bool)> callback;
    bool showDialog = false;
};

// --- Choosing a style -----------------------------------------------------------------------------------------------

struct NGH_OpenSelectFurniturePanel : NGameEventBase<NGH_OpenSelectFurniturePanel> {
    int itemId = 0;  // that grants the furniture, which has the same id
};
struct MainDecorationSelectOpened : NGameEventBase<MainDecorationSelectOpened> {
    int furGroupId = 0;
};
struct FinishDecorationSelect : NGameEventBase<FinishDecorationSelect> {
    bool confirmed = false;
    Ref<NFurnitureGroupView> furnitureGroupView;
    int selectShowId = 0;
    Ref<SceneObject> panel;
    bool isBuy = false;  // the group was bought just before
};
// Its coins have landed, and the home waits to show it. Whoever has something to show before calls `hold` now, and
// `callback` later.
struct BuyFurnitureSuccess : NGameEventBase<BuyFurnitureSuccess> {
    int roomId = 0, furnitureGroupId = 0, selectShow = 0;
    std::function<void()> callback, hold;
};
struct NGH_FirstFurnitureSetInFurnitureGroup : NGameEventBase<NGH_FirstFurnitureSetInFurnitureGroup> {
    TableRow<NTableFurniture> furnitureEntry;
};
struct NGH_ChangeFurniture : NGameEventBase<NGH_ChangeFurniture> {
    TableRow<NTableFurniture> previousFurnitureEntry, currentFurnitureEntry;
    int currentRoomBeauty = 0;
};
struct FurDecoPanelClosed : NGameEventBaseNoDefaultCreate<FurDecoPanelClosed> {
    bool isBuy = false;
    bool isFirstSelectFurniture = false;
    Found<NFurnitureGroupData> furGroupData;
};

// Whether the player could pay for all main rooms that are not furnished yet, and how many coins he has more than that.
struct CheckCoinEnoughUnlockAllMainFur : NGameEventBase<CheckCoinEnoughUnlockAllMainFur> {
    std::function<void(bool isEnough, long long left)> callBack;
};

// --- Furniture for a video, and such that takes a while -------------------------------------------------------------

struct RVFurnitureBuySuccess : NGameEventBase<RVFurnitureBuySuccess> {
    Ref<NFurnitureGroupView> furnitureGroupView;
    int selectShowId = 0, itemId = 0;
};
struct RVFurnitureWatchSuccessByNotWaitting : NGameEventBase<RVFurnitureWatchSuccessByNotWaitting> {
    Ref<NFurnitureGroupView> furnitureGroupView;
    int selectShowId = 0;
};
struct WatchRVGetFurniture : NGameEventBase<WatchRVGetFurniture> {};
struct SetRVFurnitureItem : NGameEventBase<SetRVFurnitureItem> {
    int furnitureItemId = 0;
};
struct CheckCountDownFurniture : NGameEventBase<CheckCountDownFurniture> {};
struct ShowNextCountDownFinishFurniture : NGameEventBase<ShowNextCountDownFinishFurniture> {};

// --- Beauty ---------------------------------------------------------------------------------------------------------

struct BeautyChangedDueToFurnitureGroupSelection : NGameEventBase<BeautyChangedDueToFurnitureGroupSelection> {
    int beautyValueDelta = 0;  // that the style in view would bring; 0: no more
};
struct ForceBeautyAnim : NGameEventBase<ForceBeautyAnim> {
    TableRow<NTableFurniture> newFur;
};
