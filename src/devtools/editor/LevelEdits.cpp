// The way of all that the controller holds into a level's record and back, and the views of a new board.
#include "devtools/editor/NEditorEraseMapController.h"

namespace NMatch3Editor {

// Each kind of weights with its marks, in the order in which they are shown.
template <class Record, class Action>
void NEditorEraseMapController::ForEachWeight(Record& record, Action action) {
    // Save passes a record to fill and Load a const one, hence the template. The order matters to
    // Load, which shows the last kind that has any marks. A new kind of weights added here is
    // saved and loaded without further code.
    action(record.cellWeightConfig, _cellWeights);
    action(record.itemBoosterConfig, _itemBoosters);
    action(record.collectionWeightConfig, _collectionWeights);
    action(record.giftBoxWeightConfig, _giftBoxWeights);
    action(record.hatWeightConfig, _hatWeights);
}

// Cells of weights and intros are appended to the lists of `mapData`, not put in their place, so a
// record that already has some would keep them.
void NEditorEraseMapController::Save(NEraseMapData& mapData) {
    eraseMap().Save(mapData);
    ForEachWeight(mapData, [this](NEraseMapData::ItemBoosterConfig& config, const Marks& marks) {
        eraseMap().ForEachCell([&](NCoordinate cell) {
            // Cells with any other mark, such as 0, are not written.
            if (marks.Get(cell) == 1) config.special1Cells.push_back(cell);
            if (marks.Get(cell) == 2) config.special2Cells.push_back(cell);
        });
    });
    eraseMap().ForEachCell([&](NCoordinate cell) {
        if (_introCells.Get(cell)) mapData.introCells.push_back(cell);
    });
    // Cells that no longer qualify as targets leave the controller's own list too, so saving
    // changes more than the record.
    std::erase_if(_presetPlaneTargets, [this](NCoordinate cell) { return !IsPlaneTarget(cell); });
    mapData.presetPlaneTargets = _presetPlaneTargets;
    mapData.rulers = rulers;
}

void NEditorEraseMapController::Load(const NEraseMapData& mapData) {
    // Comes first, as the map must have its size before cells and marks are filled in.
    InitMap(mapData.width, mapData.height, mapData.subAreaWidth, mapData.subAreaHeight);
    eraseMap().Load(mapData);
    // Has to be set before InitMapBoard, which ends with UpdateRuler.
    rulers = mapData.rulers;
    const Marks* last = nullptr;
    ForEachWeight(mapData, [&](const NEraseMapData::ItemBoosterConfig& config, Marks& marks) {
        for (const NCoordinate cell : config.special1Cells) marks.Set(cell, 1);
        // A cell that stands in both lists ends up with mark 2.
        for (const NCoordinate cell : config.special2Cells) marks.Set(cell, 2);
        if (!config.special1Cells.empty() || !config.special2Cells.empty()) last = &marks;
    });
    for (const NCoordinate cell : mapData.introCells) _introCells.Set(cell, 1);
    // Intro cells win over all weights when it is chosen what to show.
    if (!mapData.introCells.empty()) last = &_introCells;
    InitMapBoard(mapData.creators);
    if (last) ShowMarks(*last, true);
    for (const NCoordinate cell : mapData.presetPlaneTargets) SetPlaneTargetCell(cell, true);
}

// `creators`: what special generators show.
void NEditorEraseMapController::InitMapBoard(const std::vector<NEraseMapData::CreatorData>& creators) {
    // Without a board there are no views to fill, but the updates below run all the same.
    if (_eraseMapBoard) {
        _eraseMapBoard->FixBoardIntoRect(*_mapArea);  // the parts of a big page are known by now
        eraseMap().ForEachCell([&](NCoordinate cell) { ShowCell(cell, creators); });
        SyncGround();
        SyncBamboo();
        for (auto* element : eraseMap().GetAllPrePlacedElements()) Show(*element);
        for (const auto& cfg : eraseMap().difficultyCfgs())
            for (auto* element : cfg.elements) ShowDifficulty(*element, false);
        // Follows the loop, so that the pieces of each difficulty have been handed over before one
        // difficulty is chosen.
        ChangeDifficultyIndex(_difficultyIndex);
    }
    UpdateRope();
    UpdatePhone();
    UpdateButtonChain();
    UpdateLampChain();
    UpdateRuler();
    UpdateSubArea();
}

void NEditorEraseMapController::ShowCell(NCoordinate cell, const std::vector<NEraseMapData::CreatorData>& creators) {
    // Cells that don't exist get no views or labels. The caller must have made sure that there is
    // a board, as it is used below without a test.
    if (!eraseMap().GetCell(cell)) return;
    for (auto* element : eraseMap().ElementsAt(cell)) Show(*element);
    ShowLabels(cell, creators);
    _eraseMapBoard->SetDropDirection(cell, eraseMap().GetDropDirection(cell));
}

// Where there is no cell, nothing falls in or is collected.
void NEditorEraseMapController::ShowLabels(NCoordinate cell, const std::vector<NEraseMapData::CreatorData>& creators) {
    if (!_eraseMapBoard) return;
    // A cell without extra info gets the default one, so the calls below still run and replace
    // what was shown before.
    const auto info = eraseMap().GetExtraInfo(cell).value_or(NEditorEraseMap::NEditorCellExtraInfo{});
    std::vector<NElementName> eles;
    // With two creators, indices 0 and 1 are looked up; -1 or 2 leaves the list of pieces empty.
    if (info.dropIndex >= 0 && info.dropIndex < static_cast<int>(creators.size()))
        for (const auto& [name, weight] : creators[static_cast<size_t>(info.dropIndex)].elements) eles.push_back(name);
    _eraseMapBoard->SetDrop(cell, info.dropIndex, info.type, eles);
    _eraseMapBoard->SetCollectPoint(cell, info.collectPoint);
    _eraseMapBoard->SetCollectionDrop(cell, info.collectionDrop);
}

}  // namespace NMatch3Editor
