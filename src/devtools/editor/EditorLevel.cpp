#include "devtools/editor/EditorLevel.h"
