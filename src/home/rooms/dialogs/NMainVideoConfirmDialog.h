#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NFurnitureGroupView;
class Text;

// A style that a video brings for free, or its price at once. Who takes neither gets the styles of the place back.
class NMainVideoConfirmDialog : public NGameDialogBase {
    DESCRIBED(NMainVideoConfirmDialog, NGameDialogBase)

public:
    void Init(NFurnitureGroupView& view, int selectShowId);

private:
    // In the template
    Ref<Image> FurnitureIcon, currency;
    Ref<Text> priceLabel;

    Ref<NFurnitureGroupView> _view;
    int groupId = 0, _currentSelectShowId = 0;
    int _itemId = -1;  // of the style
    int _price = -1, currencyId = 0;

    void WatchRV();
    void Buy();
    void OnClose() override;
};
