#pragma once

#include <array>

#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;
class NMainRaceRankChestItem;
class NSimpleRewardBubble;
class RaceItem;
class Text;

// The race track: five cars between the first level and the goal, and the chests behind the line in the lanes of those
// who would get them. What has happened since the last look is played when it opens; that look lives in the settings of
// the device.
class NMainRaceDetailDialog : public NGameDialogBase {
    DESCRIBED(NMainRaceDetailDialog, NGameDialogBase)

public:
    void Init();  // who is here for the first time gets the help
    void OnClose() override;

private:
    static constexpr int RacePlayerNum = 5, places = 3;
    static constexpr float _racePosMin = -23.8f, _finalOffsetX = 180;

    Ref<Text> levelStart, levelEnd, desc;
    Ref<NCountdownLabel> countDownLabel;
    Ref<SceneObject> btnPlay, btnContinue, btnClaim, _maskLayer;
    Ref<NSimpleRewardBubble> boxBubble;
    std::vector<Ref<NMainRaceRankChestItem>> rankChest;  // by place
    std::vector<Ref<RaceItem>> raceObjs;                 // by track

    void OnStart() override;
    void OnDestroyed() override;
    void InitRankChest();
    void SetBtnVisible();

    Routine ShowNews();
    bool MoveRacers();
    std::vector<int> ChangedPlaces();
    Routine RefreshChestPos(std::vector<int> changed);
    bool TryRushLine();
    Routine PlayRushLineAnim(int track, int rank);
    void PlayChest(int rank, const char* clip, const char* sound);

    int GetRaceTrackByRank(int rank, bool isInit) const;  // -1: nobody has that place
    void SetChestOrder(bool isInit);
    float PlaceOf(int track, int level) const;

    void OnBtnPlay();
    void OnBtnContinue();
    void OnBtnClaim();
    void OnHelp();
};
