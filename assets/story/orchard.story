# The old orchard: its map starts these stories.

story 70 orchard_start when MapExplore
grandma: Behind the hedge there's an orchard. Nobody has been there for thirty years.
you: What's in it?
grandma: Nettles. And a surprise, if it's still there. Take a lantern.

story 71 orchard_bench when MapExplore
you: A bench! There's something carved into it: R and H.
grandma: Rose and Henry. Your grandfather couldn't write very small.

story 72 orchard_shed when MapExplore
alder: My wheelbarrow! I lent it to Henry in 1988.
you: Would you like it back?
alder: There's a hedgehog in it. It's his now.

story 73 orchard_end when MapExplore
grandma: You've hung up the swing again.
you: Do you want to try it?
grandma: What a question! Hold my hat.
