/*
 * Shows a logo in the first scene, changes to the next scene behind it and fades it out there. The
 * routine started by OnStart sets the whole order, and it goes on across the change because its
 * object survives scenes. The pictures of the next scene are prepared during the wait.
 */
#include "runtime/start/NSplashSceneManager.h"

#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/draw/DrawTemplates.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Loop.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"

DESCRIBE(NMainSplashDialog) {
    FIELD(logo);
    FIELD(bg);
}
DESCRIBE(NSplashSceneManager) {
    OPTIONAL_FIELD(splashDialog);
    FIELD(nextScene);
    OPTIONAL_FIELD(nextPictures);
}

static constexpr float fadeSeconds = 0.5f;

static void Trace(const char* step) { LogInfo("LoadAsyncScene ==> {0}", step); }

static Tween Fade(Image& image, float alpha) {
    Tween fade(image);
    fade.Change(Bind(&image, [&image] { return image.color.a; }),
                Bind(&image, [&image](float value) { image.color.a = value; }), alpha, fadeSeconds);
    fade.Ease(Easing::OutSine);
    return fade;
}

void NMainSplashDialog::OnStart() { logo->color = {1, 1, 1, 0}; }

void NMainSplashDialog::FadeIn() {
    Trace("FadeIn");
    Fade(*logo, 1).Delay(0.3f);
}

void NMainSplashDialog::FadeOut() {
    Trace("FadeOut");
    // Given up before the fade, so that the fading picture does not catch touches meant for the
    // new scene.
    logo->takesTouches = bg->takesTouches = false;
    Fade(*logo, 0);
    Fade(*bg, 0);
}

void NSplashSceneManager::OnWake() { sceneObject().survivesScenes = true; }

Routine NSplashSceneManager::LoadAsyncScene() {
    Trace("1");
    if (splashDialog) splashDialog->FadeIn();
    Trace("2");
    for (const auto& picture : nextPictures) Texture::Prepare(picture->texture, [] {});
    // The logo is fully visible after 0.3 + 0.5 = 0.8 seconds, which leaves it 1.7 seconds at full
    // strength.
    co_await Seconds(2.5f);
    Trace("3");
    Loop::ChangeScene(nextScene);
    Trace("4");
    co_await Until([this] { return Loop::scene == nextScene; });
    Trace("5");
    if (splashDialog) splashDialog->FadeOut();
    // Lets the fade run to its end before the object goes.
    co_await Seconds(fadeSeconds);
    sceneObject().Destroy();
}
