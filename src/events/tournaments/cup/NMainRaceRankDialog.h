#pragma once

#include <vector>

#include "events/tournaments/cup/ContestDialog.h"
#include "events/tournaments/ranks/UIRankData.h"

class ActivityChest;
class NPortrait;
class Slider;

// One of the four in a race by points, on the way from the left to the right: the piece PointRacer.
class NMainRacingRankItemInfo : public NComponentBase {
    DESCRIBED(NMainRacingRankItemInfo, NComponentBase)

public:
    void Init(const UIRankItemData& player);
    void SetPlace(float x, float part);  // `part` of the way
    Routine MoveTo(float x, float part);

private:
    Ref<SceneObject> raceRoot;  // what moves
    Ref<SceneObject> top;       // on who leads
    Ref<NPortrait> portrait;
    Ref<Text> playerName, num;
    std::vector<Ref<SceneObject>> loads;  // the farther he has come, the more he carries
};

// A race by points against three others. Each player wants a place, and the chests for his own points. Once it is over
// it shows how all have come in. The races differ in their templates.
class NMainRaceRankDialog : public ContestDialog {
    DESCRIBED(NMainRaceRankDialog, ContestDialog)

private:
    Ref<Text> title;
    Ref<SceneObject> rankRoot, finishObj;  // the way, and the places
    std::vector<Ref<NMainRacingRankItemInfo>> raceItems;
    std::vector<Ref<NTournamentRankItem>> rankItemInfos;
    float raceMin = 0, raceMax = 0;       // where the way begins and ends
    std::string runningText, finishText;  // text ids; behind the second one stands the place
    std::string helpDialog, helpKey;      // shown by itself once, which is noted under that key
    Ref<Slider> processImg;
    std::vector<Ref<ActivityChest>> chestList;
    Ref<ActivityChest> firstChest;  // of the first place: only to look at

    void OnStart() override;
    void OnAppearFinished() override;
    void ShowRank() override;
    void ShowRacing();
    void ShowFinish();
    void InitProcess();
    void OnHelp();
};
