#pragma once

#include "events/framework/NEventButtonOTA.h"
#include "events/mini/challenge/NChallengeHelper.h"

// The weekly challenge's button on the main screen.
class NChallengeIcon : public NEventButtonOTA {
    DESCRIBED(NChallengeIcon, NEventButtonOTA)

    std::string ActivityTag() const override;
    std::string BundleName() const override;
    bool IsBundleReady() const override;
    void OnStart() override;
    void OnChallenge();
};
