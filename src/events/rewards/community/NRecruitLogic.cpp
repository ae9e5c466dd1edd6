/*
 * Decides who is invited to the players' group and when the dialog appears. The total spent is
 * compared with the configured amount at registration, after login and after purchases; reaching
 * it sets needRecruit and arms isFbGroupNeedPop. The next r_recruit request that passes the checks
 * uses up that arming, and a later purchase arms it again. A confirmed visit or enough refusals
 * end the invitations.
 */
#include "events/rewards/community/NRecruitLogic.h"

#include <cmath>

#include "core/bus/DebugSetValue.h"
#include "engine/device/Device.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NPlatformUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NRecruitData.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NRecruitLogic) {}

static constexpr const char *GROUP_URL = "https://www.dwellwick.example/players",
                            *GROUP_APP_URL = "https://app.dwellwick.example/players";  // the network's app takes it

static NRecruitData& Data() { return NGameRuntime::UserData()->recruitData(); }

void NRecruitLogic::registerEvents() {
    CalculateRecruit();
    Listen<LoginFinished>([](const auto&) { CalculateRecruit(); });
    Listen<IAP_PurchaseSuccessFinal>([](const auto& event) {
        const auto pack = NTableManager::GetIapStoreByID(event.id);
        // An unknown pack or a member card neither arms the dialog again nor starts a new
        // comparison here.
        if (!pack || pack->Type == "member_card") return;
        CalculateRecruit();
        if (Data().needRecruit() && !Data().isFbGroupNeedPop()) Data().SetIsFbGroupNeedPop(true);
    });
    Listen<TryPopDialog>([](const auto& event) { OnTryPopDialog(event); });
}

void NRecruitLogic::CalculateRecruit() {
    const float paid = NGameRuntime::UserData()->iapData().GetTotalMoneyOfProducts();
    NEventManager::Instance()->Send(DebugSetValue::Create("玩家充值金额", NumberText(paid)));
    // The total is rounded up: with a limit of 10, a total of 9.99 becomes 10 and is enough.
    // Whoever has qualified already leaves here, so a mere login doesn't arm the dialog again.
    if (Data().needRecruit() || std::ceil(paid) < NGameRuntime::GameConfig()->RRecruitAmount) return;
    Data().SetNeedRecruit(true);
    Data().SetIsFbGroupNeedPop(true);
}

void NRecruitLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::r_recruit) return;
    const bool canJoin = !NGameRuntime::UserData()->GetUserId().empty() && !NGameRuntime::Instance()->IsOffline();
    if (!canJoin || !Data().needRecruit() || !Data().isFbGroupNeedPop() || Data().isFbGroupConfirmed() ||
        Data().fbGroupGiveUpCount() >= NGameRuntime::GameConfig()->RRecruitGiveupCount)
        return;
    // Used up as the dialog is shown; without this it would come back at the next request.
    Data().SetIsFbGroupNeedPop(false);
    event.trigger(NUIManager::Instance()->PushDialog("Main_R_Recruit_Dialog"));
}

void NRecruitLogic::JoinFbGroup() {
    NPlatformUtils::SetClipboard(NGameRuntime::UserData()->GetUserId());
    Data().SetIsFbGroupConfirmed(true);
    Device::OpenLink(NPlatformUtils::IsFbAppInstalled() ? GROUP_APP_URL : GROUP_URL);
}
