#include "match3/view/board/NEraseDecorationAreaView.h"
#include "match3/view/recipes/BoardAnims.h"

// Its picture counts for itself, and not all that the rules count: it goes in any case.
void BoardAnims::OpenDecorationArea(const DecorationArea& area) {
    if (const auto cover = _mapBoard.currentMapGrid().GetDecorationByCoordinate(area.leftBottom))
        cover->PlayEraseAnimation();
}

void BoardAnims::RemoveByLogic(NEraseElement& e) {
    if (e.group() == NElementGroup::COLLECTION) _mapBoard.dropDriver().AddWaitingCollection(e);
    if (e.name() == NElementName::RULERBODY) ReleaseElementView(e);
}
