/*
 * Shows the season outside its own dialogs: a button while it runs, a notice before the next one,
 * and a card telling whether the pass is bought. None of them stores anything about the season;
 * they ask the helper again whenever an event says that something may have changed. Taps change no
 * data either, but send an event or a tip for others to handle.
 */
#include "events/battlepass/NBattlePassIcon.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityHelper.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/LoginEvents.h"
#include "tables/EventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/PromptEvents.h"

DESCRIBE(NBattlePassIcon) {
    FIELD(TxtAddScore);
    HANDLER(OnClick);
}
DESCRIBE(NBattlePassNoticeButton) {
    FIELD(timeLable);
    HANDLER(OnClick);
}
DESCRIBE(NBattlePassCardItem) {
    FIELD(lockObj);
    FIELD(unlockObj);
    HANDLER(OnClick);
}

using Helper = NBattlePassHelper;

// The season ----------------------------------------------------------------------------------------------------------

std::string NBattlePassIcon::ActivityTag() const { return Helper::ActivityTag; }

// Each season may have a button of its own.
bool NBattlePassIcon::ShouldShowButton() const {
    const auto event = Helper::IsActivityOpen() ? Helper::GetBattlePassEvtEntry() : nullptr;
    // An event without an icon accepts whichever button this is. Otherwise the object's name
    // decides: Icon "pass_a" fits only an object called "pass_a(Clone)".
    return event && (event->Icon.empty() || sceneObject().name == std::string(event->Icon) + "(Clone)");
}
int NBattlePassIcon::GetCountDown() const { return Helper::ActivityCountDown(); }
std::string NBattlePassIcon::BundleName() const { return Helper::GetCurBattlePassBundleName(); }
bool NBattlePassIcon::IsBundleReady() const { return Helper::IsResourceReady(BundleName()); }

bool NBattlePassIcon::ShouldAddScore() const { return Helper::HaveNewScore(); }
// Reading the score clears it, so each gain is shown once; a second call wouldn't find it again.
void NBattlePassIcon::RefreshAddScoreUI() { TxtAddScore->SetText("+" + NumberText(Helper::GetAndClearLastScore())); }

void NBattlePassIcon::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<BattlePassProp::State>([this](const auto&) { UpdateUI(); });
}

void NBattlePassIcon::OnClick() {
    // The art is checked first, so a tap during the download gets a tip even if the season is
    // open. With the art there but the season closed, nothing happens.
    if (!IsBundleReady())
        Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
    else if (Helper::IsActivityOpen())
        Send<ClickBattlePassIcon>();
}

// The next one --------------------------------------------------------------------------------------------------------

void NBattlePassNoticeButton::OnWake() {
    Listen<LoginFinished>([this](const auto&) { Init(); });
    Listen<CalenderInitialized>([this](const auto&) { Init(); });
    // The event may come without a row, so that is tested before its type.
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == Helper::ActivityTag) Init();
    });
    // The listeners only catch later changes; this call shows how things stand now.
    Init();
}

void NBattlePassNoticeButton::Init() {
    // A running season wins over the notice of the next one, so this button and the season's own
    // don't compete.
    const bool isNext = Helper::IsAnyBattlePassPrenoticing() && !Helper::IsActivityOpen();
    sceneObject().SetActive(isNext);
    if (isNext) timeLable->Init(&Helper::BattlePassPrenoticeCountdown, {});
}

void NBattlePassNoticeButton::OnClick() {
    Send(PromptShowTip::Create(NActivityHelper::GetActivityPreNoticeTitle(Helper::ActivityTag)));
}

// The pass ------------------------------------------------------------------------------------------------------------

void NBattlePassCardItem::OnStart() {
    UpdateStatusUi();
    // The state is read when the half second is over, not when the event arrives, so the card
    // keeps its lock for that long after the purchase.
    Listen<BattlePassBuy>([this](const auto&) { BehaviourExt::Delay(*this, 0.5f, [this] { UpdateStatusUi(); }); });
}

void NBattlePassCardItem::UpdateStatusUi() {
    lockObj->SetActive(!Helper::EventData().isBoughtCredit());
    unlockObj->SetActive(Helper::EventData().isBoughtCredit());
}

void NBattlePassCardItem::OnClick() { Send(ShowBattlePassBuyDialog::Create("battlepass")); }
