#pragma once

#include "core/bus/NLogicBase.h"
#include "events/shop/NOfferButton.h"

struct HalloweenExtraSalePackShowDialog : NGameEventBase<HalloweenExtraSalePackShowDialog> {};
struct RefreshHalloweenButton : NGameEventBase<RefreshHalloweenButton> {};

// One festival has a sale after its sale, for those who have bought the first one.
class NHalloweenExtraSalePackLogic : public NLogicBase {
    DESCRIBED(NHalloweenExtraSalePackLogic, NLogicBase)

public:
    static constexpr const char* festivalId = "halloween_2018";
    static constexpr int firstPack = 20001;
    static bool IsRunning();

private:
    void registerEvents() override;
    void ShowDialog();
};

// It comes eight hours after the first one was bought, at the latest two days before the end.
class NHalloWeenExtraSalePackButton : public NOfferButton {
    DESCRIBED(NHalloWeenExtraSalePackButton, NOfferButton)

private:
    void OnStart() override;
    void Refresh() override;
    static bool IsDue();
    void OnShowFestivalExtraSalePackDialog();
};
