#pragma once

#include <string_view>
#include <vector>

#include "ui/dialogs/NUIManager.h"

// Every dialog has a sample beside the DESCRIBE of its class: it opens the dialog as the game does, with content that
// players might see. The gallery, `open` of the test player and check_templates show it by the name of its template:
//
//     SAMPLE(Main_Gift_Dialog) { NUIManager::Instance()->PushDialog<NGiftDialog>(name)->Init(gift); }
//     SAMPLE(Main_Gift_Dialog, empty) { ... }    // another state of the same dialog: `open Main_Gift_Dialog empty`
//
// The game has started, and its save is thrown away afterwards: a sample may change what the player has.
struct DialogSample {
    const char *name, *state;  // "": the usual one
    void (*open)(const char* name);
    const DialogSample* next;

    DialogSample(const char* name, const char* state, void (*open)(const char*));
    static std::vector<const DialogSample*> All();  // by name, the usual state first
    // The dialog that it has opened. None when there is no such sample; one that opens nothing is logged.
    static Ref<NGameDialogBase> Open(std::string_view name, std::string_view state = "");
};

#define SAMPLE(Name, ...) SAMPLE_(Name, #__VA_ARGS__, __COUNTER__)
#define SAMPLE_(Name, state, number)                                                         \
    static void JOIN(OpenSample, number)([[maybe_unused]] const char* name);                 \
    static const DialogSample JOIN(sample, number){#Name, state, &JOIN(OpenSample, number)}; \
    static void JOIN(OpenSample, number)([[maybe_unused]] const char* name)
