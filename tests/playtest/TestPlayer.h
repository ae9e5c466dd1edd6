#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"
#include "match3/model/NCoordinate.h"

struct Lead;

// Plays the game for a tester who types commands. It steps the clock itself, as fast as the machine can.
class TestPlayer {
public:
    static const char* const help;

    enum class Guidance { None, Lessons, All };  // what interrupts the tester; All is what players get
    // Begins with that scene. What comes before the player's home, or the gallery, is over when this returns.
    bool Start(const std::string& scene, Guidance guidance = Guidance::None);
    // Carries a command out and gives the answer: what it lists, a line each behind two blanks, and one last line.
    std::string Do(std::string_view command);
    bool hasFailed = false;  // some command could not be carried out
    bool isOver = false;
    bool isKilled = false;  // the game must not get a chance to save anything
    std::string server;     // whose clock goes with the game's; "": none
    // So many seconds of real time a frame waits for a server's answer: they have no faster clock.
    static inline double patience = 1.0 / 60;
    static inline unsigned hitches = 0;  // one frame in twelve takes long, others for each number; 0: none

private:
    struct Command;
    struct Failure : std::runtime_error {
        using runtime_error::runtime_error;
    };
    using Words = std::vector<std::string_view>;
    static const std::vector<Command> commands;
    static constexpr double frameSeconds = 1.0 / 60;

    std::string Frames(const Words& words);
    std::string Wait(const Words& words);
    std::string Tap(const Words& words);
    std::string Drag(const Words& words);
    std::string Hover(const Words& words);
    std::string Press(const Words& words);
    std::string Fill(const Words& words);
    std::string Paint(const Words& words);
    std::string ListControls(const Words&);
    std::string Back(const Words&);
    std::string Type(const Words& words);
    std::string Open(const Words& words);
    std::string Language(const Words& words);
    std::string Tree(const Words& words);
    std::string Text(const Words& words);
    std::string Shot(const Words& words);
    std::string Sounds(const Words&);
    std::string SetClock(const Words& words);
    std::string Save(const Words& words);
    std::string Keep(const Words& words);
    std::string AddPoints(const Words& words);
    std::string ShowLog(const Words& words);
    std::string Board(const Words&);
    std::string Swap(const Words& words);
    std::string Moves(const Words& words);
    std::string Follow(const Words& words);
    std::string Roam(const Words& words);
    std::string Arrive(const Words&);
    std::string UseTool(const Words& words);
    std::string AutoRun(const Words& words);
    std::string SetLevel(const Words& words);
    std::string Tell(const Words& words);
    std::string PlayEvent(const Words& words);
    std::string UsePhone(const Words& words);
    std::string Reminders(const Words&);
    std::string Pause(const Words&);
    std::string Resize(const Words& words);
    std::string ListSlowFrames(const Words& words);
    std::string ListLooks(const Words& words);
    std::string Memory(const Words&);
    std::string CountDrawn(const Words&);
    std::string Quit(const Words&);
    std::string Kill(const Words&);

    void Take(const Lead& next);
    void ToggleAutoRun();
    static void Frame();
    static void Touch(Vector2 from, Vector2 to, int frames, bool isThrifty = false);
    static SceneObject& Find(std::string_view path);
    static Rect ScreenRect(SceneObject& object);  // in pixels from the lower left
    static bool IsOnScreen(Vector2 at);
    static std::string OneLine(std::string text);
    static int Describe(SceneObject& object, int depth, std::string& lines);  // how many there are
    static Vector2 FindControl(std::string_view label, std::string_view number);
    static float Number(std::string_view word);
    static Vector2 Point(std::string_view x, std::string_view y);
    static Vector2 PlaceOf(NCoordinate cell);

    Guidance guidance = Guidance::None;
    LogCapture log;
    long long secondsAhead = 0;  // of the real time, as the server knows it
    size_t shownLines = 0;
};
