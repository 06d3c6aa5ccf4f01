#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;

/// A card of a deck, or an empty slot.
class UIColosseumCharacterCell : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;

    UIColosseumCharacterCell(); // defined where its widgets' classes are complete
    void SetUp(const Character& character, std::uint64_t regulationId, std::uint32_t additionalCost);

private:
    Field<Ref<SceneObject>> backGround{"backGround"}, costSprite{"costSprite"}, costUpContainer{"costUpContainer"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> costLabel{"costLabel"};
    Field<Ref<SceneObject>> buggEffectObject{"buggEffectObject"}, abstentionEffectObject{"abstentionEffectObject"};
};

} // namespace yondel
