/*
 * Runs the form for founding a guild. A click on the create button checks the name and then the
 * rest of the form, and the first objection appears above the button and ends the attempt.
 * Otherwise the request goes out, and its answer empties the form only if the player has a guild
 * by then. The fee on show is read again when the statics change.
 */
#include "guild/search/TabCreateController.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELExtension.h"
#include "guild/form/FamilyForm.h"
#include "guild/form/GuildNotice.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/MessageBus.h"
#include "platform/time/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextField.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "services/words/Checker.h"
#include "services/words/TextLimits.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using ProjectExtensions::Locale;
using ServerStatics::Systems;

FIELDS(TabCreateController, _inputFamName, BTN_NameClose, _form, TXT_Coin, BTN_Create)

namespace
{
constexpr TextLimits NAME_LIMITS{ESystem::MIN_FAMILY_NAME, 3, ESystem::MAX_FAMILY_NAME, 12};

std::optional<std::string> ObjectionToGuildName(const std::string& name)
{
    using namespace QelBannedWords;
    // The checks run in this order and the first objection wins: a name that is too long and also
    // has special characters is told only of its length.
    if (const auto objection = NAME_LIMITS.Objection(name, "E_FAMILY_NAME_BANNED_1"))
        return objection;
    if (QELExtension::CheckingSpecialText(name))
        return Locale("E_PROFILE_NAME_BANNED_1");
    if (Checker::Instance().Check(ECheckStyle::CAREFULLY, true, name))
        return Locale("TOAST_TEXT_FAMILY_INVALID_NAME");
    return std::nullopt;
}

int AnyBadge()
{
    // The floor of 2 keeps the upper bound above the lower one even if no badge count is known: 0
    // gives Range(1, 2), while 30 gives Range(1, 30).
    return platform::Random::Range(1, std::max(2, Systems::GetValue(ESystem::FAM_BADGE_COUNT, 0)));
}
}

void TabCreateController::OnCreated()
{
    QelUI::OnCreated();
    // Emoji are taken out on each change of the text, so the name checked and sent on creation is
    // already without them.
    _inputFamName->Changes().Subscribe(*this, [this](const std::string& text)
                                       { _inputFamName->text = ProjectExtensions::RemoveEmoji(text); });
    using Key = EServerModelUpdateEventKey;
    // The bus carries other update keys too. The fee is read from the system values, so only the
    // key for statics leads to a new reading.
    platform::MessageBus::Of<Key>().Subscribe(*this,
                                              [this](Key key)
                                              {
                                                  if (key == Key::statics)
                                                      ShowFee();
                                              });
    // Needed besides the subscription, which reacts only to later updates; without it the label
    // would stay unfilled until the next one.
    ShowFee();
    Empty();
}

void TabCreateController::ShowFee()
{
    // FOUNDING_FEE is the fallback for when the system values hold no fee.
    TXT_Coin->text =
        std::to_string(Systems::GetValue(ESystem::FAMILY_CREATE_FEE_CASH, FamilyInfoUtil::FOUNDING_FEE));
}

void TabCreateController::Empty()
{
    _inputFamName->text = "";
    // Naming only the badge leaves the form's other values at their defaults, which clears what
    // was typed there.
    _form->Show({.badge = AnyBadge()});
}

void TabCreateController::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Create.Get())
        OnClickCreate();
    else if (&button == BTN_NameClose.Get())
        _inputFamName->text = "";
}

std::optional<std::string> TabCreateController::Objection() const
{
    // The name goes first, so the form's own objection is heard only once the name passes.
    const auto objection = ObjectionToGuildName(*_inputFamName->text);
    return objection ? objection : _form->Objection();
}

void TabCreateController::OnClickCreate()
{
    if (const auto objection = Objection())
        return GuildNotice::ToastAbove(BTN_Create->GetObject(), *objection);
    // He has his guild also when what the page shows of it didn't come.
    const auto answered = [this](bool)
    {
        // The player's membership decides here and not the reported success. If he still has no
        // guild, the form keeps what he typed and he can try again.
        if (!PlayerHasGuild())
            return;
        Empty();
        GuildPagePort::Current().ShowFirstTab();
    };
    FamilyInfoUtil::CreateFamilyInfo(*_inputFamName->text, _form->Filled(), CoverCall(*this, answered, 0));
}
}
