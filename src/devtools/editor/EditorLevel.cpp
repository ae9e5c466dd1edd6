/*
 * Keeps the edited level in step with its board and its file. Load fills the typed settings and
 * the board from a record, and SaveAll gathers them into one again; Text merges that record into
 * the file's text. HasChanges compares this text with `unchanged`, which is renewed when a level
 * is begun, read or written. InitMap has to come first, as nearly all else uses the board's
 * controller. Typed numbers are parsed on saving or applying, and that is where EditorError
 * arises.
 */
#include "devtools/editor/EditorLevel.h"

#include "devtools/editor/EditorError.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace NMatch3Editor {

void EditorLevel::InitMap(Ref<RectTransform> mapArea) {
    _mapController = std::make_unique<NEditorEraseMapController>(mapArea);
    New();
}

void EditorLevel::InitWeights() {
    _itemBoosterMenu = {};
    // Cells of these kinds start with 10, 1, 0, unlike the boosters, which keep the defaults 1,
    // 10, 0.
    _cellWeightMenu = _collectionWeightMenu = _giftBoxWeightMenu = _HatWeightMenu = {"10", "1", "0"};
}

void EditorLevel::Clear() {
    _map_width = NumberText(NEraseDefine::DEFAULT_MAP_W);
    _map_height = NumberText(NEraseDefine::DEFAULT_MAP_H);
    _moveMode = _isRandom = true;
    _map_limit = "20";
    _introCellKey.clear();
    _hintSort.clear();
    _backgroundPath.clear();
    InitWeights();
    InitWeightLayerMenu();
    // Load overwrites only the pairs that the file has, so the others must be invalid beforehand.
    for (auto& hole : wormHoles) hole.fill(NCoordinate::invalid);
    InitBooster();
    InitDrops();
    _hiddenAreas.clear();
    _mapController->UpdateSubArea();
}

void EditorLevel::New() {
    _fileName.clear();
    Clear();
    _jamBagCountLimit = "-1";
    _mouseMenu._mouseRefreshCount = 0;
    constexpr int w = NEraseDefine::DEFAULT_MAP_W, h = NEraseDefine::DEFAULT_MAP_H;
    _mapController->InitMap(w, h, w, h);
    _mapController->FillDefaultMap();
    // The old file has to go before Text is called, or its contents would get into the new level's
    // baseline.
    file = {};
    unchanged = Text();
}

void EditorLevel::ApplySize() {
    std::array<int, 4> sizes{};
    // All four are checked before the board is touched, so a wrong one leaves it as it was. The
    // order matters: the first two go to the sub-area, the last two to the map.
    for (size_t i = 0; const auto* typed : {&_subArea_width, &_subArea_height, &_map_width, &_map_height}) {
        sizes[i] = ToNumber(*typed);
        if (sizes[i] < 1 || sizes[i] > NEraseMapData::MAX_SIDE)
            throw EditorError(Format("宽和高必须是 1 到 {0} 的整数", NEraseMapData::MAX_SIDE));
        ++i;
    }
    _mapController->SetSubAreaSize(sizes[0], sizes[1]);
    _mapController->SetMapSize(sizes[2], sizes[3]);
    _mapController->UpdateSubArea();
    ShowWormHoles();
}

void EditorLevel::AddDifficulty(int index, int count) {
    _mapController->AddDifficulty(index, count);
    auto& creators = _mapController->eraseMap().difficultyCfgs()[static_cast<size_t>(index)].creators;
    // Only default generators are copied from the level; the special ones stay as the controller
    // made them. Both lists share their index.
    for (size_t i = 0; i < creators.size(); ++i)
        if (_dropConfigs[i].type == CreatorType::Default) creators[i] = _dropConfigs[i];
}

void EditorLevel::ShowWormHoles() {
    for (int i = 0; const auto& [start, end] : wormHoles) {
        _mapController->AddWormHole(start, true, i);
        // The number goes up only after the end is added, so both ends of a pair carry the same
        // one.
        _mapController->AddWormHole(end, false, i++);
    }
}

// Records -----------------------------------------------------------------------------------------------------------

// The board has the size that was last applied, whatever is being typed.
NEraseMapData EditorLevel::SaveAll() {
    const auto& map = _mapController->eraseMap();
    NEraseMapData data;
    data.width = map.width();
    data.height = map.height();
    data.limit = ToNumber(_map_limit);
    data.mode = _moveMode ? NMapMode::MOVE : NMapMode::TIME;
    const auto weights = [](const EditorItemBooster& menu) {
        return NEraseMapData::ItemBoosterConfig{ToNumber(menu.normalWeight), ToNumber(menu.special1Weight),
                                                ToNumber(menu.special2Weight)};
    };
    data.itemBoosterConfig = weights(_itemBoosterMenu);
    data.cellWeightConfig = weights(_cellWeightMenu);
    data.collectionWeightConfig = weights(_collectionWeightMenu);
    data.giftBoxWeightConfig = weights(_giftBoxWeightMenu);
    data.hatWeightConfig = weights(_HatWeightMenu);
    data.introCellKey = _introCellKey;
    data.hintSort = _hintSort;
    data.backgroundPath = _backgroundPath;
    _mouseMenu.Save(data);
    // Pairs that are unset, off the board or with both ends on one cell are left out of the record
    // but stay in the editor.
    for (const auto& [start, end] : wormHoles)
        if (map.IsInBox(start) && map.IsInBox(end) && start != end) data.wormHole.push_back({start, end});
    // An area must fit the board: from x = 5 with width 3 it needs a map at least 8 wide. One that
    // is left out is kept here, and returns if the board grows again.
    for (const auto& area : _hiddenAreas)
        if (area.leftBottom.x + area.width <= map.width() && area.leftBottom.y + area.height <= map.height())
            data.decorationAreaList.push_back(area);
    SaveDrops(data);
    data.jamBagCountLimit = 0;
    // The result is ignored: unlike the other numbers, a text that is none raises no error here.
    ParseNumber(_jamBagCountLimit, data.jamBagCountLimit);
    _mapController->Save(data);
    return data;
}

NEraseMapData EditorLevel::Save() {
    // Goes through the text and back, so the answer is what reading the written file would give.
    const auto data = NEraseMapData::Parse(Text(), _fileName);
    if (!data) throw EditorError("关卡数据错误");
    return *data;
}

void EditorLevel::Load(const NEraseMapData& mapData) {
    // Resets first, since the record doesn't replace everything. The file and its name are not
    // touched here; that is left to Keep.
    Clear();
    _map_width = NumberText(mapData.width);
    _map_height = NumberText(mapData.height);
    _map_limit = NumberText(mapData.limit);
    _jamBagCountLimit = NumberText(mapData.jamBagCountLimit);
    _backgroundPath = mapData.backgroundPath;
    _isRandom = _backgroundPath.empty();
    _moveMode = mapData.mode == NMapMode::MOVE;
    _hintSort = mapData.hintSort;
    const auto show = [](EditorItemBooster& menu, const NEraseMapData::ItemBoosterConfig& config) {
        menu = {NumberText(config.normal), NumberText(config.special1), NumberText(config.special2)};
    };
    show(_itemBoosterMenu, mapData.itemBoosterConfig);
    show(_cellWeightMenu, mapData.cellWeightConfig);
    show(_collectionWeightMenu, mapData.collectionWeightConfig);
    show(_giftBoxWeightMenu, mapData.giftBoxWeightConfig);
    show(_HatWeightMenu, mapData.hatWeightConfig);
    _mouseMenu.Load(mapData);
    _introCellKey = mapData.introCellKey;
    _mapController->Load(mapData);
    // Taken from the board, so this has to follow its Load.
    _subArea_width = NumberText(_mapController->eraseMap().subAreaWidth());
    _subArea_height = NumberText(_mapController->eraseMap().subAreaHeight());
    for (size_t i = 0; i < std::min(mapData.wormHole.size(), wormHoles.size()); ++i)
        wormHoles[i] = {mapData.wormHole[i].from, mapData.wormHole[i].to};
    ShowWormHoles();
    _hiddenAreas = mapData.decorationAreaList;
    LoadDrops(mapData);
}

// Files -------------------------------------------------------------------------------------------------------------

bool EditorLevel::ReadFile(const std::string& path) {
    auto text = files::Read(path);
    // Reading and parsing come before any change, so a failure leaves the open level as it was.
    auto found = text ? LevelFile::Read(std::move(*text), path) : std::nullopt;
    if (!found) return false;
    Load(found->data());
    // Keep records what the editor shows, so the level must be loaded by then.
    Keep(std::move(*found), path);
    return true;
}

void EditorLevel::Keep(LevelFile current, const std::string& path) {
    file = std::move(current);
    file.SetShown(SaveAll());
    unchanged = file.text();
    const auto slash = path.find_last_of('/');
    // For "levels/a.json" the name is "a.json" and the folder "levels". Without a slash, `npos +
    // 1` wraps to 0 and the whole path is the name.
    _fileName = path.substr(slash + 1);
    _filePath = slash == std::string::npos ? "" : path.substr(0, slash);
}

void EditorLevel::WriteFile(const std::string& path, bool isCopy) {
    // Made before the disk is touched: a wrong number throws here, and a text that can't be read
    // back is not written.
    const std::string text = Text();
    auto written = LevelFile::Read(text, path);
    if (!written || !files::Write(path, text)) throw EditorError(Format("不能保存到 {0}", path));
    LogInfo("save sucessfully at {0}", path);
    // After a copy the level keeps its old file and baseline, so its changes still count as
    // unsaved.
    if (!isCopy) Keep(std::move(*written), path);
}

bool EditorLevel::HasChanges() {
    try {
        // Compares results, not edits: a value that is changed and then changed back is no change.
        return Text() != unchanged;
    } catch (const EditorError&) {  // something was typed that is no number yet
        return true;
    }
}

}  // namespace NMatch3Editor
