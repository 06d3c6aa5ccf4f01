#pragma once
#include "core/yondel_behaviour.h"
#include "items/libraries/character_library_model.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// A character in the library.
class UICharacterCell : public YondelBehaviour {
public:
    /// Without `lib` the entry is unknown to the player.
    void Initialize(const std::optional<CharacterLibraryData>& lib);
    const std::optional<CharacterLibraryData>& Data() const { return data; }
    void SetStatus(LibraryDataStatus status);
    void SetOwnerCharacterIcon(std::uint32_t iconType, std::uint32_t iconCode);
    void DisableStyleIcon();
    void OnTapIcon();
    Event<const CharacterLibraryData&> OnShowDetailWindow;

private:
    // These functions return the status to show.
    LibraryDataStatus ShowHero(const CharacterLibraryData& entry);
    LibraryDataStatus ShowOther(const CharacterLibraryData& entry);

    Field<Ref<UIIcon>> characterIcon{"characterIcon"}, ownerCharacterIcon{"ownerCharacterIcon"};
    Field<Ref<SceneObject>> buttonIcon{"buttonIcon"}, unknownIcon{"unknownIcon"}, disabledMask{"disabledMask"},
        styleExistIcon{"styleExistIcon"}, styleCheckedSprite{"styleCheckedSprite"};
    Handler<&UICharacterCell::OnTapIcon> tap;
    std::optional<CharacterLibraryData> data;
};

} // namespace yondel
