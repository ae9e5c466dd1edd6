/*
 * Turns a message that hits one element into its consequences, which are collected in the
 * response: erasing it or taking a level, blocking cells, animations, score and further messages.
 * Pieces and simple obstacles mostly answer for themselves, while specials let the NPatternHelper
 * functions build the messages of their blast and pass these on through the response. The delays
 * of messages, blocks and animations are taken from the same tick configuration, so that they fit
 * together. A forecast leaves out the announcement of coming hits and the launch of planes.
 */
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/ObstacleMessages.h"
#include "match3/rules/PlaneTargets.h"

using namespace NPatternHelper;
using enum NElementName;

static const NSegmentConfig& Ticks() { return NEraseConfig::segConfig(); }

// Shared by the handlers ------------------------------------------------------------------------------------------

float NMsgUtil::Seconds(uint32_t ticks) { return static_cast<float>(ticks) * NSegmentConfig::SecPerSeg(); }

// Counts on the levels of a kind standing next to each other in NElementName, weakest first, so
// that the name minus 1 is one level less. The caller must have ruled out the weakest level; from
// there the step would lead to a name of another kind.
void NMsgUtil::LevelDown(NEraseElement& e, NEraseMsgResponse& response,
                         const NEraseMsgResponse::ModifyOptions& options) {
    response.Modify(e, static_cast<NElementName>(static_cast<int>(e.name()) - 1), options);
}

// Works out ahead of time what a blast will hit and reports each result to the response. The parts
// of the blast are joined into one list first, so that they are judged together.
void NMsgUtil::PreErase(std::initializer_list<Messages> blast, NEraseFlow& flow, NEraseMsgResponse& response) {
    if (flow.IsForecasting) return;
    auto& play = flow.eraseMap().play;
    // Declared before the list so that the trial ends after the list is gone.
    const ErasePlay::Trial scratch(play);
    PlayList<NEraseMsg> all(play);
    for (const auto& msgs : blast) all.Append(msgs);
    for (const auto& hit : GetPreEraseDate(all, flow)) response.PreErase(hit);
}

// The flag on the special lets it announce its blast a single time, however often it is asked. A
// forecast returns before the flag is set, or the real hit afterwards would announce nothing.
// LaunchPlanes reads the same flag.
void NMsgUtil::PreEraseOnce(NEraseElement& special, std::initializer_list<Messages> blast, NEraseFlow& flow,
                            NEraseMsgResponse& response) {
    if (flow.IsForecasting || special.GetCommonValue(NEraseElement::IS_TRIGGERED)) return;
    special.SetCommonValue(NEraseElement::IS_TRIGGERED, 1);
    PreErase(blast, flow, response);
}

// Pieces ----------------------------------------------------------------------------------------------------------

// The pieces of a plain three go one after the other, in seconds.
static float StaggerDelay(const NEraseElement& e, const NEraseMsg& msg, const NEraseMap& map) {
    // With cells 0, 1 and 2 the delays are 0, 0.015 and 0.03, or the reverse. The element has to
    // be one of the three, since a failed search would give index 3 and a delay outside that
    // range.
    constexpr float step = 0.015f;
    const auto& cells = msg.elements;
    if (msg.name != PatternName::THREE || cells.size() != 3) return 0;
    const auto index = static_cast<float>(std::ranges::find(cells, e.coordinate) - cells.begin());
    const int row = (cells[0].y + cells[1].y + cells[2].y) / 3;
    // Rows run forward, and so do columns in the upper half. On a height of 9, a column at y 5 to
    // 7 has the mean 6 and 9 < 12 runs forward; one at y 1 to 3 has the mean 2 and runs backward.
    const bool isForward = map.height() < 2 * row || cells[0].x != cells[1].x;
    return isForward ? step * index : step * (2 - index);
}

// The message decides the look and the block time: a bomb's blast has its own animation and ticks,
// anything else uses the plain ones. Having a pattern name marks the piece as part of a match,
// whatever the message was.
void NMsgUtil::Normal(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const bool isBlast = msg.msg == MsgName::BOMB_ERASE, isMatch = msg.name != PatternName::NONE;
    const float delay = StaggerDelay(e, msg, flow.eraseMap());
    auto& anims = flow.prefinedAnim();
    response.Erase(e)
        .AddScore("normal")
        .Animate(isBlast ? anims.BombNomralErase(e, delay, isMatch, flow.comboEraseRound())
                         : anims.NormalErase(e, delay, isMatch, flow.comboEraseRound()))
        .BlockCell(e.coordinate, isBlast ? Ticks().BOMB_NORMAL_ERASE_TIME : Ticks().Normal_Element_Erase_Seg);
}

// The piece itself goes in any case. Only a pattern larger than a plain three adds lines, and only
// from the piece that the picker names as the centre. The two directions are asked separately, so
// one piece can send a row, a column, both or none.
void NMsgUtil::MatchBomb(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto& anims = flow.prefinedAnim();
    response.Erase(e).Animate(anims.NormalErase(e, 0, false, 1));
    if (msg.name == PatternName::NONE || msg.name == PatternName::THREE) return;
    // Row and column share one group id and so count as one blast. The centre is left out because
    // the piece there has just been erased above.
    const LineOptions options{
        .hasJam = msg.hasJam, .groupId = GetUniqueId(), .originId = msg.origin_group_id, .ignoreCenter = true};
    constexpr auto fx = NEraseDefine::fx_dj_daodan_boom;
    if (NMapPickeUtil::IsMatchBombCenter(msg, e, true)) {
        const auto line = EraseH(flow.eraseMap(), e.coordinate, options);
        response.Pattern(line.msgs).Animate(anims.LineHErase(e, line.begin, line.end, true, fx, fx));
    }
    if (NMapPickeUtil::IsMatchBombCenter(msg, e, false)) {
        const auto line = EraseV(flow.eraseMap(), e.coordinate, options);
        response.Pattern(line.msgs).Animate(anims.LineVErase(e, line.begin, line.end, true, fx, fx));
    }
}

// Specials --------------------------------------------------------------------------------------------------------

static void Line(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response,
                 bool isHorizontal) {
    const auto& ticks = Ticks();
    const uint32_t wait = ticks.LINE_ERASE_WAIT_SEG;
    // A new group id for this line, while the origin id of the message is handed on and ties the
    // line to the chain that set it off.
    const LineOptions options{
        .hasJam = msg.hasJam, .groupId = GetUniqueId(), .originId = msg.origin_group_id, .delay = wait};
    const auto line = (isHorizontal ? EraseH : EraseV)(flow.eraseMap(), e.coordinate, options);
    // Done before the response is filled, and only on the first hit; later hits find the flag set.
    NMsgUtil::PreEraseOnce(e, {line.msgs}, flow, response);

    auto& anims = flow.prefinedAnim();
    // The messages of the line start `wait` ticks late, so the block of its own cell is longer by
    // the same amount.
    response.Erase(e)
        .BlockCell(e.coordinate, ticks.GET_LINE_ERASE_MIN_BLOCK_SEG(&e) + wait)
        .Pattern(line.msgs)
        .Animate((anims.*(isHorizontal ? &NPredefinedAnim::LineHErase : &NPredefinedAnim::LineVErase))(
            e, line.begin, line.end, true, NEraseDefine::fx_dj_daodan_boom, NEraseDefine::fx_dj_daodan))
        .TrackingActivate(isHorizontal ? NEraseDefine::TRACKING_ACTIVATE_HORIZONTAL_ERASE
                                       : NEraseDefine::TRACKING_ACTIVATE_VERTICAL_ERASE)
        .AddScore("eraseStripe");
    anims.MapShake(e.coordinate, 1, 1, NMsgUtil::Seconds(ticks.LINE_ERASE_MIN_BLOCK_SEG));
    anims.CheckDecorateTarget(e, 0);
}

void NMsgUtil::Line_H(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    Line(e, msg, flow, response, true);
}
void NMsgUtil::Line_V(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    Line(e, msg, flow, response, false);
}

void NMsgUtil::Bomb(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const bool isNewBomb = flow.extraMapData().isNewBomb;
    const auto cells = NMapPickeUtil::Bomb(flow.eraseMap(), e.coordinate, false, isNewBomb);
    const auto blast = EraseBomb(flow.eraseMap(), e.coordinate, cells, msg.hasJam, msg.origin_group_id);
    // Bombs that a colour blast has made go off together, and an element answers only the first.
    if (isNewBomb && msg.msg == MsgName::TRIGGER)
        for (auto& hit : blast) hit.group_id = msg.origin_group_id;
    // Comes after the group ids have been replaced, so that the announcement works on the same ids
    // as the blast that is sent.
    PreEraseOnce(e, {blast}, flow, response);

    auto& anims = flow.prefinedAnim();
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().BOMB_ERASE_MIN_BLOCK_SEG)
        .Animate(anims.BombErase(e, cells))
        .Pattern(blast)
        .TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_BOMB)
        .AddScore("eraseBomb");
    anims.MapShake(e.coordinate, 2, 2, Seconds(Ticks().BOMB_ERASE_DELAY));
    anims.CheckDecorateTarget(e, 0);
}

// The element is source and target of the colour blast in one, so its own colour decides; below 1,
// EraseColor falls back to the most frequent colour on the board.
void NMsgUtil::Color_Erase(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto& map = flow.eraseMap();
    const uint32_t originId = msg.origin_group_id;
    const auto blast = EraseColor(map, e, e, msg.hasJam, originId);
    // One time for everything that waits for the rays: the neighbours are told, the cell is freed
    // and the map shakes at `finish`. The message to the neighbours uses the current id, so
    // EraseColor, which draws a new one, must have run before.
    const uint32_t finish = blast.rayFinishTime();
    auto& anims = flow.prefinedAnim();
    response.Erase(e)
        .Pattern(blast.msgs)
        .Pattern(PassNeighborMsg(map, e.coordinate, finish, GetCurrentId(), originId))
        .BlockCell(e.coordinate, finish)
        .Animate(anims.MagicErase(e, e, blast.rays))
        .TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_COLOR_ERASE)
        .AddScore("eraseMagic");
    anims.MapShake(e.coordinate, 1, 1, Seconds(finish));
    anims.CheckDecorateTarget(e, 0);
}

// Planes ----------------------------------------------------------------------------------------------------------

static void BlockObject(const NEraseMap& map, NCoordinate co, uint32_t count, NEraseMsgResponse& response) {
    // An object can cover several cells, and the whole of it is blocked until the plane lands.
    // Without an object the span holds just the one cell.
    const auto* object = map.GetElement(co, NElementLayer::OBJECT);
    for (NCoordinate covered : object ? object->GetCoordinates() : std::span<const NCoordinate>(&co, 1))
        response.BlockCell(covered, count);
}

// Chooses the targets in one go, then adds for each its hit, flight, block and jam. It has to run
// after the caller has put its own blast into the response, because the choice reads
// response.patterns.
static void LaunchPlanes(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response,
                         int count, bool hasJam) {
    constexpr float firstAngle = 52;  // degrees
    const auto& map = flow.eraseMap();
    auto& anims = flow.prefinedAnim();
    const std::array squares{&e};
    // The choice sees what the blast at the start will hit, unless its cells have been marked before.
    const bool isMarked = e.GetCommonValue(NEraseElement::IS_TRIGGERED) == 1;
    const auto targets =
        NMapPickeUtil::GetRocketTarget(flow, {.squares = squares,
                                              .start = e.coordinate,
                                              .hasJam = hasJam,
                                              .count = count,
                                              .patterns = isMarked ? std::span<const NEraseMsg>() : response.patterns});
    float angle = firstAngle;
    for (const auto& [co, element] : targets) {
        // Each plane draws its own delay, and whatever happens at its target uses this same
        // number. Drawing it twice would let the hit and the landing drift apart.
        const uint32_t flight = GetNextRocketDelay(flow.timeline.CurrentTick());
        response.Pattern(EraseSquareSquare_SingleCell(map, co, flight, msg.origin_group_id))
            .Animate(anims.FlyPlane(e.coordinate, "fx_cross_extra", NMsgUtil::Seconds(flight), co, angle))
            .RocketTarget(co, flight, element);
        anims.MapShake(co, 0, 0, NMsgUtil::Seconds(flight));
        BlockObject(map, co, flight, response);
        const auto* cell = map.GetCell(co);
        // The plane brings jam if the message carried some or the element itself lies in it, and
        // only to a cell that can take it. The parameter hasJam merely informs the choice of
        // targets.
        if (cell && cell->canSpreadJam() && (msg.hasJam || HasJamsInElements({&e})))
            response.Pattern(CreateJamPattern(map, co, flight));
        // Fans the planes out: the first leaves at 52 degrees, the second one step further, and so
        // on.
        angle += NEraseDefine::ROCKET_ANGLE_STEP;
    }
}

void NMsgUtil::Square_Erase(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    Square_Erase_With_Rocket_Number(e, msg, flow, response, 1);
}

// The number of planes is rocketBaseCount plus EXTRA_ROCKET. A triggered square sends one
// undelayed hit to its own cell and drops the prepared `blast`; otherwise the whole area is hit
// after `delay`.
void NMsgUtil::Square_Erase_With_Rocket_Number(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow,
                                               NEraseMsgResponse& response, int rocketBaseCount) {
    const auto& map = flow.eraseMap();
    const NCoordinate co = e.coordinate;
    const uint32_t delay = Ticks().Square_Erase_Delay;
    const bool isTriggered = msg.msg == MsgName::TRIGGER;  // after a colour blast only the plane flies
    Cells area;
    const auto blast = EraseSquare(map, co, area, msg.origin_group_id, delay);
    // EraseSquare must come first, as it fills `area`. The list is empty unless the message or the
    // cell itself has jam, and that is how the launch below learns whether jam is involved.
    const auto jam = CreateJamArea(map, co, 0, isTriggered ? Cells(&co, 1) : area, msg.hasJam);

    auto& anims = flow.prefinedAnim();
    response.Erase(e);
    if (isTriggered) {
        response.BlockCell(co, delay)
            .Pattern(CreateEraseMsg(map.play, MsgName::SQUARE_ERASE, co))
            .Animate(anims.NoEffectErase(e, true))
            .Animate(anims.PlayAudio("m_cross_1", 0.1f));
    } else {
        response.Animate(anims.SmallCrossErase(e)).Animate(anims.NoEffectErase(e, true)).Pattern(blast);
    }
    anims.MapShake(co, 1, 1, Seconds(delay));
    response.Pattern(jam).TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_MISSILE).AddScore("eraseSquare");
    // Last, because the planes look at the patterns added above. A forecast launches none and so
    // draws no rocket delays either.
    if (!flow.IsForecasting)
        LaunchPlanes(e, msg, flow, response, rocketBaseCount + NEraseDefine::EXTRA_ROCKET, !jam.empty());
}

// Obstacles that only lose levels ---------------------------------------------------------------------------------

namespace {

using Block = unsigned NSegmentConfig::*;  // how long the cell of an erased one stays blocked
// Pointers to members and not numbers: the table below can be constexpr while the ticks are read
// from the configuration at each erase.
constexpr Block piece = &NSegmentConfig::Normal_Element_Erase_Seg, common = &NSegmentConfig::Common_Element_Erase_Seg;

// How the last level of an obstacle goes. Above it the kinds behave alike, so a row describes only
// the erase.
struct LayeredKind {
    NElementGroup group;
    // A hit at this name erases; the stronger names have to follow it in the enum, since they are
    // compared with > and lowered by 1.
    NElementName weakest;
    Block block = nullptr;  // null: not at all
    bool isHeld = false;    // what lies below waits, too
    std::string_view score = {};
};
// Butter, for example, blocks its cell for the common time and holds what lies below but scores
// nothing here, while a bubble is erased without any of these. A group handled by Layered needs a
// row.
constexpr LayeredKind layeredKinds[]{
    {NElementGroup::BALLOON, BALLOON, common, false, "normal"},
    {NElementGroup::BALL, BALL, common, false, "normal"},
    {NElementGroup::BUBBLE, BUBBLE},
    {NElementGroup::BUTTER, BUTTER, common, true},
    {NElementGroup::JELLY, JELLY_L1, piece},
    {NElementGroup::CIRRUS, CIRRUS_L1, piece},
    {NElementGroup::TIRE, TIRE, piece},
    {NElementGroup::HANOI, HANOI_L1, piece},
    {NElementGroup::JAR, JAR_1, piece},
    {NElementGroup::STONE, STONE_L1, common},
    {NElementGroup::BULB, BULB_1, common},
    {NElementGroup::ICE, ICE_1, common, true},
    {NElementGroup::WOOD, WOOD_1, common, true},
    {NElementGroup::SCULPTURE, SCULPTURE1},
    {NElementGroup::CONCH, CONCH1},
    {NElementGroup::FISHCAN, FISHCAN1},
};

}  // namespace

// A hit takes one level and nothing else until the weakest name is reached. Jelly one above
// JELLY_L1 becomes JELLY_L1, and the next hit erases it and applies the extras of its row.
void NMsgUtil::Layered(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // The result is used unchecked, so the group of the element must be in the table.
    const auto& kind = *std::ranges::find(layeredKinds, e.group(), &LayeredKind::group);
    if (e.name() > kind.weakest) return LevelDown(e, response);
    response.Erase(e).Animate(flow.prefinedAnim().EraseWithCfg(e, 0));
    if (kind.block) response.BlockCell(e.coordinate, Ticks().*kind.block);
    if (kind.isHeld) response.HoldElement(e.coordinate, Ticks().Common_Element_Hold_Seg);
    if (!kind.score.empty()) response.AddScore(kind.score);
}

void NMsgUtil::Cirrus(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* bomb =
        dynamic_cast<NEraseEnergyBombElement*>(flow.eraseMap().GetElement(e.coordinate, NElementLayer::OBJECT));
    // Only the last layer counts, as the hit then uncovers the energy bomb. The cast gives null
    // for an empty object layer as well as for another kind of object.
    if (bomb && e.name() == CIRRUS_L1) flow.prefinedAnim().RefreshEnergy(*bomb);
    Layered(e, msg, flow, response);
}

// Its parts fly to the goal.
static void StatueLike(NEraseElement& e, NElementName weakest, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Both kinds share this path and differ only in the weakest name that the caller passes.
    if (e.name() > weakest) return NMsgUtil::LevelDown(e, response);
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Common_Element_Erase_Seg)
        .Animate(flow.prefinedAnim().FlyTargetAndEraseWithFx(e, 0.2f));
}
void NMsgUtil::Statue(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    StatueLike(e, STATUE_1, flow, response);
}
void NMsgUtil::JewelryBox(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    StatueLike(e, JEWELRY_BOX1, flow, response);
}

void NMsgUtil::Shell(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    if (e.name() == SHELL1) return;  // shells go together, once all are open
    // Reached only above SHELL1, so a hit opens the shell by one step and this handler erases
    // none.
    LevelDown(e, response);
    response.BlockCell(e.coordinate, Ticks().SHELL_ERASE_MIN_BLOCK_SEG);
}

void NMsgUtil::ColorBox(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Passes its own animation for a lost level in place of the default one of LevelDown.
    if (e.name() > COLOR_BOX1) return LevelDown(e, response, {.anims = &NPredefinedAnim::ModifyColorBox});
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Common_Element_Erase_Seg)
        .Animate(flow.prefinedAnim().EraseWithFx(e, NPredefinedAnim::WoodFx(e), "m_wood"));
}

// Collectables ----------------------------------------------------------------------------------------------------

void NMsgUtil::Coin(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Common_Element_Erase_Seg)
        .AddScore("normal")
        .Animate(flow.prefinedAnim().CoinErase(e, flow.isInBonusMode()));
}
void NMsgUtil::GEM(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Common_Element_Erase_Seg)
        .AddScore("normal")
        .Animate(flow.prefinedAnim().GemErase(e, flow.isInBonusMode()));
}
void NMsgUtil::Diamond(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Unlike coin and gem, a diamond adds no score here and has a block time of its own.
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().DIAMOND_ERASE_MIN_BLOCK_SEG)
        .Animate(flow.prefinedAnim().NormalErase(e, 0, false, 1));
}
void NMsgUtil::BreadMachine(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // The machine stays: there is no erase and no lost level, so each hit that arrives reports one
    // more BREAD to the goal.
    response.Target(BREAD).Animate(flow.prefinedAnim().BreadCollect(e));
}

// Ground, and what covers it --------------------------------------------------------------------------------------

void NMsgUtil::Sand(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Sand asks for level() instead of comparing names, but LevelDown still lowers the name by 1.
    if (e.level() > 1) return LevelDown(e, response, {.anims = &NPredefinedAnim::SandLevelDown});
    response.Erase(e).Animate(flow.prefinedAnim().SandErase(e));
}
void NMsgUtil::Spread_Sand(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    response.Erase(e).Animate(flow.prefinedAnim().SpreadSandErase(e));
}
void NMsgUtil::FlowerGround(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    response.Erase(e).Animate(flow.prefinedAnim().FlowerGroundErase(e));
}

void NMsgUtil::SpreadSandJar(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    // The jar spreads sand only with its last level. EraseSpreadSandJar fills `cells`, so the
    // animation has to be made after it to show the same cells as the messages.
    if (e.name() > SPREAD_SAND_JAR1) return LevelDown(e, response);
    Cells cells;
    const auto spread = EraseSpreadSandJar(flow.eraseMap(), e.coordinate, cells, msg.group_id);
    response.Erase(e).Pattern(spread).Animate(flow.prefinedAnim().SpreadSandJarErase(e, cells));
}

void NMsgUtil::PurpleFlower(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Same course as the sand jar: levels first, then one spread whose cells are shared by
    // messages and animation. The group id of the hit is handed on to the helper.
    if (e.name() > PURPLE_FLOWER_1) return LevelDown(e, response);
    Cells cells;
    const auto spread = ErasePurpleFlower(flow.eraseMap(), e.coordinate, cells, msg.group_id);
    response.Erase(e).Pattern(spread).Animate(flow.prefinedAnim().PurpleFlowerErase(e, cells));
}

void NMsgUtil::Bush(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    if (e.name() > BUSH1) return LevelDown(e, response);
    Cells cells;
    // Sand that is already there and only has to grow thicker; it comes back apart from the
    // messages.
    std::span<NEraseElement* const> thinSand;
    const auto spread = EraseBush(flow.eraseMap(), e.coordinate, cells, msg.group_id, thinSand);
    response.Erase(e).Animate(flow.prefinedAnim().EraseWithCfg(e, 0)).Pattern(spread);
    // These are changed in place to SAND_L2, delayed by BUSH_GEN_DELAY and not at the moment when
    // the bush goes.
    for (auto* sand : thinSand) response.Modify(*sand, SAND_L2, {.delay = Ticks().BUSH_GEN_DELAY});
}
