#pragma once

#include "devtools/editor/GuiList.h"
#include "match3/model/Vocabulary.h"

// The goals of a level, as the editor shows them. Numbers are the texts that were typed.
namespace NMatch3Editor {

using TargetList = GuiList<NLvTarget>;

struct EditorTargetMenu {
    EditorTargetMenu();

    TargetList normalTargets;
    TargetList specialTarget;        // counted on the board; `given` counts before that
    TargetList specificCountTarget;  // "auto": counted on the board
    TargetList boosterTarget;        // with a value: swapped with its like
    TargetList::Item breadTarget, conchTarget;
    bool boosterTargetGroup = false, normalTargetGroup = true;  // whether these goals are open
    std::string boosterTargetCount = "10";
    bool conchAuto = false, conchManual = false;
};

struct EditorCollectionTarget {
    std::string total = "0", min = "0";
    bool collection1 = false, collection2 = false, collection3 = false;
    bool selected = false;
};

}  // namespace NMatch3Editor
