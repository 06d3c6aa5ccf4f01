/*
 * Lets the player spend experience items on a character, with a preview of the level and the
 * price. SetUp and changes of the inventory build the cells, and a changed count in a cell leads
 * to UpdateChoosedMaterialCount, which adds up the cells and refreshes the preview, the price and
 * the limits. OnClickConfirm collects the chosen items and starts LevelUp, which sends them, waits
 * for the gain and then shows the effects and the result dialog. listedCounts holds the stacks
 * behind the present cells; comparing it with the inventory decides whether the player's choice
 * can stay.
 */
#include "menus/level_up/ui_level_up.h"

#include "battle/formations/battle_power_notification_model.h"
#include "boot/common_dialog_template.h"
#include "characters/menu/character_window.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "core/once_per_frame.h"
#include "core/scope_exit.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_handle.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "menus/level_up/experience.h"
#include "menus/level_up/ui_level_up_result_dialog.h"
#include "protocol/items.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Effect = enum_stackeditem_effect_type::type;
// A rise of greatRise levels or more gets its own talk: from 10 to 15 does, from 10 to 14 doesn't.
constexpr std::uint32_t levelUpTalk = 1019, greatLevelUpTalk = 1020, greatRise = 5;
constexpr Color lackColor{1, 0.3f, 0.3f, 1};

std::uint32_t ExpOf(const StackItemInventoryInfo& item) { return static_cast<std::uint32_t>(item.Data()->effectParam); }

// Monsters alone take beast_exp, the orb table decides on special_exp, and character_exp suits
// everyone. Items with another effect are never offered.
bool IsFor(const StackItem& item, const CharacterInventoryInfo& character)
{
    if (item.effectType == Effect::beast_exp) return character.IsMonster();
    if (item.effectType == Effect::special_exp)
        return CharacterOrbGroupTableHelper::CanUseOrb(item.id, character.Data());
    return item.effectType == Effect::character_exp;
}

/// How many of this item cover the missing experience.
std::uint32_t CalcLimitCount(const StackItemInventoryInfo& item, std::uint64_t lacking)
{
    // Rounds up: 250 missing with 100 each gives (250 + 99) / 100 = 3. An item worth nothing gives
    // 0 instead of a division by zero.
    const std::uint64_t each = ExpOf(item);
    return each == 0 ? 0 : static_cast<std::uint32_t>((lacking + each - 1) / each);
}

// The order is part of the comparison with listedCounts, so both sides must come from
// OfferedItems.
std::vector<std::pair<std::uint64_t, std::uint32_t>> CountsOf(const StackItemInfos& items)
{
    std::vector<std::pair<std::uint64_t, std::uint32_t>> counts;
    for (const auto& item : items) counts.emplace_back(item->ItemCode, item->Count);
    return counts;
}

// The handles belong to the caller, which keeps them for as long as it waits for the effects.
void PlayOverModel(const Ref<SceneObject>& model, bool isMax, EffectHandle& body, EffectHandle& label)
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    if (model) {
        root->CreateEffectToController({.id = EffectID::LevelUpAvatarBodyEffect, .pos = model->transform.Position()},
            body.Expect(
                [](EffectController& effect) { SetLayerRecursively(effect.object, LayerUtility::UiModel.Layer); }));
    }
    EffectRootController::CreateOneShotUIEffect(
        {.id = isMax ? EffectID::LevelMaxAvatarLabelEffect : EffectID::LevelUpAvatarLabelEffect},
        label.Expect([](EffectController& effect) {
            constexpr float height = 1080; // the height of the interface
            // Measured from the screen's height and shape: an aspect of 2 gives x = -540 and y =
            // -216.
            effect.transform.SetLocalPosition(
                {-0.25f * std::ceil(height * ScreenUtility::ScreenAspect()), -height / 5, 0});
        }));
}

// The position is copied now, so the callback doesn't depend on the cell still being there.
void PlayOverCell(const SceneObject& cell, bool isMax, EffectHandle& handle)
{
    EffectRootController::CreateOneShotUIEffect(
        {.id = isMax ? EffectID::LevelMaxIconEffect : EffectID::LevelUpIconEffect},
        handle.Expect(
            [at = cell.transform.Position()](EffectController& effect) { effect.transform.SetPosition(at); }));
}

} // namespace

UILevelUp::UILevelUp() = default;

bool UILevelUp::IsExpItem(std::uint32_t effectType)
{
    return effectType == Effect::character_exp || effectType == Effect::beast_exp || effectType == Effect::special_exp;
}

void UILevelUp::OnAppear()
{
    // Forgetting the list makes the next SetUp build the cells anew and reposition them, even for
    // the same character.
    listedCounts = {};
    // One change can touch several stacks; they are handled together, once in a frame.
    Hear(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo,
        OncePerFrame(WhileHearing(), [this] { OnStackItemsUpdated(); }));
}

void UILevelUp::OnStackItemsUpdated()
{
    // The inventory may change before SetUp has given this page a character.
    if (!characterInfo) return;
    // The player's choice stays if the items are the same, for example when the player has only bought gold.
    if (CountsOf(OfferedItems()) == listedCounts)
        UpdateGoldLabel();
    else
        SetupMaterialScroll(false);
}

void UILevelUp::SetUp(const Shared<CharacterInventoryInfo>& character, bool inParty)
{
    // The new character must be stored before OfferedItems is called, because that filters by
    // characterInfo.
    const bool isSame = std::exchange(characterInfo, character) == character;
    isInParty = inParty;
    goldCost.Connect({}, confirmLabel, "DIC_CHARACTER_MENU_BUTTON_CONFIRM");
    // The player's choice stays if the same character is only shown again.
    if (isSame && !listedCounts.empty() && CountsOf(OfferedItems()) == listedCounts)
        UpdateChoosedMaterialCount();
    else
        SetupMaterialScroll(!isSame || listedCounts.empty());
}

bool UILevelUp::IsAtMaxLevel() const { return characterInfo->Level >= characterInfo->MaxLevel(); }

UILevelUp::Items UILevelUp::OfferedItems() const
{
    Items items;
    for (const auto& [code, item] : ItemInventoryModel::Get().StackItemInventoryInfoDic())
        if (item->Count > 0 && IsFor(*item->Data(), *characterInfo)) items.push_back(item);
    // Descending by effect type, then by experience, so within a type the most valuable item comes
    // first.
    std::ranges::stable_sort(items, std::greater(),
        [](const auto& item) { return std::pair(item->Data()->effectType, item->Data()->effectParam); });
    return items;
}

// Builds the cells from the current inventory and then works out the totals once. It is called
// with false where the player should keep their place in the list.
void UILevelUp::SetupMaterialScroll(bool reposition)
{
    const Items items = OfferedItems();
    listedCounts = CountsOf(items);
    {
        // While this is set, counts reported by cells are ignored, since the list is only half
        // built. It is reset at the end of this block, before the call below that has to count.
        isListing = true;
        const ScopeExit done([this] { isListing = false; });
        const auto setUp = [this](UILevelUpMaterialInfoCell& cell, const auto& item) {
            // A cell's callback does nothing once this page is gone.
            cell.onUpdateMaterialCount =
                WhileAlive(*this, [this](const StackItem&, std::uint32_t) { UpdateChoosedMaterialCount(); });
            cell.SetUp(item, IsAtMaxLevel());
        };
        reposition ? cells.Fill(materialTable, materialCell, items, setUp)
                   : cells.Refill(materialTable, materialCell, items, setUp);
    }
    UIUtility::SetActive(guideText, !items.empty());
    UIUtility::SetActive(noticeLabel, items.empty());
    UpdateChoosedMaterialCount();
}

void UILevelUp::ResetCellsCount()
{
    for (const auto& cell : cells) cell->ResetCount();
}

// An index outside the list, such as -1, gives null.
UILevelUpMaterialInfoCell* UILevelUp::GetUILevelUpMaterialCell(int index) const
{
    return index >= 0 && index < std::ssize(cells) ? &cells[static_cast<std::size_t>(index)] : nullptr;
}

// Counts everything afresh from the cells instead of adding changes, so the totals can't drift
// away from what the cells show.
void UILevelUp::UpdateChoosedMaterialCount()
{
    if (isListing) return;
    choosedCount = 0;
    // Starts with what the character already has, in 64 bits, since large stacks could overflow
    // 32.
    std::uint64_t total = characterInfo->Expericence;
    for (const auto& cell : cells) {
        choosedCount += cell->CurrCount();
        total += std::uint64_t{ExpOf(*cell->Item())} * cell->CurrCount();
    }
    UpdateGoldLabel();
    UpdateCharacterExp(total);
    const std::uint64_t cap = ExperienceOfLevel(OrEmpty(characterInfo->Data()).expCode, characterInfo->MaxLevel());
    // The minimum keeps the subtraction from wrapping when the last item overshoots the cap: with
    // a cap of 1000 and a total of 1100, 0 is lacking.
    const std::uint64_t lacking = IsAtMaxLevel() ? 0 : cap - std::min(cap, total);
    for (const auto& cell : cells) {
        cell->UpdateIsNoMoreChooseStatus(lacking == 0);
        // The missing experience already allows for the chosen items, so the cell's own count is
        // added back. With 400 lacking, items of 100 and 2 of them chosen, the limit is 4 + 2 = 6.
        cell->SetLimitCount(CalcLimitCount(*cell->Item(), lacking) + cell->CurrCount());
    }
}

void UILevelUp::UpdateCharacterExp(std::uint64_t total)
{
    const CharacterInventoryInfo& character = *characterInfo;
    // At the highest level the gauge is simply full, whatever the experience says.
    const LevelAndGauge reached =
        IsAtMaxLevel() ? LevelAndGauge{character.Level, 1}
                       : LevelReachedWith(total, OrEmpty(character.Data()).expCode, character.MaxLevel());
    beforeLevelLabel->SetText(std::to_string(character.Level));
    // The preview never shows less than the present level, even if the table and the experience
    // disagree.
    afterLevelLabel->SetText(std::to_string(std::max(reached.level, character.Level)));
    SetTextKey(beforeMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character.MaxLevel());
    SetTextKey(afterMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character.MaxLevel());
    expGauge->SetValue(reached.gauge);
    // Appears once a whole level is passed over: from level 10 it shows at 12, but not yet at 11.
    UIUtility::SetActive(backGauge, reached.level >= character.Level + 2);
    UIUtility::SetActive(confirmButton, !IsAtMaxLevel());
    UIUtility::SetActive(disabledButton, IsAtMaxLevel());
}

void UILevelUp::UpdateGoldLabel()
{
    const auto data = characterInfo->Data();
    const auto rate = CompositionGoldCostRateTableHelper::GetCompositionGoldCostRateData(OrEmpty(data).rarity);
    // A negative or missing cost counts as 0. The product is a double, so it can't overflow before
    // it is cut to 32 bits; 12 items at 150 cost 1800.
    const auto price = TruncateTo<std::uint32_t>(static_cast<double>(choosedCount) * std::max(OrEmpty(rate).cost, 0));
    // There is nothing to buy at the highest level, so no campaign is looked up or shown there.
    const CampaignType campaign = IsAtMaxLevel() ? CampaignType::None : CampaignType::LevelUp;
    const std::uint64_t target = ILibraryData(data).LibraryCode;
    const auto running = CampaignModel::Get().GetNowData(campaign, target);
    UIUtility::SetActive(campaignBand, bool(running));
    if (running) campaignBand->SetUp(running);
    goldCost.Show(GoldCost::Reduced(price, campaign, target, &GuildPrivilegeData::levelUp));
    goldLabel->SetText(Format("{0:#,0}", goldCost.Price()));
    // The warning colour also marks an empty choice, not only a lack of gold.
    goldLabel->SetColor(choosedCount == 0 || goldCost.IsShort() ? lackColor : goldLabelDefaultColor);
    confirmButton->SetEnabled(choosedCount > 0);
}

void UILevelUp::OnClickConfirm()
{
    // A second tap is ignored until the running LevelUp has ended, so the same items aren't sent
    // twice.
    if (choosedCount == 0 || !levelUp.Done()) return;
    if (campaignBand->RefusesRequest(WhileAlive(*this, [this] { UpdateGoldLabel(); }))) return;
    if (!goldCost.EnsureGold()) return;
    std::vector<stack_item_struct> items;
    for (const auto& cell : cells)
        if (cell->CurrCount() > 0) items.push_back({cell->Item()->ItemCode, cell->CurrCount()});
    levelUp = StartRoutine(LevelUp(std::move(items)));
}

Routine UILevelUp::LevelUp(std::vector<stack_item_struct> items)
{
    // A copy, because the comparisons below need the old values after the inventory has changed.
    const auto before = characterInfo->Clone();
    // Looked up by serial each time, so it finds the current entry, or null if the character is no
    // longer there.
    const auto present = [serial = before->Serial] { return ItemInventoryModel::Get().GetCharacterFromSerial(serial); };
    const std::function<bool()> hasGained = [=] { return present() && present()->Expericence != before->Expericence; };
    const auto change = co_await AwaitedChange::Send<A2C_response_use_character_experience_item>(
        C2A_request_use_character_experience_item{.serial = before->Serial, .experienceitems = items}, hasGained);
    if (change.reply && !change.Succeeded()) CommonDialogTemplate::TellRefusal(change.reply->result);
    // Success alone isn't enough: the dialog compares before and after, so the gain must have
    // reached the inventory.
    if (!change.Succeeded() || !hasGained()) co_return;

    const auto after = present();
    WindowManager::Create(WindowIndex::LevelUpResultDialog); // loading it after the effect would be seen as a flash
    if (CharacterWindow* window = CharacterWindow::Active()) window->SetupCharacterLists(false);
    // Lists what is left of the stacks and updates the preview before the effect plays over the
    // page.
    SetupMaterialScroll(false);
    // The dialog opens after the effect has run. A gain within the same level skips the effect and
    // goes straight to the dialog.
    if (after->Level != before->Level) co_await StartResultEffect(before, after);
    WindowManager::CreateAndOpen<&UILevelUpResultDialog::SetUp>(before, after, isInParty);
    if (after->Level != before->Level) BattlePowerNotificationModel::Instance().NotifyCharacter(after->Serial);
}

Routine UILevelUp::StartResultEffect(Shared<CharacterInventoryInfo> before, Shared<CharacterInventoryInfo> after)
{
    // Requested before the checks below, so the talk doesn't depend on the window or the effects.
    RealTimeTalkManager::Request(
        after->Series(), after->Level >= before->Level + greatRise ? greatLevelUpTalk : levelUpTalk);
    // The reference is checked again after each wait that is followed by its use, since the player
    // may have closed the window.
    const Ref<CharacterWindow> window = CharacterWindow::Active();
    if (!window || !EffectRootController::FindEffectRoot()) co_return;
    window->SetScreenFilter(true);
    // Takes the filter off on every way out, including the early returns and the end of the
    // routine while it waits.
    const ScopeExit unblock([window] {
        if (window) window->SetScreenFilter(false);
    });
    const bool isMax = after->Level >= after->MaxLevel();
    // Declared outside the branches, so the effects' handles last through the waits below.
    EffectHandle body, label;
    if (!window->IsListView()) {
        PlayOverModel(window->GetLevelUpEffectTarget(), isMax, body, label);
        co_await Seconds(waitSecondInAvatarView);
        co_return;
    }
    co_await NextFrame(); // until the list has its cells in place
    if (const SceneObject* cell = window ? window->GetLevelUpEffectTarget() : nullptr) {
        PlayOverCell(*cell, isMax, body);
        // If the cell isn't found there is no effect, and so no wait before the dialog.
        co_await Seconds(isMax ? waitSecondInListViewLevelMax : waitSecondInListView);
    }
}

} // namespace yondel
