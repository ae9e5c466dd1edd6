/*
 * Keeps the snack bar button in step with the shop and the stock, and shows the material a level
 * brought in. Both shop events end in UpdateOtherUI, while ShouldAddScore and RefreshAddScoreUI
 * serve the base button's score animation. A click just sends events; NSnackBarLogic listens for
 * OpenDialog and opens the kitchen.
 */
#include "events/mini/snackbar/NSnackBarButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogButtonContainer.h"

DESCRIBE(NSnackBarButton) {
    FIELD(icon);
    FIELD(newIcon);
    FIELD(HaveNewIcon);
    FIELD(hop);
    FIELD(newCount);
    HANDLER(OnClick);
}

using Helper = NSnackBarHelper;

void NSnackBarButton::OnStart() {
    NEventButton::OnStart();
    Listen<SnackBarEvents::ShopState>([this](const auto&) { UpdateOtherUI(); });
    Listen<SnackBarEvents::ShopMaterialChanged>([this](const auto&) { UpdateOtherUI(); });
}

void NSnackBarButton::UpdateOtherUI() {
    if (!ShouldShowButton()) return;
    const bool isOpen = Helper::IsShopOpen();
    icon->SetSprite(Helper::GetResPath(isOpen ? "button" : "button_closed"));
    HaveNewIcon->SetVisible(isOpen && Helper::HaveRecipeToCook());
    const bool isReady = isOpen && Helper::HaveEnoughMaterialForTarget();
    // Without this check the hop would start anew at each change of stock.
    if (isReady == hop->IsPlaying()) return;
    if (isReady)
        hop->Play("hop");
    else
        hop->Stop();
}

bool NSnackBarButton::ShouldAddScore() const { return Logic().EventData()->GetNewMaterial() && Helper::IsShopOpen(); }

void NSnackBarButton::RefreshAddScoreUI() {
    auto& data = *Logic().EventData();
    newIcon->SetSprite(Helper::MaterialPicture(data.NewMaterialId()));
    newCount->SetText("+" + NumberText(data.NewMaterialCount()));
    // Comes after the id and count were read, because it marks the new material as seen.
    data.CheckNewMaterial();
}

void NSnackBarButton::OnClick() {
    Send(CheckMainDialogMenu());
    Send(SnackBarEvents::OpenDialog());
}
