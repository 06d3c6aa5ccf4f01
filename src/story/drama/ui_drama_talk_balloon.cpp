/*
 * Shows the lines of a drama as a stack of balloons. For each spoken or narrated row, the existing
 * balloons move one place up, and a closed or new one takes the text. An item picks the layout for
 * left, right or narration, and that layout types the text. Closed items stay in the list for
 * reuse.
 */
#include "story/drama/ui_drama_talk_balloon.h"

#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "story/drama/drama_text.h"
#include "ui/widgets.h"

#include "engine/scene.h"
#include "engine/ui/ui_typewriter.h"

namespace yondel {

UITypewriter& UIDramaBalloonLayout::Typewriter() const { return TextLabel->object.Need<UITypewriter>(); }

void UIDramaBalloonLayout::Set(const DramaData& row)
{
    std::size_t type = 0;
    for (const BalloonTypeSetting& style : balloonTypeSettings) {
        // The position in the list is the balloon type. A type past the end of the list hides all
        // parts and keeps the previous sprite and typing speed.
        const bool isUsed = type++ == row.talkBalloonType;
        UIUtility::SetActive(style.partsObject, isUsed);
        if (!isUsed) continue;
        if (!style.backSpriteName.empty()) UIUtility::SetSprite(backSprite, style.backSpriteName);
        if (Anim && !style.playingAnimName.empty()) Anim->Play(style.playingAnimName);
        Typewriter().charsPerSecond = int{style.typewriterEffectCharsPerSecond};
    }
    TextLabel->SetText(DramaText(row));
    // Typing restarts only after the new text is in the label.
    Typewriter().ResetToBeginning();
    UIUtility::SetActive(TapObject, true);
}

void UIDramaBalloonLayout::StepBack()
{
    // An older line is shown in full at once, so only the newest one goes on typing.
    Typewriter().Finish();
    UIUtility::SetActive(TapObject, false);
}

void UIDramaTalkBalloonItem::Set(const DramaData& row)
{
    active = row.target == DramaTarget::LeftChara    ? leftBalloonItem.Get()
             : row.target == DramaTarget::RightChara ? rightBalloonItem.Get()
                                                     : narrationBalloonItem.Get();
    object.SetActive(true);
    for (const auto& layout : {leftBalloonItem, rightBalloonItem, narrationBalloonItem})
        layout->object.SetActive(layout.Get() == active.Get());
    active->Set(row);
    moveIndex = 0;
    // Starts half a place too low and fully transparent, as 1 + 2 * -0.5 is 0. At six steps a
    // second it arrives after about 0.08 seconds.
    step = -0.5f;
    Place();
}

void UIDramaTalkBalloonItem::Next()
{
    if (!active) return;
    active->StepBack();
    // With a LastIndex of 2, the first later line moves the balloon up and the second closes it.
    if (++moveIndex >= LastIndex) Close();
}

void UIDramaTalkBalloonItem::Close()
{
    active = nullptr;
    object.SetActive(false);
}

void UIDramaTalkBalloonItem::OnUpdate()
{
    constexpr float stepsPerSecond = 6;
    const auto goal = static_cast<float>(moveIndex);
    if (step >= goal) return;
    step = std::min(goal, step + stepsPerSecond * object.GetScene().time.realDelta);
    Place();
}

void UIDramaTalkBalloonItem::Place()
{
    transform.SetLocalPosition({0, step * rise, 0});
    // Fades in below place 0, then loses up to half its opacity on the way to LastIndex. With 2
    // places, step 1 gives 0.75. The lower limit of 1 prevents a division by zero.
    const float alpha = step < 0 ? 1 + 2 * step : 1 - 0.5f * step / static_cast<float>(std::max<int>(LastIndex, 1));
    if (auto* panel = object.Get<UIPanel>()) panel->SetAlpha(alpha);
}

void UIDramaTalkBalloon::Request(const DramaData& row)
{
    using enum DramaTarget;
    if (row.target != LeftChara && row.target != RightChara && row.target != Narration) return;
    // Runs before the new balloon is set, so that the new one isn't moved itself and can reuse an
    // item closed just now.
    for (const auto& item : itemList) item->Next();
    GetAvailableBalloonItem().Set(row);
}

UIDramaTalkBalloonItem& UIDramaTalkBalloon::GetAvailableBalloonItem()
{
    for (const auto& item : itemList)
        if (!item->ActiveBalloonItem()) return *item;
    return *itemList.emplace_back(&balloonItemTemplate.Make(&listItemRoot->transform));
}

void UIDramaTalkBalloon::Close()
{
    for (const auto& item : itemList) item->Close();
}

bool UIDramaTalkBalloon::IsActiveTypewriterEffect() const
{
    return std::ranges::any_of(itemList, [](const auto& item) {
        return item->ActiveBalloonItem() && item->ActiveBalloonItem()->Typewriter().IsActive();
    });
}

void UIDramaTalkBalloon::FinishTypewriterEffect()
{
    for (const auto& item : itemList)
        if (const auto* layout = item->ActiveBalloonItem()) layout->Typewriter().Finish();
}

} // namespace yondel
