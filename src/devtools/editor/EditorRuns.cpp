/*
 * Draws the editor's panels for trying levels and runs the work they start. The panels are redrawn
 * each frame and write switches and numbers into fields, which MakeExtraData turns into the
 * settings of a bot play. Bot runs, the check of files and the batch are coroutines that work in
 * pieces, wait for the next frame in between and hold a flag that keeps a second start off. Rule
 * tests run through in a single call instead.
 */
#include "devtools/editor/EditorRuns.h"

#include <filesystem>

#include "devtools/bot/NEditorCheckUtils.h"
#include "devtools/bot/NUnitRunner.h"
#include "devtools/editor/EditorControls.h"
#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/CountingOrder.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/panels/FileChoice.h"

namespace NMatch3Editor {

// A flag that ends with the routine that holds this.
struct Running {
    // As a local of a coroutine this clears the flag at the normal end, on co_return and when the
    // frame is destroyed. The flag is held by reference and must outlive the coroutine.
    explicit Running(bool& flag) : flag(flag) { flag = true; }
    ~Running() { flag = false; }
    bool& flag;
};

// Settings of a play ------------------------------------------------------------------------------------------------

void EditorRuns::ABTestLogic(NEraseMapExtraData& extraData) const {
    extraData.EnableSingleClickUseBooster = _singleClick;
    extraData.EnableSlideDrop = _slideDrop;
    extraData.EnableSmallRockerArea = _rocketSmallerArea;
    extraData.shuffleWithOutColorErase = _shuffleWithOutColorErase;
    extraData.isNewBomb = _isNewBomb;
    extraData.planeKind = _planeKind;
    extraData.EnableMultiEraseCD = _eraseCd;
    extraData.StatueExchangeable = _statueExchangeable;
    extraData.isNewShuffleBooster = _isNewShuffleBooster;
}

// The index is cast to unsigned before the comparison, so a negative one becomes huge, fails the
// bound and gives 0, just like one past the end.
int EditorRuns::GetCurrentPlayCount() const {
    const auto& board = *window._mapController;
    const auto& difficulties = board.eraseMap().difficultyCfgs();
    const auto index = static_cast<size_t>(board.difficultyIndex());
    return index < difficulties.size() ? difficulties[index].count : 0;
}

std::shared_ptr<NEraseMapExtraData> EditorRuns::MakeExtraData(std::shared_ptr<const NEraseMapData> mapData) const {
    auto extraData = std::make_shared<NEraseMapExtraData>(std::move(mapData));
    extraData->SetPlayCount(GetCurrentPlayCount());
    // The toggle alone changes nothing: both numbers start at 0, and protection is configured only
    // once each is above 0.
    if (_activeStageProtect && _protectElementCount > 0 && _protectElementRate > 0)
        extraData->ConfigProtect(_protectElementCount, _protectElementRate);
    ABTestLogic(*extraData);
    return extraData;
}

void EditorRuns::DrawMachanism() {
    const panels::List list("mechanisms", -36);
    const auto draw = [](const char* label, bool& isOn, const char* on, const char* off) {
        panels::Toggle(label, isOn);
        ImGui::SameLine(130);
        panels::Label(isOn ? on : off);
        ImGui::Spacing();
    };
    draw("操作模式", _singleClick, "单击触发", "双击触发");
    draw("斜向掉落", _slideDrop, "开启", "关闭");
    draw("刷新规则调整", _shuffleWithOutColorErase, "忽略同色消", "原效果");
    draw("小飞机作用范围", _rocketSmallerArea, "新版（不包含3*3效果）", "旧版（包含3*3效果）");
    draw("炸弹机制调整", _isNewBomb, "范围5x5", "原效果");
    draw("钻石调整", _statueExchangeable, "  可交换", "不可交换");
    draw("防重", _eraseCd, "开启", "关闭");
    panels::Label("小飞机机制");
    static const std::array<std::string, 2> kinds{"均等", "绝对优先级权重"};
    panels::Toolbar("planes", kinds, _planeKind);
    ImGui::Spacing();
    draw("shuffle", _isNewShuffleBooster, "不稳定 + 道具", "稳定");
}

// Plays of the bot ---------------------------------------------------------------------------------------------------

void EditorRuns::DrawAI() {
    const panels::List list("ai", -36);
    // ChooseBetween edits a bool that is true for the first label, while _runMoving stands for the
    // second, so an inverted copy is edited and written back.
    bool isNormal = !_runMoving;
    if (ChooseBetween("正常模式", "跑步数模式", isNormal)) _runMoving = !isNormal;
    ChooseBetween("整体难度", "当前难度", _totalDifficulty);
    panels::Toggle("开启关卡保护", _activeStageProtect);
    if (_activeStageProtect) {
        panels::Number("调整元素数", _protectElementCount, 50, 80);
        ImGui::SameLine();
        panels::Number(" 元素概率", _protectElementRate, 50, 70);
    }
    if (!_runMoving) {
        panels::Number("计算次数", _aiSimCount, 70, 80);
        ImGui::SameLine();
        panels::Number("ai等级", _aiLevel, 70, 50);
    }
    if (!_isRunningAI && panels::Button("GO", 120)) RunAiSim();
    for (const AIPanelRow& row : _botCollection.GuiRows()) {
        panels::Label(row.text);
        if (row.bar >= 0) ImGui::ProgressBar(row.bar, {-1, 8}, "");
    }
    if (_isRunningAI && panels::Button("取消", 120)) CancelAi();
    DrawUnitTests();
    DrawBatch();
    window.settings.DrawGameItem();
}

void EditorRuns::RunAiSim() {
    // Without a sound level nothing starts. Count and boosters are taken now, so later edits do
    // not touch the run under way.
    if (const auto mapData = window.GetSoundLevel())
        _aiRun = window.StartRoutine(AIProcess(_aiSimCount, mapData, window.settings.GetUsedItems()));
}

void EditorRuns::CancelAi() {
    // Stopping comes first, so that no further play can add a result to the cleared collection.
    _aiRun.Stop();
    _botCollection.Clear();
}

// One play a frame. In the mode for moves a win is certain in the end, and what it took is counted.
Routine EditorRuns::AIProcess(int count, std::shared_ptr<NEraseMapData> mapData, std::vector<ReplaceBooster> boosters) {
    constexpr int enoughMoves = 1000;
    const Running running(_isRunningAI);
    // The mode is copied because the panel stays usable between frames, and all plays must match
    // the Begin call made below. _aiLevel and the rule switches are read anew for each play.
    const bool isForMoves = _runMoving;
    if (isForMoves) {
        mapData->limit = enoughMoves;
        _botCollection.BeginRunMove(count, mapData);
    } else {
        _botCollection.Begin(count, mapData);
    }
    // Counts losses in a row. With _totalDifficulty on, the results loss, loss, win give play
    // counts 1, 2, 3, and the play after the win starts again at 1.
    int lost = 0;
    for (int run = 0; run < count; ++run) {
        const auto extraData = MakeExtraData(mapData);
        if (_totalDifficulty) extraData->SetPlayCount(lost + 1);
        const NBotTask::Result result = NBotTask(mapData, _aiLevel, isForMoves, extraData, boosters).Run();
        lost = result.isSuccess ? 0 : lost + 1;
        _botCollection.AddTask(result);
        co_await NextFrame();
    }
    _botCollection.Finish();
}

// Checks of files ----------------------------------------------------------------------------------------------------

void EditorRuns::StartCheck() {
    if (!_isChecking) window.StartRoutine(CheckAllLevel());
}

Routine EditorRuns::CheckAllLevel() {
    if (!window._fileName.empty()) {
        if (!window.GetSoundLevel()) co_return;
        _checkedFiles.insert(window._fileName);
    }
    const Running running(_isChecking);
    std::vector<std::string> levels = Assets::List("Levels", ".json");
    std::ranges::sort(levels, ComesBefore);
    for (const std::string& path : levels) {
        // The listed paths lack the extension: Levels/level_5 becomes level_5.json. Without a
        // slash, rfind gives npos, npos + 1 wraps to 0 and the whole path is kept.
        const std::string name = path.substr(path.rfind('/') + 1) + ".json";
        _checkedName = name;
        LogInfo("checking {0}", name);
        // The set outlives the routine, so a check started again after a fault passes over the
        // files that were already found good.
        if (!_checkedFiles.contains(name)) {
            const auto mapData = NEraseMapData::Parse(Assets::Text(path).value_or(""), name);
            const std::string fault = mapData ? NEditorEraseDialog::FaultOf(*mapData) : "不是关卡文件";
            if (!fault.empty()) {
                window.ShowTip(name + ": " + fault);
                // Leaves the loop rather than the routine, so that _checkedName is still cleared
                // below.
                break;
            }
            _checkedFiles.insert(name);
        }
        co_await NextFrame();
    }
    _checkedName.clear();
}

void EditorRuns::DrawBatch() {
    panels::Heading("批量测试");
    const panels::Id batch("batch");
    panels::Number("从", _currentLevel, 50, 30);
    ImGui::SameLine();
    panels::Number("到", _endLevel, 50, 30);
    ImGui::SameLine();
    panels::Number("增加步数", _AddMoveCount, 50, 70);
    // Only the button is disabled, as the guard begins after the number fields. During a batch the
    // first field shows the level being played, and changes to the last level or the extra moves
    // still take effect.
    const panels::Disabled disabled(_isRunningBatch);
    // RunLevel takes the folder by value because the coroutine outlives this call, and a reference
    // to the temporary would dangle after the first wait.
    if (panels::Button("测试关卡")) window.StartRoutine(RunLevel(window.LevelFolder()));
}

// Whether a good player can win each of these levels at all.
Routine EditorRuns::RunLevel(std::string folder) {
    const Running running(_isRunningBatch);
    std::string report;
    int played = 0;
    const int first = _currentLevel;
    for (int level = first; level <= _endLevel; ++level) {
        _currentLevel = level;
        for (int page = 0; page < 3; ++page) {
            // Up to three pages belong to one number: level_7, level_7_1 and level_7_2.
            const std::string name = Format("level_{0}", level) + (page == 0 ? "" : Format("_{0}", page));
            const auto text = files::Read(folder + "/" + name + ".json");
            // A missing page is passed over without a report and without waiting a frame.
            if (!text) continue;
            std::shared_ptr<NEraseMapData> mapData = NEraseMapData::Parse(*text, name);
            if (!mapData) {
                report += Format("fileName: {0} can't be read\n", name);
                continue;
            }
            if (mapData->mode == NMapMode::TIME) continue;
            mapData->limit += _AddMoveCount;
            // Bot level 5 is fixed here, whatever the AI panel says, and no boosters are given;
            // the rule switches do apply through MakeExtraData.
            const NBotTask::Result result = NBotTask(mapData, 5, true, MakeExtraData(mapData)).Run();
            ++played;
            if (!result.isSuccess)
                report +=
                    Format("fileName: {0} not pass score{1} shuffCount{2}\n", name, result.score, result.shuffCount);
            co_await NextFrame();
        }
    }
    _currentLevel = first;
    // Unreadable files fill the report too, so an empty one means no failure at all; played then
    // tells a full pass from a range without playable levels.
    if (report.empty()) report = played > 0 ? "all pass" : "no level was played";
    const std::string file = files::PersistentFolder() + "/levels.txt";
    files::Write(file, report);
    window.ShowTip(Format("{0} 个关卡\n{1}\n{2}", played, report.substr(0, 400), file));
}

// Rule tests ---------------------------------------------------------------------------------------------------------

static constexpr const char* UNIT_PATH = "UNIT_PATH";

void EditorRuns::DrawUnitTests() {
    if (_unitTestPath.empty())
        _unitTestPath = Settings::GetText(UNIT_PATH, NEditorEraseDialog::ProjectFolder() + "/tests/rules");
    panels::Heading("单元测试目录");
    ImGui::TextWrapped("%s", _unitTestPath.c_str());
    if (panels::Button("切换目录"))
        FileChoice::Ask({FileChoice::Kind::Folder, "选择单元测试的目录", _unitTestPath},
                        Bind(&window, [this](const std::string& folder) {
                            if (folder.empty()) return;
                            _unitTestPath = folder;
                            Settings::Set(UNIT_PATH, folder);
                        }));
    ImGui::SameLine();
    if (panels::Button("单元测试")) UnitTest(_unitTestPath);
    panels::Label(Format("进度 : {0}/{1}", _unitPassed, _unitCount));
    ImGui::ProgressBar(_unitCount < 1 ? 0 : static_cast<float>(_unitPassed) / static_cast<float>(_unitCount), {-1, 8},
                       "");
    if (!_unitUnPassedMsg.empty()) ImGui::TextWrapped("%s", _unitUnPassedMsg.c_str());
}

// Gives an empty text for a pass, else what went wrong: the parser's message, the name of a level
// that can't be read, or the runner's own report.
std::string EditorRuns::RunUnit(const std::string& path, const std::string& name) {
    std::string fault;
    const auto test = NUnitTestData::Parse(files::Read(path + "/" + name).value_or(""), fault);
    if (!test) return fault;
    const std::shared_ptr<const NEraseMapData> level =
        NEraseMapData::Parse(files::Read(path + "/" + test->levelName).value_or(""), test->levelName);
    if (!level) return test->levelName;
    // Each test starts from the same seed, so its result does not depend on which tests ran before
    // it.
    HeadlessPlay::Seed(1);
    return NUnitRunner(level, *test).Run();
}

void EditorRuns::UnitTest(const std::string& path) {
    std::error_code error;
    // With an error_code the query does not throw; a bad path counts as no directory, and the
    // former results stay on display.
    if (!std::filesystem::is_directory(path, error)) return window.ShowTip("目录不存在");
    _unitCount = _unitPassed = 0;
    _unitUnPassedMsg.clear();
    for (const std::string& name : files::List(path)) {
        if (!name.ends_with(".unit")) continue;
        ++_unitCount;
        const std::string fault = RunUnit(path, name);
        if (fault.empty())
            ++_unitPassed;
        else
            _unitUnPassedMsg += name + ": " + fault + "\n";
    }
    if (_unitPassed >= _unitCount) _unitUnPassedMsg = "全部通过";
}

}  // namespace NMatch3Editor
