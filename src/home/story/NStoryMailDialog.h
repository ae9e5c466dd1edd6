#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/Payout.h"

class Image;
class NSimpleRewardItem;
class Text;

// A letter with a picture and a present, which flies to its counter when the letter is put away.
class NStoryMailDialog : public NGameDialogBase {
    DESCRIBED(NStoryMailDialog, NGameDialogBase)

public:
    void Init(const TableRow<NTableStoryMail>& mail, Payout reward = {});
    void OnClose() override;

private:
    Ref<Image> imgMail;
    Ref<Text> txtTitle, txtTo, txtContent, txtFrom;
    Ref<NSimpleRewardItem> rewardItem;
    Payout _reward;
};
