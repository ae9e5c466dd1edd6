#pragma once

#include <string>
#include <vector>

#include "home/rooms/NDecorationPanelBase.h"
#include "home/rooms/NDecorationSelectNode.h"
#include "tables/NTableManager.h"

class Button;
class Image;
class NFurnitureGroupView;
class PriceTag;
class Text;

// Offers the styles of a place that the player has bought, at the foot of the screen. The room shows each as soon as it
// is tapped.
class NDecorationSelectPanel : public NDecorationPanelBase {
    DESCRIBED(NDecorationSelectPanel, NDecorationPanelBase)

public:
    NESTED_ENUM(IntroHighLightType, None, Beauty, Icon)
    NESTED_ENUM(IntroTargetButtonType, None, Panel)
    struct NDecorationSelectIntroData {  // what a tutorial points at
        RECORD(NDecorationSelectIntroData)
        int index = 0;  // of the tile
        IntroHighLightType highLightType{};
        IntroTargetButtonType targetButtonType{};
        std::vector<std::string> highLights, targetButtons;  // names of its steps
    };

    void initialize(NFurnitureGroupView& view, bool isBuy);  // isBuy: it was bought just now
    void selectFurniture(TableRow<NTableFurniture> furniture);
    void selectFurniture(int selectShowId);
    void onClick(int selectShowId);
    void onConfirm();
    void onCancel() override;
    void onWatch();
    void Finish(bool confirmed);
    void ClearCountDownFinishIndex(bool clearAll);
    void Refresh();  // how each style is got

    StyleOffer OfferOf(int selectShowId) const;
    TableRow<NTableFurniture> FurnitureOf(int selectShowId) const;  // none: it can't be had now
    bool CheckSelectNodeIsOwned(int selectShowId) const;            // or is free
    bool IsUnreachable(int selectShowId) const;                     // nothing tells how to get it
    Ref<NFurnitureGroupView> GroupView() const { return _view; }
    int CurrentSelectShowId() const { return _currentSelectShowId; }  // -1: none
    bool IsBuy() const { return _isBuy; }
    bool RvAvailable() const { return _rvAvailable; }

private:
    // In the template
    Ref<Text> title;
    Ref<SceneObject> furnitureGroup;  // holds the tiles
    Ref<Image> shade;
    Ref<SceneObject> arrows;
    Ref<Button> button;            // cancels
    Ref<SceneObject> buttonLooks;  // of the one that confirms, by offer
    Ref<PriceTag> price;
    Ref<ClipPlayer> firstTimeBuyFurnitureAnim;
    std::vector<std::string> bindIntroSteps;
    std::vector<NDecorationSelectIntroData> introList;

    std::vector<Ref<NDecorationSelectNode>> _furnitureNodes;
    Ref<NFurnitureGroupView> _view;
    int _currentSelectShowId = -1;
    int _originBeautyValue = 0;  // of the style that the player has chosen
    bool _isBuy = false, _canButtonClose = true, _rvAvailable = false;
    bool _isCheckDefaultSelect = false;  // a first style was chosen for the player, who must take one
    bool _shouldPlayFirstTimeFx = true;
    Vector4 light;  // the rectangle that is not darkened
    bool isLit = false;

    void OnStart() override;
    void OnDisabled() override;
    void OnLateUpdate() override;
    void PutBody();
    void MakeNodes();
    void SetIntros();
    void updateFurnitureNodes();
    void CheckFurGroupDefaultSelectId();
    void UpdatePrice();
    void ShowPackage();
    bool CanCancel() const { return _canButtonClose && !_isCheckDefaultSelect; }
};
