#pragma once

// Where contents come from that are newer than the game.
struct NOTAConfig {
    static inline int CurrentOTAVersion = 606;  // of the contents in use
};
