// What players own and win, alone and in heaps.
#include "icons/models/Items.h"

#include "icons/models/Food.h"
#include "icons/models/Tools.h"

using namespace toys;

// A heap, the nearest last.
static Icon Coins(int count) {
    const V at[] = {
        {.30f, .26f, .52f}, {-.34f, .20f, .55f}, {.36f, -.12f, .60f}, {-.30f, -.20f, .66f}, {.10f, -.30f, .70f}};
    Icon icon;
    for (int i = 5 - count; i < 5; ++i) icon.parts.push_back(At(Coin(), at[i].x, at[i].y, at[i].z));
    return icon;
}
static Icon Gems(int count) {
    const V at[] = {{0, .34f, .50f},     {.34f, .14f, .58f},   {-.36f, .12f, .60f},
                    {.30f, -.22f, .62f}, {-.28f, -.26f, .66f}, {.02f, -.02f, .80f}};
    Icon icon;
    for (int i = 6 - count; i < 6; ++i) icon.parts.push_back(At(Gem(), at[i].x, at[i].y, at[i].z));
    return icon;
}
static Icon CoinSack() {
    return {{Sack(), At(Coin(), 0, -.11f, .42f), At(Coin(), -.30f, -.30f, .42f), At(Coin(), .30f, -.30f, .42f)}};
}

static const Model models[] = {
    {"coin", [] { return Icon{{Coin()}}; }},
    {"coins", Coins},
    {"coin_sack", CoinSack},
    {"pet_coin", [] { return Icon{{Coin(toffeeRim, toffeeFace, Coinage::Paw)}}; }},
    {"brilliant", [] { return Icon{{Gem()}}; }},
    {"brilliants", Gems},
    {"infinity", [] { return Icon{{Infinity()}}; }},
    {"ticket", [] { return Icon{{Ticket()}}; }},
    {"blossom", [] { return Icon{{Blossom()}}; }},
    {"daisy", [] { return Icon{{Blossom(white, gold, 10)}}; }},
    {"slice", [] { return Icon{{CakePiece()}}; }},
    {"drop", [] { return Icon{{Drop()}}; }},
    {"dice", [] { return Icon{{Dice()}}; }},
    {"palette",
     [] {
         return Icon{{Palette(), At(PaintBrush(), .12f, .02f, .9f)}};
     }},
    {"pencil", [] { return Icon{{Pencil()}}; }},
    {"camp_lantern", [] { return Icon{{Lantern()}}; }},
    {"snowflake", [] { return Icon{{Snowflake()}}; }},
    {"pumpkin", [] { return Icon{{Pumpkin()}}; }},
    {"no_ads",
     [] {
         return Icon{{Television(), At(Forbidden(), .18f, -.18f, .62f)}};
     }},
};
