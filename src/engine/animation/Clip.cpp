/*
 * Reads clips from XML and keeps the table of properties they can change. A property name leads to
 * one or more finders; a finder looks at an object and returns a setter that writes a float to it,
 * or an empty one. Read accepts a curve only if its property name is in the table, so properties
 * have to be registered before the clips that use them are loaded.
 */
#include "engine/animation/Clip.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"

// The map is made at the first call, because ClipProperty objects in other files may register
// during static initialization, whose order between files is not fixed.
static std::map<std::string, std::vector<ClipProperty::Finder>, std::less<>>& Properties() {
    static std::map<std::string, std::vector<ClipProperty::Finder>, std::less<>> properties;
    return properties;
}

ClipProperty::ClipProperty(const char* name, Finder find) { Properties()[name].push_back(find); }

bool ClipProperty::Exists(std::string_view name) { return Properties().contains(name); }

ClipProperty::Setter ClipProperty::Find(std::string_view name, SceneObject& object) {
    const auto found = Properties().find(name);
    if (found != Properties().end())
        for (const Finder find : found->second)
            if (auto setter = find(object)) return setter;
    return {};
}

// Of a rectangle the anchored position moves, of other objects the local one.
template <float Vector3::*axis>
static ClipProperty::Setter Position(SceneObject& object) {
    return [place = Ref<Transform>(&object.transform())](float value) {
        auto* rect = dynamic_cast<RectTransform*>(place.Get());
        // Only one axis is replaced and the rest is read back, so curves for x and y can move the
        // same object together.
        Vector3 position = rect ? Vector3(rect->AnchoredPosition()) : place->LocalPosition();
        position.*axis = value;
        rect ? rect->SetAnchoredPosition(position) : place->SetLocalPosition(position);
    };
}
template <bool hasX, bool hasY>
static ClipProperty::Setter Scale(SceneObject& object) {
    return [place = Ref<Transform>(&object.transform())](float value) {
        Vector3 scale = place->LocalScale();
        if (hasX) scale.x = value;
        if (hasY) scale.y = value;
        place->SetLocalScale(scale);
    };
}
static const ClipProperty properties[] = {
    {"x", Position<&Vector3::x>},
    {"y", Position<&Vector3::y>},
    {"z",
     [](SceneObject& object) -> ClipProperty::Setter {
         // Unlike x and y, z is written to the local position even for a rectangle.
         return [place = Ref<Transform>(&object.transform())](float value) {
             Vector3 position = place->LocalPosition();
             position.z = value;
             place->SetLocalPosition(position);
         };
     }},
    {"scale", Scale<true, true>},
    {"scaleX", Scale<true, false>},
    {"scaleY", Scale<false, true>},
    {"angle",
     [](SceneObject& object) -> ClipProperty::Setter {
         return [place = Ref<Transform>(&object.transform())](float value) { place->SetAngle(value); };
     }},
    {"active",
     [](SceneObject& object) -> ClipProperty::Setter {
         // A curve may give values between 0 and 1, so there has to be a border: 0.49 hides the
         // object, 0.5 shows it.
         return [ref = Ref<SceneObject>(&object)](float value) { ref->SetActive(value >= 0.5f); };
     }},
};

static std::shared_ptr<const Clip> Read(std::string_view path, const Asset& file) {
    const auto text = file.Read();
    pugi::xml_document document;
    // A missing file gets a default result, which counts as failed just like broken XML.
    const auto result = text ? document.load_buffer(text->View().data(), text->Size()) : pugi::xml_parse_result();
    const auto root = document.document_element();
    if (!text || !result || !root) {
        LogError("the clip \"{0}\" cannot be read: {1}", path, text ? result.description() : "there is no such file");
        return nullptr;
    }
    auto clip = std::make_shared<Clip>();
    clip->isLooping = std::string_view(root.attribute("loops").value()) == "yes";
    for (const auto node : root.children("curve")) {
        Clip::Track track{node.attribute("path").value(), node.attribute("of").value(), {}};
        const auto problem = Curve::Parse(node.attribute("keys").value(), track.curve);
        if (!problem.empty() || !ClipProperty::Exists(track.property)) {
            LogError("the clip \"{0}\" changes \"{1}\" by \"{2}\", which is {3}", path, track.property,
                     node.attribute("keys").value(),
                     problem.empty() ? "nothing that clips can change" : "not a list of " + problem);
            continue;
        }
        // The length grows to the last key or event found: keys up to 0.3 and an event at 0.5 give
        // 0.5.
        clip->length = std::max(clip->length, track.curve.LastTime());
        clip->tracks.push_back(std::move(track));
    }
    for (const auto node : root.children("event")) {
        clip->events.push_back(
            {node.attribute("at").as_float(), node.attribute("call").value(), node.attribute("number").as_int()});
        clip->length = std::max(clip->length, clip->events.back().time);
    }
    // The sort is stable, so events at the same time keep their order in the file, and the player
    // calls them in that order.
    std::stable_sort(clip->events.begin(), clip->events.end(), [](auto& a, auto& b) { return a.time < b.time; });
    // A length in the file wins over the one found, even if it is shorter: with 0.4, playing ends
    // before an event at 0.5 is reached.
    clip->length = root.attribute("length").as_float(clip->length);
    return clip;
}

std::shared_ptr<const Clip> Clip::Load(std::string_view path) {
    static AssetCache<std::shared_ptr<const Clip>> loaded;
    return loaded.Get("Clips/" + std::string(path), {".xml"}, [path](const Asset& file) { return Read(path, file); });
}
