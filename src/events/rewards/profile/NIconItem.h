#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class Text;

// Shows the player to himself: the picture that he has chosen, and his name.
class NIconItem : public NComponentBase {
    DESCRIBED(NIconItem, NComponentBase)

private:
    Ref<Image> icon;
    Ref<Text> nameLabel;  // if it is to be shown

    void OnStart() override;
    void Show();
};
