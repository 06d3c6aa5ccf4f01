/*
 * Shows and places the plate over a field raid's boss from the state that RaidManager holds. SetUp
 * hides the plate and forgets what it showed. Follow then decides from phase, viewport and
 * distance whether the plate is visible, and if so Place scales and positions it before ShowRaid
 * fills in name, countdown and HP. A routine started in OnAppear requests fresh state during the
 * battle, and the answer reaches the plate through RaidManager, not directly. Field UI events
 * switch on the active icon or put the plate away.
 */
#include "modes/raids/field/ui_field_raid_character_info.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/character_inventory_info.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_widgets.h"
#include "modes/raids/results/ui_raid_detail_window.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"

#include "engine/ui/tween.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

/// Whether a raid of this level limits the stats of any character in the team.
bool IsLevelSynced(std::uint32_t level)
{
    // A level without a row of caps never counts as synced. A stat has to exceed its cap: one that
    // equals it is not limited.
    const auto caps = RaidLevelLimitedParamTableHelper::GetRaidLevelLimitedParamData(level);
    return caps && std::ranges::any_of(BattleFormationModel::Get().ActiveTeamCharacters(), [&](const auto& member) {
        // Team slots can be empty.
        if (!member) return false;
        const CharacterParameterInfo& stats = member->ParameterInfo();
        // std::cmp_greater compares by value even if one side is signed and the other unsigned,
        // where a plain > could convert a negative number to a huge one.
        return std::cmp_greater(stats.Hp, caps->limit_hp) || float(stats.PhysicsAttack) > caps->limit_physics_attack ||
               float(stats.PhysicsDefense) > caps->limit_physics_defense ||
               float(stats.MagicAttack) > caps->limit_magic_attack ||
               float(stats.MagicDefense) > caps->limit_magic_defense || stats.Speed > caps->limit_speed ||
               float(stats.Intellect) > caps->limit_intellect;
    });
}

} // namespace

void UIFieldRaidCharacterInfo::OnAppear()
{
    if (const auto& field = FieldManager::GetInstance())
        Hear<&UIFieldRaidCharacterInfo::OnFieldUIEvent>(field->NotifyFieldUIEvent);
    StartRoutine(KeepAsking());
}

void UIFieldRaidCharacterInfo::SetUp()
{
    SetActive(ActionRootObject, false); // the plate is hidden until it has a position
    OnActiveFinish();
    // Zeroes make ShowRaid see a change, so it writes the name and starts the countdown again even
    // if the raid is the same as before.
    shownRaidId = 0;
    shownEnd = 0;
}

Routine UIFieldRaidCharacterInfo::KeepAsking()
{
    for (;;) {
        co_await NextFrame();
        // Requests the raid's state only in the battle phase: in the other phases each reply would start the phase's
        // animation again.
        if (RaidManager::CurrentPhase() == enum_raid_phase_status::battle) RaidManager::SendRequestRaidInformation(0);
        co_await Seconds(updateTimeInterval);
    }
}

void UIFieldRaidCharacterInfo::Follow(float distance, Vec3 viewport)
{
    // The name plate stays hidden until the raid's battle begins, since the boss appears earlier.
    const bool isShown =
        RaidManager::CurrentPhase() == enum_raid_phase_status::battle && viewport.z > 0 && distance < visibleDistance;
    SetActive(ActionRootObject, isShown);
    if (!isShown) return;
    Place(distance);
    ShowRaid();
}

void UIFieldRaidCharacterInfo::Place(float distance)
{
    // 1 up to visiablePerfectDistance, falling evenly to 0 at visibleDistance. With the defaults
    // 15 and 30, a distance of 22.5 gives 0.5.
    const float nearness =
        std::clamp((visibleDistance - distance) / (visibleDistance - visiablePerfectDistance), 0.f, 1.f);
    // Dividing by the largest possible sum makes the scale 1 when near. With the defaults 3 and 4,
    // a nearness of 0.5 gives 5/7, about 0.71, and the far end 3/7, before the configured rate is
    // applied.
    const float scale = (labelMinimumScale + nearness * labelScaleFactor) / (labelMinimumScale + labelScaleFactor) *
                        Config::GetGameConfig().FieldCharacterInfoSizeRate;
    transform.SetLocalScale({scale, scale, 1});
    rootWidget->SetAlpha(nearness);

    // Moves the plate towards the player's height, so that it stays visible if the boss stands on a slope.
    const Vec3 root = target->CollisionRootTransform().Position();
    // The part of the way to the player over which the plate follows the slope. At distance 11.5
    // the defaults give min(10, 20) = 10, so a player 2.3 higher raises the plate by 2.3 * 10 /
    // 11.5 = 2.
    const float reach = std::min<float>(distance - spaceForCloseSize, largeObjectAdjustDistance);
    const float rise = distance > 0 ? (FieldManager::GetInstance()->Self->Position().y - root.y) * reach / distance : 0;
    const Vec3 head = root + upAxis * (target->UIHeight + rise);
    // The offset is scaled as well, so the gap to the boss shrinks together with the plate.
    transform.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(head, 0) + Vec3(uiOffsetX, uiOffsetY, 0) * scale);
}

void UIFieldRaidCharacterInfo::ShowRaid()
{
    const RaidManager& raids = *RaidManager::GetInstance();
    const raid_information_struct& info = raids.RaidInfo();
    // std::exchange stores the new id and returns the old one, so the name and the team's stat
    // check run once per raid, not on each call.
    if (std::exchange(shownRaidId, info.raid_base.raidid) != info.raid_base.raidid) {
        SetTextKey(nameLabel, "DIC_FIELD_CHARACTERINFO_LVNAME_FORMAT", info.raid_base.level,
            OrEmpty(raids.RaidTableData()).name);
        SetActive(levelSyncSprite, IsLevelSynced(info.raid_base.level));
    }
    // Restarts the countdown only if the phase's end has moved.
    if (std::exchange(shownEnd, info.phase_next_at) != info.phase_next_at)
        timeLeft.Start(remainTimeLabel, GameTime(shownEnd), [](TimeSpan left) {
            return TextOf("DIC_FIELD_RAID_CHARACTERINFO_REMAINTIME_FORMAT", left.Hours(),
                Format("{0:d2}", left.Minutes()), Format("{0:d2}", left.Seconds()));
        });
    timeLeft.Update();
    SetActive(noEnterSprite, !info.join_battle);
    coreHPBar->SetValue(RaidLook::Share(info.raid_base.hp, info.raid_base.maxhp));
}

void UIFieldRaidCharacterInfo::OnFieldUIEvent(std::string_view event, const std::any& argument)
{
    if (event == EventActionName::Delete || !target) return Dormancy();
    // The argument is cast only for the Active event, since any_cast throws if the value has
    // another type. The event lists object ids, and other bosses' plates ignore it.
    if (event != EventActionName::Active ||
        !std::ranges::count(std::any_cast<const std::vector<std::uint32_t>&>(argument), target->ObjectID))
        return;
    SetActive(iconActive, true);
    // Rewinding first lets a repeated event play the animation from its start.
    for (UITweener* tween : iconActive->GetAll<UITweener>()) {
        tween->Rewind();
        tween->PlayForward();
    }
}

void UIFieldRaidCharacterInfo::OnActiveFinish() { SetActive(iconActive, false); }
void UIFieldRaidCharacterInfo::OnClickDisplayScoreBoard() { UIRaidDetailWindow::OpenForFieldRaid(*this); }

} // namespace yondel
