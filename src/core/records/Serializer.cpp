/*
 * Writes described records to JSON and reads them back by walking their lists of fields. ToJson
 * and FromJson find the start of the object with RecordOf; WriteFields and ReadFields then go from
 * the class to its bases, pick the fields of one family and call the functions in each field
 * type's SavedType table. An exception from a field is logged and does not stop the others. The
 * ParseSimple functions turn texts back into values for the templates of the header.
 */
#include "core/records/Serializer.h"

#include "engine/base/Log.h"

// A record that fails over its part leaves what the document had of it.
static JsonNode WriteField(const FieldInfo& field, const void* record) {
    try {
        // The cast relies on SAVED and SERVER_FIELD, which register a SavedType as the field's
        // type.
        return static_cast<const SavedType*>(field.type)->write(field.In(record));
    } catch (const std::exception& error) {
        Log::Exception(error, field.name);
        return {};
    }
}

JsonNode WriteFields(const ClassInfo& info, FieldMark mark, const void* record, JsonNode json, bool withBases) {
    JsonNode written = JsonNode::Object();
    written.Reserve(static_cast<int>(info.fields.size()));
    int next = 0;
    for (const ClassInfo* at = &info; at; at = withBases ? at->base : nullptr) {
        for (const FieldInfo& field : at->fields) {
            if (field.mark != mark) continue;
            JsonNode value = WriteField(field, record);
            // A field with nothing to write skips the search, so the document's old node is not
            // blanked.
            if (const int old = value ? json.IndexOf(field.name, next) : -1; old >= 0) {
                json.Nodes()[old] = {};  // whose memory the next fields take at once
                next = old + 1;
            }
            if (at == &info)
                written.Add(field.name, std::move(value));
            else
                written.Set(field.name, std::move(value));  // a base may have a field of the same name
        }
        // Moves on to the base's part of the object, since the base's fields are located from
        // where that part begins.
        record = static_cast<const char*>(record) + at->baseOffset;
    }
    // Without a document to write into, which is the default, the new object is the whole result.
    if (!json.IsObject()) return written;
    json.Merge(std::move(written));
    return json;
}

// A record that fails over its part leaves the others unharmed.
static bool ReadField(const FieldInfo& field, void* record, const JsonNode& json) {
    try {
        return static_cast<const SavedType*>(field.type)->read(field.In(record), json);
    } catch (const std::exception& error) {
        Log::Exception(error, field.name);
        return false;
    }
}

bool ReadFields(const ClassInfo& info, FieldMark mark, void* record, const JsonNode& json, bool withBases) {
    // An absent document counts as complete and changes nothing; not even optional fields are
    // cleared.
    if (!json) return true;
    if (!json.IsObject()) return false;
    bool isComplete = true;
    int next = 0;  // documents hold the keys in the order of the fields, so the next one is mostly right here
    for (const ClassInfo* at = &info; at; at = withBases ? at->base : nullptr) {
        for (const FieldInfo& field : at->fields) {
            if (field.mark != mark) continue;
            const int index = json.IndexOf(field.name, next);
            if (index < 0) {
                // A missing key does not make the reading incomplete. The table has a clear
                // function for std::optional and JsonNode fields, and it is used for saves alone.
                const auto clear = static_cast<const SavedType*>(field.type)->clear;
                if (clear && mark == FieldMark::Saved) clear(field.In(record));
                continue;
            }
            next = index + 1;
            if (ReadField(field, record, json[index])) continue;
            LogError("{0}.{1}: not all of its value could be read", at->name, field.name);
            isComplete = false;
        }
        record = static_cast<char*>(record) + at->baseOffset;
    }
    return isComplete;
}

// Where the object of its class begins of which this is the interface.
template <class Interface>
static void* RecordOf(const Interface* record) {
    std::ptrdiff_t offset = 0;
    // Class() is virtual, so the walk starts at the object's actual class. If its base lies at
    // offset 16 and the interface at 0 within that, the sum is 16, and the object begins 16 bytes
    // before the interface.
    for (const ClassInfo* at = &record->Class(); at; at = at->base) offset += at->baseOffset;
    // The const is dropped because reading and writing share this function; ToJson only reads
    // through the result.
    return reinterpret_cast<char*>(const_cast<Interface*>(record)) - offset;
}

const ClassInfo& IJsonUserData::StaticClass() {
    // Built on first use, so descriptions made during static initialization can refer to it in any
    // order.
    static const ClassInfo info{"IJsonUserData"};
    return info;
}

JsonNode IJsonUserData::ToJson() const { return WriteFields(Class(), FieldMark::Saved, RecordOf(this), {}, true); }
bool IJsonUserData::FromJson(const JsonNode& json) {
    return ReadFields(Class(), FieldMark::Saved, RecordOf(this), json, true);
}

const ClassInfo& IJsonData::StaticClass() {
    static const ClassInfo info{"IJsonData"};
    return info;
}

JsonNode IJsonData::ToJson() const {
    bool hasFields = false;
    for (const ClassInfo* at = &Class(); at; at = at->base)
        for (const FieldInfo& field : at->fields) hasFields |= field.mark == FieldMark::Server;
    // Only logged: the record is still written, as an empty object.
    if (!hasFields) LogError("_datafield.count==null!");
    return WriteFields(Class(), FieldMark::Server, RecordOf(this), {}, true);
}
bool IJsonData::FromJson(const JsonNode& json) {
    return ReadFields(Class(), FieldMark::Server, RecordOf(this), json, true);
}
std::string IJsonData::ToJsonString() const { return ToJson().Print(); }
bool IJsonData::FromJsonString(std::string_view json) {
    const JsonNode node = JsonNode::Parse(json);
    // The check for an object makes an empty node a failure here, although FromJson alone would
    // accept it as complete.
    return node.IsObject() && FromJson(node);
}

namespace saved {

bool ParseSimple(const std::string& text, std::string& value) {
    value = text;
    return true;
}
bool ParseSimple(const std::string& text, bool& value) {
    const auto word = Trimmed(text);
    const bool isTrue = SameIgnoringCase(word, "True");
    // "TRUE" gives true, while "1" or an empty text matches neither word and leaves the value as
    // it was.
    if (!isTrue && !SameIgnoringCase(word, "False")) return false;
    value = isTrue;
    return true;
}
bool ParseSimple(const std::string& text, char16_t& value) {
    const std::u16string units = ToUtf16(text);
    // Refuses an empty text, and also a single character outside the basic plane, which takes two
    // UTF-16 units.
    if (units.size() != 1) return false;
    value = units[0];
    return true;
}
bool ParseSimple(const std::string& text, float& value) { return ParseLooseNumber(text, value); }
bool ParseSimple(const std::string& text, double& value) { return ParseLooseNumber(text, value); }
// Narrower integers come through the two 64-bit versions and are then checked for range by the
// header's template, so "70000" is refused for a 16-bit field instead of being cut off.
bool ParseSimple(const std::string& text, long long& value) { return ParseLooseNumber(text, value); }
bool ParseSimple(const std::string& text, unsigned long long& value) { return ParseLooseNumber(text, value); }

}  // namespace saved
