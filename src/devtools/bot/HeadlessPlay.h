#pragma once

#include "match3/rules/NEraseFlow.h"

// One page of a level, played without pictures and without waiting: bots and rule tests derive from it, drive the
// timeline in a loop and answer each request for a move. Sub-areas follow each other at once, and the play is won as
// soon as its goals are met; the bonus phase is left out.
class HeadlessPlay : protected IEraseFlowListener {
public:
    // The settings may be null. `data` is shared with the play, which changes nothing in it.
    explicit HeadlessPlay(std::shared_ptr<const NEraseMapData> data,
                          std::shared_ptr<NEraseMapExtraData> extraData = nullptr,
                          std::vector<ReplaceBooster> boosters = {}, int level = 0);  // whose rewards count

    // Makes the next play one that repeats. Neighbouring seeds of the board's random source give nearly the same
    // draws, so the plays are spread over it.
    static void Seed(int playNumber);

    const NEraseMap& eraseMap() const { return board; }
    const NEraseRuntimeData& runtimeData() const { return runtime; }

protected:
    static constexpr int maxTicks = 1'000'000;  // longer than any play: something goes on for ever

    void EraseEnd(bool success) override;
    void WaitForEnterBonusMode() override { EraseEnd(true); }
    void WaitForInput() override { isWaitingForInput = true; }
    void AreaClear(bool /*doClear*/) override { flow.NextArea(); }

    ErasePlay play;
    NEraseMap board;
    NEraseRuntimeData runtime;
    NPredefinedAnim nothing;  // the catalogue in its empty mode
    NEraseFlow flow;
    bool isWaitingForInput = false, isEnded = false, isSuccess = false;
};
