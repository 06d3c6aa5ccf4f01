/*
 * Draws the widgets of an item icon's template. Setup chooses the picture, stars, background and
 * owner's icon for an item, the methods for level and counts write their labels, and Apply then
 * decides from the flags which parts are visible. Apply relies on Setup having recorded whether
 * the item is a title, so it has to run after it. The template is reused for one item after
 * another, so parts that an item lacks must be hidden explicitly.
 */
#include "items/icons/ui_item_data_icon_settings.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "items/icons/item_icon_flags.h"
#include "items/icons/ui_honor_icon.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/enums.h"
#include "ui/widgets.h"

#include "engine/physics/physics.h"
#include "engine/text.h"
#include "engine/ui/ui_widget.h"

#include <algorithm>

namespace yondel {
namespace {

/// Skips a picture that is shown already, since loading it again would make lists flicker.
void Draw(UIIcon& icon, const IconData& picture, UIIconSettings::Size size, int depth)
{
    const auto& shown = icon.NowIconData();
    if (shown && shown->type == picture.type && shown->code == picture.code && icon.size == size &&
        icon.iconDepth == depth)
        return;
    // Size and depth are set before the picture, so that Set already finds the new values.
    icon.size = size;
    icon.iconDepth = depth;
    icon.Set(picture);
}

/// The icon of the character to whom an item belongs.
std::optional<IconData> OwnerOf(std::uint64_t itemCode)
{
    switch (DataUtility::ToCodeToken(itemCode)) {
    case enum_item_code_token::equipment:
        if (const auto item = ItemTableHelper::GetItem(itemCode))
            return IconData{.type = item->characterIconType, .code = item->characterIconCode};
        return {};
    case enum_item_code_token::material:
    case enum_item_code_token::evolution:
    case enum_item_code_token::rune:
    case enum_item_code_token::stack:
        // Many stack items may belong to nobody, so both the type and the code must be set before
        // an icon is returned.
        if (const auto item = ItemTableHelper::GetStackItem(itemCode);
            item && item->characterIconType && item->characterIconCode)
            return IconData{.type = item->characterIconType, .code = item->characterIconCode};
        return {};
    default:
        return {};
    }
}

} // namespace

void UIItemDataIconSettings::Setup(const IYondelItemData& itemData, std::uint64_t ownedCode, const Style& style)
{
    // Must come first: the honor icon works out the depths of its emblem and picture from this
    // value during its own Setup.
    SetDepths(style.startDepth);
    const auto title = itemData.As<TitleTableData>();
    // Kept for Apply, which sees the flags but not the item.
    isTitle = bool(title);
    if (title)
        honorIcon->Setup(title, style.iconSize);
    else
        SetPicture(style.isShowQuestionMark ? IconData{.type = itemData.Icon.type} : itemData.Icon, style);
    UIUtility::SetActive(honorIcon, isTitle);
    // A negative rarity would become a huge number in the unsigned cast, so -1 is drawn as 0.
    rarityStarsTable->SetRarity(static_cast<std::uint32_t>(std::max(itemData.Rarity, 0)));
    // Without the influence of rarity the background is that of rarity 1, while the stars still
    // show the real value.
    SetupBackground(style.isRarityInfluencedBackground ? itemData.Rarity : 1);
    SetupOwnerIcon(ownedCode, style);
}

void UIItemDataIconSettings::SetupOnlyWithIcon(const IconData& icon, UIIconSettings::Size iconSize, int startDepth)
{
    IYondelItemData picture;
    picture.Icon = icon;
    Setup(picture, 0, {iconSize, startDepth});
    // No flags are applied on this path, so the picture is switched on here.
    UIUtility::SetActive(uiIcon, true);
}

void UIItemDataIconSettings::SetPicture(const IconData& icon, const Style& style)
{
    Draw(*uiIcon, icon, style.iconSize, style.startDepth);
}

void UIItemDataIconSettings::SetupOwnerIcon(std::uint64_t itemCode, const Style& style)
{
    const auto owner = OwnerOf(itemCode);
    // Hides the icon when there is no owner; otherwise a reused icon would still show the previous
    // item's character.
    UIUtility::SetActive(ownerCharacterIcon, owner.has_value());
    if (owner) Draw(*ownerCharacterIcon, *owner, style.iconSize, style.startDepth);
}

void UIItemDataIconSettings::SetDepths(int startDepth)
{
    // The exchange stores the new depth and returns the old one, which spares the walk over the
    // widgets when nothing changes.
    if (std::exchange(depth, startDepth) == startDepth) return;
    // All widgets have the same depth and are drawn in the order of the template, so that whatever a layout puts over
    // the icon covers all of it.
    for (UIWidget* widget : object.Below<UIWidget>(true)) widget->SetDepth(startDepth);
    // The honor icon keeps a depth of its own and sets it on its parts again at each Setup, so it
    // must know the new value too.
    honorIcon->SetDepth(startDepth);
}

void UIItemDataIconSettings::SetupBackground(int rarity)
{
    const std::string number = std::to_string(rarity);
    // Rarity 3 first tries the prefix followed by "3", and then "3" alone if that gives no sprite.
    backgroundSprite->SetSpriteName(GameSettingsHelper::DataIconBackGroundSpriteNamePrefix.Value() + number);
    // The client's own frames are named by the rarity alone.
    if (!backgroundSprite->GetSprite()) backgroundSprite->SetSpriteName(number);
}

void UIItemDataIconSettings::SetupLevel(std::uint32_t level, bool isMaximumLevel)
{
    levelLabel->SetText(StringTableHelper::Format("DIC_PARAM_LEVEL_FORMAT", level));
    levelLabel->SetColor(isMaximumLevel ? maxLevelColor : normalColor);
}

void UIItemDataIconSettings::SetupPossessionCount(std::uint32_t count) { SetCount(*possessionCountLabel, count); }

void UIItemDataIconSettings::SetupReceiveCount(std::uint32_t count) { SetCount(*receiveCountLabel, count); }

void UIItemDataIconSettings::SetCount(UILabel& label, std::uint32_t count) const
{
    label.SetText(Format("×{0}", count));
    // A count of 0 reads "×0" in red, while 5 reads "×5" in the normal colour.
    label.SetColor(count != 0 ? Color(normalColor) : Color{1, 0, 0});
}

void UIItemDataIconSettings::SetupSelectNumber(int number)
{
    selectNumberLabel->SetText(std::to_string(number));
    // Shows the label at once; the next Apply sets it again by its flag.
    UIUtility::SetActive(selectNumberLabel, true);
}

void UIItemDataIconSettings::ShowWarningObject(bool show) { UIUtility::SetActive(warningObjectRoot, show); }

// Sets every part from the flags, whatever was visible before, so it can be repeated after any
// change.
void UIItemDataIconSettings::Apply(const ItemIconFlags& flags)
{
    const auto show = [](const auto& part, bool isShown) { part->object.SetActive(isShown); };
    // The honor icon draws a title, so the ordinary picture stays hidden even when showIcon is on.
    show(uiIcon, flags.showIcon && !isTitle);
    // The background of anima goes without stars, whatever showRarity says.
    show(rarityStarsTable, flags.showRarity && !flags.showAnimaBackground);
    show(backgroundSprite, flags.showBackground);
    show(animaBackgroundSprite, flags.showAnimaBackground);
    show(animaCoreFrameSprite, flags.showAnimaBackground);
    show(lockIconSprite, flags.showLockIcon);
    show(leaderIconSprite, flags.showLeaderIcon);
    show(teamIconSprite, flags.showTeamIcon);
    show(equipmentIconSprite, flags.showEquipmentIcon);
    show(equipmentNotSynthesizableIconSprite, flags.showEquipmentNotSynthesizableIcon);
    show(levelLabel, flags.showLevel);
    show(possessionCountLabel, flags.showPossessionCount);
    show(receiveCountLabel, flags.showReceiveCount);
    show(selectNumberLabel, flags.showSelectNumber);
    show(manuallySelectFrame, flags.showManuallySelectFrame);
    // A state of -1 shows the root with the down arrow and 2 the root with the up arrow; 0 hides
    // all three.
    show(restrictionRoot, flags.arrowState != 0);
    show(arrowUpSprite, flags.arrowState > 0);
    show(arrowDownSprite, flags.arrowState < 0);
    // The collider and the scrolling are switched as components, and their objects stay as they
    // are.
    iconCollider->SetEnabled(flags.showCollider);
    dragScrollView->SetEnabled(flags.isActiveDragScrollView);
}

} // namespace yondel
