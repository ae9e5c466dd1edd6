#include "events/shop/IapTableEntryExtension.h"

#include "runtime/NGameConfig.h"
#include "tables/ShopTables.h"

void IapTableEntryExtension::ForAllBoosters(TableRow<NTableIapStore> pack,
                                            const std::function<void(const char* booster, int count)>& callback) {
    callback("unlimited_energy", pack->UnlimitedEnergy);
    callback("pre_double_bomb", pack->PreDoubleBomb);
    callback("pre_line_erase", pack->PreLineErase);
    callback("pre_color_erase", pack->PreColorErase);
    callback("in_one_erase", pack->InOneErase);
    callback("in_line_erase", pack->InLineErase);
    callback("in_bomb_set", pack->InBombSet);
    callback("in_shuffle", pack->InShuffle);
    callback("fill_energy", pack->FillEnergy);
}

std::string IapTableEntryExtension::GetPlatformIdentifier(TableRow<NTableIapStore> pack) {
    const bool isApple = NChannelInfo::ChannelType == NChannelInfo::NChannelType::AppStore;
    return isApple ? pack->ProductIdentifierIos : pack->ProductIdentifierAndroid;
}

TableRow<NTableIapStore> IapTableEntryExtension::GetIapEntryByIdentifier(std::string_view productId) {
    for (const auto& pack : NTableManager::GetIapStore().entries())
        if (pack.ProductIdentifierIos == productId || pack.ProductIdentifierAndroid == productId) return pack;
    return {};
}
