/*
 * Picks the next kind by weighted random draws and holds those draws to the limits of the level.
 * At construction the level data becomes weight tables, queues for each column and counters for
 * each group. A drop from a generator first takes the queue of its column, then the cycle list of
 * its creator, and only then a weighted roll. Counts of what is on the board feed back into the
 * next roll, so a caller has to report erased elements as well, or full groups stay shut.
 * Generators come into force for drops only after SetupAreaGenPositions; until then each cell uses
 * the first creator.
 */
#include "match3/model/NEraseElementCreator.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"

using Creator = NEraseElementCreator;
using Chance = Creator::CreatorNormal::Chance;

// Weights are whole numbers that keep the fractions of what eases a level.
static int Scaled(float weight) { return static_cast<int>(std::clamp(weight, 0.0f, 200000.0f) * 10000); }

// The order matters: the index of a jelly here is also its index in jellyProbability.
static constexpr std::array jellies{NElementName::JELLY_L1, NElementName::JELLY_L2, NElementName::JELLY_L3};
static constexpr auto jamBags = {NElementName::JAM_BAG1, NElementName::JAM_BAG2, NElementName::JAM_BAG3};

// A name without a row gives NULL_, which DropCount finds in no configuration, so such a name is
// never counted.
static NElementGroup GroupOf(NElementName name) {
    const auto row = NTableManager::GetM3ElementByID(name);
    return row ? row->Group : NElementGroup::NULL_;
}

// Some names stand for no element of their own, such as RANDOM, and some elements are larger than the one cell that is
// free. What falls with no piece leaves its cell empty, so that a generator would never come to rest.
static bool CanBeDropped(NElementName name) {
    const auto row = NTableManager::GetM3ElementByID(name);
    // fallingLayers is a mask with one bit for each layer. The shift binds tighter than the &, so
    // this tests the bit of the row's own layer.
    return row && NEraseDefine::IsFixedElement(name) && std::max(row->Width, row->Height) <= 1 &&
           NEraseCell::fallingLayers >> static_cast<int>(row->Layer) & 1;
}

bool Creator::CanReplaceAPiece(NElementName name) {
    // The row can be read without a check, because CanBeDropped has already refused names that
    // have none.
    return CanBeDropped(name) && NTableManager::GetM3ElementByID(name)->Layer == NElementLayer::OBJECT;
}

// Texts that name no droppable kind are skipped without a message. Order and repeats are kept, and
// the cycle list relies on both.
static std::vector<NElementName> KnownNames(const std::vector<std::string>& texts) {
    std::vector<NElementName> names;
    for (const auto& text : texts)
        if (NElementName name; ParseExact(text, name) && CanBeDropped(name)) names.push_back(name);
    return names;
}

// One creator -----------------------------------------------------------------------------------------------------

Creator::CreatorNormal::CreatorNormal(const NEraseMapData::CreatorData& data, const NEraseMapExtraData* extraData)
    : creatorType(data.creatorType), cycleDropCfgList(KnownNames(data.cycleElements)), cycleCfgCount(data.cycleCount) {
    // These kinds fall from generators but are left out of the table for the start of the level.
    const auto dropOnly = KnownNames(data.dropOnlyElements);
    for (const auto& [name, value] : data.elements) {
        if (!CanBeDropped(name)) {
            LogError("NEraseElementCreator: {0} can't be dropped", ToText(name));
            continue;
        }
        Chance chance{name, GroupOf(name), 0};
        const auto jelly = std::find(jellies.begin(), jellies.end(), name);
        // The value of a jelly is a percentage, not a weight. Its entry stays in the table with
        // weight 0, so a weighted roll can't draw it and RollJelly decides about it separately.
        if (jelly != jellies.end()) {
            jellyProbability[jelly - jellies.begin()] = value;
            hasJelly = true;
        } else {
            chance.weight = Scaled(static_cast<float>(value));
        }
        // The modified weight replaces the one from the level, it doesn't multiply it: a value of
        // 3 gives 30000, and a modification of 2.5 turns that into 25000. Jellies are passed over,
        // since their percentages aren't weights.
        if (extraData && jelly == jellies.end()) {
            const auto modified = extraData->defaultDropWeightModify.find(name);
            if (modified != extraData->defaultDropWeightModify.end()) {
                const int weight = Scaled(modified->second);
                LogInfo("Modify drop {0} {1}->{2}", ToText(name), chance.weight, weight);
                chance.weight = weight;
            }
        }
        elements.push_back(chance);
        if (!Contains(dropOnly, name)) elementsInit.push_back(chance);
    }
}

static NElementName Roll(const std::vector<Chance>& table, const Creator::Limits& limits) {
    // The buffer is shared by all calls, so rolls must not run on several threads at once.
    static std::vector<int> weights;  // of this roll; kept so that a drop allocates nothing
    const auto roll = [&](auto isLeftOut) {
        weights.clear();
        // One scaled weight can reach 2,000,000,000, which just fits an int. Two of them don't,
        // hence the wider sum.
        long long sum = 0;
        for (const auto& chance : table) {
            // What is left out gets weight 0 instead of being skipped, so that weights and table
            // keep the same indices.
            weights.push_back(isLeftOut(chance) ? 0 : chance.weight);
            sum += weights.back();
        }
        // An empty table, or one in which all is left out, ends in the fallback, so a roll always
        // names a kind.
        if (sum > 0) return NEraseRandom::RandomElementByWeight(table, weights).name;
        static constexpr std::array equal{1, 1, 1};
        return NEraseRandom::RandomElementByWeight(Creator::fallBack, equal);
    };
    // A forced group overrides the rest: the excepted name and the full groups are not looked at
    // then. If the table holds no kind of the forced group, the roll goes on as an ordinary one
    // with those exceptions.
    const auto isForced = [&](const Chance& chance) { return chance.group == limits.mustDrop; };
    if (limits.mustDrop != NElementGroup::NULL_ && std::any_of(table.begin(), table.end(), isForced))
        return roll([&](const Chance& chance) { return !isForced(chance); });
    return roll([&](const Chance& chance) {
        return chance.name == limits.exceptName || limits.exceptGroups[static_cast<int>(chance.group)];
    });
}

// Once bonus time has had all its matches.
static const std::vector<Chance>& PlainColours() {
    // Built at the first call and then kept. Weight 1 needs no scaling, because only the
    // proportions within one table count.
    static const std::vector<Chance> table = [] {
        std::vector<Chance> colours;
        for (NElementName name : NEraseDefine::normalElementNames) colours.push_back({name, NElementGroup::NORMAL, 1});
        return colours;
    }();
    return table;
}

NElementName Creator::CreatorNormal::RollName(const Limits& limits, bool isBonusRunOut) const {
    // The limits hold for the plain colours too, so a name that would lengthen a column of equal
    // pieces is still left out.
    return Roll(isBonusRunOut ? PlainColours() : elements, limits);
}

// The list must not be empty, which IsCycleDrop checks. The position belongs to the generator's
// cell, so two generators with the same creator advance independently. With three entries and
// index 2, this returns the third, goes back to index 0 and counts one more pass.
NElementName Creator::CreatorNormal::NextOfCycle(CycleRuntime& cycle) const {
    const auto name = cycleDropCfgList[cycle.cycleRunIndex++];
    if (cycle.cycleRunIndex == static_cast<int>(cycleDropCfgList.size())) {
        cycle.cycleRunIndex = 0;
        ++cycle.cycleRunCount;
    }
    return name;
}

NElementName Creator::CreatorNormal::RollNameInit(const Limits& limits) const { return Roll(elementsInit, limits); }

NElementName Creator::CreatorNormal::RollJelly(bool mustDrop) const {
    if (!hasJelly) return NElementName::NULL_;
    // When a jelly is due, the percentages serve as weights among the levels, so the draw is only
    // about which one.
    if (mustDrop) return NEraseRandom::RandomElementByWeight(jellies, jellyProbability);
    // The levels are tried in order, and a later one gets its chance only if those before it
    // missed. The test for above 0 is needed because a draw of 0 would pass the comparison even at
    // 0 percent; it also saves a draw, which matters for the sequence of random numbers.
    for (size_t i = 0; i < jellies.size(); ++i)
        if (jellyProbability[i] > 0 && NEraseRandom::Range(0, 100) <= jellyProbability[i]) return jellies[i];
    return NElementName::NULL_;
}

NElementName Creator::CreatorNormal::DropColor(int color) const {
    // The first match in table order wins, whatever the weights of others of that colour. The
    // constructor let in only names with a row, so the row is read without a check.
    for (const auto& chance : elements)
        if (chance.weight > 0 && chance.group == NElementGroup::NORMAL &&
            NTableManager::GetM3ElementByID(chance.name)->EraseColor == color)
            return chance.name;
    return NElementName::NULL_;
}

// The entries stay in the table with weight 0: Drops and GetElements no longer report them,
// IsDropElement still does. The table for the start keeps its weights.
void Creator::CreatorNormal::ClearElementWeight(std::initializer_list<NElementName> names) {
    for (auto& chance : elements)
        if (Contains(names, chance.name)) chance.weight = 0;
}

bool Creator::CreatorNormal::Drops(NElementName name) const {
    return std::any_of(elements.begin(), elements.end(),
                       [name](const auto& chance) { return chance.name == name && chance.weight > 0; });
}

std::vector<NElementName> Creator::CreatorNormal::GetElements() const {
    std::vector<NElementName> names;
    for (const auto& chance : elements)
        if (chance.weight > 0) names.push_back(chance.name);
    return names;
}

bool Creator::CreatorNormal::IsCycleDrop(const CycleRuntime* cycle) const {
    // With a count of 2 and a list of three, the first six drops come from the list and the later
    // ones are rolled.
    return cycle && !cycleDropCfgList.empty() && (cycleCfgCount <= 0 || cycle->cycleRunCount < cycleCfgCount);
}

NElementName Creator::CreatorCollection::RollName() const { return NEraseRandom::RandomElement(elements); }

// All creators of a page ------------------------------------------------------------------------------------------

Creator::NEraseElementCreator(const NEraseMapData& mapData, const ErasePlay& play, bool isMainPage)
    : magicBoxCreator(mapData.magicBoxCreator.value_or(NEraseMapData::CreatorData()), nullptr),
      play(play),
      positions(mapData.genPositions),
      genCreators(mapData.width, mapData.height, -1),
      areaGenPositions(genCreators),
      cycleRuntimes(mapData.width, mapData.height, {}),
      collectionGenPositions(mapData.collectionTarget.genPos),
      prePlaced(mapData.width),
      jamBagCountLimit(mapData.jamBagCountLimit) {
    const auto* extra = isMainPage ? play.extraData : nullptr;  // it was chosen for that page's creators
    const auto* variant = extra ? extra->difficultyCfg : nullptr;
    for (size_t i = 0; i < mapData.creators.size(); ++i) {
        // A variant replaces a creator only at the same index and only if the level marks it as
        // Default; creators of other types stay as the level has them. The modified weights go to
        // the first creator alone, even when it comes from the variant.
        const bool isReplaced =
            variant && mapData.creators[i].creatorType == CreatorType::Default && i < variant->creators.size();
        creators.emplace_back(isReplaced ? variant->creators[i] : mapData.creators[i], i == 0 ? extra : nullptr);
    }
    // CreatorOf falls back on the first creator, so there has to be one. This one has an empty
    // table and draws from the fallback.
    if (creators.empty()) creators.emplace_back(NEraseMapData::CreatorData(), nullptr);

    for (const auto& position : positions) genCreators.Set(position.x, position.y, position.creator);

    const auto& collection = mapData.collectionTarget;
    collectionCreator = {collection.min, collection.total, 0, collection.isTarget, collection.elements};
    // Collection items take the place of a piece, so kinds that don't fit its single cell or lie
    // on another layer are removed.
    std::erase_if(collectionCreator.elements, [](NElementName name) { return !CanReplaceAPiece(name); });

    // Columns beyond the width of the page are ignored, and those for which the level gives
    // nothing keep an empty queue.
    for (size_t x = 0; x < std::min(prePlaced.size(), mapData.prePlacedElement.size()); ++x)
        prePlaced[x] = {mapData.prePlacedElement[x].elements, mapData.prePlacedElement[x].elementParams};

    for (const auto& config : mapData.dropElementCountConfig) {
        NElementGroup group = NElementGroup::NULL_;
        ParseExact(config.elementGroupName, group);
        // Unknown group names are dropped. If a group is configured twice, the first entry counts.
        if (group == NElementGroup::NULL_ || group == NElementGroup::COUNT || DropCount(group)) continue;
        dropCountConfigs.push_back({group, config.total, config.max, config.min});
    }
}

// Until this call the map holds -1 everywhere, so IsGenPosition is false for each cell.
// InitElement reads genCreators directly and doesn't depend on it.
void Creator::SetupAreaGenPositions() { areaGenPositions = genCreators; }

bool Creator::IsCollectionGenPosition(NCoordinate co) const { return Contains(collectionGenPositions, co); }

// Height grows with y. The cell itself isn't tested for being a generator.
bool Creator::IsFirstGenPosition(NCoordinate co) const {
    return std::none_of(positions.begin(), positions.end(),
                        [co](const auto& position) { return position.x == co.x && position.y > co.y; });
}

const Creator::CreatorNormal& Creator::CreatorOf(const NMapUtil<int>& generators, NCoordinate co,
                                                 bool withoutSpecial) const {
    // A cell without a generator holds -1, which becomes 0 and thus the first creator.
    const auto& creator = creators[std::max(generators.Get(co), 0)];
    return withoutSpecial && creator.creatorType == CreatorType::Special ? creators[0] : creator;
}

// Limits of the groups --------------------------------------------------------------------------------------------

Creator::ElementDropCountInfo* Creator::DropCount(NElementGroup group) {
    for (auto& info : dropCountConfigs)
        if (info.elementGroupName == group) return &info;
    return nullptr;
}

// Of the element's group; null where nothing is counted.
Creator::ElementDropCountInfo* Creator::DropCount(NElementName name, bool isCycleDrop) {
    auto* info = dropCountConfigs.empty() ? nullptr : DropCount(GroupOf(name));
    // Where a group has a total, cycle drops are not counted at all. Dropping and erasing must
    // therefore pass the same flag for an element, or the count on the board drifts.
    return info && isCycleDrop && info->cfgTotal >= 1 ? nullptr : info;
}

static bool IsFull(const Creator::ElementDropCountInfo& info) {
    // The total limits all drops of the play, the maximum what lies on the board at one time. With
    // a total of 10 and a maximum of 3, the group is shut at three on the board and opens again
    // after an erase, until ten have dropped.
    return (info.cfgTotal >= 1 && info.total >= info.cfgTotal) || (info.max >= 1 && info.current >= info.max);
}

static bool IsScarce(const Creator::ElementDropCountInfo& info) {
    // A group with none on the board is not scarce: with a minimum of 2, one element calls for
    // another, zero doesn't. A full group is never forced.
    return info.current >= 1 && info.min >= 1 && info.current < info.min && !IsFull(info);
}

// At the start a group of which there is nothing yet has no limits, not even a total that is used up.
Creator::Limits Creator::DropLimits(bool isInit) const {
    Limits limits;
    for (const auto& info : dropCountConfigs) {
        if (isInit && info.current < 1) continue;
        limits.exceptGroups[static_cast<int>(info.elementGroupName)] = IsFull(info);
        // Only one group can be forced in a roll; of several scarce ones the first in the
        // configuration wins.
        if (limits.mustDrop == NElementGroup::NULL_ && IsScarce(info)) limits.mustDrop = info.elementGroupName;
    }
    return limits;
}

void Creator::CountDropElement(NElementName name, bool isCycleDrop, bool sameGroup) {
    auto* info = DropCount(name, isCycleDrop);
    if (!info) return;
    ++info->current;
    // With sameGroup the element counts as present on the board but uses up nothing of the total.
    if (!sameGroup) ++info->total;
}

void Creator::CountEraseElement(NElementName name, bool isCycleDrop) {
    // The count stops at 0, since elements that were never counted can be erased too. The total is
    // not given back.
    if (auto* info = DropCount(name, isCycleDrop)) info->current = std::max(info->current - 1, 0);
}

void Creator::PrepareJamBags() {
    // Only exactly 0 removes the bags from the creators. A negative limit moves further from 0
    // with each bag and so never gets here.
    if (jamBagCountLimit) return;
    for (auto& creator : creators) creator.ClearElementWeight(jamBags);
}

void Creator::CheckJamBag(NElementName name) {
    if (Contains(jamBags, name)) --jamBagCountLimit;
}

// Rolls -----------------------------------------------------------------------------------------------------------

NElementName Creator::InitElement(NCoordinate co, bool onlyNormal) {
    auto limits = DropLimits(true);
    // This replaces a scarce group that DropLimits may have chosen.
    if (onlyNormal) limits.mustDrop = NElementGroup::NORMAL;
    const auto name = CreatorOf(genCreators, co, true).RollNameInit(limits);
    CountDropElement(name, false, false);
    return name;
}

bool Creator::HasPrePlaced(NCoordinate co) const {
    // Only the topmost generator of a column uses its queue. The column is checked first because
    // it indexes prePlaced.
    return co.x >= 0 && co.x < static_cast<int>(prePlaced.size()) && IsFirstGenPosition(co) &&
           prePlaced[co.x].next < prePlaced[co.x].elements.size();
}

// Kinds that cannot be made without their parameter.
static bool NeedsNumber(NElementName name) {
    switch (GroupOf(name)) {
        case NElementGroup::COLOR_BOX:
        case NElementGroup::RAINBOW_CAKE:
        case NElementGroup::PACKING_BOX_BORDER:
        case NElementGroup::PACKING_BOX_CENTER:
            return true;
        default:
            return false;
    }
}

Creator::Drop Creator::DropElement(const NEraseMapBase& map, NCoordinate co, bool isInBonus) {
    Drop drop;
    auto* cycle = genCreators.Get(co) < 0 ? nullptr : cycleRuntimes.Find(co);
    if (HasPrePlaced(co)) {
        auto& queue = prePlaced[co.x];
        // The entry is used up even if it turns out not to be droppable; the drop is then rolled
        // like any other.
        const size_t index = queue.next++;
        // The list of parameters may be shorter than that of the elements. The view points into
        // the queue, whose strings must outlive the drop.
        const std::string_view param = index < queue.params.size() ? queue.params[index] : std::string_view();
        drop.name = queue.elements[index];
        if (drop.name == NElementName::LIMIT_RANDOM_NORMAL) {
            const auto normal = map.LimitParaToNormal.find(param);
            // Without an entry for the parameter the name becomes RANDOM, which CanBeDropped
            // refuses, so the roll below decides.
            drop.name = normal == map.LimitParaToNormal.end() ? NElementName::RANDOM : normal->second;
        }
        if (CanBeDropped(drop.name)) {
            if (NeedsNumber(drop.name)) drop.param = param;
            // Queued elements ignore the limits but are counted, so they affect the rolls that
            // follow.
            CountDropElement(drop.name, false, false);
            return drop;
        }
    }
    // This has to come before the roll, which reads the weights that it may clear.
    PrepareJamBags();
    drop.creator = &CreatorOf(areaGenPositions, co, isInBonus);
    auto limits = DropLimits(false);
    limits.exceptName = GetExceptElement(map, co);
    drop.isCycleDrop = drop.creator->IsCycleDrop(cycle);
    drop.name =
        drop.isCycleDrop ? drop.creator->NextOfCycle(*cycle) : drop.creator->RollName(limits, play.isBonusRunOut);
    CountDropElement(drop.name, drop.isCycleDrop, false);
    CheckJamBag(drop.name);
    return drop;
}

bool Creator::IsPreplacedCoord(NCoordinate co, bool isInBonus) const {
    if (co.x < 0 || co.x >= static_cast<int>(prePlaced.size())) return false;
    if (HasPrePlaced(co)) return true;
    const auto& creator = CreatorOf(areaGenPositions, co, isInBonus);
    const auto isDropped = [](const auto& chance) { return chance.weight > 0; };
    // With a single kind of positive weight there is nothing to choose, so the drop counts as
    // fixed.
    if (std::count_if(creator.elements.begin(), creator.elements.end(), isDropped) == 1) return true;
    if (genCreators.Get(co) < 0) return false;
    const auto cycle = cycleRuntimes.Get(co);
    return creator.IsCycleDrop(&cycle);
}

NElementName Creator::GetExceptElement(const NEraseMapBase& map, NCoordinate co) {
    // The walk follows the direction in which pieces fall from cell to cell, so it also goes round
    // bends. A cell without a direction is taken to lead down.
    auto direction = map.GetCellDirection(co, true);
    if (direction == NDirection::NONE) direction = NDirection::BOTTOM;
    auto name = NElementName::NULL_;
    int equal = 0;
    // A path is at most as long as the page has cells.
    for (int steps = map.width() * map.height(); steps > 0 && direction != NDirection::NONE; --steps) {
        co = co + direction;
        const auto* cell = map.GetCell(co);
        if (cell && cell->isFrozen()) break;
        // Cells without an object are passed over and don't break the row of equal pieces.
        if (const auto* element = cell ? cell->Get(NElementLayer::OBJECT) : nullptr) {
            if (element->forzen()) break;
            // The first object sets the name. If it can't be matched, the name stays NULL_, the
            // next test fails and nothing is excepted. Four times NORMAL_A returns NORMAL_A; three
            // and then another kind return NULL_.
            if (name == NElementName::NULL_ && element->canMatch()) name = element->name();
            if (element->name() != name) break;
            if (++equal == 4) return name;
        }
        const auto next = map.GetCellDirection(co, true);
        // A next cell that points straight back would send the walk to and fro between two cells.
        if (next == NEraseDefine::OppDir(direction)) break;
        direction = next;
    }
    return NElementName::NULL_;
}

NElementName Creator::RollJelly(NCoordinate co) {
    const auto* info = DropCount(NElementGroup::JELLY);
    if (info && IsFull(*info)) return NElementName::NULL_;
    // A full group gives no jelly and a scarce one is sure to ask for one; without a configuration
    // only the percentages decide.
    const auto name = CreatorOf(areaGenPositions, co, false).RollJelly(info && IsScarce(*info));
    if (name != NElementName::NULL_) CountDropElement(name, false, false);
    return name;
}

NElementName Creator::SimpleRoll(NCoordinate co) const {
    // No limits apply and nothing is counted, but the draw still advances the random numbers.
    return CreatorOf(areaGenPositions, co, false).RollName({}, play.isBonusRunOut);
}

NElementName Creator::GiftBoxDrop(bool isForecast) {
    PrepareJamBags();
    // The contents of a gift box follow neither the limits of the groups nor their counters.
    const auto name = magicBoxCreator.RollName({}, play.isBonusRunOut);
    if (!isForecast) CheckJamBag(name);
    return name;
}

// Queries ---------------------------------------------------------------------------------------------------------

bool Creator::HasJelly() const {
    return std::any_of(creators.begin(), creators.end(), [](const auto& creator) { return creator.hasJelly; });
}

std::vector<const Creator::CreatorNormal*> Creator::ActiveCreators() const {
    std::vector<const CreatorNormal*> active;
    for (const auto& position : positions)
        if (!Contains(active, &creators[position.creator])) active.push_back(&creators[position.creator]);
    // The pointers lead into creators and hold only as long as that vector isn't resized. Equality
    // is by address, so two creators with the same contents are both listed.
    return active;
}

std::vector<NElementName> Creator::GetCreatorItemAllTypes(bool& specialDrop) const {
    std::vector<NElementName> names;
    const auto add = [&names](const CreatorNormal& creator) {
        // Weights are not looked at, so jellies and cleared jam bags are named too.
        for (const auto& chance : creator.elements)
            if (!Contains(names, chance.name)) names.push_back(chance.name);
    };
    specialDrop = false;
    for (const auto* creator : ActiveCreators()) {
        specialDrop |= creator->creatorType == CreatorType::Special;
        add(*creator);
    }
    // The kinds from gift boxes are added, but their creator has no say in specialDrop.
    add(magicBoxCreator);
    return names;
}

bool Creator::IsDropElement(NElementName name) const {
    for (const auto* creator : ActiveCreators())
        for (const auto& chance : creator->elements)
            if (chance.name == name) return true;
    return false;
}

// Compares addresses: a copy of a creator is not found, nor is the one for gift boxes.
bool Creator::haveCreator(const CreatorNormal& creator) const { return Contains(ActiveCreators(), &creator); }
