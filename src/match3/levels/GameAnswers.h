#pragma once

#include "match3/Outside.h"

// What the running game answers to a play.
class GameAnswers : public Outside {
public:
    int GetLevel() override;
    int GetFinishedLevel() override;
    int GetDataCreationTime() override;
    void NotifyDataChange() override;
    void CostBooster(const std::string& booster, int count) override;
    std::string FestivalArtResId() override;
    int EliteBasicCoin() override;
    bool IsIntroRunning() override;
    int EnergyMissileAddNum() override;
};
