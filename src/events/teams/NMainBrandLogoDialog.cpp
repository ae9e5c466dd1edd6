/*
 * Lets the player pick an emblem from the table and hands its id to the caller. Show stores the
 * callback, and Init makes one item for each row. A tap only moves the selection and scrolls to
 * it; the callback runs on confirming, just before the dialog closes.
 */
#include "events/teams/NMainBrandLogoDialog.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "events/teams/NBrandHelper.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NBrandLogoItem) {
    FIELD(Icon);
    FIELD(Selector);
    FIELD(UseMark);
    HANDLER(OnClick);
}
DESCRIBE(NMainBrandLogoDialog) {
    FIELD(LogoTemplate);
    FIELD(ScrollRect);
    HANDLER(OnCofirm);
}

SAMPLE(Main_Brand_Logo_Dialog) { NMainBrandLogoDialog::Show(20, {}); }

// Gives -1 as long as Init hasn't set a row.
int NBrandLogoItem::IconId() const { return _entry ? _entry->Id : -1; }
void NBrandLogoItem::SetSelected(bool selected) { Selector->SetActive(selected); }

void NBrandLogoItem::Init(TableRow<NTableBrandLogoAvatar> row, bool isUsed, std::function<void()> onClicked) {
    _entry = row;
    OnClicked = std::move(onClicked);
    Icon->SetSprite(NBrandHelper::GetResPath(row->Icon));
    // Both marks start on the emblem in use. Later only the selector moves, so the player still
    // sees which one he had.
    UseMark->SetActive(isUsed);
    SetSelected(isUsed);
}

void NMainBrandLogoDialog::Show(int selectedId, std::function<void(int logoId)> onSelected) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainBrandLogoDialog>("Main_Brand_Logo_Dialog");
    if (!dialog) return;
    dialog->_onSelected = std::move(onSelected);
    dialog->Init(selectedId);
}

void NMainBrandLogoDialog::Init(int selectedId) {
    std::vector<TableRow<NTableBrandLogoAvatar>> logos;
    for (const auto& row : NTableManager::GetBrandLogoAvatar().entries())
        logos.push_back(NTableManager::GetBrandLogoAvatarByID(row.Id));
    // Emblems with the same Order stay as they stand in the table.
    std::ranges::stable_sort(logos, {}, [](const auto& row) { return row->Order; });
    for (const auto& row : logos) {
        auto& made = Template::Copy(LogoTemplate->sceneObject(), &*LogoTemplate->sceneObject().Parent());
        const auto item = made.GetComponent<NBrandLogoItem>();
        made.SetActive(true);
        item->Init(row, row->Id == selectedId, [this, item] { OnItemClick(*item); });
        if (row->Id == selectedId) _currentItem = item;
    }
    // An id that isn't in the table leaves nothing selected, and confirming then just closes the
    // dialog unless an emblem has been tapped.
    if (_currentItem) SnapTo(*_currentItem, 0);
}

// Puts it into the middle of the view, as far as the ends of the list allow.
void NMainBrandLogoDialog::SnapTo(const NBrandLogoItem& item, float seconds) {
    const auto& content = *ScrollRect->content;
    const float height = content.Size().y, view = ScrollRect->viewport->Size().y;
    // If all of it fits there is nothing to scroll, and the division below would be by zero or
    // less.
    if (height <= view) return;
    const float below = content.LocalRect().Top() - content.WorldToLocal(item.transform().Position()).y;
    // The position runs from 1 at the top to 0 at the bottom. With a height of 1000 and a view of
    // 400, an item 500 below the top gives 1 - 300 / 600 = 0.5. One at 100 gives more than 1 and
    // is held at the top.
    ScrollRect->GlideTo({0, std::clamp(1 - (below - view / 2) / (height - view), 0.0f, 1.0f)}, seconds);
}

void NMainBrandLogoDialog::OnItemClick(NBrandLogoItem& item) {
    // The old one is cleared first, so a second tap on the same emblem leaves it selected.
    if (_currentItem) _currentItem->SetSelected(false);
    _currentItem = &item;
    item.SetSelected(true);
    SnapTo(item, 0.2f);
}

void NMainBrandLogoDialog::OnCofirm() {
    if (_onSelected && _currentItem) _onSelected(_currentItem->IconId());
    CloseDialog();
}
