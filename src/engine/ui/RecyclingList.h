#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/ScrollView.h"

class CanvasGroup;

// One row of a recycling list, on the object that shows it.
class ListRow : public Widget {
    DESCRIBED(ListRow, Widget)

public:
    int index = -1;
    bool isPrepared = false;  // for whoever fills the rows: set it once this object has been set up

    bool IsRunTimeOnly() const override { return true; }

private:
    friend class RecyclingList;
    int kind = 0;
};

// What rows are copied from: a hidden object, known by its name.
struct RowTemplate {
    RECORD(RowTemplate)
    Ref<SceneObject> object;
    float spacing = 0;  // behind each such row
};

// A scroll view that holds objects only for the rows that can be seen, and uses them again. Rows may have
// different templates and sizes. It scrolls in one direction: horizontally if isHorizontal, else vertically.
//
//     list->Start(players.size(), [this](RecyclingList& list, int index) -> Ref<ListRow> {
//         const auto row = list.NewRow("player");
//         row->GetComponent<PlayerRow>()->Show(players[index]);
//         return row;
//     });
class RecyclingList : public ScrollView {
    DESCRIBED(RecyclingList, ScrollView)

public:
    // Fills a row that it got from NewRow. An empty answer ends the list before that row.
    using Provider = std::function<Ref<ListRow>(RecyclingList&, int index)>;

    RecyclingList() { isHorizontal = false; }

    float paddingStart = 0, paddingEnd = 0;
    float margin = 100;  // how far beyond the view rows are kept

    void AddTemplate(SceneObject& object, float spacing);  // beside those that the list was made with

    // `pitch`: the usual distance from one row to the next; 0: that of the first template. Rows get their real
    // place when they are first seen.
    void Start(int count, Provider provider, float pitch = 0);
    std::function<float(int index)> rowPitch;  // that of each row, where it is known before the row is seen
    bool IsStarted() const { return static_cast<bool>(provider); }
    void SetCount(int count, bool goesToStart = true);  // what begins anew comes in within a moment
    int Count() const { return count; }
    void RefreshShown();

    Ref<ListRow> NewRow(std::string_view templateName);
    Ref<SceneObject> Template(std::string_view name) const;
    Ref<ListRow> ShownRow(int index) const;  // none while it is not on screen
    const std::vector<Ref<ListRow>>& ShownRows() const { return shown; }
    // How far a row begins behind the start of the view, whether it is shown or not.
    float DistanceTo(int index) const { return Begin(index) - ViewStart(); }

    // Puts the start of a row that far behind the start of the view, as far as the ends of the list allow.
    void MoveTo(int index, float offset = 0);
    using ScrollView::GlideTo;
    void GlideTo(int index, float seconds, float offset = 0);

    // Snapping: the row nearest to the middle glides there once the list is slow.
    bool snaps = false;
    float snapSpeed = 145;     // units a second below which it begins
    float snapFinish = 0.01f;  // units from the middle at which it ends
    void SnapTo(int index);
    void FinishSnap();

    void OnBeginDrag(const PointerEvent& event) override;

protected:
    void OnLateUpdate() override;

private:
    std::vector<RowTemplate> rowTemplates;
    Provider provider;
    int count = 0, limit = 0;  // limit: where the provider ended the list
    float pitch = 100;
    std::vector<float> ends;  // of each row with its spacing, from the start of the content
    std::vector<Ref<ListRow>> shown, unused;
    int snapIndex = -1;
    bool wasDragged = false;  // since it last came to rest in a middle
    bool isShowing = false;
    Ref<CanvasGroup> rows;  // all of them

    float Part(Vector2 pair) const { return isHorizontal ? pair.x : pair.y; }
    float Begin(int index) const { return index > 0 ? ends[index - 1] : paddingStart; }
    float ViewStart() const;                  // from the start of the content
    Vector2 PositionFrom(float start) const;  // of the content, when the view starts there
    void SetViewStart(float start);
    void Measure(ListRow& row);
    void PlaceRow(ListRow& row) const;
    void ShowRows();
    void RecycleShown();
    void Recycle(Ref<ListRow> row);
    void FitContent();
    void Snap();
    float Centered(int index) const;
};
