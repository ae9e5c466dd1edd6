#pragma once

#include "match3/levels/PlayEvents.h"
#include "match3/view/recipes/IEraseGameUI.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class BattlePassBadge;
class BoosterBar;
class ChallengeHeader;
class EnergyPlane;
class GoalPanel;
class Image;
class LimitLabel;
class NBakeCakePotUI;
class NEraseMapController;
class Text;

// The screen around the board, at the bottom of the stack as long as a level is played. It shows how the play stands
// and decides nothing: it only pauses the level while another dialog covers it.
class NEraseGameDialog : public NGameDialogBase, public IEraseGameUI {
    DESCRIBED(NEraseGameDialog, NGameDialogBase)

public:
    // --- The running level calls ------------------------------------------------------------------------------------
    void Init(NEraseMapController& controller);  // right after the push
    void Show(LevelPlay play, bool isEditor);    // the same without a board, which samples lack
    void UpdateNewLevel();                       // a page begins
    void CheckUnlockEnergy(bool init);
    void SetHide(bool hide) { content->SetActive(!hide); }
    void HideAnimation(std::function<void()> callback);  // around an offer to go on
    void ShowAnimation(std::function<void()> callback);
    void HideGoals();            // the level is won, and its reward takes their place
    bool HaveFlyTarget() const;  // something collected is still on its way
    const RectTransform& mapArea() const { return *_mapArea; }
    Ref<NEraseMapController> controller() const { return _controller; }

    // A booster was used on the board, or could not be.
    void FinishBooster(const std::string& boosterId, bool success);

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
    Vector3 cacheLabelMovePostion() override { return _cacheLabelMovePostion; }
    void PlayAddMoveOrTime() override;
    Ref<SceneObject> GetBoosterTransform(NCoordinate cell) override;
    void CloseConstantWinDialog() override;

    void OnLoseTop() override;
    void OnBecomeTop(bool fromPush) override;
    void OnBackKey() override;

private:
    Ref<SceneObject> content;
    Ref<RectTransform> _mapArea;
    Ref<LimitLabel> limit;
    Ref<GoalPanel> goals;
    Ref<EnergyPlane> plane;
    Ref<BoosterBar> boosters;
    Ref<BattlePassBadge> battlePassUIRoot;
    Ref<ChallengeHeader> challenge;

    Ref<Text> levelTitle;
    Ref<SceneObject> normalLevelGo, hardLevelGo, superHardLevelGo;  // behind the title
    Ref<SceneObject> masterImage;
    Ref<Text> goldMul;  // the factor of the coins that the player has chosen
    Ref<SceneObject> festivalNode;
    Ref<Image> festivalImg;
    Ref<Text> festivalText;
    Ref<SceneObject> bakeCakePotRoot;
    Ref<Image> gameEndCoverBg;  // behind the dialogs that end a level

    Ref<NEraseMapController> _controller;
    LevelPlay runtime;
    Ref<NBakeCakePotUI> bakeCakePot;  // in plays that have a cake
    Vector3 _cacheLabelMovePostion;   // it stays where it was when the level began
    int festivalCurrencyCount = 0;    // shown
    int openSettingTimes = 0;         // after a move, in a weekly stage
    bool festivalFlyCompleted = false, isGameEnded = false, breakSetEraseTimeScale = false;

    void OnStart() override;
    void InitLevelDifficulty(bool isEditor);
    void InitTitle();
    void InitBakeCakePot();
    void OnSetting();
    void SetTimeScale(float scale);
    void OnGoldMultiply(const GoldMultiply& event);
    void OnFestivalCurrency(const EraseFestivalCurrency&);
    void OnGameEndCover(const SetGameEndCoverBg& event);
};
