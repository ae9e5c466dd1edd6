#pragma once

#include <string>

#include "engine/ui/Widget.h"

class Text;

// Lets the number in the label beside it count up from 0 once it comes into view: "x3000", "+340".
class CountUp : public Widget {
    DESCRIBED(CountUp, Widget)

private:
    float seconds = 0.6f;

    Ref<Text> label;
    std::string whole, shown;  // what it says in the end, and now
    size_t from = 0, digits = 0;
    float time = 0;

    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void Show(const std::string& text);
};
