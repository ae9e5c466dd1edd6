/*
 * Turns a swap of two pieces into the response that plays it: erases, blasts, animations, blocked
 * cells, score and tracking. DoSwap asks the rule table for the name of an action, finds it in
 * `actions` and runs that method on a SwapAction, which bundles the two pieces, the swap's own
 * matches, the flow and the response. The methods work out their blasts from the map and append
 * them to the response. The order of the calls matters, because later steps read earlier ones:
 * plane targets are picked with the patterns gathered so far, and PassOver finds the swap's
 * matches by their place in that list.
 */
#include "match3/rules/NSwapOverUtil.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/ObstacleMessages.h"
#include "match3/rules/PlaneTargets.h"

namespace {

using namespace NPatternHelper;
using Group = NElementGroup;
using NMsgUtil::Seconds;

// One swap that is being decided. Each action is a method; the table names it.
struct SwapAction {
    NEraseElement &from, &to;
    Messages patterns;
    NEraseFlow& flow;
    NEraseMsgResponse& resp;

    // These take their values from `flow`, so `flow` must stay declared above them. DoSwap's brace
    // list fills just the five fields before them.
    const NEraseMap& map = flow.eraseMap();
    NPredefinedAnim& anims = flow.prefinedAnim();
    const NSegmentConfig& ticks = NEraseConfig::segConfig();

    bool HasJam() const { return HasJamsInElements({&from, &to}); }
    // Relies on one of the two having the group: when `from` does not, `to` is returned unchecked.
    // When both have it, as with two squares, the answer is `from`.
    NEraseElement& OfGroup(Group group) const { return from.group() == group ? from : to; }
    // Compares addresses, so `one` must be `from` or `to` itself and not a copy.
    NEraseElement& Other(const NEraseElement& one) const { return &one == &from ? to : from; }
    void SpecialSwap() const { resp.SpecialSwap(from.group(), to.group()); }
    void CheckDecorateTargets() const {
        anims.CheckDecorateTarget(from, 0);
        anims.CheckDecorateTarget(to, 0);
    }

    // Marks what the blast will erase, once for each pair of specials.
    void PreErase(std::initializer_list<Messages> blast) const {
        constexpr auto isTriggered = NEraseElement::IS_TRIGGERED;
        // A forecast leaves the pieces unmarked. In a real move the flags let a pair through once;
        // one flag already set on either piece is enough to skip the marking.
        if (flow.IsForecasting || from.GetCommonValue(isTriggered) || to.GetCommonValue(isTriggered)) return;
        from.SetCommonValue(isTriggered, 1);
        to.SetCommonValue(isTriggered, 1);
        NMsgUtil::PreErase(blast, flow, resp);
    }

    // The swap's own matches pass over the groups that `blast` takes, so that they do not hit what it makes.
    template <class Blast>
    void PassOver(Blast blast) const {
        // An index and not a pointer, because the blast may append to the list and move its
        // storage. With 3 entries there already and 2 matches of the swap, the span covers entries
        // 3 and 4, however many the blast adds behind them. This needs Pattern to append at the
        // end, one entry for each match.
        const size_t first = resp.patterns.size();
        resp.Pattern(patterns);
        const auto matches = [&] { return std::span(resp.patterns).subspan(first, patterns.size()); };
        // The ids read before and after the blast bracket the groups it numbers. A blast must
        // therefore take its ids inside the callback; those taken earlier fall outside the range.
        for (auto& msg : matches()) msg.ignore_begin = GetCurrentId();
        blast();
        for (auto& msg : matches()) msg.ignore_end = GetCurrentId();
    }

    // --- With a plain piece -----------------------------------------------------------------------------------
    void Default() const {
        // Without a match the swap is undone, so plain pieces change places only when that makes
        // one.
        if (patterns.empty())
            resp.SwapBack();
        else
            resp.SwapReversible().Pattern(patterns);
    }

    // PassOver adds the swap's matches to the response, so they must not be added here a second
    // time.
    void SetOff(Group group, NMsgUtil::Handler& handler) const {
        resp.SwapReversible();
        PassOver([&] { handler(OfGroup(group), SwapPattern(map, from, to), flow, resp); });
    }
    void LineH() const { SetOff(Group::LINE_H, NMsgUtil::Line_H); }
    void LineV() const { SetOff(Group::LINE_V, NMsgUtil::Line_V); }
    void Bomb() const { SetOff(Group::BOMB, NMsgUtil::Bomb); }
    void SquareBase() const { SetOff(Group::SQUARE_ERASE, NMsgUtil::Square_Erase); }

    void EraseColor() const {
        auto& center = OfGroup(Group::COLOR_ERASE);
        const bool hasJam = HasJam();
        resp.SwapReversible();
        // PassOver starts from this same index, as nothing is appended in between. It is kept
        // because the matches are delayed at the end, when the callback has set `finish`. A finish
        // of 10 delays them by 8; at 2 or less they get no delay, since the unsigned subtraction
        // would wrap.
        const size_t first = resp.patterns.size();
        uint32_t finish = 0;
        PassOver([&] {
            resp.Erase(center);
            const auto blast = NPatternHelper::EraseColor(map, center, Other(center), hasJam, 0);
            finish = blast.rayFinishTime();
            resp.Pattern(blast.msgs)
                .Pattern(PassNeighborMsg(map, center.coordinate, finish, GetCurrentId(), 0))
                .BlockCell(center.coordinate, finish)
                .Animate(anims.MagicErase(center, center, blast.rays))
                .TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_COLOR_ERASE)
                .AddScore("eraseMagic");
        });
        // The swap's own matches go off just before the rays end.
        for (auto& msg : std::span(resp.patterns).subspan(first, patterns.size()))
            msg.segDelay += finish > 2 ? finish - 2 : 0;
        anims.CheckDecorateTarget(center, 0);
    }

    // --- Two specials -----------------------------------------------------------------------------------------
    void LineCross() const {
        const bool hasJam = HasJam();
        // One fresh id is both group and origin of the two lines, so row and column carry the same
        // group.
        const uint32_t delay = ticks.LINE_ERASE_WAIT_SEG, groupId = GetUniqueId();
        LineOptions options{.hasJam = hasJam, .groupId = groupId, .originId = groupId, .delay = delay};
        const auto row = EraseH(map, from.coordinate, options);
        options.ignoreCenter = true;  // the row covers it
        const auto column = EraseV(map, from.coordinate, options);
        // Both lines go into one call: a second PreErase for this pair would be stopped by the
        // flags.
        PreErase({row.msgs, column.msgs});
        resp.SwapIrreversible();
        SpecialSwap();
        resp.Pattern(patterns).Erase(to).Erase(from).Pattern(row.msgs).Pattern(column.msgs);
        // The animation gets the same delay as the erases, turned into seconds, which keeps the
        // two in step.
        resp.Animate(anims.LineCross(from.coordinate, from, to, {row.begin, row.end, column.begin, column.end},
                                     Seconds(delay), false));
        resp.TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_CROSS).AddScore("stripeStripe");
        CheckDecorateTargets();
    }

    void LineBomb() const {
        const bool hasJam = HasJam();
        Cells cells;
        // Fills `cells`, from which the edges for the animation are worked out below, so it has to
        // run first.
        const auto lines = EraseThreeLine(map, from.coordinate, cells, 0);
        const auto jam = CreateJamThreeLine(map, from.coordinate, hasJam);
        PreErase({lines, jam});
        resp.SwapIrreversible();
        SpecialSwap();
        resp.Pattern(patterns).Erase(to).Erase(from).Pattern(lines).Pattern(jam);
        resp.Animate(anims.ThreeLineErase(from, &to, NMapPickeUtil::GetThreeLineEdges(map, cells, from.coordinate),
                                          "FX_QY_heng_bao", NEraseDefine::fx_dj_daodan));
        resp.AddScore("stripeBomb").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_BOMB_LINE);
    }

    void SuperBomb() const {
        const bool hasJam = HasJam();
        // One cell list feeds both the messages and the animation, so what is shown agrees with
        // what is erased.
        const auto cells = NMapPickeUtil::SuperBomb(map, from.coordinate, flow.extraMapData().isNewBomb);
        const auto bombs = EraseSuperBomb(map, from.coordinate, cells, hasJam, 0);
        PreErase({bombs});
        resp.SwapReversible();
        SpecialSwap();
        resp.Pattern(patterns).Erase(from).Erase(to).Animate(anims.SuperBombErase(from, to, cells)).Pattern(bombs);
        CheckDecorateTargets();
        resp.AddScore("bombBomb").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_BOMB_BOMB);
    }

    void FullScreen() const {
        const bool hasJam = HasJam();
        const auto cells = NMapPickeUtil::FullScreen(map);
        const auto erases = EraseFullScreen(map, cells, from.coordinate, 0, 0);
        const auto jam = CreateJamFullScreen(map, cells, from.coordinate, hasJam, 0);
        PreErase({erases, jam});
        resp.SwapReversible();
        SpecialSwap();
        resp.Pattern(patterns).Erase(from).Erase(to).Animate(anims.FullScreenErase(from, to));
        resp.Pattern(erases).Pattern(jam);
        resp.AddScore("magicMagic").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_COLOR_COLOR);
    }

    // --- A colour special turns all pieces of a colour into specials ------------------------------------------
    ColorBlast Turn(MsgName turnMsg, NEraseElement& other) const {
        const bool hasJam = HasJam();
        const uint32_t originId = GetUniqueId();
        return MagicTurnSpecial(turnMsg, flow, from, other, hasJam, originId);
    }

    // The swap's matches go in directly here, without the ignore range that PassOver would give
    // them.
    void TurnErase(NEraseElement& center, NEraseElement& other) const {
        SpecialSwap();
        resp.Pattern(patterns).Erase(center).Erase(other).Animate(anims.NormalErase(other, 0, false, 1));
    }

    void TurnBlast(const ColorBlast& blast, MsgName turnMsg, NElementName made, NEraseElement& center,
                   NEraseElement& other) const {
        resp.Pattern(blast.msgs)
            .Animate(anims.MagicErase(from, center, blast.rays, turnMsg))
            .BlockCell(center.coordinate, blast.triggerFinishTime)
            .BlockCell(other.coordinate, blast.triggerFinishTime)
            .ColorEraseGenSpecial(made, static_cast<int>(blast.rays.targets.size()));
        anims.CheckDecorateTarget(center, 0);
    }

    // The blast is worked out first, but the erases of the two specials enter the response before
    // its messages. `turnMsg` selects the blast and its animation, while `made` is just reported
    // with the number of targets, so a caller must pass two values for the same kind of special.
    // The caller also sets the swap type beforehand.
    void TurnAll(MsgName turnMsg, NElementName made) const {
        auto& center = OfGroup(Group::COLOR_ERASE);
        auto& other = Other(center);
        const auto blast = Turn(turnMsg, other);
        TurnErase(center, other);
        TurnBlast(blast, turnMsg, made, center, other);
    }
    void LineColor() const {
        resp.SwapReversible();
        TurnAll(MsgName::MAGIC_TURN_LINE, NElementName::LINE_H);
        resp.AddScore("stripeMagic").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_LINE_COLOR);
    }
    void BombColor() const {
        resp.SwapIrreversible();
        TurnAll(MsgName::MAGIC_TURN_BOMB, NElementName::BOMB);
        resp.AddScore("bombMagic").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_BOMB_COLOR);
    }

    // Follows the steps of TurnAll but cannot call it: the pre-erase marks come first, and a new
    // square may be generated between the erases and the blast.
    void SquareColor_Simulation() const {
        auto& center = OfGroup(Group::COLOR_ERASE);
        auto& square = Other(center);
        const auto blast = Turn(MsgName::MAGIC_TURN_SQUARE, square);
        for (NCoordinate target : blast.rays.targets) {
            // Each target is tried as a square blast of its own, in a span of one message, and the
            // cells it would hit are marked ahead of the blast.
            const auto msg = CreateEraseMsg(map.play, MsgName::SQUARE_ERASE, target);
            for (const auto& hit : GetPreEraseDate({&msg, 1}, flow)) resp.PreErase(hit);
        }
        resp.SwapIrreversible();
        TurnErase(center, square);
        // The callback holds the flow's address by value. It must not capture `this`, because the
        // SwapAction is a local of DoSwap and a callback that runs later would find it gone.
        if (map.enableSmallRocketArea())
            resp.Gen(from.coordinate, NElementName::SQUARE_ERASE,
                     {.callback = [flow = &flow](NEraseElement& made) { flow->prefinedAnim().PlayNormalRock(made); }});
        TurnBlast(blast, MsgName::MAGIC_TURN_SQUARE, NElementName::SQUARE_ERASE, center, square);
        resp.AddScore("squareMagic").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_MISSILE_COLOR);
    }

    // --- Planes that carry something --------------------------------------------------------------------------
    struct SquareCombErase {
        int baseCount, extraCount;  // planes with the blast, planes without
        MsgName msg;
    };

    void SquareCombo(const SquareCombErase& comb, uint32_t originId) const {
        const bool hasJam = HasJam();
        Cells blast;
        const auto squares = EraseSquare(map, from.coordinate, blast, originId, ticks.Square_Erase_Delay);
        // The two swapped cells are added to those of the blast so that jam is laid on them as
        // well: a blast of 5 cells gives a list of 7.
        PlayList<NCoordinate> area(map.play, blast.size() + 2);
        area.Append(blast);
        area.push_back(from.coordinate);
        area.push_back(to.coordinate);
        const auto jam = CreateJamArea(map, from.coordinate, 0, area, hasJam);
        resp.SwapReversible();
        SpecialSwap();
        resp.Erase(from).Animate(anims.SmallCrossErase(from));
        // If `from` is not the square by name, `to` is taken for it unchecked, so this needs a
        // pair with a square in it.
        auto& square = from.name() == NElementName::SQUARE_ERASE ? from : to;
        auto& other = Other(square);
        resp.Animate(anims.NoEffectErase(square, true)).Erase(to).Animate(anims.NoEffectErase(other, true));
        resp.BlockCell(from.coordinate, ticks.Normal_Element_Erase_Seg);
        resp.BlockCell(to.coordinate, ticks.Normal_Element_Erase_Seg);
        resp.Pattern(patterns).Pattern(squares).Pattern(jam);

        const std::array takingOff{&square, &other};
        // Has to follow the patterns above: the picker is given the response's list as it stands,
        // with the matches, the square blast and the jam in it. Asking earlier would leave them
        // out of the choice.
        const auto targets = NMapPickeUtil::GetRocketTarget(flow, {.squares = takingOff,
                                                                   .start = from.coordinate,
                                                                   .hasJam = hasJam,
                                                                   .count = comb.baseCount + comb.extraCount,
                                                                   .patterns = resp.patterns,
                                                                   .msg = comb.msg});
        // The planes join the group of the blast at the start. The 0 that the callers pass stays
        // in use just when `squares` is empty.
        if (!squares.empty()) originId = squares[0].origin_group_id;
        int index = 0;
        for (const auto& target : targets) {
            // Targets are dealt in order. With 1 plane that carries a blast and 2 that do not,
            // target 0 gives 0 < 1 and gets the blast, targets 1 and 2 do not. If fewer targets
            // come back than asked for, the planes without a blast are the first to go short.
            const bool carriesBlast = index++ < comb.baseCount;
            const auto effect = !carriesBlast                      ? "fx_cross_extra"
                                : comb.msg == MsgName::SQUARE_BOMB ? "fx_cross_bomb"
                                                                   : "fx_cross_line";
            // Read once for each plane and shared by its flight, its target and its blast, so that
            // the hit comes when the plane arrives.
            const uint32_t delay = GetNextRocketDelay(flow.timeline.CurrentTick());
            resp.Animate(anims.FlyPlane(from.coordinate, effect, Seconds(delay), target.co, firstPlaneAngle));
            resp.RocketTarget(target.co, delay, target.element);
            // A target gets jam only if the blast at the start laid some, and one tick ahead of
            // the hit. The delay is unsigned, so it must be at least 1 here.
            if (!jam.empty() && CanSpreadJam(target.co)) resp.Pattern(CreateJamPattern(map, target.co, delay - 1));
            resp.Pattern(carriesBlast ? SquareCombPattern(map, target.co, comb.msg, delay, originId)
                                      : EraseSquareSquare_SingleCell(map, target.co, delay, originId));
        }
    }
    void SquareLineH() const {
        SquareCombo({1, NEraseDefine::EXTRA_ROCKET, MsgName::SQUARE_LINE_H}, 0);
        resp.AddScore("squareStripe").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_HORIZONTAL_MISSILE);
    }
    void SquareLineV() const {
        SquareCombo({1, NEraseDefine::EXTRA_ROCKET, MsgName::SQUARE_LINE_V}, 0);
        resp.AddScore("squareStripe").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_VERTICAL_MISSILE);
    }
    void SquareBomb() const {
        SquareCombo({1, NEraseDefine::EXTRA_ROCKET, MsgName::SQUARE_BOMB}, 0);
        resp.AddScore("squareBomb").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_BOMB_MISSILE);
    }

    void SuperSquare() const {
        const bool hasJam = HasJam(), isSmall = map.enableSmallRocketArea();
        const uint32_t wait = ticks.Square_Double_Erase_Delay;
        Cells area;
        const auto squares = isSmall ? EraseSquare(map, to.coordinate, area, 0, ticks.Square_Erase_Delay)
                                     : EraseSquareSquare(map, from, area, wait, 0);
        const auto jam = CreateJamArea(map, from.coordinate, wait, area, hasJam);
        resp.SwapReversible();
        SpecialSwap();
        // On this path PassOver adds the swap's matches and the handler adds the blast, with 3 as
        // its number of rockets. The return keeps the patterns, planes, score and tracking below
        // from being added on top.
        if (isSmall) {
            resp.Erase(from).Animate(anims.NoEffectErase(from, true));
            resp.Erase(to).Animate(anims.NoEffectErase(to, true));
            PassOver([&] {
                NMsgUtil::Square_Erase_With_Rocket_Number(OfGroup(Group::SQUARE_ERASE), SwapPattern(map, from, to),
                                                          flow, resp, 3);
            });
            return;
        }
        resp.Pattern(patterns).Erase(from).Animate(anims.Square3x3Erase(from)).Animate(anims.NoEffectErase(from, true));
        resp.Erase(to).Animate(anims.NoEffectErase(to, true)).Pattern(squares).Pattern(jam);

        const std::array takingOff{&from, &to};
        // An EXTRA_ROCKET of 1 would ask for 5 planes. No `msg` is given, as none of these planes
        // carries a line or a bomb.
        const auto targets = NMapPickeUtil::GetRocketTarget(flow, {.squares = takingOff,
                                                                   .start = from.coordinate,
                                                                   .hasJam = hasJam,
                                                                   .count = 2 * NEraseDefine::EXTRA_ROCKET + 3,
                                                                   .patterns = resp.patterns});
        // An empty blast falls back on the current id, not on 0 as in SquareCombo.
        const uint32_t originId = squares.empty() ? GetCurrentId() : squares[0].origin_group_id;
        // The planes fan out: with a step of 30 they would leave at 52, 82 and 112. In SquareCombo
        // they all leave at the first angle.
        float angle = firstPlaneAngle;
        for (const auto& target : targets) {
            const uint32_t delay = GetNextRocketDelay(flow.timeline.CurrentTick());
            resp.Animate(anims.FlyPlane(from.coordinate, "fx_cross_extra", Seconds(delay), target.co, angle));
            resp.Pattern(EraseSquareSquare_SingleCell(map, target.co, delay, originId));
            resp.RocketTarget(target.co, delay, target.element);
            if (!jam.empty() && CanSpreadJam(target.co)) resp.Pattern(CreateJamPattern(map, target.co, delay));
            angle += NEraseDefine::ROCKET_ANGLE_STEP;
        }
        resp.AddScore("squareSquare").TrackingActivate(NEraseDefine::TRACKING_ACTIVATE_MISSILE_MISSILE);
    }

private:
    // Must stay static: a private field in each object would make the struct a non-aggregate, and
    // the brace list in DoSwap would no longer compile.
    static constexpr float firstPlaneAngle = 52;
    bool CanSpreadJam(NCoordinate co) const {
        // A place without a cell counts as one that jam cannot reach.
        const auto* cell = map.GetCell(co);
        return cell && cell->canSpreadJam();
    }
};

struct NamedAction {
    std::string_view name;
    // An action fits here only as a const method without arguments that returns nothing; what it
    // needs comes from the fields.
    void (SwapAction::*run)() const;
};
// The names must equal those in the rule table letter for letter. They need not equal the method's
// name, as SquareColor shows.
constexpr NamedAction actions[]{{"Default", &SwapAction::Default},
                                {"LineH", &SwapAction::LineH},
                                {"LineV", &SwapAction::LineV},
                                {"Bomb", &SwapAction::Bomb},
                                {"EraseColor", &SwapAction::EraseColor},
                                {"LineCross", &SwapAction::LineCross},
                                {"LineBomb", &SwapAction::LineBomb},
                                {"LineColor", &SwapAction::LineColor},
                                {"SuperBomb", &SwapAction::SuperBomb},
                                {"BombColor", &SwapAction::BombColor},
                                {"FullScreen", &SwapAction::FullScreen},
                                {"SquareBase", &SwapAction::SquareBase},
                                {"SquareLineH", &SwapAction::SquareLineH},
                                {"SquareLineV", &SwapAction::SquareLineV},
                                {"SquareBomb", &SwapAction::SquareBomb},
                                {"SquareColor", &SwapAction::SquareColor_Simulation},
                                {"SuperSquare", &SwapAction::SuperSquare}};

}  // namespace

void NSwapOverUtil::DoSwap(NEraseElement& from, NEraseElement& to, Messages patterns, NEraseFlow& flow,
                           NEraseMsgResponse& response) {
    // The groups go in as dragged piece first, so the table has to answer for both orders of a
    // pair. OfGroup then lets one action serve both.
    const auto name = RuleTables::SwapAction(from.group(), to.group());
    for (const auto& action : actions)
        if (action.name == name) {
            const SwapAction swap{from, to, patterns, flow, response};
            (swap.*action.run)();
            // Follows the action whatever it decided, so a swap that goes back reports its two
            // pieces too.
            response.SwapElement(&from, &to);
            return;
        }
    // Reached with the response untouched: no swap type has been set and the pieces are not
    // reported.
    LogError("No swap action: {0}", name);
}
