#pragma once

#include <optional>

#include "match3/levels/LevelEvents.h"
#include "match3/levels/NEraseStepHelper.h"
#include "match3/levels/dialogs/M3Target.h"
#include "ui/dialogs/NGameDialogBase.h"

class ExtraRewards;
class LevelTitle;
class NM3BoosterItem;

// The base of all dialogs from which a level is started: it loads the boards of the level, and shows its title, how
// hard it is, its goals, what it brings, and the boosters that the player can take along. Without a board it closes at
// once, and the log tells why.
//
// Its buttons Play and OnVideoPlay start the level, once. From then on it only waits, hidden, for the level to clear it
// away.
class NM3StartBaseDialog : public NGameDialogBase {
    DESCRIBED(NM3StartBaseDialog, NGameDialogBase)

public:
    // `id`: the level, or the stage of a weekly challenge with the index of the level in it.
    virtual void Init(NGameMode mode, int id, int index);

    NEraseExitOption exitOption{};  // how a play ended that is tried again

    // A booster that steps of a lesson point at.
    struct BoosterHightlightCfg {
        RECORD(BoosterHightlightCfg)
        std::string boosterName;
        std::vector<std::string> introSteps;
    };

protected:
    NGameMode mode = NGameMode::NORMAL;
    int levelId = 0, stageId = 0, stageLevelindex = 0;
    LevelPages eraseMapDatas;
    bool isCoinLevel = false, isGemLevel = false;

    // The steps of Init, for those that begin otherwise.
    int LoadBoards();  // answers how hard the level is; -1 where that means nothing
    void InitTitle(int levelDifficulty);
    void InitTargets();  // the sum of all boards
    void UpdateBoosters();

    bool endLastGame = false;  // one still runs behind the dialog
    void DimMusic();           // that of the lost level, for the first moments of the dialog
    void Play();
    virtual bool MayStart();  // false when something is missing, which the player then sees
    bool IsEnergyOut() const;
    bool isStarting() const { return _isStarting; }  // the player has chosen to play, and no button does anything
    virtual void OnEnergyOut() {}                    // he has too little energy
    virtual void StartLevel(std::vector<ReplaceBooster> boosters, bool isUnLimitEnergy);
    void OnClose() override;

    float Disappear(std::function<void()> callback, bool needDestroy) override;

    Ref<LevelTitle> title;

private:
    Ref<SceneObject> targetParent;
    std::vector<Ref<M3Target>> targets;
    Ref<SceneObject> goldGemRoot, gold, gem;  // in place of goals, in levels in which coins or gems are collected
    Ref<Text> goldLevelDesc;
    Ref<ExtraRewards> extraReward;

    std::vector<BoosterHightlightCfg> introHighlights;
    std::vector<Ref<NM3BoosterItem>> boosterItemList;
    std::vector<Ref<SceneObject>> boosterParts;  // shown once the first one is unlocked
    Ref<SceneObject> videoStart, randomBoosterObj;
    Ref<SceneObject> constantRoot;  // for the winning streak
    Ref<SceneObject> eventNodes;    // for the cards of running events

    std::vector<Ref<IEraseStepComponent>> _stepComponents;
    bool _isStarting = false;

    void OnWake() override;
    void InitGoldLevel();
    void InitEvents();
    void BindLesson(NM3BoosterItem& item) const;
    void OnClickBooster(int index);
    std::vector<ReplaceBooster> GetUsedBoosters() const;
    bool CanPlayWithVideo() const;

    void OnVideoPlay();
    void Leave(bool isUnLimitEnergy, const std::optional<ReplaceBooster>& won);
};
