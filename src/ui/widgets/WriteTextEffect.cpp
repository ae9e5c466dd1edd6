/*
 * Raises the number of typed letters with time until it exceeds the length of the text, then tells
 * the handler and the callback.
 */
#include "ui/widgets/WriteTextEffect.h"

#include "engine/scene/Time.h"
#include "engine/ui/Text.h"

DESCRIBE(WriteTextEffect) {
    FIELD(myEvent);
    FIELD(charsPerSecond);
}

void WriteTextEffect::OnWake() {
    mText = GetComponent<Text>();
    if (charsPerSecond < 2) charsPerSecond = 1;
    StartWrite({});
}

void WriteTextEffect::StartWrite(std::function<void()> finishCallback) {
    callback = std::move(finishCallback);
    isActive = true;
    timer = 0;
    mText->typed = 0;
}

void WriteTextEffect::OnUpdate() {
    if (!isActive) return;
    // At 8 letters a second, half a second gives 4.
    mText->typed = static_cast<int>(timer * charsPerSecond);
    timer += Time::delta;
    if (mText->typed > mText->ShownLength()) OnFinish();
}

void WriteTextEffect::OnFinish() {
    isActive = false;
    mText->typed = -1;
    // Taken out before the calls, so that a StartWrite made during them keeps its new callback.
    const auto call = std::exchange(callback, {});
    myEvent.Call();
    if (call) Guarded("问题", call);
}
