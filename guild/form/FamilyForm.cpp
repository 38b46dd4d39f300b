/*
 * Edits a guild's introduction, badge, join type and required stage. Show comes first: it takes
 * over the settings and draws them. After that the buttons change _settings and redraw, while the
 * introduction stays in the text field until Filled puts both together in a copy. Objection judges
 * the text that Filled returns, so what is checked is also what the owner of the form receives.
 * The badge is chosen in PopupBadgeChange and comes back through a callback.
 */
#include "guild/form/FamilyForm.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/form/PopupBadgeChange.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Text.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/TextField.h"
#include "server/statics/service/ESystem.h"
#include "services/words/Checker.h"
#include "services/words/TextLimits.h"

namespace game
{
using ProjectExtensions::Locale;
using EJoinType = GuildSettings::EJoinType;

FIELDS(FamilyForm, _inputFamDec, BTN_DecClose, TXT_Type, BTN_TypeLeft, BTN_TypeRight, TXT_Level,
       BTN_LevelLeft, BTN_LevelLeftDim, BTN_LevelRight, IMG_Emblem, BTN_Look)

namespace
{
constexpr int LEVEL_STEP = 10;
constexpr TextLimits DESC_LIMITS{ESystem::MIN_FAMILY_INFO, 2, ESystem::MAX_FAMILY_INFO, 60};
}

void FamilyForm::OnCreated()
{
    QelUI::OnCreated();
    // Others read it as one line, so a new one is a blank.
    const auto changed = [this](std::string text)
    {
        // Works on its own copy of the text; the cleaned result is then written back to the field,
        // where Filled reads it.
        std::ranges::replace(text, '\n', ' ');
        _inputFamDec->text = ProjectExtensions::RemoveEmoji(text);
    };
    _inputFamDec->Changes().Subscribe(*this, changed);
}

void FamilyForm::Show(GuildSettings settings)
{
    // Copied before the move below, after which the content of settings can't be relied on.
    _inputFamDec->text = settings.desc;
    _settings = std::move(settings);
    ShowChoices();
    UpdateBadge();
}

GuildSettings FamilyForm::Filled() const
{
    GuildSettings filled = _settings;
    // The introduction in _settings is still the one given to Show, so the field's text replaces
    // it, without blanks at its ends.
    filled.desc = platform::Trim(*_inputFamDec->text);
    return filled;
}

std::optional<std::string> FamilyForm::Objection() const
{
    using namespace QelBannedWords;
    const std::string desc = Filled().desc;
    // The limits come first; the words are checked only if these raise no objection.
    if (const auto objection = DESC_LIMITS.Objection(desc, "E_FAMILY_INFO_BANNED_1"))
        return objection;
    return Checker::Instance().Check(ECheckStyle::CAREFULLY, false, desc)
               ? std::optional(Locale("TOAST_TEXT_FAMILY_INVALID_DESC"))
               : std::nullopt;
}

void FamilyForm::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_DecClose.Get())
        _inputFamDec->text = "";
    else if (&button == BTN_TypeLeft.Get() || &button == BTN_TypeRight.Get())
        OnClickType();
    else if (&button == BTN_LevelLeft.Get() || &button == BTN_LevelRight.Get())
        OnClickLevel(&button == BTN_LevelLeft.Get());
    else if (&button == BTN_Look.Get())
        OnClickLook();
}

void FamilyForm::OnClickType()
{
    // With two types to switch between, both arrows do the same, so OnButtonEvent doesn't pass on
    // which one was pressed.
    _settings.type = _settings.type == EJoinType::PUBLIC ? EJoinType::PRIVATE : EJoinType::PUBLIC;
    ShowChoices();
}

void FamilyForm::OnClickLevel(bool inIsLeft)
{
    // From 25, two presses to the left give 15 and 5. A third would be cut off at 0, but by then
    // ShowChoices has hidden the arrow. Upward there is no bound here.
    _settings.reqStage = std::max(0, _settings.reqStage + (inIsLeft ? -LEVEL_STEP : LEVEL_STEP));
    ShowChoices();
}

void FamilyForm::ShowChoices()
{
    TXT_Type->text = Locale(_settings.type == EJoinType::PUBLIC ? "FAMILY_MAKE_OPEN" : "FAMILY_MAKE_CLOSE");
    TXT_Level->text = std::to_string(_settings.reqStage);
    // Compares with a whole step, not with 0, so the arrow already gives way to its dimmed picture
    // at a stage of 5.
    const bool isLowest = _settings.reqStage < LEVEL_STEP;
    BTN_LevelLeft->GetObject().SetActive(!isLowest);
    BTN_LevelLeftDim->SetActive(isLowest);
}

void FamilyForm::OnClickLook()
{
    const auto chosen = [this](const HashtablePtr& result)
    {
        // A result without the key reads as NONE, so leaving the popup without a choice keeps the
        // present badge.
        const int badge = result->Read<int>(PopupBadgeChange::KEY_SELECTED).value_or(PopupBadgeChange::NONE);
        if (badge == PopupBadgeChange::NONE)
            return;
        _settings.badge = badge;
        UpdateBadge();
    };
    PopupManager::Instance().ShowUnlessOpen<PopupBadgeChange>(
        platform::WhileAlive(this, chosen), QELCommon::Hash(PopupBadgeChange::KEY_USED, _settings.badge));
}

// A number without a picture becomes the first badge, whose picture it shows.
void FamilyForm::UpdateBadge()
{
    const platform::Atlas* badges = FamilyHelper::GetBadgeAtlas();
    // Changes the setting and not just the picture, so Filled returns 1 as well. The same happens
    // if the atlas is missing.
    if (!badges || badges->Find("fam_badge_" + std::to_string(_settings.badge)) == platform::Sprite())
        _settings.badge = 1;
    IMG_Emblem->sprite = FamilyHelper::GetBadgeSprite(_settings.badge);
}
}
