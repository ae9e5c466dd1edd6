/*
 * Converts between rows and list places, which differ by the lines above them: with up 3, down 8
 * and 10 rows, the lines stand at places 3 and 8, and row 7 at place 9.
 */
#include "events/tournaments/cup/TourDivisionRankListView.h"

DESCRIBE(TourDivisionRankListView) {}

int TourDivisionRankListView::ToListIndex(int row) const {
    return row + (HasUpLine() && row >= up) + (HasDownLine() && row >= down - 1);
}

int TourDivisionRankListView::ToRow(int listIndex) const {
    if ((HasUpLine() && listIndex == up) || (HasDownLine() && listIndex == DownLine())) return -1;
    return listIndex - (HasUpLine() && listIndex > up) - (HasDownLine() && listIndex > DownLine());
}

const char* TourDivisionRankListView::TemplateOf(int listIndex) const {
    const int row = ToRow(listIndex);
    if (row < 0) return HasUpLine() && listIndex == up ? "UpLine" : "DownLine";
    return row < up ? "Up" : HasDownLine() && row >= down - 1 ? "Down" : "Item1";
}
