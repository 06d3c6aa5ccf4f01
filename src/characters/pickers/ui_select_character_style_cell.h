#pragma once
#include "core/yondel_behaviour.h"
#include "items/libraries/character_library_model.h"
#include "masterdata/records.h"
#include "resources/resources_manager.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_texture.h"

namespace yondel {

class CharacterInventoryInfo;

/// One style of a hero: one that the player owns, or an entry of the library. The cell stays blank until its picture is
/// loaded.
class UISelectCharacterStyleCell final : public YondelBehaviour {
public:
    void SetUp(
        const CharacterInventoryInfo& info, const IconData& icon, std::function<void(std::uint32_t serial)> onClick);
    void SetUpLibraryMode(const CharacterLibraryData& entry, const IconData& icon, const std::string& name,
        std::function<void(const CharacterLibraryData&)> onClick);
    void OnClick();

private:
    void OnEnable() override;
    void LoadIcon(const IconData& icon, const std::string& name);
    Field<Ref<UITexture>> texture{"texture"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Handler<&UISelectCharacterStyleCell::OnClick> click{"OnClick"};
    LoadNotification<Texture> loading;
    std::uint32_t serial = 0;
    CharacterLibraryData libraryData;
    std::function<void(std::uint32_t)> onClickSerial;
    std::function<void(const CharacterLibraryData&)> onClickLibrary;
};

} // namespace yondel
