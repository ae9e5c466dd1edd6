#pragma once

#include <string>

#include "core/bus/NComponentBase.h"

class Image;
struct UIRankItemData;

// A player's picture in his frame, wherever players meet: the piece Portrait.
class NPortrait : public NComponentBase {
    DESCRIBED(NPortrait, NComponentBase)

public:
    void Show(int avatarId, int frameId, const std::string& url);    // `url`: of his picture in a social network
    void Show(const std::string& avatar, const std::string& frame);  // as texts: an id, or where his picture is; an id
    void Show(const UIRankItemData& player);                         // in a rank list; he himself as he is now
    void ShowOwn();

private:
    Ref<Image> avatar, frame;
};
