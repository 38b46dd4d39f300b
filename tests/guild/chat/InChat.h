#pragma once

#include "guild/chat/MessageScrollViewController.h"
#include "guild/chat/TabMessageController.h"
#include "guild/chat/lines/IMessageView.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "platform/ui/ScrollView.h"
#include "tests/guild/chat/GuildTalk.h"
#include "tests/lobby/InLobby.h"

namespace game
{
// The player is a member of guild 7, and looks at its chat.
class InChat : public InLobby
{
protected:
    InChat()
    {
        RunServerClock();
        FillModel("stage_info: {current_stage: 40, current_episode: 1}");
        FillModel(GuildTalk::GUILD);
        Open();
        Lobby().OnMoveScreen(EPageType::FAMILY);
        Await([] { return Lobby().CurrentPageType() == EPageType::FAMILY; });
        Frames(60);
        PageFamilyManager::Instance()->UpdatePageFamily(0);
        // There are no realtime servers, and he has read so.
        PopupManager::Instance().Clear();
        Tab().SetFamilyDisconnectNoticeEnable(false);
        Frames(1);
    }

    static TabMessageController& Tab()
    {
        return PageFamilyManager::Instance()->FamilyTabContainer->tabChatController();
    }
    static MessageScrollViewController& List() { return Tab().MessageController(); }
    static FamilyChatManager& Chat() { return FamilyChatManager::Instance(); }

    // The contents of the store, after the frame that tidies it.
    std::vector<std::string> Lines()
    {
        Frames(1);
        std::vector<std::string> contents;
        for (const auto& line : Chat().ChatMessages())
            contents.push_back(line->content());
        return contents;
    }
};
}
