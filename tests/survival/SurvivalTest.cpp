#include "survival/ProfanityFilter.h"

TEST(DisplayName, IsCheckedByLengthThenByWords)
{
    using namespace DisplayNameCheck;
    EXPECT_EQ(StripSpecialCharacters("Ann-Marie 2"), "AnnMarie");
    EXPECT_EQ(CheckNameValidity("A"), TooShort);
    EXPECT_EQ(CheckNameValidity("Annmariejoe"), TooLong);
    EXPECT_EQ(CheckNameValidity("Ann"), Valid);
    EXPECT_EQ(CheckNameValidity("Sh1T"), Profane);
}

TEST(DisplayName, FindsWordsBehindLookAlikes)
{
    for (const char* text : {"KAT", "(a7", "scatter"})
        EXPECT_TRUE(ProfanityFilter::Matches("cat", text)) << text;
    EXPECT_FALSE(ProfanityFilter::Matches("cat", "cot"));
}
