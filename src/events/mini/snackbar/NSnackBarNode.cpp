/*
 * Fills a small view with a material's picture and count, lets it appear and vanish as the shop
 * opens and closes, and turns a tap outside a level into a request to open the snack bar.
 */
#include "events/mini/snackbar/NSnackBarNode.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "match3/model/NEraseManager.h"

DESCRIBE(NSnackBarNode) {
    FIELD(ImgIcon);
    FIELD(TxtNum);
    HANDLER(OnClick);
}

void NSnackBarNode::Init(const NSnackBarHelper::RandomResult& randomResult, bool isWon) {
    ImgIcon->SetSprite(NSnackBarHelper::MaterialPicture(randomResult.Id));
    TxtNum->SetText((isWon ? "+" : "") + std::to_string(randomResult.Count));
}

// The day or the event may end while the player still thinks about the level.
void NSnackBarNode::Init(NGameDialogBase&, const NEraseStepData& stepData) {
    // With play set no listener is added, so the shop's state does not touch the node from here.
    if (stepData.play) return;
    Listen<SnackBarEvents::ShopState>([this](const auto& event) { sceneObject().SetActive(event.IsShopOpen); });
}

void NSnackBarNode::OnClick() {
    if (!NEraseManager::Instance().IsInM3()) Send(SnackBarEvents::OpenDialog());
}
