/*
 * Reads a JSON object from its file on construction, lets callers change it in memory, and writes
 * it back only on Write, and only if Set or Change has raised hasChanged.
 */
#include "server/KeptJson.h"

#include "engine/assets/Files.h"
#include "engine/base/Log.h"

KeptJson::KeptJson(std::string file) : path(std::move(file)) {
    const auto content = path.empty() ? std::nullopt : files::Read(path);
    if (!content) return;
    std::string error;
    JsonNode read = JsonNode::Parse(*content, &error);
    if (read.IsObject()) {
        json = std::move(read);
    } else {
        LogError("{0} is damaged and begins anew: {1}", path, error);
        // Moved away, as the next Write would otherwise overwrite it.
        files::Move(path, path + ".damaged");
    }
}

void KeptJson::Set(std::string_view key, JsonNode value) {
    json.Set(key, std::move(value));
    hasChanged = true;
}

JsonNode& KeptJson::Change(std::string_view key, JsonNode otherwise) {
    hasChanged = true;
    if (!json.Has(key)) json.Add(key, std::move(otherwise));
    return *json.Find(key);
}

void KeptJson::Write() {
    if (!hasChanged || path.empty()) return;
    files::MakeFolder(path.substr(0, path.rfind('/')));
    // A failed write leaves the flag raised, so the next Write tries again.
    hasChanged = !files::Write(path, json.Print());
}
