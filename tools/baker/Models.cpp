/*
 * Turns models into shots: a key that names what is seen, and a function that draws it at any
 * scale. The key is summed up from the solids, materials and lights of the model, so it can be
 * compared without rendering, while rendering waits until `take` is called. Rooms and people
 * become albums of many shots, with a JSON list of where each part belongs. Model keeps the
 * registry of names; it makes a single shot or an album when it is first asked for, and hands out
 * the same one afterwards, also to several threads.
 */
#include "Models.h"

#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <optional>

#include "Picture.h"
#include "engine/base/Text.h"

namespace {

// To be raised when the renderer draws the same solids differently.
constexpr int drawnAs = 2;

// Adds up what is seen. Patterns are functions, so they are asked in many places.
class Sum {
public:
    // The word keeps kinds apart that have the same contents, and drawnAs gives all keys a new
    // value at once.
    explicit Sum(std::string_view what) { hash.Add(what).Add(std::to_string(drawnAs)); }
    // Lets a Sum be passed wherever a Hash is wanted, such as the key of a Shot.
    operator Hash() const { return hash; }

    // Each value goes to its overload of One, and those for structs call Add again with their
    // fields. What no overload adds doesn't change the key, so a new field that changes the
    // picture has to be added there as well.
    template <class... Values>
    Sum& Add(const Values&... values) {
        (One(values), ...);
        return *this;
    }

private:
    Hash hash;

    void One(float value) {
        // -0 equals 0 but has other bytes, which would give the same picture another key.
        if (value == 0) value = 0;  // not -0
        hash.Add({reinterpret_cast<const char*>(&value), sizeof value});
    }
    void One(int value) { One(static_cast<float>(value)); }
    void One(const std::string& text) { hash.Add(text); }
    void One(solids::V v) { Add(v.x, v.y, v.z); }
    template <class Value>
    void One(const std::vector<Value>& values) {
        for (const Value& value : values) One(value);
        // The count keeps neighbouring lists apart: {1}, {2, 3} differs from {1, 2}, {3}.
        One(static_cast<int>(values.size()));
    }
    void One(const solids::Form& f) {
        Add(static_cast<int>(f.shape), f.place, f.size, f.round, f.tip, static_cast<int>(f.act), f.blend, f.puff,
            f.bend);
        Add(f.wave, f.waves, f.deep, f.way, f.thick, f.strands, f.right, f.up, f.back);
    }
    template <class Ask>
    void Pattern(const void* pattern, const Ask& ask) {
        // The lambda's type is part of this template, so each caller has a map of its own: a
        // function asked in two ways doesn't get the other's answers.
        static std::mutex mutex;
        static std::map<const void*, std::string> known;
        if (!pattern) return;
        const std::lock_guard lock(mutex);
        std::string& answers = known[pattern];
        // The first call for a pattern fills in its 2000 answers. Later ones find the string full
        // and skip the loop.
        for (int i = static_cast<int>(answers.size()); i < 2000; ++i) {
            const auto part = [i](float step) { return solids::Fraction(static_cast<float>(i) * step); };
            // The places depend on i alone, so each run asks the same ones. Odd ones lie closer to
            // the middle and even ones spread wider, to meet both fine and coarse patterns.
            const solids::V at = solids::V{part(.7549f) - .5f, part(.5698f) - .5f, 0} * (i & 1 ? .6f : 4);
            // Steps of 1/60 hide tiny differences in arithmetic, and the limit of 2 keeps the
            // number within 120, so that it fits into a char: 0.5 becomes 30.
            answers += static_cast<char>(std::lround(60 * solids::Clamp(ask(at, part(.6180f)), -2, 2)));
        }
        hash.Add(answers);
    }

    void One(const rooms::Material& m) {
        Add(m.colour, m.second, m.scale, m.gloss, m.rough, m.fuzz, m.thin, m.glow, m.clear);
        Pattern(reinterpret_cast<const void*>(m.pattern), [&](solids::V at, float up) {
            return m.pattern({at.x, at.y, up}, {at.x, at.y, up * .3f});
        });
    }
    // The cast picks the overload for Form, which adds the shape; without it this one would call
    // itself without end.
    void One(const rooms::Solid& s) { Add(static_cast<const solids::Form&>(s), s.material); }
    void One(const rooms::Light& l) { Add(l.place, l.colour, l.radius, l.reach); }
    void One(const rooms::Piece& p) { Add(p.solids, p.lights, p.veils, static_cast<int>(p.blind)); }
    void One(const rooms::Scene& s) {
        Add(s.pieces, s.lights, s.above, s.below, s.sky, s.horizon, s.eye, s.metre, s.level);
    }
    // Only the range, not the scale: one key stands for the shot at whatever scale it is taken.
    void One(const rooms::Picture& frame) { Add(frame.left, frame.top, frame.width, frame.height); }

    void One(toys::Stuff stuff) {
        // Having no stuff adds nothing to the sum.
        if (!stuff) return;
        const toys::Finish& f = stuff->finish;
        Add(stuff->light, stuff->colour, stuff->deep, f.gloss, f.blur, f.dense, f.rim, f.glow);
        // Moves the depth so that the places lie around 0 instead of beginning there.
        const auto within = [](solids::V at, float up) { return solids::V{at.x, at.y, up - .5f}; };
        Pattern(reinterpret_cast<const void*>(f.pattern),
                [&](solids::V at, float up) { return f.pattern(within(at, up)); });
        Pattern(reinterpret_cast<const void*>(f.where),
                [&](solids::V at, float up) { return f.where(within(at, up)) ? 1.f : 0.f; });
        // A finish can lead on to another stuff, which is added the same way. Such a chain has to
        // end somewhere, or this would never return.
        if (f.other) One(f.other);
    }
    void One(const toys::Solid& s) { Add(static_cast<const solids::Form&>(s), s.stuff); }
    void One(const toys::Thing& t) {
        Add(t.pitch, t.cells, t.place, t.size, t.shadow, static_cast<int>(t.halo), t.body.solids, t.glass.solids);
    }

    void One(const people::Material& m) {
        Add(m.colour, m.foot, m.shift, m.shine, m.sharpness, m.calm, m.skin, m.knit);
    }
    void One(const people::Solid& s) { Add(static_cast<const solids::Form&>(s), s.material); }
    void One(const people::Piece& p) { Add(p.solids, p.stains, static_cast<int>(p.throwsShadow)); }
    void One(const people::Hem& h) { Add(h.at, h.towards, h.over, h.within); }
    void One(const people::Part& p) {
        Add(p.name, p.on, p.origin, p.pivot, p.behind, p.hems);
        for (const people::Piece& piece : p.pieces) One(piece);
    }
    void One(const people::Figure& f) {
        Add(f.faces, f.height);
        for (const people::Part& part : f.parts) One(part);
    }
};

Image ToImage(int left, int top, int width, int height, const std::vector<solids::Pixel>& pixels) {
    Image image(left, top, width, height);
    for (size_t i = 0; i < pixels.size(); ++i)
        image.texels[i] = {pixels[i].r, pixels[i].g, pixels[i].b, std::min(pixels[i].a, 1.0f)};
    return image;
}

// The canvas that all shapes of screen need together.
constexpr rooms::Picture canvas{.left = -896, .top = -512, .width = 1792, .height = 1024};
// 2048 / 2520, about 0.81: the canvas is 2520 texels wide at full detail and becomes 2048.
constexpr float wide = 2048 / (canvas.width * 1.40625f);  // the detail of what fills it: all phones have such textures

// `at`: what the picture is held by, in units of the canvas.
Picture ToPicture(const rooms::Picture& drawn, solids::V at, float texelsPerUnit) {
    Picture picture;
    picture.image = Image(0, 0, drawn.across, drawn.down);
    for (size_t i = 0; i < drawn.colour.size(); ++i)
        picture.image.texels[i] = {drawn.colour[i].x, drawn.colour[i].y, drawn.colour[i].z, drawn.cover[i]};
    picture.width = static_cast<float>(drawn.across), picture.height = static_cast<float>(drawn.down);
    // The pivot is a share of what was really drawn, which may be less than the canvas. If all
    // 1792 units from -896 on are drawn, at.x = 0 gives 0.5.
    picture.pivotX = (at.x - drawn.left) * texelsPerUnit / picture.width;
    picture.pivotY = 1 - (at.y - drawn.top) * texelsPerUnit / picture.height;
    return picture;
}

// Only light in the shape of what is drawn: full at its edge, and gone `reach` texels away from it.
Picture Glow(Picture picture, float reach) {
    Image& image = picture.image;
    // The pivot in texels has to be noted first, as the blur makes the image larger on all sides.
    const float x = picture.pivotX * picture.width, y = (1 - picture.pivotY) * picture.height;
    image.Blur(reach / 2);
    // A blur leaves about half the coverage at a straight edge, so doubling makes it full there.
    // The colours are dropped and only coverage remains.
    for (Texel& texel : image.texels) texel = {.a = std::min(texel.a * 2, 1.0f)};
    picture.width = static_cast<float>(image.width), picture.height = static_cast<float>(image.height);
    // image.left is negative by now, so this adds the new margin: with a reach of 20 the image
    // grows by 30, and a pivot at 50 of 100 becomes 80 of 160.
    picture.pivotX = (x - static_cast<float>(image.left)) / picture.width;
    picture.pivotY = 1 - (y - static_cast<float>(image.top)) / picture.height;
    // The grown image becomes the whole picture, so its texels count from its own corner again.
    image.left = image.top = 0;
    return picture;
}

JsonNode Point(float x, float y) {
    JsonNode point = JsonNode::Array();
    // Hundredths of a unit are enough for a layout and keep the numbers in the index short.
    for (const float value : {x, y}) point.Add(std::round(value * 100) / 100);
    return point;
}

constexpr float unitsPerMetre = 590;  // of people

// A piece of furniture, and what moves on it.
struct Moving {
    struct Part {
        rooms::Piece piece;
        solids::V at;  // where it stands or hangs
    };
    rooms::Piece still, whole;  // without what moves, and with all but steam
    std::vector<Part> fire, pendulums, cloths;
    std::vector<std::pair<solids::V, solids::V>> steam;  // from its foot to its top
    std::vector<std::pair<solids::V, solids::V>> hands;  // second hands, from the middle of the dial

    // The order matters: steam goes first, then `whole` is copied while flames, pendulums and
    // hands are still in, then the moving parts are collected, and only then do they leave
    // `still`.
    explicit Moving(const rooms::Piece& piece) : still(piece) {
        using rooms::Motion, rooms::Solid;
        const auto moves = [](Motion how) { return [how](const Solid& s) { return s.material.motion == how; }; };
        std::erase_if(still.veils, [&](const rooms::Piece& veil) {
            const bool rises = std::ranges::any_of(veil.solids, moves(Motion::Rises));
            if (rises) {
                // A veil that rises lists its solids from the foot up. There is at least one, or
                // none could have matched.
                const Solid &low = veil.solids.front(), &high = veil.solids.back();
                steam.emplace_back(low.place - solids::V{0, low.size.y, 0}, high.place + solids::V{0, high.size.y, 0});
            }
            return rises;
        });
        whole = still;
        const auto top = [](const Solid& s) {
            // For a rod, the end opposite to the one that Out(size) leads to; for other shapes,
            // the upper side.
            return s.shape == solids::Shape::Rod ? s.place - s.Out(s.size) : s.place + s.Out({0, s.size.y, 0});
        };
        Motion last = Motion::None;  // solids that stand one behind the other move together
        for (const Solid& s : still.solids) {
            const Motion how = s.material.motion;
            if (how == Motion::Ticks) hands.emplace_back(top(s), s.place + s.Out(s.size));
            std::vector<Part>* parts = how == Motion::Swings ? &pendulums : how == Motion::Stirs ? &cloths : nullptr;
            // A solid that moves differently from the one before it begins a new part. Swings,
            // Swings, None, Swings makes two pendulums, of two solids and of one.
            if (parts && how != last) parts->push_back({{}, top(s)});
            if (parts) parts->back().piece.solids.push_back(s);
            last = how;
        }
        // Unlike pendulums, all flames of a piece go into one part, wherever they stand in the
        // list.
        Part flames;
        std::ranges::copy_if(still.solids, std::back_inserter(flames.piece.solids), moves(Motion::Burns));
        if (!flames.piece.solids.empty()) {
            // Held by the lowest flame, so that the fire keeps its foot in place.
            flames.at = std::ranges::min(flames.piece.solids, {}, [](const Solid& s) { return s.place.y; }).place;
            fire.push_back(flames);
        }
        const size_t leave = std::erase_if(still.solids, [](const Solid& s) {
            // Cloths stay in the still piece although they have pictures of their own too;
            // whatever else moves leaves it.
            return s.material.motion != Motion::None && s.material.motion != Motion::Stirs;
        });
        // Finish is called again only if solids have left, and below for each part, once its last
        // solid is in.
        if (leave > 0) still.Finish();
        for (auto* parts : {&fire, &pendulums, &cloths})
            for (Part& part : *parts) part.piece.Finish();
    }
};

}  // namespace

// The first thing decides the size and the place of them all, so there has to be one; at() throws
// otherwise. The last two values say where the picture belongs: the height in it combines the
// thing's y and z by the pitch of the view.
Shot ShotOf(const toys::Things& things) {
    const toys::Thing& first = things.at(0);
    // 128 units for each cell: a thing of two cells is 256 wide, and its picture is square.
    const float width = 128.0f * static_cast<float>(first.cells);
    return {Sum("things").Add(things),
            [=](float texelsPerUnit) {
                Picture picture;
                picture.width = picture.height = width * texelsPerUnit;
                const float cell = 128 * texelsPerUnit;
                // At one texel per unit the margin is 16, so a single cell is drawn at 160 texels
                // from (-16, -16) on. The picture's size stays 128 and the trimmed image keeps its
                // coordinates, so the margin doesn't move anything.
                const int margin = static_cast<int>(std::ceil(cell / 8));  // for what reaches beyond its cell
                const int size = static_cast<int>(std::lround(picture.width)) + 2 * margin;
                picture.image =
                    ToImage(-margin, -margin, size, size, toys::Render(things, size, cell).pixels).Trimmed();
                return picture;
            },
            width, 128 * first.place.x,
            128 * (first.place.y * std::cos(first.pitch) + first.place.z * std::sin(first.pitch))};
}
Shot ShotOf(const toys::Icon& icon) {
    return {Sum("icon").Add(icon.parts, icon.like, icon.cell),
            [=](float texelsPerUnit) {
                Picture picture;
                // Rounded to whole texels, and the picture takes the rounded size, so that the
                // image and its size agree.
                const int size = static_cast<int>(std::lround(128 * texelsPerUnit));
                picture.width = picture.height = static_cast<float>(size);
                picture.image = ToImage(0, 0, size, size, toys::Render(icon, size).pixels).Trimmed();
                return picture;
            },
            128};
}
Shot ShotOf(const toys::Painting& painting) {
    Sum key("painting");
    key.Add(painting.width, painting.height);
    // `look` is a function and can't be summed itself, so its answers at 4000 fixed places stand
    // for it, in steps of 1/60.
    for (int i = 0; i < 4000; ++i) {
        const auto part = [i](float step) { return solids::Fraction(static_cast<float>(i) * step); };
        const solids::Pixel seen = painting.look(part(.7549f) * painting.width, part(.5698f) * painting.height);
        for (const float value : {seen.r, seen.g, seen.b, seen.a}) key.Add(static_cast<int>(std::lround(value * 60)));
    }
    return {key,
            [=](float texelsPerUnit) {
                Picture picture;
                picture.width = painting.width * texelsPerUnit, picture.height = painting.height * texelsPerUnit;
                const int width = static_cast<int>(std::lround(picture.width)),
                          height = static_cast<int>(std::lround(picture.height));
                picture.image = ToImage(0, 0, width, height, toys::Render(painting, width, height).pixels);
                return picture;
            },
            painting.width};
}

Shot ShotOf(const rooms::View& view) {
    Sum key("view");
    key.Add(view.scene, view.frame, static_cast<int>(view.isClear));
    // Air is optional; without it the key ends with the view itself.
    if (const auto& air = view.air) {
        key.Add(air->colour, air->low, air->high, air->from, air->to, air->most, air->glow, air->sun, air->strength);
        key.Add(air->reach, air->horizon, air->top);
    }
    // The pivot is the origin of the view, wherever that lies in its frame.
    return {key, [=](float texelsPerUnit) { return ToPicture(rooms::Render(view, texelsPerUnit), {}, texelsPerUnit); },
            view.frame.width};
}

Album AlbumOf(const rooms::Room& room) {
    Album album;
    JsonNode places = JsonNode::Array();
    const auto add = [&](const std::string& name, const Sum& key, solids::V at, float detail, const auto& draw) {
        // Each picture of a room is drawn on the same canvas, which gets its scale only when it is
        // taken. `at` becomes the pivot, so laying the picture at its place puts it back where it
        // was drawn.
        const auto take = [=](float texelsPerUnit) {
            rooms::Picture frame = canvas;
            frame.scale = texelsPerUnit;
            return ToPicture(draw(frame), at, texelsPerUnit);
        };
        // Names are shared by all places of the room, and also by the pictures derived from
        // styles. Without this check, a second one would silently be lost.
        const auto [place, isNew] = album.shots.try_emplace(name, Shot{.key = key, .take = take, .detail = detail});
        if (!isNew) throw std::runtime_error("it has two pictures '" + name + "'");
    };
    // isBare: its first style is there before anything is bought. What moves is told by style, from the place. steam:
    // where it rises and how high; hands: the middles of the dials and how long second hands are. Flames (by their
    // foot), pendulums and cloths (by where they hang) are pictures: STYLE_fire, STYLE_swing, STYLE_stir, STYLE_stir_2.
    // STYLE_icon shows them where nothing moves: in lists. STYLE_glow is what lies behind a fourth style that is rare.
    const auto note = [&](const std::string& name, solids::V at, const char* mark, const auto& styles) {
        JsonNode entry = JsonNode::Object(), names = JsonNode::Array();
        for (const auto& style : styles) names.Add(style.name);
        // Seen from the canvas y runs downwards, and in the layout upwards, hence the minus.
        entry.Add("name", name), entry.Add("at", Point(at.x, -at.y)), entry.Add("styles", std::move(names));
        if (mark) entry.Add(mark, true);
        return entry;
    };
    // The functions in the shots run after this one has returned, so they hold a copy of the room
    // together.
    const auto shared = std::make_shared<const rooms::Room>(room);
    const rooms::Scene bare = room.bare(room.floors.at(0).material, room.walls.at(0).material);
    // This goes into the key of each piece, because pieces are rendered in the room: a change to
    // the first floor or wallpaper, or to the canvas, gives all of them new keys.
    const std::string empty = Hash(Sum("empty").Add(bare, canvas)).Text();
    // A floor is keyed together with the first wallpaper, and a wallpaper with the first floor, so
    // changing one of the other styles leaves the rest as they are.
    for (const auto& [name, material] : room.floors)
        add(name, Sum("floor").Add(room.bare(material, room.walls[0].material), canvas), {}, wide,
            [=, floor = material](const rooms::Picture& frame) { return rooms::RenderFloor(*shared, floor, frame); });
    places.Add(note(room.floor, {}, "isBare", room.floors));
    for (const auto& [name, material] : room.walls)
        add(name, Sum("walls").Add(room.bare(room.floors[0].material, material), canvas), {}, wide,
            [=, wall = material](const rooms::Picture& frame) { return rooms::RenderWalls(*shared, wall, frame); });
    places.Add(note(room.wallpaper, {}, "isBare", room.walls));
    // It has to be the shared copy: the functions below keep references to its places, which stay
    // valid as long as they hold `shared`. Those of `room` may be gone by then.
    for (const rooms::Room::Place& place : shared->places) {
        const solids::V at = bare.Seen(place.at);
        JsonNode entry = note(place.name, at, place.isOwn ? "isOwn" : nullptr, place.styles);
        std::map<std::string, JsonNode> motions;
        for (const rooms::Room::Style& style : place.styles) {
            const auto moving = std::make_shared<const Moving>(style.piece);
            Sum key("piece");
            // The lamps around the place count too, so a changed lamp gives its neighbours new
            // pictures.
            key.Add(empty, moving->still, room.LampsAround(place));
            add(style.name, key, at, 1, [shared, &place, moving](const rooms::Picture& frame) {
                return rooms::RenderPiece(*shared, place, moving->still, frame);
            });
            // `add` has already copied the key of the piece, so it can be continued here: the
            // shadow changes whenever the piece does, but has a key of its own.
            add(style.name + "_shadow", key.Add(std::string("shadow and light")), at, .5f,
                [shared, &place, moving](const rooms::Picture& frame) {
                    rooms::Picture whole = frame;  // of which the shadow has half as many pixels across
                    // `frame` has the scale of the finished shadow. Doubling it gives the scale of
                    // the piece, and halving the pixels leads back to `frame`, which is what the
                    // pivot is worked out for.
                    whole.scale *= 2;
                    return rooms::RenderShadow(*shared, place, moving->still, whole);
                });
            // Only the fourth style gets a glow. The size is checked first, since styles[3] may
            // not exist.
            if (place.styles.size() > 3 && &style == &place.styles[3]) {
                add(style.name + "_glow", Sum("glow").Add(empty, moving->still), at, .25f,
                    [shared, &place, moving](const rooms::Picture& frame) {
                        return rooms::RenderPiece(*shared, place, moving->still, frame);
                    });
                // The shot was added with the plain rendering; now its function is wrapped. The
                // lambda copies the old one before the assignment, so it doesn't call itself.
                auto& take = album.shots.at(style.name + "_glow").take;
                take = [take](float texelsPerUnit) { return Glow(take(texelsPerUnit), 22 * texelsPerUnit); };
            }
            const auto note = [&](const char* motion, solids::V from, std::optional<float> length = {}) {
                JsonNode& styles = motions.try_emplace(motion, JsonNode::Object()).first->second;
                // One list for each style, begun by its first mark. A style without this motion
                // has no entry.
                if (!styles.Has(style.name)) styles.Add(style.name, JsonNode::Array());
                // Relative to the place, with y upwards; a length, if there is one, follows as a
                // third number.
                JsonNode mark = Point(from.x - at.x, at.y - from.y);
                if (length) mark.Add(std::round(*length * 10) / 10);
                styles.Find(style.name)->Add(std::move(mark));
            };
            for (const auto& [from, to] : moving->steam)
                note("steam", bare.Seen(from), bare.Seen(from).y - bare.Seen(to).y);
            for (const auto& [from, to] : moving->hands)
                note("hands", bare.Seen(from), Length(bare.Seen(to) - bare.Seen(from)));
            const auto show = [&](const char* motion, const std::vector<Moving::Part>& parts, bool isBefore) {
                for (size_t i = 0; i < parts.size(); ++i) {
                    const solids::V hold = bare.Seen(parts[i].at);
                    note(motion, hold);
                    Sum key(motion);
                    key.Add(empty, parts[i].piece);
                    // What lies behind is drawn with the still piece at hand, so a change to that
                    // changes the picture too. What burns in front is drawn without it.
                    if (!isBefore) key.Add(moving->still);
                    // The first has no number and the second gets "_2", in the order of the marks,
                    // so that a picture and its mark can be matched.
                    const std::string name = style.name + "_" + motion + (i ? "_" + std::to_string(i + 1) : "");
                    add(name, key, hold, 1,
                        [shared, &place, moving, part = parts[i].piece, isBefore](const auto& frame) {
                            return rooms::RenderPiece(*shared, place, part, frame, isBefore ? nullptr : &moving->still);
                        });
                }
            };
            if (!moving->fire.empty() || !moving->pendulums.empty())  // else its own picture shows all of it
                add(style.name + "_icon", Sum("icon").Add(empty, moving->whole), at, .5f,
                    [shared, &place, moving](const rooms::Picture& frame) {
                        return rooms::RenderPiece(*shared, place, moving->whole, frame);
                    });
            show("fire", moving->fire, true);
            show("swing", moving->pendulums, false);
            show("stir", moving->cloths, false);
        }
        // A map sorts the motions by name, so the index comes out the same whatever order the
        // styles have them in.
        for (auto& [motion, styles] : motions) entry.Add(motion, std::move(styles));
        places.Add(std::move(entry));
    }
    album.places = std::move(places);

    // "furnished", with the first wallpaper; "furnished_2", with the second; and so on.
    std::map<std::string, std::shared_ptr<rooms::Scene>> scenes{{"bare", std::make_shared<rooms::Scene>(bare)}};
    // The bare room already has what is its own, except for the dog.
    for (const rooms::Room::Place& place : room.places)
        if (place.isOwn && place.name != "dog") scenes["bare"]->pieces.push_back(place.styles.at(0).piece);
    // Begins at 1 if there are several wallpapers and at 0 otherwise, since the comparison gives 1
    // or 0. With three, index 1 makes "furnished" and index 2 "furnished_2"; index 0 belongs to
    // the bare room. The floor is the second one, if there is one.
    for (size_t i = room.walls.size() > 1; i < room.walls.size(); ++i) {
        const auto scene = std::make_shared<rooms::Scene>(
            room.bare(room.floors[room.floors.size() > 1].material, room.walls[i].material));
        for (const rooms::Room::Place& place : room.places) scene->pieces.push_back(place.styles.at(0).piece);
        scenes[i < 2 ? "furnished" : "furnished_" + std::to_string(i)] = scene;
    }
    for (const auto& [name, scene] : scenes) {
        // The default range is that of the screen, not the larger canvas of the single pieces.
        const rooms::Picture screen;
        album.whole[name] = {Sum("room").Add(*scene, screen),
                             [=](float texelsPerUnit) {
                                 rooms::Picture frame = screen;
                                 frame.scale = texelsPerUnit;
                                 return ToPicture(rooms::Render(*scene, frame), {}, texelsPerUnit);
                             },
                             screen.width};
        album.whole[name].isScene = true;
    }
    return album;
}

Album AlbumOf(people::Sculptor make) {
    Album album;
    album.places = JsonNode::Array();
    // The person at rest goes into the key of each part, because parts are drawn from the whole
    // figure and a change in one may show in another.
    const Hash whole = Sum("person").Add(make({}));
    for (const people::PartInfo& part : people::Parts(make)) {
        JsonNode entry = JsonNode::Object();
        entry.Add("name", part.name), entry.Add("on", part.on);
        entry.Add("at", Point(part.pivot.x * unitsPerMetre, part.pivot.y * unitsPerMetre));
        album.places.Add(std::move(entry));
        Hash key = Hash(whole).Add(part.name);
        // The person at rest doesn't tell what other eyes look like, so the figure is summed up
        // again with these. "eyes_sad" asks for the eyes of "sad", with the mouth left as it is;
        // mouths do the same the other way round.
        if (part.name.starts_with("eyes_"))
            key.Add(Hash(Sum("eyes").Add(make({people::EyesOf(part.name.substr(5)), {0}}))).Text());
        if (part.name.starts_with("mouth_"))
            key.Add(Hash(Sum("mouth").Add(make({{people::Lids::None}, people::MouthOf(part.name.substr(6))}))).Text());
        album.shots[part.name] = {
            key, [make, name = part.name](float texelsPerUnit) {
                const people::Picture drawn = people::Render(make, name, unitsPerMetre * texelsPerUnit);
                Picture picture;
                picture.image = ToImage(0, 0, drawn.width, drawn.height, drawn.pixels);
                picture.width = static_cast<float>(drawn.width), picture.height = static_cast<float>(drawn.height);
                // The renderer gives the pivot and the corner in the same coordinates, so their
                // difference is the pivot within the picture.
                picture.pivotX = (drawn.pivot.x - static_cast<float>(drawn.x)) / picture.width;
                picture.pivotY = 1 - (drawn.pivot.y - static_cast<float>(drawn.y)) / picture.height;
                return picture;
            }};
    }
    for (const std::string mood : {"neutral", "glad", "surprised", "sad", "closed"}) {
        const Hash key = Sum("in one piece").Add(make({people::EyesOf(mood), people::MouthOf(mood)}));
        album.whole[mood] = {key, [=](float texelsPerUnit) {
                                 const auto drawn = people::RenderWhole(make, mood, unitsPerMetre * texelsPerUnit);
                                 Picture picture;
                                 picture.image = ToImage(0, 0, drawn.width, drawn.height, drawn.pixels).Trimmed();
                                 // Unlike the parts, a person in one piece has no place to keep,
                                 // so the picture shrinks to what is seen and begins at its
                                 // corner.
                                 picture.image.left = picture.image.top = 0;
                                 picture.width = static_cast<float>(picture.image.width);
                                 picture.height = static_cast<float>(picture.image.height);
                                 return picture;
                             }};
    }
    return album;
}

// ---- What recipes can name ----

std::map<std::string, Model::Entry>& Model::Known() {
    // Made at the first call, so it is ready for models that are registered before main, whichever
    // source file is initialised first.
    static std::map<std::string, Entry> known;
    return known;
}
const Model::Entry& Model::Get(const std::string& name) {
    const auto place = Known().find(name);
    if (place == Known().end()) throw std::runtime_error("there is no model '" + name + "'");
    return place->second;
}
void Model::Add(const char* name, Entry entry) {
    // This may run before main, where an exception could not be caught, so it prints the name and
    // stops.
    if (!Known().try_emplace(name, std::move(entry)).second) {
        std::fprintf(stderr, "There are two models '%s'.\n", name);
        std::abort();
    }
}
Model::Model(const char* name, rooms::Room (*make)()) {
    // The one parameter is the name of a picture in the album. The room is only built when the
    // album is first asked for.
    Add(name, {1, nullptr, [make] { return AlbumOf(make()); }});
}
Model::Model(const char* name, people::Sculptor make) {
    // The same for people, and the sculptor is kept as well, for FindSculptor.
    Add(name, {1, nullptr, [make] { return AlbumOf(make); }, make});
}
people::Sculptor Model::FindSculptor(const std::string& name) { return Get(name).sculptor; }
bool Model::IsAlbum(const std::string& name) { return Get(name).makeAlbum != nullptr; }
size_t Model::ParameterCount(const std::string& name) { return Get(name).count; }

// Models are made once, however many recipes show them.
std::shared_ptr<const Shot> Model::Find(const std::string& name, const Parameters& parameters) {
    static std::map<Parameters, std::shared_ptr<const Shot>> made;
    static std::mutex mutex;
    const Entry& entry = Get(name);
    if (parameters.size() != entry.count)
        throw std::runtime_error(Format("'{0}' takes {1} parameters, not {2}", name, entry.count, parameters.size()));
    if (entry.makeAlbum) {
        const auto album = FindAlbum(name);
        // The result points at the shot but shares ownership of the album, so the shot stays valid
        // while the caller holds it. Single parts are searched before whole pictures.
        for (const auto* shots : {&album->shots, &album->whole})
            if (const auto shot = shots->find(parameters.at(0)); shot != shots->end()) return {album, &shot->second};
        throw std::runtime_error("'" + name + "' has no picture '" + parameters.at(0) + "'");
    }
    Parameters all = parameters;
    // The name comes last in the key, so two models with the same parameters stay apart: "floor"
    // without parameters is {"floor"}.
    all.push_back(name);
    // Held while the shot is made, so `make` must not ask Find for another single picture: the
    // mutex can't be locked twice by one thread.
    const std::lock_guard lock(mutex);
    std::shared_ptr<const Shot>& shot = made[all];
    // If making it throws, the entry stays null and the next call tries again.
    if (!shot) shot = std::make_shared<const Shot>(entry.make(parameters));
    return shot;
}
std::shared_ptr<const Album> Model::FindAlbum(const std::string& name) {
    struct Made {
        std::once_flag once;
        std::shared_ptr<const Album> album;
    };
    static std::map<std::string, Made> known;
    static std::mutex mutex;
    const Entry& entry = Get(name);
    if (!entry.makeAlbum) throw std::runtime_error("'" + name + "' is a single picture");
    std::unique_lock lock(mutex);
    // The reference stays valid after unlocking, since a map doesn't move its entries when others
    // are added.
    Made& made = known[name];
    lock.unlock();  // several are made at a time
    // Whoever asks for the same album meanwhile waits here; other albums aren't held up. If making
    // it throws, the flag stays unset and the next caller tries again.
    std::call_once(made.once, [&] { made.album = std::make_shared<const Album>(entry.makeAlbum()); });
    return made.album;
}

// Read turns a word of a recipe into the type that a model takes. These versions throw with the
// word in the message, so a mistake in a recipe can be found.
template <>
toys::Stuff Model::Read(const std::string& word) {
    if (const toys::Stuff stuff = toys::StuffNamed(word)) return stuff;
    throw std::runtime_error("there is no stuff '" + word + "'");
}
template <>
float Model::Read(const std::string& word) {
    float value;
    if (!ParseNumber(word, value)) throw std::runtime_error("'" + word + "' is no number");
    return value;
}
template <>
int Model::Read(const std::string& word) {
    int value;
    // Separate from the version for float, so that a model which counts something can refuse what
    // isn't a whole number.
    if (!ParseNumber(word, value)) throw std::runtime_error("'" + word + "' is no whole number");
    return value;
}
// Text needs no check here, so any word passes.
template <>
std::string Model::Read(const std::string& word) {
    return word;
}
