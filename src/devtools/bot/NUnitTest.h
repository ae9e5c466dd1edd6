#pragma once

#include <optional>
#include <string>
#include <vector>

#include "match3/model/NCoordinate.h"

class NEraseFlow;
class NEraseMap;

// A rule test: moves on a prepared board, and what must hold afterwards. It is a JSON file whose keys are the names of
// these fields; what is left out is at its default. tests/rules/README.md tells how to write one.
struct NUnitTestData {
    NESTED_ENUM(ActionType, Move, Tap)
    NESTED_ENUM(GoalType, Success, ElementCount)
    struct TestAction {
        ActionType action = ActionType::Move;  // "actionName" in the file, in any letter case
        NCoordinate from, to;                  // a tap has no `to`
    };
    struct TestGoal {
        GoalType type = GoalType::Success;  // "typeName" in the file
        NElementName element = NElementName::NULL_;
        int elementCount = 0;  // on the whole board
    };

    std::string levelName;  // a file in the same folder
    std::string description;
    bool canDrop = false;  // without it nothing falls, and what the moves leave can be counted
    std::vector<TestAction> actions;
    std::vector<TestGoal> goals;

    // None for a text that is no rule test; `error` then says why.
    static std::optional<NUnitTestData> Parse(std::string_view json, std::string& error);
};

// Plays the moves of a rule test and judges the outcome.
class NUnitTest {
public:
    explicit NUnitTest(NUnitTestData data) : data(std::move(data)) {}
    int actionCount() const { return static_cast<int>(data.actions.size()); }
    bool DoAction(NEraseFlow& flow, int index) const;  // whether the flow accepted it
    // The first goal that does not hold, with what there is instead; "" when all do.
    std::string FindFailedGoal(const NEraseMap& map, bool isSucceed) const;
    const NUnitTestData data;
};
