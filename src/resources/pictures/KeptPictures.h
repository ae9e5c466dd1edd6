#pragma once

#include <string_view>

// Pictures that the game has made of its own ones and keeps on this device. An update may bring others in their place:
// then they are made again.
namespace KeptPictures {

// Whether the one of that name was made of what is here now. `assetOrBundleName`: what it was made of; once that has
// left the device it counts for ever.
bool IsCurrent(std::string_view name, std::string_view assetOrBundleName);
void NoteMade(std::string_view name, std::string_view assetOrBundleName);

}  // namespace KeptPictures
