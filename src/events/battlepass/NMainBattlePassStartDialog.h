#pragma once

#include "events/framework/NBaseEventStartDialog.h"

class Image;
class Text;

// Offers a new season.
class NMainBattlePassStartDialog : public NBaseEventStartDialog {
    DESCRIBED(NMainBattlePassStartDialog, NBaseEventStartDialog)

private:
    Ref<Text> title;
    Ref<Image> avatar, avatarFrame;

    std::string ActivityTag() const override;
    void OnStart() override;
    void OnOpen();
};

// Explains the pass, its levels, or what comes with it. Each template has what it has room for.
class NMainBattlePassHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainBattlePassHelpDialog, NGameDialogBase)

private:
    Ref<Text> title, desc;
    std::string titleId, descId;  // texts with the names of the pass and of the season
    Ref<Image> avatar, avatarFrame;
    Ref<SceneObject> energyPlane, refreshCdObj, teamGems;  // what not every pass brings
    Ref<class RewardRow> rewards;                          // of the chest that comes with it

    void OnStart() override;
};
