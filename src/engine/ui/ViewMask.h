#pragma once

#include "engine/ui/Widget.h"

class DrawList;

// Cuts off what its children show, and what of them can be touched.
class ViewMask : public Widget {
    DESCRIBED(ViewMask, Widget)

public:
    virtual void Push(DrawList& list) const = 0;
    virtual void Pop(DrawList& list) const = 0;
    virtual bool Shows(const Vector3& world) const = 0;
    virtual bool HidesOwnGraphic() const { return false; }

protected:
    void OnAdded() override;
};

// By its rectangle.
class RectMask : public ViewMask {
    DESCRIBED(RectMask, ViewMask)

public:
    void Push(DrawList& list) const override;
    void Pop(DrawList& list) const override;
    bool Shows(const Vector3& world) const override;
};

// By the opacity of the image on the same object.
class AlphaMask : public ViewMask {
    DESCRIBED(AlphaMask, ViewMask)

public:
    bool showsPicture = false;
    bool isInverted = false;  // hides what lies under the opaque places instead

    void Push(DrawList& list) const override;
    void Pop(DrawList& list) const override;
    bool Shows(const Vector3& world) const override;
    bool HidesOwnGraphic() const override { return !showsPicture; }
};
