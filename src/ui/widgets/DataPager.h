/*
 * Cuts a list into pages, counted from 0, and hands them out as copies.
 */
#pragma once

#include <algorithm>
#include <vector>

// A list on pages.
template <class T>
class DataPager {
public:
    std::vector<T> DataList;
    int CountPerPage = 1;

    int PageCount() const {
        const int count = static_cast<int>(DataList.size()), each = std::max(CountPerPage, 1);
        // Rounds up: 7 entries at 3 a page make (7 + 2) / 3 = 3 pages; an empty list has none.
        return (count + each - 1) / each;
    }
    std::vector<T> GetPageData(int pageIndex) const {  // none for a page that is not there
        if (pageIndex < 0 || pageIndex >= PageCount()) return {};
        const auto from = DataList.begin() + static_cast<std::ptrdiff_t>(pageIndex) * CountPerPage;
        // The last page may be shorter: page 2 of those 7 starts at entry 6 and holds one.
        return {from, from + std::min<std::ptrdiff_t>(CountPerPage, DataList.end() - from)};
    }
};
