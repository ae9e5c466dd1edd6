#include "match3/view/elements/NEraseStrongBoxView.h"
#include "match3/view/recipes/BoardAnims.h"

// Its picture counts for itself, and not all that the rules count: it goes in any case.
void BoardAnims::OpenDecorationArea(const DecorationArea& area) { _mapBoard.currentMapGrid().OpenDecorationArea(area); }

void BoardAnims::RemoveByLogic(NEraseElement& e) {
    if (e.group() == NElementGroup::COLLECTION) _mapBoard.dropDriver().AddWaitingCollection(e);
    if (e.name() == NElementName::RULERBODY) ReleaseElementView(e);
}

void BoardAnims::StrongBoxEraseOneLayer(NEraseStrongBoxElement& e, int layer) {
    FxWithDuration("FX_StrongBox_" + std::to_string(layer) + "_disappear", e.coordinate, 2);
    PlayAudio("m_safety_box_" + std::to_string(layer));
    auto* view = dynamic_cast<NEraseStrongBoxView*>(e.view);
    if (!view) return;
    view->PlayAnimation("StrongBox_appear");
    view->ShowBox(e);
}
