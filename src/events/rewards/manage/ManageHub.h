#pragma once

#include <functional>
#include <string_view>

class Payout;

// What others ask of the hub with the tasks, the album and the achievements.
namespace ManageHub {

void Open(std::string_view page);  // "Quest", "Album", "Achievement"; "": what waits there for the player
void Close(std::function<void()> then);
void Keep(const Payout& reward);  // until it closes; its counter goes on at once while there is no hub

}  // namespace ManageHub
