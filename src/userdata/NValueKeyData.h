#pragma once

#include "userdata/UserRecord.h"

// Values that features save under a key of their own, without a field in the save:
//
//     user.ValueKeyData().SetValue(NValueKeyData::KeyDecorationModel, true);
class NValueKeyData : public UserRecord {
    DESCRIBED(NValueKeyData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr const char* KeyTriggerNameStory = "TriggerNameStory";
    static constexpr const char* KeyChangeNameSetting = "ChangeNameSetting";
    static constexpr const char* KeyDecorationModel = "DecorationModel";

    bool HasKey(std::string_view key) const { return _valueKeys.Has(key); }

    // Throws when the key holds something that is no such value.
    template <class T>
    T GetValue(std::string_view key, T defaultValue) const {
        static_assert(saved::isOneOf<T, int, float, double, bool, std::string>);
        const auto text = _valueKeys.Find(key);
        if (text && !saved::ParseSimple(*text, defaultValue)) ThrowNoSuchValue(key, *text);
        return defaultValue;
    }
    template <class T>
    void SetValue(std::string_view key, T value) {
        static_assert(saved::isOneOf<T, int, float, double, bool, std::string>);
        SetText(key, saved::SimpleText(value));
    }

private:
    void SetText(std::string_view key, std::string text);
    [[noreturn]] static void ThrowNoSuchValue(std::string_view key, const std::string& text);

    OrderedMap<std::string, std::string> _valueKeys;
};
