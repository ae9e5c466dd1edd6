/*
 * Reads a typed integer, ignoring blanks around it, or throws with the text.
 */
#include "devtools/editor/EditorError.h"

#include "engine/base/Text.h"

int NMatch3Editor::ToNumber(const std::string& typed) {
    int number = 0;
    if (!ParseNumber(Trimmed(typed), number)) throw EditorError(Format("“{0}” 不是整数", typed));
    return number;
}
