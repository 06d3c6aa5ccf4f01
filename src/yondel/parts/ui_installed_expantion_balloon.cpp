/*
 * Shows lines of text in a balloon that fades in, waits and fades out by itself. SetUp fills the
 * labels and starts the ShowBalloon routine, which ends by deactivating the object. Balloons with
 * the same nonzero group replace each other through the static playingBalloonList.
 */
#include "yondel/parts/ui_installed_expantion_balloon.h"

#include "ui/widgets.h"

namespace yondel {

using Balloon = UIInstalledExpantionBalloon;

Balloon::UIInstalledExpantionBalloon() = default;

void Balloon::SetUp(const std::string& title, const std::vector<ContentsLine>& lines, std::uint32_t toggleGroupId)
{
    HideBalloonImmediately();
    BalloonToggleGroupId = toggleGroupId;
    if (toggleGroupId != 0) {
        // Loops over a copy, because hiding a balloon runs its OnDisable, which erases it from
        // playingBalloonList.
        for (const auto& other : std::vector(playingBalloonList))
            if (other && other->BalloonToggleGroupId == toggleGroupId) other->HideBalloonImmediately();
        playingBalloonList.emplace_back(this);
    }
    object.SetActive(true);
    UIUtility::SetLabelText(titleLable, title);
    labels.Fill(table, itemLabelBase, lines, &UIInstalledExpantionBaloonLabel::SetUp);
    showBalloon = StartRoutine(ShowBalloon());
}

void Balloon::OnDisable()
{
    HideBalloonImmediately(); // or it would stay for good when its menu is shown again
    showBalloon.Stop();
    std::erase_if(playingBalloonList, [this](const auto& one) { return !one || one == this; });
}

Routine Balloon::ShowBalloon()
{
    // The wait starts together with the fade-in, so the balloon is fully visible for about 3.8
    // seconds and gone after 4.2.
    constexpr float fadeSeconds = 0.2f, shownSeconds = 4;
    object.Need<TweenAlpha>().SetValue(0);
    TweenAlpha::Begin(object, fadeSeconds, 1);
    co_await Seconds(shownSeconds);
    TweenAlpha::Begin(object, fadeSeconds, 0);
    co_await Seconds(fadeSeconds);
    HideBalloonImmediately();
}

void UIInstalledExpantionBaloonLabel::SetUp(const Balloon::ContentsLine& line)
{
    using enum Balloon::LineType;
    // A Title fills only the heading, items and totals fill left and right, and Empty blanks all
    // three labels.
    const bool isItem = line.type == ItemLabel, isTotal = line.type == TotalLabel;
    UIUtility::SetLabelText(headingLabel, line.type == Title ? line.leftStr : "");
    UIUtility::SetLabelText(leftLabel, isItem ? "    " + line.leftStr : isTotal ? line.leftStr : "");
    UIUtility::SetLabelText(rightLabel, isItem || isTotal ? line.rightStr : "");
}

} // namespace yondel
