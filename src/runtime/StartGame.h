#pragma once

// Loads the tables and the player's save, and builds the first scene. The program has set the assets and the persistent
// folder before. `isGallery`: the game begins with the gallery of all dialogs.
void StartGame(bool isGallery = false);
