/*
 * Frames messages in one reused writer; Finish may only follow a Begin that returned it, since it
 * calls the connection unchecked.
 */
#include "protocol/sender.h"

#include "protocol/frame.h"

namespace protocol {

SenderBase::SenderBase() : writer(std::make_unique<Writer>()) {}
SenderBase::~SenderBase() = default;

Writer* SenderBase::Begin(std::uint64_t commandId)
{
    if (!connection) return nullptr;
    BeginFrame(*writer, commandId);
    return writer.get();
}

void SenderBase::Finish(Side sentBy) { connection(FinishFrame(*writer, sentBy)); }

} // namespace protocol
