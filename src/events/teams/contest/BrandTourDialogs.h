#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/teams/contest/NBrandTourLogic.h"

class RewardRow;
class Text;

// Announces a tour or a match: to the members of a team, and to those who need one first.
class NBrandTournamentBeginDialog : public EventPart<NBrandTourLogic, NBaseEventStartDialog> {
    DESCRIBED(NBrandTournamentBeginDialog, NBaseEventStartDialog)

private:
    Ref<Text> title, desc, btnDesc;

    void OnStart() override;
    void OnClickGo();
};

// What a tour or a match is about, under its own name.
class NBrandTourHelpDialog : public EventPart<NBrandTourLogic, NGameDialogBase> {
    DESCRIBED(NBrandTourHelpDialog, NGameDialogBase)

private:
    Ref<Text> TitleLabel;

    void OnStart() override;
};

// The place of the player's team in a tour that is over, and his share of its prize.
class NMainBrandTourRewardDialog : public EventPart<NBrandTourLogic, NGameDialogBase> {
    DESCRIBED(NMainBrandTourRewardDialog, NGameDialogBase)

public:
    void Init(int rank);  // from 0 on

private:
    Ref<Text> desc, btnLabel;
    Ref<Text> condition;  // why he has no share, though his team has won
    Ref<RewardRow> rewards;
};
