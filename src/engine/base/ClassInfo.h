#pragma once

#include <bit>
#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Object.h"

// What a class offers to those who know it only by name. It is written once, in the class's source file:
//
//     class GiveUpDialog : public NGameDialogBase {
//         DESCRIBED(GiveUpDialog, NGameDialogBase)
//         Ref<Text> title;
//         void OnEnd();
//     };
//
//     DESCRIBE(GiveUpDialog) {
//         FIELD(title);       // filled by templates, copied with the object
//         OPTIONAL_FIELD(icon);  // the same, but a template may leave it empty
//         HANDLER(OnEnd);     // called by buttons and clip events
//     }
//
// Saved records list their fields with SAVED and SERVER_FIELD (core/Serializer.h).

enum class FieldMark : unsigned char { Template, Saved, Server };

struct FieldInfo {
    const char* name;
    FieldMark mark;
    std::ptrdiff_t offset;  // from the start of the class that lists it
    const void* type;       // what can be done with its value: a TemplateType or a SavedType
    bool mayBeEmpty = false;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

struct HandlerInfo {
    const char* name;
    bool takesNumber;  // clip events may hand a number over
    std::function<void(Object&, int)> call;
};

struct ClassInfo {
    const char* name;
    const ClassInfo* base = nullptr;
    std::ptrdiff_t baseOffset = 0;                // from the start of this class to its base
    std::unique_ptr<Object> (*make)() = nullptr;  // empty for abstract classes and for records
    void* (*cast)(Object&) = nullptr;             // to the start of this class; empty for records
    unsigned hooks = 0;                           // the engine's hooks that it or a base overrides
    std::vector<FieldInfo> fields;                // its own, in the order listed
    std::vector<HandlerInfo> handlers;            // its own

    // Not inline: there are thousands of fields.
    void Add(const char* field, FieldMark mark, std::ptrdiff_t offset, const void* type);

    bool Is(const ClassInfo& other) const {
        for (const ClassInfo* at = this; at; at = at->base)
            if (at == &other) return true;
        return false;
    }

    // The handler of that name, inherited ones included, or null.
    const HandlerInfo* Handler(std::string_view handler) const;

    // The class of that name, or null.
    static const ClassInfo* Find(std::string_view name);
    static std::vector<const ClassInfo*> All();
};

// A field's type as templates use it.
template <class T>
struct TemplateTypeOf;  // a source with a FIELD includes engine/template/TemplateType.h

template <class T>
struct Describer {
    ClassInfo& info;

    template <class F>
    static std::ptrdiff_t Offset(F T::*member) {
        return std::bit_cast<std::ptrdiff_t>(member);  // that is what a pointer to a field holds
    }

    template <class F, class C>
    void Add(const char* name, FieldMark mark, F C::*member, const void* type) {
        info.Add(name, mark, Offset(static_cast<F T::*>(member)), type);
    }

    template <class R, class C>
    void Handler(const char* name, R (C::*method)()) {
        info.handlers.push_back({name, false, [method](Object& object, int) { (dynamic_cast<T&>(object).*method)(); }});
    }
    template <class R, class C>
    void Handler(const char* name, R (C::*method)(int)) {
        info.handlers.push_back(
            {name, true, [method](Object& object, int number) { (dynamic_cast<T&>(object).*method)(number); }});
    }
};

namespace description {

// Entries of a list that needs no construction, so that classes can join it before main() runs.
struct Entry {
    Entry(const char* name, const ClassInfo& (*get)());
    const char* name;
    const ClassInfo& (*get)();
    Entry* next;
};

template <class T, class Base>
ClassInfo Begin(const char* name) {
    ClassInfo info{name};
    if constexpr (!std::is_void_v<Base>) {
        info.base = &Base::StaticClass();
        alignas(T) static std::byte place[sizeof(T)];  // no object, but room for one
        auto* derived = reinterpret_cast<T*>(place);
        info.baseOffset = reinterpret_cast<char*>(static_cast<Base*>(derived)) - reinterpret_cast<char*>(derived);
    }
    if constexpr (std::is_base_of_v<Object, T>) {
        info.cast = [](Object& object) -> void* { return &dynamic_cast<T&>(object); };
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
            info.make = []() -> std::unique_ptr<Object> { return std::make_unique<T>(); };
    }
    return info;
}

}  // namespace description

// In the class: DESCRIBED(Class, Base), for records without a described base RECORD(Class).
#define DESCRIBED(Name, BaseName)                                     \
public:                                                               \
    using Self = Name;                                                \
    using DescribedBase = BaseName;                                   \
    static const ClassInfo& StaticClass();                            \
    const ClassInfo& Class() const override { return StaticClass(); } \
    static void Describe(Describer<Name>&);                           \
                                                                      \
private:
#define RECORD(Name)                       \
    using Self = Name;                     \
    using DescribedBase = void;            \
    static const ClassInfo& StaticClass(); \
    static void Describe(Describer<Name>&);

#define JOIN_(a, b) a##b
#define JOIN(a, b) JOIN_(a, b)

// Which of the engine's hooks the class overrides (scene/Component.h). A lambda, since only the class
// itself may name the private ones.
#define HOOKS_OF(Name)                                                                             \
    [](auto* self) {                                                                               \
        using X = std::remove_pointer_t<decltype(self)>;                                           \
        if constexpr (requires { typename X::Hooks; })                                             \
            return X::Hooks::Mask(&X::OnStart, &X::OnFixedUpdate, &X::OnUpdate, &X::OnLateUpdate); \
        else                                                                                       \
            return 0u;                                                                             \
    }(static_cast<Name*>(nullptr))

// In its source file, at namespace level: the list of what others look up by name.
#define DESCRIBE(Name)                                                                       \
    const ClassInfo& Name::StaticClass() {                                                   \
        static const ClassInfo info = [] {                                                   \
            ClassInfo made = description::Begin<Name, DescribedBase>(#Name);                 \
            made.hooks = HOOKS_OF(Name);                                                     \
            Describer<Name> describer{made};                                                 \
            Name::Describe(describer);                                                       \
            return made;                                                                     \
        }();                                                                                 \
        return info;                                                                         \
    }                                                                                        \
    static const description::Entry JOIN(described, __COUNTER__){#Name, &Name::StaticClass}; \
    void Name::Describe([[maybe_unused]] Describer<Name>& describer)

#define FIELD(name) describer.Add(#name, FieldMark::Template, &Self::name, &TemplateTypeOf<decltype(Self::name)>::type)
#define OPTIONAL_FIELD(name) \
    FIELD(name)              \
    , describer.info.fields.back().mayBeEmpty = true
#define HANDLER(name) describer.Handler(#name, &Self::name)
