#pragma once

#include <memory>

#include "core/bus/NComponentBase.h"

class Image;
class IapExNormal;
class NCountdownLabel;
class PackTiles;
class Text;

// The pack that stands beside the question whether to go on. A tap tells more about it.
class NM3ContinueShowPackageRegion : public NComponentBase {
    DESCRIBED(NM3ContinueShowPackageRegion, NComponentBase)

public:
    // `isFirst`: the player has not gone on yet in this play, so that the booster for more moves would help him now.
    void Init(std::shared_ptr<IapExNormal> entry, const std::string& placeDialogName, bool isFirst);
    const IapExNormal& GetPackageEntry() const { return *_iapExNormal; }

private:
    Ref<Text> title, saleDiscount, price, oldPrice;
    Ref<SceneObject> sale;
    Ref<Image> moreMoves;
    Ref<SceneObject> words;  // in its place
    Ref<PackTiles> tiles;
    Ref<NCountdownLabel> countDownGroup;

    std::shared_ptr<IapExNormal> _iapExNormal;
    std::string _placeDialogName;

    void OnClick();
};
