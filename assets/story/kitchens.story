# The small events that are played with what levels bring, with the roles of cottage.story. These stories come with each run:
# at its start (1), at its end (2), and when all is done (3). So they are short, and true each time.

# The juice stand

story 9041 juice_start when Event 4 1
poppy glad: The juice stand is open! We have apple, blossom and clover.
you: Who drinks clover juice?
poppy: Our best guest. She's a cow.
then dialog Main_Juice_Station_Open_Dialog

story 9042 juice_end when Event 4 2
you glad: The juice stand is closed, and nothing is sticky any more.
alder sad: I am. Could somebody help me off this chair?

story 9043 juice_done when Event 4 3
poppy glad: That was the last order! Everybody in the village has had a glass of juice.
you: And you?
poppy surprised: I knew that I'd forgotten somebody!
then dialog Main_Juice_Station_Finish_Dialog

# The snack bar

story 9111 snacks_start when Event 11 1
alder glad: The snack bar is open! I've made the sign myself.
you: It says "Closed".
alder surprised: Ah! That's why it's so quiet.
then dialog Main_Snack_Bar_Begin_Dialog

story 9112 snacks_end when Event 11 2
alder: The snack bar is closed. Nobody in the village is hungry any more.
you glad: Then we've done it well!
alder sad: Except me. I was cooking.
