#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/FileBytes.h"

// Whole files. Nothing here throws: a failure answers false or nothing and is logged with the reason.
namespace files {

// Where the game keeps its own files. The program sets it before anything reads it; "" in most tests.
const std::string& PersistentFolder();
void SetPersistentFolder(std::string path);
// False when another process holds it: each would write over what the other has kept. It is free when this one ends.
// `waits`: until it is.
bool HoldFolder(const std::string& path, bool waits = false);

// The folder of files that come with the game as they are, such as its first bundles. Only read.
const std::string& PackagedFolder();
void SetPackagedFolder(std::string path);

std::optional<std::string> Read(const std::string& path);  // a missing file is no failure: nothing is logged
// The same, of large files without a copy: pages come as they are read. Only for files that nobody changes in place.
std::optional<FileBytes> Map(const std::string& path);

// Written beside the target and renamed over it, so that a kill at any moment leaves the old file or the
// new one. The name in between starts with a dot. `isFlushed`: also survives a power cut.
bool Write(const std::string& path, std::string_view content, bool isFlushed = false);

bool Flush(const std::string& path);  // what was written to it survives a power cut from now on

bool Exists(const std::string& path);
long long Size(const std::string& path);                    // in bytes; 0 for a missing file
bool Remove(const std::string& path);                       // a file, or a folder with all that is in it
bool Copy(const std::string& from, const std::string& to);  // a file, over an old one
bool Move(const std::string& from, const std::string& to);
bool MakeFolder(const std::string& path);                                            // with its parents
std::vector<std::string> List(const std::string& folder, bool isRecursive = false);  // files, sorted, relative
double ChangedSecondsAgo(const std::string& path);  // by the device's clock; negative for a missing file

// Whether a path from outside stays below the folder it is joined to: relative, and without "..".
bool IsSafeRelative(std::string_view path);

}  // namespace files
