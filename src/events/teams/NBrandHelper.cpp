#include "events/teams/NBrandHelper.h"

#include "runtime/NGameRuntime.h"
#include "userdata/NBrandData.h"
#include "userdata/NUserData.h"

bool NBrandHelper::IsInBrand() { return NGameRuntime::UserData()->BrandData().IsInBrand(); }
