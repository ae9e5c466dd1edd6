#pragma once

class NUserData;

// Whether the player, who goes on with `game`, misses nothing of what he has done in `other`. What he can spend doesn't
// count, for he may have spent it on what is compared, and neither does what comes to him by itself.
bool HoldsDeedsOf(const NUserData& game, const NUserData& other);
