#pragma once

#include "ui/PromptEvents.h"
#include "ui/counters/NUserResLabel.h"

// The energy on its heart, and beside it when the next point comes or how long it is still unlimited.
class NUserEnergyComp : public NUserResLabel {
    DESCRIBED(NUserEnergyComp, NUserResLabel)

public:
    ItemType GetItemType() const override { return ItemType::ENERGY; }

private:
    Ref<SceneObject> limitedHeartGo, unlimitedHeartGo, plus;
    Ref<SceneObject> fullEnergyBar;  // there is more than comes back by itself
    Ref<Text> energyCurValue, cdValue;
    bool isShowPlus = true;

    void OnStart() override;
    void Init() override;
    void OnEnergy();
    void OnImportantElements(const ShowOrHideImportantElementsMask& event);
    void UpdateUi();
    void OnClicked();
};

// Shows something only while the energy is unlimited, or only while it is not.
class NUnlimitedEnergyComp : public NComponentBase {
    DESCRIBED(NUnlimitedEnergyComp, NComponentBase)

private:
    Ref<SceneObject> target;
    bool activeWhenUnlimited = true;

    void OnStart() override;
};

// The two times of the energy, as all dialogs write them.
class NEnergyTimeFormatUtils {
public:
    static std::string Duration(long long seconds);  // 01 : 59 : 59, and for 100 hours or more 100 : 00
    static void UpdateUnlimitedRemainTime(Ref<Text> text);
    static void UpdateHeartCdTime(Ref<Text> text);  // until the next point: 29 : 59
};
