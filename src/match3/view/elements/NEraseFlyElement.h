#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Component.h"
#include "match3/model/Vocabulary.h"

// A picture in the air above its shadow. It lies on the effect "fx_fly_target". The recipes move the effect; this shows
// what flies, lifts it and sways it. Each flight begins with one of SetElement and SetTowel.
class NEraseFlyElement : public Component {
    DESCRIBED(NEraseFlyElement, Component)

public:
    static int staticOrder;  // a later flight lies above an earlier one; from 0 on each new board

    void SetElement(NElementName name);
    void SetElement(Ref<Sprite> sprite);
    void SetTowel(int color);  // begins among the pieces, each colour in its place, and rises above the screen
    void SetSortingOrder(SortingLayer layer, int order);

    // Up and down again within seconds, in board units.
    void TargetFlyUpWithDuration(float duration, float height, bool rotate);  // to the screen around the board
    void FlyUpWithDuration(float duration, float height, float hScale);       // thrown; `hScale` of it is seen

private:
    void InitRoot();
    void Lift(float height, float nearer, float smaller);

    Ref<SceneObject> mainRoot, shadowRoot;
    Ref<SpriteRenderer> mainIcon, shadowIcon;
};
