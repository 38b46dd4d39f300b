/*
 * Opening the popup starts a routine that notes the mails already known, asks the server for the
 * list and rebuilds the rows from the model. SetUI does each rebuild: it fills msgCommonList first
 * and then resets the scroll view, which reads that list. RemoveMessage takes mails out of the
 * model and can run the same rebuild. Closing has the lobby's top bar look for new mail again.
 */
#include "lobby/mail/PopupMail.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/mail/MailScrollView.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/mail/Message.h"
#include "server/statics/service/ESystem.h"
#include "services/ads/AdManager.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/pages/LockCover.h"

namespace game
{
using ServerDatas::Message;

FIELDS(PopupMail, BTN_Close, ANI_Mail, _scrollView, OBJ_Empty)
TEMPLATE(PopupMail, "Prefab/Popup/PopupMail/PopupMail")

namespace
{
// An answer has replaced every mail that the server still holds, each in its old place.
void PutBehindNewMail(const std::vector<std::pair<std::string, PopupMail::Mail>>& known)
{
    auto& box = ServerModel::Instance().message_set();
    for (const auto& [id, before] : known)
    {
        const PopupMail::Mail mail = box.Find(id);
        box.RemoveByServer(id);
        // Setting a replaced mail again moves it behind those that have just come. One that is
        // still the same as before wasn't in the answer, so it stays removed. With A and B known
        // and an answer of N and a new A, the box ends as N, A.
        if (mail && mail != before)
            box.SetByServer(id, mail);
    }
}
}

void PopupMail::PrevOpen()
{
    QelPopup::PrevOpen();
    StartRoutine(Co_UpdateMessage());
    ANI_Mail->Play("start", false);
    ANI_Mail->Queue("idle", true);
}

void PopupMail::PrevClose()
{
    if (const LobbyScene* lobby = LobbyScene::Instance())
        lobby->TopUI->CheckNewMessage();
    QelPopup::PrevClose();
}

void PopupMail::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
}

platform::Routine PopupMail::Co_UpdateMessage()
{
    const auto& box = ServerModel::Instance().message_set();
    // A copy, because the answer changes the box during the wait and the old records are needed
    // for the comparison.
    const std::vector<std::pair<std::string, Mail>> before(box.begin(), box.end());
    const ScreenCover cover = ScreenCover::ForAMoment();
    AwaitedCallbacks listed;
    const auto isAwaited = [popup = platform::Ref(this)] { return popup && !popup->isClosed(); };
    Server::Instance().message_list(request::Leavable(listed.Expect()).AwaitedWhile(isAwaited), true, 0);
    co_await listed.WaitForGame();

    // Only after a success: a failed call replaces nothing, so every known mail would equal its
    // old record and be dropped.
    if (listed.HaveSucceeded())
        PutBehindNewMail(before);
    // Runs after a failure too, so that the mails already in the model are still shown.
    SetUI();
    if (!listed.HaveSucceeded())
        OBJ_Empty->Find("Text")->Get<platform::Label>()->text = ProjectExtensions::Locale("MAIL_FAILED");
}

void PopupMail::SetUI()
{
    GenerateMessageList();
    _scrollView->Reset(*this);
    // This asks the box and not the rows, so an ad or a family row doesn't hide it.
    OBJ_Empty->SetActive(ServerModel::Instance().message_set().Count() == 0);
}

void PopupMail::GenerateMessageList()
{
    const ServerModel& model = ServerModel::Instance();
    const LobbyScene& lobby = *LobbyScene::Instance();
    msgCommonList.clear();
    if (const AdManager::Row ad = lobby.TopUI->advertisement)
    {
        AdManager::Instance().SendLogByExposeAd(ad);
        msgCommonList.push_back(Message::CreateAdMessage(ad));
    }
    for (const auto& [id, mail] : model.message_set())
        if (mail)
            msgCommonList.push_back(mail);
    // The family row is a filler for a list with neither ad nor mail, outside the puzzle scene and
    // once the family level is unlocked.
    if (!msgCommonList.empty() || lobby.CurrSceneType() == EScene::MATCH3_PUZZLE_SCENE ||
        !LockCover::IsUnlocked(ESystem::FAMILY_UNLOCK_LEVEL))
        return;
    msgCommonList.push_back(PlayerHasGuild() ? Message::CreateFamilyMoveMessage()
                                             : Message::CreateFamilyJoinMessage());
}

void PopupMail::RemoveMessage(const std::vector<std::string>& ids, bool refresh)
{
    for (const std::string& id : ids)
        ServerModel::Instance().message_set().RemoveByServer(id);
    // Without a refresh, msgCommonList and its rows keep the removed mails until the next SetUI.
    if (refresh)
        SetUI();
}
}
