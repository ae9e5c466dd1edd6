/*
 * Puts the picture of the last won cake on the button's dish and opens the event's dialog on a
 * click.
 */
#include "events/mini/bakecake/NBakeCakeButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "home/main/MainEvents.h"
#include "tables/MiniEventTables.h"

DESCRIBE(NBakeCakeButton) {
    FIELD(ImgDish);
    HANDLER(OnClick);
}

void NBakeCakeButton::RefreshAddScoreUI() {
    // An id without a row in the weight table gives an empty sprite path.
    const auto cake = NTableManager::GetBakeCakeWeightByID(Logic().EventData()->LastCakeId());
    ImgDish->SetSprite(cake ? NBakeCakeHelper::GetResPath(cake->CakeSmallIcon) : "");
}

void NBakeCakeButton::OnClick() {
    Send(CheckMainDialogMenu());
    Logic().OpenDialog();
}
