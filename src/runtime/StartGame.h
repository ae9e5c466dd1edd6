#pragma once

// Builds the first scene. The program has set the assets and the persistent folder before.
void StartGame();
