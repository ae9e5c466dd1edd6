#pragma once

#include "userdata/UserRecord.h"

// How far the player is on the way to a tag.
struct NUserTagCondData {
    RECORD(NUserTagCondData)
    int _condId = 0;
    std::vector<int> _matchedConds;  // which of the row's conditions were met, from 0
};

// The tags of one group.
struct NUserTagData {
    RECORD(NUserTagData)
    std::optional<std::string> _group;
    OrderedMap<std::string, OrderedMap<int, NUserTagCondData>> _matchingTags;  // still to be earned, by condition
    std::vector<std::string> _matchedTags;
};

// What is known about the player's habits: tags, from which his segments follow.
class NUserTypeData : public UserRecord {
    DESCRIBED(NUserTypeData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    OrderedMap<std::string, NUserTagData> _tags;  // by group
};
