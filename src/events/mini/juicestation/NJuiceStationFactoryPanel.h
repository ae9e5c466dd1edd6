#pragma once

#include "events/mini/juicestation/NMainJuiceStationDialog.h"

class Image;
class NCountdownLabel;
class SkeletonImage;
class Text;

// A juicer: the fruit in stock, and how much the shown orders still take.
class NJuiceStationFactoryJuicer : public NJuiceStationComponent {
    DESCRIBED(NJuiceStationFactoryJuicer, NJuiceStationComponent)

public:
    void Refresh(bool needAnimation);
    bool StartJuicerAnimation();  // false: it has given nothing

private:
    std::string JuicerName;  // "red", "blue" or "green"
    Ref<Image> StockPill;
    Ref<Text> RequireNum, TotalNum;
    Ref<SceneObject> Done;  // no order takes any
    int oldTotalNum = 0;    // before the make that is being shown

    std::string Filled(const char* empty, const char* few, const char* many) const;
};

// The juicers, whoever works them, and what to do.
class NJuiceStationFactoryPanel : public NJuiceStationComponent {
    DESCRIBED(NJuiceStationFactoryPanel, NJuiceStationComponent)

public:
    void Init(Ref<NMainJuiceStationDialog> root) override;
    void Refresh(bool needAnimation);
    void StartJuicerAnimation();

private:
    Ref<NCountdownLabel> CountdownText;
    Ref<Text> JuicePromptTip;
    Ref<SkeletonImage> StoryRole;
    std::vector<Ref<NJuiceStationFactoryJuicer>> JuicerList;
};
