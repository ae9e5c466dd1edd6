// What stands on buttons.
#include "icons/models/Devices.h"
#include "icons/models/Faces.h"
#include "icons/models/Food.h"
#include "icons/models/Houses.h"
#include "icons/models/Papers.h"
#include "icons/models/Prizes.h"
#include "icons/models/Tools.h"
#include "icons/models/Weather.h"

using namespace toys;

// Puts together the icons for buttons, mostly single Things, some of them several Things arranged
// with At. The table at the end maps a name to a function that returns the Icon, and the
// parameters of that function are what the caller may choose: nothing, a Stuff, or a place for the
// medal.
static Icon Friends() {
    // The first friend is smaller and a little higher, so he seems to stand behind the second.
    return {{At(Friend(azure, walnut), -.20f, .06f, .85f), At(Friend(coral, chocolate, true), .17f, -.06f)}};
}
// Expects a place from 1 to 3. The text is indexed from zero, hence place - 1: place 2 picks '2',
// with silver for rim and face. Place 0 would read before the text.
static Icon Place(int place) {
    const Stuff rims[] = {coinRim, silver, bronze}, faces[] = {coinFace, silverFace, bronzeFace};
    return {{Medal(Nth(rims, place), Nth(faces, place), "123"[place - 1])}};
}
// Behind a small sign: achievements are golden plates with their subject.
static Thing Plate() {
    Thing t;
    t.body.Disc(coinRim, {}, .42f, .07f, .055f, facing);
    // Cuts a hollow into the front of the rim, from -.07 back to -.03. The cream disc below fits
    // in with .005 to spare around it, and its front at -.06 lies .01 deeper than the rim.
    t.body.Disc(cream, {0, 0, -.07f}, .335f, .04f, .015f, facing).Carve(.01f);
    t.body.Disc(cream, {0, 0, -.01f}, .33f, .05f, .01f, facing);
    return t;
}
static Thing PawPrint() {
    Thing t;
    PawShape(t.body, walnut, {}, .62f);
    return t;
}

// Friends and Place already return an Icon and are listed directly; functions that return a Thing
// need a lambda to wrap them.
static const Model models[] = {
    {"plate_of_gold", [] { return Icon{{Plate()}}; }},
    {"paw_print", [] { return Icon{{PawPrint()}}; }},
    {"gear", [] { return Icon{{Gear()}}; }},
    {"letter", [] { return Icon{{Letter()}}; }},
    {"trophy", [] { return Icon{{Trophy()}}; }},
    {"clipboard", [] { return Icon{{Clipboard()}}; }},
    {"calendar", [] { return Icon{{Calendar()}}; }},
    {"team_shield", [] { return Icon{{Shield(lime)}}; }},
    {"safe_shield", [] { return Icon{{Shield(azure, 'v')}}; }},
    {"friends", Friends},
    {"speech", [] { return Icon{{Bubble()}}; }},
    {"padlock", [] { return Icon{{Padlock()}}; }},
    {"padlock_open", [] { return Icon{{Padlock(true)}}; }},
    {"bell", [] { return Icon{{Bell()}}; }},
    {"speaker", [] { return Icon{{Speaker()}}; }},
    {"notes", [](Stuff stuff) { return Icon{{Note(stuff)}}; }},
    {"help", [] { return Icon{{Button('?', azure)}}; }},
    {"info", [] { return Icon{{Button('i', lilac)}}; }},
    {"alarm", [] { return Icon{{Alarm()}}; }},
    {"hourglass", [] { return Icon{{Hourglass()}}; }},
    {"clapper", [] { return Icon{{Clapper()}}; }},
    {"camera", [] { return Icon{{Camera()}}; }},
    {"painting", [] { return Icon{{Painting()}}; }},
    {"map", [] { return Icon{{Map()}}; }},
    {"book", [] { return Icon{{Book()}}; }},
    {"newspaper", [] { return Icon{{Newspaper()}}; }},
    {"magnifier", [] { return Icon{{Magnifier()}}; }},
    {"globe", [] { return Icon{{Globe()}}; }},
    {"bin", [] { return Icon{{Bin()}}; }},
    {"corgi_head", [] { return Icon{{Corgi()}}; }},
    {"juice", [] { return Icon{{Juice()}}; }},
    {"crown", [] { return Icon{{Crown()}}; }},
    {"target", [] { return Icon{{Target()}}; }},
    {"medal", Place},
    {"chart", [] { return Icon{{Chart()}}; }},
    {"bolt", [] { return Icon{{Bolt()}}; }},
    {"fire", [] { return Icon{{Flame()}}; }},
    {"party", [] { return Icon{{Popper()}}; }},
    {"white_cloud", [] { return Icon{{Cloud()}}; }},
    {"no_network",
     [] {
         // Two Things in one Icon: the sign for reception, and the mark that it is off.
         return Icon{{Reception(), Off()}};
     }},
    {"race_flag", [] { return Icon{{RaceFlag()}}; }},
    {"return",
     [] {
         // The white round and the arrow share one centre at the lower right. At .50 against .42
         // the white stays larger and sets the arrow off from the cottage.
         return Icon{{Cottage(), At(Round(white), .25f, -.22f, .50f), At(Again(azure), .25f, -.22f, .42f)}};
     }},
    {"rosette", [] { return Icon{{Rosette()}}; }},
    {"pointing_hand", [] { return Icon{{Hand()}}; }},
};
