#pragma once

#include "engine/base/Listeners.h"
#include "match3/levels/BoardEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/IEraseGameUI.h"

// For a board without a level's screen around it.
struct EmptyScreen : Object, IEraseGameUI {
    Vector3 GetTargetPosition(NLvTarget) override { return {-500, 200}; }
    bool IsTargetDisplayFinished(NLvTarget target) override { return target == NLvTarget::NULL_; }
    void PrepareTargetCollect(NLvTarget) override {}
    void PlayTargetCollect(NLvTarget) override {}
};

// One page of a level on the screen, played by touches or by itself: just as much of a level as it takes to look at its
// board. The gallery shows it, and tests and measurements run it.
class BoardPlay : public NComponentBase, public IEraseController, public IEraseFlowListener {
    DESCRIBED(BoardPlay, NComponentBase)

public:
    void Start(std::shared_ptr<const NEraseMapData> page, const RectTransform& place, IEraseGameUI& ui);

    NEraseRuntimeData& runtime() const { return running->runtime; }
    NEraseMap& map() const { return running->map; }
    NEraseFlow& flow() const { return *running->flow; }
    NEraseMapBoard& board() const { return *running->board; }
    const NEraseMapExtraData& extraMapData() const override { return *running->extraData; }

    bool IsPlaying() const { return isPlaying; }
    Listeners<bool> Ended;  // whether it was won

    // The next tap on a cell uses it.
    using Booster = bool (NEraseFlow::*)(NCoordinate);
    Booster booster = nullptr;
    void SetAuto(bool playsItself);  // makes one move after the other
    bool IsAuto() const { return isAuto; }

private:
    struct Running {
        explicit Running(std::shared_ptr<const NEraseMapData> page);

        std::shared_ptr<NEraseMapExtraData> extraData;
        ErasePlay play;
        NEraseMap map;
        NEraseRuntimeData runtime;
        Ref<NEraseMapBoard> board;
        std::unique_ptr<NEraseFlow> flow;
    };

    void OnFixedUpdate() override;
    void OnDestroyed() override;
    void OnAction(const EraseAction& action);
    void Drag(NCoordinate from, NDirection way);
    void Tap(NCoordinate co);

    void EraseEnd(bool success) override;
    void WaitForEnterBonusMode() override;
    void WaitForInput() override;
    void AreaClear(bool doClear) override;

    std::unique_ptr<Running> running;  // ends with the memory of the views, which show what lies in it
    bool isPlaying = false, hasMoved = false, isAuto = false;
};
