/*
 * Builds a random but repeatable page for the match-3 rules, with obstacles thrown together.
 * Mixer::Make runs the steps on one NEraseMapData: size and areas first, then open cells and
 * holes, then lines, pieces, covers and ropes, last generators and goals. An open cell holds
 * RANDOM in the object layer, and the steps find room by looking for it. All chance comes from one
 * seeded generator, so adding, dropping or moving a single draw changes what follows for every
 * seed. Kinds are drawn by their place in the element table, so a changed table changes pages,
 * too.
 */
#include "MixedPage.h"

#include "core/numbers/NRandom.h"
#include "engine/base/Contains.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "tables/M3Tables.h"

using enum NElementName;
using Layer = NElementLayer;
using Line = std::vector<NCoordinate>;
using Kind = NTableM3Element::Entry;

namespace {

// AddGenerators lets at most one of these fall on a page, next to the four normal pieces.
constexpr std::array dropped{BALL, PAW, JAM_BAG1, SQUARE_ERASE, CONCH2, ENERGYBOMB_B, DIAMOND};

// What the rules know and what needs no line or box of its own.
bool StandsAlone(const Kind& kind) {
    using enum NElementGroup;
    // Groups whose cells also need an entry in a list of the page data. PutLines and PutRopes
    // write both together; a lone cell would have no such entry.
    constexpr std::array lines{BUTTON_CHAIN, LAMP_CHAIN, PHONE, RULER, ROPE_HEAD, ROPE_BODY};
    constexpr std::array others{EMPTY, NORMAL, PACKING_BOX_BORDER, PACKING_BOX_CENTER};
    constexpr std::array contents{PLANT, TOWEL, BREAD};
    // A group without an entry in the message table is left out. The first two lists are compared
    // by group, the last by the single kind.
    return NTableManager::GetM3MsgByID(NEraseDefine::GetGroupString(kind.Group)) && !Contains(lines, kind.Group) &&
           !Contains(others, kind.Group) && !Contains(contents, kind.Id);
}

class Mixer {
public:
    explicit Mixer(int seed) : random(seed) {}
    NEraseMapData Make();

private:
    // Next(100) gives 0 to 99, so Chance(30) holds for the 30 values from 0 to 29.
    bool Chance(int percent) { return random.Next(100) < percent; }
    // The list must not be empty. The result refers into it and lives no longer than it does.
    template <class List>
    const auto& OneOf(const List& list) {
        return list[random.Next(static_cast<int>(std::size(list)))];
    }
    // Braces fix the order of the two draws, x before y. In a plain function call the order would
    // be left to the compiler, and a seed could give different pages.
    NCoordinate AnyCell() { return {random.Next(data.width), random.Next(data.height)}; }
    // Also asked about cells beyond the edge, by FreeLine and PutObject. It relies on GetElement
    // not answering RANDOM there.
    bool IsFree(NCoordinate co) const { return data.GetElement(co) == RANDOM; }
    void Put(Layer layer, NCoordinate co, NElementName name, std::string param = {});
    void PutObject(NElementName name, Line around, NElementName rest);
    Line FreeLine(int length);

    void MakeParts();
    void MakeHoles();
    void PutLines();
    void PutPieces();
    void PutCovers();
    void PutRopes();
    void AddGenerators();
    void AddGoals();

    SeededRandom random;
    NEraseMapData data;
};

// A layer is made when something is first put on it, filled with NULL_ and sized for the page, so
// width and height must be final by then. Cells count row by row: at width 8, (2, 3) is 2 + 8 * 3
// = 26. Nothing checks the bounds, so `co` must lie on the page. A second piece on the same layer
// and cell replaces the first.
void Mixer::Put(Layer layer, NCoordinate co, NElementName name, std::string param) {
    const size_t count = static_cast<size_t>(data.width) * data.height;
    auto found = std::ranges::find(data.layers, layer, &NEraseMapData::LayerData::layer);
    if (found == data.layers.end())
        found = data.layers.insert(found, {layer, std::vector(count, NULL_), std::vector<std::string>(count)});
    found->elements[co.x + data.width * co.y] = name;
    found->eleParams[co.x + data.width * co.y] = std::move(param);
}

// Somewhere, if there is room. `around`: from its cell to the others that it takes.
void Mixer::PutObject(NElementName name, Line around, NElementName rest) {
    // One try only: if the cell or one of its neighbours is taken, nothing is put. Callers
    // therefore get at most as many pieces as they ask for.
    const NCoordinate co = AnyCell();
    if (!IsFree(co) || !std::ranges::all_of(around, [&](NCoordinate way) { return IsFree(co + way); })) return;
    for (NCoordinate way : around) Put(Layer::OBJECT, co + way, rest);
    Put(Layer::OBJECT, co, name, name == RAINBOW_CAKE ? "123" : "");
}

// Free cells side by side; none when there is no room.
Line Mixer::FreeLine(int length) {
    // Each try draws a direction and a start, lays the whole line and only then tests it, edges
    // included. After 50 failures the result is empty, which every caller has to expect.
    for (int tries = 0; tries < 50; ++tries) {
        const auto dir = Chance(50) ? NDirection::RIGHT : NDirection::TOP;
        Line line{AnyCell()};
        while (static_cast<int>(line.size()) < length) line.push_back(line.back() + dir);
        if (std::ranges::all_of(line, [this](NCoordinate co) { return IsFree(co); })) return line;
    }
    return {};
}

// --- The page ----------------------------------------------------------------------------------------------------

void Mixer::MakeParts() {
    data.subAreaWidth = data.width = random.Next(7, 10);
    data.subAreaHeight = data.height = random.Next(7, 10);
    if (!Chance(30)) return;
    (Chance(50) ? data.width : data.height) *= 2;
    data.subAreas = {{{0, 0}}};
    // The far end of the page: with parts 8 wide and a width doubled to 16, x is 16 - 8 = 8, while
    // the side that was not doubled gives 0.
    data.basePoint = {data.width - data.subAreaWidth, data.height - data.subAreaHeight};
}

void Mixer::MakeHoles() {
    // Must come before anything else is put: it makes the object layer the first one, on whose
    // size the next lines rely, and opens every cell for IsFree.
    for (int x = 0; x < data.width; ++x)
        for (int y = 0; y < data.height; ++y) Put(Layer::OBJECT, {x, y}, RANDOM);
    // The same cell may be drawn twice, so there can be fewer holes than draws.
    for (int i = random.Next(6); i > 0; --i) Put(Layer::OBJECT, AnyCell(), Chance(70) ? NULL_ : AIR);
    if (Chance(20)) {
        data.bambooHList.resize(data.layers[0].elements.size());
        for (int i = random.Next(8); i > 0; --i) data.bambooHList[random.Next(data.width * data.height)] = true;
    }
    // Only a page without parts is split by worm holes.
    if (!data.subAreas.empty() || !Chance(30)) return;
    // The lower half is fed from the upper one.
    const int gap = random.Next(2, data.height - 2), shift = random.Next(1, data.width);
    // Row `gap` becomes a wall, and each column above it is joined to a shifted one below. With
    // width 8, gap 3 and shift 5, x = 6 joins (6, 4) to (3, 2), as (6 + 5) % 8 = 3. A pair with a
    // hole at either end is left out.
    for (int x = 0; x < data.width; ++x) {
        Put(Layer::OBJECT, {x, gap}, NULL_);
        const NCoordinate from{x, gap + 1}, to{(x + shift) % data.width, gap - 1};
        if (IsFree(from) && IsFree(to)) data.wormHole.push_back({from, to});
    }
}

void Mixer::AddGenerators() {
    NEraseMapData::CreatorData creator;
    creator.elements = {{NORMAL_A, 100}, {NORMAL_B, 100}, {NORMAL_C, 100}, {NORMAL_D, 100}};
    if (Chance(50)) creator.elements.push_back({OneOf(dropped), 10});
    data.creators = {creator};
    data.magicBoxCreator = {.elements = {{BALL, 1}, {JAM_BAG1, 1}, {BOMB, 2}}};
    for (int x = 0; x < data.width; ++x) {
        // Goes up the column: each cell with none beneath it becomes a place for collecting, and
        // the last cell found is where pieces are generated. If only y = 3 is missing in a column
        // of 8, that gives places at 0 and 4 and a generator at 7. A column without cells keeps 0.
        int top = 0;
        for (int y = 0; y < data.height; ++y) {
            if (!NEraseDefine::HasCell(data.GetElement({x, y}))) continue;
            if (!NEraseDefine::HasCell(data.GetElement({x, y - 1}))) data.collectionTarget.collectPos.push_back({x, y});
            top = y;
        }
        data.genPositions.push_back({x, top, 0});
    }
}

// What lies there has to go.
void Mixer::AddGoals() {
    // Reads all layers, so it must run after everything has been put. Each cell adds a target of
    // its own with the number 1; equal ones are not summed up here.
    for (const auto& layer : data.layers)
        for (NElementName name : layer.elements) {
            const auto target = NTargetHelper::GetTarget(name);
            if (target != NLvTarget::NULL_) data.targets.push_back({target, 1});
        }
    // A page with nothing to clear still gets a goal.
    if (data.targets.empty()) data.targets = {{NLvTarget::NORMAL_A, 50}};
}

// --- Obstacles ---------------------------------------------------------------------------------------------------

void Mixer::PutLines() {
    for (auto* chains : {&data.buttonChainListDatas, &data.LampChainListDatas}) {
        const auto line = Chance(40) ? FreeLine(random.Next(2, 5)) : Line();
        if (line.empty()) continue;
        NEraseMapData::ButtonChainListData chain{.buttonChainCells = line};
        // Links neighbours: a line of cells a, b, c gives {a, b} and {b, c}.
        for (size_t i = 1; i < line.size(); ++i) chain.connections.push_back({line[i - 1], line[i]});
        chains->push_back(chain);
        for (NCoordinate co : line)
            Put(Layer::OBJECT, co, chains == &data.LampChainListDatas ? LAMP_CHAIN_2 : BUTTON_CHAIN_2);
    }
    for (int i = random.Next(3); i > 0; --i) {
        const int index = static_cast<int>(data.phoneList.size());
        const auto line = FreeLine(random.Next(1, 5));
        // The index is the place in the list. The first phone gets -1 either way, since 0 - 1 is
        // -1 too, so it never points to one before it.
        if (!line.empty()) data.phoneList.push_back({index, Chance(50) ? index - 1 : -1, line});
        for (NCoordinate co : line) Put(Layer::OBJECT, co, PHONE);
    }
    for (int i = random.Next(3); i > 0; --i) {
        const auto line = FreeLine(random.Next(2, 5));
        if (!line.empty()) data.rulers.push_back({line[0], {line.begin() + 1, line.end()}});
        // For an empty line the loop does not run, so line[0] is read only where it exists.
        for (NCoordinate co : line) Put(Layer::OBJECT, co, co == line[0] ? RULERHEAD : RULERBODY);
    }
}

void Mixer::PutPieces() {
    for (int i = random.Next(3); i > 0; --i)
        PutObject(PACKING_BOX_CENTER2, {{1, 0}, {-1, 0}, {0, 1}, {0, -1}}, PACKING_BOX_BORDER);
    // Six draws, possibly with repeats, limit a page to six kinds, so that they meet more often
    // than if each piece were drawn from all.
    std::vector<const Kind*> all, some(6);
    for (const auto& kind : NTableManager::GetM3Element().entries())
        if (kind.Layer == Layer::OBJECT && StandsAlone(kind)) all.push_back(&kind);
    for (auto& kind : some) kind = OneOf(all);
    // On 8 x 8 cells, 64 / 3 = 21, so there are 0 to 20 tries, and those without room are lost.
    for (int i = random.Next(data.width * data.height / 3); i > 0; --i) {
        const auto* kind = OneOf(some);
        // A wide kind takes a block of 2 x 2 with its name in the corner of the smallest x and y.
        // The other three cells become EMPTY, which is no longer free.
        PutObject(kind->Id, kind->Width > 1 ? Line{{1, 0}, {0, 1}, {1, 1}} : Line(), EMPTY);
    }
}

void Mixer::PutCovers() {
    std::vector<const Kind*> covers;
    // JAM is let in whatever StandsAlone says of it.
    for (const auto& kind : NTableManager::GetM3Element().entries())
        if (kind.Layer != Layer::OBJECT && (StandsAlone(kind) || kind.Id == JAM)) covers.push_back(&kind);
    for (int kinds = random.Next(5); kinds > 0; --kinds) {
        const auto* kind = OneOf(covers);
        // Drawn once per kind, so all its cells in this round share the parameter.
        const char* param = kind->Group == NElementGroup::COLOR_BOX ? "2" : Chance(50) ? "False" : "";
        for (int i = random.Next(12); i > 0; --i) {
            const NCoordinate co = AnyCell();
            // Covers go to cells that are still free, not onto pieces. Only those of the FLAP
            // layer may lie on anything but NULL_.
            if (IsFree(co) || (kind->Layer == Layer::FLAP && data.GetElement(co) != NULL_))
                Put(kind->Layer, co, kind->Id, param);
        }
    }
}

void Mixer::PutRopes() {
    for (int i = random.Next(3); i > 0; --i) {
        const auto line = FreeLine(random.Next(2, 6));
        if (line.empty()) continue;
        // The number of a rope is its place in the list, and its first cell is the head.
        data.ropeList.push_back({static_cast<int>(data.ropeList.size()), random.Next(1, 5), line});
        for (NCoordinate co : line) Put(Layer::ROPE, co, co == line[0] ? ROPE_HEAD2 : ROPE_BODY);
    }
}

// The order matters: sizes before cells, open cells before whatever looks for room, and goals
// last. It fills the member `data`, so a Mixer is good for one page; a second call would add to
// the lists of the first.
NEraseMapData Mixer::Make() {
    MakeParts();
    MakeHoles();
    PutLines();
    PutPieces();
    PutCovers();
    PutRopes();
    for (int i = random.Next(3); i > 0; --i) {
        auto& area = data.decorationAreaList.emplace_back();
        // Drawn without asking whether the cell is free, so an area may begin on a hole or an
        // obstacle.
        area.leftBottom = AnyCell();
        area.targets = {{NDecorationAreaTarget::NORMAL_A, 9}, {NDecorationAreaTarget::NORMAL_B, 9}};
    }
    data.mouseRefreshCount = random.Next(1, 4);
    data.presetPlaneTargets = {AnyCell(), AnyCell()};
    AddGenerators();
    AddGoals();
    return data;
}

}  // namespace

NEraseMapData MixedPage(int seed) { return Mixer(seed).Make(); }
