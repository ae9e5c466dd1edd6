// What brings things by the load: a sledge and a cart.
#pragma once

#include "icons/models/Chests.h"

namespace toys {

// Builds a sledge runner, a spoked wheel, and a cart that carries a load handed in by the caller.
// Within a model, smaller z is nearer the viewer. OnCart lists the load after the shafts and floor
// but before the side and the wheel, so the cart seems to hold it.
inline void Sledge(Body& p, float z, bool isNear) {  // one runner; the near one carries the seat
    Path(p, ruby,
         {{.44f, -.40f, z},
          {-.30f, -.40f, z},
          {-.42f, -.36f, z},
          {-.50f, -.27f, z},
          {-.50f, -.17f, z},
          {-.43f, -.12f, z}},
         .034f);
    for (const float x : {.30f, -.02f, -.30f}) p.Limb(wood, {x, -.38f, z}, {x, -.23f, z}, .030f, .030f);
    for (int i = 0; i < 3 && isNear; ++i)
        p.Box(i & 1 ? toffeeRim : wood, {.01f, -.215f, -.13f + i * .13f}, {.42f, .030f, .055f}, .025f);
}
inline Thing Wheel(float radius) {
    Thing t;
    Body& p = t.body;
    p.Ring(walnut, {}, radius, radius * .17f, facing);
    // Four bars through the hub make eight spokes, an eighth of a turn apart.
    for (int i = 0; i < 4; ++i)
        p.Limb(wood, Way(i * pi / 4) * radius, Way(i * pi / 4) * -radius, radius * .10f, radius * .10f);
    p.Disc(gold, {0, 0, -.03f}, radius * .26f, .05f, .03f, facing);
    return t;
}
inline Icon OnCart(const Things& load) {
    Thing shafts{.pitch = .10f}, front{.pitch = .10f};
    Path(shafts.body, walnut, {{.20f, -.20f, .02f}, {.52f, -.10f, .02f}, {.60f, -.03f, .02f}}, .030f);
    shafts.body.Box(walnut, {-.05f, .0f, .05f}, {.40f, .05f, .12f}, .03f);
    // The boards get wider upwards, from .37 to .42.
    for (int i = 0; i < 3; ++i)
        front.body.Box(i & 1 ? toffeeRim : wood, {-.05f, -.26f + i * .115f, 0}, {.37f + i * .025f, .053f, .20f}, .035f);
    for (const float d : {-1.f, 1.f})
        front.body.Box(walnut, {-.05f + d * .32f, -.145f, -.20f}, {.035f, .185f, .03f}, .02f, {0, 0, d * -.12f});
    return {Things{shafts} + load + Things{front, At(Wheel(.185f), -.07f, -.34f)}};
}

}  // namespace toys
