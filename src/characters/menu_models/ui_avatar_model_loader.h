#pragma once
#include "core/yondel_behaviour.h"

#include <functional>
#include <string>
#include <vector>

namespace yondel {

class WindowBase;

/// Builds the characters that windows describe.
class UIAvatarModelLoader final : public YondelBehaviour {
public:
    enum class Kind { Avatar, EventBonusCharacter, Npc, LibraryBoss };
    struct Request {
        Kind kind = Kind::Avatar;
        std::uint32_t index = 0;
        std::uint64_t characterCode = 0;
        std::vector<std::uint64_t> avatar, weapons;
        std::string addActionPath;
        bool isSilhouette = false;
        std::uint64_t costumeCode = 0;
        bool isHideWeponLeft = false, isHideWeponRight = false;
        Ref<WindowBase> detailWindow; // of the library, which shows more of it
    };
    /// `onPart` gets what a library's boss has besides its body. One that is being built for the same index is given
    /// up.
    void Build(const Request& request, std::function<void(SceneObject&)> onLoaded,
        std::function<void(SceneObject&)> onPart = {});
};

} // namespace yondel
