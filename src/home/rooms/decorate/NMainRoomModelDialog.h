#pragma once

#include <vector>

#include "home/rooms/finish/NMainFurnitureRateRewardChest.h"

class ClipPlayer;
class Image;
class NMainDialog;
class NMainDialogUiElement;
class NSimpleRewardBubble;
class Text;

// What the main screen shows in decoration mode: how far the room is, its plan, the camera, and the way out.
class NMainRoomModelDialog : public NComponentBase {
    DESCRIBED(NMainRoomModelDialog, NComponentBase)

public:
    void Init(NMainDialog& mainDialog);  // each time the player enters the mode

private:
    using Element = Ref<NMainDialogUiElement>;
    using Elements = std::vector<Element>;

    // In the template
    Element uiExit, uiBluePrint, beauty, goProgress, goProgressFinish;
    Element uiPhotoClose, uiPhotoOpen;  // the camera; and what stands in its place while it opens
    Ref<SceneObject> uiBackgroundPanelElements, uiBackgroundPanelAll;  // take touches, the second one all of them
    Ref<Image> imgFill, sliderEndLight;
    Ref<Text> txtProgressNum, txtFinish;
    RoomChests::Markers chestList;
    Ref<SceneObject> chestObj;
    Ref<NSimpleRewardBubble> goRewardBubble;
    Ref<ClipPlayer> closeObj;  // points at the way out

    static constexpr const char *kPhotoOpen = "form_mid_open", *kPhotoClose = "form_mid_close";
    Ref<NMainDialog> _mainDialog;
    int _bubbleIndex = -1;  // the chest of which the bubble tells

    void OnStart() override;
    bool IsInMode() const;
    Elements NormalList(bool includeBeauty = true) const;
    static void Slide(const Elements& elements, bool visible);
    static void Put(const Element& element, bool visible);

    void InitProgress();
    void OnChest0() { OnClosedChest(0); }
    void OnChest1() { OnClosedChest(1); }
    void OnChest2() { OnChest(2); }
    void OnClosedChest(int index);
    void OnChest(int index);
    void OnHideReward();

    void OnExit();
    void OnClickBluePrint();
    void OnEnterPhotoMode();
    void OnExitPhotoMode();
    void CoverFor(float seconds);
    void OnPanelElement() {}
};
