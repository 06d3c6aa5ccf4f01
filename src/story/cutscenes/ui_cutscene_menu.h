#pragma once
#include "masterdata/types.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace masterdata {
struct CutsceneTalkTableData;
}

namespace yondel {

/// Over a cutscene: what is being said, and the button to skip it.
class UICutsceneMenu final : public WindowBase {
public:
    std::function<void()> OnRequestSkip;

    void SetEnableSkipButton(bool enable);
    void OnClickSkip();
    void TalkStart(const CutsceneTalkTableData& line, float voiceVolume, SceneObject& voiceCharacter);
    /// The voice goes on.
    void TalkEnd();

    WindowTag GetTags() const override { return WindowTag::Event | WindowTag::Foreground; }

private:
    void OnAppear() override;

    Field<Ref<UILabel>> talkTextLavel{"talkTextLavel"};
    Field<Ref<SceneObject>> captionObject{"captionObject"}, skipObject{"skipObject"};
    Handlers<&UICutsceneMenu::OnClickSkip> handlers;
};

} // namespace yondel
