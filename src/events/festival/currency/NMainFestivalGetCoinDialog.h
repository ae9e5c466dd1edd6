#pragma once

#include "engine/base/Enum.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// What leads to more of a festival's currency besides levels: its sale, its shop, or its packs of currency; of a
// festival that has come back, the packs for it.
ENUM(ShowPackType, None, Sale, Iap, Currency, HouseReturn)

// Tells where there is more of a festival's currency, and leads there.
class NMainFestivalGetCoinDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalGetCoinDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableFestival> festival, bool lackOfCurrency);

private:
    Ref<Text> textTitle, textDesc;
    Ref<Image> icon;
    Ref<SceneObject> btnShowSalePack;
    ShowPackType packType = ShowPackType::None;
    bool isLackOfCurrency = false;

    void OnShowSalePack();
    void OnShowPlay();
};
