#pragma once

#include <vector>

#include "match3/model/Vocabulary.h"

struct NLevelTargetData {
    NLvTarget target = NLvTarget::NULL_;
    int current = 0;
    int areaNeed = 0;   // completes the sub-area
    int totalNeed = 0;  // completes the page

    int totalLeft() const { return totalNeed - current; }
};

// The goals of the current page and how much of each is done.
class NEraseGoal {
public:
    const std::vector<NLevelTargetData>& targets() const { return records; }
    bool HasTarget(NLvTarget target) const;
    bool IsTargetFinished(NLvTarget target) const;
    bool IsUnFinishedTargetElement(NElementName element) const;

private:
    std::vector<NLevelTargetData> records;
};
