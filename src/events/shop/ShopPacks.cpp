// The packs of the shop that do more than their rows say.
#include "core/bus/NEventManager.h"
#include "events/festival/NFestivalHelper.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/PackContents.h"
#include "userdata/PackKind.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Packs.h"

using Pack = PackKind::Pack;

static PackDialog CurrencyDialog(Pack) { return {"Main_Purchase_Success_2_Dialog"}; }

// These objects are built at the start of the program, so user data and tables are looked up only
// inside the functions, when a pack is handled.
static const KnownPackKind gems({
    .type = NGameTableTools::IAP_TYPE_GEM,
    .add =
        [](Pack pack, PackContents& contents) {
            const auto giver = NFestivalHelper::GiverFor(pack);
            const auto gift = giver ? NTableManager::GetItemByID(giver->IapGemGiveawayId) : nullptr;
            // Without a giver, a known item or a count of at least 1, the pack holds no present.
            if (gift && giver->IapGemGiveawayNum >= 1)
                contents.AddItem(gift, giver->IapGemGiveawayNum, "iap_festival_gift");
        },
    .dialog = CurrencyDialog,
    .isShownByItsItem = false,
    .whenShown =  // the dialog shows the present as long as there is one
    [](Pack pack) {
        // The giver is looked up afresh, as it may have gone since the contents were put together;
        // then nothing is given here.
        if (const auto giver = NFestivalHelper::GiverFor(pack))
            NGameRuntime::UserData()->festivalData().GiveIapFestivalGift(giver->Id, pack->Id);
    },
});

static const KnownPackKind energy({.type = "energy", .dialog = CurrencyDialog, .isShownByItsItem = false});

// The event carries no id: listeners learn that a booster pack was bought, but not which.
static const KnownPackKind boosters({
    .type = "booster",
    .dialog = [](Pack) { return PackDialog(); },  // the one that offered them closes
    .whenShown = [](Pack) { NEventManager::Instance()->Send<IAP_PurchaseBoosterPackSuccess>(); },
});

static const KnownPackKind noAds({
    .type = "no_ads_forever",
    .dialog = [](Pack) { return PackDialog{"Main_Purchase_Success_Ads_Dialog"}; },
});

static const KnownPackKind beginner({.type = NGameTableTools::IAP_TYPE_BEGINNER, .asksForNotifications = true});

// Only the id is passed on, so whoever grants the contents has to find the row by it.
static const KnownPackKind daily({
    .type = NGameTableTools::IAP_TYPE_DAILY_PACK,
    .handOver = [](Pack pack) { NEventManager::Instance()->Send(AcceptDailyPackPurchase::Create(pack->Id)); },
});
