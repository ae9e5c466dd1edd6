#pragma once

#include "match3/model/NEraseMapData.h"
#include "match3/view/elements/NEraseComplexElementView.h"

class NEraseRopeElement;
class ParticleSystem;

// Obstacles that go on in the next cell. Each draws its links to the right and upwards; those to the left and downwards
// belong to its neighbours.

// A rope and its heads.
class NEraseRopeView : public NEraseComplexElementView {
    DESCRIBED(NEraseRopeView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void UpdateRopeView();  // a neighbour may be gone
    float DoErase();        // the head is off, or a rope; seconds until the last thread has fallen
    void PlayClick();

private:
    void ShowLinks(bool isInit);
    static bool IsConnect(const NEraseRopeElement& rope, const NEraseRopeElement* neighbour);
    Ref<SceneObject> rightGo, topGo;
    Ref<SpriteRenderer> main, head;
    Ref<ParticleSystem> rightFx, topFx;  // threads of a link that tears
};

// Buttons on threads.
class NEraseButtonChainView : public NEraseComplexElementView {
    DESCRIBED(NEraseButtonChainView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;

private:
    Ref<SceneObject> HConnection, VConnection;
    Ref<SpriteRenderer> icon;
};

// Lamps on wires. A lamp that was hit stays lit until all of its chain are.
class NEraseLampChainView : public NEraseButtonChainView {
    DESCRIBED(NEraseLampChainView, NEraseButtonChainView)

public:
    void InitElement(NEraseElement& element) override;
    void InitForEditor(NEraseElement& element);  // with its base
    void CloseLamp();

private:
    Ref<SceneObject> Lamp, lampBase;  // dark and lit
};

// A ruler over several cells, drawn by its head. Each hit pushes it in by a cell.
class NEraseRulerHeadView : public NEraseComplexElementView {
    DESCRIBED(NEraseRulerHeadView, NEraseComplexElementView)

public:
    void SetRuler(const NEraseMapData::Ruler& ruler);  // shows it as it is now
    void PositionAnimation(int bodies);                // slides in until so many cells are left beside the head

private:
    void Stretch(float length);

    Ref<SceneObject> _rotationRoot, _animationNode;  // all of it, and its far end
    Ref<SpriteRenderer> _body;
};
