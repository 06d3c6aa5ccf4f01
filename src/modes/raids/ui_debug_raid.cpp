/*
 * Shows the current raid phase, sends raid requests by hand and creates a test enigma that plays a
 * chosen animation. OnOpen fills in the starting values, and OnUpdate keeps the phase labels in
 * line with RaidManager. Creating and deleting share enigmaObj, so a new enigma takes the place of
 * the one before it.
 */
#include "modes/raids/ui_debug_raid.h"

#include "characters/models/actions/action_controller.h"
#include "field/map/weather/weather_manager.h"
#include "modes/raids/raid_manager.h"
#include "modes/raids/raid_presentation.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

namespace {

// The click handlers take an id of 0 to mean that the raid's information still has to be
// requested.
std::uint32_t RaidId() { return RaidManager::GetInstance()->RaidInfo().raid_base.raidid; }

/// `text` is the number of an animation, or one of the names below.
std::optional<std::uint32_t> ActionOf(std::string_view text)
{
    constexpr std::pair<std::string_view, ACTION_ID::type> names[] = {{"F_IDLE", ACTION_ID::F_IDLE},
        {"F_ADVENT", ACTION_ID::F_ADVENT}, {"F_RETREAT", ACTION_ID::F_RETREAT}, {"F_DEATH", ACTION_ID::F_DEATH}};
    // Names are compared exactly, including case, before the text is parsed as a number. "F_IDLE"
    // matches here, while "120" falls through to the parser.
    for (const auto& [name, action] : names)
        if (name == text) return action;
    return Parse<std::uint32_t>(text);
}

} // namespace

void UIDebugRaid::OnOpen()
{
    if (const auto& weather = WeatherManager::GetInstance()) {
        weatherCodeInput->SetValue(std::to_string(weather->WeatherId));
        weatherTypeInput->SetValue(std::to_string(weather->nowWeatherTypeId));
    }
    enigmaActionCodeInput->SetValue("120");
    ShowResult(enum_raid_phase_status::destroy);
}

void UIDebugRaid::OnUpdate()
{
    // Indexed by the phase number, so the order of the names must follow the values of the phase.
    constexpr const char* names[] = {"none", "appearance", "battle", "retreat", "destroy", "finish", "deleted"};
    const auto& raids = RaidManager::GetInstance();
    if (!raids) return;
    // A phase past the seven names, such as 9, falls back to 0 and shows "none" with a time of
    // 00:00.
    const std::uint32_t phase = raids->RaidInfo().phase < std::size(names) ? raids->RaidInfo().phase : 0;
    const TimeSpan left = raids->LimitNextPhaseTime() - GameTime::DateTimeNow();
    raidNowPhaseLabel->SetText(names[phase]);
    raidEventIdLabel->SetText(std::to_string(RaidId()));
    raidNextPhaseCountLabel->SetText(
        phase == 0 ? "00:00" : TextOf("DIC_CMN_TIME_FORMAT", left.Minutes(), left.Seconds()));
}

void UIDebugRaid::OnRaidBattleClick()
{
    // Without a raid id this click just asks for the information; joining takes another click once
    // the id is known.
    if (RaidId() == 0) return RaidManager::SendRequestRaidInformation(0);
    RaidManager::SendRequestJoinRaidBattle(RaidId());
}

void UIDebugRaid::OnRaidNextPhase()
{
    if (RaidId() == 0) RaidManager::SendRequestRaidInformation(0);
}

void UIDebugRaid::OnResultChange()
{
    ShowResult(ResultStatus == enum_raid_phase_status::destroy ? enum_raid_phase_status::retreat
                                                               : enum_raid_phase_status::destroy);
}

void UIDebugRaid::ShowResult(enum_raid_phase_status::type result)
{
    ResultStatus = result;
    const bool retreats = result == enum_raid_phase_status::retreat;
    raidResultChangeLabel->SetText(retreats ? "結果変更ボタン\n結果：撤退" : "結果変更ボタン\n結果：討伐");
}

void UIDebugRaid::OnTestCreateEniguma()
{
    constexpr std::uint32_t testEnigma = 199990000;
    StartRoutine(RaidPresentation::CreateEnigma(testEnigma, Vec3(0), [this](SceneObject& enigma) {
        // The previous enigma is deleted when the new one is ready, so it stays visible during
        // loading. The animation is read at that moment too, so text changed while waiting still
        // counts.
        OnDeleteObj();
        enigmaObj = &enigma;
        auto* player = enigma.FirstBelow<ActionController>(true);
        if (const auto action = ActionOf(enigmaActionCodeInput->Value()); player && action)
            player->StartAction(*action);
    }));
}

// The field is emptied before the deletion, so a second click passes null and not the old object.
void UIDebugRaid::OnDeleteObj() { UIUtility::DeleteObject(std::exchange(enigmaObj, nullptr)); }

} // namespace yondel
