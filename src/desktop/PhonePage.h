#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

// A page of the phone. It covers the game until the player leaves it; one that is asked for meanwhile comes after it.
class PhonePage : public Component {
    DESCRIBED(PhonePage, Component)

public:
    template <class Page>
    static void Show(const std::string& name, std::function<void(Page&)> fill) {
        Show(name, [fill = std::move(fill)](SceneObject& built) { fill(*built.GetComponent<Page>()); });
    }

protected:
    // The phone has the answer before the game comes back, which may ask for it at once.
    void Leave(std::function<void()> answer = {});
    virtual void OnBack() {}
    void OnUpdate() override;

private:
    static void Show(const std::string& name, std::function<void(SceneObject&)> fill);
    static void Next();
};
