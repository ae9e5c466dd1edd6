/*
 * Turns reported events into tags, and tags into the segments that choose a player's offers.
 * TryTriggerPara hands an event to the tags of each group, which pass it to their conditions; when
 * a tag is earned, BuildUserType derives the top tags and segments anew. Only the tags and their
 * progress are saved, so FromJson has to rebuild the rest after reading. GetRule then works on the
 * finished segments.
 */
#include "userdata/analytics/NUserTypeData.h"

#include "analytics/PlayerRecords.h"
#include "core/bus/NEventManager.h"
#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "tables/PlayerTables.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NUserTagCondData) {
    SAVED(_condId);
    SAVED(_matchedConds);
}

DESCRIBE(NUserTagData) {
    SAVED(_group);
    SAVED(_matchingTags);
    SAVED(_matchedTags);
}

DESCRIBE(NUserTypeData) { SAVED(_tags); }

// --- Tags ----------------------------------------------------------------------------------------------------------

bool NUserTagCondData::TryTriggerTag(std::string_view condType, std::string_view condPara) {
    // The conditions of one row may be met by different events in any order. With conditions A and
    // B, event B stores index 1 and gives false; a later A stores index 0, finds 1 stored already
    // and gives true. An unknown row is never met, while a row without conditions is met by the
    // first event.
    const auto row = NTableManager::GetTagConditionByID(_condId);
    bool areAllMet = static_cast<bool>(row);
    for (int i = 0; row && i < row->ConditionTypeCount; ++i) {
        // The first empty type ends the list, so conditions behind a gap are not read.
        if (GameUtils::IsConfigStringNull(row->GetConditionTypeByIndex(i))) break;
        if (Contains(_matchedConds, i)) continue;
        if (row->GetConditionTypeByIndex(i) == condType && row->GetConditionParamByIndex(i) == condPara)
            _matchedConds.push_back(i);
        else
            areAllMet = false;
    }
    return areAllMet;
}

TableRow<NTableTag> NUserTagData::TopTag() const {
    // The start value also acts as a limit: a tag with an Order of 99999 or more never becomes the
    // top one. Between equal orders the tag earned first stays.
    int order = 99999;
    TableRow<NTableTag> top;
    for (const std::string& id : _matchedTags) {
        const auto tag = NTableManager::GetTagByID(id);
        if (!tag || tag->Order >= order) continue;
        order = tag->Order;
        top = tag;
    }
    return top;
}

// Starts following the tags of this group that rank above the top tag and are not yet earned. It
// only adds: a condition followed already keeps its progress, since nothing but its id is written
// again.
void NUserTagData::RefreshConfig() {
    const auto top = TopTag();
    for (const auto& tag : NTableManager::GetTag().entries()) {
        if (tag.Group != _group || (top && tag.Order >= top->Order) || Contains(_matchedTags, tag.Id)) continue;
        // Creates an entry even if the tag has no condition rows. TryMatchTag cannot earn such a
        // tag, because no condition reports success.
        auto& conditions = _matchingTags[tag.Id];
        for (const auto& row : NGameTableTools::FindCondsForTag(tag.Id)) conditions[row->Id]._condId = row->Id;
    }
}

bool NUserTagData::TryMatchTag(std::string_view condType, std::string_view condPara) {
    std::vector<std::string> earned;
    for (auto& [tag, conditions] : _matchingTags) {
        bool isEarned = false;
        // One completed row is enough for the tag, while inside a row all conditions are needed.
        // The |= does not cut the loop short, so the other rows see the event too.
        for (auto& [id, condition] : conditions) isEarned |= condition.TryTriggerTag(condType, condPara);
        if (isEarned) earned.push_back(tag);
    }
    // Moved after the loop, because removing entries while walking through the map would disturb
    // the walk.
    for (const std::string& tag : earned) {
        _matchingTags.Remove(tag);
        _matchedTags.push_back(tag);
    }
    return !earned.empty();
}

// --- Segments ------------------------------------------------------------------------------------------------------

// Nothing is marked: what the tables have added is found again at the next start.
bool NUserTypeData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    // Groups from the save are refreshed here, since BuildUserType refreshes only those it creates
    // itself. The save has to be read first, or its progress would not be there to keep.
    for (auto& [group, tags] : _tags) tags.RefreshConfig();
    BuildUserType();
    return isComplete;
}

// Adds groups that the tables have and the record lacks, then derives the top tags and the
// segments from nothing. The top tags must be complete before the first segment is matched.
void NUserTypeData::BuildUserType() {
    for (const auto& tag : NTableManager::GetTag().entries()) {
        if (_tags.Has(tag.Group)) continue;
        NUserTagData& tags = _tags[tag.Group];
        tags._group = tag.Group;
        tags.RefreshConfig();
    }
    topTags.clear();
    for (const auto& [group, tags] : _tags)
        if (const auto top = tags.TopTag()) topTags.push_back(top->Id);

    // A segment may depend on others that stand behind it.
    segments.clear();
    // Passes repeat until one adds nothing. If A needs B and stands before it, the first pass adds
    // B, the second A, and the third ends the loop. It does end, as no segment is added twice.
    size_t before;
    do {
        before = segments.size();
        for (const auto& segment : NTableManager::GetUserType().entries())
            if (!Contains(segments, segment.Id) && MatchUserType(segment)) segments.push_back(segment.Id);
    } while (segments.size() > before);
}

bool NUserTypeData::MatchUserType(TableRow<NTableUserType> segment) const {
    // 1 asks for all conditions, 2 for one of them; with any other relation the segment never
    // matches.
    const bool needsAll = segment->ConditionRelation == 1, needsAny = segment->ConditionRelation == 2;
    int i = 0;
    for (; i < segment->ConditionTypeCount; ++i) {
        const std::string& type = segment->GetConditionTypeByIndex(i);
        if (GameUtils::IsConfigStringNull(type)) break;
        const bool isSegment = type == "user_type", isTag = type == "tag";
        const bool isMet =
            (isSegment || isTag) && Contains(isTag ? topTags : segments, segment->GetConditionParamByIndex(i));
        if (needsAny && isMet) return true;
        // A condition that is neither a segment nor a tag is passed over here, so it cannot spoil
        // a match of all. In a match of any it does not help either.
        if (needsAll && !isMet && (isSegment || isTag)) return false;
    }
    // Reaching the end means that no condition failed, which settles a match of all. For a match
    // of any nothing was met, so it holds only if there were no conditions.
    return needsAll || (needsAny && i == 0);
}

std::string NUserTypeData::UserTypeString() const {
    std::string text;
    for (const std::string& segment : segments) text += segment + "-";
    return text;
}

void NUserTypeData::TryTriggerPara(std::string_view condType, std::string_view condPara) {
    bool hasEarned = false;
    // Each group must see the event, even after another has earned a tag; |= sees to that.
    for (auto& [group, tags] : _tags) hasEarned |= tags.TryMatchTag(condType, condPara);
    if (hasEarned) {
        // Taken before the rebuild, which empties the list. The event goes out only if the new tag
        // really changed the segments.
        const std::string before = UserTypeString();
        BuildUserType();
        const std::string after = UserTypeString();
        if (after != before) NEventManager::Instance()->Send(NGB_UserType::Create(after));
    }
    // Announced even when no tag was earned, since single conditions may have been met on the way.
    NotifyDataChange();
}

TableRow<NTableUserTypeRulesConfig> NUserTypeData::GetRule(std::string_view ruleType) const {
    // Other rule types have no answer here.
    if (ruleType != RULE_TYPE_BEGINNER_PACK_LINE) return {};
    TableRow<NTableUserTypeRulesConfig> best;
    int order = 0;
    for (const auto& rule : NTableManager::GetUserTypeRulesConfig().entries()) {
        if (rule.BeginnerPackLine == 0 || !Contains(segments, rule.UserType)) continue;
        const auto segment = NTableManager::GetUserTypeByID(rule.UserType);
        // The rule whose segment has the lowest Order wins, and the first one found wins among
        // equals. The variable order means nothing until best is set, hence the test of best.
        if (!segment || (best && segment->Order >= order)) continue;
        order = segment->Order;
        best = rule;
    }
    return best;
}
