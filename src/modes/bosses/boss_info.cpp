/*
 * Brings the separate master tables of party bosses and of the other bosses into one BossInfo, and
 * puts a boss's picture on a widget. `Of` picks the tables by the type of the boss; the library
 * code that it stores lets Character find the row whose icon ShowBossPicture loads.
 */
#include "modes/bosses/boss_info.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/item_data.h"
#include "modes/shared/late_picture.h"

namespace yondel {

namespace {

// The tables name the library code differently, so the caller passes it in; the other fields have
// the same names in both.
template <class Boss, class Level> BossInfo Common(const Boss& boss, const Level& level, std::uint64_t libraryCode)
{
    return {std::string(level.name), std::string(boss.description), level.battleCode, level.pointRate, libraryCode};
}

} // namespace

std::optional<BossInfo> BossInfo::Of(BossType type, std::uint32_t code, BossDifficulty difficulty)
{
    if (IsLegendary(type)) {
        const auto boss = LegendaryBossTableHelper::GetLegendaryBossData(code);
        const auto level = LegendaryBossTableHelper::GetLegendaryBossDifficultyData(code, difficulty);
        // Both rows must exist before either is dereferenced. The try limits stay 0 for these
        // bosses.
        return boss && level ? std::optional(Common(*boss, *level, boss->libraryCode)) : std::nullopt;
    }
    const auto boss = DailyBossTableHelper::GetDailyBossData(code);
    const auto level = DailyBossTableHelper::GetDailyBossDifficultyData(code, difficulty);
    if (!boss || !level) return std::nullopt;
    BossInfo info = Common(*boss, *level, boss->libraryCharacterCode);
    info.tryLimit = boss->tryLimit;
    info.tryLimitExtra = boss->tryLimitExtra;
    return info;
}

Row<CharacterData> BossInfo::Character() const { return CharacterTableHelper::GetCharacterData(libraryCode); }

void ShowBossPicture(LatePicture& picture, const Ref<UITexture>& widget, Row<CharacterData> character)
{
    if (!character) return picture.Clear(widget);
    IconData icon = IYondelItemData(character).Icon;
    icon.type = GameSettingsHelper::DailyBossIconType;
    // The lambda refers to the local `icon`, so Show has to call it before this function returns.
    picture.Show(
        widget, [&](ResourcesManager& resources, TextureAction onLoaded) { resources.LoadIconTex(icon, onLoaded); });
}

} // namespace yondel
