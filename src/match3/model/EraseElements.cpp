/*
 * Builds the board elements that carry state of their own and decides which messages they accept.
 * Create picks the class for a kind, and its constructor turns the parameter text into typed
 * fields; runtimeParam writes the current value back as text where a class overrides it. Ropes,
 * chains, packing boxes and phones also need a second step after construction, which ties them to
 * their neighbours or their line and relies on the element's coordinate. CanHandleMsgExt only
 * answers and changes nothing, while methods such as TriggerCandle and SetReadyToErase change the
 * state.
 */
#include "match3/model/EraseElements.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapBase.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"
#include "tables/ConfigTables.h"

// The fallback goes in as the start value and stays when the text is no number. The clamp applies
// to both, so the result lies within MAX_NUMBER on either side of zero.
static int Number(std::string_view param, int otherwise = 0) {
    ParseNumber(Trimmed(param), otherwise);
    return std::clamp(otherwise, -NEraseMapData::MAX_NUMBER, NEraseMapData::MAX_NUMBER);
}

NEraseEnergyBombElement::NEraseEnergyBombElement(ErasePlay& play, NElementName name, std::string_view param,
                                                 NCellShape shape)
    : NEraseElement(play, name, param, shape), energy(NTableManager::GetGameConfigByID(1)->M3EnergyBombCapacity) {}

std::string NEraseEnergyBombElement::runtimeParam() const { return NumberText(energy); }

NEraseDishElement::NEraseDishElement(ErasePlay& play, NElementName name, std::string_view text, NCellShape shape)
    : NEraseElement(play, name, text, shape), dishCount(Number(text, 4)) {
    // Writes the number back as text, so a dish without a parameter carries "4" from here on. The
    // argument is called text because an argument named param would hide the member that is set
    // here.
    param = play.Keep(NumberText(dishCount));
}

std::string NEraseDishElement::runtimeParam() const { return NumberText(dishCount); }

// Rainbow cake ----------------------------------------------------------------------------------------------------

NEraseRainbowCakeElement::NEraseRainbowCakeElement(ErasePlay& play, NElementName name, std::string_view param,
                                                   NCellShape shape)
    : NEraseElement(play, name, param, shape) {
    // The digits are kept as one number in the common value, where level, runtimeParam and
    // CanHandleMsgExt all read them.
    SetCommonValue(COLOR, Number(param));
}

int NEraseRainbowCakeElement::level() const {
    int count = 0;
    // Counts the digits that are not 0, from the right: 1204 gives 4, 0, 2, 1 and so level 3. A
    // value of 0 gives level 0.
    for (int digits = GetCommonValue(COLOR); digits > 0; digits /= 10) count += digits % 10 != 0;
    return count;
}

std::string NEraseRainbowCakeElement::runtimeParam() const { return NumberText(GetCommonValue(COLOR)); }

bool NEraseRainbowCakeElement::CanHandleMsgExt(MsgName msg, int color) const {
    // Without a colour, everything but a neighbour's notice is accepted. This also keeps colour 0
    // from matching a 0 digit below.
    if (color < 1) return msg != MsgName::NEIGHBOR_NOTIFY;
    for (int digits = GetCommonValue(COLOR); digits > 0; digits /= 10)
        if (digits % 10 == color) return true;
    return false;
}

// Plain states ----------------------------------------------------------------------------------------------------

NEraseSatueElement::NEraseSatueElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape)
    : NEraseElement(play, name, param, shape), exchangeable(play.extraData && play.extraData->StatueExchangeable) {}

NEraseColorBoxElement::NEraseColorBoxElement(ErasePlay& play, NElementName name, std::string_view param,
                                             NCellShape shape)
    : NEraseElement(play, name, param, shape), woodColor(Number(param)) {}

std::string NEraseColorBoxElement::runtimeParam() const { return NumberText(woodColor); }

bool NEraseColorBoxElement::CanHandleMsgExt(MsgName msg, int color) const {
    // A coloured message must match the box exactly, whatever its type. One without a colour
    // counts unless it is a neighbour's notice.
    return color ? color == woodColor : msg != MsgName::NEIGHBOR_NOTIFY;
}

NEraseFlapElement::NEraseFlapElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape)
    : NEraseElement(play, name, param, shape), currentRound(play.operationRound) {
    // Only the word "False", in any case and with blanks around it, makes the flap start inactive.
    // An empty parameter leaves it active.
    isActive = !SameIgnoringCase(Trimmed(param), "False");
}

NEraseMouseHoleElement::NEraseMouseHoleElement(ErasePlay& play, NElementName name, std::string_view param,
                                               NCellShape shape)
    : NEraseElement(play, name, param, shape), holeState(param == "1" ? HoleState::MOUSE : HoleState::EMPTY) {}

NEraseLimitedRandomNormalElement::NEraseLimitedRandomNormalElement(ErasePlay& play, NElementName name,
                                                                   std::string_view param, NCellShape shape)
    : NEraseElement(play, name, param, shape), colorIndex(Number(param)) {}

NEraseStrongBoxElement::NEraseStrongBoxElement(ErasePlay& play, NElementName name, std::string_view text,
                                               NCellShape shape)
    : NEraseElement(play, name, text, shape), layerCount(Number(text, 5)) {
    // As with the dish, the parameter is set to the number in use, here "5" when none was given.
    param = play.Keep(NumberText(layerCount));
}

NEraseCupboardElement::NEraseCupboardElement(ErasePlay& play, NElementName name, std::string_view text,
                                             NCellShape shape)
    : NEraseElement(play, name, text, shape),
      cupLevel(name == NElementName::CUPBOARD_1 ? 10 : 11),
      msgGroupIds(play.Memory()),
      forecastMsgIds(play.Memory()),
      ignoreMsgIds(play.Memory()) {
    param = play.Keep(NumberText(Number(text, 11)));
}

NEraseHatElement::NEraseHatElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape)
    : NEraseElement(play, name, param, shape), hatLevel(Number(param, hatMaxLevel)), closed(hatLevel == 0) {}

// Packing box -----------------------------------------------------------------------------------------------------

NErasePackingBoxBorder::NErasePackingBoxBorder(ErasePlay& play, NElementName name, std::string_view param,
                                               NCellShape shape)
    : NEraseElement(play, name, param, shape), cellColor(Number(param)) {}

NErasePackingBoxCenter::NErasePackingBoxCenter(ErasePlay& play, NElementName name, std::string_view param,
                                               NCellShape shape)
    : NEraseElement(play, name, param, shape), cellColor(Number(param)) {}

static constexpr std::array boxSides{NDirection::TOP, NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT};

// Gives each border found beside the centre a pointer back to it and the side on which it lies.
// The coordinate must be set and the borders must be on the board by then.
void NErasePackingBoxCenter::InitPackingBox(const NEraseMapBase& map) {
    for (NDirection side : boxSides) {
        // The cast gives null for an empty cell as well as for another kind of element, and both
        // are skipped.
        auto* border = dynamic_cast<NErasePackingBoxBorder*>(map.GetElement(coordinate + side, NElementLayer::OBJECT));
        if (!border) continue;
        border->center = this;
        border->direction = side;
    }
}

// Counts afresh from the board, so it may be called any number of times. It has to run after a
// border has gone: until hasBorder turns false, the centre refuses every message.
void NErasePackingBoxCenter::UpdateBorderCount(const NEraseMapBase& map) {
    borderCount = 0;
    for (NDirection side : boxSides) {
        const auto* element = map.GetElement(coordinate + side, NElementLayer::OBJECT, NCellShape::CENTER, false);
        borderCount += element && element->group() == NElementGroup::PACKING_BOX_BORDER;
    }
    hasBorder = borderCount > 0;
}

// Phone -----------------------------------------------------------------------------------------------------------

NErasePhoneElement::NErasePhoneElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape)
    : NEraseElement(play, name, param, shape), currentRound(play.operationRound) {}

// Finds this phone's place in its line and enables the first phone of a line that waits for no
// other. Each phone keeps its own copy of the index that rings next, so all phones of a line must
// step it alike.
void NErasePhoneElement::Init(const NEraseMapData::PhoneData& line) {
    const auto& cells = line.phoneCells;
    const auto found = std::find(cells.begin(), cells.end(), coordinate);
    phoneIndex = line.phoneIndex;
    // A phone that is not in the line gets -1, which never equals the index to enable.
    cellIndex = found == cells.end() ? -1 : static_cast<int>(found - cells.begin());
    prePhoneIndex = line.preIndex;
    // A line that waits for another one stays disabled, and its index stays at the first place.
    if (prePhoneIndex >= 0) return;
    if (cellIndex == currenEnableIndex) state = PhoneState::Enable;
    // Moves on to the place after the one just enabled and wraps at the end: in a line of three, 0
    // becomes 1; in a line of one it stays 0.
    currenEnableIndex = currenEnableIndex + 1 < static_cast<int>(cells.size()) ? currenEnableIndex + 1 : 0;
}

void NErasePhoneElement::InitForEditor(int index, float time) {
    if (isInited) return;
    phoneIndex = index;
    createTime = time;
    isInited = true;
}

// Candle box ------------------------------------------------------------------------------------------------------

NEraseCandleBoxElement::NEraseCandleBoxElement(ErasePlay& play, NElementName name, std::string_view text,
                                               NCellShape shape)
    : NEraseElement(play, name, text, shape) {
    // The text for a full box, equal to the starting candleCount. The counts themselves come from
    // the defaults of the class, not from this text.
    if (text.empty()) param = "8";
}

const NEraseCandleBoxElement::Candle* NEraseCandleBoxElement::CandleOf(int color) const {
    for (const auto& candle : candleElements)
        if (candle.color == color && candle.count > 0) return &candle;
    return nullptr;
}

bool NEraseCandleBoxElement::CanHandleMsgExt(MsgName msg, int color) const {
    // Only a coloured notice from a neighbour depends on the candles left. A closed box still
    // accepts the other messages, which is why TriggerCandle checks for that itself.
    return !color || msg != MsgName::NEIGHBOR_NOTIFY || CandleOf(color);
}

NElementName NEraseCandleBoxElement::TriggerCandle(MsgName msg, int color) {
    // With no candle left, the draw below would have an empty range and the search would find
    // nothing.
    if (closed()) return NElementName::COUNT;
    const auto* candle = msg == MsgName::NEIGHBOR_NOTIFY ? CandleOf(color) : nullptr;
    if (!candle) {
        const auto isLeft = [](const Candle& c) { return c.count > 0; };
        // First the number of colours that still have candles, then the number of those to pass
        // over. The draw is among colours, so one with a single candle left has the same place in
        // it as one with two.
        auto skipped = std::count_if(candleElements.begin(), candleElements.end(), isLeft);
        skipped = NEraseRandom::Range(0, static_cast<int>(skipped) - 1);
        // Used-up colours don't use up the draw, since the decrement runs only for those left.
        // With colours 1, 5 and 4 left and a draw of 1, colour 1 is passed over and 5 is taken.
        candle = std::find_if(candleElements.begin(), candleElements.end(),
                              [&](const Candle& c) { return isLeft(c) && skipped-- == 0; });
    }
    // Both counts must fall together: closed() relies on candleCount being the sum of the four, 2
    // + 2 + 2 + 2 = 8 at the start.
    --candleElements[candle - candleElements.data()].count;
    --candleCount;
    return candle->name;
}

// Rope ------------------------------------------------------------------------------------------------------------

void NEraseRopeElement::Init(int color, std::vector<NEraseMapData::RopeData>& ropes, const NEraseMapBase& board) {
    // The colour and the neighbours are set again on each call, so the last rope to call decides
    // the colour.
    ropeColor = color;
    ropeList = &ropes;
    map = &board;
    const auto neighbor = [&](NDirection dir) {
        return dynamic_cast<NEraseRopeElement*>(board.GetElement(coordinate + dir, NElementLayer::ROPE));
    };
    left = neighbor(NDirection::LEFT);
    right = neighbor(NDirection::RIGHT);
    top = neighbor(NDirection::TOP);
    bottom = neighbor(NDirection::BOTTOM);

    if (!ropeCellInfos.empty()) return;  // each rope that crosses the cell asks
    std::vector<RopeCellInfo> infos;
    for (const auto& rope : ropes) {
        const auto found = std::find(rope.ropeCells.begin(), rope.ropeCells.end(), coordinate);
        if (found == rope.ropeCells.end()) continue;
        const int index = static_cast<int>(found - rope.ropeCells.begin());
        // In a rope of four cells, index 3 is the end and index 0 the first; the only cell of a
        // one-cell rope is both.
        infos.push_back({rope.ropeIndex, index, found + 1 == rope.ropeCells.end(), index == 0});
    }
    // The member is only a span, so the entries have to be kept by the play; the local vector is
    // gone after this call.
    ropeCellInfos = play.Keep(infos);
}

// Copies the links and the cell infos instead of searching the board and the ropes again.
void NEraseRopeElement::Init(const NEraseRopeElement& old) {
    ropeColor = old.ropeColor;
    ropeList = old.ropeList;
    map = old.map;
    ropeCellInfos = old.ropeCellInfos;
    left = old.left;
    right = old.right;
    top = old.top;
    bottom = old.bottom;
}

bool NEraseRopeElement::InRope() const {
    // Asks the board's current list, so the answer turns false once the last rope through this
    // cell is taken out of it. Before Init it is false.
    return ropeList && std::any_of(ropeList->begin(), ropeList->end(),
                                   [this](const auto& rope) { return Contains(rope.ropeCells, coordinate); });
}

// Looks for ropes with no other cell that holds them. A rope with a head at each end is left out
// until the other head is gone. The pointers lead into the board's vector, so use them before
// ropes are added or removed there.
std::pmr::vector<const NEraseMapData::RopeData*> NEraseRopeElement::GetRopeWithHead() const {
    const auto isHeld = [this](NCoordinate co) {
        // This head itself must not count as a hold, or its own rope would never be found.
        if (co == coordinate) return false;
        if (map->IsInDecorateArea(co)) return true;  // what lies there can't come off, and may hide the rope's head
        const auto* element = map->GetElement(co, NElementLayer::ROPE);
        return element && element->group() == NElementGroup::ROPE_HEAD;
    };
    std::pmr::vector<const NEraseMapData::RopeData*> ropes(play.Memory());
    // Init sets the map together with the list, so this check also covers the use of the map in
    // isHeld.
    if (ropeList)
        for (const auto& rope : *ropeList)
            if (std::none_of(rope.ropeCells.begin(), rope.ropeCells.end(), isHeld)) ropes.push_back(&rope);
    return ropes;
}

// Chains ----------------------------------------------------------------------------------------------------------

void NEraseButtonChainElement::Init(const NEraseMapData::ButtonChainListData& chain, const NEraseMapBase& board) {
    buttonChainList = &chain;
    map = &board;
    readyToErase = false;
}

// Takes over the connections as they were. readyToErase is not copied, so the new element is not
// marked even if the old one was.
void NEraseButtonChainElement::Init(const NEraseButtonChainElement& old) {
    buttonChainList = old.buttonChainList;
    map = old.map;
    dirs = old.dirs;
    dirCount = old.dirCount;
}

// Gives whatever button chain lies on that side, even one of another chain; callers that care
// compare the index. Before Init there are no neighbours.
NEraseButtonChainElement* NEraseButtonChainElement::Neighbor(NDirection dir) const {
    if (!map) return nullptr;
    return dynamic_cast<NEraseButtonChainElement*>(map->GetElement(coordinate + dir, NElementLayer::OBJECT));
}

// Needs Init first. A side is connected only if the other cell belongs to the chain, the link is
// listed, and the element there has been given a chain with the same index.
void NEraseButtonChainElement::updateConnectedButtonChainConnects() {
    const auto& links = buttonChainList->connections;
    for (NDirection dir : NEraseDefine::ALL_DIRS) {
        const NCoordinate other = coordinate + dir;
        const NEraseMapData::CoConnection link{coordinate, other};
        auto* neighbor =
            Contains(buttonChainList->buttonChainCells, other) && Contains(links, link) ? Neighbor(dir) : nullptr;
        if (neighbor && neighbor->buttonChainList &&
            neighbor->buttonChainList->buttonChainListIndex == buttonChainList->buttonChainListIndex) {
            SetConnect(dir);
            // Setting both ends means that a neighbour which was updated before this one was ready
            // still learns of the link.
            neighbor->SetConnect(NEraseDefine::OppDir(dir));
        } else {
            // Only this side is dropped; the neighbour drops its own when it is updated.
            DeletConnect(dir);
        }
    }
}

void NEraseButtonChainElement::SetConnect(NDirection dir) {
    // A direction is stored once, so the four sides fit the array of four however often they are
    // set.
    if (!Contains(connectedDirs(), dir)) dirs[dirCount++] = dir;
}

void NEraseButtonChainElement::DeletConnect(NDirection dir) {
    // Closes the gap and shortens the count: TOP, LEFT, RIGHT without LEFT leaves TOP, RIGHT and a
    // count of 2. A direction that isn't there changes nothing.
    dirCount = std::remove(dirs.begin(), dirs.begin() + dirCount, dir) - dirs.begin();
}

void NEraseButtonChainElement::SetReadyToErase() {
    if (readyToErase) return;
    // The mark is set before going on, so a chain that forms a ring comes to an end here.
    readyToErase = true;
    for (NDirection dir : connectedDirs())
        if (auto* neighbor = Neighbor(dir)) neighbor->SetReadyToErase();
}

void NEraseLampChainElement::Init(const NEraseMapData::ButtonChainListData& chain, const NEraseMapBase& board) {
    NEraseButtonChainElement::Init(chain, board);
    // No group yet: -1 stands until the connected lamps are given a shared index.
    ChainIndex = -1;
}

bool NEraseLampChainElement::CheckCanErase(std::pmr::vector<NEraseLampChainElement*>& lamps) {
    // A lamp that was reached before adds nothing to the answer, which also ends the walk in a
    // ring. The list must therefore start empty.
    if (Contains(lamps, this)) return true;
    lamps.push_back(this);
    // An unlit lamp is listed, but the walk stops at it. With A lit, B unlit and C behind B,
    // starting from A lists A and B only and gives false.
    if (!justTrigger) return false;
    bool areLit = true;
    for (NDirection dir : connectedDirs())
        if (auto* lamp = dynamic_cast<NEraseLampChainElement*>(Neighbor(dir))) areLit &= lamp->CheckCanErase(lamps);
    return areLit;
}

std::string NEraseLampChainElement::groundLayerRuntimeName() const {
    // Lamps of the same kind and index share one name, so a change of ChainIndex changes the name.
    return std::string(cfg().GroundLayer) + NumberText(ChainIndex);
}

// Factory ---------------------------------------------------------------------------------------------------------

NEraseElement* NEraseElementFactory::Create(ErasePlay& play, NElementName name, std::string_view param,
                                            NCellShape shape) {
    // The empty type_identity argument only carries the class to be made, so all the cases share
    // the same arguments.
    const auto make = [&]<class T>(std::type_identity<T>) { return play.Make<T>(play, name, param, shape); };
    using enum NElementName;
    switch (name) {
        case ENERGYBOMB_A:
        case ENERGYBOMB_B:
        case ENERGYBOMB_C:
        case ENERGYBOMB_D:
        case ENERGYBOMB_E:
        case ENERGYBOMB_F:
            return make(std::type_identity<NEraseEnergyBombElement>());
        case DISH:
            return make(std::type_identity<NEraseDishElement>());
        case RAINBOW_CAKE:
            return make(std::type_identity<NEraseRainbowCakeElement>());
        case STATUE_1:
        case STATUE_2:
        case STATUE_3:
            return make(std::type_identity<NEraseSatueElement>());
        case SHELL1:
        case SHELL2:
        case SHELL3:
            return make(std::type_identity<NEraseShellElement>());
        case COLOR_BOX1:
        case COLOR_BOX2:
        case COLOR_BOX3:
            return make(std::type_identity<NEraseColorBoxElement>());
        case FLAP:
            return make(std::type_identity<NEraseFlapElement>());
        case ROPE_HEAD1:
        case ROPE_HEAD2:
        case ROPE_BODY:
            // Heads and bodies share one class; GetRopeWithHead tells them apart by their group.
            return make(std::type_identity<NEraseRopeElement>());
        case MOUSE_HOLE:
            return make(std::type_identity<NEraseMouseHoleElement>());
        case BUTTON_CHAIN_1:
        case BUTTON_CHAIN_2:
        case BUTTON_CHAIN_3:
        case BUTTON_CHAIN_4:
        case BUTTON_CHAIN_5:
            return make(std::type_identity<NEraseButtonChainElement>());
        case PACKING_BOX_BORDER:
            return make(std::type_identity<NErasePackingBoxBorder>());
        case PACKING_BOX_CENTER1:
        case PACKING_BOX_CENTER2:
            return make(std::type_identity<NErasePackingBoxCenter>());
        case PHONE:
            return make(std::type_identity<NErasePhoneElement>());
        case LIMIT_RANDOM_NORMAL:
            return make(std::type_identity<NEraseLimitedRandomNormalElement>());
        case STRONGBOX:
            return make(std::type_identity<NEraseStrongBoxElement>());
        case CUPBOARD_1:
        case CUPBOARD_2:
            return make(std::type_identity<NEraseCupboardElement>());
        case HAT:
            return make(std::type_identity<NEraseHatElement>());
        case CANDLE_BOX:
            return make(std::type_identity<NEraseCandleBoxElement>());
        case LAMP_CHAIN_2:
            return make(std::type_identity<NEraseLampChainElement>());
        default:
            // Kinds with no state of their own end here. A new class needs its own case above, or
            // the casts to it will give null.
            return make(std::type_identity<NEraseElement>());
    }
}
