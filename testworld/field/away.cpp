/*
 * Replaces the field's area message with a mode's for as long as `area` isn't 0. Go stores the
 * code and the callback before it has the area sent; Sends then empties the message down to one
 * block and leaves the rest to the callback.
 */
#include "testworld/field/away.h"

#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<Away> joins;

} // namespace

void Away::Go(std::uint32_t areaCode, Send send)
{
    area = areaCode;
    fillAndSend = std::move(send);
    world.SendArea();
}

void Away::Return()
{
    area = 0;
    world.SendArea();
}

bool Away::Sends(A2C_area_initialize& start) const
{
    if (area == 0) return false;
    start.areas.code = area;
    start.areas.blocks.resize(1);
    start.areas.blocks.front().blockobjects.clear();
    start.areas.blocks.front().eventlocations.clear();
    start.another.clear();
    start.self.displayinfo.blockobject.baseinformatin.position = {.areaid = 1, .blockid = 1};
    fillAndSend(start);
    return true;
}

} // namespace yondel
