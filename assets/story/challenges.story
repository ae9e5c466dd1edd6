# The sketchbook, with the roles of cottage.story.

# These come with each sketchbook: at its start (1), when its time is over (2), and when all eight drawings are done (3).

story 9181 sketchbook_start when Event 18 1
poppy glad: A new sketchbook! The first page is always the most difficult.
you: And what do you do about it?
poppy: I begin with the second one.
then dialog Main_Extra_Level_Start_Dialog

story 9182 sketchbook_end when Event 18 2
poppy: We can't go on drawing. The cat is lying on the sketchbook.
you: Can't you move her?
poppy surprised: Move a cat?

story 9183 sketchbook_done when Event 18 3
you glad: What a beautiful picture! I like the horse best.
poppy sad: That's the cloud.

# Told once, on the map of the first weekend. The number is fixed: the map points at its first stage while the first line is
# said, and at its first chest during the second and the third.
story 750 weekend_fair when WeeklyOpen
poppy glad: The village fair! Come on, it begins right here.
you: And what's in that chest over there?
poppy surprised: An old key! It says "Attic". What is it doing at the fair?
grandma glad: I put it there, so that I'd always know where it is.
then dialog Main_Weekly_Challenge_Start_Dialog
