/*
 * Reads a level's text and writes it back with changes only where the level was changed. A
 * LevelFile keeps the text as `source` and, in `shown`, the JSON of what the editor made of it.
 * Write compares the present state with `shown` and has ChangedText carry the difference into the
 * text. SetShown therefore has to come after Read and before the first edit; until then `shown`
 * holds the defaults of a new level. Both sides go through WithoutTheUsual, so defaults that the
 * editor fills in don't count as changes.
 */
#include "devtools/editor/LevelFile.h"

#include "devtools/editor/EditorDrops.h"
#include "devtools/editor/LevelText.h"
#include "tables/ConfigTables.h"
#include "tables/M3Tables.h"

namespace NMatch3Editor {

namespace {

// What covers several cells stands in its first one.
void LeaveOutCovered(const NEraseMapData& data, NEraseMapData::LayerData& layer) {
    // A 2 x 2 piece at (3, 1) on a board 9 wide has indices 12, 13, 21 and 22; 12 stays and the
    // others become EMPTY. Both loops count upwards, so the first cell is met before those it
    // covers.
    for (int x = 0; x < data.width; ++x)
        for (int y = 0; y < data.height; ++y) {
            const auto name = layer.elements[static_cast<size_t>(x + y * data.width)];
            const auto row = NTableManager::GetM3ElementByID(name);
            if (!row || (row->Width < 2 && row->Height < 2)) continue;
            for (int i = x; i < std::min(x + row->Width, data.width); ++i)
                for (int j = y; j < std::min(y + row->Height, data.height); ++j) {
                    const auto cell = static_cast<size_t>(i + j * data.width);
                    // Cells with another name aren't part of this piece and are kept.
                    if ((i == x && j == y) || layer.elements[cell] != name) continue;
                    layer.elements[cell] = NElementName::EMPTY;
                    if (!layer.eleParams.empty()) layer.eleParams[cell].clear();
                }
        }
}

// The editor's records say much that is understood anyway. Files don't.
JsonNode WithoutTheUsual(NEraseMapData data) {
    // All or nothing: one differing entry keeps the whole list, as its entries are found by their
    // place.
    const auto clearIfAll = [](auto& list, const auto& value) {
        if (std::ranges::all_of(list, [&](const auto& item) { return item == value; })) list.clear();
    };
    // Compares names by their order in the enum, both ends included.
    const auto has = [&](auto first, auto last) {
        return std::ranges::any_of(data.GetLayer(NElementLayer::OBJECT),
                                   [=](auto name) { return name >= first && name <= last; });
    };
    for (auto& layer : data.layers) LeaveOutCovered(data, layer);
    // Puts the object layer first; the others keep their order.
    std::ranges::stable_partition(data.layers, [](const auto& layer) { return layer.layer == NElementLayer::OBJECT; });
    clearIfAll(data.dropDirections, NDirection::NONE);
    clearIfAll(data.bambooHList, false);
    clearIfAll(data.bambooVList, false);
    if (std::ranges::all_of(data.prePlacedElement, [](const auto& column) { return column.elements.empty(); }))
        data.prePlacedElement.clear();
    if (data.subAreas.empty()) data.subAreaWidth = data.subAreaHeight = 0;
    // The first difficulty is the level itself.
    if (data.difficultyConfig.size() == 1 && data.difficultyConfig[0].elements.empty()) data.difficultyConfig.clear();
    if (!has(NElementName::LIMIT_RANDOM_NORMAL, NElementName::LIMIT_RANDOM_NORMAL)) {
        clearIfAll(data.LimitRandomNormalConfig, 1);
        if (data.LimitRandomNormalConfig.empty()) data.LimitRandomNormalUsed.clear();
    }

    // What untouched drop settings would save, made once and used for all levels.
    static const auto usual = [] {
        NEraseMapData fresh;
        EditorDrops().SaveDrops(fresh);
        return fresh.ToJson();
    }();
    auto json = data.ToJson();
    if (json["magicBoxCreator"] == usual["magicBoxCreator"] && !has(NElementName::GIFT_BOX1, NElementName::GIFT_BOX3))
        json.Remove("magicBoxCreator");
    auto& creators = json.Find("creators")->Nodes();
    const auto isUsed = [&](size_t index) {
        return std::ranges::count(data.genPositions, static_cast<int>(index), &NEraseMapData::GenPos::creator) > 0;
    };
    // Cells refer to creators by index, so only the end of the list can be cut. If a cell uses
    // creator 2 of four, at most creator 3 goes, and only if it equals the usual one at that
    // place.
    while (!creators.empty() && !isUsed(creators.size() - 1) &&
           creators.back() == usual["creators"][static_cast<int>(creators.size()) - 1])
        creators.pop_back();
    return json;
}

}  // namespace

LevelFile::LevelFile() : source("\xEF\xBB\xBF{}\n"), shown(NEraseMapData().ToJson()) {
    // Missing from `shown`, they always differ from the present state and so get written into a
    // new file.
    for (const char* key : {"width", "height", "limit"}) shown.Remove(key);  // each file says them
}

std::optional<LevelFile> LevelFile::Read(std::string text, std::string_view name) {
    auto data = NEraseMapData::Parse(text, name);
    if (!data) return {};
    LevelFile file;
    file.source = std::move(text);
    // What an older version says otherwise is brought up to date here, too.
    auto document = JsonNode::Parse(file.source);
    // A text without a version counts as current and isn't converted.
    const long long version = document["version"].Integer(NEraseMapData::MAP_VERSION);
    if (version < NEraseMapData::MAP_VERSION) {
        document.Set("version", NEraseMapData::MAP_VERSION);
        // The old text is read a second time as if it were of the present version. Where this
        // differs from `data`, read by its true version, the text has to change to keep its
        // meaning.
        auto was = NEraseMapData::Parse(document.Print(), name)->ToJson();
        // `was` must tell the version that the text still has, so that the new number is seen as a
        // change as well.
        was.Set("version", version);
        data->version = NEraseMapData::MAP_VERSION;
        file.source = ChangedText(file.source, was, data->ToJson());
    }
    file.read = std::move(*data);
    return file;
}

void LevelFile::SetShown(const NEraseMapData& asShown) { shown = WithoutTheUsual(asShown); }

std::string LevelFile::Write(const NEraseMapData& asShown) const {
    const auto now = WithoutTheUsual(asShown);
    // With no difference the text comes back byte for byte, its layout included.
    return now == shown ? source : ChangedText(source, shown, now);
}

}  // namespace NMatch3Editor
