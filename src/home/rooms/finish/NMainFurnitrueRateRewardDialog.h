#pragma once

#include <functional>
#include <vector>

#include "home/rooms/finish/NMainFurnitureRateRewardChest.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NRoomData;
class RewardRow;
class Text;

// A chest that opens in front of everything.
class NMainFurnitureRateRewardAnimation : public NComponentBase {
    DESCRIBED(NMainFurnitureRateRewardAnimation, NComponentBase)

public:
    void PlayWithCallback(std::function<void()> finishCallback);
};

// How far the player's room is furnished: the piece that has just been set counts up, and the chest that it reaches
// opens. Without one the dialog goes by itself.
class NMainFurnitrueRateRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainFurnitrueRateRewardDialog, NGameDialogBase)

public:
    // Called once, however it closes.
    void Init(std::function<void(bool isReward)> closeCallback);

private:
    Ref<Text> progressText, descText;
    Ref<Image> sliderProgress, sliderProgresslight, sliderProgressEndLight;
    Ref<SceneObject> checkObj;  // where the tip points in the template
    RoomChests::Markers chestList;
    Ref<NMainFurnitureRateRewardAnimation> goNormalChestAnimation, goSpecialChestAnimation;
    Ref<SceneObject> goTipParent, tipObjs;
    Ref<RewardRow> rewards;
    std::vector<Vector2> tipPts;  // its place for one, two and three things

    static constexpr float progressTime = 0.3f;  // seconds in which the bar fills
    bool isReward = false;                       // the chest was handed out

    void OnWake() override { SetIgnoreMask(true); }
    void ShowProgress(int count, int total);
    void ShowFill(float fill);
    float GetSliderEndLightPos(float fill) const;
    void InitRewardTip(const NRoomData& room);
    Routine Fill(float from, int count, int total, int chest);
    void OpenChest(int chest, bool isLast);
    void OnShowRewardCallBack();
    void PlayRewardSound();  // when the clip of the dialog shows the chest open
};
