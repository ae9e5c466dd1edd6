#include "match3/view/recipes/BoardAnims.h"

// Its picture counts for itself, and not all that the rules count: it goes in any case.
void BoardAnims::OpenDecorationArea(const DecorationArea& area) { _mapBoard.currentMapGrid().OpenDecorationArea(area); }

void BoardAnims::RemoveByLogic(NEraseElement& e) {
    if (e.group() == NElementGroup::COLLECTION) _mapBoard.dropDriver().AddWaitingCollection(e);
    if (e.name() == NElementName::RULERBODY) ReleaseElementView(e);
}
