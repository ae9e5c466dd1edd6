/*
 * Holds the parts of template value handling that need no template code: reading number groups,
 * colours and handlers, calling a handler, and copying described fields. A handler is looked up by
 * name once, while parsing, and keeps its component and number for later calls. CopyFields walks a
 * class description and leaves each field to the copy function of its type, which may come back
 * here for nested records.
 */
#include "engine/template/TemplateType.h"

#include "engine/base/Log.h"
#include "engine/template/HandlerOwner.h"
#include "engine/text/RichText.h"

std::string ParseParts(float* parts, int count, std::string_view text) {
    const auto pieces = Split(text, ',');
    bool isGood = static_cast<int>(pieces.size()) == count;
    // Stops at the first bad part, but the parts before it are already written: "1,x,3" leaves 1
    // in the first.
    for (int i = 0; isGood && i < count; ++i) isGood = ParseNumber(Trimmed(pieces[i]), parts[i]);
    return isGood ? "" : std::to_string(count) + " numbers with commas between";
}

std::string TemplateValue<Color>::Parse(Color& value, std::string_view text, const TemplateScope&) {
    return ParseColor(text, value) ? "" : "#RRGGBB, #RRGGBBAA or the name of a colour";
}

void Handler::Call(int number) const {
    if (!target) return;
    try {
        handler->call(*target, number);
    } catch (const std::exception& error) {
        // The handler may have destroyed its own component before throwing, so the target is
        // tested again here.
        const std::string where = target ? Format("{0}.{1}", target->ClassName(), handler->name) : handler->name;
        Log::Exception(error, where);
        if (auto* owner = dynamic_cast<HandlerOwner*>(target.Get())) owner->OnHandlerFailed();
    }
}

std::string TemplateValue<Handler>::Parse(Handler& value, std::string_view text, const TemplateScope& scope) {
    const size_t bracket = text.find('(');
    int number = 0;
    // For "OnButton(12)" the bracket is at 8 and the size is 12, so two characters from 9 on are
    // read.
    if (bracket != text.npos &&
        (!text.ends_with(')') || !ParseNumber(text.substr(bracket + 1, text.size() - bracket - 2), number)))
        return "a handler with a number: OnButton(1)";
    for (Ref<SceneObject> at = scope.object; at; at = at->Parent())
        for (const auto& component : at->Components())
            if (const auto* handler = component->Class().Handler(text.substr(0, bracket))) {
                value = Handler(*component, *handler);
                value.number = number;
                return "";
            }
    return "a handler of a component above";
}

void TemplateValue<Handler>::Copy(const Handler& from, Handler& to, const CopiedObjects& copies) {
    to.handler = from.handler;
    to.number = from.number;
    TemplateValue<Ref<Component>>::Copy(from.target, to.target, copies);
}

void CopyFields(const ClassInfo& info, const void* from, void* to, const CopiedObjects& copies) {
    // Base fields come first, with both pointers moved to where the base lies inside the object.
    if (info.base)
        CopyFields(*info.base, static_cast<const char*>(from) + info.baseOffset,
                   static_cast<char*>(to) + info.baseOffset, copies);
    for (const auto& field : info.fields)
        if (field.mark == FieldMark::Template)
            static_cast<const TemplateType*>(field.type)->copy(field.In(from), field.In(to), copies);
}
