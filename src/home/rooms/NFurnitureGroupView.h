#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/base/Enum.h"
#include "engine/base/Found.h"
#include "engine/base/Math.h"
#include "home/rooms/NFurnitureEffectType.h"
#include "resources/NResourceStatus.h"
#include "tables/NTableManager.h"

class Clip;
class Image;
class NFestivalGiftData;
class NFurnitureGroupData;
class NRoomView;
class Transform;
struct FrunitureGroupViewUpdate;
struct ObtainFurnitureGroup;
struct RefreshFurnitureGroupUI;
struct ResourceBundleDownloadDone;

// One place of a room: shows the furniture that the player has chosen there, and above all furniture the marks that
// tell what can be done with it. Taps select it in its NRoomView.
//
// The record behind it is made anew whenever the save is read, so it is looked up each time: keep the view or the id.
class NFurnitureGroupView : public NComponentBase {
    DESCRIBED(NFurnitureGroupView, NComponentBase)

public:
    NESTED_ENUM(EffectType, NONE, FULL, FIRSTTIME, NO_SOUND)  // what plays when furniture is shown
    using NFurEffectType = NFurnitureEffectType::NFurEffectType;

    void Init(NRoomView& roomView) { _roomView = &roomView; }
    Ref<NRoomView> GetRoomView() const { return _roomView; }
    void SetData(Found<NFurnitureGroupData> data);
    Found<NFurnitureGroupData> GetData() const;
    TableRow<NTableFurnitureGroup> groupEntry() const;
    const std::string& groupName() const { return _groupName; }  // POSITION_PARAM of its row

    // --- Marks ------------------------------------------------------------------------------------------------
    void UpdateUI(bool needRefreshFurniture, bool hideIcon);
    void SetIconVisible(bool iconVisible, bool outlineVisible, bool downloadVisible);
    void HideAllUIs();
    void SetIcon();
    void UpdateRedPoint();
    void UpdateCanBuyUi();
    void UpdateRoomView();         // all other places
    bool pauseUpdateUI = false;    // UpdateUI does nothing
    bool pauseUpdateIcon = false;  // SetIconVisible does nothing, until the first furniture appears

    void UpdateIconParent(Ref<Transform> parentTransform);
    // Without a clip the one that shows icons, without an object the icon's anchor.
    void PlayIconAnim(Ref<SceneObject> object, std::shared_ptr<const Clip> clip, std::function<void()> endCallBack);
    void PlayIconDisappearAnimForFirstTime();

    void ShowIconHitGuideFx();
    void HideIconHitGuideFx();
    bool IsShowIconHitGuideFx() const;

    void OnClickButton();
    bool CheckMoneyEnoughFurnitureGroup() const;

    void UpdateGift(const NFestivalGiftData& data);
    void HideGift();
    bool showGift() const { return _showGift; }  // a festival's gift lies here

    // --- Downloads ----------------------------------------------------------------------------------------------
    NResourceStatus GetFurnitureGroupStatus() const;
    void SetIconDownloadState(NResourceStatus status);
    void AddDownloadingIconButton();
    bool IsDisplayDownloading() const;
    void OnResourceDownloadDone(const std::string& bundleName);

    // --- Decoration mode ----------------------------------------------------------------------------------------
    void EnterDecorationMode(Ref<Transform> parentTransform, int index);
    void ExitDecorationMode();
    void UpdateInDecorationUi();
    void UpdateOutDecorationUi();
    void SetIconImagTransparent(bool isTransparent);

    // --- Furniture (NFurnitureGroupViewArt.cpp) -------------------------------------------------------------------
    // Without a row it is what the player has chosen, else what was there before.
    void SetFurniture(TableRow<NTableFurniture> furniture, EffectType playEffect);
    void UpdateDecoratedFurniture(TableRow<NTableFurniture> furniture, EffectType playEffect);
    void ShowPreviewDecoratedFuniture(const std::string& previewRes, EffectType playEffect);  // "": no more
    void SetToDefaultFurniture();
    TableRow<NTableFurniture> GetFurnitureEntry() const;
    bool isEmtpty() const { return _curFurnitureName.empty(); }

    // The piece that stood here before, for walls that sweep over it.
    void RecordLastFurniture(int lastFurId) { _lastFurId = lastFurId; }
    void ResetLastFurId() { _lastFurId = 0; }
    void PlayFirstTimeFx(EffectType playEffect);
    void PlayAppearFx(EffectType playEffect);

    void SetSelected(bool selected);
    void ShowFurnitureOutline(bool show);
    void PlayImageBreathingAnim();  // its light goes up and down while it is selected
    void StopImageBreathingAnim();

    // --- For panels and pointing hands ------------------------------------------------------------------------
    Vector3 GetIconWorldPos() const;
    Rect GetIconRect(const Transform& parentTrans) const;
    // Around its icon, else its outline, else the furniture itself: `isGetFur` tells of that.
    Rect GetBoundRect(const Transform& parentTrans, bool& isGetFur) const;
    Rect GetBoundRect(const Transform& parentTrans) const;

    bool decorationMovable = false;  // panels follow it when its style changes

private:
    // In the template
    std::vector<Ref<SceneObject>> addOnsRoots;  // for further parts of its art
    bool forcePlayFirstTimeFx = false;          // at once, also with such parts

    Ref<NRoomView> _roomView;
    std::string _groupName, _curFurnitureName;
    int _lastFurId = 0;
    bool _showGift = false;
};
