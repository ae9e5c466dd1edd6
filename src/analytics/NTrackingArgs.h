#pragma once

#include <string>
#include <string_view>

#include "core/records/OrderedMap.h"
#include "core/time/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"

ENUM(NTrackingArgTypes, Basic, Simple, Empty)

// A record of analytics while it is written. It begins with what is known of the player, the device and the game: all
// of it, the part that needs no save, or nothing.
class NTrackingArgs {
public:
    explicit NTrackingArgs(std::string name, NTrackingArgTypes type = NTrackingArgTypes::Basic);

    // Of two values for one key the first one stays.
    NTrackingArgs& Add(std::string_view key, JsonNode value);
    NTrackingArgs& Add(std::string_view key, const DateTime& day);
    NTrackingArgs& Add(std::string_view key, const OrderedMap<int, int>& items);  // {"3":"10"}, and nothing for none
    NTrackingArgs& AddCustom(std::string_view key, const std::string& text);      // beside the device's memory
    void Log() const;

    static JsonNode GetBasicAdBiInfo();  // what a basic record begins with, all of it as texts

private:
    const std::string Name;
    JsonNode fields;
};
