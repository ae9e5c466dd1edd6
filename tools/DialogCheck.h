#pragma once

#include <set>
#include <string>
#include <vector>

// Opens every dialog with its sample, as players see it: in each language and on each kind of screen its words must
// fit and its buttons lie on the screen. Its main button and the back key must close it, and what lies below must
// answer again.
void CheckDialogs(const std::vector<std::string>& languages, std::set<std::string>& findings);

// Words below an object that are too long for their places.
class SceneObject;
void CheckTexts(const std::string& path, SceneObject& root, bool withHidden, std::set<std::string>& findings);
