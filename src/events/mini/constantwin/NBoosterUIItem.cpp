#include "events/mini/constantwin/NBoosterUIItem.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(NBoosterUIItem) {
    FIELD(icon);
    OPTIONAL_FIELD(txtCount);
}

void NBoosterUIItem::Init(const std::string& boosterName, int count) {
    icon->SetSprite("Icon/M3/icon_m3_" + boosterName);
    if (!txtCount) return;
    txtCount->sceneObject().SetActive(count > 1);
    txtCount->SetText("x" + std::to_string(count));
}
