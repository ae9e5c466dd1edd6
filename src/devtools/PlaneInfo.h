#pragma once

#include "engine/scene/Component.h"
#include "match3/model/NMapUtil.h"

class NEraseFlow;
class NEraseGroundView;
class Text;

// Writes on each cell what planes think of it: what makes a hit worthwhile, and how much. NEraseManager::showCellInfo
// tells for which planes: 1 plain ones, 2 to 4 those that carry a row, a column or a bomb; 0 none.
class PlaneInfo : public Component {
    DESCRIBED(PlaneInfo, Component)

public:
    void Init(NEraseFlow& flow, NEraseGroundView& ground);

private:
    void OnUpdate() override;
    void ShowTargets();
    void ShowCombos(int info);

    NEraseFlow* flow = nullptr;
    Ref<NEraseGroundView> ground;
    NMapUtil<Ref<Text>> labels;  // made when they are first needed
    int shown = 0;
};
