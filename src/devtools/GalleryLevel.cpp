/*
 * Plays whatever the text field names on a BoardPlay and stands in for the level's screen. Play
 * picks the page, preloads its elements and only then creates the board, which gets this dialog as
 * its IEraseGameUI. The board's animations ask it where goals lie and report collected ones
 * through events, which change the counts shown. These counts are kept apart from those of the
 * runtime, since they follow the animations. Each new play first destroys the board before it.
 */
#include "devtools/GalleryLevel.h"

#include <cmath>

#include "devtools/KindPage.h"
#include "devtools/PlaneInfo.h"
#include "engine/assets/Assets.h"
#include "engine/base/CountingOrder.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "match3/view/board/ElementArt.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/recipes/BoardAnims.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(GalleryLevel) {
    FIELD(boardRect);
    FIELD(goalRow);
    FIELD(moves);
    FIELD(result);
    FIELD(level);
    FIELD(plates);
    HANDLER(OnPlay);
    HANDLER(OnNext);
    HANDLER(OnPrevious);
    HANDLER(OnHammer);
    HANDLER(OnCross);
    HANDLER(OnBomb);
    HANDLER(OnShuffle);
    HANDLER(OnAuto);
}

SAMPLE(Gallery_Level) { NUIManager::Instance()->PushDialog(name); }

void GalleryLevel::OnStart() {
    // One piece has arrived at its goal, so the number shown falls by one, say from 5 to 4.
    Listen<EraseIncreaseTargetDisplay>([this](const EraseIncreaseTargetDisplay& event) {
        if (const auto* goal = Find(event.target)) ShowGoal(event.target, goal->shown - 1);
    });
    // Here the number shown is replaced by what the runtime says is left.
    Listen<EraseSyncTargetNeedDisplay>([this](const EraseSyncTargetNeedDisplay& event) {
        if (play) ShowGoal(event.target, play->runtime().goal.GetTargetRemainCount(event.target));
    });
    Play("level_1");
}

void GalleryLevel::Play(const std::string& levelFile) {
    Stop();
    level->SetText(levelFile);
    NElementName kind;
    // "all" comes first, then the exact name of a kind such as "STONE_L2"; everything else is
    // taken for a level file.
    const std::shared_ptr<const NEraseMapData> page = levelFile == "all"            ? PageOfAllKinds()
                                                      : ParseExact(levelFile, kind) ? PageOf(kind)
                                                                                    : NEraseMapData::Load(levelFile);
    result->SetText(page ? "" : "There is no such level");
    if (!page) return;
    // The board is made in the callback, so its elements are loaded by then. The lambda holds the
    // page until that time.
    NEraseElementPool::Instance()->Preload(*page, Bind(this, [this, page] {
        Stop();  // of two in quick succession
        play = &SceneObject::Create("play").AddComponent<BoardPlay>();
        play->Start(page, static_cast<RectTransform&>(boardRect->transform()), *this);
        play->sceneObject().AddComponent<PlaneInfo>().Init(play->flow(), play->board().currentMapGrid().groundView());
        play->Ended.Add(Bind(this, [this](bool isWon) { result->SetText(isWon ? "Won" : "Out of moves"); }));
        // Needs the runtime that Start has just created.
        ShowGoals();
    }));
}

void GalleryLevel::Stop() {
    if (play) play->sceneObject().DestroyNow();
}

void GalleryLevel::OnClose() {
    // The board goes before the pool that was filled for it is cleared.
    Stop();
    NEraseElementPool::Instance()->Clear();
    CloseDialog();
}

void GalleryLevel::OnUpdate() {
    if (!play) return;
    const auto& runtime = play->runtime();
    // Rounded up, so 0.2 seconds left still read 1, and 0 appears only when the time is up.
    moves->SetText(std::to_string(runtime.mode() == NMapMode::TIME ? static_cast<int>(std::ceil(runtime.timeLeft()))
                                                                   : runtime.moveLeft()));
    // In the order of the plates: hammer, cross, bomb. There must be no more plates than entries
    // here.
    constexpr BoardPlay::Booster boosters[]{&NEraseFlow::Spade, &NEraseFlow::CrossErase, &NEraseFlow::BoomSet};
    for (size_t i = 0; i < plates.size(); ++i)
        plates[i]->SetSprite(play->booster == boosters[i] ? "Interface/round_chosen" : "Interface/round");
}

// The player ------------------------------------------------------------------------------------------------------

void GalleryLevel::Choose(BoardPlay::Booster booster) {
    // Choosing the same booster again puts it away.
    if (play) play->booster = play->booster == booster ? nullptr : booster;
}

void GalleryLevel::OnShuffle() {
    if (play && play->IsPlaying()) play->flow().Shuffle({});
}

void GalleryLevel::OnAuto() {
    if (play) play->SetAuto(!play->IsAuto());
}

void GalleryLevel::OnPlay() {
    const std::string& name = level->GetText();
    // A single digit from 0 to 4 is no level: it only sets what is written on the cells, and the
    // board plays on.
    if (name.size() == 1 && name[0] >= '0' && name[0] <= '4') {
        NEraseManager::Instance().showCellInfo = name[0] - '0';
        return;
    }
    // An effect needs a board to play on; without one, its name is tried as a level.
    if (!play || !Template::Exists("Match3/Effects/FX/" + name)) return Play(name);
    const auto& area = play->map().currentSubArea();
    play->board().prefinedAnim().FxWithDuration(name, {area.width() / 2, area.height() / 2}, 3);
}

void GalleryLevel::Step(int by) {
    std::vector<std::string> levels = Assets::List("Levels", ".json");
    std::ranges::sort(levels, ComesBefore);
    // The listed paths carry the folder but not the extension, so the field's text needs the
    // prefix to be found.
    const auto at = std::ranges::find(levels, "Levels/" + level->GetText()) - levels.begin() + by;
    const auto count = static_cast<ptrdiff_t>(levels.size());
    // Adding the count wraps both ways, since % of a negative number stays negative. With 3
    // levels, one back from the first gives (-1 + 3) % 3 = 2, the last; one on from the last gives
    // (3 + 3) % 3 = 0.
    Play(levels[static_cast<size_t>((at + count) % count)].substr(std::string_view("Levels/").size()));
}

// The panel -------------------------------------------------------------------------------------------------------

void GalleryLevel::ShowGoals() {
    for (const auto& goal : goals) goal.row->Destroy();
    goals.clear();
    for (const auto& record : play->runtime().goal.targets()) {
        // goalRow is only the pattern; each target gets a copy beside it, which is switched on
        // below.
        auto& row = Template::Copy(*goalRow, goalRow->Parent().Get());
        auto& icon = *row.GetComponentInChildren<Image>(true);
        icon.SetSprite(ElementArt::GetTargetResource(record.target));
        icon.SetEnabled(static_cast<bool>(icon.GetSprite()));
        // The picture for this target depends on which special swap the level asks for.
        if (record.target == NLvTarget::SPECIAL_SWAP)
            ElementArt::SetTargetResource(play->runtime().goal.swapSepcialTarget(), icon.sceneObject());
        row.SetActive(true);
        // Must be in the list before ShowGoal, which looks the row up by its target. The 0 is
        // replaced at once.
        goals.push_back({record.target, 0, &row});
        ShowGoal(record.target, record.totalLeft());
    }
}

void GalleryLevel::ShowGoal(NLvTarget target, int count) {
    auto* goal = Find(target);
    if (!goal) return;
    // More pieces may arrive than were needed; the number stays at 0 then.
    goal->shown = std::max(count, 0);
    goal->row->GetComponentInChildren<Text>(true)->SetText(std::to_string(goal->shown));
}

// The pointer holds only until goals changes; null means the level has no such target.
GalleryLevel::Goal* GalleryLevel::Find(NLvTarget target) {
    const auto at = std::ranges::find(goals, target, &Goal::target);
    return at == goals.end() ? nullptr : &*at;
}

Vector3 GalleryLevel::GetTargetPosition(NLvTarget target) {
    const auto* goal = Find(target);
    return goal ? goal->row->GetComponentInChildren<Image>()->transform().Position() : Vector3();
}

bool GalleryLevel::IsTargetDisplayFinished(NLvTarget target) {
    const auto* goal = Find(target);
    // Coins and gems are never finished, so they go on being collected. Any other target is
    // finished when it has no row or its shown number has reached 0.
    return target != NLvTarget::COIN && target != NLvTarget::GEM && (!goal || goal->shown < 1);
}

void GalleryLevel::PlayTargetCollect(NLvTarget target) {
    const auto* goal = Find(target);
    if (!goal) return;
    auto& icon = goal->row->GetComponentInChildren<Image>()->transform();
    Tween(icon).ScaleTo(1.2f, 0.08f).ScaleTo(1, 0.15f);
}

Vector3 GalleryLevel::cacheLabelMovePostion() { return moves->transform().Position(); }
