#pragma once

#include <optional>
#include <string>

#include "core/bus/NComponentBase.h"
#include "core/text/NumberAnim.h"
#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

class Image;
class Text;

// One reward in a dialog: its picture, and how much of it there is. The pieces RewardTile and Prize have one.
class NSimpleRewardItem : public NComponentBase {
    DESCRIBED(NSimpleRewardItem, NComponentBase)

public:
    int ItemId = 0;
    int ItemNum = 0;  // of unlimited things: seconds
    TableRow<NTableItem> ItemEntry;
    ItemType Type = ItemType::INVALID;

    // An unknown item is logged and leaves the template's look. A booster is named by its id.
    void Init(int itemId, int itemNum) { Init(itemId, itemNum, false, true, false); }  // as all tiles: "x5"
    virtual void Init(int itemId, int itemNum, bool showPlus, bool showX, bool setNative);
    virtual void Init(const std::string& boosterId, int itemNum, bool showPlus, bool showX, bool setNative);

protected:
    Ref<Text> TextNumber;
    Ref<Image> ImageIcon;
    Ref<SceneObject> UnlimitedMark, PlusMark;

    virtual void SetText(bool showX);
    virtual void SetIcon(bool setNative);
    virtual void SetPlus(bool showPlus);
    void ShowPicture(Image& image, bool setNative) const;
};

// The same for profiles, passes and memberships, whose avatars, frames and furniture look different.
class NProfileRewardItem : public NSimpleRewardItem {
    DESCRIBED(NProfileRewardItem, NSimpleRewardItem)

private:
    Ref<SceneObject> ProfileRoot;
    Ref<Image> AvatarIcon, FurnitureIcon;
    bool ShowNumWithAvatar = false;

    void SetText(bool showX) override;
    void SetIcon(bool setNative) override;
};

// Unlimited things with a short time: "1h30m5s".
class NShortTimeTextRewardItem : public NSimpleRewardItem {
    DESCRIBED(NShortTimeTextRewardItem, NSimpleRewardItem)
    void SetText(bool showX) override;
};

// Its number can roll to another one.
class NTextNumRewardItem : public NSimpleRewardItem {
    DESCRIBED(NTextNumRewardItem, NSimpleRewardItem)

public:
    std::optional<NumberAnim> NumAnimator;  // once it shows something
    using NSimpleRewardItem::Init;
    void Init(int itemId, int itemNum, bool showPlus, bool showX, bool setNative) override;

private:
    void OnUpdate() override;
};

// With the name of the item.
class NNameRewardItem : public NSimpleRewardItem {
    DESCRIBED(NNameRewardItem, NSimpleRewardItem)

public:
    using NSimpleRewardItem::Init;
    void Init(int itemId, int itemNum, bool showPlus, bool showX, bool setNative) override;

private:
    Ref<Text> ItemName;
};

// An active copy of a tile below the parent.
struct NSimpleRewardItemExtension {
    static NSimpleRewardItem& Create(NSimpleRewardItem& tile, SceneObject& parent);
    template <class T>
    static T& Create(T& tile, SceneObject& parent) {
        return static_cast<T&>(Create(static_cast<NSimpleRewardItem&>(tile), parent));
    }
};
