#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/animation/ClipPlayer.h"
#include "userdata/mini/WinType.h"

class EliteTourStartButton;
class Image;
class NConstantWinFlagsUI;

// The button of the main screen that leads into the next level. It tells how hard that is, how far the winning streak
// has come, and what running events collect there.
class NEraseEnterButton : public NComponentBase {
    DESCRIBED(NEraseEnterButton, NComponentBase)

public:
    void OnMatch3();

    void PlayHitGuideAnim();  // a hand taps on it
    void StopPlayHitGuideAnim();
    bool IsPlayHitGuideAnim() const { return isHitGuideAnimPlay; }

private:
    std::vector<Ref<SceneObject>> match3BtnImgs;  // its looks, by HARD_LEVEL of the level
    Ref<SceneObject> masterFlag;                  // all levels are won
    Ref<EliteTourStartButton> eliteTourButton;
    Ref<SceneObject> eventFlagRoot, tournamentImageRoot;  // around both marks; one of them
    Ref<Image> tournamentImage, festivalPlayMarkGo;

    // The flags of the winning streak, by its variant; those of downloaded ones come with them.
    Ref<SceneObject> commonConstantWinRoot, reduceConstantWinRoot, reskinConstantWinRoot, preclearConstantWinRoot,
        reduceSpecialConstantWinRoot, common6ConstantWinRoot;
    std::string commonUITemplate, reduceUITemplate;
    Ref<NConstantWinFlagsUI> constantWinUI;
    bool isConstantWinUIVisible = false;

    NamedClip hitGuideClip;
    Ref<SceneObject> hitGuidObj;
    bool isHitGuideAnimPlay = false;

    void OnStart() override;
    void OnDestroyed() override;
    void UpdateMatch3BtnImg();
    void ShowLevelPicture(int index);  // -1: none
    void OnConstantWinCount();
    Ref<NConstantWinFlagsUI> GetConstantWinUI();
    void SetConstantWinUIInvisable();
    void UpdateTournamentUI();
    void RefreshFestivalPlayMark();
    std::string EventCurrencyIcon() const;  // what the next level has for an event; "": nothing
    bool IsCoinLevel() const;
    void CheckEventFlagRoot();
};
