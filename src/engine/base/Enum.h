#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Enumerations whose members are known by name to tables, saves and logs. Each name is written once:
//
//     ENUM(NDirection, NONE, LEFT = 1, RIGHT = 2, TOP = 16)    // values are plain numbers
//
// Inside a class it is NESTED_ENUM. Where a name is a macro or reserved in C++ the member gets a trailing
// underscore, which its text lacks: NULL_ is "NULL".

struct EnumTexts {
    struct Member {
        std::string name;
        int value;
    };
    EnumTexts(const char* name, const char* list);

    const char* name;
    std::vector<Member> members;  // in the order written

    const Member* Find(int value) const;              // the first of that value, or null
    const Member* Find(std::string_view name) const;  // letter case counts
    const Member* FindAnyCase(std::string_view name) const;
};

template <class E>
const EnumTexts& TextsOf() {
    return EnumTextsOf(E{});
}

// The member's name; the number where no member has the value.
template <class E>
std::string ToText(E value) requires std::is_enum_v<E> {
    const auto* member = TextsOf<E>().Find(static_cast<int>(value));
    return member ? member->name : std::to_string(static_cast<int>(value));
}

// Exactly the member's name: false, and the value unchanged, for every other text.
template <class E>
bool ParseExact(std::string_view text, E& value) {
    const auto* member = TextsOf<E>().Find(text);
    if (member) value = static_cast<E>(member->value);
    return member;
}

// The member's name in any letter case, between blanks, or a number.
bool ParseEnum(const EnumTexts& texts, std::string_view text, int& value);
template <class E>
bool ParseEnum(std::string_view text, E& value) {
    int number;
    if (!ParseEnum(TextsOf<E>(), text, number)) return false;
    value = static_cast<E>(number);
    return true;
}

#define ENUM_TEXTS(Name, ...)                              \
    inline const EnumTexts& EnumTextsOf(Name) {            \
        static const EnumTexts texts(#Name, #__VA_ARGS__); \
        return texts;                                      \
    }
#define ENUM(Name, ...)                    \
    enum class Name : int { __VA_ARGS__ }; \
    ENUM_TEXTS(Name, __VA_ARGS__)
#define NESTED_ENUM(Name, ...)             \
    enum class Name : int { __VA_ARGS__ }; \
    friend ENUM_TEXTS(Name, __VA_ARGS__)

// For enumerations whose members are combined as flags.
#define ENUM_FLAGS(Name)                                                                                              \
    constexpr Name operator|(Name a, Name b) { return static_cast<Name>(static_cast<int>(a) | static_cast<int>(b)); } \
    constexpr Name operator&(Name a, Name b) { return static_cast<Name>(static_cast<int>(a) & static_cast<int>(b)); } \
    constexpr Name operator~(Name a) { return static_cast<Name>(~static_cast<int>(a)); }                              \
    constexpr Name& operator|=(Name& a, Name b) { return a = a | b; }                                                 \
    constexpr Name& operator&=(Name& a, Name b) { return a = a & b; }                                                 \
    constexpr bool Has(Name all, Name flag) { return (all & flag) == flag; }
