/*
 * Queues the words that events bring and shows them in that order. The listener only appends;
 * OnUpdate starts the routine for the front entry once the one before has ended.
 */
#include "ui/prompts/NImagePromptLayer.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseManager.h"
#include "match3/view/board/ElementArt.h"

DESCRIBE(NImagePromptLayer) {}

void NImagePromptLayer::OnWake() {
    for (int i = 0; i < sceneObject().ChildCount(); ++i) sceneObject().Child(i).SetActive(false);
    Listen<PromptShowImage>([this](const auto& prompt) { _promptTextQueue.push_back(prompt); });
}

void NImagePromptLayer::OnUpdate() {
    if (_promptTextQueue.empty() || showing.IsRunning()) return;
    const PromptShowImage next = std::move(_promptTextQueue.front());
    _promptTextQueue.pop_front();
    showing = StartRoutine(Show(next));
}

// For a second of real time, whatever the level's speed is.
Routine NImagePromptLayer::Show(PromptShowImage prompt) {
    if (const auto picture = sceneObject().Find(prompt.text)) {
        picture->SetActive(true);
        if (const auto player = picture->GetComponent<ClipPlayer>())
            ElementArt::PlayAnimationIgnoreTimeScale(*player, "Image_Prompt");
        // Seconds runs at the level's speed: at a timeScale of 2, a wait of 2 passes in one real
        // second.
        co_await Seconds(NEraseManager::Instance().timeScale);
        picture->SetActive(false);
    }
    // This also runs when no child has that name, so whoever waits for it goes on.
    if (prompt.callback) Guarded("the end of a praise", [&] { prompt.callback(prompt.text); });
}
