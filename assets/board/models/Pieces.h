// The six colours as players know them: the piece of each, its lacquer, and a pale one on which the piece shows.
#pragma once

#include "board/models/Forms.h"

namespace toys {

struct Hue {
    const char* name;
    Thing (*piece)();
    Stuff lacquer, pale;
};
const Hue& HueNamed(const std::string& name);  // "red"; throws without such a colour
Thing Rainbow();                               // the special
inline Thing Sign(const Hue& hue, V at, float size) { return Small(hue.piece(), at, size); }

}  // namespace toys
