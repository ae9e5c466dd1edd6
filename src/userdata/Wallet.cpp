/*
 * Grants and charges whatever an item reference can name: the reference is first resolved to a
 * kind and a parameter, and switches on the kind do the rest. A gain passes through Add,
 * ResolveItemInfo, Exists and ApplyAddResource; a price passes through Pay, ResolvePrice and
 * BalanceOf, then ends in Spend or OpenShopFor. No state is kept here, as balances live in the
 * NUserData of the running game and other parts hear of changes through events. The public
 * functions do their work inside Guarded and set their answer from there, so a throw leaves
 * whatever answer was set before it. A kind that becomes spendable needs a case in both BalanceOf
 * and Spend.
 */
#include "userdata/Wallet.h"

#include <optional>
#include <tuple>

#include "analytics/EconomyRecords.h"
#include "core/bus/NEventManager.h"
#include "core/text/Localization.h"
#include "engine/base/Contains.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/festival/FestivalEvents.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/ads/NAdData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Items.h"

// Dereferenced without a check, so the user data must exist before the wallet is used.
static NUserData& User() { return *NGameRuntime::UserData(); }

template <class T>
static void Tell(const T& event) {
    NEventManager::Instance()->Send(event);
}

namespace {

// An item after the lookup. ResolvePrice also makes one with id 0 and an empty param, which stands
// for a kind alone.
struct ItemInfo {
    int id = 0;
    ItemType type = ItemType::INVALID;
    std::string param;  // which booster, furniture, currency ...
};

}  // namespace

// A negative amount would make a gift a loss, and a price a gift.
static void RequireAmount(int count) {
    // Zero passes: a gift of 0 changes nothing, and a price of 0 can be paid from an empty
    // balance.
    if (count < 0) throw std::invalid_argument(Format("{0} is no amount", count));
}

// Turns a reference into the kind and parameter that the switches below work with. An id outranks
// the type: the type is looked up only when the id is 0, and the kind then comes from the row
// found, not from the reference.
static ItemInfo ResolveItemInfo(const ItemRef& item) {
    const int id = item.id ? item.id : NGameTableTools::GetItemIdOfType(item.type);
    const auto row = NTableManager::GetItemByID(id);
    if (!row && item.id) {
        // An unknown id does not throw. The item goes on with the type of the reference: if that
        // is INVALID, Exists lets it through, ApplyAddResource reports it and grants nothing, and
        // Add answers false. As a price the same item has no balance, so Pay throws.
        LogError("there is no item {0}", id);
        return {id, item.type, ""};  // analytics hears of it, too
    }
    // Unlike an unknown id, a row without a usable kind stops the whole operation here, before an
    // event is sent.
    if (row->Type == ItemType::INVALID) throw std::invalid_argument(Format("item {0} is of no known kind", id));
    return {id, row->Type, row->TypeParam};
}

// --- Gains ----------------------------------------------------------------------------------------------------------

// Whether there is what the item stands for: nothing is granted before that is clear.
static bool Exists(const ItemInfo& item) {
    // Boosters are looked up by their parameter, furniture and furniture groups by the item id.
    // Kinds without a lookup of their own count as existing, INVALID among them. ApplyAddResource
    // reads the furniture group through a pointer without testing it, so this check has to come
    // first.
    switch (item.type) {
        case ItemType::BOOSTER:
        case ItemType::UNLIMITED_BOOSTER:
            return !!NTableManager::GetBoosterByID(item.param);
        case ItemType::FURNITURE:
            return !!NGameTableTools::GetFurnitureEntryFromItemId(item.id);
        case ItemType::FURNITURE_GROUP:
            return !!NGameTableTools::GetFurnitureGroupByItemId(item.id);
        default:
            return true;
    }
}

// Adds energy, or time with unlimited energy, and reports it. In the unlimited case count is added
// to a time stamp.
static void AddEnergy(int count, const std::string& slot, bool isUnlimited) {
    EnergyData& energy = User().energyData();
    if (isUnlimited) {
        energy.IncreaseUnlimitedTimeStamp(count);
        // Sent after the increase, so that it carries the new end of the unlimited time.
        Tell(NGB_UnlimitEnergy::Create(slot, count, energy.unlimitedTimeStamp()));
    } else {
        energy.IncreaseEnergy(count, false);
    }
    // Only slots from this list are reported by name; any other is reported as the first entry.
    // The list must therefore not be empty.
    const auto& known = NGB_EnergyGain::GAINTYPE_LIST;
    const bool isKnown = Contains(known, slot);
    // Unlimited time is reported divided by 60: a count of 1800 goes out as 30, while 5 units of
    // normal energy go out as 5.
    Tell(NGB_EnergyGain::Create(isUnlimited ? count / 60 : count,
                                isUnlimited ? NGB_EnergyGain::GAINSLOT_UNLIMIT : NGB_EnergyGain::GAINSLOT_NORMAL,
                                isKnown ? slot : known[0]));
}

// Reports the gain and hands it to the part of the user data that keeps this kind. The caller has
// already checked the sign of the count and that the item exists. In each case the order of event
// and change matters, because some events carry the balance before the gain and others the one
// after it.
static void ApplyAddResource(const ItemInfo& item, const UserAddItem& grant) {
    const int count = grant.count;
    const std::string& slot = grant.slot;
    // Leaves before the first event, so an empty gift is not reported. Add still answers true for
    // it if the kind is valid.
    if (count == 0) return;
    // Sent before the switch, so kinds that are not kept anywhere are reported as well. Its itemId
    // holds the number of the kind, not the id of the item's row.
    Tell(NGB_SendAddItemBi{.itemId = static_cast<int>(item.type),
                           .itemCount = count,
                           .chestId = grant.chestId,
                           .itemParam = item.param,
                           .reason = slot,
                           .para = grant.para});

    NUserData& user = User();
    switch (item.type) {
        case ItemType::COIN:
            // Changed first, because the event carries the balance after the gain.
            user.ModifyCoins(count, true);
            return Tell(NGB_SendClaimCoinBi{
                .coinAfter = user.GetCoins(), .coinAward = count, .reason = slot, .flag = grant.flag});
        case ItemType::GEM:
            // Sent before the change, because it carries the balance before the gain. With 100
            // gems and a gift of 20 it says 100 and 20.
            Tell(NGB_SendClaimGemBi{
                .gemBefore = user.GetGems(), .gemAward = count, .gainType = slot, .flag = grant.flag});
            // A delayed grant takes another path into the user data; the event above has been sent
            // in either case.
            return grant.delayed ? user.ModifyGemsDelay(count) : user.ModifyGems(count, true);
        case ItemType::TICKET:
            // The ticket count in this event is the one before the gain. The gain is then booked
            // twice, in the balance and in the challenge data.
            Tell(NGB_SendClaimTicketBi::Create(user.GetTickets(), count, slot));
            user.ModifyTickets(count);
            return user.challengeData().ModifyTicketsInChallenge(count);
        case ItemType::PET_COIN:
            user.ModifyPetCoins(count);
            return Tell(NGB_PetCoin_Gain::Create(user.GetPetCoins(), count, slot));
        case ItemType::FESTIVAL_CURRENCY:
            // The balance is read before the change below. The parameter says which festival
            // currency is meant.
            Tell(NGB_SendClaimCurrencyBi{.currencyBefore = user.GetFestivalCurrencys(item.param),
                                         .currencyAward = count,
                                         .gainType = slot,
                                         .currencyType = item.param});
            user.ModifyFestivalCurrencys(item.param, count);
            // A second sum, kept without regard to which currency it was.
            return user.AddFestivalCurrencyThisTime(count);
        case ItemType::ENERGY:
            return AddEnergy(count, slot, false);
        case ItemType::UNLIMITED_ENERGY:
            return AddEnergy(count, slot, true);
        case ItemType::BOOSTER: {
            // Read before the change, since both numbers of the event are derived from it: 3 held
            // and 2 gained are reported as 3 and 5.
            const int before = user.m3UserData().GetBoosterCount(item.param);
            user.m3UserData().AddBoosterCount(item.param, count);
            return Tell(NGB_SendBoosterGainBi{.gainType = slot,
                                              .itemType = item.param,
                                              .beforeNum = before,
                                              .afterNum = before + count,
                                              .chestId = grant.chestId});
        }
        case ItemType::UNLIMITED_BOOSTER:
            // Here count extends a time stamp; it is not a number of boosters.
            return user.m3UserData().IncreaseBoosterUnlimitedTimeStamp(item.param, count);
        case ItemType::AVATAR:
        case ItemType::AVATAR_FRAME: {
            // The parameter holds the id as text, and -1 is the start value before it is parsed.
            // Nothing is stored here: the unlocking is left to whoever receives the event.
            int id = -1;
            ParseLooseNumber(item.param, id);
            return item.type == ItemType::AVATAR ? Tell(UnlockIcon::Create(id)) : Tell(UnlockAvatarFrame::Create(id));
        }
        case ItemType::BATTLE_PASS_CREDIT:
            return Tell(BattlePassAddScore::Create(count));
        case ItemType::NO_ADS:
            return user.IncreaseNoAdsTime(count);
        case ItemType::NO_ADS_FOREVER:
            return user.AdData().OnAdFree();
        case ItemType::EXTRA_LEVEL_ENERGY:
            return user.ExtraLevelData().IncreaseEnergy(count);
        case ItemType::MAP_EXPLORE_ENERGY:
            return user.MapExploreData().IncreaseEnergy(count, false);
        case ItemType::FURNITURE:
            // Looked up by the item id again, as in Exists, and not by the parameter.
            return user.ownedHouses().obtainFurniture(NGameTableTools::GetFurnitureEntryFromItemId(item.id), false,
                                                      slot);
        case ItemType::FURNITURE_GROUP: {
            const auto group = NGameTableTools::GetFurnitureGroupByItemId(item.id);
            // The group is obtained before the event asks for a refresh, so that the display finds
            // the new state.
            user.ownedHouses().obtainFurnitureGroup(group, slot);
            return Tell(RefreshFurnitureGroupUI::Create(group->Id));
        }
        default:
            return;  // nothing to keep
    }
}

// Shorthand that fills in a UserAddItem; flag, para and delayed keep their defaults.
bool Wallet::Add(const ItemRef& item, int count, const std::string& slot, int chestId) {
    return Add(UserAddItem{.item = item, .count = count, .slot = slot, .chestId = chestId});
}

// Grants the gift in four steps: check the amount, translate it, resolve it, apply it. A throw in
// one of them skips the rest, and the answer stays false.
bool Wallet::Add(const UserAddItem& reward) {
    bool isAdded = false;
    Guarded("Wallet::Add", [&] {
        RequireAmount(reward.count);
        // A copy, because the reward is const and GiftOf may put another id and count in place of
        // the given ones. Slot, chest and the other details stay as they were.
        UserAddItem gift = reward;
        std::tie(gift.item.id, gift.count) = NGameTableTools::GiftOf(reward.item.id, reward.count);
        const ItemInfo item = ResolveItemInfo(gift.item);
        // Checked before ApplyAddResource, which sends its first event before it changes anything.
        if (!Exists(item))
            throw std::invalid_argument(Format("item {0}: no {1} \"{2}\"", item.id, ToText(item.type), item.param));
        ApplyAddResource(item, gift);
        // Set last, so it is true only if the grant ran through. INVALID gets this far when an
        // unknown id was merely logged, and counts as not added.
        isAdded = item.type != ItemType::INVALID;
    });
    return isAdded;
}

// --- Prices ---------------------------------------------------------------------------------------------------------

// What is to be spent. By its kind a booster or a currency remains unnamed, and nobody has any of that.
static ItemInfo ResolvePrice(const ItemRef& item) {
    // Without an id the item tables are not asked, so the id and the parameter stay empty. That is
    // enough for coins or gems, whose balance does not depend on a parameter.
    return item.id ? ResolveItemInfo(item) : ItemInfo{0, item.type, ""};
}

// None for what cannot be spent.
static std::optional<long long> BalanceOf(const ItemInfo& item) {
    // The kinds listed here are exactly those that can be paid with. Normal and unlimited energy
    // are missing, so a price in them makes Pay throw instead of opening a shop.
    const NUserData& user = User();
    switch (item.type) {
        case ItemType::COIN:
            return user.GetCoins();
        case ItemType::GEM:
            return user.GetGems();
        case ItemType::TICKET:
            return user.GetTickets();
        case ItemType::PET_COIN:
            return user.GetPetCoins();
        case ItemType::FESTIVAL_CURRENCY:
            return user.GetFestivalCurrencys(item.param);
        case ItemType::BOOSTER:
            return user.m3UserData().GetBoosterCount(item.param);
        case ItemType::MAP_EXPLORE_ENERGY:
            return user.MapExploreData().CurrentEnergy();
        default:
            return {};
    }
}

// Something that cannot be spent and something the player has run out of both give 0. Pay tells
// the two apart through the empty optional.
long long Wallet::Balance(const ItemRef& item) {
    long long balance = 0;
    Guarded("Wallet::Balance", [&] { balance = BalanceOf(ResolvePrice(item)).value_or(0); });
    return balance;
}

// Takes the amount away and reports it. It does not check the balance itself; Pay must have done
// so. Here the change always comes before the report.
static void Spend(const ItemInfo& item, int count, const std::string& slot) {
    NUserData& user = User();
    // Counts the spending toward achievements. The id is looked up from the kind, so the id that
    // the price was given with does not matter.
    const auto achieve = [&] {
        const std::string id = std::to_string(NGameTableTools::GetItemIdOfType(item.type));
        Tell(AchievementAction{.type = EAchievementType::Cost_Item, .prama1 = id, .count = count, .notify = true});
    };
    switch (item.type) {
        case ItemType::COIN:
            user.ModifyCoins(-count, true);
            // Coins are reported with what is left after the payment.
            Tell(NGB_SendConsumeCoinBi::Create(user.GetCoins(), count, slot));
            return achieve();
        case ItemType::GEM:
            user.ModifyGems(-count, true);
            // The gems are already gone, so count is added again to get the balance before: 100
            // gems less 30 leave 70, and 70 + 30 is reported as 100. Tickets and festival
            // currencies below do the same.
            Tell(NGB_SendConsumeGemBi::Create(user.GetGems() + count, count, slot));
            return achieve();
        case ItemType::TICKET:
            user.ModifyTickets(-count);
            return Tell(NGB_SendConsumeTicketBi::Create(user.GetTickets() + count, count, slot));
        case ItemType::PET_COIN:
            user.ModifyPetCoins(-count);
            achieve();
            // Like coins, pet coins are reported with what is left.
            return Tell(NGB_PetCoin_Cost::Create(user.GetPetCoins(), count, slot));
        case ItemType::FESTIVAL_CURRENCY:
            user.ModifyFestivalCurrencys(item.param, -count);
            return Tell(NGB_SendConsumeCurrencyBi{.currencyBefore = user.GetFestivalCurrencys(item.param) + count,
                                                  .cost = count,
                                                  .costType = slot,
                                                  .currencyType = item.param});
        case ItemType::MAP_EXPLORE_ENERGY:
            return user.MapExploreData().DecreaseEnergy(count);
        default:
            // Of the kinds that BalanceOf admits, only BOOSTER has no case above, so whatever
            // arrives here is charged as a booster named by param.
            user.m3UserData().CostBooster(item.param, count);
    }
}

// Leads the player to a source of the missing kind: a dialog, a tip, or an event that others
// answer. Energy and beauty are reached only through ShowItemShop, because Pay throws for them
// before it looks for a shop.
static void OpenShopFor(ItemType type) {
    switch (type) {
        case ItemType::COIN:
            NUIManager::Instance()->PushDialog("Main_Get_Coin_Dialog");
            return;
        case ItemType::GEM:
            // The slot is set only if the dialog has actually been opened.
            if (const auto shop = NUIManager::Instance()->PushDialog<IShopDialog>("Main_Shop_Dialog"))
                shop->SetSlot("no_gem");
            return;
        case ItemType::PET_COIN:  // they are not sold: the dialog tells where they come from
            NUIManager::Instance()->PushDialogIfNotExist("Main_Pet_Coin_Get_Dialog");
            return;
        case ItemType::ENERGY:
            NUIManager::Instance()->PushDialog("Main_Energy_Details_Dailog");
            return;
        case ItemType::BEAUTY:
            return Tell(PromptShowTip::Create(Localization::Translate("TID_CODE_BEAUTY_NOT_ENOUGH")));
        case ItemType::TICKET:
            // Tickets lead to a dialog only while the challenge is open; otherwise a tip says that
            // there are too few.
            if (User().challengeData().state() == NUserChallengeData::State::OPEN)
                NUIManager::Instance()->PushDialog("Main_Get_Coin_Dialog");
            else
                Tell(PromptShowTip::Create(Localization::Translate("TID_UI_TICKET_NOT_ENOUGH")));
            return;
        case ItemType::FESTIVAL_CURRENCY:
            return Tell(FestivalCurrency());
        case ItemType::MAP_EXPLORE_ENERGY:
            return Tell(ShowMapBuyEnergyDialog());
        default:
            // For other kinds nothing opens, and Pay simply answers false.
            return;
    }
}

void Wallet::ShowItemShop(const ItemRef& item) {
    // Opens the place without looking at the balance, even if the player has plenty.
    Guarded("Wallet::ShowItemShop", [&] { OpenShopFor(ResolvePrice(item).type); });
}

// Charges the price if the balance covers it. With 50 held and a price of 80 the shop opens and
// the answer is false; with exactly 80 held the payment goes through and leaves 0.
bool Wallet::Pay(const ItemRef& price, int count, const std::string& slot, bool hasAnim) {
    bool isPaid = false;
    Guarded("Wallet::Pay", [&] {
        RequireAmount(count);
        const ItemInfo item = ResolvePrice(price);
        const auto balance = BalanceOf(item);
        // No balance at all means that the kind cannot be spent. That is an error of the caller,
        // unlike having too little, so no shop opens.
        if (!balance) throw std::invalid_argument(ToText(item.type));
        if (*balance < count) return OpenShopFor(item.type);
        // Sent before Spend changes the balance, and matched by the sync event after it. Both must
        // stay on their sides of Spend.
        if (hasAnim) Tell(UserResSyncPause::Create(item.type));
        // Set before Spend, so the answer remains true if something throws once the charge has
        // begun.
        isPaid = true;
        Spend(item, count, slot);
        if (!hasAnim) return;
        Tell(UserResSyncAnim::Create(item.type));
        Tell(PlayUserResourceDecraseAnim::Create(item.type, item.param));
    });
    return isPaid;
}
