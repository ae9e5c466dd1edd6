/*
 * Pins the numbers and text names of the match-3 enums, which files and saves refer to: a value
 * put in before PHONE, say, would push it off 119 and fail here.
 */
#include <gtest/gtest.h>

#include "match3/model/Vocabulary.h"

TEST(Vocabulary, KeepsTheNumbersThatFilesAndSavesHold) {
    EXPECT_EQ(int(NElementName::COUNT), 155);
    EXPECT_EQ(int(NElementName::PHONE), 119);
    EXPECT_EQ(int(NElementGroup::COUNT), 75);
    EXPECT_EQ(int(NLvTarget::COUNT), 60);
    EXPECT_EQ(int(NDecorationAreaTarget::GEM), 49);
    EXPECT_EQ(ToText(NElementName::NULL_), "NULL");
    EXPECT_EQ(ToText(NElementName::GEM), "GEM");
    EXPECT_EQ(ToText(NDirection::RIGHT_BOTTOM), "RIGHT_BOTTOM");
    NElementName name{};
    EXPECT_TRUE(ParseExact("LAMP_CHAIN_2", name));
    EXPECT_EQ(int(name), 153);
}
