#pragma once

#include "match3/levels/LevelEvents.h"
#include "match3/view/recipes/IEraseGameUI.h"
#include "ui/dialogs/NGameDialogBase.h"

class BattlePassBadge;
class EnergyPlane;
class GoalPanel;
class Image;
class LimitLabel;
class NEraseMapController;
class Text;

// The screen around the board, at the bottom of the stack as long as a level is played. It shows how the play stands
// and decides nothing: it only pauses the level while another dialog covers it.
class NEraseGameDialog : public NGameDialogBase, public IEraseGameUI {
    DESCRIBED(NEraseGameDialog, NGameDialogBase)

public:
    // --- The running level calls ------------------------------------------------------------------------------------
    void Init(NEraseMapController& controller);  // right after the push
    void UpdateNewLevel();                       // a page begins
    void CheckUnlockEnergy(bool init);
    void SetHide(bool hide);
    void HideAnimation(std::function<void()> callback);  // around an offer to go on
    void ShowAnimation(std::function<void()> callback);
    bool HaveFlyTarget() const;  // something collected is still on its way
    const RectTransform& mapArea() const { return *_mapArea; }
    Ref<NEraseMapController> controller() const { return _controller; }

    // --- Boosters ---------------------------------------------------------------------------------------------------
    void FinishBooster(const std::string& boosterId, bool success);  // one was used on the board, or could not be

    // --- The board's animations ask ---------------------------------------------------------------------------------
    Vector3 GetTargetPosition(NLvTarget target) override;
    bool IsTargetDisplayFinished(NLvTarget target) override;
    void PrepareTargetCollect(NLvTarget target) override;
    void PlayTargetCollect(NLvTarget target) override;
    Vector3 GetFestivalCurrencyPosition() override;
    void PlayCurrencyCollect() override;
    Vector3 GetBakeCakePotFlyPosition() override;
    void PlayBakeCakePotCollect() override;
    Vector3 energyRoot() override;
    void EnergyPrepare() override;
    void EnergyEnd() override;
    Vector3 cacheLabelMovePostion() override;
    void PlayAddMoveOrTime() override;

    void OnLoseTop() override;
    void OnBecomeTop(bool fromPush) override;

private:
    Ref<RectTransform> _mapArea;
    Ref<NEraseMapController> _controller;
};
