/*
 * After each frame's updates, fits a backdrop to the row of offers: it takes the lowest edge of
 * the offers that can be seen, then copies the row's position and stretches down to that edge.
 */
#include "home/main/OfferStall.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"

DESCRIBE(OfferStall) {
    FIELD(offers);
    FIELD(stall);
}

// Those for which there is no room are clear.
static bool IsShown(const SceneObject& offer) {
    const auto group = offer.GetComponent<CanvasGroup>();
    return offer.IsActiveSelf() && (!group || group->alpha > 0);
}

// An offer at y -100 whose rectangle starts at -40 reaches down to -140, so the height becomes
// 140. With none visible the edge stays 0.
void OfferStall::OnLateUpdate() {
    const SceneObject& row = offers->sceneObject();
    float low = 0;  // below the upper edge of the first one
    for (int i = 0; i < row.ChildCount(); ++i) {
        const auto offer = IsShown(row.Child(i)) ? row.Child(i).FindRect() : Ref<RectTransform>();
        if (offer && offer->Size().y > 0) low = std::min(low, offer->LocalPosition().y + offer->LocalRect().y);
    }
    stall->SetActive(low < 0);
    if (low == 0) return;
    RectTransform& place = *sceneObject().FindRect();
    place.SetAnchoredPosition(offers->AnchoredPosition());
    place.SetSize({place.Size().x, -low});
}
