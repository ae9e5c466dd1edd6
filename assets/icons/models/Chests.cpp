// Chests, presents and bags.
#include "icons/models/Chests.h"

#include "icons/models/Tools.h"

using namespace toys;

// Turns model names into icons: the table at the end pairs a name with a function that builds the
// parts. The chests that close and open go through one helper, which takes the opening as a part
// from 0 to 1. An unknown colour ends in an exception from BoardsOf, before a chest is built.
static constexpr float wide = 1.75f;  // how far a lid opens, in radians

static Stuff BoardsOf(const std::string& colour) {
    if (colour == "wood") return boards;
    if (colour == "blue") return boardsBlue;
    if (colour == "purple") return boardsPurple;
    if (colour == "green") return boardsGreen;
    if (colour == "red") return boardsRed;
    throw std::runtime_error("there are no " + colour + " chests");
}
static Thing Lifted(const std::string& colour, float part) {
    // Coins come as soon as the lid moves: step 1 of 3 opens it by about .58 radians and shows
    // them.
    return Chest{.stuff = BoardsOf(colour), .open = wide * part, .coins = part > 0}.Whole();
}
static Icon Closed(std::string colour) { return {{Lifted(colour, 0)}}; }
static Icon Open(std::string colour) { return {{Lifted(colour, 1)}}; }
// Closed in step 0, open in step 3; all of them fit over each other.
static Icon Opens(std::string colour, int step) {
    return {.parts = {Lifted(colour, static_cast<float>(step) / 3)}, .like = {Lifted(colour, 1)}};
}
static Icon WithGems(std::string colour, int count) {
    const V at[] = {{-.12f, .16f, .40f}, {.14f, .15f, .40f}, {-.24f, .04f, .42f}, {.24f, .04f, .42f}, {0, .04f, .52f}};
    const Stuff stuff = BoardsOf(colour);
    Icon icon{{Chest{.stuff = stuff, .open = wide}.Whole()}};
    // Takes places from the end of the list: count 2 uses at[3] and at[4], so count must be 0 to
    // 5.
    for (int i = 5 - count; i < 5; ++i) icon.parts.push_back(At(Gem(), at[i].x, at[i].y, at[i].z));
    // Goes last, to stand before the gems.
    icon.parts.push_back(Chest{.stuff = stuff}.Front());
    return icon;
}

static const Model models[] = {
    {"chest", Closed},
    {"chest_open", Open},
    {"chest_opens", Opens},
    {"chest_gems", WithGems},
    {"gift_box", [](Stuff wrapping, Stuff ribbon) { return Icon{{Gift(wrapping, ribbon)}}; }},
    {"shopping_bag", [] { return Icon{{ShoppingBag()}}; }},
    {"backpack", [] { return Icon{{Backpack()}}; }},
    {"toolbox", [] { return Icon{{Toolbox()}}; }},
    {"fruit_basket", [] { return Icon{{Basket()}}; }},
    {"piggy_bank", [] { return Icon{{PiggyBank()}}; }},
};
