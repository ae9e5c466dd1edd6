#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/ItemType.h"

class Image;
class Text;

// Tells the player of one item that he has got. It flies to its counter when he goes on.
class NCommonGetRewardDialog : public NGameDialogBase {
    DESCRIBED(NCommonGetRewardDialog, NGameDialogBase)

public:
    // None for a kind without an item. `overrideIcon`: the picture of the item instead of the template's.
    static Ref<NCommonGetRewardDialog> Show(ItemType type, int count, bool overrideIcon,
                                            std::function<void()> callback);
    static Ref<NCommonGetRewardDialog> Show(TableRow<NTableItem> item, int count, bool overrideIcon,
                                            std::function<void()> callback);

    Ref<Text> titleLabel, messageLabel, buttonLabel;  // filled by its caller

private:
    Ref<Text> countLabel;
    Ref<Image> itemIcon;
    TableRow<NTableItem> _entry;
    int count = 0;
    std::function<void()> _callback;

    void OnButton();
};
