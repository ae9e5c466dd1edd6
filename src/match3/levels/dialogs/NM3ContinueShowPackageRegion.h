#pragma once

#include <memory>

#include "core/bus/NComponentBase.h"

class IapExNormal;
class Image;
class NCountdownLabel;
class PackTiles;
class Text;

// The offer that stands beside the question whether to go on. A tap tells more about it.
class IContinuePackage : public NComponentBase {
    DESCRIBED(IContinuePackage, NComponentBase)

public:
    // `isFirst`: the player has not gone on yet in this play, so that the booster for more moves would help him now.
    void Init(std::shared_ptr<IapExNormal> entry, const std::string& placeDialogName, bool isFirst);

protected:
    virtual void UpdateUi(bool helpsNow);  // moves that come with it let the player go on at once

    std::shared_ptr<IapExNormal> _iapExNormal;
    Ref<PackTiles> tiles;
    Ref<Text> oldPrice;  // of packs alone

private:
    Ref<Text> title, price;
    Ref<Image> moreMoves;
    Ref<SceneObject> words;  // in its place
    Ref<NCountdownLabel> countDownGroup;
    std::string _placeDialogName;

    void OnClick();
};

// A pack.
class NM3ContinueShowPackageRegion : public IContinuePackage {
    DESCRIBED(NM3ContinueShowPackageRegion, IContinuePackage)

private:
    Ref<Text> saleDiscount;
    Ref<SceneObject> sale;

    void UpdateUi(bool helpsNow) override;
};

// The paid battle pass, with what comes with it at once. It leaves when the pass ends.
class NM3ContinueShowPackageRegionBattlePass : public IContinuePackage {
    DESCRIBED(NM3ContinueShowPackageRegionBattlePass, IContinuePackage)

private:
    Ref<Text> txtDesc;

    void UpdateUi(bool helpsNow) override;
};
