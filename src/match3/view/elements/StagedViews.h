#pragma once

#include "match3/view/elements/NEraseComplexElementView.h"

class NEraseHatElement;
class NEraseNumView;

// Obstacles that lose something with each hit. Their templates say where the parts lie; these classes know which of
// them are left.

// A box that only matches of its colour open. The picture is that of its colour and stage.
class NEraseColorBoxView : public NEraseComplexElementView {
    DESCRIBED(NEraseColorBoxView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;

private:
    Ref<SpriteRenderer> icon;
};

// A table with plates and bowls.
class NEraseDishView : public NEraseComplexElementView {
    DESCRIBED(NEraseDishView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void ActiveChild(int count);                        // so many are left
    Ref<SpriteRenderer> GetDishChild(int count) const;  // the one that leaves when so many stay

private:
    std::vector<Ref<SpriteRenderer>> child;         // eight; the first one leaves first
    Ref<SpriteRenderer> shadow1, shadow2, shadow3;  // of the last one, of the last two, and of more
};

// A cake with a slice for each colour that is still on it.
class NEraseRainbowCakeView : public NEraseComplexElementView {
    DESCRIBED(NEraseRainbowCakeView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void UpdateColor(bool fixTowelPosition);             // `fixTowelPosition`: those that are left close up
    Ref<SpriteRenderer> GetTowel(int eraseColor) const;  // the last slice of this colour, or the first place

private:
    void OnWake() override;

    std::vector<Ref<SpriteRenderer>> colorSprites;
    std::vector<Vector3> childPositions;
};

// An open cupboard: a cup falls out with each hit.
class NEraseCupboardView : public NEraseComplexElementView {
    DESCRIBED(NEraseCupboardView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    Ref<SpriteRenderer> TakeCup();  // any that is left; hidden now
    void Break(int cups);

private:
    std::vector<Ref<SpriteRenderer>> Cups, cupList;
};

// A machine whose lamps show how soon it blows bubbles.
class NEraseBubbleMachineView : public NEraseComplexElementView {
    DESCRIBED(NEraseBubbleMachineView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void ShowLevel(int level);

private:
    Ref<SceneObject> level1, level2;
};

// A jar that fills with pieces of its colour, and how many it still needs. The number lies above a cloud, too.
class NEraseEnergyBombView : public NEraseComplexElementView {
    DESCRIBED(NEraseEnergyBombView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void EnergyChanged();
    void RefreshNumShow(bool isCovered);

private:
    Ref<SpriteRenderer> icon;
    Ref<NEraseNumView> numView;
};

// A magician's hat: another star shines with each hit, until something comes out.
class NEraseHatView : public NEraseComplexElementView {
    DESCRIBED(NEraseHatView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void SetLevel(int level);
    void Close();

private:
    Ref<SceneObject> open, closed;
    std::vector<Ref<SceneObject>> levelObjs;
};

// A box of fireworks: two candles for each of its colours.
class NEraseCandleBoxView : public NEraseComplexElementView {
    DESCRIBED(NEraseCandleBoxView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    Ref<SpriteRenderer> TriggerOneCandle(NElementName name);  // the one that has gone off

private:
    Ref<SpriteRenderer> Next(NElementName name) const;
    std::vector<Ref<SpriteRenderer>> blue, yellow, red, green;
};

// A present beside a carton. It is packed into it when it is hit.
class NErasePackingBoxBorderView : public NEraseComplexElementView {
    DESCRIBED(NErasePackingBoxBorderView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void InitPackingBox();  // leans towards its carton
    Vector3 PlaceInWorld() const;

private:
    Ref<SpriteRenderer> render;
};

// A carton that fills with the presents around it, and the parcel that it becomes.
class NErasePackingBoxCenterView : public NEraseComplexElementView {
    DESCRIBED(NErasePackingBoxCenterView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void SyncBox();                     // shows what the element says
    Ref<SceneObject> GetChild() const;  // the place of the next present
    void AddBox() { ++_childCount; }    // one is on its way
    void ShowBox();                     // and here

private:
    Ref<SceneObject> unpackRoot, packRoot;
    std::vector<Ref<SceneObject>> unpackChilds;
    int _childCount = 0;
};
