#pragma once

#include "events/shop/NOfferButton.h"
#include "tables/NTableManager.h"

// The packs of the running festival, in the stall of the main screen. Each is there while it can be bought and the
// files of the festival are open.
class FestivalPackButton : public NOfferButton {
    DESCRIBED(FestivalPackButton, NOfferButton)

protected:
    using Festival = TableRow<NTableFestival>;
    virtual bool IsOnSale(Festival festival) const = 0;
    virtual std::string Picture(Festival festival) const = 0;
    virtual void Open() = 0;
    void OnStart() override;

private:
    Ref<SceneObject> ExpireObj;  // it ends soon
    std::string shownPicture;
    bool hasAsked = false;

    void Refresh() override;
    void OnShowDetailDialog();
};

class NFestivalCurrencyPackButton : public FestivalPackButton {  // in the festival's rooms, while he needs more of it
    DESCRIBED(NFestivalCurrencyPackButton, FestivalPackButton)
    bool IsOnSale(Festival festival) const override;
    std::string Picture(Festival festival) const override;
    void Open() override;
};

class NFestivalFurniturePackButton : public FestivalPackButton {  // for the room in which he is
    DESCRIBED(NFestivalFurniturePackButton, FestivalPackButton)
    bool IsOnSale(Festival festival) const override;
    std::string Picture(Festival festival) const override;
    void Open() override;
};

class NFestivalIapGroupButton : public FestivalPackButton {  // the festival's shop
    DESCRIBED(NFestivalIapGroupButton, FestivalPackButton)
    bool IsOnSale(Festival festival) const override;
    std::string Picture(Festival festival) const override;
    void Open() override;
};

// More days of the festival that has just ended.
class NFestivalOvertimePackButton : public NOfferButton {
    DESCRIBED(NFestivalOvertimePackButton, NOfferButton)
    void Refresh() override;
    void OnClick();
};
