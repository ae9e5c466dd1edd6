#pragma once

#include "events/framework/EventPart.h"
#include "events/mini/snackbar/NSnackBarLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class ClipPlayer;
class Image;
class NCountdownLabel;
class NMainSnackBarDialog;
class NSimpleRewardBubble;
class NSimpleRewardItem;
class Slider;
class Text;

// An ingredient and how much of it: in stock, or for a dish.
class NSnackMaterialItem : public NComponentBase {
    DESCRIBED(NSnackMaterialItem, NComponentBase)

public:
    void Init(int materialId, int count, bool isReady = false);
    void FlyTo(const Vector3& place) const;

private:
    Ref<Image> ImgIcon;
    Ref<Text> TxtNum;
    Ref<SceneObject> GoReady;  // there is enough; may be missing
};

// A dish on the board: what it takes and what it pays.
class NSnackRecipeItem : public NComponentBase {
    DESCRIBED(NSnackRecipeItem, NComponentBase)

public:
    void Init(TableRow<NTableSnackRecipe> row, Ref<NMainSnackBarDialog> bar);
    void Refresh();

private:
    Ref<Image> ImgIcon;
    Ref<NSimpleRewardItem> price;
    Ref<NSnackMaterialItem> ItemTemplate;
    Ref<SceneObject> AviliableRoot;  // it can be cooked now
    std::vector<Ref<NSnackMaterialItem>> materials;
    TableRow<NTableSnackRecipe> recipe;
    Ref<NMainSnackBarDialog> parent;

    void OnClick();
};

// The kitchen of the snack bar: a board with dishes, what is in stock, and a pan.
class NMainSnackBarDialog : public EventPart<NSnackBarLogic, NGameDialogBase> {
    DESCRIBED(NMainSnackBarDialog, NGameDialogBase)

public:
    void CookRecipe(TableRow<NTableSnackRecipe> recipe);

private:
    Ref<NCountdownLabel> timeLeft;
    Ref<NSnackRecipeItem> recipeTemplate;
    Ref<NSnackMaterialItem> stockTemplate;
    Ref<Slider> progress;
    Ref<Text> TxtProgress;
    Ref<SceneObject> Chest, BlockMask, TipsGo;
    Ref<ClipPlayer> lights, pan;
    Ref<NSimpleRewardBubble> RewardBubble;

    std::vector<Ref<NSnackRecipeItem>> recipes;
    struct Material {
        int id;
        Ref<NSnackMaterialItem> item;
    };
    std::vector<Material> stock;
    bool wasOpen = false;

    void OnStart() override;
    void OnBackKey() override;
    bool IsCooking() const;
    void ShowBoard();
    void ShowStock();
    void UpdateShopState();
    void BeginDay();
    void UpdateProgress();
    Routine CookAnimation(TableRow<NTableSnackRecipe> recipe);
    void OnHelp() { Logic().PushDialog("Main_Snack_Bar_Help_Dialog"); }
    void OnClickChest();
};
