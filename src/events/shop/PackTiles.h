#pragma once

#include <functional>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "userdata/ItemType.h"

class NSimpleRewardItem;

// What is in a pack, a tile for each thing. They stand where the first one does.
class PackTiles : public NComponentBase {
    DESCRIBED(PackTiles, NComponentBase)

public:
    std::function<void(int itemId, SceneObject& tile)> onTap;  // else a tip tells what it is, if they are buttons

    void Show(TableRow<NTableIapStore> pack);
    void Show(const NChestUtils::Rewards& rewards);  // in place of those that are shown

private:
    Ref<NSimpleRewardItem> tile;
    ItemType without = ItemType::INVALID;  // stands apart from the tiles
    std::vector<Ref<NSimpleRewardItem>> shown;
};
