#include "match3/model/RuleTables.h"

#include "engine/base/ProcessState.h"
#include "match3/model/NEraseDefine.h"
#include "tables/M3Tables.h"

namespace {

constexpr size_t groupCount = static_cast<size_t>(NElementGroup::COUNT);

// Every message and many swaps ask these tables, so their cells are looked up by text once.
template <size_t columns>
struct Actions {
    const void* source = nullptr;  // the rows that it was made from
    std::array<std::array<std::string_view, columns>, groupCount> cells;

    // `fill(row, cell)` gets each group's row and its cells here.
    template <class Table, class Fill>
    const auto& Of(const Table& table, Fill fill) {
        const void* rows = table.entries().data();
        if (rows == source) return cells;
        source = rows;
        ProcessState::OnReset([this] { source = nullptr; });
        cells = {};
        for (size_t group = 0; group < groupCount; ++group)
            if (const auto row = table.GetEntryByID(NEraseDefine::GetGroupString(static_cast<NElementGroup>(group))))
                fill(*row, cells[group]);
        return cells;
    }
};

}  // namespace

std::string_view RuleTables::MsgAction(NElementGroup group, MsgName msg) {
    static Actions<static_cast<size_t>(MsgName::SWAP)> actions;
    if (msg == MsgName::DEFAULT || msg == MsgName::SWAP) return {};
    const auto& cells = actions.Of(NTableManager::GetM3Msg(), [](const auto& row, auto& actionsOfGroup) {
        for (size_t column = 1; column < actionsOfGroup.size(); ++column)
            actionsOfGroup[column] = row.strCol[static_cast<int>(column)];
    });
    return cells[static_cast<size_t>(group)][static_cast<size_t>(msg)];
}

NEraseMsgHandleType RuleTables::MsgHandleType(const NEraseElement& element, MsgName msg, int color) {
    const auto action = MsgAction(element.group(), msg);
    if (action.empty()) return NEraseMsgHandleType::PASS;
    const bool isAccepted = action != "ignore" && element.CanHandleMsgExt(msg, color);
    return isAccepted ? NEraseMsgHandleType::DEAL : NEraseMsgHandleType::IGNORE;
}

std::string_view RuleTables::SwapAction(NElementGroup from, NElementGroup to) {
    static Actions<groupCount> actions;
    const auto& table = NTableManager::GetM3Swap();
    const auto& cells = actions.Of(table, [&table](const auto& row, auto& actionsOfGroup) {
        for (size_t group = 0; group < groupCount; ++group)
            actionsOfGroup[group] = row.strCol[table.ColumnOf(ToText(static_cast<NElementGroup>(group)))];
    });
    const auto action = cells[static_cast<size_t>(from)][static_cast<size_t>(to)];
    return action.empty() ? DEFAULT_ACTION : action;
}
