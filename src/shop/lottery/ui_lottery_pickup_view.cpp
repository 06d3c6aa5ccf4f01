/*
 * Turns the featured entries of a lottery into pages and shows an avatar for the chosen one. SetUp
 * reads the entries, works out the number of pages and calls UpdateEffectPos, which marks the page
 * button and hands the entry to LoadAvatar. There a character is found, a model is described and
 * the avatar is built and placed. Without an entry or a character, the avatar is unloaded instead.
 */
#include "shop/lottery/ui_lottery_pickup_view.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/character_inventory_info.h"
#include "characters/character_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

namespace {

using Pickup = LotteryCategoryData::LotteryPickupData;
enum PickupCategory : std::uint32_t { EndOfList, Hero, Equipment, OwnAvatar };

Row<CharacterData> CharacterFor(const Pickup& pickup)
{
    // EndOfList passes this check and falls through to the player's own character, as does a Hero
    // entry with person code 0. So a list that starts with its end mark still fills its single
    // page.
    if (pickup.pickupCategory > OwnAvatar) return nullptr;
    if (const auto person = static_cast<std::uint32_t>(pickup.pickup); pickup.pickupCategory == Hero && person != 0)
        return CharacterTableHelper::GetCharacterDataByPersonCode(person);
    if (pickup.pickupCategory == Equipment)
        return CharacterTableHelper::GetBaseCharacterData(
            OrEmpty(ItemTableHelper::GetItem(pickup.pickup)).equipBaseCharacterCode);
    auto* self = OwnPlayer();
    return self ? self->charaData : nullptr;
}

UIAvatarModel ModelOf(const CharacterData& character, Row<ItemData> weapon)
{
    constexpr std::size_t avatarSlots = 11;
    UIAvatarModel model{.Index = 1, .CharacterCode = character.code, .PersonData = character.personData};
    if (const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(character.baseCharacterCode)) {
        model.Avatar = owned->Avatars;
        model.Weapons = owned->EquipmentIds;
    }
    // The slots written below must exist, even if the player doesn't own this hero and the list is
    // still empty. A longer list isn't cut.
    model.Avatar.resize(std::max(model.Avatar.size(), avatarSlots));
    // Without a weapon both hands are emptied. With one, only its own hand changes, and the other
    // keeps what the owned hero holds.
    if (!weapon)
        model.Avatar[enum_avatar_index::slot1] = model.Avatar[enum_avatar_index::slot2] = 0;
    else if (weapon->equipPosition == EQUIPPED_POSITION::WEAPON_RIGHT)
        model.Avatar[enum_avatar_index::slot1] = weapon->code;
    else
        model.Avatar[enum_avatar_index::slot2] = weapon->code;
    return model;
}

} // namespace

void UILotteryPickupView::SetUp(std::uint64_t lotteryCode)
{
    pickups = OrEmpty(LotteryTableHelper::GetLotteryCategoryData(lotteryCode)).lotteryPickupList;
    // Counts the entries before the first end mark, or all of them if there is none. The
    // categories 1, 1, 3, 0, 2 give three pages. The clamp turns 0 into 1, which also keeps the
    // page buttons from dividing by zero.
    const auto listed = std::ranges::find(pickups, EndOfList, &Pickup::pickupCategory) - pickups.begin();
    currentPickupableCount = std::clamp(static_cast<int>(listed), MIN_PICKUPABLE_COUNT, MAX_PICKUPABLE_COUNT);
    UIUtility::SetActive(pageControl, currentPickupableCount > 1);
    UpdateEffectPos(0);
}

void UILotteryPickupView::Clear()
{
    if (avatarWidget) avatarWidget->UnloadAvatar();
}

void UILotteryPickupView::UpdateEffectPos(int index)
{
    selectedPageIndex = index;
    for (int page = 0; const auto& button : pageButtonList) {
        UIUtility::SetActive(button, page < currentPickupableCount);
        GreyButton(button, page++ != index);
    }
    // An empty list still has one page, so the index can lie past the end.
    if (index < std::ssize(pickups))
        LoadAvatar(pickups[static_cast<std::size_t>(index)]);
    else
        Clear();
}

void UILotteryPickupView::LoadAvatar(const Pickup& pickup)
{
    const auto character = CharacterFor(pickup);
    if (!character || !avatarWidget || !avatarWidget->object.Active()) return Clear();
    const auto weapon = pickup.pickupCategory == Equipment ? ItemTableHelper::GetItem(pickup.pickup) : nullptr;
    avatarWidget->BuildAvatar(ModelOf(*character, weapon), WhileAlive(*this, [this, character](Transform& modelRoot) {
        PlaceModel(*avatarWidget, modelRoot, OrEmpty(character->personData), character->radiusPhysique);
    }));
}

} // namespace yondel
