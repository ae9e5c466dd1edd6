/*
 * Keeps a list of dots that grows by copying the first and never shrinks: dots beyond the count
 * are only hidden. Both setters end in Show, which sets all dots anew from `_count` and `_index`.
 */
#include "ui/widgets/NPageIndicator.h"

#include "engine/draw/DrawTemplates.h"
#include "engine/draw/Sprite.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"

DESCRIBE(NPageIndicator) {
    FIELD(_icon);
    FIELD(_enableSprite);
    FIELD(_disableSprite);
    FIELD(_count);
}

void NPageIndicator::OnWake() {
    // Must come before SetCount, which would otherwise count the first dot as missing.
    _iconList = {_icon};
    SetCount(_count);
}

void NPageIndicator::SetCount(int count) {
    _count = count;
    while (static_cast<int>(_iconList.size()) < count)
        _iconList.push_back(Template::Copy(_icon->sceneObject(), &sceneObject()).GetComponent<Image>());
    Show();
}

void NPageIndicator::SetIndex(int index) {
    _index = index;
    Show();
}

void NPageIndicator::Show() {
    for (int i = 0; i < static_cast<int>(_iconList.size()); ++i) {
        _iconList[i]->sceneObject().SetActive(i < _count);
        // An index at or beyond the count lights no visible dot.
        _iconList[i]->SetSprite(i == _index ? _enableSprite : _disableSprite);
    }
}
