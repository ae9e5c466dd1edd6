#pragma once

#include <iterator>
#include <memory>
#include <vector>

// One visible reaction of the board. The rules make none: they get it from the animation catalogue and hand it on.
class IEraseAnim {
public:
    virtual ~IEraseAnim() = default;
    virtual float delayTime() const = 0;  // seconds from the moment it is queued until it is played
    virtual float animTime() const = 0;   // seconds that it lasts once played
    virtual void Play() = 0;
};
using Anims = std::vector<std::unique_ptr<IEraseAnim>>;

inline void Append(Anims& anims, Anims more) { std::move(more.begin(), more.end(), std::back_inserter(anims)); }

class IAnimationPlayer {
public:
    virtual ~IAnimationPlayer() = default;
    virtual void AddAnim(Anims anims) = 0;
};
