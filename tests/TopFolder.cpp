// Tests read the game's files by paths from the top folder, wherever they are started.
#include <filesystem>

static const bool isThere = (std::filesystem::current_path(TOP_FOLDER), true);
