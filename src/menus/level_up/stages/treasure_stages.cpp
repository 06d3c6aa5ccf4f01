/*
 * Shows the spoils of a battle on two pages: first the gold, the experience and the closed boxes,
 * then the items that were in them. Each Init fills its page and calls Begin, and OnConfirmed ends
 * what is still running when the player or the timer moves on. The first page opens its boxes at
 * that point; the second stops its fade-in and drops its effects. Effects arrive through handles,
 * which the pages release when they are disabled.
 */
#include "menus/level_up/stages/treasure_stages.h"

#include "battle/battle_manager.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/logger.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

// The base value comes from the first bonus alone, while the rates of all are multiplied. A base
// of 100 with rates 1.5 and 2 shows 300 and a boost of 3. Without bonuses the amount is 0 and the
// boost stays hidden.
void ShowAmount(
    const std::vector<bonus_value_struct>& bonuses, UILabel& amountLabel, UILabel& boostLabel, const char* boostKey)
{
    // The server multiplies in this order, in single precision: any other way can differ by 1.
    float amount = bonuses.empty() ? 0 : static_cast<float>(bonuses.front().basevalue), rate = 1;
    for (const auto& bonus : bonuses) {
        amount *= bonus.bonusrate;
        rate *= bonus.bonusrate;
    }
    amountLabel.SetText(std::to_string(TruncateTo<std::uint32_t>(amount)));
    boostLabel.SetText(TextOf(boostKey, rate));
    boostLabel.object.SetActive(rate > 1);
}

// Starts the looping effect of a box that is still closed; OnConfirmed opens it. The position is
// set in the callback, because the effect is handed over there.
void OpenBox(int effectId, Vec3 at, EffectHandle& box)
{
    EffectRootController::CreateOneShotUIEffect({.id = effectId, .loop = true},
        box.Expect([at](EffectController& effect) { effect.transform.SetLocalPosition(at); }));
}

/// The id of an effect; 0 for none.
int RarityEffect(int rarity)
{
    // Rarities 3 and 4 share the first effect, 5 has the second, 6 and above the third. The clamp
    // keeps 3 from reaching the id before the first.
    return rarity < 3 ? 0 : EffectID::BattleResultItemEffect + std::clamp(rarity - 4, 0, 2);
}

// An item that gets both a cell and a line of the message, collected first so that cells and text
// agree.
struct Find {
    IYondelItemData item;
    std::uint32_t count;
    bool isOver, isPartyBonus;

    std::string Line() const
    {
        std::string name(item.Name);
        if (DataUtility::ToCodeToken(item.Code) == enum_item_code_token::anima)
            name += TextOf("DIC_RESULT_GET_TREASURE_ANIMA_PLUS");
        // Lack of room outweighs the bonus: a bonus item that didn't fit gets the text for items
        // not received.
        return TextOf(isOver         ? "DIC_RESULT_GET_TREASURE_MSG_FORMAT_DONT_GET"
                      : isPartyBonus ? "DIC_RESULT_GET_TREASURE_MSG_FORMAT_BONUS"
                                     : "DIC_RESULT_GET_TREASURE_MSG_FORMAT",
            name, count);
    }
};

} // namespace

void UIExpTreasureGetStageWindow::Init(const BattleSpoils* result)
{
    // Returns before Begin, so IsMove stays false and there is no page to wait for.
    if (!result) return Logger::CriticalError("result is null. そもそも result が無いってことがあり得るのか");
    Begin();
    ShowAmount(result->gotGolds, *goldLabel, *goldBoostLabel, "DIC_BATTLE_RESULT_GOLD_BONUS");
    ShowAmount(result->gotExps, *expLabel, *expBoostLabel, "DIC_BATTLE_RESULT_EXP_BONUS");
    // Gold among the items without room turns both the amount and its title red.
    const bool isGoldLost = std::ranges::any_of(result->overItems, DataUtility::IsGold, &result_item_struct::itemcode);
    for (UILabel* label : {goldLabel.Get(), goldTitleLabel.Get()})
        UIUtility::SetLabelColor(label, isGoldLost ? Color{1, 0.3f, 0.3f, 1} : Color{1, 1, 1, 1});

    if (!result->gotItems.empty()) OpenBox(EffectID::TreasureBoxOpenEffect, Vec3(0), treasureEffect);
    const auto& battle = BattleManager::GetInstance();
    // The second box belongs to battles with a table of party bonus drops. Without a battle, or
    // with table code 0, it is left out.
    if (!battle || OrEmpty(battle->BattleData).partyBonusDropTableCode == 0) return;
    // With such a table the box appears even if it yielded nothing, but with the effect that
    // doesn't open.
    OpenBox(result->gotPartyBonusItems.empty() ? EffectID::PartyBonusTreasureBoxNotOpenEffect
                                               : EffectID::PartyBonusTreasureBoxOpenEffect,
        partyBonusTreasurePosition, partyBonusTreasureEffect);
}

void UIExpTreasureGetStageWindow::OnConfirmed()
{
    constexpr int openTrigger = 2;
    for (EffectController* box : {treasureEffect.Get(), partyBonusTreasureEffect.Get()}) {
        // Init starts each box only under its own condition, so either handle may be empty.
        if (!box) continue;
        box->SetLoop(false);
        box->KickTrigger(openTrigger);
    }
}

void UIExpTreasureGetStageWindow::OnDisable()
{
    treasureEffect.Release();
    partyBonusTreasureEffect.Release();
}

UITreasureOpenStageItemCell::UITreasureOpenStageItemCell() = default;

void UITreasureOpenStageItemCell::Setup(
    const IYondelItemData& data, std::uint32_t amount, bool isOver, bool isPartyBonus)
{
    Data = data;
    itemIcon->Show(data, {.receiveCount = amount});
    itemIcon->ShowWarningObject(isOver);
    itemNameLabel->SetText(std::string(data.Name));
    UIUtility::SetActive(partyBonusObj, isPartyBonus);
}

void UITreasureOpenStageWindow::Init(const Items& items, const Items& bonusItems, const Items& overItems)
{
    std::vector<Find> finds;
    std::string lines;
    int cellsLeft = cellCount; // gold takes up a cell, though it isn't shown in one
    for (const Items* list : {&items, &bonusItems}) {
        for (const auto& [code, count] : *list) {
            // The place is counted before the item is checked, so gold and unknown codes use one
            // up. With 2 cells and the items gold, A, B, only A is shown. The count runs on into
            // the second list, so bonus items get the places that are left.
            if (cellsLeft-- <= 0 || DataUtility::IsGold(code)) continue;
            const IYondelItemData item = ItemTableHelper::GetItemData(code);
            if (!item) continue;
            const bool isOver = std::ranges::count(overItems, code, &result_item_struct::itemcode) > 0;
            finds.push_back({item, count, isOver, list == &bonusItems});
            lines += (lines.empty() ? "" : "\n") + finds.back().Line();
        }
    }
    itemCells.Fill(itemGrid, itemCell, finds,
        [](auto& cell, const Find& find) { cell.Setup(find.item, find.count, find.isOver, find.isPartyBonus); });
    openMessageLabel->SetText(lines);
    Begin();
    // Kept so that OnConfirmed can stop it.
    fadeIn = StartRoutine(FadeIn());
}

Routine UITreasureOpenStageWindow::FadeIn()
{
    isFadeInEnd = false;
    transform.SetLocalScale(Vec3(0));
    co_await Seconds(0.5f);
    TweenScale::Begin(object, scaleSeconds, Vec3(1));
    isFadeInEnd = true;
    // The effects are placed at the cells' positions, which are final only when the page has grown
    // to full size.
    co_await Until([this] { return !object.Need<TweenScale>().Enabled(); });
    for (const auto& cell : itemCells) {
        const int id = RarityEffect(cell->Data.Rarity);
        if (id == 0) continue;
        EffectRootController::CreateOneShotUIEffect({.id = id},
            effectList.emplace_back().Expect(
                [at = cell->transform.Position()](EffectController& effect) { effect.transform.SetPosition(at); }));
    }
}

void UITreasureOpenStageWindow::OnConfirmed()
{
    // Stopped before the list is cleared, or the routine could go on to add new effects to it.
    fadeIn.Stop();
    effectList.clear();
}

} // namespace yondel
