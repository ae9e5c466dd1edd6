/*
 * Turns the list of released levels into its encoded text and back, and looks up a group in it.
 * Reading swaps the substitute letters, cuts out each quoted entry by hand and parses just that
 * entry as JSON. Writing puts the substitutes down directly.
 */
#include "events/tournaments/elite/OnlineLevelInfos.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Text.h"

static std::string Decoded(std::string text) {
    for (char& letter : text) letter = letter == '_' ? '"' : letter == '=' ? ':' : letter == '+' ? ',' : letter;
    return text;
}

// Decoded it is no JSON: {"i":["{"g":1,"m":900}"]}. An entry ends at the first quote before a comma or a bracket.
bool OnlineLevelInfos::ReadEncodedJsonString(std::string_view encoded) {
    const std::string text = Decoded(std::string(encoded));
    static constexpr std::string_view list = "\"i\":[";
    size_t at = text.find(list);
    // Without a list, a text that parses to an object still counts as read, and the old entries
    // stay.
    if (at == text.npos) return JsonNode::Parse(text).IsObject();
    at += list.size();
    std::vector<OnlineLevelInfo> read;
    while (at < text.size() && text[at] != ']') {
        // A mark that isn't found gives npos, the largest size_t, so min picks the other one.
        const size_t end = std::min(text.find("\",", at + 1), text.find("\"]", at + 1));
        if (text[at] != '"' || end == text.npos) return false;
        const JsonNode entry = JsonNode::Parse(text.substr(at + 1, end - at - 1));
        if (!entry.IsObject()) return false;
        read.push_back({static_cast<int>(entry["g"].Integer(-1)), static_cast<int>(entry["m"].Integer(-1))});
        // Two steps lead past the quote and comma to the next opening quote, one step to the
        // closing bracket, which ends the loop.
        at = end + (text[end + 1] == ',' ? 2 : 1);
    }
    if (at >= text.size()) return false;
    infos = std::move(read);
    return true;
}

std::string OnlineLevelInfos::ToEncodedJsonString() const {
    std::string entries;
    for (const auto& [group, maxLevel] : infos)
        entries += Format("{0}_{{_g_={1}+_m_={2}}}_", entries.empty() ? "" : "+", group, maxLevel);
    return "{_i_=[" + entries + "]}";
}

int OnlineLevelInfos::GetMaxLevel(int group) const {
    const auto info = std::ranges::find(infos, group, &OnlineLevelInfo::group);
    return info == infos.end() ? -1 : info->maxLevel;
}
