/*
 * Turns values into text in two ways, by type for signatures and by content for logs, and uses the
 * signatures to find the method of a listener that a call is meant for. Both ways share InBrackets
 * and differ only in the function that writes one value.
 */
#include "engine/device/NativeSdk.h"

#include <algorithm>

#include "engine/base/Text.h"

static std::string TypeOf(const NativeValue& value) {
    // In the order of NativeValue's alternatives, since index() picks the name: an int has index
    // 3. Objects and listeners come after these and are handled below, so a new alternative needs
    // its name at the same position.
    static const char* const names[] = {"void", "String", "boolean", "int", "long", "float", "String[]"};
    if (const auto* object = std::get_if<NativeObject>(&value)) return object->type;
    if (const auto* listener = std::get_if<std::shared_ptr<NativeListener>>(&value)) {
        const std::string& name = (*listener)->interfaceName;
        // "com.mivo.core.rate.ReviewCallback" becomes "ReviewCallback"; without a dot, rfind gives
        // npos, and adding 1 wraps to 0, which keeps the whole name.
        return name.substr(name.rfind('.') + 1);
    }
    return names[value.index()];
}

// Lists, listeners and the empty value are written as their type.
static std::string TextOf(const NativeValue& value) {
    const auto write = [](const auto& held) -> std::string {
        using T = std::decay_t<decltype(held)>;
        if constexpr (std::is_same_v<T, NativeText>)
            return held.value_or("null");
        else if constexpr (std::is_same_v<T, bool>)
            return held ? "true" : "false";
        else if constexpr (std::is_arithmetic_v<T>)
            return NumberText(held);
        else if constexpr (std::is_same_v<T, NativeObject>)
            return held.name;
        else
            return TypeOf(held);
    };
    return std::visit(write, value);
}

static std::string InBrackets(const std::string& method, const NativeValues& values,
                              std::string (*write)(const NativeValue&)) {
    std::string text = method + "(";
    for (const auto& value : values) text += (text.back() == '(' ? "" : ", ") + write(value);
    return text + ")";
}

std::string NativeSignature(const std::string& method, const NativeValues& values) {
    return InBrackets(method, values, TypeOf);
}
std::string NativeCallText(const std::string& method, const NativeValues& values) {
    return InBrackets(method, values, TextOf);
}

// Comparing signatures tells overloads apart, and also guards the call itself: the stored function
// takes values by position and exact type, without checking their number.
void NativeListener::Call(const std::string& method, const NativeValues& values) const {
    const auto called = std::find_if(methods.begin(), methods.end(), [&](const MethodInfo& one) {
        return one.name == method && NativeSignature(method, one.types) == NativeSignature(method, values);
    });
    if (called == methods.end()) throw NativeError(interfaceName + " has no method " + NativeSignature(method, values));
    called->call(values);
}

std::vector<std::string> NativeListener::Signatures() const {
    std::vector<std::string> signatures;
    for (const auto& method : methods) signatures.push_back(NativeSignature(method.name, method.types));
    return signatures;
}
