/*
 * Edits a set of stored settings through sliders and toggles. Two tables pair each widget with its
 * setting, and loading, comparing and saving are loops over those tables. Until SaveSettings runs,
 * the player's changes exist only in the widgets. Showing the general panel fills the widgets, and
 * the close button compares them with the stored values and asks the player if anything differs.
 */
#include "yondel/lobby/yondel_battle_option_menu.h"

#include "core/settings/game_config.h"
#include "menus/options/option_widgets.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

using Menu = YondelBattleOptionMenu;

struct Sensitivity {
    Field<Ref<UIOptionSettingSlider>> Menu::* widget;
    GameConfig::IntData GameConfig::* entry;
};
// One entry is enough for loading, comparing and saving a further slider, because each of the
// three loops over this table.
constexpr Sensitivity sensitivities[] = {
    {&Menu::normalCameraHorizontalSensitivitySlider, &GameConfig::YondelBattleNormalCameraHorizontalSensitibity},
    {&Menu::normalCameraVerticalSensitivitySlider, &GameConfig::YondelBattleNormalCameraVerticalSensitibity},
    {&Menu::sniperCameraHorizontalSensitivitySlider, &GameConfig::YondelBattleSniperCameraHorizontalSensitibity},
    {&Menu::sniperCameraVerticalSensitivitySlider, &GameConfig::YondelBattleSniperCameraVerticalSensitibity}};

struct Switch {
    Field<Ref<UIOptionSettingToggleGroup>> Menu::* widget;
    GameConfig::BoolData GameConfig::* entry;
    // Has to be 0 or 1, since LoadSettings shows a disabled setting as 1 - on. With on = 0, an
    // enabled setting shows as 0 and a disabled one as 1, and SaveSettings turns a toggle at 0
    // back into true.
    int on; // the toggle's value for an enabled setting
};
constexpr Switch switches[] = {
    {&Menu::cameraHorizontalReverseToggle, &GameConfig::YondelBattleCameraHorizontalReverse, 1},
    {&Menu::cameraVerticalReverseToggle, &GameConfig::YondelBattleCameraVerticalReverse, 1},
    {&Menu::realTimeTipsToggle, &GameConfig::YondelBattleUseRealTimeHelpMsg, 0},
    {&Menu::noneFireButtonToggle, &GameConfig::YondelBattleNoneFireButtonMode, 0},
    {&Menu::alternateJoystickToggle, &GameConfig::YondelBattleAlternateJoystickMode, 0}};

GameConfig& Settings() { return Config::GetGameConfig(); }

} // namespace

YondelBattleOptionMenu::YondelBattleOptionMenu() = default;

void YondelBattleOptionMenu::OnAppear()
{
    // There may be no battle manager, and then nothing is done. OnDisappear passes false for the
    // same target, so the two calls have to stay a pair.
    if (const auto& manager = YondelBattleManager::GetInstance())
        manager->AddInteractivePauseTargets(YondelBattleSpecialSysTarget::OptionMenu, true);
}

void YondelBattleOptionMenu::OnDisappear()
{
    if (const auto& manager = YondelBattleManager::GetInstance())
        manager->AddInteractivePauseTargets(YondelBattleSpecialSysTarget::OptionMenu, false);
}

void YondelBattleOptionMenu::SetUp(bool showHudEditButton, std::function<void()> startHudEditAction)
{
    SetActive(customizeHudRoot, showHudEditButton);
    SetActive(pcKeyBindButtonRoot, false);
    onStartHudEdit = std::move(startHudEditAction);
    const auto& manager = YondelBattleManager::GetInstance();
    // Decided once per call: a round that starts while the menu is open doesn't make the button
    // appear until the next SetUp.
    SetActive(sucideButtonObj, manager && manager->IsRoundStart() && !manager->IsVisitor);
}

void YondelBattleOptionMenu::RequestChangeTag(OptionPanelTag tag, bool force)
{
    if (tag == currentTag && !force) return;
    currentTag = tag;
    const bool isGeneral = tag == OptionPanelTag::General;
    SetActive(tabGeneralSprite, isGeneral);
    SetActive(generalRootObj, isGeneral);
    SetActive(pcKeyBindSprite, !isGeneral);
    SetActive(pcKeyBindRootObj, !isGeneral);
    if (isGeneral) LoadSettings();
}

void YondelBattleOptionMenu::LoadSettings()
{
    for (const auto& [widget, entry] : sensitivities) (this->*widget)->SetPointValue((Settings().*entry).Value());
    for (const auto& [widget, entry, on] : switches)
        (this->*widget)->SetValue((Settings().*entry).Value() ? on : 1 - on);
    if (settingGrid) settingGrid->Reposition();
}

bool YondelBattleOptionMenu::IsChangesValueAny() const
{
    return std::ranges::any_of(sensitivities, [&](const Sensitivity& one) {
        return (this->*one.widget)->PointValue() != (Settings().*one.entry).Value();
    }) || std::ranges::any_of(switches, [&](const Switch& one) {
        // The toggle is turned into a bool first, since its position means different things per
        // entry. With on = 0, a toggle at 1 means false and differs from a stored true. A value
        // changed and then put back counts as unchanged.
        return ((this->*one.widget)->Value() == one.on) != (Settings().*one.entry).Value();
    });
}

void YondelBattleOptionMenu::SaveSettings()
{
    for (const auto& [widget, entry] : sensitivities) Settings().*entry = (this->*widget)->PointValue();
    for (const auto& [widget, entry, on] : switches) Settings().*entry = (this->*widget)->Value() == on;
    // Comes last, so that the field menu finds all the settings already written.
    if (auto* hud = IfOpen<YondelBattleFieldMenu>()) hud->OnOptionUpdate();
}

void YondelBattleOptionMenu::OnClickClose()
{
    if (!IsChangesValueAny()) return Close();
    // The answer can come after the window has gone, and the callback uses this, so it is tied to
    // the window being open.
    const auto close = [this](bool save) {
        return WhileAlive(WhileOpen(), [this, save] {
            if (save) SaveSettings();
            Close();
        });
    };
    Ask("DIC_Qvx_OPTION_MENU_SAVE_CONFIRM", {.yes = close(true), .no = close(false)});
}

void YondelBattleOptionMenu::OnClickStartHudEdit()
{
    SafeInvoke(onStartHudEdit);
    Close();
}

void YondelBattleOptionMenu::OnClickRequestSucide()
{
    // Looked up again at the click, because the battle that SetUp saw may be over.
    if (const auto& manager = YondelBattleManager::GetInstance()) manager->RequestSendSucide();
}

void YondelBattleOptionMenu::OnClickDebugOptionMenu()
{
    WindowManager::CreateAndOpen(WindowIndex::YondelBattleDebugFieldMenu);
    Close();
}

} // namespace yondel
