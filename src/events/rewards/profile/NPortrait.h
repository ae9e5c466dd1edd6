#pragma once

#include <string>

#include "core/bus/NComponentBase.h"

class Image;

// A player's picture in his frame, wherever players meet: the piece Portrait.
class NPortrait : public NComponentBase {
    DESCRIBED(NPortrait, NComponentBase)

public:
    void Show(int avatarId, int frameId, const std::string& url);  // `url`: of his picture in a social network
    void ShowOwn();

private:
    Ref<Image> avatar, frame;
};
