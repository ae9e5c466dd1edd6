# The winter festival, with the roles of cottage.story: one merry day, from the first snow to cocoa in the evening.
# Only its first story needs the festival. The others wait in their rooms, also when it's over.

story 60 winter_begins when Festival winter  festival winter
picture Story/house11/snow
poppy glad: It's snowing! Mr Alder has opened the old lodge on the hill!
you glad: Then let's go in!
alder sad: I've opened the door. It fell off. Bring snowflakes, and we'll make it cosy.
then dialog Main_New_Room_Dialog

story 2011 lodge_fire when FurnitureSet 20101  room 201
alder glad: I've lit the fire. With a single match!
you: And what are all these?
alder sad: Those were the other single matches.

story 2012 lodge_sledge when FurnitureSet 20105  room 201 after pet_corgi_get2
picture Story/house11/sledge
grandma glad: And now: who is the fastest down the hill?
corgi glad: Wuff!
grandma glad: You two? Very good. And who steers?
> I do! -> story lodge_sledge_you
> {_pet_name} does! -> story lodge_sledge_corgi

story 2013 lodge_sledge_you when never
poppy glad: You won! You also won against the fence.

story 2014 lodge_sledge_corgi when never
poppy surprised: He went straight to the kitchen. I've never seen anybody steer so well.

# The number is that of the room that opens now.
story 61 lodge_done when FestivalDecorationDoneNotLast 202
picture Story/house11/lodge
alder glad: Listen. That's the fire, and nothing else.
you glad: And you, Mr Alder.
alder glad: The fire and me. Shall I show you what's behind the lodge? A sauna!
then dialog Main_New_Room_Dialog

story 2021 sauna_stove when FurnitureSet 20201  room 202
alder glad: First ten minutes in the snow, then into the sauna!
you: I think it's the other way round.
alder surprised: That would explain a lot.

story 2022 sauna_fire when FurnitureSet 20205  room 202 after pet_corgi_get2
picture Story/house11/fire
grandma glad: Cocoa, blankets and old stories. Move over, {_pet_name}.
corgi sleep: Zzz...
grandma glad: Then I'll tell it quietly. It's the one with the sausage.
corgi glad: Wuff!

# With its room, as the festival's last dialog asks for it.
story 62 sauna_done when FestivalDecorationDoneLast 202  room 202
you glad: What a day! Can we stay until spring?
alder glad: We'll have to. I've put the door back in.
you glad: But that's good!
alder sad: From the inside, it has no handle.
