#pragma once

#include <set>
#include <string>
#include <vector>

class SceneObject;

// Opens every dialog with its sample, as players see it: in each language and on each kind of screen its words must
// fit and its buttons lie on the screen. Its main button and the back key must close it, and what lies below must
// answer again. A page that covers it for a while changes nothing.
void CheckDialogs(const std::vector<std::string>& languages, std::set<std::string>& findings);
// Whether the template of that path is a dialog that has none.
bool LacksSample(const std::string& path, const SceneObject& root);

bool IsForDevelopers(std::string_view templatePath);  // players never see it

// Words below an object that are too long for their places.
void CheckTexts(const std::string& path, SceneObject& root, bool withHidden, std::set<std::string>& findings);
