/*
 * Collects what happens on a page and passes part of it on through Outside. A special set off is
 * routed by its group to one of four setters, and all four share one helper that stores the new
 * total and reports the difference. Combinations and erased normal pieces are recorded here first
 * and then reported one by one.
 */
#include "match3/model/NEraseStatistics.h"

#include "engine/base/Log.h"
#include "match3/Outside.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseElement.h"

// Setters take a total, but the report carries the change: going from 3 to 5 reports 2, and a
// lower total reports a negative number.
static void SetUsed(int& used, int count, const char* booster) {
    const int change = count - used;
    used = count;
    Outside::Instance().TriggerBoosterUse(booster, change);
}

void NEraseStatistics::SetUseBombInM3(int count) { SetUsed(used.bomb, count, "bomb"); }
void NEraseStatistics::SetUseLineInM3(int count) { SetUsed(used.line, count, "line_erase"); }
void NEraseStatistics::SetUseSquareInM3(int count) { SetUsed(used.square, count, "square_erase"); }
void NEraseStatistics::SetUseColorInM3(int count) { SetUsed(used.color, count, "color_erase"); }

void NEraseStatistics::AddJuiceElementNum(NElementName name, int delta) {
    const int count = JuiceElementNum[name] += delta;
    if (Log::isWriting) LogInfo("Juice element {0}: {1}", ToText(name), count);
}

void NEraseStatistics::RecordUseBoosterInM3ForBattlepass(NElementGroup group) {
    switch (group) {
        case NElementGroup::LINE_H:
        case NElementGroup::LINE_V:
            return SetUseLineInM3(used.line + 1);
        case NElementGroup::BOMB:
            return SetUseBombInM3(used.bomb + 1);
        case NElementGroup::COLOR_ERASE:
            return SetUseColorInM3(used.color + 1);
        case NElementGroup::SQUARE_ERASE:
            return SetUseSquareInM3(used.square + 1);
        default:
            return;
    }
}

void NEraseStatistics::RecordComposeBoosterForBattlepass(NElementGroup a, NElementGroup b) {
    boosterComList.emplace_back(a, b);
    Outside::Instance().TriggerBoosterCombo(a, b);
}

void NEraseStatistics::RecordEraseEleForBattlepass(const NEraseElement& element) {
    // Other groups are neither counted nor reported.
    if (element.group() != NElementGroup::NORMAL) return;
    std::string color;
    // The distance from NORMAL_A is the index into colorDesc, so the normal names and that table
    // must keep the same order.
    if (NEraseDefine::IsNormalElement(element.name()))
        color = NEraseDefine::colorDesc[static_cast<int>(element.name()) - static_cast<int>(NElementName::NORMAL_A)];
    ++eraseNomralDic[color];
    Outside::Instance().TriggerEraseM3Ele(color, 1);
}
