/*
 * Declares the seven-day dialog and its tiles, each of which draws one table row and can later be
 * switched to its taken state.
 */
#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NSimpleRewardItem;
class Text;

class NSevenDaysItem : public NComponentBase {
    DESCRIBED(NSevenDaysItem, NComponentBase)

public:
    void Init(TableRow<NTable7daysLogin> row);
    void SetForGotState();

private:
    Ref<SceneObject> specialObj, gotObj;
    Ref<Text> titleLabel;
    Ref<NSimpleRewardItem> reward;
    Ref<Image> iconImg;
};

// The presents of the first seven days. All that wait are taken at once.
class NSevenDaysRewardDialog : public NGameDialogBase {
    DESCRIBED(NSevenDaysRewardDialog, NGameDialogBase)

private:
    // In the order of the table rows; a claim finds its tiles by this index.
    std::vector<Ref<NSevenDaysItem>> items;
    Ref<Text> buttonText;
    // Stays set once a claim has begun, as the dialog closes afterwards.
    bool isAnimating = false;

    void OnStart() override;
    void OnComfirm();
    void Claim();
};
