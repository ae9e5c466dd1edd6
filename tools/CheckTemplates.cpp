// check_templates: opens every template of the game, on a narrow and on a wide screen, and reports what is
// wrong with it: unknown names, fields that nothing fills, missing pictures, texts that do not fit, buttons that
// reach beyond the screen.
#include <cstdio>
#include <set>

#include "core/LayoutUtils.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/ViewMask.h"
#include "engine/window/Screen.h"

static void CheckTexts(const std::string& path, SceneObject& root, std::set<std::string>& findings) {
    for (const auto& text : root.GetComponentsInChildren<Text>(true))
        if (!text->Fits())
            findings.insert(path + ": \"" + text->GetText() + "\" does not fit into " + text->sceneObject().name +
                            " at " + std::to_string(Screen::width) + " x " + std::to_string(Screen::height));
}

static void CheckButtons(const std::string& path, SceneObject& root, const Canvas& canvas,
                         std::set<std::string>& findings) {
    for (const auto& button : root.GetComponentsInChildren<Selectable>(true))
        if (!button->sceneObject().GetComponentInParent<ViewMask>() &&
            !GameUtils::Contains(canvas.rect(), button->rect()))
            findings.insert(path + ": " + button->sceneObject().name + " reaches beyond the screen at " +
                            std::to_string(Screen::width) + " x " + std::to_string(Screen::height));
}

int main() {
    Assets::UseGame();
    std::set<std::string> findings;
    const auto paths = Assets::List("Dialogs", ".xml");
    for (const auto& path : paths) {
        for (const auto& problem : Template::Check(path)) findings.insert(problem);
        for (const int width : {1024, 1792}) {  // 4:3 and 21:9
            Screen::width = width;
            Screen::height = 768;
            const LogCapture log;
            auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
            if (const auto object = Template::Instantiate(path, &canvas.sceneObject())) {
                CheckTexts(path, *object, findings);
                CheckButtons(path, *object, canvas, findings);
            }
            for (const auto& line : log.lines)
                if (line.kind != LogKind::Info && !findings.contains(line.text))
                    findings.insert(path + ": " + line.text);
            Loop::Reset();
        }
    }
    for (const auto& finding : findings) std::printf("%s\n", finding.c_str());
    std::printf("%zu templates, %zu findings\n", paths.size(), findings.size());
    return findings.empty() ? 0 : 1;
}
