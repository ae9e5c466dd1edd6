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
    FIELD(areaSprite);
    FIELD(frameSprite);
    FIELD(cover);
    FIELD(otherRoot);
    FIELD(otherChildTemplateLeft);
    FIELD(otherChildTemplateRight);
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
    if (x == 0) return y == 0 ? 1 : y == height - 1 ? 0 : 4;
    if (x == width - 1) return y == height - 1 ? 2 : y == 0 ? 3 : 7;
    return y == 0 ? 6 : y == height - 1 ? 5 : 8;
}

void NEraseDecorationAreaView::AddTiles(const std::vector<Ref<Sprite>>& tiles, int order) const {
    const int width = _decorationArea.width, height = _decorationArea.height;
    const Vector2 middle = NEraseMapBoard::Coordinate2Pos({}, width, height);
    for (int x = 0; x < width; ++x)
        for (int y = 0; y < height; ++y) {
            const size_t tile = TileAt(x, y, width, height);
            if (tile >= tiles.size()) continue;
            auto& sprite = SceneObject::Create("tile", cover.Get()).AddComponent<SpriteRenderer>();
            sprite.sprite = tiles[tile];
            sprite.sortingLayer = SortingLayer::Element;
            sprite.sortingOrder = order;
            sprite.transform().SetLocalPosition(NCoordinate{x, y}.ToMapPosition() - middle);
        }
}

void NEraseDecorationAreaView::CreateOther(bool isLeft, Vector2 place) const {
    auto& made = Template::Copy(isLeft ? *otherChildTemplateLeft : *otherChildTemplateRight, otherRoot.Get());
    made.transform().SetLocalPosition(place);
    made.SetActive(true);
}

void NEraseDecorationAreaView::Init(const DecorationArea& area) {
    _decorationArea = area.Clone();
    transform().SetLocalPosition(NEraseMapBoard::Coordinate2Pos(area.leftBottom, area.width, area.height));
    AddTiles(areaSprite, 1000);
    AddTiles(frameSprite, 1001);
    const Vector2 middle = NEraseMapBoard::Coordinate2Pos({}, area.width, area.height);
    for (int y = 0; y + 1 < area.height; ++y) {
        CreateOther(true, NCoordinate{0, y}.ToMapPosition() - middle);
        if (area.width > 1) CreateOther(false, NCoordinate{area.width - 1, y}.ToMapPosition() - middle);
    }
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
        goal.icon->transform().SetLocalScale(goal.icon->transform().LocalScale() * scale);
        goal.shown = target.needCount - target.count;
        goal.label->SetText(std::to_string(goal.shown));
    }
}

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
    auto* goal = const_cast<DecorationAreaGoal*>(Find(target));
    if (!goal) return;
    BehaviourExt::PlayObjectAnimation(this, goal->root, "DecorationArea_hit");
    goal->fx->SetActive(false);
    goal->fx->SetActive(true);
    goal->shown = std::max(goal->shown - 1, 0);
    goal->label->SetText(std::to_string(goal->shown));
    goal->label->sceneObject().SetActive(goal->shown > 0);
    goal->check->SetActive(goal->shown == 0);
}

void NEraseDecorationAreaView::PlayClickAnimation() {
    BehaviourExt::PlayObjectAnimation(this, &sceneObject(), "DecorationArea_click");
}

void NEraseDecorationAreaView::PlayEraseAnimation() {
    if (std::exchange(isGoing, true)) return;
    BehaviourExt::PlayObjectAnimation(this, &sceneObject(), "DecorationArea_eliminate");
    for (const auto& clips : otherRoot->GetComponentsInChildren<ClipPlayer>()) clips->Play(clips->defaultClip);
    Tween(*this).Wait(0.5f).Run(0.6f, Bind(this, [this](float part) { SetAlpha(1 - part); })).Then(Bind(this, [this] {
        sceneObject().Destroy();
    }));
}
