#pragma once

#include <functional>

#include "core/bus/NComponentBase.h"

class Image;

// The chest of one of the first three places. A tap tells what is in it.
class NMainRaceRankChestItem : public NComponentBase {
    DESCRIBED(NMainRaceRankChestItem, NComponentBase)

public:
    void SetItem(int chestId, std::function<void(int)> callback);

private:
    Ref<Image> icon;
    int _chestId = -1;
    std::function<void(int)> _callback;

    void OnClick();
};
