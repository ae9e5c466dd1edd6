/*
 * Keeps one record for the process, made at the first call that finds a save and dropped when the
 * process state is reset. A new run starts it again with no cups.
 */
#include "events/example/NLemonadeData.h"

#include "engine/base/ProcessState.h"
#include "runtime/NGameRuntime.h"

DESCRIBE(NLemonadeData) {
    SAVED(_cups);
    SAVED(_seenCups);
}

Found<NLemonadeData> NLemonadeData::InSave() {
    static std::unique_ptr<NLemonadeData> record;
    const auto save = NGameRuntime::UserData();
    if (!save) return {};
    if (!record) {
        record = std::make_unique<NLemonadeData>(*save);
        ProcessState::OnReset([] { record.reset(); });
    }
    return record.get();
}

void NLemonadeData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    _cups = _seenCups = 0;
}
