#pragma once

#include "events/tournaments/ranks/TourRankListView.h"

// The rank list of a league. A line stands below those who go up, and one above those who go down; "UpLine" and
// "DownLine" are copied for them, and "Up" and "Down" for the rows beyond.
class TourDivisionRankListView : public TourRankListView {
    DESCRIBED(TourDivisionRankListView, TourRankListView)

public:
    // The last rank that goes up, and the first that goes down; 0: there is none. Before the first list.
    void SetLines(int lastUp, int firstDown) { up = lastUp, down = firstDown; }

private:
    int up = 0, down = 0;

    bool HasUpLine() const { return up > 0 && up < std::ssize(Rows()); }
    bool HasDownLine() const { return down > 0 && down <= std::ssize(Rows()); }
    int DownLine() const { return down - 1 + HasUpLine(); }  // where it stands

    int ListCount() const override { return TourRankListView::ListCount() + HasUpLine() + HasDownLine(); }
    int ToListIndex(int row) const override;
    int ToRow(int listIndex) const override;
    const char* TemplateOf(int listIndex) const override;
};
