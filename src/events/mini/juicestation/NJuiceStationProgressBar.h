#pragma once

#include "events/mini/juicestation/NMainJuiceStationDialog.h"

class Image;
class NSimpleRewardBubble;
class Text;

// A chest on the way, where its points are reached.
class NJuiceStationProgressChest : public NComponentBase {
    DESCRIBED(NJuiceStationProgressChest, NComponentBase)

public:
    std::function<void()> onTap;

    void Init(int points, int chest);
    bool CanCollect() const;
    void Open();
    int ChestId() const { return chestId; }

private:
    Ref<Text> Score;
    Ref<Image> icon;
    int points = 0, chestId = 0;
    bool isOpen = false;

    void Show();
    void OnClick();
};

// The points of the run, and the chests that they open.
class NJuiceStationProgressBar : public NJuiceStationComponent {
    DESCRIBED(NJuiceStationProgressBar, NJuiceStationComponent)

public:
    void Init(Ref<NMainJuiceStationDialog> root) override;
    Vector3 End() const;  // of what is filled
    void StartUpdateProgress();
    void StartOpenChest();

private:
    Ref<NSimpleRewardBubble> RewardBubble;
    Ref<Image> ProgressFiller;
    Ref<SceneObject> SparkEffect, HeadLight;  // while it grows, and at its end
    Ref<Text> CurrentScore;
    Ref<NJuiceStationProgressChest> ChestTemplate;
    std::vector<Ref<NJuiceStationProgressChest>> chestList;

    float PlaceOf(float part) const;  // from the middle
    void Show(float part);
    void OnClickChest(size_t index);
};
