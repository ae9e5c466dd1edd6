/*
 * Shows the player moves that are possible: pieces glow, nudge and swell, markers flash, and a
 * line runs around cells. `_hintSeq` stands for the running hint; while it is set, new hints for
 * moves are refused, and `HideHint` has to end it first. The pieces in motion lie in
 * `_hintedPieces` with their raised drawing orders, and the outlines in two lists that run side by
 * side. Markers are borrowed from the pool and kept until `PutMarker` returns them.
 */
#include "core/numbers/GeometryUtils.h"
#include "engine/base/Contains.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/view/board/BoardMarks.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/recipes/BoardAnims.h"

using NEraseDefine::NORMAL_SCALE;

// Of length 1, or 0 where there is no way.
static Vector2 Way(Vector2 from, Vector2 to) {
    const Vector2 way = to - from;
    const float length = way.Length();
    return length > 0.00001f ? way / length : Vector2();
}
static float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }

static bool IsSpecialOr(std::initializer_list<NElementGroup> groups, const NEraseElement* element) {
    return element && element->view &&
           (NEraseDefine::IsSpecialElement(element->group()) || Contains(groups, element->group()));
}

// Moves -----------------------------------------------------------------------------------------------------------

void BoardAnims::HintNormal(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to, bool isSpecialSwap,
                            bool justHighlightAndScale) {
    if (isEmptyAnim || _hintSeq) return;
    HideOutLines();
    // The moving piece always glows. The cell it moves to glows only in a swap of specials, and is
    // taken out otherwise even if `cos` names it.
    std::vector<NCoordinate> lit = cos;
    lit.push_back(from);
    if (isSpecialSwap)
        lit.push_back(to);
    else
        std::erase(lit, to);
    for (const NCoordinate co : lit) {
        const auto* cell = _eraseMap->GetCell(co);
        if (!cell) continue;
        const auto* element = cell->GetTopElement(NElementLayer::SAND);
        // If the top piece may not glow, the one in the object layer takes its place, but only
        // when highlighting was asked for and not at the target cell. Otherwise this cell stays
        // dark.
        if (!IsSpecialOr({NElementGroup::NORMAL, NElementGroup::PAW}, element))  // the piece below its cover, then
            element = justHighlightAndScale && co != to ? cell->Get(NElementLayer::OBJECT) : nullptr;
        if (element && element->view) ShowOutLine(*element->view);
    }
    if (!_eraseMap->GetCell(from)) return;

    // The outlines brighten with the breath of the pieces. Each loop takes 1.82 seconds.
    const auto fade = [this](float start, float end) {
        // The list is read at every tick, so outlines that `FadeOutLines` has taken over are no
        // longer touched here. The clamp is needed for `OutBack`, which shoots past its end: at
        // 1.1 the way from 1 to 0 would give -0.1.
        return Step([this, start, end](float part) {
            for (const auto& outLine : _outLineRenders)
                if (outLine) outLine->color.a = std::clamp(Lerp(start, end, part), 0.0f, 1.0f);
        });
    };
    _hintBreaths = 0;
    // The motions of the pieces run once, so each loop builds them anew. `Breathe` must come
    // before `Pulse`, because it empties the list to which both add.
    _hintSeq = Tween(_mapBoard)
                   .Then(Step([this, cos, from, to, justHighlightAndScale] {
                       Breathe(from, to);
                       if (justHighlightAndScale) Pulse(cos, from, to);
                   }))
                   .Run(0.5f, fade(0, 1))
                   .Ease(Easing::OutSine)
                   .Run(0.175f, fade(1, 0.9f))
                   .Ease(Easing::OutSine)
                   .Run(0.175f, fade(0.9f, 1))
                   .Ease(Easing::OutSine)
                   .Run(0.9f, fade(1, 0))
                   .Ease(Easing::OutBack)
                   .Then(Step([this] {
                       LowerHinted();
                       // The sixth loop reaches this after five full loops and 1.75 seconds, at
                       // about 10.85 seconds. Later loops come here as well, but then
                       // `FadeHintLine` finds the line switched off.
                       constexpr int loopsOfTheLine = 6;
                       if (++_hintBreaths >= loopsOfTheLine) FadeHintLine();
                   }))
                   .Wait(0.07f)
                   .Loop(-1);
}

void BoardAnims::ShowOutLine(NEraseElementView& view) {
    // A view may be asked for twice, for example when `cos` already holds the moving piece. It
    // gets one entry only.
    if (Contains(_outLineElementViews, Ref<NEraseElementView>(&view))) return;
    const auto outLine = view.ShowOutLine();
    if (!outLine) return;
    outLine->color = Color{1, 1, 1, 0};
    // Both lists must grow together, as `FadeOutLines` pairs them by index.
    _outLineRenders.push_back(outLine);
    _outLineElementViews.push_back(&view);
}

void BoardAnims::HideOutLines() {
    // The renderers are dropped first, so the breath has nothing left to colour when the outlines
    // go.
    _outLineRenders.clear();
    for (const auto& view : std::exchange(_outLineElementViews, {}))
        if (view) view->HideOutLine();
}

// The player has moved: they fade with what comes to rest.
void BoardAnims::FadeOutLines() {
    // Both lists are taken over and left empty. A new hint can then light pieces at once while the
    // old outlines are still fading.
    const auto renders = std::exchange(_outLineRenders, {});
    const auto views = std::exchange(_outLineElementViews, {});
    for (size_t i = 0; i < views.size(); ++i) {
        // The fade gives up when the view now shows another element, or when a new hint has lit it
        // again. Otherwise it would darken an outline that is not its own.
        const auto isStillHere = [this, view = views[i], element = views[i] ? views[i]->element() : nullptr] {
            return view && element && view->element() == element && !Contains(_outLineElementViews, view);
        };
        if (!isStillHere() || !renders[i]) continue;
        Tween()
            .Run(0.12f, Step([isStillHere, outLine = renders[i], from = renders[i]->color.a](float part) {
                     if (isStillHere() && outLine) outLine->color.a = Lerp(from, 0.0f, part);
                 }))
            .Then(Step([isStillHere, view = views[i]] {
                if (isStillHere()) view->HideOutLine();
            }));
    }
}

// All that would move nudges towards its new cell, above what lies there.
void BoardAnims::Breathe(NCoordinate from, NCoordinate to) {
    _hintedPieces.clear();
    const auto* cell = _eraseMap->GetCell(from);
    if (!cell) return;
    const auto* target = _eraseMap->GetTopElement(to);
    const Vector2 way = Way(from.ToMapPosition(), to.ToMapPosition()) * NEraseDefine::CELL_SIZE;
    // The nudge goes 13 hundredths of a cell towards the target, back to 10, out to 13 again and
    // then home. If both cells are the same, `Way` gives 0 and the piece only swells.
    const Vector2 far = way * 0.13f, near = way * 0.1f;
    // The layers from 2 up to the objects get the same motion, so what lies together in the cell
    // moves as one.
    for (int layer = 2; layer <= static_cast<int>(NElementLayer::OBJECT); ++layer) {
        const auto* element = cell->Get(static_cast<NElementLayer>(layer));
        if (!element || !element->view) continue;
        element->view->Reset();
        auto& root = element->view->root().transform();
        const auto go = [&root](Vector2 place, float scale, float seconds, Easing easing) {
            return Tween(root)
                .MoveTo(place, seconds)
                .Ease(easing)
                .With(Tween(root).ScaleTo(scale, seconds).Ease(easing));
        };
        Tween steps(root);
        steps.Idles();
        steps.Append(go(far, 1.1f, 0.5f, Easing::OutSine))
            .Append(go(near, 1.08f, 0.175f, Easing::OutSine))
            .Append(go(far, 1.1f, 0.175f, Easing::OutSine))
            .Append(go({}, NORMAL_SCALE, 0.9f, Easing::OutBack));
        // The motion is kept with its view, so that `HideHint` can stop it halfway.
        _hintedPieces.push_back({.view = element->view, .motion = std::move(steps)});
        // Layer 2 is raised by 10 steps and layer 5 by 7, so a lower number ends up higher.
        if (target && target->view) Raise(_hintedPieces.back(), *target->view, 12 - layer);
    }
}

void BoardAnims::Raise(HintedPiece& piece, const NEraseElementView& target, int layerCount) {
    const auto picture = piece.view->root().GetComponentInChildren<SpriteRenderer>();
    const auto other = target.sceneObject().GetComponentInChildren<SpriteRenderer>();
    // A piece that is drawn above the other already stays as it is.
    if (!picture || !other || other->sortingOrder < picture->sortingOrder) return;
    // The picture ends up that many steps and 2 above the target. If a step were 10, a picture at
    // 40 with a target at 50 and 5 steps would be raised by 62, to 102.
    piece.raisedBy = other->sortingOrder + layerCount * NEraseDefine::elementLayerStep - picture->sortingOrder + 2;
    // All renderers below the root are raised by the same amount, which keeps their order among
    // each other. The old orders are noted for `LowerHinted`.
    for (const auto& renderer : piece.view->root().GetComponentsInChildren<Renderer>(true)) {
        piece.orders.emplace_back(renderer, renderer->sortingOrder);
        renderer->sortingOrder += piece.raisedBy;
    }
    piece.view->FixOutLineOrder(other->sortingOrder + 1);
}

void BoardAnims::LowerHinted() {
    for (auto& [view, motion, raisedBy, orders] : _hintedPieces) {
        // The notes are taken out while they are used, so a second call does no harm. That happens
        // when `HideHint` comes after the end of a breath.
        for (const auto& [renderer, order] : std::exchange(orders, {}))  // unless it shows another piece by now
            if (renderer && renderer->sortingOrder == order + raisedBy) renderer->sortingOrder = order;
        if (view) view->FixOutLineOrder(0);
    }
}

// What the moving piece would match with swells together with it.
void BoardAnims::Pulse(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to) {
    for (const NCoordinate co : cos) {
        // The moving piece has its motion from `Breathe` already, and what lies in the target cell
        // keeps still. Pieces whose top element is neither normal nor special do not swell.
        if (co == from || co == to || !IsSpecialOr({NElementGroup::NORMAL}, _eraseMap->GetTopElement(co))) continue;
        const auto* element = _eraseMap->GetElement(co, NElementLayer::OBJECT);
        if (!element || !element->view) continue;
        element->view->Reset();
        Tween steps(element->view->root());
        steps.Idles();
        steps.ScaleTo(1.1f, 0.5f)
            .Ease(Easing::OutSine)
            .ScaleTo(1.08f, 0.175f)
            .Ease(Easing::OutSine)
            .ScaleTo(1.1f, 0.175f)
            .Ease(Easing::OutSine)
            .ScaleTo(NORMAL_SCALE, 0.9f)
            .Ease(Easing::OutBack)
            .Target(&element->view->root().transform());
        _hintedPieces.push_back({.view = element->view, .motion = std::move(steps)});
    }
}

void BoardAnims::HintSpecial(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to) {
    if (isEmptyAnim || _hintSeq) return;  // the marker belongs to the pair that glows
    // The marker comes second, as `HintNormal` would be refused if a hint were running, and both
    // must speak of the same pair.
    HintNormal(cos, from, to, true, true);
    const bool isRow = from.y == to.y;
    // The marker sits at the cell with the smaller coordinate. For a swap between (4, 2) and (3,
    // 2) that is (3, 2), with the marker turned by -90.
    const NCoordinate first = (isRow ? from.x < to.x : from.y < to.y) ? from : to;
    ShowMarker(_fxSpecialHint, "FX_hint", first);
    // The turn has to follow `ShowMarker`, which sets the rotation back.
    if (_fxSpecialHint) _fxSpecialHint->transform().SetAngle(isRow ? -90 : 0);
}

void BoardAnims::HintDoubleTap(NCoordinate doubleTap) {
    if (isEmptyAnim || _hintSeq) return;
    const auto* element = _eraseMap->GetElement(doubleTap, NElementLayer::OBJECT);
    if (!element || !element->view) return;
    auto& root = element->view->root().transform();
    Tween bounce(root);
    // Five swings of 0.1 seconds end at the normal scale, well before the hint itself is over.
    for (const float scale : {1.15f, 0.85f, 1.05f, 0.95f, NORMAL_SCALE})
        bounce.ScaleTo(scale, 0.1f).Ease(Easing::OutSine);
    _hintedPieces = {{.view = element->view, .motion = std::move(bounce)}};
    FxWithDuration("FX_tishi_1", doubleTap, 1);

    constexpr float duration = 1.7f;
    ShowMarker(_fxDoubleTapFlash, "fx_cell_flash", doubleTap);
    _fxDoubleTapFlash->transform().SetLocalScale(1.1f);
    if (const auto flash = _fxDoubleTapFlash->GetComponent<NEraseCellFlash>()) flash->Hint(duration);
    // Unlike the hint for a move, which loops until it is stopped, this one puts itself away after
    // 1.7 seconds.
    _hintSeq = Tween(_mapBoard).Wait(duration).Then(Step([this] { HideHint(); }));
}

void BoardAnims::HideHint() {
    if (_hintLineRender) {
        // A fade may still be running on the line. It has to stop before the line goes back to the
        // pool, where others may take it.
        Tweens::Kill(*_hintLineRender);
        _hintLineRender->startColor = _hintLineRender->endColor = Color{};
        PutMarker(_hintLineObject, "HintBorder");
        _hintLineRender = {};
    }
    FadeOutLines();
    // The sequence goes before the pieces are lowered, or its next loop would raise them again. It
    // is taken out of the field first, so new hints are possible from here on.
    if (const auto running = std::exchange(_hintSeq, {})) Tween(*running).Kill();
    // This needs the list of pieces, so it comes before the list is emptied below.
    LowerHinted();
    for (auto& [view, motion, raisedBy, orders] : std::exchange(_hintedPieces, {})) {
        // A motion that has run out has left its piece at rest in its cell. Only those stopped
        // halfway are led back, within 0.1 seconds.
        if (!view || motion.IsOver()) continue;
        motion.Kill();
        auto& root = view->root().transform();
        Tween(root).MoveTo({}, 0.1f).With(Tween(root).ScaleTo(NORMAL_SCALE, 0.1f));
    }
    PutMarker(_fxSpecialHint, "FX_hint");
    PutMarker(_fxDoubleTapFlash, "fx_cell_flash");
}

// Markers that stay until they are put back -----------------------------------------------------------------------

void BoardAnims::ShowMarker(Ref<SceneObject>& marker, std::string_view fxName, NCoordinate co) {
    const auto pool = NEraseElementPool::Instance();
    // The pool is asked only if no marker is held yet. A further call moves the same marker to the
    // new cell and starts its particles again.
    if (!marker && pool) marker = &pool->GetFx(fxName, _mapBoard.currentMapGrid().effectRoot());
    if (!marker) return;
    marker->SetActive(true);
    marker->transform().SetLocalPosition(co.ToMapPosition());
    marker->transform().SetLocalRotation({});
    for (const auto& system : marker->GetComponentsInChildren<ParticleSystem>()) system->Restart(false);
}

void BoardAnims::PutMarker(Ref<SceneObject>& marker, std::string_view fxName) {
    const auto pool = NEraseElementPool::Instance();
    if (marker && pool) pool->PutFx(fxName, marker);
    // The reference is cleared even if there is no pool to take the marker back.
    marker = {};
}

void BoardAnims::SpecialUseHint(NCoordinate co) {
    // This marker has a field of its own and is not touched by `HideHint`. It stays until
    // `HideSpecialBoosterUseHint` is called.
    if (!isEmptyAnim) ShowMarker(_fxSpecialBoosterHint, "FX_tishi_2", co);
}

void BoardAnims::HideSpecialBoosterUseHint() {
    if (!isEmptyAnim) PutMarker(_fxSpecialBoosterHint, "FX_tishi_2");
}

// A line around cells ---------------------------------------------------------------------------------------------

void BoardAnims::ShowHintLineRender(const std::vector<NCoordinate>& cos) {
    if (isEmptyAnim || cos.empty()) return;
    // The line is borrowed once and kept. While it is switched on, a further call changes nothing,
    // even with other cells; after it has faded, it is drawn anew.
    if (!_hintLineRender) {
        ShowMarker(_hintLineObject, "HintBorder", {0, 0});
        _hintLineRender = _hintLineObject ? _hintLineObject->GetComponent<LineRenderer>() : Ref<LineRenderer>();
        if (!_hintLineRender) return PutMarker(_hintLineObject, "HintBorder");
    } else if (_hintLineObject->IsActiveSelf()) {
        return;
    }
    // Along the sides that have one of the cells on one hand only. A corner is the lower left one of its cell.
    struct Side {
        NCoordinate step, sides[2];  // the two cells that the step passes between
    };
    // A step is part of the border if just one of its two cells belongs to the group. For the
    // single cell (3, 3) the walk starts at corner (3, 3), goes right, up, left and down, and is
    // back after four steps.
    static constexpr Side ways[]{{{-1, 0}, {{-1, 0}, {-1, -1}}},
                                 {{1, 0}, {{0, 0}, {0, -1}}},
                                 {{0, 1}, {{-1, 0}, {0, 0}}},
                                 {{0, -1}, {{-1, -1}, {0, -1}}}};
    const auto place = [this](NCoordinate corner) {
        return Vector2(
            _mapBoard.Coordinate2WordPos(static_cast<float>(corner.x) - 0.5f, static_cast<float>(corner.y) - 0.5f));
    };
    // The lower left corner of the first cell must lie on the border. If the group surrounds it,
    // no step is possible and no line comes out.
    const NCoordinate start = cos[0];
    NCoordinate corner = start, last{0, 0};
    std::vector<Vector2> border{place(start)};
    // The walk ends at its starting corner, or after 30 steps at the latest. It follows one border
    // only, so holes and separate groups get no line.
    constexpr int longest = 30;
    for (int steps = 0; steps < longest && (steps == 0 || corner != start); ++steps)
        for (const auto& [step, sides] : ways) {
            // Without this the walk could turn round, as the side it has just come along is a
            // border too.
            const bool isBack = last != NCoordinate(0, 0) && step + last == NCoordinate(0, 0);
            if (isBack || Contains(cos, corner + sides[0]) == Contains(cos, corner + sides[1])) continue;
            corner = corner + step;
            last = step;
            border.push_back(place(corner));
            break;
        }
    _hintLineRender->points = GeneRoundedBorder(border);
    _hintLineRender->startColor = _hintLineRender->endColor = Color{};
    _hintLineObject->SetActive(true);
}

std::vector<Vector2> BoardAnims::GeneRoundedBorder(const std::vector<Vector2>& border) {
    std::vector<Vector2> rounded;
    // Fewer than two points make no border, and the result is empty.
    const size_t count = border.size() < 2 ? 0 : border.size() - 1;  // the last point repeats the first
    bool isCut = false;                                              // the corner that comes next
    for (size_t i = 0; i < count; ++i) {
        const Vector2 now = border[i], next = border[(i + 1) % count], after = border[(i + 2) % count];
        // A corner that the last round has replaced by a curve must not be added as a sharp point
        // as well.
        if (!std::exchange(isCut, false)) rounded.push_back(now);
        const bool isLast = i + 1 == count;
        if (Dot(Way(now, next), Way(next, after)) < 0.1f) {
            // The curve begins a fifth of a side before the corner and ends a fifth after it. With
            // a side of 100 and the corner at (100, 0), it runs from (80, 0) to (100, 20).
            const Vector2 begin = now + (next - now) * 0.8f, end = next + (after - next) * 0.2f;
            constexpr int points = 20;
            for (int point = 0; point < points; ++point)
                rounded.emplace_back(
                    GameUtils::CalculateCubicBezierPoint(static_cast<float>(point) / points, begin, next, end));
            isCut = true;
            if (!isLast) continue;
            // The last round curves the very first corner, which was added sharp at the start.
            // That point is removed, and the new first one is repeated to close the line.
            rounded.erase(rounded.begin());
            rounded.push_back(rounded.front());
        } else if (isLast) {
            rounded.push_back(next);
        }
    }
    return rounded;
}

void BoardAnims::FadeHintLine() {
    // The loop of the hint keeps calling this after the line has gone, so a line that is absent or
    // switched off is passed over.
    if (!_hintLineRender || !_hintLineObject->IsActiveSelf()) return;
    // The fade is tied to the line itself, by which `HideHint` can find and stop it.
    Tween(*_hintLineRender)
        .Run(0.5f, Step([this](float part) {
                 if (_hintLineRender)
                     _hintLineRender->startColor = _hintLineRender->endColor = Color{1, 1, 1, 1 - part};
             }))
        .Then(Step([this] {
            // The line is only switched off and not given back, so `ShowHintLineRender` can draw
            // it again without the pool.
            if (_hintLineObject) _hintLineObject->SetActive(false);
        }));
}
