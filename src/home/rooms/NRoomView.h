#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "core/time/RoutineOperations.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

class Clip;
class NFurnitureGroupData;
class NFurnitureGroupView;
class NOwnedHousesData;
class NRoomData;
class Transform;

// A room on the screen. Its template "Rooms/room1/RoomDialog" holds a NFurnitureGroupView for each place, named by
// POSITION_PARAM. The marks of all places lie in a layer of their own above the furniture: whatever shifts the places
// shifts that, too.
class NRoomView : public NComponentBase {
    DESCRIBED(NRoomView, NComponentBase)

public:
    using GroupViews = std::vector<Ref<NFurnitureGroupView>>;

    // None when there is no template. The second one binds a place in each frame.
    static Ref<NRoomView> LoadRoomView(NRoomData& roomData);
    static Routine LoadRoomViewCo(NRoomData& roomData, std::shared_ptr<RoutineRetWrapper<Ref<NRoomView>>> rvw);

    void SetData(NRoomData& data);
    Found<NRoomData> RoomData() const;  // looked up each time, since reading the save makes all records anew
    Ref<NFurnitureGroupView> GetGroupView(std::string_view name) const;  // by POSITION_PARAM
    Ref<NFurnitureGroupView> GetFurnitureGroupView(int furnitureGroupId) const;
    const GroupViews& GetFurnitureList() const { return _groups; }
    std::string GetUseRoomTemplateName() const;

    // --- Places -------------------------------------------------------------------------------------------------
    void SelectFurniture(NFurnitureGroupView& groupView);
    void UpdateFurnitureGroups(Ref<NFurnitureGroupView> excluding);
    void UpdateFurnitureGroup(int furnitureGroupId);
    void PauseUpdateUI(bool pause);
    void HideAllUIs();
    void UpdateAllUIs(bool refreshFurniture, bool hideIcon);

    void PreloadFurniturePreview(const std::vector<int>& furnitureList, std::function<void()> successCallback,
                                 std::function<void()> failCallback);
    void ShowFurniturePreview(const std::vector<int>& furnitureList);
    void HideFurniturePreview();

    // --- To which place the player is pointed ---------------------------------------------------------------------
    // In the order of their rows. -1: any group.
    GroupViews GetFurGroupViewListByConditionFun(const std::function<bool(NFurnitureGroupView&)>& filterCallBack) const;
    Ref<NFurnitureGroupView> GetDecoratedSelectShowIdInvalidFurGroupView(int selectFurGroupId) const;
    Ref<NFurnitureGroupView> GetMoneyEnoughBuyFurGroupViewByItemType(ItemType itemType) const;
    Ref<NFurnitureGroupView> GetMoneyEnoughBuyFurGroupView() const;
    GroupViews GetShowIconHitGuideFxFurGroupViews() const;
    void HideFurGroupIconHitGuideFx();

    bool IsDecorationMode() const { return _isDecorationMode; }
    bool IsToyMode() const { return _isToyMode; }
    bool IsPlayingRoomFinish() const { return isPlayingRoomFinish; }
    bool IsInitializing() const { return initializing; }
    std::shared_ptr<const Clip> IconShowAnim() const;
    std::shared_ptr<const Clip> iconHideAnim() const { return _iconHideAnim; }
    Ref<SceneObject> IconRedPoint() const { return iconRedPoint; }
    Ref<Transform> IconParentTransform() const;

private:
    // In the template
    std::string iconShowAnim;
    Ref<SceneObject> iconRedPoint, petRoot;

    GroupViews _groups;
    std::shared_ptr<const Clip> _iconHideAnim;
    Ref<SceneObject> iconButtonParent;
    bool isPlayingRoomFinish = false, initializing = false;
    bool _isDecorationMode = false, _isToyMode = false;
};
