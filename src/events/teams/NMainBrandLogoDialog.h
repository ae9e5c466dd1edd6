/*
 * Offers the emblems of the table and reports the confirmed one by its id. An item knows its own
 * row and passes a tap on through a callback, while the dialog keeps track of which one is
 * selected.
 */
#pragma once

#include <functional>

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NMainBrandLogoDialog;
class ScrollView;

// An emblem to choose.
class NBrandLogoItem : public NComponentBase {
    DESCRIBED(NBrandLogoItem, NComponentBase)

public:
    void Init(TableRow<NTableBrandLogoAvatar> row, bool isUsed, std::function<void()> onClicked);
    int IconId() const;
    void SetSelected(bool selected);

private:
    Ref<Image> Icon;
    Ref<SceneObject> Selector, UseMark;
    TableRow<NTableBrandLogoAvatar> _entry;
    // Init has to set it before a tap can come, since OnClick calls it without a check.
    std::function<void()> OnClicked;
    void OnClick() { OnClicked(); }
};

// All emblems that a team can have.
class NMainBrandLogoDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandLogoDialog, NGameDialogBase)

public:
    static void Show(int selectedId, std::function<void(int logoId)> onSelected);

private:
    Ref<NBrandLogoItem> LogoTemplate;
    Ref<ScrollView> ScrollRect;
    Ref<NBrandLogoItem> _currentItem;
    // May be empty; confirming then only closes the dialog.
    std::function<void(int)> _onSelected;

    void Init(int selectedId);
    void SnapTo(const NBrandLogoItem& item, float seconds);
    void OnItemClick(NBrandLogoItem& item);
    void OnCofirm();
};
