#pragma once

#include "events/teams/BrandViews.h"

class NCommonMessageDialog;

// What the player's team tells about itself. Here he leaves it, and its leader goes on to its settings.
class NMainBrandDetailsDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandDetailsDialog, NGameDialogBase)

private:
    Ref<NBrandEmblem> emblem;
    Ref<Text> txtBrandName, txtBrandDesc, txtBrandLvl, txtBrandState, txtBrandRequestLvl, txtMemNumber, txtBrandId,
        txtWeeklyHelpCount;
    Ref<SceneObject> btnEdit;
    Ref<NCommonMessageDialog> _quitConfirmDlg;

    void OnStart() override;
    void Init();
    void Refresh(int logoId, const std::string& desc, int canJoin, int requestLevel);
    void OnClickEdit();
    void OnClickQuit();
};

// The leader changes the team.
class NMainBrandSettingDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandSettingDialog, NGameDialogBase)

private:
    static constexpr int MAX_LENGTH = 50;

    Ref<NBrandEmblem> emblem;
    Ref<Text> txtBrandName;
    Ref<InputField> input;
    Ref<CollectionControl> TgCanJoin;
    Ref<NumberControlWithText> NumJoinLevel;
    NBrandInfo before;
    int _curLogoId = 0;

    void OnStart() override;
    void OnSelectLogo();
    void OnSubmit();
    void Change(const NBrandInfo& team);
};
