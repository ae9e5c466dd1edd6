/*
 * Turns markup files into scene objects with filled components, and copies objects that already
 * exist. Compile reads a file, merges styles and pieces into it and caches the result with the
 * problems found. Builder then makes objects and components, fills their fields, aims elements at
 * fields above them and calls OnFieldsSet, in this order. Make logs the problems, while Check
 * returns them along with empty references. The cache and the styles are shared by all calls until
 * ForgetAll drops them.
 */
#include "engine/template/Template.h"

#include <algorithm>
#include <map>
#include <memory>
#include <pugixml.hpp>

#include "engine/assets/Assets.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"

namespace {

// "file:line" of an element, kept while elements are merged. In a piece that of its use stands before it.
constexpr const char* placeAttribute = "_place";
constexpr const char* withPrefix = "with.";

using Problems = std::vector<std::string>;

// Problems are stored beside the tree, so a template taken from the cache reports them anew each
// time it is built. The nodes that Builder holds are handles into document, so the Compiled must
// outlive the Builder.
struct Compiled {
    pugi::xml_document document;  // pieces and styles merged in
    Problems problems;
};

AssetCache<std::shared_ptr<const Compiled>> compiled;
// Null until the first style is asked for. The nodes are handles into styleFiles, so the documents
// there must live as long as this map.
std::unique_ptr<std::map<std::string, pugi::xml_node, std::less<>>> styles;
std::vector<std::unique_ptr<pugi::xml_document>> styleFiles;

void Report(Problems& problems, pugi::xml_node node, const std::string& what) {
    problems.push_back(std::string(node.attribute(placeAttribute).value()) + ": " + what);
}

// Reading files ---------------------------------------------------------------------------------------

// Only the first element below a template or piece becomes an object.
void ReportOthers(Problems& problems, pugi::xml_node first) {
    for (auto node = first.next_sibling(); node; node = node.next_sibling())
        if (node.type() == pugi::node_element)
            Report(problems, node,
                   std::string(node.name()) + " gets lost: there is room for one element, " + first.name() +
                       ", and what is in it");
}

void MarkPlaces(pugi::xml_node node, const std::string& file, std::string_view text) {
    // Elements come in the order of the text, so the lines are counted once.
    size_t counted = 0;
    int line = 1;
    const std::function<void(pugi::xml_node)> mark = [&](pugi::xml_node at) {
        for (auto child : at.children()) {
            if (child.type() != pugi::node_element) continue;
            const auto offset = static_cast<size_t>(child.offset_debug());
            line += static_cast<int>(std::count(text.begin() + counted, text.begin() + offset, '\n'));
            counted = offset;
            child.append_attribute(placeAttribute) = (file + ":" + std::to_string(line)).c_str();
            mark(child);
        }
    };
    mark(node);
}

bool ReadMarkup(std::string_view path, pugi::xml_document& document, Problems& problems, std::string usedAt = {}) {
    const auto bytes = Assets::Find(path, {".xml"}).Read();
    if (!bytes) {
        problems.push_back("there is no template \"" + std::string(path) + "\"");
        return false;
    }
    const std::string_view text = bytes->View();
    const std::string name = std::string(path) + ".xml";  // many rooms have a RoomDialog
    const auto result = document.load_buffer(text.data(), text.size());
    if (!result) {
        const auto line = std::count(text.begin(), text.begin() + result.offset, '\n') + 1;
        problems.push_back(name + ":" + std::to_string(line) + ": " + result.description());
        // After an error the parser leaves what it had read so far. Emptied, the document has no
        // root, and nothing is built from half a file.
        document.reset();
        return false;
    }
    // For a piece the mark names both places, such as "Rooms/Hall.xml:12, Pieces/Door.xml:3", and
    // grows by one place for each piece within a piece.
    MarkPlaces(document, usedAt.empty() ? name : usedAt + ", " + name, text);
    ReportOthers(problems, document.document_element());
    return true;
}

pugi::xml_node FindStyle(std::string_view name) {
    if (!styles) {
        styles = std::make_unique<std::map<std::string, pugi::xml_node, std::less<>>>();
        // All style files are read at the first call. Their problems belong to no single template,
        // so they are logged here once instead of being returned. Of two styles with one name,
        // emplace keeps the first.
        for (const auto& path : Assets::List("Styles", ".xml")) {
            Problems problems;
            auto document = std::make_unique<pugi::xml_document>();
            if (ReadMarkup(path, *document, problems))
                for (auto style : document->document_element().children("style"))
                    if (!styles->emplace(style.attribute("name").value(), style).second)
                        Report(problems, style,
                               "a second style \"" + std::string(style.attribute("name").value()) + "\"");
            for (const auto& problem : problems) LogError("{0}", problem);
            styleFiles.push_back(std::move(document));
        }
    }
    const auto found = styles->find(name);
    return found == styles->end() ? pugi::xml_node() : found->second;
}

// Merging styles and pieces -----------------------------------------------------------------------------

void ApplyStyles(pugi::xml_node node, Problems& problems) {
    const std::string names = node.attribute("style").value();
    node.remove_attribute("style");
    auto list = Split(names, ' ');
    // Attributes are added only where none stands yet, so the element's own win, and walking the
    // names backwards lets later names win over earlier ones. With style="a b" where b is based on
    // c, the order of precedence is element, b, c, a.
    for (auto name = list.rbegin(); name != list.rend(); ++name) {
        if (name->empty()) continue;
        const auto style = FindStyle(*name);
        if (!style) {
            Report(problems, node, "there is no style \"" + std::string(*name) + "\"");
            continue;
        }
        for (auto attribute : style.attributes()) {
            const std::string_view key = attribute.name();
            if (key != "name" && key != placeAttribute && key != "style" && !node.attribute(attribute.name()))
                node.append_attribute(attribute.name()) = attribute.value();
        }
        for (auto child : style.children()) node.append_copy(child);
        if (const auto base = style.attribute("style")) {
            node.append_attribute("style") = base.value();
            ApplyStyles(node, problems);
        }
    }
}

void FillParameters(pugi::xml_node node, const std::map<std::string, std::string>& parameters) {
    for (auto attribute : node.attributes()) {
        std::string value = attribute.value();
        if (value.find('{') == std::string::npos) continue;
        for (const auto& [name, text] : parameters) value = Replaced(std::move(value), "{" + name + "}", text);
        attribute = value.c_str();
    }
    for (auto child : node.children()) FillParameters(child, parameters);
}

void Merge(pugi::xml_node node, Problems& problems, int depth);

// Puts the piece's own element in the place of the one that uses it.
void InsertPiece(pugi::xml_node use, Problems& problems, int depth) {
    pugi::xml_document document;
    const std::string path = std::string("Pieces/") + use.name();
    // The depth rises by one for each piece inside a piece, from 0 in the template itself. A piece
    // that uses itself would go on without end, so a use at depth 21 is reported and dropped.
    const bool isThere = Template::Exists(path), isEndless = depth > 20;
    if (!isThere) Report(problems, use, "no component and no piece is called " + std::string(use.name()));
    if (isEndless) Report(problems, use, "the piece " + std::string(use.name()) + " contains itself");
    if (!isThere || isEndless || !ReadMarkup(path, document, problems, use.attribute(placeAttribute).value())) {
        // The use is taken out, or Builder would take it for a component and report it a second
        // time. If it was the document's only element, no object is made.
        use.parent().remove_child(use);
        return;
    }
    const auto piece = document.document_element();
    auto root = piece.first_child();
    ReportOthers(problems, root);
    std::map<std::string, std::string> parameters;
    for (auto attribute : piece.attributes())
        if (std::string_view(attribute.name()) != placeAttribute) parameters[attribute.name()] = attribute.value();
    // An attribute that the piece's outer element declares replaces the default there; any other
    // lands on the piece's root, over a value that it may have. Styles of the use were merged into
    // it before, so their attributes arrive here as well.
    for (auto attribute : use.attributes()) {
        const auto known = parameters.find(attribute.name());
        if (known != parameters.end()) {
            known->second = attribute.value();
        } else if (std::string_view(attribute.name()) != placeAttribute) {
            auto own = root.attribute(attribute.name());
            (own ? own : root.append_attribute(attribute.name())) = attribute.value();
        }
    }
    // Before the children of the use are put in, so that braces in them are not taken for
    // parameters of this piece. Those that belong to a surrounding piece were filled when that one
    // was inserted.
    FillParameters(root, parameters);
    const auto slot = root.find_node([](pugi::xml_node node) { return std::string_view(node.name()) == "slot"; });
    auto holder = slot ? slot.parent() : root;
    for (auto child : use.children()) slot ? holder.insert_copy_before(child, slot) : holder.append_copy(child);
    if (slot) holder.remove_child(slot);
    // The piece lives in a document of its own that ends with this call, so its root is copied
    // into the tree. The copy is merged in turn, as it may have styles, hold pieces or be a piece
    // itself.
    const auto inserted = use.parent().insert_copy_before(root, use);
    use.parent().remove_child(use);
    Merge(inserted, problems, depth + 1);
}

bool IsFieldTag(std::string_view tag) {
    // The tag must not be empty. A small letter or an underscore at the start means a field,
    // anything else an object, which is why "with." needs the exception.
    return (tag[0] == '_' || (tag[0] >= 'a' && tag[0] <= 'z')) && !tag.starts_with(withPrefix);
}

void Merge(pugi::xml_node node, Problems& problems, int depth) {
    const std::string_view tag = node.name();
    if (node.type() != pugi::node_element || tag.empty() || IsFieldTag(tag)) return;
    ApplyStyles(node, problems);
    if (!tag.starts_with(withPrefix) && tag != "Object" && !ClassInfo::Find(tag))
        return InsertPiece(node, problems, depth);
    for (auto child = node.first_child(); child;) {
        // Taken before merging, as a piece may take the child's place and the old node is gone
        // afterwards.
        const auto next = child.next_sibling();
        Merge(child, problems, depth);
        child = next;
    }
}

std::shared_ptr<const Compiled> Compile(std::string_view path) {
    return compiled.Get(path, {".xml"}, [path](const Asset&) {
        const auto made = std::make_shared<Compiled>();
        if (ReadMarkup(path, made->document, made->problems))
            Merge(made->document.document_element(), made->problems, 0);
        return made;
    });
}

// Building ----------------------------------------------------------------------------------------------

// "top left": sets anchors and pivot. False when a word is none of these.
bool PlaceByWords(RectTransform& rect, std::string_view words) {
    // A direction that no word names stays in the middle: "top" gives (0.5, 1) and "top left"
    // gives (0, 1). An unknown word is passed over and the others still count.
    Vector2 anchor{0.5f, 0.5f};
    bool isGood = true;
    for (const auto word : Split(words, ' ')) {
        if (word == "left" || word == "right")
            anchor.x = word == "right";
        else if (word == "bottom" || word == "top")
            anchor.y = word == "top";
        else
            isGood = isGood && word == "center";
    }
    rect.SetAnchors(anchor, anchor);
    rect.SetPivot(anchor);
    return isGood;
}

class Builder {
public:
    explicit Builder(Problems& problems) : problems(problems) {}

    SceneObject& Build(pugi::xml_node root, SceneObject* parent) {
        SceneObject& object = MakeObject(root, parent);
        // The whole tree stands before the first component field is parsed, so the scope knows the
        // ids of elements further down too. OnFieldsSet waits until all fields are filled and
        // aimed, and one that throws does not keep the others from their turn.
        for (const auto& [node, component] : components) SetFields(node, *component);
        for (const auto& [node, target] : fieldTargets)
            for (const auto name : Split(node.attribute("field").value(), ','))
                if (!Trimmed(name).empty()) AimFieldAbove(node, Trimmed(name), *target);
        for (const auto& [node, component] : components) {
            try {
                component->OnFieldsSet();
            } catch (const std::exception& error) {
                Report(problems, node, std::string(component->ClassName()) + ": " + error.what());
            }
        }
        return object;
    }
    // What the root's active attribute asks for. The root itself is made inactive, so that it does
    // not start before its fields are filled; Make switches it on at the end.
    bool isRootActive = true;

private:
    // These describe the object when the tag itself names its component. Under a "with." tag only
    // the place mark is skipped, so there an attribute such as size is looked up in the component.
    static constexpr std::string_view objectAttributes[] = {"name", "id",    "field",  "active",      "layer",
                                                            "at",   "size",  "anchor", "anchors",     "pivot",
                                                            "fill", "scale", "angle",  placeAttribute};
    static bool IsOfObject(std::string_view attribute) { return Contains(objectAttributes, attribute); }

    Problems& problems;
    TemplateScope scope;
    std::vector<std::pair<pugi::xml_node, Component*>> components;
    std::vector<std::pair<pugi::xml_node, SceneObject*>> fieldTargets;  // elements that fill a field above them

    void ReportValue(pugi::xml_node node, pugi::xml_attribute attribute, const std::string& wanted) {
        Report(problems, node, std::string(attribute.name()) + "=\"" + attribute.value() + "\" should be " + wanted);
    }

    template <class T>
    bool Take(pugi::xml_node node, const char* name, T& value) {
        const auto attribute = node.attribute(name);
        if (!attribute) return false;
        const auto problem = TemplateValue<T>::Parse(value, attribute.value(), scope);
        if (!problem.empty()) ReportValue(node, attribute, problem);
        return problem.empty();
    }

    SceneObject& MakeObject(pugi::xml_node node, SceneObject* parent) {
        const bool isRoot = !scope.object;
        const char* name = node.name();
        // The last one that is not empty wins: name before field, field before id, and the tag
        // when none is given. An element with id="ok" and field="button" is called button.
        for (const char* attribute : {"id", "field", "name"})
            if (const char* value = node.attribute(attribute).value(); *value) name = value;
        bool isActive = true;
        Take(node, "active", isActive);
        if (isRoot) isRootActive = isActive;
        SceneObject& object = SceneObject::Create(name, parent, isActive && !isRoot);
        scope.object = &object;
        Take(node, "layer", object.layer);
        if (const auto id = node.attribute("id"); id && !scope.objects.emplace(id.value(), &object).second)
            Report(problems, node, "a second element with the id \"" + std::string(id.value()) + "\"");
        if (*node.attribute("field").value()) fieldTargets.emplace_back(node, &object);  // pieces may leave it empty
        Place(node, object.MakeRect());

        const bool isPlain = std::string_view(node.name()) == "Object";
        if (!isPlain) AddComponent(node, node.name(), object);
        for (auto attribute : node.attributes())
            if (isPlain && !IsOfObject(attribute.name()))
                Report(problems, node, std::string("an Object has no field ") + attribute.name());
        for (auto child : node.children()) {
            const std::string_view tag = child.name();
            if (tag.empty()) continue;
            if (IsFieldTag(tag)) {
                if (isPlain) Report(problems, child, "an Object has no field " + std::string(tag));
            } else if (tag.starts_with(withPrefix)) {
                // Cuts off the five characters of "with.", so with.AudioSource adds an AudioSource
                // to this object instead of making a child.
                AddComponent(child, tag.substr(5), object);
            } else {
                MakeObject(child, &object);
            }
        }
        return object;
    }

    void AddComponent(pugi::xml_node node, std::string_view name, SceneObject& object) {
        const auto* info = ClassInfo::Find(name);
        if (!info || !info->make || !info->Is(Component::StaticClass())) {
            Report(problems, node, std::string(name) + " is no component that can be made");
            return;
        }
        components.emplace_back(node, &object.AddComponent(*info));
    }

    void Place(pugi::xml_node node, RectTransform& rect) {
        // Unset until Take returns true, so each is read only behind that test. The order matters
        // where settings overlap: anchors and pivot go over the words of anchor, and fill replaces
        // the anchors again.
        Vector2 pair;
        Vector4 four;
        float number;
        if (const auto words = node.attribute("anchor"); words && !PlaceByWords(rect, words.value()))
            ReportValue(node, words, "left, right, top, bottom, center");
        if (Take(node, "anchors", four)) rect.SetAnchors({four.x, four.y}, {four.z, four.w});
        if (Take(node, "pivot", pair)) rect.SetPivot(pair);
        if (Take(node, "size", pair)) rect.SetSizeDelta(pair);
        if (Take(node, "at", pair)) rect.SetAnchoredPosition(pair);
        if (Take(node, "fill", four)) {
            rect.SetAnchors({0, 0}, {1, 1});
            // The four numbers are distances inwards from the parent's sides: 10 20 30 40 leaves
            // 10 on the left, 20 below, 30 on the right and 40 above. The upper corner counts from
            // the parent's upper right one, hence the minus signs.
            rect.SetOffsets({four.x, four.y}, {-four.z, -four.w});
        }
        if (Take(node, "scale", number)) rect.SetLocalScale(number);
        if (Take(node, "angle", number)) rect.SetAngle(number);
    }

    // Fields ----------------------------------------------------------------------------------------------

    struct Found {
        const TemplateType* type = nullptr;
        void* value = nullptr;
    };
    static Found FindField(const ClassInfo* info, void* record, std::string_view name) {
        // Goes from the class up through its bases, so a field of the derived class hides one of
        // the same name in a base. The record must point at the class that info describes, so it
        // moves by baseOffset before info moves on.
        for (; info; record = static_cast<char*>(record) + info->baseOffset, info = info->base)
            for (const auto& field : info->fields)
                if (field.mark == FieldMark::Template && field.name == name)
                    return {static_cast<const TemplateType*>(field.type), field.In(record)};
        return {};
    }
    static Found FindField(Component& component, std::string_view name) {
        const auto& info = component.Class();
        return FindField(&info, info.cast(component), name);
    }

    void SetFields(pugi::xml_node node, Component& component) {
        scope.object = &component.sceneObject();
        const auto& info = component.Class();
        const bool ownsObject = !std::string_view(node.name()).starts_with(withPrefix);
        Fill(node, &info, info.cast(component), ownsObject);
    }

    void AimFieldAbove(pugi::xml_node node, std::string_view name, SceneObject& target) {
        // Starts at the parent, so an element cannot fill a field of its own object. The nearest
        // match wins even if it does not fit. The search goes on past the template's root, through
        // the parent that Build was given.
        for (auto at = target.Parent(); at; at = at->Parent())
            for (const auto& component : at->Components())
                if (const Found found = FindField(*component, name); found.value) {
                    if (!found.type->aim || !found.type->aim(found.value, target))
                        Report(problems, node,
                               "it does not fit into the field " + std::string(name) + " of " + component->ClassName());
                    return;
                }
        Report(problems, node, "no component above has a field " + std::string(name));
    }

    // Attributes and lower-case child tags into the fields of a component or record.
    void Fill(pugi::xml_node node, const ClassInfo* info, void* record, bool isObject) {
        for (auto attribute : node.attributes()) {
            const std::string_view name = attribute.name();
            if (name == placeAttribute || (isObject && IsOfObject(name))) continue;
            const Found found = FindField(info, record, name);
            if (!found.value) {
                Report(problems, node, std::string(info->name) + " has no field " + std::string(name));
                continue;
            }
            if (found.type->aim && !*attribute.value()) continue;  // pieces may leave it empty
            const auto problem = found.type->parse ? found.type->parse(found.value, attribute.value(), scope)
                                                   : "filled by a child element";
            if (!problem.empty()) ReportValue(node, attribute, problem);
        }
        for (auto child : node.children()) {
            if (child.type() != pugi::node_element || !IsFieldTag(child.name())) continue;
            const Found found = FindField(info, record, child.name());
            if (found.value)
                FillValue(child, found);
            else
                Report(problems, child, std::string(info->name) + " has no field " + child.name());
        }
    }

    // A list is filled entry by entry, whatever the entries' tags are called. An entry without a
    // value attribute is a record or list itself and comes back here. Each is finished before the
    // next is appended, since growing may move the entries.
    void FillValue(pugi::xml_node node, const Found& found) {
        if (found.type->record) return Fill(node, &found.type->record(), found.value, false);
        if (!found.type->append) return Report(problems, node, "this field is an attribute");
        for (auto entry : node.children()) {
            if (entry.type() != pugi::node_element) continue;
            const Found added{found.type->element, found.type->append(found.value)};
            if (const auto value = entry.attribute("value"); value && added.type->parse) {
                const auto problem = added.type->parse(added.value, value.value(), scope);
                if (!problem.empty()) Report(problems, entry, std::string(value.value()) + " should be " + problem);
            } else {
                FillValue(entry, added);
            }
        }
    }
};

// Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is the name.
std::string_view LastName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// References that nothing fills, also those of records and in lists.
void FindEmpty(const ClassInfo* info, const void* record, const std::string& where, Problems& problems) {
    for (; info; record = static_cast<const char*>(record) + info->baseOffset, info = info->base)
        for (const auto& field : info->fields) {
            if (field.mark != FieldMark::Template || field.mayBeEmpty) continue;
            // Calls itself for each entry of a list, and FindEmpty for a record, so a gap deep
            // inside is found too. A field that may be empty was skipped before, together with
            // what is in it.
            const std::function<void(const TemplateType&, const void*)> look = [&](const auto& type,
                                                                                   const void* value) {
                if (type.isEmpty && type.isEmpty(value))
                    problems.push_back(where + ": nothing fills the field " + field.name + " of " + info->name);
                if (type.record) FindEmpty(&type.record(), value, where, problems);
                if (type.forEach) type.forEach(value, [&](const void* entry) { look(*type.element, entry); });
            };
            look(*static_cast<const TemplateType*>(field.type), field.In(record));
        }
}

}  // namespace

bool Template::Exists(std::string_view path) { return static_cast<bool>(Assets::Find(path, {".xml"})); }

// The object is named, then given its parent and only then activated, so findParent sees it
// complete but still inactive. Without a root element the result is an empty Ref, and the log says
// why.
static Ref<SceneObject> Make(std::string_view path, SceneObject* parent,
                             const std::function<SceneObject*(SceneObject&)>& findParent) {
    const auto markup = Compile(path);
    Problems problems = markup->problems;
    Ref<SceneObject> object;
    if (const auto root = markup->document.document_element()) {
        Builder builder(problems);
        object = &builder.Build(root, parent);
        object->name = std::string(LastName(path)) + "(Clone)";
        if (findParent) object->SetParent(findParent(*object), false);
        object->SetActive(builder.isRootActive);
    }
    for (const auto& problem : problems) LogError("{0}", problem);
    return object;
}

Ref<SceneObject> Template::Instantiate(std::string_view path, SceneObject* parent) { return Make(path, parent, {}); }
Ref<SceneObject> Template::Instantiate(std::string_view path,
                                       const std::function<SceneObject*(SceneObject&)>& findParent) {
    return Make(path, nullptr, findParent);
}

std::vector<std::string> Template::Check(std::string_view path) {
    const auto markup = Compile(path);
    Problems problems = markup->problems;
    if (const auto root = markup->document.document_element()) {
        // Everything is built below an inactive object, and the root is not switched on either, so
        // a check runs OnFieldsSet but leaves the tree asleep. Destroying that object takes the
        // whole tree with it.
        SceneObject& inactive = SceneObject::Create("checked", nullptr, false);
        Builder(problems).Build(root, &inactive);
        for (const auto& component : inactive.GetComponentsInChildren<Component>(true)) {
            const auto& info = component->Class();
            FindEmpty(&info, info.cast(*component), std::string(path) + ", " + component->sceneObject().name, problems);
        }
        inactive.DestroyNow();
    }
    return problems;
}

// Copying -----------------------------------------------------------------------------------------------

using CopiedComponents = std::vector<std::pair<Component*, Component*>>;  // in the order of the tree

// First pass of Copy: makes objects and components and notes each original with its copy.
// Component fields wait, since they may refer to parts not made yet. The root starts inactive,
// while the others keep their own state.
static SceneObject& CopyTree(SceneObject& source, SceneObject* parent, bool isRoot, CopiedObjects& copies,
                             CopiedComponents& components) {
    SceneObject& copy = SceneObject::Create(source.name, parent, source.IsActiveSelf() && !isRoot);
    copy.layer = source.layer;
    copies[&source] = &copy;
    if (dynamic_cast<RectTransform*>(&source.transform())) copy.MakeRect();
    copy.transform().CopyPlace(source.transform());
    copies[&source.transform()] = &copy.transform();
    // The transform comes first in the list and has been dealt with above.
    for (size_t i = 1; i < source.Components().size(); ++i) {
        auto& original = *source.Components()[i];
        if (!original.Class().make || original.IsRunTimeOnly()) continue;
        auto& made = copy.AddComponent(original.Class());
        made.SetEnabled(original.IsEnabled());
        copies[&original] = &made;
        components.emplace_back(&original, &made);
    }
    for (int i = 0; i < source.ChildCount(); ++i) CopyTree(source.Child(i), &copy, false, copies, components);
    return copy;
}

SceneObject& Template::Copy(SceneObject& source, SceneObject* parent) {
    CopiedObjects copies;
    CopiedComponents components;
    SceneObject& copy = CopyTree(source, nullptr, true, copies, components);
    copy.SetParent(parent, false);  // only now: the parent may be a part of what is copied
    // By now copies knows the whole tree, so a reference into it can be matched with its copy.
    // OnFieldsSet gets a loop of its own because a component may look at the fields of another.
    for (const auto& [original, made] : components) {
        const auto& info = original->Class();
        CopyFields(info, info.cast(*original), info.cast(*made), copies);
    }
    for (const auto& [original, made] : components)
        Guarded(made->ClassName(), [component = made] { component->OnFieldsSet(); });
    copy.name += "(Clone)";
    copy.SetActive(source.IsActiveSelf());
    return copy;
}

void Template::ForgetAll() {
    // Merged documents contain copies of styles and pieces, so they have to go even when only such
    // a file has changed. The next FindStyle reads all styles again.
    compiled.ForgetAll();
    styles.reset();
    styleFiles.clear();
}
