#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

class Button;
class Image;
class Text;

// The parts of a small widget that is filled by whoever shows it, such as a tile in a list. Each may be missing.
class ControlGroup : public Component {
    DESCRIBED(ControlGroup, Component)

public:
    Ref<SceneObject> root;
    Ref<Button> button;
    Ref<Image> imgContent, imgFrame, imgBackground, imgSubContent;
    Ref<Text> txtContent, txtSubContent;

    Ref<SceneObject> Root() const;  // without one: the object of its first part
};

// With further parts, which are known by name:
//
//     <nodes> <item Key="gift" Value="#gift"/> </nodes>
class ControlGroupExtendNodes : public ControlGroup {
    DESCRIBED(ControlGroupExtendNodes, ControlGroup)

public:
    struct KeyValue {
        RECORD(KeyValue)
        std::string Key;
        Ref<SceneObject> Value;
    };
    const std::vector<KeyValue>& Nodes() const { return nodes; }
    Ref<SceneObject> FindNode(std::string_view key) const;
    template <class T>
    Ref<T> FindNode(std::string_view key) const {
        const auto node = FindNode(key);
        return node ? node->GetComponent<T>() : Ref<T>();
    }

private:
    std::vector<KeyValue> nodes;
};
