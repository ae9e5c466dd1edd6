#include "devtools/GalleryLevel.h"

#include "core/time/BehaviourExt.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/board/ElementArt.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/recipes/BoardAnims.h"
#include "tables/ConfigTables.h"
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

// A play ----------------------------------------------------------------------------------------------------------

static std::shared_ptr<NEraseMapExtraData> Settings() {
    auto settings = std::make_shared<NEraseMapExtraData>();
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*settings);
    return settings;
}

GalleryLevel::Running::Running(std::shared_ptr<const NEraseMapData> page)
    : extraData(Settings()),
      play(extraData.get()),
      map(play, *page, true),
      runtime(0, {page}, {}, extraData),
      board(ElementArt::LoadMapBoard<NEraseMapBoard>()) {
    runtime.LoadPage(0, map);
}

GalleryLevel::Running::~Running() {
    if (board) board->sceneObject().DestroyNow();
}

void GalleryLevel::OnStart() {
    Listen(&GalleryLevel::OnAction);
    Listen<EraseIncreaseTargetDisplay>([this](const EraseIncreaseTargetDisplay& event) {
        if (const auto* goal = Find(event.target)) ShowGoal(event.target, goal->shown - 1);
    });
    Listen<EraseSyncTargetNeedDisplay>([this](const EraseSyncTargetNeedDisplay& event) {
        if (running) ShowGoal(event.target, running->runtime.goal.GetTargetRemainCount(event.target));
    });
    Play("level_1");
}

void GalleryLevel::Play(const std::string& levelFile) {
    Stop();
    level->SetText(levelFile);
    const std::shared_ptr<const NEraseMapData> page = NEraseMapData::Load(levelFile);
    if (!page) return Say("There is no such level");
    Say("");
    NEraseManager::Instance().SetMatchBackground(*page, 1);
    NEraseElementPool::Instance()->Preload(*page, Bind(this, [this, page] {
        running = std::make_unique<Running>(page);
        Start();
    }));
}

void GalleryLevel::Start() {
    auto& [extraData, play, map, runtime, board, flow, isPlaying, hasMoved] = *running;
    NEraseManager::Instance().eraseController = this;
    Time::scale = NEraseManager::Instance().timeScale =
        runtime.mode() == NMapMode::TIME ? 1 : NTableManager::GetGameConfigByID(1)->M3Speed;
    board->InitMap({&map});
    board->FullFillMap();
    board->FixBoardIntoRect(static_cast<RectTransform&>(boardRect->transform()));
    using Gesture = NGestureRecognizer2d::GestureType;
    board->input().RegisterGesture({Gesture::TAP, Gesture::DRAG}, false);
    board->prefinedAnim().Init(*this, runtime);
    board->prefinedAnim().SetCurrentMap(map);
    board->dropDriver().Init(map, *board);
    flow = std::make_unique<NEraseFlow>(runtime, board->prefinedAnim(), &board->animPlayer(), this);
    map.PostInit(runtime.mapData());
    board->PostInit();
    runtime.MoveChangeEvent.Add(Bind(this, [this] { ShowMoves(); }));
    ShowMoves();
    ShowGoals();
    board->DisplayMap(Bind(this, [this] {
        running->flow->Start(running->map, true);
        running->isPlaying = true;
    }));
}

void GalleryLevel::Stop() {
    running.reset();
    NEraseManager::Instance().eraseController = {};
    Time::scale = NEraseManager::Instance().timeScale = 1;
    booster = nullptr;
}

void GalleryLevel::OnFixedUpdate() {
    if (!running || !running->isPlaying) return;
    running->flow->timeline.Tick();
    if (running->runtime.mode() != NMapMode::TIME || !running->hasMoved) return;
    running->flow->DecreaseTime(Time::delta);
    ShowMoves();
}

void GalleryLevel::OnDestroyed() { Stop(); }

void GalleryLevel::OnClose() {
    Stop();
    NEraseElementPool::Instance()->Clear();
    CloseDialog();
}

// The player ------------------------------------------------------------------------------------------------------

void GalleryLevel::OnAction(const EraseAction& action) {
    if (!running || !running->isPlaying) return;
    if (action.eventType == NEraseActionType::DRAG) Drag(action.coordinate, action.direction);
    if (action.eventType == NEraseActionType::TAP) Tap(action.coordinate);
}

void GalleryLevel::Drag(NCoordinate from, NDirection way) {
    auto& [extraData, play, map, runtime, board, flow, isPlaying, hasMoved] = *running;
    if (map.CanSwap(from, from + way)) {
        flow->Swap(from, from + way);
        hasMoved = true;
    } else if (const auto* cell = map.GetCell(from); cell && !cell->IsSwapping) {
        board->animPlayer().AddAnim(board->prefinedAnim().InValidMove(from, way));
    }
}

void GalleryLevel::Tap(NCoordinate co) {
    auto& flow = *running->flow;
    if (const auto chosen = std::exchange(booster, nullptr)) {
        (flow.*chosen)(co);
        Choose(nullptr, 0);
    } else if (!flow.DoubleTap(co)) {
        running->board->prefinedAnim().PlayElementTap(co);
    }
}

void GalleryLevel::Choose(Booster chosen, size_t button) {
    booster = chosen == booster ? nullptr : chosen;
    for (size_t i = 0; i < plates.size(); ++i)
        plates[i]->SetSprite(&Sprite::Load(booster && i == button ? "Interface/round_chosen" : "Interface/round"));
}

void GalleryLevel::OnShuffle() {
    if (running && running->isPlaying) running->flow->Shuffle({});
}

void GalleryLevel::OnAuto() {
    isAuto = !isAuto;
    WaitForInput();
}

void GalleryLevel::WaitForInput() {
    if (!isAuto || !running) return;
    BehaviourExt::SafeDelay(*this, 0.3f, [this] {
        if (!running || !running->isPlaying || !running->flow->isWaitingForInput()) return;
        const HintMove move = running->map.GetHintMove(&running->runtime);
        if (move.cos.size() == 1)
            running->flow->DoubleTap(move.cos[0]);
        else
            running->flow->Swap(move.from, move.to);
    });
}

void GalleryLevel::OnPlay() { Play(level->GetText()); }

void GalleryLevel::Step(int by) {
    std::vector<std::string> levels = Assets::List("Levels", ".json");
    const auto number = [](const std::string& name) {  // level_10 after level_9
        int value = 0;
        const auto digit = name.find_first_of("0123456789");
        if (digit != std::string::npos) value = std::atoi(name.c_str() + digit);
        return std::pair(value, name);
    };
    std::ranges::sort(levels, {}, number);
    const auto at = std::ranges::find(levels, "Levels/" + level->GetText());
    const auto count = static_cast<int>(levels.size());
    const int next = at == levels.end() ? 0 : static_cast<int>(at - levels.begin()) + by;
    Play(levels[static_cast<size_t>((next + count) % count)].substr(std::string_view("Levels/").size()));
}

// The flow --------------------------------------------------------------------------------------------------------

void GalleryLevel::EraseEnd(bool success) {
    running->isPlaying = false;
    Say(success ? "Won" : "Out of moves");
}

void GalleryLevel::WaitForEnterBonusMode() {
    Say("Won");
    BehaviourExt::Delay(*this, 1, [this] {
        if (running) running->flow->EnterBonusMode();
    });
}

void GalleryLevel::AreaClear(bool doClear) {
    BehaviourExt::Delay(*this, doClear ? 1.5f : 0.5f, [this] {
        if (!running) return;
        const auto& map = running->map;
        running->board->MoveToArea(map.currentSubArea(), map.nextSubArea(),
                                   Bind(this, [this] { running->flow->NextArea(); }));
    });
}

// The panel -------------------------------------------------------------------------------------------------------

void GalleryLevel::Say(const char* words) { result->SetText(words); }

void GalleryLevel::ShowMoves() {
    const auto& runtime = running->runtime;
    moves->SetText(std::to_string(runtime.mode() == NMapMode::TIME ? static_cast<int>(std::ceil(runtime.timeLeft()))
                                                                   : runtime.moveLeft()));
}

void GalleryLevel::ShowGoals() {
    for (const auto& goal : goals) goal.row->Destroy();
    goals.clear();
    for (const auto& record : running->runtime.goal.targets()) {
        auto& row = Template::Copy(*goalRow, goalRow->Parent().Get());
        row.GetComponentInChildren<Image>(true)->SetSprite(ElementArt::GetTargetResource(record.target));
        row.SetActive(true);
        goals.push_back({record.target, 0, &row});
        ShowGoal(record.target, record.totalLeft());
    }
}

void GalleryLevel::ShowGoal(NLvTarget target, int count) {
    auto* goal = Find(target);
    if (!goal) return;
    goal->shown = std::max(count, 0);
    goal->row->GetComponentInChildren<Text>(true)->SetText(std::to_string(goal->shown));
}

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
    return target != NLvTarget::COIN && target != NLvTarget::GEM && (!goal || goal->shown < 1);
}

void GalleryLevel::PlayTargetCollect(NLvTarget target) {
    const auto* goal = Find(target);
    if (!goal) return;
    auto& icon = goal->row->GetComponentInChildren<Image>()->transform();
    Tween(icon).ScaleTo(1.2f, 0.08f).ScaleTo(1, 0.15f);
}

Vector3 GalleryLevel::cacheLabelMovePostion() { return moves->transform().Position(); }
