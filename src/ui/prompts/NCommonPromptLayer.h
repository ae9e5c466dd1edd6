#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"

class NFlyResIcon;
class NUserResourceTarget;
class Text;

// Lies above all dialogs for as long as the game runs, and is only spoken to by events: it shows tips, flies rewards to
// their counters and back, and covers the screen while the scenes change.
class NCommonPromptLayer : public NComponentBase {
    DESCRIBED(NCommonPromptLayer, NComponentBase)

public:
    // How the screen is covered for one kind of change. The first entry serves all kinds without one.
    struct ScreenFadeConfig {
        RECORD(ScreenFadeConfig)
        ScreenFadeType type{};
        Ref<SceneObject> dialog;  // of which a copy covers the screen
        std::string fadeInAnim, fadeOutAnim;
        std::string sound;  // "": none
    };

private:
    void OnWake() override;

    // Tips.
    Ref<SceneObject> tip;
    Ref<Text> promptTipLabel;
    RoutineHandle tipRun;
    bool isIntroPaused = false;  // by the tip: each pause is followed by one end
    void ShowTip(const PromptShowTip& event);
    void IntroShowTip(const PromptIntroShowTip& event);
    void StartTip(const std::string& text);
    Routine RunTip();
    void EndTip();
    void ResumeIntro();

    // Things that fly: ResourceFlights.cpp.
    Ref<NFlyResIcon> coinFlyTemplate, gemFlyTemplate, itemFlyTemplate, beatyFlyTemplate, ticketFlyTemplate,
        halloweenCurrencyFlyTemplate, iconFlyTemplate, oneCoinFlyTemplate;
    struct FlightLook;
    FlightLook LookOf(ItemType type, const std::string& typeParam, bool isOne) const;
    void FlyResource(const FlyUserResourceAnim& event);
    Routine RunFlight(FlyUserResourceAnim event, FlightLook look, Ref<NFlyResIcon> icon,
                      Ref<NUserResourceTarget> target);
    void PlayResourceDecrease(const PlayUserResourceDecraseAnim& event);
    void FlyEffect(const FlyEffectAnim& event);
    Routine RunFlyEffect(FlyEffectAnim event, Vector3 to);

    // Covers of the screen: ScreenFades.cpp.
    std::vector<ScreenFadeConfig> screenFadeCfgs;
    int screenFades = 0;
    void CoverScreen(const ScreenFade& event);
    Routine RunScreenFade(ScreenFade event, ScreenFadeConfig config, Ref<NComponentBase> screen);
    SceneObject& MakeFadeScreen(const ScreenFade& event, const ScreenFadeConfig& config);
    void CountScreenFades(int change);
};
