#pragma once

#include "match3/view/elements/NEraseComplexElementView.h"

// Obstacles that come and go.

// Somebody looks out, or nobody: a mouse from its hole, or a phone that rings. It remembers what it shows, so that a
// state that has not changed plays nothing.
class GuestView : public NEraseComplexElementView {
    DESCRIBED(GuestView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void SyncState(bool force);  // shows what the element says
    void Refresh();              // hides, and comes again if it is still there
    void Collect();              // caught
    bool isShowing() const { return _isShowing; }

private:
    virtual bool IsThere() const = 0;
    static constexpr int statePriority = 100;  // above taps

    Ref<SceneObject> guest;
    bool _isShowing = false;
};

class NEraseMouseHoleView : public GuestView {
    DESCRIBED(NEraseMouseHoleView, GuestView)
    bool IsThere() const override;
};

class NErasePhoneView : public GuestView {
    DESCRIBED(NErasePhoneView, GuestView)

public:
    void Hint();  // it rings

private:
    bool IsThere() const override;
};

// A blind that covers its cell in every second move.
class NEraseFlapView : public NEraseComplexElementView {
    DESCRIBED(NEraseFlapView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
    void SetActive(bool isClosed);

private:
    Ref<SpriteRenderer> spriteRender;
};
