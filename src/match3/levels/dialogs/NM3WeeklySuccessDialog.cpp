/*
 * Counts up the tickets of a won stage while they fly in. Show sets the base reward, and effects
 * on the board then add bonus tickets through FlyBonus. Finish starts FlyMovesLeft, which sends
 * one ticket per saved move, waits for the flights to land and closes the dialog.
 */
#include "match3/levels/dialogs/NM3WeeklySuccessDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseElement.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/rules/RuleEvents.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NM3WeeklySuccessDialog) {
    FIELD(tickets);
    FIELD(ticketFly);
    FIELD(ticketFlyTarget);
    FIELD(ticketFlyFrom);
    FIELD(collectCoinEffect);
}

SAMPLE(Game_Weekly_Success_Dialog) {
    NUIManager::Instance()->PushDialog<NM3WeeklySuccessDialog>(name)->Show(SampleStage(7), true, {});
}

void NM3WeeklySuccessDialog::OnStart() {
    Listen<EraseMagicExplore>([this](const auto& event) { FlyBonus(event.element->coordinate); });
    Listen<EnergyItemExplore>([this](const auto& event) {
        if (event.isBonusMode) FlyBonus(event.coordinate);
    });
}

void NM3WeeklySuccessDialog::Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) {
    LevelSuccessDialog::Show(std::move(won), canSkip, std::move(onOpened));
    const auto stage = NTableManager::GetM3StageWeeklyByID(play->stageId);
    // A stage without a row starts at 0.
    shown = stage ? stage->RewardTicket : 0;
    tickets->SetText(std::to_string(shown));
    PlaySound("ui_weekly_success");
    Open(3.5f * timeScale);
}

// Not everything that goes off brings one.
void NM3WeeklySuccessDialog::FlyBonus(NCoordinate co) {
    // Only the growth since the last call flies: with a score of 5 and 3 already sent, 2 tickets
    // leave.
    const int won = play->bonusScore() - bonus;
    bonus += won;
    if (won > 0) FlyTicket(PlaceOf(co), won);
}

void NM3WeeklySuccessDialog::FlyTicket(const Vector3& from, int count) {
    Fly(*ticketFly, from, *ticketFlyTarget, [this, count] {
        // The number rises on landing, so it lags behind `bonus` while icons are in the air.
        shown += count;
        tickets->SetText(std::to_string(shown));
        // Switching it off and on restarts the effect for each landing.
        collectCoinEffect->SetActive(false);
        collectCoinEffect->SetActive(true);
        PlaySound("ui_ticket");
    });
}

void NM3WeeklySuccessDialog::Finish(std::function<void()> onClosed) {
    LevelSuccessDialog::Finish(std::move(onClosed));
    StartRoutine(FlyMovesLeft());
}

Routine NM3WeeklySuccessDialog::FlyMovesLeft() {
    Vector3 from = ticketFlyFrom->Position();
    // If nothing answers, the flights start from ticketFlyFrom.
    Send(GetChallengeRecomendUI::Create([&](const auto& counter) { from = counter->Position(); }));
    // The number is read once, before DoBonusOnce runs. Three moves left send three tickets, 0.1 s
    // apart.
    for (int left = play->recommendMoveLeft(); left > 0; --left) {
        play->DoBonusOnce();
        FlyTicket(from, 1);
        co_await Seconds(0.1f);
    }
    // Closing earlier would cut off flights whose tickets are not yet counted.
    co_await Until([this] { return flyingIcons.empty(); });
    co_await Seconds(0.8f * timeScale);
    CloseAndCallback();
}
