#pragma once

#include "match3/view/elements/NEraseComplexElementView.h"

class Text;

// Obstacles that come and go.

// Somebody looks out, or nobody: a mouse from its hole, or a phone that rings. It remembers what it shows, so that a
// state that has not changed plays nothing. Who is there from the beginning stirs when play begins.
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
    virtual std::string_view LeavingClip() const { return "Mouse_collect"; }

    Ref<SceneObject> guest;
    bool _isShowing = false, isNew = true;

protected:
    static constexpr int statePriority = 100;  // above taps
};

class NEraseMouseHoleView : public GuestView {
    DESCRIBED(NEraseMouseHoleView, GuestView)
    bool IsThere() const override;
};

class NErasePhoneView : public GuestView {
    DESCRIBED(NErasePhoneView, GuestView)

public:
    void InitElement(NEraseElement& element) override;
    void Hint();                        // it rings
    void InitForEditor(int cellIndex);  // shows its line, and its place in that

private:
    bool IsThere() const override;
    std::string_view LeavingClip() const override { return "Mouse_xiaoshi"; }

    Ref<SceneObject> label;  // with the text
    Ref<Text> text;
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
