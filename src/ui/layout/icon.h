#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_table.h"
#include "engine/ui/ui_texture.h"

#include <map>

namespace protocol {
struct stack_item_struct;
}

namespace yondel {

/// On the template of an icon: its sprite, and the atlas that says which region of an icon's texture the sprite shows.
class UIIconSettings : public Component {
public:
    static constexpr std::uint32_t cEmptyIconCode = 999999999; // code of the placeholder for a missing picture
    enum class Size { L, S };

    UISprite* IconSprite() const { return iconSprite.Get(); }
    bool IsLoading() const { return !iconSprite || !iconSprite->Enabled(); }
    /// Loads the texture. A later call, or Cancel, discards the result of this one.
    void Set(const IconData& data, Size size, std::function<void(UISprite&)> OnComplete);
    void Cancel() { ++request; }
    void SetIconTexture(const IconData& data, Size size, std::shared_ptr<Texture> texture);
    static std::string GetSpriteName(const IconData& data, Size size);
    void SetColor(const Color& color);

private:
    Field<Ref<UISprite>> iconSprite{"iconSprite"};
    Field<std::shared_ptr<Atlas>> sourceAtlas{"sourceAtlas"};
    std::shared_ptr<Atlas> userAtlas; // a copy of sourceAtlas with this icon's texture
    int request = 0;
};
bool ReadName(std::string_view name, UIIconSettings::Size& size);

/// Shown while an icon loads.
class UIIconLoading : public Component {
public:
    static UIIconLoading* SetupLoading(
        const Template<UIIconLoading>& from, SceneObject& parent, std::optional<Vec3> filter_scale = {});
    void SetFilterScale(Vec3 scale);

private:
    Field<Ref<UISprite>> filterSprite{"filterSprite"};
};

/// Shows the icon of anything that has one in the master data.
class UIIcon : public YondelBehaviour {
public:
    Field<UIIconSettings::Size> size{"size", UIIconSettings::Size::L};
    Field<int> iconWidth{"iconWidth", 100}, iconHeight{"iconHeight", 100}, iconDepth{"iconDepth"};
    std::function<void(UIIconSettings&)> OnLoadIconSettings; // called when the icon's object has been made

    /// Without `data`, the old picture stays.
    void Set(const std::optional<IconData>& data, std::function<void(UIIconSettings&)> onLoadIconSettings = {});
    void Clear();
    bool IsLoading() const { return !settings || settings->IsLoading(); }
    UIIconSettings* IconSettings() const { return settings.Get(); }
    const std::optional<IconData>& NowIconData() const { return nowIconData; }
    bool IconIsLoaded() const { return iconIsLoaded; }
    void OnEnable() override;

private:
    void Load();
    void OnLoadTexture(UISprite& sprite);
    Ref<UIIconSettings> settings;
    Ref<SceneObject> loadingObject;
    std::optional<IconData> nowIconData;
    bool iconIsLoaded = false;
    bool settingsPending = false, loadingPending = false;
    int generation = 0; // changes with each Clear, so that loads from before it are ignored
};

/// A small picture from a fixed table, with a text that says what it means.
class TableIcon : public Component {
public:
    std::string Description() const { return descrpition; }
    std::function<void(TableIcon&)> OnClick;
    void OnClickIcon() { SafeInvoke(OnClick, *this); }

protected:
    void Show(std::string_view sprite, std::string_view descriptionKey = {});
    std::string descrpition;

private:
    Field<Ref<UISprite>> icon{"icon"}; // none: the object's own
    Field<Ref<UIButton>> button{"button"};
    Handler<&TableIcon::OnClickIcon> click{"OnClickIcon"};
};
class UIRollIcon : public TableIcon {
public:
    enum class Roll { Attacker, MagicKnight, Shooter, Magician, Tanker, Healer, Buffer, Jammer, TrickStar, RollNum };
    void SetRoll(Roll roll);
};
class UIResistIcon : public TableIcon {
public:
    enum class ResistType { Slash, Blow, Stab, Magic, ResistTypeNum };
    /// `resistParam`: 1 is resistant, 2 weak.
    void SetResistType(ResistType resistType, int resistParam);
};
class UIElementIcon : public TableIcon {
public:
    void SetAttribute(int attribute);
};
class UIRaceIcon : public TableIcon {
public:
    enum class Race {
        None,
        Human,
        Elf,
        Dwarf,
        Ork,
        Lizard,
        Gassy,
        Ancient,
        Reserve02,
        Reserve03,
        Reserve04,
        Reserve05,
        Reserve06,
        Reserve07,
        Reserve08,
        Reserve09,
        Reserve10,
        Reserve11,
        Reserve12,
        Reserve13,
        Beast,
        RaceNum,
    };
    void SetRace(Race race);
};

/// Shows as many of its children as there are stars.
class UIRarityStarsGrid : public Component {
public:
    int Rarity() const { return rarity; }
    void SetRarity(int value);

private:
    int rarity = 0;
};
class UIRarityStarsTable : public Component {
public:
    void SetRarity(std::uint32_t rarity);
    void SetDepth(int startDepth);
    void OnUpdate() override;

private:
    static constexpr float UPDATE_POSITION_INTERVAL = 0.5f;
    Field<Ref<UITable>> rarityTable{"rarityTable"};
    Field<std::vector<Ref<UISprite>>> raritySprites{"raritySprites"};
    std::uint32_t currentRarity = 0;
    float currentInterval = 0;
    Vec3 lastUpdateLossyScale{0};
};

/// Loads the picture of a texture widget at run time; the template only says which one.
class ReferenceTextureBase : public YondelBehaviour {
public:
    Field<bool> loadOnStart{"loadOnStart"};
    virtual std::string TexturePath() const = 0;
    void LoadTexture();
    /// The name of the picture that is shown, without its folder and extension.
    std::string CurrentTextureName() const;
    void OnStart() override;

private:
    Field<Ref<UITexture>> uiTexture{"uiTexture"};
};
class ReferenceTextureIcon : public ReferenceTextureBase {
public:
    Field<std::uint32_t> iconType{"iconType"}, iconCode{"iconCode"};
    std::string TexturePath() const override;
};
class ReferenceTextureDescription : public ReferenceTextureBase {
public:
    Field<int> descriptionId{"descriptionId"};
    std::string TexturePath() const override;
};

/// The rewards for taking part in a duel, a tower or another mode.
struct ContentsRewardItem {
    enum class RewardType { None, Duel, Colosseum, Tower, DailyBoss, GuildEvent, Enigma };
    /// Stays empty if the type is unknown.
    ContentsRewardItem(std::uint32_t contentsRewardType, const std::vector<std::uint64_t>& parameters,
        const std::vector<protocol::stack_item_struct>& rewardItems);
    RewardType Type = RewardType::None;
    std::vector<std::uint64_t> Parameters;
    std::map<std::uint64_t, std::uint32_t> StackItems; // counts by item code
};

} // namespace yondel
