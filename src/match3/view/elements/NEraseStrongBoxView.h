#pragma once

#include "match3/view/elements/NEraseComplexElementView.h"

class NEraseStrongBoxElement;

// A safe. Each hit takes one of its locks, and the last one opens the door.
class NEraseStrongBoxView : public NEraseComplexElementView {
    DESCRIBED(NEraseStrongBoxView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void ShowBox(const NEraseStrongBoxElement& box);

private:
    std::vector<Ref<SceneObject>> sprites;  // the locks, the one that lasts longest first
};
