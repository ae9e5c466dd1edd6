#pragma once

#include "match3/levels/LevelEvents.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NEraseMapController;
class RecyclingList;
class Text;

// One card: a thing on the board, and what to do about it.
class NGameHelpItem : public NComponentBase {
    DESCRIBED(NGameHelpItem, NComponentBase)

public:
    void Init(TableRow<NTableM3Help> entry);

private:
    Ref<Image> icon, picture;
    Ref<Image> example;  // the thing in the picture, where all are dealt with alike
    Ref<Text> desc;
};

// Explains what there is to do in the running level, and what lies on its board.
class NGameHelpDialog : public NGameDialogBase {
    DESCRIBED(NGameHelpDialog, NGameDialogBase)

public:
    static std::vector<TableRow<NTableM3Help>> CardsOf(const NEraseMapController& level);
    void Init(std::vector<TableRow<NTableM3Help>> cards, Ref<NGameDialogBase> settingDialog);  // which closes with it

private:
    void OnClose() override;

    Ref<RecyclingList> listView;
    std::vector<TableRow<NTableM3Help>> helps;
    Ref<NGameDialogBase> settingDialog;
};
