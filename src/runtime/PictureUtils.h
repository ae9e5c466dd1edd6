#pragma once

#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "tables/HomeTables.h"

class Image;
class Sprite;

// Shows pictures by path or by address: players, teams, rooms.
namespace GameUtils {

// Shows a picture of the game, or one from the web, instead of the image's own. Whatever order downloads end in, the
// image shows what was asked for last. A download belongs to the owner; without an active one it does not begin.
void OverrideSpriteByURL(Ref<Component> owner, Ref<Image> img, const std::string& url, bool withCache);
void ClearImageMap(const Ref<Image>& img);     // a download on its way will not show its picture
Routine DownLoadSpriteByURL(std::string url);  // only into the cache

// A player's picture: the number of one that the game has, or an address.
void SetAvatarImage(Image& img, const std::string& avatar, bool isSelf);
// By the path of its icon, which names a picture or a template. The first shows the usual one while its own has not
// been downloaded. False when there is nothing to show.
bool ShowAvatar(std::string_view templatePath, Image& icon);
bool ShowAvatarFunc(std::string_view templatePath, Image& icon);
// What templates have left below an image: its children whose names begin so, by default all avatars.
void DeleteAvatarObjects(SceneObject& root, std::string_view beginning = {});
void ShowBrandLogoFrame(Image& frameImage, int frameId);

void AssignRawImage(Image& img, std::string_view path);
// The plans of a room; none for one that does not exist.
std::string GetBlueprintPath(TableRow<NTableRoom> room, int part);  // 0: its plan, 1: what it can become
void GetBlueprintSpr0(TableRow<NTableRoom> room, Ref<Sprite>& spr0);
void GetBlueprintSpr(TableRow<NTableRoom> room, Ref<Sprite>& spr0, Ref<Sprite>& spr1);
// "Rooms/room3/art_res/sofa_art_res" for "Assets/Resources/Rooms/room3/art_res/sofa.png".
std::string GetRoomRawImgPathByOriginalPath(std::string_view originalPath, bool ignoreSfx = false);

}  // namespace GameUtils
