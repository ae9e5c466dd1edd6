# The harvest barn, with the roles of cottage.story: the day of the great pumpkin contest.
# The barn only comes back after its festival, so its stories wait in their rooms.

story 2031 barn when NewRoomUnlocked 203  room 203
you glad: Today is the pumpkin contest! Where is yours, Mr Alder?
alder glad: Outside. It's bigger than the door.
you: Then we'd better make the barn nice for it.

story 2032 barn_soup when FurnitureSet 20301  room 203
grandma glad: Pumpkin soup, pumpkin bread, pumpkin cake. Help yourself!
poppy: Is there anything without pumpkin?
grandma glad: The spoon, dear.

story 2033 barn_race when FurnitureSet 20305  room 203
alder sad: My pumpkin is gone! Stolen! A year of work!
you: It's rolling down the hill, Mr Alder. Right through the sack race.
alder surprised: Oh no! And?
you glad: It's in front.

# The number is that of the room that opens now.
story 2034 barn_done when FestivalDecorationDoneNotLast 204
poppy glad: First prize in the sack race: Mr Alder's pumpkin!
you glad: Bravo!
alder glad: I'd like to thank the hill.
you: And who won the pumpkin contest?
poppy sad: Nobody. We ate them all. But there are apples in the cellar!

story 2041 cellar_apples when FurnitureSet 20401  room 204
grandma glad: Forty kinds of apples! Whoever tastes them all may choose the first dance.
alder sad: I'm at thirty-nine. I don't want to dance any more. I want to lie down.

story 2042 cellar_lantern when FurnitureSet 20404  room 204
poppy glad: A lantern for everybody! We'll walk once around the village and sing.
you: It's raining, Poppy.
poppy glad: Then we'll sing faster.

# With its room, as the festival's last dialog asks for it.
story 2043 cellar_done when FestivalDecorationDoneLast 204  room 204
grandma glad: One more dance, and then home!
poppy: You said that four dances ago.
grandma glad: And I meant it every time.
