#pragma once

#include "match3/levels/dialogs/NM3StartBaseDialog.h"

// Opens before a main, master or elite level, and before one of the weekly challenge.
class NM3PregameDialog : public NM3StartBaseDialog {
    DESCRIBED(NM3PregameDialog, NM3StartBaseDialog)

public:
    // A task sends the player to play.
    void InitForDailyTask(int dailyTaskId) override;
    void InitFor8DayTask(int new8DayTaskId) override;

private:
    void OnStart() override;
    void OnEnergyOut() override;
    bool LetsTipsPop() const override { return !isStarting(); }
};
