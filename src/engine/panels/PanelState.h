#pragma once

#include "engine/draw/Texture.h"
#include "engine/panels/Panels.h"

// What Panels and the controls share.
struct PanelState {
    bool isShown = false, isTyping = false;
    std::vector<Panels::Control> controls;  // the first controlCount are of this frame, so that texts keep their memory
    size_t controlCount = 0;
    int scrolledTo = -1;

    // Dear ImGui knows pictures by their place here: they may be released before they are drawn.
    std::vector<Ref<Texture>> pictures;
    Ref<Texture> characters;
    float fontScale = 0;
    std::u32string wanted;              // characters that the font in memory lacks
    std::vector<unsigned short> added;  // those that it got besides the usual ones
    std::vector<int> releasedKeys;

    void Want(std::string_view text);
    static void EndWindow();  // closes what an error has left open in the current one
};
extern PanelState& panelState;
