/*
 * Builds the board of a page from the level data and answers simple questions about it. The
 * constructor sets up the sub-areas, then the layers, with objects late and butter last, and then
 * ropes, chains and other extras that lie on the finished cells. Fixed elements go through
 * CreateFixedElement, which refuses to overlap, while random ones go through PutNew, which
 * replaces. Random cells are filled per sub-area, with a look at what can be moved there, and
 * PostInit hides the decoration areas after construction.
 */
#include "match3/model/NEraseMap.h"

#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseGoal.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"
#include "tables/ConfigTables.h"

static std::vector<int> HintOrder(const std::string& digits) {
    std::vector<int> order;
    // Takes one digit per entry and skips other characters, so "3,1" gives 3 and 1, and "12" gives
    // 1 and 2.
    for (char digit : digits)
        if (digit >= '0' && digit <= '9') order.push_back(digit - '0');
    if (order.empty()) order = {1, 2, 3, 6};
    return order;
}

static NMapUtil<int> Weights(const NEraseMapData& data, const NEraseMapData::ItemBoosterConfig& config) {
    NMapUtil<int> weights(data.width, data.height, config.normal);
    // A cell in both lists ends up with special2, as that is set last.
    for (NCoordinate co : config.special1Cells) weights.Set(co, config.special1);
    for (NCoordinate co : config.special2Cells) weights.Set(co, config.special2);
    return weights;
}

// A sub-area size below 1 means the size of the page, so a page without sub-areas becomes a single
// area.
NEraseMap::NEraseMap(ErasePlay& play, const NEraseMapData& data, bool isMainPage)
    : NEraseMapBase(play),
      creator(data, play, isMainPage),
      presetPlaneTargets(data.presetPlaneTargets),
      areaWidth(data.subAreaWidth < 1 ? data.width : data.subAreaWidth),
      areaHeight(data.subAreaHeight < 1 ? data.height : data.subAreaHeight),
      isMain(isMainPage),
      mouseRefresh(data.mouseRefreshCount),
      collectPos(data.collectionTarget.collectPos),
      introCells(data.introCells),
      itemGenWeight(Weights(data, data.itemBoosterConfig)),
      autoSelectWeight(Weights(data, data.cellWeightConfig)),
      collectionGenWeight(Weights(data, data.collectionWeightConfig)),
      giftBoxGenWeight(Weights(data, data.giftBoxWeightConfig)),
      hatGenWeight(Weights(data, data.hatWeightConfig)),
      hintSort(HintOrder(data.hintSort)),
      emptyCells(data.width, data.height, 0) {
    InitMap(data.width, data.height);
    dropList.reserve(static_cast<size_t>(width()) * height());
    for (const auto& ruler : data.rulers) rulers.push_back({ruler, std::pmr::vector<NEraseMsg>(play.Memory())});
    if (!data.wormHole.empty()) wormHoles = {data.width, data.height, NCoordinate::invalid};
    // Stored under the exit with the entrance as value, which is the direction GetHoleHead asks
    // in.
    for (const auto& hole : data.wormHole) wormHoles.Set(hole.to, hole.from);
    InitSubAreas(data);

    // Objects and butter wait until the loop is over. The filling of random cells asks what covers
    // a cell, so the other layers must exist by then; butter is read from its data instead.
    const NEraseMapData::LayerData *objects = nullptr, *butters = nullptr;
    for (const auto& layer : data.layers) {
        layers.push_back(layer.layer);
        if (layer.layer == NElementLayer::OBJECT)
            objects = &layer;
        else if (layer.layer == NElementLayer::BUTTER)
            butters = &layer;
        else
            CreateLayer(layer);
    }
    // The creator can bring jelly to a page whose data has no layer for it.
    if (creator.HasJelly() && !Contains(layers, NElementLayer::JELLY)) layers.push_back(NElementLayer::JELLY);
    if (objects) CreateObjectLayer(data, *objects, butters);
    if (butters) CreateLayer(*butters);
    CreateBamboo(data.bambooHList, bambooHList, NElementName::BAMBOO_H);
    CreateBamboo(data.bambooVList, bambooVList, NElementName::BAMBOO_V);

    // The pieces already lying there are told to the creator, so this must follow the object
    // layer.
    if (creator.collectionCreator.isEnable)
        creator.collectionCreator.AddDrops(CountElementOfGroup(NElementGroup::COLLECTION, NElementLayer::OBJECT) +
                                           CountElementOfGroup(NElementGroup::COLLECTION_GEN, NElementLayer::OBJECT));
    LoadRope(data);
    LoadButtonChain(data);
    LoadLampChain(data);
    creator.SetupAreaGenPositions();
    InitPackingBox();
    InitPhone(data);
    InitDropDirection(data);
    // Known only now: air cells come from the object layer and directions from InitDropDirection.
    fallsStraight = !hasOwnDropDirections && !hasWormHole() && airCells().empty();
    // Comes last, when the board is complete.
    CheckAndShuffle(false);
}

void NEraseMap::PostInit(const NEraseMapData& data) {
    // The constructor doesn't use this list: CreateObjectLayer tests the areas in the level data,
    // since they are stored and hidden here, after it has run.
    for (const auto& area : data.decorationAreaList) decorationAreaList.push_back(area.ToDecorationArea());
    HideDecorationAreas();
}

// In play order: from left to right, and downwards where a page scrolls that way.
void NEraseMap::InitSubAreas(const NEraseMapData& data) {
    std::vector<NCoordinate> corners;
    for (const auto& area : data.subAreas) corners.push_back(area.basePoint);
    // The page's own corner is one of the sub-areas, so there is at least one, even if the data
    // lists none.
    corners.push_back(data.basePoint);
    // y grows upwards, so the larger one comes first: corners (0,0), (9,0) and (0,9) are played as
    // (0,9), (0,0), (9,0).
    std::stable_sort(corners.begin(), corners.end(),
                     [](NCoordinate a, NCoordinate b) { return a.x != b.x ? a.x < b.x : a.y > b.y; });
    // Two corners with the same x lie next to each other after the sort, which is why comparing
    // neighbours is enough.
    scrollsUpDown = std::adjacent_find(corners.begin(), corners.end(),
                                       [](NCoordinate a, NCoordinate b) { return a.x == b.x; }) != corners.end();
    const auto onPage = [this](NCoordinate co) {
        // The upper limit is width(), not width() - 1, because rightTop may lie on the edge of the
        // page.
        return NCoordinate{std::clamp(co.x, 0, width()), std::clamp(co.y, 0, height())};
    };
    for (NCoordinate co : corners) {
        NMapArea area(co.x, co.y, areaWidth, areaHeight);
        area.leftBottom = onPage(area.leftBottom);
        area.rightTop = onPage(area.rightTop);
        subAreas.push_back(area);
    }
}

// Layers ----------------------------------------------------------------------------------------------------------

void NEraseMap::CreateLayer(const NEraseMapData::LayerData& layer) {
    ForEachCell([&](NCoordinate co) {
        // Level data is stored row by row from y = 0: on a page 9 wide, cell (2, 1) has index 11.
        const size_t index = co.x + width() * co.y;
        // Random entries are passed over here; on the object layer FillRandomCells takes care of
        // them.
        if (NEraseDefine::IsFixedElement(layer.elements[index]))
            CreateFixedElement(co, layer.elements[index], layer.Param(index), layer.layer);
    });
}

void NEraseMap::CreateBamboo(const std::vector<bool>& flags, NMapUtil<NEraseElement*>& walls, NElementName name) {
    // A page without bamboo has an empty list, which must not be indexed.
    if (flags.empty()) return;
    ForEachCell([&](NCoordinate co) {
        if (!flags[co.x + width() * co.y]) return;
        auto* wall = NEraseElementFactory::Create(play, name);
        wall->SetCoordinate(co);
        Sample(*wall);
        // Walls are kept in a map of their own and not on a layer, so GetElement is not involved.
        walls.Set(co, wall);
    });
}

void NEraseMap::CreateFixedElement(NCoordinate co, NElementName name, std::string_view param, NElementLayer layer) {
    // A taken cell is passed over without a message, as it may belong to a large element placed
    // from an earlier cell.
    if (name == NElementName::NULL_ || GetElement(co, layer)) return;
    const auto row = NTableManager::GetM3ElementByID(name);
    if (!row || row->Layer != layer) {
        LogError("NEraseMap: {0} has no place on the layer {1}", ToText(name), ToText(layer));
        return;
    }
    auto* element = NEraseElementFactory::Create(play, name, param.empty() ? GetElementParam(name) : play.Keep(param));
    element->SetCoordinate(co);
    const auto covered = element->GetCoordinates();
    // The whole extent is tested before the first cell is set, so a refused element leaves no part
    // behind.
    if (std::ranges::any_of(covered, [&](NCoordinate at) { return GetElement(at, layer); })) {
        LogError("NEraseMap: {0} at {1} lies over another element", ToText(name), co.ToString());
        return;
    }
    // Counted after the checks, so that refused elements don't enter the creator's count.
    creator.CountDropElement(name, false, false);
    for (NCoordinate at : covered) SetElement(at, *element, false);
    Sample(*element);
}

// In place of what lies there.
NEraseElement& NEraseMap::PutNew(NCoordinate co, NElementName name, std::string_view param) {
    auto* element = NEraseElementFactory::Create(play, name, param.empty() ? GetElementParam(name) : param);
    // Clears the layer of the new element, which can be another than that of the old one; what
    // lies on other layers stays.
    RemoveElement(co, element->layer());
    SetElement(co, *element, true);
    return *element;
}

void NEraseMap::CreateRandomElement(NCoordinate co, std::string_view param, bool onlyNormal) {
    auto* element = &PutNew(co, creator.InitElement(co, onlyNormal), param);
    if (element->layer() != NElementLayer::OBJECT) return;
    // Draws again while the piece would complete a match, at most 20 times, so that a page with
    // few colours can't hang. After that the last piece stays, match or not.
    for (int rolls = 0; rolls < 20 && NPatternUtil::FindEasyPattern(*this, co, false); ++rolls)
        element = &PutNew(co, creator.InitElement(co, onlyNormal), {});
    // Jelly is rolled for normal pieces alone, and after the rerolls, so that it belongs to the
    // piece that stays.
    if (element->group() != NElementGroup::NORMAL) return;
    if (const auto jelly = creator.RollJelly(co); jelly != NElementName::NULL_) Sample(PutNew(co, jelly, {}));
}

// Marks that the group has occurred on this page; nothing here takes the mark back.
void NEraseMap::Sample(const NEraseElement& element) { groupSample[static_cast<int>(element.group())] = true; }

// Pieces may carry the currency of a festival, on the main page.
std::string_view NEraseMap::GetElementParam(NElementName name) const {
    // hasFestivalActivity also makes sure that extraData exists, which the next line relies on.
    if (!hasFestivalActivity() || !isMain || !NEraseDefine::IsNormalElement(name)) return {};
    // The smallest roll is 1, so 0 percent never hits, while 30 percent hits on rolls from 1 to
    // 30.
    return play.extraData->currencyPercent >= Random::Range(1, 100) ? NEraseDefine::festivalCurrencyPara
                                                                    : std::string_view();
}

// The object layer ------------------------------------------------------------------------------------------------

// Gives each limited-random slot a colour of its own.
void NEraseMap::DrawLimitedRandomColours(const NEraseMapData& data) {
    if (data.LimitRandomNormalConfig.empty()) return;
    constexpr int slots = NEraseDefine::MAX_LIMITED_RANDOM_NORMAL_NUM;
    std::array<bool, NEraseDefine::normalElementNames.size()> isTaken{};
    for (int slot : data.LimitRandomNormalUsed) {
        std::array<int, isTaken.size()> weights{};
        // The table has a row per colour and a column per slot, with slots numbered from 1: slot 2
        // of the third colour is at 2 * slots + 1. A taken colour keeps weight 0, and negative
        // entries count as 0.
        for (size_t c = 0; c < weights.size(); ++c)
            if (!isTaken[c]) weights[c] = std::max(data.LimitRandomNormalConfig[c * slots + slot - 1], 0);
        const auto name = NEraseRandom::RandomElementByWeight(NEraseDefine::normalElementNames, weights);
        // The names must follow each other in the enum from NORMAL_A on, in the order of
        // normalElementNames.
        isTaken[static_cast<int>(name) - static_cast<int>(NElementName::NORMAL_A)] = true;
        // Stored under the slot number as text because the level data names the slot that way in
        // the param of a cell.
        LimitParaToNormal[std::to_string(slot)] = name;
    }
}

// Cells that get a fork piece of the bake-cake event: some more than the event needs.
std::vector<bool> NEraseMap::PickForkCells(const std::vector<NElementName>& objects) const {
    std::vector<bool> isFork(objects.size());
    // The list has its full size even without forks, so callers can index it by cell.
    if (!isMain || !hasBakeCake()) return isFork;
    std::vector<size_t> cells;
    ForEachCell(subAreas[0], [&](NCoordinate co) {
        const size_t index = co.x + width() * co.y;
        if (objects[index] == NElementName::RANDOM || NEraseDefine::IsNormalElement(objects[index]))
            cells.push_back(index);
    });
    for (int left = MaxForks(); left > 0 && !cells.empty(); --left) {
        // Drawn without putting back, so no cell is picked twice. Where there are fewer cells than
        // forks, they all get one.
        const auto cell = cells.begin() + Random::Range(0, static_cast<int>(cells.size()));
        isFork[*cell] = true;
        cells.erase(cell);
    }
    return isFork;
}

void NEraseMap::CreateObjectLayer(const NEraseMapData& data, const NEraseMapData::LayerData& layer,
                                  const NEraseMapData::LayerData* butters) {
    DrawLimitedRandomColours(data);
    auto objects = layer.elements;
    // Slots are replaced before the forks are picked, so these cells can carry forks too. A slot
    // without a colour becomes an ordinary random cell.
    for (size_t i = 0; i < objects.size(); ++i) {
        if (objects[i] != NElementName::LIMIT_RANDOM_NORMAL) continue;
        const auto normal = LimitParaToNormal.find(layer.Param(i));
        objects[i] = normal == LimitParaToNormal.end() ? NElementName::RANDOM : normal->second;
    }
    const auto isFork = PickForkCells(objects);
    const auto variants = VariantNames();

    ForEachCell([&](NCoordinate co) {
        const size_t index = co.x + width() * co.y;
        const auto item = objects[index], variant = variants.Get(co);
        auto param = layer.Param(index);
        if (isFork[index]) {
            ++bakeCakeImgNum;
            param = NEraseDefine::bakeCakeForkElePara;
        }
        // The level's own entry decides whether there is a cell, so a variant can't put anything
        // where the level has none.
        if (!NEraseDefine::HasCell(item)) {
            RemoveCell(co);
            if (item == NElementName::AIR) AddAirCell(co);
        } else if (NEraseDefine::IsFixedElement(variant)) {
            // A fixed variant wins over the level's entry. If the variant is RANDOM, the entry is
            // placed first and FillRandomCells replaces it.
            CreateFixedElement(co, variant, param, NElementLayer::OBJECT);
        } else if (NEraseDefine::IsFixedElement(item)) {
            CreateFixedElement(co, item, param, NElementLayer::OBJECT);
        }
    });

    // Covered pieces can't be moved, so they don't count for the first matches.
    const auto isHeld = [&](NCoordinate co) {
        using enum NElementLayer;
        const auto isHidden = [co](const auto& area) { return area.IsInDecorateArea(co); };
        // Butter and decoration areas are read from the data, since neither has been put on the
        // board yet.
        return (butters && butters->elements[co.x + width() * co.y] == NElementName::BUTTER) ||
               GetTopElement(co, {SAND, OBJECT, BUBBLE, SPIDER_NET, NULL_}) ||
               std::any_of(data.decorationAreaList.begin(), data.decorationAreaList.end(), isHidden);
    };
    // Done once the fixed elements of the whole page lie in place, and separately for each
    // sub-area, so that each gets a first match of its own.
    for (const auto& area : subAreas) FillRandomCells(area, objects, variants, isFork, isHeld);
}

// What the variant of the main page for this play count puts where; the first entry of a cell counts.
NMapUtil<NElementName> NEraseMap::VariantNames() const {
    NMapUtil<NElementName> names(width(), height(), NElementName::NULL_);
    // Without a variant the names stay NULL_ and the level's own entries apply.
    if (const auto* variant = isMain && play.extraData ? play.extraData->difficultyCfg : nullptr)
        for (const auto& element : variant->elements)
            if (names.Get(element.x, element.y) == NElementName::NULL_) names.Set(element.x, element.y, element.name);
    return names;
}

// Fills the random cells of an area so that its most frequent colour has three pieces that can be moved.
template <class IsHeld>
void NEraseMap::FillRandomCells(const NMapArea& area, const std::vector<NElementName>& objects,
                                const NMapUtil<NElementName>& variants, const std::vector<bool>& isFork,
                                IsHeld isHeld) {
    struct RandomCell {
        NCoordinate co;
        bool isHeld;
    };
    std::vector<RandomCell> cells;
    std::vector<std::pair<NElementName, int>> colours;  // in the order first met
    // free counts the random cells still to fill whose piece can be moved, and need the pieces of
    // the chosen colour still missing.
    int free = 0, need = 3;
    bool hasSpecial = false;
    ForEachCell(area, [&](NCoordinate co) {
        const auto item = objects[co.x + width() * co.y], variant = variants.Get(co);
        const bool held = isHeld(co);
        // Held pieces don't count towards a colour, as they can't take part in a first move.
        if (!held && NEraseDefine::IsNormalElement(item)) {
            auto colour = std::find_if(colours.begin(), colours.end(), [&](const auto& c) { return c.first == item; });
            if (colour == colours.end()) colour = colours.insert(colour, {item, 0});
            ++colour->second;
        }
        hasSpecial |= !held && NEraseDefine::IsSpecialElement(item);
        // A cell is random if the variant says so, or if the level does and the variant puts
        // nothing fixed there.
        if (variant != NElementName::RANDOM && (item != NElementName::RANDOM || NEraseDefine::IsFixedElement(variant)))
            return;
        const auto* lying = GetElement(co, NElementLayer::OBJECT);
        if (!GetCell(co) || (lying && lying->coordinate != co)) return;  // no cell, or a part of something large
        cells.push_back({co, held});
        free += !held;
    });

    // On a tie the colour met first wins, as max_element returns the first of equals.
    const auto most = std::max_element(colours.begin(), colours.end(),
                                       [](const auto& a, const auto& b) { return a.second < b.second; });
    const auto colour = most == colours.end() ? AnyColour() : most->first;
    // A special that can be moved stands in for one piece, however many there are. Two red pieces
    // and a bomb give 3 - 3 = 0, so the cells are filled at random; one red piece alone leaves 2
    // to place.
    need -= (most == colours.end() ? 0 : most->second) + hasSpecial;

    // Works backwards from the last cell found. Held cells get random pieces and leave need and
    // free as they are.
    for (; !cells.empty(); cells.pop_back()) {
        const auto [co, held] = cells.back();
        const auto param = isFork[co.x + width() * co.y] ? NEraseDefine::bakeCakeForkElePara : std::string_view();
        if (held || need < 1) {
            CreateRandomElement(co, param, true);
        } else {
            // This piece isn't drawn by InitElement, so it is reported to the creator here.
            creator.CountDropElement(colour, false, false);
            PutNew(co, colour, param);
            // A piece that would complete a match gives way to a random one while free is at least
            // need. With need 2 and free 1 it stays, match or not.
            if (free >= need && NPatternUtil::FindEasyPattern(*this, co, false))
                CreateRandomElement(co, param, true);
            else
                --need;
        }
        free -= !held;
    }
}

// One of the colours that the first creator drops.
NElementName NEraseMap::AnyColour() const {
    // If the first creator drops no normal element, the fallback colours are used, so that there
    // is something to choose from.
    auto colours = creator.creators[0].GetElements();
    std::erase_if(colours, [](NElementName name) { return !NEraseDefine::IsNormalElement(name); });
    if (colours.empty()) colours.assign(NEraseElementCreator::fallBack.begin(), NEraseElementCreator::fallBack.end());
    return GameUtils::RandomElement(colours);
}

// Queries ---------------------------------------------------------------------------------------------------------

bool NEraseMap::enableSmallRocketArea() const { return play.extraData && play.extraData->EnableSmallRockerArea; }
// Without extraData these questions about switches and events are answered with false.
bool NEraseMap::hasFestivalActivity() const { return play.extraData && play.extraData->currencyId > 0; }
bool NEraseMap::hasBakeCake() const { return play.extraData && play.extraData->HasBakeCake(); }
int NEraseMap::MaxForks() { return NTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum + 5; }

template <class Test>
static int CountElements(const NEraseMap& map, NElementLayer layer, Test test) {
    int count = 0;
    map.ForEachCell([&](NCoordinate co) {
        const auto* element = map.GetElement(co, layer);
        // Counts cells, not elements: one that covers four cells adds 4, since it is entered in
        // each of them.
        count += element && test(*element);
    });
    return count;
}

int NEraseMap::CountElementOfGroup(NElementGroup group, NElementLayer layer) const {
    return CountElements(*this, layer, [group](const auto& element) { return element.group() == group; });
}

int NEraseMap::CountElementOfName(NElementName name, NElementLayer layer) const {
    return CountElements(*this, layer, [name](const auto& element) { return element.name() == name; });
}

bool NEraseMap::GetHoleHead(NCoordinate exit, NCoordinate& entrance) const {
    // The entrance is written in either case; on false it holds the invalid coordinate and must
    // not be used.
    entrance = wormHoles.Get(exit);
    return entrance != NCoordinate::invalid;
}

// Text ------------------------------------------------------------------------------------------------------------

static std::string ShortName(const NEraseElement& element) {
    using enum NElementName;
    switch (element.name()) {
        case LINE_H:
            return "-";
        case LINE_V:
            return "|";
        case BOMB:
            return "*";
        case COLOR_ERASE:
            return "@";
        case SQUARE_ERASE:
            return "+";
        default: {
            const auto name = ToText(element.name());
            // The last letter is enough for normal elements: NORMAL_A is printed as A. Other names
            // are written in lower case, with a question mark while the element is not active.
            if (NEraseDefine::IsNormalElement(element.name())) return name.substr(name.size() - 1);
            return ToLower(name) + (element.isActive ? "" : "?");
        }
    }
}

std::string NEraseMap::Print(const NEraseGoal* goal) const {
    std::string text;
    for (NElementLayer layer : layers) {
        NMapUtil<std::string> names(width(), height(), "");
        // Columns are at least 1 wide and grow with their longest name, so the subtraction in the
        // padding below can't go negative.
        std::vector<size_t> widths(width(), 1);
        ForEachCell([&](NCoordinate co) {
            const auto* element = GetElement(co, layer);
            // A dot is an empty cell, a tilde an air cell and a blank no cell.
            names.Set(co, element ? ShortName(*element) : IsInside(co) ? "." : IsAirCell(co) ? "~" : " ");
            widths[co.x] = std::max(widths[co.x], names.Get(co).size());
        });
        text += ToText(layer) + "\n";
        // Starts with the highest y, as y grows upwards and the text runs down.
        for (int y = height() - 1; y >= 0; --y) {
            std::string row;
            for (int x = 0; x < width(); ++x) {
                row += (x ? " " : "") + names.Get(x, y);
                row.append(widths[x] - names.Get(x, y).size(), ' ');
            }
            // Cuts the padding at the end. In a blank row nothing is found, npos + 1 wraps to 0,
            // and an empty line remains.
            text += row.substr(0, row.find_last_not_of(' ') + 1) + "\n";
        }
    }
    return goal ? text + "goals: " + goal->Print() + "\n" : text;
}
