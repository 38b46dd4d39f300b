/*
 * Takes a room's channel name apart and holds the one PlayedGame of the session.
 */
#include "puzzle/model/state/PlayedGame.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/model/ServerModel.h"

namespace game
{
void BlitzTopic::Update(std::string_view topic)
{
    Clear();
    Topic = topic;
    const std::vector<std::string_view> parts = StringHelper::Split(topic, ':');
    // Missing parts read as empty: "quick:3" leaves GameUid empty, while "quick:3:1200:5fe2" gives
    // grade 3 and owner 1200.
    const auto part = [&parts](size_t place)
    { return place < parts.size() ? parts[place] : std::string_view(); };
    GameType = part(0);
    Grade = QelExtensionMethod::ToInt(part(1));
    OwnerId = QelExtensionMethod::ToInt(part(2));
    GameUid = part(3);
}

platform::SessionGlobal<PlayedGame>& PlayedGame::Slot()
{
    static platform::SessionGlobal<PlayedGame> slot;
    return slot;
}

bool PlayedGame::IsNewestStage() const
{
    // A league number is a place in the league, so it must not be compared with a stage of the
    // map.
    return IsStage() && stage == ServerModel::Instance().currentStage();
}
}
