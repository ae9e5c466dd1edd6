#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/bus/NComponentBase.h"
#include "home/rooms/FurniturePrice.h"

class NDecorationPanelBase;
class NFurnitureGroupView;
struct FinishDecorationSelect;
struct TryBuyFurnitureGroup;

// Sells the places of the room on the screen, and their styles: opens the panel that fits a tapped place, charges, and
// shows what was chosen. The panels lie in its object.
class RoomDecorator : public NComponentBase {
    DESCRIBED(RoomDecorator, NComponentBase)

public:
    // `furniture`: the style that is tried on at once, if any. `isBuy`: the place was bought just now.
    void SelectFurnitureGroup(NFurnitureGroupView& view, TableRow<NTableFurniture> furniture, bool isBuy);
    void OpenSelectFrunitureId(int itemId);

private:
    Ref<SceneObject> roomParentNode;  // in the template: holds the room

    std::map<std::string, Ref<NDecorationPanelBase>> panels;  // by template
    bool isHoldingNews = false;  // rooms that have opened are announced once the furniture stands

    void OnStart() override;
    void OnDestroyed() override { HoldNews(false); }
    template <class Panel>
    Ref<Panel> Open(const std::string& path);
    void Present(NDecorationPanelBase& panel, int groupId);

    void OnTryBuy(const TryBuyFurnitureGroup& event);
    void OnFinishSelect(const FinishDecorationSelect& event);
    void ClosePanel(const FinishDecorationSelect& event, bool isFirst);
    void ShowChosen(Ref<NFurnitureGroupView> view, bool isFirst);
    void HoldNews(bool isHolding);
    void Protect(bool isProtected);  // from what pops up by itself
    void Fly(const FurniturePrice& price, const NFurnitureGroupView& view, std::function<void()> callback);
    static bool BuyItemDatas(const FurniturePrice& price, const std::string& slot);
};
