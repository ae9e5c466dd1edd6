#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// A feature has opened. The player can't miss it: it closes only when it has fully come in.
class NMainNewFeatureDialog : public NGameDialogBase {
    DESCRIBED(NMainNewFeatureDialog, NGameDialogBase)

public:
    static Ref<NMainNewFeatureDialog> Show(const TableRow<NTableNewFeature>& entry);  // none: one is open already
    void Init(const TableRow<NTableNewFeature>& entry);
    void OnClose() override;

private:
    Ref<Image> iconImage;
    Ref<Text> titleLabel, descLabel;
    TableRow<NTableNewFeature> _entry;
    bool _appearFinished = false;

    void OnAppearFinished() override;
};
