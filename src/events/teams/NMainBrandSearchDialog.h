/*
 * Searches for teams and pages through the hits without asking again: the pager holds the whole
 * answer, and a copy of one page feeds the rows.
 */
#pragma once

#include "events/teams/BrandViews.h"
#include "ui/widgets/DataPager.h"

class RecyclingList;

// Looks for teams by their names.
class NMainBrandSearchDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandSearchDialog, NGameDialogBase)

private:
    Ref<InputField> InputSearch;
    Ref<SceneObject> EmptyView;
    Ref<RecyclingList> listView;
    Ref<NumberControlWithText> PageIndicator;

    static constexpr int ShortestKeyword = 3;
    DataPager<NBrandInfoSimple> _dataPager{.DataList = {}, .CountPerPage = 20};
    std::vector<NBrandInfoSimple> _page;  // that is shown

    void OnStart() override;
    void OnSearchClick();
    void ShowTeams(std::vector<NBrandInfoSimple> teams);
    // `pageIndex` counts from 1.
    void OnPageChanged(int pageIndex);
};
