#pragma once

#include <functional>

#include "core/bus/NComponentBase.h"
#include "events/rewards/chests/NChestUtils.h"

class FadingGroup;
class Image;
class Text;

// One of the cells around the dice board. Those of a group are grey until the player has been there.
class NMonopolyBoardCell : public NComponentBase {
    DESCRIBED(NMonopolyBoardCell, NComponentBase)

public:
    void Init(int pos);
    void SetGrey(bool isGrey);

private:
    Ref<Image> icon;
    Ref<Text> num;
};

// The card of a random cell.
class NMonopolyCard : public NComponentBase {
    DESCRIBED(NMonopolyCard, NComponentBase)

public:
    void Init(const NChestUtils::Rewards& rewards);  // without any the player may roll again
    void Show(bool isShown);

private:
    Ref<Image> icon;
    Ref<Text> label, num;
};

// A chest on the bar of laps.
class NMonopolyLapChestItem : public NComponentBase {
    DESCRIBED(NMonopolyLapChestItem, NComponentBase)

public:
    void Init(int chestIndex, int lap, std::function<void(int)> onClick);

private:
    Ref<Image> picture;
    int _cfgId = 0;
    std::function<void(int)> onClick;

    void OnClick();
};

// The board: its cells, the pond with its gems, the die, and the plane that flies from cell to cell.
class NMonopolyNode : public NComponentBase {
    DESCRIBED(NMonopolyNode, NComponentBase)

public:
    std::vector<Ref<NMonopolyBoardCell>> cells;
    Ref<SceneObject> planeRoot;
    Ref<NMonopolyCard> randomEventCard;

    void Init(int pos, int gems);
    void SetPlane(int pos);  // on that cell, seen from the side to which it flies there
    void ShowLeftMove(int steps);
    void ShowPool(int gems);
    void ShowDie(int points);     // at rest; 0: it is away
    Routine RollDie(int points);  // it tumbles and comes to rest

private:
    Ref<Image> plane, die, gemsInPool;
    Ref<Text> poolGemLabel, moveNum;
    Ref<FadingGroup> diceRoot, moveNumRoot;
};
