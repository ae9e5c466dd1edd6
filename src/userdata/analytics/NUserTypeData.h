#pragma once

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// How far the player is on the way to a tag: which conditions of a row of "tag_condition" were met.
struct NUserTagCondData {
    RECORD(NUserTagCondData)
    bool TryTriggerTag(std::string_view condType, std::string_view condPara);  // true once all of them are

    int _condId = 0;
    std::vector<int> _matchedConds;  // from 0
};

// The tags of one group. The earned one with the lowest ORDER is the top tag, and only better ones are still followed.
struct NUserTagData {
    RECORD(NUserTagData)
    void RefreshConfig();                                                    // follows what the tables have now
    bool TryMatchTag(std::string_view condType, std::string_view condPara);  // true when it earned a tag
    TableRow<NTableTag> TopTag() const;

    std::optional<std::string> _group;
    OrderedMap<std::string, OrderedMap<int, NUserTagCondData>> _matchingTags;  // still to be earned, by condition
    std::vector<std::string> _matchedTags;                                     // as they were earned
};

// What is known about the player's habits: tags, from which his segments follow, and from those the offers he gets. A
// record that was never read from a save follows no tags yet.
class NUserTypeData : public UserRecord {
    DESCRIBED(NUserTypeData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr const char* RULE_TYPE_BEGINNER_PACK_LINE = "beginner_pack_line";
    bool FromJson(const JsonNode& json) override;

    const std::vector<std::string>& UserTypes() const { return segments; }
    std::string UserTypeString() const;                                         // "a-b-"
    void TryTriggerPara(std::string_view condType, std::string_view condPara);  // something has happened
    TableRow<NTableUserTypeRulesConfig> GetRule(std::string_view ruleType) const;

private:
    void BuildUserType();
    bool MatchUserType(TableRow<NTableUserType> segment) const;

    OrderedMap<std::string, NUserTagData> _tags;  // by group

    std::vector<std::string> segments, topTags;
};
