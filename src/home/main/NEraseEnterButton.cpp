#include "home/main/NEraseEnterButton.h"

#include "engine/template/TemplateType.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

DESCRIBE(NEraseEnterButton) {
    FIELD(hitGuidObj);
    HANDLER(OnMatch3);
}

void NEraseEnterButton::OnMatch3() { Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel())); }
