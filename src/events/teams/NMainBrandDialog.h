#pragma once

#include "events/teams/BrandViews.h"

class RecyclingList;

// For players without a team: a page on which one is founded, and one with teams to join.
class NMainBrandDialog : public BrandTabDialog {
    DESCRIBED(NMainBrandDialog, BrandTabDialog)

public:
    void Init(int tabIndex) { SelectTab(tabIndex); }

private:
    void OnStart() override;
    void OnJoined(bool ok);
};

// A team in a list. A tap tells more about it.
class NBrandListItem : public NComponentBase {
    DESCRIBED(NBrandListItem, NComponentBase)

public:
    void SetItemData(const NBrandInfoSimple& team);

private:
    Ref<NBrandEmblem> emblem;
    Ref<Text> TxtBrandName, TxtMemberNum, TxtLevel;
    NBrandInfoSimple _data;
    void OnJoin();
};

// The teams that the servers recommend.
class NMainBrandJoinPage : public NPageBase {
    DESCRIBED(NMainBrandJoinPage, NPageBase)

public:
    void Refresh() override { DoRequestRecommend(); }
    void DoRequestRecommend();

private:
    Ref<RecyclingList> listView;
    Ref<SceneObject> EmptyView, Waiting;
    std::vector<NBrandInfoSimple> _brandList;

    void OnWake() override;
    void ShowTeams(std::vector<NBrandInfoSimple> teams);
    void OnClick();
    void OnQuickJoin();
};

// A new team: its emblem, its name, and who may join.
class NMainBrandCreatePage : public NPageBase {
    DESCRIBED(NMainBrandCreatePage, NPageBase)

public:
    static constexpr int DescLimit = 50, ShortestName = 3;
    void Refresh() override {}

private:
    Ref<NBrandEmblem> emblem;
    Ref<InputField> TxtBrandName, TxtBrandDesc;
    Ref<CollectionControl> TgCanJoin;
    Ref<NumberControlWithText> NumJoinLevel;
    Ref<Text> TxtCreateCost;
    Ref<SceneObject> reward;  // the first team brings a present
    int _curLogo = 1;

    void OnWake() override;
    void OnSelectLogo();
    void OnSelectLogoComplete(int logoId);
    void OnSubmit();
};
