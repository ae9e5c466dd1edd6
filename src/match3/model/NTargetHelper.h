#pragma once

#include "match3/model/Vocabulary.h"

// Which goal an element counts for, and on which layer of the board a goal is counted. Everything that is not
// listed answers NULL.
namespace NTargetHelper {

NLvTarget GetTarget(NElementName kind);
NLvTarget GetExtraTarget(NElementName kind);  // the second goal of the purple flowers
NDecorationAreaTarget GetDecorateTarget(NElementName kind);

NElementLayer GetTargetLayer(NLvTarget target);
NElementLayer GetTargetExtraLayer(NLvTarget target);  // flower ground is counted on two layers
NElementLayer GetDecorateTargetLayer(NDecorationAreaTarget target);

bool IsUnlimitedTarget(NLvTarget target);      // its elements keep coming
bool IsBoosterTarget(NLvTarget target);        // counts specials
bool TargetNeedFlyAnim(NLvTarget target);      // what is collected flies to the goal panel
NElementName GetTargetName(NLvTarget target);  // the normal piece of a colour goal

}  // namespace NTargetHelper
