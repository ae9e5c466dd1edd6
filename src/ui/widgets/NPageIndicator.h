#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"

class Image;
class Sprite;

// A dot for each page, of which one shines.
class NPageIndicator : public NComponentBase {
    DESCRIBED(NPageIndicator, NComponentBase)

public:
    int count() const { return _count; }
    void SetCount(int count);
    int index() const { return _index; }
    void SetIndex(int index);

private:
    Ref<Image> _icon;  // the first dot, of which the others are copies
    Ref<Sprite> _enableSprite, _disableSprite;
    int _count = 1, _index = 0;
    std::vector<Ref<Image>> _iconList;

    void OnWake() override;
    void Show();
};
