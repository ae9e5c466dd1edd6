#pragma once

class Component;

// Whenever the player sees the home again, reads the pictures of the places that its largest buttons lead to, so that
// they are there when he looks. `home` is seen and rests with it.
void ReadNextPlaces(Component& home);
