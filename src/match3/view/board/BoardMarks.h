#pragma once

#include <map>
#include <optional>
#include <span>

#include "engine/animation/Tween.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/model/NCoordinate.h"
#include "match3/view/elements/NEraseBaseView.h"

// What lies on the ground of a page and is no element.

class NEraseMapBase;

// Where collected pieces leave the board.
class NEraseCollectorPointView : public NEraseBaseView {
    DESCRIBED(NEraseCollectorPointView, NEraseBaseView)

public:
    void Init(NCoordinate co) { _coordinate = co; }

private:
    void OnStart() override;
    NCoordinate _coordinate;
};

// An end of a worm hole.
class NEraseWormHoleView : public NEraseBaseView {
    DESCRIBED(NEraseWormHoleView, NEraseBaseView)

public:
    void PlayEffect();  // something passes

private:
    void OnWake() override;

    Ref<SceneObject> effectOnce;
    Ref<SpriteRenderer> main;
    std::array<Ref<SceneObject>, 5> effectCache;  // used in turn
    size_t current = 0;
};

// A generator that drops specials: pictures of what it drops.
class NEraseSpecialCreatorView : public Component {
    DESCRIBED(NEraseSpecialCreatorView, Component)

public:
    void Init(std::span<const NElementName> eles, NDirection direction);
    void PlayDrop();  // the clip "SpecialCreator_anima"

private:
    std::vector<Ref<SpriteRenderer>> items1, items2, items3;  // for one, two and three kinds
    std::map<const SpriteRenderer*, Vector3> _initScale;
};

// The way that pieces fall in a cell of the level editor.
class NEraseDropDirectionViewEditor : public Component {
    DESCRIBED(NEraseDropDirectionViewEditor, Component)

public:
    void Init(NDirection direction);

private:
    std::vector<Ref<SceneObject>> directions;  // arrows up, down, left and right
};

// Lights up the ground of a cell. It lies on the effect "fx_cell_flash".
class NEraseCellFlash : public NEraseBaseView {
    DESCRIBED(NEraseCellFlash, NEraseBaseView)

public:
    void Flash();
    void Hint(float duration);  // once, softly

private:
    void OnWake() override;
    void Show(Tween tween);

    float flashTime = 0.5f, alphaStart = 1;
    Ref<SpriteRenderer> _spRender;
    std::optional<Tween> running;
};

// A number of up to two digits, in pictures. 10 is one picture.
class NEraseNumView : public Component {
    DESCRIBED(NEraseNumView, Component)

public:
    void SetNum(int num);  // 0 for what is less
    void SetSortingOrder(int order);

private:
    Ref<SpriteRenderer> tenDigit, unitDigit;
};

// Where walls of bamboo meet: the lower left corner of a cell.
class NEraseBambooView : public NEraseBaseView {
    DESCRIBED(NEraseBambooView, NEraseBaseView)

public:
    // None where no wall ends.
    static Ref<NEraseBambooView> Create(NCoordinate co, const NEraseMapBase& map, SceneObject& parent);

private:
    Ref<SpriteRenderer> spriteRender;
    std::vector<Ref<Sprite>> walls;  // from 1 on: 1 a wall above, 2 below, 4 to the left, 8 to the right
};
