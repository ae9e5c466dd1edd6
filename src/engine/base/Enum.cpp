#include "engine/base/Enum.h"

#include <charconv>

#include "engine/base/Text.h"

EnumTexts::EnumTexts(const char* name, const char* list, std::initializer_list<int> values) : name(name) {
    std::string_view rest = list;
    for (int value : values) {
        std::string_view item = rest.substr(0, rest.find(','));
        rest.remove_prefix(std::min(item.size() + 1, rest.size()));
        item = Trimmed(item.substr(0, item.find('=')));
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
    for (const auto& member : members)
        if (SameIgnoringCase(member.name, name)) return &member;
    return nullptr;
}

bool ParseEnum(const EnumTexts& texts, std::string_view text, int& value) {
    text = Trimmed(text);
    if (const auto* member = texts.FindAnyCase(text)) {
        value = member->value;
        return true;
    }
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto end = text.data() + text.size();
    return std::from_chars(text.data(), end, value).ptr == end && !text.empty();
}
