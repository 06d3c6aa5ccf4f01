#pragma once
#include "characters/character_inventory_info.h"
#include "core/notices.h"
#include "core/records.h"

#include <optional>

namespace yondel {

using CharacterRecords = Records<std::uint32_t, CharacterInventoryInfo, &ItemInventoryInfo::ItemCode,
    &CharacterInventoryInfo::BaseCharacterCode, &CharacterInventoryInfo::OriginalBaseCode,
    &CharacterInventoryInfo::Series>;
using CharacterInfos = CharacterRecords::List;

/// The player's heroes and monsters. A base of ItemInventoryModel.
class CharacterInventory {
public:
    /// Keyed by serial, in the order in which the server sent them.
    const CharacterRecords& CharacterInventoryInfoDic() const { return characters; }
    Event<const CharacterRecords&, const CharacterRecords::Changes& /*updated*/,
        const CharacterRecords::Changes& /*added*/>
        OnUpdateCharacterInventoryInfo;
    Event<std::uint32_t /*serial*/, std::uint64_t /*code*/> OnDeleteCharacterInventoryInfo;

    std::uint32_t CharacterLimit = 0; // set by the server
    std::uint32_t CharacterCount() const { return static_cast<std::uint32_t>(characters.size()); }
    std::uint32_t HeroCount() const;
    static std::uint32_t MonsterLimit();
    CharacterInfos GetMonsters() const;
    bool IsMonsterInventoryFull() const { return GetMonsters().size() >= MonsterLimit(); }

    Shared<CharacterInventoryInfo> GetCharacterFromSerial(std::uint32_t serial) const
    {
        return characters.Find(serial);
    }
    CharacterInfos FindCharacters(std::uint64_t itemCode) const
    {
        return characters.With<&ItemInventoryInfo::ItemCode>(itemCode);
    }
    // All rarities and looks of a character have the same base code.
    CharacterInfos FindCharacterByBaseCode(std::uint64_t baseCode) const
    {
        return characters.With<&CharacterInventoryInfo::BaseCharacterCode>(baseCode);
    }
    CharacterInfos GetCharactersFromBase(std::uint64_t baseCode) const { return FindCharacterByBaseCode(baseCode); }
    Shared<CharacterInventoryInfo> GetCharacterFromBase(std::uint64_t baseCode) const
    {
        return characters.FirstWith<&CharacterInventoryInfo::BaseCharacterCode>(baseCode);
    }
    bool HasCharacterByBaseCode(std::uint64_t baseCode) const { return bool(GetCharacterFromBase(baseCode)); }
    /// The player's characters with this base code and at least this rarity.
    CharacterInfos FindCharactersByRarity(std::uint64_t baseCode, std::int32_t rarity) const;
    bool HasCharacterByBaseCodeAndRarity(std::uint64_t baseCode, std::int32_t rarity) const
    {
        return !FindCharactersByRarity(baseCode, rarity).empty();
    }
    bool HasRarityCharacter(std::uint32_t rarity) const;
    /// How many of the player's characters have the same base code and at least the rarity of this one.
    std::uint32_t GetPossessionCountByRarity(std::uint64_t itemCode) const;
    Shared<CharacterInventoryInfo> GetCharacterFromSeries(std::uint32_t series) const
    {
        return characters.FirstWith<&CharacterInventoryInfo::Series>(series);
    }
    /// The player's own avatar; with `species`, only one of that species.
    Shared<CharacterInventoryInfo> GetAvatar(std::optional<std::int32_t> species = {}) const;
    /// When the player owns the character that a story shows, the story uses the player's version. A costume whose
    /// model has no person data replaces only the model.
    void ReplaceWithInventoryPerson(std::uint32_t series, Row<PersonTableData>& originPersonData,
        std::optional<std::uint32_t>& originDefaultModelId) const;

    /// Whether the character's level and the player's materials suffice for an evolution.
    bool IsEvolvableCharacter(std::uint32_t serial) const;
    /// Whether the player has the keeper of the yondel's beast floor.
    bool CheckExistBeastFloorOwner() const;

    // Styles are different characters that count as one hero. Lists show only the current style, which the player
    // chooses.
    CharacterInfos FindCharactersByOriginalBaseCode(std::uint64_t originalBaseCode) const
    {
        return characters.With<&CharacterInventoryInfo::OriginalBaseCode>(originalBaseCode);
    }
    bool IsShowSelectStyleButton(std::uint64_t originalBaseCode) const
    {
        return characters.CountWith<&CharacterInventoryInfo::OriginalBaseCode>(originalBaseCode) > 1;
    }
    bool HaveNotOriginalCharacter(std::uint64_t originalBaseCode) const;
    /// 0 when there is no current style.
    std::uint32_t GetCurrentStyleCharacterSerial(std::uint64_t originalBaseCode) const;
    /// The choice is stored on this device.
    void ChangeCurrentStyle(std::uint32_t serial);

    /// Replaces the text commands that a name may contain.
    static void ConvertCharacterInfoName(characterinformation_struct& info);
    static void ConvertCharacterInfoNames(std::vector<characterinformation_struct>& infos);

    static void RequestUpdateAvatar(std::uint32_t serial, const std::vector<std::uint64_t>& avatar);
    static void RequestUpdateCharacterName(std::uint32_t serial, const std::string& name);

protected:
    ~CharacterInventory() = default;
    void UpdateCharacterInfos(const std::vector<characterinformation_struct>& infos, Notices& notices);
    void DeleteCharacter(std::uint32_t serial, std::uint64_t itemCode, Notices& notices);
    CharacterRecords characters;

private:
    /// Makes the style that the player chose the current one. Without a choice the current style stays; if there is
    /// none, the first style becomes it.
    void ApplyStyleChoice(std::uint64_t originalBaseCode);
};

} // namespace yondel
