/*
 * Shows the contest on the main screen, with one class for both kinds: `tournamentType` tells
 * which contest a button stands for, and it hides during the other. SetRank stores each place it
 * shows in the saved data. After a level the stored place is compared with the current one, and a
 * rise is played as an animation.
 */
#include "events/teams/contest/NBrandTourButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/contest/BrandTourEvents.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBrandTourButton) {
    FIELD(tournamentType);
    FIELD(addScore);
    OPTIONAL_FIELD(RewardGo);
    OPTIONAL_FIELD(place);
    OPTIONAL_FIELD(rank);
    OPTIONAL_FIELD(rankFx);
    HANDLER(OnClick);
}

using Tour = NBrandTourHelper;

// Also while the module sleeps.
std::string NBrandTourButton::ActivityTag() const { return NGameTableTools::EVENT_TYPE_BRAND_TOURNAMENT; }

// The row is checked first because GetTournamentType answers brand_tournament when there is none.
bool NBrandTourButton::IsOfThisKind() const {
    return Tour::TournamentEntry() && Tour::GetTournamentType() == tournamentType;
}

bool NBrandTourButton::ShouldShowButton() const { return IsOfThisKind() && NEventButtonOTA::ShouldShowButton(); }

void NBrandTourButton::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<NBrandTourEvent::NotifySelfBrandRank>([this](const auto&) {
        if (IsOfThisKind()) SetRank(Logic().EventData()->SelfBrandRank());
    });
}

void NBrandTourButton::UpdateOtherUI() {
    // A better place waits for the points of the level to be shown.
    const auto& data = *Logic().EventData();
    // With 4 stored and 2 current, the label stays at 5 until the animation turns it to 3.
    SetRank(data.LastSelfBrandRank() < 0 ? data.SelfBrandRank() : data.LastSelfBrandRank());
}

void NBrandTourButton::UpdateMarks() {
    if (RewardGo) RewardGo->SetActive(!NGameRuntime::Instance()->IsOffline() && Tour::HasClaimableChest());
}

// --- The team's place -----------------------------------------------------------------------------------------------

void NBrandTourButton::SetRank(int shown) {
    if (!place) return;
    place->SetActive(shown >= 0);
    rank->SetText(NumberText(shown + 1));
    Logic().EventData()->SetLastSelfBrandRank(shown);
}

Routine NBrandTourButton::TournamentRankUpAnimation() {
    const auto& data = *Logic().EventData();
    // A smaller rank is better. A stored -1 never passes this test, so a first place appears
    // without the animation.
    if (data.SelfBrandRank() >= 0 && data.SelfBrandRank() < data.LastSelfBrandRank()) {
        co_await Seconds(1);
        rankFx->SetActive(true);
        co_await Seconds(0.2f);
        // The rank is read anew after the waits, so one that arrived meanwhile is shown.
        SetRank(data.SelfBrandRank());
        co_await Seconds(3);
        rankFx->SetActive(false);
    } else {
        SetRank(data.SelfBrandRank());
    }
}

// --- After a level --------------------------------------------------------------------------------------------------

bool NBrandTourButton::ShouldAddScore() const {
    return IsOfThisKind() && Tour::IsEventPlayable() && Tour::LastScore > 0;
}

void NBrandTourButton::RefreshAddScoreUI() {
    // Reading the points clears them, which makes ShouldAddScore false until another level brings
    // some.
    addScore->SetText("+" + NumberText(Tour::GetAndClearLastScore()));
    if (place) StartRoutine(TournamentRankUpAnimation());
}
