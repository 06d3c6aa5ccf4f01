#pragma once
#include "core/action_data_base.h"
#include "engine/transform.h"

#include <span>
#include <string_view>

namespace yondel {

/// A sound effect of an action.
struct SeData : ActionDataBase {
    int seID = 0;
    float volume = 1;
    float pitch = 1;
    bool enableListener = false;
    std::string linkTargetName; // the part of the model where it sounds; empty: at the model

    SeData() { type = ACTIONDATA_TYPE::SE; }
    /// From the columns of a row. Throws Error(Format).
    explicit SeData(std::span<const std::string_view> codes) : SeData() { Load(codes); }
    void Load(std::span<const std::string_view> codes);
    std::string ExportText() const override;

    /// At or below the root; inactive ones count. None when there is none, and for an empty name.
    static engine::Transform* GetLinkTargetTransform(engine::Transform& root, std::string_view linkTargetName);
};

} // namespace yondel
