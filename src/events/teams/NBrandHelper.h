#pragma once

// What everybody may ask about the player's team.
class NBrandHelper {
public:
    static bool IsInBrand();
    static inline int badgeId = -1;  // its logo; -1 until the server has told about the team
};
