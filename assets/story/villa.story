# The secret of the lake villa, with the roles of cottage.story.
#
# Thirty years ago Grandpa Henry had a surprise for Rose: from the observatory he saw her light the kitchen lamp, each
# evening at quarter past eight, and called it his favourite star. But whenever she was up there with him, nobody was at
# home to light it. Mr Alder was to do it once, and dropped the lamp. Each room gives away a bit more.

story 31 villa when NewRoomUnlocked 11  level 80 after study_done
picture Story/house2/arrival
phone grandma: There's one more key on the ring. The small one. It belongs to the house by the lake.
you surprised: Grandma! You have a second house?
phone grandma glad: I'd nearly forgotten. It needs some paint. And a roof.

# The hall: somebody has been here before

story 1101 hall when NewRoomUnlocked 11  room 11 after villa
you surprised: So many coat hooks, and a name under each. Rose, Henry...
poppy surprised: This low one is my dad's! The whole lane was here! But what did they do?
> They danced
> They hid something
> They waited for cake

story 1102 hall_door when FurnitureSet 1101
alder glad: What a fine door! The old one fell on me when I knocked.
you: Have you ever been in this house, Mr Alder?
alder surprised: Never! Mind the third step, it's loose.

story 1103 hall_clock when FurnitureSet 1107
you surprised: There's something on the wall, behind the clock. "Quarter past eight. Henry."
phone grandma: That was your grandfather's surprise for me. He made a great secret of it.
you: What was it?
phone grandma sad: I don't know, dear. I've been waiting for thirty years.

story 32 party when AllDecorationPlayed 11
picture Story/house2/party
poppy glad: The whole street is here! We've brought four cakes.
you surprised: Four!
alder sad: Three. I tripped.
you: Why do you keep looking at the clock, Mr Alder?
alder surprised: It's quarter past eight. I mean, it's a very nice clock.

# The music room: a song without an end

story 1201 music_room when NewRoomUnlocked 12  room 12
you: Here's an old song. "For Rose, from Henry." The last line is torn off.
alder surprised: I've never seen it before!
you glad: You're humming it.

story 1202 music_piano when FurnitureSet 1201
phone grandma surprised: Was that Henry's song? He whistled it on the stairs, every evening.
you sad: I can't play the end. It's missing.
phone grandma glad: He never got to the end. The stairs were too short.

story 1203 music_drum when FurnitureSet 1205
poppy glad: I'll play the loud part!
you: Which part is that?
poppy glad: All of it. And Mr Alder sings the end. He knows it!
poppy surprised: Oh. That was a secret.

story 1204 music_concert when AllDecorationPlayed 12
alder glad: Thank you, thank you! I've never sung for people before. Tomatoes don't clap.
you surprised: But you left out the last line!
alder: I'll sing it when the lamp is lit again.
you surprised: Which lamp?
alder wave: Did I say lamp? Good night!

# The children's room: an old drawing

story 1301 nursery when NewRoomUnlocked 13  room 13
poppy surprised: There are lines on the wall. "Dad, seven years old." He was smaller than me!
you glad: So all the children of the lane spent their summers here.
poppy sad: And nobody told me? I want thirty summers back!

story 1302 nursery_horse when FurnitureSet 1301
poppy: I'm much too old for that.
you glad: Of course you are.
poppy: Could you look out of the window for a minute?

story 1303 nursery_drawing when FurnitureSet 1304
poppy surprised: Look what Dad drew here when he was little! That's your grandpa, on the roof.
you: With a very long telescope. And who is holding the ladder?
poppy surprised: Somebody with a moustache and a straw hat... No!

story 1304 nursery_done when AllDecorationPlayed 13
you: You held the ladder, Mr Alder. What did Grandpa look at up there?
alder sad: I promised him not to tell. Not a word, for thirty years!
you: Was it hard?
alder sad: Terribly. I had to tell the tomatoes.

# The conservatory: a key in a tin

story 1401 conservatory when NewRoomUnlocked 14  room 14
you surprised: Thirty years without a gardener, and this little tree is still green?
alder: There are holes in the roof. The rain comes in.
you: And the watering can?
alder glad: Comes in on Tuesdays. With me.

story 1402 conservatory_tin when FurnitureSet 1401
you surprised: We dug for the water pipe and found a tin. Chocolate! And a key.
phone grandma glad: So that's where I hid it! The chocolate. I've never seen the key.
you: There's an H on it.

story 1403 conservatory_key when FurnitureSet 1405
poppy sad: I've tried the key on every door in the house. And on Mr Alder's shed.
you: And?
poppy surprised: There's one door left. At the very top of the stairs!

story 1404 conservatory_done when AllDecorationPlayed 14
phone grandma surprised: A key with an H, and a door at the top? I'm taking the next train!
you: There are ninety-one steps, Grandma.
phone grandma glad: Then I'll bring sandwiches.

# The observatory: quarter past eight

story 1501 observatory when NewRoomUnlocked 15  room 15
you surprised: The key fits! But there's nothing here. Only three chalk marks on the floor.
alder: That's where the telescope stood.
alder surprised: I mean: what lovely marks!

story 1502 observatory_telescope when FurnitureSet 1501
you surprised: It stands on the chalk marks now. And here it says: "Don't look up. Look down!"
poppy: Then what do we see?
you: Only something dark. We have to wait until quarter past eight.

story 1503 observatory_notebook when FurnitureGroupCount 15 5  room 15
you: Here's Grandpa's list of stars. "Number one: yellow and warm. Smells of plum cake."
poppy surprised: Stars don't smell!
you glad: This one does. Poppy, could you run to my house at eight? I need your help.

# One piece is still missing then: after the last one of all the game says goodbye with a dialog of its own.
story 33 view when FurnitureGroupCount 15 7  room 15 after observatory_notebook
picture Story/house2/view
alder glad: Ninety-one steps, Rose! And now look through the telescope.
grandma surprised: That's no star. That's my own kitchen window! But it's dark.
alder glad: Henry looked at your lamp every evening. He wanted to show you.
grandma sad: But when I was here, nobody was at home to light it.
phone poppy glad: It's quarter past eight! I've lit the lamp! Can you see it? Can you?
then story villa_lamp

story 1504 villa_lamp when never
grandma glad: Oh, Henry. It really is the most beautiful one.
alder sad: I was supposed to light it for him, thirty years ago. I dropped the lamp.
grandma surprised: That was you? I looked for that lamp for weeks!
then story villa_song

story 1505 villa_song when never
alder glad: Now I can sing the last line.
grandma glad: I always hoped that somebody would put the lights on again. Who's dancing with me?
> I am, Grandma! -> story villa_dance
> Mr Alder is! -> story villa_dance_alder

story 1506 villa_dance when never
grandma glad: You dance like your grandfather, my dear. Those were my toes.
alder: Shall I stop singing?
grandma surprised: Don't you dare!

story 1507 villa_dance_alder when never
alder glad: I'm a very good dancer. That was the chair.
grandma glad: And that was my foot. Sing, Alder. Just sing.
