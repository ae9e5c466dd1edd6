#include "events/explore/dice/NMonopolyHelper.h"

#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMonopolyData.h"

NMonopolyData& NMonopolyHelper::Data() { return NGameRuntime::UserData()->monopolyData(); }
bool NMonopolyHelper::IsActivityOpen() { return Data().state() == NMonopolyData::State::OPEN; }
