#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/scene/Routine.h"

class Image;
class NEraseRuntimeData;
class Text;

// Words that leave by themselves.
class NBattlePassTip : public NComponentBase {
    DESCRIBED(NBattlePassTip, NComponentBase)

private:
    void OnEnabled() override;
};

// The points of the battle pass that the play can bring. They show when a page begins, and leave once the player has
// seen them; levels that are worth more, and the first one, tell it in words.
class BattlePassBadge : public NComponentBase {
    DESCRIBED(BattlePassBadge, NComponentBase)

public:
    void Init(const NEraseRuntimeData& play, bool isEditor);

private:
    Ref<Image> battlePassIcon;
    Ref<Text> battlePassLabel;
    Ref<SceneObject> battlePassTipRoot;
    Ref<Text> battlePassTipText;

    const NEraseRuntimeData* play = nullptr;
    RoutineHandle closeBattlePassIenumator;

    void OnStart() override;
    void TryShowBattlePassTips();
    bool ShowWords();
    void CloseBattleRoot(float delay);
};
