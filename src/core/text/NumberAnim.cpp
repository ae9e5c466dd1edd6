/*
 * Rolls a number towards its target and writes it on a label. ChangeTo starts a roll or redirects
 * the one under way, Update adds one step for each frame, and End sets the exact target, calls the
 * receiver and refreshes the label. Without a roll Update does nothing.
 */
#include "core/text/NumberAnim.h"

#include <algorithm>
#include <cmath>

#include "core/text/TimeTextUtils.h"
#include "engine/base/Text.h"
#include "engine/scene/Time.h"
#include "engine/ui/Text.h"

// Stops a roll without calling the receiver. Mode, speed, label and receiver stay as they were.
void NumberAnim::Init(IncType newType, std::string newFormat, double newMin, double newMax, double newCurrent) {
    type = newType;
    format = std::move(newFormat);
    min = newMin;
    max = newMax;
    current = target = newCurrent;
    isInChange = false;
}

void NumberAnim::AddUIText(Ref<Text> label) {
    text = label;
    if (text) text->SetText(ToString());
}

void NumberAnim::SetReceiver(Receiver callback, std::any newParameter) {
    receiver = std::move(callback);
    parameter = std::move(newParameter);
}

void NumberAnim::ChangeTo(double newTarget) {
    if (!isInChange) {
        isInChange = true;
        age = 0;
        increment = 1;
    }
    // The upper limit is applied last, so it wins if min should lie above max, a case that
    // std::clamp leaves undefined.
    target = std::min(std::max(newTarget, min), max);
}

void NumberAnim::Update() {
    if (!isInChange) return;
    if (mode == IncMode::EXP) {
        age += Time::delta * speed;
        // The step itself grows: at speed 6 and 0.05 seconds a frame, age is 0.3 and then 0.6, and
        // the step goes from 1 to about 2.35 and then 4.17.
        increment += std::exp(age);
    } else {
        increment = Time::delta * speed;
    }
    const bool isRising = target > current;
    current += isRising ? increment : -increment;
    // A step may pass the target: from 95 a step of 10 towards 100 gives 105, and End then sets
    // 100. A roll to the present value counts as falling and ends with its first step.
    if (isRising ? target <= current : target >= current)
        End();
    else if (text)
        text->SetText(ToString());
}

void NumberAnim::End() {
    isInChange = false;
    current = target;
    if (const Receiver call = receiver) call(parameter);  // a copy: it may set another one
    if (text) text->SetText(ToString());
}

std::string NumberAnim::Number(double value) const {
    const std::string number = Format("{0:" + format + "}", value);
    // A format such as "###" can give no text for zero.
    return number.empty() ? "0" : number;
}

std::string NumberAnim::ToString() const {
    if (type == IncType::VALUE) return Number(current);
    if (type == IncType::VALUEwithMAX) return Number(current) + " / " + Number(max);
    if (type != IncType::TIME) return {};
    // The fraction is cut off and the two largest units are shown: 3725.9 becomes 3725 and gives
    // "1H 2M".
    const auto seconds = static_cast<long long>(current);
    if (seconds >= GameUtils::ONE_DAY)
        return Format("{0}D {1}H", seconds / GameUtils::ONE_DAY, seconds % GameUtils::ONE_DAY / GameUtils::ONE_HOUR);
    if (seconds >= 3600) return Format("{0}H {1}M", seconds / 3600, seconds % 3600 / 60);
    if (seconds >= 60) return Format("{0}M {1}S", seconds / 60, seconds % 60);
    return Format("{0}S", seconds);
}
