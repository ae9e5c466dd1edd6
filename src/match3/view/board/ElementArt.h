#pragma once

#include <functional>

#include "engine/draw/Sprite.h"
#include "match3/view/board/NEraseMapBoard.h"

class ClipPlayer;

// Pictures of elements and goals, and what else the rest of the game asks the board's presentation for. NEraseManager
// knows the names.
namespace ElementArt {

// None for an empty name; an unknown one is logged, too.
Ref<Sprite> GetElementSprite(std::string_view resName);
Ref<Sprite> GetElementResource(NElementName name);
Ref<Sprite> GetTargetResource(NLvTarget target);
// Shows the goal of swapping these two specials, in the middle of the root.
void SetTargetResource(const std::vector<NLvTarget>& specials, SceneObject& root);

// Of a place in cells on the running level's board; zero without one.
Vector3 GetWorldPosByCoordinate(Vector2 coordinate);

// In real time, whatever the level's speed is. Calls back when it is over, or at once without such a clip.
void PlayAnimationIgnoreTimeScale(ClipPlayer& animation, std::string_view clipName,
                                  std::function<void()> callback = {});

// The board of a level, from "Dialogs/Game_Map_Board", with this class of board view.
Ref<SceneObject> MakeMapBoard();
template <class T>
Ref<T> LoadMapBoard() {
    const auto made = MakeMapBoard();
    return made ? Ref<T>(&made->AddComponent<T>()) : Ref<T>();
}

}  // namespace ElementArt
