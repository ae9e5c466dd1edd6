/*
 * Looks at the running game and picks what a player could do next: a place to tap, a field to type
 * in or a move on the board. Find goes from the most pressing to the least, first the lessons,
 * then the main screen or whichever dialog is on top. Its helpers turn objects into pixels and ask
 * the canvas what a tap there would hit, so that covered buttons are passed over. Nothing is
 * tapped or remembered here. An empty result means to wait and ask again, and hasWaitedLong then
 * opens choices that were held back.
 */
#include "playtest/Lead.h"

#include <cstdlib>

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "home/main/NMainDialog.h"
#include "home/story/NIntroDialog.h"
#include "home/story/NIntroMask.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

static Vector2 Pixels(const Vector3& place) { return WorldToPixels(Camera::MainView(), place); }

static std::optional<Lead> TapOn(Vector2 at, const SceneObject& target) {
    if (at.x < 0 || at.y < 0 || at.x > Screen::Size().x || at.y > Screen::Size().y) return {};
    const auto hit = Canvas::HitAny(at);
    // The hit may be a part of the target, such as its label, or something the target is a part
    // of. Anything else lies over it and would take the tap.
    if (!hit || !(hit->sceneObject().IsBelow(target) || target.IsBelow(hit->sceneObject()))) return {};
    return Lead{Lead::Kind::Tap, at, at};
}

// Tries the centre alone, so a target covered just there counts as out of reach.
static std::optional<Lead> TapOn(const SceneObject& target) {
    const Rect area = target.FindRect()->WorldBounds();
    return TapOn(Pixels({area.Center().x, area.Center().y, 0}), target);
}

static bool Shows(const Image& image, std::string_view sprite) {
    const auto shown = image.ShownSprite();
    return image.IsActiveAndEnabled() && shown && shown->name == sprite;
}

// --- Lessons --------------------------------------------------------------------------------------------------------

static std::optional<Lead> Follow(const NIntroDialog& lesson) {
    if (!lesson.IsShown()) return {};
    const NIntroMask& mask = lesson.Mask();
    // An enabled image on an object named "on" is the sign that the speech has ended. It matters
    // after the loop, when no hand was found.
    bool isSpeechOver = false;
    for (const auto& image : lesson.sceneObject().GetComponentsInChildren<Image>()) {
        isSpeechOver |= image->sceneObject().name == "on" && image->IsActiveAndEnabled();
        if (!Shows(*image, "Interface/hand")) continue;
        if (mask.TouchableArea) {  // the dark takes what goes beside it
            const Vector2 at = Pixels(image->sceneObject().Parent()->transform().Position());
            const auto hit = Canvas::HitAny(at);
            // As long as the lesson itself would take the tap, or nothing would, there is nothing
            // to do but wait.
            if (!hit || hit->sceneObject().IsBelow(lesson.sceneObject())) return {};
            return Lead{Lead::Kind::Tap, at, at};
        }
        if (mask.CoordAreas.empty()) return {};
        const BoardArea& area = mask.CoordAreas.front();
        const auto place = [](float x, float y) {
            const NCoordinate cell{static_cast<int>(x), static_cast<int>(y)};
            return Pixels(NEraseMapController::Current()->eraseMapBoard().Coordinate2WordPos(cell));
        };
        // Two neighbouring cells have 2 + 1 = 3 as the sum of their sides. For an area at 3,4 that
        // is 2 wide and 1 high, the lead goes from cell 3,4 to 3 + 2 - 1, 4 + 1 - 1 = 4,4. Areas
        // of other sizes get a tap on their first cell.
        const bool isPair = area.width + area.height == 3;
        const Vector2 from = place(area.x, area.y);
        return Lead{Lead::Kind::Tap, from, isPair ? place(area.x + area.width - 1, area.y + area.height - 1) : from};
    }
    // Without a hand, a tap in the middle takes the lesson further, but not before the speech has
    // ended.
    if (!isSpeechOver) return {};
    const Vector2 middle = Screen::Size() / 2;
    return Lead{Lead::Kind::Tap, middle, middle};
}

// --- Everything else ------------------------------------------------------------------------------------------------

// The hands of the main screen point with their own place.
static std::optional<Lead> FollowHand(const NMainDialog& main) {
    for (const auto& image : main.sceneObject().GetComponentsInChildren<Image>()) {
        if (!Shows(*image, "Interface/hand")) continue;
        const SceneObject& hand = *image->sceneObject().Parent();
        const Vector2 at = Pixels(hand.transform().Position());
        const auto hit = Canvas::HitAny(at);
        if (!hit) continue;
        // The last value tells that the tap starts the next level, which is so when the hand
        // points at "play".
        return Lead{Lead::Kind::Tap, at, at, hit->sceneObject().name == "play"};
    }
    return {};
}

// True for a price in dollars and for one in gems that the player can't pay. With 50 gems a price
// of 90 counts and one of 50 does not, so gems at hand may be spent. Something that is no button
// costs nothing.
bool Lead::CostsMoney(const Ref<SceneObject>& button) {
    if (!button || !button->GetComponent<Button>()) return false;
    bool isForGems = false;
    // All images have to be looked through before the texts, because a number in "price" means
    // gems only beside a gem.
    for (const auto& image : button->GetComponentsInChildren<Image>()) isForGems |= Shows(*image, "Icon/item/gem");
    for (const auto& text : button->GetComponentsInChildren<Text>()) {
        if (text->GetText().find('$') != std::string::npos) return true;
        const bool isPrice = isForGems && text->sceneObject().name == "price";
        if (isPrice && std::atoll(text->GetText().c_str()) > NGameRuntime::UserData()->GetGems()) return true;
    }
    return false;
}

static bool IsGreen(const Button& button) {
    const auto image = button.GetComponent<Image>();
    return image && (Shows(*image, "Interface/button_green") || Shows(*image, "Interface/round_green"));
}

static std::optional<Lead> PressGreenButton(const SceneObject& where) {
    const auto buttons = where.GetComponentsInChildren<Button>();
    // Goes from the last button to the first. One that is covered or costs money is passed over,
    // and the search goes on.
    for (auto button = buttons.rbegin(); button != buttons.rend(); ++button)
        if (IsGreen(**button))
            if (const auto tap = TapOn((*button)->sceneObject()); tap && !Lead::CostsMoney(&(*button)->sceneObject()))
                return tap;
    return {};
}

std::optional<Lead> Lead::Find(bool hasWaitedLong) {
    const auto dialogs = NUIManager::Instance();
    for (const auto& lesson : dialogs->sceneObject().GetComponentsInChildren<NIntroDialog>()) {
        const auto next = Follow(*lesson);
        // A lesson on the screen decides alone: even its empty answer keeps the dialogs below from
        // being touched, until the wait has been long.
        if (next || !hasWaitedLong) return next;  // else it waits itself, for a present to be taken
    }
    const auto top = dialogs->GetTop();
    if (!top) return {};
    if (const auto main = top.As<NMainDialog>()) {
        auto next = PressGreenButton(*main->DecorationParent());
        if (!next) next = FollowHand(*main);
        if (next || !hasWaitedLong) return next;
        // Starting a level comes last, so that green buttons and hands get their chance while the
        // wait is still short.
        for (const auto& button : main->sceneObject().GetComponentsInChildren<Button>())
            if (button->sceneObject().name == "play" && (next = TapOn(button->sceneObject()))) {
                next->isIntoNextLevel = true;
                return next;
            }
        return {};
    }
    const auto level = NEraseMapController::Current();
    // Carries no place, as the choice of the move is left to the caller. On an awaited move the
    // buttons around the board are not considered.
    if (level && level->IsMoveAwaited()) return Lead{Kind::Move};
    // A field that has text is passed over, so that the next call gets on to the buttons.
    for (const auto& field : top->sceneObject().GetComponentsInChildren<InputField>())
        if (field->GetText().empty())
            if (auto tap = TapOn(field->sceneObject())) return tap->kind = Kind::Type, tap;
    const auto buttons = top->sceneObject().GetComponentsInChildren<Button>();
    for (const auto& button : buttons)  // nothing else on the explored map leads to the next level
        if (hasWaitedLong && button->sceneObject().name == "home") return TapOn(button->sceneObject());
    const bool hasLost = level && level->eraseRuntime()->IsLevelEnded();  // and can't pay for more
    // Must come before the green buttons, which would otherwise be pressed first after a lost
    // level.
    for (const auto& button : buttons)
        if (hasLost && button->sceneObject().name == "end") return TapOn(button->sceneObject());
    if (const auto green = PressGreenButton(top->sceneObject())) return green;
    // A width of 0 belongs to a button that is still growing. Returning nothing keeps the names
    // below from being tapped in its stead; after a long wait it holds up nothing.
    for (const auto& button : buttons)  // one that still comes in is waited for
        if (!hasWaitedLong && IsGreen(*button) && button->sceneObject().FindRect()->WorldBounds().width == 0) return {};
    // The order of the buttons decides, not that of the names: an earlier "close" is taken before
    // a later "tap".
    for (const auto& button : buttons)
        for (const char* name : {"tap", "everywhere", "close", "once", "giveup"})
            if (button->sceneObject().name == name)
                if (const auto tap = TapOn(button->sceneObject())) return tap;
    return {};
}
