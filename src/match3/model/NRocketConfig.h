#pragma once

#include "core/records/Serializer.h"
#include "engine/base/Enum.h"

// How much planes want to hit something: the lower the number, the more. What serves no goal has its own numbers.
// The data lies in assets/Match3/Prefabs, RocketTargetConfigV2.json for plain planes and RocketComboConfigV2.json
// for those that carry a blast.

// What a plane may hit, as far as it matters to its choice. Lv1 is one hit from the end.
ENUM(NRocketTargetConfigType, Invalid, Prior, CandleBoxLv1, PackingBoxLv1, PackingBoxLv1Ineffective, PackingBox,
     CandleBox, LampChainLv1, LampChain, Normal, Paw, Balloon, Diamond, Ball, Fruit, Tire, BreadMachine, Iceberg,
     BubbleMachine, BubbleMachineUseless, Coin, EnergyBomb, Collection, CollectionWithToybox, Stone, Statue, Bulb,
     Hanoi, RainbowCake, GiftBox, JamBag, JewelryBoxLv1, JewelryBoxLv2, JewelryBoxLv2WithoutLv1, ShellLv1,
     ShellLv2Exclusive, ShellLv2, ShellLv3, SpreadSandJar, Dish, CardBag, Phone, PhoneDisabled, Bush, Sculpture, Conch,
     Cupboard, Jar, Ruler, StrongBox, HatClose, HatLv3, Hat, HatExclusive, PurpleFlower, FlowerGroundWithoutFlower,
     FlowerGround, FishCan, Toybox, Gem, Cirrus, Jelly, Ice, Wood, Pudding, ColorBox, Bubble, SpiderNet, DecorationArea,
     Butter, Sand, Jam, JamSelf, SpreadSand, ButtonLv1, ButtonLv2, ButtonLv2WithoutLv1, Button, ButtonWithoutLv1,
     CollectionGen)

ENUM(NRocketComboConfigType, Invalid, Prior, CandleBox, PackingBox, LampChain, Normal, Paw, Diamond, Ball, Fruit, Tire,
     BreadMachine, Iceberg, BubbleMachine, Coin, EnergyBomb, Collection, Stone, Statue, Bulb, Hanoi, RainbowCake,
     GiftBox, JamBag, JewelryBox, ShellLv1, Shell, SpreadSandJar, Dish, CardBag, Phone, Bush, Sculpture, Conch,
     Cupboard, Jar, Ruler, StrongBox, Hat, PurpleFlower, FlowerGround, FishCan, ToyBox, Gem, Cirrus, Jelly, Ice,
     Pudding, Wood, ColorBox, Bubble, SpiderNet, DecorationArea, Butter, Sand, Jam, SpreadSand, Button, CollectionGen)

// For editors; "" where the name says it all.
std::string_view LabelOf(NRocketTargetConfigType type);

struct NRocketTargetConfigItem {
    RECORD(NRocketTargetConfigItem)
    using Type = NRocketTargetConfigType;

    std::string identifier;  // a member of Type
    int target = 10;         // it serves a goal
    int early = 30;          // it serves none, and many moves are left
    int late = 30;           // it serves none, and few moves are left
};

struct NRocketComboConfigItem {
    RECORD(NRocketComboConfigItem)
    using Type = NRocketComboConfigType;

    std::string identifier;
    int target = 10;
    int normal = 10;  // it serves no goal
};

// The items of one file, found by their type.
template <class Item>
class NRocketConfig {
public:
    // Items that name no type, or one that is there already, are logged and left out.
    void Sync(std::vector<Item> newItems);
    const Item* GetConfig(typename Item::Type type) const;  // null: the type is never wanted
    const std::vector<Item>& items() const { return all; }

private:
    std::vector<Item> all;
    std::vector<int> places;  // in the list, by type; -1: none
};

using NRocketTargetConfig = NRocketConfig<NRocketTargetConfigItem>;
using NRocketComboConfig = NRocketConfig<NRocketComboConfigItem>;
