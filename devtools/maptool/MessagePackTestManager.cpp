/*
 * Reads the recorded frame's file, unpacks it as a packet and builds the finish record from its
 * message. An unreadable file throws here, while no packet, or one without a message, gives
 * nullopt.
 */
#include "devtools/maptool/MessagePackTestManager.h"

#include "devtools/DeveloperSettings.h"
#include "platform/data/Files.h"
#include "realtime/frame/MsgPacketFormatter.h"

#include <stdexcept>

namespace game
{
std::optional<WSBlitzGameFinish> MessagePackTestManager::LoadOnShoutBlitzGameFinishPacket()
{
    const std::string& path = DeveloperSettings::Instance().finishFrame;
    const std::optional<std::string> bytes = platform::Files::Read(path);
    if (!bytes)
        throw std::runtime_error("can't read " + path);
    const std::optional<MsgPacket> packet = MsgPacketFormatter::Deserialize(*bytes);
    return packet && packet->Message ? WSBlitzGameFinish::Create(*packet->Message) : std::nullopt;
}
}
