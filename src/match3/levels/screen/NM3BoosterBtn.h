#pragma once

#include "core/bus/NComponentBase.h"
#include "match3/levels/BoosterEvents.h"
#include "match3/levels/PlayEvents.h"

class BoosterBar;
class Image;
class Text;

// One of the tools beside the board: whether the player has it, and how many. A tap arms it, and the next tap on the
// board uses it. Who has none is asked to buy some.
class NM3BoosterBtn : public NComponentBase {
    DESCRIBED(NM3BoosterBtn, NComponentBase)

public:
    void Init(BoosterBar& bar, TableRow<NTableBooster> row, bool isEditor);
    const std::string& boosterId() const;

    void OnClick();
    void StartBooster(int itemIndex);  // arms it
    void FinishBooster();              // disarms it, whether it was used or not
    void HighLight(bool enable);       // it stands above the darkened screen
    void PlayHintAnimation();          // only where it would win the level at once
    void StopHintAnimation();
    void ClearBoosterHint();
    SceneObject& GetSubBooster(int index) const;  // the button of one of its kinds

private:
    Ref<Image> icon;
    Ref<SceneObject> locked, buy, choose, freeTag, unlimitedLv, unlimitedTimeBg;
    Ref<Text> num, unlimitedTime;
    Ref<SceneObject> numParent;
    Ref<SceneObject> expand;  // the choice of a tool that comes in two kinds
    std::vector<Ref<Image>> subs;

    Ref<BoosterBar> bar;
    TableRow<NTableBooster> entry;
    std::string seenKey;  // the setting that it has had its entrance
    bool isEditor = false;
    bool boosterButtonPressed = false;  // it is armed
    bool boosterUnlimitedByTime = false;
    bool isAnimationPlaying = false;  // and takes no taps
    bool isHintAnimationPlaying = false;
    bool ifThisBoosterInHint = false;        // with it the player would win at once
    bool showFree = false;                   // a lesson gives it away
    bool targetDisplayDialogClosed = false;  // the level has opened, so a new tool may have its entrance
    static constexpr float refreshTime = 0.5f;
    float sinceRefresh = 0;

    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnBoosterChange(const BoosterChange& event);
    void OnHint(const ShowRuntimeBoosterHint& event);

    std::string KindPicture(int index) const;             // "" for most tools, which have only one
    void UpdateBooster() { sinceRefresh = refreshTime; }  // in the next frame
    void UpdateBoosterUI();
    void Play(std::string_view clip);
    void DoAnimation(float duration);  // seconds without taps
    void EnableExpandButtons();
    void BuyBooster();
};
