#include "yondel/hud/notices/battle_notices.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/widgets.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {
UIYondelBattleFieldSystemNotify::UIYondelBattleFieldSystemNotify() = default;

void UIYondelBattleFieldSystemNotify::OnCreate()
{
    alphaIn->onFinished.Add<&UIYondelBattleFieldSystemNotify::OnFaded>(*this);
    positionIn->from = positionIn->to + upAxis * 40.0f;
}

void UIYondelBattleFieldSystemNotify::OnAppear()
{
    if (const auto& battle = YondelBattleManager::GetInstance())
        Hear<&UIYondelBattleFieldSystemNotify::AddNewMsg>(battle->onRecvSystemNotify);
    alphaIn->Rewind();
    alphaIn->SetEnabled(false);
    canPickUpNewOne = true;
    stopTimeLeft = 0;
}

void UIYondelBattleFieldSystemNotify::AddNewMsg(const YondelBattleSystemNotifyInfo& info)
{
    const std::vector<FormatArgument> values(info.objs.begin(), info.objs.end());
    notifyQueue.push_back({FormatAll(info.msg, values.data(), values.size()), info.iconCode});
}

void UIYondelBattleFieldSystemNotify::OnUpdate()
{
    if (stopTimeLeft > 0) {
        stopTimeLeft -= object.GetScene().time.delta;
        if (stopTimeLeft > 0) return;
        alphaIn->PlayReverse();
        positionIn->PlayReverse();
    }
    if (!canPickUpNewOne || notifyQueue.empty()) return;
    canPickUpNewOne = false;
    const Message message = std::move(notifyQueue.front());
    notifyQueue.pop_front();
    msgLabel->SetText(message.text);
    UIUtility::SetSprite(
        iconSprite, message.icon == 0 ? "" : std::string(spriteNameTag) + std::to_string(message.icon));
    alphaIn->PlayForward();
    positionIn->PlayForward();
}

void UIYondelBattleFieldSystemNotify::OnFaded()
{
    if (alphaIn->Forward())
        stopTimeLeft = stopTime;
    else
        canPickUpNewOne = true;
}

UIYondelBattleRealTimeHelpMsg::UIYondelBattleRealTimeHelpMsg() = default;

void UIYondelBattleRealTimeHelpMsg::SetUILabel(std::string text, Vec3 place, const UIWidget& area, float seconds)
{
    msgLabel->SetText(std::move(text));
    timeLeft = seconds;
    object.SetActive(true);
    transform.SetPosition(place);
    const Vec2 room = glm::max(
        Vec2(area.Width() / 2 - frameWidget->Width() / 2, area.Height() / 2 - frameWidget->Height() / 2), Vec2(0));
    transform.SetLocalPosition(Vec3(glm::clamp(Vec2(transform.LocalPosition()), -room, room), 0));
}

void UIYondelBattleRealTimeHelpMsg::OnUpdate()
{
    timeLeft -= object.GetScene().time.delta;
    if (timeLeft <= 0) object.SetActive(false);
}

UIYondelBattleRealTimeHelpMsgController::UIYondelBattleRealTimeHelpMsgController() = default;

void UIYondelBattleRealTimeHelpMsgController::Init(const std::vector<YondelBattleRealTimeHelpMsgSetting>& helpMsgs)
{
    const bool isWanted = Config::GetGameConfig().YondelBattleUseRealTimeHelpMsg;
    object.SetActive(isWanted);
    if (!isWanted) return;
    msgQueue.assign(helpMsgs.begin(), helpMsgs.end());
    std::ranges::stable_sort(msgQueue, {}, [](const auto& tip) { return int(tip.priority); });
    checkLeftTime = 1;
    UIUtility::SetActive(msg, false);
}

void UIYondelBattleRealTimeHelpMsgController::OnUpdate()
{
    if (msgQueue.empty()) return;
    checkLeftTime -= object.GetScene().time.delta;
    if (checkLeftTime >= 0) return;
    checkLeftTime += checkIntervalTime;
    if (msg->object.Active() && msg->IsActing()) return;
    const auto tip = std::move(msgQueue.front());
    msgQueue.pop_front();
    if (tip.TargetTransform)
        msg->SetUILabel(TextOf("DIC_Qvx_GAME_REAL_TIME_HELP_MSG_" + std::string(tip.strTableKey)),
            tip.TargetTransform->Position(), *limitAreaWidget, tip.maxTime);
}

} // namespace yondel
