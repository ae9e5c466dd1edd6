/*
 * Fills a recycling list with rank rows and keeps a copy of the player's own row at the upper or
 * lower edge while that row is out of view. Init stores the rows and starts or refreshes the list,
 * which asks OnGetItemByIndex for what it shows. Init, each move of the list and SetPauseCheck
 * lead to Check, which measures where the own row is and lets Pin show or hide the two copies.
 * Players and places in the list are numbered apart; ToListIndex and ToRow translate.
 */
#include "events/tournaments/ranks/RankListView.h"

#include <algorithm>
#include <set>

#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/RecyclingList.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

DESCRIBE(BaseRankItemComponent) {}
DESCRIBE(RankListView) {
    FIELD(loopListView);
    FIELD(upParent);
    FIELD(downParent);
}

bool BaseRankItemComponent::IsOwn() const { return _data && _data->uid == NGameRuntime::UserData()->GetUserId(); }

void BaseRankItemComponent::SetItemData(int index, const UIRankRow& data) {
    _index = index;
    // An empty row changes only the index; Data still gives what was shown before.
    if (data) _data = data;
}

// Nobody has left it since: who reads it stays where he is.
static bool GoesOn(const std::vector<UIRankRow>& rows, const std::vector<UIRankRow>& before) {
    std::set<std::string_view> players;
    for (const auto& row : rows) players.insert(row->uid);
    // An empty former list doesn't count as going on, though all_of alone would say yes to it.
    return !before.empty() && std::ranges::all_of(before, [&](const auto& row) { return players.contains(row->uid); });
}

void RankListView::Init(std::vector<UIRankRow> rankDataList, int selfIndex, int specialIndex) {
    // Both comparisons need the old rows, so they come before the move below.
    const bool isAsLong = rankDataList.size() == _rankDataList.size() && specialIndex == _specialIndex;
    const bool goesOn = GoesOn(rankDataList, _rankDataList);
    _rankDataList = std::move(rankDataList);
    _selfIndex = selfIndex;
    _specialIndex = specialIndex;
    // The copies may hold the former rows; Pin fills them again when they are next shown.
    _showUp = _showBottom = false;
    loopListView->SetEnabled(true);
    if (!loopListView->IsStarted())
        Start();
    else if (isAsLong)
        loopListView->RefreshShown();
    else
        loopListView->SetCount(ListCount(), !goesOn);
    Check();
}

void RankListView::Start() {
    _upItemScript = CreateItemObj(*upParent);
    _downItemScript = CreateItemObj(*downParent);
    loopListView->Start(ListCount(), [this](RecyclingList& list, int index) { return OnGetItemByIndex(list, index); });
    loopListView->onMoved.Add(Bind(this, [this](Vector2) { Check(); }));
}

Ref<BaseRankItemComponent> RankListView::CreateItemObj(SceneObject& parent) const {
    SceneObject& object = Template::Copy(*loopListView->Template("Item1"), &parent);
    const auto item = object.GetComponent<BaseRankItemComponent>();
    item->Init();
    return item;
}

const char* RankListView::TemplateOf(int listIndex) const { return listIndex == _specialIndex ? "Item2" : "Item1"; }

Ref<ListRow> RankListView::OnGetItemByIndex(RecyclingList& list, int index) {
    const auto row = list.NewRow(TemplateOf(index));
    const auto item = row ? row->GetComponent<BaseRankItemComponent>() : Ref<BaseRankItemComponent>();
    const int player = ToRow(index);
    if (!item || player < 0) return row;
    // A row that is used again has isPrepared set, so Init runs once for it and SetItemData each
    // time.
    if (!std::exchange(row->isPrepared, true)) item->Init();
    item->SetItemData(player, _rankDataList.at(static_cast<size_t>(player)));
    return row;
}

Ref<BaseRankItemComponent> RankListView::ShownItem(int index) const {
    const auto row = loopListView->ShownRow(ToListIndex(index));
    return row ? row->GetComponent<BaseRankItemComponent>() : Ref<BaseRankItemComponent>();
}

void RankListView::ScrollTo(int index) {
    if (loopListView->IsStarted()) loopListView->MoveTo(ToListIndex(index));
}

void RankListView::Close() { loopListView->SetEnabled(false); }

void RankListView::SetPauseCheck(bool isPaused) {
    _pauseCheck = isPaused;
    for (const auto& copy : {_upItemScript, _downItemScript})
        if (copy) copy->sceneObject().SetActive(false);
    Check();
}

void RankListView::Check() {
    if (_pauseCheck || !_upItemScript || !loopListView->IsActiveAndEnabled()) return;
    // With a row height of 100 and a view of 800, a top of -20 shows the upper copy, 750 the lower
    // one (850 > 800), and 300 none.
    const float top = _selfIndex < 0 ? 0 : loopListView->DistanceTo(ToListIndex(_selfIndex)),
                height = _downItemScript->rectTransfrom()->Size().y, view = loopListView->viewport->Size().y;
    Pin(*_upItemScript, _selfIndex >= 0 && top < 0, _showUp);
    Pin(*_downItemScript, _selfIndex >= 0 && top + height > view, _showBottom);
}

void RankListView::Pin(BaseRankItemComponent& copy, bool isShown, bool& isFilled) {
    copy.sceneObject().SetActive(isShown);
    // Moves lead here again and again; the flag lets SetItemData run once after an Init, and not
    // before the copy is shown.
    if (isShown && !std::exchange(isFilled, true))
        copy.SetItemData(_selfIndex, _rankDataList.at(static_cast<size_t>(_selfIndex)));
}
