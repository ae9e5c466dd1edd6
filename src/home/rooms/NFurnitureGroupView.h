#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Enum.h"
#include "engine/base/Found.h"
#include "home/rooms/FurnitureEffects.h"
#include "resources/NResourceStatus.h"
#include "tables/NTableManager.h"

class Graphic;
class Image;
class NFestivalGiftData;
class NFurnitureGroupData;
class NRoomView;

// One place of a room: shows the furniture that the player has chosen there, and above all furniture the marks that
// tell what can be done with it. Taps select it in its NRoomView. Its template is the piece Place.
//
// The record behind it is made anew whenever the save is read, so it is looked up each time: keep the view or the id.
class NFurnitureGroupView : public NComponentBase {
    DESCRIBED(NFurnitureGroupView, NComponentBase)

public:
    NESTED_ENUM(EffectType, NONE, FULL, FIRSTTIME, NO_SOUND)  // what plays when furniture is shown

    void Init(NRoomView& roomView);
    Ref<NRoomView> GetRoomView() const { return _roomView; }
    void SetData(const NFurnitureGroupData& data);
    Found<NFurnitureGroupData> GetData() const;
    TableRow<NTableFurnitureGroup> groupEntry() const;
    const std::string& groupName() const { return sceneObject().name; }  // POSITION_PARAM of its row

    // --- Marks ------------------------------------------------------------------------------------------------
    void UpdateUI(bool needRefreshFurniture, bool hideIcon);
    void SetIconVisible(bool iconVisible, bool outlineVisible, bool downloadVisible);
    void HideAllUIs();
    void SetMarksResting(bool rests);  // out of a picture, and back as they were
    void SetIcon();
    void UpdateRedPoint();
    void UpdateCanBuyUi();
    void UpdateRoomView();         // all other places
    bool pauseUpdateUI = false;    // UpdateUI does nothing
    bool pauseUpdateIcon = false;  // SetIconVisible does nothing, until the first furniture appears

    void UpdateIconParent(Ref<SceneObject> parent);
    // Without a clip the one that shows icons, without an object the icon's anchor.
    void PlayIconAnim(Ref<SceneObject> object = {}, const NamedClip& clip = {}, std::function<void()> endCallBack = {});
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
    bool IsDisplayDownloading() const;  // its furniture is still to come
    void OnResourceDownloadDone(const std::string& bundleName);

    // --- Decoration mode ----------------------------------------------------------------------------------------
    void EnterDecorationMode(int index);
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
    void PlayFirstTimeFx();
    void PlayAppearFx(EffectType playEffect);

    void SetSelected(bool selected);
    void ShowFurnitureOutline(bool show);
    void PlayImageBreathingAnim();  // its light goes up and down while it is selected
    void StopImageBreathingAnim();

    // --- For panels and pointing hands ------------------------------------------------------------------------
    Vector3 GetIconWorldPos() const;
    Rect GetIconRect(const Transform& parentTrans) const;
    // Around its icon, else its outline, else the furniture itself.
    Rect GetBoundRect(const Transform& parentTrans) const;

private:
    // In the template
    std::vector<Ref<SceneObject>> addOnsRoots;  // for further parts of its art
    bool forcePlayFirstTimeFx = false;          // at once, also with such parts

    Ref<NRoomView> _roomView;
    int groupId = -1;
    bool _isComponentInited = false, _isChangeIconParent = false;
    Ref<SceneObject> _furnitureTrans, _iconButtonTrans, _outlineButtonTrans;

    void InitComponent();
    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnEnabled() override;

    // --- Marks, made when they are first needed -------------------------------------------------------------------
    struct Marks {
        bool icon = false, outline = false, download = false;
    };
    Ref<SceneObject> redPoint, _hasNewTag, _groupIconTip, _tipBuyFxGo, _iconHitGuideFx, _giftTans;
    Ref<SceneObject> _iconDownloadTrans, _downloadingButtonTrans;
    Ref<SceneObject> _lockFurnitureTrans, _changeFurnitureTrans, _countDownFurnitureTrans;
    bool _showGift = false, _isDecorationShowIconAnim = false;
    float _decorationIconAnimDelayTime = 0;  // seconds
    bool _animationing = false;              // the marks will be shown in a moment
    Marks waiting;                           // these

    Ref<SceneObject> CreateTemplates(const char* path, Ref<SceneObject> parent, const char* name = nullptr) const;
    void Show(const Marks& marks);
    void Reveal();
    void ShowPrice();
    bool IsInDecorationMode() const;
    void AddButton(SceneObject& root, bool pixelClick);
    void Refresh(int changedGroupId);
    void AskForDownload();

    // --- Furniture ------------------------------------------------------------------------------------------------
    using Paths = std::vector<std::string>;
    std::string _curFurnitureName, _downloadingBundleName;
    Paths _curAddOns;
    Ref<Image> _furnitureImage;
    std::vector<Ref<Image>> _addOnsImages;
    int _lastFurId = 0;
    bool _isSelected = false, _breathing = false;
    double _startBreathingTime = 0;
    static constexpr float BREATHING_INTERVAL = 1.8f;

    void SetFurnitureByName(const std::string& resPath, const Paths& addOns, bool notReadyFallback,
                            EffectType playEffect);
    void ShowNotReadyFurniture(const std::string& assetName);
    void ShowArt(Ref<SceneObject> art, bool isChanged, EffectType playEffect);
    void ShowAddOn(Ref<SceneObject> art, int index, EffectType playEffect);
    void ClearArt();
    Ref<Image> ChangeTemplate(SceneObject& art, Ref<Image>& shadow, SceneObject& root);
    void RefreshFurnitureMask(Ref<SceneObject> addOnsRoot, bool removeAllChild) const;
    Ref<SceneObject> Art() const;
    std::vector<SceneObject*> AllArt() const;  // with its further parts
    NFurEffectType Kind() const;
    bool HasAddOns() const { return !_curAddOns.empty() && !_curAddOns[0].empty(); }

    void PlayFirstTimeAnim();
    void PlayUnfoldAnim(NFurEffectType kind);
    void PlayUnfoldAnimForSpecificTransform(SceneObject& art, NFurEffectType kind);
    void ShowPreviousBehind();
    void RefreshFurnitureBreathingAnim();
    void SetTint(float light);
    void After(float seconds, std::function<void()> action);  // of real time, while this is there
};
