/*
 * Lists the game's windows and sorts out those that can't be opened alone. AllWindows takes names
 * from the component types first and from the indexes second, and WindowsThatStandAlone drops
 * every window whose name appears in a ".windows" file. The two sides meet only by name, so a line
 * there must begin with exactly the name that AllWindows gives.
 */
#include "testworld/every_window.h"

#include "engine/component.h"
#include "engine/platform/files.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {

namespace {

/// Indexes that no code opens: other windows have replaced them, or they are pages of one.
constexpr WindowIndex withoutClass[] = {WindowIndex::Download, WindowIndex::DownloadProgress,
    WindowIndex::CharacterStatus, WindowIndex::BattleResult, WindowIndex::NotificationWindow,
    WindowIndex::PreferenceWindow, WindowIndex::AnimaEnhanceCharacterSelectWindow, WindowIndex::BookShelfDiaryWindow,
    WindowIndex::BookShelfHistoryWindow, WindowIndex::BookshelfMoiveWindow, WindowIndex::PurchaseConfirmDialog2,
    WindowIndex::StoryExtraWindow, WindowIndex::RaidEndBattleScoreBoard, WindowIndex::RaidBattleScorePlayerList,
    WindowIndex::RaidBossDescription, WindowIndex::EquipSmithingStatusWindow, WindowIndex::LeaveAreaConfirmWindow,
    WindowIndex::FishingGaugeWindow};

} // namespace

std::map<WindowIndex, std::string> AllWindows()
{
    std::map<WindowIndex, std::string> all;
    for (const ComponentType* type : AllComponentTypes())
        if (const auto index = WindowShownBy(*type)) all.emplace(*index, type->name);
    for (int i = 0; i < windowCount; ++i) {
        const WindowIndex index{i};
        // emplace leaves existing entries alone, so an index that a class has claimed keeps the
        // class's name and only the gaps are filled here. The list withoutClass has no effect on
        // windows found by the loop above.
        if (std::ranges::count(withoutClass, index) == 0) all.emplace(index, NameOf(index));
    }
    return all;
}

std::set<std::string> WindowsInNeedOfOthers()
{
    std::set<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator("testworld")) {
        if (file.path().extension() != ".windows") continue;
        const std::string text = ReadFile(file).value();
        for (const std::string_view line : Split(text, "\n"))
            if (const auto colon = line.find(": "); colon != line.npos) names.emplace(line.substr(0, colon));
    }
    return names;
}

std::vector<std::pair<WindowIndex, std::string>> WindowsThatStandAlone()
{
    std::vector<std::pair<WindowIndex, std::string>> alone;
    const auto excused = WindowsInNeedOfOthers();
    for (const auto& window : AllWindows())
        if (!excused.contains(window.second)) alone.push_back(window);
    return alone;
}

} // namespace yondel
