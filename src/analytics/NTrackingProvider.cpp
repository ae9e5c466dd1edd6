/*
 * Gives providers two shared helpers: a purchase sent as an ordinary event, and the conversion of
 * text fields into typed values.
 */
#include "analytics/NTrackingProvider.h"

#include "engine/base/Text.h"

void NTrackingProvider::LogPurchase(float amount, const std::string& currency, JsonNode fields) {
    if (!fields) fields = JsonNode::Object();
    fields.Set("logPurchase", amount);
    fields.Set("currency", currency);
    LogEvent("purchases", fields);
}

static JsonNode Parsed(const JsonNode& value) {
    if (!value.IsText()) return value;
    const std::string_view text = Trimmed(value.Text());
    // Spaces and case do not matter: " TRUE " becomes true. Text that does not parse, such as
    // plain words, stays as it was.
    for (const bool truth : {true, false})
        if (SameIgnoringCase(text, truth ? "true" : "false")) return truth;
    JsonNode parsed = JsonNode::Parse(text);
    return parsed ? parsed : value;
}

JsonNode NTrackingProvider::Parsed(const JsonNode& fields) {
    JsonNode json = JsonNode::Object();
    for (int i = 0; i < fields.Count(); ++i) json.Add(fields.Keys()[i], ::Parsed(fields[i]));
    return json;
}
