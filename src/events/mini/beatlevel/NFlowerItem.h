#pragma once

#include <functional>

#include "core/bus/NComponentBase.h"

class Image;

// A flower of the event for won levels: how far it has grown, and the chest that stands beside it until it is in bloom.
class NFlowerItem : public NComponentBase {
    DESCRIBED(NFlowerItem, NComponentBase)

public:
    static constexpr int MOST_DROPS_IN_A_ROW = 9;
    void Init(int step, std::function<void()> clicked);
    Ref<Image> chest;

private:
    Ref<Image> icon, drop;  // a drop for each win
    Ref<SceneObject> waterGrid, fx, box;
    std::function<void()> clicked;

    void OnClick() { clicked(); }
};
