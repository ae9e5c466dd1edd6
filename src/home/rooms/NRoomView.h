#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "core/time/RoutineOperations.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

class NFurnitureGroupView;
class NOwnedHousesData;
class NRoomData;
struct BorrowToyFurnitures;
struct FestivalGiftInfo;
struct ReturnToyFurnitures;

// A room on the screen. Its template "Rooms/room1/RoomDialog" holds a NFurnitureGroupView for each place, named by
// POSITION_PARAM. The marks of all places lie in a layer of their own above the furniture: whatever shifts the places
// shifts that, too. Its picture is made by tools/make_rows, from the places that the room's model tells.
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
    void AddPet();  // also when the player has just got it

    // --- Places -------------------------------------------------------------------------------------------------
    void SelectFurniture(NFurnitureGroupView& groupView);
    void UpdateFurnitureGroups(Ref<NFurnitureGroupView> excluding);
    void UpdateFurnitureGroup(int furnitureGroupId);
    void PauseUpdateUI(bool pause);
    void HideAllUIs();
    void WithoutMarks(const std::function<void()>& photograph) const;  // which else are still fading
    void UpdateAllUIs(bool refreshFurniture, bool hideIcon);

    void PreloadFurniturePreview(const std::vector<int>& furnitureList, const std::function<void()>& successCallback,
                                 const std::function<void()>& failCallback) const;
    void ShowFurniturePreview(const std::vector<int>& furnitureList);
    void HideFurniturePreview() { UpdateAllUIs(true, true); }

    // --- To which place the player is pointed ---------------------------------------------------------------------
    // In the order of their rows. -1: any group.
    GroupViews GetFurGroupViewListByConditionFun(const std::function<bool(NFurnitureGroupView&)>& filterCallBack) const;
    Ref<NFurnitureGroupView> GetDecoratedSelectShowIdInvalidFurGroupView(int selectFurGroupId) const;
    Ref<NFurnitureGroupView> GetMoneyEnoughBuyFurGroupViewByItemType(ItemType itemType) const;
    Ref<NFurnitureGroupView> GetMoneyEnoughBuyFurGroupView() const;
    GroupViews GetShowIconHitGuideFxFurGroupViews() const;
    void HideFurGroupIconHitGuideFx() const;

    bool IsDecorationMode() const { return _isDecorationMode; }
    bool IsToyMode() const { return _isToyMode; }
    bool TakesTaps() const;  // not at once when a window has closed: a second tap on its cross means nothing here
    bool IsPlayingRoomFinish() const { return isPlayingRoomFinish; }
    bool IsInitializing() const { return initializing; }
    const NamedClip& IconShowAnim() const { return iconShowAnim; }
    const NamedClip& iconHideAnim() const { return _iconHideAnim; }
    Ref<SceneObject> IconRedPoint() const { return iconRedPoint; }
    Ref<SceneObject> IconParentTransform() const { return iconButtonParent; }

private:
    // In the template
    NamedClip iconShowAnim;
    Ref<SceneObject> iconRedPoint, petRoot;

    // The room that it shows, and in whose home.
    Ref<NOwnedHousesData> houses;
    int roomId = -1;

    GroupViews _groups;
    NamedClip _iconHideAnim;
    Ref<SceneObject> iconButtonParent;  // holds an anchor for the marks of each place
    bool initializing = false;          // its places get their groups
    bool _isDecorationMode = false;
    double becameTop = -1;  // when the last window above it closed

    struct TempPositionData {
        Ref<SceneObject> Obj;
        int indexInParent;
    };
    bool _isToyMode = false;
    GroupViews furnitureViews;                    // places with a toy, found last
    std::vector<TempPositionData> toyFurPosList;  // where they stood before the pet got them

    // --- All of it is furnished (NRoomViewFinish.cpp) ---------------------------------------------------------------
    bool isNewlyComplete = false;      // since the last piece, which still comes in
    bool isPlayingRoomFinish = false;  // that is celebrated

    void ListenForFinish();
    void CheckPlayRoomAllFinish();
    void PlayRoomAllFinish(float after);
    Routine Celebrate(float after);
    Routine CoverForRebuild();
    Routine RoomAllFinishEffect();
    void EndRoomFinish();

    static Routine LoadCo(std::string path, Ref<NOwnedHousesData> houses, int roomId,
                          std::shared_ptr<RoutineRetWrapper<Ref<NRoomView>>> rvw);
    void InitVideo();
    void BindGroup(int groupId);
    void InitializeFurnitureGroups();
    void PreloadToySound();
    void SetPetShown(bool isShown);
    Ref<NFurnitureGroupView> First(const std::function<bool(NFurnitureGroupView&)>& condition) const;

    void OnWake() override;
    void OnStart() override;
    void OnDisabled() override { EndRoomFinish(); }
    void OnEnterDecorationMode();
    void OnExitDecorationMode();
    void OnFestivalGift(const FestivalGiftInfo& event);
    void OnHaveToys(const std::function<void(bool)>& answer);
    void OnBorrowToys(const BorrowToyFurnitures& event);
    void OnReturnToys(const ReturnToyFurnitures& event);
};
