#pragma once

#include "events/teams/BrandViews.h"

class RecyclingList;

// A member in the list of a team, the best first.
class NBrandMemberListItem : public NComponentBase {
    DESCRIBED(NBrandMemberListItem, NComponentBase)

public:
    // Without `onClick` he can't be chosen.
    void Init(int rank, const NBrandMemberInfo& data, std::function<void()> onClick = {});
    void OfferRemoval(std::function<void()> onRemove);  // until it shows somebody else

private:
    Ref<BrandMemberFace> face;
    std::vector<Ref<SceneObject>> rankFlags;  // for the first three, and for all others
    Ref<Text> txtRank, txtLevel, txtHelpCount;
    Ref<SceneObject> goOwner, goNormalBg, goSelfBg;
    Ref<SceneObject> goRemove;
    std::function<void()> _clickItem, _onRemove;

    void OnClick() {
        if (_clickItem) _clickItem();
    }
    void OnRemove() { _onRemove(); }
};

// What a team tells about itself, to whoever may want to join it.
class NMainBrandInfoDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandInfoDialog, NGameDialogBase)

public:
    static void Show(const NBrandInfoSimple& team);
    void Init(const NBrandInfoSimple& team);

private:
    Ref<NBrandEmblem> emblem;
    Ref<Text> TxtBrandName, TxtBrandLevel, TxtBrandDesc, TxtRequireLevel, TxtBrandState, TxtBrandUUID, TxtMemberNum,
        TxtHelpCount;
    Ref<RecyclingList> listView;
    NBrandInfoSimple _data;

    void OnJoin();
};
