#pragma once

namespace yondel {

// Let the player choose from the library of characters whom others see in the field.

class FieldAvatarSelecter {
public:
    static void Open();
};
/// Who follows him.
class FieldServantSelecter {
public:
    static void Open();
};

} // namespace yondel
