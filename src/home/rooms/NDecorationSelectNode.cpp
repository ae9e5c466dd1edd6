/*
 * Draws one style as a tile and passes taps on to the panel. Init has to come first, since the
 * tile keeps little more than its style id and asks the panel for ownership, offer and choice.
 * UpdateFurniture redraws the whole tile, while ChangeChoiceImage renews just the frames after
 * another style was chosen. Pictures may arrive late, so iconPath remembers which one is still
 * wanted.
 */
#include "home/rooms/NDecorationSelectNode.h"

#include "core/bus/NEventManager.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalGiftData.h"

DESCRIBE(NDecorationSelectNode) {
    FIELD(choice);
    FIELD(choiceOwned);
    FIELD(icon);
    FIELD(download);
    FIELD(offers);
    FIELD(price);
    FIELD(newTag);
    OPTIONAL_FIELD(gift);
    OPTIONAL_FIELD(goBeautyNode);
    OPTIONAL_FIELD(beautyValue);
    OPTIONAL_FIELD(videoText);
    OPTIONAL_FIELD(getButton);
    OPTIONAL_FIELD(introIcon);
    OPTIONAL_FIELD(introBeauty);
    OPTIONAL_FIELD(iconCommonPath);
    HANDLER(OnClick);
    HANDLER(OnGet);
}

void ShowOffer(SceneObject& looks, StyleOffer offer) {
    // Goes by the child's name, so a template that lacks a child for this offer shows none of
    // them.
    for (int i = 0; i < looks.ChildCount(); ++i) looks.Child(i).SetActive(looks.Child(i).name == ToText(offer));
}

void NDecorationSelectNode::Init(NDecorationSelectPanel& newPanel, int id) {
    panel = &newPanel;
    selectShowId = id;
    if (goBeautyNode) goBeautyNode->SetActive(NGameRuntime::Feature()->IsBeautyOn == 1);
}

void NDecorationSelectNode::UpdateFurniture() {
    const auto data = panel->GroupView()->GetData();
    const auto group = data->entry();
    const auto furniture = panel->FurnitureOf(selectShowId);
    if (!furniture)
        return LogError("Incorrect configuration of the furniture group (id: {0}), select show id: ({1}).", data->id(),
                        selectShowId);
    // Style ids count from 1 and the table's columns from 0: style 4 is read at index 3.
    const int index = selectShowId - 1, priceType = group->GetShowPriceTypeByIndex(index);
    const StyleOffer offer = panel->OfferOf(selectShowId);

    ShowOffer(*offers, offer);
    if (offer == StyleOffer::Priced) price->Show(PriceOfStyle(group, selectShowId));
    const auto look = offers->Find(ToText(offer));
    const std::string& words = group->GetShowPriceDescByIndex(index);
    // The table's own words replace those of the template for these two offers alone, and only if
    // the template has a child for the offer.
    if (look && (offer == StyleOffer::Pack || offer == StyleOffer::Locked) && !GameUtils::IsConfigStringNull(words))
        NLocalizeLabel::SetText(look->GetComponentInChildren<Text>(true), words);
    // The label gets what is left, the stored end time minus the current one, or 0 if the place
    // has no data. A second after it runs out the panel asks for each offer again; OfferOf keeps
    // saying Waiting as long as the stored time is above 0.
    if (videoText && offer == StyleOffer::Waiting)
        videoText->Init(
            Bind(this,
                 [this] {
                     const auto group = panel->GroupView()->GetData();
                     return group ? group->GetCountDownTimeForId(selectShowId) - NTimeUtils::GetLocalStableTime() : 0;
                 }),
            Bind(this, [this] { BehaviourExt::Delay(*this, 1, [this] { panel->Refresh(); }); }), 0.5f);

    SetIcon(panel->IsUnreachable(selectShowId) ? iconCommonPath : furniture->Icon);
    if (beautyValue) beautyValue->SetText("+" + NumberText(furniture->Beauty));
    const auto& gifts = NGameRuntime::UserData()->festivalGiftData();
    if (gift) gift->SetActive(gifts.IsGiftFurniture(group->RoomId, group->Id, index));
    // Both count from 0, so this needs the index and not the style id.
    newTag->SetActive(data->NewFurnitureIndex() == index);
    ChangeChoiceImage();
    if (getButton) ShowGetButton(*furniture, priceType);
}

void NDecorationSelectNode::ChangeChoiceImage() {
    const bool isChosen = panel->CurrentSelectShowId() == selectShowId;
    // An owned style that is chosen has both frames on. Free ones count as owned here.
    choice->SetActive(isChosen);
    choiceOwned->SetActive(isChosen && panel->CheckSelectNodeIsOwned(selectShowId));
}

// --- Its picture ----------------------------------------------------------------------------------------------------

bool NDecorationSelectNode::IsLoading() const { return download->IsActiveSelf(); }

void NDecorationSelectNode::SetIcon(const std::string& path) {
    // Each refresh comes through here, so an unchanged path must not start another load.
    if (path == iconPath) return;
    iconPath = path;
    const auto show = [this, path](Ref<Sprite> sprite) {
        // If A is still loading when B is asked for, iconPath is already B when A arrives, and A
        // is dropped.
        if (path != iconPath) return;  // another one was asked for meanwhile
        icon->SetSprite(sprite);
        icon->sceneObject().SetActive(sprite != nullptr);
        // This also ends IsLoading, so the tile takes taps again even if no sprite came.
        download->SetActive(false);
    };
    if (const auto sprite = NResourceManager::CreateSync<Sprite>(path)) return show(sprite);
    icon->sceneObject().SetActive(false);
    download->SetActive(true);
    NResourceManager::CreateAsync<Sprite>(path, Bind(this, show));
}

// --- Taps -----------------------------------------------------------------------------------------------------------

void NDecorationSelectNode::OnClick() { panel->onClick(selectShowId); }

void NDecorationSelectNode::ShowGetButton(const NTableFurniture::Entry& furniture, int priceType) {
    static constexpr int forTotalRecharge = 6;
    // A first answer from the price type. If the table names a special way, the callback below has
    // the last word on the button.
    getButton->sceneObject().SetActive(!panel->CheckSelectNodeIsOwned(selectShowId) && priceType == forTotalRecharge);
    // An owned style must leave here, or the callback could show the button again.
    if (panel->CheckSelectNodeIsOwned(selectShowId) || GameUtils::IsConfigStringNull(furniture.SpecialGetType)) return;
    Send(ProcessFurnitureGroupSpecialWay{
        .specialType = furniture.SpecialGetType,
        .specialParam = furniture.SpecialGetTypeParam,
        .callback = Bind(this, [this](bool isOpen) { getButton->sceneObject().SetActive(isOpen); })});
}

void NDecorationSelectNode::OnGet() {
    // The row is fetched before the panel finishes, so what follows doesn't depend on what becomes
    // of the panel.
    const auto furniture = panel->FurnitureOf(selectShowId);
    panel->Finish(false);
    if (!furniture) return;
    if (GameUtils::IsConfigStringNull(furniture->SpecialGetType)) return Send(OpenTotalRechargeDialog{});
    // The panel is hidden by then, and doesn't count time any more.
    BehaviourExt::Delay(*NTimerManager::Instance(), 0.1f, [furniture] {
        // Sent through the manager because the lambda holds just the row and not this tile.
        NEventManager::Instance()->Send(ProcessFurnitureGroupSpecialWay{.specialType = furniture->SpecialGetType,
                                                                        .specialParam = furniture->SpecialGetTypeParam,
                                                                        .callback = [](bool) {},
                                                                        .showDialog = true});
    });
}
