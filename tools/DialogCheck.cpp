/*
 * Opens every sample of DialogSample::All() at three screen widths and in each given language, and
 * collects what is wrong as sentences in a set, so that equal ones merge. CheckDialogs drives it:
 * it starts the gallery for a width, looks at the opened dialog for texts, buttons, cover and
 * holes, and clears it away. In the default language it then lets other checks open the sample
 * again and play with taps and the back key. Time is simulated: animations and input get on only
 * while Wait runs frames. The checks share the dialog stack of NUIManager, so they must follow one
 * another.
 */
#include "DialogCheck.h"

#include <algorithm>
#include <cstdlib>

#include "core/scene/LayoutUtils.h"
#include "devtools/GalleryOpener.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/ViewMask.h"
#include "engine/web/Network.h"
#include "engine/window/Screen.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameSettings.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizationManager.h"

using Findings = std::set<std::string>;

// 30 November 2026, noon, the eve of the winter festival: samples may count on it, whenever they are checked.
static constexpr long long CHECKED_DAY = 1'796'040'000'000;

// Reads the size and language of the moment, so a finding must be worded before the next width or
// language is set.
static std::string Where(const std::string& path) {
    return Format("{0} at {1} x {2} in {3}", path, Screen::width, Screen::height, NGameSettings::GetSavedLanguage());
}

// Looks anywhere in the path, folders included, and heeds the case: "Gallery_People" is found,
// "gallery" is not.
bool IsForDevelopers(std::string_view templatePath) {
    return templatePath.find("Gallery") != templatePath.npos || templatePath.find("Debug") != templatePath.npos;
}

void CheckTexts(const std::string& path, SceneObject& root, bool withHidden, Findings& findings) {
    if (IsForDevelopers(path)) return;  // on large screens, in small letters
    for (const auto& text : root.GetComponentsInChildren<Text>(withHidden))
        if (!text->Fits())
            findings.insert(
                Format("{0}: \"{1}\" does not fit into {2}", Where(path), text->GetText(), text->sceneObject().name));
}

// What lies under a ViewMask is passed over, since a list that scrolls may well hold buttons
// outside the canvas. The rest must lie wholly within it.
static void CheckButtons(const std::string& path, SceneObject& root, Findings& findings) {
    const auto canvas = Canvas::Above(root);
    for (const auto& button : root.GetComponentsInChildren<Selectable>())
        if (!button->sceneObject().GetComponentInParent<ViewMask>() &&
            !GameUtils::Contains(canvas->rect(), button->rect()))
            findings.insert(Format("{0}: {1} reaches beyond the screen", Where(path), button->sceneObject().name));
}

// Pictures take touches. One that lies on a button without belonging to it is a hole in it.
static void CheckHoles(const std::string& path, const SceneObject& root, Findings& findings) {
    constexpr float large = 100;  // what is larger is a panel, and hides the button
    const auto buttons = root.GetComponentsInChildren<Button>();
    for (const auto& picture : Canvas::TouchableBelow(root)) {
        const Rect area = picture->rect().WorldBounds();
        // Only a small picture that belongs to no Selectable and is itself what a touch at its
        // centre meets can be a hole. If something else is hit there, that one takes the touch.
        if (std::max(area.width, area.height) > large || picture->sceneObject().GetComponentInParent<Selectable>() ||
            Canvas::HitAny(WorldToPixels(Camera::MainView(), area.Center())) != picture)
            continue;
        // Two opposite corners inside the button mean that the whole picture is: one from (10, 10)
        // to (50, 50) lies on a button from (0, 0) to (100, 60). A picture that juts out over the
        // edge is not reported.
        for (const auto& button : buttons)
            if (const Rect below = button->rect().WorldBounds();
                below.Contains({area.x, area.y}) && below.Contains({area.Right(), area.Top()}))
                findings.insert(Format("{0}: {1} takes the touches of {2} below it", Where(path),
                                       picture->sceneObject().name, button->sceneObject().name));
    }
}

// Pictures of the size of a screen end somewhere, and rooms of a phone are seen on tablets, too.
static void CheckCover(const std::string& path, const NGameDialogBase& dialog, Findings& findings) {
    if (!dialog.isFullScreen() || IsForDevelopers(path)) return;
    const Rect screen = Canvas::Above(dialog.sceneObject())->rect().WorldBounds();
    const auto pictures = dialog.sceneObject().GetComponentsInChildren<Image>();
    // Probes lie one hundredth of the size inside each corner: on a canvas 1000 wide, 10 from the
    // left and 10 from the right edge.
    for (const Vector2 part : {Vector2{0.01f, 0.01f}, {0.99f, 0.01f}, {0.01f, 0.99f}, {0.99f, 0.99f}}) {
        const Vector2 place = Vector2{screen.x, screen.y} + screen.Size() * part;
        // One fully opaque picture must contain the point, but each corner may have a different
        // one. An alpha of 0.99 does not count.
        if (std::none_of(pictures.begin(), pictures.end(), [&](const auto& picture) {
                return picture->color.a == 1 && picture->rect().WorldBounds().Contains(place);
            })) {
            // One bare corner is enough. The sentence does not name the corner, so another would
            // only repeat it.
            findings.insert(Where(path) + " does not cover the screen");
            return;
        }
    }
}

// False for a template without a dialog component and for panels. The slash makes the whole file
// name count: a sample "Shop" serves "dialogs/Shop" but not "dialogs/BigShop".
bool LacksSample(const std::string& path, const SceneObject& root) {
    const auto dialog = root.GetComponent<NGameDialogBase>();
    const auto samples = DialogSample::All();
    return dialog && dialog->DialogType != NGameDialogBase::DialogTypes::Panel &&
           std::none_of(samples.begin(), samples.end(),
                        [&](const auto* sample) { return path.ends_with(Format("/{0}", sample->name)); });
}

// Runs whole frames of 0.05 seconds, the clock ahead of the loop so that the frame sees the new
// time. Wait(0.05) is one frame, Wait(0.1) two; a rest is rounded up to a full frame.
static void Wait(double seconds) {
    for (double time = 0; time < seconds; time += 0.05) {
        Clock::Advance(0.05);
        Loop::Frame(0.05);
    }
}

// Press and release fall into different frames, so that the loop sees both. The place is measured
// once: if the object moves meanwhile, the release still comes where the press was.
static void Tap(const SceneObject& object) {
    const Vector2 at = WorldToPixels(Camera::MainView(), object.FindRect()->WorldBounds().Center());
    Input::Down(0, at);
    Wait(0.05);
    Input::Up(0, at);
    Wait(0.05);
}

// The one that closes it, else the one that it asks for: that stands last.
static Ref<Button> MainButton(const NGameDialogBase& dialog) {
    const auto buttons = dialog.sceneObject().GetComponentsInChildren<Button>();
    for (const auto& button : buttons)
        if (button->sceneObject().name == "close") return button;
    // Null when there is no button at all; callers must test for that.
    return buttons.empty() ? nullptr : buttons.back();
}

// It is not enough that the stack is back to `below`: a touch in the middle of the screen must
// also reach it, so a cover left behind counts as not free.
static bool IsScreenFree(const Ref<NGameDialogBase>& below) {
    const auto hit = Canvas::HitAny(Screen::Size() / 2);
    return NUIManager::Instance()->GetTop() == below && hit && hit->sceneObject().IsBelow(below->sceneObject());
}

// Opens the sample afresh for each way out, first its button, then the back key. `below` is taken
// before the first opening, as the mark to which the stack must return.
static void CheckClosing(const DialogSample& sample, Findings& findings) {
    const auto below = NUIManager::Instance()->GetTop();
    for (const bool isBack : {false, true}) {
        const auto dialog = DialogSample::Open(sample.name, sample.state);
        // Leaves the loop rather than the function, so that what has just been opened is still
        // cleared below.
        if (!dialog || dialog->DialogType != NGameDialogBase::DialogTypes::Popup) break;
        Wait(3);  // whatever moves has come to rest
        // Some first tell what that costs, or offer something else.
        for (int presses = 0; presses < 2 && !IsScreenFree(below); ++presses) {
            // The second press goes to whatever is on top by then, which may be another dialog
            // with a main button of its own. Without a button nothing is pressed and only time
            // passes.
            const auto top = NUIManager::Instance()->GetTop();
            const auto button = top && top != below ? MainButton(*top) : Ref<Button>();
            if (isBack)
                Input::backPressed = true;
            else if (button)
                Tap(button->sceneObject());
            Wait(1);
        }
        if (!IsScreenFree(below))
            findings.insert(Where(sample.name) + (isBack ? ": the back key" : ": its button") + " does not close it");
    }
    NUIManager::Instance()->ClearDialogsTillLevel(1);
    Wait(1);
}

// A hasty player taps and presses while it still opens, and twice. Then he must get out as always.
static void CheckHaste(const DialogSample& sample, Findings& findings) {
    const auto below = NUIManager::Instance()->GetTop();
    const auto dialog = DialogSample::Open(sample.name, sample.state);
    if (!dialog || dialog->DialogType != NGameDialogBase::DialogTypes::Popup) return;
    // There is no wait after opening, so the first tap falls into the opening itself. A round
    // takes three frames, two for the tap and one for the back key. `dialog` is asked again before
    // each step, as the one before may have closed it.
    for (int i = 0; i < 2; ++i) {
        if (const auto button = dialog ? MainButton(*dialog) : Ref<Button>()) Tap(button->sceneObject());
        if (dialog) Input::backPressed = true;
        Wait(0.05);
    }
    Wait(3);
    // From here on only the back key is used, with up to 4.5 seconds in all for getting out.
    for (int i = 0; i < 3 && !IsScreenFree(below); ++i) {  // it may have led him on, or shows him something first
        Input::backPressed = true;
        Wait(1.5);
    }
    if (!IsScreenFree(below)) findings.insert(Where(sample.name) + ": a hasty player does not get out");
    NUIManager::Instance()->ClearDialogsTillLevel(1);
    Wait(1);
}

// A button counts if it is interactable and a touch at its centre arrives below it. One that is
// merely visible under a cover does not.
static bool HasAnswer(const SceneObject& dialog) {
    const auto buttons = dialog.GetComponentsInChildren<Button>();
    return std::any_of(buttons.begin(), buttons.end(), [](const auto& button) {
        const auto hit = Canvas::HitAny(WorldToPixels(Camera::MainView(), button->rect().WorldBounds().Center()));
        return button->IsInteractable() && hit && hit->sceneObject().IsBelow(button->sceneObject());
    });
}

// A page covers it amid what it shows. Once that has gone, it must come to its end as always.
static void CheckCovering(const DialogSample& sample, Findings& findings) {
    const auto ui = NUIManager::Instance();
    // Indexed by whether the page came: [0] is the undisturbed run, [1] the covered one.
    bool hasAnswer[2] = {};
    for (const bool isCovered : {false, true}) {
        DialogSample::Open(sample.name, sample.state);
        Wait(0.8);
        // The page comes 0.8 seconds after the opening and stays for 0.2, so it cuts into what is
        // still moving.
        if (isCovered) {
            const auto page = DialogSample::Open("Gallery_People");
            Wait(0.2);
            ui->PopDialog(page);
        }
        Wait(10);
        // Asks the dialog on top, which after ten seconds need not be the one that was opened.
        hasAnswer[isCovered] = HasAnswer(ui->GetTop()->sceneObject());
        ui->ClearDialogsTillLevel(1);
        Wait(1);
    }
    // The undisturbed run is the measure: a sample that has no answering button even then is not
    // blamed on the page.
    if (hasAnswer[false] && !hasAnswer[true])
        findings.insert(Where(sample.name) + ": nothing answers once a page has covered it");
}

void CheckDialogs(const std::vector<std::string>& languages, Findings& findings) {
    // An array and not a pointer to a literal, since mkdtemp writes the real name over the six X.
    // Thus `folder` names the right directory when it is removed at the end.
    char folder[] = "/tmp/dialogs.XXXXXX";
    files::SetPersistentFolder(mkdtemp(folder));
    for (const int width : {922, 1364, 1792}) {  // 6:5, 16:9, 21:9
        Screen::width = width;
        Screen::height = 768;
        // Set before StartGallery, so that the gallery starts under these conditions. The clock
        // goes back to the same moment for each width.
        Network::SetReachability(NetworkReachability::None);
        Clock::Stop(CHECKED_DAY);
        StartGallery();
        Wait(0.1);
        NEventManager::Instance()->Send<BlockStory>();  // a dialog that closes may begin one
        for (const auto& language : languages) {
            NGameSettings::Instance()->SetCurrentLanguage(language);
            for (const DialogSample* sample : DialogSample::All()) {
                // Lives for one round of the loop, so it gathers the log of all checks of this
                // sample, and of no other.
                const LogCapture log;
                const auto dialog = DialogSample::Open(sample->name, sample->state);
                if (dialog) CheckButtons(sample->name, dialog->sceneObject(), findings);
                Wait(0.1);  // what it says may be filled in at its start
                if (dialog) CheckTexts(sample->name, dialog->sceneObject(), false, findings);
                if (dialog) CheckCover(sample->name, *dialog, findings);
                if (dialog) CheckHoles(sample->name, dialog->sceneObject(), findings);
                // The dialog must be gone before the next checks, which take what is on top as the
                // ground to return to.
                NUIManager::Instance()->ClearDialogsTillLevel(1);
                Wait(0.5);
                // How a dialog behaves is tried in one language only, and not at all if
                // `languages` lacks the default one. The covering, with over twenty simulated
                // seconds per sample, runs at the middle width alone.
                if (language == NLocalizationManager::DEFAULT_LANG) {
                    CheckClosing(*sample, findings);
                    if (width == 1364) CheckCovering(*sample, findings);
                    CheckHaste(*sample, findings);
                }
                // Worded without size and language, so a line that is logged alike in every round
                // ends up as one finding.
                for (const auto& line : log.lines)
                    if (line.kind != LogKind::Info) findings.insert(std::string(sample->name) + ": " + line.text);
            }
        }
        Loop::Reset();
    }
    files::Remove(folder);
}
