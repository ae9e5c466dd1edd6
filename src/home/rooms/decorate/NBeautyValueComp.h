#pragma once

#include <string>

#include "ui/counters/NUserResLabel.h"

class Image;
class NRoomData;
class ParticleSystem;
struct FurDecoPanelClosed;

// How beautiful the room on the screen is, against what the next room needs. While the player looks at styles it tells
// what they would add; while a festival's room can still be kept, it asks for a look once a day.
//
// Only where rooms go by their beauty; elsewhere it hides.
class NBeautyValueComp : public NUserResLabel {
    DESCRIBED(NBeautyValueComp, NUserResLabel)

public:
    ItemType GetItemType() const override { return ItemType::BEAUTY; }

private:
    Ref<Image> progressBar, decoratedProgressBar, decoratedIcon;
    Ref<ParticleSystem> decoratedFx, festivalReserveFx;
    Ref<Text> beautyDesc, increasingBeautyDelta, decreasingBeautyDelta;
    Ref<SceneObject> deltaBackground;

    // From one value to another, in game time.
    struct AnimationData {
        static constexpr float ANIMATION_DURATION = 0.3f;  // seconds
        double _startTime = -1;                            // below 0: nothing changes
        int _startBeautyValue = 0, _endBeautyValue = 0;
        float _startProgress = 0, _endProgress = 0;

        bool active() const { return _startTime >= 0; }
        float currentPercent() const;
        int currentBeautyValue() const;  // what has been gained or lost so far counts in whole numbers
        int leftDelta() const { return _endBeautyValue - currentBeautyValue(); }
    };
    AnimationData _animationData;
    bool _isMarkRoomDecorated = false;  // the room was completed, which is still to be shown

    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnBeautyValueChanged(int beatyValDelta);
    void InitDesc();
    void UpdateUi();
    void ShowProgress(float fill, const std::string& words);
    void PlayDecoratedEffect();
    void ShowPreview(int beautyValueDelta);
    void makeDeltaInvisible();
    void OnClicked();

    bool CheckShowFestivalReserveFx() const;
    void UpdateFestivalReserveFx();
    void SaveFestivalReserveFxNextDayTime();
    void StartUpdatePerSecHdl();
};
