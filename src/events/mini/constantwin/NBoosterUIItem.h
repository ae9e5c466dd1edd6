#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "tables/MiniEventTables.h"

class Image;
class Text;

// A special that is brought into a level, and how many of it.
class NBoosterUIItem : public NComponentBase {
    DESCRIBED(NBoosterUIItem, NComponentBase)

public:
    void Init(const std::string& boosterName, int count);

    // Those of a step of the winning streak. What is left over hides.
    static void ShowAll(const std::vector<Ref<NBoosterUIItem>>& items, const NTableConstantWin::Entry& step);

private:
    Ref<Image> icon;
    Ref<Text> txtCount;  // hidden for a single one
};
