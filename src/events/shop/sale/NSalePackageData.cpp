/*
 * Keeps how often each sale was bought and turns it into a JSON array of id and count pairs and
 * back. BuyPackage raises a count and then reports the change.
 */
#include "events/shop/sale/NSalePackageData.h"

JsonNode NSalePackageData::ToJson() const {
    JsonNode packages = JsonNode::Array();
    for (const auto& [id, count] : buyCounts) {
        JsonNode package = JsonNode::Object();
        package.Add("id", id);
        package.Add("buyCount", count);
        packages.Add(std::move(package));
    }
    JsonNode json = JsonNode::Object();
    json.Add("packages", std::move(packages));
    return json;
}

bool NSalePackageData::FromJson(const JsonNode& json) {
    // A missing node counts as success and leaves the present counts alone, since Clear comes
    // after it.
    if (!json) return true;
    buyCounts.Clear();
    const JsonNode& packages = json["packages"];
    for (const JsonNode& package : packages)
        buyCounts.Add(static_cast<int>(package["id"].Integer()), static_cast<int>(package["buyCount"].Integer()));
    return json.IsObject() && (!packages || packages.IsArray());  // old saves may have none
}

void NSalePackageData::BuyPackage(int id) {
    ++buyCounts[id];
    NotifyDataChange();
}
