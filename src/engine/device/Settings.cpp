/*
 * Keeps the settings in a map that is filled from the file on first use and written back only by
 * Flush. Every access goes through Opened, directly or by way of Value and Change, which is why
 * the code after such a call may use the stored pointer without a check. Changes only set a flag,
 * so what is not flushed is lost on a process reset.
 */
#include "engine/device/Settings.h"

#include <map>
#include <optional>

#include "engine/assets/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"

namespace {
struct Stored {
    std::string path;  // "" while there is no persistent folder
    std::map<std::string, JsonNode, std::less<>> values;
    bool isChanged = false;
};
std::optional<Stored> stored;

// The path is fixed on the first access: a persistent folder set after that is not noticed until
// the next reset.
Stored& Opened() {
    if (stored) return *stored;
    stored.emplace();
    ProcessState::OnReset([] { stored.reset(); });
    if (files::PersistentFolder().empty()) return *stored;
    stored->path = files::PersistentFolder() + "/settings.json";
    if (const auto text = files::Read(stored->path)) {
        std::string error;
        const JsonNode json = JsonNode::Parse(*text, &error);
        if (!json.IsObject()) LogError("{0} is not a settings file: {1}", stored->path, error);
        for (int i = 0; i < json.Count(); ++i) stored->values[json.Keys()[i]] = json[i];
    }
    return *stored;
}

// A missing key gives a shared empty node, so the getters need no case of their own for it.
const JsonNode& Value(std::string_view key) {
    static const JsonNode none;
    const auto found = Opened().values.find(key);
    return found == stored->values.end() ? none : found->second;
}

void Change(std::string_view key, JsonNode value) {
    JsonNode& old = Opened().values[std::string(key)];
    // Setting the value a key already has leaves the flag alone and costs no write.
    if (old == value) return;
    old = std::move(value);
    stored->isChanged = true;
}
}  // namespace

bool Settings::Has(std::string_view key) { return static_cast<bool>(Value(key)); }
int Settings::GetInt(std::string_view key, int otherwise) { return static_cast<int>(Value(key).Integer(otherwise)); }
float Settings::GetFloat(std::string_view key, float otherwise) {
    return static_cast<float>(Value(key).Number(otherwise));
}
std::string Settings::GetText(std::string_view key, std::string_view otherwise) {
    const JsonNode& value = Value(key);
    // A number under this key is not converted; the caller gets the fallback.
    return value.IsText() ? value.Text() : std::string(otherwise);
}

void Settings::Set(std::string_view key, int value) { Change(key, value); }
void Settings::Set(std::string_view key, float value) { Change(key, value); }
void Settings::Set(std::string_view key, std::string_view value) { Change(key, value); }
void Settings::Delete(std::string_view key) {
    if (!Has(key)) return;
    stored->values.erase(stored->values.find(key));
    stored->isChanged = true;
}

void Settings::Flush() {
    if (!Opened().isChanged || stored->path.empty()) return;
    JsonNode json = JsonNode::Object();
    for (const auto& [key, value] : stored->values) json.Add(key, value);
    // A failed write leaves the flag set, so the next Flush tries again.
    stored->isChanged = !files::Write(stored->path, json.Print(true));
}
