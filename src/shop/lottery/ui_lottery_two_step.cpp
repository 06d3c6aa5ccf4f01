/*
 * Builds a page for each lottery group on sale and shows buttons only on the page in the centre.
 * SetUp filters the groups and fills the pager. From then on, a drag hides the buttons on every
 * page, and the pager's event shows them again on the page that reaches the centre. The pages pass
 * their taps to the events of the carousel that owns them.
 */
#include "shop/lottery/ui_lottery_two_step.h"

#include "engine/ui/tween.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "shop/lottery/lottery_product_cells.h"
#include "ui/widgets.h"

namespace yondel {

void UILotteryTwoStepChildCell::SetUp(const std::vector<LotteryInfo>& infos, UILotteryTwoStep& owner)
{
    carousel = &owner;
    // The group must not be empty. Its first lottery supplies the name, the picture and the target
    // of the detail buttons, while `openButtons` gets the whole group.
    info = infos.front();
    const auto& setting = OrEmpty(LotteryTableHelper::GetLotterySaleSettingData(info.code));
    UIUtility::SetLabelText(groupNameLabel, std::string(setting.name));
    if (setting.icons2.empty())
        lotteryIcon->Clear();
    else
        lotteryIcon->Set(setting.icons2[0]);
    SwitchActiveButtonObjects(true);
    openButtons->SetUp(infos, [this](const LotteryInfo& chosen) { carousel->OnTapPurchaseConfirm(chosen); });
}

void UILotteryTwoStepChildCell::PlayIconCover()
{
    // Without the rewind, a cover that has already played would stay at its end.
    lotteryIconCover->Rewind();
    lotteryIconCover->PlayForward();
}

void UILotteryTwoStepChildCell::OnTapWebviewDetailButton()
{
    carousel->OnTapWebviewDetail(OrEmpty(LotteryTableHelper::GetLotterySaleSettingData(info.code)).webLink);
}

void UILotteryTwoStepChildCell::OnTapProductContentsButton() { carousel->OnTapProductContents(info); }

void UILotteryTwoStep::OnAppear()
{
    Hear(groupPager->OnUpdateSelectEffect,
        [this](int, ScrollPaggerToCenter& sign) { ShowButtonsOf(sign.centerObj.Get()); });
    Hear(scrollView->onDragStarted, [this] {
        // No page has a null address, so this hides the buttons of all pages during the drag.
        ShowButtonsOf(nullptr);
        SoundManager::OneShotSE(Sound::SEID::Swipe);
    });
}

void UILotteryTwoStep::SetUp(const LotteryProductCategory& product)
{
    // In the master data, a group whose first picture has type 0 isn't on sale.
    auto groups = product.twoStepChildInfos;
    std::erase_if(groups, [](const auto& group) {
        const auto& pictures = OrEmpty(LotteryTableHelper::GetLotterySaleSettingData(group.front().code)).icons2;
        // A group without any picture is kept.
        return !pictures.empty() && pictures[0].type == 0;
    });
    pages.Fill(*groupPager, uiGrid, cellPrefab, groups,
        [this](UILotteryTwoStepChildCell& page, const auto& group) { page.SetUp(group, *this); });
}

void UILotteryTwoStep::ShowButtonsOf(const SceneObject* centred)
{
    for (const auto& page : pages) {
        page->SwitchActiveButtonObjects(&page->object == centred);
        if (&page->object == centred) page->PlayIconCover();
    }
}

} // namespace yondel
