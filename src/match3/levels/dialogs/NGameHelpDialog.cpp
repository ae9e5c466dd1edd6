/*
 * Collects the help cards that fit a board and shows them in a scrolling list. CardsOf goes
 * through the map, the goals and the element groups in a fixed order and looks up a table row for
 * each. Init takes such a list, from there or put together by hand, and fills a card whenever the
 * list asks for a row. Closing the help also closes the settings dialog it was given.
 */
#include "match3/levels/dialogs/NGameHelpDialog.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/M3Tables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NGameHelpItem) {
    FIELD(icon);
    FIELD(picture);
    FIELD(example);
    FIELD(desc);
}

DESCRIBE(NGameHelpDialog) { FIELD(listView); }

SAMPLE(Game_Help_Dialog) {
    std::vector<TableRow<NTableM3Help>> cards;
    for (const char* group : {"COLLECTION", "WOOD", "JAM", "RULER", "COMBINE"})
        cards.push_back(NGameTableTools::GetHelpEntry(group));
    NUIManager::Instance()->PushDialog<NGameHelpDialog>(name)->Init(cards, {});
}

void NGameHelpItem::Init(TableRow<NTableM3Help> entry) {
    icon->SetSprite("Icon/help/" + entry->Icon);
    picture->SetSprite("Icon/help/" + entry->Picture);
    // Uses the sprite of the icon, not of the picture; the next line shows it just for the picture
    // "how_beside".
    example->SetSprite("Icon/help/" + entry->Icon);
    example->sceneObject().SetActive(entry->Picture == "how_beside");
    NLocalizeLabel::SetText(desc, entry->Desc);
}

// First what is special about the board, then its goals and what lies on it.
std::vector<TableRow<NTableM3Help>> NGameHelpDialog::CardsOf(const NEraseMapController& level) {
    constexpr int ownDirections = 36, decorationAreas = 38;
    std::vector<TableRow<NTableM3Help>> cards;
    const auto add = [&](TableRow<NTableM3Help> card) {
        // Cards count as equal when their text is, even if they come from different rows. The
        // first one stays, so the order of the calls below decides which picture is shown. A
        // lookup without a row adds nothing.
        if (card && std::ranges::none_of(cards, [&](const auto& other) { return other->Desc == card->Desc; }))
            cards.push_back(card);
    };
    const auto& map = level.eraseMap();
    if (map.haveQiLang()) add(NTableManager::GetM3HelpByID(ownDirections));
    if (map.HasElementGroupByInit(NElementGroup::BAMBOO)) add(NGameTableTools::GetHelpEntry("BAMBOO"));
    if (map.hasDecorationArea()) add(NTableManager::GetM3HelpByID(decorationAreas));
    // Goals up to NORMAL_F in the enum get no card, so this relies on the order of NLvTarget.
    for (const auto& goal : level.eraseRuntime()->goal.targets())
        if (goal.target > NLvTarget::NORMAL_F) add(NGameTableTools::GetHelpEntry(ToText(goal.target)));
    for (const auto& group : level.GetMapAllGroup())
        if (group != ToText(NElementGroup::NORMAL)) add(NGameTableTools::GetHelpEntry(group));
    // Comes last, so that the cards about this board stand before the general one.
    add(NGameTableTools::GetHelpEntry("COMBINE"));
    return cards;
}

void NGameHelpDialog::Init(std::vector<TableRow<NTableM3Help>> cards, Ref<NGameDialogBase> settings) {
    helps = std::move(cards);
    settingDialog = settings;
    // The rows read from helps by index, so it has to be filled before the list starts and keep
    // its size afterwards.
    listView->Start(static_cast<int>(helps.size()), [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("card");
        row->GetComponent<NGameHelpItem>()->Init(helps.at(static_cast<size_t>(index)));
        return row;
    });
}

void NGameHelpDialog::OnClose() {
    NGameDialogBase::OnClose();
    // It is empty when the help was opened without settings, as in the sample.
    if (settingDialog) settingDialog->OnClose();
}
