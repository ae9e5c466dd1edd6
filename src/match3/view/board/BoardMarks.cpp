/*
 * Sets up and animates the marks on a board's ground, from collector points and worm holes to
 * flashes, numbers and bamboo corners. The views do not depend on one another. Several of them
 * sort themselves through OrderOf, which turns an element layer into a drawing order, so that a
 * mark lands a few steps above or below that layer. Pictures that depend on data come from
 * ElementArt, the rest from the template that a view lies on.
 */
#include "match3/view/board/BoardMarks.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/draw/DrawTemplates.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapBase.h"
#include "match3/view/board/ElementArt.h"

static int OrderOf(NElementLayer layer) { return NEraseDefine::ElementLayerToOrder(layer, false); }

// Collector points ------------------------------------------------------------------------------------------------

DESCRIBE(NEraseCollectorPointView) {}

// Reads _coordinate, so Init has to come before the start. Higher rows are drawn over lower ones:
// row 4 gets 5 above the sand, while row 0 and negative rows get 1.
void NEraseCollectorPointView::OnStart() {
    for (const auto& renderer : sceneObject().GetComponentsInChildren<Renderer>()) {
        renderer->sortingLayer = SortingLayer::Element;
        renderer->sortingOrder = OrderOf(NElementLayer::SAND) + std::max(_coordinate.y, 0) + 1;
    }
}

// Worm holes ------------------------------------------------------------------------------------------------------

DESCRIBE(NEraseWormHoleView) {
    FIELD(effectOnce);
    FIELD(main);
}

void NEraseWormHoleView::OnWake() {
    // This object is just the pattern for the copies that PlayEffect makes, so it stays hidden.
    effectOnce->SetActive(false);
    main->sortingLayer = SortingLayer::Element;
    main->sortingOrder = OrderOf(NElementLayer::OBJECT) - 10;
}

// Uses the five places in a ring, so that effects can overlap. A copy is made when its place is
// first reached; the sixth call takes the first copy again and restarts it, even if it is still
// playing.
void NEraseWormHoleView::PlayEffect() {
    auto& effect = effectCache[current];
    current = (current + 1) % effectCache.size();
    if (!effect) effect = &Template::Copy(*effectOnce, effectOnce->Parent().Get());
    effect->SetActive(true);
    for (const auto& system : effect->GetComponentsInChildren<ParticleSystem>()) system->Restart(false);
}

// Special generators ----------------------------------------------------------------------------------------------

DESCRIBE(NEraseSpecialCreatorView) {
    FIELD(items1);
    FIELD(items2);
    FIELD(items3);
}

// Picks one of three sets of pictures by how many special kinds are dropped, and turns it to the
// drop direction. Can be called again: angles, scales and visibility are all set anew.
void NEraseSpecialCreatorView::Init(std::span<const NElementName> eles, NDirection direction) {
    using enum NElementName;
    float angle = 0;
    bool isReversed = false;
    if (direction == NDirection::LEFT) angle = 90;
    if (direction == NDirection::RIGHT) angle = -90, isReversed = true;
    if (direction == NDirection::TOP) angle = -180, isReversed = true;

    // Elements without a table row and those of the NORMAL group get no picture and do not count
    // towards the choice of the set.
    std::vector<NElementName> dropped;
    for (const auto name : eles)
        if (const auto row = NTableManager::GetM3ElementByID(name); row && row->Group != NElementGroup::NORMAL)
            dropped.push_back(name);

    const std::vector<Ref<SpriteRenderer>>* sets[]{&items1, &items2, &items3};
    static constexpr float fans[][3]{{0}, {20, -20}, {30, 0, -30}};
    for (size_t set = 0; set < std::size(sets); ++set)
        for (size_t i = 0; i < sets[set]->size(); ++i) {
            const auto& item = (*sets[set])[i];
            // try_emplace stores the scale at the first Init and returns that same one later, so a
            // scale changed in between does not become the new base.
            const auto scale = _initScale.try_emplace(item.Get(), item->transform().LocalScale()).first->second;
            item->transform().SetLocalScale(scale);
            item->transform().SetAngle(angle + fans[set][i]);
            // Two kinds show items2, three or more show items3. With none, no set matches, because
            // set + 1 is at least 1, and all pictures are off before the return below.
            item->sceneObject().SetActive(set + 1 == std::min(dropped.size(), std::size(sets)));
        }
    if (dropped.empty()) return;
    // With five kinds the first three are shown. A set must not have more renderers than its
    // number of kinds, since dropped is read at each slot's index.
    const auto& slots = *sets[std::min(dropped.size(), std::size(sets)) - 1];
    for (size_t i = 0; i < slots.size(); ++i) {
        // For RIGHT and TOP the slots are filled from the far end: of three slots, the first kind
        // goes into slot 2.
        const auto& item = slots[isReversed ? slots.size() - 1 - i : i];
        const auto name = dropped[i];
        // Relies on the jelly levels being consecutive in the enum: JELLY_L2 gives "ICE_FULL_2".
        const bool isJelly = name >= JELLY_L1 && name <= JELLY_L3;
        // Jelly comes as a piece that is full of it.
        item->sprite = isJelly
                           ? ElementArt::GetElementSprite(
                                 "ICE_FULL_" + std::to_string(static_cast<int>(name) - static_cast<int>(JELLY_L1) + 1))
                           : ElementArt::GetElementResource(name);
    }
}

void NEraseSpecialCreatorView::PlayDrop() {
    if (const auto clips = GetComponent<ClipPlayer>()) clips->Play("SpecialCreator_anima");
}

// Arrows of the editor --------------------------------------------------------------------------------------------

DESCRIBE(NEraseDropDirectionViewEditor) { FIELD(directions); }

void NEraseDropDirectionViewEditor::Init(NDirection direction) {
    static constexpr std::array ways{NDirection::TOP, NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT};
    // An arrow's index must match the order of ways. Arrows beyond the four are switched off.
    for (size_t i = 0; i < directions.size(); ++i) directions[i]->SetActive(i < ways.size() && ways[i] == direction);
}

// Flashes ---------------------------------------------------------------------------------------------------------

DESCRIBE(NEraseCellFlash) {
    OPTIONAL_FIELD(flashTime);
    OPTIONAL_FIELD(alphaStart);
}

void NEraseCellFlash::OnWake() {
    _spRender = GetComponent<SpriteRenderer>();
    _spRender->sortingOrder = OrderOf(NElementLayer::SAND) + 10;
    _spRender->color.a = alphaStart;
}

// Two tweens must not write the same alpha, so the one before is stopped first. The ground then
// starts dark, whatever brightness it had reached.
void NEraseCellFlash::Show(Tween tween) {
    if (running) running->Kill();
    _spRender->color.a = 0;
    running = std::move(tween);
}

void NEraseCellFlash::Flash() {
    constexpr float flashes = 2;
    const auto show = Bind(this, [this](float part) { _spRender->color.a = alphaStart * part; });
    Show(Tween(*this).Run(flashTime, show).Ease(Easing::OutFlash, flashes));
}

// Half of the time goes into rising and half into fading: a duration of 1 reaches alpha 0.65 after
// 0.5 seconds and is back at 0 after 1.
void NEraseCellFlash::Hint(float duration) {
    constexpr float brightest = 0.65f;
    const auto show = Bind(this, [this](float part) { _spRender->color.a = brightest * part; });
    const auto hide = Bind(this, [this](float part) { _spRender->color.a = brightest * (1 - part); });
    Show(Tween(*this).Run(duration / 2, show).Ease(Easing::OutSine).Run(duration / 2, hide).Ease(Easing::InSine));
}

// Numbers ---------------------------------------------------------------------------------------------------------

DESCRIBE(NEraseNumView) {
    FIELD(tenDigit);
    FIELD(unitDigit);
}

void NEraseNumView::SetNum(int num) {
    const auto digit = [](int number) { return ElementArt::GetElementSprite("m3_num_" + std::to_string(number)); };
    // 10 has a picture of its own, so two digits start at 11: 23 becomes "m3_num_2" and
    // "m3_num_3".
    const bool hasTwo = num > 10;
    tenDigit->SetEnabled(hasTwo);
    unitDigit->sprite = digit(hasTwo ? num % 10 : std::max(num, 0));
    float middle = 0;
    if (hasTwo) {
        tenDigit->sprite = digit(num / 10);
        const float tens = tenDigit->sprite->size.x, units = unitDigit->sprite->size.x;
        // Each digit is shifted by half the width of the other, which centres the pair. With tens
        // 20 wide and units 30, the tens lie at -15 and the units at 10, together covering -25 to
        // 25.
        tenDigit->transform().SetLocalPosition({-units / 2, 0});
        middle = tens / 2;
    }
    unitDigit->transform().SetLocalPosition({middle, 0});
}

void NEraseNumView::SetSortingOrder(int order) { tenDigit->sortingOrder = unitDigit->sortingOrder = order; }

// Bamboo ----------------------------------------------------------------------------------------------------------

DESCRIBE(NEraseBambooView) {
    FIELD(spriteRender);
    FIELD(walls);
}

// Collects the walls that meet at the lower left corner of co as bits, and picks the picture that
// joins just these. Nothing is instantiated if no wall counts.
Ref<NEraseBambooView> NEraseBambooView::Create(NCoordinate co, const NEraseMapBase& map, SceneObject& parent) {
    struct Wall {
        NCoordinate holder, other;  // the cells at its sides
        bool isHorizontal;
    };
    using enum NDirection;
    // The order gives the bits. A vertical wall is held by the cell on its right, a horizontal one
    // by the cell above it.
    const Wall meeting[]{{co, co + LEFT, false},
                         {co + BOTTOM, co + LEFT_BOTTOM, false},
                         {co + LEFT, co + LEFT_BOTTOM, true},
                         {co, co + BOTTOM, true}};
    size_t mask = 0;
    for (size_t i = 0; i < std::size(meeting); ++i) {
        const auto& [holder, other, isHorizontal] = meeting[i];
        // A wall at the rim of the map, with a cell on one side only, does not count.
        if (map.GetBamboo(holder, isHorizontal) && map.IsInside(holder) && map.IsInside(other)) mask |= 1 << i;
    }
    if (!mask) return {};
    const auto made = Template::Instantiate("Match3/Prefabs/Element/Bamboo", &parent);
    auto view = made ? made->GetComponent<NEraseBambooView>() : Ref<NEraseBambooView>();
    if (!view) return {};
    view->spriteRender->sortingLayer = SortingLayer::Element;
    view->spriteRender->sortingOrder = OrderOf(NElementLayer::BUTTER) - 1;
    // The list has no picture for mask 0, hence the shift by one: walls above and to the right
    // give 1 + 8 = 9, which is walls[8].
    if (mask <= view->walls.size()) view->spriteRender->sprite = view->walls[mask - 1];
    constexpr float half = NEraseDefine::CELL_SIZE / 2.0f;
    view->transform().SetLocalPosition(co.ToMapPosition() - Vector2{half, half});
    return view;
}
