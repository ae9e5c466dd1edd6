/*
 * Draws small pictures of things built from solids. Parallel rays are marched eight at a time,
 * what they hit is shaded, and the parts are laid over each other with a shadow or a halo. Parts
 * and icons both go through Layers, which calls Draw for each part; Draw settles its own copy of
 * the solids before a Painter looks at them. Light stays linear all the way, until Finished turns
 * it into screen colours, once and at the end. Stuffs are pointers into one store that lasts as
 * long as the program.
 */
#include "Toys.h"

#include <deque>
#include <map>

#include "Rays.h"

namespace toys {

// Built at the first call, so stuffs that are made while other static objects are set up find the
// map ready.
static std::map<std::string, Stuff>& Names() {
    static std::map<std::string, Stuff> names;
    return names;
}
Stuff Keep(const Tones& tones) {
    // A deque leaves its elements in place when it grows at the end, so the pointers given out
    // stay valid; a vector would break them.
    static std::deque<Tones> all;  // which stay where they are
    return &all.emplace_back(tones);
}
Stuff Make(uint32_t light, uint32_t colour, uint32_t deep, Finish finish, const char* name) {
    const Stuff made = Keep({Colour(light), Colour(colour), Colour(deep), finish});
    // A name used again leads to the newer stuff, while solids that hold the older one keep it.
    if (name) Names()[name] = made;
    return made;
}
// Gives null for a name that was not given to Make.
Stuff StuffNamed(const std::string& name) {
    const auto place = Names().find(name);
    return place == Names().end() ? nullptr : place->second;
}

Solid& Body::Add(Shape shape, Stuff stuff, V at, V half, float round, V turn) {
    // With its own radius as tip a Disc has equal ends, and a Rod is as thick at one end as at the
    // other. The reference returned holds only until the next Add, which may move the solids.
    Solid& s = solids.emplace_back(Solid{{shape, at, half, round, shape == Shape::Disc ? half.x : round}, stuff});
    return s.Roll(turn), s;
}
void Body::Turn(V angles) {
    for (Solid& s : solids) {
        // One axis at a time, because a single Spin by all three angles would go about z first;
        // the places must turn in the same order as Roll turns the axes, or the body would come
        // apart.
        for (const V by : {V{angles.x}, V{0, angles.y}, V{0, 0, angles.z}}) s.place = Spin(s.place, by);
        s.Roll(angles);
    }
}

namespace {

// The lamp keeps its place beside the eye, however far that looks down: so every picture has its highlight above left.
struct Eye {
    V forward, up, right{1, 0, 0}, lamp, lampX, lampY, behind;
    explicit Eye(float pitch) : forward{0, -std::sin(pitch), std::cos(pitch)}, up{0, std::cos(pitch), std::sin(pitch)} {
        lamp = Unit(right * -.55f + up * .80f - forward * .95f);
        lampX = Unit(Cross(lamp, up));
        lampY = Cross(lampX, lamp);
        // Roughly away from the lamp: to the right, down and farther from the viewer. Surfaces
        // that face this way show the light that came through.
        behind = Unit(right * .62f - up * .75f + forward * .30f);
    }
};

class Painter {
public:
    // Keeps a reference, so the thing must outlive the painter, and its solids must be settled
    // already.
    explicit Painter(const Thing& thing) : thing(thing), eye(thing.pitch) {}

    // What the eye sees through eight points of the picture, given in cells.
    Pixels Look(F x, F y) const {
        // All rays run along forward, so nothing shrinks with distance. They begin 4 before the
        // plane through the origin, which is why March adds 4 to each depth.
        const W from = Eights(eye.right) * x + Eights(eye.up) * y - Eights(eye.forward * 4);
        Mask solid = Mask(-1), clear = Mask(-1);
        const F far = March(thing.body, from, solid), near = March(thing.glass, from, clear);
        Pixels seen{};
        if (Any(solid >= 0)) seen = Solids(from + Eights(eye.forward) * far, solid);
        // Glass behind the body is dropped. Where the body was missed, far is still 1e9, so there
        // the glass counts.
        clear = Pick(near < far, clear, Mask(-1));
        if (Any(clear >= 0)) {
            const Pixels panes = Panes(from + Eights(eye.forward) * near, clear, far - near);
            for (int i = 0; i < lanes; ++i)
                if (clear[i] >= 0) seen[i] = Over(panes[i], seen[i]);
        }
        return seen;
    }

private:
    const Thing& thing;
    Eye eye;

    // Stuffs can be nested: while `where` holds at p, the next one is asked. A stuff with `where`
    // therefore needs an `other`, and the chain must end.
    static const Tones& At(Stuff stuff, V p) {
        while (stuff->finish.where && stuff->finish.where(p)) stuff = stuff->finish.other;
        return *stuff;
    }
    // Gives the distance to the first hit. A lane that misses, or is still under way after 200
    // steps, gets 1e9 and keeps its old value in `what`.
    F March(const Body& model, const W& from, Mask& what) const {
        F t = F(1e9f);
        if (model.solids.empty()) return t;
        float begin = 1e9f, end = -1e9f;
        for (const Solid& s : model.solids) {
            const float at = Dot(s.heart, eye.forward) + 4, reach = s.reach + s.blend;
            begin = std::min(begin, at - reach), end = std::max(end, at + reach);
        }
        const W way = Eights(eye.forward);
        const Few<Solid> few(model.solids, from, way);
        F far = F(std::max(begin, 0.f));
        Mask open = Mask(-1);
        for (int i = 0; i < 200 && Any(open); ++i) {
            const F d = Nearest(few, from + way * far);
            const Mask met = open & (d < .0007f);
            t = Pick(met, far, t);
            open &= ~met;
            far += d * .9f;
            open &= far < end;
        }
        const Mask hit = t < 1e8f;
        if (Any(hit)) {
            Mask which = Mask(0);
            // Which solid was hit is asked once, at the end, and of the whole list, since Solids
            // and Panes use the answer as an index into it. Lanes without a hit ask at their
            // start, not 1e9 away.
            Nearest(model.solids, from + way * Pick(hit, t, F(0)), F(1e9f), &which);
            what = Pick(hit, which, what);
        }
        return t;
    }
    // The narrowest gap on the way to the lamp, seen from p, decides how soft the shadow is:
    // passing .04 from a solid at t = .4 gives .04 * 5 / .4 = .5. Only the body throws shadows,
    // glass does not.
    F Lit(const W& from) const {  // how much of the lamp gets by
        const Few<Solid> few(thing.body.solids, from, Eights(eye.lamp), .2f);
        if (few.size() == 0) return F(1);
        F open = F(1), t = F(.02f);
        for (int i = 0; i < 48 && Any((t < 1.2f) & (open > 0.f)); ++i) {
            const F d = Nearest(few, from + Eights(eye.lamp) * t);
            open = Pick(t < 1.2f, Pick(d < .0005f, F(0), Min(open, d * 5.f / t)), open);
            t += Min(Max(d, .015f), .1f);
        }
        return open * open * (3.f - open * 2.f);
    }
    // Takes four steps of .03 along the normal; in the open the distance equals h and adds
    // nothing. If all four found a distance of 0, closed would be 1 + .75 + .56 + .42 = 2.73, and
    // 1 - 2.73 * .42 is clamped to 0.
    F Open(const W& p, const W& n) const {  // how much of the surroundings: creases are dark
        F closed = F(0);
        float weight = 1;
        for (int i = 1; i <= 4; ++i) {
            const float h = .03f * i;
            closed += Max(h - Nearest(thing.body.solids, p + n * h, F(h)), 0.f) * (weight / h);
            weight *= .75f;
        }
        return Clamp(1.f - closed * .42f);
    }
    // The lamp is a window: a broad pane with round corners, mirrored on all that is glossy.
    float Mirrored(V n, float blur) const {
        const V r = eye.forward - n * (2 * Dot(eye.forward, n));
        const float d = Dot(r, eye.lamp);
        if (d <= 0) return 0;
        // Dividing by d lays the mirrored ray on a plane one unit towards the lamp. There the pane
        // reaches .16 + .22 = .38 to each side and .08 + .22 = .30 up and down, .22 being the
        // radius of its corners.
        const float x = std::fabs(Dot(r, eye.lampX) / d) - .16f, y = std::fabs(Dot(r, eye.lampY) / d) - .08f;
        return 1 - Smooth(.22f - blur, .22f + blur, Length(std::max(x, 0.f), std::max(y, 0.f)));
    }
    // The three weights add up to 1 for every tone: .5 takes a quarter of deep, half of colour and
    // a quarter of light. The tone must lie between 0 and 1, so callers clamp it.
    static V Blend(const Tones& m, float tone) {
        return m.deep * ((1 - tone) * (1 - tone)) + m.colour * (2 * tone * (1 - tone)) + m.light * (tone * tone);
    }

    Pixels Solids(const W& p, Mask which) const {
        Pixels all{};
        const W n = Normal(thing.body.solids, p, .0015f);
        const F lit = Lit(p + n * .01f), open = Open(p, n);
        for (int i = 0; i < lanes; ++i)
            if (which[i] >= 0)
                all[i] = Shade(One(p, i), One(n, i), At(thing.body.solids[which[i]].stuff, One(p, i)), lit[i], open[i]);
        return all;
    }
    Pixel Shade(V p, V n, const Tones& m, float lit, float open) const {
        const Finish& f = m.finish;
        // 0 where the surface faces the eye, 1 at the outline.
        const float edge = 1 - Clamp(-Dot(n, eye.forward));
        if (f.glow >= 1) return Cover(Blend(m, std::pow(1 - edge, 2.4f)));
        // Light reaches a little round the corner: a surface at right angles to the lamp still
        // gets .3 / 1.3 = .23. Full shadow leaves .4 of it, so shaded sides keep their form.
        const float direct = Clamp((Dot(n, eye.lamp) + .3f) / 1.3f) * Mix(.4f, 1, lit);
        const float sky = .5f + .5f * Dot(n, eye.up);
        float tone = (direct * .8f + sky * .2f) * Mix(.35f, 1, open) * (1 - .35f * edge * edge);
        if (f.pattern) tone += f.pattern(p);
        V c = Blend(m, Clamp(Mix(tone, 1 - edge, f.glow)));
        // light that went through comes out below right, in the piece's own colour, as it does from fruit and sweets
        const float through = Clamp(Dot(n, eye.behind)) * open;
        c = c + m.colour * (through * through * .8f) + m.light * (through * edge * edge * edge * .7f);
        // the sky, mirrored where the surface turns away
        const V r = eye.forward - n * (2 * Dot(eye.forward, n));
        const float grazing = (.03f + .5f * edge * edge * edge * edge) * Smooth(-.05f, .35f, Dot(r, eye.up));
        c = c + V{.55f, .75f, 1} * (grazing * open * f.gloss * .8f);
        // The lamp's reflection fades with its shadow, and is gone in creases where open is below
        // .5.
        return Cover(Mix(c, {1, 1, 1}, f.gloss * Mirrored(n, f.blur) * lit * Smooth(.5f, .9f, open)));
    }

    // Glass, ice and jelly: the thicker, the more they colour what lies behind; edges and reflections hide it.
    Pixels Panes(const W& p, Mask which, F room) const {
        const std::vector<Solid>& glass = thing.glass.solids;
        const W n = Normal(glass, p, .0015f);
        // Thickness ends at the body behind the glass, or at 2 where there is none.
        const F end = Min(room, 2.f);
        F thick = F(.01f);
        for (Mask inside = which >= 0; Any(inside);) {
            const F d = Nearest(glass, p + Eights(eye.forward) * thick);
            inside &= (d <= 0.f) & (thick < end);
            // Inside the glass -d is the way to the nearest surface, so a step that long stays
            // within; at least .01 keeps the march going close to it. The first gap ends the
            // count.
            thick = Pick(inside, thick + Max(-d, .01f), thick);
        }
        Pixels all{};
        for (int i = 0; i < lanes; ++i)
            if (which[i] >= 0) all[i] = Pane(One(p, i), One(n, i), *glass[which[i]].stuff, thick[i]);
        return all;
    }
    Pixel Pane(V p, V n, const Tones& m, float thick) const {
        const Finish& f = m.finish;
        const float edge = 1 - Clamp(-Dot(n, eye.forward));
        const float direct = Clamp((Dot(n, eye.lamp) + .5f) / 1.5f), through = Clamp(Dot(n, eye.behind) * 1.2f);
        const float gleam = f.pattern ? f.pattern(p) : 0;
        const V body =
            Mix(Mix(m.deep, m.colour, Clamp(direct * 1.6f)), m.light, Clamp(direct * direct * .5f + through * .8f));
        const V c = Mix(body, {1, 1, 1}, Clamp(gleam + edge * edge * .5f * direct));
        // Cover grows with thickness but never quite fills up: dense 3 and thick .5 give 1 -
        // exp(-1.5) = .78 before rim and gleam are added.
        const float cover = Clamp(1 - std::exp(-f.dense * thick) + edge * edge * edge * f.rim + gleam * .6f);
        return Over(Cover({1, 1, 1}, f.gloss * Mirrored(n, f.blur) * Smooth(.04f, .16f, thick)), Cover(c, cover));
    }
};

// `middle`: of the picture, in cells.
Picture Draw(Thing thing, int size, float cell, V middle) {
    // Settling writes into the solids, which is why the thing comes as a copy. March needs heart
    // and reach, so this stands before the first look.
    SettleTogether(thing.body.solids), SettleTogether(thing.glass.solids);
    const Painter painter(thing);
    // From pixels to the thing's own measure: with a cell of 56 and size 2, 56 pixels span half a
    // unit, so the thing looks twice as big.
    const float unit = 1 / (cell * thing.size);
    return {size, size, Sample(size, size, [&](F x, F y) {
                return painter.Look((x - size / 2.f + middle.x * cell) * unit,
                                    (size / 2.f - y + middle.y * cell) * unit);
            })};
}

// Three passes of a running mean come close to a bell curve. Beyond its edges a picture goes on as it ends.
std::vector<float> Blur(std::vector<float> from, int size, int radius) {
    std::vector<float> to(from.size());
    for (int pass = 0; pass < 6; ++pass) {
        // Even passes go down the columns, odd ones along the rows, three of each.
        const int step = pass & 1 ? 1 : size, next = pass & 1 ? size : 1;
        for (int line = 0; line < size; ++line) {
            const float* in = &from[static_cast<size_t>(line) * next];
            float* out = &to[static_cast<size_t>(line) * next];
            const auto at = [&](int i) { return in[static_cast<size_t>(std::clamp(i, 0, size - 1)) * step]; };
            float sum = 0;
            for (int i = -radius; i <= radius; ++i) sum += at(i);
            for (int i = 0; i < size; ++i) {
                out[static_cast<size_t>(i) * step] = sum / (2 * radius + 1);
                // The window moves on by one, so the cost does not depend on the radius. With
                // radius 1, 0 0 3 0 0 becomes 0 1 1 1 0. It reads old values behind itself, hence
                // the second buffer.
                sum += at(i + radius + 1) - at(i - radius);
            }
        }
        from.swap(to);
    }
    return from;
}
std::vector<float> CoverOf(const Picture& p, int drop = 0) {
    std::vector<float> cover(p.pixels.size());
    // Each row takes its cover from `drop` rows above, so the shadow lies lower than its part; the
    // topmost rows stay 0.
    for (size_t i = static_cast<size_t>(drop) * p.width; i < cover.size(); ++i)
        cover[i] = p.pixels[i - static_cast<size_t>(drop) * p.width].a;
    return cover;
}

// Parts one over another, each with its light, or else its shadow on those below it. `middle`: of the picture, in
// cells.
Picture Layers(const Things& parts, int size, float cell, V middle) {
    Picture out{size, size, std::vector<Pixel>(static_cast<size_t>(size) * size)};
    const int reach = std::max(1, static_cast<int>(cell * .035f));
    for (const Thing& part : parts) {
        const Eye eye(part.pitch);
        // Moving the middle of the picture against the part's place moves the part itself the
        // right way.
        const Picture p = Draw(part, size, cell, middle - V{Dot(part.place, eye.right), Dot(part.place, eye.up), 0});
        if (part.halo) {
            const std::vector<float> light = Blur(CoverOf(p), size, 2 * reach);
            for (int i = 0; i < size * size; ++i) {  // gone before the picture ends
                const int x = i % size, y = i / size, room = std::min({x, size - 1 - x, y, size - 1 - y});
                out.pixels[i] =
                    Over(Cover(Colour(part.halo), Clamp(light[i]) * Smooth(0, size * .12f, room)), out.pixels[i]);
            }
        } else {
            const std::vector<float> dark = Blur(CoverOf(p, reach), size, reach);
            for (int i = 0; i < size * size; ++i) {
                Pixel& below = out.pixels[i];
                const float shadow = Clamp(dark[i] * part.shadow);
                // The shadow takes the cover of what lies below, so that cover stays as it was: a
                // * shadow + a * (1 - shadow) = a. Empty ground stays empty.
                below = Cover(Colour(0x14184A), shadow * below.a) + below * (1 - shadow);
            }
        }
        for (size_t i = 0; i < p.pixels.size(); ++i) out.pixels[i] = Over(p.pixels[i], out.pixels[i]);
    }
    return out;
}

// As a screen shows it.
Picture Finished(Picture picture) {
    for (Pixel& p : picture.pixels) {
        if (p.a <= 0) continue;
        p.a = std::min(p.a, 1.f);
        // The cover is divided out before the curve and multiplied in again after it: .25 at cover
        // .5 is a colour of .5, which becomes .73 and is kept as .36.
        for (float* c : {&p.r, &p.g, &p.b}) *c = std::pow(Clamp(*c / p.a), 1 / 2.2f) * p.a;
    }
    return picture;
}

}  // namespace

V Colour(uint32_t rgb) {
    // Masks off one byte and makes it linear, so that light can be added: 0x80 becomes about .22.
    const auto linear = [](uint32_t v) { return std::pow((v & 255) / 255.f, 2.2f); };
    return {linear(rgb >> 16), linear(rgb >> 8), linear(rgb)};
}

Picture Render(const Things& parts, int size, float cell) {
    // There must be at least one part; its place becomes the middle of the picture, and the others
    // lie around it.
    const Thing& first = parts.at(0);
    const Eye eye(first.pitch);
    return Finished(Layers(parts, size, cell, {Dot(first.place, eye.right), Dot(first.place, eye.up), 0}));
}

Picture Render(const Icon& icon, int size) {
    float cell = icon.cell;
    V middle;
    if (cell <= 0) {
        constexpr int rough = 96;
        constexpr float unit = 56;
        float left = 9, right = -9, bottom = 9, top = -9, area = 0;
        // A rough picture, 96 / 56 = 1.7 cells wide, is only measured. With `like`, icons can
        // share the size and middle of something else.
        const Picture p = Layers(icon.like.empty() ? icon.parts : icon.like, rough, unit, {});
        for (int i = 0; i < rough * rough; ++i) {
            if (p.pixels[i].a < .5f) continue;  // not the light around it
            const float x = (i % rough - rough / 2) / unit, y = (rough / 2 - i / rough) / unit;
            left = std::min(left, x), right = std::max(right, x + 1 / unit);
            bottom = std::min(bottom, y - 1 / unit), top = std::max(top, y);
            area += 1 / (unit * unit);
        }
        // The longer side may fill .97 of the picture and the covered area .60: a full square of
        // one cell gets the root of .60 = .77, a thin bar one cell long gets .97. The .01 keeps an
        // empty picture from dividing by zero.
        cell = std::min(.97f / std::max({right - left, top - bottom, .01f}), std::sqrt(.60f / std::max(area, .01f)));
        middle = {(left + right) / 2, (bottom + top) / 2, 0};
    }
    return Finished(Layers(icon.parts, size, size * cell, middle));
}

Picture Render(const Painting& painting, int width, int height) {
    const float unit = painting.width / width;
    return Finished({width, height, Sample(width, height, [&](F x, F y) {
                         Pixels seen;
                         // Here y counts upwards from the lower edge, and both axes share one
                         // unit, so the height shown follows from the picture's proportions.
                         for (int i = 0; i < lanes; ++i) seen[i] = painting.look(x[i] * unit, (height - y[i]) * unit);
                         return seen;
                     })});
}

}  // namespace toys
