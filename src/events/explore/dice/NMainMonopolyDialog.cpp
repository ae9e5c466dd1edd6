/*
 * Plays back dice rolls whose results already wait in a queue, and pays each as it is shown. Init
 * sets the board to the state before the rolls and starts Play, which takes the results in order:
 * it moves the plane, asks the logic for the gain, and shows that gain. The position, lap and gems
 * kept here are those on screen and follow the animation step by step. While _isPlayingAnimation
 * is set most buttons do nothing, and closing the dialog early still pays what is left.
 */
#include "events/explore/dice/NMainMonopolyDialog.h"

#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/dice/MonopolyEvents.h"
#include "events/explore/dice/MonopolyViews.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "events/explore/dice/NMonopolyLogic.h"
#include "match3/levels/LevelEvents.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainMonopolyDialog) {
    FIELD(board);
    FIELD(timeLabel);
    FIELD(chestItems);
    FIELD(lapProgress);
    FIELD(currentLapLabel);
    FIELD(flagAnimation);
    FIELD(lapFx);
    FIELD(rewardBubble);
    HANDLER(OnHelp);
    HANDLER(OnMatch3);
    HANDLER(OnGem);
}

using Board = NMonopolyHelper;
using ResultType = MonopolyResult::ResultType;

static constexpr const char* helpSetting = "monopoly_help";

static void OpenSample(int rolls) {
    // Marks the help as seen, so that the sample goes straight to the board. The rolls have to be
    // set before OpenDialog.
    Settings::Set(helpSetting, 1);
    auto& logic = *NGameRuntime::GetLogic<NMonopolyLogic>();
    logic.BeginSample();
    Board::Data().SetAutoDiceTimes(rolls);
    logic.OpenDialog();
}
SAMPLE(Main_Monopoly_Dialog) { OpenSample(3); }
SAMPLE(Main_Monopoly_Dialog, at_rest) { OpenSample(0); }
SAMPLE(Main_Monopoly_Dialog, many) { OpenSample(25); }

// --- Opening --------------------------------------------------------------------------------------------------------

void NMainMonopolyDialog::Init(const MonopolyPlay& play) {
    // Set before the routine starts, so that OnDestroyed pays the rest even if the dialog goes
    // during the first wait.
    _isPlayingAnimation = true;
    _monopolyGemInPool = play.initPoolGem;
    _currentPos = play.initPos;
    board->Init(_currentPos, _monopolyGemInPool);
    lapFx->SetActive(false);
    SyncMonopolyLap(play.initLap);
    timeLabel->Init([] { return NGameRuntime::GetLogic<NMonopolyLogic>()->CountDown(); }, {});
    StartRoutine(Play());
}

// However it goes: what was not shown is the player's all the same.
void NMainMonopolyDialog::OnDestroyed() {
    if (_isPlayingAnimation) Logic().PayAll(false);
}

void NMainMonopolyDialog::SyncMonopolyLap(int lap) {
    _monopolyLap = lap;
    // At least 1, since the bar and the places of the chests are divided by it.
    const int last = std::max(Board::GetMonolopyMaxLap(), 1);
    lapProgress->fillAmount = static_cast<float>(lap) / static_cast<float>(last);
    currentLapLabel->SetText(Format("{0}/{1}", lap, last));
    const auto rows = Board::LapRewards();
    for (int i = 0; i < static_cast<int>(chestItems.size()); ++i) {
        // Each sync sets up the chests anew, so they open or stay closed by the lap now shown.
        chestItems[i]->Init(i, lap, Bind(this, [this](int index) { ShowRewardBubble(index); }));
        if (i >= static_cast<int>(rows.size())) continue;
        Vector3 place = chestItems[i]->transform().LocalPosition();
        const float width = lapProgress->sceneObject().FindRect()->Size().x;
        // Measured from the middle of the bar: with 10 laps and a width of 400, a chest for lap 8
        // stands at (0.8 - 0.5) * 400 = 120.
        place.x = (static_cast<float>(rows[i]->ActivityNum) / static_cast<float>(last) - 0.5f) * width;
        chestItems[i]->transform().SetLocalPosition(place);
    }
}

// --- What the rolls have brought ------------------------------------------------------------------------------------

Routine NMainMonopolyDialog::Play() {
    if (Settings::GetInt(helpSetting) == 0) {
        // Noted before the help opens, so it comes up by itself only once, even if the player
        // leaves during it.
        Settings::Set(helpSetting, 1);
        const auto help = Logic().PushDialog("Main_Monopoly_Help_Dialog");
        // The handle turns empty when the help is gone, and only then do the rolls begin.
        co_await Until([help] { return !help; });
    }
    co_await Seconds(0.4f);
    // Must be read before the loop, which works the queue off; PayAll needs to know whether there
    // was anything to show.
    const bool hasRolled = !Board::Data().resultQueue().empty();
    while (!Board::Data().resultQueue().empty()) {
        // A move is paid when it has ended.
        const MonopolyResult next = Board::Data().resultQueue().front();
        // The result was copied from the queue, so it can still be read after PayNext and across
        // the waits.
        if (next.IsMove()) co_await PlayDice(next.param1, next.param2);
        const auto gain = Logic().PayNext();
        // Without a gain there is nothing to show. The loop ends, and PayAll below still settles
        // the rest.
        if (!gain) break;
        if (next.IsMove()) {
            co_await ShowCell(*gain);
        } else if (next.resultType == ResultType::RandomEvent) {
            co_await ShowRandomEvent(*gain);
        } else {
            // A result that is neither a move nor a random event empties the pond: its number
            // drops to 0 as the gems fly off.
            ShowPool(0);
            PlaySound("ui_gem");
            gain->rewards[0].payout.FlyFrom(board->transform().Position());
            co_await Seconds(1);
        }
    }
    // Cleared before PayAll, so that OnDestroyed does not call it a second time. It also gives the
    // buttons back.
    _isPlayingAnimation = false;
    Logic().PayAll(hasRolled);
}

// Stores the count and shows it in one step, so the two cannot drift apart.
void NMainMonopolyDialog::ShowPool(int gems) { board->ShowPool(_monopolyGemInPool = gems); }

// A target behind the start means the plane has passed cell 0: on a board of 20 cells, 18 to 2
// makes 2 - 18 + 20 = 4 steps. Equal positions give 0, not a full round.
static int StepsBetween(int from, int to) { return to - from + (to < from ? Board::GetMonopolyMaxPos() : 0); }

Routine NMainMonopolyDialog::PlayDice(int from, int to) {
    // The result holds only the two cells, so the points on the die are worked out from the
    // distance between them. The pond gains its gems after the roll and before the plane leaves.
    board->SetPlane(_currentPos = from);
    board->ShowDie(0);
    const int steps = StepsBetween(from, to);
    co_await Seconds(0.3f);
    PlaySound("ui_dice");
    co_await board->RollDie(steps);
    board->ShowLeftMove(steps);
    co_await Seconds(0.3f);
    ShowPool(_monopolyGemInPool + NGameRuntime::GameConfig()->MonopolyDiceToGem);
    PlayAnimation("pool");
    co_await Seconds(0.3f);
    co_await ChessManMove(from, to);
}

// From cell to cell, in small arcs. At the start it counts the lap first.
Routine NMainMonopolyDialog::ChessManMove(int from, int to) {
    constexpr float hop = 0.28f, height = 42;
    const int cells = Board::GetMonopolyMaxPos();
    // From 18 to 2 on 20 cells the plane visits 19, 0, 1 and 2, while the number of moves left
    // goes 3, 2, 1 and then disappears.
    for (int left = StepsBetween(from, to); left > 0; --left) {
        const Vector3 start = board->planeRoot->transform().Position();
        const int next = (_currentPos + 1) % cells;
        const Vector3 end = board->cells.at(next)->transform().Position();
        const Vector3 over = (start + end) / 2 + Vector3{0, height * 2, 0};
        co_await Tween(*board->planeRoot).Curve(over, end, hop, true).Ease(Easing::Linear).Over();
        PlaySound("ui_switch");
        // Sets the plane exactly on the cell and turns it for the side it has now reached, before
        // the next arc starts from there.
        board->SetPlane(_currentPos = next);
        board->ShowLeftMove(left - 1);
        // Waits on the start cell until the lap is counted and its chest is dealt with. Once the
        // last lap is reached, further rounds pass without this.
        if (next == 0 && _monopolyLap < Board::GetMonolopyMaxLap()) co_await PlayPassLap();
    }
    co_await Seconds(0.2f);
}

Routine NMainMonopolyDialog::PlayPassLap() {
    const Vector3 from = board->planeRoot->transform().Position();
    const Vector3 to = flagAnimation->transform().Position();
    const Vector3 over{(from.x + to.x) / 2, std::max(from.y, to.y) + 200, 0};
    lapFx->transform().SetPosition(from);
    lapFx->SetActive(true);
    co_await Tween(*lapFx).Curve(over, to, 0.5f, true).Ease(Easing::Linear).Over();
    lapFx->SetActive(false);
    PlayAnimation("lap");
    // Moves the bar on before the lap is paid, so PayLap below gets the new lap.
    SyncMonopolyLap(_monopolyLap + 1);
    co_await Seconds(0.6f);
    auto rewards = Logic().PayLap(_monopolyLap);
    // A lap may bring nothing, and then the plane flies on at once.
    if (rewards.empty()) co_return;
    // The same lap again, now that it is paid: whether a chest is open also depends on the paid
    // data, which the first sync read too early.
    SyncMonopolyLap(_monopolyLap);
    const auto dialog = NMainRewardCommonDialog::Show(std::move(rewards), flagAnimation->transform().Position());
    // The plane waits here, or it would go on flying beneath the reward dialog.
    co_await Until([dialog] { return !dialog; });
    co_await Seconds(0.5f);
}

Routine NMainMonopolyDialog::ShowCell(const NMonopolyLogic::Gain& gain) {
    const int pos = gain.result.param2;
    // Nothing new to colour or pay. A cell that grants another roll gets a longer pause than the
    // rest, 0.8 seconds instead of 0.2.
    if (!gain.isNewCell) {
        co_await Seconds(Board::CellTypeAt(pos) == Board::CellType::Again ? 0.8f : 0.2f);
        co_return;
    }
    board->cells.at(pos)->SetGrey(false);
    PlaySound("ui_coin");
    co_await Seconds(0.5f);
    // The cell counts, but it has brought no reward yet. It keeps its colours until the group
    // pays.
    if (gain.rewards.empty()) co_return;
    const auto cells = Board::GetPatterns(gain.group);
    for (const int cell : cells)
        gain.rewards[0].payout.FlyFrom(board->cells.at(cell)->transform().Position() + Vector3{0, 50, 0});
    co_await Seconds(1.2f);
    // After the payment a group of several cells turns grey again, ready to be collected anew. A
    // cell that is a group by itself stays coloured, as in NMonopolyBoardCell::Init.
    for (const int cell : cells) board->cells.at(cell)->SetGrey(cells.size() > 1);
    co_await Seconds(0.3f);
}

Routine NMainMonopolyDialog::ShowRandomEvent(const NMonopolyLogic::Gain& gain) {
    const auto& card = board->randomEventCard;
    // Without rewards the card offers another roll, and nothing flies from it afterwards.
    card->Init(gain.rewards);
    card->Show(true);
    PlaySound("ui_chest_claim");
    co_await Seconds(1.8f);
    card->Show(false);
    if (!gain.rewards.empty()) gain.rewards[0].payout.FlyFrom(card->transform().Position());
    co_await Seconds(0.4f);
}

// --- Its buttons ----------------------------------------------------------------------------------------------------

void NMainMonopolyDialog::ShowRewardBubble(int chestIndex) {
    const auto rows = Board::LapRewards();
    // Bubbles wait until the board is at rest. The index is checked because it is used to read the
    // rows.
    if (!_isPlayingAnimation && chestIndex < static_cast<int>(rows.size()))
        rewardBubble->ShowChest(rows[chestIndex]->ChestId, chestItems[chestIndex]->transform().Position());
}

void NMainMonopolyDialog::OnHelp() {
    if (!_isPlayingAnimation) Logic().PushDialog("Main_Monopoly_Help_Dialog");
}
void NMainMonopolyDialog::OnMatch3() {
    if (!_isPlayingAnimation) PlayNextLevel();
}
// Unlike help and the next level, the shop may be opened while the rolls are playing.
void NMainMonopolyDialog::OnGem() { NUIManager::Instance()->PushDialogIfNotExist("Main_Shop_Dialog"); }
// Leaving is not held back by the animation either, as OnDestroyed settles what was not shown.
void NMainMonopolyDialog::OnClose() { CloseDialog(); }
