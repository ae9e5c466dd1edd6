#pragma once

#include "runtime/VersionUpdate.h"
#include "ui/dialogs/NGameDialogBase.h"

class NSimpleRewardItem;
class ScrollView;
class Text;

// The servers' notice that there is a newer version, recommended or compulsory. It lies above the stack of dialogs.
class NMainVersionUpdateDialog : public NGameDialogBase {
    DESCRIBED(NMainVersionUpdateDialog, NGameDialogBase)

public:
    void SetShowInfo(const VersionUpdateContent& content);  // only its first reward is shown; the notice grants none

private:
    static constexpr float withRewardMaskH = 200, withOutRewardMaskH = 300;  // longer texts can be moved

    Ref<Text> title, infoShowText;
    Ref<ScrollView> rm;
    Ref<NSimpleRewardItem> rewardItem;

    void OnStart() override;
    void ClickUpdate();
    void OnClose() override;
};

// The player's save comes from a newer version, which this one must not touch: there is no way on but an update.
class NMainEditionErrorDialog : public NGameDialogBase {
    DESCRIBED(NMainEditionErrorDialog, NGameDialogBase)

public:
    static constexpr const char* TemplateName = "Main_Edition_Error_Dialog";
    static void Open();  // once

private:
    void OnBackKey() override {}
    void ClickUpdate();
};
