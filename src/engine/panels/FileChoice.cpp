/*
 * Shows a chooser for files and folders that is drawn anew in every frame. Ask puts one on an
 * object of its own, Enter reads a folder into the list, and OnPanel turns presses into changes of
 * the question. Take decides whether what is chosen can be an answer, and Answer closes the
 * chooser and calls back. One reference holds the open chooser, so a new question first ends the
 * old one.
 */
#include "engine/panels/FileChoice.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/CountingOrder.h"
#include "engine/panels/Controls.h"
#include "engine/scene/SceneObject.h"
#include "engine/window/Screen.h"

namespace fs = std::filesystem;

DESCRIBE(FileChoice) {}

static Ref<FileChoice> open;
Ref<FileChoice> FileChoice::Open() { return open; }

void FileChoice::Ask(Question question, std::function<void(const std::string&)> done) {
    if (open) open->Answer("");
    SceneObject& object = SceneObject::Create("FileChoice");
    object.survivesScenes = true;
    open = &object.AddComponent<FileChoice>();
    open->question = std::move(question);
    open->done = std::move(done);
    open->Enter(open->question.folder);
}

void FileChoice::Answer(const std::string& path) {
    // Cleared before the callback runs, so that the callback can ask the next question without
    // answering this one again.
    if (open == this) open = nullptr;
    sceneObject().Destroy();
    // Taking the callback out leaves an empty one: a second answer calls nothing.
    if (const auto call = std::exchange(done, {})) call(path);
}

void FileChoice::Enter(const std::string& folder) {
    std::error_code error;
    const fs::path full = fs::weakly_canonical(folder.empty() ? "." : folder, error);
    // The argument may be this very string, as in Ask, so the path is worked out before it is
    // overwritten.
    question.folder = full.string();
    entries.clear();
    // With an error code, a folder that cannot be opened leaves the list empty instead of
    // throwing.
    for (const auto& entry : fs::directory_iterator(full, error)) {
        const std::string name = entry.path().filename().string();
        const bool isFolder = entry.is_directory(error);
        const bool isWanted = isFolder || (question.kind != Kind::Folder && name.ends_with(question.extension));
        if (isWanted && !name.starts_with('.')) entries.push_back({name, isFolder});
    }
    std::ranges::sort(entries, [](const Entry& a, const Entry& b) {
        return a.isFolder != b.isFolder ? a.isFolder : ComesBefore(a.name, b.name);
    });
}

std::string FileChoice::Chosen() const {
    if (question.kind == Kind::Folder) return question.folder;
    std::string name = question.name;
    if (!name.empty() && !name.ends_with(question.extension)) name += question.extension;
    // Folder "/data", name "level" and extension ".json" give "/data/level.json"; "level.json"
    // gives the same. A name that is a whole path replaces the folder.
    return (fs::path(question.folder) / name).string();
}

void FileChoice::Take() {
    std::error_code error;
    if (question.kind == Kind::Folder) return Answer(Chosen());
    if (question.name.empty()) return;
    const fs::path typed = fs::path(question.folder) / question.name;  // also a whole path
    // A typed folder is entered, not answered. The path was built before the name is cleared.
    if (fs::is_directory(typed, error)) return question.name.clear(), Enter(typed.string());
    // Saving may name a new file; opening one that does not exist leaves the chooser as it is.
    if (question.kind == Kind::Save || fs::exists(Chosen(), error)) Answer(Chosen());
}

void FileChoice::OnPanel() {
    constexpr float width = 640, height = 600;
    const Vector2 screen = Screen::CanvasSize();
    const panels::Window shade("##files", {0, 0, screen.x, screen.y}, ImGuiWindowFlags_NoSavedSettings, 0.6f);
    if (ImGui::IsWindowAppearing()) ImGui::SetWindowFocus();
    ImGui::SetCursorPos({(screen.x - width) / 2, (screen.y - height) / 2});
    ImGui::PushStyleColor(ImGuiCol_ChildBg, {0.18f, 0.18f, 0.22f, 1});
    const panels::List box("##box", height, width);
    ImGui::PopStyleColor();
    ImGui::Indent(8);
    panels::Heading(question.title);
    ImGui::TextUnformatted(question.folder.c_str());
    // Only noted inside the loop: Enter rebuilds the entries that the loop walks through.
    std::string entered;
    {
        const panels::List list("##entries", height - 130, width - 16);
        if (panels::Button("..")) entered = "..";
        for (const Entry& entry : entries) {
            const bool isChosen = entry.name == question.name;
            const bool isPressed = ImGui::Selectable((entry.name + (entry.isFolder ? "/" : "")).c_str(), isChosen,
                                                     ImGuiSelectableFlags_AllowDoubleClick);
            panels::Remember(entry.name, isChosen ? "on" : "");
            if (!isPressed) continue;
            if (entry.isFolder)
                entered = entry.name;
            else
                question.name = entry.name;
            if (!entry.isFolder && ImGui::IsMouseDoubleClicked(ImGuiMouseButton_Left)) return Take();
        }
    }
    // Enter resolves the dots: "/data/maps/.." becomes "/data".
    if (!entered.empty()) return Enter((fs::path(question.folder) / entered).string());
    if (question.kind != Kind::Folder) panels::Field("Name", question.name, width - 90, 60);
    // This asks about the item drawn last, so it has to follow the field directly. Leaving the
    // field by a click does not count.
    const bool isTyped = question.kind != Kind::Folder && ImGui::IsItemDeactivated() &&
                         ImGui::IsKeyPressed(ImGui::GetKeyIndex(ImGuiKey_Enter));
    std::error_code error;
    const bool replaces = question.kind == Kind::Save && !question.name.empty() && fs::exists(Chosen(), error);
    const char* const label = question.kind == Kind::Open     ? "Open"
                              : question.kind == Kind::Folder ? "Choose this folder"
                              : replaces                      ? "Replace the old one"
                                                              : "Save";
    // The enter key alone never replaces an existing file; that takes the button.
    if (panels::Button(label, 180) || (isTyped && !replaces)) return Take();
    ImGui::SameLine();
    if (panels::Button("Cancel", 100)) Answer("");
}
