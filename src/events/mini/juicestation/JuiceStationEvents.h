#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"
#include "match3/model/Vocabulary.h"

// What a won level has brought for the juice station.
struct AddJuiceElement : NGameEventBase<AddJuiceElement> {
    OrderedMap<NElementName, int> NumMap;
    std::string LevelUid;
};

namespace NJuiceStationEvent {
struct CloseJuiceStationDialog : NGameEventBase<CloseJuiceStationDialog> {};  // the stand is gone from the screen
}  // namespace NJuiceStationEvent
