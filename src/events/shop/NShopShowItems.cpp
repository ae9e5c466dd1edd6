/*
 * Chooses which packs of a type the shop puts first. The constructor collects those on offer,
 * reads back the ids kept in Settings and gives free places to the default packs; GetFullList
 * appends the rest. AddPurchase regroups the choice around the price just paid and saves it, so
 * the next object made for that type starts from there.
 */
#include "events/shop/NShopShowItems.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/shop/beginner/IPackageProcessor.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"
#include "userdata/queries/Switches.h"
#include "userdata/shop/NUserIAPData.h"

using namespace NGameTableTools;

static void SortByPrice(std::vector<NShopShowItems::Pack>& packs) {
    // Packs of equal price keep the order they came in.
    std::ranges::stable_sort(packs, std::greater(), [](const auto& pack) { return pack->PurchaseDollar; });
}

static std::string KeyOf(const std::string& type) { return "shop.show.item." + type; }

NShopShowItems::NShopShowItems(std::string type) : _type(std::move(type)) {
    const bool isShort = _type == IAP_TYPE_BEGINNER || _type == IAP_TYPE_BEGINNER_PACK_LINE ||
                         _type == IAP_TYPE_PACKAGE || _type == IAP_TYPE_LIMITED;
    _showCount = isShort ? 2 : 4;
    for (const auto& pack : FindShowIapEntryByType(_type))
        if (IsCandidate(pack) && IsProductActive(pack)) _entries.push_back(pack);
    SortByPrice(_entries);

    const std::string saved = Settings::GetText(KeyOf(_type));
    LogInfo("shop items {0} load: {1}", _type, saved);
    for (const std::string_view id : Split(saved, ',')) {
        int number;
        // Ids that aren't numbers, have no row or are no longer active are dropped, which frees
        // their places for the defaults below.
        const auto pack = ParseNumber(id, number) ? NTableManager::GetIapStoreByID(number) : nullptr;
        if (pack && IsProductActive(pack)) _showEntries.push_back(pack);
    }
    // Saved packs come first, so defaults only take what is left, the dearest of them before the
    // others.
    for (const auto& pack : _entries)
        if (pack->DefaultShow == 1) AddIfThereIsRoom(pack);
    SortByPrice(_showEntries);
}

// Of some types only those that the configuration names are sold.
bool NShopShowItems::IsCandidate(Pack pack) const {
    const auto config = NGameRuntime::GameConfig();
    const bool seesAll = NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenAllBeginnerAndBoosterPack);
    if (_type == IAP_TYPE_BEGINNER)
        return seesAll ? Contains(NPrivilegeManager::BeginnerPackPrivilArr, pack->Id)
                       : pack->Id == config->BeginnerPack1IapId || pack->Id == config->BeginnerPack2IapId;
    if (_type == IAP_TYPE_PACKAGE)
        return seesAll ? Contains(NPrivilegeManager::BoosterPackPrivilArr, pack->Id)
                       : Contains(
                             std::array{config->BoosterPack1IapId, config->BoosterPack2IapId, config->BoosterPack3IapId,
                                        config->BoosterPack4IapId, config->BoosterPack5IapId},
                             pack->Id);
    if (_type != IAP_TYPE_BEGINNER_PACK_LINE) return true;
    // Until a package line is in service no pack of this type qualifies, and then only the one it
    // offers now.
    const auto& offers = BeginnerPackageLineHelper::CurrentPackageProcessor();
    return offers && offers->ProcessorType() == ProcessorTypes::PackageLine && offers->GetCurrentPackage() == pack;
}

void NShopShowItems::AddIfThereIsRoom(Pack pack) {
    // The loops in AddPurchase run over all packs and rely on this to stop at the limit and to
    // skip duplicates.
    if (_showEntries.size() < _showCount && !Contains(_showEntries, pack)) _showEntries.push_back(pack);
}

void NShopShowItems::Sort(std::vector<Pack>& packs, bool forceIgnoreDescending) {
    const bool isByPaidOrder =
        !forceIgnoreDescending && UseDescendingIAP() && NGameRuntime::UserData()->iapData().IsPaidUser();
    std::ranges::stable_sort(packs, {},
                             [&](const auto& pack) { return isByPaidOrder ? pack->PaidOrder : pack->Order; });
}

std::vector<NShopShowItems::Pack> NShopShowItems::GetFullList(bool forceIgnoreDescending) const {
    auto packs = _showEntries;
    Sort(packs, forceIgnoreDescending);
    // The others follow by falling price, not by the order that Sort gives.
    for (const auto& pack : _entries)
        if (!Contains(_showEntries, pack)) packs.push_back(pack);
    return packs;
}

// What is dearer stays. Next to it come the pack itself, where it can be bought again, and those one step dearer; what
// is cheaper only fills up.
void NShopShowItems::AddPurchase(Pack bought) {
    // Say four places, packs at 50, 20, 10, 5 and 2, of which the last four are shown, and 10 is
    // bought. Only 20 stays; then 10, 50 and 5 are added, and 2 finds no room.
    std::erase_if(_showEntries, [&](const auto& pack) { return pack->PurchaseDollar <= bought->PurchaseDollar; });
    const auto place = static_cast<int>(std::ranges::find(_entries, bought) - _entries.begin());
    const int count = static_cast<int>(_entries.size());
    // A pack that can't be bought again gives its place to the next dearer one.
    const bool isSoldOnce = _type == IAP_TYPE_BEGINNER || _type == IAP_TYPE_LIMITED;
    if (place < count)
        for (int i = isSoldOnce ? place - 1 : place; i >= 0; --i) AddIfThereIsRoom(_entries[i]);
    // A pack that isn't among the entries has no place to start from, so the list is filled from
    // the dearest down.
    for (int i = place < count ? place + 1 : 0; i < count; ++i) AddIfThereIsRoom(_entries[i]);

    std::string ids;
    for (const auto& pack : _showEntries) ids += (ids.empty() ? "" : ",") + std::to_string(pack->Id);
    Settings::Set(KeyOf(_type), ids);
    LogInfo("shop items {0} save: {1}", _type, ids);
}

void NShopShowItems::AddPurchase(int packId) {
    // The temporary object loads, changes and saves the choice; other objects of the same type
    // that already exist keep their old lists. An unknown id changes nothing.
    if (const auto pack = NTableManager::GetIapStoreByID(packId))
        NShopShowItems(std::string(pack->Type)).AddPurchase(pack);
}
