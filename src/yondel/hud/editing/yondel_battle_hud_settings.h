#pragma once
#include "engine/json_record.h"
#include "engine/math.h"

#include <algorithm>

namespace yondel {

/// The parts of the HUD that the player can move. The numbers are stored on the device.
enum class YondelBattleHUDConfigNameIndex {
    TopBanner,
    VirtualJoyStick,
    SkillPrimary,
    SkillSecondary,
    SkillTertiary,
    SkillAction,
    FireButton,
    SelfHPBar,
    PartActionButton,
    AutoAimButtonOnOff,
    AutoAimButtonChange,
    MiniMap,
    SendStampMenu,
    ChatFeed,
    ChatButton,
    Max = 20
};
bool ReadName(std::string_view name, YondelBattleHUDConfigNameIndex& index);

/// The stored layout of one part.
struct YondelBattleHUDConfigInfo {
    YondelBattleHUDConfigNameIndex configIndex{};
    bool initialized = false; // false: the part stays where the template has it
    struct Position {
        float x = 0, y = 0, z = 0;
        void Fields(auto& f) { f("x", x), f("y", y), f("z", z); }
    } localPosition;
    struct Size {
        int x = 0, y = 0;
        void Fields(auto& f) { f("x", x), f("y", y); }
    } size;
    void Fields(auto& f)
    {
        f("configIndex", configIndex), f("initialized", initialized), f("localPosition", localPosition),
            f("size", size);
    }
};

/// The player's layout of the HUD, shared by all accounts on the device.
struct YondelBattleHUDSettings {
    YondelBattleHUDSettings()
    {
        for (int i = 0; i < static_cast<int>(YondelBattleHUDConfigNameIndex::Max); ++i)
            InfoList.push_back({YondelBattleHUDConfigNameIndex(i)});
    }
    std::vector<YondelBattleHUDConfigInfo> InfoList; // sorted by index
    void Fields(auto& f) { f("InfoList", InfoList); }

    /// Adds an entry if there is none.
    YondelBattleHUDConfigInfo& GetConfigInfo(YondelBattleHUDConfigNameIndex index)
    {
        const auto found = std::ranges::find(InfoList, index, &YondelBattleHUDConfigInfo::configIndex);
        if (found != InfoList.end()) return *found;
        return *InfoList.insert(
            std::ranges::upper_bound(InfoList, index, {}, &YondelBattleHUDConfigInfo::configIndex), {index});
    }
};

} // namespace yondel
