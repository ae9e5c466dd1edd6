#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// The player has won a portrait or a frame, and may wear it at once.
class NMainChangeNewAvatarDialog : public NGameDialogBase {
    DESCRIBED(NMainChangeNewAvatarDialog, NGameDialogBase)

public:
    static void Open(TableRow<NTableItem> item, bool isDone);  // isDone: he wears it now

private:
    Ref<Image> avatar;
    Ref<Text> Title, Description, ButtonTab;
    TableRow<NTableItem> entry;

    void Init(TableRow<NTableItem> item, bool isDone);
    void OnChangeAvatar();
};
