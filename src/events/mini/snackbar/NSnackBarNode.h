#pragma once

#include "core/bus/NComponentBase.h"
#include "events/mini/snackbar/NSnackBarHelper.h"

class Image;
class Text;

// The material that a level brings for the snack bar.
class NSnackBarNode : public NComponentBase {
    DESCRIBED(NSnackBarNode, NComponentBase)

public:
    void Init(const NSnackBarHelper::RandomResult& randomResult);

private:
    Ref<Image> ImgIcon;
    Ref<Text> TxtNum;

    void OnClick();
};
