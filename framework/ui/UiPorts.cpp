/*
 * Starts the shared ports with harmless defaults, so callers can use all three before a higher
 * layer replaces them: clips play plainly, the other two do nothing.
 */
#include "framework/ui/UiPorts.h"

#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"

namespace game
{
namespace
{
void PlayPlainly(std::string_view clip, std::string_view group)
{
    using namespace platform;
    const std::string path = "Sound/" + std::string(group) + '/' + std::string(clip);
    Sounds::Current().Play(AudioClip::Load(path), group);
}
}

UiPorts::UiPorts()
    : playSound(PlayPlainly), closeEmojiKeyboard([] {}), lobbyScene([] { return std::string(); })
{
}

UiPorts& UiPorts::it()
{
    static UiPorts ports;
    return ports;
}
}
