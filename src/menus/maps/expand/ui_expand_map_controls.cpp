/*
 * Decides which titles, buttons and panels surround the map on show, and handles the buttons that
 * lead from it to other windows. UpdateMapMode applies the state for a newly shown map: it reads
 * the type of the current map once and hands it to UpdateNavigation and UpdateTitles, so that both
 * work from the same answer. The models for war, enigma, facility and events are asked on each
 * update, so the buttons reflect the moment of the last one. A tap on an elite dungeon takes one
 * of two paths, depending on whether the player is already inside that dungeon.
 */
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/expand/ui_event_map_pages.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/expand/ui_map_fog_panel.h"
#include "menus/maps/expand/ui_warp_point_info.h"
#include "menus/maps/travel/ui_area_map.h"
#include "menus/maps/warp/area_exit.h"
#include "menus/maps/warp/ui_event_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/options/ui_option_menu_window.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/ui_join_elite_dungeon_window.h"
#include "modes/enigma_model.h"
#include "modes/war/ui_war_field_effect_list_window.h"
#include "modes/war_models.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

// The titles and buttons around the large map.
namespace yondel {
namespace {

bool IsWarOrEnigma() { return WarModel::Get().IsNowWarMode() || EnigmaModel::Get().IsNowEnigmaMode(); }

/// When the event that runs for this player alone ends, in milliseconds; 0: there is none.
std::uint64_t GetPerPlayerEventEndTime()
{
    const std::int64_t seconds = UserFlagModel::GetCategory(UserFlagKey::CategoryPerPlayerEventEndTime)
                                     .GetValue(UserFlagKey::IndexPerPlayerEventEndTime);
    // The flag holds seconds, the callers want milliseconds: 90 becomes 90000. Negative values are
    // raised to 0 before the cast, because -1 as an unsigned number would be an end time in the
    // far future instead of "no event".
    return static_cast<std::uint64_t>(std::max<std::int64_t>(seconds, 0)) * 1000;
}

} // namespace

bool UIExpandMap::IsWarpAllowed() { return YondelFacilityInstallModel::Get().IsWarpFacility() && !IsWarOrEnigma(); }

// UpdateMapMode and UpdateNavigation together set each of these objects again. An object added to
// this list needs a line there too, or it stays hidden after the next change of map.
void UIExpandMap::HideNavigationUI()
{
    UIUtility::SetActiveObjects({autoPilot, worldMapButton, areaMapButton, eliteDungeonMapButton, warAreaEffectButton,
                                    eventMapButton, favoritePostButton, eventWarpRoot, &fogPanel->object},
        false);
}

// Clears isTransitioning, which makes the map react to pinches and taps again. The event map has
// pages of its own, which take the place of the scrollable area and its helper buttons.
void UIExpandMap::UpdateMapMode()
{
    const MapType type = CurrentMap().Type();
    const bool hasPages = type == MapType::EventMap;
    isTransitioning = false;
    mapArea->SetActive(!hasPages);
    helperButtonContainer->SetActive(!hasPages);
    eventMapPages->object.SetActive(hasPages);
    warpPointInfoObj->object.SetActive(false);
    fogPanel->object.SetActive(type == MapType::Field);
    if (type == MapType::Area) areaMap->SetUp();
    UpdateNavigation(type);
    UpdateTitles(type);
    CenterOnCurrentPoint();
}

void UIExpandMap::UpdateNavigation(MapType type)
{
    const bool isField = type == MapType::Field, isWarpAllowed = IsWarpAllowed();
    // Whether the buttons to the elite dungeons, the event map and the event warp may show at all.
    // The field map offers them only if warping is allowed, so in a war they are hidden; the area
    // and world maps offer them without asking again, and the elite dungeon and event maps never
    // do.
    const bool leadsOn = isField ? isWarpAllowed : type == MapType::Area || type == MapType::World;
    const bool reachesElite =
        YondelFacilityInstallModel::Get().WarpFacilityLevel() >= GameSettingsHelper::EnableEliteDungeonWarpLv;
    // From the field this button needs the right to warp. From the other maps it is also a way
    // back to the world map, so only the world map itself hides it.
    worldMapButton->SetActive(isField ? isWarpAllowed : type != MapType::World);
    areaMapButton->SetActive(isField && isWarpAllowed);
    eliteDungeonMapButton->SetActive(leadsOn && reachesElite);
    eventMapButton->SetActive(leadsOn && WarpPointModel::IsExsitAvaliableEventMap());
    SetActiveEventWarpButton(
        leadsOn && WarpPointModel::IsEventWarpPointAvaliable(perPlayerEventWarpPointCode, GetPerPlayerEventEndTime()));
    autoPilot->SetActive(isField && !IsWarOrEnigma());
    // Depends on the right to warp alone, so it is the same on each type of map.
    favoritePostButton->SetActive(isWarpAllowed);
    warAreaEffectButton->SetActive(WarModel::Get().IsNowWarMode());
}

void UIExpandMap::UpdateTitles(MapType type)
{
    const auto title = [&]() -> std::string {
        switch (type) {
        case MapType::Field:
            return std::string(OrEmpty(FieldScene::GetCurrentRegionData()).name);
        case MapType::Area:
            return std::string(OrEmpty(MapRegionTableHelper::Get(areaMap->RegionCode())).name);
        case MapType::World:
            return TextOf("DIC_CMN_WORLD_MAP");
        case MapType::EliteDungeon:
            return TextOf("DIC_CMN_ELITE_DUNGEON");
        default:
            return eventMapPages->CurrentEventName();
        }
    };
    areaTitleLabel->SetText(title());
    // Only the field map belongs to a single block. For the others the null row yields an empty
    // text, which clears the name left from the field map.
    const auto block = type == MapType::Field ? FieldScene::GetCurrentBlockData() : nullptr;
    blockTitleLabel->SetText(std::string(OrEmpty(block).blockName));
}

void UIExpandMap::SetActiveEventWarpButton(bool active)
{
    eventWarpRoot->SetActive(active);
    // The countdown is optional in the layout, and is started only along with a visible button.
    if (active && perPlayerEventRemainingTime)
        perPlayerEventRemainingTime->Set(
            GetPerPlayerEventEndTime(), UIRemainingTime::FormatType::PerPlayerEventEndTime);
}

void UIExpandMap::OnClickEventWarp()
{
    UIEventWarpWindow::OpenEventWarpWindow(perPlayerEventWarpPointCode, UIEventWarpWindow::eTitleType::Normal, false);
}

void UIExpandMap::OnClickFavoriteWarpPointButton()
{
    WindowManager::CreateAndOpen(WindowIndex::FavoriteWarpPointListWindow);
}

void UIExpandMap::OnClickOptionMenu()
{
    // The tab opened below is for the autopilot's settings, so a running autopilot is stopped
    // first.
    if (const auto& field = FieldManager::GetInstance()) field->AbortAutopilot();
    OnClickCloseButton();
    WindowManager::CreateAndOpen<&UIOptionMenuWindow::Init>(UIOptionMenuWindow::OptionTabType::AutoPilotSetting);
}

void UIExpandMap::OnClickWarFieldMapEffect() { WindowManager::CreateAndOpen<&UIWarFieldEffectListWindow::Setup>(); }

// In elite dungeon 5, a tap on 5 opens the join window to change the current stay, while a tap on
// 7 first asks whether to leave. Without data for the current area the tap does nothing.
void UIExpandMap::OnClickEliteDungeonWarpPoint(std::uint32_t code)
{
    const auto area = FieldScene::GetCurrentAreaData();
    if (!area) return;
    const AreaExit exit = ExitOf(*area);
    const auto dungeon = EliteDungeonModel::Get().CurrentEliteDungeonData();
    if (exit != AreaExit::Elite || !dungeon || dungeon->code != code) {
        // The answer comes later, so the callback is tied to the lifetime of this window. A
        // refusal closes the map too.
        return AskToLeave(exit, WhileAlive(*this, [this, code](bool leaves) {
            if (leaves)
                OpenJoinConfirmWindow(code);
            else
                Close();
        }));
    }
    // The callback captures nothing and closes the map by its index, so it doesn't depend on this
    // object still existing when the player confirms.
    WindowManager::CreateAndOpen<&UIJoinEliteDungeonWindow::Setup>(dungeon, true, [](std::uint32_t count) {
        EliteDungeonModel::Get().RequestUpdateExtraFieldConditon(count);
        WindowManager::Close(WindowIndex::ExpandMap);
    });
}

void UIExpandMap::OpenJoinConfirmWindow(std::uint32_t code)
{
    const auto dungeon = EliteDungeonTableHelper::Get(code);
    if (!dungeon) return Log(LogKind::Warning, Format("there is no elite dungeon {0}", code));
    WindowManager::CreateAndOpen<&UIJoinEliteDungeonWindow::Setup>(dungeon, false, [code](std::uint32_t count) {
        // The item history is requested before the join request goes out, while the player still
        // counts as being in the instance dungeon.
        if (InstanceDungeonModel& present = InstanceDungeonModel::Get(); present.IsNowInstanceDungeon())
            present.RequestInstanceDungeonGetItemHistory();
        EliteDungeonModel::Get().RequestJoinEliteDungeon(code, count);
    });
}

} // namespace yondel
