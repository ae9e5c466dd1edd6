#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButtonOTA.h"
#include "events/mini/housereturn/NHouseReturnLogic.h"
#include "events/shop/NOfferButton.h"

// The way to the festival that comes back: Nodes/Button-house-return.xml. In its rooms the packs take its place.
class NHouseReturnButton : public EventPart<NHouseReturnLogic, NEventButtonOTA> {
    DESCRIBED(NHouseReturnButton, NEventButtonOTA)

private:
    Ref<SceneObject> NoticeRoot, RunningRoot;  // it is announced, or runs

    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    bool IsBundleReady() const override;
    std::vector<std::vector<std::string>> Downloads() const override;
    void UpdateOtherUI() override;
    void OnStart() override;
    void OnClick() { Logic().OnMainButton(); }
};

// Its packs, in the stall of the main screen, while the player is in its rooms.
class HouseReturnPackButton : public NOfferButton {
    DESCRIBED(HouseReturnPackButton, NOfferButton)

protected:
    virtual bool IsOnSale() const = 0;
    virtual std::string Picture() const = 0;
    virtual void Open() = 0;

private:
    Ref<SceneObject> expire;  // it ends soon
    void Refresh() override;
    void OnShowDetailDialog();
};

class NHouseReturnCoinPackageButton : public HouseReturnPackButton {
    DESCRIBED(NHouseReturnCoinPackageButton, HouseReturnPackButton)
    bool IsOnSale() const override;
    std::string Picture() const override;
    void Open() override;
};

class NHouseReturnFurniturePackBtn : public HouseReturnPackButton {  // for the room in which he is
    DESCRIBED(NHouseReturnFurniturePackBtn, HouseReturnPackButton)
    bool IsOnSale() const override;
    std::string Picture() const override;
    void Open() override;
};
