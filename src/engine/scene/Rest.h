#pragma once

class SceneObject;

// An object that rests is switched off for a while, as a dialog is below a page: the routines and clips on it and below
// it go on afterwards from where they were, and routines that are started meanwhile begin then. Otherwise they end.
void SetResting(SceneObject& object, bool rests);
bool IsResting(const SceneObject& object);  // it is inactive, and only because it or one above it rests
