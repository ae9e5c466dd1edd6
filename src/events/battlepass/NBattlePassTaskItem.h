#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/base/Math.h"
#include "engine/scene/Routine.h"
#include "tables/BattlePassTables.h"

class Image;
class NCountdownLabel;
class Slider;
class Text;

// A card on the page of tasks: a quest, or the wait for one.
class NBattlePassTaskItem : public NComponentBase {
    DESCRIBED(NBattlePassTaskItem, NComponentBase)

public:
    void Show(int questId, int progress);
    void ShowWait(bool isTimed);
    void ShowProgress(int progress);
    int questId() const { return quest ? +quest->Id : 0; }  // 0: it waits
    bool isTimed() const { return timed; }

    void Appear();
    void MoveTo(Vector2 place);
    Routine Finish();  // it gets its tick, its stars fly off, and it goes
    Routine Leave();

private:
    TableRow<NTableBattlePassQuest> quest;
    bool timed = false;

    Ref<SceneObject> task, wait, timeGroup, goFinish, btnBuy;
    Ref<Image> ground, singleIcon, firstIcon, secondIcon;
    Ref<Text> txtDesc, txtProgress, txtScore, txtBuy;
    Ref<Slider> imgProg;
    Ref<NCountdownLabel> txtCountDown, txtWait;
    Ref<SceneObject> flyEffect;  // from here its stars fly

    void ShowTarget();
    void OnClickBuy();
};
