/*
 * Adapts fonts, pictures, texts and sprites to the language or edition. Font swappers register
 * themselves under the font they stand for, and overriding labels look them up there. The text
 * components wait in a routine until the global setup is finished, set their label and then
 * destroy themselves.
 */
#include "ui/widget/editions.h"

#include "core/object_helpers.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/surroundings.h"

#include "engine/scene.h"

#include <map>

namespace yondel {

namespace {
// The map is allocated once and not freed, so it stays usable while other static objects are
// destroyed at exit.
std::map<const Font*, Ref<UISwapReferenceFont>>& Swappers()
{
    static auto& swappers = *new std::map<const Font*, Ref<UISwapReferenceFont>>;
    return swappers;
}
} // namespace

// If two swappers name the same font, the later one takes the entry.
void UISwapReferenceFont::OnCreate()
{
    if (reference) Swappers()[reference.get()] = this;
}

UISwapReferenceFont* UISwapReferenceFont::Of(const Font* font)
{
    const auto found = Swappers().find(font);
    return found == Swappers().end() ? nullptr : found->second.Get();
}

const std::shared_ptr<Font>& UISwapReferenceFont::GetLanguageFont(SystemLanguage language) const
{
    return language == SystemLanguage::ChineseTraditional ? ChineseTraditionalFont : DefaultFont;
}

// The replacement is set on the font itself, not on single labels. `changed` is set just past the
// null check, which is why TearDown can use `reference` unchecked.
void UISwapReferenceFont::SwapFont(const std::shared_ptr<Font>& newFont)
{
    if (!reference || reference->replacement == newFont) return;
    reference->replacement = newFont;
    changed = true;
}

void UISwapReferenceFont::TearDown()
{
    if (changed) reference->replacement = static_cast<const std::shared_ptr<Font>&>(DefaultFont);
}

void UIOverrideFont::OnStart()
{
    if (OverrideOnStart) SwapFont(OverrideLanguage);
}

// The lookup uses the label's current font, so nothing happens unless a swapper is registered for
// it.
void UIOverrideFont::SwapFont(SystemLanguage language)
{
    auto* label = object.Get<UILabel>();
    const auto* swapper = label ? UISwapReferenceFont::Of(label->GetFont().get()) : nullptr;
    if (swapper) label->SetFont(swapper->GetLanguageFont(language));
}

void UILocalizedTexture::OnStart()
{
    if (!IsDataSet()) return;
    // Hidden until the picture arrives; if loading fails it stays hidden.
    uiTexture->SetEnabled(false);
    LoadResourceAsync<Texture>(*this, texturePath, [this](std::shared_ptr<Texture> texture) {
        // The widget may be gone by the time the load ends.
        if (!texture || !uiTexture) return;
        uiTexture->SetTexture(std::move(texture));
        uiTexture->SetEnabled(true);
    });
}

void StrTableAcquisition::OnStart() { StartRoutine(Acquire()); }

Routine StrTableAcquisition::Acquire()
{
    while (!Surroundings::IsGlobalSetupFinished()) co_await NextFrame();
    if (!textLabel) textLabel = object.Get<UILabel>();
    const std::string text = StringTableHelper::Get(key);
    // Without a label or text the component stays and `onChanged` is not called.
    if (!textLabel || text.empty()) co_return;
    textLabel->SetText(text);
    // Copied first, since the calls belong to the component that is destroyed before they run.
    const Calls changed = onChanged;
    object.GetScene().Destroy(this);
    changed(object);
}

void StrTableAcquisitionForFellarySite::OnStart()
{
    if (PlatformConfigs::IsFellarySiteApplication())
        StartRoutine(Acquire());
    else
        object.GetScene().Destroy(this);
}

Routine StrTableAcquisitionForFellarySite::Acquire()
{
    while (!Surroundings::IsGlobalSetupFinished()) co_await NextFrame();
    if (!textLabel) textLabel = object.Get<UILabel>();
    const std::string text = StringTableHelper::Get(key);
    // Returning before the general component is removed leaves that one to supply its text.
    if (!textLabel || text.empty()) co_return;
    // Without this, the general text would later replace the edition's.
    if (auto* general = object.FirstBelow<StrTableAcquisition>(true)) object.GetScene().DestroyNow(general);
    textLabel->SetText(text);
    object.GetScene().Destroy(this);
}

void SpriteSwapForFellarySite::OnStart()
{
    if (PlatformConfigs::IsFellarySiteApplication()) {
        if (!sprite) sprite = object.Get<UISprite>();
        if (sprite) sprite->SetSpriteName(spriteName);
    }
    // Runs in each edition, as the swap is done once at most.
    object.GetScene().Destroy(this);
}

void UIPlatformContolActive::OnCreate()
{
    if (IsDisablePhone) object.SetActive(false);
}

} // namespace yondel
