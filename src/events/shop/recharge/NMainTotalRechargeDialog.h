#pragma once

#include <functional>

#include "events/shop/recharge/NTotalRechargeLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class PackTiles;
class RewardRow;
class Text;

// One of the four presents: what is in it, and what it takes. Once it was taken its quarter of the photo is there.
class NMainTotalRechargeItem : public NComponentBase {
    DESCRIBED(NMainTotalRechargeItem, NComponentBase)

public:
    void Init(int gear);

private:
    Ref<Text> txtGearNum;
    Ref<SceneObject> ground, groundReady, buyButton, rewardButton;
    Ref<Image> imgFurniturePreview;
    Ref<PackTiles> tiles;
    Ref<SceneObject> rewardImage;  // the other side
    Ref<Image> photo;
    int _gearIndex = 0;
    double _previewsFrom = 0;  // until then a tap on the picture counts for nothing

    void Refresh();
    void OnClickCharge();
    void OnClickClaim();
    void OnClickPreview();
};

// The presents for what the player has paid, and how much that is.
class NMainTotalRechargeDialog : public NGameDialogBase {
    DESCRIBED(NMainTotalRechargeDialog, NGameDialogBase)

public:
    static Ref<NGameDialogBase> Open(std::function<void()> closeCallback);  // none when it is open already

private:
    std::vector<Ref<NMainTotalRechargeItem>> compItem;
    Ref<Text> txtChargeNum;
    Ref<NCountdownLabel> txtCountdown;
    Ref<SceneObject> payNotice, viewAlbumn;  // until all presents were taken, and from then on
    std::function<void()> _closeCallback;

    void OnStart() override;
    void Refresh();
    float OnPop(std::function<void()> callback) override;
    void OnAlbum();
};

// Shows one that was just taken.
class NMainTotalRechargeAwardDialog : public NGameDialogBase {
    DESCRIBED(NMainTotalRechargeAwardDialog, NGameDialogBase)

public:
    void Init(int gear, NChestUtils::Rewards taken);

private:
    Ref<Image> imgAwardPicture;
    Ref<RewardRow> rewards;
};
