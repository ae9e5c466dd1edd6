/*
 * Lets the scene's button reach OnMembership, which asks for the membership dialog.
 */
#include "events/shop/membership/NMemberShipUINode.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NMemberShipUINode) { HANDLER(OnMembership); }
