#pragma once

#include "devtools/BoardPlay.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class InputField;
class Text;

// A page of the gallery to judge the board by. The field takes the file of a level ("level_12"), which is played, a
// kind of element ("STONE_L2") to tap and to hit, "all" of them, or an effect ("fx_erase_A"), which plays above the
// board at each "Go". 1 to 4 write on the cells where planes would fly, and 0 takes that away (PlaneInfo). A plain
// panel stands for the level's screen.
class GalleryLevel : public NGameDialogBase, public IEraseGameUI {
    DESCRIBED(GalleryLevel, NGameDialogBase)

public:
    void Play(const std::string& levelFile);

private:
    struct Goal {
        NLvTarget target;
        int shown;
        Ref<SceneObject> row;
    };

    void OnStart() override;
    void OnUpdate() override;
    void OnClose() override;
    void OnPlay();
    void OnNext() { Step(1); }
    void OnPrevious() { Step(-1); }
    void OnHammer() { Choose(&NEraseFlow::Spade); }
    void OnCross() { Choose(&NEraseFlow::CrossErase); }
    void OnBomb() { Choose(&NEraseFlow::BoomSet); }
    void OnShuffle();
    void OnAuto();

    void Stop();
    void Step(int by);
    void Choose(BoardPlay::Booster booster);
    void ShowGoals();
    void ShowGoal(NLvTarget target, int count);

    // What the board's animations ask.
    Goal* Find(NLvTarget target);
    Vector3 GetTargetPosition(NLvTarget target) override;
    bool IsTargetDisplayFinished(NLvTarget target) override;
    void PrepareTargetCollect(NLvTarget) override {}
    void PlayTargetCollect(NLvTarget target) override;
    Vector3 cacheLabelMovePostion() override;

    Ref<SceneObject> boardRect, goalRow;
    Ref<Text> moves, result;
    Ref<InputField> level;
    std::vector<Ref<Image>> plates;  // of the boosters: hammer, cross, bomb

    Ref<BoardPlay> play;
    std::vector<Goal> goals;
};
