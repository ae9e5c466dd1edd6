#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/template/TemplateType.h"

class Text;

// Types the text beside it letter by letter.
class WriteTextEffect : public Component {
    DESCRIBED(WriteTextEffect, Component)

public:
    void StartWrite(std::function<void()> finishCallback);  // what the label says now, from its first letter

private:
    Handler myEvent;  // when all is written
    std::function<void()> callback;
    float charsPerSecond = 8;
    bool isActive = false;
    float timer = 0;
    Ref<Text> mText;

    void OnWake() override;
    void OnUpdate() override;
    void OnFinish();
};
