#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/helpers/data_utility.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace engine {
class TweenAlpha;
}

namespace yondel {

/// Shows how much the player has of gold or of another currency. It counts up or down to each new amount.
class UIStackItemCount : public UIView {
public:
    DataUtility::ItemKind StackItemToken() const { return static_cast<DataUtility::ItemKind>(int{stackItemToken}); }
    void SetStackItemToken(DataUtility::ItemKind token);
    virtual void DisplayUpdate(bool animate);

    void PlayEffectToSprite(int effectId);
    void OnClickGoldPlus();

protected:
    void OnAppear() override;
    void OnDisappear() override;

    Field<Ref<UILabel>> stackItemCountLabel{"stackItemCountLabel"};

private:
    Routine CountTo(std::uint32_t target);
    void ShowChange(std::int64_t change);
    void ShowValue(std::uint32_t value);
    /// None if there is no limit.
    std::optional<std::uint32_t> Limit() const;

    Field<int> stackItemToken{"stackItemToken", enum_item_code_token::gold};
    Field<Ref<UISprite>> stackItemSprite{"stackItemSprite"};
    Field<Ref<SceneObject>> goldPlusButton{"goldPlusButton"};
    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<UILabel>> addValue{"addValue"};
    Field<Ref<TweenAlpha>> addValueTween{"addValueTween"};
    Field<float> totalSec{"totalSec", 1};
    Field<Color> normalColor{"normalColor"}, maxColor{"maxColor", Color{1, 0, 0}};
    Handlers<&UIStackItemCount::OnClickGoldPlus> handlers;

    std::uint32_t nowValue = 0; // the amount shown when the last count ended
    Running counting;
    EffectHandle effect;
};

} // namespace yondel
