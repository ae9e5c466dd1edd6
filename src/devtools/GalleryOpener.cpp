/*
 * Opens the gallery dialog once loading has finished. StartGallery changes to its scene and runs
 * frames of zero length until some dialog is on top.
 */
#include "devtools/GalleryOpener.h"

#include "engine/scene/Loop.h"
#include "runtime/start/StartEvents.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(GalleryOpener) {}

void GalleryOpener::OnStart() {
    Listen<LoadingFinish>([](const auto&) { NUIManager::Instance()->PushDialog("Gallery"); });
}

void StartGallery() {
    Loop::ChangeScene("Scenes/Gallery");
    do Loop::Frame(0);
    while (!NUIManager::Instance()->GetTop());
}
