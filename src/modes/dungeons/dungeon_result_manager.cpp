/*
 * Records what the player gains in a bonus dungeon and shows it after they leave. SetAreaCode
 * moves the state from Idle to Record on entry and to Result on leaving; SetItem and SetLastTime
 * take effect during Record, and OnUpdate shows the result and resets everything to Idle. A
 * separate component disables buttons in scenes with a time limit.
 */
#include "modes/dungeons/dungeon_result_manager.h"

#include "core/game_time.h"
#include "field/field_scene.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/level_up/ui_dungeon_result_window.h"
#include "modes/dungeons/ui_instance_dungeon_result_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

constexpr std::uint64_t experienceItems[] = {8000000202, 8000000206, 8000000203};
constexpr std::uint64_t goldItems[] = {8000000401, 8000000402, 8000000403};

} // namespace

void DungeonResultManager::SetAreaCode(std::uint32_t areaCode)
{
    dungeonType = WorldAreaTableHelper::GetDungeonType(areaCode);
    // Going straight from one such dungeon to another matches neither condition, so the recording
    // continues with the same items.
    if (state == State::Record && dungeonType == Type::None) state = State::Result;
    if (state == State::Idle && dungeonType >= Type::Experience) state = State::Record;
}

void DungeonResultManager::SetItem(std::uint64_t itemCode, std::uint32_t count)
{
    if (state != State::Record || dungeonType < Type::Experience) return;
    // Kept apart from dungeonType, which is already None when the result is shown.
    resultType = dungeonType;
    // Treasure dungeons count every item; the others count just those in their own list.
    if (dungeonType != Type::Treasure &&
        std::ranges::count(dungeonType == Type::Gold ? goldItems : experienceItems, itemCode) == 0)
        return;
    const auto known = std::ranges::find(getItemLists, itemCode, [](const auto& item) { return item.first; });
    (known != getItemLists.end() ? *known : getItemLists.emplace_back(itemCode, 0)).second += count;
}

void DungeonResultManager::SetLastTime(std::uint64_t remainingSeconds, std::uint64_t limit)
{
    // Keeps the largest remaining time with its limit: after 600, a report of 590 is ignored,
    // while 900 replaces it.
    if (state != State::Record || remainingSeconds < lastTime) return;
    lastTime = remainingSeconds;
    limitTime = limit;
}

void DungeonResultManager::OnUpdate()
{
    // The result waits until no drama window is active.
    if (state != State::Result || WindowManager::IsActiveWindow(WindowIndex::Drama)) return;
    state = State::Idle;
    if (!getItemLists.empty()) ShowResult();
    getItemLists.clear();
    lastTime = 0;
    resultType = Type::None;
}

void DungeonResultManager::ShowResult() const
{
    if (resultType == Type::Treasure) {
        return WindowManager::CreateAndOpen<&UIInstanceDungeonResultWindow::Setup>(
            std::map<std::uint64_t, std::uint32_t>(getItemLists.begin(), getItemLists.end()),
            TextOf("DIC_RESULT_DUNGEON_GET_TREASURE"));
    }
    // Time spent is the largest remaining time minus what is left now: with a limit of 1000000, a
    // clock of 880000 and lastTime 600, 120 seconds are left and 480 were spent. Both min calls
    // keep the unsigned subtractions from wrapping below 0.
    const std::uint64_t secondsLeft = (limitTime - std::min(GameTime::Now().time, limitTime)) / 1000;
    WindowManager::CreateAndOpen<&UIDungeonResultWindow::SetUp>(
        static_cast<std::int32_t>(resultType), lastTime - std::min(secondsLeft, lastTime), getItemLists);
}

void UIBonusDungeonDisableUI::OnStart()
{
    const auto& scene = FieldScene::GetInstance();
    if (!scene || !scene->HasLimitTime) return;
    for (const Ref<UIButton>& button : disabledButtons) UIUtility::EnableButton(button, false);
}

} // namespace yondel
