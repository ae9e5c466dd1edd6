/*
 * Builds a skeleton from its JSON file, once for each path through a cache. The reader does
 * everything in its constructor: bones first, then slots, then animations, because later parts
 * refer to earlier ones by index. Reading slots and animations collects the names of pictures, and
 * only then are the folders searched and the pictures cut into corners that are tied to bones.
 * Mistakes in the file are logged and mostly cost just the value concerned, so a skeleton comes
 * out of any file whose root is an object.
 */
#include "engine/animation/Skeleton.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/assets/Assets.h"
#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/SpriteShape.h"

// The pointer leads into the vector of animations and is lost when that grows. Of equal names the
// first is found.
const Skeleton::Animation* Skeleton::Find(std::string_view animation) const {
    const auto found =
        std::find_if(animations.begin(), animations.end(), [&](const auto& known) { return known.name == animation; });
    return found == animations.end() ? nullptr : &*found;
}

namespace {

// These positions serve as the numbers by which bones and slots refer to each other, so the
// vectors may be appended to but not reordered.
template <class T>
int IndexOf(const std::vector<T>& items, std::string_view name) {
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i].name == name) return static_cast<int>(i);
    return -1;
}

class SkeletonReader {
public:
    SkeletonReader(const JsonNode& file, Skeleton& made) : file(file), made(made) {
        ReadBones();
        ReadSlots();
        for (const std::string& name : file["animations"].Keys()) ReadAnimation(name, file["animations"][name]);
        // Folder 0 is the plain one and skin n has folder n + 1. The rows of bonesAt and of a
        // slot's pictures follow the same numbering.
        folders.push_back(file["pictures"].Text());
        for (const std::string& name : file["skins"].Keys()) {
            made.skins.push_back(name);
            const std::string& folder = file["skins"][name].Text();
            folders.push_back(folder.empty() ? folders[0] : folder);
        }
        // Must run before FindPictures, which needs to know which folders are albums.
        for (const std::string& folder : folders) PlaceBones(folder);
        FindPictures();  // the animations have told by now which there are
    }

private:
    // How a slot holds its pictures.
    struct Hold {
        // Either a single bone with a place on it, or a chain in "along", in which case the bone
        // stays -1 and the place is not used.
        int bone = -1;
        Skeleton::BonePlace place;
        std::vector<int> along;
    };

    const JsonNode& file;
    Skeleton& made;
    std::vector<std::string> folders;  // of the pictures without a skin, then of each skin
    // Parallel to made.slots. It lives no longer than the reader, so what it says has to end up in
    // the corners of the pictures.
    std::vector<Hold> holds;           // of each slot
    std::vector<bool> isAlbum;         // of each folder

    template <class... Values>
    void Complain(std::string_view format, const Values&... values) const {
        LogError("the skeleton \"{0}\": {1}", made.path, Format(format, values...));
    }

    // What the values of the file say; `value` stays as it is where there is none.
    template <class T>
    void Read(const JsonNode& node, const char* key, T& value) const {
        // The default stays for a missing key without a log line, while a value that does not
        // parse is logged.
        if (!node[key]) return;
        const std::string problem = TemplateValue<T>::Parse(value, node[key].RawText(), {});
        if (!problem.empty()) Complain("\"{0}\": \"{1}\" should be {2}", key, node[key].RawText(), problem);
    }
    Skeleton::BonePlace ReadPlace(const JsonNode& node) const {
        Skeleton::BonePlace place;
        Read(node, "at", place.at);
        Read(node, "angle", place.angle);
        // A plain number scales both axes, so 2 becomes {2, 2}; anything else is read as a pair.
        if (node["scale"].IsNumber())
            place.scale = {static_cast<float>(node["scale"].Number()), static_cast<float>(node["scale"].Number())};
        else
            Read(node, "scale", place.scale);
        return place;
    }
    int FindBone(std::string_view name, std::string_view user) const {
        // Sees only the bones read so far. While bones are being read this makes a parent's index
        // smaller than its child's, and no bone can lie on itself.
        const int bone = IndexOf(made.bones, name);
        if (bone < 0) Complain("{0} lies on \"{1}\", which is no bone above it", user, name);
        return bone;
    }

    void ReadBones() {
        for (const std::string& name : file["bones"].Keys()) {
            const JsonNode& node = file["bones"][name];
            Skeleton::Bone bone{name};
            // An unknown parent leaves -1, which makes the bone a root.
            if (node["on"]) bone.parent = FindBone(node["on"].Text(), name);
            bone.place = ReadPlace(node);
            Read(node, "length", bone.length);
            made.bones.push_back(std::move(bone));
        }
    }

    // Where they are with the pictures of a folder.
    void PlaceBones(const std::string& folder) {
        std::vector<Vector2>& at = made.bonesAt.emplace_back();
        for (const Skeleton::Bone& bone : made.bones) at.push_back(bone.place.at);
        // The last folder's name picks the album: "Character/cat/" splits into "Character", "cat"
        // and an empty end, which leads to "Atlas/cat.json".
        const auto words = Split(folder, '/');
        const Asset index =
            words.size() < 2 ? Asset() : Assets::Find("Atlas/" + std::string(words[words.size() - 2]), {".json"});
        const auto text = index ? index.Read() : std::nullopt;
        const JsonNode album = text ? JsonNode::Parse(text->View()) : JsonNode();
        isAlbum.push_back(album["places"].Count() > 0);
        std::vector<Vector2> whole(at.size());  // from the floor
        // Parents have smaller indices, so their place is final when a child needs it. Only
        // offsets are summed, without angles or scales.
        for (size_t i = 0; i < at.size(); ++i) {
            const int parent = made.bones[i].parent;
            const Vector2 from = parent < 0 ? Vector2() : whole[parent];
            whole[i] = from + at[i];
            for (const JsonNode& place : album["places"])
                if (place["name"].Text() == made.bones[i].name)
                    whole[i] = {static_cast<float>(place["at"][0].Number()),
                                static_cast<float>(place["at"][1].Number())};
            // Back to an offset from the parent. With the parent at 0,20 and an album place of
            // 60,30 this gives 60,10. A bone that the album does not name keeps its own offset,
            // and so moves along with its parent.
            at[i] = whole[i] - from;
        }
    }

    void ReadSlots() {
        for (const std::string& name : file["slots"].Keys()) {
            const JsonNode& node = file["slots"][name];
            Skeleton::Slot slot{name};
            Hold hold;
            hold.place = ReadPlace(node);
            // The test keeps a slot without "along" from looking up a bone that it never named.
            for (const auto bone : Split(node["along"].Text(), ','))
                if (node["along"]) hold.along.push_back(FindBone(Trimmed(bone), name));
            // Unknown bones have been logged and drop out of the chain. If none is left, the slot
            // hangs on a single bone after all.
            std::erase(hold.along, -1);
            if (hold.along.empty()) hold.bone = FindBone(node["on"] ? node["on"].Text() : name, name);
            Read(node, "color", slot.color);
            // The first picture gets its number here, before any animation adds more. An explicit
            // "" gives -1, which shows nothing.
            slot.shown = NumberOf(slot, node["shows"] ? node["shows"].Text() : name);
            made.slots.push_back(std::move(slot));
            holds.push_back(std::move(hold));
        }
    }

    // Gives a picture its number within the slot, adding the name when it is new. Names are never
    // removed, so numbers already stored in keys stay valid.
    static int NumberOf(Skeleton::Slot& slot, std::string_view picture) {
        if (picture.empty()) return -1;
        const auto known = std::find(slot.names.begin(), slot.names.end(), picture);
        if (known != slot.names.end()) return static_cast<int>(known - slot.names.begin());
        slot.names.emplace_back(picture);
        return static_cast<int>(slot.names.size()) - 1;
    }

    // "0:eyes 2:eyes_closed"
    template <class T, class Convert>
    std::vector<Skeleton::Key<T>> ReadKeys(const JsonNode& node, Convert convert) const {
        // A wrong word is logged and skipped while the other keys remain, unlike a Curve, which
        // fails as a whole. For a slot whose names begin with "eyes", "0:eyes 2:eyes_closed"
        // becomes {0, 0} and {2, 1}. Nothing behind the colon, as in "2:", hands an empty text to
        // the conversion, which for pictures and covered slots means none.
        std::vector<Skeleton::Key<T>> keys;
        for (const auto word : Split(node.Text(), ' ')) {
            if (word.empty()) continue;
            const size_t colon = std::min(word.find(':'), word.size());
            float time;
            if (colon == word.size() || !ParseNumber(word.substr(0, colon), time))
                Complain("\"{0}\" should be keys like \"0:eyes 2:closed\"", node.Text());
            else
                keys.push_back({time, convert(word.substr(colon + 1))});
        }
        // The last key is the latest one from here on, which Reach relies on.
        std::stable_sort(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.time < b.time; });
        return keys;
    }

    // Without a length of its own it ends with its last key.
    template <class T>
    static void Reach(Skeleton::Animation& animation, const std::vector<Skeleton::Key<T>>& keys) {
        if (!keys.empty()) animation.length = std::max(animation.length, keys.back().time);
    }

    void ReadAnimation(const std::string& name, const JsonNode& node) {
        Skeleton::Animation animation{name};
        for (const auto like : Split(node["like"].Text(), ',')) {
            if (!node["like"]) break;
            // The animation being read is added at the very end, so it cannot be like itself, and
            // this pointer stays good while its tracks are copied.
            const auto* known = made.Find(Trimmed(like));
            if (!known) {
                Complain("{0} is like \"{1}\", which is no animation above it", name, like);
                continue;
            }
            // Of several models the greatest length and blend count, and for the same track the
            // later model wins. Their events are not taken over.
            animation.length = std::max(animation.length, known->length);
            animation.blend = std::max(animation.blend, known->blend);
            for (const auto& track : known->bones) Set(animation, track);
            for (const auto& track : known->slots) Set(animation, track);
        }
        // A value of its own replaces the blend taken from the models, even with a smaller one.
        Read(node, "blend", animation.blend);
        animation.events =
            ReadKeys<std::string>(node["events"], [](std::string_view event) { return std::string(event); });
        Reach(animation, animation.events);
        // These words are settings, so a bone or slot with such a name cannot be animated.
        static constexpr std::string_view ofAnimations[] = {"length", "events", "like", "blend"};
        for (const std::string& part : node.Keys()) {
            if (Contains(ofAnimations, part)) continue;
            // One name may mean both a bone and a slot, as "tail" does in the example of the
            // header. Each change is offered to the bone first and then to the slot.
            const int bone = IndexOf(made.bones, part), slot = IndexOf(made.slots, part);
            // Gathers the slot's changes so that they are stored as a single track after the loop.
            Skeleton::SlotTrack keys{slot};
            for (const std::string& change : node[part].Keys()) {
                const JsonNode& track = node[part][change];
                const bool isKnown = (bone >= 0 && ReadBoneTrack(animation, bone, change, track)) ||
                                     (slot >= 0 && ReadSlotKeys(keys, change, track));
                if (!isKnown) Complain("{0} changes \"{1}\" of \"{2}\", which does not exist", name, change, part);
            }
            Reach(animation, keys.shows);
            Reach(animation, keys.above);
            Reach(animation, keys.colors);
            if (slot >= 0) Set(animation, std::move(keys));
        }
        // Read last, so that it overrules the keys: with keys up to 3 and a "length" of 2, the
        // animation lasts 2.
        Read(node, "length", animation.length);
        made.animations.push_back(std::move(animation));
    }

    bool ReadBoneTrack(Skeleton::Animation& animation, int bone, std::string_view name, const JsonNode& track) const {
        using Change = Skeleton::BoneChange;
        Change change = Change::scaleX;
        const bool isWholeScale = name == "scale";
        // False means that a bone has no such change, so the caller can try the slot. A known
        // change with a bad curve returns true, since it has been logged already.
        if (!isWholeScale && !ParseExact(name, change)) return false;
        Curve curve;
        if (const auto problem = Curve::Parse(track.Text(), curve); !problem.empty()) {
            Complain("{0}: \"{1}\" should be {2}", animation.name, track.Text(), problem);
            return true;
        }
        animation.length = std::max(animation.length, curve.LastTime());
        // A "scale" is stored as two tracks with the same curve, so a later "scaleX" replaces just
        // one of them.
        if (isWholeScale) Set(animation, Skeleton::BoneTrack{bone, Change::scaleY, curve});
        Set(animation, Skeleton::BoneTrack{bone, change, std::move(curve)});
        return true;
    }

    // Instead of what it had of an animation that it is like.
    static void Set(Skeleton::Animation& animation, Skeleton::BoneTrack track) {
        // Bones are replaced change by change: a new "angle" leaves an inherited "x" in place.
        std::erase_if(animation.bones,
                      [&](const auto& known) { return known.bone == track.bone && known.change == track.change; });
        animation.bones.push_back(std::move(track));
    }
    static void Set(Skeleton::Animation& animation, Skeleton::SlotTrack track) {
        // A track without keys must not wipe out an inherited one.
        if (track.shows.empty() && track.above.empty() && track.colors.empty()) return;
        // Slots are replaced as a whole: an animation that gives only "color" loses the "shows" it
        // had from its model.
        std::erase_if(animation.slots, [&](const auto& known) { return known.slot == track.slot; });
        animation.slots.push_back(std::move(track));
    }

    bool ReadSlotKeys(Skeleton::SlotTrack& keys, std::string_view name, const JsonNode& track) {
        if (name == "shows") {
            // Not const because of this: a picture first named here is added to the slot, and
            // FindPictures looks for it later.
            keys.shows = ReadKeys<int>(
                track, [&](std::string_view picture) { return NumberOf(made.slots[keys.slot], picture); });
        } else if (name == "above") {
            keys.above = ReadKeys<int>(track, [&](std::string_view name) {
                // The slots have all been read by now, so a slot may cover one that stands behind
                // it in the file.
                const int slot = IndexOf(made.slots, name);
                if (slot < 0 && !name.empty()) Complain("\"{0}\" is no slot that could be covered", name);
                return slot;
            });
        } else if (name == "color") {
            keys.colors = ReadKeys<Color>(track, [&](std::string_view text) {
                Color color;
                if (const auto problem = TemplateValue<Color>::Parse(color, text, {}); !problem.empty())
                    Complain("\"{0}\" should be {1}", text, problem);
                return color;
            });
        } else {
            return false;
        }
        return true;
    }

    // Pictures -------------------------------------------------------------------------------------------

    void FindPictures() {
        for (size_t i = 0; i < made.slots.size(); ++i) {
            Skeleton::Slot& slot = made.slots[i];
            // One row for each folder and one column for each name, so a number from "shows" is
            // the column in every row. The pictures begin with material -1 and show nothing until
            // they are filled.
            slot.pictures.assign(folders.size(), std::vector<Skeleton::Picture>(slot.names.size()));
            for (size_t name = 0; name < slot.names.size(); ++name) {
                std::vector<Ref<Sprite>> sprites;
                for (const std::string& folder : folders) sprites.push_back(Sprite::Find(folder + slot.names[name]));
                if (std::none_of(sprites.begin(), sprites.end(), [](const auto& sprite) { return bool(sprite); }))
                    sprites[0] = &Sprite::Load(folders[0] + slot.names[name]);  // tells that it is missing
                // A skin that lacks a picture borrows the plain one, except an album, where the
                // entry stays empty.
                for (size_t skin = 0; skin < sprites.size(); ++skin)
                    if (const auto sprite = sprites[skin] || isAlbum[skin] ? sprites[skin] : sprites[0])
                        slot.pictures[skin][name] = Hang(*sprite, holds[i]);
            }
        }
    }

    int MaterialFor(const Sprite& sprite) {
        auto& materials = made.materials;
        // Compares the texture itself, so sprites that share one also share a material, whatever
        // their slot or skin.
        const auto known = std::find_if(materials.begin(), materials.end(), [&](const auto& material) {
            return material->GetTexture("_MainTex") == sprite.texture;
        });
        if (known != materials.end()) return static_cast<int>(known - materials.begin());
        materials.push_back(std::make_shared<Material>());
        materials.back()->SetTexture("_MainTex", sprite.texture);
        return static_cast<int>(materials.size()) - 1;
    }

    Skeleton::Picture Hang(const Sprite& sprite, const Hold& hold) {
        Skeleton::Picture picture{MaterialFor(sprite)};
        // With neither a chain nor a bone, the picture keeps its material but gets no corners.
        if (!hold.along.empty()) {
            Bend(picture, sprite, hold.along);
        } else if (hold.bone >= 0) {
            // Puts the pivot at the origin: 40 by 60 with a pivot of 0.5,0 begins at -20,0.
            const Rect area{-sprite.size.x * sprite.pivot.x, -sprite.size.y * sprite.pivot.y, sprite.size.x,
                            sprite.size.y};
            // The slot's own place is worked into the corners, which leaves them relative to the
            // bone alone. Both bone entries are the same, with the full weight on the first.
            const Matrix place = Matrix::Place(hold.place.at, Quaternion::AboutZ(hold.place.angle),
                                               {hold.place.scale.x, hold.place.scale.y, 1});
            for (const Vertex& corner : SpriteQuad(sprite, area))
                picture.corners.push_back(
                    {corner.uv, {hold.bone, hold.bone}, {place.Point(corner.position), place.Point(corner.position)}});
        }
        return picture;
    }

    // A strip of narrow quads along the bones, whose middle line the picture's longer side follows.
    void Bend(Skeleton::Picture& picture, const Sprite& sprite, const std::vector<int>& along) const {
        float whole = 0;
        // The picture is stretched or squeezed to this length, while its thickness stays as it is.
        for (const int bone : along) whole += made.bones[bone].length;
        const bool isUpright = sprite.size.y > sprite.size.x;
        const float length = isUpright ? sprite.size.y : sprite.size.x;
        const auto quad = SpriteQuad(sprite, {0, 0, sprite.size.x, sprite.size.y});
        if (whole <= 0 || length <= 0) return Complain("a picture lies along bones without a length");

        const auto cut = [&](float part) {  // both corners where the strip is cut; the left one of the way first
            // The indices take the quad to run from bottom left over top left and top right to
            // bottom right. An upright picture starts at its lower edge, any other at its left
            // one, where the left side of the way is the top.
            const Vertex &a = quad[isUpright ? 0 : 1], &b = quad[isUpright ? 3 : 0];  // at its beginning
            const Vertex &c = quad[isUpright ? 1 : 2], &d = quad[isUpright ? 2 : 3];  // and at its end
            std::array<Skeleton::Corner, 2> corners;
            for (int side = 0; side < 2; ++side) {
                const Vertex &from = side ? b : a, &to = side ? d : c;
                const Vector2 at = Lerp(from.position, to.position, part);
                // An upright picture 100 high on bones of 80 in total has its middle at 50 / 100 *
                // 80 = 40 along the chain.
                const float way = (isUpright ? at.y : at.x) / length * whole;
                // Positive to the left of the way, which is the bone's own y axis when x runs
                // along it.
                const float aside = isUpright ? sprite.size.x / 2 - at.x : at.y - sprite.size.y / 2;
                corners[side] = Follow(along, way, aside);
                corners[side].uv = Lerp(from.uv, to.uv, part);
            }
            return corners;
        };
        // Ten quads for each bone: a chain of two gives 20 quads and 80 corners.
        const int pieces = 10 * static_cast<int>(along.size());
        auto before = cut(0);
        for (int i = 1; i <= pieces; ++i) {
            const auto next = cut(static_cast<float>(i) / static_cast<float>(pieces));
            // The same order round the quad as in an unbent one. The next quad reuses this far
            // edge, so no gap opens between them.
            for (const auto& corner : {before[0], next[0], next[1], before[1]}) picture.corners.push_back(corner);
            before = next;
        }
    }

    // A place so far along the chain and so far to its left. From the middle of one bone to the middle of the next it
    // lies on a curve that follows both.
    Skeleton::Corner Follow(const std::vector<int>& along, float way, float aside) const {
        // How far along the chain the current bone begins.
        float start = 0;
        for (size_t i = 0; i + 1 < along.size(); ++i) {
            const float half = made.bones[along[i]].length / 2, nextHalf = made.bones[along[i + 1]].length / 2;
            // 0 at the middle of this bone and 1 at the middle of the next; below 0 the place
            // follows this bone alone.
            const float part = (way - start - half) / (half + nextHalf);
            if (part < 0) return {{}, {along[i], along[i]}, {{way - start, aside}, {way - start, aside}}};
            if (part < 1)
                return {{}, {along[i], along[i + 1]}, {{half * (1 + part), aside}, {nextHalf * part, aside}}, 1 - part};
            start += half * 2;
        }
        // Beyond the middle of the last bone, or anywhere on a chain of one, the place is fixed to
        // that bone.
        return {{}, {along.back(), along.back()}, {{way - start, aside}, {way - start, aside}}};
    }
};

}  // namespace

std::shared_ptr<Skeleton> Skeleton::Load(std::string_view path) {
    static AssetCache<std::shared_ptr<Skeleton>> loaded;
    return loaded.Get("Skeletons/" + std::string(path), {".json"}, [path](const Asset& file) {
        const auto text = file.Read();
        // Stands for a file that cannot be read; when there is text, the parser gets the chance to
        // put its own message here.
        std::string error = "there is no such file";
        const JsonNode root = text ? JsonNode::Parse(text->View(), &error) : JsonNode();
        std::shared_ptr<Skeleton> made;
        if (root.IsObject()) {
            made = std::make_shared<Skeleton>();
            // Set before the reader runs, as its log lines name the path.
            made->path = path;
            SkeletonReader(root, *made);
        } else {
            LogError("the skeleton \"{0}\" cannot be read: {1}", path, error);
        }
        return made;
    });
}
