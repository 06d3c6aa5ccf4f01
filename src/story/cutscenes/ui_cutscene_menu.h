#pragma once
#include "masterdata/types.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace masterdata {
struct CutsceneTalkTableData;
}

namespace yondel {

/// Shown during cutscenes: the subtitles and the skip button.
class UICutsceneMenu final : public WindowBase {
public:
    std::function<void()> OnRequestSkip;

    void SetEnableSkipButton(bool enable);
    void OnClickSkip();
    void TalkStart(const CutsceneTalkTableData& line, float voiceVolume, SceneObject& voiceCharacter);
    /// Hides the subtitle; the voice continues.
    void TalkEnd();

    WindowTag GetTags() const override { return WindowTag::Event | WindowTag::Foreground; }

private:
    void OnAppear() override;

    Field<Ref<UILabel>> talkTextLavel{"talkTextLavel"};
    Field<Ref<SceneObject>> captionObject{"captionObject"}, skipObject{"skipObject"};
    Handlers<&UICutsceneMenu::OnClickSkip> handlers;
};

} // namespace yondel
