/*
 * Drives the smaller parts of the battle's screen: the board with wave and mission, the boost
 * item, the menu buttons and the virtual stick. The board's two Setup functions each write their
 * own label and then call ShowBoard, which works out from both texts what is visible. The stick
 * instead pushes its position to InputControl on each update.
 */
#include "battle/hud/battle_information.h"

#include "battle/hud/hud_utility.h"
#include "core/platform/developer_build.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "input_sound/input/input_control.h"
#include "net/replay.h"
#include "resources/window_index.h"
#include "social/chat/ui_chat_window.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIBattleInformation::Setup(std::optional<std::uint32_t> currentWave, std::optional<std::uint32_t> maxWave)
{
    // One number without the other counts as no waves. Wave 2 of 3 reads "2/3" and plays the
    // effect; wave 1 doesn't, as nothing came before it.
    const bool hasWaves = currentWave && maxWave;
    waveLabel->SetText(hasWaves ? Format("{0}/{1}", *currentWave, *maxWave) : "");
    ShowBoard(hasWaves);
    if (hasWaves && *currentWave > 1) PlayUIEffectAt(EffectID::NextWave, waveRoot->transform.Position());
}
void UIBattleInformation::Setup(const std::string& clearMissionText)
{
    // "@" stands for an empty text
    const bool hasMission = !clearMissionText.empty() && clearMissionText != "@";
    clearMissionLabel->SetText(hasMission ? clearMissionText : "");
    ShowBoard(hasMission);
}
void UIBattleInformation::ShowBoard(bool isNew)
{
    // The label texts are the only record of what is set, so clearing the waves keeps a mission on
    // the board, and the reverse.
    const bool hasWaves = !waveLabel->Text().empty(), hasMission = !clearMissionLabel->Text().empty();
    UIUtility::SetActive(waveRoot, hasWaves);
    UIUtility::SetActive(clearMissionLabel, hasMission);
    UIUtility::SetActive(startRootObject, hasWaves || hasMission);
    // Clearing a text must not replay the opening animation for what remains.
    if (!isNew) return;
    for (UITweener* tween : startRootObject->Below<UITweener>()) Replay(tween);
}

void UIBattleBoostItem::OnCreate()
{
    SetTextKey(itemNameLabel, "DIC_BATTLE_BOOST_ITEM_TAME");
    SetTextKey(itemValueEffectLabel, "DIC_CMN_SINGLE_WORD_UP");
}
void UIBattleBoostItem::OnUpdateBoostItem(std::uint32_t result, std::uint32_t value)
{
    UIUtility::SetActive(boostRoot, result == 0);
    // For other results the label keeps its old value, hidden with the root.
    if (result == 0) SetTextKey(itemEffectValueLabel, "DIC_CMN_FORMAT_PERCENTAGE", value);
}

void UIBattleMenu::OnCreate() { UIUtility::SetActive(developerRoot, isDeveloperBuild); }
void UIBattleMenu::OnClickChat()
{
    if (!IfOpen(WindowIndex::ChatWindow)) UIChatWindow::OpenChatWindow(false, 0, "");
}
void UIBattleMenu::OnClickBattleMenu()
{
    if (isDeveloperBuild) WindowManager::CreateAndOpen(WindowIndex::PreproDebug);
}
void UIBattleMenu::OnClickBattleDebugMenu()
{
    if (isDeveloperBuild) WindowManager::CreateAndOpen(WindowIndex::BattleDebug);
}
void UIBattleMenu::OnClickOpenBattleMonitor()
{
    const WindowBase* screen = object.Above<WindowBase>();
    if (!isDeveloperBuild || !screen) return;
    // Made on the first click as a child of the enclosing window, then reused by later clicks.
    if (!battleMonitorWindow)
        if (SceneObject* made = UIUtility::Instantiate(&screen->object, monitorPrefab))
            battleMonitorWindow = made->Get<WindowBase>();
    WindowBase::OpenWnd(battleMonitorWindow);
}

void UIBattleVirtualStick::OnUpdate()
{
    InputControl* input = InputControl::GetInstance();
    if (!virtualStick || !input) return;
    Vec2 velocity = virtualStick->GetPos() * (isReverse ? -1.0f : 1.0f);
    // Compares the absolute value, so both directions and a reversed stick behave alike. With a
    // zone of 0.2, an x of -0.15 becomes 0; y passes unchanged.
    if (std::abs(velocity.x) < deadZoneX) velocity.x = 0;
    input->SetInputVelocity(velocity.x, velocity.y);
}

} // namespace yondel
