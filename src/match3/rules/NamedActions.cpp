/*
 * Handlers that answer a message arriving at one element, plus the blast of a paw. A handler reads
 * the element, the message and the board, and collects on the response what shall follow:
 * erasures, new or changed elements, blocked cells, animations, scores and further messages. Those
 * further messages are built by the helpers of NPatternHelper, so a blast or a chain spreads as
 * new messages instead of direct calls. Where a handler makes something in the middle of a blast,
 * the callback of the new element runs PassOver, which lets it ignore the groups named by the
 * message.
 */
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/ObstacleMessages.h"
#include "match3/rules/SpawnPickers.h"
#include "tables/ConfigTables.h"

using namespace NPatternHelper;
using enum NElementName;

static const NSegmentConfig& Ticks() { return NEraseConfig::segConfig(); }

// Messages that are still on their way and must not hit what this one makes.
static void PassOver(NEraseElement& made, uint32_t begin, uint32_t end) {
    // Both ends belong to the range: 7 to 9 marks the groups 7, 8 and 9 as handled. A begin of 0
    // means that there is nothing to ignore, and the loop does not start.
    for (uint32_t groupId = begin; groupId && groupId <= end; ++groupId) made.HandleMsg(groupId);
}

// A match becomes a special ----------------------------------------------------------------------------------------

// The place of a piece in the order in which they gather.
static int GatherIndex(const NEraseElement& e, const NEraseMsg& msg, const NEraseMap& map) {
    // The cells of the message must include that of the piece and must not be empty, since their
    // number divides the sum of the rows. The order is that of the message if the average row lies
    // beyond the middle of the board or the first two cells differ in x; otherwise it is reversed.
    // For a column of four in rows 1 to 4 on a board 9 high, the average is 10 / 4 = 2, and 9 < 4
    // fails, so index 0 becomes 3.
    const auto& cells = msg.elements;
    const int index = static_cast<int>(std::ranges::find(cells, e.coordinate) - cells.begin());
    const int count = static_cast<int>(cells.size());
    int row = 0;
    for (NCoordinate co : cells) row += co.y;
    row /= count;
    const bool isForward = map.height() < 2 * row || (count > 1 && cells[0].x != cells[1].x);
    return isForward ? index : count - 1 - index;
}

static std::string_view GenScore(NElementName special) {
    // Both directions of a line share one score, so they need no case of their own.
    switch (special) {
        case BOMB:
            return "genBomb";
        case COLOR_ERASE:
            return "genMagic";
        case SQUARE_ERASE:
            return "genSquare";
        default:
            return "genStripe";
    }
}

// Called for one piece of the match at a time. The piece at the centre of the message turns into
// the special, the others only gather there.
static void GenByPattern(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response,
                         NElementName special) {
    const int index = GatherIndex(e, msg, flow.eraseMap());
    // MatchingState starts at -1, which makes Manual 0; so this holds for matches that the player
    // has not made by hand.
    const bool hasFallen = e.GetCommonValue(NEraseElement::MATCHING_STATE) != 0;
    const uint32_t block = hasFallen ? Ticks().Combie_Special_Block_Seg_When_Drop : Ticks().Combie_Special_Block_Seg;
    auto& anims = flow.prefinedAnim();
    // The return keeps the special, its count and its score to the piece at the centre, so that a
    // match yields them once.
    if (e.coordinate != msg.center) {
        response.Erase(e).Animate(anims.CombieToSpecial(e, msg.center, index)).BlockCell(e.coordinate, block);
        return;
    }
    // A paw in the centre also sets off its own blast around the cell in which the special is
    // about to appear. Its group id is kept for the callback below; elsewhere it stays 0.
    const uint32_t pawBlast = e.group() == NElementGroup::PAW
                                  ? NMsgUtil::DoPawErase(e, flow, response, msg.origin_group_id, true, msg.hasJam)
                                  : 0;
    response.Erase(e)
        .Animate(anims.CombieErase(e, index))
        .Gen(e.coordinate, special,
             {.anims = &NPredefinedAnim::CombieTurn,
              .callback =
                  [begin = msg.ignore_begin, end = msg.ignore_end, pawBlast](NEraseElement& made) {
                      // Without these marks the special could be set off at once by the blast that
                      // took the match, or by the paw whose place it takes. The ids are captured
                      // by value, so the callback does not need the message any more.
                      PassOver(made, begin, end);
                      made.HandleMsg(pawBlast);
                  }})
        .GenSpecial(special)
        .BlockCell(e.coordinate, block)
        .AddScore(GenScore(special));
}

void NMsgUtil::GenBomb(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenByPattern(e, msg, flow, response, BOMB);
}
void NMsgUtil::GenLineH(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenByPattern(e, msg, flow, response, LINE_H);
}
void NMsgUtil::GenLineV(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenByPattern(e, msg, flow, response, LINE_V);
}
void NMsgUtil::GenColorErase(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenByPattern(e, msg, flow, response, COLOR_ERASE);
}
void NMsgUtil::GenSquareErase(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenByPattern(e, msg, flow, response, SQUARE_ERASE);
}

// Erases the paw, sends its blast over the cells around it and returns the group id of that blast,
// so that the caller can shield what it makes there. With isCombine the blast and the picture wait
// until the pieces have gathered.
uint32_t NMsgUtil::DoPawErase(NEraseElement& e, NEraseFlow& flow, NEraseMsgResponse& response, uint32_t originId,
                              bool isCombine, bool hasJam) {
    const auto& ticks = Ticks();
    const uint32_t delay = isCombine ? ticks.PAW_COMBINE_DELAY : 0;
    const uint32_t gathering = isCombine ? ticks.Combie_Special_Seg : 0;
    auto& anims = flow.prefinedAnim();
    // ErasePaw takes this delay for its jam and adds JAM_GEN_PRE_SEG for the hits, so the hits
    // land at PAW_DELAY + delay + JAM_GEN_PRE_SEG.
    response.Erase(e)
        .Pattern(ErasePaw(flow.eraseMap(), e.coordinate, ticks.PAW_DELAY + delay, originId, hasJam))
        .Animate(anims.PawErase(e, delay));
    // Counts of ticks are added first and then turned into seconds, the unit that the shake takes.
    anims.MapShake(e.coordinate, 1, 1, Seconds(gathering + ticks.Common_Element_Erase_Seg));
    // Stands for the id that ErasePaw has drawn for its group. Do not draw another id between that
    // call and this line, or the caller will shield its special from the wrong group.
    return GetCurrentId();
}

// A piece becomes a special ----------------------------------------------------------------------------------------

void NMsgUtil::GenBombWithoutScore(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    response.Modify(e, BOMB, {.anims = &NPredefinedAnim::ModifyBooster});
}

void NMsgUtil::TurnSpecial(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    const auto config = NTableManager::GetGameConfigByID(1);
    // The weights and the names in the next line are matched by position; a change to one list
    // needs the same change in the other.
    const std::array weights{config->M3ResStepLineH, config->M3ResStepLineV, config->M3ResStepBomb};
    const auto special = NEraseRandom::RandomElementByWeight(std::array{LINE_H, LINE_V, BOMB}, weights);
    response.Modify(e, special, {.anims = &NPredefinedAnim::BonusModeTurnSpecial}).AddScore("bonus_time");
}

// The mark is set in the callback because it belongs to the new element, not to the piece that is
// replaced.
static void MagicTurn(NEraseElement& e, NElementName special, NEraseMsgResponse& response) {
    response.Modify(e, special, {.anims = &NPredefinedAnim::MagicTurnElement, .callback = [](NEraseElement& made) {
                                     made.isMagicTurn = true;
                                 }});
}
void NMsgUtil::MagicTurnLineErase(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    // Zero gives the vertical line, anything else the horizontal one.
    MagicTurn(e, NEraseRandom::Range(0, 2) ? LINE_H : LINE_V, response);
}
void NMsgUtil::MagicTurnBombErase(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    MagicTurn(e, BOMB, response);
}
void NMsgUtil::MagicTurnSquareErase(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    MagicTurn(e, SQUARE_ERASE, response);
}

// A plane lands with a blast. The blast itself takes what stands there. --------------------------------------------

static void SquareLine(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response,
                       bool isHorizontal) {
    // The line gets a group id of its own but keeps the origin of the message, so its hits can
    // still be traced to the blast that began it.
    const LineOptions options{.hasJam = msg.hasJam,
                              .groupId = GetUniqueId(),
                              .originId = msg.origin_group_id,
                              .delay = Ticks().LINE_ERASE_WAIT_SEG};
    // The choice of direction here and that of the animation below must agree. The animation also
    // takes its two ends from this result, so the picture covers the stretch that the messages
    // were made for.
    const auto line = (isHorizontal ? EraseH : EraseV)(flow.eraseMap(), e.coordinate, options);
    response.BlockCell(e.coordinate, Ticks().GET_LINE_ERASE_MIN_BLOCK_SEG(&e))
        .Pattern(line.msgs)
        .Animate((flow.prefinedAnim().*(isHorizontal ? &NPredefinedAnim::LineHErase : &NPredefinedAnim::LineVErase))(
            e, line.begin, line.end, false, NEraseDefine::fx_dj_daodan_boom, NEraseDefine::fx_dj_daodan))
        .AddScore("eraseStripe");
}
void NMsgUtil::SquareLineH(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    SquareLine(e, msg, flow, response, true);
}
void NMsgUtil::SquareLineV(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    SquareLine(e, msg, flow, response, false);
}
void NMsgUtil::SquareBomb(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto& map = flow.eraseMap();
    // Picked once and used for both the picture and the hits, so that the two cannot differ.
    const auto cells = NMapPickeUtil::Bomb(map, e.coordinate, false, flow.extraMapData().isNewBomb);
    response.BlockCell(e.coordinate, Ticks().BOMB_ERASE_MIN_BLOCK_SEG)
        .Animate(flow.prefinedAnim().BombErase(e, cells))
        .Pattern(EraseBomb(map, e.coordinate, cells, msg.hasJam, msg.origin_group_id))
        .AddScore("eraseBomb");
}

// Something spreads on the ground ----------------------------------------------------------------------------------

static bool HasGround(const NEraseElement& e, const NEraseFlow& flow) {
    // Whatever lies in the SAND layer counts, not just sand. The handlers below ask again when the
    // message arrives, because the cell may have got ground since the sender picked it.
    return flow.eraseMap().GetElement(e.coordinate, NElementLayer::SAND);
}

void NMsgUtil::GenJam(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // A cell without an object may take jam; only a button chain in the object layer keeps it off.
    const auto* object = flow.eraseMap().GetElement(e.coordinate, NElementLayer::OBJECT);
    if (HasGround(e, flow) || (object && object->group() == NElementGroup::BUTTON_CHAIN)) return;
    response.Gen(e.coordinate, JAM, {.anims = &NPredefinedAnim::GenJam});
}

static void GenGround(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response,
                      NElementName ground, NPredefinedAnim::Gen anims) {
    // Without this check two messages for the same cell would put a second element into a layer
    // that is already taken.
    if (HasGround(e, flow)) return;
    response.Gen(e.coordinate, ground,
                 {.anims = anims, .callback = [begin = msg.ignore_begin, end = msg.ignore_end](NEraseElement& made) {
                      PassOver(made, begin, end);
                  }});
}
void NMsgUtil::GenSpreadSand(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenGround(e, msg, flow, response, SPREAD_SAND, &NPredefinedAnim::GenSpreadSand);
}
void NMsgUtil::GenFlowerGround(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    GenGround(e, msg, flow, response, FLOWER_GROUND, &NPredefinedAnim::GenFlowerGround);
}

void NMsgUtil::BushEraseGenSand(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    // The check is made when the message arrives, although the sand itself appears only after
    // BUSH_GEN_DELAY.
    if (HasGround(e, flow)) return;
    response.Gen(e.coordinate, SAND_L2,
                 {.delay = Ticks().BUSH_GEN_DELAY,
                  .callback = [begin = msg.ignore_begin, end = msg.ignore_end, flow = &flow,
                               response = &response](NEraseElement& made) {
                      // The animation needs the new sand, so it can be added only here. The
                      // callback keeps pointers to the flow and the response; both must still
                      // exist when it runs.
                      PassOver(made, begin, end);
                      response->Animate(flow->prefinedAnim().SandGenAnima(made, 0));
                  }});
}

// Obstacles --------------------------------------------------------------------------------------------------------

void NMsgUtil::fishcanNeighbor(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Only a can at FISHCAN1 reacts to a neighbour; at other levels the message has no effect
    // here.
    if (e.name() == FISHCAN1) response.Erase(e).Animate(flow.prefinedAnim().EraseWithCfg(e, 0));
}

void NMsgUtil::Button_Chain_Trigger(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto* button = dynamic_cast<NEraseButtonChainElement*>(&e);
    if (!button) return;
    // One message for each linked button around this one, so the trigger travels through the chain
    // from button to button.
    const auto next = TriggerButtonChain(flow.eraseMap(), *button, 0);
    auto& anims = flow.prefinedAnim();
    response.Erase(e)
        .Animate(anims.ButtonChainTriggerAni(e, 0))
        .Animate(anims.ButtonChainTriggerFlyTarget(e, 0.5f))
        .BlockCell(e.coordinate, Ticks().Button_Chain_Animation_Waite_Seg)
        .Pattern(next);
}

// Takes one level off a strong head, or removes the head together with its ropes. Cells shared
// with a rope that remains keep their piece.
void NMsgUtil::RopeHeadWithoutColor(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* head = dynamic_cast<NEraseRopeElement*>(&e);
    if (!head || !head->ropeList) return;
    if (e.name() == ROPE_HEAD2) {
        // The new head starts without ropes, so it takes over the data of the old one. The old
        // head is reached through a pointer and must still exist when the callback runs.
        LevelDown(e, response, {.anims = &NPredefinedAnim::ModifyRopeHead, .callback = [head](NEraseElement& made) {
                                    static_cast<NEraseRopeElement&>(made).Init(*head);
                                }});
        return;
    }
    const auto gone = head->GetRopeWithHead();
    // Ropes are compared by address, not by content. The list must therefore stay as it is until
    // the last line of this method.
    const auto isGone = [&gone](const NEraseMapData::RopeData& rope) { return Contains(gone, &rope); };
    auto& anims = flow.prefinedAnim();
    for (const auto& piece : NMapPickeUtil::GetEraseRope(flow.eraseMap(), gone)) {
        // Where a lost rope crosses one that remains, the piece still belongs to the other and
        // must not be erased.
        const bool isHeldByOther = std::ranges::any_of(*head->ropeList, [&](const auto& rope) {
            return !isGone(rope) && Contains(rope.ropeCells, piece.e->coordinate);
        });
        const bool isErased = piece.isHead || (!isHeldByOther && piece.animationType == 0);
        // The animation runs along the rope: the piece with index 3 starts after three times the
        // delay of one cell. The erasure itself is not delayed.
        const float delay = Ticks().Rope_Delay_One_Cell * static_cast<float>(piece.ropeCellIndex);
        if (isErased) response.Erase(*piece.e).BlockCell(piece.e->coordinate, Ticks().Common_Element_Erase_Seg);
        response.Animate(anims.RopeErase(*piece.e, piece.ropeIndex, isErased, delay));
    }
    // A forecast must leave the board as it was, so only a real play shortens the list. This has
    // to come last: once entries move up, the addresses in `gone` no longer name the lost ropes.
    if (!flow.IsForecasting) std::erase_if(*head->ropeList, isGone);
}
