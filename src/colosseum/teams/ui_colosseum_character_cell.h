#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;

/// A card of a deck, or an empty place in it.
class UIColosseumCharacterCell : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;

    UIColosseumCharacterCell(); // where the classes of its widgets are known
    void SetUp(const Character& character, std::uint64_t regulationId, std::uint32_t additionalCost);

private:
    Field<Ref<SceneObject>> backGround{"backGround"}, costSprite{"costSprite"}, costUpContainer{"costUpContainer"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> costLabel{"costLabel"};
    Field<Ref<SceneObject>> buggEffectObject{"buggEffectObject"}, abstentionEffectObject{"abstentionEffectObject"};
};

} // namespace yondel
