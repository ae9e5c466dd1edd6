/*
 * Links all samples into one list through their own `next` pointers as they are constructed. All
 * gives a sorted copy of it, and Open runs the sample that matches and checks the top of the
 * dialog stack for the result.
 */
#include "ui/dialogs/DialogSample.h"

#include <algorithm>

#include "engine/base/Log.h"

// Being set at compile time, it is already null before the first constructor runs, whichever
// source file that is in.
static constinit const DialogSample* newest = nullptr;  // samples register before main() runs

DialogSample::DialogSample(const char* name, const char* state, void (*open)(const char*))
    : name(name), state(state), open(open), next(std::exchange(newest, this)) {}

std::vector<const DialogSample*> DialogSample::All() {
    std::vector<const DialogSample*> all;
    for (const auto* sample = newest; sample; sample = sample->next) all.push_back(sample);
    // The list's order depends on how the files were initialized. Views compare the text, where
    // the bare pointers would compare addresses.
    std::sort(all.begin(), all.end(), [](const auto* a, const auto* b) {
        return std::pair(std::string_view(a->name), std::string_view(a->state)) <
               std::pair(std::string_view(b->name), std::string_view(b->state));
    });
    return all;
}

Ref<NGameDialogBase> DialogSample::Open(std::string_view name, std::string_view state) {
    const auto manager = NUIManager::Instance();
    for (const auto* sample = newest; sample; sample = sample->next) {
        if (sample->name != name || sample->state != state) continue;
        // The top is compared with the one before, so a dialog of the same name that was already
        // open does not pass for the result.
        const auto before = manager->GetTop();
        Guarded(sample->name, [&] { sample->open(sample->name); });
        const auto opened = manager->GetTop();
        if (opened != before && opened && opened->dialogName() == name) return opened;
        LogError("the sample of {0} opens no such dialog", name);
        return {};
    }
    return {};
}
