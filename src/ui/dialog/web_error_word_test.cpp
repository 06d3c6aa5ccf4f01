/*
 * Takes the web address check through an acceptable word, a refusal and an approval, with the
 * player's answers simulated.
 */
#include "ui/dialog/web_error_word.h"

#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(CheckWebErrorWord, RemovesInvalidCharactersIfThePlayerAgrees)
{
    WindowStage stage;
    // The dash means "not called yet"; an empty string could also be a cleaned word.
    std::string approved = "-";
    const auto approve = [&](const std::string& cleaned) { approved = cleaned; };
    EXPECT_FALSE(UIUtility::CheckWebErrorWord("plain", approve));
    EXPECT_EQ(stage.DialogText(), "");
    // Cleaning drops &, ; and %, which leaves "abc".
    EXPECT_TRUE(UIUtility::CheckWebErrorWord("a&b;c%", approve));
    stage.Answer(CommonDialog::ButtonType::CANCEL);
    EXPECT_EQ(approved, "-");
    EXPECT_TRUE(UIUtility::CheckWebErrorWord("a&b;c%", approve));
    stage.Answer(CommonDialog::ButtonType::OK);
    EXPECT_EQ(approved, "abc");
}

} // namespace
} // namespace yondel
