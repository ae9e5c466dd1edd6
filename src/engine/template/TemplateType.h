#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/ClassInfo.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"
#include "engine/scene/SceneObject.h"

// What templates can do with a field's value. A source that lists a FIELD includes this header; for a type
// of your own specialise TemplateValue.

// The objects of the instance that is being built.
struct TemplateScope {
    std::unordered_map<std::string, SceneObject*> objects;  // by the id of their element
    SceneObject* object = nullptr;                          // the one whose field is being set
};

// Copies of a subtree's objects and components, by their originals.
using CopiedObjects = std::unordered_map<const Object*, Object*>;

struct TemplateType {
    // From an attribute's text. Empty when it worked, else what the text should be.
    std::string (*parse)(void* value, std::string_view text, const TemplateScope& scope) = nullptr;
    // References: points it at the object, or at its component of the right class. Lists get a new entry.
    bool (*aim)(void* value, SceneObject& target) = nullptr;
    bool (*isEmpty)(const void* value) = nullptr;  // a reference that nothing fills
    void (*copy)(const void* from, void* to, const CopiedObjects& copies) = nullptr;

    // Lists and records, which child elements fill.
    void* (*append)(void* list) = nullptr;
    void (*forEach)(const void* list, const std::function<void(const void* entry)>& call) = nullptr;
    const TemplateType* element = nullptr;
    const ClassInfo& (*record)() = nullptr;
};

// By default a record: a struct with a RECORD description.
template <class T>
struct TemplateValue {
    static const ClassInfo& Record() { return T::StaticClass(); }
};

template <class T>
requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) struct TemplateValue<T> {
    static std::string Parse(T& value, std::string_view text, const TemplateScope&) {
        return ParseNumber(text, value) ? "" : "a number";
    }
};

template <>
struct TemplateValue<bool> {
    static std::string Parse(bool& value, std::string_view text, const TemplateScope&) {
        value = text == "yes";
        return value || text == "no" ? "" : "yes or no";
    }
};

template <>
struct TemplateValue<std::string> {
    static std::string Parse(std::string& value, std::string_view text, const TemplateScope&) {
        value = text;
        return "";
    }
};

template <class E>
requires std::is_enum_v<E>
struct TemplateValue<E> {
    static std::string Parse(E& value, std::string_view text, const TemplateScope&) {
        if constexpr (requires { Has(value, value); }) {  // flags: "Coin Energy"
            E all{}, flag{};
            for (const auto word : Split(text, ' ')) {
                if (!word.empty() && !ParseEnum(word, flag)) return std::string("members of ") + TextsOf<E>().name;
                all |= flag;
            }
            value = all;
            return "";
        }
        return ParseEnum(text, value) ? "" : std::string("a member of ") + TextsOf<E>().name;
    }
};

// "3,4": as many numbers as the type has parts.
std::string ParseParts(float* parts, int count, std::string_view text);
template <class T>
requires(std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> || std::is_same_v<T, Vector4> ||
         std::is_same_v<T, Rect>) struct TemplateValue<T> {
    static std::string Parse(T& value, std::string_view text, const TemplateScope&) {
        return ParseParts(reinterpret_cast<float*>(&value), sizeof(T) / sizeof(float), text);
    }
};

template <>
struct TemplateValue<Quaternion> {  // degrees about x, y and z
    static std::string Parse(Quaternion& value, std::string_view text, const TemplateScope&) {
        Vector3 degrees;
        const auto problem = ParseParts(&degrees.x, 3, text);
        if (problem.empty()) value = Quaternion::Euler(degrees);
        return problem;
    }
};

template <>
struct TemplateValue<Color> {  // "#RRGGBB" or "#RRGGBBAA"
    static std::string Parse(Color& value, std::string_view text, const TemplateScope&);
};

template <class T>
struct TemplateValue<Ref<T>> {  // "#id"
    // Its own component, else the first below it: the label of a button that is made by a piece.
    static bool Aim(Ref<T>& value, SceneObject& target) {
        if constexpr (std::is_same_v<T, SceneObject>)
            value = &target;
        else
            value = target.GetComponentInChildren<T>(true);
        return static_cast<bool>(value);
    }
    static std::string Parse(Ref<T>& value, std::string_view text, const TemplateScope& scope) {
        const auto found =
            text.starts_with('#') ? scope.objects.find(std::string(text.substr(1))) : scope.objects.end();
        return found != scope.objects.end() && Aim(value, *found->second)
                   ? ""
                   : std::string("the \"#id\" of an element with ") + TypeName<T>();
    }
    static bool IsEmpty(const Ref<T>& value) { return !value; }
    static void Copy(const Ref<T>& from, Ref<T>& to, const CopiedObjects& copies) {
        const auto* target = dynamic_cast<const Object*>(from.Get());
        const auto copied = copies.find(target);
        to = copied == copies.end() ? from : Ref<T>(dynamic_cast<T*>(copied->second));
    }
};

// Values of drawing are written as names: include engine/draw/DrawTemplates.h beside this header.
class MaterialSlot;
class Sprite;
class Texture;
template <>
struct TemplateValue<MaterialSlot>;
template <>
struct TemplateValue<Ref<Sprite>>;
template <>
struct TemplateValue<Ref<Texture>>;

template <class T>
struct TemplateTypeOf {
    static const TemplateType type;
};

template <class T>
struct TemplateValue<std::vector<T>> {  // "a,b,c" for simple entries
    static std::string Parse(std::vector<T>& value, std::string_view text, const TemplateScope& scope) {
        if constexpr (requires { &TemplateValue<T>::Parse; }) {
            value.clear();
            for (const auto piece : text.empty() ? std::vector<std::string_view>() : Split(text, ','))
                if (const auto problem = TemplateValue<T>::Parse(value.emplace_back(), Trimmed(piece), scope);
                    !problem.empty())
                    return "a list, each entry " + problem;
            return "";
        } else {
            return "filled by child elements";
        }
    }
    static bool Aim(std::vector<T>& value, SceneObject& target) {
        if constexpr (requires { &TemplateValue<T>::Aim; })
            return TemplateValue<T>::Aim(value.emplace_back(), target);
        else
            return false;
    }
    static void* Append(std::vector<T>& value) { return &value.emplace_back(); }
    static void ForEach(const std::vector<T>& value, const std::function<void(const void*)>& call) {
        for (const T& entry : value) call(&entry);
    }
    static constexpr const TemplateType* element = &TemplateTypeOf<T>::type;
    static void Copy(const std::vector<T>& from, std::vector<T>& to, const CopiedObjects& copies) {
        to.clear();
        to.reserve(from.size());
        for (const auto& entry : from) TemplateTypeOf<T>::type.copy(&entry, &to.emplace_back(), copies);
    }
};

// A method of a component, named in a template or a clip: click="OnClose" finds the nearest component above
// that has a handler of that name. One that takes a number gets it as in click="OnButton(1)".
class Handler {
public:
    Handler() = default;
    Handler(Component& target, const HandlerInfo& handler) : target(&target), handler(&handler) {}
    explicit operator bool() const { return handler; }
    // Does nothing once its component is gone. An error is logged as that of "NShopDialog.OnClose".
    void Call() const { Call(number); }
    void Call(int number) const;

private:
    friend struct TemplateValue<Handler>;
    Ref<Component> target;
    const HandlerInfo* handler = nullptr;
    int number = 0;
};
template <>
struct TemplateValue<Handler> {
    static std::string Parse(Handler& value, std::string_view text, const TemplateScope& scope);
    static void Copy(const Handler& from, Handler& to, const CopiedObjects& copies);
};

void CopyFields(const ClassInfo& info, const void* from, void* to, const CopiedObjects& copies);

template <class T>
constexpr TemplateType MakeTemplateType() {
    using Value = TemplateValue<T>;
    static_assert(sizeof(Value) > 0, "the header that defines this type's TemplateValue is missing");
    TemplateType type;
    if constexpr (requires { &Value::Parse; })
        type.parse = [](void* value, std::string_view text, const TemplateScope& scope) {
            return Value::Parse(*static_cast<T*>(value), text, scope);
        };
    if constexpr (requires { &Value::Aim; })
        type.aim = [](void* value, SceneObject& target) { return Value::Aim(*static_cast<T*>(value), target); };
    if constexpr (requires { &Value::IsEmpty; })
        type.isEmpty = [](const void* value) { return Value::IsEmpty(*static_cast<const T*>(value)); };
    if constexpr (requires { &Value::Append; }) {
        type.append = [](void* value) { return Value::Append(*static_cast<T*>(value)); };
        type.forEach = [](const void* value, const std::function<void(const void*)>& call) {
            Value::ForEach(*static_cast<const T*>(value), call);
        };
        type.element = Value::element;
    }
    if constexpr (requires { &Value::Record; }) type.record = &Value::Record;
    type.copy = [](const void* from, void* to, const CopiedObjects& copies) {
        if constexpr (requires { &Value::Copy; })
            Value::Copy(*static_cast<const T*>(from), *static_cast<T*>(to), copies);
        else if constexpr (requires { &Value::Record; })
            CopyFields(Value::Record(), from, to, copies);
        else
            *static_cast<T*>(to) = *static_cast<const T*>(from);
    };
    return type;
}
template <class T>
constinit const TemplateType TemplateTypeOf<T>::type = MakeTemplateType<T>();
