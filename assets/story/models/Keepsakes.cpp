// What stands and lies about in photos and letters.
#include "icons/models/Chests.h"
#include "icons/models/Faces.h"
#include "icons/models/Furnishings.h"
#include "icons/models/Papers.h"
#include "icons/models/Weather.h"

using namespace toys;

static Thing Sledge() {
    Thing t{.pitch = .30f};
    for (const float d : {-1.f, 1.f}) {
        Path(t.body, red, {{-.40f, -.14f, d * .15f}, {.30f, -.14f, d * .15f}, {.43f, .02f, d * .15f}}, .030f);
        for (const float x : {-.25f, .15f}) t.body.Limb(woodUp, {x, -.14f, d * .15f}, {x, .0f, d * .15f}, .024f, .024f);
    }
    for (int i = -1; i <= 1; ++i) t.body.Box(wood, {-.04f, .02f, i * .125f}, {.38f, .022f, .055f}, .018f);
    return t;
}

static const Model models[] = {
    {"moving_box", [] { return Icon{{Parcel()}}; }},    {"moving_box_open", [] { return Icon{{Parcel(true)}}; }},
    {"sailing_boat", [] { return Icon{{Boat()}}; }},    {"sunshine", [] { return Icon{{Sun()}}; }},
    {"snowman", [] { return Icon{{WholeSnowman()}}; }}, {"fir_tree", [] { return Icon{{FirTree()}}; }},
    {"sunflower", [] { return Icon{{Sunflower()}}; }},  {"sledge", [] { return Icon{{Sledge()}}; }},
    {"top_hat", [] { return Icon{{TopHat()}}; }},       {"football", [] { return Icon{{Football()}}; }},
};
