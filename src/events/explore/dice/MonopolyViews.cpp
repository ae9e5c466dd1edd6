/*
 * Draws the parts of the dice board: cells, the card of a random cell, the chests on the bar of
 * laps, and the board with its plane, pond and die. The views take positions, laps and gem counts
 * from their caller, and look up pictures and groups in the tables through NMonopolyHelper. They
 * pay nothing and keep no score, so the dialog decides when each of them changes. Init puts the
 * whole board at rest, and the other methods then move single parts of it.
 */
#include "events/explore/dice/MonopolyViews.h"

#include "engine/animation/Tween.h"
#include "engine/draw/Material.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/explore/NMonopolyData.h"

DESCRIBE(NMonopolyBoardCell) {
    FIELD(icon);
    FIELD(num);
}
DESCRIBE(NMonopolyCard) {
    FIELD(icon);
    FIELD(label);
    FIELD(num);
}
DESCRIBE(NMonopolyLapChestItem) {
    FIELD(picture);
    HANDLER(OnClick);
}
DESCRIBE(NMonopolyNode) {
    FIELD(cells);
    FIELD(planeRoot);
    FIELD(diceRoot);
    FIELD(randomEventCard);
    FIELD(plane);
    FIELD(die);
    FIELD(gemsInPool);
    FIELD(poolGemLabel);
    FIELD(moveNum);
    FIELD(moveNumRoot);
}

using Board = NMonopolyHelper;

// Of unlimited things the number is a time.
static std::string CountText(TableRow<NTableItem> item, int count) {
    const ItemType type = item->Type;
    const bool isTime = type == ItemType::UNLIMITED_BOOSTER || type == ItemType::UNLIMITED_ENERGY;
    // Whole minutes, rounded down: 1800 becomes "30m" and 90 becomes "1m". Other items show a
    // count, such as "x3".
    return isTime ? NumberText(count / 60) + "m" : "x" + NumberText(count);
}

void NMonopolyBoardCell::Init(int pos) {
    // Positions count from 0, the rows of the table from 1.
    const auto cell = NTableManager::GetMonopolyBoardByID(pos + 1);
    const bool isGroup = cell && Board::CellTypeAt(pos) == Board::CellType::Group;
    const auto group = isGroup ? NTableManager::GetMonopolyGroupByID(cell->GroupId) : nullptr;
    const auto item = group ? NTableManager::GetItemByID(group->ItemId) : nullptr;
    // A group shows its number once, on its lowest cell. A cell without an item, such as one that
    // belongs to no group, hides the number and keeps its own picture.
    num->sceneObject().SetActive(item && Board::IsMinCellInPattern(group->Id, pos));
    if (!item) return;
    num->SetText(CountText(item, group->Num));
    icon->SetOverrideSprite(item->Icon);
    // Only cells of groups with several cells turn grey; one that stands alone keeps its colours
    // from the start.
    SetGrey(Board::IsMultiplyGroupCell(pos) && !Board::Data().IsContainItemCell(pos));
}

void NMonopolyBoardCell::SetGrey(bool isGrey) { icon->material = isGrey ? Material::Shared("grey") : nullptr; }

void NMonopolyCard::Init(const NChestUtils::Rewards& rewards) {
    num->sceneObject().SetActive(!rewards.empty());
    if (rewards.empty()) {
        icon->SetOverrideSprite("Icon/item/dice");
        return (void)NLocalizeLabel::SetText(label, "TID_UI_MONOPOLY_AGAIN");
    }
    const auto& reward = rewards.front();
    icon->SetOverrideSprite(reward.ItemEntry->Icon);
    NLocalizeLabel::SetText(label, reward.ItemEntry->Title);
    num->SetText(CountText(reward.ItemEntry, reward.Count));
}

void NMonopolyCard::Show(bool isShown) { GetComponent<FadingGroup>()->Show(isShown); }

void NMonopolyLapChestItem::Init(int chestIndex, int lap, std::function<void(int)> clicked) {
    const auto rows = Board::LapRewards();
    _cfgId = chestIndex;
    onClick = std::move(clicked);
    // There may be more places than chests. A place without a row hides itself and must not read
    // the rows below.
    sceneObject().SetActive(chestIndex < static_cast<int>(rows.size()));
    if (!sceneObject().IsActiveSelf()) return;
    const int reward = rows[chestIndex]->ActivityNum;
    // Both must have reached the chest: the lap in the data and the lap now shown. So a chest
    // stays closed while the plane is still on its way, even if the data is ahead.
    const bool isOpen = Board::Data().rewardLap() >= reward && lap >= reward;
    const auto chest = NTableManager::GetChestByID(rows[chestIndex]->ChestId);
    if (chest) picture->SetOverrideSprite(isOpen ? chest->IconOpen : chest->IconClose);
}
void NMonopolyLapChestItem::OnClick() {
    if (onClick) onClick(_cfgId);
}

// --- The board ------------------------------------------------------------------------------------------------------

void NMonopolyNode::Init(int pos, int gems) {
    // The index in the list is the position on the board, so the template has to list the cells in
    // the order of flight.
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Init(static_cast<int>(i));
    randomEventCard->Show(false);
    SetPlane(pos);
    ShowPool(gems);
    ShowLeftMove(0);
    ShowDie(0);
}

// Its two pictures fly to the left; mirrored ones go round the other two sides.
void NMonopolyNode::SetPlane(int pos) {
    static constexpr struct {
        const char* picture;
        float mirror;
    } sides[] = {{"plane_2", -1}, {"plane_1", -1}, {"plane_1", 1}, {"plane_2", 1}};
    // Five cells to a side: position 7 gives side 1, which is plane_1 with mirror -1. The clamp
    // keeps higher positions on the last side.
    const int side = std::clamp(pos / 5, 0, 3);
    plane->SetOverrideSprite(std::string("Event/monopoly/UI/") + sides[side].picture);
    plane->transform().SetLocalScale({sides[side].mirror, 1, 1});
    planeRoot->transform().SetPosition(cells.at(pos)->transform().Position());
}

void NMonopolyNode::ShowLeftMove(int steps) {
    moveNumRoot->Show(steps > 0);
    // At 0 the old number is left alone while its group goes away.
    if (steps > 0) moveNum->SetText(NumberText(steps));
}

void NMonopolyNode::ShowPool(int gems) {
    poolGemLabel->SetText(NumberText(gems));
    gemsInPool->GetComponent<FadingGroup>()->Show(gems > 0);
    if (gems < 1) return;
    // The pile grows at 8, 20 and 45 gems: 7 gems show gems_1, 8 show gems_2, and 45 or more show
    // gems_4.
    const int pile = gems < 8 ? 1 : gems < 20 ? 2 : gems < 45 ? 3 : 4;
    gemsInPool->SetOverrideSprite(Format("Event/monopoly/UI/gems_{0}", pile));
}

void NMonopolyNode::ShowDie(int points) {
    diceRoot->Show(points > 0);
    if (points > 0) die->SetOverrideSprite(Format("Event/monopoly/UI/die_{0}", points));
}

// It comes in from the lower left, jumps twice, and lies still.
Routine NMonopolyNode::RollDie(int points) {
    constexpr int pictures = 8;
    diceRoot->Show(true);
    // The place of rest is taken once, before the die moves, and each step is measured from it.
    // Halfway (part 0.5) the die is 130 to the left and about 27 above; at part 1 both offsets are
    // 0, so it ends where it began and the next roll starts from the same place.
    const auto roll = [this, rest = diceRoot->transform().LocalPosition()](float part) {
        const float left = 1 - part;
        const float jump = std::abs(std::sin(part * part * 3 * 3.14159f)) * left * 190;
        diceRoot->transform().SetLocalPosition({rest.x - left * left * 520, rest.y - left * left * 160 + jump, rest.z});
        // Runs through about 20 pictures, quickly at first and then slower, and wraps to 1 to 8:
        // part 0.5 gives 15, hence picture 8.
        const int picture = static_cast<int>(part * (2 - part) * 20) % pictures + 1;
        die->SetOverrideSprite(Format("Event/monopoly/UI/die_roll_{0}", picture));
    };
    co_await Tween().Run(1.4f, Bind(this, roll)).Ease(Easing::Linear).Over();
    // Replaces the last tumbling picture with the face that was rolled.
    ShowDie(points);
}
