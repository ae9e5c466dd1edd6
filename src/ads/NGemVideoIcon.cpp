/*
 * Shows how many gem videos are left and how long until the next. The numbers come through Show,
 * either in answer to NGA_ReadModifyTime or with NGA_WriteModifyTime; a timer then counts down
 * from the stored time without asking again, until the day changes.
 */
#include "ads/NGemVideoIcon.h"

#include "ads/NAdLogic.h"
#include "ads/NRvComp.h"
#include "ads/RvTypeBase.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "tables/ShopTables.h"

DESCRIBE(NGemVideoIcon) {
    FIELD(button);
    FIELD(time);
    FIELD(timeNode);
    FIELD(remainingCount);
    OPTIONAL_FIELD(rvComp);
}

static int Today() { return NTimeUtils::GetLocalStableDateTime().DayOfYear(); }

void NGemVideoIcon::OnStart() {
    button->onClick.Add(Bind(this, [this] {
        if (rvComp) rvComp->OnClicked();
    }));
    Listen<NGA_WriteModifyTime>([this](const auto& event) { Show(event.remainingRewardCount, event.timestamp); });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { RequestUpdateCountdown(); });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, [this] {
        UpdateCountdown();
        return false;
    });
    RequestUpdateCountdown();
}

void NGemVideoIcon::Show(int remaining, int lastWatchTime) {
    countBeginTime = lastWatchTime;
    // Set before UpdateCountdown, which would otherwise find an old day and ask again from within
    // the answer.
    countBeginDay = Today();
    remainingCount->SetText(NumberText(remaining));
    UpdateCountdown();
}

void NGemVideoIcon::UpdateCountdown() {
    if (countBeginDay != Today()) return RequestUpdateCountdown();  // there are new ones
    const auto row = NAdLogic::GetRvType(RvType::gem).entry();
    // Watched at 1000 with an AdsCd of 300, it shows 100 at 1200 and hides at 1300. Without a row
    // there is no added wait.
    const int left = countBeginTime + (row ? row->AdsCd : 0) - NTimeUtils::GetLocalStableTime();
    timeNode->SetActive(left >= 1);
    if (left >= 1) time->SetText(GameUtils::DurationToHMSOrDayUnified(left));
}

void NGemVideoIcon::RequestUpdateCountdown() {
    if (rvComp) rvComp->OnUpdateInfo();
    Send(NGA_ReadModifyTime::Create(RvType::gem, [this](int remaining, int time) { Show(remaining, time); }));
}
