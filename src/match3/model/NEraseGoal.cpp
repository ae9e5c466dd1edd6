#include "match3/model/NEraseGoal.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NTargetHelper.h"
#include "tables/ConfigTables.h"

bool NLevelTargetData::isFinished() const {
    return target != NLvTarget::COIN && target != NLvTarget::GEM && current >= totalNeed;
}

bool NLevelTargetData::isAreaFinished() const {
    if (target == NLvTarget::COLLECTION) return true;  // items travel on with the play
    return target != NLvTarget::COIN && target != NLvTarget::GEM && current >= areaNeed;
}

void NEraseGoal::CollectElement(NElementName name) {
    const NLvTarget target = NTargetHelper::GetTarget(name);
    if (target == NLvTarget::NULL_) return;
    IncreaseTarget(target, 1);
    IncreaseTarget(NTargetHelper::GetExtraTarget(name), 1);
}

void NEraseGoal::SwapElement(NElementName from, NElementName to) {
    if (IsTargetSwap(from, to)) IncreaseTarget(NLvTarget::SPECIAL_SWAP, 1);
}

void NEraseGoal::IncreaseTarget(NLvTarget target, int count) {
    for (auto& record : records) {
        if (record.target != target) continue;
        if (target == NLvTarget::GEM)
            record.current += NTableManager::GetGameConfigByID(1)->GemTargetCollectReward;
        else if (target == NLvTarget::COIN)
            record.current += count;
        else
            record.current = std::min(record.current + count, record.areaNeed);
    }
}

void NEraseGoal::IncreaseTargetNeed(NLvTarget target, int count) {
    for (auto& record : records) {
        if (record.target != target) continue;
        record.areaNeed += count;
        record.totalNeed += count;
    }
}

const NLevelTargetData* NEraseGoal::Find(NLvTarget target) const {
    for (const auto& record : records)
        if (record.target == target) return &record;
    return nullptr;
}

bool NEraseGoal::HasTarget(NLvTarget target) const { return Find(target); }

bool NEraseGoal::IsTargetFinished() const {
    return std::all_of(records.begin(), records.end(), [](const auto& record) { return record.isFinished(); });
}

bool NEraseGoal::IsTargetFinished(NLvTarget target) const {
    const auto* record = Find(target);
    return !record || record->isFinished();
}

bool NEraseGoal::IsTargetAreaFinished() const {
    return std::all_of(records.begin(), records.end(), [](const auto& record) { return record.isAreaFinished(); });
}

bool NEraseGoal::IsTargetAreaFinished(NLvTarget target) const {
    const auto* record = Find(target);
    return !record || record->isAreaFinished();
}

bool NEraseGoal::IsUnFinishedTargetElement(NElementName element) const {
    const auto* record = Find(NTargetHelper::GetTarget(element));
    return record && !record->isFinished();
}

bool NEraseGoal::IsTargetSwap(NElementName from, NElementName to) const {
    if (swapPair.empty()) return false;
    const NLvTarget a = NTargetHelper::GetTarget(from), b = NTargetHelper::GetTarget(to);
    return (a == swapPair[0] && b == swapPair[1]) || (a == swapPair[1] && b == swapPair[0]);
}

int NEraseGoal::GetTargetRemainCount(NLvTarget target) const {
    const auto* record = Find(target);
    return record ? record->totalLeft() : 0;
}

int NEraseGoal::GetTotalTargetNeedNum() const {
    int sum = 0;
    for (const auto& record : records) sum += record.totalNeed;
    return sum;
}

int NEraseGoal::GetTotalTargetRemainCount() const {
    int sum = 0;
    for (const auto& record : records) sum += record.totalLeft();
    return sum;
}

std::string NEraseGoal::GetTargetLeftBiMsg() const {
    std::string text;
    if (IsCoinGoal() || IsGemGoal()) return text;
    for (const auto& record : records) {
        const double percent = record.totalNeed ? record.totalLeft() * 100.0 / record.totalNeed : 0;
        if (!text.empty()) text += ',';
        text += Format("{0}_{1}", ToText(record.target), static_cast<int>(std::clamp(percent, 0.0, 100.0)));
    }
    return text;
}

JsonNode NEraseGoal::Serialize() const {
    JsonNode json = JsonNode::Array();
    for (const auto& record : records) {
        JsonNode target = JsonNode::Object();
        target.Add(ToText(record.target), record.totalLeft());
        json.Add(std::move(target));
    }
    return json;
}

void NEraseGoal::DebugFinshGoal() {
    for (auto& record : records) record.current = record.totalNeed;
    isDebugFinished = true;
}
