#pragma once

#include "match3/model/NEraseMapData.h"

// A page to look at kinds of elements: one of them among pieces of all colours, or every kind there is side by side.
std::unique_ptr<NEraseMapData> PageOf(NElementName kind);
std::unique_ptr<NEraseMapData> PageOfAllKinds();
