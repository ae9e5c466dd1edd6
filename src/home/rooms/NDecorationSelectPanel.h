#pragma once

#include "home/rooms/NDecorationPanelBase.h"
#include "tables/NTableManager.h"

// Offers the styles of a place that the player has bought. The room shows each as soon as it is tapped.
class NDecorationSelectPanel : public NDecorationPanelBase {
    DESCRIBED(NDecorationSelectPanel, NDecorationPanelBase)

public:
    void initialize(NFurnitureGroupView& view, bool firstSet, bool isBuy);  // isBuy: it was bought just now
    void selectFurniture(TableRow<NTableFurniture> furniture);
    void selectFurniture(int selectShowId);
    void onClick(int selectShowId);
    void onConfirm();
    void onCancel() override;
    void onWatch();
    void ClearCountDownFinishIndex(bool clearAll);
    bool CheckSelectNodeIsOwned(int selectShowId) const;  // or is free
    void UpdateDecorationModePriceUi();

    Ref<NFurnitureGroupView> GroupView() const { return _view; }
    int CurrentSelectShowId() const { return _currentSelectShowId; }
    bool IsBuy() const { return _isBuy; }
    bool RvAvailable() const { return _rvAvailable; }

private:
    Ref<NFurnitureGroupView> _view;
    int _currentSelectShowId = -1;
    bool _isBuy = false, _rvAvailable = false;
};
