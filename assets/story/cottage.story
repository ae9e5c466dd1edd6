# The stories of Maple Cottage. tools/make_rows makes the tables of all *.story files:
#
#   role NAME SIDE "What the player reads"        the template is Character/NAME
#   story NUMBER ID when TRIGGER VALUES  OPTIONS  triggers are those of story.TRIGGER; "never" waits for another story
#                                                 options: level N, room N, after STORY, answer N, festival ID, instead STORY
#   picture PATH                                  behind the lines that follow; "none" takes it away
#   NAME: what they say                           "phone NAME:" for a message
#   > What the player can answer -> story ID      without an arrow the answer changes nothing
#   then story|tutorial|dialog|item ID            what comes after the last line
#
# Numbers stay with their stories: the steps get their IDs from them.

role grandma left   "Grandma Rose"
role alder   right  "Mr Alder"
role poppy   right  "Poppy"
role corgi   right  TID_STORY_NAME_CORGI
role you     left   "You"

story 1 new_player_1 when GameToHome 1
picture Photo/1/keys
grandma: My dear, the stairs have become too steep for me. Maple Cottage is yours now.
grandma: The keys are in the envelope. The big one sticks. Be nice to it.
picture Photo/1/moving_day
you: So many boxes! And not one chair to sit on.
then story new_player_2

story 2 new_player_2 when never
alder: Hello there! Alder, from number nine. Is that Rose's old sofa outside? The moths loved it.
alder: Win a few levels and you'll soon have the coins for a new one.
you: Then let's go!

story 3 new_sofa_finish when FurnitureSet 101
you: Oh, that's soft. I may never get up again.
alder: You'd better. Have you seen the wallpaper?

story 4 new_wall_finish when FurnitureSet 102
alder: Now that looks like somebody lives here!
you: It still smells of paste. But I like it.

story 5 new_firstnight when FurnitureSet 104
picture Photo/1/first_evening
you: A lamp, a sofa, and tea from a jam jar.
you: Good night, old house.

story 6 new_mail when GameToHome 5
phone poppy: Hi! I bring the post in Dwellwick. There's a letter for you, but no name on your door.
you: Oops. Let me put one up.
then dialog Main_Name_Change_Dialog

story 7 new_friend when RenameFteDone
poppy: {_player_name}! That's a good name for a door.
poppy: Come round whenever you like. We're the house with the crooked gate.

story 8 new_paint when GameToHome 7
poppy: We're painting our gate today. Which colour would you take?
> Yellow, like the sun -> story new_paint_choose1
> Blue, like the lake -> story new_paint_choose2
> Green, so nobody notices -> story new_paint_choose3

story 9 new_paint_choose1 when never
poppy: Yellow it is! Now the bees will think we're a flower.

story 10 new_paint_choose2 when never
poppy: Blue! Dad says it makes the gate look less crooked. It doesn't.

story 11 new_paint_choose3 when never
poppy: Green. Very clever. We've already walked into it twice.

story 12 new_unlock_room2 when NewRoomUnlocked 2
alder: The living room is lovely. But what do you eat?
you: Toast. Cold toast. There's no stove.
alder: Then it's time for the kitchen. Your grandma's plum cake was famous.

story 13 new_food when FurnitureSet 201
picture Event/bake_cake/shop
grandma: I can smell that all the way to the seaside! Is it my plum cake?
you: It's... a bit darker than yours.
grandma: The first one always is. Open a window, dear.

story 14 garden_party when FurnitureGroupCount 1 8
picture Photo/1/garden
alder: Tomatoes for everybody! They grew all by themselves. Well, nearly.
poppy: He sings to them. I've heard it.
alder: Only on Sundays.

story 15 bedroom when NewRoomUnlocked 3
you: A real bed! No more sleeping on the sofa with my feet in the plant.

story 16 bathroom when NewRoomUnlocked 4
poppy: You have a bathtub with feet? Does it walk away at night?
you: Only when somebody sings in it.

story 17 study when NewRoomUnlocked 5
you: Grandma's books. And a note in every one of them.
grandma: So you've found my study! The third shelf is where the good chocolate was.
you: Was?

# Biscuit

story 20 pet_corgi_show when NewPlayerLifeTime 1 2  instead pet_corgi_get2
phone poppy: Come to the fence, quick! Somebody with very short legs is digging up the carrots.
corgi: Wuff!
poppy: He has no collar. If nobody comes for him by tomorrow, he'll need a home...

story 21 pet_corgi_get2 when NewPlayerLifeTime 2 -1
poppy: Look who is sitting on your doorstep. He's been there all morning.
corgi: Wuff.
you: Well, there's room on the sofa.

story 22 corgi_bath when FurnitureSet 401
picture Photo/1/corgi_bath
you: Hold still, {_pet_name}! It's only water.
corgi: Wuff. Wuff! WUFF!
you: Now we've both had a bath. And so has the ceiling.

story 23 corgi_walk when GameToHome 20
picture Photo/1/corgi_walk
you: Once around the pond, {_pet_name}?
corgi: Wuff!
you: Half way, then. I'll carry you back.

story 24 corgi_sleep when FurnitureSet 301
picture Photo/1/corgi_sleep
you: {_pet_name}, that's my bed.
corgi: Zzz...
you: Never mind. I'll take the sofa.

story 25 corgi_party when GameToHome 45
picture Photo/1/corgi_party
poppy: Happy birthday, {_pet_name}! One candle, one sausage.
alder: Where's the sausage?
corgi: Wuff.

# The attic and the villa

story 30 attic when NewRoomUnlocked 102
picture Photo/2/attic_find
you: A whole trunk of hats! Who wore all of these?
grandma: I did, dear. All at once, in the spring of '61. It was a very windy parade.

story 31 villa when NewRoomUnlocked 11
picture Photo/2/arrival
grandma: There's one more key on the ring. The small one. It belongs to the house at the lake.
you: Grandma! You have a second house?
grandma: I'd nearly forgotten. It needs some paint. And a roof.

story 32 party when FurnitureGroupCount 11 8
picture Photo/2/party
poppy: The whole street is here! We've brought four cakes.
alder: Three. I tripped.

story 33 view when FurnitureGroupCount 15 8
picture Photo/2/view
you: Look, you can see both houses from up here.
grandma: I always hoped that somebody would put the lights on again.

# When events open

story 40 weekly when WeeklyOpen
alder: Every weekend, Dwellwick plays for the big chest. A hundred moves, and not one more.
alder: I once got to the last level. Then I sneezed.

story 41 streak when ConstantWinOpen
poppy: Win without a break and you start the next level with free boosters!
you: And when I lose?
poppy: Then we have cocoa, and begin again.

story 42 baking when Event 14 1
grandma: The village fair is coming! Would you help me with the cakes?
