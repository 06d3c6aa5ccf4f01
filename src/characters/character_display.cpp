#include "characters/character_display.h"

#include "battle/formations/battle_formation_model.h"
#include "characters/character_inventory_info.h"
#include "core/containers.h"
#include "field/scene/dummy_records.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

void ShowStars(const std::vector<Ref<UISprite>>& stars, const Ref<UITable>& table, std::int64_t count)
{
    for (const auto& star : stars) UIUtility::SetActive(star, count-- > 0);
    if (table) table->Reposition();
}

void ShowResistIcons(
    const std::vector<Ref<UIResistIcon>>& icons, const CharacterData& data, std::function<void(TableIcon&)> onClick)
{
    using enum UIResistIcon::ResistType;
    const std::pair<UIResistIcon::ResistType, std::uint32_t> params[] = {
        {Slash, data.resistSlash}, {Blow, data.resistBlow}, {Stab, data.resistStab}, {Magic, data.resistMagic}};
    for (const auto& icon : icons) UIUtility::SetActive(icon, false);
    auto free = icons.begin();
    for (const auto& [type, param] : params) {
        if (param == 0 || free == icons.end()) continue;
        UIResistIcon& icon = **free++;
        icon.object.SetActive(true);
        icon.SetResistType(type, static_cast<int>(param));
        icon.OnClick = onClick;
    }
}

void AddSwipeSound(const Ref<UIScrollView>& view)
{
    if (view) view->onDragStarted.Add(*view, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
}

bool IsTeamAffiliation(std::uint32_t serial)
{
    return BattleFormationModel::Get().BattleFormationInfo().IsCharacterInParty(serial);
}

bool IsUnknownToLibrary(const CharacterData& data)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    return library && !library->IsOpenedRarity(data);
}

Shared<CharacterInventoryInfo> MakeDummyCharacterInfo(std::uint64_t code, std::uint32_t gender)
{
    return Shared<CharacterInventoryInfo>::Make(DummyRecords::MakeDummyCharacter(code, gender));
}

Row<CharacterData> NextFormOf(const CharacterData& data, std::uint32_t gender)
{
    const std::uint64_t next = OrEmpty(data.evolution).characterCode;
    return next == 0 ? nullptr : CharacterTableHelper::GetCharacterData(next, gender);
}

std::vector<Row<CharacterData>> FormsOf(std::uint64_t baseCharacterCode)
{
    auto forms = CharacterTableHelper::GetByBaseCharacterCodes(baseCharacterCode);
    std::erase_if(forms, [](const auto& form) { return form->rarity < 1; });
    return Distinct(forms, [](const auto& form) { return form->rarity; });
}

} // namespace yondel
