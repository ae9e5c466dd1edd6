/*
 * Finds sprites for elements and goals, and offers a few services around the level's board. Most
 * lookups ask NEraseManager for a resource name and pass it to GetElementSprite, which turns it
 * into a sprite.
 */
#include "match3/view/board/ElementArt.h"

#include <array>

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "match3/model/NEraseManager.h"

Ref<Sprite> ElementArt::GetElementSprite(std::string_view resName) {
    if (resName.empty()) return {};
    // Names with this prefix are given without their folder, which is added here.
    const bool isFestive = resName.starts_with("m3_element_");
    const auto sprite = Sprite::Find(isFestive ? "Match3/Texture/festival/" + std::string(resName) : resName);
    if (!sprite) LogError("can't find element res: {0}", resName);
    return sprite;
}

Ref<Sprite> ElementArt::GetElementResource(NElementName name) {
    // Falls ask for every new piece.
    struct Known {
        std::string resource;
        Ref<Sprite> sprite;
    };
    // Indexed by the element's enum value, so name must be below COUNT. The resource name is
    // compared at each call, because the manager may answer differently later; an entry without a
    // sprite is looked up again.
    static std::array<Known, static_cast<size_t>(NElementName::COUNT)> known;
    Known& last = known[static_cast<size_t>(name)];
    std::string resource = NEraseManager::Instance().GetElementResource(name);
    if (!last.sprite || resource != last.resource) last = {resource, GetElementSprite(resource)};
    return last.sprite;
}

Ref<Sprite> ElementArt::GetTargetResource(NLvTarget target) {
    return GetElementSprite(NEraseManager::Instance().GetTargetResource(target));
}

void ElementArt::SetTargetResource(const std::vector<NLvTarget>& specials, SceneObject& root) {
    const std::string path = NEraseManager::GetSwapTargetResource(specials);
    if (!path.empty()) Template::Instantiate(path, &root);
}

Vector3 ElementArt::GetWorldPosByCoordinate(Vector2 coordinate) {
    const auto board = NEraseMapBoard::Current();
    return board ? board->Coordinate2WordPos(coordinate.x, coordinate.y) : Vector3();
}

void ElementArt::PlayAnimationIgnoreTimeScale(ClipPlayer& animation, std::string_view clipName,
                                              std::function<void()> callback) {
    // The clip is slowed by the factor that the delay is stretched by: at a time scale of 2, a
    // clip of 1 second gets speed 0.5 and a delay of 2. A scale of 0 would divide by zero, so the
    // speed is left alone.
    const float timeScale = NEraseManager::Instance().timeScale;
    if (timeScale != 0) animation.SetSpeed(clipName, 1 / timeScale);
    if (animation.Play(clipName))
        BehaviourExt::Delay(animation, animation.Length(clipName) * timeScale, std::move(callback));
    else if (callback)
        callback();
}

Ref<SceneObject> ElementArt::MakeMapBoard() {
    const auto made = Template::Instantiate("Dialogs/Game_Map_Board");
    if (!made) LogError("Load map Game_Map_Board failed!");
    return made;
}
