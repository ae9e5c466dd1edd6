/*
 * Fills the streak dialogs, one for each way of showing what the streak brings. Each InitBoosters
 * matches pictures to the cells in _replaceDic and registers them with AddBoosterTransform, so
 * that a cell's booster can be found later. Two of the dialogs also bring their boosters out in
 * ShowBoosters, which the base calls when the clip says so, and return how long the cells must
 * wait. The samples open each dialog with a made-up streak and made-up cells.
 */
#include "match3/levels/streak/StreakDialogs.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"

using Cells = NGameConstantWinBaseDialog::Cells;

static void OpenSample(WinType type, int wins, const Cells& cells) {
    // Comes before Show, which picks the dialog by the streak's kind.
    NConstantWinLogic::BeginSample(type, wins);
    const auto land = [count = cells.size()] {
        // Stands in for the board: reports one landing for each cell, which lets a dialog that
        // counts them close.
        for (size_t i = 0; i < count; ++i) NGameConstantWinBaseDialog::Instance->CloseConstantWinDialog();
    };
    NGameConstantWinBaseDialog::Show(cells, land, [] {});
}

static Cells SampleCells(std::initializer_list<NElementName> names) {
    Cells cells;
    // The size before adding is the column, so three names get the cells (0,0), (1,0) and (2,0),
    // and no cell comes twice.
    for (const auto name : names) cells.emplace_back(NCoordinate{static_cast<int>(cells.size()), 0}, name);
    return cells;
}

// The usual one -------------------------------------------------------------------------------------------------------

DESCRIBE(NGameConstantWinDialog) {
    FIELD(boosters);
    FIELD(balls);
}

SAMPLE(Game_Constant_Win_Dialog) {
    OpenSample(WinType::COMMON, 3, SampleCells({NElementName::LINE_H, NElementName::BOMB, NElementName::COLOR_ERASE}));
}
SAMPLE(Game_Constant_Win_Reskin_Dialog) {
    OpenSample(WinType::COMMONRESKIN, 2, SampleCells({NElementName::LINE_H, NElementName::BOMB}));
}

void NGameConstantWinDialog::InitBoosters() {
    // They stay hidden until ShowBoosters, but are registered with their cells already.
    for (const auto& booster : boosters) booster->sceneObject().SetActive(false);
    for (size_t i = 0; i < std::min(boosters.size(), _replaceDic.size()); ++i) {
        boosters[i]->SetSprite("Icon/M3/" + ElementToBoosterName(_replaceDic[i].second));
        AddBoosterTransform(_replaceDic[i].first, &boosters[i]->sceneObject());
    }
    const int wins = NConstantWinHelper::GetConstantWinCount(), last = static_cast<int>(balls.size());
    // One ball at most is lit, and wins beyond the last ball keep that one: with three balls, 2
    // wins light the second and 5 wins the third. With 0 wins none is lit.
    for (int i = 0; i < last; ++i) balls[static_cast<size_t>(i)]->SetActive(std::min(wins, last) == i + 1);
    PlaySound("m_balloon_start");
}

// Spreads the boosters by their number: one goes down, two go left and right, three go down, right
// and left. The longest table has three ways, so the dialog must not have more than three
// pictures.
float NGameConstantWinDialog::ShowBoosters() {
    constexpr float offset = 100;
    static constexpr Vector3 alone[]{{0, -offset, 0}}, pair[]{{-offset, 0, 0}, {offset, 0, 0}},
        three[]{{0, -offset, 0}, {offset, 0, 0}, {-offset, 0, 0}};
    const size_t count = std::min(boosters.size(), _replaceDic.size());
    const Vector3* ways = count == 1 ? alone : count == 2 ? pair : three;
    for (size_t i = 0; i < count; ++i)
        BehaviourExt::Delay(*this, static_cast<float>(i) * boosterInterval, [this, i, way = ways[i]] {
            auto& place = boosters[i]->transform();
            boosters[i]->sceneObject().SetActive(true);
            place.SetLocalScale(0);
            Tween(place)
                .MoveTo(place.LocalPosition() + way, boosterDuration)
                .Ease(Easing::OutBack)
                .With(Tween(place).ScaleTo(1, boosterDuration * 0.6f).Ease(Easing::OutBack));
        });
    return boosterDuration + boosterWait;
}

// The one that falls back ---------------------------------------------------------------------------------------------

DESCRIBE(NGameReduceConstantDialog) {
    FIELD(boosterFakeSprites);
    FIELD(boosterSprites);
    FIELD(goLocks);
}

SAMPLE(Game_Reduce_Constant_Dialog) {
    OpenSample(WinType::REDUCE, 2, SampleCells({NElementName::LINE_V, NElementName::BOMB}));
}

// How the boosters begin that become it: rockets of either direction are "line_r".
static std::string_view KindOf(NElementName element) {
    switch (element) {
        case NElementName::BOMB:
            return "bomb";
        case NElementName::COLOR_ERASE:
            return "color_erase";
        case NElementName::SQUARE_ERASE:
            return "square_erase";
        default:
            return "line";
    }
}

// Shows the whole row of the last step and locks the slots above the level reached. At level 1,
// slots 0 and 1 are open, while slot 2 shows its lock over the faint picture. The faint pictures
// and the locks are indexed along with boosterSprites, so neither list may be shorter.
void NGameReduceConstantDialog::InitBoosters() {
    const auto steps = NConstantWinHelper::GetConstantWinEntries();
    const int reached = NConstantWinHelper::GetConstantWinLevel(NConstantWinHelper::GetConstantWinCount());
    // A copy from which each cell is struck once taken, so two slots of the same kind do not claim
    // the same one.
    auto left = _replaceDic;
    for (size_t i = 0; i < boosterSprites.size(); ++i) {
        const int slot = static_cast<int>(i);
        const std::string name(steps.empty() ? "" : steps.back()->GetExtraBoosterByIndex(slot));
        const bool isLocked = slot > reached;
        for (const auto& picture : {boosterFakeSprites[i], boosterSprites[i]})
            if (!name.empty()) picture->SetSprite("Icon/M3/icon_m3_" + name);
        boosterFakeSprites[i]->color.a = 0.4f;
        boosterSprites[i]->sceneObject().SetActive(!isLocked);
        goLocks[i]->SetActive(isLocked);
        // A locked slot makes no sound and takes no cell.
        if (isLocked) continue;
        // One sound for each open slot, at 0.65, 0.77, 0.89 seconds and so on.
        BehaviourExt::Delay(*this, 0.65f + 0.12f * static_cast<float>(i), [this] { PlaySound("ui_reduce_push_bomb"); });
        // Cells are matched by kind and not by position: "line_r" takes the first rocket left,
        // whichever way it points. An empty name begins with no kind and so finds nothing.
        const auto cell =
            std::ranges::find_if(left, [&](const auto& entry) { return name.starts_with(KindOf(entry.second)); });
        if (cell == left.end()) {  // this board has no place for it
            // With no cell to fly to, the picture stays for two seconds and then shrinks away.
            BehaviourExt::Delay(*this, 2,
                                [picture = boosterSprites[i]] { Tween(picture->transform()).ScaleTo(0, 0.2f); });
            continue;
        }
        AddBoosterTransform(cell->first, &boosterSprites[i]->sceneObject());
        left.erase(cell);
    }
}

// The one with a number of boosters -----------------------------------------------------------------------------------

DESCRIBE(NGameReduceSpecialConstantDialog) { FIELD(goItems); }

SAMPLE(Game_Reduce_Special_Constant_Dialog) {
    OpenSample(
        WinType::REDUCESPECIAL, 4,
        SampleCells({NElementName::COLOR_ERASE, NElementName::BOMB, NElementName::LINE_H, NElementName::LINE_V}));
}

void NGameReduceSpecialConstantDialog::InitBoosters() {
    const size_t count = std::min(goItems.size(), _replaceDic.size());
    // Cells beyond the items get no picture and no transform; the rest go on as usual.
    if (_replaceDic.size() > count) LogError("NGameReduceSpecialConstantDialog item count error");
    for (size_t i = 0; i < goItems.size(); ++i) {
        goItems[i]->sceneObject().Parent()->SetActive(i < count);  // the others keep their places when one has left
        if (i >= count) continue;
        goItems[i]->SetSprite("Icon/M3/" + ElementToBoosterName(_replaceDic[i].second));
        AddBoosterTransform(_replaceDic[i].first, &goItems[i]->sceneObject());
        BehaviourExt::Delay(*this, 0.65f + 0.12f * static_cast<float>(i), [this] { PlaySound("ui_reduce_push_bomb"); });
    }
}

// The one that clears cells -------------------------------------------------------------------------------------------

DESCRIBE(NGameConstantWinPreClearDialog) { FIELD(Boosters); }

SAMPLE(Game_Clear_Constant_Win_Dialog) {
    OpenSample(WinType::PRECLEAR, 3, SampleCells({NElementName::NULL_, NElementName::NULL_, NElementName::NULL_}));
}

// One picture stands for the whole step, and each cell to be cleared is registered with that same
// object.
void NGameConstantWinPreClearDialog::InitBoosters() {
    const auto step = NConstantWinHelper::GetConstantWinEntry();
    // The table counts levels from 1 and the list from 0. With three pictures, level 2 gives index
    // 1, level 5 is held at index 2, and no step at all gives index 0. The list needs at least one
    // picture, since clamp must not get an upper bound below 1.
    const size_t level = static_cast<size_t>(
        std::clamp<int>(step ? step->ConstantWinLevel : 1, 1, static_cast<int>(Boosters.size())) - 1);
    for (size_t i = 0; i < Boosters.size(); ++i) Boosters[i]->SetActive(i == level);
    for (const auto& [cell, element] : _replaceDic) AddBoosterTransform(cell, Boosters[level]);
    PlaySound("pre_clear_cast");
}

// The one of six steps ------------------------------------------------------------------------------------------------

DESCRIBE(NGameCommon6ConstantDialog) {
    FIELD(jar);
    FIELD(jarPicture);
    FIELD(goItems);
}

SAMPLE(Game_Common_6_Constant_Win_Dialog) {
    OpenSample(
        WinType::COMMON6, 4,
        SampleCells({NElementName::LINE_H, NElementName::BOMB, NElementName::SQUARE_ERASE, NElementName::COLOR_ERASE}));
}

void NGameCommon6ConstantDialog::InitBoosters() {
    const size_t count = std::min(goItems.size(), _replaceDic.size());
    // The jar's picture goes by the number of boosters, and an empty list uses the picture for
    // one.
    jar->SetSprite(Format(jarPicture, std::max<size_t>(count, 1)));
    // Set here because ShowBoosters spreads by it and CloseConstantWinDialog counts it down.
    _boosterReplaceCount = static_cast<int>(count);
    for (size_t i = 0; i < goItems.size(); ++i) {
        goItems[i]->sceneObject().SetActive(false);
        if (i >= count) continue;
        goItems[i]->SetSprite("Icon/M3/" + ElementToBoosterName(_replaceDic[i].second));
        AddBoosterTransform(_replaceDic[i].first, &goItems[i]->sceneObject());
    }
    BehaviourExt::Delay(*this, 0.4f, [this] { PlaySound("ui_constant_win_6_element"); });
}

// Out of the jar, and side by side above it.
float NGameCommon6ConstantDialog::ShowBoosters() {
    constexpr float distance = 98, height = 166;
    // Copied for the delayed calls, since the member goes down as boosters land and the row would
    // shift.
    const int count = _boosterReplaceCount;
    for (int i = 0; i < count; ++i)
        BehaviourExt::Delay(*this, static_cast<float>(i) * boosterInterval, [this, i, count] {
            auto& place = goItems[static_cast<size_t>(i)]->transform();
            place.sceneObject().SetActive(true);
            place.SetLocalScale(0);
            // Centres the row on the jar: four boosters stand at -147, -49, 49 and 147.
            const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * distance;
            Tween(place)
                .MoveTo(place.LocalPosition() + Vector3{x, height, 0}, boosterDuration)
                .Ease(Easing::OutBack)
                .With(Tween(place).ScaleTo(1, boosterDuration * 0.6f));
        });
    // The base adds an interval for each further cell, which covers the staggered starts above.
    return NGameConstantWinBaseDialog::ShowBoosters();
}

void NGameCommon6ConstantDialog::CloseConstantWinDialog() {
    // The last landing closes the dialog ahead of its timer. If there were no boosters, the count
    // goes from 0 to -1 and the timer closes it instead.
    if (--_boosterReplaceCount == 0) OnClose();
}
