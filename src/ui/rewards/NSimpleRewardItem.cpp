/*
 * Turns an item id and an amount into a reward tile with text, icon and marks. Init looks the item
 * up and keeps its entry and type, which the steps for text and icon then read. The derived tiles
 * change these steps or add to Init, often by running the base version first and then writing over
 * its result. Create makes a new tile from a template; it shows the template's content until Init
 * is called.
 */
#include "ui/rewards/NSimpleRewardItem.h"

#include "core/text/TimeTextUtils.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/PictureUtils.h"
#include "tables/ItemTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Pictures.h"

DESCRIBE(NSimpleRewardItem) {
    FIELD(TextNumber);
    FIELD(ImageIcon);
    OPTIONAL_FIELD(UnlimitedMark);
    OPTIONAL_FIELD(PlusMark);
}
DESCRIBE(NProfileRewardItem) {
    OPTIONAL_FIELD(ProfileRoot);
    OPTIONAL_FIELD(AvatarIcon);
    OPTIONAL_FIELD(FurnitureIcon);
    FIELD(ShowNumWithAvatar);
}

DESCRIBE(NShortTimeTextRewardItem) {}
DESCRIBE(NTextNumRewardItem) {}
DESCRIBE(NNameRewardItem) { FIELD(ItemName); }

void NSimpleRewardItem::Init(int itemId, int itemNum, bool showPlus, bool showX, bool setNative) {
    ItemId = itemId;
    ItemNum = itemNum;
    ItemEntry = NTableManager::GetItemByID(itemId);
    // For an unknown id the tile keeps its earlier look. ItemEntry is empty then, which
    // NNameRewardItem checks before it reads the title.
    if (!ItemEntry) return LogError("<NSimpleRewardItem.Init> ItemEntry for Id '{0}' is null!", itemId);
    Type = ItemEntry->Type;
    SetText(showX);
    SetIcon(setNative);
    SetPlus(showPlus);
}

void NSimpleRewardItem::Init(const std::string& boosterId, int itemNum, bool showPlus, bool showX, bool setNative) {
    // Unlimited energy is found by its item type, the other names by their booster id.
    const int item = boosterId == "unlimited_energy" ? NGameTableTools::GetItemIdOfType(ItemType::UNLIMITED_ENERGY)
                                                     : NGameTableTools::GetBoosterItemId(boosterId);
    Init(item, itemNum, showPlus, showX, setNative);
}

void NSimpleRewardItem::SetText(bool showX) {
    switch (Type) {
        case ItemType::UNLIMITED_ENERGY:
        case ItemType::UNLIMITED_BOOSTER:
            // For the unlimited items ItemNum is a time in seconds, not a number of pieces.
            NLocalizeLabel::SetText(TextNumber, GameUtils::NewDurationToHMS(ItemNum));
            return;
        case ItemType::AVATAR:
            NLocalizeLabel::SetText(TextNumber, "TID_UI_HEAD_SCULPTURE");
            return;
        case ItemType::AVATAR_FRAME:
            NLocalizeLabel::SetText(TextNumber, "TID_UI_HEAD_FRAME");
            return;
        default:
            TextNumber->SetText((showX ? "x" : "") + std::to_string(ItemNum));
    }
}

void NSimpleRewardItem::ShowPicture(Image& image, bool setNative) const {
    // The picture may come later than this call, so the icon's name is copied in and the tile
    // itself is not captured.
    const std::function<void(Ref<Sprite>)> show =
        Bind(&image, [&image, setNative, icon = ItemEntry->Icon](Ref<Sprite> picture) {
            // Without a picture the image stays as it is: switched off if it was being loaded.
            if (!picture) return LogError("<NSimpleRewardItem.Init> Icon '{0}' is null!", icon);
            image.SetEnabled(true);
            image.SetSprite(picture);
            if (setNative) image.SetNativeSize();
        });
    if (const auto picture = Sprite::Find(ItemEntry->Icon)) return show(picture);
    image.SetEnabled(false);  // furniture lies in the bundle of its room
    NResourceManagerEx::LoadImageOrRawAsync(show, ItemEntry->Icon);
}

void NSimpleRewardItem::SetIcon(bool setNative) {
    // A tile can be filled again: avatar objects of the last item go, and an image that
    // ShowPicture or a derived tile switched off comes back.
    GameUtils::DeleteAvatarObjects(ImageIcon->sceneObject());
    ImageIcon->SetEnabled(true);
    if (Type != ItemType::AVATAR) {
        ShowPicture(*ImageIcon, setNative);
    } else if (const auto icon = NGameTableTools::GetAvatarIconPath(ItemEntry); !icon.empty()) {
        GameUtils::ShowAvatar(icon, *ImageIcon);
        if (setNative) ImageIcon->SetNativeSize();
    }
    // Unlimited energy gets no mark, just its time as text.
    if (UnlimitedMark) UnlimitedMark->SetActive(Type == ItemType::UNLIMITED_BOOSTER);
}

void NSimpleRewardItem::SetPlus(bool showPlus) {
    if (PlusMark) PlusMark->SetActive(showPlus);
}

void NProfileRewardItem::SetText(bool showX) {
    if (Type == ItemType::AVATAR)
        NLocalizeLabel::SetText(TextNumber, "TID_UI_BATTLE_PASS_BUY_IMP_REWARD");
    else if (Type == ItemType::AVATAR_FRAME)
        NLocalizeLabel::SetText(TextNumber, "TID_UI_MEMBERSHIP_FRAME_DESC");
    else
        NSimpleRewardItem::SetText(showX);
}

void NProfileRewardItem::SetIcon(bool setNative) {
    const bool isAvatar = Type == ItemType::AVATAR, isFurniture = Type == ItemType::FURNITURE;
    // Has to come before the lines below: it switches ImageIcon on, which an avatar with its own
    // icon switches off again.
    NSimpleRewardItem::SetIcon(setNative);
    if (ProfileRoot) ProfileRoot->SetActive(isAvatar);
    if (FurnitureIcon) FurnitureIcon->sceneObject().SetActive(isFurniture);
    if (isFurniture && FurnitureIcon) ShowPicture(*FurnitureIcon, setNative);
    if (isAvatar && AvatarIcon) {
        ImageIcon->SetEnabled(false);
        const auto icon = NGameTableTools::GetAvatarIconPath(ItemEntry);
        if (!icon.empty()) GameUtils::ShowAvatar(icon, *AvatarIcon);
    }
    const bool isOfProfile = isAvatar || Type == ItemType::AVATAR_FRAME;
    // Avatars and frames show their text only where ShowNumWithAvatar is set; other items show it
    // in either case.
    TextNumber->sceneObject().SetActive(!isOfProfile || ShowNumWithAvatar);
}

void NShortTimeTextRewardItem::SetText(bool showX) {
    NSimpleRewardItem::SetText(showX);
    if (Type != ItemType::UNLIMITED_ENERGY && Type != ItemType::UNLIMITED_BOOSTER) return;
    // 5400 gives 1h30m and 3600 gives 1h. Minutes are written before seconds even when they are 0:
    // 3605 gives 1h0m5s. An amount of 0 leaves the text empty.
    const int hours = ItemNum / 3600, minutes = ItemNum % 3600 / 60, seconds = ItemNum % 60;
    std::string time;
    if (hours > 0) time += std::to_string(hours) + "h";
    if (minutes > 0 || seconds > 0) time += std::to_string(minutes) + "m";
    if (seconds > 0) time += std::to_string(seconds) + "s";
    TextNumber->SetText(time);
}

void NTextNumRewardItem::Init(int itemId, int itemNum, bool showPlus, bool, bool setNative) {
    // The caller's showX is ignored: the plain number is written and the animator then takes the
    // text over. A new Init replaces the animator of the last one.
    NSimpleRewardItem::Init(itemId, itemNum, showPlus, false, setNative);
    constexpr double most = 4294967295;
    NumAnimator.emplace(NumberAnim::IncType::VALUE, "###,###", 0, most, itemNum);
    NumAnimator->AddUIText(TextNumber);
    NumAnimator->SetSpeed(1);
}

void NTextNumRewardItem::OnUpdate() {
    if (NumAnimator) NumAnimator->Update();
}

void NNameRewardItem::Init(int itemId, int itemNum, bool showPlus, bool showX, bool setNative) {
    NSimpleRewardItem::Init(itemId, itemNum, showPlus, showX, setNative);
    if (ItemEntry) NLocalizeLabel::SetText(ItemName, ItemEntry->Title);
}

NSimpleRewardItem& NSimpleRewardItemExtension::Create(NSimpleRewardItem& tile, SceneObject& parent) {
    // The copy keeps the template's kind of tile, so a profile tile stays one. Place, scale and
    // visibility are set anew because the template may be hidden or lie elsewhere.
    SceneObject& made = Template::Copy(tile.sceneObject(), &parent);
    made.transform().SetLocalPosition({});
    made.transform().SetLocalScale(1);
    made.SetActive(true);
    return *made.GetComponent<NSimpleRewardItem>();
}
