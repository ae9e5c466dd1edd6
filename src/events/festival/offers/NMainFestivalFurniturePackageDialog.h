#pragma once

#include <functional>

#include "events/shop/NIapPackItemBase.h"
#include "ui/common/FestivalOfferDialog.h"
#include "ui/rewards/NMainPurchaseSuccessDialog.h"

class NRoomView;

// Packs with furniture for a room of a festival, which the player can first look at in the room.
class NMainFestivalFurniturePackageDialog : public FestivalOfferDialog {
    DESCRIBED(NMainFestivalFurniturePackageDialog, FestivalOfferDialog)

public:
    struct InitParameter {
        std::string FestivalId;
        std::vector<int> IapIds;                   // one or two
        bool isOnly = false;                       // the room has no other
        std::function<void()> CloseCallback = {};  // the player leaves without buying
    };
    // None when it is open already.
    static Ref<NMainFestivalFurniturePackageDialog> Open(const InitParameter& parameter);
    void Init(const InitParameter& parameter);
    void SetIntervalBeforePreview();  // it has come by itself: a tap now meant something else
    void Preview(Pack pack);

private:
    InitParameter Parameter;
    Ref<Text> txtKeepRoom;
    double previewAfter = 0;  // in game time

    void ShowKeepRoom();
    void OnClickClose();
};

class NMainFestivalFurniturePackageItem : public NIapPackItemBase {
    DESCRIBED(NMainFestivalFurniturePackageItem, NIapPackItemBase)

private:
    void InitUI() override;
    void OnClickPreview();
};

// Shows furniture in the room as if the player had it, and then leads back.
class NMainFestivalFurniturePreviewDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalFurniturePreviewDialog, NGameDialogBase)

public:
    void Init(const std::vector<int>& furniture, std::function<void()> goBack);
    static Ref<NRoomView> FindRoom();

private:
    Ref<NRoomView> _roomView;
    std::function<void()> goBack;

    void OnWake() override { SetIgnoreMask(true); }
    void OnClose() override;
};

// The furniture is the player's.
class NMainFestivalFurniturePackageAwardDialog : public NMainPurchaseSuccessDialog {
    DESCRIBED(NMainFestivalFurniturePackageAwardDialog, NMainPurchaseSuccessDialog)

public:
    void Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
              std::function<void()> callback) override;

private:
    Ref<Image> imgDisplay;
    Ref<Text> BuyDesText, KeepRoomDes;

    float OnPop(std::function<void()> callback) override;
};
