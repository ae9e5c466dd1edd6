/*
 * Keeps the values of features as text by key.
 */
#include "userdata/NValueKeyData.h"

#include <stdexcept>

DESCRIBE(NValueKeyData) { SAVED(_valueKeys); }

void NValueKeyData::SetText(std::string_view key, std::string text) {
    const auto old = _valueKeys.Find(key);
    // An equal text ends here, so setting the same value again doesn't mark the save as changed.
    if (old && *old == text) return;
    _valueKeys.Set(key, std::move(text));
    NotifyDataChange();
}

void NValueKeyData::ThrowNoSuchValue(std::string_view key, const std::string& text) {
    throw std::invalid_argument(Format("the value of {0} has another type: {1}", key, text));
}
