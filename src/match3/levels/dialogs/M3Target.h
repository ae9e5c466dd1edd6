#pragma once

#include "core/bus/NComponentBase.h"
#include "match3/model/Vocabulary.h"

class Image;
class Text;

// One goal on the screen: its picture, how much of it there is to do, and a tick. All dialogs of a level and the panel
// beside its board have some, from the piece "Goal"; slots without a goal are hidden.
class M3Target : public NComponentBase {
    DESCRIBED(M3Target, NComponentBase)

public:
    // `specials`: the two whose swap is the goal SPECIAL_SWAP. A kind without a picture keeps the last one.
    void Show(NLvTarget target, const std::vector<NLvTarget>& specials);
    void SetNumber(int value);  // in place of a tick
    void SetReached();          // the tick in place of the number
    void SetMissed();           // or a cross
    void ClearNumber();
    void Hide();

    int displayNum = 0;  // what is shown, which follows the rules later: when the pieces have arrived
    int onTheWay = 0;    // pieces
    Ref<Image> icon;
    Ref<Text> num;

private:
    Ref<SceneObject> iconTemplateRoot;  // a swap is drawn below it
    Ref<SceneObject> reach, unReach;
};
