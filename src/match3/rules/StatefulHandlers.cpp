/*
 * Applies a hit to the obstacles that keep state between hits: an erase message comes in, and the
 * handler either wears the obstacle down or removes it and puts the outcome in the response. The
 * same handlers also serve forecasts, where the obstacle's own counters must stay as they are, so
 * a hit that would lower one is noted through ERASE_COUNT instead. Obstacles that go off build
 * their blasts first, announce them with PreErase or PreEraseOnce, and only then add them to the
 * response as patterns. Animations are usually made from the state after the change, so the order
 * of change and animation matters.
 */
#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"

// A level file may place kinds that only share the group of an obstacle. They have no state, and nothing moves them.

using namespace NPatternHelper;
using enum NElementName;

static const NSegmentConfig& Ticks() { return NEraseConfig::segConfig(); }

// An obstacle may cover several cells, and each of them has to be held, not just e.coordinate.
static void BlockCells(const NEraseElement& e, uint32_t count, NEraseMsgResponse& response) {
    for (NCoordinate co : e.GetCoordinates()) response.BlockCell(co, count);
}

// Counters --------------------------------------------------------------------------------------------------------

void NMsgUtil::Dish(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* dish = dynamic_cast<NEraseDishElement*>(&e);
    if (!dish) return;
    // The hit that finds one dish left, or none, erases the whole element; with more left, a
    // forecast only notes the hit. From 3, real hits give 2, then 1, then the erase.
    if (dish->dishCount <= 1)
        response.Erase(e);
    else if (flow.IsForecasting)
        AddElement_ERASE_COUNT(e);
    // The count falls before the animation is asked for, so in real play DishErase sees the dishes
    // that are left, but in a forecast the number before the hit.
    if (!flow.IsForecasting) --dish->dishCount;
    response.Target(PLANT).Animate(flow.prefinedAnim().DishErase(*dish, 0));
}

void NMsgUtil::StrongBox(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* box = dynamic_cast<NEraseStrongBoxElement*>(&e);
    if (!box) return;
    auto& anims = flow.prefinedAnim();
    // Kept from before the hit, because EraseOneLayer changes the box and the animation below
    // needs the old number.
    const int layers = box->layerCount;
    if (layers <= 1) {
        response.Erase(e).Animate(anims.EraseWithCfg(e, 0));
        return;
    }
    if (flow.IsForecasting)
        AddElement_ERASE_COUNT(e);
    else
        box->EraseOneLayer();
    anims.StrongBoxEraseOneLayer(*box, layers);
}

// Takes one colour off the cake: the last digit that stands for it, or for any colour when it is 0.
static int WithoutColor(int colors, int& color) {
    // The colours are the decimal digits of one number, read from the right. With colors 312 and
    // color 1, the digit 2 is passed over, 1 is found at place 10, and 302 comes back; the 0 it
    // leaves is skipped next time. With color 0 the 2 goes, color becomes 2 and 310 comes back. A
    // colour that isn't there leaves the number unchanged. The place is 64 bits wide so that
    // multiplying by ten can't overflow for a large int.
    for (int64_t place = 1; place <= colors; place *= 10) {
        const int digit = static_cast<int>(colors / place % 10);
        if (!digit || (color >= 1 && digit != color)) continue;
        color = digit;
        return static_cast<int>(colors - digit * place);
    }
    return colors;
}

void NMsgUtil::RainBowCake(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    if (e.name() != RAINBOW_CAKE) return;
    // A copy, because WithoutColor writes the digit it took back into it when the message names no
    // colour, and the animation needs the actual one.
    int color = msg.color;
    const int left = WithoutColor(e.GetCommonValue(NEraseElement::COLOR), color);
    // Nothing is left only when the last nonzero digit has gone, for then the number itself is 0.
    if (left < 1)
        response.Erase(e);
    else if (flow.IsForecasting)
        AddElement_ERASE_COUNT(e);
    if (!flow.IsForecasting) e.SetCommonValue(NEraseElement::COLOR, left);
    response.Target(TOWEL).Animate(flow.prefinedAnim().RainBowErase(e, color, left < 1));
}

// Cupboard --------------------------------------------------------------------------------------------------------

// A match can touch a corner of the cupboard from two sides, but its notice names that cell only once.
static bool IsCornerTouchedTwice(const NEraseMsg& msg, Cells cupboard) {
    // Decides from the cells of the notice alone. Three touched cells mean that the match bends
    // round a corner; none or four mean that it doesn't. For one or two, it counts the links
    // between touched cells and the notice's inner cells outside the cupboard: one more link than
    // touched cells means that one cell is reached from two sides. A single touched cell with two
    // such neighbours gives 2 == 1 + 1, so true; with one neighbour it gives 1, so false.
    const auto isTouched = [&](NCoordinate co) { return Contains(cupboard, co); };
    const auto touched = std::ranges::count_if(msg.elements, isTouched);
    if (touched == 3) return true;
    if (touched == 0 || touched == 4) return false;
    // The return for 0 above also keeps an empty list away from minmax, which needs at least one
    // element.
    const auto [left, right] = std::ranges::minmax(msg.elements, {}, &NCoordinate::x);
    const auto [bottom, top] = std::ranges::minmax(msg.elements, {}, &NCoordinate::y);
    int beside = 0;
    for (NCoordinate co : msg.elements) {
        // Strictly inside the bounding box of the notice; cells on its rim are not counted as
        // neighbours.
        const bool isInner = co.x > left.x && co.x < right.x && co.y > bottom.y && co.y < top.y;
        if (!isInner || isTouched(co)) continue;
        beside += static_cast<int>(std::ranges::count_if(
            msg.elements, [&](NCoordinate other) { return isTouched(other) && other.IsConnect(co); }));
    }
    return beside == touched + 1;
}

static void HitCupboard(NEraseCupboardElement& cupboard, NEraseFlow& flow, NEraseMsgResponse& response) {
    // A forecast leaves the level alone and only counts the hit.
    if (flow.IsForecasting) return NMsgUtil::AddElement_ERASE_COUNT(cupboard);
    auto& level = cupboard.cupLevel;
    const int before = level;
    // A corner can bring two hits in a row, and the first may already have taken the last level.
    // From 1, the first hit goes to 0 and erases; the second finds 0, so it neither goes below nor
    // erases again.
    if (before > 0) --level;
    if (before >= 2) response.Target(CUPBOARD_1);
    if (before == 1) response.Erase(cupboard);
    response.Animate(flow.prefinedAnim().CupboardErase(cupboard, 0));
    if (before <= 1) BlockCells(cupboard, Ticks().Normal_Element_Erase_Seg, response);
}

void NMsgUtil::Cupboard(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    constexpr int closedLevel = 11;
    auto* cupboard = dynamic_cast<NEraseCupboardElement*>(&e);
    // Messages with the same code count as one source, both for the hits to ignore and for the
    // corner check below.
    const uint32_t code = NEraseMsg::GetGroupCombineCode(msg);
    if (!cupboard || Contains(cupboard->ignoreMsgIds, code)) return;
    if (cupboard->cupLevel == closedLevel) {
        // What has opened it does no more to it.
        const bool mayHitAgain = msg.msg == MsgName::SPADE_TAP || msg.msg == MsgName::ROCKET_ERASE;
        // The code is captured by value and put on the element that LevelDown makes, since that is
        // the one later messages will meet. The cast relies on that element being a cupboard too.
        LevelDown(e, response, {.callback = [code, mayHitAgain](NEraseElement& made) {
                      if (!mayHitAgain) static_cast<NEraseCupboardElement&>(made).ignoreMsgIds.push_back(code);
                  }});
        return;
    }
    // Two separate lists, so that a forecast doesn't make the real message look as if it had
    // already come.
    auto& known = flow.IsForecasting ? cupboard->forecastMsgIds : cupboard->msgGroupIds;
    if (flow.IsForecasting && !e.GetCommonValue(NEraseElement::ERASE_COUNT))
        known = std::pmr::vector<uint32_t>(known.get_allocator());  // an earlier forecast has taken the list with it
    // The list decides only about the extra hit for a corner; the hit after this block falls
    // either way. A first notice that touches a corner twice takes a cupboard from 3 to 1, while a
    // repeat with the same code takes one level.
    if (!Contains(known, code)) {
        known.push_back(code);
        if (msg.msg == MsgName::NEIGHBOR_NOTIFY && IsCornerTouchedTwice(msg, e.GetCoordinates()))
            HitCupboard(*cupboard, flow, response);
    }
    HitCupboard(*cupboard, flow, response);
}

// Obstacles that go off -------------------------------------------------------------------------------------------

struct Cross {
    LineBlast row, column;
};
static Cross EraseCross(const NEraseMap& map, NCoordinate co, bool hasJam, uint32_t originId, uint32_t delay) {
    // The options are used for both lines, so row and column carry the same new group id, and the
    // origin id ties them to the message that caused them.
    LineOptions options{.hasJam = hasJam, .groupId = GetUniqueId(), .originId = originId, .delay = delay};
    const auto row = EraseH(map, co, options);
    options.ignoreCenter = true;  // the row covers it
    return {row, EraseV(map, co, options)};
}

void NMsgUtil::EnergyBomb(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* bomb = dynamic_cast<NEraseEnergyBombElement*>(&e);
    if (!bomb) return;
    const auto& map = flow.eraseMap();
    auto& anims = flow.prefinedAnim();
    // Only a bomb with exactly 0 energy goes off. Below 0 the hit is logged and dropped, and above
    // 0 it only plays the energy animation, with nothing erased.
    if (bomb->energy < 0) return LogError("能量值小于0！出问题了");
    if (bomb->energy > 0) return anims.IncreaseEnergy(*bomb);

    // Cirrus on the bomb's own cell is cleared together with it.
    if (auto* cirrus = map.GetElement(e.coordinate, NElementLayer::CIRRUS))
        response.Erase(*cirrus)
            .BlockCell(e.coordinate, Ticks().Normal_Element_Erase_Seg)
            .Animate(anims.EraseWithCfg(*cirrus, 0));
    const auto [row, column] = EraseCross(map, e.coordinate, HasJamsInElements({&e}), msg.origin_group_id, 0);
    PreErase({row.msgs, column.msgs}, flow, response);
    anims.IncreaseEnergy(*bomb);
    constexpr auto fx = NEraseDefine::fx_dj_dingshi;
    response.Erase(e)
        .Animate(anims.NormalErase(e, 0, false, 1))
        .Pattern(row.msgs)
        .Pattern(column.msgs)
        .Animate(anims.LineHErase(e, row.begin, row.end, true, "fx_dj_dingshi_b", fx))
        .Animate(anims.LineVErase(e, column.begin, column.end, false, "", fx));
    anims.MapShake(e.coordinate, 1, 1, 0);
}

void NMsgUtil::JamBag(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Depends on the order of NElementName: names after JAM_BAG1 stand for bags that have stages
    // left and only step down.
    if (e.name() > JAM_BAG1) return LevelDown(e, response);
    // The jam flag is fixed to true here, where the energy bomb has to ask whether there is jam
    // under it.
    const auto [row, column] =
        EraseCross(flow.eraseMap(), e.coordinate, true, msg.origin_group_id, Ticks().LINE_ERASE_WAIT_SEG);
    PreErase({row.msgs, column.msgs}, flow, response);
    auto& anims = flow.prefinedAnim();
    constexpr auto fx = NEraseDefine::fx_dj_dingshi;
    response.Erase(e)
        .Animate(anims.EraseWithCfg(e, 0))
        .Pattern(row.msgs)
        .Pattern(column.msgs)
        .Animate(anims.LineHErase(e, row.begin, row.end, false, "", fx))
        .Animate(anims.LineVErase(e, column.begin, column.end, false, "", fx));
    anims.MapShake(e.coordinate, 1, 1, 0);
}

void NMsgUtil::CandleBox(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* box = dynamic_cast<NEraseCandleBoxElement*>(&e);
    if (!box || box->closed()) return;
    if (flow.IsForecasting) return AddElement_ERASE_COUNT(e);
    const auto& map = flow.eraseMap();
    auto& anims = flow.prefinedAnim();
    // This may close the box, so closed() is asked again afterwards. The check at the top has
    // already turned away boxes that were closed before, so the full-screen blast can come only
    // from the hit that closes it.
    const auto candle = box->TriggerCandle(msg.msg, msg.color);
    if (box->closed()) {
        BlockCells(e, Ticks().Normal_Element_Erase_Seg, response);
        // One list of cells serves both the blast and the jam, so they cover the same area.
        const auto cells = NMapPickeUtil::FullScreen(map);
        const uint32_t delay = Ticks().CANDLE_BOX_FULLSCREEN_DELAY;
        const auto blast = EraseFullScreen(map, cells, e.coordinate, 0, delay);
        const auto jam = CreateJamFullScreen(map, cells, e.coordinate, HasJamsInElements({&e}), delay);
        PreEraseOnce(e, {blast, jam}, flow, response);
        response.Erase(e).Pattern(blast).Pattern(jam);
        anims.MapShake(e.coordinate, 3, 3, Seconds(Ticks().FULLSCREEN_DELAY + 5));
    }
    // COUNT means that there is no candle to show. This comes after the closing block, so that a
    // box that has just closed still goes off.
    if (candle == COUNT) return;
    if (!box->closed()) response.Target(CANDLE_BOX);
    response.Animate(anims.CandleBoxTrigger(*box, candle));
}

void NMsgUtil::Paw(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const bool isMatch = msg.name != PatternName::NONE;
    // The paw goes off when it was hit without a match pattern or is itself the centre of one.
    // Otherwise it is only an ingredient: it is erased with an animation towards the centre and
    // makes no blast here.
    if (!isMatch || e.coordinate == msg.center) {
        DoPawErase(e, flow, response, msg.origin_group_id, isMatch, msg.hasJam);
        return;
    }
    auto& anims = flow.prefinedAnim();
    response.Erase(e).BlockCell(e.coordinate, Ticks().PAW_DELAY).Animate(anims.CombieToSpecial(e, msg.center, 0));
    anims.MapShake(e.coordinate, 1, 1, Seconds(Ticks().Combie_Special_Seg + Ticks().Common_Element_Erase_Seg));
}

// Packing box -----------------------------------------------------------------------------------------------------

void NMsgUtil::PackingBoxBorder(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    // What takes the last border leaves the centre alone.
    if (auto* center = NMapPickeUtil::GetPackingBoxCenter(e.coordinate, flow.eraseMap()))
        center->HandleMsg(msg.group_id);
    response.Erase(e).BlockCell(e.coordinate, Ticks().Common_Element_Erase_Seg);
    flow.prefinedAnim().ErasePackingBorder(e);
}

void NMsgUtil::PackingBoxCenter(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    if (e.name() > PACKING_BOX_CENTER1) {
        // Read before the step down and captured by value, because the new centre has to be told
        // whether there is still a border.
        const bool hasBorder = static_cast<NErasePackingBoxCenter&>(e).hasBorder;
        return LevelDown(e, response,
                         {.anims = &NPredefinedAnim::ModifyPackingBoxCenter, .callback = [=](NEraseElement& made) {
                              static_cast<NErasePackingBoxCenter&>(made).hasBorder = hasBorder;
                          }});
    }
    const auto& map = flow.eraseMap();
    const NCoordinate co = e.coordinate;
    const bool hasJam = HasJamsInElements({&e});
    // Starts empty and is filled by EraseThreeLine; GetThreeLineEdges needs the result, so the
    // animation with the edges has to come in a later statement.
    Cells cells;
    auto& anims = flow.prefinedAnim();
    response.Erase(e)
        .BlockCell(co, Ticks().Common_Element_Erase_Seg)
        .Animate(anims.ErasePackingCenter(e))
        .Pattern(EraseThreeLine(map, co, cells, msg.origin_group_id))
        .Pattern(CreateJamThreeLine(map, co, hasJam));
    anims.MapShake(co, 3, 3, Seconds(Ticks().LINE_THREE_H_WAIT_SEG));
    anims.MapShake({4, 0}, 3, 3, Seconds(Ticks().LINE_THREE_V_WAIT_SEG));
    response.Animate(anims.ThreeLineErase(e, nullptr, NMapPickeUtil::GetThreeLineEdges(map, cells, co),
                                          "FX_cake_baozha1", NEraseDefine::fx_dj_dingshi));
}

// Chains, ropes and rulers ----------------------------------------------------------------------------------------

void NMsgUtil::Button_Chain(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* button = dynamic_cast<NEraseButtonChainElement*>(&e);
    // At level 1 or below, or when it isn't a button element, the hit goes on to the trigger;
    // higher levels only step down.
    if (!button || e.level() <= 1) return Button_Chain_Trigger(e, msg, flow, response);
    // The new button takes its setup from the old one through a pointer, so the callback has to
    // run while the old one still exists.
    LevelDown(e, response, {.anims = &NPredefinedAnim::ButtonLevelDown, .callback = [button](NEraseElement& made) {
                                static_cast<NEraseButtonChainElement&>(made).Init(*button);
                            }});
}

void NMsgUtil::Lamp_Chain(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* lamp = dynamic_cast<NEraseLampChainElement*>(&e);
    // A lamp that has been hit ignores further hits until the rest of its chain is ready.
    if (!lamp || lamp->justTrigger) return;
    if (flow.IsForecasting) return AddElement_ERASE_COUNT(e);
    // Has to be set before CheckCanErase, so that the check finds this lamp hit as well. For the
    // last lamp of a chain, that is what lets the chain go.
    lamp->justTrigger = true;
    constexpr float delay = 0.1f;
    auto& anims = flow.prefinedAnim();
    response.Target(LAMP_CHAIN_2).Animate(anims.LampChainEraseLamp(*lamp, delay));
    std::pmr::vector<NEraseLampChainElement*> chain(flow.eraseMap().play.Memory());
    if (!lamp->CheckCanErase(chain)) return;
    response.Animate(anims.LampChainTriggerMusic(*lamp, delay));
    // All the lamps that the check has put in the list go together, including those hit by earlier
    // messages.
    for (auto* lit : chain)
        response.Erase(*lit)
            .Animate(anims.LampChainTrigger(*lit, delay))
            .BlockCell(lit->coordinate, Ticks().Button_Chain_Animation_Waite_Seg);
}

void NMsgUtil::RopeHead(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto* rope = dynamic_cast<NEraseRopeElement*>(&e);
    // A message without a colour, below 1, does nothing to the rope here, even if the rope's own
    // colour were 0.
    if (rope && msg.color >= 1 && msg.color == rope->ropeColor) RopeHeadWithoutColor(e, msg, flow, response);
}

void NMsgUtil::Ruler(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto& map = flow.eraseMap();
    auto* ruler = GetRuler(e, map);
    if (!ruler || ruler->bodies.empty()) return;
    auto* head = map.GetElement(ruler->head, NElementLayer::OBJECT);
    auto* tail = map.GetElement(ruler->bodies.back(), NElementLayer::OBJECT);
    if (!head || !tail) return;
    // With one body left, head and tail have to go together, for a head alone is no ruler. A ruler
    // with three bodies loses its tail on the first two hits and disappears on the third.
    const bool isLast = ruler->bodies.size() == 1;
    if (flow.IsForecasting) {
        AddElement_ERASE_COUNT(isLast ? *head : e);
        if (isLast) AddElement_ERASE_COUNT(*tail);
        return;
    }
    // A message counts once, however many of its cells the ruler covers; but each cell of a square blast, and all that
    // belongs to no group, is a hit of its own.
    auto& known = ruler->affectMsgs;
    const bool isKnown = std::ranges::any_of(known, [&](const auto& old) { return NEraseMsg::IsSameHit(old, msg); });
    // A second message of the same hit with group 7 stops here, but as a SQUARE_ERASE it goes on,
    // and so does one with group 0. In those cases the list still keeps just one entry for it.
    if (isKnown && msg.group_id && msg.msg != MsgName::SQUARE_ERASE) return;
    if (!isKnown) known.push_back(msg);

    auto& anims = flow.prefinedAnim();
    if (isLast) {
        response.Erase(*head).Animate(anims.RulerErase(*head, ruler->dir)).Erase(*tail);
        // Has to come last: ruler points into this vector, so erasing the entry makes it and the
        // reference known invalid. Its place is the distance from the start of the vector.
        map.rulers.erase(map.rulers.begin() + (ruler - map.rulers.data()));
    } else {
        // The tail element was looked up before this, since afterwards bodies.back() names the
        // next cell.
        ruler->bodies.pop_back();
        response.EraseRuler(*tail).Animate(anims.RulerEraseTail(*head));
    }
}

// Open and closed -------------------------------------------------------------------------------------------------

void NMsgUtil::Phone(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto* phone = dynamic_cast<NErasePhoneElement*>(&e);
    if (!phone || phone->state != NErasePhoneElement::PhoneState::Enable) return;
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Common_Element_Erase_Seg)
        .Animate(flow.prefinedAnim().PhoneCollect(e));
    // Only real play reports the line to the flow. Each phone adds its own entry, so a line can be
    // in the list several times.
    if (!flow.IsForecasting) flow.erasedPhoneLines.push_back(phone->phoneIndex);
}

void NMsgUtil::MouseHole(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    using enum NEraseMouseHoleElement::HoleState;
    auto* hole = dynamic_cast<NEraseMouseHoleElement*>(&e);
    // Only a hole that shows a mouse can be hit. In real play the change to WAIT makes later hits
    // stop here; a forecast can't change the state, so a nonzero ERASE_COUNT does the same and one
    // mouse is not collected twice.
    if (!hole || hole->holeState != MOUSE) return;
    if (!flow.IsForecasting)
        hole->SetHoleState(WAIT);
    else if (e.GetCommonValue(NEraseElement::ERASE_COUNT))
        return;
    else
        AddElement_ERASE_COUNT(e);
    response.Target(NElementName::MOUSE).Animate(flow.prefinedAnim().MouseCollect(e));
}
