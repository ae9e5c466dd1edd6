#pragma once

#include "tables/NTableManager.h"

class Component;
class Image;

ENUM(ChangeNameMode, UserNmae, PetName)

// How players show themselves.
class NProfileHelper {
public:
    // None for an unknown id. Without a battle pass its avatars are shown as the default one.
    static TableRow<NTablePlayerAvatar> GetPlayerAvatarByID(int id);
    static TableRow<NTablePlayerAvatar> GetPlayerAvatarByIcon(std::string_view iconPath);  // the same
    // The row itself, also of a battle pass; the default one for an unknown id.
    static TableRow<NTablePlayerAvatar> GetPlayerAvatarByIdWithDefaultProtect(int id);
    static bool IsAvatarResourceReady(int avatarId);                // its picture needs no download any more
    static TableRow<NTableAvatarFrame> GetAvatarFrameById(int id);  // the default one for an unknown id
    static void AskForName(ChangeNameMode mode);                    // opens the dialog
    // The player's picture: one of the game's, or that of his account. The usual one stands for it until it has come
    // from `url`.
    static void ShowAvatar(Ref<Component> owner, Image& image, int id, const std::string& url);
};
