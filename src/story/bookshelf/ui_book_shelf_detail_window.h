#pragma once
#include "story/bookshelf/advanced_bookshelf_data.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class StoryRewardStrip;

/// Shows an entry and plays it. The player gets the reward after having read or watched it.
class UIBookShelfDetailWindow final : public FieldWindow {
public:
    UIBookShelfDetailWindow(); // defined where the classes of its widgets are complete
    void SetupData(const AdvancedBookshelfData& entry);
    /// Plays the entry's event scene or movie without showing its details.
    void PlayAndClose(const AdvancedBookshelfData& entry);
    void OnClickPlay();

private:
    /// The window is hidden while the entry plays.
    void Play(std::function<void()> onFinished);
    Routine PlayDetailMovie(std::function<void()> onFinished);
    void TryGetReward();

    Field<Ref<SceneObject>> filterObj{"filterObj"}, detailTextObj{"detailTextObj"}, detailMultiObj{"detailMultiObj"},
        multiButtonTextureObj{"multiButtonTextureObj"}, rewardWindow{"rewardWindow"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, textContentLabel{"textContentLabel"},
        multiContentLabel{"multiContentLabel"};
    Field<Ref<UIScrollView>> textScrollView{"textScrollView"};
    Field<Ref<UIIcon>> dispIcon{"dispIcon"};
    Field<Ref<StoryRewardStrip>> rewards{"rewards"};
    Handlers<&UIBookShelfDetailWindow::OnClickPlay> handlers;

    AdvancedBookshelfData cellData;
};

} // namespace yondel
