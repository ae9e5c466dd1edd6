/*
 * Reads a rule test from JSON, plays its actions on a flow and compares the final board with its
 * goals. Parse builds the data; an unknown name anywhere in it rejects the whole test. DoAction
 * then plays one action by its index, and FindFailedGoal judges the board after the last one.
 */
#include "devtools/bot/NUnitTest.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "match3/rules/NEraseFlow.h"

// The file --------------------------------------------------------------------------------------------------------

template <class E>
static E ParseName(const JsonNode& node) {
    E value;
    // Parse catches this and hands the text on as its error, so the exception does not reach its
    // caller.
    if (!ParseEnum(node.Text(), value)) throw std::invalid_argument("\"" + node.Text() + "\" is unknown");
    return value;
}

static NCoordinate ParseCoordinate(const JsonNode& node) {
    return {static_cast<int>(node["x"].Integer()), static_cast<int>(node["y"].Integer())};
}

std::optional<NUnitTestData> NUnitTestData::Parse(std::string_view json, std::string& error) {
    const auto file = JsonNode::Parse(json, &error);
    if (!file) return {};
    NUnitTestData data;
    data.levelName = file["levelName"].Text();
    data.description = file["description"].Text();
    data.canDrop = file["canDrop"].Bool();
    try {
        for (const auto& action : file["actions"])
            data.actions.push_back({ParseName<ActionType>(action["actionName"]), ParseCoordinate(action["from"]),
                                    ParseCoordinate(action["to"])});
        for (const auto& node : file["goals"]) {
            TestGoal goal{ParseName<GoalType>(node["typeName"]), static_cast<NElementName>(node["element"].Integer())};
            // The element may be given as a number or by name. The name wins when both are there.
            if (!node["elementName"].Text().empty()) goal.element = ParseName<NElementName>(node["elementName"]);
            goal.elementCount = static_cast<int>(node["elementCount"].Integer());
            data.goals.push_back(goal);
        }
    } catch (const std::invalid_argument& unknown) {
        error = unknown.what();
        return {};
    }
    return data;
}

// The test --------------------------------------------------------------------------------------------------------

bool NUnitTest::DoAction(NEraseFlow& flow, int index) const {
    // An index past the last action counts as refused. Negative ones are not tested for.
    if (index >= actionCount()) return false;
    const auto& [action, from, to] = data.actions[index];
    return action == NUnitTestData::ActionType::Tap ? flow.DoubleTap(from) : flow.Swap(from, to);
}

std::string NUnitTest::FindFailedGoal(const NEraseMap& map, bool isSucceed) const {
    for (const auto& goal : data.goals) {
        if (goal.type == NUnitTestData::GoalType::Success) {
            if (!isSucceed) return "the level was not won";
            // A goal of this type looks at the win alone, so its element and count are ignored.
            continue;
        }
        const auto row = NTableManager::GetM3ElementByID(goal.element);
        // Counts on the layer that the table gives for the element. An element without a row
        // counts as 0, so a goal of 0 holds for it.
        const int count = row ? map.CountElementOfName(goal.element, row->Layer) : 0;
        if (count != goal.elementCount)
            return Format("{0} {1} instead of {2}", count, ToText(goal.element), goal.elementCount);
    }
    return {};
}
