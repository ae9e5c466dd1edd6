/*
 * Carries out typed commands on the running game and answers in text. Start loads a scene and runs
 * frames until the game is ready for the tester; after that Do splits each line into words, finds
 * its row in the table of commands and calls the method named there. The methods find objects,
 * feed touches, keys and text into the input, or change clock and save, and most that need the
 * game to react then run Frame. Whatever goes wrong is thrown as a Failure, which Do turns into an
 * answer that begins with "error:".
 */
#include "playtest/TestPlayer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <random>

#include "desktop/Phone.h"
#include "devtools/DebugEvents.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/input/Input.h"
#include "engine/scene/Background.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/web/WebRequest.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "events/teams/BrandEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/StoryEvents.h"
#include "playtest/Lead.h"
#include "playtest/SlowFrames.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/sound/NAudioManager.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"

// One row of the table. Do refuses a call whose number of words isn't in wordCounts: {1, 2} lets
// tap take a path or two coordinates.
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
    "  size W H           the screen measures so many pixels from now on: an unfolded phone\n"
    "  slow [MS]          with --measure: frames since the last call that took the main thread longer (8), and what\n"
    "                     began in them\n"
    "  looks [MS]         the same for what has come into view, up to its first whole picture (0)\n"
    "  memory             what pictures and the whole game take\n"
    "  drawn              how many frames since the last call were drawn: those that looked like the one before "
    "aren't\n"
    "  quit, kill         the game ends, or is ended without a warning\n"
    "A PATH is the end of an object's path: Main_Settings_Dialog/close. Of several the highest one counts.\n"
    "Words with blanks stand in quotes: tap \"Image (5)\".\n"
    "Places are pixels of the picture, from its upper left.\n";

// Looked up by exact name, so the order is free. A new command needs a row here and a line in the
// help above; nothing compares the two.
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
    {"size", {2}, &TestPlayer::Resize},         {"slow", {0, 1}, &TestPlayer::ListSlowFrames},
    {"looks", {0, 1}, &TestPlayer::ListLooks},  {"memory", {0}, &TestPlayer::Memory},
    {"drawn", {0}, &TestPlayer::CountDrawn},
};

// Words that belong together stand in quotes: tap "Image (5)/close".
static std::vector<std::string_view> SplitWords(std::string_view line) {
    // The words are views into the line, so its text has to outlive them.
    std::vector<std::string_view> words;
    while (!(line = Trimmed(line)).empty()) {
        const bool isQuoted = line.front() == '"';
        // A quoted word starts behind its quote. Without a closing quote it goes on to the end of
        // the line. A quote in the middle of a word is an ordinary character.
        const size_t from = isQuoted, end = std::min(line.find(isQuoted ? '"' : ' ', from), line.size());
        words.push_back(line.substr(from, end - from));
        // Drops the blank or the closing quote too, and no more than there is. So "" gives one
        // empty word.
        line.remove_prefix(std::min(end + 1, line.size()));
    }
    return words;
}

// An empty line has the name "", which no command bears, and so is an error like any unknown name.
std::string TestPlayer::Do(std::string_view line) {
    Words words = SplitWords(line);
    try {
        const std::string_view name = words.empty() ? "" : words.front();
        const auto command =
            std::find_if(commands.begin(), commands.end(), [&](const Command& one) { return one.name == name; });
        if (command == commands.end()) throw Failure("there is no command " + std::string(name));
        words.erase(words.begin());
        // Set before the command runs, because SlowFrames::Act copies it from there when the
        // player's action happens.
        SlowFrames::command = line;
        const auto& counts = command->wordCounts;
        if (std::find(counts.begin(), counts.end(), words.size()) == counts.end())
            throw Failure(std::string(name) + " takes other words; see playtest --help");
        std::string answer = (this->*command->run)(words);
        // After quit or kill isOver is set already, so the game isn't ended twice, and a killed
        // one isn't saved here.
        if (Window::IsClosing() && !isOver) Quit({});  // the player has left from within the game
        return answer;
    } catch (const std::runtime_error& failure) {
        // Stays set whatever succeeds later, so one failure marks the whole run.
        hasFailed = true;
        return std::string("error: ") + failure.what();
    }
}

// A float holds whole numbers exactly only up to 16777216; larger ones may be rounded.
float TestPlayer::Number(std::string_view word) {
    float number = 0;
    if (!ParseLooseNumber(word, number)) throw Failure(std::string(word) + " is not a number");
    return number;
}

// The edges belong to the screen. Point needs that: the picture's top row, y = 0, becomes y =
// height.
bool TestPlayer::IsOnScreen(Vector2 at) {
    return at.x >= 0 && at.y >= 0 && at.x <= Screen::Size().x && at.y <= Screen::Size().y;
}

// From the upper left of the picture to the lower left of the screen.
Vector2 TestPlayer::Point(std::string_view x, std::string_view y) {
    // On a screen 1000 pixels high, 200 from the top is 800 from the bottom.
    const Vector2 at{Number(x), Screen::height - Number(y)};
    if (!IsOnScreen(at)) throw Failure(Format("{0} {1} is not on the screen", x, y));
    return at;
}

// Gives false only when the game hasn't come up after a minute. The clock's lead over real time is
// noted first, since SetClock later tells a server just what has been added to it.
bool TestPlayer::Start(const std::string& scene, Guidance wanted) {
    guidance = wanted;
    secondsAhead = Clock::UtcMs() / 1000 - std::time(nullptr);
    Loop::ChangeScene(scene);
    if (scene == "Scenes/Splash") return true;  // it is what the tester wants to see
    if (scene == "Scenes/Editor") return Frames({"5"}), true;
    // With no dialog at all the scene isn't there yet, so that counts as loading too.
    const auto isLoading = [] {
        const auto dialogs = NUIManager::Instance();
        return !dialogs->GetTop() || dialogs->FindLoadingUI();
    };
    // Pictures are read beside the frames, at the pace of the machine.
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    // The limit is in real time. A number of frames would pass in very different times on a fast
    // and a slow machine.
    while (std::chrono::steady_clock::now() < end) {
        Frame();
        // Sent only once somebody listens, or it would be lost. Setting wanted to All afterwards
        // keeps it from being sent again; the member guidance still holds what was asked for.
        if (wanted != Guidance::All && NEventManager::Instance()->IsHeard("BlockStory")) {
            NEventManager::Instance()->Send<BlockStory>();
            if (wanted == Guidance::None) NEventManager::Instance()->Send<BlockIntro>();
            wanted = Guidance::All;
        }
        if (isLoading()) continue;
        // Forty frames are two thirds of a second in game time.
        for (int i = 0; i < 40; ++i) Frame();  // its buttons come in
        // The frames of the start would otherwise fill the first report of slow ones.
        SlowFrames::Forget();
        return true;
    }
    hasFailed = isOver = true;
    return false;
}

// Time ---------------------------------------------------------------------------------------------------------

void TestPlayer::Frame() {
    // Seeded once, at the first frame, so hitches has to be set before that. The same number gives
    // the same long frames in each run.
    static std::minstd_rand dice(hitches);
    static constexpr double slow[] = {0.2, 0.5, 1, 3};
    const double seconds = hitches && dice() % 12 == 0 ? slow[dice() % std::size(slow)] : frameSeconds;
    // The clock moves before the frame runs, so the game sees the new time in it.
    Clock::Advance(seconds);
    if (SlowFrames::isOn) {
        SlowFrames::Run(seconds);
    } else {
        Loop::Frame(seconds);
        Background::Wait();
    }
    // The one real wait in a frame that isn't measured for its own sake: without it game time
    // would run far ahead of a server's answer.
    WebRequest::WaitForAnswer(patience);
}

std::string TestPlayer::Frames(const Words& words) {
    // Fractions are cut off, and zero or less runs no frame.
    for (int left = static_cast<int>(Number(words[0])); left > 0; --left) Frame();
    return "ok";
}

std::string TestPlayer::Wait(const Words& words) {
    // Sixty frames of 1/60 s may add up to slightly less than a second. Without this margin such a
    // rest would cost a 61st frame.
    double left = Number(words[0]) - 1e-6;
    while (left > 0) {
        // Asked before each frame, because the game may stop its time during the wait, and the
        // loop would then never end.
        if (Time::scale <= 0) throw Failure("game time stands still");
        Frame();
        // Loop::IsCovered is asked after each frame, so a wait that goes through a change counts
        // each part by its own delta.
        left -= Loop::IsCovered() ? Time::steadyDelta : Time::delta;
    }
    return "ok";
}

// With "wall" only the device's clock is set, and neither the game's listeners nor the server hear
// of it. Otherwise the game's clock moves first and the server follows.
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
    // Frames run faster than real time, so the lead grows without this command too. After 20 s
    // gained that way, clock +3600 tells the server 3620.
    const long long ahead = Clock::UtcMs() / 1000 - std::time(nullptr), passed = ahead - secondsAhead;
    // The server is only ever moved forward.
    if (passed <= 0) return "ok";
    const auto order = WebRequest::Post(server + "/tell", "clock +" + NumberText(passed), "text/plain");
    // Frames go on until the answer is there, since the request is carried along by them. What
    // they add to the lead goes to the server with the next call.
    order->Send();
    while (!order->IsDone()) Frame();
    if (!order->IsGood()) throw Failure("only the game's clock has moved, not the server's: " + order->Error());
    // Not reached after a failure, so the seconds that were not delivered are sent again next
    // time.
    secondsAhead = ahead;
    return "ok";
}

// Objects ------------------------------------------------------------------------------------------------------

// Instances of templates are called "Main_Settings_Dialog(Clone)".
static std::string_view PlainName(const SceneObject& object) {
    // Without the suffix find gives npos, and the whole name is left.
    const std::string_view name = object.name;
    return name.substr(0, name.find("(Clone)"));
}

// Compares from the end of the path: the last part with the object, the rest with any of its
// ancestors. Main_Settings_Dialog/close thus finds close in Main_Settings_Dialog(Clone) however
// deep it lies.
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

// Goes through children from last to first and asks the object itself after them. Of several
// matches the one latest in the order of siblings wins, and a child wins over its parent. What is
// inactive is left out with all below it.
static Ref<SceneObject> FindBelow(SceneObject& object, std::string_view path) {
    for (int i = object.ChildCount() - 1; i >= 0; --i)
        if (object.Child(i).IsActiveInHierarchy())
            if (const auto found = FindBelow(object.Child(i), path)) return found;
    return Matches(object, path) ? Ref<SceneObject>(&object) : nullptr;
}

// Never comes back empty-handed: callers may use the object without a check.
SceneObject& TestPlayer::Find(std::string_view path) {
    const auto found = FindBelow(SceneObject::Root(), path);
    if (!found) throw Failure("no active object is called " + std::string(path));
    return *found;
}

// On the screen, in pixels from the lower left.
Rect TestPlayer::ScreenRect(SceneObject& object) {
    // An object without a rectangle gives four equal corners, so an area of no size whose middle
    // is its position. For a turned one the result is the upright box around it.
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

// Text with line breaks would otherwise spoil the rule of one line for each thing listed.
std::string TestPlayer::OneLine(std::string text) { return Replaced(std::move(text), "\n", "\\n"); }

// Counts the object itself and the active ones below it. Children are indented by two more blanks;
// an inactive object ends the branch.
int TestPlayer::Describe(SceneObject& object, int depth, std::string& lines) {
    if (!object.IsActiveInHierarchy()) return 0;
    lines += std::string(2 + depth * 2, ' ') + object.name;
    std::string classes;
    for (const auto& component : object.Components())
        if (component.get() != &object.transform())
            classes += (classes.empty() ? "" : ",") + std::string(component->ClassName());
    if (!classes.empty()) lines += " [" + classes + "]";
    const Rect at = ScreenRect(object);
    // Turned back to pixels from the top, so the numbers can be used for tap and drag as they
    // stand.
    lines += Format(" {0} {1}", std::lround(at.x), std::lround(Screen::height - at.Top()));
    if (object.FindRect()) lines += Format(" {0} {1}", std::lround(at.width), std::lround(at.height));
    if (const auto text = object.GetComponent<::Text>()) lines += " \"" + OneLine(text->ShownText()) + "\"";
    lines += "\n";
    int count = 1;
    for (int i = 0; i < object.ChildCount(); ++i) count += Describe(object.Child(i), depth + 1, lines);
    return count;
}

// Without a path the children of the root are listed, but not the root.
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
    // The text may sit in an object below, so the path of a button gives its label.
    const auto text = Find(words[0]).GetComponentInChildren<::Text>();
    if (!text) throw Failure(std::string(words[0]) + " says nothing");
    return OneLine(text->ShownText());
}

// The player's hands ---------------------------------------------------------------------------------------------

void TestPlayer::Touch(Vector2 from, Vector2 to, int frames, bool isThrifty) {
    // Takes two frames more than asked for, one to press and one to let go: a tap with 3 lasts 5
    // frames.
    Input::Down(0, from);
    Frame();
    for (int i = 1; i <= frames; ++i) {
        // The steps are equal, and the last one ends at the goal. For a tap the finger rests.
        Input::Move(0, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        Frame();
    }
    // Set before the finger is lifted, so the frame that handles the release already belongs to
    // this command.
    SlowFrames::Act();
    // A window may have opened under his finger, with a pack just there.
    Input::Up(0, isThrifty && Lead::CostsMoney(Pointers::Selected()) ? Vector2() : to);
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
    // Refuses the tap when something foreign would get it, and names that. A hit on a part of the
    // target, or on something the target is part of, is fine, and so is no hit at all.
    if (hit && !hit->sceneObject().IsBelow(target) && !target.IsBelow(hit->sceneObject()))
        throw Failure(std::string(words[0]) + " lies under " + hit->sceneObject().name);
    Touch(at, at, 3);
    return "ok";
}

std::string TestPlayer::Drag(const Words& words) {
    // Both places are checked before the finger goes down, so a wrong one leaves no touch behind.
    Touch(Point(words[0], words[1]), Point(words[2], words[3]), 15);
    return "ok";
}

// Needs a field that has the focus, as after a tap on it. It is emptied first, so the word
// replaces its text; the following frame takes the typed word in.
std::string TestPlayer::Type(const Words& words) {
    const auto selected = Pointers::Selected();
    const auto field = selected ? selected->GetComponent<InputField>() : Ref<InputField>();
    if (!field || !field->IsFocused()) throw Failure("no field has the focus");
    field->SetText("");
    Input::typed = words[0];
    Frame();
    return "ok";
}

std::string TestPlayer::Back(const Words&) {
    SlowFrames::Act();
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
    // Comes before the dialog opens, so the time it takes to appear is counted from here.
    SlowFrames::Act();
    if (!DialogSample::Open(words[0], words.size() > 1 ? words[1] : ""))
        throw Failure("no sample opens " + std::string(words[0]));
    Frame();
    return "ok";
}

// Looking closer -------------------------------------------------------------------------------------------------

std::string TestPlayer::Shot(const Words& words) {
    const std::string file(words[0]);
    const auto take = [&] { return Drawing::Screenshot().Save(file); };
    if (!(SlowFrames::isOn ? SlowFrames::Beside(take) : take())) throw Failure(file + " cannot be made");
    return "ok";
}

std::string TestPlayer::Save(const Words& words) {
    JsonNode entry = NGameRuntime::UserData()->Document();
    // Each part of the path goes one level deeper: _energy/curValue takes _energy of the save,
    // then curValue in that. Without a word the whole save is shown.
    for (const auto key : words.empty() ? Words() : Split(words[0], '/')) entry = JsonNode(entry[key]);
    if (!entry) throw Failure("the save has no " + std::string(words[0]));
    // A single value is the whole answer, text without its quotes. Only objects and lists get
    // indented lines and a count.
    if (!entry.IsObject() && !entry.IsArray()) return entry.IsText() ? entry.Text() : entry.Print();
    return "  " + Replaced(entry.Print(true), "\n", "\n  ") + Format("\nentries: {0}", entry.Count());
}

// The word is one name in the value key data, not a path as in Save, and the value is kept as
// text.
std::string TestPlayer::Keep(const Words& words) {
    NGameRuntime::UserData()->ValueKeyData().SetValue(words[0], std::string(words[1]));
    return "ok";
}

// Sends the points to all three kinds of event, without asking which of them is running.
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
    // Each child of the audio manager must hold an AudioSource, as it is used without a check.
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
    // The table checks only how many words there are, not which.
    if (isAll && words[0] != "all") throw Failure("log takes other words; see playtest --help");
    std::string lines;
    int count = 0;
    // Moves on past lines of information too, even when they aren't listed, so a later "log all"
    // begins behind them.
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
    // Reset first, so "phone" alone ends an earlier trouble. After an unknown word the phone stays
    // in use, without trouble.
    Phone::trouble = PhoneTrouble::none;
    if (!words.empty() && !ParseExact(words[0], Phone::trouble))
        throw Failure("there is no trouble " + std::string(words[0]));
    return "ok";
}

std::string TestPlayer::Reminders(const Words&) {
    Phone::TakeOver();
    // The reminders are read while the game is in the background, and counted before it comes
    // back. The last line is the bare number.
    Loop::Pause(true);
    std::string list;
    for (const auto& reminder : Phone::Reminders())
        list += Format("  {0}: {1} | {2}\n", (reminder.dueMs - Clock::UtcMs()) / 1000, reminder.title, reminder.text);
    list += std::to_string(Phone::Reminders().size());
    Loop::Pause(false);
    return list;
}

std::string TestPlayer::Pause(const Words&) {
    // No frame runs between the two, so the game handles leaving and coming back at once.
    Loop::Pause(true);
    Loop::Pause(false);
    return "ok";
}

std::string TestPlayer::Resize(const Words& words) {
    // Fractions are cut off first, so 0.5 is refused as 0. Both sides are checked before either is
    // set, and no frame runs here: the game meets the new size in the next one.
    const int width = static_cast<int>(Number(words[0])), height = static_cast<int>(Number(words[1]));
    if (width < 1 || height < 1) throw Failure("no screen is so small");
    Screen::width = width;
    Screen::height = height;
    return "ok";
}

// The lists are filled only while SlowFrames is on; without it the answer is "frames: 0". The
// limit of 8 ms is about half a frame at 60 a second.
std::string TestPlayer::ListSlowFrames(const Words& words) {
    return SlowFrames::Frames(words.empty() ? 8 : Number(words[0]));
}
std::string TestPlayer::ListLooks(const Words& words) {
    // A limit of 0 lists each look that took any time at all.
    return SlowFrames::Looks(words.empty() ? 0 : Number(words[0]));
}
std::string TestPlayer::Memory(const Words&) { return SlowFrames::Memory(); }
std::string TestPlayer::CountDrawn(const Words&) { return SlowFrames::Drawn(); }

// The settings are flushed after Loop::Quit, so what the game sets while it ends is written as
// well.
std::string TestPlayer::Quit(const Words&) {
    Loop::Quit();
    Settings::Flush();
    isOver = true;
    return "ok";
}

// Neither ends the loop nor flushes the settings. isOver also keeps Do from calling Quit
// afterwards.
std::string TestPlayer::Kill(const Words&) {
    isOver = isKilled = true;
    return "ok";
}
