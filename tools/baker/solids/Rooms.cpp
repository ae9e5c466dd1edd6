// Paints rooms. What makes it fast: rays go eight at a time. Every fourth pixel gathers light, its neighbours looking
// to other sides, and pixels on the same surface share what they found: soft light without noise, from few rays. The
// surroundings that those rays meet are lit as they were when an earlier ray came by. And only edges are looked at
// closely.
#include "Rooms.h"

#include <array>
#include <atomic>
#include <bit>
#include <thread>

#include "Rays.h"

namespace rooms {

Solid& Piece::Add(Shape shape, V place, V size, const Material& material, float round) {
    if (shape == Shape::Rod) place += size * .5f, size = size * .5f;
    if (shape != Shape::Rod && shape != Shape::Ring) round = std::min(round, Least(size) * .999f);
    return solids.emplace_back(Solid{{shape, place, size, round, shape == Shape::Disc ? size.x : round}, material});
}

Piece& Piece::Finish() {
    const auto glass = std::stable_partition(solids.begin(), solids.end(), [](auto& s) { return !s.material.clear; });
    if (glass != solids.begin() && glass != solids.end()) {
        Piece panes;  // all glass is one, so that only its near side shows; each cloud of steam is another
        for (auto s = glass; s != solids.end(); ++s) {
            const bool soft = s->material.gloss == 0;
            if (soft && (s->blend == 0 || veils.empty())) veils.emplace_back();
            (soft ? veils.back() : panes).solids.push_back(*s);
        }
        if (!panes.solids.empty()) veils.push_back(panes);
        for (Piece& veil : veils) veil.Finish();
        solids.erase(glass, solids.end());
    }
    groups.clear(), box = {};
    for (size_t i = 0; i < solids.size(); ++i) {
        Solid& s = solids[i];
        s.Settle();
        Material& m = s.material;
        m.mean = m.pattern ? V{} : m.colour;
        for (float k = 0; k < 1 && m.pattern; k += 1 / 64.f)
            m.mean += Mix(m.colour, m.second, Clamp(m.pattern({k * 9, k * 5, k}, {k * 7, k, k}))) * (1 / 64.f);
        if (s.blend == 0 || i == 0) groups.push_back({i, i, {}});
        ++groups.back().end;
        if (s.act != Act::Add) continue;
        groups.back().box.Add(s), box.Add(s);
    }
    return *this;
}

V Scene::Outside(V way) const {
    if (way.z > 0 && way.y < 1.2f * way.z) return Mix(horizon, sky, Smooth(0, .6f, way.y));
    return Mix(below, above, Smooth(-.6f, .8f, way.y));
}
V Scene::Seen(V place) const {
    const V way = (place - eye) * (-eye.z * metre / (place.z - eye.z));
    return {way.x, level - way.y, 0};
}

void Picture::Clear() {
    across = static_cast<int>(std::lround(width * scale)), down = static_cast<int>(std::lround(height * scale));
    colour.assign(static_cast<size_t>(across) * down, {}), cover.assign(colour.size(), 0);
}

namespace {

constexpr float fine = .0003f, coarse = .001f;  // how near a ray comes to what it hits

struct Hits {
    F distance;
    Mask what = Mask(-1);  // which piece (from the 16th bit) and which of its groups; -1: none
};

// Also tells which solid is there, and its colour, which melts like the shape.
F Distance(const Piece& piece, const Piece::Group& group, const W& p, Mask* solid = nullptr, W* colour = nullptr) {
    const Solid& first = piece.solids[group.first];
    F all = solids::Distance(first, p);
    if (solid) *solid = Mask(static_cast<int>(group.first)), *colour = Eights(first.material.colour);
    for (size_t i = group.first + 1; i < group.end; ++i) {
        const Solid& s = piece.solids[i];
        F share;
        if (s.act != Act::Stain)
            all = Melt(s, all, solids::Distance(s, p), share);
        else if (solid)
            share = 1.f - Smooth(-s.blend, s.blend, solids::Distance(s, p));
        if (solid) *solid = Pick(share > .5f, Mask(static_cast<int>(i)), *solid);
        if (solid) *colour = Mix(*colour, Eights(s.material.colour), share);
    }
    return all;
}
W Normal(const Piece& piece, const Piece::Group& group, const W& p) {
    W n;
    for (const V k : {V{1, -1, -1}, V{-1, -1, 1}, V{-1, 1, -1}, V{1, 1, 1}})
        n += Eights(k) * Distance(piece, group, p + Eights(k * .0007f));
    return Unit(n);
}

// All groups of some pieces, in a tree of boxes: rays look at few of them, the nearest first, which hide the others.
class Tree {
public:
    explicit Tree(std::span<const Piece> all, bool blind = false) : pieces(all.data()) {
        std::vector<Node> leaves;
        for (size_t i = 0; i < all.size(); ++i)
            for (size_t k = 0; k < all[i].groups.size() && all[i].blind == blind; ++k)
                leaves.push_back({all[i].groups[k].box, static_cast<int>(i << 16 | k)});
        nodes.reserve(2 * leaves.size());
        if (!leaves.empty()) Grow(leaves);
    }
    const Piece& PieceOf(int what) const { return pieces[what >> 16]; }
    const Piece::Group& GroupOf(int what) const { return PieceOf(what).groups[what & 0xffff]; }

    // Brings the distances forward to where the rays meet something; to 0 if only `whether` they do is asked.
    void Trace(const Rays& ray, Hits& hits, float near, bool whether = false) const {
        std::array<int, 64> open;  // one for each step down, and each halves what is left
        int count = 0;
        if (!nodes.empty()) open[count++] = 0;
        while (count > 0) {
            const int at = open[--count];
            const Node& node = nodes[at];
            F end = hits.distance;
            const F begin = Enter(node.box, ray, end);
            if (!Any(begin < end)) continue;
            if (node.what < 0) {
                const bool up = Along(One(ray.way, 0), node.axis) > 0;
                open[count++] = up ? node.second : at + 1, open[count++] = up ? at + 1 : node.second;
                continue;
            }
            March(node.what, ray, begin, end, hits, near, whether);
            if (whether && !Any(hits.distance > 0.f)) return;
        }
    }

private:
    struct Node {
        Box box;
        int what = -1;  // a leaf; else the first half follows at once
        int second = 0, axis = 0;
    };
    const Piece* pieces;
    std::vector<Node> nodes;

    static float Along(V v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }
    void Grow(std::span<Node> leaves) {
        if (leaves.size() == 1) return nodes.push_back(leaves[0]);
        Box all, middles;
        for (const Node& leaf : leaves) {
            all.Add(leaf.box.low), all.Add(leaf.box.high);
            middles.Add(leaf.box.low + leaf.box.high);
        }
        const V size = middles.high - middles.low;
        const int axis = size.x == Most(size) ? 0 : size.y == Most(size) ? 1 : 2;
        const size_t half = leaves.size() / 2, at = nodes.size();
        std::nth_element(leaves.begin(), leaves.begin() + static_cast<ptrdiff_t>(half), leaves.end(),
                         [&](const Node& a, const Node& b) {
                             return Along(a.box.low + a.box.high, axis) < Along(b.box.low + b.box.high, axis);
                         });
        nodes.push_back({all, -1, 0, axis});
        Grow(leaves.first(half));
        nodes[at].second = static_cast<int>(nodes.size());
        Grow(leaves.subspan(half));
    }
    void March(int what, const Rays& ray, F t, F end, Hits& hits, float near, bool whether) const {
        const Piece::Group& group = GroupOf(what);
        const Solid& first = PieceOf(what).solids[group.first];
        const size_t count = group.end - group.first;
        const Few<Solid> few({&first, count > 1 ? count : 0}, ray.from, ray.way);
        if (count > 1 && few.size() == 0) return;
        Mask open = t < end;
        for (int k = 0; k < 99 && Any(open); ++k) {
            const F d = count > 1 ? Nearest(few, ray.At(t)) : solids::Distance(first, ray.At(t));
            const Mask met = open & (d < near);
            end = Pick(met, whether ? F(0) : t, end), hits.distance = Pick(met, end, hits.distance);
            hits.what = Pick(met, Mask(what), hits.what);
            // Fine rays that went too far come back; coarse ones may end inside.
            t += near == fine ? d : Max(d + Min(d * .5f, .01f), 2 * near);
            open &= t < end;
        }
    }
};

struct Surface {
    float distance = 60;
    V p, n, colour;
    const Solid* solid = nullptr;  // none: the ray left the house
    const Piece* piece = nullptr;
    bool veiled = false;  // glass or steam may be before it
};

// A close look at what eight rays meet of some pieces.
std::array<Surface, lanes> Look(const Rays& ray, const Tree& things) {
    std::array<Surface, lanes> all;
    Hits hits{F(all[0].distance)};
    things.Trace(ray, hits, fine);
    const W p = ray.At(hits.distance);
    for (int i = 0; i < lanes; ++i) {
        const int what = hits.what[i];
        if (what < 0 || all[i].solid) continue;
        const Piece& piece = things.PieceOf(what);
        const Piece::Group& group = things.GroupOf(what);
        const W n = Normal(piece, group, p);
        W colour;
        Mask solid;
        Distance(piece, group, p, &solid, &colour);
        for (int k = i; k < lanes; ++k)  // most often all are on the same thing
            if (hits.what[k] == what)
                all[k] = {hits.distance[k], One(p, k), One(n, k), One(colour, k), &piece.solids[solid[k]], &piece};
    }
    return all;
}
Rays Through(const Scene& scene, F x, F y) {  // places of the canvas
    return {Eights(scene.eye), Unit(W{x, scene.level - y, F(-scene.eye.z * scene.metre)})};
}

V ToScreen(V c) {  // bright, soft at the upper end, and orange stays orange
    const auto tone = [](float v) { return v * (2.51f * v + .03f) / (v * (2.43f * v + .59f) + .14f); };
    c = Max(Mix(All(Dot(c, {.25f, .6f, .15f})), c, 1.12f) * .8f, All(.0001f));
    c = Mix(V{tone(c.x), tone(c.y), tone(c.z)}, c * (tone(Most(c)) / Most(c)), .5f);
    return {std::sqrt(Clamp(c.x)), std::sqrt(Clamp(c.y)), std::sqrt(Clamp(c.z))};
}

// Directions all around, in sixteen turns that have some of everywhere.
const std::array<W, 16> around = [] {
    std::array<W, 16> turns;
    for (int k = 0; k < 16 * lanes; ++k) {
        const float z = (2 * k + 1.f) / (16 * lanes) - 1, r = std::sqrt(1 - z * z), angle = k * 3.8832220f;
        const int turn = (k & 1) << 3 | (k & 2) << 1 | (k & 4) >> 1 | (k & 8) >> 3;  // neighbours look far apart
        Set(turns[turn], k / 16, {r * std::cos(angle), r * std::sin(angle), z});
    }
    return turns;
}();
// The light that comes to a surface: from all around, and how much is seen of each lamp; summed up over several looks.
struct Received {
    V soft;
    F seen = F(0);
    float looks = 0;
    void Add(const Received& r, float weight) {
        soft += r.soft * weight, seen += r.seen * weight, looks += r.looks * weight;
    }
    Received Mean() const { return {soft * (1 / looks), seen * (1 / looks), 1}; }
};

enum class Show {
    All,
    Shell,  // alone, but lit as it is with all the pieces there
    Pieces  // on clear ground
};
class Painter {
public:
    static constexpr int tile = 256;  // pixels

    // `where`: only what is covered there is painted; it shows the same in fewer pixels.
    Painter(const Scene& all, Picture& picture, Show show, const Picture* where, const Air* air)
        : picture(picture), scene(all), show(show), where(where), air(air) {
        for (const Piece& p : scene.pieces)
            for (const Piece& veil : p.veils) veils.emplace_back(std::span(&veil, 1));
        for (const Piece& p : scene.pieces) scene.lights.insert(scene.lights.end(), p.lights.begin(), p.lights.end());
        scene.lights.resize(std::min<size_t>(scene.lights.size(), lanes));
        for (size_t i = 0; i < scene.lights.size(); ++i)
            Set(lamps, i, scene.lights[i].place), ends[i] = scene.lights[i].End();
    }
    Painter(const Painter&) = delete;  // it points into itself
    // Rows that start at a multiple of tile meet the others without a seam, whoever painted them.
    void Paint(int from, int to) {
        spots.assign(1 << 14, {});
        for (int y = from; y < to; y += tile)
            for (int x = 0; x < picture.across; x += tile) PaintTile(x, y, to);
    }

private:
    static constexpr int step = 2, edge = 10;  // pixels from one that gathers light to the next; how far it is shared
    struct Spot {                              // how a place is lit that rays met on their way from somewhere else
        uint64_t key = 0;
        const Solid* solid = nullptr;
        F seen = F(0);  // of each lamp
    };

    // ---- Light ----
    Hits Trace(const Rays& ray, F limit, bool whether = false, bool sun = false) const {
        Hits hits{limit};
        things.Trace(ray, hits, coarse, whether);
        if (sun) blinds.Trace(ray, hits, coarse, whether);
        return hits;
    }
    template <class T>
    static Vec<T> Falling(const Light& lamp, const Vec<T>& to, const Vec<T>& n) {
        const T square = Dot(to, to), far = square * (1 / (lamp.reach * lamp.reach));
        const T light = Max(Dot(n, to), T(0)) * Clamp(1.f - far * (1 / 9.f)) / (Root(square) * (far + 1.f));
        return {light * lamp.colour.x, light * lamp.colour.y, light * lamp.colour.z};
    }
    // Which places are seen from some surfaces; those behind them only if light comes through, and none that are too
    // far `off`.
    F Seen(const W& p, const W& n, F thin, const W& places, F off, bool sun = false) const {
        const W to = places - p;
        const F start = Pick(Dot(to, n) > 0.f, F(.004f), -thin);
        const W way = to - n * start;
        const F far = Length(way), limit = Pick(((start > 0.f) | (thin > 0.f)) & (far < off), far, F(0));
        if (!Any(limit > 0.f)) return F(0);
        return Pick(Trace({p + n * start, way * (1.f / far)}, limit, true, sun).distance > 0.f, F(1), F(0));
    }
    // Rays go far apart: what one of them found out speaks for a quarter of its way around.
    const Spot& SpotAt(int what, V p, V way, float distance) {
        const uint32_t power = std::bit_cast<uint32_t>(std::max(distance, .25f)) >> 23;
        const float size = std::bit_cast<float>((power - 2) << 23);
        const auto step = [&](float v) { return static_cast<uint64_t>(static_cast<int>(v / size + 4096)) & 0x1fff; };
        const uint64_t key = (step(p.x) << 50 | step(p.y) << 37 | step(p.z) << 24 | (power & 15) << 20) ^
                             static_cast<uint64_t>(what + 1) << 2 ^ (way.y > 0) << 1 ^ (way.z > 0);
        Spot& spot = spots[key * 0x9E3779B97F4A7C15u >> 50];
        if (spot.key == key) return spot;
        const Piece& piece = things.PieceOf(what);
        W colour;
        Mask solid;
        Distance(piece, things.GroupOf(what), Eights(p), &solid, &colour);
        spot = {key, &piece.solids[solid[0]], F(0)};
        if (spot.solid->material.glow == 0) spot.seen = Seen(Eights(p), Eights(way * -1), F(0), lamps, ends);
        return spot;
    }
    // Roughly what rays see. Small bright spots are held back: few rays meet them, and that would be noise.
    W Glimpse(const Rays& ray) {
        const Hits hits = Trace(ray, F(60));
        const W p = ray.At(hits.distance), n = W{} - ray.way;
        W light = Mix(Eights(scene.below), Eights(scene.above), n.y * .5f + .5f) * .42f, paint, own;
        std::array<F, lanes> seen{};
        for (int k = 0; k < lanes; ++k) {
            if (hits.what[k] < 0) Set(own, k, scene.Outside(One(ray.way, k)));
            if (hits.what[k] < 0) continue;
            const Spot& spot = SpotAt(hits.what[k], One(p, k), One(ray.way, k), hits.distance[k]);
            const Material& m = spot.solid->material;
            seen[k] = spot.seen, m.glow > 0 ? Set(own, k, m.mean * m.glow) : Set(paint, k, m.mean);
        }
        for (size_t i = 0; i < scene.lights.size(); ++i) {
            const Light& l = scene.lights[i];
            F sees;
            for (int k = 0; k < lanes; ++k) sees[k] = seen[k][i];
            light += Min(Falling(l, Eights(l.place) - p, n), Eights(l.colour * (2.5f / Most(l.colour)))) * sees;
        }
        return light * paint + own;
    }
    // What eight surfaces receive, each looking the same `count` ways.
    std::array<Received, lanes> Gather(const W& p, const W& n, F thin, const W* ways, int count) {
        W soft;
        for (int k = 0; k < count; ++k) soft += Glimpse({p + n * .004f, Unit(n + ways[k])}) * (1.f / count);
        std::array<Received, lanes> all;
        for (int k = 0; k < lanes; ++k) all[k] = {One(soft, k), F(0), 1};
        for (size_t i = 0; i < scene.lights.size(); ++i) {
            const Light& l = scene.lights[i];
            F seen = F(0);
            int looks = 0;  // half of them will do, but where a shadow begins
            while (looks < count && (looks != 4 || Any((seen > 0.f) & (seen < 4.f))))
                seen += Seen(p, n, thin, Eights(l.place) + ways[looks++] * l.radius, F(l.End()), l.place.z > 0);
            for (int k = 0; k < lanes; ++k) all[k].seen[i] = seen[k] / looks;
        }
        return all;
    }
    // Rays that start near each other and go the same way meet the same things: points of one turn look together.
    void Gather(const std::vector<int>& nodes, int turn) {
        std::array<W, lanes> ways;
        for (int k = 0; k < lanes; ++k) ways[k] = Eights(One(around[turn], k * 5 % lanes));
        for (size_t first = 0; first < nodes.size(); first += lanes) {
            const size_t count = std::min<size_t>(lanes, nodes.size() - first);
            W p, n;
            F thin;
            for (size_t k = 0; k < lanes; ++k) {
                const Surface& s = points[Pixel(nodes[first + std::min(k, count - 1)])];
                Set(p, k, s.p), Set(n, k, s.n), thin[k] = s.solid->material.thin;
            }
            const auto all = Gather(p, n, thin, ways.data(), lanes);
            for (size_t k = 0; k < count; ++k) found[nodes[first + k]] = all[k];
        }
    }
    void GatherAlone(const Surface& s, Received& all) {  // for what is too small to share
        for (const Received& r : Gather(Eights(s.p), Eights(s.n), F(s.solid->material.thin), around.data(), 4))
            all.Add(r, .5f);
    }
    int Pixel(int node) const { return node / (wide / step) * step * wide + node % (wide / step) * step; }

    // How well the light of one surface serves another.
    float Alike(const Surface& a, const Surface& b) const {
        const float turned = Dot(a.n, b.n);
        if (!a.solid || turned < .6f) return 0;
        const float pixels = picture.scale * scene.metre * -scene.eye.z / b.distance;  // in a metre there
        return std::max(0.f, 1 - std::fabs(Dot(a.n, a.p - b.p)) * pixels / 6) * (turned - .6f) * 2.5f;
    }
    // What every `stride`th of the points around a pixel found, as far as it serves a surface there.
    Received Shared(const Surface& s, int x, int y, float reach, int stride = 1) const {
        Received all;
        const int far = static_cast<int>(reach * step);
        for (int v = std::max(0, (y - far + 1) / step); v * step <= std::min(y + far, high - 1); v += stride)
            for (int u = std::max(0, (x - far + 1) / step); u * step <= std::min(x + far, wide - 1); u += stride) {
                const Received& r = found[v * (wide / step) + u];
                if (r.looks == 0) continue;
                const float near = std::min(1.f, reach - std::abs(u * step - x) * (1.f / step)) *
                                   std::min(1.f, reach - std::abs(v * step - y) * (1.f / step));
                all.Add(r, near * Alike(points[v * step * wide + u * step], s));
            }
        return all;
    }
    Received Lit(const Surface& s, int x, int y) {
        Received all = Shared(s, x, y, 1);
        if (all.looks < .2f) all = Shared(s, x, y, 2.5f);
        if (all.looks < .2f) GatherAlone(s, all);
        return all.Mean();
    }

    // ---- Pixels ----
    static V Colour(const Surface& s) {
        const Material& m = s.solid->material;
        if (!m.pattern) return s.colour;
        const V size = s.solid->size, p = s.solid->Own(s.p - s.solid->place);
        V q = p * (1 / m.scale), face = Abs(s.solid->Own(s.n));
        if (10 * Least(size) < Middle(size)) face = All(Least(size)) / size;  // a rug's edge is like its top
        if (s.solid->shape == Shape::Disc) q.z *= size.x / size.z;            // rings follow an oval
        const V grain = size.y == Most(size) ? V{q.y, q.x, q.z} : size.z == Most(size) ? V{q.z, q.x, q.y} : q;
        const bool side = face.x == Most(face), top = !side && face.y == Most(face);
        const float mark = m.pattern({side ? q.z : q.x, top ? q.z : q.y, Clamp(.5f + .5f * p.y / size.y)}, grain);
        return Mix(m.colour, m.second, Clamp(mark)) * (1 - .5f * Clamp(mark - 1));
    }
    V Shade(const Surface& s, V paint, V way, const Received& r) const {
        const Material& m = s.solid->material;
        if (m.glow > 0) return paint * m.glow;
        const V mirrored = way - s.n * (2 * Dot(way, s.n));
        const float aside = 1 - Clamp(-Dot(way, s.n)), cube = aside * aside * aside;
        const float sharp = 2 / (m.rough * m.rough * m.rough * m.rough + .0005f);
        V light = r.soft, shine = scene.Outside({0, mirrored.y, -1}) * Clamp(Most(light) / Most(scene.above));
        for (size_t i = 0; i < scene.lights.size(); ++i) {
            if (r.seen[i] <= 0) continue;
            const Light& l = scene.lights[i];
            const V to = l.place - s.p, unit = Unit(to);
            light += (Falling(l, to, s.n) + Falling(l, to, s.n * -1) * (m.thin > 0 ? .7f : 0)) * r.seen[i];
            const float off = 1 - Dot(mirrored, unit);  // from the lamp's mirror image
            if (off * sharp < 12)
                shine += Falling(l, to, unit) * (std::pow(1 - off, sharp) * std::min(sharp * .06f, 6.f) * r.seen[i]);
        }
        const float edge = cube * aside * aside * (1 - m.rough) * std::min(1.f, m.gloss * 12);
        const V metal = Mix(All(1), paint, Smooth(.3f, .6f, m.gloss));
        const V threads = Mix(paint, All(1), .3f) * (m.fuzz * cube);
        return Mix(light * paint, shine * metal, Mix(m.gloss, 1, edge)) + light * threads;
    }
    Rays Through(F x, F y) const {
        return rooms::Through(scene, x * (1 / picture.scale) + picture.left, y * (1 / picture.scale) + picture.top);
    }
    const Tree& Visible() const { return show == Show::Shell ? shell : things; }
    bool Drawn(const Surface& s) const {
        return s.solid ? show != Show::Pieces || s.piece != &scene.pieces[0] : show == Show::All;
    }
    bool Wanted(int x, int y) const {
        if (!where) return true;
        const float cell = picture.scale / where->scale;
        const int u = std::clamp(static_cast<int>(x / cell), 0, where->across - 1);
        return where->cover[std::clamp(static_cast<int>(y / cell), 0, where->down - 1) * where->across + u] >
               (show == Show::Pieces ? 1 : 0);
    }
    void PaintTile(int left, int top, int end) {
        const int right = std::min(tile, picture.across - left), bottom = std::min(tile, end - top);
        bool wanted = false;
        for (int i = 0; i < tile * tile / lanes; i += lanes)
            wanted = wanted || Wanted(left + i % tile, top + i / tile * lanes);
        if (!wanted) return;
        wide = (right + 2 * edge + lanes - 1) / lanes * lanes, high = (bottom + 2 * edge + 1) / step * step;
        points.assign(static_cast<size_t>(wide) * high, {});
        found.assign(points.size() / (step * step), {});
        F across;
        for (int i = 0; i < lanes; ++i) across[i] = i + .5f;
        for (int i = 0; i < wide * high; i += lanes) {
            const int x = left + i % wide - edge, y = top + i / wide - edge;
            if (!Wanted(x, y) && !Wanted(x + lanes - 1, y)) continue;
            const Rays rays = Through(across + static_cast<float>(x), F(y + .5f));
            const auto seen = Look(rays, Visible());
            F far;
            for (int k = 0; k < lanes; ++k) far[k] = seen[k].distance;
            bool veiled = false;
            for (const Tree& veil : veils) veiled = veiled || Meets(veil.PieceOf(0).box, rays, far);
            for (int k = 0; k < lanes; ++k)
                points[i + k] = seen[k], points[i + k].veiled = veiled && show != Show::Shell;
        }
        const auto each = [&](const auto& work) {  // of the points that gather
            for (int i = 0; i < static_cast<int>(found.size()); ++i)
                if (const Surface& s = points[Pixel(i)]; s.solid && Drawn(s))
                    work(s, i % (wide / step) * step, i / (wide / step) * step, i);
        };
        std::array<std::vector<int>, 16> turns;  // four by four points together look everywhere
        each([&](const Surface&, int x, int y, int i) {
            const int a = (x + left) / step, b = (y + top) / step;
            turns[((a ^ b) & 1) | (b & 1) << 1 | ((a ^ b) & 2) << 1 | (b & 2) << 2].push_back(i);
        });
        for (int turn = 0; turn < 16; ++turn) Gather(turns[turn], turn);
        for (int pass = 0; pass < 2; ++pass) {
            std::vector<Received> shared(found.size());
            each([&](const Surface& s, int x, int y, int i) {
                Received all = Shared(s, x, y, 2.5f, 1 + pass);
                if (all.looks < 2.5f && pass == 0) GatherAlone(s, all);
                shared[i] = all.Mean();
            });
            found.swap(shared);
        }
        for (int y = 0; y < bottom; ++y)
            for (int x = 0; x < right; ++x) PaintPixel(x + edge, y + edge, left + x, top + y);
    }
    void PaintPixel(int x, int y, int px, int py) {  // x, y: among the points
        const Surface& s = points[y * wide + x];
        bool plain = true, drawn = false;
        for (const Surface* o : {&s - wide, &s - 1, &s, &s + 1, &s + wide})
            plain = plain && o->solid == s.solid && (!s.solid || Alike(*o, s) > .7f), drawn |= Drawn(*o);
        if (!drawn && !s.veiled) return;
        const size_t pixel = static_cast<size_t>(py) * picture.across + px;
        V& colour = picture.colour[pixel];
        float& cover = picture.cover[pixel];
        Behind behind;
        if (plain && drawn && s.solid)
            colour = ToScreen(Shade(s, Mixed(s, px, py), Unit(s.p - scene.eye), Lit(s, x, y))),
            cover = s.piece != &scene.pieces[0];
        else if (plain && drawn)
            colour = ToScreen(scene.Outside(One(Through(F(px + .5f), F(py + .5f)).way, 0)));
        if (plain && air) behind.Add(s, colour, *air, 1);

        if (!plain || s.veiled) {  // an edge: eight places in the pixel
            F u, v, distance = F(s.distance), covers = F(cover);
            for (int k = 0; k < lanes; ++k) u[k] = px + (k + .5f) / lanes, v[k] = py + (k * 3 % lanes + .5f) / lanes;
            const Rays rays = Through(u, v);
            W colours = Eights(colour);
            if (!plain && drawn) {
                const auto seen = Look(rays, Visible());
                std::array<Received, lanes> light;
                for (int k = 0; k < lanes; ++k) {
                    const Surface& at = seen[k];
                    const V way = One(rays.way, k);
                    distance[k] = at.distance, covers[k] = at.piece && at.piece != &scene.pieces[0];
                    if (at.solid && Drawn(at)) {
                        int same = 0;  // a place on the same surface knows the light
                        while (same < k && (seen[same].solid != at.solid || Dot(seen[same].n, at.n) < .9f)) ++same;
                        light[k] = same < k ? light[same] : Lit(at, x, y);
                        Set(colours, k, ToScreen(Shade(at, Colour(at), way, light[k])));
                    } else if (Drawn(at))
                        Set(colours, k, ToScreen(scene.Outside(way)));
                    if (air) behind.Add(at, One(colours, k), *air, 1.f / lanes);
                }
            }
            if (s.veiled) Veil(rays, distance, colours, covers);
            colour = {}, cover = 0;
            for (int k = 0; k < lanes; ++k)
                colour += One(colours, k) * (1.f / lanes), cover += covers[k] * (1.f / lanes);
        }
        if (air) colour = InAir(colour, behind, px, py);
    }
    struct Behind {  // what there is of sky and of haze in a pixel
        float sky = 0, haze = 0;
        V drawn;  // the sky that is there already
        void Add(const Surface& s, V colour, const Air& air, float share) {
            if (!s.solid)
                sky += share, drawn += colour * share;
            else if (s.solid->material.glow == 0)  // clouds are as bright as they want to be
                haze += air.most * share * Smooth(air.from, air.to, s.distance);
        }
    };
    V InAir(V colour, const Behind& behind, int px, int py) const {
        const float left = picture.left + px / picture.scale, top = picture.top + py / picture.scale;
        const V above =
            Mix(air->low, air->high, std::pow(Clamp((air->horizon - top) / (air->horizon - air->top)), .75f));
        const V c = Mix(colour, air->colour, behind.haze) + above * behind.sky - behind.drawn;
        const float far = Length(left - air->sun.x, top - air->sun.y) / air->reach;
        return All(1) - (All(1) - Min(c, All(1))) * (All(1) - air->glow * (air->strength * std::exp(-far * far)));
    }
    // A pixel's colour, mixed as the eye mixes it. The pattern is looked at twice, and once more where it changes.
    V Mixed(const Surface& s, int px, int py) const {
        if (!s.solid->material.pattern) return s.colour;
        const auto look = [&](float x, float y) {
            Surface at = s;
            const V way = One(Through(F(px + x), F(py + y)).way, 0);
            at.p = scene.eye + way * (Dot(s.p - scene.eye, s.n) / Dot(way, s.n));
            const V c = Colour(at);
            return V{Root(c.x), Root(c.y), Root(c.z)};
        };
        const V a = look(.25f, .25f), b = look(.75f, .75f);
        V c = (a + b) * .5f;
        if (Most(Abs(a - b)) > .01f) c = (c + (look(.25f, .75f) + look(.75f, .25f)) * .5f) * .5f;
        return c * c;
    }
    // Lays glass and steam over what is behind them, from the farthest to the nearest.
    void Veil(const Rays& rays, F distance, W& colours, F& covers) const {
        std::vector<std::array<Surface, lanes>> seen;
        for (const Tree& veil : veils)
            if (Meets(veil.PieceOf(0).box, rays, distance)) seen.push_back(Look(rays, veil));
        for (int k = 0; k < lanes; ++k) {
            std::sort(seen.begin(), seen.end(), [&](auto& a, auto& b) { return a[k].distance > b[k].distance; });
            for (const auto& veil : seen) {
                const Surface& s = veil[k];
                if (!s.solid || s.distance > distance[k]) continue;
                const float facing = Clamp(-Dot(s.n, One(rays.way, k))), solid = 1 - s.solid->material.clear;
                // glass shows most at its edges, steam least
                const float thick = s.solid->material.gloss > 0 ? Mix(1, solid, facing) : solid * facing * facing;
                Set(colours, k, Mix(One(colours, k), ToScreen(s.colour * 1.6f), thick));
                covers[k] = Mix(covers[k], 1, thick);
            }
        }
    }

    Picture& picture;
    Scene scene;
    Show show;
    const Picture* where;
    const Air* air;
    const Tree things{scene.pieces}, blinds{scene.pieces, true}, shell{std::span(scene.pieces).first(1)};
    std::vector<Tree> veils;
    W lamps;
    F ends = F(0);  // of their light
    std::vector<Spot> spots;
    std::vector<Surface> points;  // of a tile and what is around it
    std::vector<Received> found;  // by every second point of every second row
    int wide = 0, high = 0;
};
Picture Draw(const Scene& scene, Picture frame, Show show, const Picture* where = nullptr, const Air* air = nullptr) {
    frame.Clear();
    std::atomic<int> next = 0;
    const auto paint = [&] {
        Painter painter(scene, frame, show, where, air);
        for (int y; (y = Painter::tile * next++) < frame.down;)
            painter.Paint(y, std::min(y + Painter::tile, frame.down));
    };
    std::vector<std::jthread> others;  // nobody should wait for one large picture alone
    for (int rows = Painter::tile; rows < frame.down && frame.across > 1200; rows += Painter::tile)
        others.emplace_back(paint);
    paint();
    others.clear();
    return frame;
}

Picture Trimmed(const Picture& p, float over = .01f) {  // to what is covered
    int x = p.across, y = p.down, right = 0, bottom = 0;
    for (int i = 0; i < p.across * p.down; ++i)
        if (p.cover[i] > over) {
            x = std::min(x, i % p.across), right = std::max(right, i % p.across + 1);
            y = std::min(y, i / p.across), bottom = i / p.across + 1;
        }
    if (right == 0) x = y = 0, right = bottom = 1;
    Picture part;
    part.left = p.left + x / p.scale, part.top = p.top + y / p.scale, part.scale = p.scale;
    part.width = (right - x) / p.scale, part.height = (bottom - y) / p.scale;
    part.Clear();
    for (int i = 0; i < part.across * part.down; ++i) {
        const int from = (y + i / part.across) * p.across + x + i % part.across;
        part.colour[i] = p.colour[from], part.cover[i] = p.cover[from];
    }
    return part;
}

Scene Finished(Scene scene) {
    for (Piece& piece : scene.pieces) piece.Finish();
    return scene;
}

// The room without what stands in it, to see what a piece changes there.
Scene Plain(Scene room) {
    for (Solid& s : room.pieces[0].solids)  // no pattern: the shadow will fall on others, too
        s.material.colour = s.material.mean, s.material.pattern = nullptr;
    return room;
}
// A few rays, and boxes only, tell where to look. 2: the piece may be there; 1: only its shadow, perhaps.
Picture Search(const Scene& room, const Piece& piece, const Picture& frame) {
    Picture where = frame;
    where.scale = frame.scale / 16, where.width += 15 / frame.scale, where.height += 15 / frame.scale, where.Clear();
    const float cell = 1 / where.scale / room.metre;
    const Box box = piece.box.Wider(cell);
    const Tree shell(std::span(room.pieces).first(1));
    for (int i = 0; i < where.across * where.down; ++i) {
        const float x = i % where.across + .5f, y = i / where.across + .5f;
        const Rays ray = Through(room, F(where.left + x / where.scale), F(where.top + y / where.scale));
        const Surface s = Look(ray, shell)[0];
        bool seen = Meets(box, ray, F(60));
        for (const Piece& veil : piece.veils) seen = seen || Meets(veil.box.Wider(cell), ray, F(60));
        int meets = 0;
        for (const W& way : around) {
            if (!s.solid) break;
            meets += Meets(box, {Eights(s.p), Unit(Eights(s.n) + way)}, F(60));
            for (const Light& l : room.lights)
                meets += Meets(box, {Eights(s.p), Eights(l.place - s.p) + way * l.radius}, F(1)) ? 3 : 0;
        }
        for (const Light& l : piece.lights) meets += s.solid && Length(l.place - s.p) < l.End() ? 3 : 0;
        where.cover[i] = seen ? 2 : meets > 2 ? 1 : 0;
    }
    return where;
}
Picture DrawWhere(const Scene& scene, const Picture& cells, float scale, Show show) {
    Picture part = cells;
    part.scale = scale;
    return Draw(scene, part, show, &cells);
}

Scene Around(const Room& room, const Room::Place& place) {
    Scene scene = Finished(room.bare(room.floors.at(0).material, room.walls.at(0).material));
    const std::vector<Light> lamps = room.LampsAround(place);
    scene.lights.insert(scene.lights.end(), lamps.begin(), lamps.end());
    return scene;
}

}  // namespace

Picture Render(const Scene& scene, Picture frame) {
    frame = Draw(Finished(scene), frame, Show::All);
    std::fill(frame.cover.begin(), frame.cover.end(), 1.f);
    return frame;
}

Picture Render(const View& view, float scale) {
    Scene scene = Finished(view.scene);
    Picture frame = view.frame;
    frame.scale = scale;
    if (view.isClear) {
        scene.sky = scene.horizon = {};
        scene.pieces.insert(scene.pieces.begin(), Piece());
        return Draw(scene, frame, Show::Pieces);
    }
    frame = Draw(scene, frame, Show::All, nullptr, view.air ? &*view.air : nullptr);
    std::fill(frame.cover.begin(), frame.cover.end(), 1.f);
    return frame;
}

Picture RenderFloor(const Room& room, const Material& floor, const Picture& frame) {
    const Scene scene = room.bare(floor, room.walls.at(0).material);
    // From a little above its farthest edge, which the walls hide, down to the edge of the picture.
    const int rows = static_cast<int>((scene.Seen({}).y - frame.top) * frame.scale) - 8;
    Picture part = frame;
    part.top += rows / frame.scale, part.height -= rows / frame.scale;
    return Render(scene, part);
}
Picture RenderWalls(const Room& room, const Material& wall, const Picture& frame) {
    Scene scene = room.bare(room.floors.at(0).material, wall);
    Piece floor, walls = scene.pieces.at(0);  // only what isn't the first piece leaves its colour
    floor.solids = {walls.solids.at(0)};
    walls.solids.erase(walls.solids.begin());
    scene.pieces[0] = walls, scene.pieces.insert(scene.pieces.begin(), floor);
    return Trimmed(Draw(Finished(scene), frame, Show::Pieces));
}

Picture RenderPiece(const Room& room, const Room::Place& place, const Piece& piece, const Picture& frame,
                    const Piece* around) {
    Scene scene = Plain(Around(room, place));
    const Picture where = Trimmed(Search(scene, piece, frame), 1);
    scene.pieces.resize(1);
    if (around) {  // what belongs to the first piece hides others, and leaves no colour itself
        for (const Solid& s : around->solids)
            if (s.material.motion == Motion::None) scene.pieces[0].solids.push_back(s);
        scene.pieces[0].Finish();
    }
    scene.pieces.push_back(piece);
    return Trimmed(DrawWhere(scene, where, frame.scale, Show::Pieces));
}

Picture RenderShadow(const Room& room, const Room::Place& place, const Piece& piece, const Picture& frame) {
    // Panels and beams don't matter, but what stands in the openings of the back wall keeps out the sun.
    Scene bare = Plain(Around(room, place));
    for (Solid& s : bare.pieces[0].solids) s.material.colour = {.66f, .60f, .53f};  // between those of all floors
    std::erase_if(bare.pieces, [&](const Piece& p) { return &p != &bare.pieces[0] && p.box.high.z < .03f; });
    for (size_t i = 1; i < bare.pieces.size(); ++i) bare.pieces[i].blind = true;
    Scene full = bare;
    Piece inside = piece;  // the sun comes through what a window shows
    std::erase_if(inside.solids, [](const Solid& s) { return s.place.z > .3f; });
    full.pieces.push_back(inside.Finish());
    const Picture where = Trimmed(Search(bare, piece, frame), 0);
    const Picture before = DrawWhere(bare, where, frame.scale / 2, Show::Shell);
    Picture shadow = DrawWhere(full, where, frame.scale / 2, Show::Shell);
    for (size_t i = 0; i < before.cover.size(); ++i) {
        const V is = shadow.colour[i], was = before.colour[i];
        // A shadow covers as little as turns what was there into what is. Light is added, so that dark walls stay dark.
        const V dark = (was - is) / Max(was, All(.1f)), light = (is - was) / Max(All(1) - was, All(.1f));
        const float least = Most(Max(dark, light * .3f));
        const float cover = shadow.cover[i] = least * Smooth(.01f, .03f, least);
        shadow.colour[i] = Max(is - was * (1 - cover), V{}) * (cover > 0 ? 1.f : 0.f);
    }
    return Trimmed(shadow);
}

void Room::Furnish(const std::string& name, V at, const std::vector<Style>& styles, V turn) {
    Place place{name, styles, {}};
    for (Style& style : place.styles) style.piece = Placed(style.piece, at, turn).Finish();
    const Box& box = place.styles.at(0).piece.box;
    place.at = (box.low + box.high) * .5f;
    if (box.low.y < .12f) place.at.y = 0;
    places.push_back(place);
}
void Room::Add(const std::string& name, const Piece& piece) {
    Furnish(name, {}, {{name, piece}});
    places.back().isOwn = true;
}

std::vector<Light> Room::LampsAround(const Place& place) const {
    std::vector<Light> lamps;
    for (const Place& other : places) {
        const std::vector<Light>& lights = other.styles.at(0).piece.lights;
        if (&other != &place && (other.isOwn || !place.isOwn)) lamps.insert(lamps.end(), lights.begin(), lights.end());
    }
    return lamps;
}

void Put(Piece& piece, const Piece& part, V at, V turn, float scale) {
    for (Solid s : part.solids) {
        s.place = at + Spin(s.place * scale, turn), s.size = s.size * scale, s.thick = s.thick * scale;
        s.way = s.way * V{scale, scale, s.shape == Shape::Lens ? 1 : scale};
        for (float* length : {&s.round, &s.tip, &s.blend, &s.wave, &s.material.scale}) *length *= scale;
        s.puff *= s.shape == Shape::Leaf ? 1 : scale, s.bend /= scale, s.waves /= scale;
        piece.solids.push_back(s.Turn(turn));
    }
    for (Light l : part.lights) l.place = at + Spin(l.place * scale, turn), piece.lights.push_back(l);
}

}  // namespace rooms
