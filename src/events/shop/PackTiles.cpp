/*
 * Shows rewards as tiles copied from a hidden template tile and placed under the same parent,
 * replacing those of the previous call.
 */
#include "events/shop/PackTiles.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "events/shop/IapTableEntryExtension.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/rewards/NSimpleRewardItem.h"

DESCRIBE(PackTiles) {
    FIELD(tile);
    FIELD(without);
}

void PackTiles::Show(TableRow<NTableIapStore> pack) { Show(IapTableEntryExtension::GetRewards(pack)); }

void PackTiles::Show(const NChestUtils::Rewards& rewards) {
    tile->sceneObject().SetActive(false);
    // The list is emptied before the tiles are destroyed, so it holds no dead ones.
    for (const auto& old : std::exchange(shown, {})) old->sceneObject().Destroy();
    for (const auto& reward : rewards) {
        if (reward.ItemEntry->Type == without) continue;
        auto& made = NSimpleRewardItemExtension::Create(*tile, *tile->sceneObject().Parent());
        made.Init(reward.ItemEntry->Id, reward.Count, false, false, false);
        shown.push_back(&made);
        if (const auto button = made.sceneObject().GetComponent<Button>())
            button->onClick.Add([this, item = reward.ItemEntry, &made] {
                if (onTap) return onTap(item->Id, made.sceneObject());
                Send(PromptShowTip::Create(item->Desc));
            });
    }
}
