#pragma once

#include <memory>

class Bundle;

// Bundles that come and go while the game runs, and the memory that loaded files take.
class Content {
public:
    // Its files are found by their paths like all others, and hide what stood there before.
    static void Open(std::shared_ptr<const Bundle> bundle);
    // `withLoaded`: its pictures and sounds go too, and whoever still shows one shows nothing. Else they stay, while
    // their paths lead to what the bundle had hidden.
    static void Close(const std::shared_ptr<const Bundle>& bundle, bool withLoaded);

    // Frees pixels that nobody saw for so long, and sounds that nobody plays, when files have them. They come back when
    // they are needed.
    static void FreeUnused(unsigned seconds = 1);
};
