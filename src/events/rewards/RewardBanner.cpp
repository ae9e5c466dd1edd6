/*
 * Keeps a banner on the screen for a configured time and ends it by timeout, by interruption or by
 * a tap. Show fills it and starts the countdown in left, OnUpdate runs it down, and OnGoManage
 * cuts it short. A negative left marks a banner whose end is decided, and both of them return
 * early on it.
 */
#include "events/rewards/RewardBanner.h"

#include "ads/NAdLogic.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(RewardBanner) {
    FIELD(icon);
    FIELD(tipText);
    FIELD(txtDesc);
    HANDLER(OnGoManage);
}

bool MayShowBanner() {
    const auto top = NUIManager::Instance()->GetTop();
    bool isBusy = IsStoryRunning() || NIntroManager::Instance()->IsIntroRunning || NAdLogic::ShowingAd;
    // The two events below are questions: who handles them answers through note. The answer must
    // come before Send returns, as isBusy is a local that is read right after. The |= keeps an
    // earlier yes when a later answer is no.
    const auto note = [&](bool is) { isBusy |= is; };
    NEventManager::Instance()->Send(HasDecorationUIShown::Create(note));
    NEventManager::Instance()->Send(IsPlayingAllFinishAnim::Create(note));
    const bool isHome =
        top && (top->dialogName() == "Main_Dialog" || top->dialogName() == "Main_Weekly_Challenge_Dialog");
    return isHome && !isBusy;
}

void RewardBanner::Show(const std::string& picture, const std::string& title, const std::string& words) {
    if (!picture.empty()) icon->SetSprite(picture);
    tipText->SetText(title);
    txtDesc->SetText(words);
    txtDesc->sceneObject().SetActive(!words.empty());
    left = static_cast<float>(NGameRuntime::GameConfig()->DailyQuestUiDisplay);
    // Zero and not -1, so that the next OnUpdate gets past its first check and ends the banner as
    // if its time were over.
    Listen<MainDialogClick>([this](const auto&) { left = 0; });
}

void RewardBanner::OnUpdate() {
    if (left < 0 || NAdLogic::ShowingAd) return;
    left -= Time::delta;
    const bool isInterrupted = IsStoryRunning() || NIntroManager::Instance()->IsIntroRunning;
    if (left > 0 && !isInterrupted) return;
    left = -1;
    if (!isInterrupted) OnTimeOver();
    CloseDialog();
}

void RewardBanner::OnGoManage() {
    if (left < 0) return;
    left = -1;
    // Lead waits for ClosedEvent, so what it opens does not meet the banner still closing.
    ClosedEvent.Add([this] { Lead(); });
    CloseDialog();
}
