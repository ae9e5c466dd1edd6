#pragma once

#include <functional>
#include <string>

#include "engine/draw/Sprite.h"

// Pictures of stories for those who look at them later, as in the album. The photos among them stay on this device,
// also when what they came with goes.
class NStoryHelper {
public:
    // Each answer is made anew from its file: whoever shows it releases it with NResourceManagerEx::ReleaseTex.
    static Ref<Sprite> LoadStoryImage(const std::string& imgPath);  // none: it isn't kept here
    static void LoadStoryImageAsync(const std::string& imgPath, std::function<void(Ref<Sprite>)> callback);
};
