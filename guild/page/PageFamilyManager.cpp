/*
 * Runs the guild's page of the lobby and shows one of two tab containers, depending on whether the
 * player has a guild. Turning to the page resets its tabs and asks the server; the answer either
 * goes through UpdatePageFamily, which picks the side, or leaves a failure on the sign. Agreeing
 * to the rules takes two calls in a row, one for the flag and one for the guild's data. The badge
 * rests on a cached count of chat lines, which a new message marks as stale.
 */
#include "guild/page/PageFamilyManager.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/chat/EmojiIME.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/TabMessageController.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/NoFamPage.h"
#include "guild/ports/GuildGuidePort.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/player/EUserFlag.h"
#include "shell/bars/BottomUI.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/LockCover.h"

namespace game
{
FIELDS(PageFamilyManager, NoFamilyTabContainer, FamilyTabContainer, OBJ_TapPanel, OBJ_Waiting, OBJ_Lock,
       OBJ_OS, BTN_Agree)

PageFamilyManager* PageFamilyManager::Instance()
{
    // The cast gives null as well if the lobby's page is of another type, so callers have to check
    // the result.
    Lobby* lobby = Lobby::Instance();
    return lobby ? dynamic_cast<PageFamilyManager*>(&lobby->PageOf(EPageType::FAMILY)) : nullptr;
}

void PageFamilyManager::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::FAMILY;
    // Both sides stay hidden until UpdatePageFamily has found out which one belongs to the player.
    FamilyTabContainer->GetObject().SetActive(false);
    NoFamilyTabContainer->GetObject().SetActive(false);
}

void PageFamilyManager::OnFirstFrame()
{
    prevIsAlarm = IsAlarm();
    WhenTurnedTo([] { ShowTopUI(false); });
    Lobby& lobby = *Lobby::Instance();
    lobby.WillPageChange().Subscribe(*this, [this](int page) { OnWillPageChange(page); });
    // The lobby does so for the other pages.
    lobby.DidPageChanged()
        .Distinct()
        .Where([this](int page) { return page == PageIndex(PageType); })
        .Subscribe(*this, [](int) { SimpleLoading::Hide(true); });
    // A message only marks the count as stale. The counting itself waits until somebody asks for
    // the number.
    FamilyChatManager::Instance().OnReceiveMessage().Subscribe(*this,
                                                               [this](int) { _isChatMessageDirty = true; });
    BTN_Agree->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickAgree(); });
}

// ---- What it shows

void PageFamilyManager::CheckPageUnLock()
{
    // The cover follows the lock and the panel follows IsOpen(). The rules show in the state
    // between: unlocked, but not open yet.
    const bool isLocked = !LockCover::IsUnlocked(UNLOCK_KEY);
    const bool isOpen = FamilyHelper::IsOpen();
    OBJ_TapPanel->SetActive(isOpen);
    OBJ_OS->SetActive(!isLocked && !isOpen);
    OBJ_Lock->GetObject().SetActive(isLocked);
    if (isLocked)
        OBJ_Lock->Show(UNLOCK_KEY);
}

void PageFamilyManager::UpdatePageFamily(int inInitPage)
{
    Page* const pages[] = {this};
    Lobby::Instance()->BottomUI->checkAlarm(pages);
    const bool isMember = PlayerHasGuild();
    // The tab is set on the side that fits the present membership, before that side is made
    // visible below. Callers that want to keep the player's tab must work it out before this
    // method runs, as LoadFamilyData does with PresentTab().
    Tabs().InitToggleView(inInitPage);
    OBJ_Waiting->SetActive(false);
    FamilyTabContainer->GetObject().SetActive(isMember);
    NoFamilyTabContainer->GetObject().SetActive(!isMember);
    Tabs().SubPageUpdate();
}

FamTabs& PageFamilyManager::Tabs() const
{
    // Membership is read on each call, so the result can differ before and after an answer from
    // the server. Don't keep the reference across a request.
    if (PlayerHasGuild())
        return *FamilyTabContainer;
    return *NoFamilyTabContainer;
}

// Who has joined or left a guild since he chose a tab begins at the first one.
int PageFamilyManager::PresentTab() const
{
    // The active state still tells which side was shown last, since UpdatePageFamily changes it
    // only afterwards. A player on tab 2 who has just left his guild finds the other side inactive
    // and gets 0, not 2.
    return Tabs().GetObject().IsActiveSelf() ? Tabs().PresentTab() : 0;
}

// It stands there until a guild or the way to one has been shown.
void PageFamilyManager::WriteOnSign(std::string_view key) const
{
    OBJ_Waiting->Find("Text")->Get<platform::Label>()->text = ProjectExtensions::Locale(key);
}

void PageFamilyManager::LoadFamilyData(const request::Callback& inAction)
{
    FamilyInfoUtil::ForgetLastBatch();
    WriteOnSign("GUILD_WAITING");
    // The page may be gone when the answer comes, so the callback holds a Ref and tests it; the
    // caller's action runs either way. On failure a member still sees the stored data, and only a
    // player without a guild gets the failure on the sign.
    const auto answered = [page = platform::Ref(this), inAction](bool success)
    {
        // What came as he signed in is better than nothing.
        if (page && (success || PlayerHasGuild()))
            page->UpdatePageFamily(page->PresentTab());
        else if (page)
            page->WriteOnSign("GUILD_FAILED");
        inAction(success);
    };
    FamilyInfoUtil::RequestFamilyInfoBatch(*ServerModel::Instance().family_info(), answered);
}

// ---- The badge of its button

bool PageFamilyManager::IsAlarm() const
{
    // While the panel is hidden there is no badge, whatever the count.
    return OBJ_TapPanel->IsActiveSelf() && CheckEnableSpecialMessageCount() > 0;
}

int PageFamilyManager::CheckEnableSpecialMessageCount() const
{
    // The flag starts out set, so the first call counts; later calls reuse the number until a
    // message arrives. Both fields are mutable because the const IsAlarm() comes through here.
    if (_isChatMessageDirty)
    {
        _isChatMessageDirty = false;
        _enableSpecialMC = FamilyHelper::GetRewardMessageCnt(FamilyChatManager::Instance().ChatMessages());
    }
    return _enableSpecialMC;
}

// ---- The rules

void PageFamilyManager::OnClickAgree()
{
    // The callbacks stand in reverse order: the flag's update goes out first, its answer reaches
    // noted, which asks for the guild's data, and that answer reaches loaded. If the flag fails,
    // the chain ends and the rules stay. If only the data fails, the agreement has already been
    // stored, so the page's state is checked again and the sign tells of the failure.
    const auto loaded = [this](bool success)
    {
        if (success)
            return OnAgreed();
        CheckPageUnLock();
        WriteOnSign("GUILD_FAILED");
    };
    const auto noted = [this, loaded](bool success)
    {
        if (success)
            FamilyInfoUtil::RequestFamilyInfoBatch(*ServerModel::Instance().family_info(),
                                                   CoverCall(*this, loaded, 0));
    };
    Server::Instance().userflag_update(request::Leavable(CoverCall(*this, noted, 0)),
                                       std::string(EUserFlag::FAM_OPERATIONAL_POLICY), "true");
}

void PageFamilyManager::OnAgreed()
{
    // The panel takes the place of the rules first, then the tabs are filled, so the guide comes
    // up over a finished page.
    CheckPageUnLock();
    UpdatePageFamily(0);
    GuildGuidePort::Current().Show();
}

// ---- Coming and going

void PageFamilyManager::OnWillPageChange(int inPageNum)
{
    if (EmojiIME* keyboard = EmojiIME::Instance())
        keyboard->CloseIME();
    // This runs on every change of page, towards this one too, so that an old notice doesn't greet
    // the player on his return.
    FamilyTabContainer->tabChatController().SetFamilyDisconnectNoticeEnable(false);
    if (inPageNum != PageIndex(PageType))
    {
        SimpleLoading::Hide(true);
        return;
    }
    // The stored membership picks the side for now; the answer to the request below may still
    // switch it.
    Tabs().InitToggleView(0);
    LoadFamilyData();
    if (PlayerHasGuild())
        FamilyTabContainer->tabChatController().ShowLoading();
}
}
