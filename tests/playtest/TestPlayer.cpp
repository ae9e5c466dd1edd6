#include "playtest/TestPlayer.h"

#include <SDL_keycode.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <map>
#include <random>
#include <tuple>

#include "desktop/Phone.h"
#include "devtools/DebugEvents.h"
#include "devtools/DebugKeys.h"
#include "devtools/NAutoRunLogic.h"
#include "devtools/bot/NBotAI.h"
#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/base/Contains.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/input/Input.h"
#include "engine/panels/Panels.h"
#include "engine/scene/Background.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/web/WebRequest.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/teams/BrandEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "playtest/Lead.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/sound/NAudioManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NEliteTourData.h"

constexpr double frameSeconds = 1.0 / 60;

struct TestPlayer::Failure : std::runtime_error {
    using runtime_error::runtime_error;
};

struct TestPlayer::Command {
    std::string_view name;
    std::vector<size_t> wordCounts;  // behind the name
    std::string (TestPlayer::*run)(const Words&);
};

const char* const TestPlayer::help =
    "  frames N           runs so many frames of 1/60 s\n"
    "  wait SECONDS       runs frames for so long in game time\n"
    "  tap PATH           a finger taps the middle of an object, tap X Y a place\n"
    "  drag X Y X Y       a finger moves from one place to another\n"
    "  type TEXT          into the field that was tapped, instead of what it held\n"
    "  back               the back key\n"
    "  hover X Y          the mouse rests there\n"
    "  panels             the controls of developers' panels, with what they hold\n"
    "  press LABEL [N]    one of these controls, the Nth of that name\n"
    "  fill LABEL TEXT [N]  a field of theirs\n"
    "  paint X Y [X Y]    in the editor: the mouse edits a cell, or all from one to another\n"
    "  board              the board of the running level, with what is left to do\n"
    "  swap X Y X Y       a finger moves the piece of one cell to another; the lower left one is 0 0\n"
    "  level N            the player has come as far as that level\n"
    "  event TYPE         a run of a timed event begins, by its TYPE in the event table\n"
    "  event ID           the event of that ID runs for two days, like those of a player's first week\n"
    "  event NAME         the next level of an event, which opens if it has to: weekly, extra, elite;\n"
    "                   master: a level for those who have won all\n"
    "  moves N            plays so many moves, fewer when the level ends\n"
    "  tool NAME          a tool for developers comes or goes: values, save, skeletons, log, autorun, rooms\n"
    "  arrive             closes the windows that open by themselves until Play answers at home, and lists them\n"
    "  autorun LEVEL [SECONDS]  the game plays itself until that level can be played, or for so long\n"
    "  follow LEVEL [N]   goes where the game leads, until that level can be played, N steps at most\n"
    "  roam N SEED        taps N times wherever he likes, and then wants to play on: an error when he is held fast\n"
    "  points N           a won level has brought so many for the running cup or race, and for his team\n"
    "  open NAME [STATE]  opens a dialog with its sample\n"
    "  story ID           somebody tells that story, whatever stands against it\n"
    "  language CODE      the game speaks it from now on: EN, DE, JP, RU, TH ...\n"
    "  tree [PATH]        the active objects: classes, left, top, width and height, text\n"
    "  text PATH          what an object says\n"
    "  shot FILE.png      a picture of the screen\n"
    "  sounds             the music and the sounds that are heard, with their volume\n"
    "  clock +SECONDS     so much time passes on the device's clock and the server's, and no frames run; with "
    "\"wall\"\n"
    "                   behind it the player sets the device's alone, also back: clock -86400 wall\n"
    "  save [KEY]         the player's save, or one entry of it: _energy/curValue\n"
    "  keep WORD VALUE    the save holds this from now on: _valueKeyData/_valueKeys\n"
    "  log [all]          what went wrong since the last call, or all that was logged\n"
    "  phone [TROUBLE]    ads, accounts, sharing and questions are pages of a phone from now on, else all is well at "
    "once;\n"
    "                   what can go wrong: noad, deadad, nologin, refusal\n"
    "  reminders          what the phone shows while the player is away, and in how many seconds\n"
    "  pause              the game goes to the background and comes back\n"
    "  quit, kill         the game ends, or is ended without a warning\n"
    "A PATH is the end of an object's path: Main_Settings_Dialog/close. Of several the highest one counts.\n"
    "Words with blanks stand in quotes: tap \"Image (5)\".\n"
    "Places are pixels of the picture, from its upper left.\n";

const std::vector<TestPlayer::Command> TestPlayer::commands{
    {"frames", {1}, &TestPlayer::Frames},       {"wait", {1}, &TestPlayer::Wait},
    {"tap", {1, 2}, &TestPlayer::Tap},          {"drag", {4}, &TestPlayer::Drag},
    {"back", {0}, &TestPlayer::Back},           {"tree", {0, 1}, &TestPlayer::Tree},
    {"text", {1}, &TestPlayer::Text},           {"shot", {1}, &TestPlayer::Shot},
    {"clock", {1, 2}, &TestPlayer::SetClock},   {"save", {0, 1}, &TestPlayer::Save},
    {"log", {0, 1}, &TestPlayer::ShowLog},      {"quit", {0}, &TestPlayer::Quit},
    {"kill", {0}, &TestPlayer::Kill},           {"open", {1, 2}, &TestPlayer::Open},
    {"type", {1}, &TestPlayer::Type},           {"language", {1}, &TestPlayer::Language},
    {"board", {0}, &TestPlayer::Board},         {"swap", {4}, &TestPlayer::Swap},
    {"moves", {1}, &TestPlayer::Moves},         {"sounds", {0}, &TestPlayer::Sounds},
    {"follow", {1, 2}, &TestPlayer::Follow},    {"level", {1}, &TestPlayer::SetLevel},
    {"event", {1}, &TestPlayer::PlayEvent},     {"story", {1}, &TestPlayer::Tell},
    {"pause", {0}, &TestPlayer::Pause},         {"roam", {2}, &TestPlayer::Roam},
    {"keep", {2}, &TestPlayer::Keep},           {"points", {1}, &TestPlayer::AddPoints},
    {"hover", {2}, &TestPlayer::Hover},         {"panels", {0}, &TestPlayer::ListControls},
    {"press", {1, 2}, &TestPlayer::Press},      {"fill", {2, 3}, &TestPlayer::Fill},
    {"paint", {2, 4}, &TestPlayer::Paint},      {"phone", {0, 1}, &TestPlayer::UsePhone},
    {"reminders", {0}, &TestPlayer::Reminders}, {"autorun", {1, 2}, &TestPlayer::AutoRun},
    {"tool", {1}, &TestPlayer::UseTool},        {"arrive", {0}, &TestPlayer::Arrive},
};

// Words that belong together stand in quotes: tap "Image (5)/close".
static std::vector<std::string_view> SplitWords(std::string_view line) {
    std::vector<std::string_view> words;
    while (!(line = Trimmed(line)).empty()) {
        const bool isQuoted = line.front() == '"';
        const size_t from = isQuoted, end = std::min(line.find(isQuoted ? '"' : ' ', from), line.size());
        words.push_back(line.substr(from, end - from));
        line.remove_prefix(std::min(end + 1, line.size()));
    }
    return words;
}

std::string TestPlayer::Do(std::string_view line) {
    Words words = SplitWords(line);
    try {
        const std::string_view name = words.empty() ? "" : words.front();
        const auto command =
            std::find_if(commands.begin(), commands.end(), [&](const Command& one) { return one.name == name; });
        if (command == commands.end()) throw Failure("there is no command " + std::string(name));
        words.erase(words.begin());
        const auto& counts = command->wordCounts;
        if (std::find(counts.begin(), counts.end(), words.size()) == counts.end())
            throw Failure(std::string(name) + " takes other words; see playtest --help");
        std::string answer = (this->*command->run)(words);
        if (Window::IsClosing() && !isOver) Quit({});  // the player has left from within the game
        return answer;
    } catch (const std::runtime_error& failure) {
        hasFailed = true;
        return std::string("error: ") + failure.what();
    }
}

float TestPlayer::Number(std::string_view word) {
    float number = 0;
    if (!ParseLooseNumber(word, number)) throw Failure(std::string(word) + " is not a number");
    return number;
}

static bool IsOnScreen(Vector2 at) {
    return at.x >= 0 && at.y >= 0 && at.x <= Screen::Size().x && at.y <= Screen::Size().y;
}

// From the upper left of the picture to the lower left of the screen.
Vector2 TestPlayer::Point(std::string_view x, std::string_view y) {
    const Vector2 at{Number(x), Screen::height - Number(y)};
    if (!IsOnScreen(at)) throw Failure(Format("{0} {1} is not on the screen", x, y));
    return at;
}

bool TestPlayer::Start(const std::string& scene, Guidance wanted) {
    guidance = wanted;
    secondsAhead = Clock::UtcMs() / 1000 - std::time(nullptr);
    Loop::ChangeScene(scene);
    if (scene == "Scenes/Splash") return true;  // it is what the tester wants to see
    if (scene == "Scenes/Editor") return Frames({"5"}), true;
    const auto isLoading = [] {
        const auto dialogs = NUIManager::Instance();
        return !dialogs->GetTop() || dialogs->FindLoadingUI();
    };
    // Pictures are read beside the frames, at the pace of the machine.
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (std::chrono::steady_clock::now() < end) {
        Frame();
        if (wanted != Guidance::All && NEventManager::Instance()->IsHeard("BlockStory")) {
            NEventManager::Instance()->Send<BlockStory>();
            if (wanted == Guidance::None) NEventManager::Instance()->Send<BlockIntro>();
            wanted = Guidance::All;
        }
        if (isLoading()) continue;
        for (int i = 0; i < 40; ++i) Frame();  // its buttons come in
        return true;
    }
    hasFailed = isOver = true;
    return false;
}

// Time ---------------------------------------------------------------------------------------------------------

void TestPlayer::Frame() {
    Clock::Advance(frameSeconds);
    Loop::Frame(frameSeconds);
    Background::Wait();
    WebRequest::WaitForAnswer(patience);
}

std::string TestPlayer::Frames(const Words& words) {
    for (int left = static_cast<int>(Number(words[0])); left > 0; --left) Frame();
    return "ok";
}

std::string TestPlayer::Wait(const Words& words) {
    double left = Number(words[0]) - 1e-6;
    while (left > 0) {
        if (Time::scale <= 0) throw Failure("game time stands still");
        Frame();
        left -= Loop::IsCovered() ? Time::realDelta : Time::delta;
    }
    return "ok";
}

std::string TestPlayer::SetClock(const Words& words) {
    const double seconds = Number(words[0]);
    if (words.size() == 2) {
        if (words[1] != "wall") throw Failure("there is only a wall clock");
        Clock::SetWallClock(Clock::UtcMs() + static_cast<long long>(seconds * 1000));
        return "ok";
    }
    Clock::Advance(seconds);
    NEventManager::Instance()->Send<DebugNormalTimeUpdated>();
    if (server.empty()) return "ok";
    const long long ahead = Clock::UtcMs() / 1000 - std::time(nullptr), passed = ahead - secondsAhead;
    if (passed <= 0) return "ok";
    const auto order = WebRequest::Post(server + "/tell", "clock +" + NumberText(passed), "text/plain");
    order->Send();
    while (!order->IsDone()) Frame();
    if (!order->IsGood()) throw Failure("only the game's clock has moved, not the server's: " + order->Error());
    secondsAhead = ahead;
    return "ok";
}

// Objects ------------------------------------------------------------------------------------------------------

// Instances of templates are called "Main_Settings_Dialog(Clone)".
static std::string_view PlainName(const SceneObject& object) {
    const std::string_view name = object.name;
    return name.substr(0, name.find("(Clone)"));
}

static bool Matches(const SceneObject& object, std::string_view path) {
    const size_t slash = path.rfind('/');
    const std::string_view last = path.substr(slash + 1);  // all of it without a slash
    if (last != object.name && last != PlainName(object)) return false;
    if (slash == std::string_view::npos) return true;
    // What lies between the two is the dialog's own affair.
    for (auto parent = object.Parent(); parent; parent = parent->Parent())
        if (Matches(*parent, path.substr(0, slash))) return true;
    return false;
}

static Ref<SceneObject> FindBelow(SceneObject& object, std::string_view path) {
    for (int i = object.ChildCount() - 1; i >= 0; --i)
        if (object.Child(i).IsActiveInHierarchy())
            if (const auto found = FindBelow(object.Child(i), path)) return found;
    return Matches(object, path) ? Ref<SceneObject>(&object) : nullptr;
}

SceneObject& TestPlayer::Find(std::string_view path) {
    const auto found = FindBelow(SceneObject::Root(), path);
    if (!found) throw Failure("no active object is called " + std::string(path));
    return *found;
}

// On the screen, in pixels from the lower left.
static Rect ScreenRect(SceneObject& object) {
    Vector3 corners[4];
    if (const auto* rect = object.FindRect())
        rect->WorldCorners(corners);
    else
        std::fill_n(corners, 4, object.transform().Position());
    const View view = Camera::MainView();
    Extent extent;
    for (const auto& corner : corners) extent.Add(WorldToPixels(view, corner));
    return extent.Area();
}

static std::string OneLine(std::string text) { return Replaced(std::move(text), "\n", "\\n"); }

static int Describe(SceneObject& object, int depth, std::string& lines) {
    if (!object.IsActiveInHierarchy()) return 0;
    lines += std::string(2 + depth * 2, ' ') + object.name;
    std::string classes;
    for (const auto& component : object.Components())
        if (component.get() != &object.transform())
            classes += (classes.empty() ? "" : ",") + std::string(component->ClassName());
    if (!classes.empty()) lines += " [" + classes + "]";
    const Rect at = ScreenRect(object);
    lines += Format(" {0} {1}", std::lround(at.x), std::lround(Screen::height - at.Top()));
    if (object.FindRect()) lines += Format(" {0} {1}", std::lround(at.width), std::lround(at.height));
    if (const auto text = object.GetComponent<::Text>()) lines += " \"" + OneLine(text->ShownText()) + "\"";
    lines += "\n";
    int count = 1;
    for (int i = 0; i < object.ChildCount(); ++i) count += Describe(object.Child(i), depth + 1, lines);
    return count;
}

std::string TestPlayer::Tree(const Words& words) {
    std::string lines;
    int count = 0;
    if (words.empty())
        for (int i = 0; i < SceneObject::Root().ChildCount(); ++i)
            count += Describe(SceneObject::Root().Child(i), 0, lines);
    else
        count = Describe(Find(words[0]), 0, lines);
    return lines + Format("objects: {0}", count);
}

std::string TestPlayer::Text(const Words& words) {
    const auto text = Find(words[0]).GetComponentInChildren<::Text>();
    if (!text) throw Failure(std::string(words[0]) + " says nothing");
    return OneLine(text->ShownText());
}

// The player's hands ---------------------------------------------------------------------------------------------

void TestPlayer::Touch(Vector2 from, Vector2 to, int frames) {
    Input::Down(0, from);
    Frame();
    for (int i = 1; i <= frames; ++i) {
        Input::Move(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        Frame();
    }
    Input::Up(0, to);
    Frame();
}

std::string TestPlayer::Tap(const Words& words) {
    if (words.size() == 2) {
        const Vector2 at = Point(words[0], words[1]);
        Touch(at, at, 3);
        return "ok";
    }
    SceneObject& target = Find(words[0]);
    const Vector2 at = ScreenRect(target).Center();
    if (!IsOnScreen(at)) throw Failure(std::string(words[0]) + " is not on the screen");
    // A label passes touches on to the button around it.
    const auto hit = Canvas::HitAny(at);
    if (hit && !hit->sceneObject().IsBelow(target) && !target.IsBelow(hit->sceneObject()))
        throw Failure(std::string(words[0]) + " lies under " + hit->sceneObject().name);
    Touch(at, at, 3);
    return "ok";
}

std::string TestPlayer::Drag(const Words& words) {
    Touch(Point(words[0], words[1]), Point(words[2], words[3]), 15);
    return "ok";
}

std::string TestPlayer::Type(const Words& words) {
    const auto selected = Pointers::Selected();
    const auto field = selected ? selected->GetComponent<InputField>() : Ref<InputField>();
    if (!field || !field->IsFocused()) throw Failure("no field has the focus");
    field->SetText("");
    Input::typed = words[0];
    Frame();
    return "ok";
}

// Developers' panels ---------------------------------------------------------------------------------------------

std::string TestPlayer::UseTool(const Words& words) {
    const int key = DebugKeys::KeyOf(words[0]);
    if (key == 0) throw Failure(Format("no tool is called {0}", words[0]));
    if (!SceneObject::FindRoot("DebugKeys")) DebugKeys::Start();
    Input::keys = {key};
    Frame();
    return "ok";
}

std::string TestPlayer::Hover(const Words& words) {
    Input::mouse = Point(words[0], words[1]);
    Frame();
    return "ok";
}

std::string TestPlayer::ListControls(const Words&) {
    std::string lines;
    const auto controls = Panels::Controls();
    for (const auto& control : controls) {
        lines += "  " + OneLine(control.label);
        if (!control.value.empty()) lines += " = " + OneLine(control.value);
        if (!control.isEnabled) lines += " (off)";
        if (!control.isVisible) lines += " (scrolled away)";
        lines += "\n";
    }
    return lines + Format("controls: {0}", controls.size());
}

Vector2 TestPlayer::FindControl(std::string_view label, std::string_view number) {
    const int wanted = static_cast<int>(Number(number));
    for (int tries = 0; tries < 3; ++tries) {
        int count = 0;
        bool isCovered = false;
        const auto controls = Panels::Controls();
        const auto found = std::ranges::find_if(controls, [&](const Panels::Control& control) {
            if (control.isText || control.label != label) return false;
            const bool isBelow = control.isVisible && !Panels::IsReachable(control);
            isCovered = isCovered || isBelow;
            return !isBelow && ++count == wanted;
        });
        if (found == controls.end())
            throw Failure(Format(isCovered ? "something lies above {0}" : "no control is called {0}", label));
        if (!found->isEnabled) throw Failure(Format("{0} is off", label));
        if (found->isVisible) return found->area.Center();
        Panels::ScrollTo(static_cast<size_t>(found - controls.begin()));
        Frame();
        Frame();
    }
    throw Failure(Format("{0} cannot be brought into view", label));
}

std::string TestPlayer::Press(const Words& words) {
    const Vector2 at = FindControl(words[0], words.size() > 1 ? words[1] : "1");
    Input::mouse = at;
    Frame();
    Touch(at, at, 1);
    Frame();
    return "ok";
}

std::string TestPlayer::Fill(const Words& words) {
    Press(words.size() > 2 ? Words{words[0], words[2]} : Words{words[0]});  // takes all that is in it
    Input::keys = {SDLK_BACKSPACE};
    Input::releasedKeys = Input::keys;
    Frame();
    Input::typed = words[1];
    Frame();
    Frame();
    Input::keys = {SDLK_RETURN};
    Input::releasedKeys = Input::keys;
    Frame();
    Frame();
    return "ok";
}

std::string TestPlayer::Paint(const Words& words) {
    const auto editor = NMatch3Editor::NEditorEraseDialog::Current();
    if (!editor) throw Failure("the editor is not open");
    const auto placeOf = [&](std::string_view x, std::string_view y) {
        const auto& board = *editor->_mapController->eraseMapBoard();
        return WorldToPixels(Camera::MainView(), board.Coordinate2WordPos(Number(x), Number(y)));
    };
    const Vector2 from = placeOf(words[0], words[1]), to = words.size() > 2 ? placeOf(words[2], words[3]) : from;
    Touch(from, to, 2);  // so fast that most cells are passed between two frames
    return "ok";
}

// In a level -----------------------------------------------------------------------------------------------------

static NEraseMapController& Level() {
    const auto level = NEraseMapController::Current();
    if (!level) throw std::runtime_error("no level is being played");
    return *level;
}

Vector2 TestPlayer::PlaceOf(NCoordinate cell) {
    return WorldToPixels(Camera::MainView(), Level().eraseMapBoard().Coordinate2WordPos(cell));
}

std::string TestPlayer::Board(const Words&) {
    const auto& play = *Level().eraseRuntime();
    return "  " + Replaced(Level().eraseMap().Print(&play.goal), "\n", "\n  ") +
           Format("\nmoves left: {0}", play.moveLeft());
}

std::string TestPlayer::Swap(const Words& words) {
    int cells[4];
    for (size_t i = 0; i < 4; ++i) cells[i] = static_cast<int>(Number(words[i]));
    Touch(PlaceOf({cells[0], cells[1]}), PlaceOf({cells[2], cells[3]}), 10);
    return "ok";
}

std::string TestPlayer::SetLevel(const Words& words) {
    const int level = static_cast<int>(Number(words[0]));
    NGameRuntime::UserData()->SetFinishedLevel(level - 1);
    NGameRuntime::UserData()->SetLevel(level);
    constexpr int ofWeeklyEvents = 30;
    if (level >= ofWeeklyEvents) NGameRuntime::UserData()->beginnerEventData().DebugFinish();
    return "ok";
}

std::string TestPlayer::Tell(const Words& words) {
    const auto bus = NEventManager::Instance();
    const auto begin = [&] {
        bus->Send(DebugTriggerStory::Create(std::string(words[0])));
        std::string running;
        bus->Send(IsThereStoryRunning::Create([&](const std::string& id) { running = id; }));
        return running == words[0];
    };
    if (begin()) return "ok";
    bus->Send<BlockStory>();  // they are, unless the player is guided
    const bool hasBegun = begin();
    bus->Send<BlockStory>();
    if (!hasBegun) throw Failure("there is no such story, or a lesson stands against it");
    return "ok";
}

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
        user.SetFinishedLevel(last);
        user.SetLevel(last);
        bus->Send(ErasePrepare::Create(last));
    } else if (int id = 0; ParseNumber(words[0], id)) {
        constexpr int twoDays = 2 * 86'400;
        user.calenderData().RunBeginnerEvent(id, twoDays);
        user.NotifyDataChange();
        bus->Send<ForceUpdateActivityState>();
    } else if (const auto event = NEventHelper::Instance().Find(words[0])) {
        event->BeginSample();
        if (!event->IsEventRunning()) throw Failure("its module begins no run yet");
    } else {
        throw Failure("there is no such event");
    }
    return "ok";
}

// Each as a player would, once the board rests: the bot chooses, a finger moves.
std::string TestPlayer::Moves(const Words& words) {
    int made = 0;
    LevelPlay play;
    NBotAI bot(true);
    bot.SetAiLevel(5);
    for (int frames = 0; made < Number(words[0]) && frames < 2000; ++frames) {
        const auto level = NEraseMapController::Current();
        if (!level) break;
        play = level->eraseRuntime();
        const bool isWon = play->isInMainPage() && play->goal.IsTargetFinished();
        if (isWon || level->state() == NEraseMapController::State::ENDED) break;
        if (!level->IsMoveAwaited()) {
            Frame();
            continue;
        }
        frames = 0;
        bot.Init(level->eraseFlow());
        const auto move = bot.GetMove();
        if (!move) throw Failure("there is no move");
        if (move->type == AIMoveType::TAP) Touch(PlaceOf(move->coFrom), PlaceOf(move->coFrom), 3);
        Touch(PlaceOf(move->coFrom), PlaceOf(move->type == AIMoveType::TAP ? move->coFrom : move->coTo), 3);
        ++made;
    }
    if (!play) return "moves: 0";
    const auto& goal = play->goal;
    const bool isCollecting = goal.IsCoinGoal() || goal.IsGemGoal();  // until the end, and can't be lost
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
    for (int frames = 0; steps < most; ++frames) {
        const auto next = frames % 10 == 9 ? Lead::Find(frames > 5 * 60) : std::nullopt;
        if (frames > patience) {
            const auto top = NUIManager::Instance()->GetTop();
            throw Failure("nothing leads on from " + (top ? top->dialogName() : "here"));
        }
        if (!next) {
            Frame();
            continue;
        }
        if (next->isIntoNextLevel && NGameRuntime::UserData()->GetLevel() >= level) return "ok";
        frames = 0;
        ++steps;
        const auto top = NUIManager::Instance()->GetTop();
        const bool isWindow = next->kind == Lead::Kind::Tap && top && !top.As<NMainDialog>();
        if (isWindow && ++taken[{top.Identity(), next->from.x, next->from.y}] > enough)
            Back({});  // it leads in a circle
        else
            Take(*next);
    }
    return Format("steps: {0}", steps);
}

void TestPlayer::Take(const Lead& next) {
    if (next.kind == Lead::Kind::Move)
        Moves({"1"});
    else
        Touch(next.from, next.to, 3);
    if (next.kind != Lead::Kind::Type) return;
    const auto selected = Pointers::Selected();  // not yet the field while its dialog is still opening
    const auto field = selected ? selected->GetComponent<InputField>() : Ref<InputField>();
    if (field && field->IsFocused()) Type({"Anna"});
}

// Nothing holds him: he can begin the next level, or make the move that he likes.
static bool IsFree() {
    if (NIntroManager::Instance()->IsIntroRunning || IsStoryRunning()) return false;
    const auto next = Lead::Find(true);
    return next && (next->isIntoNextLevel || next->kind == Lead::Kind::Move);
}

std::string TestPlayer::Roam(const Words& words) {
    static constexpr int patience = 400;
    const double begin = Time::now;
    const auto played = [begin] { return Format("seconds: {0:F0}", Time::now - begin); };
    std::mt19937 dice(static_cast<unsigned>(Number(words[1])));
    const auto roll = [&](int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); };
    const auto tapAnywhere = [&] {
        Vector2 at{static_cast<float>(roll(Screen::width)), static_cast<float>(roll(Screen::height))};
        const auto things = Canvas::TouchableBelow(SceneObject::Root());
        if (roll(3) && !things.empty()) at = ScreenRect(things[dice() % things.size()]->sceneObject()).Center();
        if (const auto top = NUIManager::Instance()->GetTop(); top && !roll(6))  // enough of that dialog
            for (const auto& button : top->sceneObject().GetComponentsInChildren<Button>())
                if (button->sceneObject().name == "close") at = ScreenRect(button->sceneObject()).Center();
        if (!IsOnScreen(at)) return;
        const Vector2 to = roll(8) ? at : at + Vector2{static_cast<float>(roll(200)), static_cast<float>(roll(200))};
        Touch(at, to, 1 + roll(5));
    };
    if (auto& hearts = NGameRuntime::UserData()->energyData(); hearts.curValue() == 0) hearts.IncreaseEnergy(5, false);
    for (int i = 0, most = static_cast<int>(Number(words[0])); i < most + patience; ++i) {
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
            const auto hit = Canvas::HitAny(ScreenRect(button->sceneObject()).Center());
            if (button->sceneObject().name == "play" && hit && hit->sceneObject().IsBelow(button->sceneObject()))
                return true;
        }
        return false;
    };
    for (int frames = 0, free = 0, tries = 0; frames < patience; ++frames) {
        Frame();
        free = canPlay() ? free + 1 : 0;
        if (free == quiet) return list + Format("windows: {0}", seen.size());
        const auto top = NUIManager::Instance()->GetTop();
        if (free > 0 || !top) continue;
        const bool isWindow =
            !top.As<NMainDialog>() && (top->isFullScreen() || top->DialogType == NGameDialogBase::DialogTypes::Popup);
        if (isWindow && !Contains(seen, top.Identity())) {
            seen.push_back(top.Identity());
            list += "  " + top->dialogName() + "\n";
            tries = 0;
        }
        if (frames % second != second - 1) continue;
        const auto lead = isWindow && ++tries < 4 ? std::nullopt : Lead::Find(true);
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
        const auto bus = NEventManager::Instance();
        if (guidance != Guidance::All) bus->Send<BlockStory>();
        if (guidance == Guidance::None) bus->Send<BlockIntro>();
    };
    const auto player = NGameRuntime::GetLogic<NAutoRunLogic>();
    const bool isOn = player && player->autoRun();
    if (!isOn) change();
    NAutoRunLogic::Toggle();
    if (isOn) change();
}

std::string TestPlayer::AutoRun(const Words& words) {
    static constexpr double patience = 300;
    const auto& user = *NGameRuntime::UserData();
    const int wanted = static_cast<int>(Number(words[0]));
    const float seconds = words.size() > 1 ? Number(words[1]) : 36'000;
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
    double lastStep = Time::real, withoutHearts = 0;
    ToggleAutoRun();
    for (const double end = Time::real + seconds; Time::real < end && reached.level < wanted;) {
        const double before = Time::real;
        for (int i = 0; i < 60; ++i) Frame();
        const Progress now;
        const bool hasHearts = now.moves >= 0 || user.energyData().curValue() > 0;
        if (!hasHearts) withoutHearts += Time::real - before;
        if (!hasHearts || !(now == reached)) lastStep = Time::real;
        reached = now;
        if (Time::real - lastStep > patience) break;
    }
    ToggleAutoRun();
    const auto top = NUIManager::Instance()->GetTop();
    if (Time::real - lastStep > patience) throw Failure("it stands still in " + (top ? top->dialogName() : "nothing"));
    if (reached.level >= wanted) return "ok";
    return Format("levels won: {0}, places furnished: {1}, seconds without hearts: {2:F0}", reached.level - begin.level,
                  reached.places - begin.places, withoutHearts);
}

std::string TestPlayer::Back(const Words&) {
    Input::backPressed = true;
    Frame();
    return "ok";
}

std::string TestPlayer::Language(const Words& words) {
    if (!NLocalizationManager::Instance()->IsLanguageSupported(words[0]))
        throw Failure("the game has no such language");
    NGameSettings::Instance()->SetCurrentLanguage(std::string(words[0]));
    return "ok";
}

std::string TestPlayer::Open(const Words& words) {
    if (!DialogSample::Open(words[0], words.size() > 1 ? words[1] : ""))
        throw Failure("no sample opens " + std::string(words[0]));
    Frame();
    return "ok";
}

// Looking closer -------------------------------------------------------------------------------------------------

std::string TestPlayer::Shot(const Words& words) {
    const std::string file(words[0]);
    if (!Drawing::Screenshot().Save(file)) throw Failure(file + " cannot be made");
    return "ok";
}

std::string TestPlayer::Save(const Words& words) {
    JsonNode entry = NGameRuntime::UserData()->Document();
    for (const auto key : words.empty() ? Words() : Split(words[0], '/')) entry = JsonNode(entry[key]);
    if (!entry) throw Failure("the save has no " + std::string(words[0]));
    if (!entry.IsObject() && !entry.IsArray()) return entry.IsText() ? entry.Text() : entry.Print();
    return "  " + Replaced(entry.Print(true), "\n", "\n  ") + Format("\nentries: {0}", entry.Count());
}

std::string TestPlayer::Keep(const Words& words) {
    NGameRuntime::UserData()->ValueKeyData().SetValue(words[0], std::string(words[1]));
    return "ok";
}

std::string TestPlayer::AddPoints(const Words& words) {
    const auto bus = NEventManager::Instance();
    const int points = static_cast<int>(Number(words[0]));
    bus->Send(AddTournamentScore::Create(points));
    bus->Send(AddBrandTourScore::Create(points, "points"));
    bus->Send(AddBrandTreasureScore::Create(points));
    return "ok";
}

std::string TestPlayer::Sounds(const Words&) {
    std::string lines;
    int count = 0;
    const SceneObject& player = NAudioManager::Instance()->sceneObject();
    for (int i = 0; i < player.ChildCount(); ++i) {
        const auto source = player.Child(i).GetComponent<AudioSource>();
        if (!source->IsPlaying() || source->Volume() == 0) continue;
        lines += Format("  {0} {1:F2}\n", source->Clip()->name, source->Volume());
        ++count;
    }
    return lines + Format("sounds: {0}", count);
}

std::string TestPlayer::ShowLog(const Words& words) {
    const bool isAll = !words.empty();
    if (isAll && words[0] != "all") throw Failure("log takes other words; see playtest --help");
    std::string lines;
    int count = 0;
    for (; shownLines < log.lines.size(); ++shownLines) {
        const auto& [kind, text] = log.lines[shownLines];
        if (!isAll && kind == LogKind::Info) continue;
        lines += "  " + ToText(kind) + ": " + OneLine(text) + "\n";
        ++count;
    }
    return lines + Format("lines: {0}", count);
}

std::string TestPlayer::UsePhone(const Words& words) {
    Phone::TakeOver();
    Phone::trouble = PhoneTrouble::none;
    if (!words.empty() && !ParseExact(words[0], Phone::trouble))
        throw Failure("there is no trouble " + std::string(words[0]));
    return "ok";
}

std::string TestPlayer::Reminders(const Words&) {
    Phone::TakeOver();
    Loop::Pause(true);
    std::string list;
    for (const auto& reminder : Phone::Reminders())
        list += Format("  {0}: {1} | {2}\n", (reminder.dueMs - Clock::UtcMs()) / 1000, reminder.title, reminder.text);
    list += std::to_string(Phone::Reminders().size());
    Loop::Pause(false);
    return list;
}

std::string TestPlayer::Pause(const Words&) {
    Loop::Pause(true);
    Loop::Pause(false);
    return "ok";
}

std::string TestPlayer::Quit(const Words&) {
    Loop::Quit();
    Settings::Flush();
    isOver = true;
    return "ok";
}

std::string TestPlayer::Kill(const Words&) {
    isOver = isKilled = true;
    return "ok";
}
