#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class Text;

// A special that is brought into a level, and how many of it.
class NBoosterUIItem : public NComponentBase {
    DESCRIBED(NBoosterUIItem, NComponentBase)

public:
    void Init(const std::string& boosterName, int count);

private:
    Ref<Image> icon;
    Ref<Text> txtCount;  // hidden for a single one
};
