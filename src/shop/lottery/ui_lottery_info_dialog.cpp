/*
 * Sorts the prizes of a lottery by kind, narrows them by rarity and spreads them over pages. SetUp
 * fills `lotteryItems` and selects a kind. This leads to ShowKind, which decides which rarity tabs
 * to offer and selects one, and that leads to UpdateListView, which builds the pages. The tabs are
 * connected in OnCreate, which has to come before SetUp selects one.
 */
#include "shop/lottery/ui_lottery_info_dialog.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/lottery/lottery_contents_cells.h"
#include "shop/lottery/lottery_model.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

namespace {

namespace Token = enum_item_code_token;

/// Featured prizes first. Entries of the same item with different counts follow each other.
std::vector<LotteryItemInfo> InOrderOfList(std::vector<LotteryItemInfo> prizes)
{
    std::ranges::stable_partition(prizes, [](const LotteryItemInfo& prize) { return prize.Data->pickupFlag != 0; });
    // Ranks each item by its first appearance, since emplace leaves an existing entry alone. The
    // codes 7, 9, 7 give 7 the rank 0 and 9 the rank 1, so the stable sort yields 7, 7, 9.
    std::map<std::uint64_t, std::size_t> places;
    for (const LotteryItemInfo& prize : prizes) places.emplace(prize.Data->itemCode, places.size());
    std::ranges::stable_sort(prizes, {}, [&](const LotteryItemInfo& prize) { return places[prize.Data->itemCode]; });
    return prizes;
}

} // namespace

void UILotteryInfoDialog::OnCreate()
{
    kinds.Connect(*this, kindButtons, [this](Kind kind) { ShowKind(kind); });
    rarities.Connect(*this, rarityTabList, [this](std::size_t place) { UpdateListView(RarityOfTab(place)); });
}

UILotteryInfoDialog::Kind UILotteryInfoDialog::KindOf(const LotteryItemInfo& prize)
{
    if (prize.Token() == Token::equipment)
        return OrEmpty(ItemTableHelper::GetItem(prize.Data->itemCode)).equipSlot == 0 ? MainEquipment : SubEquipment;
    return prize.Token() == Token::character ? Hero : prize.Token() == Token::anima ? Anima : Etc;
}

void UILotteryInfoDialog::SetUp(const LotteryData& lotteryData, Row<LotterySaleSettingData> saleSetting)
{
    productNameLabel->SetText(std::string(saleSetting ? saleSetting->name : lotteryData.name));
    lotteryItems = {};
    for (const LotteryItemInfo& prize : PrizesOf(lotteryData)) {
        Prizes& ofKind = lotteryItems[KindOf(prize)];
        // Only prizes with item data are kept, so the rarity filters below can read it without a
        // check. Equal entries are kept once.
        if (prize.ItemData() &&
            std::ranges::none_of(ofKind, [&](const auto& other) { return other.DataEquals(prize); }))
            ofKind.push_back(prize);
    }
    std::size_t first = Hero;
    // Runs backwards, so that `first` ends as the lowest kind that has prizes: with prizes in
    // Anima (1) and Etc (4) it becomes 4, then 1. Without any prizes it stays Hero.
    for (std::size_t kind = std::min<std::size_t>(kindButtons.size(), KindCount); kind-- > 0;) {
        UIUtility::SetActive(kindButtons[kind], !lotteryItems[kind].empty());
        if (!lotteryItems[kind].empty()) first = kind;
    }
    // For this dialog, pickupState is the number of the tab that is shown first, from 1.
    if (const std::uint32_t named = OrEmpty(saleSetting).pickupState; named >= 1 && named <= KindCount)
        first = named - 1;
    kinds.Select(static_cast<Kind>(first));
}

void UILotteryInfoDialog::ShowKind(Kind kind)
{
    const Prizes& prizes = lotteryItems[kind];
    // Etc mixes several sorts of item, so it gets rarity tabs only if it holds nothing but
    // yondel_parts. An empty list passes this test too, but then no tab finds a match below.
    const bool isShowRarity = kind != Etc || std::ranges::all_of(prizes, [](const auto& prize) {
        return prize.Token() == Token::yondel_parts;
    });
    std::optional<std::size_t> highest;
    for (std::size_t place = 0; place < rarityTabList.size(); ++place) {
        const bool isShown = isShowRarity && std::ranges::any_of(prizes, [&](const LotteryItemInfo& prize) {
            return prize.ItemData().Rarity == RarityOfTab(place);
        });
        UIUtility::SetActive(rarityTabList[place], isShown);
        if (isShown && !highest) highest = place;
    }
    // Selecting a tab updates the list through the handler from OnCreate. Without a rarity tab
    // nothing would do so, hence the direct call, which lists the whole kind.
    if (highest)
        rarities.Select(*highest);
    else
        UpdateListView(std::nullopt);
}

void UILotteryInfoDialog::UpdateListView(std::optional<std::int32_t> rarity)
{
    // A copy, because the filter must not remove prizes from the stored list that the other tabs
    // still need.
    Prizes prizes = lotteryItems[kinds.Current()];
    std::erase_if(prizes, [&](const LotteryItemInfo& prize) { return rarity && prize.ItemData().Rarity != rarity; });
    std::vector<Prizes> byPage;
    for (const LotteryItemInfo& prize : InOrderOfList(std::move(prizes))) {
        // With a `cellCount` of 12, 30 prizes give pages of 12, 12 and 6.
        if (byPage.empty() || byPage.back().size() >= cellCount) byPage.emplace_back();
        byPage.back().push_back(prize);
    }
    pages.Fill(*prizePager, pagesGrid, pageTemplate, byPage, [this](auto& page, const Prizes& shown) {
        page.Fill(shown, kinds.Current() == Anima);
        page.OnTapCell.SetOnly(*this, LotteryModel::OpenDetailInfoWindow);
    });
}

} // namespace yondel
