/*
 * Answers how groups of elements react to messages and swaps, from two configuration tables read
 * through a cache. Each lookup hands its table to an Actions object, which lays the cells out in
 * an array indexed by enum values and refills it when the rows have moved or the process state was
 * reset. The cells are views and not copies of the text.
 */
#include "match3/model/RuleTables.h"

#include "engine/base/ProcessState.h"
#include "match3/model/NEraseDefine.h"
#include "tables/M3Tables.h"

namespace {

constexpr size_t groupCount = static_cast<size_t>(NElementGroup::COUNT);
constexpr std::array<std::string_view, 3> flagRows{"_notify_other_level", "_notify_neighbor", "_notify_msg_passed"};

// Every message and many swaps ask these tables, so their cells are looked up by text once.
template <size_t columns>
struct Actions {
    const void* source = nullptr;  // the rows that it was made from
    std::array<std::array<std::string_view, columns>, groupCount + flagRows.size()> cells;

    // `fill(row, cell)` gets the row of each group and flag, and its cells here.
    template <class Table, class Fill>
    const auto& Of(const Table& table, Fill fill) {
        const void* rows = table.entries().data();
        // The address of the rows is the key of the cache: while it stays the same, the cells are
        // taken as they are.
        if (rows == source) return cells;
        source = rows;
        // A reset forgets the key, so the next call fills the cells again even when the rows lie
        // at the same address.
        ProcessState::OnReset([this] { source = nullptr; });
        // Cleared first, so a group without a row has empty cells: a message passes by, a swap
        // gets the default action.
        cells = {};
        for (size_t i = 0; i < cells.size(); ++i) {
            // Groups come first, then the flags in the order of MsgFlag: index groupCount + 1 is
            // the row "_notify_neighbor".
            const auto key =
                i < groupCount ? NEraseDefine::GetGroupString(static_cast<NElementGroup>(i)) : flagRows[i - groupCount];
            if (const auto row = table.GetEntryByID(key)) fill(*row, cells[i]);
        }
        return cells;
    }
};

}  // namespace

static std::string_view MsgCell(size_t row, MsgName msg) {
    static Actions<static_cast<size_t>(MsgName::SWAP)> actions;
    // The array has exactly SWAP columns, so SWAP itself would index past its end. Below, message
    // n takes column n of the table and column 0 stays empty.
    if (msg == MsgName::DEFAULT || msg == MsgName::SWAP) return {};
    const auto& cells = actions.Of(NTableManager::GetM3Msg(), [](const auto& row, auto& actionsOfRow) {
        for (size_t column = 1; column < actionsOfRow.size(); ++column)
            actionsOfRow[column] = row.strCol[static_cast<int>(column)];
    });
    return cells[row][static_cast<size_t>(msg)];
}

std::string_view RuleTables::MsgAction(NElementGroup group, MsgName msg) {
    return MsgCell(static_cast<size_t>(group), msg);
}

bool RuleTables::HasFlag(MsgName msg, MsgFlag flag) {
    return MsgCell(groupCount + static_cast<size_t>(flag), msg) == "true";
}

// PASS comes only from an empty cell. Once there is an action, both "ignore" and a refusal by the
// element itself stop the message.
NEraseMsgHandleType RuleTables::MsgHandleType(const NEraseElement& element, MsgName msg, int color) {
    const auto action = MsgAction(element.group(), msg);
    if (action.empty()) return NEraseMsgHandleType::PASS;
    const bool isAccepted = action != "ignore" && element.CanHandleMsgExt(msg, color);
    return isAccepted ? NEraseMsgHandleType::DEAL : NEraseMsgHandleType::IGNORE;
}

std::string_view RuleTables::SwapAction(NElementGroup from, NElementGroup to) {
    static Actions<groupCount> actions;
    const auto& table = NTableManager::GetM3Swap();
    // Columns are found by the name of the group, so their order in this table is free, unlike in
    // the message table.
    const auto& cells = actions.Of(table, [&table](const auto& row, auto& actionsOfGroup) {
        for (size_t group = 0; group < groupCount; ++group)
            actionsOfGroup[group] = row.strCol[table.ColumnOf(ToText(static_cast<NElementGroup>(group)))];
    });
    const auto action = cells[static_cast<size_t>(from)][static_cast<size_t>(to)];
    return action.empty() ? DEFAULT_ACTION : action;
}
