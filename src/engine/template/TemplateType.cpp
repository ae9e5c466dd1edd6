#include "engine/template/TemplateType.h"

#include <charconv>

std::string ParseParts(float* parts, int count, std::string_view text) {
    const auto pieces = Split(text, ',');
    bool isGood = static_cast<int>(pieces.size()) == count;
    for (int i = 0; isGood && i < count; ++i) isGood = ParseNumber(Trimmed(pieces[i]), parts[i]);
    return isGood ? "" : std::to_string(count) + " numbers with commas between";
}

std::string TemplateValue<Color>::Parse(Color& value, std::string_view text, const TemplateScope&) {
    unsigned bits = 0;
    const bool isGood =
        text.starts_with('#') && (text.size() == 7 || text.size() == 9) &&
        std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16).ptr == text.data() + text.size();
    if (!isGood) return "#RRGGBB or #RRGGBBAA";
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    value = {(bits >> 24) / 255.0f, (bits >> 16 & 255) / 255.0f, (bits >> 8 & 255) / 255.0f, (bits & 255) / 255.0f};
    return "";
}

void Handler::Call(int number) const {
    if (target) handler->call(*target, number);
}

std::string TemplateValue<Handler>::Parse(Handler& value, std::string_view text, const TemplateScope& scope) {
    for (Ref<SceneObject> at = scope.object; at; at = at->Parent())
        for (const auto& component : at->Components())
            if (const auto* handler = component->Class().Handler(text)) {
                value = Handler(*component, *handler);
                return "";
            }
    return "a handler of a component above";
}

void TemplateValue<Handler>::Copy(const Handler& from, Handler& to, const CopiedObjects& copies) {
    to.handler = from.handler;
    TemplateValue<Ref<Component>>::Copy(from.target, to.target, copies);
}

void CopyFields(const ClassInfo& info, const void* from, void* to, const CopiedObjects& copies) {
    if (info.base)
        CopyFields(*info.base, static_cast<const char*>(from) + info.baseOffset,
                   static_cast<char*>(to) + info.baseOffset, copies);
    for (const auto& field : info.fields)
        if (field.mark == FieldMark::Template)
            static_cast<const TemplateType*>(field.type)->copy(field.In(from), field.In(to), copies);
}
