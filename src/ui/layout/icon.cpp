/*
 * Turns master-data types and codes into pictures: icon textures loaded on demand, small sprites
 * from fixed tables, and rows of rarity stars. An icon arrives in two steps. UIIcon first makes
 * the icon's object from a template, and the UIIconSettings found below it then loads the texture
 * and calls back, upon which UIIcon hides its loading object and sizes the sprite. Both steps
 * finish later, so both keep a counter that a newer request or a Clear raises, and a callback
 * holding an old number does nothing.
 */
#include "ui/layout/icon.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "resources/resources_manager.h"

#include "protocol/structs.h"

#include "engine/enum_names.h"
#include "engine/scene.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {

using Size = UIIconSettings::Size;
// Also used by GetSpriteName, so a changed name affects the lookup of atlas regions as well as the
// reading of fields.
constexpr EnumName<Size> sizeNames[] = {{Size::L, "L"}, {Size::S, "S"}};
bool ReadName(std::string_view name, Size& size) { return FindName(sizeNames, name, size); }

namespace {
std::string IconPath(std::uint32_t type, std::uint32_t code)
{
    // The type is used twice, as folder and as prefix: type 3 with code 15 gives
    // UI/Icon_Texture/3/3_15.png.
    return Format("UI/Icon_Texture/{0}/{0}_{1}.png", type, code);
}
} // namespace

// The code is not part of the name, so icons of one type and size share a region: size S and type
// 3 give "S_3".
std::string UIIconSettings::GetSpriteName(const IconData& data, Size size)
{
    return std::string(NameOf(sizeNames, size)) + "_" + std::to_string(data.type);
}

// Tries the wanted picture first and then the placeholder of the same type. Disabling the sprite
// at once is also what makes IsLoading return true until a texture is set. Without a sprite
// nothing is loaded and OnComplete is not called.
void UIIconSettings::Set(const IconData& data, Size size, std::function<void(UISprite&)> OnComplete)
{
    if (!iconSprite) return;
    iconSprite->SetEnabled(false);
    const int own = ++request;
    // Shared by both attempts; `otherwise` decides what happens when no texture arrives. The
    // fallback below captures a copy of this lambda, because Set has usually returned by the time
    // it is needed.
    const auto load = [this, own, size](
                          const IconData& wanted, auto&& otherwise, std::function<void(UISprite&)> complete) {
        LoadResourceAsync<Texture>(*this, IconPath(wanted.type, wanted.code),
            [this, own, size, wanted, otherwise, complete](std::shared_ptr<Texture> texture) {
                // A newer Set or a Cancel has raised `request`; this result is then dropped
                // without calling `complete`.
                if (own != request || !iconSprite) return;
                if (!texture) return otherwise(complete);
                // Must come before `complete`: it makes the sprite pixel perfect, and
                // UIIcon::OnLoadTexture then sets the final size.
                SetIconTexture(wanted, size, std::move(texture));
                SafeInvoke(complete, *iconSprite);
            });
    };
    IconData placeholder = data;
    placeholder.code = cEmptyIconCode;
    // Ends the chain when the placeholder is missing too. The sprite stays disabled, but the
    // caller still hears that the attempt is over.
    const auto nothing = [this](const std::function<void(UISprite&)>& complete) { SafeInvoke(complete, *iconSprite); };
    load(
        data,
        [load, placeholder, nothing](
            const std::function<void(UISprite&)>& complete) { load(placeholder, nothing, complete); },
        std::move(OnComplete));
}

void UIIconSettings::SetIconTexture(const IconData& data, Size size, std::shared_ptr<Texture> texture)
{
    if (!iconSprite) return;
    // Copied once and then reused, so that later calls change only the copy's texture and regions
    // and leave sourceAtlas as it was.
    if (!userAtlas) userAtlas = sourceAtlas ? std::make_shared<Atlas>(*sourceAtlas) : std::make_shared<Atlas>();
    // The region is searched for in sourceAtlas rather than in the copy, because the copy may hold
    // a whole-texture region from an earlier call with another size. The region also has to be
    // computed before the texture is moved away.
    const std::string name = GetSpriteName(data, size);
    // If the atlas has no region for this kind of icon, the whole texture is shown.
    if (!sourceAtlas || !sourceAtlas->Find(name))
        userAtlas->sprites[name].region = Rect::At({0, 0}, Vec2(texture->width, texture->height));
    userAtlas->texture = std::move(texture);
    iconSprite->SetEnabled(true);
    iconSprite->SetAtlas(userAtlas);
    iconSprite->SetSpriteName(name);
    iconSprite->MakePixelPerfect();
    iconSprite->MarkChanged();
}

void UIIconSettings::SetColor(const Color& color)
{
    if (iconSprite) iconSprite->SetColor(color);
}

// Returns null if no instance could be made. Without `filter_scale` the filter keeps the scale it
// has in the template.
UIIconLoading* UIIconLoading::SetupLoading(
    const Template<UIIconLoading>& from, SceneObject& parent, std::optional<Vec3> filter_scale)
{
    UIIconLoading* made = UIUtility::InstantiateGetComponent(&parent, from);
    if (!made) return nullptr;
    made->transform.SetLocalPosition({0, 0, -1});
    if (filter_scale) made->SetFilterScale(*filter_scale);
    return made;
}
void UIIconLoading::SetFilterScale(Vec3 scale)
{
    if (filterSprite) filterSprite->transform.SetLocalScale(scale);
}

// Without `data` just the flag is reset: nowIconData keeps the earlier icon, and the next OnEnable
// loads that one again.
void UIIcon::Set(const std::optional<IconData>& data, std::function<void(UIIconSettings&)> onLoadIconSettings)
{
    iconIsLoaded = false;
    if (!data) return;
    OnLoadIconSettings = std::move(onLoadIconSettings);
    // Stored before Load because the template callbacks read nowIconData when they run. If Set is
    // called twice before the template arrives, one object is made and it shows the second icon.
    nowIconData = data;
    Load();
}

void UIIcon::Load()
{
    // Says that a load has been started, not that the picture is there; IsLoading tells the
    // latter.
    iconIsLoaded = true;
    // Requests a template unless the same request is still open: exchange returns the old flag, so
    // a second call stops here. `pending` refers to a member of this component, which is why the
    // callback is wrapped in WhileAlive.
    const auto make = [this](ResourceID id, bool& pending, auto made) {
        if (std::exchange(pending, true)) return;
        ResourcesManager::GetInstance().DataLoad(
            id, WhileAlive(
                    *this, [this, &pending, made, own = generation](const std::shared_ptr<const ObjectTemplate>& from) {
                        // Has to be checked before `pending` is reset. After a Clear the flag may
                        // belong to a newer request, which a late callback must not mark as
                        // finished.
                        if (own != generation) return;
                        // Reset even when the template is missing, so that a later Load can ask
                        // again.
                        pending = false;
                        if (SceneObject* instance =
                                from ? UIUtility::Instantiate(&object, Template<SceneObject>(from)) : nullptr)
                            made(*instance);
                    }));
    };
    if (loadingObject) {
        loadingObject->SetActive(true);
    } else {
        make(ResourceID::IconLoading, loadingPending, [this](SceneObject& instance) {
            loadingObject = &instance;
            if (auto* sprite = instance.FirstBelow<UISprite>(true)) {
                // Shrinks but never enlarges: a 120x80 sprite in a 100x100 icon becomes 100x80.
                sprite->SetSize(std::min(sprite->Width(), int(iconWidth)), std::min(sprite->Height(), int(iconHeight)));
                sprite->SetDepth(iconDepth + 1);
            }
            // The two templates may arrive in either order. If the texture is already shown by
            // now, the loading object starts hidden.
            instance.SetActive(IsLoading());
        });
    }
    // An existing icon object is reused with the new data, and OnLoadIconSettings is not called
    // again.
    if (settings) {
        settings->Set(*nowIconData, size, [this](UISprite& sprite) { OnLoadTexture(sprite); });
    } else {
        make(ResourceID::Icon, settingsPending, [this](SceneObject& instance) {
            settings = instance.FirstBelow<UIIconSettings>(true);
            if (!settings) return;
            settings->Set(*nowIconData, size, [this](UISprite& sprite) { OnLoadTexture(sprite); });
            SafeInvoke(OnLoadIconSettings, *settings);
        });
    }
}

void UIIcon::OnLoadTexture(UISprite& sprite)
{
    UIUtility::SetActive(loadingObject, false);
    sprite.SetSize(iconWidth, iconHeight);
    sprite.SetDepth(iconDepth);
}

// Returns to the state before the first Set, except that OnLoadIconSettings is kept. Raising
// `generation` makes open template requests void, and resetting the pending flags lets the next
// Load start its own without waiting for them.
void UIIcon::Clear()
{
    ++generation;
    settingsPending = loadingPending = iconIsLoaded = false;
    UIUtility::SetActive(loadingObject, false);
    UIUtility::SetActive(settings, false);
    UIUtility::DeleteChildren(&object);
    loadingObject = nullptr;
    settings = nullptr;
    nowIconData.reset();
}

void UIIcon::OnEnable()
{
    // True after a Set without data that followed one with data; after Clear there is no icon to
    // load.
    if (!iconIsLoaded && nowIconData) Load();
}

// An empty name hides the sprite. An empty key keeps the previous description, which is what
// SetRace relies on.
void TableIcon::Show(std::string_view name, std::string_view descriptionKey)
{
    if (!icon) icon = object.Get<UISprite>();
    if (!button) button = object.Get<UIButton>();
    if (icon) {
        icon->SetSpriteName(std::string(name));
        icon->SetEnabled(!name.empty());
    }
    // The button holds its own sprite name for the normal state, so it must get the new one too.
    if (button) button->normal.sprite = std::string(name);
    if (!descriptionKey.empty()) descrpition = StringTableHelper::Get(descriptionKey);
}

namespace {
struct IconRow {
    std::string_view sprite, key; // `key` is the end of the description's key in the string table
};
// Indexed by the value of Roll, so the order must follow the enum.
constexpr IconRow rolls[] = {{"melee", "ATTACK"}, {"m_melee", "MAGICKNIGHT"}, {"bow", "SHOOTER"}, {"mage", "MAGICIAN"},
    {"tank", "TANKER"}, {"heal", "HEALER"}, {"buff", "BUFFER"}, {"jammer", "JAMMER"}, {"trick", "TRIKSTAR"}};
// Pairs in the order of ResistType, resistant first and weak second; SetResistType computes the
// index from that.
constexpr IconRow resists[] = {{"slash_resist", "SLASH_RESIST"}, {"slash_weak", "SLASH_WEAK"},
    {"blow_resist", "BLOW_RESIST"}, {"blow_weak", "BLOW_WEAK"}, {"stab_resist", "STAB_RESIST"},
    {"stab_weak", "STAB_WEAK"}, {"magic_resist", "MAGIC_RESIST"}, {"magic_weak", "MAGIC_WEAK"}};
constexpr IconRow attributes[] = {{"none", "NONE"}, {"earth", "EARTH"}, {"water", "WATER"}, {"fire", "FIRE"},
    {"wind", "WIND"}, {"light", "LIGHT"}, {"dark", "DARK"}, {"origin", "ORIGIN"}};
// Indexed by the value of Race. The empty strings hold the places of None and the reserved values,
// so that Beast, with value 20, finds the last entry.
constexpr std::string_view races[] = {"", "races_icon01", "races_icon02", "races_icon05", "races_icon04",
    "races_icon06", "races_icon03", "races_icon07", "", "", "", "", "", "", "", "", "", "", "", "", "races_icon07"};

/// Returns an empty row, which shows nothing, if the table has no such row.
template <std::size_t Count> IconRow RowOf(const IconRow (&rows)[Count], int at)
{
    return at >= 0 && at < static_cast<int>(Count) ? rows[at] : IconRow{};
}
} // namespace

void UIRollIcon::SetRoll(Roll roll)
{
    const IconRow row = RowOf(rolls, static_cast<int>(roll));
    Show(row.sprite, "DIC_CHARACTER_MENU_ROLL_DESCRIPTION_" + std::string(row.key));
}
void UIResistIcon::SetResistType(ResistType resistType, int resistParam)
{
    // Stab is 2, so a weakness to it gives 2 * 2 + 2 - 1 = 5, "stab_weak". A `resistParam` outside
    // 1 and 2 can land in a neighbouring pair.
    const IconRow row = RowOf(resists, static_cast<int>(resistType) * 2 + resistParam - 1);
    Show(row.sprite, "DIC_CHARACTER_MENU_RESIST_DESCRIPTION_" + std::string(row.key));
}
void UIElementIcon::SetAttribute(int attribute)
{
    const IconRow row = RowOf(attributes, attribute);
    Show(row.sprite, "DIC_CHARACTER_MENU_ATTRIBUTE_DESCRIPTION_" + std::string(row.key));
}
void UIRaceIcon::SetRace(Race race)
{
    // The unsigned cast turns a negative value into a huge one, so a single comparison covers both
    // ends.
    const auto at = static_cast<std::size_t>(race);
    Show(at < std::size(races) ? races[at] : "");
}

void UIRarityStarsGrid::SetRarity(int value)
{
    rarity = value;
    const std::vector<Transform*> stars = transform.Children();
    for (std::size_t i = 0; i < stars.size(); ++i) stars[i]->object.SetActive(static_cast<int>(i) < value);
}

void UIRarityStarsTable::SetRarity(std::uint32_t rarity)
{
    // currentRarity starts at 0, so 0 is excluded here; otherwise a first call with 0 would leave
    // the template's stars visible.
    if (currentRarity != 0 && currentRarity == rarity) return;
    for (std::size_t i = 0; i < raritySprites.size(); ++i) UIUtility::SetActive(raritySprites[i], i < rarity);
    currentRarity = rarity;
    // A full interval lets the next OnUpdate compare scales at once instead of waiting half a
    // second.
    currentInterval = UPDATE_POSITION_INTERVAL;
    lastUpdateLossyScale = transform.WorldScale();
    if (rarityTable && rarityTable->Enabled()) rarityTable->Reposition();
}
// Missing stars use up no depth: from 5, with the second star missing, the first gets 5 and the
// third 6.
void UIRarityStarsTable::SetDepth(int startDepth)
{
    for (const auto& star : raritySprites)
        if (star) star->SetDepth(startDepth++);
}
void UIRarityStarsTable::OnUpdate()
{
    // While an animation scales the stars, they are laid out twice a second rather than in every frame.
    if (!rarityTable) return;
    if (currentInterval < UPDATE_POSITION_INTERVAL) {
        currentInterval += object.GetScene().time.delta;
        return;
    }
    const Vec3 scale = transform.WorldScale();
    // The interval stays full while the scale is unchanged, so the first change after a rest is
    // handled in that same frame.
    if (scale == lastUpdateLossyScale) return;
    lastUpdateLossyScale = scale;
    currentInterval = 0;
    rarityTable->Reposition();
}

void ReferenceTextureBase::OnStart()
{
    if (loadOnStart) LoadTexture();
}
void ReferenceTextureBase::LoadTexture()
{
    if (!uiTexture) uiTexture = object.Get<UITexture>();
    // The path is built now, so the derived class's fields must be set before this call. If
    // loading fails, the old picture stays.
    LoadResourceAsync<Texture>(*this, TexturePath(), [this](std::shared_ptr<Texture> texture) {
        if (uiTexture && texture) uiTexture->SetTexture(std::move(texture));
    });
}
std::string ReferenceTextureBase::CurrentTextureName() const
{
    const auto shown = uiTexture ? uiTexture->GetTexture() : nullptr;
    if (!shown) return {};
    // Without a slash, rfind returns npos, and npos + 1 wraps to 0, which keeps the whole path.
    // "UI/Icon_Texture/3/3_15.png" ends up as "3_15".
    const std::string file = shown->path.substr(shown->path.rfind('/') + 1);
    return file.substr(0, file.rfind('.'));
}
std::string ReferenceTextureIcon::TexturePath() const { return IconPath(iconType, iconCode); }
std::string ReferenceTextureDescription::TexturePath() const
{
    // Pads the number with zeros to eight digits: 42 gives 00000042.png.
    return Format("UI/Description/Texture/{0:d8}.png", int(descriptionId));
}

ContentsRewardItem::ContentsRewardItem(std::uint32_t contentsRewardType, const std::vector<std::uint64_t>& parameters,
    const std::vector<protocol::stack_item_struct>& rewardItems)
{
    // Enigma is the last known type; a type added after it must move this bound, or its rewards
    // stay empty.
    if (contentsRewardType > static_cast<std::uint32_t>(RewardType::Enigma)) return;
    Type = static_cast<RewardType>(contentsRewardType);
    Parameters = parameters;
    // Stacks of the same item are added up: 5 and 3 of one code are stored as 8.
    for (const auto& item : rewardItems) StackItems[item.itemcode] += item.count;
}

} // namespace yondel
