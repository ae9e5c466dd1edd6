#pragma once

#include "events/framework/NBaseEventData.h"

// What the save keeps of the example event.
class NLemonadeData : public NBaseEventData {
    DESCRIBED(NLemonadeData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    // The record of a real event stands in USER_RECORDS, and its module reads it with InSave(&NUserData::SnackBarData).
    static Found<NLemonadeData> InSave();

    int Cups() const { return _cups; }
    void AddCup() { Store(_cups, _cups + 1); }
    int NewCups() const { return _cups - _seenCups; }  // since the player was last shown any
    void SeeCups() { Store(_seenCups, _cups); }

    void NewOpen(const EventDataArgs& args) override;

private:
    int _cups = 0;  // sold in this run
    int _seenCups = 0;
};
