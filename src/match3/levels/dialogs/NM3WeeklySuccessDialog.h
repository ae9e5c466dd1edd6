#pragma once

#include "match3/levels/dialogs/LevelSuccessDialog.h"

class Text;

// The first screen of a won stage of the weekly challenge. It counts the tickets that it brings: for what goes off on
// the board, and for each move that the player was quicker than expected.
class NM3WeeklySuccessDialog : public LevelSuccessDialog {
    DESCRIBED(NM3WeeklySuccessDialog, LevelSuccessDialog)

public:
    void Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) override;
    void Finish(std::function<void()> onClosed) override;

private:
    Ref<Text> tickets;
    Ref<SceneObject> ticketFly;  // copied for each flight
    Ref<Transform> ticketFlyTarget, ticketFlyFrom;
    Ref<SceneObject> collectCoinEffect;

    int bonus = 0;  // for which tickets have left
    int shown = 0;

    void OnStart() override;
    void FlyBonus(NCoordinate co);
    void FlyTicket(const Vector3& from, int count);
    Routine FlyMovesLeft();
};
