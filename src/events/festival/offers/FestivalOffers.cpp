/*
 * Checks what an offer of a festival needs before its dialog may open: a network, a running
 * festival, something on sale and loaded resources. If only the resources are missing, it starts
 * loading them.
 */
#include "events/festival/offers/FestivalOffers.h"

#include "core/bus/NEventManager.h"
#include "engine/web/Network.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"

TableRow<NTableFestival> FestivalOffers::Running() {
    return NFestivalHelper::FestivalActive() ? NTableManager::GetFestivalByID(NFestivalHelper::CurrentRunningFestival())
                                             : nullptr;
}

bool FestivalOffers::CanShow(const std::function<bool()>& isOnSale) {
    const auto refuse = [](const char* why) {
        GameUtils::Prompt(why);
        return false;
    };
    if (Network::Reachability() == NetworkReachability::None) return refuse("TID_CODE_NETWORK_ERROR");
    if (!Running()) return refuse("TID_CODE_PACK_TIME_OVER");
    // Asked after the festival check, so `isOnSale` can count on a running festival.
    if (!isOnSale()) return false;
    if (NFestivalHelper::IsResourceLoaded()) return true;
    // No callback goes along, so the player has to ask again once loading is done.
    NEventManager::Instance()->Send<LoadFesivalResAndDo>();
    return refuse("TID_CODE_FESTIVAL_RES_DOWNLOADING");
}
