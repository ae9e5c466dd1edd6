/*
 * Plays two routines over the rank list: rows that appear one by one, and a separate row that
 * flies from an old place to the player's own one while the list glides. The edge copies are
 * paused while rows move and come back at the end. Shown is asked again after waits, because the
 * list may have given the row to another place by then.
 */
#include "events/tournaments/ranks/TourRankListView.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Easing.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/ui/RecyclingList.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "ui/SoundEvents.h"

DESCRIBE(TourRankListView) {}

Ref<NTournamentRankItem> TourRankListView::Shown(int row) const { return ShownItem(row).As<NTournamentRankItem>(); }

Routine TourRankListView::Appear() {
    SetPauseCheck(true);
    std::vector<Ref<NTournamentRankItem>> items;
    for (const auto& row : LoopListView()->ShownRows())
        if (const auto item = row->GetComponent<NTournamentRankItem>()) items.push_back(item);
    // All are hidden before the first wait, so none is seen ahead of its turn.
    for (const auto& item : items) item->Root->SetActive(false);
    for (const auto& item : items) {
        if (!item) continue;
        item->Root->SetActive(true);
        item->Root->GetComponent<ClipPlayer>()->Play("row_appears");
        co_await Seconds(0.07f);
    }
    co_await Seconds(0.2f);
    co_await ShowGain(Shown(SelfIndex()));
    SetPauseCheck(false);
}

Routine TourRankListView::FlyTo(Vector3 place, float seconds) {
    Transform& transform = flying->transform();
    const Vector3 start = transform.Position();
    for (float time = 0; time < seconds;) {
        co_await NextFrame();
        time += Time::delta;
        // The share is capped at 1, so a long last frame still ends on the place: with 0.3 seconds
        // and frames of 0.125, the third gives 0.375 / 0.3, taken as 1.
        transform.SetPosition(Lerp(start, place, Eased(Easing::OutSine, std::min(time / seconds, 1.0f))));
    }
}

Routine TourRankListView::Climb(int from, float seconds, float pause) {
    const int own = SelfIndex(), last = static_cast<int>(Rows().size()) - 1;
    // Rows count from the top, so only a `from` behind the own place is a climb. This returns
    // before the pause is set, and nothing has to be undone.
    if (own < 0 || from <= own || own >= last) co_return;
    if (!flying) flying = CreateItemObj(*downParent).As<NTournamentRankItem>();
    RecyclingList& list = *LoopListView();
    const float above = 2 * flying->rectTransfrom()->Size().y;  // of the list, before his row
    SetPauseCheck(true);
    list.MoveTo(ToListIndex(std::min(from, last)), above);
    flying->sceneObject().SetActive(true);
    flying->SetItemData(own, Rows()[static_cast<size_t>(own)]);
    flying->ShowRank(from);
    if (const auto start = Shown(std::min(from, last))) flying->transform().SetPosition(start->transform().Position());
    const auto hideOwn = [this, own] {
        if (const auto item = Shown(own)) item->Root->SetActive(false);
    };
    hideOwn();
    if (pause > 0) co_await Seconds(pause);
    co_await ShowGain(flying);
    const auto player = flying->Root->GetComponent<ClipPlayer>();
    player->Play("row_lifts");
    co_await Seconds(0.35f);

    list.GlideTo(ToListIndex(own), seconds, above);
    int shownRank = from;
    float nextTick = 0;
    for (float time = 0; list.IsGliding();) {
        co_await NextFrame();
        // The glide can bring the own row into view at any frame, so it is hidden again in each
        // one.
        hideOwn();
        time += Time::delta;
        const float part = Eased(Easing::InOutSine, std::min(time / seconds, 1.0f));
        // From 10 to 2, half of the way gives 10 + (-8 * 0.5) = 6.
        const int rank = from + static_cast<int>(std::lround(static_cast<float>(own - from) * part));
        if (rank == std::exchange(shownRank, rank)) continue;
        flying->ShowRank(rank);
        // The number has changed already; just the sound is held to one in 0.08 seconds.
        if (time < nextTick) continue;
        Send(PlaySound::Create("ui_switch"));
        nextTick = time + 0.08f;
    }
    if (const auto item = Shown(own)) {
        co_await FlyTo(item->transform().Position(), 0.3f);
        player->Play("row_lands");
        Send(PlaySound::Create("ui_beat_level_race_rank_1"));
        co_await Seconds(0.2f);
    }
    flying->sceneObject().SetActive(false);
    if (const auto item = Shown(own)) {
        item->SetItemData(own, Rows()[static_cast<size_t>(own)]);
        item->PlayJoin();
    }
    co_await Seconds(0.5f);
    SetPauseCheck(false);
}
