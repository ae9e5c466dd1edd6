#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/base/Enum.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

// A figure whose pictures hang on bones, with its animations. Read from "Skeletons/<path>.json":
//
//     {
//       "pictures": "Character/cat/",
//       "skins": {"ginger": "", "grey": "Character/grey_cat/"},
//       "bones": {
//         "body": {"at": "0,20"},
//         "tail": {"on": "body", "at": "50,10", "angle": 60, "length": 40}
//       },
//       "slots": {
//         "tail": {"along": "tail,tip"},
//         "eyes": {"on": "head", "at": "0,12"}
//       },
//       "animations": {
//         "idle": {
//           "length": 3, "events": "1:purr",
//           "body": {"scaleY": "0:1 1.5:1.03 3:1"},
//           "eyes": {"shows": "0:eyes 2:eyes_closed 2.1:eyes"}
//         }
//       }
//     }
//
// - "pictures" stands in front of the name of every picture. A skin is another folder, whose pictures are shown
//   instead where it has them. An album of a modelled person or pet (docs/MODELLING.md) also tells where its bones are,
//   and shows nothing of others.
// - Bones turn and carry what is on them; parents come first. "at" is relative to the parent, angles are degrees
//   counter-clockwise, and "length" leads from the bone's place along its own x axis.
// - Slots are drawn from the first to the last. Each shows the picture "shows" (by default the one named like the
//   slot; "" for none) "on" a bone (by default the one named like it), with "at", "angle", "scale" and "color".
//   "along" instead bends the picture along a chain of bones, from its left or lower end to the other.
// - Animations change bones and slots by name: "x", "y" and "angle" are added to what the bone has, "scale",
//   "scaleX" and "scaleY" multiply it (see Curve); "shows", "color" and "above", another slot that it covers for a
//   while, are keys of slots. Without "length" an animation ends with its last key. It begins as what it is "like":
//   earlier ones, of which the later change more. "blend" is how long it takes to move on from what played before.
struct Skeleton {
    // Read once. None, and a log line, when there is no such file; what is wrong in it is logged and left out.
    static std::shared_ptr<Skeleton> Load(std::string_view path);

    struct BonePlace {
        Vector2 at;
        float angle = 0;
        Vector2 scale{1, 1};
    };
    struct Bone {
        std::string name;
        int parent = -1;
        float length = 0;
        BonePlace place;
    };

    // One corner of a picture. Where two bones meet it follows both, the first by the weight.
    struct Corner {
        Vector2 uv;
        int bones[2];
        Vector2 places[2];  // relative to them
        float weight = 1;
    };
    struct Picture {
        int material = -1;            // none: shows nothing
        std::vector<Corner> corners;  // four for each quad
    };
    struct Slot {
        std::string name;
        int shown = -1;  // at first; into pictures
        Color color;
        std::vector<std::string> names;              // of all pictures that it may show
        std::vector<std::vector<Picture>> pictures;  // the same as each skin has them; the first row is without a skin
    };

    template <class T>
    struct Key {
        float time;
        T value;
    };
    NESTED_ENUM(BoneChange, x, y, angle, scaleX, scaleY)
    struct BoneTrack {
        int bone;
        BoneChange change;
        Curve curve;
    };
    struct SlotTrack {
        int slot;
        std::vector<Key<int>> shows, above;  // pictures and slots by their numbers, -1 for none
        std::vector<Key<Color>> colors;
    };
    struct Animation {
        std::string name;
        float length = 0, blend = 0;
        std::vector<BoneTrack> bones;
        std::vector<SlotTrack> slots;
        std::vector<Key<std::string>> events;
    };
    const Animation* Find(std::string_view animation) const;  // null when it has none of that name

    std::string path;
    std::vector<std::string> skins;  // the first one is the default
    std::vector<Bone> bones;
    std::vector<std::vector<Vector2>> bonesAt;  // on their parents, by skin; the first row is without a skin
    std::vector<Slot> slots;
    std::vector<Animation> animations;

    // One for each texture that its pictures lie in, as "_MainTex". Shared by all figures of this skeleton: another
    // material, or another texture of the same layout, changes them all.
    std::vector<std::shared_ptr<Material>> materials;
};

template <>
struct TemplateValue<std::shared_ptr<Skeleton>> {
    static std::string Parse(std::shared_ptr<Skeleton>& value, std::string_view text, const TemplateScope&) {
        value = text.empty() ? nullptr : Skeleton::Load(text);
        return value || text.empty() ? "" : "the path of a skeleton";
    }
};
