#pragma once

#include "events/framework/EventPart.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class NMainBakeCakeDialog;
class NSimpleRewardBubble;
class Text;

// A kind of cake on a shelf: grey until the player has had one, pale while he has none.
class NCakeItem : public NComponentBase {
    DESCRIBED(NCakeItem, NComponentBase)

public:
    void Init(int cakeId, int count);  // below 0: he never had one
    bool ChangeTo(int count);          // false: it was so before

private:
    Ref<Image> picture;
    Ref<Text> TxtNum;
    int cakeId = 0, shown = 0;

    void Show(int count);
};

// A shelf: a set of cakes and its chest.
class NBakeCakeItem : public NComponentBase {
    DESCRIBED(NBakeCakeItem, NComponentBase)

public:
    void Init(TableRow<NTableBakeCake> row, Ref<NMainBakeCakeDialog> dialog);  // as the player saw it last
    bool Update();                                                             // false: nothing has changed
    void OpenChest() { PlayAnimation("chest"); }
    Vector3 ChestPlace() const;

private:
    Ref<NCakeItem> CakeGo;
    Ref<SceneObject> AddGo;
    Ref<Image> ChestGo;
    TableRow<NTableBakeCake> set;
    Ref<NMainBakeCakeDialog> parent;
    std::vector<std::pair<int, Ref<NCakeItem>>> cakes;

    void OnTip();
};

// The cake stall: new cakes arrive on its shelves, and whole sets become chests at once.
class NMainBakeCakeDialog : public EventPart<NBakeCakeLogic, NGameDialogBase> {
    DESCRIBED(NMainBakeCakeDialog, NGameDialogBase)

public:
    void ShowTip(int chestId, const Vector3& place);

private:
    Ref<NBakeCakeItem> ItemTemplate;
    Ref<NCountdownLabel> timeLeft;
    Ref<Text> TxtRewardTakeCount;
    Ref<SceneObject> Mask;
    Ref<NSimpleRewardBubble> RewardBubble;
    std::vector<Ref<NBakeCakeItem>> shelves;
    int run = 0;

    void OnStart() override;
    void OnAppearFinished() override;
    Routine ShowNews();
    bool UpdateShelves();
    void ShowChestCount();
    void OnClose() override;
    void OnPlay();
    void OnHelp() { Logic().PushDialog("Main_Bake_Cake_Help_Dialog"); }
};
