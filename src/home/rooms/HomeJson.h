#pragma once

#include <memory>
#include <vector>

#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

// Lists as the records of the home save them. Reading answers false when something was missing or unreadable.
namespace HomeJson {

template <class Record>
JsonNode Write(const std::vector<std::unique_ptr<Record>>& records) {
    JsonNode json = JsonNode::Array();
    json.Reserve(static_cast<int>(records.size()));
    for (const auto& record : records) json.Add(record->ToJson());
    return json;
}

// Each record refers to its owner.
template <class Record, class Owner>
bool Read(std::vector<std::unique_ptr<Record>>& records, Owner& owner, const JsonNode& json) {
    bool isComplete = json.IsArray();
    records.clear();
    for (const JsonNode& node : json) {
        records.push_back(std::make_unique<Record>(owner));
        isComplete &= records.back()->FromJson(node);
    }
    return isComplete;
}

// Drops records that are of no use, or repeat an id. `index` goes on naming the same record, or else the first one.
template <class Record, class Condition>
void Sift(std::vector<std::unique_ptr<Record>>& records, int& index, Condition isUseful) {
    const bool isThere = index >= 0 && index < static_cast<int>(records.size());
    const int current = isThere ? records[index]->id() : -1;
    std::vector<int> seen;
    std::erase_if(records, [&](const auto& record) {
        if (!isUseful(*record) || Contains(seen, record->id())) return true;
        seen.push_back(record->id());
        return false;
    });
    index = records.empty() ? -1 : 0;
    for (int i = 0; i < static_cast<int>(seen.size()); ++i)
        if (seen[i] == current) index = i;
}

template <class Numbers>
JsonNode WriteNumbers(const Numbers& numbers) {
    JsonNode json = JsonNode::Array();
    json.Reserve(static_cast<int>(std::distance(numbers.begin(), numbers.end())));
    for (const int number : numbers) json.Add(number);
    return json;
}

template <class Numbers>
bool ReadNumbers(Numbers& numbers, const JsonNode& json) {
    bool isComplete = json.IsArray();
    numbers = {};
    for (const JsonNode& node : json) {
        const int number = static_cast<int>(node.Integer());
        if (node.GetKind() != JsonNode::Kind::Integer) {
            LogError("A saved list of the home holds {0}, which is no number", node.Print());
            isComplete = false;
        } else if constexpr (requires { numbers.Add(number); }) {
            numbers.Add(number);
        } else {
            numbers.push_back(number);
        }
    }
    return isComplete;
}

}  // namespace HomeJson
