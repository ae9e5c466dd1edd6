/*
 * Offers the animations of the first figure in a dropdown and plays the chosen one, looped, on all
 * figures at once.
 */
#include "devtools/GalleryPeople.h"

#include "engine/animation/SkeletonImage.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Dropdown.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(GalleryPeople) {
    FIELD(animations);
    FIELD(figures);
}

SAMPLE(Gallery_People) { NUIManager::Instance()->PushDialog(name); }

void GalleryPeople::OnStart() {
    std::vector<std::string> names;
    // Only the first figure is asked, so the others must know the same names, and there must be at
    // least one figure.
    for (const auto& animation : figures.at(0)->GetSkeleton()->animations) names.push_back(animation.name);
    animations->Add(names);
    animations->onChanged.Add(Bind(this, [this, names](int index) {
        for (const auto& figure : figures) figure->Play(names[index], true);
    }));
}
