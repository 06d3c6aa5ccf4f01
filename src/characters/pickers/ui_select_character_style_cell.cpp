/*
 * Shows one style's picture and name and hands a tap to its owner. Both setup methods keep the
 * value to report and its callback, then share LoadIcon, which fills the widgets once the picture
 * arrives.
 */
#include "characters/pickers/ui_select_character_style_cell.h"

#include "characters/character_inventory_info.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"

namespace yondel {

void UISelectCharacterStyleCell::SetUp(
    const CharacterInventoryInfo& info, const IconData& icon, std::function<void(std::uint32_t)> onClick)
{
    serial = info.Serial;
    onClickSerial = std::move(onClick);
    LoadIcon(icon, info.Name);
}

void UISelectCharacterStyleCell::SetUpLibraryMode(const CharacterLibraryData& entry, const IconData& icon,
    const std::string& name, std::function<void(const CharacterLibraryData&)> onClick)
{
    libraryData = entry;
    onClickLibrary = std::move(onClick);
    LoadIcon(icon, name);
}

void UISelectCharacterStyleCell::LoadIcon(const IconData& icon, const std::string& name)
{
    loading.Drop(); // cancels the previous icon
    loading = LoadNotification<Texture>(WhileAlive(*this, [this, name](const std::shared_ptr<Texture>& picture) {
        // Without a picture the cell keeps its blank look, name included.
        if (!picture || !texture) return;
        UIUtility::SetActive(texture, true);
        texture->SetTexture(picture);
        UIUtility::SetLabelText(nameLabel, name);
    }));
    ResourcesManager::GetInstance().LoadIconTex(icon, loading);
}

void UISelectCharacterStyleCell::OnEnable()
{
    // Blanks the widgets only; the load callback is what shows them.
    UIUtility::SetLabelText(nameLabel, "");
    UIUtility::SetActive(texture, false);
}

void UISelectCharacterStyleCell::OnClick()
{
    // The setup methods fill one callback each, and the one left empty is skipped.
    SafeInvoke(onClickSerial, serial);
    SafeInvoke(onClickLibrary, libraryData);
}

} // namespace yondel
