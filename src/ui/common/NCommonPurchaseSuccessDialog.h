#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/ItemType.h"

class Image;
class NProfileRewardItem;
class Text;

// Lists what the player has got with a pack: furniture with its name, all else as prizes.
class NCommonPurchaseSuccessDialog : public NGameDialogBase {
    DESCRIBED(NCommonPurchaseSuccessDialog, NGameDialogBase)

public:
    struct NRewardData {
        TableRow<NTableItem> Item;
        int Count = 0;
    };
    // The callback comes when the player goes on.
    void Init(const std::vector<NRewardData>& rewards, const std::string& title, std::function<void()> callback);

private:
    Ref<Text> txtTitle;
    Ref<NProfileRewardItem> rewardItem;
    Ref<SceneObject> furItem;  // of which each piece of furniture gets a copy
    std::function<void()> closeCallBack;

    static void SetIcon(Image& image, const std::string& path, SceneObject& dowloadObj);
    void ShowFurniture(TableRow<NTableItem> item, ItemType type) const;
    void OnClose() override;
};
