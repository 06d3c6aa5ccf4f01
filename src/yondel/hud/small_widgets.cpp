/*
 * Implements small parts of the battle HUD that mostly run on their own once set up. The chat line
 * clears itself when its time is up, the tutorial copies follow the controls they were given, and
 * the blinding image moves through its tint and fade before it deactivates itself. Their setters
 * store the state that OnUpdate then works from.
 */
#include "yondel/hud/small_widgets.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "social/player_text.h"
#include "ui/widgets.h"

#include "engine/ui/ui_screen.h"

namespace yondel {

void UIYondelBattleFieldMenuButton::OnClick()
{
    if (Enabled()) Report(*this, onClick);
}

UIYondelBattleChatLine::UIYondelBattleChatLine() = default;

void UIYondelBattleChatLine::Set(std::optional<ChatMessage> message)
{
    // Zero for an empty line, which switches off the check in OnUpdate.
    stopDisplayTime = message ? message->stopDisplayTime : 0;
    // other players' texts must not be parsed as markup
    for (const Ref<UILabel>& label : {nameLabel, messageLabel}) label->SetMarkup(false);
    nameLabel->SetText(!message ? "" : message->isSystem ? TextOf("DIC_CHAT_TYPE_1") : message->name);
    messageLabel->SetText(message ? message->message : "");
}

void UIYondelBattleChatLine::OnUpdate()
{
    // Set resets the stop time to zero, so an expired line is cleared once and not on every
    // update.
    if (stopDisplayTime != 0 && object.GetScene().time.realNow >= stopDisplayTime) Set({});
}

UIYondelBattleFieldMenuTutorialCtrl::UIYondelBattleFieldMenuTutorialCtrl() = default;

void UIYondelBattleFieldMenuTutorialCtrl::SetOrigins(UIWidget* pad, UIWidget* fireButton, UIWidget* skill)
{
    padOriginObj = pad;
    fireBtnOriginObj = fireButton;
    skillOriginObj = skill;
}

void UIYondelBattleFieldMenuTutorialCtrl::Show(bool show)
{
    object.SetActive(show);
    for (const Ref<UIWidget>& copy : {padCopyObj, fireCopyObj, skillCopyObj}) UIUtility::SetActive(copy, show);
}

void UIYondelBattleFieldMenuTutorialCtrl::OnUpdate()
{
    // Position and size are copied on every update, so the copies keep up when the controls move
    // or are resized.
    const std::pair<UIWidget*, UIWidget*> pairs[] = {{padOriginObj.Get(), padCopyObj.Get()},
        {fireBtnOriginObj.Get(), fireCopyObj.Get()}, {skillOriginObj.Get(), skillCopyObj.Get()}};
    for (const auto& [origin, copy] : pairs) {
        if (!origin || !copy) continue;
        copy->transform.SetPosition(origin->transform.Position());
        copy->SetSize(origin->Width(), origin->Height());
    }
}

UIYondelBattleConditionTextureEffect::UIYondelBattleConditionTextureEffect() = default;

void UIYondelBattleConditionTextureEffect::Setup(Row<YondelBattleConditionData> condition)
{
    totalDuration = remainingDuration = static_cast<float>(condition->duration / 1000);
    const Vec2 screen = ScreenOf(*this).Bounds().Size();
    // The random share is one of area, so its root gives the side of a square. On a 1600 by 900
    // screen, a share of 0.5 is 720000 square units and a side of about 848.
    const float side = std::sqrt(UIUtility::Random(coverAreaMin, coverAreaMax) * screen.x * screen.y);
    // The farthest distance of the image's center from the middle. With that side and an overlap
    // of 0.25 it is about 694 across and 344 up or down. The limit of zero keeps the random range
    // from turning around when the image is large.
    const Vec2 reach = glm::max((screen - side * (0.5f - maxEdgeOverlap)) * 0.5f, Vec2(0));
    uITexture->SetColor(startColorTint);
    uITexture->SetSize(TruncateTo<int>(side), TruncateTo<int>(side));
    if (!uvRects.empty()) uITexture->SetPart(uvRects[UIUtility::Random(0, int(uvRects.size()) - 1)]);
    transform.SetLocalPosition({UIUtility::Random(-reach.x, reach.x), UIUtility::Random(-reach.y, reach.y), 0});
    transform.SetLocalAngles({0, 0, UIUtility::Random(0.0f, 360.0f)});
}

void UIYondelBattleConditionTextureEffect::OnUpdate()
{
    remainingDuration -= object.GetScene().time.delta;
    // The remaining time runs on below zero: down to -fadeoutTime the image fades, and after that
    // it is deactivated, which lets FreeOverlay use it again.
    if (remainingDuration >= 0) {
        // Without a duration the end tint applies at once, which avoids a division by zero.
        const float passed = totalDuration > 0 ? 1 - remainingDuration / totalDuration : 1;
        uITexture->SetColor(startColorTint * (1 - passed) + endColorTint * passed);
    } else if (remainingDuration > -fadeoutTime) {
        // Starts from the end tint's alpha, so a blend that has run out passes into the fade
        // without a jump. With 0.8 and a fade of 0.5 seconds, the alpha is 0.4 at -0.25.
        uITexture->SetAlpha(Color(endColorTint).a * (1 + remainingDuration / fadeoutTime));
    } else {
        object.SetActive(false);
    }
}

} // namespace yondel
