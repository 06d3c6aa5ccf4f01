/*
 * Sets up a master's companion under the master's own object id and rebuilds its model when its
 * avatar changes, provided the master still exists.
 */
#include "field/objects/data/servant_field_data.h"

#include "characters/models/field/field_player_characters.h"
#include "field/objects/data/displayed_character.h"

namespace yondel {

void ServantFieldData::Initialize(const characterinformation_struct& info, FieldObjectData& master)
{
    YondelObjectData::Initialize();
    ObjectID = master.ObjectID;
    TrackingTarget = &master;
    IsEnable = true;
    UseRunningActions();
    // Passing code and avatar separately leaves out any change staff in the information.
    Display({info.code, info.avatar});
}

void ServantFieldData::OnUpdateAvatar(const characterinformation_struct& info, std::uint64_t)
{
    Display({info.code, info.avatar});
    if (TrackingTarget) FieldServantCharacter(info, TrackingTarget).RemakePlayerCharacter(*this);
}

} // namespace yondel
