/*
 * Brings the board of the current page in and out with animations, and collects the element groups
 * its help has to explain. The entrance picks one of three patterns that turn a cell into a delay
 * in seconds, then holds back or speeds up the whole sweep to fit the time it is given. Entrance,
 * hiding and help share one walk over the pieces, so a piece that covers several cells counts once
 * in each.
 */
#include <cmath>

#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/BoardAnims.h"
#include "tables/M3Tables.h"

// The board comes and goes --------------------------------------------------------------------------------------------

void NEraseMapController::MapDisappear(std::function<void()> callback) {
    auto& grid = _eraseMapBoard->currentMapGrid();
    Tween().Run(_appearAnimTime, Bind(&grid, [&grid](float part) { grid.SetGroundViewAlpha(1 - part); }));
    grid.effectRoot().SetActive(false);
    for (const auto& view : grid.elementRoot().GetComponentsInChildren<NEraseElementView>())
        animPlayer().AddAnim(anims().Disappear(*view, _appearAnimTime));
    // No tween: whoever waits for this must hear of it.
    animPlayer().DelayCall(_appearAnimTime, [&grid, callback = std::move(callback)] {
        // The callback comes after the root is switched off, so whoever is told finds the pieces
        // gone. It may be empty: a skip of the bonus passes none.
        grid.elementRoot().SetActive(false);
        if (callback) callback();
    });
}

// An element can be found from more than one cell, so it is passed on just where its own
// coordinate is the cell looked at. Layer 0 is left out, and an action may rely on the view being
// there.
template <class Action>
void NEraseMapController::ForEachView(Action action) const {
    for (int x = 0; x < eraseMap().width(); ++x)
        for (int y = 0; y < eraseMap().height(); ++y)
            for (int layer = 1; layer < static_cast<int>(NElementLayer::COUNT); ++layer)
                for (const auto shape : {NCellShape::CENTER, NCellShape::WEST, NCellShape::SOUTH}) {
                    auto* element = eraseMap().GetElement({x, y}, static_cast<NElementLayer>(layer), shape);
                    if (element && element->view && element->coordinate == NCoordinate{x, y}) action(*element);
                }
}

void NEraseMapController::MapAppear(std::function<void()> callback, float until) {
    // Here the callback runs within this call and must be set.
    if (_eraseMaps.size() > 1 || eraseMap().isBigMap()) return callback();
    auto& grid = _eraseMapBoard->currentMapGrid();
    using Pattern = float (NEraseMapController::*)(NCoordinate) const;
    constexpr Pattern patterns[]{&NEraseMapController::Spread, &NEraseMapController::Gather,
                                 &NEraseMapController::ObliqueBelow};
    const auto delay = patterns[Random::Range(0, 3)];
    float longest = 0;
    ForEachView([&](const NEraseElement& element) { longest = std::max(longest, (this->*delay)(element.coordinate)); });
    constexpr float spring = 0.4f;
    // With 2 seconds to fill and a longest delay of 0.8, the sweep waits 2 - 0.8 - 0.4 = 0.8 and
    // the last piece starts at 1.6. With 1 second the wait is 0 and the pace 0.6 / 0.8 = 0.75, so
    // it starts at 0.6.
    const float wait = std::max(until - longest - spring, 0.0f);
    // Play begins then, whatever is still on its way: over a wide board the sweep goes faster.
    const float pace = until > spring && longest > until - spring ? (until - spring) / longest : 1;
    Tween().Wait(wait).Run(1.1f, Bind(&grid, [&grid](float part) { grid.SetGroundViewAlpha(part); }));
    ForEachView([&](NEraseElement& element) {
        animPlayer().AddAnim(anims().Appearance(element, wait + pace * (this->*delay)(element.coordinate)));
    });
    animPlayer().DelayCall(_appearAnimTime, std::move(callback));
}

void NEraseMapController::HideBoardForAppear() {
    ForEachView([](NEraseElement& element) { element.view->SetVisiable(false); });
    _eraseMapBoard->currentMapGrid().SetGroundViewAlpha(0);
}

static float CellsBetween(NCoordinate a, NCoordinate b) {
    return static_cast<float>(std::abs(a.x - b.x) + std::abs(a.y - b.y));
}

// On 9 by 9 cells the middle (4, 4) gets 0 and a corner 8 / 8 * 0.8 = 0.8 seconds. The divisor is
// at least 1 because a board of one cell has its middle at (0, 0).
float NEraseMapController::Spread(NCoordinate co) const {
    const NCoordinate center{eraseMap().width() / 2, eraseMap().height() / 2};
    return CellsBetween(co, center) / static_cast<float>(std::max(center.x + center.y, 1)) * _appearAnimTime;
}

float NEraseMapController::Gather(NCoordinate co) const { return _appearAnimTime - Spread(co); }

// The height alone divides, so a delay can pass 0.8: on 9 by 9 cells (8, 0) gets 16 / 8 * 0.8 =
// 1.6.
float NEraseMapController::ObliqueBelow(NCoordinate co) const {
    const int top = eraseMap().height() - 1;
    return CellsBetween(co, {0, top}) / static_cast<float>(std::max(top, 1)) * _appearAnimTime;
}

// Help ----------------------------------------------------------------------------------------------------------------

std::vector<std::string> NEraseMapController::GetMapAllGroup() const {
    std::vector<std::string> groups;
    const auto add = [&](const std::string& group) {
        if (!Contains(groups, group)) groups.push_back(group);
    };
    if (eraseMap().hasWormHole()) add("WORM_HOLE");
    bool hasSpecialDrop = false;
    // This call also fills in hasSpecialDrop, which therefore is read after it.
    auto kinds = eraseMap().creator.GetCreatorItemAllTypes(hasSpecialDrop);
    if (hasSpecialDrop) add("SPECIAL_DROP");
    ForEachView([&](const NEraseElement& element) {
        if (!Contains(kinds, element.name())) kinds.push_back(element.name());
    });
    for (const auto kind : kinds)
        if (const auto row = NTableManager::GetM3ElementByID(kind)) add(ToText(row->Group));
    // Counts through the enumerators, so those from NORMAL to GEM must stay consecutive numbers.
    for (int group = static_cast<int>(NElementGroup::NORMAL); group <= static_cast<int>(NElementGroup::GEM); ++group)
        if (eraseMap().HasElementGroupByInit(static_cast<NElementGroup>(group)))
            add(ToText(static_cast<NElementGroup>(group)));
    return groups;
}
