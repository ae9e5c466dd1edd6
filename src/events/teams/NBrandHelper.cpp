#include "events/teams/NBrandHelper.h"

#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

bool NBrandHelper::IsInBrand() { return NGameRuntime::UserData()->BrandData().IsInBrand(); }
