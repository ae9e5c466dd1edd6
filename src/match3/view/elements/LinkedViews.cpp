#include "match3/view/elements/LinkedViews.h"

#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/ElementArt.h"

DESCRIBE(NEraseRopeView) {
    FIELD(rightGo);
    FIELD(topGo);
    FIELD(main);
    FIELD(head);
}
DESCRIBE(NEraseButtonChainView) {
    FIELD(HConnection);
    FIELD(VConnection);
    OPTIONAL_FIELD(icon);
}
DESCRIBE(NEraseLampChainView) {
    FIELD(Lamp);
    FIELD(lampBase);
}

// Ropes -----------------------------------------------------------------------------------------------------------

void NEraseRopeView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* rope = dynamic_cast<const NEraseRopeElement*>(&element);
    const bool isHead = rope && element.group() == NElementGroup::ROPE_HEAD;
    head->SetEnabled(isHead);
    main->SetEnabled(!isHead);
    if (isHead)
        head->sprite = Sprite::Find(
            Format("Element/rope_head_{0}_{1}", NEraseDefine::GetColorDesc(rope->ropeColor), element.level()));
    UpdateRopeView();
}

bool NEraseRopeView::IsConnect(const NEraseRopeElement& rope, const NEraseRopeElement* neighbour) {
    if (!neighbour) return false;
    for (const auto& mine : rope.ropeCellInfos)
        for (const auto& other : neighbour->ropeCellInfos)
            if (mine.ropeIndex == other.ropeIndex && std::abs(mine.ropeCellIndex - other.ropeCellIndex) == 1)
                return true;
    return false;
}

void NEraseRopeView::UpdateRopeView() {
    const auto* rope = dynamic_cast<const NEraseRopeElement*>(_element);
    rightGo->SetActive(rope && IsConnect(*rope, rope->right));
    topGo->SetActive(rope && IsConnect(*rope, rope->top));
}

void NEraseRopeView::DoErase() {
    UpdateRopeView();
    head->SetEnabled(false);
    main->SetEnabled(true);
}

// Chains ----------------------------------------------------------------------------------------------------------

void NEraseButtonChainView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* chain = dynamic_cast<const NEraseButtonChainElement*>(&element);
    const auto isConnected = [chain](NDirection way) { return chain && Contains(chain->connectedDirs(), way); };
    HConnection->SetActive(isConnected(NDirection::RIGHT));
    VConnection->SetActive(isConnected(NDirection::TOP));
    if (icon) icon->sprite = ElementArt::GetElementResource(element.name());
}

void NEraseLampChainView::InitElement(NEraseElement& element) {
    NEraseButtonChainView::InitElement(element);
    const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(&element);
    Lamp->SetActive(!lamp || !lamp->justTrigger);
    lampBase->SetActive(lamp && lamp->justTrigger);
}

void NEraseLampChainView::CloseLamp() {
    Lamp->SetActive(false);
    lampBase->SetActive(true);
}
