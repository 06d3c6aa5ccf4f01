#pragma once
#include "characters/models/yondel/yondel_character.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

/// A yondel that follows a player through the field. No yondel is made without master data for its body.
class FieldYondel : public YondelCharacter {
public:
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    Routine PreloadAsync();

protected:
    FieldYondel(Row<YondelTableData> body, Ref<FieldObjectData> trackingFieldData)
        : YondelCharacter(YondelModelData(body)), body(body), TrackingFieldData(std::move(trackingFieldData))
    {
    }
    static bool IsAllowedInBlock();
    YondelFieldData* MakeYondel(std::uint32_t level, std::uint32_t serial);
    bool HasBody() const { return body && body->personData; }

private:
    Row<YondelTableData> body;
    Ref<FieldObjectData> TrackingFieldData;
};

/// The player's own yondel, with a body from the inventory. In cutscenes it follows nobody.
class SelfFieldYondel final : public FieldYondel {
public:
    static constexpr std::int64_t EnableYondel = 2; // the value of the story flag once the player has a yondel

    explicit SelfFieldYondel(
        const field_self_yondel_information_struct& info, Ref<FieldObjectData> trackingFieldData = {});
    bool CanMakeYondel() const;
    SceneObject* MakeCharacter() override;
    Routine MakeCharacterAsync(std::function<void(SceneObject*)> onMaked);

private:
    std::uint32_t serial;
};

class AnotherFieldYondel final : public FieldYondel {
public:
    AnotherFieldYondel(const field_another_yondel_information_struct& info, Ref<FieldObjectData> trackingFieldData);
    bool CanMakeYondel() const { return bodyCode != 0 && IsAllowedInBlock(); }
    SceneObject* MakeCharacter() override;

private:
    std::uint64_t bodyCode;
    std::uint32_t level;
};

} // namespace yondel
