/*
 * Plays the forms on a test stage: a step opens a form, enters texts, taps a button and compares
 * what the callback heard with what is on the screen. Variables such as `heard` keep their value
 * between steps, so an unchanged value proves that a cancelled form stayed silent. The order of
 * the steps therefore matters.
 */
#include "account_kit/link_ui.h"

#include "account_kit/testing/kit_test.h"

namespace ZumbrelLink {
namespace {

class LinkUITest : public KitTest {
protected:
    LinkUITest() { RegisterLinkUI(); }
    /// Enters the texts and presses a button, such as "yes".
    void Answer(const char* button, const char* input1 = nullptr, const char* input2 = nullptr)
    {
        stage->Frames();
        if (input1) stage->Get<UIInput>("input1").SetValue(input1);
        if (input2) stage->Get<UIInput>("input2").SetValue(input2);
        stage->Tap(button);
        stage->Frames(2);
    }
    // Gives an empty text for a hidden part, so a comparison can't match a text that the player
    // doesn't see.
    std::string Shown(const char* name) { return stage->Shows(name) ? stage->Text(name) : ""; }
};

TEST_F(LinkUITest, ReturnsTheEnteredTextsAfterConfirmation)
{
    std::string heard;
    const auto take = [&](const std::string& text) { heard = text; };
    const auto takeTwo = [&](const std::string& one, const std::string& two) { heard = one + " " + two; };

    LinkUI::CreateEmailBackup(take);
    stage->Frames();
    EXPECT_TRUE(stage->Shows("shade"));
    EXPECT_FALSE(stage->Shows("input2") || stage->Shows("other"));
    Answer("yes", "a@b.example");
    EXPECT_EQ(heard, "a@b.example");
    EXPECT_FALSE(stage->Shows("shade"));
    LinkUI::RegisterPasswordBackup(take);
    // The typed text must be dropped, so `heard` still has the address from an earlier form.
    Answer("no", "s3cret");
    EXPECT_EQ(heard, "a@b.example");
    LinkUI::RestoreWithEmailBackup(takeTwo);
    Answer("yes", "a@b.example", "s3cret");
    EXPECT_EQ(heard, "a@b.example s3cret");
    LinkUI::ShowEmailBackup("a@b.example", take);
    EXPECT_EQ(stage->Text("notice"), "a@b.example");
    Answer("other");
    EXPECT_EQ(heard, "delete");

    LinkUI::InputLinkRestoreToken(take);
    Answer("yes", "s3cret");
    EXPECT_EQ(Shown("notice"), "引き継ぎトークン: s3cret");
    // Refuses at the second step: `heard` keeps "delete" from the backup form, and the notice that
    // follows needs a tap of its own.
    Answer("no");
    EXPECT_EQ(heard, "delete");
    EXPECT_EQ(Shown("message"), "引き継ぎをキャンセルしました。");
    Answer("yes");

    std::string age;
    const auto takeAge = [&](int year, int month) { age = std::to_string(year) + "/" + std::to_string(month); };
    LinkUI::InputAge(takeAge);
    // The leading space is accepted, as the second try below shows, so it is the month that is
    // refused here.
    Answer("yes", " 1990", "April");
    EXPECT_EQ(Shown("message"), "数字で入力してください。");
    Answer("yes");
    LinkUI::InputAge(takeAge);
    Answer("yes", " 1990", "4");
    EXPECT_EQ(Shown("notice"), " 1990/4");
    Answer("yes");
    EXPECT_EQ(age, "1990/4");
    // The show count must be back at 0 after all these forms, or the shade would remain.
    EXPECT_FALSE(stage->Shows("shade"));
}

TEST_F(LinkUITest, CoversTheGameWhileAFormOrTheBusyIndicatorIsShown)
{
    // Stays empty until the callback runs, which tells a missing call from the answer false.
    std::optional<bool> isPermitted;
    LinkUI::CheckParentalControl([&](bool permitted) { isPermitted = permitted; });
    Answer("no");
    EXPECT_EQ(isPermitted, false);
    EXPECT_TRUE(stage->Shows("notice")) << "the reason is shown";
    LinkActivityIndicator::Start();
    // Must not count again: the notice and the sign make 2, closing the notice leaves 1, and one
    // stop gives 0.
    LinkActivityIndicator::Start();
    Answer("yes");
    EXPECT_TRUE(stage->Shows("busy"));
    LinkActivityIndicator::Stop();
    EXPECT_FALSE(stage->Shows("shade"));
}

} // namespace
} // namespace ZumbrelLink
