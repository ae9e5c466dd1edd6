// The battle pass, and the packs that bring it or points for it.
#include "core/bus/NEventManager.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "tables/BattlePassTables.h"
#include "tables/ShopTables.h"
#include "userdata/PackKind.h"

static const KnownPackKind pass({
    .type = "battle_pass",
    .standsFor = [](PackKind::Pack bought) { return NBattlePassHelper::GetBattlePassEntry() ? bought : nullptr; },
    .whenGranted = [](PackKind::Pack) { NEventManager::Instance()->Send<BattlePassBuy>(); },
    .dialog =
        [](PackKind::Pack) {
            return PackDialog{"Main_Battle_Pass_Get_Dialog", NBattlePassHelper::GetCurBattlePassBundleName()};
        },
});

// Whatever season runs by now, its buyer gets what the row holds.
static const KnownPackKind passPack({
    .type = "battlepass_pack",
    .whenGranted =
        [](PackKind::Pack pack) { NEventManager::Instance()->Send(AcceptBattlePassPackBuy::Create(pack->Id)); },
    .dialog =
        [](PackKind::Pack) {
            return PackDialog{"Main_BattlePass_Pack_Success_Dialog", NBattlePassHelper::GetCurBattlePassBundleName()};
        },
});
