/*
 * Compares given names with the short, single-line form that ShownName makes of them.
 */
#include <gtest/gtest.h>
#include <utility>

#include "core/text/GivenNames.h"

TEST(GivenNames, AreShownInOneLine) {
    // Fifteen characters stay whole, while sixteen are cut to fourteen and an ellipsis, or fewer
    // when the cut falls behind a blank or would split a letter from its accent.
    for (const auto& [name, shown] : {
             std::pair("Fifteen letters", "Fifteen letters"),
             {"Sixteen letters.", "Sixteen letter…"},
             {" Two\r\n lines\t", "Two lines"},
             {"<size=99>Big", "size=99>Big"},
             {"\u202Ekcab\u200B", "kcab"},
             {"山田山田山田山田山田山田山田山", "山田山田山田山田山田山田山田山"},
             {"Cut in a blank and more", "Cut in a blank…"},
             {"Thirteen lette\u0301rs", "Thirteen lett…"},
             {"Dogs 👩‍👩‍👧‍👦🐶❤️ Cats", "Dogs Cats"},
             {"🐶", "…"},
             {"გიორგი 5 محمد", "5 محمد"},
             {"", ""},
         })
        EXPECT_EQ(ShownName(name), shown);
}
