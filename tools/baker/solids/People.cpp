/*
 * Turns a sculpted figure into pictures of its parts, marching eight rays at a time by the
 * distance to its solids. A Studio turns and finishes the pieces once, then notes which belong to
 * a part and which shade it. Sample asks Look for eight places: March finds the surface, then
 * Normal, Sunny, Openness and Paint describe it, and Shade makes a screen colour. Finish must come
 * before marching, because the ball around a piece, its height and its stains come from there.
 * Eyes and mouths are what Changes finds between a bare head and one in a mood.
 */
#include "People.h"

#include <map>

#include "Rays.h"

namespace people {

// Takes 0xRRGGBB and gives linear light, in which Shade can add and multiply; film in Shade goes
// back with the power 1 / 2.2. A byte of 128 becomes (128 / 255) ^ 2.2, about .22.
V Colour(uint32_t rgb) {
    const auto linear = [&](int shift) { return std::pow((rgb >> shift & 255) / 255.f, 2.2f); };
    return {linear(16), linear(8), linear(0)};
}

Eyes EyesOf(const std::string& mood) {
    if (mood == "glad") return {Lids::Laughing, 0, 0, 0, 1, .010f, .002f};
    if (mood == "surprised") return {Lids::Open, .060f, .053f, 0, .84f, .028f, .003f};
    if (mood == "sad") return {Lids::Open, .041f, .044f, .22f, 1.03f, .001f, .024f, .10f};
    if (mood == "closed") return {Lids::Asleep};
    // "neutral" has no line of its own: it ends here, and so does a word that isn't known.
    return {};
}
Mouth MouthOf(const std::string& mood) {
    if (mood == "glad") return {.068f, .006f, .056f, .020f, 1.15f};
    if (mood == "surprised") return {.024f, .024f, .030f, 0, 1, false};
    if (mood == "sad") return {.038f, 0, 0, -.016f};
    if (mood == "a") return {.046f, .006f, .042f, .012f, 1.15f};  // the three that talk: open, wide, round
    if (mood == "e") return {.056f, .004f, .024f, .013f};
    if (mood == "o") return {.026f, .016f, .026f, .002f, 1, false};
    // "closed" ends here too, so closed eyes go with the neutral mouth.
    return {};
}

// ---- Solids ----

Solid& Piece::Put(Shape shape, V at, V size, float round, const Material& material, float blend, V turn) {
    // A disc starts as wide above as below, until Cone sets another tip. The reference given out
    // points into a vector, so it holds only until the next solid is put.
    Solid& s =
        solids.emplace_back(Solid{{shape, origin + at, size, round, shape == Shape::Disc ? size.x : round}, material});
    s.blend = blend;
    return s.Roll(turn), s;
}

static V Rolled(V p, V by) {
    // One angle at a time fixes the order of the turns. Negating three angles at once would not
    // undo them; Draw turns back about z alone, where it does.
    for (const V turn : {V{by.x}, V{0, by.y}, V{0, 0, by.z}}) p = Spin(p, turn);
    return p;
}
void Piece::Turn(V pivot, V angles) {
    // Stains are among the solids before Finish and in their own list after it, so both lists have
    // to turn.
    for (auto* list : {&solids, &stains})
        for (Solid& s : *list) s.place = pivot + Rolled(s.place - pivot, angles), s.Roll(angles);
}
void Piece::Finish() {
    // The order of the solids must survive, since each melts into, or cuts, what came before it. A
    // second Finish finds no stains among the solids and so adds none twice.
    const auto isStain =
        std::stable_partition(solids.begin(), solids.end(), [](const Solid& s) { return s.act != Act::Stain; });
    stains.insert(stains.end(), isStain, solids.end());
    solids.erase(isStain, solids.end());
    SettleTogether(solids), SettleTogether(stains);
    solids::Box box;
    for (const Solid& s : solids)
        if (s.act == Act::Add) box.Add(s.heart - All(s.reach)), box.Add(s.heart + All(s.reach));
    // Carved solids only take away, so they don't count here. Two balls of reach .1 at x 0 and .4
    // give a box from -.1 to .5, the heart at .2 and a reach of .2 + .1 = .3.
    heart = (box.low + box.high) * .5f, foot = box.low.y, top = box.high.y, reach = 0;
    for (const Solid& s : solids)
        if (s.act == Act::Add) reach = std::max(reach, Length(s.heart - heart) + s.reach);
}
V Piece::Front(float x, float y) const {
    // Works on a finished copy, because more solids may still be put into this piece afterwards.
    Piece whole = *this;
    whole.Finish();
    V at = origin + V{x, y, -1};
    for (int i = 0; i < 80 && at.z < .4f; ++i) {
        const float d = Nearest(whole.solids, Eights(at))[0];
        if (d < .0003f) break;
        at.z += d * .9f;
    }
    // Counted from the piece's origin, so that it can serve as `at` for another solid. If nothing
    // was met, this is just where the walk ended.
    return at - origin;
}

namespace {

using Pieces = std::vector<const Piece*>;

// ---- Light ----

// How far eight places are from the nearest of some pieces. What lies farther than `limit` need not be exact.
F Nearest(const Pieces& pieces, const W& p, F limit, Mask* piece = nullptr, Mask* solid = nullptr) {
    for (size_t i = 0; i < pieces.size(); ++i) {
        const Piece& one = *pieces[i];
        const W off = p - Eights(one.heart);
        // Inside a solid `limit` is below 0. Without the Max a sum of -.2 would be squared to .04
        // and look like a reach of .2.
        const F reach = Max(limit + one.reach, 0.f);
        if (!Any(Dot(off, off) < reach * reach)) continue;
        Mask which = Mask(0);
        const F d = solids::Nearest(one.solids, p, limit, solid ? &which : nullptr);
        // These must be set before `limit` shrinks, as they compare with the nearest so far. Where
        // nothing is within the limit, the caller's numbers stay.
        if (solid) *piece = Pick(d < limit, Mask(static_cast<int>(i)), *piece), *solid = Pick(d < limit, which, *solid);
        limit = Min(limit, d);
    }
    return limit;
}
// The same along eight rays, of which each piece knows what they come near.
using Near = std::vector<Few<Solid>>;
F Nearest(const Near& pieces, const W& p, F limit) {
    for (const Few<Solid>& few : pieces) limit = Min(limit, solids::Nearest(few, p, limit));
    return limit;
}
// The four directions add up to zero, so the distance they share cancels and the slope is left,
// with four looks instead of six.
W Normal(const Pieces& pieces, const W& p) {
    W n;
    for (const V v : {V{1, -1, -1}, V{-1, -1, 1}, V{-1, 1, -1}, V{1, 1, 1}})
        n += Eights(v) * Nearest(pieces, p + Eights(v * .0006f), F(.01f));
    return Unit(n);
}
const V sun = Unit({-.50f, 1.05f, -1.0f});

// How much of the sun gets by. Steps begin at a different place for each sample, so that what they miss averages out.
F Sunny(const Pieces& around, const W& from) {
    Near pieces;  // what is farther off than a sixth of the way leaves all of it
    for (const Piece* piece : around)
        if (piece->throwsShadow) pieces.emplace_back(piece->solids, from, Eights(sun), 1 / 6.f);
    // A limit of .5 loses nothing: before t reaches 2, only what is nearer than 2 / 6 = .33 can
    // darken.
    F open = F(1), most = F(.5f), t;
    for (int i = 0; i < lanes; ++i)
        t[i] =
            .012f + .02f * Fraction(std::fabs(
                               std::sin(from.x[i] * 1271.3f + from.y[i] * 3117.1f + from.z[i] * 2331.7f) * 43758.5f));
    for (int i = 0; i < 160; ++i) {
        const Mask going = (t < 2.f) & (open > 0.f);
        if (!Any(going)) break;
        const F d = Nearest(pieces, from + Eights(sun) * t, most);
        // The narrowest gap on the way decides, measured against the way gone: at t = .6 a gap of
        // .1 leaves all the light and one of .05 leaves half. The 6 belongs with the 1 / 6 given
        // to Few above.
        open = Pick(going, Pick(d < .0008f, F(0), Min(open, d * 6.f / t)), open);
        // The lower bound gets rays along a surface moving; the upper one keeps long steps from
        // missing narrow gaps.
        const F step = Min(Max(d * .45f, .008f), .12f);
        most = Min(d + step * 1.3f, .5f);  // a step can't lead farther away than it is long
        t += step;
    }
    return Smooth(0, 1, open);
}
F Openness(const Pieces& pieces, const W& p, const W& n) {  // corners are dark
    F closed = F(0);
    float weight = 1;
    for (int i = 1; i <= 6; ++i, weight *= .82f) {
        // Looks from .0265 out to .604 along the normal. In the open Nearest gives back h itself
        // and nothing is added; at the second step, h = .076, a surface .038 away adds half of the
        // weight .82.
        const float h = .0165f * i * i + .01f;
        closed += (h - Nearest(pieces, p + n * F(h), F(h))) * (weight / h);
    }
    return Clamp(1.f - closed * .30f);
}
// Stitches like small Vs, on whichever side the surface faces.
V Knitted(V p, V n, float width) {
    const auto stitch = [&](float u, float v) {
        // Folded about the middle of a column: 0 there, .5 at its edges. The slant below is
        // thereby mirrored, which makes the V.
        u = std::fabs(u / width - std::floor(u / width) - .5f);
        return std::sin(6.2832f * u) * (.62f + .38f * std::cos(6.2832f * (v / (width * .8f) + u * 1.3f)));
    };
    const auto height = [&](V q) {
        // The squares of a unit normal add up to 1, so the three patterns blend without getting
        // stronger on slanted places.
        return n.z * n.z * stitch(q.x, q.y) + n.x * n.x * stitch(q.z, q.y) + n.y * n.y * stitch(q.x, q.z);
    };
    // The step grows with the width and the differences aren't divided by it, so wide and fine
    // stitches look equally deep.
    const float e = width * .06f, h = height(p);
    const V slope{height(p + V{e, 0, 0}) - h, height(p + V{0, e, 0}) - h, height(p + V{0, 0, e}) - h};
    return Unit(n - (slope - n * Dot(slope, n)) * .92f);
}
// The colour of eight places of one piece, with the stains on it.
W Paint(const Piece& piece, const W& p, Mask solid) {
    const F height = Clamp((p.y - piece.foot) * (1 / std::max(.05f, piece.top - piece.foot)));
    const auto colour = [&](const Material& m, int i) { return Mix(m.colour, m.foot, m.shift * (1 - height[i])); };
    W paint;
    // Places on other pieces come along with numbers that may not exist in this one, hence the
    // std::min. Look ignores their colours.
    for (int i = 0; i < lanes; ++i)
        Set(paint, i, colour(piece.solids[std::min<size_t>(solid[i], piece.solids.size() - 1)].material, i));
    for (const Solid& s : piece.stains) {
        const W off = p - Eights(s.heart);
        const float reach = s.reach + s.blend;
        if (!Any(Dot(off, off) < reach * reach)) continue;
        // From 1 inside to 0 outside, over a band as wide as the blend on either side of the edge.
        const F d = Distance(s, p), share = 1.f - Smooth(-s.blend, s.blend, d);
        if (!Any(share > 0.f)) continue;
        W stain;
        for (int i = 0; i < lanes; ++i) Set(stain, i, colour(s.material, i));
        paint = Mix(paint, stain, share);
    }
    return paint;
}
V Shade(const Material& m, V paint, V n, V ray, float sunny, float openness) {
    const float open = Mix(openness, 1, m.calm);
    // Light wraps past the edge: a surface at right angles to the sun still gets .25 / 1.25 = .2.
    // Full shadow leaves .14 of it, and full calm replaces it all with .7.
    const float wrap = Clamp((Dot(n, sun) + .25f) / 1.25f), lit = Mix(wrap * Mix(.14f, 1, sunny), .7f, m.calm);
    // Smaller powers lift red most. With skin 1 a light of .25 becomes .5 in red, about .31 in
    // green and stays .25 in blue.
    const V through{std::pow(lit, 1 - .5f * m.skin), std::pow(lit, 1 - .15f * m.skin), lit};
    const V light = V{1, .93f, .80f} * through * 1.75f + V{.80f, .87f, 1} * (.60f * (.6f + .4f * n.y) * open) +
                    V{1, .72f, .5f} * (.34f * (.55f - .45f * n.y) * open);
    V out =
        paint * light + paint * paint * V{.30f, .16f, .12f} * ((1 - sunny * wrap) * .35f);  // shadows keep their colour
    out += V{1, .97f, .9f} * (std::pow(Clamp(Dot(n, Unit(sun - ray))), m.sharpness) * m.shine * Mix(.25f, 1, sunny));
    // Near 0 where the surface faces the eye and near 1 at outlines, which so get a thin bright
    // rim.
    out += V{1, .95f, .9f} * (std::pow(Clamp(1 + Dot(n, ray)), 3.f) * .10f * open);
    const auto film = [](float v) {  // soft at the bright end
        const float a = v * .72f, soft = a * (2.51f * a + .03f) / (a * (2.43f * a + .59f) + .14f);
        return std::pow(Clamp(soft * .55f + std::min(1.f, v * .82f) * .45f), 1 / 2.2f);
    };
    return {film(out.x), film(out.y), film(out.z)};
}

// ---- Rays ----

struct Seen {
    F distance = F(-1);  // below 0: past everything
    Mask piece = Mask(0), solid = Mask(0);
};
Seen March(const Pieces& pieces, V from, const W& ray) {
    Seen seen;
    Near near;
    for (const Piece* piece : pieces) near.emplace_back(piece->solids, Eights(from), ray);

    // The figure is looked for within about a metre of z 0: from z -12 the rays start at 11 and
    // give up at 13.
    F t = F(-from.z - 1), most = F(1e9f), d = F(1e9f);
    Mask open = Mask(-1);
    for (int i = 0; i < 220 && Any(open); ++i) {
        d = Pick(open, Nearest(near, Eights(from) + ray * t, most), d);
        const Mask met = open & (d < .0005f);
        seen.distance = Pick(met, t, seen.distance);
        open &= ~met;
        // A step of .9 d can leave the nearest surface at most 1.9 d away, so 2.2 d has room to
        // spare. With d = .1 that is .19 against .2205.
        most = d * 2.2f + .0005f;  // after the next step: whatever lies farther need not be looked at
        t = Pick(open, t + d * .9f, t);
        open &= t < -from.z + 1;
    }
    // Rays still open here have used up their steps, mostly by creeping along an outline. Those
    // close enough count as met, or outlines would get holes.
    seen.distance = Pick(open & (d < .004f), t, seen.distance);
    // The lists in `near` don't tell which solid was met, so the hits are looked up once more
    // among the pieces. Where nothing was met, both numbers stay 0 and mean nothing.
    if (Any(seen.distance > 0.f))
        Nearest(pieces, Eights(from) + ray * Max(seen.distance, F(0)), F(.02f), &seen.piece, &seen.solid);
    return seen;
}
float Faded(const Part& part, V p) {
    float left = 1;
    for (const Hem& h : part.hems) {
        // Depth is left out, so a hem cuts straight through the part as seen from the front.
        const V d{p.x - h.at.x, p.y - h.at.y, 0}, towards = Unit({h.towards.x, h.towards.y, 0});
        left *= 1 - Smooth(-h.over, 0, Dot(d, towards)) * Smooth(h.within * 1.3f, h.within, Length(d));
    }
    return left;
}

// A figure before its camera, in the rooms' light. The lens is long, so that parts keep their shape when they move.
class Studio {
public:
    Studio(Figure made, float pixelsPerMetre);
    Studio(const Studio&) = delete;  // it points into itself

    const Part& Find(const std::string& part) const { return *figure.Find(part); }
    V Pixel(V p) const;
    // A whole part, also what others cover. With `turned`, in the light that it gets when it is turned by so much.
    // `high` and `low`, from the part's origin, leave out what lies above and below.
    Picture Draw(const std::string& name, float turned = 0, float high = 9, float low = -9) const;
    Picture DrawWhole() const;

private:
    Figure figure;
    float scale;
    int width, height;
    V eye;
    std::map<std::string, Pieces> own, around;  // by part: its pieces, and all that shades it

    // `light`: what shades each piece; `fade`: how much of a place is left
    template <class Light, class Fade>
    Pixels Look(const Pieces& pieces, const Pieces& before, F x, F y, const Light& light, const Fade& fade) const;
};

Studio::Studio(Figure made, float pixelsPerMetre) : figure(std::move(made)), scale(pixelsPerMetre) {
    // Leaves .02 free above and below: with a height of 1.5 the canvas runs from y -.02 to 1.52,
    // and the eye is in the middle at .75.
    const float high = figure.height + .04f;
    width = static_cast<int>((figure.height < 1 ? .86f : 1.24f) * scale), height = static_cast<int>(high * scale);
    eye = {0, high / 2 - .02f, -12};
    for (Part& part : figure.parts) {
        // The head looks farther round than the shoulders.
        const V round{0, -figure.faces * (part.OnHead() ? .33f : .23f), 0};
        // From here on pivots and hems are places in the world. The origin stays as it was, and
        // Draw still measures `high` and `low` from it.
        part.pivot = Rolled(part.origin + part.pivot, round);
        for (Hem& h : part.hems) h.at = Rolled(part.origin + h.at, round), h.towards = Rolled(h.towards, round);
        for (Piece& piece : part.pieces) {
            piece.Turn({}, round);
            if (part.OnHead()) piece.throwsShadow = false;  // a hard one would stay on the chest when the head tilts
            piece.Finish();
            own[part.name].push_back(&piece);
        }
    }
    // Arms move about: nothing shades them, and they shade nobody else.
    const auto side = [](const Part& p) { return p.IsArm() ? p.name.substr(p.name.rfind('_')) : ""; };
    // Arms are grouped by the end of their names, so hand_left goes with other arm parts in _left.
    // Everything else shares the empty group. A part is in its own list as well, and so shades
    // itself.
    for (const Part& part : figure.parts)
        for (const Part& other : figure.parts)
            if (side(other) == side(part))
                around[part.name].insert(around[part.name].end(), own[other.name].begin(), own[other.name].end());
}
V Studio::Pixel(V p) const {
    const V d = p - eye;
    // At z 0 one metre is `scale` pixels; nearer places come out larger, at z -.3 by 12 / 11.7.
    // Look makes its rays by the reverse of this, so both must change together.
    const float k = scale * -eye.z / d.z;
    return {width / 2.f + d.x * k, height / 2.f - d.y * k, 0};
}
template <class Light, class Fade>
Pixels Studio::Look(const Pieces& pieces, const Pieces& before, F x, F y, const Light& light, const Fade& fade) const {
    Pixels all{};
    const W ray = Unit(W{(x - width / 2.f) * (1 / scale), (height / 2.f - y) * (1 / scale), F(-eye.z)});
    const Seen seen = March(pieces, eye, ray);
    Mask shown = seen.distance > 0.f;
    if (!Any(shown)) return all;
    if (!before.empty()) {
        const F hidden = March(before, eye, ray).distance;
        // Where two parts share a surface their distances are nearly equal. The margin keeps such
        // places from being hidden at random.
        shown &= (hidden < 0.f) | (hidden > seen.distance - .0005f);
    }
    const W p = Eights(eye) + ray * seen.distance;
    W n = Normal(pieces, p);
    // Light and paint are worked out for eight places at once, so one pass serves all places on
    // the same piece. With pieces 2, 2, 5, 2 the first pass does three places and the second the
    // remaining one.
    for (int first = 0; first < lanes; ++first) {  // most often all are on the same piece
        if (!shown[first]) continue;
        const int number = seen.piece[first];
        const Piece& piece = *pieces[number];
        const Pieces& shades = light(&piece);
        const F sunny = Sunny(shades, p + n * F(.004f));
        const W paint = Paint(piece, p, seen.solid);
        W bumpy = n;
        for (int i = first; i < lanes; ++i)
            if (shown[i] && seen.piece[i] == number)
                if (const float knit = piece.solids[seen.solid[i]].material.knit; knit > 0)
                    Set(bumpy, i, Knitted(One(p, i), One(n, i), knit));
        // Takes the bumpy normal, so that stitches also show where the sun doesn't reach.
        const F open = Openness(shades, p, bumpy);
        for (int i = first; i < lanes; ++i) {
            if (!shown[i] || seen.piece[i] != number) continue;
            const V colour = Shade(piece.solids[seen.solid[i]].material, One(paint, i), One(bumpy, i), One(ray, i),
                                   sunny[i], open[i]);
            all[i] = Cover(colour, fade(One(p, i)));
            shown[i] = 0;
        }
    }
    return all;
}

Picture Trimmed(const Picture& p) {
    int left = p.width, right = 0, top = p.height, bottom = 0;
    for (int i = 0; i < p.width * p.height; ++i)
        if (p.pixels[i].a >= .002f) {
            left = std::min(left, i % p.width), right = std::max(right, i % p.width + 1);
            // Places come row by row, so the last one found gives the lower edge.
            top = std::min(top, i / p.width), bottom = i / p.width + 1;
        }
    // A picture without anything in it still gets one clear pixel, so its size isn't zero.
    if (right == 0) return {p.x, p.y, 1, 1, {{}}, p.pivot};
    Picture out{p.x + left, p.y + top, right - left, bottom - top, {}, p.pivot};
    for (int y = top; y < bottom; ++y)
        out.pixels.insert(out.pixels.end(), &p.pixels[static_cast<size_t>(y) * p.width + left],
                          &p.pixels[static_cast<size_t>(y) * p.width + right - 1] + 1);
    return out;
}

Picture Studio::Draw(const std::string& name, float turned, float high, float low) const {
    const Part& part = Find(name);
    Pieces pieces = own.at(name), shades = around.at(name), before;
    solids::Box box;
    for (const Piece* piece : pieces)
        for (const Solid& s : piece->solids) {
            if (s.act != Act::Add) continue;
            // The extra tenth makes room for places before z 0, which look larger, and the 2
            // pixels for soft outlines.
            const V c = Pixel(s.heart), r = All((s.reach + s.blend) * scale * 1.1f + 2);
            box.Add(c - r), box.Add(c + r);
        }
    Picture out;
    out.pivot = Pixel(part.pivot);
    out.x = static_cast<int>(std::max(0.f, box.low.x));
    out.y = static_cast<int>(std::max({0.f, box.low.y, Pixel(part.origin + V{0, high, 0}).y}));
    out.width = std::min(width, static_cast<int>(box.high.x)) - out.x;
    out.height = std::min(height, static_cast<int>(std::min(box.high.y, Pixel(part.origin + V{0, low, 0}).y))) - out.y;
    for (const std::string& b : part.behind) before.insert(before.end(), own.at(b).begin(), own.at(b).end());

    // Turned light is light on a turned part, seen by a camera that has turned with it.
    std::deque<Piece> copies;
    if (turned != 0) {
        for (const Piece* piece : pieces) copies.push_back(*piece);
        pieces.clear();
        // The deque keeps the copies in place while pointers to them are collected. The studio's
        // own pieces stay unturned for the next Draw.
        for (Piece& piece : copies) piece.Turn(part.pivot, {0, 0, turned}), piece.Finish(), pieces.push_back(&piece);
        shades = pieces;
    }
    const float c = std::cos(turned), s = std::sin(turned);
    // Hems are known for the part as it hangs, so a place on the turned copy is turned back before
    // it is compared with them.
    const auto fade = [&](V p) { return Faded(part, part.pivot + Rolled(p - part.pivot, {0, 0, -turned})); };
    out.pixels = Sample(out.width, out.height, [&](F x, F y) {
        x += out.x - out.pivot.x, y += out.y - out.pivot.y;
        // Rows run downwards, hence these signs: at a quarter turn, a pixel 10 to the right of the
        // pivot looks at the place 10 above it. The part thus appears unturned in the picture, and
        // only its light has changed.
        return Look(
            pieces, before, x * c + y * s + out.pivot.x, y * c - x * s + out.pivot.y,
            [&](const Piece*) -> const Pieces& { return shades; }, fade);
    });
    return Trimmed(out);
}
Picture Studio::DrawWhole() const {
    Pieces all;
    std::map<const Piece*, const Pieces*> shades;
    // A piece keeps the shade of its own part, so the whole matches the parts that are drawn one
    // by one.
    for (const auto& [name, pieces] : own)
        for (const Piece* piece : pieces) all.push_back(piece), shades[piece] = &around.at(name);
    Picture out{0, 0, width, height, {}, Pixel({})};
    out.pixels = Sample(width, height, [&](F x, F y) {
        return Look(
            all, {}, x, y, [&](const Piece* piece) -> const Pieces& { return *shades.at(piece); },
            [](V) { return 1.f; });
    });
    return out;
}

// What a mood changes on a head, with soft edges: laid over the bare head it gives the head in that mood.
Picture Changes(const Picture& bare, const Picture& moved) {
    constexpr int soft = 3;
    Picture out = moved;
    std::vector<float> near(moved.pixels.size());
    for (int y = 0; y < out.height; ++y)
        for (int x = 0; x < out.width; ++x) {
            // Both pictures were trimmed, each to its own frame, so pixels are matched by their
            // place on the canvas. Outside the bare one counts as clear.
            const int u = x + moved.x - bare.x, v = y + moved.y - bare.y;
            const bool isThere = u >= 0 && v >= 0 && u < bare.width && v < bare.height;
            const solids::Pixel a = isThere ? bare.pixels[static_cast<size_t>(v) * bare.width + u] : solids::Pixel{};
            const solids::Pixel b = moved.pixels[static_cast<size_t>(y) * out.width + x];
            if (std::max({std::fabs(a.r - b.r), std::fabs(a.g - b.g), std::fabs(a.b - b.b), std::fabs(a.a - b.a)}) <
                .012f)
                continue;
            // A changed pixel counts fully up to 1 pixel away, half at 2.5 and not at all from 4
            // on. The largest value wins where several overlap.
            for (int j = std::max(-soft - 1, -y); j <= std::min(soft + 1, out.height - 1 - y); ++j)
                for (int i = std::max(-soft - 1, -x); i <= std::min(soft + 1, out.width - 1 - x); ++i) {
                    float& n = near[static_cast<size_t>(y + j) * out.width + x + i];
                    n = std::max(n, Clamp(1 - (Length(static_cast<float>(i), static_cast<float>(j)) - 1) / soft));
                }
        }
    for (size_t i = 0; i < near.size(); ++i) out.pixels[i] = out.pixels[i] * near[i];
    return Trimmed(out);
}

// Render hands these names on to EyesOf, and those below to MouthOf; a new one needs a line there,
// or it comes out as neutral.
const char* const moods[] = {"neutral", "glad", "surprised", "sad", "closed"};
const char* const mouths[] = {"neutral", "glad", "surprised", "sad", "a", "e", "o"};

}  // namespace

std::vector<PartInfo> Parts(Sculptor make) {
    const Figure figure = make({});
    std::vector<PartInfo> all;
    for (const Part& part : figure.parts) {
        // Must be the same turn as in Studio, or the skeleton's joints would not fit the pictures.
        const V round{0, -figure.faces * (part.OnHead() ? .33f : .23f), 0},
            pivot = Rolled(part.origin + part.pivot, round);
        all.push_back({part.name, part.on, {pivot.x, pivot.y, 0}});
        if (part.IsArm()) all.push_back({part.name + "_raised", part.on, all.back().pivot});
        if (part.name != "head") continue;
        // Faces come right after the head, in front of it but behind later parts. The last entry
        // has the head's pivot, which is passed on from one to the next.
        for (const std::string mood : moods) all.push_back({"eyes_" + mood, "head", all.back().pivot});
        for (const std::string mouth : mouths) all.push_back({"mouth_" + mouth, "head", all.back().pivot});
    }
    return all;
}

Picture Render(Sculptor make, const std::string& part, float pixelsPerMetre) {
    const Studio studio(make({}), pixelsPerMetre);
    const auto face = [&](const Mood& mood, float high, float low) {
        return Changes(studio.Draw("head", 0, high, low),
                       Studio(make(mood), pixelsPerMetre).Draw("head", 0, high, low));
    };
    // The mouth is left out here, and the eyes for mouths below, so that just one of them differs
    // from the bare head. The limits are metres from the head's origin.
    if (part.starts_with("eyes_")) return face({EyesOf(part.substr(5)), {0}}, .17f, -.11f);
    if (part.starts_with("mouth_")) return face({{Lids::None}, MouthOf(part.substr(6))}, -.03f, -.26f);
    if (!part.ends_with("_raised")) return studio.Draw(part);
    // A raised arm turns its lit side down.
    const std::string arm = part.substr(0, part.size() - 7);
    // About 109 degrees for an upper arm and 149 for the rest, with opposite signs for the two
    // sides.
    return studio.Draw(arm, (arm.ends_with("right") ? 1 : -1) * (arm.starts_with("upper") ? 1.9f : 2.6f));
}
Picture RenderWhole(Sculptor make, const std::string& mood, float pixelsPerMetre) {
    // One word sets both eyes and mouth, so "a" gives a talking mouth under neutral eyes.
    return Studio(make({EyesOf(mood), MouthOf(mood)}), pixelsPerMetre).DrawWhole();
}

}  // namespace people
