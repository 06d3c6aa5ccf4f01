#include "story/drama/drama_emotion_state.h"

#include "field/objects/states/object_state_base.h"

namespace yondel {
namespace {

class DramaEmotion final : public ObjectStateBase {
public:
    using ObjectStateBase::ObjectStateBase;

private:
    void OnEnter(const ObjectStateExtend& extend) override
    {
        const auto* emotion = std::get_if<DramaEmotionExtend>(&extend);
        actions = emotion ? emotion->actionList : std::vector<std::uint32_t>();
        current = 0;
    }
    void OnFirstUpdate() override { PlayCurrent(); }
    void OnStateUpdate() override
    {
        if (current >= actions.size() || !ExistAction(actions[current]) || IsPlayingAction(actions[current])) return;
        ++current;
        PlayCurrent();
    }
    void PlayCurrent()
    {
        if (current < actions.size())
            PlayAction(actions[current]);
        else
            requestEndState();
    }

    std::vector<std::uint32_t> actions;
    std::size_t current = 0;
};

} // namespace

std::unique_ptr<ObjectStateBase> MakeDramaEmotionState(YondelObjectData& owner, OBJECT_STATE state)
{
    return std::make_unique<DramaEmotion>(owner, state);
}

} // namespace yondel
