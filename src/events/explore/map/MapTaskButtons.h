#pragma once

#include "core/bus/NComponentBase.h"
#include "events/explore/map/MapExploreEvents.h"

class NCountdownLabel;
class NMapScoreRewradItem;
class Slider;
class Text;

// On the map's screen. Both stay active, whether they are shown or not: the map waits for what they do.

// The way to the quests.
class NMapExploreQuestButton : public NComponentBase {
    DESCRIBED(NMapExploreQuestButton, NComponentBase)

private:
    Ref<SceneObject> face;

    void OnStart() override;
    void UpdateState();
    void OnClick();
};

// The points of the round, which fly there from the places that bring them, and the next prize.
class NMapExploreScoreButton : public NComponentBase {
    DESCRIBED(NMapExploreScoreButton, NComponentBase)

private:
    Ref<SceneObject> face;
    Ref<Slider> imgProgress;
    Ref<Text> txtProgress, txtAward;
    Ref<NCountdownLabel> countDown;
    Ref<NMapScoreRewradItem> rewardItem;
    Ref<SceneObject> fly;  // what flies, with txtAward on it
    Ref<SceneObject> flyTarget;

    void OnStart() override;
    void UpdateState();
    void ShowProgress(float score, int target);
    Routine Come(std::function<void()> jobHandle);
    Routine Gain(ScoreRefreshAnim gain);
    Routine CountTo(int from, int to, int target);
    void OnClick();
};

// Light over a place to which a quest leads, until the player touches anything else.
class MapPositionHint : public NComponentBase {
    DESCRIBED(MapPositionHint, NComponentBase)

private:
    Ref<SceneObject> light;

    void ShowTips();
    void OnStart() override;
    void OnUpdate() override;
};
