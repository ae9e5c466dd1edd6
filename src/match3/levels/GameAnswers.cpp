#include "match3/levels/GameAnswers.h"

#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

int GameAnswers::GetLevel() { return NGameRuntime::UserData()->GetLevel(); }
int GameAnswers::GetFinishedLevel() { return NGameRuntime::UserData()->GetFinishedLevel(); }
int GameAnswers::GetDataCreationTime() { return NGameRuntime::UserData()->dataCreationTime(); }
void GameAnswers::NotifyDataChange() { NGameRuntime::UserData()->NotifyDataChange(); }
