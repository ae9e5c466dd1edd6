/*
 * Implements the questions and reports of a play with the live data of the running game. The class
 * has no fields, so what it answers depends on the game's managers and user data alone.
 */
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
    void TriggerBoosterUse(const std::string& booster, int count) override;
    void TriggerBoosterCombo(NElementGroup a, NElementGroup b) override;
    void TriggerEraseM3Ele(const std::string& color, int count) override;
    int EnergyMissileAddNum() override;
};
