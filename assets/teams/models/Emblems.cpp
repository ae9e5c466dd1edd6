// Emblems of teams: a shield, and a sign on it.
#include "board/models/Pieces.h"
#include "board/models/Treasures.h"
#include "icons/models/Faces.h"
#include "icons/models/Furnishings.h"
#include "icons/models/Houses.h"
#include "icons/models/Prizes.h"
#include "icons/models/Weather.h"

using namespace toys;

static Icon Emblem(Stuff stuff, Thing sign) { return {{Shield(stuff, 0), At(std::move(sign), 0, .05f, .56f)}}; }

static const Model models[] = {
    {"emblem_acorn", [] { return Emblem(lime, Acorn()); }},
    {"emblem_anchor", [] { return Emblem(azure, Anchor()); }},
    {"emblem_bicycle", [] { return Emblem(gold, Bicycle()); }},
    {"emblem_hedgehog", [] { return Emblem(lime, Hedgehog()); }},
    {"emblem_house", [] { return Emblem(azure, Cottage()); }},
    {"emblem_kite", [] { return Emblem(coral, Kite()); }},
    {"emblem_mushroom", [] { return Emblem(lime, Mushroom()); }},
    {"emblem_owl", [] { return Emblem(gold, Owl()); }},
    {"emblem_rainbow", [] { return Emblem(azure, Rainbow()); }},
    {"emblem_strawberry", [] { return Emblem(gold, Strawberry()); }},
    {"emblem_sunflower", [] { return Emblem(coral, Sunflower()); }},
    {"emblem_teapot", [] { return Emblem(coral, Teapot()); }},
};
