// Small signs for houses and for kinds of furniture.
#include "icons/models/Furnishings.h"
#include "icons/models/Houses.h"
#include "icons/models/Tools.h"
#include "icons/models/Weather.h"

using namespace toys;

// Pairs the name of each small sign with a function that builds its Icon from a single model. The
// lambdas capture nothing and run only when called, so the table itself builds no shapes. Names
// and models needn't be alike: `log_house` shows the Lodge and `planks` the Floor. A new sign is
// one more pair with a name not yet taken.
static const Model models[] = {
    {"cottage", [] { return Icon{{Cottage()}}; }},      {"villa", [] { return Icon{{Villa()}}; }},
    {"pet_house", [] { return Icon{{PetHouse()}}; }},   {"log_house", [] { return Icon{{Lodge()}}; }},
    {"red_barn", [] { return Icon{{Barn()}}; }},        {"crane", [] { return Icon{{Crane()}}; }},
    {"armchair", [] { return Icon{{Armchair()}}; }},    {"sign_bed", [] { return Icon{{Bed()}}; }},
    {"sign_table", [] { return Icon{{Table()}}; }},     {"sign_drawers", [] { return Icon{{Drawers()}}; }},
    {"table_lamp", [] { return Icon{{TableLamp()}}; }}, {"roller", [] { return Icon{{Roller()}}; }},
    {"planks", [] { return Icon{{Floor()}}; }},         {"sign_window", [] { return Icon{{Window()}}; }},
    {"sign_door", [] { return Icon{{Door()}}; }},       {"potted_plant", [] { return Icon{{PottedPlant()}}; }},
    {"sign_bath", [] { return Icon{{Bathtub()}}; }},    {"sign_guitar", [] { return Icon{{Guitar()}}; }},
    {"sign_teddy", [] { return Icon{{Teddy()}}; }},
};
