#pragma once

#include "match3/model/TestBoard.h"
#include "match3/rules/NEraseFlow.h"

// What every play of the rules needs of the tables.
void LoadRuleTables();

std::vector<std::pair<NCoordinate, NCoordinate>> LegalSwaps(NEraseMap& map);

// One page that plays without pictures. It answers the flow as a level would, at once. Further pages are like the
// first.
struct TestPlay : IEraseFlowListener {
    explicit TestPlay(const NEraseMapData& data, std::shared_ptr<NEraseMapExtraData> extraData = nullptr,
                      int pages = 1);
    // A page that nobody wins.
    explicit TestPlay(std::initializer_list<std::string_view> rows) : TestPlay(WithGoal(DrawPage(rows))) {}

    std::shared_ptr<const NEraseMapData> page;
    std::shared_ptr<NEraseMapExtraData> extraData;
    ErasePlay play;
    NEraseMap map;
    NEraseRuntimeData runtime;
    NPredefinedAnim catalogue;
    NEraseFlow flow;

    void Start(bool hasBonusMode = true) { flow.Start(map, hasBonusMode); }
    void Tick(int count = 1) {
        for (int i = 0; i < count; ++i) flow.timeline.Tick();
    }
    // Until it waits for a move or has ended. The number of ticks, or -1 when that takes too long.
    int Settle(int maxTicks = 20000);
    bool Swap(NCoordinate from, NCoordinate to) { return flow.Swap(from, to) && Settle() >= 0; }
    NEraseElement* At(int x, int y, NElementLayer layer = NElementLayer::OBJECT) {
        return map.GetElement({x, y}, layer);
    }
    std::string Objects() const { return DrawObjects(map); }

    // What the flow has reported.
    int ended = -1;  // 1: won, 0: lost
    int waits = 0, areasCleared = 0, bonusCalls = 0;
    bool entersBonusAtOnce = true;

private:
    static NEraseMapData WithGoal(NEraseMapData data) {
        data.targets = {{NLvTarget::NORMAL_A, 999}};
        return data;
    }
    void EraseEnd(bool success) override { ended = success; }
    void WaitForEnterBonusMode() override;
    void WaitForInput() override { ++waits; }
    void AreaClear(bool doClear) override;
};
