/*
 * Lays out the rewards of a purchase from two patterns in the template, rewardItem for ordinary
 * items and furItem for furniture. Init sorts the rewards by type; ShowFurniture makes a card for
 * each piece or group, and SetIcon gives it its picture or marks it as still to come. The callback
 * given to Init waits in closeCallBack until OnClose.
 */
#include "ui/common/NCommonPurchaseSuccessDialog.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManagerEx.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"

DESCRIBE(NCommonPurchaseSuccessDialog) {
    FIELD(txtTitle);
    FIELD(rewardItem);
    FIELD(furItem);
}

SAMPLE(Main_Purchase_Success_Fur_Dialog) {
    std::vector<NCommonPurchaseSuccessDialog::NRewardData> rewards;
    for (const int id : {1, 2, 14}) rewards.push_back({NTableManager::GetItemByID(id), 3});
    // Takes the avatars that stand before the first piece of furniture, then that piece, and
    // stops.
    for (const auto& item : NTableManager::GetItem().entries())
        if (item.Type == ItemType::FURNITURE || item.Type == ItemType::AVATAR) {
            rewards.push_back({item, 1});
            if (item.Type == ItemType::FURNITURE) break;
        }
    NUIManager::Instance()->PushDialog<NCommonPurchaseSuccessDialog>(name)->Init(rewards, "TID_UI_GET_REWARD", {});
}

void NCommonPurchaseSuccessDialog::Init(const std::vector<NRewardData>& rewards, const std::string& title,
                                        std::function<void()> callback) {
    closeCallBack = std::move(callback);
    NLocalizeLabel::SetText(txtTitle, title);
    for (const auto& [item, count] : rewards) {
        const ItemType type = item->Type;
        // The count goes only to ordinary items; a furniture card shows a picture and a name.
        if (type == ItemType::FURNITURE || type == ItemType::FURNITURE_GROUP)
            ShowFurniture(item, type);
        else
            NSimpleRewardItemExtension::Create(*rewardItem, *rewardItem->sceneObject().Parent()).Init(item->Id, count);
    }
}

// The art of furniture may still be on its way to the device.
void NCommonPurchaseSuccessDialog::SetIcon(Image& image, const std::string& path, SceneObject& dowloadObj) {
    const auto state = NResourceManagerEx::CheckAssetState(path);
    const bool isComing = IsStillToCome(state);
    dowloadObj.SetActive(isComing);
    // Off until a sprite is set, so that the card doesn't show the picture of its pattern while
    // loading or after a failure.
    image.SetEnabled(false);
    if (isComing) return;
    // One function serves both ways of loading, so a missing picture is logged and the image stays
    // off in either case.
    const std::function<void(Ref<Sprite>)> show = Bind(&image, [&image, path](Ref<Sprite> picture) {
        if (!picture) return LogError("icon not found:{0}", path);
        image.SetSprite(picture);
        image.SetEnabled(true);
    });
    // In this state the picture is loaded asynchronously and `show` runs later; in the other
    // states that get here it is loaded and shown before SetIcon returns.
    if (state == NResourceStatus::BundleUnuse)
        NResourceManagerEx::LoadImageOrRawAsync(show, path);
    else
        show(NResourceManagerEx::LoadImageOrRaw(path));
}

void NCommonPurchaseSuccessDialog::ShowFurniture(TableRow<NTableItem> item, ItemType type) const {
    SceneObject& card = Template::Copy(*furItem, furItem->Parent().Get());
    // Switched on explicitly, so the pattern itself may be hidden in the template.
    card.SetActive(true);
    SetIcon(*card.Find("Image")->GetComponent<Image>(), std::string(item->Icon), *card.Find("dowloadObj"));
    int id = 0;
    ParseNumber(item->TypeParam, id);
    const auto name = card.Find("Text")->GetComponent<Text>();
    // The type is checked along with the id because the two tables are numbered separately: a
    // piece with id 7 gets its own title even if there is a group 7. If neither table has the id,
    // the label keeps its text.
    if (const auto group = NTableManager::GetFurnitureGroupByID(id); group && type == ItemType::FURNITURE_GROUP)
        NLocalizeLabel::SetText(name, group->Title);
    else if (const auto piece = NTableManager::GetFurnitureByID(id))
        NLocalizeLabel::SetText(name, piece->Title);
}

void NCommonPurchaseSuccessDialog::OnClose() {
    NGameDialogBase::OnClose();
    // The callback is taken out before it runs, so a second OnClose, even one from inside the
    // callback, doesn't run it again.
    if (const auto call = std::exchange(closeCallBack, {})) Guarded("the end of a purchase", call);
}
