// Levels, and who plays them by himself.
#include <map>
#include <random>
#include <tuple>

#include "devtools/NAutoRunLogic.h"
#include "devtools/bot/NBotAI.h"
#include "engine/base/Contains.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "playtest/Lead.h"
#include "playtest/SlowFrames.h"
#include "playtest/TestPlayer.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NEliteTourData.h"

// Throws where Current gives null, so Board, Swap and PlaceOf can use the result without a check.
// Moves asks Current itself, because for it a missing level only ends the play.
static NEraseMapController& Level() {
    const auto level = NEraseMapController::Current();
    if (!level) throw std::runtime_error("no level is being played");
    return *level;
}

// Goes from cell to world position to pixels through the main view as it is now. A place is
// therefore worked out right before its touch and not kept over frames, in which the view may
// change.
Vector2 TestPlayer::PlaceOf(NCoordinate cell) {
    return WorldToPixels(Camera::MainView(), Level().eraseMapBoard().Coordinate2WordPos(cell));
}

// The first row gets its indent from the leading spaces and the others from the replaced line
// breaks, so "ab\ncd" becomes "  ab\n  cd".
std::string TestPlayer::Board(const Words&) {
    const auto& play = *Level().eraseRuntime();
    return "  " + Replaced(Level().eraseMap().Print(&play.goal), "\n", "\n  ") +
           Format("\nmoves left: {0}", play.moveLeft());
}

// Needs four words: the finger goes down on the cell of the first two and up on that of the last
// two, so "1 2 1 3" drags from {1, 2} to {1, 3}. The answer "ok" tells only that the touch was
// made, not that the board took the swap.
std::string TestPlayer::Swap(const Words& words) {
    int cells[4];
    for (size_t i = 0; i < 4; ++i) cells[i] = static_cast<int>(Number(words[i]));
    Touch(PlaceOf({cells[0], cells[1]}), PlaceOf({cells[2], cells[3]}), 10);
    return "ok";
}

// Keeps both records in step: for level 12 the last finished one becomes 11.
std::string TestPlayer::SetLevel(const Words& words) {
    const int level = static_cast<int>(Number(words[0]));
    NGameRuntime::UserData()->SetFinishedLevel(level - 1);
    NGameRuntime::UserData()->SetLevel(level);
    // From level 30 on the beginner events are finished too; at 29 they stay as they are.
    constexpr int ofWeeklyEvents = 30;
    if (level >= ofWeeklyEvents) NGameRuntime::UserData()->beginnerEventData().DebugFinish();
    return "ok";
}

std::string TestPlayer::Tell(const Words& words) {
    const auto bus = NEventManager::Instance();
    SlowFrames::Act();
    const auto begin = [&] {
        bus->Send(DebugTriggerStory::Create(std::string(words[0])));
        // Stays empty when nobody answers. The answer has to come before Send returns, since it is
        // read right afterwards.
        std::string running;
        bus->Send(IsThereStoryRunning::Create([&](const std::string& id) { running = id; }));
        return running == words[0];
    };
    // The first attempt leaves the block alone, which is enough where stories are let through.
    if (begin()) return "ok";
    bus->Send<BlockStory>();  // they are, unless the player is guided
    const bool hasBegun = begin();
    // The message works as a switch, so it is sent in pairs. This second one comes before the
    // result is judged, or a wrong name would leave stories let through.
    bus->Send<BlockStory>();
    if (!hasBegun) throw Failure("there is no such story, or a lesson stands against it");
    return "ok";
}

// Opens the first table entry of the type and stops there. A record that is open already keeps its
// run, and without a matching entry nothing happens.
static void OpenEvent(NBaseEventData& record, std::string_view type) {
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == type && record.State() != EventState::Open)
            return record.Open(EventState::Open, true, {.UniqueId = 1, .EventId = event.Id});
}

// What the play buttons of their screens ask for.
std::string TestPlayer::PlayEvent(const Words& words) {
    auto& user = *NGameRuntime::UserData();
    const auto bus = NEventManager::Instance();
    if (words[0] == "elite") {
        OpenEvent(user.EliteTourData(), "all_pass_tournament");
        // The level is read after the event was opened, and the one above it is asked for: 4 in
        // the record prepares level 5.
        bus->Send(ErasePrepareLevel::Create(user.EliteTourData().Level() + 1, NGameMode::ELITE));
    } else if (words[0] == "extra") {
        OpenEvent(user.ExtraLevelData(), "extra_level");
        bus->Send(ExtraLevelPrepare::Create(NExtraLevelHelper::GetLevelId()));
    } else if (words[0] == "weekly") {
        auto& challenge = user.challengeData();
        NEventHelper::Instance().Find(NChallengeHelper::activityTag)->BeginSample();
        challenge.SetIsNew(false);
        bus->Send(ChallengePrepare::Create(NChallengeHelper::GetCurrentNode().id, 0));
    } else if (words[0] == "master") {
        const int last = NGameTableTools::GetMaxLevel();
        // Unlike in SetLevel, both records get the same number, as no further level is left to
        // play towards.
        user.SetFinishedLevel(last);
        user.SetLevel(last);
        bus->Send(ErasePrepare::Create(last));
    } else if (int id = 0; ParseNumber(words[0], id)) {
        // A word that is a number is the id of a beginner event, which gets 172,800 seconds. Names
        // of modules are looked up only after this.
        constexpr int twoDays = 2 * 86'400;
        user.calenderData().RunBeginnerEvent(id, twoDays);
        user.NotifyDataChange();
        bus->Send<ForceUpdateActivityState>();
    } else if (const auto event = NEventHelper::Instance().Find(words[0])) {
        event->BeginSample();
        // BeginSample need not lead to a run, so the event is asked again before "ok" is answered.
        if (!event->IsEventRunning()) throw Failure("its module begins no run yet");
    } else {
        throw Failure("there is no such event");
    }
    return "ok";
}

// Each as a player would, once the board rests: the bot chooses, a finger moves.
std::string TestPlayer::Moves(const Words& words) {
    int made = 0, framesWithoutMove = 0;
    // Outlives the loop, so the result can still be told when the level is gone: it holds the play
    // of the last level that was seen.
    LevelPlay play;
    NBotAI bot(true);
    bot.SetAiLevel(5);
    // The 2000 frames are for one move, not for all of them, because the count goes back to 0 when
    // the board awaits a move and no tool is chosen. A board that doesn't come to rest in that
    // time ends the loop without a failure.
    for (int frames = 0; made < Number(words[0]) && frames < 2000; ++frames) {
        const auto level = NEraseMapController::Current();
        if (!level) break;
        play = level->eraseRuntime();
        // A goal that is met ends the play here only while isInMainPage holds; else the loop goes
        // on until the state is ENDED.
        const bool isWon = play->isInMainPage() && play->goal.IsTargetFinished();
        if (isWon || level->state() == NEraseMapController::State::ENDED) break;
        if (!level->IsMoveAwaited()) {
            Frame();
            continue;
        }
        const bool isMove = !level->boosterButtonPressed();  // else it uses up the tool that was chosen
        if (isMove) frames = 0;
        bot.Init(level->eraseFlow());
        const auto move = bot.GetMove();
        if (!move) {  // while two pieces that don't match change back
            // Sixty frames without a move are borne and the next one fails. The count starts anew
            // when the bot finds a move.
            if (++framesWithoutMove > 60) throw Failure("there is no move");
            Frame();
            continue;
        }
        framesWithoutMove = 0;
        // A tap move takes two touches on the same cell. The line below gives the second one, and
        // for a swap it is the only touch and ends on the other cell.
        if (move->type == AIMoveType::TAP) Touch(PlaceOf(move->coFrom), PlaceOf(move->coFrom), 3);
        Touch(PlaceOf(move->coFrom), PlaceOf(move->type == AIMoveType::TAP ? move->coFrom : move->coTo), 3);
        // Adds 1 for a move and 0 for the use of a tool. With "3" and a tool that the first touch
        // uses up, the loop acts four times and counts three.
        made += isMove;
    }
    // No level was open or no move was asked for, so there is no goal to judge by.
    if (!play) return "moves: 0";
    const auto& goal = play->goal;
    const bool isCollecting = goal.IsCoinGoal() || goal.IsGemGoal();  // until the end, and can't be lost
    // The goal is asked before the end, so a level that has ended with its goal met is "won" and
    // not "lost".
    if (goal.IsTargetFinished() || (isCollecting && play->IsLevelEnded())) return "won";
    return play->IsLevelEnded() ? "lost" : Format("moves: {0}", made);
}

// Somebody who has never seen the game, and does what it wants him to.
std::string TestPlayer::Follow(const Words& words) {
    const int level = static_cast<int>(Number(words[0]));
    const int most = words.size() > 1 ? static_cast<int>(Number(words[1])) : 3000;
    constexpr int patience = 60 * 60;  // frames
    constexpr int enough = 9;
    std::map<std::tuple<unsigned long long, float, float>, int> taken;  // by dialog and place
    int steps = 0;
    // Counts the frames since the last step, not since the start. Running out of steps is no
    // failure, but it is answered with their number instead of "ok".
    for (int frames = 0; steps < most; ++frames) {
        // Looks only in every tenth frame, which leaves the screen nine frames to react to a step.
        // After 300 frames without one, Find is asked with true, as Roam and Arrive do at once.
        const auto next = frames % 10 == 9 ? Lead::Find(frames > 5 * 60) : std::nullopt;
        if (frames > patience) {
            const auto top = NUIManager::Instance()->GetTop();
            throw Failure("nothing leads on from " + (top ? top->dialogName() : "here"));
        }
        if (!next) {
            Frame();
            continue;
        }
        // Asked before the step is taken, so he stops in front of the wanted level and doesn't
        // begin it.
        if (next->isIntoNextLevel && NGameRuntime::UserData()->GetLevel() >= level) return "ok";
        frames = 0;
        ++steps;
        const auto top = NUIManager::Instance()->GetTop();
        // The main dialog is left out of the count, so its buttons may be tapped at the same place
        // however often.
        const bool isWindow = next->kind == Lead::Kind::Tap && top && !top.As<NMainDialog>();
        // Nine taps at one place of one dialog are allowed; at the tenth he goes back instead. The
        // place is compared exactly, so a button that has moved counts as a new one.
        if (isWindow && ++taken[{top.Identity(), next->from.x, next->from.y}] > enough)
            Back({});  // it leads in a circle
        else
            Take(*next);
    }
    return Format("steps: {0}", steps);
}

// For a move the bot chooses, and the places in the lead are not used. A field is touched first,
// to select it, and gets its text only if it has the focus by then. Otherwise nothing is typed,
// and a later lead to it can try again.
void TestPlayer::Take(const Lead& next) {
    if (next.kind == Lead::Kind::Move)
        Moves({"1"});
    else
        Touch(next.from, next.to, 3, true);
    if (next.kind != Lead::Kind::Type) return;
    const auto selected = Pointers::Selected();  // not yet the field while its dialog is still opening
    const auto field = selected ? selected->GetComponent<InputField>() : Ref<InputField>();
    if (field && field->IsFocused()) Type({"Anna"});
}

// Nothing holds him: he can begin the next level, or make the move that he likes.
static bool IsFree() {
    if (NIntroManager::Instance()->IsIntroRunning || IsStoryRunning()) return false;
    // No lead at all counts as held, and so does one that asks for a plain tap.
    const auto next = Lead::Find(true);
    return next && (next->isIntoNextLevel || next->kind == Lead::Kind::Move);
}

// Plays at random for as many rounds as the first word says and then has up to 400 more to get
// free. All choices come from one generator with the second word as its seed, so a run can be
// repeated as long as the game answers alike.
std::string TestPlayer::Roam(const Words& words) {
    static constexpr int patience = 400;
    const double begin = Time::now;
    const auto played = [begin] { return Format("seconds: {0:F0}", Time::now - begin); };
    std::mt19937 dice(static_cast<unsigned>(Number(words[1])));
    // The standard fixes the numbers of mt19937 but not those of its distributions, so the
    // remainder gives the same rolls with every library. The number of sides must be above 0.
    const auto roll = [&](int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); };
    const auto tapAnywhere = [&] {
        // Values in braces are worked out from left to right, so the width is always rolled first.
        Vector2 at{static_cast<float>(roll(Screen::width)), static_cast<float>(roll(Screen::height))};
        const auto things = Canvas::TouchableBelow(SceneObject::Root());
        // Two times in three the point moves to the centre of something touchable, if there is
        // anything.
        if (roll(3) && !things.empty()) at = ScreenRect(things[dice() % things.size()]->sceneObject()).Center();
        if (const auto top = NUIManager::Instance()->GetTop(); top && !roll(6))  // enough of that dialog
            for (const auto& button : top->sceneObject().GetComponentsInChildren<Button>())
                if (button->sceneObject().name == "close") at = ScreenRect(button->sceneObject()).Center();
        // The centre of a thing can lie outside the screen; the round then passes without a touch.
        if (!IsOnScreen(at)) return;
        // One touch in eight is a drag, by 0 to 199 pixels each way.
        const Vector2 to = roll(8) ? at : at + Vector2{static_cast<float>(roll(200)), static_cast<float>(roll(200))};
        Touch(at, to, 1 + roll(5));
    };
    if (auto& hearts = NGameRuntime::UserData()->energyData(); hearts.curValue() == 0) hearts.IncreaseEnergy(5, false);
    // With 100 rounds asked for, 0 to 99 are free play and 100 to 499 serve to get out. In those
    // he follows leads 7 times in 10 instead of 5 and stops as soon as nothing holds him.
    for (int i = 0, most = static_cast<int>(Number(words[0])); i < most + patience; ++i) {
        // One time in four he waits at most 4 frames, so touches also fall into changes that are
        // still going on.
        for (int frames = roll(4) ? roll(50) : roll(5); frames > 0; --frames) Frame();
        if (Window::IsClosing()) return played();
        const bool isEager = i >= most;
        if (isEager && IsFree()) return played();
        const auto next = roll(10) < (isEager ? 7 : 5) ? Lead::Find(true) : std::nullopt;
        if (next)
            Take(*next);
        else if (isEager || roll(6))
            tapAnywhere();
        else
            Back({});
    }
    const auto top = NUIManager::Instance()->GetTop();
    const std::string lesson =
        NIntroManager::Instance()->IsIntroRunning ? NIntroManager::Instance()->CurrentStepId : "no lesson";
    throw Failure(Format("held fast in {0}, {1}", top ? top->dialogName() : "nothing", lesson));
}

// He has come home and wants to play on.
std::string TestPlayer::Arrive(const Words&) {
    constexpr int second = 60, patience = 180 * second, quiet = 3 * second;  // frames
    std::vector<unsigned long long> seen;
    std::string list;
    const auto canPlay = [] {
        const auto main = NUIManager::Instance()->GetTop().As<NMainDialog>();
        if (!main || NIntroManager::Instance()->IsIntroRunning || IsStoryRunning()) return false;
        for (const auto& button : main->sceneObject().GetComponentsInChildren<Button>()) {
            // The button being there is not enough: a touch on its centre has to land on something
            // that belongs to it, which fails while anything lies above.
            const auto hit = Canvas::HitAny(ScreenRect(button->sceneObject()).Center());
            if (button->sceneObject().name == "play" && hit && hit->sceneObject().IsBelow(button->sceneObject()))
                return true;
        }
        return false;
    };
    for (int frames = 0, free = 0, tries = 0; frames < patience; ++frames) {
        Frame();
        // Counts frames in a row and falls back to 0 with the first one in which he can't play.
        // After 180 of them he has arrived, so a window that opens a second late is still listed.
        free = canPlay() ? free + 1 : 0;
        if (free == quiet) return list + Format("windows: {0}", seen.size());
        const auto top = NUIManager::Instance()->GetTop();
        // Nothing is touched while he is free, so that the quiet time can run out.
        if (free > 0 || !top) continue;
        const bool isWindow =
            !top.As<NMainDialog>() && (top->isFullScreen() || top->DialogType == NGameDialogBase::DialogTypes::Popup);
        if (isWindow && !Contains(seen, top.Identity())) {
            seen.push_back(top.Identity());
            list += "  " + top->dialogName() + "\n";
            tries = 0;
        }
        if (frames % second != second - 1) continue;
        // He acts once a second. A window gets Back three times; from the fourth on a lead is
        // looked for first, for windows that don't close that way. A new window starts the count
        // again.
        const auto lead = isWindow && ++tries < 4 ? std::nullopt : Lead::Find(true);
        // The way into the next level is not taken, since he would leave home by it.
        if (lead && !lead->isIntoNextLevel)
            Take(*lead);
        else if (isWindow)
            Back({});
    }
    throw Failure("held fast in " + (NUIManager::Instance()->GetTop() ? NUIManager::Instance()->GetTop()->dialogName()
                                                                      : std::string("nothing")));
}

// Stories and lessons are held back already, unless the player is guided.
void TestPlayer::ToggleAutoRun() {
    const auto change = [this] {
        // Both messages are switches, as in Tell. Guidance All sends none, Lessons only the one
        // for stories, None both.
        const auto bus = NEventManager::Instance();
        if (guidance != Guidance::All) bus->Send<BlockStory>();
        if (guidance == Guidance::None) bus->Send<BlockIntro>();
    };
    const auto player = NGameRuntime::GetLogic<NAutoRunLogic>();
    const bool isOn = player && player->autoRun();
    // The switches come before auto run goes on and after it goes off, so a whole run leaves the
    // blocks as it found them.
    if (!isOn) change();
    NAutoRunLogic::Toggle();
    if (isOn) change();
}

// Ends when the level is reached, the time is up or nothing has changed for 300 seconds. It
// toggles auto run at both ends, so it has to be off when this is called.
std::string TestPlayer::AutoRun(const Words& words) {
    static constexpr double patience = 300;
    const auto& user = *NGameRuntime::UserData();
    const int wanted = static_cast<int>(Number(words[0]));
    const float seconds = words.size() > 1 ? Number(words[1]) : 36'000;
    // A snapshot of what counts as getting on. The moves stay -1 outside a level, and since all
    // three numbers are compared, a single move is progress already.
    struct Progress {
        int level = NGameRuntime::UserData()->GetLevel(), places = 0, moves = -1;
        Progress() {
            for (const auto room : NGameRuntime::UserData()->ownedHouses().GetAllUnlockRoomDatas())
                places += static_cast<int>(room->decoratedAndSelectedFurnitureGroups().size());
            if (const auto play = NEraseMapController::Current()) moves = play->eraseRuntime()->moveLeft();
        }
        bool operator==(const Progress&) const = default;
    };
    const Progress begin;
    Progress reached;
    double lastStep = Time::steady, withoutHearts = 0;
    ToggleAutoRun();
    for (const double end = Time::steady + seconds; Time::steady < end && reached.level < wanted;) {
        const double before = Time::steady;
        for (int i = 0; i < 60; ++i) Frame();
        const Progress now;
        // Hearts matter only outside a level. Waiting for them renews lastStep below, so it is not
        // taken for standing still.
        const bool hasHearts = now.moves >= 0 || user.energyData().curValue() > 0;
        if (!hasHearts) withoutHearts += Time::steady - before;
        if (!hasHearts || !(now == reached)) lastStep = Time::steady;
        reached = now;
        if (Time::steady - lastStep > patience) break;
    }
    // Switched off before the result is judged, so auto run doesn't go on after a failure.
    ToggleAutoRun();
    const auto top = NUIManager::Instance()->GetTop();
    if (Time::steady - lastStep > patience)
        throw Failure("it stands still in " + (top ? top->dialogName() : "nothing"));
    if (reached.level >= wanted) return "ok";
    return Format("levels won: {0}, places furnished: {1}, seconds without hearts: {2:F0}", reached.level - begin.level,
                  reached.places - begin.places, withoutHearts);
}
