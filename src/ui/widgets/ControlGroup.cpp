/*
 * Holds the parts of a small widget as template fields and finds objects among them, by a fixed
 * order or by key.
 */
#include "ui/widgets/ControlGroup.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(ControlGroup) {
    OPTIONAL_FIELD(root);
    OPTIONAL_FIELD(button);
    OPTIONAL_FIELD(imgContent);
    OPTIONAL_FIELD(imgFrame);
    OPTIONAL_FIELD(imgBackground);
    OPTIONAL_FIELD(imgSubContent);
    OPTIONAL_FIELD(txtContent);
    OPTIONAL_FIELD(txtSubContent);
}
DESCRIBE(ControlGroupExtendNodes::KeyValue) {
    FIELD(Key);
    FIELD(Value);
}
DESCRIBE(ControlGroupExtendNodes) { FIELD(nodes); }

// The first part that is set wins, in this order. Frame, background and the sub parts are not
// asked, so a group with nothing else yields an empty reference.
Ref<SceneObject> ControlGroup::Root() const {
    if (root) return root;
    if (button) return &button->sceneObject();
    if (imgContent) return &imgContent->sceneObject();
    if (txtContent) return &txtContent->sceneObject();
    return {};
}

// Goes through the list in order: of two equal keys the first one counts. An unknown key gives an
// empty reference, which the typed overload passes on.
Ref<SceneObject> ControlGroupExtendNodes::FindNode(std::string_view key) const {
    for (const KeyValue& node : nodes)
        if (node.Key == key) return node.Value;
    return {};
}
