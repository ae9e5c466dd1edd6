/*
 * Looks up how much planes want to hit each kind of target, from lists of items that name their
 * type as text. The two records are described first, so that their fields can be read by name.
 * Sync then takes over a whole list and notes the position of each type, and GetConfig answers
 * from those positions without searching. LabelOf stands apart and only supplies texts.
 */
#include "match3/model/NRocketConfig.h"

#include "engine/base/Log.h"

DESCRIBE(NRocketTargetConfigItem) {
    SERVER_FIELD(identifier);
    SERVER_FIELD(target);
    SERVER_FIELD(early);
    SERVER_FIELD(late);
}

DESCRIBE(NRocketComboConfigItem) {
    SERVER_FIELD(identifier);
    SERVER_FIELD(target);
    SERVER_FIELD(normal);
}

// Types without a case give an empty text, so a new type works without a label: PackingBoxLv1 has
// one, plain PackingBox gives "".
std::string_view LabelOf(NRocketTargetConfigType type) {
    using Type = NRocketTargetConfigType;
    switch (type) {
        case Type::Prior:
            return "Marked in the level";
        case Type::CandleBoxLv1:
            return "Candle box, last candle";
        case Type::PackingBoxLv1:
            return "Packing box, last hit, its lines reach a goal";
        case Type::PackingBoxLv1Ineffective:
            return "Packing box, last hit, its lines reach no goal";
        case Type::LampChainLv1:
            return "Lamp chain, last lamp";
        case Type::BubbleMachineUseless:
            return "Bubble machine, enough bubbles on the board";
        case Type::CollectionWithToybox:
            return "Collection item while a toy box is there";
        case Type::JewelryBoxLv1:
            return "Jewelry box, last hit";
        case Type::JewelryBoxLv2WithoutLv1:
            return "Jewelry box, two hits, none closer to the end";
        case Type::ShellLv1:
            return "Shell that waits for the others";
        case Type::ShellLv2Exclusive:
            return "Shell, last hit of all shells";
        case Type::ShellLv2:
            return "Shell, last hit";
        case Type::ShellLv3:
            return "Shell, two hits";
        case Type::PhoneDisabled:
            return "Phone that is not lit";
        case Type::HatClose:
            return "Closed hat";
        case Type::HatLv3:
            return "Hat, last hit";
        case Type::HatExclusive:
            return "Hat, none is closer to its end";
        case Type::FlowerGroundWithoutFlower:
            return "Flower ground, no flower on the board";
        case Type::Jam:
            return "Cell that gets jam";
        case Type::JamSelf:
            return "Covered jam";
        case Type::ButtonLv1:
            return "Button chain, last hit";
        case Type::ButtonLv2WithoutLv1:
            return "Button chain, two hits, none closer to the end";
        case Type::ButtonWithoutLv1:
            return "Button chain, none closer to the end";
        default:
            return {};
    }
}

// The first item of a type wins. With Ice, Wood, Ice the places become 0 for Ice and 1 for Wood;
// the third item is logged and GetConfig never returns it, though items() still lists it.
template <class Item>
void NRocketConfig<Item>::Sync(std::vector<Item> newItems) {
    // Replaces the whole list, so pointers that GetConfig gave out before are no longer valid.
    all = std::move(newItems);
    // One place for each member of the type, all reset, so that no type keeps a position in the
    // old list.
    places.assign(TextsOf<typename Item::Type>().members.size(), -1);
    for (size_t i = 0; i < all.size(); ++i) {
        typename Item::Type type;
        // The parse has to come first: `type` has no value until it succeeds.
        if (ParseExact(all[i].identifier, type) && places[static_cast<int>(type)] < 0)
            places[static_cast<int>(type)] = static_cast<int>(i);
        else
            LogError("{0}: \"{1}\" is no type, or is there twice", Item::StaticClass().name, all[i].identifier);
    }
}

// The result points into the list and holds until the next Sync. Before the first Sync there are
// no places, so every type gives null.
template <class Item>
const Item* NRocketConfig<Item>::GetConfig(typename Item::Type type) const {
    const auto index = static_cast<size_t>(type);
    // A negative type becomes a huge index after the cast, so the one comparison covers both ends.
    return index < places.size() && places[index] >= 0 ? &all[places[index]] : nullptr;
}

// The member templates are defined in this source file, so each item type in use needs its line
// here, or other files fail to link.
template class NRocketConfig<NRocketTargetConfigItem>;
template class NRocketConfig<NRocketComboConfigItem>;
