#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NFurnitureGroupView;
class Text;

// A style that a video brings for free, or its price at once. Who takes neither gets the styles of the place back.
class NMainVideoConfirmDialog : public NGameDialogBase {
    DESCRIBED(NMainVideoConfirmDialog, NGameDialogBase)

public:
    void Init(NFurnitureGroupView& view, int selectShowId);
    static std::string FormatTime(int showTime);  // 45 minutes, 2 hours, 2 hours 5 minutes

private:
    // In the template
    Ref<Image> FurnitureIcon, currency;
    Ref<Text> priceLabel;

    Ref<NFurnitureGroupView> _view;
    int groupId = 0, _currentSelectShowId = 0;
    int _itemId = -1;  // of the style
    int _price = -1, currencyId = 0;

    void InitFurnitureIcon() const;
    void WatchRV();
    void Buy();
    void OnStart() override;
    void OnClose() override;
};

// Asks whether the player pays for a style that a video would bring, too.
class NMainVideoFurnitureConfirmDialog : public NGameDialogBase {
    DESCRIBED(NMainVideoFurnitureConfirmDialog, NGameDialogBase)

public:
    void Init(std::function<void()> confirmHandler, std::function<void()> closeHandler, int price);

private:
    Ref<Text> txtPrice, desc;
    std::function<void()> confirmHdl, closeHdl;

    void OnConfirm();
    void OnClickClose() { OnClose(); }
    void OnClose() override;
};
