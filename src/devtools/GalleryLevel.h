#pragma once

#include "match3/levels/BoardEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/IEraseGameUI.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class InputField;
class Text;

// A page of the gallery that plays any page of a level: its file is named in the field below. It has a plain panel, and
// just as much of a controller as judging the board takes.
class GalleryLevel : public NGameDialogBase,
                     public IEraseController,
                     public IEraseFlowListener,
                     public IEraseGameUI {
    DESCRIBED(GalleryLevel, NGameDialogBase)

public:
    void Play(const std::string& levelFile);
    const NEraseMapExtraData& extraMapData() const override { return *running->extraData; }

private:
    // What is made anew for each play. The board shows what lies in the play, so it goes first.
    struct Running {
        explicit Running(std::shared_ptr<const NEraseMapData> page);
        ~Running();

        std::shared_ptr<NEraseMapExtraData> extraData;
        ErasePlay play;
        NEraseMap map;
        NEraseRuntimeData runtime;
        Ref<NEraseMapBoard> board;
        std::unique_ptr<NEraseFlow> flow;
        bool isPlaying = false, hasMoved = false;
    };
    struct Goal {
        NLvTarget target;
        int shown;
        Ref<SceneObject> row;
    };
    using Booster = bool (NEraseFlow::*)(NCoordinate);

    void OnStart() override;
    void OnFixedUpdate() override;
    void OnDestroyed() override;
    void OnClose() override;
    void OnPlay();
    void OnNext() { Step(1); }
    void OnPrevious() { Step(-1); }
    void OnHammer() { Choose(&NEraseFlow::Spade, 0); }
    void OnCross() { Choose(&NEraseFlow::CrossErase, 1); }
    void OnBomb() { Choose(&NEraseFlow::BoomSet, 2); }
    void OnShuffle();
    void OnAuto();  // plays by itself

    void Start();
    void Stop();
    void Step(int by);
    void Choose(Booster chosen, size_t button);
    void OnAction(const EraseAction& action);
    void Drag(NCoordinate from, NDirection way);
    void Tap(NCoordinate co);
    void ShowGoals();
    void ShowGoal(NLvTarget target, int count);
    void ShowMoves();
    void Say(const char* words);

    void EraseEnd(bool success) override;
    void WaitForEnterBonusMode() override;
    void WaitForInput() override;
    void AreaClear(bool doClear) override;

    Goal* Find(NLvTarget target);
    Vector3 GetTargetPosition(NLvTarget target) override;
    bool IsTargetDisplayFinished(NLvTarget target) override;
    void PrepareTargetCollect(NLvTarget) override {}
    void PlayTargetCollect(NLvTarget target) override;
    Vector3 cacheLabelMovePostion() override;

    Ref<SceneObject> boardRect, goalRow;
    Ref<Text> moves, result;
    Ref<InputField> level;
    std::vector<Ref<Image>> plates;  // of the boosters

    std::unique_ptr<Running> running;
    std::vector<Goal> goals;
    Booster booster = nullptr;
    bool isAuto = false;
};
