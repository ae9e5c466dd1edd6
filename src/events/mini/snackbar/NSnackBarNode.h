#pragma once

#include "core/bus/NComponentBase.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "match3/levels/NEraseStepHelper.h"

class Image;
class Text;

// The material that a level brings for the snack bar: before it a card, which is also the way there, and a figure once
// it is won.
class NSnackBarNode : public NComponentBase, public IEraseStepComponent {
    DESCRIBED(NSnackBarNode, NComponentBase)

public:
    void Init(const NSnackBarHelper::RandomResult& randomResult, bool isWon);
    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;
    void PlayAppearAnimation() override { PlayAnimation("Beat_juice_node_appear"); }
    void PlayDisappearAnimation() override { PlayAnimation("Beat_juice_node_disappear"); }

private:
    Ref<Image> ImgIcon;
    Ref<Text> TxtNum;

    void OnClick() override;
};
