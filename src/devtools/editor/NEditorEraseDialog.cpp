/*
 * Runs the level editor's scene: starts the needed parts of the game, loads and saves level files,
 * and turns the mouse on the board into edits. OnStart wires the events, builds the board and
 * opens the level that StartEditor left behind. Strokes come in as slide events and are handed
 * cell by cell, or edge by edge, to the palette. Questions to the user do not wait for an answer
 * but keep a callback, and as long as one is open, the board takes no strokes. Saving first builds
 * the level and checks it, and a fault ends up in the message box.
 */
#include "devtools/editor/NEditorEraseDialog.h"

#include <filesystem>

#include "core/bus/NGameEventComponent.h"
#include "core/time/BehaviourExt.h"
#include "devtools/bot/NEditorCheckUtils.h"
#include "devtools/editor/EditorControls.h"
#include "devtools/editor/EditorError.h"
#include "devtools/editor/EditorStart.h"
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/panels/FileChoice.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "engine/ui/Overlay.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "match3/levels/NEraseLogic.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseMap.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/sound/NAudioLogic.h"
#include "ui/sound/NAudioManager.h"
#include "userdata/NUserData.h"

namespace NMatch3Editor {

DESCRIBE(NEditorEraseDialog) {}

constexpr float menuHeight = 205;

static Ref<NEditorEraseDialog> current;
Ref<NEditorEraseDialog> NEditorEraseDialog::Current() { return current; }

std::string NEditorEraseDialog::ProjectFolder() {
    // Goes up from the program's file through bin and build: /a/build/bin/editor gives /a. If the
    // link cannot be read, the path is empty and no exception is thrown.
    std::error_code error;  // the program lies in build/bin
    return std::filesystem::read_symlink("/proc/self/exe", error).parent_path().parent_path().parent_path().string();
}

std::string NEditorEraseDialog::LevelFolder() {
    // The folder last opened from or saved to, or else the project's own levels.
    return Settings::GetText(LEVEL_PATHS, ProjectFolder() + "/assets/Levels");
}

void StartEditor(const std::string& level) {
    // Must be set before the scene changes, because the new scene's OnStart picks it up.
    NEditorEraseDialog::firstLevel = level;
    Loop::ChangeScene("Scenes/Editor");
}

// Start ------------------------------------------------------------------------------------------------------------

// As much of the game as a level needs. The player is nobody, and nothing keeps him.
void NEditorEraseDialog::StartGame() {
    NEraseManager::Instance().MarkEditor();
    Window::frameRate = 60;
    Input::multiTouch = false;
    NTableManager::ReloadTables("Tables", 0);
    NLocalizationManager::Instance()->Init();
    NGameSettings::Instance()->Init();
    auto& game = *NGameRuntime::Instance();
    game.CreateUserData();
    for (const char* layer : {"Dialogs/Common_Prompt_Layer", "Dialogs/Image_Prompt_Layer"})
        NUIManager::Instance()->LoadTemplateToFront(layer);
    game.AddLogic<NAudioLogic>();
    game.AddLogic<NEraseLogic>();
    NAudioManager::Instance()->MusicSetting(false);
}

void NEditorEraseDialog::OnStart() {
    current = this;
    StartGame();
    auto& bus = NGameEventComponent::Create(sceneObject());
    bus.Listen<EraseAction>([this](const EraseAction& action) { OnAction(action); });
    bus.Listen<EraseWaitForInput>([this](const EraseWaitForInput&) {
        if (_autoPlay) AIMove();
    });
    bus.Listen<EraseGameFinish>([this](const EraseGameFinish&) {
        // A game can finish in another mode, too; just a played one leads back to editing.
        if (_mode != EditorMode::Play) return;
        SetMode(EditorMode::Edit);
        ReturnEdit();
    });
    // Declines at once, so a lost game is over without an offer to go on.
    bus.Listen<EraseTryContinueGame>([](const EraseTryContinueGame& event) { event.callback(false); });

    mapArea = &SceneObject::Create("Area", &sceneObject()).MakeRect();
    // Needs the area but not yet the map: the controller is still missing here, and InitMap gets
    // the area with its size already set.
    PlaceBoard();
    ShowBackground();
    InitMap(mapArea);
    ExplainLabels();
    _inited = true;
    _logListener = Log::AddListener([this](const LogLine& line) { HandleException(line); });
    Window::mayClose = [this] {
        // With changes, closing is refused for now and the question is shown. A yes then closes
        // the window directly.
        if (!HasChanges()) return true;
        ShowTip("当前关卡未保存的数据会丢失，确定要关闭吗？", [](bool isSure) {
            if (isSure) Window::Close();
        });
        return false;
    };
    // Taken out, so that a later start of the scene does not open it again. The level may be named
    // with or without its ending.
    const std::string asked = std::exchange(firstLevel, {});
    if (!asked.empty()) Open(ProjectFolder() + "/assets/Levels/" + asked + (asked.ends_with(".json") ? "" : ".json"));
}

void NEditorEraseDialog::OnDestroyed() {
    // Both hold this dialog, so they have to go before it does.
    Log::RemoveListener(_logListener);
    Window::mayClose = {};
}

// The error that came last stands in a file, which opens once: the same may come back with every frame.
void NEditorEraseDialog::HandleException(const LogLine& line) {
    if (line.kind != LogKind::Exception) return;
    // The text is copied into the task, as it is written later, on the loop's own thread.
    Loop::Post(Bind(this, [this, text = line.text] {  // other threads log, too
        const std::string file = files::PersistentFolder() + "/error.log";
        files::Write(file, "\xEF\xBB\xBF" + text + "\n");
        if (!std::exchange(_isErrorShown, true)) Device::OpenFile(file);
    }));
}

// Beside and below the panels, also when the window changes its size.
void NEditorEraseDialog::PlaceBoard() {
    // Cheap to call again and again: nothing happens until the canvas has another size.
    if (_canvasSize == Screen::CanvasSize()) return;
    _canvasSize = Screen::CanvasSize();
    constexpr float gap = 14;
    // What the panels and a gap on each side leave: a canvas 933 high gives 933 - 205 - 28 = 700.
    // Moving the area by half of each panel puts it in the middle of that room.
    const Vector2 size{_canvasSize.x - sideWidth - 2 * gap, _canvasSize.y - menuHeight - 2 * gap};
    mapArea->SetSize(size);
    mapArea->SetLocalPosition({-sideWidth / 2, -menuHeight / 2});
    if (_mapController) _mapController->eraseMapBoard()->FixBoardIntoRect(*mapArea);
}

void NEditorEraseDialog::ShowBackground() {
    auto& shown = NEraseManager::Instance().CurrentMatchBackground;
    const std::string path = _backgroundPath.empty() ? NEraseManager::MatchBackgroundNames[0] : _backgroundPath;
    // The background is built again just when its path changed or there is none yet.
    if (_background && shown == path) return;
    shown = path;
    if (_background) _background->Destroy();
    _background = Template::Instantiate("Match3/Prefabs/Background", &sceneObject());
}

void NEditorEraseDialog::Clear() {  // for another level
    EditorLevel::Clear();
    palette.Clear();
    settings.Clear();
    // Otherwise the next level would go on playing by itself.
    _autoPlay = false;
}

// The message box --------------------------------------------------------------------------------------------------

void NEditorEraseDialog::ShowTip(std::string tip, std::function<void(bool)> callback) {
    // There is one box, so a new tip takes the place of the one before, with its callback.
    _showTip = true;
    _tipStr = std::move(tip);
    _tipCallback = std::move(callback);
}

bool NEditorEraseDialog::IsAsking() const { return _showTip || _difficultyWindow.HasWindow() || FileChoice::Open(); }

void NEditorEraseDialog::DrawTip() {
    if (!_showTip) return;
    constexpr float width = 800, height = 200;
    const Vector2 screen = Screen::CanvasSize();
    const panels::Window window("tip", {(screen.x - width) / 2, (screen.y - height) / 2, width, height});
    ImGui::SetWindowFocus();
    {
        const panels::List text("text", height - 90);
        ImGui::TextWrapped("%s", _tipStr.c_str());
        panels::Remember(_tipStr, {}, true);
    }
    const auto answer = [this](bool isSure) {
        // The box counts as open until the delay is over, so the click that answers it does not
        // edit the board below.
        BehaviourExt::Delay(*this, 0.1f, [this, isSure] {
            _showTip = false;
            // Closed and taken out before it is called, because the callback may show the next
            // tip, which would otherwise be wiped out.
            if (const auto callback = std::exchange(_tipCallback, {})) callback(isSure);
        });
    };
    if (panels::Button("OK", width - 20, 28)) answer(true);
    ImGui::Spacing();
    if (panels::Button("NO", width - 20, 28)) answer(false);
}

// Files ------------------------------------------------------------------------------------------------------------

std::string NEditorEraseDialog::FaultOf(const NEraseMapData& data) {
    // The level is built for the check alone and thrown away with its play. An empty text means
    // that no fault was found.
    ErasePlay play;
    return NEditorCheckUtils::SaveCheck(data, NEraseMap(play, data, true));
}

// The level as it would be saved, or null after the reason was shown. Save may throw and the check
// may find a fault; both end in the same box, so callers just stop on null.
std::shared_ptr<NEraseMapData> NEditorEraseDialog::GetSoundLevel() {
    try {
        auto data = std::make_shared<NEraseMapData>(Save());
        const std::string fault = FaultOf(*data);
        if (fault.empty()) return data;
        ShowTip(fault);
    } catch (const EditorError& error) {
        ShowTip(error.what());
    }
    return nullptr;
}

void NEditorEraseDialog::Open(const std::string& path) {
    if (!ReadFile(path)) return ShowTip(Format("不能读取 {0}", path));
    // The folder is remembered after the file was read, so a failed try leaves the old one.
    Settings::Set(LEVEL_PATHS, _filePath);
}

void NEditorEraseDialog::LoadFile() {
    // Serves as the answer to the question and, without changes, is called directly with a yes.
    const auto load = [this](bool isSure) {
        if (!isSure) return;
        FileChoice::Ask({FileChoice::Kind::Open, "加载", LevelFolder(), ".json"},
                        Bind(this, [this](const std::string& path) {
                            if (!path.empty()) Open(path);
                        }));
    };
    if (!HasChanges()) return load(true);
    ShowTip("当前关卡未保存的数据会丢失，确定要加载吗？", load);
}

void NEditorEraseDialog::Write(const std::string& path, bool isCopy) {
    try {
        WriteFile(path, isCopy);
    } catch (const EditorError& error) {
        // Leaves before the folder is remembered. A copy does not change it either.
        return ShowTip(error.what());
    }
    if (!isCopy) Settings::Set(LEVEL_PATHS, _filePath);
}

void NEditorEraseDialog::SaveFile() {
    if (!GetSoundLevel()) return;
    // A level that has a file is written there without asking; a new one needs a place first.
    if (!_fileName.empty() && !_filePath.empty()) return Write(_filePath + "/" + _fileName, false);
    FileChoice::Ask({FileChoice::Kind::Save, "保存", LevelFolder(), ".json", "temp"},
                    Bind(this, [this](const std::string& path) {
                        if (!path.empty()) Write(path, false);
                    }));
}

void NEditorEraseDialog::SaveAs() {
    if (!GetSoundLevel()) return;
    FileChoice::Ask({FileChoice::Kind::Save, "保存", ProjectFolder() + "/assets/Levels", ".json", "Level"},
                    Bind(this, [this](const std::string& path) {
                        // Written as a copy, which leaves the remembered folder alone.
                        if (!path.empty()) Write(path, true);
                    }));
}

// The mouse on the board ---------------------------------------------------------------------------------------------

Vector2 NEditorEraseDialog::PlaceUnder(Vector2 screenPoint) const {
    return _mapController->eraseMapBoard()->input().GetTouchCoordinateFloat(screenPoint);
}

static NCoordinate CellAt(Vector2 place) {
    // Floor and not a plain cast, which cuts towards zero: -0.3 must give cell -1, not 0.
    return {static_cast<int>(std::floor(place.x)), static_cast<int>(std::floor(place.y))};
}

// Each place of a stroke is a slide. However fast it is, it edits all that lies on its way, and everything once.
void NEditorEraseDialog::OnAction(const EraseAction& action) {
    if (action.eventType != NEraseActionType::SLIDE || _mode == EditorMode::Play || IsAsking() ||
        Input::touches.empty())
        return;
    const Touch& touch = Input::touches.front();
    const Vector2 to = PlaceUnder(touch.position);
    if (touch.phase == TouchPhase::Began) {
        _strokeCells.clear();
        _strokeEdges.clear();
        // The first place is its own start, so the way is zero and the loop below runs once, right
        // at the touch.
        _strokePlace = to;
    }
    constexpr float step = 0.1f;  // cells
    const Vector2 way = to - _strokePlace;
    // The last step lands on the mouse itself and none is longer than a tenth of a cell: a way of
    // 0.35 is cut into 4 steps of 0.0875. Counting from 1 leaves out the start, which the slide
    // before has dealt with.
    const int steps = static_cast<int>(way.Length() / step) + 1;
    for (int i = 1; i <= steps; ++i) {
        const Vector2 place = _strokePlace + way * (static_cast<float>(i) / static_cast<float>(steps));
        const NCoordinate cell = CellAt(place);
        if (palette.IsForEdges()) {
            const auto edge = EditorPalette::FindEdge(place);
            // Between edges there is nothing to edit, and an edge already met in this stroke is
            // not touched again, even if the mouse comes back.
            if (!edge || Contains(_strokeEdges, *edge)) continue;
            _strokeEdges.push_back(*edge);
        } else {
            if (Contains(_strokeCells, cell)) continue;
            _strokeCells.push_back(cell);
        }
        palette.OnTouch(cell, place);
    }
    _strokePlace = to;
}

void NEditorEraseDialog::DrawPointer() {
    if (IsAsking() || Overlay::current->Covers(Input::mouse)) return;
    const auto& board = *_mapController->eraseMapBoard();
    const Vector2 place = PlaceUnder(Input::mouse);
    const NCoordinate cell = CellAt(place);
    const auto& map = _mapController->eraseMap();
    // There is no check against the height, so the pointer also shows above the top row.
    if (cell.x < 0 || cell.x >= map.width() || cell.y < 0) return;  // above the board lies what falls in first
    const auto corner = [&](float x, float y) {                     // of cells, on the screen
        // The board counts from the middle of cells, so a corner lies half a cell lower and
        // further left: corner (2, 3) is asked for as (1.5, 2.5).
        const Vector2 at = WorldToPixels(Camera::MainView(), board.Coordinate2WordPos(x - 0.5f, y - 0.5f));
        const float scale = Screen::PixelsPerUnit();
        // Pixels become canvas units, and y is turned over, because ImGui counts from the top.
        return ImVec2{at.x / scale, (Screen::height - at.y) / scale};
    };
    ImDrawList& drawn = *ImGui::GetBackgroundDrawList();
    constexpr ImU32 light = IM_COL32(255, 230, 90, 255);
    const auto x = static_cast<float>(cell.x), y = static_cast<float>(cell.y);
    if (!palette.IsForEdges()) {
        // Cells count upwards, so the upper left corner has y + 1 and the lower right one x + 1.
        drawn.AddRectFilled(corner(x, y + 1), corner(x + 1, y), IM_COL32(255, 230, 90, 50));
        return drawn.AddRect(corner(x, y + 1), corner(x + 1, y), light, 0, 0, 3);
    }
    const auto edge = EditorPalette::FindEdge(place);
    if (!edge) return;
    const auto fromX = static_cast<float>(edge->cell.x), fromY = static_cast<float>(edge->cell.y);
    // An edge belongs to the cell above it or to its right: it is that cell's lower side if it is
    // horizontal, otherwise its left side.
    drawn.AddLine(corner(fromX, fromY), edge->horizon ? corner(fromX + 1, fromY) : corner(fromX, fromY + 1), light, 6);
}

}  // namespace NMatch3Editor
