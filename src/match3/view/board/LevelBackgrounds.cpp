/*
 * Keeps a level's background fitted to the screen, in the world and in the interface, and darkens
 * the world one after certain dialogs. Both kinds fit themselves again each frame, so a changed
 * screen size needs no event. OnDialog merely starts the dimming, and OnUpdate carries it out.
 */
#include "match3/view/board/LevelBackgrounds.h"

#include "core/bus/NGameEventComponent.h"
#include "engine/base/Contains.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "match3/model/NEraseManager.h"
#include "ui/dialogs/DialogEvents.h"

DESCRIBE(NEraseMapBackground) {
    OPTIONAL_FIELD(_fitMode);
    OPTIONAL_FIELD(_deeperDarkAlpha);
}

void NEraseMapBackground::OnWake() {
    picture = GetComponent<SpriteRenderer>();
    Listen(&NEraseMapBackground::OnDialog);
}

void NEraseMapBackground::OnStart() {
    // If the level's background is not found, the renderer keeps the sprite that it has.
    if (const auto sprite = Sprite::Find(NEraseManager::Instance().CurrentMatchBackground)) picture->sprite = sprite;
}

void NEraseMapBackground::FitImage() {
    if (!picture->sprite) return;
    const Vector2 seen = Camera::MainView().size, size = picture->sprite->size;
    // The larger ratio makes the picture cover the view while keeping its shape, so one direction
    // may reach beyond the screen.
    transform().SetLocalScale(_fitMode == FitMode::REAL_SIZE ? 1 : std::max(seen.x / size.x, seen.y / size.y));
}

void NEraseMapBackground::OnDialog(const DialogPush& event) {
    static constexpr std::array ends{"M3_Saving_Pot_Dialog", "Game_Level_Complete_Dialog",
                                     "Game_Extra_Level_Complete_Dialog"};
    _animationing |= Contains(ends, event.dialogName);
}

void NEraseMapBackground::OnUpdate() {
    FitImage();  // a phone may be unfolded
    if (!_animationing) return;
    // Brightness falls by 1 a second, so going from 1 to the default 0.4 takes 0.6 seconds.
    _curAlpha = std::max(_curAlpha - Time::delta, _deeperDarkAlpha);
    _animationing = _curAlpha > _deeperDarkAlpha;
    picture->color = {_curAlpha, _curAlpha, _curAlpha, 0.8f};
}

DESCRIBE(NEraseMapUIBackground) {}

void NEraseMapUIBackground::FitImage() {
    const auto canvas = Canvas::Above(sceneObject());
    const auto image = GetComponent<Image>();
    if (!canvas || !image || !image->GetSprite()) return;
    const Vector2 room = canvas->rect().Size(), size = image->GetSprite()->size;
    // The component must lie on an interface object, as the cast is not checked.
    auto& rect = static_cast<RectTransform&>(transform());
    rect.SetAnchoredPosition({});
    rect.SetSize(size * std::max(room.x / size.x, room.y / size.y));
}

DESCRIBE(NEraseCamera) {}

Ref<Camera> NEraseCamera::eraseCamera() const { return GetComponent<Camera>(); }
