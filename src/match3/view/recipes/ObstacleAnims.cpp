#include "match3/view/recipes/BoardAnims.h"

void BoardAnims::RemoveByLogic(NEraseElement& e) {
    if (e.group() == NElementGroup::COLLECTION) _mapBoard.dropDriver().AddWaitingCollection(e);
    if (e.name() == NElementName::RULERBODY) ReleaseElementView(e);
}
