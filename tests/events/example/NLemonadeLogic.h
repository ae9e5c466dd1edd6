#pragma once

#include "events/example/NLemonadeData.h"
#include "events/framework/NBaseEventLogic.h"
#include "home/main/PopTypes.h"
#include "runtime/NGameRuntime.h"

// The example of a timed event: each level won sells a cup of lemonade, and each cup brings coins when the stand
// closes.
class NLemonadeLogic : public NBaseEventLogic<NLemonadeData> {
    DESCRIBED(NLemonadeLogic, NBaseEventLogic<NLemonadeData>)

public:
    static constexpr const char* TAG = "lemonade";  // TYPE in the event table
    static constexpr int coinsForCup = 10;
    static constexpr PopEvent popEvent = PopEvent::unimplement;  // a real event has its own, with rows in pop_dialog

    std::string ActivityTag() const override { return TAG; }
    Found<NLemonadeData> EventData() const override { return &data; }

private:
    mutable NLemonadeData data{*NGameRuntime::UserData()};

    void Init() override;
    bool Close() override;
};
