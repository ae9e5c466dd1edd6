#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/base/Math.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"

class Image;
class NSimpleRewardBubble;
class Text;

// A chest beside the bar, at the level that opens it.
class ProgressChest : public NComponentBase {
    DESCRIBED(ProgressChest, NComponentBase)

public:
    void InitChest(int chestId, int level, std::function<void()> onClick);
    void SetChestStatus(bool isOpen);
    void SetReached(int levelIndex) { reached->SetActive(levelIndex >= levelNum); }
    Vector3 ChestPosition() const;

private:
    Ref<Image> goClosedChest, goOpenChest;
    Ref<Text> descText;
    Ref<SceneObject> reached;
    int levelNum = 0;
    std::function<void()> onClick;

    void OnClick() { onClick(); }
};

// How many of the levels are won, and the chests on the way. A tap tells what is in one.
class NMainExtraLevelRewardProgress : public NComponentBase {
    DESCRIBED(NMainExtraLevelRewardProgress, NComponentBase)

public:
    void InitChest();
    void UpdateProgressUi(int levelIndex);
    Routine FillTo(int levelIndex);
    void UpdateChest();

private:
    std::vector<Ref<ProgressChest>> progressChests;
    Ref<Image> progressImg;
    Ref<NSimpleRewardBubble> bubble;

    void OnClickChest(int chestIndex);
};
