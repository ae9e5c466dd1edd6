#pragma once

#include <functional>
#include <string>

class NGameDialogBase;

// Leads to where a task can be done: to the friends, to the team, into the next level, or to the dialog of that name,
// which `prepare` gets. "" or "_null": nowhere.
void GoToTask(const std::string& dialog, const std::function<void(NGameDialogBase&)>& prepare);
