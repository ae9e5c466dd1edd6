#pragma once

#include "events/framework/NEventButtonOTA.h"
#include "events/mini/challenge/ChallengeEvents.h"

// The weekly challenge's button on the main screen.
class NChallengeIcon : public NEventButtonOTA {
    DESCRIBED(NChallengeIcon, NEventButtonOTA)

    std::string ActivityTag() const override;
    std::string BundleName() const override;
    bool IsBundleReady() const override;
    bool ShouldShowButton() const override { return _state == NUserChallengeData::State::OPEN; }
    bool IsEventSettling() const override { return false; }
    void OnStart() override;
    void OnChallenge();

    NUserChallengeData::State _state = NUserChallengeData::State::CLOSE;
};
