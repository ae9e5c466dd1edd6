#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/records/OrderedMap.h"
#include "engine/base/ClassInfo.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

// Records that write themselves to JSON and read themselves back. There are two families: the records of the
// player's save, and those exchanged with the servers. The class's source file lists the fields once:
//
//     class NPiggyBankData : public IJsonUserData {
//         DESCRIBED(NPiggyBankData, IJsonUserData)
//         long long _coins = 0;
//         OrderedMap<int, int> _levels;
//     };
//
//     DESCRIBE(NPiggyBankData) {
//         SAVED(_coins);      // SERVER_FIELD in a record of the servers
//         SAVED(_levels);
//     }
//
// The JSON key is the field's name. A field may be a number, a truth value, a text, another record, or a
// vector, OrderedSet or OrderedMap of these; anything else does not compile. Enumerations are written by the
// record itself, as names. What may be absent is a std::optional or a smart pointer: while it is absent,
// nothing is written.
//
// The save family writes numbers and truth values as texts ("5", "True"), the server family as JSON numbers
// and booleans; within lists and dictionaries both write texts.
//
// Reading never fails as a whole. A missing key leaves its field alone, and so does a value that does not fit,
// which is logged; the reading then answers false, "not complete". In a save, though, a std::optional whose key is
// missing becomes empty.

class IJsonUserData {
public:
    virtual ~IJsonUserData() = default;

    static const ClassInfo& StaticClass();
    virtual const ClassInfo& Class() const = 0;  // comes with DESCRIBED

    // All saved fields, those of the base classes last. Records with more to save override both.
    virtual JsonNode ToJson() const;
    virtual bool FromJson(const JsonNode& json);
};

class IJsonData {
public:
    virtual ~IJsonData() = default;

    static const ClassInfo& StaticClass();
    virtual const ClassInfo& Class() const = 0;

    virtual JsonNode ToJson() const;
    virtual bool FromJson(const JsonNode& json);
    virtual std::string ToJsonString() const;
    virtual bool FromJsonString(std::string_view json);
};

// The names under which records know these bases.
template <class Record>
using NCommonDataBase = IJsonUserData;
template <class Record>
using NEasySerializer = IJsonUserData;
template <class Record>
using JsonDataBase = IJsonData;

// Writes the fields of that mark into `json`: keys that it already has move to the end, and others keep their
// place. `record` points to an object of that class.
JsonNode WriteFields(const ClassInfo& info, FieldMark mark, const void* record, JsonNode json, bool withBases);
bool ReadFields(const ClassInfo& info, FieldMark mark, void* record, const JsonNode& json, bool withBases);

// Only the fields that the class itself lists; for records that leave those of their base out, or that write
// into the document which they were read from.
template <class T>
struct NUserDataSerializer {
    JsonNode ToJson(const T& data, JsonNode json = {}) const {
        return WriteFields(T::StaticClass(), FieldMark::Saved, &data, std::move(json), false);
    }
    bool FromJson(T& data, const JsonNode& json) const {
        return ReadFields(T::StaticClass(), FieldMark::Saved, &data, json, false);
    }
};

template <class T>
struct NUserDataSerializerIncludeSuper {
    JsonNode ToJson(const T& data, JsonNode json = {}) const {
        return WriteFields(T::StaticClass(), FieldMark::Saved, &data, std::move(json), true);
    }
    bool FromJson(T& data, const JsonNode& json) const {
        return ReadFields(T::StaticClass(), FieldMark::Saved, &data, json, true);
    }
};

// What can be done with the values of one type: one table for each type, not for each field.
struct SavedType {
    JsonNode (*write)(const void* value);             // none: there is nothing to write
    bool (*read)(void* value, const JsonNode& json);  // false: not complete
    void (*clear)(void* value);                       // when its key is missing; null: leave it alone
};

namespace saved {

template <class T, class... Others>
constexpr bool isOneOf = (std::is_same_v<T, Others> || ...);
template <class T>
constexpr bool isInteger = std::is_integral_v<T> && !isOneOf<T, bool, char, wchar_t, char8_t, char16_t, char32_t>;
template <class T>
constexpr bool isSimple = isInteger<T> || isOneOf<T, bool, char16_t, float, double, std::string>;
template <class T>
constexpr bool isRecord = requires {
    T::StaticClass();
};
template <class T>
using Widened = std::conditional_t<std::is_signed_v<T>, long long, unsigned long long>;

// True for the given template's classes.
template <template <class...> class Template, class T>
constexpr bool isA = false;
template <template <class...> class Template, class... Parts>
constexpr bool isA<Template, Template<Parts...>> = true;
template <class T>
constexpr bool mayBeAbsent = isA<std::optional, T> || isA<std::unique_ptr, T> || isA<std::shared_ptr, T>;

// The text of a simple value, and back: false, and the value unchanged, for a text that does not fit.
template <class T>
std::string SimpleText(const T& value) {
    if constexpr (std::is_same_v<T, std::string>)
        return value;
    else if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_same_v<T, char16_t>)
        return ToUtf8({&value, 1});
    else
        return NumberText(value);
}

bool ParseSimple(const std::string& text, std::string& value);
bool ParseSimple(const std::string& text, bool& value);
bool ParseSimple(const std::string& text, char16_t& value);
bool ParseSimple(const std::string& text, float& value);
bool ParseSimple(const std::string& text, double& value);
bool ParseSimple(const std::string& text, long long& value);
bool ParseSimple(const std::string& text, unsigned long long& value);
template <class T>
requires isInteger<T>
bool ParseSimple(const std::string& text, T& value) {
    Widened<T> wide;
    if (!ParseSimple(text, wide) || !std::in_range<T>(wide)) return false;
    value = static_cast<T>(wide);
    return true;
}

// The value in its general form: simple values as texts.
template <FieldMark family, class T>
JsonNode Write(const T& value) {
    if constexpr (isSimple<T>) {
        return SimpleText(value);
    } else if constexpr (mayBeAbsent<T>) {
        return value ? Write<family>(*value) : JsonNode();
    } else if constexpr (requires(T & record) { record.ToJson(); }) {
        return value.ToJson();
    } else if constexpr (isRecord<T>) {
        return WriteFields(T::StaticClass(), family, &value, {}, true);
    } else if constexpr (isA<OrderedMap, T>) {
        static_assert(isSimple<typename T::KeyType>, "a saved dictionary's keys are numbers, truth values or texts");
        JsonNode json = JsonNode::Object();
        json.Reserve(value.Count());
        for (const auto& [key, element] : value) json.Add(SimpleText(key), Write<family>(element));
        return json;
    } else if constexpr (isA<std::vector, T> || isA<OrderedSet, T>) {
        JsonNode json = JsonNode::Array();
        json.Reserve(static_cast<int>(std::distance(value.begin(), value.end())));
        for (const auto& element : value) json.Add(Write<family>(element));
        return json;
    } else {
        static_assert(std::is_same_v<T, JsonNode>, "a field of this type cannot be saved");
        return value;
    }
}

template <FieldMark family, class T>
bool Read(T& value, const JsonNode& json);

// An entry or element that does not fit is left out.
template <FieldMark family, class T>
bool ReadDictionary(T& value, const JsonNode& json) {
    bool isComplete = true;
    T read;
    for (int i = 0; i < json.Count(); ++i) {
        typename T::KeyType key{};
        if (!ParseSimple(json.Keys()[i], key) || read.Has(key)) {
            isComplete = false;
        } else if (!Read<family>(read[key], json[i])) {
            isComplete = false;
            if constexpr (isSimple<typename T::ValueType>) read.Remove(key);
        }
    }
    value = std::move(read);
    return isComplete;
}

template <FieldMark family, class T>
bool ReadSequence(T& value, const JsonNode& json) {
    using Element = typename T::value_type;
    bool isComplete = true;
    T read;
    for (const JsonNode& node : json) {
        Element element{};
        const bool isRead = (!isSimple<Element> || node.IsText()) && Read<family>(element, node);
        isComplete &= isRead || !node;
        if (isSimple<Element> && !isRead) continue;
        if constexpr (isA<OrderedSet, T>)
            read.Add(element);
        else
            read.push_back(std::move(element));
    }
    value = std::move(read);
    return isComplete;
}

template <FieldMark family, class T>
bool Read(T& value, const JsonNode& json) {
    if constexpr (std::is_same_v<T, std::string>) {
        value = json.Text();
        return true;
    } else if constexpr (isSimple<T>) {
        return json.IsText() && ParseSimple(json.Text(), value);
    } else if constexpr (std::is_same_v<T, JsonNode>) {
        value = json;
        return true;
    } else if constexpr (std::is_same_v<T, std::optional<std::string>>) {
        value = json.IsText() ? T(json.Text()) : T();
        return true;
    } else if (!json) {
        return true;
    } else if constexpr (mayBeAbsent<T>) {
        if (!value) {
            if constexpr (isA<std::optional, T>)
                value.emplace();
            else if constexpr (std::is_default_constructible_v<typename T::element_type>)
                value.reset(new typename T::element_type());
            else
                return false;
        }
        return Read<family>(*value, json);
    } else if constexpr (requires { value.FromJson(json); }) {
        return value.FromJson(json);
    } else if constexpr (isRecord<T>) {
        return ReadFields(T::StaticClass(), family, &value, json, true);
    } else if constexpr (isA<OrderedMap, T>) {
        return json.IsObject() && ReadDictionary<family>(value, json);
    } else {
        return json.IsArray() && ReadSequence<family>(value, json);
    }
}

// The server family's own forms of simple fields.
template <class T>
JsonNode WriteForServer(const T& value) {
    if constexpr (std::is_floating_point_v<T>)
        return static_cast<float>(value);
    else if constexpr (isOneOf<T, bool, int, short, unsigned short, unsigned, long, long long>)
        return value;
    else
        return Write<FieldMark::Server>(value);
}

template <class T>
bool ReadForServer(T& value, const JsonNode& json) {
    if constexpr (std::is_same_v<T, bool>) {
        value = json.Bool();
        return true;
    } else if constexpr (std::is_floating_point_v<T>) {
        value = static_cast<T>(json.Number());
        return true;
    } else if constexpr (isOneOf<T, int, short, unsigned short, unsigned, long, long long>) {
        // Numbers of 64 bits also come as texts.
        if (sizeof(T) == 8 && !json.Text().empty()) return ParseSimple(json.Text(), value);
        const long long number = json.Integer();
        if (!std::in_range<T>(number)) return false;
        value = static_cast<T>(number);
        return true;
    } else {
        return Read<FieldMark::Server>(value, json);
    }
}

template <class T>
constexpr auto Clearing() -> void (*)(void*) {
    if constexpr (isA<std::optional, T> || std::is_same_v<T, JsonNode>)
        return [](void* value) { *static_cast<T*>(value) = T(); };
    else
        return nullptr;
}

template <FieldMark family, class T>
inline constexpr SavedType type{[](const void* value) -> JsonNode {
                                    if constexpr (family == FieldMark::Server)
                                        return WriteForServer(*static_cast<const T*>(value));
                                    else
                                        return Write<family>(*static_cast<const T*>(value));
                                },
                                [](void* value, const JsonNode& json) {
                                    if constexpr (family == FieldMark::Server)
                                        return ReadForServer(*static_cast<T*>(value), json);
                                    else
                                        return Read<family>(*static_cast<T*>(value), json);
                                },
                                Clearing<T>()};

}  // namespace saved

#define SAVED(name) \
    describer.Add(#name, FieldMark::Saved, &Self::name, &saved::type<FieldMark::Saved, decltype(Self::name)>)
#define SERVER_FIELD(name) \
    describer.Add(#name, FieldMark::Server, &Self::name, &saved::type<FieldMark::Server, decltype(Self::name)>)
