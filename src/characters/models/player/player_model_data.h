#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <optional>
#include <vector>

namespace protocol {
struct battle_characterinformation_struct;
struct block_avatar_object_struct;
struct characterinformation_struct;
struct colosseum_characterinformation_struct;
struct equip_item_struct;
struct field_another_playerinformation_struct;
struct field_self_playerinformation_struct;
} // namespace protocol

namespace yondel {

/// The look of an avatar or a hero. No model is made for characters that are missing in the master data.
class PlayerModelData {
public:
    using Codes = std::vector<std::uint64_t>;
    /// What the player must own for a cutscene to show a character, and what happens otherwise.
    enum class eCreationConditions { Always, CharacterHave, InTheBag, CharacterHaveAndInTheBag, Never };
    enum class eCreationConditionsMissing { Show, DontShow };
    static constexpr std::string_view NoneCostumeType = "None";
    static constexpr std::uint64_t EmptyCostumeCode = 0;

    /// What menus choose in addition to character and avatar array.
    struct Options {
        bool isBattle = false;
        bool forcedVisibleCap = false;
        std::uint64_t costumeCode = EmptyCostumeCode;
        std::optional<std::uint32_t> convertGroupCode;
        Codes weapons; // item codes
    };

    PlayerModelData() = default;
    explicit PlayerModelData(const colosseum_characterinformation_struct& info);
    explicit PlayerModelData(const battle_characterinformation_struct& info);
    /// Reads the look of a servant.
    explicit PlayerModelData(const characterinformation_struct& info);
    explicit PlayerModelData(const field_self_playerinformation_struct& info);
    explicit PlayerModelData(const field_another_playerinformation_struct& info);
    explicit PlayerModelData(const block_avatar_object_struct& info);
    PlayerModelData(Row<CharacterData> charaData, const Codes& avatarData, const Options& options)
    {
        SetCharacterDataFromEditor(charaData, avatarData, options);
    }

    // `avatarData` is indexed by enum_avatar_index; missing entries count as 0.
    void SetPlayerInfo(std::uint64_t characterCode, bool isBattle, const Codes& avatarData, bool isField,
        const std::vector<equip_item_struct>& equipments);
    void SetCharacterDataFromEditor(Row<CharacterData> charaData, const Codes& avatarData, const Options& options);
    void SetCharacterDataFromCutscene(Row<CharacterData> charaData, bool isBattle, const Codes& avatarData,
        std::string_view costumeType, std::uint64_t costumeCode, eCreationConditions creationConditions,
        eCreationConditionsMissing creationConditionsMissing, const Codes& weapons = {});

    /// Applies an item of any kind to the look. Unknown and invisible items change nothing.
    void AvatarDataReflect(std::uint64_t code);
    /// Applies the changes that the body enforces on other parts.
    void StyleFixReflect();
    /// Removes weapons that are hidden in dramas.
    void SetHideWeapons() { SetHideWeapons(!dramaShowsLeftModel, !dramaShowsRightModel); }
    void SetHideWeapons(bool left, bool right);

    static Codes GetCostumeCodes(
        std::string_view costumeType, std::uint64_t baseCharacterCode, std::uint64_t costumeCode);
    /// Without a connection the player counts as owning everything.
    static bool IsSatisfyConditions(
        std::uint64_t costumeCode, std::uint64_t baseCharacterCode, eCreationConditions conditions);

    bool IsFullBodyModel() const { return fullBody != 0; }
    std::uint32_t ModelType() const;
    std::uint32_t ModelCategory() const;
    std::uint32_t Variation() const;
    std::uint32_t GetBody() const { return IsFullBodyModel() ? fullBody : body; }
    std::vector<std::uint32_t> GetWeapons() const { return {weaponLeft, weaponRight}; }

    std::uint32_t fullBody = 0; // a hero's model; 0 for an avatar, which has a `body`
    std::uint32_t body = 0, bodyvariation = 0;
    GENDER gender = GENDER::UNKNOWN;
    std::int32_t species = 0;
    std::int32_t face = 1, hairstyle = 1; // below 0: none
    std::uint32_t haircolor = 0;
    std::optional<std::uint32_t> eyeColor;     // none: the face's own
    std::int32_t cap = 0, commonAccessory = 0; // up to 0: none
    std::uint32_t weaponRight = 0, weaponLeft = 0;
    bool dramaShowsRightModel = false, dramaShowsLeftModel = false;
    bool isInvisibleHeadPartModel = false, isInvisibleAccessoryModel = false;
    Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting;
    std::uint64_t overrideCostumeCode = EmptyCostumeCode; // applied after everything else
    std::uint32_t overrideCutsceneModelId = 0;
    std::uint32_t motionType = 0;
    float modelScale = 1;
    std::uint32_t personCode = 0;
    std::uint64_t FacePatternPersonCode = 0; // a code of the PersonTable, or the costume that is worn
    bool useBattleModel = false, isFieldAvator = false;
    bool satisfyMakeCondition = true; // if false, no model is made

private:
    void Fill(Row<CharacterData> charaData, const Codes& avatarData, const Options& options, bool isField);
    void SetPerson(const PersonTableData& person);
    void SetBody(std::uint32_t modelId, std::uint32_t variation);
    void SetAvatar(const Codes& avatarData, bool forcedVisibleCap);
    void EquippedReflect(const ItemData& item);
    void AvatarReflect(const AvatarItemData& item);
    bool CostumeReflect(std::uint64_t code);
    bool RarityCostumeReflect(std::uint64_t code);
};

} // namespace yondel
