/*
 * Runs a lottery as a loop between a window and a treasure box. The window asks for confirmation,
 * sends the draw and, once the result arrives, loads the box, hands it the prizes and closes. The
 * box waits for a tap, shows the prize list until that is closed, then opens a new lottery window
 * and deletes itself.
 */
#include "shop/lottery/simple/simple_lottery.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "resources/resources_manager.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/talk_kind.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"

#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {

void UISimpleLotteryWindow::OnAppear()
{
    Hear<&UISimpleLotteryWindow::OnRecvLotteryResult>();
    // The server sends this answer only when it refuses the draw.
    Hear<A2C_response_pull_lottery>([this](const auto&) {
        drawing.End();
        Tell("DIC_SIMPLE_LOTTERY_DIALOG_NG");
    });
}

void UISimpleLotteryWindow::OnClickButton()
{
    Ask("DIC_SIMPLE_LOTTERY_DIALOG_CONFIRM",
        WhileAlive(WhileOpen(), [this] { drawing.SendOrTell(C2A_request_pull_lottery{lotterycode, lotterycount}); }));
}

void UISimpleLotteryWindow::OnRecvLotteryResult(const A2C_lottery_result& result)
{
    drawing.End();
    // The prizes are copied into the callback, because `result` is a reference that may be gone
    // when the load has finished.
    ResourcesManager::GetInstance().DataLoad(ResourceID::SimpleLotteryResult,
        WhileAlive(*this, [this, prizes = result.lotteryresult](const TemplatePtr& loaded) {
            // The box becomes a sibling of this window and not its child, so it doesn't depend on
            // the window that closes just below.
            auto* box =
                UIUtility::InstantiateGetComponent(&transform.Parent()->object, Template<SimpleLotteryResult>(loaded));
            if (!box) return;
            box->Play(prizes);
            Close();
        }));
}

void SimpleLotteryResult::OnAppear()
{
    Hear<&SimpleLotteryResult::OnClickScreen>(object.GetScene().Service<TouchInput>().clicked);
}

void SimpleLotteryResult::Play(std::vector<lottery_result_struct> resultList)
{
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::TreasureBoxOpenEffect, .loop = true}, treasureBoxEffect.Expect());
    StartRoutine(PlayResult(std::move(resultList)));
}

void SimpleLotteryResult::OnClickScreen()
{
    constexpr int openingTrigger = 2;
    // The order of the tests matters. A tap during loading is ignored and leaves the flag alone,
    // so a later tap still counts. After that, the first tap sets the flag and any further one
    // ends here. Without an effect the flag is set all the same, so PlayResult goes on.
    if (treasureBoxEffect.IsLoading() || std::exchange(isTreasureBoxOpen, true) || !treasureBoxEffect) return;
    treasureBoxEffect->SetLoop(false);
    treasureBoxEffect->KickTrigger(openingTrigger);
}

// Takes the list by value, so that it lives in the routine across all the waits.
Routine SimpleLotteryResult::PlayResult(std::vector<lottery_result_struct> resultList)
{
    co_await Until([this] { return isTreasureBoxOpen; });
    co_await Seconds(1);
    UIUtility::SetActive(closedBox, false);
    co_await ShowUntilClosed<UISimpleLotteryItemWindow>([&](auto& window) { window.Init(resultList); });
    WindowManager::CreateAndOpen<UISimpleLotteryWindow>();
    DeleteThisObject();
}

void UISimpleLotteryItemCell::SetUp(const IYondelItemData& item, std::uint32_t count)
{
    itemIcon->Set(item.Icon);
    itemName->SetText(std::string(item.Name));
    itemNum->SetText(std::to_string(count));
}

void UISimpleLotteryItemWindow::Init(const std::vector<lottery_result_struct>& resultList)
{
    std::string message;
    for (std::size_t i = 0; i < itemCellList.size(); ++i) {
        // With five cells and three prizes, the last two cells get an empty item and are hidden. A
        // prize that isn't found also hides its cell, and the next prize doesn't move up.
        const auto item =
            i < resultList.size() ? ItemTableHelper::GetItemData(resultList[i].code, true) : IYondelItemData();
        UIUtility::SetActive(itemCellList[i], static_cast<bool>(item));
        if (!item) continue;
        itemCellList[i]->SetUp(item, resultList[i].count);
        message.append(message.empty() ? "" : "\n")
            .append(TextOf("DIC_RESULT_GET_TREASURE_MSG_FORMAT", item.Name, resultList[i].count));
        if (const auto hero = item.As<CharacterData>())
            RealTimeTalkManager::Request(OrEmpty(hero->personData).series, TalkKind::Lottery);
    }
    openMessageLabel->SetText(message);
}

} // namespace yondel
