#pragma once

#include "core/bus/NComponentBase.h"

class Image;

// The pot beside the board: it fills with the forks of the level, and the cake is the player's if he wins then.
class NBakeCakePotUI : public NComponentBase {
    DESCRIBED(NBakeCakePotUI, NComponentBase)

public:
    void Init(int cakeId);
    void AddFork();  // one has arrived

private:
    Ref<Image> progressBarImg, CakeImg;
    int currentNum = 0;
};
