/*
 * Describes the fields that a template fills in on furniture marks.
 */
#include "home/rooms/FurnitureTags.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NFurnitureInfo) {
    FIELD(PositionInfo);
    FIELD(Index);
}
DESCRIBE(NFurnitureImgTag) { FIELD(isAnimImg); }
DESCRIBE(NFurnitureTag) { FIELD(pixelClick); }
