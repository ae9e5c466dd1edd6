/*
 * Draws one goal and its state. Show chooses the picture, then SetNumber, SetReached or SetMissed
 * puts a number, tick or cross in the same place, each clearing the other two.
 */
#include "match3/levels/dialogs/M3Target.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/view/board/ElementArt.h"
#include "tables/M3Tables.h"

DESCRIBE(M3Target) {
    FIELD(icon);
    FIELD(num);
    FIELD(iconTemplateRoot);
    FIELD(reach);
    OPTIONAL_FIELD(unReach);
}

void M3Target::Show(NLvTarget target, const std::vector<NLvTarget>& specials) {
    sceneObject().SetActive(true);
    // Backwards, so that a removed child doesn't shift the indexes still to come.
    for (int i = iconTemplateRoot->ChildCount(); i-- > 0;) iconTemplateRoot->Child(i).DestroyNow();
    const bool isSwap = target == NLvTarget::SPECIAL_SWAP;
    if (isSwap) ElementArt::SetTargetResource(specials, *iconTemplateRoot);
    icon->sceneObject().SetActive(!isSwap);
    const auto row = NTableManager::GetM3GoalByID(target);
    // A swap is already drawn below its root. Without a row or picture the icon also keeps its
    // last scale and rotation.
    if (isSwap || !row || row->Resource.empty()) return;
    icon->SetSprite(ElementArt::GetTargetResource(target));
    icon->transform().SetLocalScale({row->Scale, row->Scale, 1});
    icon->transform().SetLocalRotation(Quaternion::AboutZ(row->Rotate));
}

void M3Target::SetNumber(int value) {
    num->SetText(std::to_string(value));
    reach->SetActive(false);
    if (unReach) unReach->SetActive(false);
}

void M3Target::SetMissed() {
    num->SetText("");
    reach->SetActive(false);
    if (unReach) unReach->SetActive(true);
}

void M3Target::SetReached() {
    num->SetText("");
    reach->SetActive(true);
    if (unReach) unReach->SetActive(false);
}

// Leaves the tick and the cross as they are, unlike the setters above.
void M3Target::ClearNumber() { num->SetText(""); }
void M3Target::Hide() { sceneObject().SetActive(false); }
