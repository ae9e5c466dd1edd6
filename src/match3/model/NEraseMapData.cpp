/*
 * Turns the JSON of a level into a NEraseMapData and back. Parse runs steps that build on one
 * another: the text becomes a tree, LevelReader fills the records from it, Check tests sizes and
 * indexes, and VersionFix adapts older data. A problem found before VersionFix is thrown as
 * BadLevel and ends in Parse as one log line and a null result. LevelReader and LevelWriter both
 * go through the Describe templates, so the two directions share one list of keys. The queries
 * further down read the filled records.
 */
#include "match3/model/NEraseMapData.h"

#include <algorithm>
#include <stdexcept>

#include "engine/assets/Assets.h"
#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"

// The file ------------------------------------------------------------------------------------------------------

namespace {

using Data = NEraseMapData;

// Each record lists its keys once, for reading and for writing. Enumerations stand as names, or as numbers where
// it says Number.
template <class File>
void Describe(File& file, NCoordinate& d) {
    file("x", d.x);
    file("y", d.y);
}
template <class File>
void Describe(File& file, Data::LayerData& d) {
    file("layer", d.layer);
    file("elements", d.elements);
    file("eleParams", d.eleParams);
}
template <class File>
void Describe(File& file, Data::DecorationAreaTargetData& d) {
    // The target stands as a number here, while the targets of the level itself are written by
    // name.
    file.Number("name", d.name);
    file("needCount", d.needCount);
}
template <class File>
void Describe(File& file, Data::DecorationAreaData& d) {
    file("index", d.index);
    file("width", d.width);
    file("height", d.height);
    file("leftBottom", d.leftBottom);
    file("targets", d.targets);
}
template <class File>
void Describe(File& file, Data::PrePlaceList& d) {
    file("elements", d.elements);
    file("elementParams", d.elementParams);
}
template <class File>
void Describe(File& file, Data::ElementDropConfig& d) {
    file("elementGroupName", d.elementGroupName);
    file("total", d.total);
    file("max", d.max);
    file("min", d.min);
}
template <class File>
void Describe(File& file, Data::KeyValue& d) {
    file("k", d.k);
    file("v", d.v);
}
template <class File>
void Describe(File& file, Data::CreatorData& d) {
    file("elements", d.elements);
    file("dropOnlyElements", d.dropOnlyElements);
    file("cycleElements", d.cycleElements);
    file("cycleCount", d.cycleCount);
    file.Number("creatorType", d.creatorType);
}
template <class File>
void Describe(File& file, Data::GenPos& d) {
    file("x", d.x);
    file("y", d.y);
    file("creator", d.creator);
}
template <class File>
void Describe(File& file, Data::Target& d) {
    file("name", d.name);
    file("count", d.count);
    file("autoCount", d.autoCount);
}
template <class File>
void Describe(File& file, Data::SpecialSwapTarget& d) {
    // An empty text stands for no element here, which a plain enumeration field would refuse as an
    // unknown name.
    file.NameOrNone("specialElement1", d.specialElement1);
    file.NameOrNone("specialElement2", d.specialElement2);
    file("count", d.count);
}
template <class File>
void Describe(File& file, Data::SubAreaConfig& d) {
    file("basePoint", d.basePoint);
}
template <class File>
void Describe(File& file, Data::CollectionTarget& d) {
    file("isTarget", d.isTarget);
    file("total", d.total);
    file("min", d.min);
    file("elements", d.elements);
    file("genPos", d.genPos);
    file("collectPos", d.collectPos);
}
template <class File>
void Describe(File& file, Data::CoordinatePair& d) {
    file("from", d.from);
    file("to", d.to);
}
template <class File>
void Describe(File& file, Data::ItemBoosterConfig& d) {
    file("normal", d.normal);
    file("special1", d.special1);
    file("special2", d.special2);
    file("special1Cells", d.special1Cells);
    file("special2Cells", d.special2Cells);
}
template <class File>
void Describe(File& file, Data::MapElement& d) {
    file("x", d.x);
    file("y", d.y);
    // Unlike other names, one that isn't known is no error here, so the rest of the level still
    // loads.
    file.NameIfKnown("name", d.name);
}
template <class File>
void Describe(File& file, Data::ExtraConfig& d) {
    file("playCount", d.playCount);
    file("elements", d.elements);
    file("creators", d.creators);
}
template <class File>
void Describe(File& file, Data::RopeData& d) {
    file("ropeIndex", d.ropeIndex);
    file("color", d.color);
    file("ropeCells", d.ropeCells);
}
template <class File>
void Describe(File& file, Data::PhoneData& d) {
    file("phoneIndex", d.phoneIndex);
    file("preIndex", d.preIndex);
    file("phoneCells", d.phoneCells);
}
template <class File>
void Describe(File& file, Data::CoConnection& d) {
    file("co1", d.co1);
    file("co2", d.co2);
}
template <class File>
void Describe(File& file, Data::ButtonChainListData& d) {
    file("buttonChainListIndex", d.buttonChainListIndex);
    file("color", d.color);
    file("buttonChainCells", d.buttonChainCells);
    file("connections", d.connections);
}
template <class File>
void Describe(File& file, Data::Ruler& d) {
    file("head", d.head);
    file("bodies", d.bodies);
    file.Number("dir", d.dir);
}
template <class File>
void Describe(File& file, Data& d) {
    // A key that the file lacks leaves its field as the constructor set it, so a new entry here
    // doesn't break files without it. The version is only stored at this point; VersionFix acts on
    // it once everything is read.
    file("version", d.version);
    file("width", d.width);
    file("height", d.height);
    file("subAreaWidth", d.subAreaWidth);
    file("subAreaHeight", d.subAreaHeight);
    file.Number("mode", d.mode);
    file("limit", d.limit);
    file("backgroundPath", d.backgroundPath);
    file("layers", d.layers);
    file.Numbers("dropDirections", d.dropDirections);
    file("bambooHList", d.bambooHList);
    file("bambooVList", d.bambooVList);
    file("decorationAreaList", d.decorationAreaList);
    file("prePlacedElement", d.prePlacedElement);
    file("LimitRandomNormalConfig", d.LimitRandomNormalConfig);
    file("LimitRandomNormalUsed", d.LimitRandomNormalUsed);
    file("dropElementCountConfig", d.dropElementCountConfig);
    file("creators", d.creators);
    file("magicBoxCreator", d.magicBoxCreator);
    file("jamBagCountLimit", d.jamBagCountLimit);
    file("genPositions", d.genPositions);
    file("basePoint", d.basePoint);
    file("targets", d.targets);
    file("specialSwapTarget", d.specialSwapTarget);
    file("hintSort", d.hintSort);
    file("subAreas", d.subAreas);
    file("collectionTarget", d.collectionTarget);
    file("wormHole", d.wormHole);
    file("itemBoosterConfig", d.itemBoosterConfig);
    file("cellWeightConfig", d.cellWeightConfig);
    file("collectionWeightConfig", d.collectionWeightConfig);
    file("giftBoxWeightConfig", d.giftBoxWeightConfig);
    file("hatWeightConfig", d.hatWeightConfig);
    file("toyboxWeightConfig", d.toyboxWeightConfig);
    file("introCells", d.introCells);
    file("introCellKey", d.introCellKey);
    file("presetPlaneTargets", d.presetPlaneTargets);
    file("difficultyConfig", d.difficultyConfig);
    file("ropeList", d.ropeList);
    file("phoneList", d.phoneList);
    file("buttonChainListDatas", d.buttonChainListDatas);
    file("LampChainListDatas", d.LampChainListDatas);
    file("rulers", d.rulers);
    file("mouseRefreshCount", d.mouseRefreshCount);
}

// Thrown at any depth of the reading and caught in Parse, so the steps between need no error
// results.
struct BadLevel : std::runtime_error {
    using runtime_error::runtime_error;
};

// Fills a record from a node of the file. It knows its place, for the one line that a bad file gets.
class LevelReader {
public:
    // A reader keeps a reference to its node and a pointer to the reader above, and copies
    // neither. It may only live as long as both, which holds because each one is a temporary
    // within the call of its parent.
    explicit LevelReader(const JsonNode& node, const LevelReader* above = nullptr, std::string_view key = {},
                         int index = 0)
        : node(node), above(above), key(key), index(index) {}

    template <class T>
    void operator()(std::string_view name, T& field) const {
        // The new reader gets this one as its parent, which is how Place can later name the whole
        // path.
        if (const auto& value = node[name]) LevelReader(value, this, name).Into(field);
    }
    template <class E>
    void Number(std::string_view name, E& field) const {
        if (const auto& value = node[name]) LevelReader(value, this, name).NumberInto(field);
    }
    template <class E>
    void Numbers(std::string_view name, std::vector<E>& field) const {
        if (const auto& value = node[name])
            LevelReader(value, this, name).ListInto(field, [](const auto& reader, E& e) { reader.NumberInto(e); });
    }
    template <class E>
    void NameOrNone(std::string_view name, E& field) const {
        // With an empty or absent text the field keeps its initial value, the counterpart of the
        // empty text that LevelWriter puts out for NULL_.
        if (!node[name].Text().empty()) (*this)(name, field);
    }
    template <class E>
    void NameIfKnown(std::string_view name, E& field) const {
        // The result of the parse is left unread, which is what makes an unknown name pass.
        ParseExact(node[name].Text(), field);
    }

    template <class T>
    void Into(T& field) const {
        if constexpr (std::is_enum_v<T>) {
            // COUNT is refused although it parses: it marks the end of an enumeration, and
            // SampleElements sizes a table with it, so as an element it would index one past the
            // end.
            if (!ParseExact(node.Text(), field) || ToText(field) == "COUNT") Fail("is no " + Kind<T>());
        } else {
            if (!node.IsObject()) Fail("is no object");
            Describe(*this, field);
        }
    }
    void Into(int& field) const {
        if (!node.IsNumber()) Fail("is no number");
        // The clamp works on the double, before the cast, because casting a value that int can't
        // hold is undefined. Fractions are cut off, so 2.9 becomes 2.
        field = static_cast<int>(std::clamp<double>(node.Number(), -Data::MAX_NUMBER, Data::MAX_NUMBER));
    }
    void Into(bool& field) const {
        if (!node.IsBool()) Fail("is neither true nor false");
        field = node.Bool();
    }
    void Into(std::string& field) const {
        if (!node.IsText()) Fail("is no text");
        field = node.Text();
    }
    template <class T>
    void Into(std::optional<T>& field) const {
        // This is reached only when the key is there, so an absent key leaves the optional empty
        // and a present one always gives it a value.
        field = T{};
        Into(*field);
    }
    template <class T>
    void Into(std::vector<T>& field) const {
        ListInto(field, [](const auto& reader, T& element) { reader.Into(element); });
    }

private:
    template <class T, class Read>
    void ListInto(std::vector<T>& field, Read read) const {
        if (!node.IsArray()) Fail("is no list");
        // The limit is one entry for each cell of the largest page. It is tested before reserve,
        // so an oversized list costs no memory for records.
        if (node.Count() > Data::MAX_SIDE * Data::MAX_SIDE) Fail("has too many entries");
        field.clear();
        field.reserve(node.Count());
        for (int i = 0; i < node.Count(); ++i) {
            T element{};
            // An empty entry is not skipped but takes its place with a default value. Otherwise
            // the entries behind it would move up and no longer match their cells.
            if (node[i]) read(LevelReader(node[i], this, {}, i), element);
            field.push_back(std::move(element));
        }
    }
    template <class E>
    void NumberInto(E& field) const {
        // Reading goes through the int overload, so the type test and the clamp apply here too.
        // Only then is the value looked up, and a number without a name in the enumeration is
        // refused before the cast.
        int value = 0;
        Into(value);
        if (!TextsOf<E>().Find(value)) Fail("is no " + Kind<E>());
        field = static_cast<E>(value);
    }
    template <class E>
    static std::string Kind() {
        return TextsOf<E>().name;
    }

    std::string Place() const {
        // The path is put together from the top by recursion, and only when something fails. The
        // root adds nothing, a key adds its name and a list entry its index: "layers", then
        // "layers[2]", then "layers[2].elements", then "layers[2].elements[5]".
        if (!above) return {};
        const auto place = above->Place();
        if (key.empty()) return place + Format("[{0}]", index);
        return place.empty() ? std::string(key) : Format("{0}.{1}", place, key);
    }
    [[noreturn]] void Fail(const std::string& problem) const {
        // The root has no place of its own, so the message reads "the file is no object" there
        // and, for a field, "width is no number".
        throw BadLevel((above ? Place() : "the file") + " " + problem);
    }

    const JsonNode& node;
    const LevelReader* above;
    std::string_view key;
    int index;
};

// Offers the same calls as LevelReader, since the Describe templates are compiled against both. A
// new kind of field needs a method in each class.
class LevelWriter {
public:
    template <class T>
    void operator()(const char* name, T& field) {
        object.Add(name, Node(field));
    }
    template <class E>
    void Number(const char* name, E& field) {
        object.Add(name, static_cast<int>(field));
    }
    template <class E>
    void Numbers(const char* name, std::vector<E>& field) {
        auto list = JsonNode::Array();
        // Written as plain integers to match NumberInto, which accepts no text.
        for (E element : field) list.Add(static_cast<int>(element));
        object.Add(name, std::move(list));
    }
    template <class E>
    void NameOrNone(const char* name, E& field) {
        object.Add(name, field == E::NULL_ ? std::string() : ToText(field));
    }
    template <class E>
    void NameIfKnown(const char* name, E& field) {
        object.Add(name, ToText(field));
    }

    template <class T>
    static JsonNode Node(T& field) {
        // The order of the tests matters: enumerations go out by name, values that JsonNode can
        // hold go out as they are, and what is left must be a record with its own Describe. Lists
        // and optionals go to the overloads below, which fit them more closely.
        if constexpr (std::is_enum_v<T>) {
            return ToText(field);
        } else if constexpr (std::is_constructible_v<JsonNode, T>) {
            return field;
        } else {
            LevelWriter writer;
            Describe(writer, field);
            return std::move(writer.object);
        }
    }
    template <class T>
    static JsonNode Node(std::vector<T>& field) {
        auto list = JsonNode::Array();
        // The element is a copy because Node takes a reference that isn't const.
        for (T element : field) list.Add(Node(element));
        return list;
    }
    template <class T>
    static JsonNode Node(std::optional<T>& field) {
        return field ? Node(*field) : JsonNode();
    }

private:
    JsonNode object = JsonNode::Object();
};

void Require(bool isGood, std::string_view place, std::string_view problem) {
    if (!isGood) throw BadLevel(Format("{0} {1}", place, problem));
}

// What the board indexes with. Everything else that a file may get wrong leaves a board that can be played.
void Check(const Data& d) {
    // clamp returns its input only when it lies within the bounds, so the comparison tests both
    // ends at once: a width of 0 becomes 1, differs and is refused. This has to come before the
    // product below, which relies on positive sides.
    Require(std::clamp(d.width, 1, Data::MAX_SIDE) == d.width, "width", "is out of range");
    Require(std::clamp(d.height, 1, Data::MAX_SIDE) == d.height, "height", "is out of range");
    Require(d.subAreaWidth <= Data::MAX_SIDE, "subAreaWidth", "is out of range");
    Require(d.subAreaHeight <= Data::MAX_SIDE, "subAreaHeight", "is out of range");
    const size_t cells = static_cast<size_t>(d.width) * d.height;
    // A list with one entry per cell has to match the page exactly, since it is indexed by x +
    // width * y. On a 9 by 9 page that is 81 entries; an optional list may also have 0, but not
    // 80.
    const auto checkCells = [cells](size_t size, bool isOptional, const std::string& place) {
        Require(size == cells || (isOptional && !size), place, Format("has {0} entries for {1} cells", size, cells));
    };
    for (size_t i = 0; i < d.layers.size(); ++i) {
        checkCells(d.layers[i].elements.size(), false, Format("layers[{0}].elements", i));
        // Parameters may be missing altogether, in which case LayerData::Param answers with an
        // empty text.
        checkCells(d.layers[i].eleParams.size(), true, Format("layers[{0}].eleParams", i));
    }
    checkCells(d.dropDirections.size(), true, "dropDirections");
    checkCells(d.bambooHList.size(), true, "bambooHList");
    checkCells(d.bambooVList.size(), true, "bambooVList");
    for (size_t i = 0; i < d.genPositions.size(); ++i) {
        const auto& position = d.genPositions[i];
        const auto place = Format("genPositions[{0}]", i);
        Require(NCoordinate{position.x, position.y}.IsInBox(d.width, d.height), place, "lies outside the page");
        // The creator is an index into creators, so with 3 of them 0 to 2 are allowed, and with
        // none no position passes.
        Require(position.creator >= 0 && position.creator < static_cast<int>(d.creators.size()), place + ".creator",
                "names no creator");
    }
    Require(d.subAreas.size() <= Data::MAX_AREAS, "subAreas", "has too many entries");
    Require(d.decorationAreaList.size() <= Data::MAX_AREAS, "decorationAreaList", "has too many entries");
    const size_t weights = d.LimitRandomNormalConfig.size();
    Require(!weights || weights == 36, "LimitRandomNormalConfig", "does not have 36 entries");
    // Slots count from 1, not from 0.
    for (int slot : d.LimitRandomNormalUsed)
        Require(slot >= 1 && slot <= NEraseDefine::MAX_LIMITED_RANDOM_NORMAL_NUM, "LimitRandomNormalUsed",
                "names a slot other than 1 to 6");
    // ToDecorationArea fills each target slot of a DecorationArea from this list without looking
    // at its length, so the lower bound has to hold here. Further entries do no harm and are not
    // carried over.
    for (size_t i = 0; i < d.decorationAreaList.size(); ++i)
        Require(d.decorationAreaList[i].targets.size() >= 2, Format("decorationAreaList[{0}].targets", i),
                "has fewer than 2 entries");
}

}  // namespace

std::unique_ptr<NEraseMapData> NEraseMapData::Parse(std::string_view json, std::string_view name) {
    try {
        std::string error;
        // The tree has to outlive the reader, which only refers to its nodes.
        const auto document = JsonNode::Parse(json, &error);
        if (!document) throw BadLevel(error.empty() ? "the file is empty" : error);
        auto data = std::make_unique<NEraseMapData>();
        LevelReader(document).Into(*data);
        // The check comes before VersionFix, because the fixes index one layer with the positions
        // of another and rely on equal lengths.
        Check(*data);
        data->VersionFix();
        return data;
    } catch (const BadLevel& problem) {
        // The partly filled record is freed on the way here, so the caller gets either a complete
        // level or null. Exceptions of other types pass through.
        LogError("Level {0}: {1}", name, problem.what());
        return nullptr;
    }
}

std::unique_ptr<NEraseMapData> NEraseMapData::Load(std::string_view name) {
    // Null stands for a level without a text as well as for one that Parse refused; only Parse
    // logs here.
    const auto text = Assets::Text("Levels/" + std::string(name));
    return text ? Parse(*text, name) : nullptr;
}

JsonNode NEraseMapData::ToJson() const {
    // Describe takes its record by a reference that isn't const, because reading fills it. Writing
    // from this const method therefore works on a copy.
    auto copy = *this;
    return LevelWriter::Node(copy);
}

// Older versions --------------------------------------------------------------------------------------------------

void NEraseMapData::VersionFix() {
    // Data below version 3 is done after this branch: it takes the new version number and, for a
    // jam level, a new target count.
    if (version < 3) {
        version = MAP_VERSION;
        if (IsJamLevel()) FixJamTarget();
        return;
    }
    // Version 3 gets the whole page as its sub area, whatever the file says.
    if (version == 3) {
        subAreaWidth = width;
        subAreaHeight = height;
    }
    if (version < MAP_VERSION) FixRainbowCake();
}

void NEraseMapData::FixJamTarget() {
    const auto& objects = GetLayer(NElementLayer::OBJECT);
    const auto& ground = GetLayer(NElementLayer::SAND);
    int count = 0;
    // Counts the cells that still lack jam. With 81 cells, 5 of them absent and 10 others on JAM,
    // the target becomes 66. The test for an empty ground comes first, since a level without that
    // layer has nothing to index.
    for (size_t i = 0; i < objects.size(); ++i)
        count += NEraseDefine::HasCell(objects[i]) && (ground.empty() || ground[i] != NElementName::JAM);
    // The count from the file is replaced, not added to.
    for (auto& target : targets)
        if (target.name == NLvTarget::JAM) target.count = count;
}

// The parameter was a set of RainBowColor bits; now it is one digit for each colour.
void NEraseMapData::FixRainbowCake() {
    for (auto& layer : layers) {
        if (layer.layer != NElementLayer::OBJECT) continue;
        for (size_t i = 0; i < layer.elements.size(); ++i) {
            if (layer.elements[i] != NElementName::RAINBOW_CAKE) continue;
            // The parameters may be absent as a whole, so the list is brought to full length
            // before it is indexed; the new entries are empty texts.
            layer.eleParams.resize(layer.elements.size());
            int colours = 0;
            ParseNumber(layer.eleParams[i], colours);
            // The old number must be turned into bits before the text that holds it is cleared
            // below.
            const auto bits = GetRainbowCakeParamString(colours);
            auto& param = layer.eleParams[i];
            param.clear();
            // The bits run from the highest colour down, so colour c stands at index 6 - c. From
            // "100001" colour 6 reads index 0 and gives '6', colour 1 reads index 5 and gives '1',
            // and the others give '0'. The digits follow the order of towelColors.
            for (int c : NEraseDefine::towelColors) param += bits[6 - c] == '1' ? static_cast<char>('0' + c) : '0';
        }
        // Only the first OBJECT layer is converted, the same one that GetLayerData finds.
        return;
    }
}

std::string NEraseMapData::GetRainbowCakeParamString(int colours) {
    std::string bits;
    // Halving moves to the next lower bit, so this needs colours that are single bits without
    // gaps. If the highest were 32, the value 33 would give "100001". Zeros in front are kept, as
    // FixRainbowCake goes by position.
    for (int color = static_cast<int>(RainBowColor::Purple); color > static_cast<int>(RainBowColor::None); color /= 2)
        bits += colours & color ? '1' : '0';
    return bits;
}

// Queries ---------------------------------------------------------------------------------------------------------

const NEraseMapData::LayerData* NEraseMapData::GetLayerData(NElementLayer layer) const {
    // The first match wins if a layer is listed twice.
    for (const auto& data : layers)
        if (data.layer == layer) return &data;
    return nullptr;
}

const std::vector<NElementName>& NEraseMapData::GetLayer(NElementLayer layer) const {
    // A lasting empty list lets the method return a reference even for a layer that the level
    // lacks. Callers that index it have to test for empty first.
    static const std::vector<NElementName> nothing;
    const auto* data = GetLayerData(layer);
    return data ? data->elements : nothing;
}

NElementName NEraseMapData::GetElement(NCoordinate co) const {
    const auto& objects = GetLayer(NElementLayer::OBJECT);
    // The box test guards the index below, which goes row by row: on a page 9 wide {2, 3} is entry
    // 2 + 9 * 3 = 29.
    if (!co.IsInBox(width, height) || objects.empty()) return NElementName::NULL_;
    return objects[co.x + width * co.y];
}

std::vector<NElementLayer> NEraseMapData::GetAllLayers() const {
    // The layers keep the order of the file.
    std::vector<NElementLayer> all;
    for (const auto& data : layers) all.push_back(data.layer);
    return all;
}

bool NEraseMapData::HasTarget(NLvTarget name) const {
    return std::any_of(targets.begin(), targets.end(), [name](const auto& target) { return target.name == name; });
}

bool NEraseMapData::IsElementLevel(NElementName name, NElementLayer layer) const {
    return Contains(GetLayer(layer), name);
}

std::vector<NElementName> NEraseMapData::SampleElements() const {
    std::vector<NElementName> names;
    // One flag for each element name spares a search through the result for each cell. The names
    // come out in the order in which they first appear, each of them once.
    std::vector<bool> isListed(static_cast<size_t>(NElementName::COUNT));
    for (const auto& layer : layers)
        for (NElementName name : layer.elements) {
            if (isListed[static_cast<size_t>(name)]) continue;
            isListed[static_cast<size_t>(name)] = true;
            names.push_back(name);
        }
    return names;
}

// Records ---------------------------------------------------------------------------------------------------------

NEraseMapData::DecorationAreaData::DecorationAreaData(const DecorationArea& area)
    : index(area.index), width(area.width), height(area.height), leftBottom(area.leftBottom) {
    // Only the layout and the targets go over. Whether the area is already open is not part of the
    // record.
    for (const auto& target : area.targets) targets.push_back({target.name, target.needCount});
}

DecorationArea NEraseMapData::DecorationAreaData::ToDecorationArea() const {
    DecorationArea area{.index = index, .width = width, .height = height, .leftBottom = leftBottom};
    // The loop runs over the slots of the area, not over the list, so it needs at least that many
    // entries; Check sees to it for levels that come from Parse.
    for (size_t i = 0; i < area.targets.size(); ++i) area.targets[i] = {targets[i].name, targets[i].needCount};
    return area;
}

std::string_view NEraseMapData::LayerData::Param(size_t index) const {
    // The result is a view into this layer's own text, so it must not be kept beyond a change of
    // eleParams. An index has to be in range when there are parameters at all.
    return eleParams.empty() ? std::string_view() : eleParams[index];
}

bool NEraseMapData::DecorationAreaData::IsInDecorateArea(NCoordinate co) const {
    return NMapArea(leftBottom.x, leftBottom.y, width, height).Contains(co);
}

void NEraseMapData::ButtonChainListData::DelateConnectionsNotUsed() {
    // A connection needs both of its ends among the cells of the chain, so losing one cell drops
    // all connections that touch it.
    std::erase_if(connections, [this](const auto& c) {
        return !Contains(buttonChainCells, c.co1) || !Contains(buttonChainCells, c.co2);
    });
}

bool NEraseMapData::Ruler::HasCoord(NCoordinate coord) const { return coord == head || Contains(bodies, coord); }
