#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/panels/Panel.h"

// Asks for a file or a folder, above everything else.
class FileChoice : public Panel {
    DESCRIBED(FileChoice, Panel)

public:
    enum class Kind { Open, Save, Folder };
    struct Question {
        Kind kind = Kind::Open;
        std::string title;
        std::string folder;     // where to begin
        std::string extension;  // of the files to show, ".json"; a name that is saved gets it
        std::string name;       // proposed
    };
    // `done` gets the whole path, or "" from somebody who gives up.
    static void Ask(Question question, std::function<void(const std::string& path)> done);
    static Ref<FileChoice> Open();  // the one that waits for its answer
    void Answer(const std::string& path);

private:
    Question question;
    std::function<void(const std::string&)> done;
    struct Entry {
        std::string name;
        bool isFolder;
    };
    std::vector<Entry> entries;

    void OnPanel() override;
    void Enter(const std::string& folder);
    void Take();  // what stands in the field
    std::string Chosen() const;
};
