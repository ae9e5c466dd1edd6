#pragma once

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class NSimpleRewardItem;

// What is in a pack, a tile for each thing. They stand where the first one does.
class PackTiles : public NComponentBase {
    DESCRIBED(PackTiles, NComponentBase)

public:
    void Show(TableRow<NTableIapStore> pack);
    void ShowChest(int chestId);

private:
    Ref<NSimpleRewardItem> tile;

    void Add(int itemId, int count);
};
