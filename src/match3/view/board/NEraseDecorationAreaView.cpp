/*
 * Shows a blind over a decoration area, with the goals that open it, and rolls it up when the area
 * is cleared. Create instantiates the template and runs Init, which copies the area, lays the
 * tiles and fills in the goals. Goals and the area's targets are matched by index, so the area
 * needs a target for each goal. PlayTargetCollect changes just the numbers on display; the area's
 * own count moves through IncreaseTarget. PlayEraseAnimation ends by destroying the object.
 */
#include "match3/view/board/NEraseDecorationAreaView.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/draw/DrawTemplates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/view/board/ElementArt.h"

DESCRIBE(DecorationAreaGoal) {
    FIELD(root);
    FIELD(check);
    FIELD(fx);
    FIELD(icon);
    FIELD(label);
}
DESCRIBE(NEraseDecorationAreaView) {
    FIELD(clothSprite);
    FIELD(rodSprite);
    FIELD(barSprite);
    FIELD(rollSprite);
    FIELD(cloth);
    FIELD(rod);
    FIELD(bar);
    FIELD(roll);
    FIELD(ring);
    FIELD(goals);
}

Ref<NEraseDecorationAreaView> NEraseDecorationAreaView::Create(const DecorationArea& area, SceneObject& root) {
    const auto made = Template::Instantiate("Match3/Prefabs/Element/DecorationArea", &root);
    const auto view = made ? made->GetComponent<NEraseDecorationAreaView>() : Ref<NEraseDecorationAreaView>();
    if (view) view->Init(area);
    return view;
}

// The one for a cell of an area. An area that is one column wide has the tiles of its left edge.
static size_t TileAt(int x, int y, int width, int height) {
    // In an area of 3 x 3, cell (0, 2) gives 0, (2, 0) gives 3 and (1, 1) gives 8.
    if (x == 0) return y == 0 ? 1 : y == height - 1 ? 0 : 4;
    if (x == width - 1) return y == height - 1 ? 2 : y == 0 ? 3 : 7;
    return y == 0 ? 6 : y == height - 1 ? 5 : 8;
}

// Lays one tile on each cell that has a picture, as children of parent. Needs _decorationArea, and
// the parent must already be where it belongs.
void NEraseDecorationAreaView::AddTiles(const std::vector<Ref<Sprite>>& tiles, SceneObject& parent, int order) const {
    const int width = _decorationArea.width, height = _decorationArea.height;
    // The centre of the area plus the parent's own offset. Subtracting it puts the tiles over
    // their cells although the parent lies elsewhere, as the cloth does at the rod.
    const Vector2 middle =
        NEraseMapBoard::Coordinate2Pos({}, width, height) + Vector2(parent.transform().LocalPosition());
    for (int x = 0; x < width; ++x)
        for (int y = 0; y < height; ++y) {
            const size_t tile = TileAt(x, y, width, height);
            // A list may be short or have gaps: parts such as the rod need no picture for cells
            // that they do not touch.
            if (tile >= tiles.size() || !tiles[tile]) continue;
            auto& sprite = SceneObject::Create("tile", &parent).AddComponent<SpriteRenderer>();
            sprite.sprite = tiles[tile];
            sprite.sortingLayer = SortingLayer::Element;
            sprite.sortingOrder = order;
            sprite.transform().SetLocalPosition(NCoordinate{x, y}.ToMapPosition() - middle);
        }
}

void NEraseDecorationAreaView::Roll(float part) {
    cloth->transform().SetLocalScale({1, 1 - part, 1});
    bar->transform().SetLocalPosition({0, length * part, 0});
    roll->SetActive(part > 0);
    roll->transform().SetLocalScale({1, 0.3f + 0.7f * std::sqrt(part), 1});
}

void NEraseDecorationAreaView::Init(const DecorationArea& area) {
    // Comes first, because AddTiles reads the size from this copy.
    _decorationArea = area.Clone();
    transform().SetLocalPosition(NEraseMapBoard::Coordinate2Pos(area.leftBottom, area.width, area.height));
    // Its rod lies 0.085 cells below the upper edge, the bar 0.225 above the lower one.
    const float cell = NCoordinate{1, 0}.ToMapPosition().x - NCoordinate{0, 0}.ToMapPosition().x;
    const float top = cell * (static_cast<float>(area.height) / 2 - 0.085f);
    // 0.31 is 0.085 + 0.225. In an area 3 cells high the rod is 1.415 cells above the middle and
    // the cloth 2.69 long, so the ring lies 1.275 below the middle.
    length = cell * (static_cast<float>(area.height) - 0.31f);
    cloth->transform().SetLocalPosition({0, top, 0});
    roll->transform().SetLocalPosition({0, top, 0});
    ring->transform().SetLocalPosition({0, top - length, 0});
    // The cloth's position is set above, before its tiles are laid, since AddTiles takes it into
    // account. The orders put the bar over the cloth and the rod over both.
    AddTiles(clothSprite, *cloth, 1000);
    AddTiles(rodSprite, *rod, 1002);
    AddTiles(barSprite, *bar, 1001);
    for (int x = 0; x < area.width; ++x) {
        auto& sprite = SceneObject::Create("tile", roll.Get()).AddComponent<SpriteRenderer>();
        // Left end, middle pieces, right end: a width of 4 takes 0, 1, 1, 2, and a width of 1 just
        // the left end. at() throws if a picture is missing.
        sprite.sprite = rollSprite.at(x == 0 ? 0 : x + 1 < area.width ? 1 : 2);
        sprite.sortingLayer = SortingLayer::Element;
        sprite.sortingOrder = 1004;
        sprite.transform().SetLocalPosition(
            {cell * (static_cast<float>(x) + 0.5f - static_cast<float>(area.width) / 2), 0, 0});
    }
    // Hangs the blind down fully; it uses length, so it must come after that is set.
    Roll(0);
    for (size_t i = 0; i < goals.size(); ++i) {
        const auto& target = area.targets[i];
        auto& goal = goals[i];
        goal.root->SetActive(target.needCount > 0);
        if (target.needCount < 1) {
            goals[0].root->transform().SetLocalPosition({});  // alone in the middle
            continue;
        }
        float scale;
        goal.icon->sprite = GetSprite(target.name, scale);
        // Multiplies the scale that the icon has from its template, so a second Init on the same
        // view would scale it twice.
        goal.icon->transform().SetLocalScale(goal.icon->transform().LocalScale() * scale);
        // The label counts down what is still missing, not what has arrived.
        goal.shown = target.needCount - target.count;
        goal.label->SetText(std::to_string(goal.shown));
    }
}

// Some targets are drawn as an element or a fixed picture, at scale 1. The others are looked up as
// a level goal, whose table row may give another scale.
Ref<Sprite> NEraseDecorationAreaView::GetSprite(NDecorationAreaTarget target, float& scale) {
    using enum NDecorationAreaTarget;
    scale = 1;
    const auto element = [](NElementName name) { return ElementArt::GetElementResource(name); };
    switch (target) {
        case LINE_H:
            return element(NElementName::LINE_H);
        case LINE_V:
            return element(NElementName::LINE_V);
        case BOMB:
            return element(NElementName::BOMB);
        case COLOR_ERASE:
            return element(NElementName::COLOR_ERASE);
        case SQUARE_ERASE:
            return element(NElementName::SQUARE_ERASE);
        case STONE:
            return element(NElementName::STONE_L1);
        case CIRRUS:
            return element(NElementName::CIRRUS_L1);
        case HANOI:
            return element(NElementName::HANOI_L1);
        case JELLY:
            return element(NElementName::JELLY_L3);
        case SPIDER_NET:
            return element(NElementName::SPIDER_NET_L3);
        case ANY_SPECIAL:
            return ElementArt::GetElementSprite("AnySpecial_Target");
        case ENERGYBOMB:
            return ElementArt::GetElementSprite("EnergyBomb_Target");
        case COLOR_BOX:
            return ElementArt::GetElementSprite("ColorBox_Target");
        default:
            break;
    }
    // The two enums are linked by the spelling of their names. A target without a goal of the same
    // name has no sprite.
    NLvTarget goal;
    if (!ParseExact(ToText(target), goal)) return {};
    if (const auto row = NTableManager::GetM3GoalByID(goal); row && row->Scale > 0) scale = row->Scale;
    return ElementArt::GetTargetResource(goal);
}

const DecorationAreaGoal* NEraseDecorationAreaView::Find(NDecorationAreaTarget target) const {
    for (size_t i = 0; i < goals.size(); ++i)
        if (_decorationArea.targets[i].name == target) return &goals[i];
    return nullptr;
}

Ref<Transform> NEraseDecorationAreaView::GetTargetTransform(NDecorationAreaTarget target) const {
    const auto* goal = Find(target);
    return goal ? Ref<Transform>(&goal->icon->transform()) : Ref<Transform>();
}

void NEraseDecorationAreaView::PlayTargetCollect(NDecorationAreaTarget target) {
    // Find is const for the sake of GetTargetTransform. This method is not, so the goal may be
    // changed.
    auto* goal = const_cast<DecorationAreaGoal*>(Find(target));
    if (!goal) return;
    BehaviourExt::PlayObjectAnimation(this, goal->root, "DecorationArea_hit");
    // Switching it off and on starts the effect afresh if it still shows from the arrival before.
    goal->fx->SetActive(false);
    goal->fx->SetActive(true);
    // Stops at 0, so further arrivals do no harm: from 1 to 0 the label goes and the check mark
    // appears.
    goal->shown = std::max(goal->shown - 1, 0);
    goal->label->SetText(std::to_string(goal->shown));
    goal->label->sceneObject().SetActive(goal->shown > 0);
    goal->check->SetActive(goal->shown == 0);
}

void NEraseDecorationAreaView::PlayClickAnimation() {
    BehaviourExt::PlayObjectAnimation(this, &sceneObject(), "DecorationArea_click");
}

void NEraseDecorationAreaView::PlayEraseAnimation() {
    // A second call would start another tween on the same parts, so it is ignored.
    if (std::exchange(isGoing, true)) return;
    BehaviourExt::PlayObjectAnimation(this, &sceneObject(), "DecorationArea_eliminate");  // the sign goes
    // The first step goes from 0 to -0.05 and the second on from there to 1, without a jump. With
    // the fade, the object is gone after 0.28 + 0.14 + 0.55 + 0.2 = 1.17 seconds.
    Tween(*this)
        .Wait(0.28f)
        .Run(0.14f, Bind(this, [this](float part) { Roll(-0.05f * part); }))  // somebody pulls at it
        .Run(0.55f, Bind(this, [this](float part) { Roll(-0.05f + 1.05f * part); }))
        .Ease(Easing::InOutQuad)
        .Run(0.2f, Bind(this, [this](float part) { SetAlpha(1 - part); }))
        .Then(Bind(this, [this] { sceneObject().Destroy(); }));
}
