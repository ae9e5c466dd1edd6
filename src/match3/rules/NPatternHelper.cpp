#include "match3/rules/NPatternHelper.h"

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"

NPatternHelper::Counters NPatternHelper::counters;

uint32_t NPatternHelper::GetNextRocketDelay(uint32_t) { return NEraseConfig::segConfig().Square_Plane_Seg; }

NEraseMsg NPatternHelper::CreateEraseMsg(MsgName msg, Cells cells, uint32_t segDelay, uint32_t segCount) {
    return {.msg = msg, .elements = cells, .segDelay = segDelay, .segCount = segCount};
}

NEraseMsg NPatternHelper::CreateEraseMsg(ErasePlay& play, MsgName msg, NCoordinate co, uint32_t segDelay,
                                         uint32_t segCount) {
    return CreateEraseMsg(msg, play.Keep(&co, 1), segDelay, segCount);
}

Messages NPatternHelper::PatternMsgs(const NEraseMap& map, std::span<const NErasePattern> patterns) {
    PlayList<NEraseMsg> msgs(map.play, patterns.size());
    for (const auto& pattern : patterns) {
        auto msg = CreateEraseMsg(NEraseDefine::MsgFromPattern(pattern.name), pattern.elements, 0,
                                  NEraseConfig::segConfig().Combie_Special_Seg);
        msg.name = pattern.name;
        msg.center = pattern.center;
        msg.group_id = GetUniqueId();
        msgs.push_back(msg);
    }
    return msgs;
}

bool NPatternHelper::HasJamsInElements(std::initializer_list<const NEraseElement*>) { return false; }

static NEraseMsg On(const NEraseMap& map, MsgName msg, NCoordinate co, uint32_t delay = 0) {
    auto made = NPatternHelper::CreateEraseMsg(map.play, msg, co, delay);
    made.center = co;
    return made;
}

NEraseMsg NPatternHelper::SwapPattern(const NEraseMap& map, const NEraseElement& from, const NEraseElement& to) {
    auto msg = On(map, MsgName::SWAP, (NEraseDefine::IsSpecialElement(from.group()) ? from : to).coordinate);
    msg.group_id = msg.origin_group_id = GetUniqueId();
    return msg;
}
NEraseMsg NPatternHelper::DoubleTapPattern(const NEraseMap& map, NCoordinate co) {
    auto msg = On(map, MsgName::DOUBLE_TAP, co);
    msg.group_id = msg.origin_group_id = GetUniqueId();
    return msg;
}
NEraseMsg NPatternHelper::SpadeTapPattern(const NEraseMap& map, NCoordinate co, uint32_t delay) {
    return On(map, MsgName::SPADE_TAP, co, delay);
}
NEraseMsg NPatternHelper::BoomSetTapPattern(const NEraseMap& map, NCoordinate co) {
    return On(map, MsgName::BOOMSET_TAP, co);
}
NEraseMsg NPatternHelper::SpadeItemNormalPattern(const NEraseMap& map, NCoordinate co, uint32_t delay) {
    return CreateEraseMsg(map.play, MsgName::SPADE_ITEM_NORMAL, co, delay);
}
NEraseMsg NPatternHelper::BonusTime(const NEraseMap& map, NCoordinate co) {
    return CreateEraseMsg(map.play, MsgName::BONUS_TIME, co);
}
NEraseMsg NPatternHelper::CreateJamPattern(Cells cells, NCoordinate center, uint32_t delay) {
    auto msg = CreateEraseMsg(MsgName::CREATE_JAM, cells, delay);
    msg.center = center;
    return msg;
}
NEraseMsg NPatternHelper::CreateJamPattern(const NEraseMap& map, NCoordinate co, uint32_t delay) {
    return On(map, MsgName::CREATE_JAM, co, delay);
}
NEraseMsg NPatternHelper::NeighborPattern(Cells cells, uint32_t groupId, uint32_t originId, int color) {
    auto msg = CreateEraseMsg(MsgName::NEIGHBOR_NOTIFY, cells);
    msg.group_id = groupId;
    msg.origin_group_id = originId;
    msg.color = color;
    return msg;
}
NEraseMsg NPatternHelper::SameLevelPattern(const NEraseMap& map, NCoordinate co, uint32_t groupId, uint32_t originId) {
    auto msg = On(map, MsgName::OTHER_LEVEL_NOTIFY, co);
    msg.group_id = groupId;
    msg.origin_group_id = originId;
    return msg;
}
Messages NPatternHelper::PassNeighborMsg(const NEraseMap&, NCoordinate, uint32_t, uint32_t, uint32_t) { return {}; }
NEraseMsg NPatternHelper::EnergyBomb(const NEraseMap&, const NEraseElement&, bool& found) {
    found = false;
    return {};
}
