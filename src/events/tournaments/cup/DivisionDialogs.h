#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

void ShowDivision(TableRow<NTableTournament> division, Image& icon, Text& name);

// Where the player plays the next cup: a league higher, a lower one, or the same.
class NMainTournamentDivisionChangeDialog : public NGameDialogBase {
    DESCRIBED(NMainTournamentDivisionChangeDialog, NGameDialogBase)

public:
    void Init(int oldIndex, std::vector<TableRow<NTableTournament>> divisionTourEntries);  // from the lowest up

private:
    Ref<Image> icon;
    Ref<Text> nameText, descText;

    std::vector<TableRow<NTableTournament>> divisions;
    int before = 0;

    int Change() const;
    void OnStart() override;
};

// All leagues, from the lowest up.
class NMainTournamentDivisionHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainTournamentDivisionHelpDialog, NGameDialogBase)

private:
    Ref<SceneObject> item;  // copied for each
    void OnStart() override;
};

class NMainTournamentDivisionHelpItem : public NComponentBase {
    DESCRIBED(NMainTournamentDivisionHelpItem, NComponentBase)

public:
    void SetItemData(TableRow<NTableTournament> division, int index, bool isLast);

private:
    Ref<Image> icon;
    Ref<Text> nameText;
    Ref<SceneObject> arrowObj, nodeRect, fxObj;  // to the next one; what it shows; light on that of the player
};
