#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "events/tournaments/ranks/UIRankData.h"

class ListRow;
class RecyclingList;

// A row of any rank list. What it shows, derived classes say.
class BaseRankItemComponent : public NComponentBase {
    DESCRIBED(BaseRankItemComponent, NComponentBase)

public:
    const UIRankRow& Data() const { return _data; }
    int Index() const { return _index; }  // in the list; -1: it has shown nothing yet
    bool IsOwn() const;                   // it shows the player

    virtual void Init() {}  // once, before it shows the first player
    virtual void SetItemData(int index, const UIRankRow& data);

private:
    UIRankRow _data;
    int _index = -1;
};

// A rank list of any length. While the player's own row is out of view, a copy of it stands at the edge behind which it
// is. The piece RankList is one; it holds a BaseRankItemComponent named "Item1", from which all rows are copied, and
// may hold an "Item2" for those that look different.
//
// A derived list may have more than players in it (lines, ends): it says what stands where.
class RankListView : public NComponentBase {
    DESCRIBED(RankListView, NComponentBase)

public:
    // Places in the list; -1: none. `specialIndex`: the row that is an "Item2". A list that is as long as the last one
    // or has only grown stays where it is, so names can come later.
    void Init(std::vector<UIRankRow> rankDataList, int selfIndex, int specialIndex = -1);
    void ScrollTo(int index);
    void Close();  // it stands still from now on
    void Check();  // whether the player's own row is out of view

    void SetPauseCheck(bool isPaused);  // while rows move by themselves there are no copies
    Ref<RecyclingList> LoopListView() const { return loopListView; }
    Ref<BaseRankItemComponent> ShownItem(int index) const;  // none while it is out of view
    Ref<BaseRankItemComponent> UpItemScript() const { return _upItemScript; }
    Ref<BaseRankItemComponent> DownItemScript() const { return _downItemScript; }

protected:
    Ref<SceneObject> downParent;  // at the lower edge
    const std::vector<UIRankRow>& Rows() const { return _rankDataList; }
    int SelfIndex() const { return _selfIndex; }
    Ref<BaseRankItemComponent> CreateItemObj(SceneObject& parent) const;
    virtual int ListCount() const { return static_cast<int>(_rankDataList.size()); }
    virtual int ToListIndex(int row) const { return row; }
    virtual int ToRow(int listIndex) const { return listIndex; }  // -1: no player stands there
    virtual const char* TemplateOf(int listIndex) const;

private:
    Ref<RecyclingList> loopListView;
    Ref<SceneObject> upParent;  // at the upper edge; like below it, a copy stands there

    std::vector<UIRankRow> _rankDataList;
    int _selfIndex = -1, _specialIndex = -1;
    Ref<BaseRankItemComponent> _upItemScript, _downItemScript;
    bool _showUp = false, _showBottom = false;  // they show what the list has now
    bool _pauseCheck = false;

    void Start();
    Ref<ListRow> OnGetItemByIndex(RecyclingList& list, int index);
    void Pin(BaseRankItemComponent& copy, bool isShown, bool& isFilled);
};
