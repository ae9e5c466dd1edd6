#pragma once

#include <string>

#include "match3/model/Vocabulary.h"

// The questions that a play asks of the rest of the game, and what it reports to it. The game answers them in
// match3/levels; a play without the game, as tools and tests run it, gets the answers that stand here.
class Outside {
public:
    virtual ~Outside() = default;

    // The player.
    virtual int GetLevel() { return 1; }
    virtual int GetFinishedLevel() { return 0; }
    virtual int GetDataCreationTime() { return 0; }
    virtual void NotifyDataChange() {}
    virtual void CostBooster(const std::string& /*booster*/, int /*count*/) {}  // for achievements

    // Events.
    virtual std::string FestivalArtResId() { return {}; }  // the festival whose art applies, or ""
    virtual int EliteBasicCoin() { return 0; }             // of the running elite tournament's level
    virtual void TriggerBoosterUse(const std::string& /*booster*/, int /*count*/) {}
    virtual void TriggerBoosterCombo(NElementGroup, NElementGroup) {}
    virtual void TriggerEraseM3Ele(const std::string& /*color*/, int /*count*/) {}

    // The tutorial.
    virtual bool IsIntroRunning() { return false; }  // an introduction of the level: matches wait until all rests

    // The battle pass.
    virtual int EnergyMissileAddNum() { return 0; }  // energy planes that a bought pass adds

    // Who answers.
    static Outside& Instance();
    static void SetInstance(Outside* game);  // null: the answers above
};
