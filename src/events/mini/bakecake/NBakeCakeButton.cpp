#include "events/mini/bakecake/NBakeCakeButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "home/main/MainEvents.h"

DESCRIBE(NBakeCakeButton) {
    FIELD(ImgDish);
    HANDLER(OnClick);
}

void NBakeCakeButton::RefreshAddScoreUI() {
    ImgDish->SetSprite(NBakeCakeHelper::CakePicture(Logic().EventData()->LastCakeId()));
}

void NBakeCakeButton::OnClick() {
    Send(CheckMainDialogMenu());
    Logic().OpenDialog();
}
