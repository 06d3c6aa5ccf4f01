#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/touch.h"

namespace yondel {

/// Plays a sound when its object is tapped. `seId` is the number in the file's name: 10010 for
/// "Sound/Se/10/sep10010.prefab", which is Sound::SEID::Decided without the last digit.
class UIYondelButtonEvent : public YondelBehaviour, public TouchListener {
public:
    void OnClick() override;
    void PlaySE();
    void ChangeSe(int id) { seId = id; }
    int SeID() const { return seId; }

private:
    Field<int> seId{"seId", 10010};
    Field<float> volume{"volume", 1};
};

} // namespace yondel
