/*
 * Keeps the latest log messages and writes them into a text that can be shown or hidden. Messages
 * are collected from OnWake on, even with no text to show them, so the first Toggle already has a
 * past to print.
 */
#include "devtools/panels/NDebugLogger.h"

#include "engine/scene/Loop.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NDebugLogger) {}

void NDebugLogger::OnWake() {
    listener = Log::AddListener([self = Ref<NDebugLogger>(this)](const LogLine& line) {
        Loop::Post([self, text = line.text] {  // it may come from any thread
            if (self) self->HandleLog(text);
        });
    });
}

void NDebugLogger::OnDestroyed() {
    Log::RemoveListener(listener);
    Singleton::OnDestroyed();
}

void NDebugLogger::HandleLog(const std::string& logString) {
    log.push_back(logString);
    // The 61st message pushes out the oldest.
    if (log.size() > longest) log.pop_front();
    Print();
}

void NDebugLogger::Print() const {
    if (!output) return;
    std::string text;
    for (const std::string& line : log) text += line + "\n";
    output->SetText(text);
}

bool NDebugLogger::Switch(Ref<Text> o) {
    output = o;
    open = !open;
    output->sceneObject().SetActive(open);
    Print();
    return open;
}

void NDebugLogger::Toggle() {
    const auto logger = Instance();
    // The text is loaded on the first call and reused through output while it lives.
    Ref<Text> text = logger->output;
    if (!text)
        if (const auto made = NUIManager::Instance()->LoadTemplateToFront("Dialogs/Debug_Log"))
            text = made->GetComponentInChildren<Text>(true);
    if (text) logger->Switch(text);
}
