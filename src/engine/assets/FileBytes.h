#pragma once

#include <memory>
#include <string>
#include <string_view>

// Bytes that stay readable as long as somebody holds this. Light to copy.
class FileBytes {
public:
    FileBytes() = default;
    explicit FileBytes(std::string content) {
        const auto kept = std::make_shared<const std::string>(std::move(content));
        view = *kept;
        owner = kept;
    }
    FileBytes(std::string_view view, std::shared_ptr<const void> owner, bool isMapped)
        : view(view), owner(std::move(owner)), isMapped(isMapped) {}

    std::string_view View() const { return view; }
    size_t Size() const { return view.size(); }
    FileBytes Part(size_t from, size_t count) const { return {view.substr(from, count), owner, isMapped}; }
    // Memory need not keep what was read so far: what is mapped comes from the file again when somebody reads it again.
    void Unload() const;

private:
    std::string_view view;
    std::shared_ptr<const void> owner;
    bool isMapped = false;
};
