/*
 * Fills a dialog with what a bought pack gave and reports when it goes. Init keeps the pack and
 * the callback, then copies one of two tile templates for each reward; OnPop takes both back out
 * of their fields, runs the callback and sends the closing event. Init has to follow the push,
 * since without it OnPop has no pack to report.
 */
#include "ui/rewards/NMainPurchaseSuccessDialog.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "match3/levels/NEraseGameLogic.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NMainPurchaseSuccessDialog) {
    FIELD(title);
    OPTIONAL_FIELD(textDesc);
    FIELD(currencyItem);
    FIELD(boosterItem);
}

static void OpenSample(const char* name, int packId, int giftId = 0) {
    const auto pack = NTableManager::GetIapStoreByID(packId);
    auto rewards = IapTableEntryExtension::GetRewards(pack);
    // The gift sample passes 31, so 30 pieces of item 31 join the rewards of pack 3.
    if (giftId > 0) rewards.push_back({NTableManager::GetItemByID(giftId), 30});
    NUIManager::Instance()->PushDialog<NMainPurchaseSuccessDialog>(name)->Init(pack, rewards, {});
}
SAMPLE(Main_Purchase_Success_Dialog) { OpenSample(name, 14); }
SAMPLE(Main_Purchase_Success_Dialog, many) { OpenSample(name, 17); }
SAMPLE(Main_Purchase_Success_2_Dialog) { OpenSample(name, 3); }
SAMPLE(Main_Purchase_Success_2_Dialog, gift) { OpenSample(name, 3, 31); }
SAMPLE(Main_Purchase_Success_2_Dialog, energy) { OpenSample(name, 30001); }
SAMPLE(Main_Purchase_Success_3_Dialog) { OpenSample(name, 20002); }
SAMPLE(Main_Purchase_Success_Ads_Dialog) { OpenSample(name, 41); }
SAMPLE(Main_Purchase_Success_Stage_Dialog) { OpenSample(name, 73); }

static bool IsCounted(ItemType type) {
    return type == ItemType::GEM || type == ItemType::COIN || type == ItemType::FESTIVAL_CURRENCY ||
           type == ItemType::NO_ADS_FOREVER;
}

void NMainPurchaseSuccessDialog::Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
                                      std::function<void()> callback) {
    _entry = pack;
    _callback = std::move(callback);
    // Gem packs keep the title that the template already has.
    if (pack->Type != NGameTableTools::IAP_TYPE_GEM) NLocalizeLabel::SetText(title, pack->Title);
    if (textDesc) NLocalizeLabel::SetText(textDesc, pack->Description);

    // Create switches each copy on by itself, so the templates can be hidden first.
    currencyItem->sceneObject().SetActive(false);
    boosterItem->sceneObject().SetActive(false);
    int usual = 0;
    for (const auto& reward : rewards) {
        // A single reward is large whatever its type. Coins with two boosters give one large tile
        // and usual = 2; coins with gems leave usual at 0, and the row of small tiles is hidden
        // below.
        const bool isLarge = rewards.size() == 1 || IsCounted(reward.ItemEntry->Type);
        usual += !isLarge;
        NSimpleRewardItem& prize = isLarge ? *currencyItem : *boosterItem;
        NSimpleRewardItemExtension::Create(prize, *prize.sceneObject().Parent())
            .Init(reward.ItemEntry->Id, reward.Count);
    }
    boosterItem->sceneObject().Parent()->SetActive(usual > 0);
}

float NMainPurchaseSuccessDialog::OnPop(std::function<void()> callback) {
    // Emptied before the call, so the callback can't run a second time.
    if (const auto onClosed = std::exchange(_callback, {})) Guarded(ClassName(), onClosed);
    leadsIntoLevel = NEraseGameLogic::buyEnergyUnlimitEnergy;  // until the level hears that this one closes
    // Taken out of its field: a second pop finds no pack and sends no second event.
    const auto pack = std::exchange(_entry, {});
    const float seconds = NGameDialogBase::OnPop(std::move(callback));
    if (pack) NEventManager::Instance()->Send(OnPurchaseSuccessDialogClose::Create(pack->Id));
    return seconds;
}
