# The old orchard: its map starts these stories.

story 70 orchard_start when MapExplore
phone grandma: Behind the hedge there's an orchard. Nobody has been there for thirty years.
you: What's in it?
phone grandma glad: Nettles. And a surprise, if it's still there. Take a lantern.

story 71 orchard_bench when MapExplore
you surprised: A bench! There's something carved into it: R and H.
phone grandma glad: Rose and Henry. Your grandfather couldn't write very small.

story 72 orchard_shed when MapExplore
alder surprised: My wheelbarrow! I lent it to Henry in 1988.
you: Would you like it back?
alder glad: There's a hedgehog in it. It's his now.

story 73 orchard_end when MapExplore
grandma surprised: You've hung up the swing again!
poppy: Do you want to try it?
grandma glad: What a question! Hold my hat.
