# The stories of Maple Cottage. tools/make_rows makes the tables of all *.story files:
#
#   role NAME SIDE "What the player reads" [HOME] the template is Character/NAME; HOME: the picture behind who calls
#   story NUMBER ID when TRIGGER VALUES  OPTIONS  triggers are those of story.TRIGGER; "never" waits for another story
#                                                 options: level N, room N, after STORY, answer N, festival ID, instead STORY
#   picture PATH                                  behind the lines that follow; "none" takes it away
#   NAME MOOD: what they say                      "phone NAME:" for a message, "narrator:" for nobody. Moods: glad, sad,
#                                                 surprised, wave; without one they are calm. Biscuit can sleep, too
#   photo PATH, sound NAME, blueprint ROOM        the message shows a picture; is heard; lies on the plans of a room
#   > What the player can answer -> story ID      without an arrow the answer changes nothing;
#                                                 a story never begins with a question
#   then story|tutorial|dialog|item ID            what comes after the last line
#
# Numbers stay with their stories: the steps get their IDs from them. New ones begin with the number of their room.
# A story with a room waits there until the player comes, and the list of rooms shows that it does.
# Biscuit appears only in stories "after pet_corgi_get2": before that he hasn't come.

role grandma left   "Grandma Rose"  Match3/Background/background_1
role alder   right  "Mr Alder"
role poppy   right  "Poppy"         Match3/Background/background_3
role corgi   right  "{_pet_name}"
role you     left   "You"

# The living room: three nights, and each has more cups

story 1 new_player_1 when GameToHome 1
picture Story/house1/keys
grandma: My dear, the stairs have become too steep for me. Maple Cottage is yours now.
grandma: The keys are in the envelope. The big one sticks. Be nice to it.
picture Story/house1/moving_day
you surprised: So many boxes! And not one chair to sit on.
then story new_player_2

story 2 new_player_2 when never
alder wave: Hello there! Alder, from number nine. Is that Rose's old sofa outside? The moths loved it.
alder glad: She has left you some coins in the biscuit tin. They'll do for a new one!
you glad: Then let's go!
then tutorial intro_first_sofa_buy_master

story 3 new_sofa_finish when FurnitureSet 101
you glad: Oh, that's soft. I may never get up again.
alder: You'd better. Have you seen the wallpaper?
then tutorial intro_goto_match_for_master

story 4 new_wall_finish when FurnitureSet 102
alder glad: Now that looks like somebody lives here!
you: It still smells of paste. But I like it.

story 5 new_firstnight when FurnitureSet 104
picture Story/house1/first_evening
you glad: A lamp, a sofa, and tea from a jam jar.
you: Good night, old house.

# Without a level behind GameToHome a story waits for the next time at home, so that nobody misses it.
story 6 new_mail when GameToHome  level 5
phone poppy wave: Hi! I bring the post in Dwellwick. There's a letter for you, but no name on your door.
you surprised: Oops. Let me put one up.
then dialog Main_Name_Change_Dialog

story 7 new_friend when RenameFteDone  after new_mail
poppy glad: {_player_name}! That's a good name for a door.
poppy wave: Come round whenever you like. We're the house with the crooked gate.
you: Do you get a lot of letters there?
poppy sad: Me? I only bring them. Nobody ever writes to the post.

story 8 new_paint when GameToHome 7
poppy glad: We're painting our gate today.
poppy: Which colour would you take?
> Yellow, like the sun -> story new_paint_choose1
> Blue, like the lake -> story new_paint_choose2
> Green, so nobody notices -> story new_paint_choose3

story 9 new_paint_choose1 when never
poppy glad: Yellow it is! Now the bees will think we're a flower.

story 10 new_paint_choose2 when never
poppy glad: Blue! Dad says it makes the gate look less crooked. It doesn't.

story 11 new_paint_choose3 when never
poppy: Green. Very clever. We've already walked into it twice.

story 101 new_friendgift when GameToHome  level 6
alder glad: A present for you: my second-best hammer!
you glad: Thank you! And where is your best one?
alder: Inside my wall. I was very thorough.
then item hammer

story 102 new_secondday when FurnitureSet 105
you surprised: There's a loose board under the rug. And a tin of chocolate! "For the first bad day."
phone grandma glad: You've found it! Did you have a bad day, my dear?
you glad: No. A lovely one.
phone grandma: Then put it back.

story 103 new_secondnight when FurnitureSet 106
you surprised: Now I can hear the whole lane! Who's singing at number nine?
alder surprised: Oh! You can hear that? I was only closing the shed.
you glad: It's a lovely song. But it has no end.
alder glad: It has one. I'm keeping it for somebody. Good night!

story 104 new_thirdnight when AllDecorationPlayed 1
poppy surprised: You have real cups now!
you glad: Two. For the third of us there's the jam jar.
alder: I'll take the jar. It's safer with me.
you wave: Good night, you two. And good night, old house.
then story new_unlock_room2

# The kitchen: where the plums went

story 12 new_unlock_room2 when NewRoomUnlocked 2  level 10 after new_thirdnight
alder glad: The living room is lovely. But what do you eat?
you sad: Toast. Cold toast. There's no stove.
blueprint 2
alder glad: Then it's time for the kitchen. Your grandma's plum cake was famous.
then tutorial intro_sixth_change_room

story 13 new_food when FurnitureSet 201
picture Story/house1/plum_cake
phone grandma glad: I can smell that all the way to the seaside! Is it my plum cake?
you sad: It's... a bit darker than yours.
phone grandma glad: The first one always is. Open a window, dear.

story 201 kitchen_recipe when FurnitureSet 206
you surprised: I've found your recipe, Grandma. It's a plum cake without a single plum!
phone grandma: There were never any left when I began. Ask Mr Alder.
alder sad: I only tested them. One after the other.

story 14 garden_party when AllDecorationPlayed 2
picture Story/house1/garden
alder glad: Your kitchen is done, so: tomatoes for everybody! They grew all by themselves.
you surprised: All by themselves?
poppy glad: He sings to them. I've heard it.
you: Is that true?
alder sad: Only on Sundays.

# The bedroom: who sleeps where

story 15 bedroom when NewRoomUnlocked 3  room 3
poppy surprised: This is your bedroom? There's nothing in it!
you wave: There's an echo. Listen. Good night!
poppy: It doesn't answer. It must be asleep already.

story 301 bedroom_bed when FurnitureSet 301
you glad: A real bed! No more sleeping on the sofa with my feet in the plant.
alder glad: I carried it up the stairs for you. Well, the pillow.

story 302 bedroom_done when AllDecorationPlayed 3
phone grandma: Does the moon still look in at night?
you glad: Yes. It shines right into my face.
phone grandma glad: That's why I hung up curtains. And why I never closed them.

# The bathroom: somebody sings

story 16 bathroom when NewRoomUnlocked 4  room 4
alder glad: I've repaired your water pipe. Turn on the tap!
you surprised: Mr Alder, it's coming out of the wall.
alder glad: Yes. But it's coming!

story 401 bathroom_tub when FurnitureSet 401
poppy surprised: What a bathtub! Can it sing?
you glad: Only when somebody sits in it.

story 402 bathroom_done when AllDecorationPlayed 4
poppy surprised: Somebody sang in your bathroom last night. The whole lane is talking about it.
poppy: Mr Alder's tomatoes want to know who it was. What shall I tell them?
> It was me -> story bathroom_me
> It was the bathtub -> story bathroom_not_me

story 403 bathroom_me when never
poppy glad: They hoped so! They'd like to hear more. Sundays are taken.

story 404 bathroom_not_me when never
poppy glad: That's what I thought. It was a little out of tune, but very clean.

# The study: a letter for Poppy, and the end of the first house

story 17 study when NewRoomUnlocked 5  room 5
you surprised: Boxes full of Grandma's books. And there's a note in every one of them.
phone grandma glad: So you've found my study! The third shelf is where the good chocolate was.
you sad: Was?

story 501 study_bookcase when FurnitureSet 501
alder glad: I've brought back a book. Rose lent it to me in 1979.
you: Was it good?
alder sad: I don't know yet. I'm on page twelve.

story 502 study_letter when FurnitureSet 504
poppy surprised: A letter for number nine, one for the baker, one for... wait. This one says "Poppy"!
you glad: It's the first one from my new desk. I thought it was your turn.
poppy glad: Don't say what's in it! I'll bring it to myself tomorrow morning. And I'll ring.

story 503 study_done when AllDecorationPlayed 5
alder glad: So this is the last room. I remember your first day. You had nothing but boxes.
you glad: And not one chair to sit on.
poppy glad: You still don't! We're sitting on all of them.
you glad: That's how I like it.
then story villa

# Biscuit

story 20 pet_corgi_show when NewPlayerLifeTime 1 2
phone poppy surprised: Come to the fence, quick! Somebody with very short legs is digging up carrots.
alder surprised: Carrots? Those are my carrots!
you: Never mind the carrots. Whose dog is he?
poppy sad: He has no collar. If nobody comes for him by tomorrow, he'll need a home...
then dialog Main_Login_Pet_Pre_Dialog

story 21 pet_corgi_get2 when NewPlayerLifeTime 2 -1
poppy surprised: Look who is sitting on your doorstep. He's been there all morning.
poppy glad: He ate what was in my lunch box. So I've named him {_pet_name}.
you glad: Well, there's room on the sofa.
corgi glad: Wuff!
then dialog Main_Login_Pet_Dialog

story 23 corgi_walk when NewPlayerLifeTime 3 -1  after pet_corgi_get2
picture Story/house1/corgi_walk
you glad: Once around the pond, {_pet_name}?
corgi glad: Wuff!
you glad: Halfway, then. I'll carry you back.

story 24 corgi_sleep when FurnitureSet 305  after pet_corgi_get2
picture Story/house1/corgi_sleep
you: {_pet_name}, that's my bed.
corgi sleep: Zzz...
you sad: Never mind. I'll take the sofa.

story 22 corgi_bath when FurnitureSet 406  after pet_corgi_get2
picture Story/house1/corgi_bath
you: Hold still, {_pet_name}! It's only water.
corgi sad: Wuff. Wuff! WUFF!
you surprised: Now we've both had a bath. And so has the ceiling.

story 25 corgi_party when NewPlayerLifeTime 10 -1  after pet_corgi_get2
picture Story/house1/corgi_party
poppy glad: Nobody knows his birthday, so I've chosen today. One candle, one sausage!
you surprised: Happy birthday, {_pet_name}! Wait. Where's the sausage?
corgi glad: Wuff.

# His own room

story 3011 pet_room when NewRoomUnlocked 301  room 301 after pet_corgi_get2
poppy surprised: A room of his own! Does he pay you for it?
you glad: He guards the house.
corgi sleep: Zzz...

story 3012 pet_basket when FurnitureSet 30101  after pet_corgi_get2
you glad: Look, {_pet_name}, a bed! It's soft, it's new, it's all yours.
corgi glad: Wuff!
you sad: No. That's the box it came in.

story 3013 pet_ball when FurnitureSet 30105  after pet_corgi_get2
you glad: Fetch the ball, {_pet_name}!
corgi surprised: Wuff?
you surprised: Like this. I run, I pick it up, I bring it back. Oh. Now I see who's being trained.

story 3014 pet_room_done when FurnitureGroupCount 301 6  room 301 after pet_corgi_get2
you glad: A room, a bed, and a little house of your own. And where do you want to sleep?
corgi sleep: Zzz...
you glad: On my feet. Of course.

# The attic: a hat is missing

story 30 attic when NewRoomUnlocked 102  room 102
picture Story/house1/attic_find
you surprised: A whole suitcase of hats! Who wore all of these?
phone grandma glad: I did, dear. All at once, in the spring of '61. It was a very windy parade.

story 1021 attic_trunk when FurnitureSet 10201
you glad: Now your hats have a trunk, Grandma. But one of the boxes is empty.
phone grandma sad: That was my best straw hat. The wind took it, right over the hedge.

story 1022 attic_hat when FurnitureSet 10205
you: Tell me, Mr Alder, where did you get your straw hat?
alder: This one? It came by air.
you surprised: In the spring of '61?
alder sad: It was a very windy spring.

story 1023 attic_done when AllDecorationPlayed 102
alder sad: Rose, I must tell you something about my hat. I only borrowed it.
phone grandma glad: Keep it, you old rascal. I saw where it landed.
phone grandma glad: And it always looked better on you.

# The workshop: Mr Alder builds something

story 1031 workshop when NewRoomUnlocked 103  room 103
alder glad: A workshop! May I leave a few things here? They only need a little glue.
you surprised: Mr Alder, these are eleven chairs.
alder glad: Twelve. One of them needs a lot of glue.

story 1032 workshop_tools when FurnitureSet 10301
poppy: Can you repair my bicycle bell? It rings when it wants to.
you: What happened to it?
poppy sad: Mr Alder repaired it.

story 1033 workshop_bench when FurnitureSet 10304
alder glad: Done! I've sawn the board right through.
you glad: Very good! And the bench?
alder sad: The bench as well.

story 1034 workshop_done when AllDecorationPlayed 103
you glad: You built it all by yourself, Mr Alder, and nothing has fallen off!
alder surprised: Not a thing! But there are nine screws left. What shall we do with them?
> Into the toolbox! -> story workshop_keep
> Hide them, quick! -> story workshop_hide

story 1035 workshop_keep when never
alder glad: Good idea. The forty screws from my shed are in there, too.

story 1036 workshop_hide when never
alder glad: Under the rug! That's where I put the ones from your stairs.

# When events open

story 41 streak when ConstantWinOpen
poppy glad: Win without a break and you start the next level with free boosters!
you: And when I lose?
poppy glad: Then we have cocoa, and begin again.
