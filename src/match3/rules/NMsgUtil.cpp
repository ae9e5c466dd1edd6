/*
 * Turns a message that reaches an element into the call of one handler. SendMsg looks up the
 * action for the element's group and the message: "default" leads through the cool-down test to
 * the table by group, another name to the table of named actions. The handler gets the response to
 * write into, and outside forecasts the cell is then struck from the preset plane targets. The
 * other functions tell whom a message kind notifies, find the ruler over a cell and stir obstacles
 * that a message passes.
 */
#include "match3/rules/NMsgUtil.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"

using namespace NMsgUtil;

// Does nothing on purpose. SendMsg reports a null handler as an error, but not this one.
static void Ignore(NEraseElement&, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse&) {}

// Indexed by the numeric value of the group and filled at compile time, so the order of the
// entries does not matter. A group listed twice would keep the later handler.
static constexpr auto groupHandlers = [] {
    using enum NElementGroup;
    struct Entry {
        NElementGroup group;
        Handler* handler;
    };
    // The braces set each slot to null, so a group without an entry below can end in SendMsg's
    // error when its action is "default".
    std::array<Handler*, static_cast<size_t>(COUNT)> handlers{};
    // GEM names both a group and a handler. Because of the using enum the bare name means the
    // group, so the handler has to be qualified.
    for (const auto& [group, handler] : {Entry{EMPTY, Ignore},
                                         {NORMAL, Normal},
                                         {LINE_H, Line_H},
                                         {LINE_V, Line_V},
                                         {BOMB, Bomb},
                                         {COLOR_ERASE, Color_Erase},
                                         {SQUARE_ERASE, Square_Erase},
                                         {BALLOON, Layered},
                                         {BALL, Layered},
                                         {COIN, Coin},
                                         {BREAD_MACHINE, BreadMachine},
                                         {SAND, Sand},
                                         {SPREAD_SAND, Spread_Sand},
                                         {CIRRUS, Cirrus},
                                         {JELLY, Layered},
                                         {ICE, Layered},
                                         {BULB, Layered},
                                         {WOOD, Layered},
                                         {TIRE, Layered},
                                         {HANOI, Layered},
                                         {DIAMOND, Diamond},
                                         {STONE, Layered},
                                         {COLLECTION_GEN, CollectionGen},
                                         {DISH, Dish},
                                         {ENERGY_BOMB, EnergyBomb},
                                         {RAINBOW_CAKE, RainBowCake},
                                         {GIFT_BOX, GiftBox},
                                         {STATUE, Statue},
                                         {JAM_BAG, JamBag},
                                         {BUBBLE, Layered},
                                         {BUBBLE_MACHINE, BubbleMachine},
                                         {JEWELRY_BOX, JewelryBox},
                                         {SHELL, Shell},
                                         {COLOR_BOX, ColorBox},
                                         {SPREAD_SAND_JAR, SpreadSandJar},
                                         {MATCH_BOMB, MatchBomb},
                                         {ROPE_HEAD, RopeHead},
                                         {MOUSE_HOLE, MouseHole},
                                         {PAW, Paw},
                                         {BUTTON_CHAIN, Button_Chain},
                                         {PACKING_BOX_BORDER, PackingBoxBorder},
                                         {PACKING_BOX_CENTER, PackingBoxCenter},
                                         {PHONE, Phone},
                                         {STRONGBOX, StrongBox},
                                         {BUTTER, Layered},
                                         {BUSH, Bush},
                                         {SCULPTURE, Layered},
                                         {RULER, Ruler},
                                         {CONCH, Layered},
                                         {CUPBOARD, Cupboard},
                                         {JAR, Layered},
                                         {HAT, Hat},
                                         {PURPLE_FLOWER, PurpleFlower},
                                         {FLOWER_GROUND, FlowerGround},
                                         {FISHCAN, Layered},
                                         {TOYBOX, ToyBox},
                                         {CANDLE_BOX, CandleBox},
                                         {LAMP_CHAIN, Lamp_Chain},
                                         {GEM, NMsgUtil::GEM}})
        handlers[static_cast<size_t>(group)] = handler;
    return handlers;
}();

struct NamedAction {
    std::string_view name;
    Handler* handler;
};
// SendMsg compares these names exactly with the action from the rule table, case included. They
// bypass the cool-down test, which belongs to "default" alone.
static constexpr NamedAction namedActions[]{{"hold", Ignore},  // takes the message, so that it goes no deeper
                                            {"genBomb", GenBomb},
                                            {"genBombWithoutScore", GenBombWithoutScore},
                                            {"genLineH", GenLineH},
                                            {"genLineV", GenLineV},
                                            {"genColorErase", GenColorErase},
                                            {"genSquareErase", GenSquareErase},
                                            {"genJam", GenJam},
                                            {"turnSpecial", TurnSpecial},
                                            {"squareLineH", SquareLineH},
                                            {"squareLineV", SquareLineV},
                                            {"squareBomb", SquareBomb},
                                            {"magicTurnLineErase", MagicTurnLineErase},
                                            {"magicTurnBombErase", MagicTurnBombErase},
                                            {"magicTurnSquareErase", MagicTurnSquareErase},
                                            {"genSpreadSand", GenSpreadSand},
                                            {"ropeWithoutColor", RopeHeadWithoutColor},
                                            {"buttonChainTrigger", Button_Chain_Trigger},
                                            {"bushEraseGenSand", BushEraseGenSand},
                                            {"genFlowerGround", GenFlowerGround},
                                            {"fishcanNeighbor", fishcanNeighbor}};

// Whether the chain that sent the message has left the element alone for long enough. A ruler cools down as a whole.
static bool HasCooledDown(NEraseElement& e, uint32_t originId, NEraseFlow& flow) {
    if (!flow.extraMapData().EnableMultiEraseCD) return true;
    const uint32_t tick = flow.timeline.CurrentTick(), coolDown = NEraseConfig::segConfig().Multi_Erase_CD_Seg;
    // A forecast makes this query alone and skips the two calls below, for the element as well as
    // for the other parts of a ruler.
    if (flow.IsForecasting) return !e.IsCoolingDown(originId, tick, coolDown);
    const auto test = [=](NEraseElement& element) {
        // The answer is taken before ClearOriginMsg runs, so that clearing cannot change it.
        const bool isReady = element.HandleOriginMultiEraseCD(originId, tick, coolDown);
        element.ClearOriginMsg(tick, coolDown);
        return isReady;
    };
    const bool isReady = test(e);
    auto& map = flow.eraseMap();
    // The other parts of the ruler go through the same calls, but their answers are dropped: the
    // part that was hit decides.
    if (const auto* ruler = e.group() == NElementGroup::RULER ? GetRuler(e, map) : nullptr) {
        const auto testPart = [&](NCoordinate co) {
            // The cell of e is left out, because e has been tested above and would otherwise go
            // through the calls twice for one hit. A cell without an element on the object layer
            // is skipped.
            auto* part = co == e.coordinate ? nullptr : map.GetElement(co, NElementLayer::OBJECT);
            if (part) test(*part);
        };
        testPart(ruler->head);
        for (NCoordinate co : ruler->bodies) testPart(co);
    }
    return isReady;
}

void NMsgUtil::SendMsg(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto action = RuleTables::MsgAction(e.group(), msg.msg);
    // Both cases leave before HandleMsg, so a message that is ignored does not use up the
    // element's answer to that group. A later message of the same group can still reach its
    // handler.
    if (action.empty() || action == "ignore") return;
    // Its own lists tell what has hit it.
    const bool acceptsAgain = e.name() == NElementName::CUPBOARD_1;

    Handler* handler = nullptr;
    if (action == "default") {
        // HasCooledDown stands on the left so that it runs for CUPBOARD_1 too: outside forecasts
        // it also updates the cool-down, while acceptsAgain merely overrides its answer.
        if (HasCooledDown(e, msg.origin_group_id, flow) || acceptsAgain)
            handler = groupHandlers[static_cast<size_t>(e.group())];
    } else {
        // For an unknown name find gives the end of the table; the handler then stays null, which
        // leads to the error below.
        const auto* named = std::ranges::find(namedActions, action, &NamedAction::name);
        if (named != std::end(namedActions)) handler = named->handler;
    }
    // CUPBOARD_1 makes this call as well, and just the refusal is overridden. If two messages
    // carry group 10001, another element can run its handler for the first and stops here at the
    // second.
    if (!e.HandleMsg(msg.group_id) && !acceptsAgain) return;
    if (!handler) return LogError("No msg action: {0}, group: {1}", action, ToText(e.group()));

    handler(e, msg, flow, response);
    // A forecast has filled the response by now, but the board's list of plane targets must stay
    // as it is.
    if (flow.IsForecasting) return;
    auto& targets = flow.eraseMap().presetPlaneTargets;
    // One entry goes for each handled message: if the cell is listed twice, the second entry waits
    // for another message. The coordinate is read after the handler has run.
    if (const auto reached = std::ranges::find(targets, e.coordinate); reached != targets.end()) targets.erase(reached);
}

void NMsgUtil::MsgPassed(NCoordinate co, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Just the topmost element counts, so a mouse hole or bread machine beneath something else
    // stays still. A null top records nothing.
    auto* top = flow.eraseMap().GetTopElement(co);
    if (top && (top->group() == NElementGroup::MOUSE_HOLE || top->group() == NElementGroup::BREAD_MACHINE))
        response.Animate(flow.prefinedAnim().PlayElementAnimation(*top, "4_Click"));
}

// This answer and the next two depend on the kind of message alone, not on the element that was
// hit or on what its handler did.
bool NMsgUtil::ShouldNotifyOtherLv(MsgName msg) {
    return RuleTables::HasFlag(msg, RuleTables::MsgFlag::NOTIFY_OTHER_LEVEL);
}
bool NMsgUtil::ShouldNotifyNeighbor(MsgName msg) {
    return RuleTables::HasFlag(msg, RuleTables::MsgFlag::NOTIFY_NEIGHBOR);
}
bool NMsgUtil::ShouldMsgPassed(MsgName msg) { return RuleTables::HasFlag(msg, RuleTables::MsgFlag::NOTIFY_MSG_PASSED); }

NEraseMap::MapRuler* NMsgUtil::GetRuler(const NEraseElement& e, NEraseMap& map) {
    // The search runs from the back, so where several rulers cover the cell, the one that stands
    // last in the list is found. The pointer leads into map.rulers; do not hold it across changes
    // to that list.
    const auto found = std::find_if(map.rulers.rbegin(), map.rulers.rend(),
                                    [&e](const auto& ruler) { return ruler.HasCoord(e.coordinate); });
    return found == map.rulers.rend() ? nullptr : &*found;
}
