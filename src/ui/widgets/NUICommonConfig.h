/*
 * Holds the shared club pictures: backgrounds in plain lists, shadows in a list with names.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Singleton.h"

class Sprite;

// The pictures that all dialogs of the teams share.
class NUICommonConfig : public Singleton<NUICommonConfig> {
    DESCRIBED(NUICommonConfig, Singleton<NUICommonConfig>)

public:
    struct KeySprite {
        RECORD(KeySprite)
        std::string name;
        Ref<Sprite> image;
    };
    // The name must match exactly, upper and lower case included, or the result is an empty
    // reference.
    Ref<Sprite> GetClubShadow(std::string_view type) const;

private:
    std::vector<Ref<Sprite>> _clubColorBgs, _clubColorIconBgs;
    std::vector<KeySprite> _clubShadows;
};
