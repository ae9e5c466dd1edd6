/*
 * Shows a long list with a few row objects that are used again as it scrolls. The table of row
 * ends gives each row its place, at first from an expected pitch and then, once the row has been
 * shown, from its real size. Start and SetCount build that table; ShowRows, which runs after each
 * frame's scrolling, recycles rows that left the view, asks the provider for those that came in,
 * measures them and places them. The provider gets its objects from NewRow, which prefers unused
 * ones to new copies. Snapping and the moves to a row work on the same table.
 */
#include "engine/ui/RecyclingList.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"

DESCRIBE(ListRow) {}
DESCRIBE(RowTemplate) {
    FIELD(object);
    FIELD(spacing);
}
DESCRIBE(RecyclingList) {
    FIELD(paddingStart);
    FIELD(paddingEnd);
    FIELD(margin);
    FIELD(snaps);
    FIELD(snapSpeed);
    FIELD(snapFinish);
    FIELD(rowTemplates);
}

// Setting up --------------------------------------------------------------------------------------------------

void RecyclingList::AddTemplate(SceneObject& object, float spacing) { rowTemplates.push_back({&object, spacing}); }

// Without content it only stores the provider and the direction.
void RecyclingList::Start(int newCount, Provider newProvider, float newPitch) {
    provider = std::move(newProvider);
    isVertical = !isHorizontal;
    if (!content) return;
    // Held at its start, it can grow without moving what is seen.
    const Vector2 size = content->Size();
    Vector2 pivot = content->Pivot(), low = content->AnchorMin(), high = content->AnchorMax();
    if (isHorizontal)
        pivot.x = low.x = high.x = 0;
    else
        pivot.y = low.y = high.y = 1;
    content->SetPivot(pivot);
    content->SetAnchors(low, high);
    // Set again because new anchors can change the size.
    content->SetSize(size);
    pitch = newPitch;
    // A first template 80 units long with a spacing of 10 gives a pitch of 90.
    if (pitch <= 0 && !rowTemplates.empty() && rowTemplates[0].object)
        pitch = Part(rowTemplates[0].object->MakeRect().Size()) + rowTemplates[0].spacing;
    if (pitch <= 0) pitch = 100;
    for (const RowTemplate& row : rowTemplates)
        if (row.object) row.object->SetActive(false);
    // One group over the whole content, so that all rows can be faded together.
    if (!rows) rows = content->GetComponent<CanvasGroup>();
    if (!rows) rows = &content->sceneObject().AddComponent<CanvasGroup>();
    SetCount(newCount);
}

void RecyclingList::SetCount(int newCount, bool goesToStart) {
    if (!provider || !content) return;
    // Read before the table and the content change, to return to the same place below.
    const float start = ViewStart();
    RecycleShown();
    count = limit = std::max(newCount, 0);
    // Rows that were seen keep the size that they had.
    const size_t known = goesToStart || rowPitch ? 0 : ends.size();
    ends.resize(count);
    // Goes upward, since Begin reads the end of the row before. With ends of 90, 180 and 300, a
    // pitch of 90 and a new count of 5, the kept rows are followed by 390 and 480.
    for (size_t i = known; i < ends.size(); ++i) {
        const int index = static_cast<int>(i);
        ends[i] = Begin(index) + (rowPitch ? rowPitch(index) : pitch);
    }
    FitContent();
    StopMovement();
    snapIndex = -1;
    SetViewStart(goesToStart ? 0 : start);
    // OnLateUpdate brings the rows back to full opacity.
    if (goesToStart) rows->alpha = 0;
    ShowRows();
}

// Keeps the count, the known sizes and the scroll position, but has the provider fill the visible
// rows again. Resetting limit lets it go on past a row where it ended the list before.
void RecyclingList::RefreshShown() {
    if (!provider || !content) return;
    limit = count;
    FitContent();
    RecycleShown();
    ShowRows();
}

Ref<SceneObject> RecyclingList::Template(std::string_view name) const {
    for (const RowTemplate& row : rowTemplates)
        if (row.object && row.object->name == name) return row.object;
    return {};
}

Ref<ListRow> RecyclingList::ShownRow(int index) const {
    for (const auto& row : shown)
        if (row && row->index == index) return row;
    return {};
}

// Rows ----------------------------------------------------------------------------------------------------------

Ref<ListRow> RecyclingList::NewRow(std::string_view name) {
    const auto kind = std::find_if(rowTemplates.begin(), rowTemplates.end(),
                                   [&](const RowTemplate& row) { return row.object && row.object->name == name; });
    if (kind == rowTemplates.end()) {
        LogError("The list {0} has no row template \"{1}\"", sceneObject().name, name);
        return {};
    }
    // The position in rowTemplates marks which template a row came from; Measure uses it to find
    // the spacing.
    const int number = static_cast<int>(kind - rowTemplates.begin());
    // The latest first: a refresh gives each row the object that it had.
    for (auto row = unused.rbegin(); row != unused.rend(); ++row)
        if (*row && (*row)->kind == number) {
            const Ref<ListRow> found = *row;
            // A reverse iterator's base lies one element further on, so it is advanced first to
            // erase the row that was found.
            unused.erase(std::next(row).base());
            found->sceneObject().SetActive(true);
            return found;
        }
    // The new row is in neither shown nor unused until ShowRows takes it from the provider's
    // answer.
    SceneObject& object = ::Template::Copy(*kind->object, &content->sceneObject());
    ListRow& row = object.AddComponent<ListRow>();
    row.kind = number;
    object.SetActive(true);
    return &row;
}

void RecyclingList::RecycleShown() {
    // Shown rows 3, 4, 5 go to unused as 5, 4, 3, and NewRow takes them from the back as 3, 4, 5.
    while (!shown.empty()) {  // the last first: see NewRow
        Recycle(shown.back());
        shown.pop_back();
    }
}

void RecyclingList::Recycle(Ref<ListRow> row) {
    if (!row) return;
    row->index = -1;
    // The object stays active for now. ShowRows switches off what is still unused at its end, so a
    // row that is used again at once does not go off and on.
    unused.push_back(row);
}

// Takes over the size that the row has now. What comes behind it moves.
void RecyclingList::Measure(ListRow& row) {
    const float size = Part(row.rect().Size()) + rowTemplates[row.kind].spacing;
    // A row that begins at 180 and was expected to end at 270, but is 110 long with a spacing of
    // 10, ends at 300. The change of 30 is added to its end and to all ends behind it.
    const float change = Begin(row.index) + size - ends[row.index];
    // Ignores rounding, which would otherwise shift the content again and again.
    if (std::abs(change) < 0.01f) return;
    for (size_t i = row.index; i < ends.size(); ++i) ends[i] += change;
    const bool isAbove = Begin(row.index) < ViewStart() - 0.01f;
    FitContent();
    // Rows above the view push nothing that the player sees.
    if (isAbove) ShiftContent(isHorizontal ? Vector2{-change, 0} : Vector2{0, change});
}

// Ties the row to the start edge of the content along the scrolling direction and leaves the other
// direction as it is.
void RecyclingList::PlaceRow(ListRow& row) const {
    RectTransform& rect = row.rect();
    Vector2 low = rect.AnchorMin(), high = rect.AnchorMax(), position = rect.AnchoredPosition();
    const Vector2 size = rect.Size(), pivot = rect.Pivot();
    const float begin = Begin(row.index);
    if (isHorizontal) {
        low.x = high.x = 0;
        position.x = begin + size.x * pivot.x;
    } else {
        low.y = high.y = 1;
        // The way down is negative: a row 80 high with its pivot in the middle that begins at 180
        // stands at -220.
        position.y = -begin - size.y * (1 - pivot.y);
    }
    if (low != rect.AnchorMin() || high != rect.AnchorMax()) {
        rect.SetAnchors(low, high);
        rect.SetSize(size);
    }
    rect.SetAnchoredPosition(position);
}

void RecyclingList::FitContent() {
    // Goes by limit, not count, so the content ends where the provider ended the list.
    const float length = Begin(limit) + paddingEnd;
    const Vector2 size = content->Size();
    content->SetSize(isHorizontal ? Vector2{length, size.y} : Vector2{size.x, length});
}

void RecyclingList::ShowRows() {
    if (!provider || !content || isShowing) return;
    // While the flag is up, a SetCount or MoveTo from within the provider gets no further ShowRows
    // of its own. The loop below reads the limit, the ends and the view again for each row and so
    // takes up the change.
    const struct Showing {  // a provider may move the list
        bool& isShowing;
        ~Showing() { isShowing = false; }
    } showing{isShowing = true};
    const Ref<RecyclingList> self = this;
    const auto isSeen = [this](int index) {
        const float start = ViewStart();
        // With a view of 400 that starts at 500 and a margin of 100, rows that end beyond 400 and
        // begin before 1000 count as seen.
        return ends[index] > start - margin && Begin(index) < start + Part(View().Size()) + margin;
    };
    // Leaves an empty reference in place, so the vector keeps its length during the loop; the gaps
    // are removed afterwards.
    for (auto& row : shown)
        if (!row || !isSeen(row->index)) Recycle(std::exchange(row, {}));
    std::erase(shown, nullptr);
    // Rows on screen may have changed their size since the last time, which moves those behind
    // them.
    for (const auto& row : shown) Measure(*row);

    // Rows that turn out smaller than expected make room for more of them.
    bool isFull = false;
    // Another pass follows only if the last one asked the provider for something, and there are
    // three at most.
    for (int tries = 0; tries < 3 && !isFull; ++tries) {
        isFull = true;
        const float start = ViewStart() - margin;
        // Finds the first row that ends behind the start: with ends of 90, 180, 270 and 360 and a
        // start of 200 that is row 2.
        int index = static_cast<int>(std::upper_bound(ends.begin(), ends.begin() + limit, start) - ends.begin());
        for (; index < limit && isSeen(index); ++index) {
            if (ShownRow(index)) continue;
            isFull = false;
            Ref<ListRow> row;
            const Provider fill = provider;  // while it runs it may start the list anew, or change its length
            Guarded(ClassName(), [&] { row = fill(*this, index); });
            if (!self) return;
            // The provider shortened the list below this row, so its object goes back to the
            // unused ones.
            if (index >= limit) {
                Recycle(row);
                break;
            }
            if (!row) {
                limit = index;
                FitContent();
                break;
            }
            // The index must be set before Measure, which finds the row's place in the table by
            // it. Measuring at once lets the loop test the next row at its corrected place.
            row->index = index;
            shown.push_back(row);
            Measure(*row);
        }
    }
    std::erase(shown, nullptr);
    // RecycleShown relies on this order, as new rows were added at the back even when they belong
    // in front.
    std::sort(shown.begin(), shown.end(), [](const auto& a, const auto& b) { return a->index < b->index; });
    // Placed only now, since each measurement above could still move the rows behind it.
    for (const auto& row : shown) PlaceRow(*row);
    for (const auto& row : unused)
        if (row) row->sceneObject().SetActive(false);
}

// Moving --------------------------------------------------------------------------------------------------------

float RecyclingList::ViewStart() const {
    // Negative while the content is pulled beyond its start.
    const Rect view = View().LocalRect(), area = ContentArea();
    return isHorizontal ? view.x - area.x : area.Top() - view.Top();
}

Vector2 RecyclingList::PositionFrom(float start) const {
    const Rect view = View().LocalRect();
    // Content of 1000 in a view of 400 can start at 600 at most; content shorter than the view
    // stays at 0.
    start = std::clamp(start, 0.0f, std::max(Part(content->Size()) - Part(view.Size()), 0.0f));
    const float move = start - ViewStart();
    return content->AnchoredPosition() + (isHorizontal ? Vector2{-move, 0} : Vector2{0, move});
}

void RecyclingList::SetViewStart(float start) { SetContentPosition(PositionFrom(start)); }

void RecyclingList::GlideTo(int index, float seconds, float offset) {
    if (!provider || !content || count == 0) return;
    index = std::clamp(index, 0, count - 1);
    snapIndex = -1;
    wasDragged = false;
    // The goal is worked out from the table at each call, because rows measured on the way can
    // move it. The index is limited again in case the list has become shorter meanwhile.
    Glide(seconds, [this, index, offset] { return PositionFrom(Begin(std::min(index, count - 1)) - offset); });
}

void RecyclingList::MoveTo(int index, float offset) {
    if (!provider || !content || count == 0) return;
    index = std::clamp(index, 0, count - 1);
    StopMovement();
    snapIndex = -1;
    // Rows on the way there may turn out larger or smaller than expected, and so may the last one.
    for (int tries = 0; tries < 3; ++tries) {
        // The length counts too, since it limits how far the view can go. If showing the rows
        // changed neither the goal nor the length, the place is final.
        const float wanted = Begin(index) - offset, end = Begin(count);
        SetViewStart(wanted);
        ShowRows();
        if (std::abs(Begin(index) - offset - wanted) + std::abs(Begin(count) - end) < 0.01f) break;
    }
}

float RecyclingList::Centered(int index) const {
    // The spacing behind a row is not part of its middle, but is known only for a shown row. One
    // from 180 to 300 with a spacing of 20 is 100 long, so a view of 400 centers it when starting
    // at 30.
    const float size = ends[index] - Begin(index) - (ShownRow(index) ? rowTemplates[ShownRow(index)->kind].spacing : 0);
    return Begin(index) + size / 2 - Part(View().Size()) / 2;
}

void RecyclingList::SnapTo(int index) {
    // Only notes the goal; Snap glides there in the following frames. A row outside the list
    // changes nothing.
    if (index >= 0 && index < limit) snapIndex = index;
}

void RecyclingList::FinishSnap() {
    if (snapIndex >= 0) SetViewStart(Centered(snapIndex));
    snapIndex = -1;
    wasDragged = false;
    StopMovement();
    ShowRows();
}

void RecyclingList::Snap() {
    if (IsDragged()) return;
    // Without a goal from SnapTo, snapping waits for a drag to have happened, so a list that was
    // moved by code stays where it was put.
    if (snapIndex < 0 && snaps && wasDragged && std::abs(Part(velocity)) < snapSpeed) {
        const float middle = ViewStart() + Part(View().Size()) / 2;
        const auto nearest = std::upper_bound(ends.begin(), ends.begin() + limit, middle);
        // A middle behind the last row gives the last row.
        if (limit > 0) snapIndex = std::min(static_cast<int>(nearest - ends.begin()), limit - 1);
    }
    if (snapIndex < 0) return;
    StopMovement();
    // Also from beyond an end, where the finger may have left it. It stops where the list does.
    const Vector2 now = content->AnchoredPosition(), goal = PositionFrom(Centered(snapIndex));
    // The share depends on the frame time, so the glide is equally fast at any frame rate: at 60
    // frames a second it covers about 15 percent of the remaining way each frame.
    SetContentPosition(Lerp(now, goal, 1 - std::exp(-Time::steadyDelta * 10)));
    if (std::abs(Part(goal - now)) <= snapFinish) FinishSnap();
}

void RecyclingList::OnBeginDrag(const PointerEvent& event) {
    // The finger takes over from a running snap, and the next one may begin once it lets go.
    if (followsFingers) snapIndex = -1, wasDragged = true;
    ScrollView::OnBeginDrag(event);
}

void RecyclingList::OnLateUpdate() {
    constexpr float comesIn = 0.15f;  // seconds
    if (rows) rows->alpha = std::min(rows->alpha + Time::steadyDelta / comesIn, 1.0f);
    if (provider && content) Snap();
    ScrollView::OnLateUpdate();
    // Comes last, so that the rows suit the place where snapping and scrolling have left the
    // content.
    ShowRows();
}
