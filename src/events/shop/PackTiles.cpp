#include "events/shop/PackTiles.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "events/shop/IapTableEntryExtension.h"
#include "tables/ItemTables.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserDataUtils.h"

DESCRIBE(PackTiles) {
    FIELD(tile);
    FIELD(without);
}

void PackTiles::Show(TableRow<NTableIapStore> pack) { Show(IapTableEntryExtension::GetRewards(pack)); }

void PackTiles::Show(const NChestUtils::Rewards& rewards) {
    tile->sceneObject().SetActive(false);
    for (const auto& old : std::exchange(shown, {})) old->sceneObject().Destroy();
    for (const auto& reward : rewards) {
        if (NUserDataUtils::GetSubType(reward.ItemEntry) == without) continue;
        const int itemId = reward.ItemEntry->Id;
        auto& made = NSimpleRewardItemExtension::Create(*tile, *tile->sceneObject().Parent());
        made.Init(itemId, reward.Count, false, false, false);
        shown.push_back(&made);
        if (const auto button = made.sceneObject().GetComponent<Button>(); button && onTap)
            button->onClick.Add([this, itemId, &made] { onTap(itemId, made.sceneObject()); });
    }
}
