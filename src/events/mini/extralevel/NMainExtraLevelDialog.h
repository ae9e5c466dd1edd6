#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;
class NFaceElementView;
class NMainExtraLevelPage;
class NMainExtraLevelRewardProgress;
class Text;

// The sketchbook on its desk. After a level it plays what that has changed: a won one is drawn and brings the bar
// nearer to its chests, and who has lost his last pencil sees all drawings rubbed out.
class NMainExtraLevelDialog : public NGameDialogBase {
    DESCRIBED(NMainExtraLevelDialog, NGameDialogBase)

public:
    void Init(int levelIndex);  // so many levels are won
    void UpdateLevelNumUi(int levelIndex);
    void PlayLevelPass(int levelIndex, std::function<void()> finishCallBack);
    void PlayLevelFail(int levelIndex, std::function<void()> finishCallBack);
    Vector2 EnergyPlace() const;
    void OnClose() override { OnClickBackMain(); }

private:
    Ref<SceneObject> energyParent;
    Ref<NFaceElementView> faceView;
    Ref<NCountdownLabel> TxtTime;
    Ref<NMainExtraLevelPage> extraLevelPage;
    Ref<NMainExtraLevelRewardProgress> rewardProgress;
    Ref<Text> levelText;
    int _oldIndex = 0;  // what it shows
    bool hasArrived = false;

    void UpdateDefaultUi(int levelIndex);
    void UpdateButtonBlockRaycast(bool protecting);
    Routine Arrive();
    Routine Pass(int levelIndex, std::function<void()> finishCallBack);
    Routine Fail(int levelIndex, std::function<void()> finishCallBack);
    Routine PayChests();

    void OnStart() override;
    void OnBackKey() override;
    void OnClickStartLevel();
    void OnClickBackMain();
    void OnClickHelp();
    void OnClickGem();
};
