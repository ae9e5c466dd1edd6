/*
 * Registers the shared club pictures for the template and looks up shadows by name.
 */
#include "ui/widgets/NUICommonConfig.h"

#include "engine/draw/DrawTemplates.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NUICommonConfig::KeySprite) {
    FIELD(name);
    FIELD(image);
}
DESCRIBE(NUICommonConfig) {
    FIELD(_clubColorBgs);
    FIELD(_clubColorIconBgs);
    FIELD(_clubShadows);
}

Ref<Sprite> NUICommonConfig::GetClubShadow(std::string_view type) const {
    // The first entry of that name wins; without one the result is empty.
    for (const KeySprite& shadow : _clubShadows)
        if (shadow.name == type) return shadow.image;
    return {};
}
