#pragma once

#include <string>

#include "core/bus/NComponentBase.h"
#include "engine/base/Enum.h"
#include "tables/HomeTables.h"

class Button;
class Image;
class NCountdownLabel;
class NDecorationSelectPanel;
class PriceTag;
class Text;

// How the player gets a style. What a template shows for it has its name.
ENUM(StyleOffer, Owned, Free, Priced, Video, Waiting, Pack, Achievement, Locked)
void ShowOffer(SceneObject& looks, StyleOffer offer);  // that child alone

// A style in its panel: its picture, and how the player gets it.
class NDecorationSelectNode : public NComponentBase {
    DESCRIBED(NDecorationSelectNode, NComponentBase)

public:
    void Init(NDecorationSelectPanel& newPanel, int id);
    int SelectShowId() const { return selectShowId; }
    bool IsLoading() const;
    void UpdateFurniture();
    void ChangeChoiceImage();

    // What tutorials point at.
    Ref<SceneObject> introIcon, introBeauty;

private:
    // In the template
    Ref<SceneObject> choice, choiceOwned;  // around the chosen one, and also if the player has it
    Ref<Image> icon;
    Ref<SceneObject> download, gift, newTag, goBeautyNode;
    Ref<Text> beautyValue;
    Ref<SceneObject> offers;
    Ref<PriceTag> price;
    Ref<NCountdownLabel> videoText;
    Ref<Button> getButton;                                          // leads to where it is to be had
    std::string iconCommonPath = "Icon/common/art_res_spe_common";  // of styles that nothing leads to

    Ref<NDecorationSelectPanel> panel;
    int selectShowId = -1;
    std::string iconPath;

    void OnClick();
    void OnGet();
    void SetIcon(const std::string& path);
    void ShowGetButton(const NTableFurniture::Entry& furniture, int priceType);
};
