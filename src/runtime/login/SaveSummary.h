#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class NUserData;
class Text;

// A save in a few words, by which players recognise it.
class SaveSummary : public NComponentBase {
    DESCRIBED(SaveSummary, NComponentBase)

public:
    void Show(const NUserData& data);

private:
    Ref<Text> txtLevel, txtGem, txtCoin, txtHouse, txtRoom;
    Ref<Image> imgHouse;
};
