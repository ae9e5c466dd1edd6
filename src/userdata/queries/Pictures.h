#pragma once

#include "tables/NTableManager.h"

// Avatars, albums and their photos.
namespace NGameTableTools {

int GetFaceBookAvatorId();
int GetDefaultAvatarId();
// Whether the icon is a whole scene, not a picture; then also its name.
bool IsAvatarTemplate(std::string_view iconPath, std::string& fileName);
std::string GetAvatarIconPath(TableRow<NTableItem> item);  // "": there is none
TableRow<NTablePlayerAvatar> GetPlayerAvatarByIcon(std::string_view iconPath);

const std::vector<std::string>& GetPhotosInAlbum(TableRow<NTableAlbum> album);
const std::vector<std::string>& GetPhotosInAlbum(int albumId);
TableRow<NTableAlbum> GetAlbumByPhoto(std::string_view photoId);
bool IsPhotoFromTotalRecharge(std::string_view photoId);
TableRow<NTablePhoto> GetPhotoByResource(std::string_view path);

}  // namespace NGameTableTools
