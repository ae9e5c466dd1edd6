/*
 * Declares the shop dialog, which holds several card templates, has TemplateOf choose one for a
 * table row, and keeps cards paired with their rows.
 */
#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/NGameDialogBase.h"

class NShopPackItem;
class NSimpleRewardBubble;
class ScrollView;
struct ShowIapStoreItemBubble;

// The shop. It opens with the few packs that suit what the player has paid before, and unfolds to all of them.
class NMainShopDialog : public NGameDialogBase, public IShopDialog {
    DESCRIBED(NMainShopDialog, NGameDialogBase)

public:
    using Pack = TableRow<NTableIapStore>;
    void SetSlot(const std::string& slot) override { _slot = slot; }

private:
    // All are held as the base card, so TemplateOf can return any of them by one reference type,
    // whatever subclass the template is.
    Ref<NShopPackItem> gemTemplate, packageTemplate, specialTemplate, memberTemplate, packageMemberCardTemplate,
        packageBattlePassTemplate, packageDailyPackTemplate;
    Ref<SceneObject> expandButton;
    Ref<ScrollView> scrollRect;
    Ref<NSimpleRewardBubble> rewardBubble;
    // Until SetSlot is called the slot is "iap_shop", so a dialog opened without one still has a
    // slot that is not empty.
    std::string _slot = "iap_shop", _bubbleIndex;
    bool _expand = false, _hasPurchaseAction = false;

    struct Item {
        Ref<NShopPackItem> comp;
        Pack entry;
    };
    std::vector<Item> _allItems;

    void OnStart() override;
    void CreateItems();
    void AddItem(Pack pack);
    NShopPackItem& TemplateOf(Pack pack) const;
    void Show(const std::vector<Pack>& packs);  // one after the other
    void OnExpand();
    void ShowBubble(const ShowIapStoreItemBubble& event);
    float OnPop(std::function<void()> callback) override;
    bool LetsTipsPop() const override { return true; }
};
