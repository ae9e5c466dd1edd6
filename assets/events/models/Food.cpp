// Cakes for the village fair, and what the snack bar sells.
#include "icons/models/Food.h"

using namespace toys;

// Pairs names with icons of food; the shapes themselves come from shared builders, so nothing is
// modelled here. Each entry makes a list of one thing, except cream_cake, which sets the flames as
// a second thing with the birthday cake.
static const Model models[] = {
    {"cream_cake",
     [] {
         return Icon{{BirthdayCake(), Flames()}};
     }},
    {"cookie", [] { return Icon{{Biscuit()}}; }},
    {"doughnut", [] { return Icon{{Doughnut()}}; }},
    {"muffin", [] { return Icon{{Muffin()}}; }},
    {"pie", [] { return Icon{{Pie()}}; }},
    {"loaf", [] { return Icon{{Bread()}}; }},
    {"cheese", [] { return Icon{{Cheese()}}; }},
    {"egg", [] { return Icon{{Egg()}}; }},
    {"lettuce", [] { return Icon{{Lettuce()}}; }},
    {"tomato", [] { return Icon{{Tomato()}}; }},
    {"pancakes", [] { return Icon{{Pancakes()}}; }},
    {"pizza", [] { return Icon{{Pizza()}}; }},
    {"salad", [] { return Icon{{Salad()}}; }},
    {"sandwich", [] { return Icon{{Sandwich()}}; }},
    {"soup", [] { return Icon{{Soup()}}; }},
};
