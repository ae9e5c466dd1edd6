/*
 * Hides a change of scenes behind a cover. CoverScreen picks the look for the kind of change,
 * MakeFadeScreen builds the cover, and RunScreenFade plays it in, lets the caller change the
 * scene, waits for that to end and plays it out.
 */
#include <algorithm>
#include <memory>
#include <optional>

#include "core/scene/SceneUtils.h"
#include "engine/base/Log.h"
#include "engine/draw/Drawing.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "match3/model/NEraseManager.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "ui/SoundEvents.h"
#include "ui/prompts/NCommonPromptLayer.h"
#include "ui/prompts/NSceneChangeBase.h"
#include "ui/widgets/CoversScreen.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NSceneChangeBase) {}

// Without gaps, whatever the shape of the screen, and whatever becomes of it meanwhile: one unit high, the picture is
// smaller than any screen, and is enlarged until it covers it.
static void CoverWith(Image& image, Ref<Sprite> picture) {
    image.SetSprite(picture);
    // A picture of 1920 x 1080 becomes about 1.78 x 1.
    image.rect().SetSize(picture->size / picture->size.y);
    GameUtils::GetOrAddComponent<CoversScreen>(image.sceneObject());
}

SceneObject& NCommonPromptLayer::MakeFadeScreen(const ScreenFade& event, const ScreenFadeConfig& config) {
    Ref<SceneObject> screen;
    // A path in the event goes before the dialog of the configuration. If nothing can be made from
    // it, the dialog is not tried, and the empty object below takes its place.
    if (!event.assignTemplatePath.empty()) {
        screen = NResourceManager::CreateSync<SceneObject>(event.assignTemplatePath);
        if (screen) screen->SetParent(&sceneObject(), false);
    } else if (config.dialog) {
        screen = &Template::Copy(*config.dialog, &sceneObject());
    }
    if (!screen) screen = &SceneObject::Create("", &sceneObject());  // nothing is shown, and all goes on
    screen->name = ToText(event.fadeType);
    screen->SetActive(true);
    if (const auto change = screen->GetComponent<NSceneChangeBase>()) change->Init(event.fadeType);
    const auto background = event.fadeType == NGameTableTools::GetScreenFadeType() ? screen->Find("bg") : nullptr;
    const auto image = background ? background->GetComponent<Image>() : Ref<Image>();
    const auto& path = NEraseManager::Instance().CurrentMatchBackground;
    if (image && !path.empty())
        if (const auto picture = NResourceManagerEx::Instance().GetOrCreateImageOrRawSpriteFromCache(path))
            CoverWith(*image, picture);
    return *screen;
}

void NCommonPromptLayer::CoverScreen(const ScreenFade& event) {
    ScreenFadeConfig config;
    if (!screenFadeCfgs.empty()) {
        const auto own = std::find_if(screenFadeCfgs.begin(), screenFadeCfgs.end(),
                                      [&](const auto& known) { return known.type == event.fadeType; });
        // A copy, since the event may replace the closing clip for this one change. With an empty
        // list there is neither clip nor sound.
        config = own == screenFadeCfgs.end() ? screenFadeCfgs.front() : *own;
    }
    if (!event.assignFadeOutAnimName.empty()) config.fadeOutAnim = event.assignFadeOutAnimName;
    auto& screen = GameUtils::GetOrAddComponent<NComponentBase>(MakeFadeScreen(event, config));
    StartRoutine(RunScreenFade(event, config, &screen));
}

// Whatever is missing or fails, it comes to its end.
Routine NCommonPromptLayer::RunScreenFade(ScreenFade event, ScreenFadeConfig config, Ref<NComponentBase> screen) {
    // The waits are built on what this returns; a cover that has gone counts as 0.
    const auto play = [screen](const std::string& clip) { return screen ? screen->PlayAnimation(clip) : 0; };
    CountScreenFades(1);
    if (!config.sound.empty()) Send(PlaySound::Create(config.sound));
    co_await Seconds(play(config.fadeInAnim) + 0.1f);
    std::optional<Drawing::Cover> cover(std::in_place);

    // The receiver may also fail, or lose the function that it should call.
    std::weak_ptr<bool> watched;
    if (event.onFadeInFinish)
        Guarded("a change of scenes", [&] {
            const auto isCovered = std::make_shared<bool>(true);
            watched = isCovered;
            // The function given away is what keeps the flag alive. Calling it clears the flag,
            // and dropping it uncalled frees the flag, so that `watched` expires; either ends the
            // wait below. Without onFadeInFinish, `watched` is empty from the start and nothing is
            // waited for.
            event.onFadeInFinish([isCovered] { *isCovered = false; });
        });
    co_await Until([watched] {
        const auto isCovered = watched.lock();
        return !isCovered || !*isCovered;
    });

    co_await Seconds(0.5f);
    co_await Drawing::DecodePictures();  // else the cover would stick while it opens
    cover.reset();
    if (!config.sound.empty()) Send(PlaySound::Create(config.sound));
    co_await Seconds(play(config.fadeOutAnim));
    if (screen) screen->sceneObject().Destroy();
    if (event.onFadeOutFinish) Guarded("the end of a screen fade", event.onFadeOutFinish);
    // Last of all, so ScreenFadeState still reports a cover while onFadeOutFinish runs.
    CountScreenFades(-1);
}

// Several may cover the screen at once.
void NCommonPromptLayer::CountScreenFades(int change) {
    const bool was = screenFades > 0;
    screenFades += change;
    // Only the steps between 0 and 1 are reported; a second cover, from 1 to 2 and back, changes
    // nothing for the listeners.
    if (was != (screenFades > 0)) NotifyProperty<ScreenFadeState>();
}
