/*
 * Turns the text of an enumerator list into pairs of name and value and looks these up by either.
 * The constructor counts values as the compiler does, and ParseEnum tries the names before it
 * tries a number.
 */
#include "engine/base/Enum.h"

#include <stdexcept>

#include "engine/base/Text.h"

EnumTexts::EnumTexts(const char* name, const char* list) : name(name) {
    // One is added before each item, so the first gets 0: "A, B = 4, C" gives 0, 4 and 5.
    int value = -1;
    for (std::string_view item : Split(list, ',')) {
        ++value;
        const auto equals = item.find('=');
        if (equals != item.npos && !ParseNumber(Trimmed(item.substr(equals + 1)), value))
            throw std::logic_error(Format("{0}: the value of \"{1}\" is no plain number", name, item));
        item = Trimmed(item.substr(0, equals));
        if (item.ends_with('_')) item.remove_suffix(1);
        members.push_back({std::string(item), value});
    }
}

const EnumTexts::Member* EnumTexts::Find(int value) const {
    for (const auto& member : members)
        if (member.value == value) return &member;
    return nullptr;
}

const EnumTexts::Member* EnumTexts::Find(std::string_view name) const {
    for (const auto& member : members)
        if (member.name == name) return &member;
    return nullptr;
}

const EnumTexts::Member* EnumTexts::FindAnyCase(std::string_view name) const {
    // Of names that differ only in letter case, the first one written wins.
    for (const auto& member : members)
        if (SameIgnoringCase(member.name, name)) return &member;
    return nullptr;
}

bool ParseEnum(const EnumTexts& texts, std::string_view text, int& value) {
    const auto* member = texts.FindAnyCase(Trimmed(text));
    if (member) value = member->value;
    return member || ParseLooseNumber(text, value);
}
