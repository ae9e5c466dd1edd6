#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Dropdown;
class SkeletonImage;

// A page of the gallery with all people and pets of the stories, who play any of their animations.
class GalleryPeople : public NGameDialogBase {
    DESCRIBED(GalleryPeople, NGameDialogBase)

private:
    Ref<Dropdown> animations;
    std::vector<Ref<SkeletonImage>> figures;

    void OnStart() override;
};
