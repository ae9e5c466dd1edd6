/*
 * Keeps the state of one piece on the board: its kind, the cells it covers, and a memory of the
 * hits it has taken. SetKind is the one place where name, table row and match key change together,
 * for a new element and for a replaced one. Hits are filtered in two ways, by message group in
 * HandleMsg and by origin with a cooldown in HandleOriginMultiEraseCD; both work on the buffer
 * behind messages, which another element may share.
 */
#include "match3/model/NEraseElement.h"

#include <algorithm>

#include "match3/model/NEraseCell.h"
#include "match3/model/NEraseDefine.h"

static int lastId = 0;

NEraseElement::NEraseElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape)
    : id(++lastId),
      shape(shape),
      param(param),
      dropInfo(play),
      play(play),
      ownMessages{{}, std::pmr::vector<OriginHit>(play.Memory())} {
    // Must come before the level is read, as it sets data.
    SetKind(name);
    commonInValues[LEVEL] = data->Level;
}

void NEraseElement::SetKind(NElementName name) {
    elementName = name;
    data = &*NTableManager::GetM3ElementByID(name);
    play.groups.set(static_cast<size_t>(group()));
    // Packs group and colour into one number, so that equal keys mean the same group and colour.
    // Group 5 with colour 3 gives 0x00050003. The cast to 16 bits keeps a negative colour from
    // overwriting the group, and 0 marks an element that can't match.
    matched = canMatch() ? static_cast<uint32_t>(group()) << 16 | static_cast<uint16_t>(color()) : 0;
}

std::string_view NEraseElement::GetGroupString() const { return NEraseDefine::GetGroupString(group()); }

void NEraseElement::SetCoordinate(NCoordinate co) {
    coordinate = co;
    const size_t count = static_cast<size_t>(std::max(width(), 1)) * std::max(height(), 1);
    // Memory is requested from play only when the number of cells changes; a plain move writes
    // into the same block. A size below 1 is treated as 1, so there is at least one cell.
    if (coordinates.size() != count)
        coordinates = {static_cast<NCoordinate*>(play.Allocate(count * sizeof(NCoordinate), alignof(NCoordinate))),
                       count};
    auto* next = coordinates.data();
    for (int x = 0; x < std::max(width(), 1); ++x)
        for (int y = 0; y < std::max(height(), 1); ++y) *next++ = {co.x + x, co.y + y};
}

bool NEraseElement::IsNoRocketTargetMatching() const {
    return commonInValues[MATCHING] != 0 && !(currentCell && currentCell->IsRocketTarget());
}

void NEraseElement::ReplaceElement(NElementName newName) {
    // The same name keeps its view. A new one drops it, but LEVEL in commonInValues stays as it
    // was, since only the constructor takes it from the table.
    if (newName == elementName) return;
    SetKind(newName);
    view = nullptr;
}

// Messages --------------------------------------------------------------------------------------------------------

bool NEraseElement::HandleMsg(uint32_t groupId) {
    if (!groupId) return true;
    auto& groups = messages->groups;
    // Slots fill from the front and 0 marks a free one, so the first 0 ends the search. When full,
    // the oldest id is shifted out: 7, 8, 9 becomes 8, 9, 10, and 7 would be accepted again.
    for (uint32_t& known : groups) {
        if (known == groupId) return false;
        if (known) continue;
        known = groupId;
        return true;
    }
    std::shift_left(groups.begin(), groups.end(), 1);
    groups.back() = groupId;
    return true;
}

// Takes over the pointer, not the contents: from here on both elements read and write one buffer.
void NEraseElement::CopyMsgBuffer(NEraseElement& old) { messages = old.messages; }

void NEraseElement::ClearMsgGropBuffer() { messages->groups.fill(0); }

// The origins are not part of the copy, so PutBackMemory leaves running cooldowns alone.
NEraseElement::Memory NEraseElement::CopyMemory() const {
    Memory kept;
    kept.commonInValues = commonInValues;
    kept.groups = messages->groups;
    kept.RocketCount = RocketCount;
    return kept;
}

void NEraseElement::PutBackMemory(const Memory& kept) {
    commonInValues = kept.commonInValues;
    messages->groups = kept.groups;
    RocketCount = kept.RocketCount;
}

bool NEraseElement::IsCoolingDown(uint32_t originId, uint32_t tick, uint32_t coolDown) const {
    if (!originId) return false;
    const auto& origins = messages->origins;
    // The limit is inclusive: with a cooldown of 10, a hit at tick 100 still blocks at 110 and no
    // longer at 111.
    return std::any_of(origins.begin(), origins.end(),
                       [&](const OriginHit& hit) { return hit.originId == originId && tick - hit.tick <= coolDown; });
}

bool NEraseElement::HandleOriginMultiEraseCD(uint32_t originId, uint32_t tick, uint32_t coolDown) {
    if (!originId) return true;
    // A refused hit leaves the stored tick alone, so repeated hits don't prolong the cooldown. An
    // accepted one replaces the old entry, which keeps one per origin.
    if (IsCoolingDown(originId, tick, coolDown)) return false;
    auto& origins = messages->origins;
    std::erase_if(origins, [originId](const OriginHit& hit) { return hit.originId == originId; });
    origins.push_back({originId, tick});
    return true;
}

void NEraseElement::ClearOriginMsg(uint32_t tick, uint32_t coolDown) {
    // Exact opposite of the test in IsCoolingDown, so no entry that still blocks is removed.
    std::erase_if(messages->origins, [&](const OriginHit& hit) { return tick - hit.tick > coolDown; });
}

// Pieces that carry something -------------------------------------------------------------------------------------

bool NEraseElement::IsFestivalCurrency() const {
    return NEraseDefine::IsNormalElement(elementName) && param == NEraseDefine::festivalCurrencyPara;
}

bool NEraseElement::IsBakeCakeFork() const {
    return NEraseDefine::IsNormalElement(elementName) && param == NEraseDefine::bakeCakeForkElePara;
}
