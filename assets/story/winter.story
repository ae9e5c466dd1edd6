# The winter festival, with the roles of cottage.story.

story 60 winter_begins when Festival winter  festival winter
picture Photo/3/snow
poppy: It's snowing! Mr Alder has opened the old lodge on the hill!
alder: I've opened the door. It fell off. Bring snowflakes, and we'll make it cosy.

story 61 lodge_done when FestivalDecorationDoneNotLast 201  festival winter
picture Photo/3/lodge
alder: Listen. That's the fire, and nothing else.
picture Photo/3/sledge
poppy: And now: who is the fastest down the hill?
corgi: Wuff!

story 62 sauna_done when FestivalDecorationDoneLast 202  festival winter
picture Photo/3/fire
grandma: Cocoa, blankets and old stories. Move over, {_pet_name}.
you: Can we stay until spring?
