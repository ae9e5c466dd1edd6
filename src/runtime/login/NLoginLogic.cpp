#include "runtime/login/NLoginLogic.h"

#include "userdata/UserDataEvents.h"

DESCRIBE(NLoginLogic) {}

void NLoginLogic::registerEvents() { Listen(&NLoginLogic::OnStartLogin); }

void NLoginLogic::OnStartLogin(const StartLogin&) { Send(LoadLocalUserData::Create()); }
