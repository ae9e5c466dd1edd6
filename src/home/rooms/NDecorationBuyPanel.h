/*
 * Declares a panel that points at one place of the room and lets the player buy, preview or refuse
 * it, or go and play a level instead. The place is handed over through `initialize`, and the
 * answers leave as events.
 */
#pragma once

#include "home/rooms/NDecorationPanelBase.h"
#include "tables/NTableManager.h"

class Button;
class NFurnitureGroupView;
class PriceTag;
class Text;

// Offers a place of the room: its title, price and preview.
class NDecorationBuyPanel : public NDecorationPanelBase {
    DESCRIBED(NDecorationBuyPanel, NDecorationPanelBase)

public:
    // The panel holds on to `view`, and the buttons act on it later.
    void initialize(NFurnitureGroupView& view);
    void onBuy();
    void onCancel() override;
    void OnPreview();
    void OnMatch3();
    // While `_isClosing` is set, `onBuy`, `onCancel` and `OnPreview` return at once.
    void forceClose() { _isClosing = false; }  // it can be operated again

    bool CheckMoneyEnoughFurnitureGroup() const;
    void PlayHitGuideAnim() { ShowHitGuide(true); }  // a hand taps on the button
    void StopPlayHitGuideAnim() { ShowHitGuide(false); }
    // Also false when the template has no hand.
    bool IsPlayHitGuideAnim() const { return hitGuidObj && hitGuidObj->IsActiveSelf(); }

private:
    // In the template
    Ref<Text> furnitureGroupNameText, specialDesc;
    Ref<PriceTag> price;
    Ref<SceneObject> playButton;  // where the player lacks money
    // `InitPositionBuy` leaves exactly one of them on.
    Ref<SceneObject> topTriangle, bottomTriangle, leftTriangle, rightTriangle;
    Ref<SceneObject> previewRoot, giftTip, newTag, freeTag;
    Ref<Button> previewButton;
    Ref<ClipPlayer> freeTagAnimation;
    Ref<SceneObject> hitGuidObj;

    Ref<NFurnitureGroupView> m_view;
    TableRow<NTableFurnitureGroup> _entry;
    // Read once on waking, before anything moves the preview.
    Vector3 defaultPreviewPosition;
    bool _isPreiviewing = false;

    void OnWake() override;
    void OnStart() override;
    void ShowHitGuide(bool isShown) {
        if (hitGuidObj) hitGuidObj->SetActive(isShown);
    }
    void ShowPrice();
    void ShowFreeTag();
    void InitPositionBuy();
    void UpdateNewTagPosition(bool isUp) const;
    void InitPreviewButton();
    bool CanPlay();
    bool CanBeBought() const;
    void Answer(bool isBuy);
};
