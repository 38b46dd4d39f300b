/*
 * Searches for guilds by a typed word, started by the button or by submitting the field. An
 * unsuitable word brings only a notice above the button. Otherwise the former result is hidden,
 * the search is sent, and ShowFound then shows either the list or a text saying that nothing was
 * found or that the search failed. UpdateUI puts the tab back to blank, but only while it isn't
 * active.
 */
#include "guild/search/TabSearchController.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/form/GuildNotice.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/search/RecommendScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextField.h"
#include "shell/calls/CoverCall.h"

namespace game
{
FIELDS(TabSearchController, _inputName, BTN_Search, BTN_NameClose, LB_NoSearch, _scrollView)

namespace
{
// The key of what speaks against such a search; empty if nothing does.
std::string_view ObjectionToSearch(const std::string& keyword)
{
    constexpr int TOO_SHORT = 2;
    if (QelExtensionMethod::IsNullOrEmpty(keyword))
        return "TOAST_TEXT_FAMILY_ALERT_1";
    if (QELExtension::CheckingSpecialText(keyword))
        return "E_PROFILE_NAME_BANNED_1";
    // CheckLength tells whether a text fits within a maximum, so here the text that fits is the
    // one refused as too short.
    return QELExtension::CheckLength(keyword, TOO_SHORT) ? "TOAST_TEXT_FAMILY_ALERT_2" : "";
}
}

void TabSearchController::OnCreated()
{
    QelUI::OnCreated();
    _inputName->Submits().Subscribe(*this, [this](platform::TextField*) { OnClickSearch(); });
}

// What he is looking at stays, also when the page has got news meanwhile.
void TabSearchController::UpdateUI()
{
    // The reset below therefore happens out of sight, and the player finds an empty field and no
    // result when he comes back.
    if (IsActive())
        return;
    _inputName->text = "";
    LB_NoSearch->SetActive(false);
    _scrollView->GetObject().SetActive(false);
}

void TabSearchController::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Search.Get())
        OnClickSearch();
    else if (&button == BTN_NameClose.Get())
        _inputName->text = "";
}

void TabSearchController::OnClickSearch()
{
    const std::string keyword = _inputName->text;
    if (const std::string_view objection = ObjectionToSearch(keyword); !objection.empty())
        return GuildNotice::ToastAbove(BTN_Search->GetObject(), ProjectExtensions::Locale(objection));
    // Both are hidden before the request, so that while it runs the former result doesn't look
    // like the answer to the new word.
    LB_NoSearch->SetActive(false);
    _scrollView->GetObject().SetActive(false);
    FamilyInfoUtil::SearchFamily(keyword, CoverCall(*this, [this](bool success) { ShowFound(success); }));
}

void TabSearchController::ShowFound(bool hasAnswer)
{
    // Read after a failure as well: if the list still holds guilds they are shown, and the text
    // about the failure is visible only when it is empty.
    const auto& guilds = FamilyInfoUtil::searchFamilyList();
    LB_NoSearch->SetActive(guilds.empty());
    LB_NoSearch->Find("Text")->Get<platform::Label>()->text =
        ProjectExtensions::Locale(hasAnswer ? "GUILD_NOT_FOUND" : "GUILD_FAILED");
    _scrollView->GetObject().SetActive(!guilds.empty());
    // With nothing found the list isn't reset; it keeps its former cells, hidden until a later
    // search brings guilds.
    if (!guilds.empty())
        _scrollView->Reset(guilds);
}
}
