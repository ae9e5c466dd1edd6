// How far eight places are from solids. For the renderer only.
#pragma once

#include <span>

#include "Solids.h"

namespace solids {

// Along a bow, a quadratic curve from the origin towards `b` to `c`, whose thickness changes on its way.
inline F BowDistance(const W& p, V b, V c, V thick, float strands) {
    const W bend = Eights((c - b * 2)), start = Eights(b * 2);
    const auto to = [&](F t) { return (start + bend * t) * t - p; };
    F t = F(0), least = Dot(p, p);
    for (const float at : {.25f, .5f, .75f, 1.f}) {
        const W off = to(F(at));
        const F square = Dot(off, off);
        t = Pick(square < least, F(at), t), least = Min(least, square);
    }
    for (int i = 0; i < 3; ++i) {
        const W off = to(t), slope = start + bend * (t * 2.f);
        const F square = Dot(slope, slope), curved = square + Dot(off, bend) * 2.f;
        t = Clamp(t - Dot(off, slope) / Max(Pick(curved > square * .2f, curved, square), F(1e-9f)));
    }
    const F rest = 1.f - t, radius = rest * rest * thick.x + rest * t * (2 * thick.y) + t * t * thick.z;
    const W off = W{} - to(t);
    const F far = Length(off);
    if (strands <= 0) return far - radius;
    const F across = Dot(off, Eights(Unit(Cross(b, c)))) / Max(far, F(1e-6f));
    return (far - radius * (Sine(across * strands + 1.5708f) * .045f + 1.f)) * .85f;
}
inline F LensDistance(const W& p, V size, V way) {
    F out;
    const float n = 2 / std::max(1.f, way.z);
    for (int i = 0; i < lanes; ++i) {
        const float x = std::fabs(p.x[i]) / size.x, y = p.y[i] - way.y * std::min(x * x, 1.5f);
        const float high = y > 0 ? size.y : way.x, b = std::fabs(y) / high;
        const float slope = Length(2 * x / size.x, n * std::pow(std::max(b, .02f), n - 1) / high);
        const float flat = (x * x + std::pow(b, n) - 1) / slope, deep = std::fabs(p.z[i]) - size.z;
        out[i] = std::min(std::max(flat, deep), 0.f) + Length(std::max(flat, 0.f), std::max(deep, 0.f));
    }
    return out * .8f;
}

inline F Distance(const Form& s, const W& at) {
    const V size = s.size;
    const float round = s.round;
    const auto bulge = [](F x, float half) { return Max(1.f - x * x * (1 / (half * half)), 0.f); };
    const auto edge = [](F a, F b, F r) {  // two distances that meet in a round edge
        return Length(Max(a + r, 0.f), Max(b + r, 0.f)) + Min(Max(a, b) + r, 0.f) - r;
    };
    W p = at - Eights(s.place);
    if (s.right.x + s.up.y < 2) p = {Dot(p, Eights(s.right)), Dot(p, Eights(s.up)), Dot(p, Eights(s.back))};
    if (s.bend != 0) p.y -= p.x * p.x * s.bend;
    if (s.wave != 0) p.z += Sine(p.x * s.waves) * s.wave;
    float trust = s.trust;
    if (s.deep != 1) p.z = p.z * (1 / s.deep), trust *= std::min(1.f, s.deep);
    const F x = Abs(p.x), y = Abs(p.y), z = Abs(p.z);
    switch (s.shape) {
        case Shape::Box: {
            const W q = W{x, y, z} - Eights(size - All(round));
            F d = Length(Max(q, W{})) + Min(Most(q), 0.f) - round;
            if (s.puff != 0 && size.y == Least(size))
                d -= bulge(x, size.x) * bulge(z, size.z) * s.puff;
            else if (s.puff != 0)
                d -= bulge(y, size.y) * (size.z == Least(size) ? bulge(x, size.x) : bulge(z, size.z)) * s.puff;
            return d * trust;
        }
        case Shape::Disc: {
            const float oval = size.x / size.z, h = size.y - round, slope = s.tip - size.x,
                        shrink = std::min(1.f, 1 / oval);
            const F out = Length(x, z * oval);
            const F t =
                Clamp(((s.tip - round - out) * slope + (h - p.y) * (2 * h)) * (1 / (slope * slope + 4 * h * h)));
            const F ax = out - Min(out, Pick(p.y < 0.f, F(size.x), F(s.tip)) - round),
                    bx = out - s.tip + round + t * slope;
            const F d = Min(Length(ax, y - h), Length(bx, p.y - h + t * (2 * h)));
            const F flat = (Pick((bx < 0.f) & (y < h), -d, d) - round) * shrink;
            return (s.puff != 0 ? flat - bulge(out, size.x) * s.puff : flat) * trust;
        }
        case Shape::Egg: {
            const W inverse = Eights(All(1) / size), q = p * inverse;
            const F far = Length(q), inside = (far - 1.f) * Least(size);
            return Pick(far < .5f, inside, Max(far * (far - 1.f) / Length(q * inverse), inside)) * trust;
        }
        case Shape::Pad: {
            const W inverse = Eights(All(1) / size), q = p * inverse;
            const F xx = q.x * q.x, yy = q.y * q.y, square = Length(xx, yy) + 1e-6f;
            const F far = Root(square + q.z * q.z) + 1e-6f, inside = (far - 1.f) * Least(size);
            const W slope = W{q.x * xx / square, q.y * yy / square, q.z} * inverse;
            return Pick(far < .5f, inside, Max(far * (far - 1.f) / Length(slope), inside)) * trust;
        }
        case Shape::Rod: {
            const float length = 2 * Length(size), thinner = (round - s.tip) / length;
            const F along = Dot(p, Eights(size * (2 / length))) + length / 2;
            const F square = Dot(p, p) - (along - length / 2) * (along - length / 2), aside = Root(Max(square, 0.f));
            // the largest of all balls between the two ends
            const F to = along - aside * (thinner / std::sqrt(std::max(.01f, 1 - thinner * thinner)));
            const F on = Min(Max(to, 0.f), F(length));
            return (Length(along - on, aside) - round + on * thinner) * trust;
        }
        case Shape::Ring:
            return (Length(edge(x - size.x, z - size.z, F(size.y)), y) - round) * trust;
        case Shape::Leaf: {  // two arcs that meet in points
            const float arc = (size.x * size.x + size.z * size.z) / (2 * size.z), off = arc - size.z;
            const F flat = Pick((x - size.x) * off > z * size.x, Length(x - size.x, z), Length(x, z + off) - arc);
            return edge(flat, Abs(p.y - z * s.puff) - size.y, F(round)) * trust;
        }
        case Shape::Bow:
            return BowDistance(p, s.way, size, s.thick, s.strands) * trust;
        case Shape::Lens:
            return LensDistance(p, size, s.way) * trust;
    }
    return F(1e9f);
}

// Melts a solid into what came before it, or cuts it out of that. `share`: how much of it shows.
inline F Melt(const Form& s, F before, F d, F& share) {
    const float sign = s.act == Act::Carve ? -1 : 1;
    d = d * sign;
    if (s.blend <= 0) {
        share = Pick((before - d) * sign > 0.f, F(1), F(0));
        return Pick(share > 0.f, d, before);
    }
    share = Clamp((before - d) * (.5f * sign / s.blend) + .5f);
    return Mix(before, d, share) - share * (1.f - share) * (sign * s.blend);
}

// Whether any of eight places may be so `near` to a bow. Strands of hair are long, thin and many, so a ball around them
// says little, and their distance takes long to work out: the straight line between their ends comes first.
inline bool MayReach(const Form& bow, const W& at, F near) {
    if (bow.deep != 1 || bow.wave != 0 || bow.bend != 0) return true;
    const V line = bow.Out(bow.size), bulge = bow.way * .5f - bow.size * .25f;
    const W off = at - Eights(bow.place);
    const F along = Clamp(Dot(off, Eights(line)) * (1 / std::max(Dot(line, line), 1e-9f)));
    const W aside = off - Eights(line) * along;
    const F reach = Max(near + (Length(bulge) + Most(bow.thick) + bow.blend * .6f), 0.f);
    return Any(Dot(aside, aside) < reach * reach);
}

// Whether a solid can change how far some places are from what came before it, as far as that is within `limit`.
inline bool Counts(const Form& s, const W& p, F nearest, F limit = F(1e9f)) {
    const W off = p - Eights(s.heart);
    const F near = s.act == Act::Carve ? F(s.blend) : Min(nearest + s.blend, limit + s.melt);
    const F within = Max(near, near * 1.4f), reach = Max(within + s.reach, 0.f);  // some distances come out short
    return Any(Dot(off, off) < reach * reach) && (s.shape != Shape::Bow || MayReach(s, p, within));
}

// Solids of which each melts into all that came before it. `which` also tells what is nearest. What lies farther than
// `limit` need not be exact.
template <class Solids>
F Nearest(const Solids& all, const W& p, F limit = F(1e9f), Mask* which = nullptr) {
    F nearest = F(1e9f);
    for (size_t i = 0; i < all.size(); ++i) {
        const Form& s = all[i];
        if (s.act == Act::Stain) continue;
        if (!Counts(s, p, nearest, limit)) continue;
        const F d = Distance(s, p);
        F share;
        const Mask first = nearest > 1e8f;
        const F melted = Melt(s, nearest, d, share);
        if (s.act == Act::Carve) {
            if (which && !s.isPlain) *which = Pick(share > .5f, Mask(static_cast<int>(i)), *which);
            nearest = melted;
        } else {
            if (which) *which = Pick((share > .5f) | first, Mask(static_cast<int>(i)), *which);
            nearest = Pick(first, d, melted);
        }
    }
    return nearest;
}

// Those of some solids that eight rays come near, so that each step along them looks at few. With `wide` also what lies
// aside by less than so many times the way there: it softens a shadow.
template <class Solid>
class Few {
public:
    Few(std::span<const Solid> all, const W& from, const W& way, float wide = 0) {
        float melt = .01f;                                                 // whatever comes later may melt with it
        for (const Solid& s : all) melt = std::max(melt, 1.4f * s.blend);  // some distances come out short
        for (const Solid& s : all) {
            const W off = Eights(s.heart) - from;
            const F along = Max(Dot(off, way), 0.f);
            const W aside = off - way * along;
            const F reach = along * wide + (s.reach + melt);
            const bool isBase = s.act == Act::Add || !solids.empty();  // else there is nothing to carve
            if (s.act != Act::Stain && isBase && Any(Dot(aside, aside) < reach * reach)) solids.push_back(&s);
        }
    }
    size_t size() const { return solids.size(); }
    const Solid& operator[](size_t i) const { return *solids[i]; }

private:
    std::vector<const Solid*> solids;
};

template <class Solids>
W Normal(const Solids& all, const W& p, float step) {
    W n;
    for (const V k : {V{1, -1, -1}, V{-1, -1, 1}, V{-1, 1, -1}, V{1, 1, 1}})
        n += Eights(k) * Nearest(all, p + Eights(k * step));
    return Unit(n);
}

// Eight rays; the rest of what rooms need of them.
struct Rays {
    W from, way, inverse, start;
    Rays(const W& from, const W& way)
        : from(from), way(way), inverse(Eights(All(1)) / (way + Eights(All(1e-7f)))), start(from * inverse) {}
    W At(F t) const { return from + way * t; }
};
inline F Enter(const Box& box, const Rays& ray, F& end) {  // brings `end` forward to where the rays leave
    const W a = Eights(box.low) * ray.inverse - ray.start, b = Eights(box.high) * ray.inverse - ray.start;
    end = Min(end, Least(Max(a, b)));
    return Max(Most(Min(a, b)), 0.f);
}
inline bool Meets(const Box& box, const Rays& ray, F end) { return Any(Enter(box, ray, end) < end); }

}  // namespace solids
